#include "sims/waves/common/pendulum_machine.h"

#include <cmath>

#include "common/room.h"
#include "common/run_buttons.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- A ball on its strings

HangingBall hang(double x, double s, Point3 smer, double vyska, double delka, bool rovne) {
    const double h = vyska - (rovne ? delka : std::sqrt(delka * delka - s * s));
    const double sklon = std::atan(s / (vyska + h));
    const Point3 osa{x, 0, 0};
    return {osa + smer * s + Point3{0, 0, -h}, osa + smer * (s - rKoule * std::sin(sklon)) +
                                                   Point3{0, 0, -(h + rKoule * std::cos(sklon))}};
}

void drawPendulumBall(Drawing& art, stage::Colour pale, stage::Colour full) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, pale}, {1, full}},
                             .box = {-6, -6, 2 * rKoule, 2 * rKoule}});
    art.circle(0, 0, rKoule).endFill();
}

// --- The scenery

namespace {

constexpr Point mistoKyvadel{298, 305};  // px of the scene: the balls' layer
constexpr double posunStenaY = 80;       // px: from the board's back edge to the wall
constexpr double sirkaVlakna = 0.5;      // px

constexpr stage::Colour barvaStojanStena = 0x888888, barvaStojan = 0x555555;
constexpr stage::Colour barvaSpojky = 0x333333;
const BoxTones tonyStojanu{stage::mix(barvaStojanStena, 0xFFFFFF, 0.25), barvaStojanStena,
                           stage::mix(barvaStojanStena, palette::ink, 0.2), barvaStojan};

void nakresliNytek(Drawing& art) {
    art.fill(0x5F5F5F).circle(0, 0, 1.8).endFill();
    art.fill(0xDDDDDD).circle(-0.4, -0.4, 0.9).endFill();
}

}  // namespace

PendulumMachine::PendulumMachine(const stage::SceneSize& size, int states,
                                 const PendulumStand& stojan, const CameraFlight::Presets& pohledy,
                                 Point misto)
    : Module(size, states),
      stojan(stojan),
      prirustek(1 / size.framesPerSecond),
      pohled{-66, -30, misto},
      kamera(pohled, pohledy) {
    layFloor(*this, 0);
    MCkyvadla.moveTo(mistoKyvadel);
    for (Item* nytek : {&MCnytek1, &MCnytek2}) nakresliNytek(nytek->art);
}

Item& PendulumMachine::vrstva(const std::string& name) {
    Item& nova = add(name);
    vrstvy.push_back(&nova);
    return nova;
}

void PendulumMachine::posunVrstvy() {
    for (Item* jedna : vrstvy) {
        jedna->moveTo(pohled.origin);
        jedna->setScale(kamera.ZOOM);
    }
}

Point PendulumMachine::naScene(Point3 bod) const {
    return pohled.origin + pohled.image(bod) * kamera.ZOOM;
}

void PendulumMachine::poloz(Item& obraz, Point kam, double meritko) const {
    const double k = meritko * kamera.ZOOM;
    const Point u = pohled.image({k, 0, 0}), v = pohled.image({0, k, 0});
    obraz.setMatrix({u.x, u.y, v.x, v.y, kam.x, kam.y});
}

void PendulumMachine::narovnej(Item& napis) const {
    const Point u = pohled.image({1, 0, 0}), v = pohled.image({0, 1, 0});
    const double alongX = u.x * u.x + u.y * u.y, shear = u.x * v.x + u.y * v.y;
    napis.setMatrix({1, 0, alongX > 1e-6 ? -shear / alongX : 0, 1, 0, 0});
    napis.visible = citelne();
}

bool PendulumMachine::citelne() const { return distance({}, pohled.image({1, 0, 0})) > 0.3; }

