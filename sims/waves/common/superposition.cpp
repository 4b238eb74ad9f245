#include "sims/waves/common/superposition.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double posun = 20, delka = 600;  // px: the margin before the time axis, and its length
constexpr double amplituda = 30;           // px
constexpr double casovaOsa = 10;           // px a second
constexpr double sirka = 80, vyska = 90;   // px: of the reading's box
constexpr double vrchOsy = 20;             // px: where the cursor's line begins
constexpr stage::Rect rect{20, 24, 600, 210};  // where the cursor goes
constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000, fialova = 0xFF00FF;

void drawAxes(stage::Drawing& art, double osa, double osaSouctu) {
    card(art, {6, 6, 628, osaSouctu + 2 * amplituda + 12});
    for (const auto& [y, rozsah] :
         {std::pair{osa, amplituda}, std::pair{osaSouctu, 2 * amplituda}}) {
        for (int s = 0; s <= 60; s += 5) {
            const double x = posun + s * casovaOsa;
            art.line(0.75, palette::shade).moveTo(x, y - rozsah).lineTo(x, y + rozsah);
            if (y == osaSouctu && s % 10 == 0 && s > 0 && s < 60) {
                const stage::TextFormat cislo{
                    .size = 11, .colour = palette::softInk, .align = stage::TextFormat::centre};
                art.add(stage::outlines(std::to_string(s), cislo), stage::at(x - 6, y + 3));
            }
        }
        art.line(0.75, palette::shade)
            .moveTo(posun, y - rozsah)
            .lineTo(posun + delka, y - rozsah)
            .moveTo(posun, y + rozsah)
            .lineTo(posun + delka, y + rozsah)
            .noLine();
        arrow(art, {posun, y}, {posun + delka + 9, y}, palette::softInk, 1);
    }
}

}  // namespace

Superposition::Superposition(stage::Item& scene, double osa, double osaSouctu, Vychylka y1,
                             Vychylka y2)
    : y1(std::move(y1)),
      y2(std::move(y2)),
      osy(scene.add("osy")),
      MCsinusoida1(scene.add("MCsinusoida1")),
      MCsinusoida2(scene.add("MCsinusoida2")),
      MCsinusoida(scene.add("MCsinusoida")),
      MCukazatel(scene.add("MCukazatel")),
      akceKresleni(scene, [this] {
          if (tazeno) kresleni();
      }) {
    drawAxes(osy.art, osa, osaSouctu);
    for (stage::Item* vrstva : {&MCsinusoida1, &MCsinusoida2}) vrstva->moveTo(posun, osa);
    MCsinusoida.moveTo(posun, osaSouctu);
    postavUkazatel();
    MCosa->art.line(1.25, palette::ink)
        .moveTo(0, 0)
        .lineTo(0, osaSouctu + 2 * amplituda - vrchOsy + 4)
        .noLine();
    akceKresleni.start();
}

void Superposition::postavUkazatel() {
    MCukazatel.moveTo(posun, 80);
    MCosa = &MCukazatel.add("MCosa");
    MCdata = &MCukazatel.add("MCdata");
    MCukazatel.art.fill(palette::accent, 0.25)
        .circle(0, 0, 12)
        .endFill()
        .fill(palette::accent)
        .circle(0, 0, 5)
        .endFill();

    // The box stands on its origin.
    MCdata->y = 10 + vyska;
    MCdata->art.line(1, palette::softInk)
        .fill(palette::card, 0.94)
        .roundRect(0, -vyska, sirka, vyska, 6)
        .endFill()
        .noLine();
    const auto radek = [this](const char* name, const char* znak, stage::Colour barva, int i) {
        return &addReadout(*MCdata, name, znak, "", 7, 5 + 20 * i - vyska,
                           {.size = 14, .colour = barva, .symbolWidth = 28});
    };
    textT = radek("textT", "t", palette::ink, 0);
    textY1 = radek("textY1", "y_1", modra, 1);
    textY2 = radek("textY2", "y_2", cervena, 2);
    textY = radek("textY", "y", fialova, 3);

    MCukazatel.handCursor = true;
    MCukazatel.onPress = [this](auto&) {
        tazeno = true;
        MCukazatel.startDrag(rect);
    };
    MCukazatel.onRelease = [this](auto&) {
        tazeno = false;
        MCukazatel.stopDrag();
        kresleni();
    };
}

void Superposition::kresli() {
    const struct {
        stage::Item& vrstva;
        stage::Colour barva;
        Vychylka y;
    } krivky[] = {{MCsinusoida1, modra, y1},
                  {MCsinusoida2, cervena, y2},
                  {MCsinusoida, fialova, [this](double t) { return y1(t) + y2(t); }}};
    for (const auto& krivka : krivky) {
        stage::Drawing& pen = krivka.vrstva.pen;
        pen.clear();
        pen.line(1, krivka.barva).moveTo(0, -amplituda * krivka.y(0));
        for (int i = 1; i <= int(delka); ++i) pen.lineTo(i, -amplituda * krivka.y(i / casovaOsa));
    }
    kresleni();
}

void Superposition::kresleni() {
    constexpr double otocit = 400;  // px: beyond it the box turns to the line's left
    const double x = MCukazatel.x;
    if (x - sirka < 0)
        MCdata->x = 10;
    else if (x + sirka > otocit)
        MCdata->x = -10 - sirka;
    MCosa->y = vrchOsy - MCukazatel.y;

    const auto setiny = [](double v) { return stage::rounded(100 * v) / 100; };
    const double t = stage::rounded(10 * (x - posun) / casovaOsa) / 10, a = setiny(y1(t)),
                 b = setiny(y2(t));
    textT->setText(desetiny1(t));
    textY1->setText(desetiny2(a));
    textY2->setText(desetiny2(b));
    textY->setText(desetiny2(setiny(a + b)));
}

static double rowMiddle(int row, int rows) { return 400 - 20 - 36.0 * (rows - 1 - row); }

PairPlace superpositionRow(int row, int rows, const std::string& symbol, const std::string& unit) {
    return {.x = 16,
            .y = rowMiddle(row, rows),
            .width = 410,
            .symbol = symbol,
            .unit = unit,
            .symbolWidth = 30,
            .stepper = 112,
            .unitWidth = 22};
}

stage::Text& addRowValue(stage::Item& scene, int row, int rows, const std::string& name,
                         const std::string& symbol, const std::string& unit) {
    return addValue(scene, name, symbol, unit, 450, rowMiddle(row, rows) - 13,
                    {.size = 18, .symbolWidth = 50});
}

}  // namespace kit
