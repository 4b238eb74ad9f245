// Paper strips on a charged wire cage: outside it drives them off, inside there is no field.
#include <algorithm>

#include "common/art.h"
#include "common/view3d.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr double radius = 387;                                     // px: of the rim
constexpr double stripLength = 110;                                // px
constexpr double stupen = stage::radians(1);                       // a degree
constexpr double minUhel = 0.1 * stupen, maxUhel = 90 * stupen;    // of a strip from the upright
constexpr int stripCount = 60, firstBehind = 13, lastBehind = 42;  // those on the far side

constexpr double rimY = -350, floorY = -40;  // px
constexpr Point socket{-250, -20};           // the socket, on a block before the fence
constexpr Point bend{-432, -4};              // where the cables come round it from behind

// Where a point around the cage's axis is seen.
Point onCage(double r, double y, double degrees) {
    const Point onCircle = direction(degrees) * r;
    return project({onCircle.x, y, onCircle.y});
}
double stripStart(int strip) { return 98 + 5.8 * strip; }  // degrees: where a strip begins
bool isBehind(int strip) { return strip >= firstBehind && strip <= lastBehind; }
// Degrees that an outer strip hangs nearer to the picture's side than the inner one, so that one
// sees both.
double aside(int strip) {
    if (!isBehind(strip)) return strip < firstBehind ? 0.5 : -0.5;
    return strip <= 24 ? -0.5 : strip <= 27 ? 0 : 0.5;
}

// Two degrees of the rim, from which a strip hangs.
void drawStrip(Drawing& pen, double from, double lowerRadius, double lowerY) {
    std::vector<Point> outline;
    for (int i = 0; i <= 2; ++i) outline.push_back(onCage(radius, 0, from + i));
    outline.push_back(onCage(lowerRadius, lowerY, from + 2));
    outline.push_back(onCage(lowerRadius, lowerY, from));
    pen.polygon(outline);
}

class CeleVanDeGraafOhrada : public Experiment {
public:
    explicit CeleVanDeGraafOhrada(Generator&);
    void connect(Wiring) override;

private:
    void onFrame() override;
    void nakresliPaskyOhrada();  // the strips outside, and inside
    void nakresliPaskyOhradaUvnitr();

    double uhelPasky = minUhel;                               // rad: of the outer strips
    bool kresliPasky() const { return uhelPasky > minUhel; }  // they are up, or still sinking
    // A step while the machine runs, and after it.
    void nabijeni() { uhelPasky = std::min((uhelPasky + stupen) * 1.1, maxUhel); }
    void vybijeni() { uhelPasky = std::max(uhelPasky / stripSinking(uhelPasky, 1.3, 2), minUhel); }

    // From the far side to the near one: blue and red cables, strips (Vzadu: behind, Vpredu: in
    // front), and the cage.
    stage::Item &MCmodry1 = add("MCmodry1"), &MCcerveny1 = add("MCcerveny1");
    stage::Item& MCpaprsekVzadu = add("MCpaprsekVzadu");
    stage::Item& farHalf = add("");
    stage::Item& MCpaprsek = add("MCpaprsek");
    stage::Item& nearHalf = add("");
    stage::Item& MCpaprsekVpredu = add("MCpaprsekVpredu");
    stage::Item &MCmodry2 = add("MCmodry2"), &MCcerveny2 = add("MCcerveny2");
    stage::Film& MCbananek = addPlug(*this, "MCbananek", socket, experimentOutward, true);
};

// --- The cage

// Where a wire stands on the floor, which lies level.
Point onFloor(double r, double degrees) {
    const double a = stage::radians(degrees);
    const kit::Point3 p =
        kit::dejSouradniceZYX({-4.3, -11.2, 0}, {r * std::cos(a), 0, r * std::sin(a)});
    return {p.x, floorY + p.y};
}

void drawFloor(Drawing& art) {
    constexpr double r = radius + 16, thickness = 16, depth = 0.075;  // px, px, as it is seen
    const kit::Tone t = kit::tone(0xB9743F);
    art.fill(0, 0.35).ellipse(0, floorY + thickness + 4, r + 8, r * depth + 4).endFill();
    art.line(kit::edge, t.edge).fill(t.shaded);
    art.ellipse(0, floorY + thickness, r, r * depth).endFill().noLine();
    art.fill(t.shaded).rect(-r, floorY, 2 * r, thickness).endFill();
    art.line(kit::edge, t.edge).fill(t.lit).ellipse(0, floorY, r, r * depth).endFill().noLine();
}

