#include "sims/electricity/elpole_kondenzator/picture.h"

#include <algorithm>
#include <vector>

#include "common/art.h"
#include "common/circuit.h"
#include "common/colours.h"
#include "stage/device.h"
#include "stage/formula.h"

namespace elpole_kondenzator {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;

namespace {

constexpr double thickness = 6;                          // px: a plate's thickness
constexpr int celkemNaboju = 81, celkemPolarizace = 49;  // charges on a plate, dipoles, at most
// The plates: their grey, and their edges.
constexpr Colour barvaSeda = 0xCCCCCC, seenEdge = 0x666666, hiddenEdge = 0xDDDDDD;
constexpr Colour coverColour = 0xF6F8FB;  // the wall's: it hides what lies behind the plates
constexpr double letterSize = 26, smallestLetter = 14;  // px: on a side of 100 px; still legible
constexpr double batteryY = 276;                        // px below the middle: the wires' loop

// x to the right, y down, z into the scene.
Point project(double x, double y, double z) { return {x + z / 2, y - z / 2}; }

// A box's faces between two x, its sides `a` long.
std::vector<Point> sideFace(double x, double a) {
    return {project(x, -a / 2, -a / 2), project(x, a / 2, -a / 2), project(x, a / 2, a / 2),
            project(x, -a / 2, a / 2)};
}
std::vector<Point> frontFace(double x1, double x2, double a) {
    return {project(x1, -a / 2, -a / 2), project(x2, -a / 2, -a / 2), project(x2, a / 2, -a / 2),
            project(x1, a / 2, -a / 2)};
}
std::vector<Point> topFace(double x1, double x2, double a) {
    return {project(x1, -a / 2, -a / 2), project(x2, -a / 2, -a / 2), project(x2, -a / 2, a / 2),
            project(x1, -a / 2, a / 2)};
}

void drawLine(Drawing& d, Point a, Point b) { d.moveTo(a).lineTo(b); }

// A free charge is full, a bound one is a ring.
void drawCharge(Drawing& d, bool plus, bool isFree) {
    const Colour colour = plus ? positiveColour : negativeColour;
    d.line(0.75, colour).fill(isFree ? colour : 0xFFFFFF).circle(0, 0, 3).endFill().noLine();
    kit::sign(d, {}, 1.7, plus, {.width = 1, .colour = isFree ? 0xFFFFFF : colour});
}

// Its negative end lies above, its positive one below.
void drawDipole(Drawing& d) {
    d.noLine()
        .fill(negativeColour)
        .path("M-3 0V-4A3 3 0 0 1 3 -4V0Z")
        .endFill()
        .fill(positiveColour)
        .path("M-3 0V4A3 3 0 0 0 3 4V0Z")
        .endFill();
    // The minus lies along it: the field lays the dipole on its side.
    const stage::LineStyle white{.width = 1, .colour = 0xFFFFFF};
    kit::sign(d, {0, 3.8}, 1.6, true, white);
    d.line(white).moveTo(0, -5.4).lineTo(0, -2.2).noLine();
}

// An end of the dimension line: its arrow points left, from inside or, where it is too short, from
// outside.
void drawDimensionEnd(Drawing& d, int frame) {
    if (frame == 1)
        d.fill(dimensionColour).polygon({{0, 0}, {8, -3}, {8, 3}}).endFill();
    else
        d.fill(dimensionColour)
            .polygon({{0, 0}, {-8, -3}, {-8, 3}})
            .endFill()
            .line(1, dimensionColour)
            .moveTo(-8, 0)
            .lineTo(-15, 0)
            .noLine();
}

// A plate's outer face seen aslant, for a side of 100 px.
void drawOuterFace(Drawing& d) {
    d.line({.width = 1, .colour = dimensionColour, .scales = false})
        .fill(dimensionColour, 0.1)
        .polygon({{0, 0}, {50, -50}, {50, 50}, {0, 100}})
        .endFill()
        .noLine();
}

// The area's symbol, below it.
void drawAreaSymbol(Drawing& d, int frame) {
    d.add(stage::formula(frame == 1 ? "S" : "A", letterSize, dimensionColour));
}

}  // namespace

Picture::Picture(Item& scene, const Capacitor& capacitor, const Material& material)
    : scene(scene),
      capacitor(capacitor),
      material(material),
      kondenzatorS2(scene.add("kondenzatorS2")),
      areaSymbol(kondenzatorS2.add<Film>("areaSymbol", 2, drawAreaSymbol, false)),
      MCpaprsekKota(scene.add("MCpaprsekKota")),
      MCcaraL(scene.add("MCcaraL")),
      MCcaraR(scene.add("MCcaraR")),
      kondenzatorD2(scene.add("kondenzatorD2")),
      MCkotaL(scene.add<Film>("MCkotaL", 2, drawDimensionEnd, false)),
      MCkotaR(scene.add<Film>("MCkotaR", 2, drawDimensionEnd, false)) {
    MCskrytSilocary.alpha = 0.8;
    drawOuterFace(kondenzatorS2.art);
    areaSymbol.moveTo(39, 82);
    for (int& angle : poleRotace) angle = int(stage::rounded(stage::random() * 360));
    for (Item* line : {&MCcaraL, &MCcaraR})
        line->art.line(0.75, dimensionColour).moveTo(0, 1).lineTo(0, 12).noLine();
    MCkotaR.scaleX = -1;
    kondenzatorD2.art.add(stage::formula("d", 18, dimensionColour));

    kit::battery(MCbaterie.art, {-30, -12, 64, 24});
    MCbaterie.moveTo(O.x - 2, O.y + batteryY);
    MCbaterie.visible = false;
}

Item& Picture::addLayer(const char* name) {
    Item& item = scene.add(name);
    item.moveTo(O);
    return item;
}

void Picture::nakresliKondenzator() {
    drawPlates();
    drawDielectric();
    drawWires();
    drawCovers();
    drawDimensions();
}

// Charged plates are drawn as frames, so that the charges on them are seen.
void Picture::drawPlates() {
    const double D = vzdalenostC(), a = stranaC();
    const struct {
        Item& layer;
        double x1, x2;
    } plates[] = {{MCpaprsekLC, -D / 2 - thickness, -D / 2},
                  {MCpaprsekRC, D / 2, D / 2 + thickness}};
    for (const auto& plate : plates) {
        Drawing& d = plate.layer.pen;
        d.clear();
        const auto drawFace = [&](const std::vector<Point>& corners, double width, Colour edge) {
            d.line(width, edge);
            if (!capacitor.isCharged()) d.fill(barvaSeda);
            d.polygon(corners).endFill();
        };
        drawFace(sideFace(plate.x1, a), 0.5, hiddenEdge);
        if (capacitor.isCharged())
            drawLine(d, project(plate.x1, a / 2, a / 2), project(plate.x2, a / 2, a / 2));
        drawFace(sideFace(plate.x2, a), 1, seenEdge);
        drawFace(frontFace(plate.x1, plate.x2, a), 1, seenEdge);
        drawFace(topFace(plate.x1, plate.x2, a), 1, seenEdge);
        if (!capacitor.isCharged()) {  // the light on the face that one sees
            d.noLine().fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.7}, {0.7, 0xFFFFFF, 0}},
                                            .box = {plate.x2 - a / 4, -a / 2, a / 2, a},
                                            .turn = 60});
            d.polygon(sideFace(plate.x2, a)).endFill();
        }
    }
}

