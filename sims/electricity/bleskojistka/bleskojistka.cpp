// A lightning arrester: the surge of a bolt jumps its gap to earth, and the arc climbs the horns
// and dies.
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/toggles.h"
#include "sims/electricity/common/spark.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace bleskojistka {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{528, 330, 12};
constexpr double prirustek = 1.0 / 12;  // s a frame
constexpr unsigned interval = 3;        // s between bolts
// The bolt.
constexpr kit::Spark blesk{.length = 84, .spread = 38, .along = {0, 1}, .frayed = 15};
constexpr double lineY = 82;                           // px: the y of the power line
constexpr double struckFrom = 174, struckRange = 180;  // px: there bolts strike it
constexpr double groundY = 288;
constexpr double gapX = 250, gapY = 206;       // the horns' narrowest place
constexpr double footY = 228, footWidth = 68;  // where their leads are joined to them
constexpr double hornHeight = 98;
constexpr double earthY = 302;                      // the sign of earth, in the ground
constexpr const char* arcs[] = {"a1", "b1", "c1"};  // the arcs of three bolts
constexpr int arcFrames = 22;
constexpr stage::Colour wire = 0xC9D2DB, light = 0xB28CE2;

// Half the distance between the horns, `above` px over their narrowest place.
double halfGap(double above) { return 7 + 40 * std::pow(above / hornHeight, 1.7); }

// A light without an edge.
void drawGlow(Drawing& art, stage::Point place, double radius, double opacity) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, opacity},
                                       {0.16, 0xF3E6FF, 0.85 * opacity},
                                       {0.4, light, 0.35 * opacity},
                                       {1, light, 0}},
                             .box = {place.x - radius, place.y - radius, 2 * radius, 2 * radius}});
    art.circle(place, radius).endFill();
}

class Arrester : public stage::Module {
public:
    Arrester();

private:
    void drawLandscape();
    void drawPowerLine();
    void drawArrester();
    void drawArc(Drawing&, int frame);
    void strike();
    void kresleni();

    double cas = interval - 1;  // s since the last bolt
    unsigned efekt = 0;         // which arc comes next
    double struckX = 0;         // px: where the last bolt struck the line
    bool zvuk = true;           // the sound is on
    stage::Sound snd{"rana", kit::bangSound()};

    // The surge on the line, then the arc.
    stage::Film& MCstart = add<stage::Film>(
        "MCstart", 1 + 3 * arcFrames, [this](Drawing& art, int f) { drawArc(art, f); }, false);
    stage::Film& tlacitko = kit::addSoundToggle(*this, "tlacitko", 12, 284, 0.9);
    Item &lightning = add("lightning"), &bila = add("bila");  // the bolt, its white core
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Arrester::Arrester() : Module(sceneSize) {
    drawLandscape();
    drawPowerLine();
    drawArrester();
    for (int i = 0; i < 3; ++i) {
        MCstart.label(2 + i * arcFrames, arcs[i]);
        MCstart.rule(1 + (i + 1) * arcFrames, [this] { MCstart.stop(); });
    }
    tlacitko.onTap = [this](auto&) {
        zvuk = !zvuk;
        tlacitko.goTo(zvuk ? 1 : 2);
    };
    akceKresleni.start();
}

void Arrester::drawLandscape() {
    constexpr double far = kit::beyond, width = sceneSize.width;
    backdrop.fill(stage::Gradient{.stops = {{0, 0x1A2230}, {0.6, 0x3B4A5F}, {1, 0x5E6F80}},
                                  .box = {0, 0, width, 290},
                                  .turn = 90});
    backdrop.rect(-far, -far, width + 2 * far, 290 + far).endFill();
    // A ceiling without a gap: wherever a bolt falls, it comes out of a cloud. Nearer ones hang
    // before it.
    backdrop.fill(0x2B3646).moveTo(-far, -far);
    for (double x = -far; x <= width + far; x += 4)
        backdrop.lineTo(x, 50 + 5 * std::sin(x / 29) + 4 * std::sin(x / 17 + 1));
    backdrop.lineTo(width + far, -far).endFill();
    for (int i = -8; i <= 11; ++i)
        kit::stormCloud(backdrop, 52 + 142 * i, i % 2 ? 38 : 30, i % 2 ? 128 : 96);
    // Hills and a meadow, on to the edges of the screen.
    backdrop.fill(0x2E4436).moveTo(-800, 300);
    for (int x = -800; x <= 1400; x += 10)
        backdrop.lineTo(x, 252 + 7 * std::sin(x / 43.0) + 5 * std::sin(x / 71.0));
    backdrop.lineTo(1400, 300).endFill();
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x3F5C3C}, {1, 0x2A3F2B}}, .box = {0, 284, width, 46}, .turn = 90});
    backdrop.rect(-far, 284, width + 2 * far, 46 + far).endFill();
}

