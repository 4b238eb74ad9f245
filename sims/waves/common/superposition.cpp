#include "sims/waves/common/superposition.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double posun = 20, delka = 600;  // px: the margin before the time axis, its length
constexpr double amplituda = 30;           // px
constexpr double casovaOsa = 10;           // px a second
constexpr double sirka = 80, vyska = 90;   // px: of the place for the reading's box
constexpr double sirkaPasku = 306, vyskaPasku = 23;  // px: of the box
constexpr double vrchOsy = 20;                       // px: where the cursor's line begins
constexpr double palec = 28;                         // px: what a finger takes of that line
constexpr stage::Rect rect{20, 24, 600, 210};        // where the cursor goes
constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000, fialova = 0xFF00FF;

constexpr double roztec = 50;      // px from row to row
constexpr double vyskaRadku = 42;  // px: of a stepper
// The controls' card ends with the page; the chart's and the readouts' go down to it.
stage::Rect panel(int controls) {
    const double vyska = 14 + vyskaRadku + roztec * (controls - 1);
    return {6, 494 - vyska, 788, vyska};
}
double dolniOkraj(int controls) { return panel(controls).y - 6; }
stage::Rect sloupec(int controls) { return {640, 100, 154, dolniOkraj(controls) - 100}; }

// Both sit in a grid of 5 s; the numbers stand at its lower edge, clear of the curves.
void drawAxes(stage::Drawing& art, double osa, double osaSouctu, double dole) {
    card(art, {6, 2, 628, dole - 2});  // the cursor's handle too stands on it
    for (const auto& [y, rozsah] :
         {std::pair{osa, amplituda}, std::pair{osaSouctu, 2 * amplituda}}) {
        art.line(thin, palette::rule, 0.8);
        for (int s = 0; s <= 60; s += 5) {
            const double x = posun + s * casovaOsa;
            art.moveTo(x, y - rozsah).lineTo(x, y + rozsah);
        }
        for (const double okraj : {y - rozsah, y + rozsah})
            art.moveTo(posun, okraj).lineTo(posun + delka, okraj);
        art.noLine();
        art.line(1, palette::softInk).moveTo(posun, y).lineTo(posun + delka, y).noLine();
    }
    arrow(art, {posun + delka - 8, osaSouctu}, {posun + delka + 11, osaSouctu}, palette::softInk,
          1);
    const double cisla = osaSouctu + 2 * amplituda + 3;
    const stage::TextFormat pismo{
        .size = 14, .colour = palette::softInk, .align = stage::TextFormat::centre};
    for (int s = 0; s <= 50; s += 10) {
        const std::string cislo = std::to_string(s);
        const double x = posun + s * casovaOsa - stage::measure(cislo, pismo).width / 2;
        art.add(stage::outlines(cislo, pismo), stage::at(x, cisla));
    }
    art.add(stage::formula("t [(s)]", 15, palette::ink), stage::at(posun + delka - 28, cisla));
}

// In the middle of what is left below the numbers.
void writeFormulas(stage::Drawing& art, double odkud, double kam, const std::string& prvni,
                   const std::string& druha) {
    constexpr double pismo = 21;
    const struct {
        const std::string& formula;
        stage::Colour barva;
    } vzorce[] = {{prvni, modra}, {druha, cervena}, {"y = y_1 + y_2", fialova}};
    double volno = delka;
    for (const auto& v : vzorce) volno -= stage::formulaWidth(v.formula, pismo);
    double x = posun + volno / 6;
    for (const auto& v : vzorce) {
        art.add(stage::formula(v.formula, pismo, v.barva),
                stage::at(x, (odkud + kam) / 2 - 0.6 * pismo));
        x += stage::formulaWidth(v.formula, pismo) + volno / 3;
    }
}

}  // namespace

Superposition::Superposition(stage::Module& scene, int controls, Oscillation first,
                             Oscillation second)
    : first(std::move(first)),
      second(std::move(second)),
      osy(scene.add("osy")),
      MCsinusoida1(scene.add("MCsinusoida1")),
      MCsinusoida2(scene.add("MCsinusoida2")),
      MCsinusoida(scene.add("MCsinusoida")),
      MCukazatel(scene.add("MCukazatel")),
      MCosa(MCukazatel.add("MCosa")),
      MCdata(MCukazatel.add("MCdata")),
      pasek(MCdata.add("pasek")),
      osa(controls == 2 ? 80 : 54),
      osaSouctu(osa + 120) {
    paper(scene);
    card(scene.art, panel(controls));
    card(scene.art, sloupec(controls));
    const double konec = osaSouctu + 2 * amplituda;
    drawAxes(osy.art, osa, osaSouctu, dolniOkraj(controls));
    writeFormulas(osy.art, konec + 16, dolniOkraj(controls), this->first.formula,
                  this->second.formula);
    for (stage::Item* vrstva : {&MCsinusoida1, &MCsinusoida2}) vrstva->moveTo(posun, osa);
    MCsinusoida.moveTo(posun, osaSouctu);
    postavUkazatel(konec);
}

