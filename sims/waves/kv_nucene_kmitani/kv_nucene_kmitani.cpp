#include "sims/waves/kv_nucene_kmitani/kv_nucene_kmitani.h"

#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_nucene_kmitani {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 12;  // s

// --- The law

constexpr double amplitudaN = 15;                  // px: of the drive
constexpr double amplitudaT = 24, tlumeni = 0.15;  // px, 1/s: of the swing that dies out

double Model::buzeni() const { return amplitudaN * std::sin(faze()); }

// What the weight moves, less what its spring's upper end does. It lags behind the drive: by a
// quarter of a period at its own frequency, by nearly half a one far above it.
double Model::natazeni() const {
    const double f = frekvenceN();
    const double zpozdeni =
        std::atan2(2 * tlumeniPera * f, frekvence0 * frekvence0 - f * f);  // radians
    const double vynucene = zesileni() * amplitudaN * std::sin(faze() - zpozdeni);
    const double vlastni =
        amplitudaT * std::exp(-tlumeni * cas) * std::sin(stage::pi * cas + stage::pi / 2);
    return vynucene + vlastni - buzeni();
}

namespace {

// --- Places, px

constexpr Point startBod{180, 500};  // the graph's origin
constexpr Point rozmery{200, -300};  // its size
constexpr double osaKladek = 36, polomerKladky = 9.5;
constexpr double cara2 = 24;      // the rope from its pulley to the spring, at rest
constexpr double pruzinaH = 210;  // the spring at rest
constexpr double osaKola = 300;   // of the wheel, and where the slider rests

constexpr stage::Colour barvaPera = 0x009900;  // of the weight that is shown
constexpr struct {
    double koef;  // b
    stage::Colour barvy;
} krivky[] = {{0.21, 0xFF0000},
              {0.114, 0xFF6600},
              {tlumeniPera, barvaPera},
              {0.029, 0x0000FF},
              {0.001, 0xFF00FF}};

// A level slot that the wheel's pin runs in, on a rod with an eye for the rope.
void kresliZarazku(Drawing& art, double tyc) {
    art.line(kit::edge, 0x5C6B7B).fill(palette::steel).rect(-3, -tyc, 6, tyc - 6).endFill();
    art.line(kit::edge, 0x5C6B7B).fill(palette::steel);
    art.roundRect(-27, -9, 54, 18, 5).roundRect(-20, -4.5, 40, 9, 4.5).endFill();
    art.line(2, 0x5C6B7B).circle(0, -tyc - 3, 3).noLine();
}

void kresliKladku(Drawing& art) {
    art.line(kit::thin, 0x5C4A1E).fill(palette::brass).circle(0, 0, polomerKladky).endFill();
    art.line(1.5, 0x7C5A17).moveTo(0, -7).lineTo(0, 7).moveTo(-7, 0).lineTo(7, 0).noLine();
    art.fill(palette::ink).circle(0, 0, 2).endFill();
}

// On the weight and on its curve.
void kresliZnacku(Drawing& art, Point stred) {
    art.line(2, palette::card).fill(barvaPera).circle(stred, 6.5).endFill().noLine();
}

}  // namespace

