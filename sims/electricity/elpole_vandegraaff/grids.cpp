// Paper strips between two grids of unlike charge: each is driven off its own grid and drawn to the
// other one.
#include <algorithm>
#include <array>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// The strips' greys, in turn.
constexpr std::array<stage::Colour, 5> sedeBarvy{0xAAAAAA, 0xCCCCCC, 0xA9A9A9, 0xBBBBBB, 0xCDCDCD};
constexpr int vyskaPas = 120;                                                // a strip's length
constexpr double minUhel = stage::radians(5), maxUhel = stage::radians(89);  // from the upright
constexpr int rowCount = 9, perRow = 5;                                      // strips

// How one sees the steps across a strip, to the next one of its row, to the next row.
const Point across = project({0, 0, -20.5}), nextInRow = project({0, 0, 45.1}),
            nextRow = project({0, -24, 0});
const double drop = -8 * across.y;  // how much lower every second strip hangs

Point hookOf(int r, int i) { return nextInRow * i + nextRow * r + Point{0, i % 2 ? drop : 0}; }

class CeleVanDeGraafMrizky : public Experiment {
public:
    explicit CeleVanDeGraafMrizky(Generator&);
    void connect(Wiring) override;

private:
    void onFrame() override;
    void nakresliPas();  // all strips
    void drawStrips(Drawing&, int side);

    static constexpr Base leftBase{-108, 140, -8}, rightBase{240, 140, -8};  // px
    static constexpr double lowestY = -280;                                  // px: of a row

    double uhelPasekR = minUhel;                               // rad
    bool kresliPasek() const { return uhelPasekR > minUhel; }  // they are up, or still sinking
    // A step while the machine runs, and after it.
    void nabijeni() { uhelPasekR = std::min(1.1 * uhelPasekR, maxUhel); }
    void vybijeni() {
        uhelPasekR = std::max(uhelPasekR / stripSinking(uhelPasekR, 1.09, 1.1), minUhel);
    }

    Supply rightSupply{*this, site, "R", rightBase.socket()},
        leftSupply{*this, site, "L", leftBase.socket()};
    stage::Item& stands = add("");
    // The strips of both grids.
    stage::Item &MCpaprsekPasek1 = add("MCpaprsekPasek1"),
                &MCpaprsekPasek2 = add("MCpaprsekPasek2");
};

// The wire mesh that the strips hang on, seen almost from its edge, in the strips' px.
void drawMesh(Drawing& art) {
    constexpr double nearZ = 205, farZ = -45, topY = -225, bottomY = 138;
    art.line(1, palette::steel, 0.8);
    for (int i = 0; i < 2 * rowCount; ++i) {
        const Point p = nextRow * (0.5 * i - 0.5), a = p + project({0, 0, farZ}),
                    b = p + project({0, 0, nearZ});
        art.moveTo(a).lineTo(b);
    }
    for (int i = -1; i <= perRow; ++i) {
        const Point a = project({0, topY, 45.1 * i - 10}), b = project({0, bottomY, 45.1 * i - 10});
        art.moveTo(a).lineTo(b);
    }
    const std::vector<Point> corners{project({0, topY, farZ}), project({0, topY, nearZ}),
                                     project({0, bottomY, nearZ}), project({0, bottomY, farZ})};
    art.line(5, kit::tone(palette::brass).edge).polygon(corners);
    art.line(3, palette::brass).polygon(corners).noLine();
}

CeleVanDeGraafMrizky::CeleVanDeGraafMrizky(Generator& g)
    : Experiment(g, "CeleVanDeGraafMrizky", {{875, 719}}) {
    Drawing mesh;
    drawMesh(mesh);
    for (const Base& base : {leftBase, rightBase}) {
        stage::Item& strips = base.x == leftBase.x ? MCpaprsekPasek1 : MCpaprsekPasek2;
        const double x = base.x + 15;
        strips.moveTo(x, lowestY);
        drawRod(stands.art, {base.x, -48}, -138, 10, palette::brass);
        drawBase(stands.art, base);
        stands.art.add(mesh, stage::at(x, lowestY));
    }
    leftSupply.addPlug(*this, &g);
    rightSupply.addPlug(*this, &g);
    nakresliPas();
}

void CeleVanDeGraafMrizky::connect(Wiring wiring) {
    leftSupply.connect(wiring.leftIsRed);
    rightSupply.connect(wiring.rightIsRed);
}

void CeleVanDeGraafMrizky::onFrame() {
    if (generator.kreslit)
        nabijeni();
    else if (kresliPasek())
        vybijeni();
    else
        return;
    nakresliPas();
}

void CeleVanDeGraafMrizky::nakresliPas() {
    drawStrips(MCpaprsekPasek1.pen, 1);
    drawStrips(MCpaprsekPasek2.pen, -1);
}

// `side`: the way that the strips lift, 1 to the right, -1 to the left.
void CeleVanDeGraafMrizky::drawStrips(Drawing& pen, int side) {
    const double delta = 0.00625 * (uhelPasekR - minUhel);  // rad: a flutter
    // px that a strip leans more than the one in the row before.
    const double lean = stage::onLine(uhelPasekR, {minUhel, 2}, {stage::pi / 2, 0});
    const Point bend = project({20.0 * side, 0, 0});
    std::array<Point, 3> ends;
    for (int i = 0; i < 3; ++i) {
        const double angle = side * uhelPasekR + i * delta;
        ends[i] = project({vyskaPas * std::sin(angle), vyskaPas * std::cos(angle), 0});
    }
    pen.clear();
    pen.line(0.5, 0x666666);
    for (int r = 0; r < rowCount; ++r) {
        for (int i = 0; i < perRow; ++i) {
            const int mavani = int(4 * stage::random());  // which flutter
            const Point at = hookOf(r, i), c = at + bend, d = at + across;
            const Point end =
                ends[mavani == 3 ? 1 : std::size_t(mavani)] + at + Point{side * r * lean, 0};
            pen.fill(sedeBarvy[std::size_t((side > 0 ? i : 2 * i) + r) % sedeBarvy.size()]);
            pen.moveTo(at).curveTo(c, end);
            pen.lineTo(end.x + across.x, end.y + across.y);
            pen.curveTo(c.x + across.x, c.y + across.y, d.x, d.y).lineTo(at).endFill();
        }
    }
}

}  // namespace

std::unique_ptr<Experiment> makeGrids(Generator& g) {
    return std::make_unique<CeleVanDeGraafMrizky>(g);
}

}  // namespace elpole_vandegraaff
