#include "sims/thermodynamics/common/gas_process.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/device.h"
#include "stage/formula.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr unsigned pocet = 30;                          // molecules
constexpr double vlevo = 64, vpravo = 244, dole = 290;  // px: the vessel
constexpr double stul = 340;                            // px: the bench that it stands on
constexpr stage::Point pocatek{362, 250};               // where the graph's axes meet
constexpr double kartaX = 290, kartaSirka = 331;        // px: of the graph and the values
constexpr double hodnotyY = 360;                        // px: their letters' top
constexpr stage::Colour barvy[] = {0x2F6FD0, 0xD06F2F};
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

}  // namespace

PlynovyDej::PlynovyDej(stage::Module& scene, double nahore, stage::Point start, stage::Point cil,
                       const OsaDeje& x, const OsaDeje& y, const Hodnota& prvni,
                       const Hodnota& druha)
    : nadoba(scene, vlevo, vpravo, nahore, dole),
      MCstart(scene.add("MCstart")),
      MCcil(scene.add("MCcil")),
      rovniceText1(addValue(scene, "rovniceText1", prvni.velicina, prvni.jednotka, kartaX + 16,
                            hodnotyY, pismo)),
      rovniceText2(addValue(scene, "rovniceText2", druha.velicina, druha.jednotka, kartaX + 172,
                            hodnotyY, pismo)),
      scene(scene),
      osaX(scene.add("osaX")),
      osaY(scene.add("osaY")),
      ukazovatkoX(scene.add("ukazovatkoX")),
      ukazovatkoY(scene.add("ukazovatkoY")),
      MCcara(scene.add("MCcara")),
      akceKresleni(scene, [this] {
          if (kreslit) kresleni();
      }) {
    MCstart.moveTo(start);
    MCcil.moveTo(cil);
    room(scene, stul);
    postavNadobu();
    postavGraf();
    postavOsy(x, y);
    presun(nahore);
}

void PlynovyDej::postavNadobu() {
    stage::Drawing& art = scene.art;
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
    card(art, {kartaX, 12, kartaSirka, 278}, velikosti.corner);
    card(art, {kartaX, 350, kartaSirka, 40}, velikosti.corner);
    const auto [ox, oy] = pocatek;
    // Thin lines lead from the numbers to the ends of the curve.
    art.line(0.75, palette::rule);
    for (const stage::Point p : {MCstart.place(), MCcil.place()})
        art.moveTo(ox, p.y).lineTo(p.x, p.y).lineTo(p.x, oy);
    art.noLine();
    ukazovatkoX.y = oy;
    ukazovatkoY.x = ox;
    ukazovatkoX.art.fill(palette::accent).polygon({{0, 0}, {-6, -11}, {6, -11}}).endFill();
    ukazovatkoY.art.fill(palette::accent).polygon({{0, 0}, {11, -6}, {11, 6}}).endFill();
}

// Arrows from where they meet, with the numbers at which the process starts and ends.
void PlynovyDej::postavOsy(const OsaDeje& x, const OsaDeje& y) {
    const auto cislo = [](stage::Item& osa, const char* text, stage::Point stred) {
        const stage::TextSize velikost = stage::measure(text, cislice);
        osa.art.add(stage::outlines(text, cislice),
                    stage::at(stred.x - velikost.width / 2, stred.y - velikost.height / 2));
    };
    osaX.moveTo(pocatek);
    arrow(osaX.art, {-6, 0}, {252, 0}, palette::ink, 1.5);
    for (const auto& [text, misto] : {std::pair{x.start, &MCstart}, {x.cil, &MCcil}})
        cislo(osaX, text, {misto->x - pocatek.x, 16});
    osaX.art.add(stage::formula(x.velicina, 15, palette::ink),
                 stage::at(254 - stage::formulaWidth(x.velicina, 15), -32));

    osaY.moveTo(pocatek);
    arrow(osaY.art, {0, 6}, {0, -224}, palette::ink, 1.5);
    for (const auto& [text, misto] : {std::pair{y.start, &MCstart}, {y.cil, &MCcil}})
        cislo(osaY, text, {-7 - stage::measure(text, cislice).width / 2, misto->y - pocatek.y});
    osaY.art.add(stage::formula(y.velicina, 15, palette::ink), stage::at(12, -230));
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
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        tlacitkoKlikG();
        kreslit = true;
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
    MCcara.pen.line(2, 0x0000FF).moveTo(MCstart.x, MCstart.y);
    rovniceText1.setText(prvni);
    rovniceText2.setText(druha);
    ukazatele(MCstart.place());
}

void PlynovyDej::bod(stage::Point p) {
    MCcara.pen.lineTo(p.x, p.y);
    ukazatele(p);
}

void PlynovyDej::konec() {
    kreslit = false;
    ukazatele(MCcil.place());
}

void PlynovyDej::ukazatele(stage::Point p) {
    ukazovatkoX.x = p.x;
    ukazovatkoY.y = p.y;
}

Ohrivani::Ohrivani(stage::Module& scene, PlynovyDej& dej, const ThermometerScale& stupnice)
    : MCsvicka(scene.add("MCsvicka")), teplomer(scene, "teplomer", 30, 84, stupnice), dej(dej) {
    const double yBanky = teplomer.item.y + stupnice.bulb;
    scene.art.line(5, palette::steel).moveTo(30, yBanky).lineTo(56, yBanky).noLine();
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
