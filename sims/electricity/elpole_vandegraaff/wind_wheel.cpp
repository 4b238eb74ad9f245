// The electric wheel: charge sprays off its bent points into the air, and drives them the other
// way.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetSnimkuVetrnik = 23;  // frames of a quarter turn
constexpr int maxVetrnik = 5;           // frames a step

constexpr int armCount = 4;
constexpr double armLength = 235;   // px
constexpr double tipLag = 17;       // degrees that a point lies behind its arm
constexpr double roundness = 0.36;  // the wheel lies level, seen from above: how round it looks
constexpr Base base{322, 190};
constexpr double armY = -330;  // px

Point wheelPoint(double radius, double degrees) {
    const Point fromAbove = stage::polar(radius, stage::radians(degrees));
    return {fromAbove.x, roundness * fromAbove.y};
}
double armAngle(int frame, int arm) {
    return 90.0 * arm + 90.0 * (frame - 1) / pocetSnimkuVetrnik + 12;
}

// Each arm ends in a bent point, and all points face the same way round.
void drawArms(Drawing& art, int frame) {
    std::array<double, armCount> angles;
    for (int i = 0; i < armCount; ++i) angles[i] = armAngle(frame, i);
    std::sort(angles.begin(), angles.end(), [](double a, double b) {
        return std::sin(stage::radians(a)) < std::sin(stage::radians(b));
    });
    for (const double angle : angles) {
        const double thickness =
            1 + 0.25 * std::sin(stage::radians(angle));  // near arms are thicker
        const Point end = wheelPoint(armLength - 26, angle),
                    corner = wheelPoint(armLength, angle - 1),
                    tip = wheelPoint(armLength - 6, angle - tipLag);
        const Point foot = (corner + tip) * 0.5, ahead = tip - foot;
        const Point n = Point{-ahead.y, ahead.x} * (3 * thickness / std::hypot(ahead.x, ahead.y));
        for (const bool isOutline : {true, false}) {
            const stage::Colour colour =
                isOutline ? kit::tone(palette::brass).edge : palette::brass;
            art.line((isOutline ? 9 : 6) * thickness, colour).moveTo(0, 0).lineTo(end);
            art.curveTo(corner, foot).noLine();
            art.fill(colour).polygon({foot + n * (isOutline ? 1.5 : 1),
                                      foot - n * (isOutline ? 1.5 : 1),
                                      tip + ahead * (isOutline ? 0.1 : 0)});
            art.endFill();
        }
    }
    kit::ball(art, 0, -4, 17, palette::brass);
}

class CeleVanDeGraafVetrnik : public Experiment {
public:
    explicit CeleVanDeGraafVetrnik(Generator&);
    void connect(Wiring wiring) override { supply.connect(wiring.leftIsRed); }
    void onGreen() override { kreslitVetrnik = true; }
    void onYellow() override;

private:
    void onFrame() override;
    void kresleni();  // a driven step
    void coast();
    void delejVetrnik();  // turns it
    void drawWind();
    int snimekVetrnik() const { return MCvetrnikRamena.frame(); }

    int cas = 0;                  // frames that it has turned
    int prirustekVetrnik = 0;     // the speed: frames of the arms' film a step
    bool kreslitVetrnik = false;  // driven, or still coasting

    Supply supply{*this, site, "", base.socket()};
    stage::Item& MCvetrnik = add("MCvetrnik");  // what it turns on
    stage::Item& wind = add("");                // the air that the points drive away
    stage::Film& MCvetrnikRamena =
        add<stage::Film>("MCvetrnikRamena", pocetSnimkuVetrnik, drawArms, false);
};

CeleVanDeGraafVetrnik::CeleVanDeGraafVetrnik(Generator& g)
    : Experiment(g, "CeleVanDeGraafVetrnik", {{618, 711}}) {
    drawRod(MCvetrnik.art, {base.x, -40}, armY + 50, 12, palette::brass);
    drawRod(MCvetrnik.art, {base.x, armY + 54}, armY, 5, palette::steel);
    drawBase(MCvetrnik.art, base);
    supply.addPlug(*this, &g);
    MCvetrnikRamena.moveTo(base.x, armY);
    wind.moveTo(base.x, armY);
}

void CeleVanDeGraafVetrnik::onFrame() {
    if (generator.kreslit)
        kresleni();
    else if (kreslitVetrnik)
        coast();
    drawWind();
}

// The speed changes every 20 frames: up while it is driven, down while it coasts.
void CeleVanDeGraafVetrnik::kresleni() {
    ++cas;
    if (cas % 20 == 19 && prirustekVetrnik < maxVetrnik) ++prirustekVetrnik;
    delejVetrnik();
}

void CeleVanDeGraafVetrnik::coast() {
    if (prirustekVetrnik == 0) {
        kreslitVetrnik = false;
        return;
    }
    ++cas;
    if (cas % 20 == 19) --prirustekVetrnik;
    delejVetrnik();
}

void CeleVanDeGraafVetrnik::delejVetrnik() {
    MCvetrnikRamena.goTo((snimekVetrnik() - 1 + prirustekVetrnik) % pocetSnimkuVetrnik + 1);
}

void CeleVanDeGraafVetrnik::onYellow() {
    prirustekVetrnik = 1;
    delejVetrnik();
}

// While the machine runs, the air glows and flies off where the points aim, from either pole alike.
void CeleVanDeGraafVetrnik::drawWind() {
    wind.pen.clear();
    if (!generator.kreslit) return;
    for (int i = 0; i < armCount; ++i) {
        for (int k = 0; k < 3; ++k) {
            const double way = (cas % 6) / 6.0 + k;  // 0 to 3
            const auto place = [&](double w) {
                return wheelPoint(armLength - 6 + 5 * w * w,
                                  armAngle(snimekVetrnik(), i) - tipLag - 3 - 7 * w);
            };
            wind.pen.line(5 - way, 0xD9CCFF, 0.9 - 0.25 * way)
                .moveTo(place(way))
                .lineTo(place(way + 0.6));
        }
    }
}

}  // namespace

std::unique_ptr<Experiment> makeWindWheel(Generator& g) {
    return std::make_unique<CeleVanDeGraafVetrnik>(g);
}

}  // namespace elpole_vandegraaff