void Picture::drawDielectric() {
    const double D = vzdalenostC(), a = stranaC(), alpha = material.pruhlednostED;
    const kit::HSB hsb = kit::RGB2HSB(material.barvaED);
    const Colour edge = material.isAir() ? 0x99D9EA
                        : material.isWhite()
                            ? 0xEEEEEE
                            : kit::HSB2RGB(hsb.hue, hsb.saturation, int(hsb.brightness * 0.95));
    const bool isOpaque = alpha >= 0.9;  // thinner ones are one colour, clearer in the middle
    const Colour outerColour = isOpaque ? edge : material.barvaED;
    const double middleAlpha = isOpaque ? alpha : 0.75 * alpha;
    stage::Gradient filling{.stops = {{0, outerColour, alpha},
                                      {64 / 255.0, material.barvaED, middleAlpha},
                                      {192 / 255.0, material.barvaED, middleAlpha},
                                      {1, outerColour, alpha}},
                            .box = {-D / 2 - a / 4, -a / 4, D, a}};

    Drawing& d = MCpaprsekD.pen;
    d.clear();
    d.line(1, edge, alpha);
    drawLine(d, project(-D / 2, a / 2, a / 2), project(D / 2, a / 2, a / 2));
    const std::vector<Point> front = frontFace(-D / 2, D / 2, a), top = topFace(-D / 2, D / 2, a);
    if (!capacitor.isCharged()) {
        d.noLine().fill(filling).polygon(front).endFill();
        // The same box, turned by 45 degrees about the capacitor's middle.
        if (!material.isWhite()) filling.box.width *= std::sqrt(0.5);
        const double c = std::sqrt(0.5), x = filling.box.x + filling.box.width / 2,
                     y = filling.box.y + a / 2;
        filling.box.x += c * (x - y) - x;
        filling.box.y += c * (x + y) - y;
        filling.turn = 45;
        d.fill(filling).polygon(top).endFill();
    }
    d.line(1, edge, alpha / 2);
    drawLine(d, front[0], front[1]);
    d.line(1, edge, alpha);
    drawLine(d, front[2], front[3]);
    drawLine(d, top[2], top[3]);
    d.line(1, seenEdge);
    drawLine(d, front[0], front[3]);
    drawLine(d, front[1], front[2]);
    drawLine(d, top[1], top[2]);
    drawLine(d, top[0], top[3]);
    d.noLine();
}