// Half of the cage: the wires between two angles, with the rim and two hoops.
void drawWires(Drawing& art, double from, double to, stage::Colour colour) {
    for (double u = from; u <= to; u += 7.5) {
        const Point a = onCage(radius, 0, u) + Point{0, rimY}, b = onFloor(radius, u);
        art.line(2, colour).moveTo(a).lineTo(b);
    }
    for (const double part : {0.0, 0.5, 0.97}) {
        art.line(part == 0 ? 4.5 : 2, part == 0 ? stage::mix(palette::brass, colour, 0.3) : colour);
        for (double u = from; u <= to; u += 2.5) {
            const Point a = onCage(radius, 0, u) + Point{0, rimY}, b = onFloor(radius, u);
            const Point p = a + (b - a) * part;
            u == from ? art.moveTo(p) : art.lineTo(p);
        }
    }
    art.noLine();
}

void drawCables(const Site& site, bool isUpper, Drawing& behindFence, Drawing& beforeFence) {
    const auto [from, toPlug] = cableEnds(site, isUpper, socket);
    const double start = isUpper ? 130 : 90;  // px that it goes on to the right
    for (const bool isOutline : {true, false}) {
        const stage::LineStyle line = cableLine(isUpper, isOutline);
        behindFence.line(line)
            .moveTo(from)
            .cubicTo(from.x + start, from.y + 60, bend.x - 70, bend.y - 20, bend.x, bend.y)
            .noLine();
        beforeFence.line(line)
            .moveTo(bend)
            .cubicTo(bend.x + 35, bend.y + 10, toPlug.x - 40, toPlug.y, toPlug.x, toPlug.y)
            .noLine();
    }
}

CeleVanDeGraafOhrada::CeleVanDeGraafOhrada(Generator& g)
    : Experiment(g, "CeleVanDeGraafOhrada", {{650, 709}, {-220, -40}}) {
    drawCables(site, false, MCmodry1.art, MCmodry2.art);
    drawCables(site, true, MCcerveny1.art, MCcerveny2.art);
    for (stage::Item* layer : {&MCpaprsekVzadu, &MCpaprsek, &MCpaprsekVpredu}) {
        layer->moveTo(0, rimY);
    }
    drawFloor(farHalf.art);
    drawWires(farHalf.art, 180, 360, 0x77838F);
    drawWires(nearHalf.art, 0, 180, 0xC3CDD6);
    kit::plate(nearHalf.art, {socket.x - 20, -40, 64, 40}, 6, 0xB9743F);
    drawSocket(nearHalf.art, socket, palette::brass);
    MCbananek.onTap = [this](const stage::Touch& t) { generator.tlacitkoBananek(t); };
    nakresliPaskyOhradaUvnitr();
    nakresliPaskyOhrada();
}

void CeleVanDeGraafOhrada::connect(Wiring wiring) {
    MCcerveny1.visible = MCcerveny2.visible = wiring.leftIsRed;
    MCmodry1.visible = MCmodry2.visible = !wiring.leftIsRed;
    MCbananek.goTo(wiring.leftIsRed ? 2 : 1);
}

// --- The strips

void CeleVanDeGraafOhrada::onFrame() {
    if (generator.kreslit)
        nabijeni();
    else if (kresliPasky())
        vybijeni();
    else
        return;
    nakresliPaskyOhrada();
}

void CeleVanDeGraafOhrada::nakresliPaskyOhrada() {
    MCpaprsekVzadu.pen.clear();
    MCpaprsekVpredu.pen.clear();
    MCpaprsekVzadu.pen.line(1, 0x999999);
    MCpaprsekVpredu.pen.line(1, 0x999999);
    for (int j = 0; j < stripCount; ++j) {
        const double tilt = uhelPasky + stupen * stage::random();  // it flutters
        Drawing& pen = (isBehind(j) ? MCpaprsekVzadu : MCpaprsekVpredu).pen;
        pen.fill(isBehind(j) ? 0xCCCCCC : 0xCDCDCD);
        drawStrip(pen, stripStart(j) + aside(j), radius + stripLength * std::sin(tilt),
                  stripLength * std::cos(tilt));
        pen.endFill();
    }
}

// The strips inside always hang. The far half is drawn first, the near one over it.
void CeleVanDeGraafOhrada::nakresliPaskyOhradaUvnitr() {
    Drawing& pen = MCpaprsek.pen;
    pen.clear();
    pen.line(1, 0xEEEEEE);
    for (int i = 0; i < stripCount; ++i) {
        const int k = (i + firstBehind) % stripCount;
        pen.fill(isBehind(k) ? 0xBBBBBB : 0xAAAAAA);
        drawStrip(pen, stripStart(k), radius, stripLength);
        pen.endFill();
    }
}

}  // namespace

std::unique_ptr<Experiment> makeFence(Generator& g) {
    return std::make_unique<CeleVanDeGraafOhrada>(g);
}

}  // namespace elpole_vandegraaff
