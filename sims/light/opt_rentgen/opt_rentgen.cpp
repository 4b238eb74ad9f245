// Where X-rays come from: a tube whose electrons strike the anode, and beside it what happens there
// at one atom.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/light/common/line.h"
#include "sims/light/opt_rentgen/atom.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"

namespace opt_rentgen {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetElektronu = 17;
constexpr double uhelS = 202;                               // degrees: the electrons' way
constexpr double rychlostElektron = 10, rychlostVlna = 60;  // px/s
constexpr int kdy = 4, kdy2 = 30;                           // frames: between flickers, releases
constexpr Point MCcil1{388, 150}, MCcil2{444, 94};          // the anode's face
constexpr Point cathode{500, 156};
constexpr double benchY = 240;
constexpr stage::Colour iron = 0x4B4845;

// The hammer of the coil that feeds the tube.
void drawHammer(stage::Drawing& d, int look) {
    const double x = look == 1 ? 0 : -4;
    d.line(2.5, palette::steel).moveTo(0, 26).lineTo(x, 0).noLine();
    kit::plate(d, {x - 8, -6, 10, 12}, 2, palette::steel);
}

class XRayTube : public stage::Module {
public:
    XRayTube();
    void vyberJazyk(const std::string& code) override {
        kit::Texts texts = kit::readTexts(code).value_or(kit::Texts{});
        const std::string braking = texts["braking_radiation"],
                          characteristic = texts["characteristic_radiation"];
        if (!braking.empty() && !characteristic.empty()) atom.setNames(braking, characteristic);
    }

private:
    struct Flight {
        Item* MCelektron;
        Point start;   // at the cathode
        Point target;  // on the anode's face
        std::unique_ptr<Packet> MCvlna;
        double way;  // degrees: its packet's way
    };
    void drawBackground();
    void drawTube();
    void addFlights();
    void dalsiElektron();  // one more sets out
    void kresleni();
    void arrive(Flight&);
    void tlacitkoKlikR();  // back to the start

    bool kreslit = true;
    int dalsi = 0;                      // electrons asked for
    int pocetViditelnych = 3;           // to be kept in flight
    bool dopadl = false;                // one has reached the anode
    int pocitadlo = 0, pocitadlo2 = 0;  // frames: of the glow, of the releases

    Atom atom{*this};
    // The tube, and its glass as it glows green and white.
    Item &tube = add("tube"), &MCzelena = add("MCzelena"), &MCbila = add("MCbila");
    // The coil's hammer.
    stage::Film& MCkladivko = add<stage::Film>("MCkladivko", 2, drawHammer, false);
    std::array<Flight, pocetElektronu> flights;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

XRayTube::XRayTube() : Module(sceneSize) {
    drawBackground();
    drawTube();
    addFlights();
    tlacitkoKlikR();
    kreslit = true;
    dalsiElektron();
    akceKresleni.start();

    const auto begin = [this] {
        if (dalsi == 0) dalsiElektron();
    };
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 482, 350);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this, begin](auto&) {
        begin();
        kreslit = true;
    };
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, 532, 350).onTap = [this, begin](auto&) {
        kreslit = false;
        begin();
        kresleni();
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 582, 350).onTap = [this](auto&) {
        tlacitkoKlikR();
    };
    kit::addLogoButton(*this, 8, 348, 0, true);
}

// At the right the tube over its bench, at the left the iron of its anode's face, enlarged.
void XRayTube::drawBackground() {
    kit::darkRoom(*this, benchY);
    backdrop.fill(stage::Gradient{
        .stops = {{0, iron}, {1, 0x1F1D1B}}, .box = {0, 0, cutoutX, size.height}, .turn = 90});
    constexpr double gap = 5;  // px: around the atom's controls
    const Point corner{controls.right() + gap, controls.y - gap};
    const std::vector<Point> border{
        {cutoutX, -kit::beyond}, {cutoutX, corner.y}, corner, {corner.x, kit::beyond}};
    backdrop.moveTo(-kit::beyond, -kit::beyond);
    for (const Point p : border) backdrop.lineTo(p);
    backdrop.lineTo(-kit::beyond, kit::beyond).endFill();
    backdrop.line(kit::edge, 0xB9B0A6).polyline(border).noLine();

    kit::shadow(*this, {557, 336}, 138);
}