void PendulumMachine::nakresliKulisy(double pata) {
    const double L = stojan.delkaDeska / 2, W = sirkaDeska / 2, t = stojan.tloustkaDeska;
    MCsteny.pen.clear();
    drawMachineRoom(MCsteny.pen, pohled, {L + stojan.posunStenaX, -W - posunStenaY, t});
    if (videt.viditelnost1 > 0) {
        shadeFloor(MCsteny.pen, pohled, stojan.delkaDeska, sirkaDeska, t);
    }

    MCdesky.pen.clear();
    drawBox(MCdesky.pen, pohled, {{-L, -W, 0}, {L, W, t}}, tonyDesky, videt);

    for (Item* jedna : {&MCstojany, &MCkonzole, &MCuchyty}) jedna->pen.clear();
    const double vrchol = stojan.vrchol();
    nakresliSloupky(MCstojany, -W + t, vrchol, pata);
    for (const double x : {stojan.sloupek(), -stojan.sloupek()}) {
        drawBox(MCkonzole.pen, pohled, {{x - t / 2, -W + t, vrchol}, {x + t / 2, t, vrchol + t}},
                tonyStojanu, videt);
        const Point dole = pohled.image({x, 0, -stojan.vyska - stojan.posunSpojky}),
                    nahore = pohled.image({x, 0, vrchol + t});
        MCuchyty.pen.line(1, barvaSpojky, videt.viditelnost2);
        MCuchyty.pen.moveTo(dole).lineTo(nahore).noLine();
    }
    poloz(MCnytek1, naScene({-stojan.sloupek(), 0, vrchol}));
    poloz(MCnytek2, naScene({stojan.sloupek(), 0, vrchol}));
}

void PendulumMachine::nakresliLeta(Item& vrstva, double z) const {
    if (videt.viditelnost1 > 0) lightBoard(vrstva.pen, pohled, stojan.delkaDeska, sirkaDeska, z);
}

void PendulumMachine::nakresliSloupky(Item& vrstva, double y, double vrchol, double pata) const {
    const double t = stojan.tloustkaDeska;
    for (const double x : {stojan.sloupek(), -stojan.sloupek()}) {
        const Box sloupek{{x - t / 2, y, vrchol}, {x + t / 2, y + t, pata}};
        drawBox(vrstva.pen, pohled, sloupek, tonyStojanu, videt);
        if (videt.viditelnost1 > 0) lightPost(vrstva.pen, pohled, sloupek);
    }
}

void PendulumMachine::nakresliKrizky(Item& vrstva, double z, const std::vector<double>& x) const {
    vrstva.pen.line(1, 0x995335);
    for (const double stred : x) {
        for (const int smer : {1, -1}) {
            const Point od = pohled.image({stred - 1, -1.0 * smer, z}),
                        az = pohled.image({stred + 1, 1.0 * smer, z});
            vrstva.pen.moveTo(od).lineTo(az);
        }
    }
    vrstva.pen.noLine();
}

// --- The balls

void PendulumMachine::novaVlakna(double podlaha) {
    for (Item* vlakna : {&MCprovaz1, &MCprovaz2}) {
        vlakna->pen.clear();
        vlakna->pen.line(sirkaVlakna, 0x999999, videt.viditelnost2);
    }
    // Circles on the board itself.
    MCstiny.pen.clear();
    MCstiny.visible = videt.viditelnost1 > 0;
    const Point u = pohled.image({1, 0, 0}) * kamera.ZOOM,
                v = pohled.image({0, 1, 0}) * kamera.ZOOM, misto = naScene({0, 0, podlaha});
    MCstiny.setMatrix({u.x, u.y, v.x, v.y, misto.x, misto.y});
}

void PendulumMachine::povesKouli(Item& koule, const HangingBall& visi, Point3 zaves1,
                                 Point3 zaves2) {
    koule.moveTo(naScene(visi.stred) - mistoKyvadel);
    koule.setScale(kamera.ZOOM);
    MCstiny.pen.fill(0x5A2D10, 0.35).circle(visi.stred.x, visi.stred.y, rKoule).endFill();
    const Point dole = pohled.image(visi.uchyt);
    const auto natahni = [&](Item& vrstva, Point3 zaves) {
        const Point nahore = pohled.image(zaves);
        vrstva.pen.moveTo(dole).lineTo(nahore);
    };
    natahni(MCprovaz1, zaves1);
    natahni(MCprovaz2, zaves2);
}

