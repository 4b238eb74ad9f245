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
    kresliPlamenSvicky(plamen, 62);
    art.add(plamen, stage::at(0, -21));
}

}  // namespace

PlynovyDej::PlynovyDej(stage::Module& scene, double nahore, stage::Point start, stage::Point cil,
                       const OsaDeje& x, const OsaDeje& y, const Hodnota& prvni,
                       const Hodnota& druha)
    : MCtop(scene.add("MCtop")),
      start(start),
      cil(cil),
      nadoba{vlevo, vpravo, nahore, dole},
      rovniceText1(addValue(scene, "rovniceText1", prvni.velicina, prvni.jednotka, kartaX + 16,
                            hodnotyY, pismo)),
      rovniceText2(addValue(scene, "rovniceText2", druha.velicina, druha.jednotka, kartaX + 172,
                            hodnotyY, pismo)),
      scene(scene),
      ukazovatkoX(scene.add("ukazovatkoX")),
      ukazovatkoY(scene.add("ukazovatkoY")),
      MCcara(scene.add("MCcara")),
      akceKresleni(scene, [this] {
          if (kreslit) kresleni();
      }) {
    room(scene, stul);
    postavNadobu();
    postavGraf(x, y);
    presun(nahore);
}

void PlynovyDej::postavNadobu() {
    stage::Drawing& art = scene.art;
    for (const double noha : {vlevo, vpravo - 7})
        plate(art, {noha, dole, 7, stul + 3 - dole}, 1, palette::rubber);
    for (const double stena : {vlevo - 8, vpravo})
        plate(art, {stena, 36, 8, dole - 36}, 2, palette::steel);
    plate(art, {vlevo - 8, dole, vpravo - vlevo + 16, 9}, 3, palette::steel);
}

void PlynovyDej::postavGraf(const OsaDeje& x, const OsaDeje& y) {
    stage::Drawing& art = scene.art;
    const Sizes velikosti(scene.size);
    card(art, {kartaX, 12, kartaSirka, 278}, velikosti.corner);
    card(art, {kartaX, 350, kartaSirka, 40}, velikosti.corner);
    const auto [ox, oy] = pocatek;
    // Thin lines lead from the numbers to the ends of the curve.
    art.line(0.75, palette::rule);
    for (stage::Point p : {start, cil}) art.moveTo(ox, p.y).lineTo(p.x, p.y).lineTo(p.x, oy);
    art.noLine();
    arrow(art, {ox, oy + 6}, {ox, 26}, palette::ink, 1.5);
    arrow(art, {ox - 6, oy}, {614, oy}, palette::ink, 1.5);
    const auto cislo = [&art](const char* text, stage::Point stred) {
        const stage::TextSize velikost = stage::measure(text, cislice);
        art.add(stage::outlines(text, cislice),
                stage::at(stred.x - velikost.width / 2, stred.y - velikost.height / 2));
    };
    cislo(x.start, {start.x, oy + 16});
    cislo(x.cil, {cil.x, oy + 16});
    for (const auto& [text, cisloY] : {std::pair{y.start, start.y}, {y.cil, cil.y}})
        cislo(text, {ox - 7 - stage::measure(text, cislice).width / 2, cisloY});
    art.add(stage::formula(x.velicina, 15, palette::ink),
            stage::at(616 - stage::formulaWidth(x.velicina, 15), oy - 32));
    art.add(stage::formula(y.velicina, 15, palette::ink), stage::at(ox + 12, 20));
    ukazovatkoX.y = oy;
    ukazovatkoY.x = ox;
    ukazovatkoX.art.fill(palette::accent).polygon({{0, 0}, {-6, -11}, {6, -11}}).endFill();
    ukazovatkoY.art.fill(palette::accent).polygon({{0, 0}, {11, -6}, {11, 6}}).endFill();
}

void PlynovyDej::zacni(std::function<void()> nastaveni, std::function<void()> krok,
                       double rychlost) {
    kresleni = std::move(krok);
    for (unsigned i = 0; i < pocet; ++i)
        poleObjektu.push_back(&scene.add<Molekula>("Cbod" + std::to_string(i), nadoba, barvy[i % 2],
                                                   nahodnaRychlost(rychlost)));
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
    MCtop.moveTo((vlevo + vpravo) / 2, nadoba.nahore = y);
    // Only the gas is tinted, not the room above the piston.
    scene.pen.clear();
    scene.pen.fill(0xBFDDF0).rect(vlevo, y, vpravo - vlevo, dole - y).endFill();
}

void PlynovyDej::nastavRychlost(double meritko) {
    for (Molekula* molekula : poleObjektu) molekula->rychlost = nahodnaRychlost(meritko);
}

void PlynovyDej::nastavKrivku(const std::string& prvni, const std::string& druha) {
    MCcara.pen.clear();
    MCcara.pen.line(2, 0x0000FF).moveTo(start.x, start.y);
    rovniceText1.setText(prvni);
    rovniceText2.setText(druha);
    ukazatele(start);
}

void PlynovyDej::bod(stage::Point p) {
    MCcara.pen.lineTo(p.x, p.y);
    ukazatele(p);
}

void PlynovyDej::konec() {
    kreslit = false;
    ukazatele(cil);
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
