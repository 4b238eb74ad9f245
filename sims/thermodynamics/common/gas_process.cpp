#include "sims/thermodynamics/common/gas_process.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/geometry.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr unsigned pocet = 30;                    // molecules
constexpr double sirka = 180, dole = 290;         // px: the vessel
constexpr double stul = 340;                      // px: the bench that it stands on
constexpr stage::Point pocatek{362, 250};         // where the graph's axes meet
constexpr double delkaX = 252, delkaY = 224;      // px: of its axes
constexpr double kartaX = 290, kartaSirka = 331;  // px: of the graph and the values
constexpr double hodnotyY = 360;                  // px: their letters' top
constexpr stage::Colour barvy[] = {0x2F6FD0, 0xD06F2F}, barvaKrivky = 0x0000FF;
constexpr ReadoutStyle pismo{.size = 18};
const stage::TextFormat cislice{.size = 13, .colour = palette::softInk};  // at the graph's axes

// px a frame
double nahodnaRychlost(double meritko) {
    return meritko / 150 + (meritko / 50 - meritko / 150) * stage::random();
}

// A low candle in its cup, its foot at (0, 0).
void kresliCajovouSvicku(stage::Drawing& art) {
    plate(art, {-16, -12, 32, 12}, 2, palette::steel);
    art.fill(0xFFF9EA).ellipse(0, -12, 14, 2.4).endFill();
    stage::Drawing plamen;
    candleFlame(plamen, 62);
    art.add(plamen, stage::at(0, -21));
}

// Two strokes across a level axis at (0, 0), which is open between them: it doesn't begin at zero.
stage::Drawing preruseni() {
    stage::Drawing art;
    art.line(4, palette::card).moveTo(-2, 5).lineTo(2, -5);
    art.line(1.5, palette::ink).moveTo(-4, 5).lineTo(0, -5).moveTo(0, 5).lineTo(4, -5).noLine();
    return art;
}

std::string cislo(int hodnota) {
    return hodnota < 10000 ? std::to_string(hodnota) : tisice(hodnota);
}

}  // namespace

double OsaDeje::misto(double hodnota, double start, double cil) const {
    return stage::onLine(hodnota, {double(hodnoty.front()), start}, {double(hodnoty.back()), cil});
}

PlynovyDej::PlynovyDej(stage::Module& scene, const PopisDeje& dej)
    : nadoba(scene, dej.vlevo, dej.vlevo + sirka, dej.nahore, dole),
      MCstart(scene.add("MCstart")),
      MCcil(scene.add("MCcil")),
      rovniceText1(addValue(scene, "rovniceText1", dej.prvni.velicina, dej.prvni.jednotka,
                            kartaX + 16, hodnotyY, pismo)),
      rovniceText2(addValue(scene, "rovniceText2", dej.druha.velicina, dej.druha.jednotka,
                            kartaX + 172, hodnotyY, pismo)),
      scene(scene),
      x(dej.x),
      y(dej.y),
      zakon(dej.zakon),
      osaX(scene.add("osaX")),
      osaY(scene.add("osaY")),
      ukazovatkoX(scene.add("ukazovatkoX")),
      ukazovatkoY(scene.add("ukazovatkoY")),
      prubeh(scene.add("prubeh")),
      MCcara(scene.add("MCcara")),
      stav(scene.add("stav")),
      akceKresleni(scene, [this] {
          if (kreslit) kresleni();
      }) {
    MCstart.moveTo(dej.start);
    MCcil.moveTo(dej.cil);
    room(scene, stul);
    postavNadobu();
    postavGraf();
    postavOsy();
    naznacKrivku();
    presun(dej.nahore);
}

void PlynovyDej::postavNadobu() {
    stage::Drawing& art = scene.art;
    const double vlevo = nadoba.MCleft.x, vpravo = nadoba.MCright.x;
    for (const double noha : {vlevo, vpravo - 7}) {
        shadow(art, {noha + 3.5, stul + 3}, 7);
        plate(art, {noha, dole, 7, stul + 3 - dole}, 1, palette::rubber);
    }
    for (const double stena : {vlevo - 8, vpravo})
        plate(art, {stena, 36, 8, dole - 36}, 2, palette::steel);
    plate(art, {vlevo - 8, dole, vpravo - vlevo + 16, 9}, 3, palette::steel);
}