NuceneKmitani::NuceneKmitani(const Rozvrzeni& kde) : Module(kde.velikost, 2), kde(kde) {
    kit::room(*this);
    postavPristroj();
    postavKolo();
    postavGraf();
    zadani();
    postavUdaje();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

// --- The machine

void NuceneKmitani::postavPristroj() {
    Drawing& art = pozadi.art;
    const stage::Rect& p = kde.panel;
    kit::plate(art, p, 12, 0xE9EEF3);
    art.fill(0x8A97A5);
    for (const double x : {p.x + 12, p.right() - 12})
        for (const double y : {p.y + 12, p.bottom() - 12}) art.circle(x, y, 3);
    art.endFill();
    const double klid = osaKladek + cara2 + pruzinaH + 14;  // the weight's middle
    const double doStran =                                  // clear of the wheel
        std::min(0.9 * kde.zavazi, kde.pruzina - kde.kolo - kde.polomer - 8);
    kit::dashed(art, {kde.pruzina - doStran, klid}, {kde.pruzina + doStran, klid},
                {.width = 1.25, .colour = palette::softInk}, {.fits = true});

    // The rope runs from the slider over both pulleys to the spring.
    const double nahore = osaKladek - polomerKladky;
    kladka.moveTo(kde.kolo + polomerKladky, osaKladek);
    MCkruh2.moveTo(kde.pruzina - polomerKladky, osaKladek);
    kit::rope(art, {kladka.x, nahore}, {MCkruh2.x, nahore}, 1.5);
    for (Item* k : {&kladka, &MCkruh2}) {
        kit::plate(art, {k->x - 4, p.y + 4, 8, osaKladek - p.y}, 3, palette::steel);
        kresliKladku(k->art);
    }
    for (Item* provaz : {&MCcara1, &MCcara2})
        provaz->art.fill(0x8A6A3E).rect(-0.75, 0, 1.5, 100).endFill();
    MCcara1.moveTo(kde.kolo, osaKladek);
    MCcara2.moveTo(kde.pruzina, osaKladek);

    MCpruzina.x = MCzavazi.x = kde.pruzina;
    const double w = kde.zavazi;
    MCzavazi.art.line(2, 0x6B7785).arc(0, 3, 3, 0, 360).noLine();
    kit::plate(MCzavazi.art, {-w / 2, 5, w, 28}, 4, palette::brass);
    kresliZnacku(MCzavazi.art, {0, 19});
}

// Its pin stands on top when the drive begins.
void NuceneKmitani::postavKolo() {
    const double r = kde.polomer;
    Drawing& art = MCkruh1.art;
    art.line(kit::edge, 0x2E4A6B).fill(0x7FA3CC).circle(0, 0, r).endFill();
    art.fill(0x9DBBDD).circle(0, 0, r - 5).endFill().noLine();
    art.fill(0x7FA3CC);
    for (int i = 0; i < 5; ++i) {
        const double a = (i + 0.5) * 2 * stage::pi / 5, kam = (r + 15) / 2 + 1;
        art.circle(kam * std::sin(a), -kam * std::cos(a), (r - 15) * 0.24);
    }
    art.endFill();
    art.fill(palette::ink).circle(0, 0, 3).endFill();
    art.fill(palette::halt).circle(0, -amplitudaN, 4).endFill();
    MCkruh1.moveTo(kde.kolo, osaKola);
    MCzarazka.x = kde.kolo;
    kresliZarazku(MCzarazka.art, r + 24);
    kit::plate(pozadi.art, {kde.kolo - 12, osaKola - r - 20, 24, 10}, 3, 0x8A97A5);  // guides it
}

// --- The graph

void NuceneKmitani::postavGraf() {
    kit::card(pozadi.art, kde.karta, 12);
    graf.moveTo(kde.posun);
    graf.setScale(kde.zvetseni);
    // Both sides of the highest curve leave the graph at one height.
    MCkrivka.clip = stage::Rect{0, -286, rozmery.x, 286};
    MCosa.moveTo(startBod);
    MCkrivka.moveTo(startBod);
    MCosa.art.line(1, 0x000000).moveTo(0, 0).lineTo(0, rozmery.y);
    MCosa.art.moveTo(0, 0).lineTo(rozmery.x + 1, 0);
    MCosa.art.line(0.1, 0xBBBBBB).moveTo(100, 0).lineTo(100, rozmery.y).noLine();
    MCosa.art.add(stage::formula("y_m / y_0", 15, palette::ink), stage::at(-17, rozmery.y - 26));
    MCosa.art.add(stage::formula("f / f_0", 15, palette::ink),
                  stage::at(rozmery.x - stage::formulaWidth("f / f_0", 15), -42));
    kresliZnacku(MCukazatel.art, {0, 0});
}

void NuceneKmitani::zadani() {
    const auto cislo = [this](const std::string& jmeno, double hodnota, Point misto, bool svisle) {
        Item& znacka = graf.add(jmeno);
        znacka.moveTo(misto);
        // The amplitude of a slow drive, 1, is a little lower than the scale's unit of 30 px.
        const double vyska = svisle ? hodnota * (30 - Model::krivka(tlumeniPera, 0)) : 0;
        const stage::TextFormat pismo{
            .size = 14,
            .colour = palette::ink,
            .align = svisle ? stage::TextFormat::right : stage::TextFormat::centre};
        auto& text = znacka.add<stage::Text>("cislo", stage::text(hodnota), pismo);
        text.moveTo(svisle ? -6 : 0, svisle ? vyska - 9 : -1);
        znacka.art.line(1, 0x000000).moveTo(0, vyska);
        svisle ? znacka.art.lineTo(-4, vyska) : znacka.art.lineTo(0, -4);
        znacka.art.noLine();
    };
    for (int i = 0; i <= 4; ++i)
        cislo("MCcisloX" + std::to_string(i), 0.5 * i, startBod + Point{50.0 * i, 0}, false);
    for (int i = 0; i <= 3; ++i)
        cislo("MCcisloY" + std::to_string(i), 2 * (i + 1), startBod - Point{0, 60.0 * (i + 1)},
              true);

    constexpr double strop = 320;  // px: what is higher is not drawn
    for (const auto& [b, barva] : krivky) {
        Drawing& art = MCkrivka.pen;
        art.line(b == tlumeniPera ? 3 : 2, barva);  // that of the weight shown is the strongest
        for (double r = 0; r <= 2; r += 0.01) {
            const double y = Model::krivka(b, r);
            if (r == 0 || y > strop)
                art.moveTo(100 * r, -std::min(y, strop));
            else
                art.lineTo(100 * r, -y);
        }
        art.noLine();
    }
}

void NuceneKmitani::postavUdaje() {
    kit::card(pozadi.art, kde.ovladani, 12);
    const auto udaj = [this](int i, const char* jmeno, const char* znak, const char* jednotka,
                             stage::Colour barva = palette::ink) {
        return &kit::addValue(*this, jmeno, znak, jednotka, kde.udaje[i].x, kde.udaje[i].y,
                              {.size = kde.pismo, .colour = barva});
    };
    textF0 = udaj(0, "textF0", "f_0", "[Hz]");
    textF0->setText(stage::text(frekvence0));
    textFN = udaj(1, "textFN", "f", "[Hz]");
    textYM = udaj(2, "textYM", "y_m / y_0", "", 0x008000);
}

void NuceneKmitani::popisGraf() {
    const std::string mensi = jazyk["less_damping"], vetsi = jazyk["greater_damping"];
    const auto popis = [this](stage::Text& text, const std::string& slova, const stage::Rect& misto,
                              stage::Colour barva) {
        text.setFormat(
            {.size = kit::Sizes(kde.velikost).label, .colour = barva, .align = kde.popisky});
        text.setText(slova);
        text.moveTo(misto.x, misto.y);
    };
    popis(mensiText, mensi, kde.mensi, 0xFF00FF);
    popis(vetsiText, vetsi, kde.vetsi, 0xFF0000);
    vedKNejvicTlumene(vetsiText.lines().size.height);
}

void NuceneKmitani::vedKNejvicTlumene(double vyskaPopisu) {
    constexpr double kam = 0.85;  // f / f0: it lies well below the others there
    const Point pod{kde.vetsi.x + 30, kde.vetsi.y + vyskaPopisu + 2};
    MCosa.art.line(1, 0xFF0000).moveTo((pod - kde.posun) * (1 / kde.zvetseni) - startBod);
    MCosa.art.lineTo(100 * kam, -Model::krivka(krivky[0].koef, kam)).noLine();
}

// --- The run

void NuceneKmitani::nastavS0() {
    popisGraf();
    kreslit = true;
    zmena1();
    akceKresleni.start();
}

void NuceneKmitani::zmena1() {
    frekvence.stepper.setShownText(kit::desetiny2(frekvence.value()));
    nastaveni();
}

void NuceneKmitani::nastaveni() {
    model = {.r = frekvence.value()};
    const double vyska = Model::krivka(tlumeniPera, model.r);
    textFN->setText(kit::desetiny2(model.frekvenceN()));
    textYM->setText(kit::desetiny2(model.zesileni()));
    MCukazatel.moveTo(startBod.x + 100 * model.r, startBod.y - vyska);
    // From the marker to both axes, where its values are read.
    const stage::LineStyle vodici{.width = 1.25, .colour = barvaPera};
    MCodecet.pen.clear();
    kit::dashed(MCodecet.pen, MCukazatel.place(), {MCukazatel.x, startBod.y}, vodici, {4, 4});
    kit::dashed(MCodecet.pen, MCukazatel.place(), {startBod.x, MCukazatel.y}, vodici, {4, 4});
    ukazPristroj();
}

void NuceneKmitani::kresleni() {
    model.cas += prirustek;
    ukazPristroj();
}

void NuceneKmitani::ukazPristroj() {
    const double zdvih = model.buzeni();
    const double otoceni = 360 * model.frekvenceN() * model.cas;  // degrees
    MCkruh1.rotation = otoceni;
    MCzarazka.y = osaKola - zdvih;
    MCcara1.setHeight(MCzarazka.y - kde.polomer - 30 - osaKladek);

    // What the slider gives, the spring's side takes; the pulleys turn with the rope.
    MCcara2.setHeight(cara2 + zdvih);
    MCpruzina.y = osaKladek + cara2 + zdvih;
    MCpruzina.setHeight(std::max(pruzinaH + model.natazeni(), 5.0));
    MCzavazi.y = MCpruzina.y + MCpruzina.height() - 4;
    const double theta = std::fmod(otoceni, 360);
    MCkruh2.rotation = theta < 180 ? -theta : theta - 360;
    kladka.rotation = MCkruh2.rotation;
}

const stage::Registration here = stage::simulation<NuceneKmitani>("kv_nucene_kmitani");

}  // namespace kv_nucene_kmitani