void XRayTube::drawTube() {
    stage::Drawing& d = tube.art;
    const auto bulb = [](stage::Drawing& art) {
        art.path(
            "M338 104H362C374 104 374 90 382 78C398 55 424 44 452 44C498 44 526 72 536 112C539 124 "
            "546 131 556 135L596 150C614 157 618 170 615 186C611 206 601 213 586 207L540 189C530 "
            "185 522 188 514 194C498 208 478 214 452 214C420 214 396 198 382 174C374 160 374 148 "
            "362 148H338C324 148 324 104 338 104Z");
    };
    // Its stand, and the leads from the coil.
    kit::plate(d, {320, 268, 36, 7}, 3, palette::steel);
    kit::plate(d, {335, 146, 6, 124}, 2, palette::steel);
    kit::Lead({{592, 292}, {0, -1}}, {262, 618}, {{596, 196}, {1, 0}}).draw(d, kit::toMinusInDark);
    kit::Lead({{492, 304}, {-1, 0}}, {316}, {{334, 126}, {-1, 0}}).draw(d, kit::toPlus);
    d.line(1.5, 0xA9C7DC, 0.8).fill(0xBFE3FF, 0.08);
    bulb(d);
    d.endFill().noLine();
    d.line(4, 0xFFFFFF, 0.45).path("M405 75C414 64 430 57 450 56").noLine();  // light on the glass
    // The anode with its slanted face, and the cathode's cup.
    const kit::Tone copper = kit::tone(palette::copper);
    d.line(kit::edge, copper.edge)
        .fill(stage::Gradient{.stops = {{0, copper.shine}, {1, copper.shaded}},
                              .box = {320, 94, 124, 56},
                              .turn = 90})
        .polygon({{334, 112}, {386, 112}, {400, 94}, MCcil2, MCcil1, {376, 140}, {334, 140}})
        .endFill()
        .line(3.5, palette::steel)
        .moveTo(MCcil1.x, MCcil1.y)
        .lineTo(MCcil2.x, MCcil2.y)
        .noLine();
    stage::Drawing cup;
    kit::plate(cup, {6, -22, 12, 44}, 3, palette::steel);
    kit::plate(cup, {18, -4, 84, 8}, 3, palette::steel);
    const Point axis = towards(uhelS - 180);
    d.add(cup, {axis.x, axis.y, -axis.y, axis.x, cathode.x, cathode.y});

    // What is shown enlarged.
    const Point atom = (MCcil1 + MCcil2) * 0.5;
    const std::vector<Point> cone{{cutoutX, 20}, atom, {cutoutX, 300}};
    d.line(kit::thin, 0xE6DCCF, 0.5).polyline(cone).noLine();
    d.fill(0xE6DCCF, 0.12).polygon(cone).endFill();
    d.line(kit::edge, 0xF4ECE2).fill(iron).circle(atom, 5).endFill().noLine();

    MCzelena.art.fill(0x64F08C, 0.13);
    MCbila.art.fill(0xFFFFFF, 0.06);
    for (Item* glow : {&MCzelena, &MCbila}) {
        bulb(glow->art);
        glow->art.endFill();
    }
    MCzelena.visible = false;

    kit::plate(d, {488, 296, 138, 40}, 5, palette::wood);
    for (double x = 510; x < 606; x += 6) kit::plate(d, {x, 288, 6, 36}, 3, palette::copper);
    MCkladivko.moveTo(500, 296);
}

void XRayTube::addFlights() {
    const Point way = towards(uhelS), across{-way.y, way.x};
    for (int i = 0; i < pocetElektronu; ++i) {
        Flight& flight = flights[i];
        flight.MCelektron = &add("MCelektron" + std::to_string(i));
        kit::ball(flight.MCelektron->art, 0, 0, 3, 0x4C9BE8);
        flight.start = cathode + across * (2.2 * (i - pocetElektronu / 2));
        flight.target = kit::crossing(flight.start, way, MCcil1, MCcil2 - MCcil1);
        flight.MCvlna = std::make_unique<Packet>(*this, "MCvlna" + std::to_string(i));
        setIndex(flight.MCvlna->item, 0);  // it flies away behind the buttons
        flight.way = 75 + 30.0 * i / pocetElektronu;
    }
}

void XRayTube::tlacitkoKlikR() {
    kreslit = dopadl = false;
    dalsi = pocitadlo = pocitadlo2 = 0;
    pocetViditelnych = 3;
    MCbila.visible = true;
    MCzelena.visible = false;
    MCkladivko.goTo(1);
    for (Flight& flight : flights) {
        flight.MCelektron->moveTo(flight.start);
        flight.MCelektron->visible = flight.MCvlna->item.visible = false;
    }
}

// Sends out the first electron that is not in flight, counted from a random one.
void XRayTube::dalsiElektron() {
    const int s = int(pocetElektronu * stage::random());
    ++dalsi;
    for (int i = 0; i < pocetElektronu; ++i) {
        Item& electron = *flights[(s + i) % pocetElektronu].MCelektron;
        if (electron.visible) continue;
        electron.visible = true;
        return;
    }
}

void XRayTube::kresleni() {
    for (Flight& flight : flights) {
        Item& e = *flight.MCelektron;
        if (e.visible) {
            e.moveTo(e.place() + towards(uhelS) * (rychlostElektron * prirustek));
            if (e.x < flight.target.x) arrive(flight);
        }
        if (!flight.MCvlna->item.visible) continue;
        flight.MCvlna->fly(rychlostVlna * prirustek);
        flight.MCvlna->vlnit();
        if (flight.MCvlna->item.y > 360) flight.MCvlna->item.visible = false;
    }
    MCkladivko.goTo(MCkladivko.frame() == 1 ? 2 : 1);
    if (dopadl && ++pocitadlo == kdy) {
        pocitadlo = 0;
        MCbila.visible = !MCbila.visible;
        MCzelena.visible = true;
    }
    if (++pocitadlo2 == kdy2) {
        if (dalsi < pocetViditelnych) dalsiElektron();
        pocitadlo2 = 0;
    } else if (pocitadlo2 == 1 && dopadl && pocetViditelnych < pocetElektronu) {
        dalsiElektron();
        ++pocetViditelnych;
    }
}

void XRayTube::arrive(Flight& flight) {
    dopadl = true;
    const int j = int(pocetElektronu * stage::random());
    flight.MCvlna->release(flight.target, flight.way);
    flight.MCvlna->zmenaVlny(80 - 40.0 * j / pocetElektronu, 0.5 + 0.6 * j / pocetElektronu);
    flight.MCelektron->moveTo(flight.start);
    flight.MCelektron->visible = false;
    dalsiElektron();
}

}  // namespace

const stage::Registration here = stage::simulation<XRayTube>("opt_rentgen");

}  // namespace opt_rentgen