void Superposition::postavUkazatel(double konecOsy) {
    MCukazatel.moveTo(posun, 80);
    const double delkaOsy = konecOsy - vrchOsy;
    MCosa.art.fill(0, 0).rect(-palec / 2, 0, palec, delkaOsy).endFill();
    MCosa.art.line(1.5, palette::ink).moveTo(0, 0).lineTo(0, delkaOsy).noLine();
    handle(MCosa.art, Ways::aside, {.middle = {0, -5}, .size = 24});  // above the curves
    for (std::size_t i = 0; i < body.size(); ++i) {
        const stage::Colour barvy[] = {modra, cervena, fialova};
        body[i] = &MCukazatel.add("");
        body[i]->art.line(1.5, 0xFFFFFF).fill(barvy[i]).circle(0, 0, 4.5).endFill().noLine();
    }

    // The box is a strip as low as the gap between both charts, where it lies at first.
    MCdata.y = 10 + vyska;
    const double stred = (osa + osaSouctu - amplituda) / 2 - MCukazatel.y - MCdata.y;
    pasek.art.line(1, palette::softInk).fill(palette::card, 0.94);
    pasek.art.roundRect(0, stred - vyskaPasku / 2, sirkaPasku, vyskaPasku, 6).endFill().noLine();
    const struct {
        stage::Text*& text;
        const char *jmeno, *znak, *jednotka;
        stage::Colour barva;
        double x;  // px
    } hodnoty[] = {{textT, "textT", "t", "[s]", palette::ink, 8},
                   {textY1, "textY1", "y_1", "", modra, 86},
                   {textY2, "textY2", "y_2", "", cervena, 162},
                   {textY, "textY", "y", "", fialova, 238}};
    for (const auto& h : hodnoty)
        h.text = &addValue(MCdata, h.jmeno, h.znak, h.jednotka, h.x, stred - 10,
                           {.size = 15, .colour = h.barva});

    MCukazatel.handCursor = true;
    MCukazatel.onPress = [this](auto&) { MCukazatel.startDrag(rect); };
    MCukazatel.onMove = [this](auto&) {
        if (MCukazatel.isDragged()) kresleni();
    };
    MCukazatel.onRelease = [this](auto&) { MCukazatel.stopDrag(); };
}

void Superposition::kresli() {
    const struct {
        stage::Item& vrstva;
        stage::Colour barva;
        double sirka;
        std::function<double(double)> y;
    } krivky[] = {{MCsinusoida1, modra, 1.25, first.y},
                  {MCsinusoida2, cervena, 1.25, second.y},
                  {MCsinusoida, fialova, 2, [this](double t) { return first.y(t) + second.y(t); }}};
    for (const auto& krivka : krivky) {
        stage::Drawing& pen = krivka.vrstva.pen;
        pen.clear();
        pen.line(krivka.sirka, krivka.barva).moveTo(0, -amplituda * krivka.y(0));
        for (int i = 1; i <= int(delka); ++i) pen.lineTo(i, -amplituda * krivka.y(i / casovaOsa));
    }
    kresleni();
}

void Superposition::kresleni() {
    constexpr double otocit = 400;  // px: beyond it the box turns to the line's left
    const double x = MCukazatel.x;
    if (x - sirka < 0)
        MCdata.x = 10;
    else if (x + sirka > otocit)
        MCdata.x = -10 - sirka;
    // The strip stays on the chart.
    const double kde =
        std::clamp(MCdata.x > 0 ? x + 10 : x - 10 - sirkaPasku, posun, posun + delka - sirkaPasku);
    const double oKolik = kde - x - MCdata.x - pasek.x;
    pasek.x += oKolik;
    for (stage::Text* text : {textT, textY1, textY2, textY}) text->x += oKolik;
    MCosa.y = vrchOsy - MCukazatel.y;

    const double t = stage::rounded((x - posun) / casovaOsa, 1);
    const double y1 = stage::rounded(first.y(t), 2), y2 = stage::rounded(second.y(t), 2);
    textT->setText(desetiny1(t));
    textY1->setText(desetiny2(y1));
    textY2->setText(desetiny2(y2));
    textY->setText(desetiny2(stage::rounded(y1 + y2, 2)));

    const double vysky[] = {osa - amplituda * y1, osa - amplituda * y2,
                            osaSouctu - amplituda * (y1 + y2)};
    for (std::size_t i = 0; i < body.size(); ++i) body[i]->y = vysky[i] - MCukazatel.y;
    // Where both oscillations meet, the first one is seen around the second.
    body[0]->setScale(std::abs(y1 - y2) < 0.15 ? 1.6 : 1);
}

// --- Below the chart

PairPlace superpositionRow(const ControlRow& kde, const std::string& symbol,
                           const std::string& unit) {
    return {.x = 20,
            .y = panel(kde.controls).y + 7 + vyskaRadku / 2 + roztec * kde.row,
            .width = 760,
            .symbol = symbol,
            .unit = unit,
            .height = vyskaRadku};
}

stage::Text& addColumnValue(stage::Item& scene, const ColumnLine& place, const std::string& name,
                            const std::string& symbol, const std::string& unit) {
    const stage::Rect kde = sloupec(place.controls);
    const double size = 21, y = kde.y + kde.height * (place.line + 0.5) / place.lines;
    return addValue(scene, name, symbol, unit, kde.x + 12, y - 0.62 * size, {.size = size});
}

}  // namespace kit