void PlynovyDej::postavGraf() {
    stage::Drawing& art = scene.art;
    const Sizes velikosti(scene.size);
    card(art, {kartaX, 12, kartaSirka, 294}, velikosti.corner);
    card(art, {kartaX, 350, kartaSirka, 40}, velikosti.corner);
    const auto [ox, oy] = pocatek;
    ukazovatkoX.y = oy;
    ukazovatkoY.x = ox;
    ukazovatkoX.art.fill(palette::accent).polygon({{0, 0}, {-6, -8}, {6, -8}}).endFill();
    ukazovatkoY.art.fill(palette::accent).polygon({{0, 0}, {8, -6}, {8, 6}}).endFill();
    ball(stav.art, 0, 0, 4, barvaKrivky);
}

void PlynovyDej::postavOsy() {
    const stage::Point start = MCstart.place() - pocatek, cil = MCcil.place() - pocatek;
    const double vyska = stage::measure("0", cislice).height;
    osaX.moveTo(pocatek);
    osaX.art.line(thin, palette::rule);
    for (const int hodnota : x.hodnoty) {
        const double px = x.misto(hodnota, start.x, cil.x);
        const std::string text = cislo(hodnota);
        osaX.art.moveTo(px, 0).lineTo(px, 16 - delkaY);
        osaX.art.add(stage::outlines(text, cislice),
                     stage::at(px - stage::measure(text, cislice).width / 2, 16 - vyska / 2));
    }
    osaY.moveTo(pocatek);
    osaY.art.line(thin, palette::rule);
    for (const int hodnota : y.hodnoty) {
        const double px = y.misto(hodnota, start.y, cil.y);
        const std::string text = cislo(hodnota);
        osaY.art.moveTo(0, px).lineTo(delkaX - 12, px);
        osaY.art.add(stage::outlines(text, cislice),
                     stage::at(-7 - stage::measure(text, cislice).width, px - vyska / 2));
    }
    arrow(osaX.art, {-6, 0}, {delkaX, 0}, palette::ink, 1.5);
    arrow(osaY.art, {0, 6}, {0, -delkaY}, palette::ink, 1.5);
    constexpr double odRohu = 17;  // px: before the first number
    if (std::abs(x.misto(0, start.x, cil.x)) > 1) osaX.art.add(preruseni(), stage::at(odRohu, 0));
    if (std::abs(y.misto(0, start.y, cil.y)) > 1)
        osaY.art.add(preruseni(), stage::turnedAt({0, -odRohu}, stage::pi / 2));
    // No curve comes below the numbers.
    osaX.art.add(stage::formula(x.velicina, 15, palette::ink),
                 stage::at(delkaX - stage::formulaWidth(x.velicina, 15), 28));
    osaY.art.add(stage::formula(y.velicina, 15, palette::ink), stage::at(12, -6 - delkaY));
}

stage::Point PlynovyDej::misto(double hodnota) const {
    return {x.misto(hodnota, MCstart.x, MCcil.x), y.misto(zakon(hodnota), MCstart.y, MCcil.y)};
}

void PlynovyDej::naznacKrivku() {
    constexpr int useku = 800;               // short enough for the steepest part
    constexpr double carka = 5, mezera = 4;  // px
    stage::Drawing& art = prubeh.art;
    art.line({.width = 1.5,
              .colour = stage::mix(barvaKrivky, palette::card, 0.5),
              .cap = stage::Cap::flat});
    art.moveTo(MCstart.x, MCstart.y);
    double delka = 0;  // px from the start
    for (int i = 1; i <= useku; ++i) {
        const double hodnota =
            stage::onLine(i, {0, double(x.hodnoty.front())}, {useku, double(x.hodnoty.back())});
        const stage::Point p = misto(hodnota);
        delka += stage::distance(art.pen(), p);
        if (std::fmod(delka, carka + mezera) < carka)
            art.lineTo(p);
        else
            art.moveTo(p);
    }
    art.noLine();
}