// --- Its run

void PendulumMachine::kresleni() {
    if (!kreslit) return;
    cas += prirustek;
    kresleni2();
}

void PendulumMachine::kresleni2() {
    prelet();
    pohyb();
}

void PendulumMachine::prelet() {
    if (!kamera.prelet()) return;
    posunVrstvy();
    zmenaPohledu();
}

void PendulumMachine::tlacitkoKlikY() {
    kreslit = false;
    cas += prirustek;
    kresleni2();
}

// A flight goes on only while the machine runs, so it lets a halted one run on.
void PendulumMachine::tlacitkoKlikPrelet(int tlacitko) {
    if (drzeno()) return;
    kamera.choose(tlacitko);
    kreslit = true;
}

void PendulumMachine::bledniTlacitka() {
    for (int i = 0; i <= 3; ++i) child("bPrelet" + std::to_string(i))->alpha = drzeno() ? 0.4 : 1;
    child("bPodvod")->alpha = MCpodvod->alpha = podvodCeka() ? 0.4 : 1;
}

void PendulumMachine::tlacitkoKlikViditelnost() {
    VIDITELNOST = (VIDITELNOST + 1) % 3;
    videt.viditelnost1 = VIDITELNOST == 0 ? 1 : 0;
    videt.viditelnost2 = VIDITELNOST < 2 ? 1 : 0;
    MCnytek1.visible = MCnytek2.visible = VIDITELNOST < 2;
    zmenaPohledu();
    kresleni2();
}

void PendulumMachine::tlacitkoKlikPodvod() {
    if (podvodCeka()) return;
    PODVOD = !PODVOD;
    MCpodvod->goTo(PODVOD ? 2 : 1);
    kresleni2();
}

// --- Its buttons

namespace {

// A ball that swings on its arc, and one that is kept level.
void kresliPodvod(Drawing& art, int snimek, double size) {
    const double k = size / 36;
    const bool rovne = snimek == 2;
    if (rovne) {
        art.line(1.5 * k, palette::accent).fill(palette::accentSoft);
        art.roundRect(0.75, 0.75, size - 1.5, size - 1.5, size / 5).endFill();
    }
    Drawing obraz;
    obraz.line(1, palette::softInk).moveTo(18, 6).lineTo(8, rovne ? 26 : 23);
    obraz.moveTo(18, 6).lineTo(28, rovne ? 26 : 23).noLine();
    obraz.line(1.75, palette::accent).moveTo(8, rovne ? 26 : 23);
    if (rovne) {
        obraz.lineTo(28, 26);
    } else {
        obraz.curveTo(18, 31, 28, 23);
    }
    obraz.noLine().fill(palette::halt);
    obraz.circle(8, rovne ? 26 : 23, 3.4).endFill();
    obraz.fill(palette::halt).circle(28, rovne ? 26 : 23, 3.4).endFill();
    art.add(obraz, {k, 0, 0, k, 0, 0});
}

}  // namespace

void PendulumMachine::postavOvladani(Point beh, Point pohledy) {
    constexpr double behu = 40, size = 34, pitch = 39;  // px
    RunButtons tlacitka{*this, beh, behu};
    ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    addCameraButtons(
        *this, pohledy, size, pitch, kamera.presets, [this](int i) { tlacitkoKlikPrelet(i); },
        [this] { tlacitkoKlikViditelnost(); }, drawSmallPendulums);
    const Point misto = pohledy + Point{5 * pitch, 0};
    addMachineButton(*this, "bPodvod", misto, size, [](Drawing&) {}).onTap = [this](auto&) {
        tlacitkoKlikPodvod();
    };
    MCpodvod = &add<stage::Film>(
        "MCpodvod", 2, [](Drawing& art, int snimek) { kresliPodvod(art, snimek, size); }, false);
    MCpodvod->moveTo(misto);
    MCpodvod->finger = stage::Finger::through;
    bledniTlacitka();
}

}  // namespace kit
