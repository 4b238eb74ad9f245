#include "sims/waves/common/turning_machine.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/store.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr stage::SceneSize scena{640, 400};
constexpr double ODSTUP = 12;      // px: from a pendulum's middle to where each string hangs
constexpr double tloustkaTyc = 3;  // px
constexpr double posunTyci = 10;   // px: how far each rod is shifted while all swing across the row
constexpr double pootoceniKroku = 0.1;  // rad

const CameraFlight::Presets pohledy{
    {0, {298, 305, -66, -30}},  // from the front left and above
    {1, {320, 140, 0, 0}},      // straight down
    {2, {80, 305, -80, -90}},   // along the row, from above
    {22, {80, 305, -90, -90}},  // and level
    {3, {294, 260, -70, 0}},    // from the front, from above
    {33, {294, 260, -90, 0}},   // and level
};

// px of the scene: in all these views the machine leaves room at the lower right.
constexpr double dole = 357, nadTim = 312, tlacitko = 34;

// From across the row to along it.
void kresliZmenu(Drawing& art) {
    doubleArrow(art, {9, 5}, {9, 25}, palette::softInk, 1.25);
    doubleArrow(art, {9, 28}, {30, 28}, palette::accent, 1.25);
    art.line(1.25, palette::ink).moveTo(15, 9).curveTo(24, 10, 25, 18).noLine();
    Drawing hrot;
    arrowHead(hrot, palette::ink, 80, 6);
    art.add(hrot, stage::at(25.5, 22.5));
}

}  // namespace

void drawPeriodPlate(Drawing& art, Point leftTop) {
    const Rect plech{leftTop.x, leftTop.y, 84, 25};
    plate(art, plech, 3, palette::brass);
    const Point stred{plech.x + plech.width / 2, plech.y + plech.height / 2};
    for (const double x : {plech.x + 6, plech.right() - 6}) {
        art.fill(0x8A6418).circle(x, stred.y, 2).endFill();
    }
    const std::string napis = "T = 2 [s]";
    const double pismo = 19;  // px
    art.add(stage::formula(napis, pismo, palette::ink),
            {1, 0, 0, 1.2, stred.x - stage::formulaWidth(napis, pismo) / 2, plech.y - 1.5});
}

TurningMachine::TurningMachine(const PendulumStand& stojan, int podel,
                               std::vector<std::string> texty)
    : PendulumMachine(scena, 2, stojan, pohledy, {298, 305}),
      jazyk(*this, std::move(texty), "s0"),
      podel(podel) {
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

// --- The rods

void TurningMachine::zmenaVlneni() {
    const double pul = stojan.delkaDeska / 2, z = -stojan.vyska;
    const double c = stage::cut(ODSTUP * std::cos(otoceniVln)),
                 s = stage::cut(posunTyci * std::sin(otoceniVln));
    const auto tyc = [&](stage::Item& vrstva, double x, double y) {
        vrstva.pen.clear();
        drawBox(vrstva.pen, pohled, {{x - pul, y, z}, {x + pul, y + tloustkaTyc, z + tloustkaTyc}},
                tonyTyce, videt);
    };
    tyc(MCtyc1, -s, -c - tloustkaTyc);
    tyc(MCtyc2, s, c);

    // At each end a link joins them. It turns along, but for the last 3 degrees.
    const double sirka = ODSTUP + stojan.tloustkaDeska / 4, nahore = z - stojan.posunSpojky;
    MCspojky.pen.clear();
    MCspojky.pen.line(1, 0x333333, videt.viditelnost2);
    for (const double x : {-stojan.sloupek(), stojan.sloupek()}) {
        std::vector<Point> spojka;
        for (const Point3 bod : {Point3{x, -sirka, z}, Point3{x, -sirka, nahore},
                                 Point3{x, sirka, nahore}, Point3{x, sirka, z}}) {
            spojka.push_back(pohled.image(dejOtoceniXY(-(87.0 / 90) * otoceniVln, bod, {x, 0, 0})));
        }
        MCspojky.pen.polyline(spojka);
    }
    MCspojky.pen.noLine();
}

void TurningMachine::pootoceni() {
    if (PRECHOD == 0) return;
    otoceniVln -= PRECHOD * pootoceniKroku;
    if (otoceniVln < 0) {
        otoceniVln = 0;
        PRECHOD = 0;
        napisVlneni("longitudinal_wave");
    } else if (otoceniVln > stage::pi / 2) {
        napric();
        napisVlneni("transverse_wave");
    }
    zmenaVlneni();
}

void TurningMachine::napric() {
    otoceniVln = stage::pi / 2;
    PRECHOD = 0;
}

// --- The balls

void TurningMachine::kyvadlo(stage::Item& koule, double x, double s, double klid) {
    const double sinus = std::sin(otoceniVln), kosinus = std::cos(otoceniVln);
    const Point3 zaves{ODSTUP * sinus, ODSTUP * kosinus, 0}, nad{x, 0, -stojan.vyska};
    povesKouli(koule,
               hang(x, s, {podel * kosinus, sinus, 0}, stojan.vyska, stojan.vyska - klid, PODVOD),
               nad - zaves, nad + zaves);
}

void TurningMachine::uvolneno() {
    napisVlneni("transverse_wave");
    bZmena->visible = true;
}

void TurningMachine::zadrzeno() {
    vlneniText->setText("");
    bZmena->visible = false;
}

void TurningMachine::napisVlneni(const std::string& klic) { vlneniText->setText(jazyk[klic]); }

void TurningMachine::tlacitkoKlikB() {
    vlneniText->setText("");
    if (PRECHOD == 0) PRECHOD = otoceniVln == 0 ? -1 : 1;
}

// --- The controls

void TurningMachine::postavOvladani() {
    PendulumMachine::postavOvladani({244, dole - 4}, {399, dole});
    bZmena = &addMachineButton(*this, "bZmena", {594, nadTim}, tlacitko, kresliZmenu);
    bZmena->onTap = [this](auto&) { tlacitkoKlikB(); };
    addLogoButton(*this, 592, 268, 32, true);
    vlneniText = &add<stage::Text>(
        "vlneniText", "",
        stage::TextFormat{
            .size = 17, .colour = palette::ink, .bold = true, .align = stage::TextFormat::right});
    vlneniText->moveTo(584, 330);
    zadrzeno();
}

}  // namespace kit
