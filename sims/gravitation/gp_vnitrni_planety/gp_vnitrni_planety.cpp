// The inner planets as they stand on a running date; then Kepler's third law on them.
#include <cmath>

#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/celestial_sphere.h"
#include "sims/gravitation/common/date_steppers.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/common/third_law.h"
#include "sims/gravitation/gp_vnitrni_planety/date_display.h"
#include "sims/gravitation/gp_vnitrni_planety/model.h"
#include "stage/device.h"
#include "stage/module.h"

namespace gp_vnitrni_planety {
namespace {

using stage::Item;
using stage::Point;
namespace planet = kit::planet;

// Names, colour, radii of the picture and of the orbit; the period, the first one being 1; the days
// that complete it; days, years and au as books give them.
// clang-format off
constexpr std::array<kit::OrbitingPlanet, 4> planets{{
    {"Merkur", "mercury", planet::mercury, 5, 40, 1, 88, "88", "0.24", "0.387"},
    {"Venuse", "venus", planet::venus, 11, 84, 2.554311, 225, "225", "0.62", "0.723"},
    {"Zeme", "earth", planet::earth, 12, 126, 4.152091, 365, "365", "1.00", "1.000",
     {.turn = 90, .moons = 23}},
    {"Mars", "mars", planet::mars, 5, 190, 7.809313, 688, "687", "1.88", "1.524", {.moons = 13}},
}};
// clang-format on
constexpr kit::OrbitingSystem system{.planets = planets,
                                     .sunRadius = 18,
                                     .daysPerRadian = 14.21206226,
                                     .lastDay = 696,
                                     .decimals = 2,
                                     .sunRests = false,
                                     .derivesOnce = false};
constexpr kit::Body bodies[] = {kit::Body::Mercury, kit::Body::Venus, kit::Body::Earth,
                                kit::Body::Mars};
enum { mercury, venus, earth, mars };

constexpr double moonOrbit = 20, phobosOrbit = 6, deimosOrbit = 13;  // px
constexpr double phobosPeriod = 0.14, deimosPeriod = 0.2;            // of the counter, for a radian
constexpr double moonPeriod = 0.31, sunPeriod = 0.28851;             // the same
constexpr int captionFrames = 100;                                   // the names stay so long

Point onCircle(Point middle, double r, double angle) { return middle + stage::polar(r, angle); }

class InnerPlanets : public stage::Module {
public:
    InnerPlanets();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addMoons();
    void vytvoritAsteroidy();

    void setUp();
    void startRun();
    void showSky();        // as it is at `casRazitko`
    void udelejPlanety();  // for the ephemeris's time; the counter goes a frame on
    void placeMoonsOfMars(double angle);
    void turnAsteroids(double angle);
    void tlacitkoKlikRcs();       // back to the present
    void tlacitkoKlikNext();      // on to the law
    void turn(Item& body) const;  // by its direction from the Sun

    kit::celestialSphere cs{0, 0};
    double casRazitko = 0;  // s since 1970, universal time
    double t = 0;           // the counter
    bool akce = false;      // it runs