void PlynovyDej::tvorba(double rychlost) {
    for (unsigned i = 0; i < pocet; ++i)
        poleObjektu.push_back(&scene.add<Molekula>("Cbod" + std::to_string(i), nadoba, barvy[i % 2],
                                                   nahodnaRychlost(rychlost)));
}

void PlynovyDej::zacni(std::function<void()> nastaveni, std::function<void()> krok,
                       double rychlost) {
    kresleni = std::move(krok);
    tvorba(rychlost);
    nastaveni();
    const RunButtons tlacitka{scene, lowerLeft(scene)};
    ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        tlacitkoKlikG();
        kreslit = true;
        ukazTlacitka();
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        if (krokuje()) {
            kreslit = false;
            kresleni();
        }
    };
    tlacitka.tlacitkoR.onTap = [this, nastaveni](auto&) {
        nastaveni();
        kreslit = false;
        tlacitkoKlikR();
        ukazTlacitka();
    };
    akceKresleni.start();
}

void PlynovyDej::presun(double y) {
    MCtop.moveTo(MCtop.x, y);
    // Only the gas is tinted, not the room above the piston.
    scene.pen.clear();
    const double x = nadoba.MCleft.x;
    scene.pen.fill(0xBFDDF0).rect(x, y, nadoba.MCright.x - x, nadoba.MCdown.y - y).endFill();
}

void PlynovyDej::nastavRychlost(double meritko) {
    for (Molekula* molekula : poleObjektu) molekula->rychlost = nahodnaRychlost(meritko);
}

void PlynovyDej::nastavKrivku(const std::string& prvni, const std::string& druha) {
    MCcara.pen.clear();
    MCcara.pen.line(2, barvaKrivky).moveTo(MCstart.x, MCstart.y);
    rovniceText1.setText(prvni);
    rovniceText2.setText(druha);
    ukazatele(MCstart.place());
}

void PlynovyDej::bod(double hodnota) {
    const stage::Point p = misto(hodnota);
    MCcara.pen.lineTo(p);
    ukazatele(p);
}

void PlynovyDej::konec() {
    kreslit = false;
    ukazatele(MCcil.place());
    ukazTlacitka();
}

// What leads nowhere is pale: from the end only red leads on.
void PlynovyDej::ukazTlacitka() {
    const auto ztlum = [this](const char* jmeno, bool ano) {
        scene.child(jmeno)->colour = stage::ColourChange::brightness(ano ? 0.6 : 0);
    };
    const bool naKonci = stav.place() == MCcil.place();
    ztlum("tlacitkoG", naKonci);
    ztlum("tlacitkoY", naKonci || !krokuje());
}

void PlynovyDej::ukazatele(stage::Point p) {
    ukazovatkoX.x = p.x;
    ukazovatkoY.y = p.y;
    stav.moveTo(p);
}

Ohrivani::Ohrivani(stage::Module& scene, PlynovyDej& dej, const ThermometerScale& stupnice)
    : MCsvicka(scene.add("MCsvicka")), teplomer(scene, "teplomer", 30, 84, stupnice), dej(dej) {
    const double yBanky = teplomer.item.y + stupnice.bulb;
    scene.art.line(5, palette::steel).moveTo(30, yBanky);
    scene.art.lineTo(dej.nadoba.MCleft.x - 8, yBanky).noLine();
    MCsvicka.moveTo(dej.MCtop.x, stul + 2);
    kresliCajovouSvicku(MCsvicka.art);
    dej.tlacitkoKlikG = [this] { MCsvicka.visible = true; };
    dej.tlacitkoKlikR = [this] { MCsvicka.visible = false; };
}

void Ohrivani::konec(const std::string& prvni, const std::string& druha) {
    dej.konec();
    dej.rovniceText1.setText(prvni);
    dej.rovniceText2.setText(druha);
    MCsvicka.visible = false;
}

}  // namespace kit