// The power line on its poles, and the house that it leads to.
void Arrester::drawPowerLine() {
    constexpr double lastPole = 400, houseX = 468, houseHeight = 92;
    for (const double x : {96.0, lastPole}) {
        kit::shadow(art, {x, groundY}, 10, 6);
        kit::plate(art, {x - 5, lineY + 15, 10, groundY - lineY - 15}, 2, 0x6B5238);
        kit::plate(art, {x - 5, lineY - 3, 10, 18}, 3, 0xA3563E);  // the line lies in its groove
        kit::plate(art, {x - 8, lineY + 8, 16, 5}, 2.5, 0xC0674A);
    }
    Item &house = add("house"), &window = add("window");
    setIndex(house, 0);
    setIndex(window, 1);
    kit::house(house.art, houseX, groundY, houseHeight);
    house.colour = {.factor = {0.72, 0.74, 0.84}};
    const double k = houseHeight / 45;  // the lit panes of its window
    for (const double x : {-15.5, -9.5}) {
        window.art.fill(0xFFDF8A).rect(houseX + k * x, groundY - 20.5 * k, 5 * k, 9 * k).endFill();
    }
    art.line(2, wire).moveTo(-kit::beyond, lineY).lineTo(sceneSize.width + kit::beyond, lineY);
    art.line(1.5, wire).moveTo(lastPole, lineY).lineTo(houseX, groundY - houseHeight + 4).noLine();
}

// A horn on the line and a horn to earth, each on its insulator.
void Arrester::drawArrester() {
    constexpr double frameY = footY + 28;
    kit::shadow(art, {gapX, groundY}, 104, 8);
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {gapX + 42 * s - 3, frameY, 6, groundY - frameY}, 1, palette::steel);
    kit::plate(art, {gapX - 56, frameY, 112, 7}, 2, palette::steel);

    const double supplyX = gapX - footWidth, earthX = gapX + footWidth;
    art.line(2, wire).moveTo(supplyX, lineY).lineTo(supplyX, footY);
    art.moveTo(earthX, footY).lineTo(earthX, earthY);
    art.line(2.5, wire);
    for (int i = 0; i < 3; ++i)
        art.moveTo(earthX - 14 + 5 * i, earthY + 6 * i).lineTo(earthX + 14 - 5 * i, earthY + 6 * i);
    art.noLine();

    for (const double s : {-1.0, 1.0}) {
        const double x = gapX + 42 * s;
        kit::plate(art, {x - 6, footY, 12, 28}, 3, 0xA3563E);
        for (int i = 0; i < 3; ++i)
            kit::plate(art, {x - 11, footY + 5 + 7.5 * i, 22, 4.5}, 2, 0xC0674A);
        std::vector<stage::Point> horn{{gapX + s * footWidth, footY}, {gapX + s * 30, footY}};
        for (double above = 0; above <= hornHeight; above += 7)
            horn.push_back({gapX + s * (halfGap(above) + 2.5), gapY - above});
        const kit::Tone copper = kit::tone(palette::copper);
        art.line(6, copper.edge).polyline(horn);
        art.line(4.5, copper.lit).polyline(horn);
        art.line(1.2, copper.shine, 0.7).polyline(horn).noLine();
    }
}

// The surge runs along the line to the horns, an arc strikes where they are closest, climbs,
// lengthens and breaks.
void Arrester::drawArc(Drawing& d, int f) {
    if (f == 1) return;
    const int bolt = (f - 2) / arcFrames, frame = (f - 2) % arcFrames;
    constexpr int surge = 4, end[] = {15, 18, 21};  // each bolt's arc climbs a little higher
    if (frame < surge) {
        const double supplyX = gapX - footWidth, along = std::abs(supplyX - struckX);
        const double way = (along + footY - lineY) * frame / surge;
        if (way < along)
            drawGlow(d, {struckX + (supplyX - struckX) * way / along, lineY}, 26, 1);
        else
            drawGlow(d, {supplyX, lineY + way - along}, 26, 1);
        return;
    }
    if (frame >= end[bolt]) return;
    const double t = double(frame - surge) / (20 - surge);  // 1: it is at the horns' tips
    const double above = 2 + (hornHeight - 8) * t;
    const double half = halfGap(above), y = gapY - above, strength = 1 - 0.4 * t;
    drawGlow(d, {gapX, y - 10 * t}, 60 + 40 * t, 0.4 * strength);
    std::vector<stage::Point> arc;
    constexpr int pieces = 9;
    for (int i = 0; i <= pieces; ++i) {
        const double u = double(i) / pieces;
        const double wave = i % pieces ? 6 * std::sin(i * 2.3 + f * 1.7) * (0.25 + t) : 0;
        arc.push_back({gapX - half + 2 * half * u, y - 24 * t * std::sin(u * stage::pi) + wave});
    }
    for (double width = 14; width > 3; width -= 1.5)
        d.line(width, light, 0.11 * strength).polyline(arc);
    d.line(3.5, 0xFF9CFF, 0.8 * strength).polyline(arc);
    d.line(1.75, 0xFFFFFF, strength).polyline(arc).noLine();
    // The current runs to earth.
    drawGlow(d, {gapX + footWidth, footY + std::fmod(frame * 27.0, earthY - footY)}, 12, 1);
}

void Arrester::strike() {
    struckX = struckFrom + struckRange * stage::random();
    bila.moveTo(struckX, 0);
    lightning.moveTo(struckX + 0.3, 0);
    kit::drawSpark(lightning, bila, blesk);
}

void Arrester::kresleni() {
    cas += prirustek;
    if (cas > interval) {
        strike();
        if (zvuk) snd.play();
        cas = 0;
        MCstart.goPlay(arcs[efekt]);
        efekt = (efekt + 1) % 3;
    } else if (cas < 2 * prirustek) {  // it was seen for one frame
        lightning.pen.clear();
        bila.pen.clear();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Arrester>("bleskojistka");

}  // namespace bleskojistka