    Item& MCasteroidy = add("MCasteroidy");
    std::array<Item*, pocetAsteroidu> poleAsteroidu;  // rings
    kit::ThirdLaw law{*this, system, 4};
    // The moons' orbits, and the moons.
    Item &kMesic = add("kMesic"), &kPhobos = add("kPhobos"), &kDeimos = add("kDeimos");
    Item &MCmesic = add("MCmesic"), &MCphobos = add("MCphobos"), &MCdeimos = add("MCdeimos");
    DateDisplay display{*this, 3};
    stage::Button& bNext = kit::addArrowButton(*this, "bNext", true, 576, 346, 52, 44);
    kit::LanguageRoute language{
        *this, kit::withWeekdays({"au", "days", "years", "mercury", "venus", "earth", "mars"}),
        "s0"};
    stage::EveryFrame kresleniZAKON_CS{*this, [this] {
                                           if (!akce) return;
                                           casRazitko += okolik;
                                           showSky();
                                       }};
};

InnerPlanets::InnerPlanets() : Module({.width = 640, .height = 400}, 4) {
    kit::starrySky(*this);
    addMoons();
    hold(bNext, 1, 3);
    law.MCslunce.goTo(2);
    law.onMove = [this](double angle) {
        law.MCslunce.rotation = -stage::degrees(angle / sunPeriod);
        const Point earthPlace = law.planet(earth).place();
        kMesic.moveTo(earthPlace);
        MCmesic.moveTo(onCircle(earthPlace, moonOrbit, -angle / moonPeriod));
        turn(MCmesic);
        placeMoonsOfMars(angle);
        turnAsteroids(angle);
    };

    label(2, "s0");
    label(4, "planety");
    rule(2, [this] {
        setUp();
        play();
    });
    rule(3, [this] {
        startRun();
        stop();
    });
    rule(4, [this] { law.start(language); });
}

// --- What the scene is made of

void InnerPlanets::addMoons() {
    const struct {
        Item &orbit, &moon;
        double r, radius;  // px
        stage::Colour colour;
    } moons[] = {{kMesic, MCmesic, moonOrbit, 3.5, planet::moon},
                 {kPhobos, MCphobos, phobosOrbit, 1, 0xD8C3A5},
                 {kDeimos, MCdeimos, deimosOrbit, 1, 0xD8C3A5}};
    for (const auto& m : moons) {
        m.orbit.art.line(0.75, 0x9FB4CB, 0.5).circle(0, 0, m.r);
        kit::litGlobe(m.moon.art, m.radius, m.colour);
    }
}

// Five hundred stones in ten rings.
void InnerPlanets::vytvoritAsteroidy() {
    const auto randomBetween = [](double from, double to) {
        return from + (to - from) * stage::random();
    };
    stage::Drawing Casteroid;
    Casteroid.fill(0xB9A88F).polygon({{-1.2, -0.4}, {-0.3, -1.1}, {1, -0.7}, {1.2, 0.5}, {0, 1}});
    Casteroid.endFill();

    MCasteroidy.moveTo(law.middle);
    for (int i = 0; i < pocetAsteroidu; ++i) {
        Item& ring = MCasteroidy.add("ring" + std::to_string(i));
        poleAsteroidu[i] = &ring;
        for (int k = i % 2 == 0 ? 20 : 80; k > 0; --k) {
            const Point place = onCircle({}, ringRadius(i), randomBetween(0, 2 * stage::pi));
            const double angle = randomBetween(0, 2 * stage::pi);
            const double length = randomBetween(2.5, 0.5), width = randomBetween(1.5, 0.5);
            ring.art.add(Casteroid,
                         {length * std::cos(angle), length * std::sin(angle),
                          -width * std::sin(angle), width * std::cos(angle), place.x, place.y});
        }
    }
}

// --- The screen with the date

void InnerPlanets::setUp() {
    casRazitko = double(cs.time);
    law.writeCaptions(language);
    vytvoritAsteroidy();
}

void InnerPlanets::startRun() {
    display.setLanguage(language);
    kit::ringWhile(law.buttons.tlacitkoG, [this] { return akce; });
    law.buttons.tlacitkoG.onTap = [this](auto&) { akce = true; };
    law.buttons.tlacitkoY.onTap = [this](auto&) {
        akce = false;
        casRazitko = nextMidnight(casRazitko);
        showSky();
    };
    law.buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikRcs(); };
    bNext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    kresleniZAKON_CS.start();
    akce = true;
    t = -delta;  // the first picture shows the moment it opens
    showSky();
}

void InnerPlanets::tlacitkoKlikRcs() {
    akce = false;
    casRazitko = kit::presentTime();
    showSky();
}

void InnerPlanets::tlacitkoKlikNext() {
    kresleniZAKON_CS.stop();
    akce = false;
    goTo("planety");
}

void InnerPlanets::showSky() {
    cs.setTime(std::int64_t(casRazitko), false);
    udelejPlanety();
}

void InnerPlanets::udelejPlanety() {
    t += delta;
    for (int i = 0; i < 4; ++i) {
        const kit::OrbitingPlanet& p = system.planets[i];
        Item& planet = law.planet(i);
        planet.moveTo(
            onCircle(law.middle, p.A, kit::sceneAngle(cs.get(bodies[i]).heliocentric_longitude)));
        turn(planet);
        planet.rotation += p.special.turn;
    }
    law.placeCaptions();
    if (t > captionFrames * delta) law.showCaptions(false);

    const Point earthPlace = law.planet(earth).place();
    kMesic.moveTo(earthPlace);
    MCmesic.moveTo(
        onCircle(earthPlace, moonOrbit, kit::sceneAngle(cs.get(kit::Body::Moon).longitude)));
    turn(MCmesic);
    placeMoonsOfMars(t);
    turnAsteroids(t);
    display.napisCas(casRazitko);
}

void InnerPlanets::placeMoonsOfMars(double angle) {
    const Point marsPlace = law.planet(mars).place();
    kPhobos.moveTo(marsPlace);
    kDeimos.moveTo(marsPlace);
    MCphobos.moveTo(onCircle(marsPlace, phobosOrbit, -angle / phobosPeriod));
    MCdeimos.moveTo(onCircle(marsPlace, deimosOrbit, -angle / deimosPeriod));
    turn(MCphobos);
    turn(MCdeimos);
}

void InnerPlanets::turnAsteroids(double angle) {
    for (int i = 0; i < pocetAsteroidu; ++i) {
        Item* ring = poleAsteroidu[i];
        ring->rotation = -stage::degrees(angle / ringPeriod(i));
    }
}

void InnerPlanets::turn(Item& body) const {
    const Point fromSun = body.place() - law.middle;
    body.rotation = stage::degrees(std::atan2(fromSun.y, fromSun.x));
}

}  // namespace

const stage::Registration here = stage::simulation<InnerPlanets>("gp_vnitrni_planety");

}  // namespace gp_vnitrni_planety