void Picture::drawWires() {
    const double D = vzdalenostC(), a = stranaC();
    const bool isCharged = capacitor.isCharged(), isReversed = capacitor.napeti < 0;
    // Towards the battery's - and +.
    const Colour colours[] = {Colour(isCharged ? 0x0000FF : 0), Colour(isCharged ? 0xFF0000 : 0)};
    for (const int side : {-1, 1}) {
        Drawing& d = (side < 0 ? MCpaprsekL : MCpaprsekR).pen;
        const bool toPlus = (side > 0) != isReversed;
        double x = side * (D / 2 + thickness);
        d.clear();
        if (isCharged && side < 0) {  // seen through the plate
            const double edgeX = x - a / 4 + 1;
            d.line(3, toPlus ? 0xFFA8A8 : 0x7BCAFF).moveTo(x, 0).lineTo(edgeX, 0);
            x = edgeX;
        }
        d.line(3, colours[toPlus]).moveTo(x, 0).lineTo(side * leadReach, 0);
        if (capacitor.ZAPNUTO) d.lineTo(side * leadReach, batteryY).lineTo(side * 6, batteryY);
        d.noLine();
    }
    MCbaterie.visible = capacitor.ZAPNUTO;
    if (!isCharged) return;  // without a voltage the battery stays as it lay
    MCbaterie.scaleX = isReversed ? -1 : 1;
    MCbaterie.x = O.x + (isReversed ? 2 : -2);
}

void Picture::drawCovers() {
    const double D = vzdalenostC(), a = stranaC();
    MCskryt.pen.clear();
    MCskrytSilocary.pen.clear();
    if (capacitor.isCharged() && D < a / 2)
        MCskryt.pen.fill(coverColour)
            .polygon({{D / 2 - a / 4, -a / 4},
                      {D / 2 - a / 4, 3 * a / 4 - D},
                      {-D / 2 + a / 4, a / 4},
                      {-D / 2 + a / 4, D - 3 * a / 4}})
            .endFill();
    MCskrytSilocary.pen.fill(coverColour).polygon(sideFace(D / 2, a)).endFill();
}

void Picture::drawDimensions() {
    const double D = vzdalenostC(), a = stranaC(), y = O.y + 3 * a / 4;
    const double xL = O.x - D / 2 - a / 4, xR = O.x + D / 2 - a / 4;
    MCcaraL.moveTo(xL, y);
    MCcaraR.moveTo(xR, y);
    MCkotaL.moveTo(xL, y + 8);
    MCkotaR.moveTo(xR, y + 8);
    for (Film* end : {&MCkotaL, &MCkotaR}) end->goTo(D < 40 ? 2 : 1);
    MCpaprsekKota.pen.clear();
    MCpaprsekKota.pen.line(1, dimensionColour).moveTo(xL, y + 8).lineTo(xR, y + 8).noLine();
    kondenzatorD2.moveTo(O.x - a / 4 - 4, y + 10);
    kondenzatorS2.setScale(a / 100);
    // Its letter is as large as the plate, but never too small to be read.
    areaSymbol.setScale(std::max(1.0, smallestLetter / (letterSize * a / 100)));
    kondenzatorS2.moveTo(O.x + D / 2 - a / 4 + thickness, O.y - a / 4);
}

// --- Charges, field lines, dipoles

Point Picture::Lattice::place(int column, int row, double X) const {
    const double s = (a - 16) / (perSide - 1);
    return {X + column * s / 2 + 4, -a / 4 + row * s - column * s / 2 + 4};
}

// The more charge there is, Q = C U, the more places: 4 to 81.
Picture::Lattice Picture::chargeLattice() const {
    const double n = stage::rounded(
        1.495871782 * std::abs(capacitor.napeti) * SymbolScales(capacitor).C + 3.813016027);
    return {int(std::sqrt(std::min<double>(n, celkemNaboju))), stranaC()};
}

// `distance`: from the dielectric's faces outward.
void Picture::placeCharges(Item& left, Item& right, double distance, bool areFree) {
    left.removeAll();
    right.removeAll();
    if (!capacitor.isCharged()) return;
    const Lattice lattice = chargeLattice();
    const double D = vzdalenostC(), frontX = -lattice.a / 4;
    const bool leftIsPlus =
        (capacitor.napeti < 0) == areFree;  // a bound charge is opposite to its plate's
    for (int i = 0; i < lattice.perSide * lattice.perSide; ++i) {
        const struct {
            Item& layer;
            bool plus;
            double X;
        } pair[] = {{left, leftIsPlus, frontX - D / 2 - distance},
                    {right, !leftIsPlus, frontX + D / 2 + distance}};
        for (const auto& one : pair) {
            Item& charge = one.layer.add("");
            drawCharge(charge.art, one.plus, areFree);
            charge.moveTo(lattice.place(i % lattice.perSide, i / lattice.perSide, one.X));
        }
    }
}

void Picture::ukazatNaboje() { placeCharges(MCnabijeniL, MCnabijeniR, thickness, true); }
void Picture::ukazatDielektrikum() { placeCharges(MCnabojDL, MCnabojDR, 0, false); }

void Picture::ukazatSilocary() {
    zrusitSilocary();
    if (!capacitor.isCharged()) return;
    const Lattice lattice = chargeLattice();
    const double length = vzdalenostC() + 2 * thickness - 2;
    for (int i = 0; i < lattice.perSide * lattice.perSide; ++i) {
        Item& fieldLine = MCsilocary.add("");
        fieldLine.moveTo(lattice.place(i % lattice.perSide, i / lattice.perSide, -lattice.a / 4));
        Item& MCsiloCara = fieldLine.add("MCsiloCara");
        MCsiloCara.art.line({.width = 1, .colour = fieldLineColour, .scales = false})
            .moveTo(-50, 0)
            .lineTo(50, 0)
            .noLine();
        MCsiloCara.setWidth(length);
        const double direction = capacitor.napeti < 0 ? 1 : -1;  // from plus to minus
        fieldLine.art.fill(fieldLineColour)
            .polygon({{4 * direction, 0}, {-3 * direction, -2.6}, {-3 * direction, 2.6}})
            .endFill();
    }
}

// The field turns each dipole from the way it lies by chance towards its own direction.
void Picture::ukazatPolarizace() {
    zrusitPolarizace();
    const double D = vzdalenostC(), a = stranaC();
    const Lattice lattice{int(std::sqrt(std::min<double>(stage::rounded(0.25 * capacitor.obsah - 1),
                                                         celkemPolarizace))),
                          a};
    constexpr double layerDepth = 0.9 * 22;  // px that a layer of them takes up
    const int layerCount = std::clamp(int((D - thickness) / layerDepth), 1, 3);
    struct Layer {
        int thirds;       // of a turn between its dipoles and those of the first one
        double distance;  // px: from the dielectric's left face
    };
    const double middle = (D - thickness) / 2, right = D - thickness - 14;
    const std::vector<Layer> layers = layerCount == 1 ? std::vector<Layer>{{0, middle}}
                                      : layerCount == 2
                                          ? std::vector<Layer>{{0, 14}, {1, right}}
                                          : std::vector<Layer>{{0, 14}, {2, right}, {1, middle}};
    const double U = capacitor.napeti;
    for (int i = 0; i < lattice.perSide * lattice.perSide; ++i) {
        for (const Layer& layer : layers) {
            Item& dipole = MCpolarizace.add("");
            drawDipole(dipole.art);
            dipole.moveTo(lattice.place(i % lattice.perSide, i / lattice.perSide,
                                        -D / 2 - a / 4 + layer.distance));
            const double angle = (poleRotace[i] + 120 * layer.thirds) % 360 - 180;
            dipole.rotation =
                U == 0 ? angle
                       : stage::rounded(angle + std::abs(U) * ((U > 0 ? 90 : -90) - angle) / 12);
        }
    }
}

}  // namespace elpole_kondenzator
