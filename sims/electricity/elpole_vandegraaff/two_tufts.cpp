// Two tufts of hair: charged alike they lean apart, charged unlike they reach for each other.
#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/hair.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Point;
namespace palette = stage::palette;

// A hair's end and the point that bends it, px from the root.
struct Hair {
    Point hangingEnd, hangingBend;
    Point rightEnd, rightBend;  // fully charged, leaning to the right
    Point leftEnd, leftBend;    // leaning to the left
};
constexpr std::array<Hair, hairCount> seznamBodu{
    {{{1, 120}, {0, 0}, {-6, 119}, {-26, 59}, {-4, 120}, {20, 61}},
     {{2, 120}, {0, 0}, {85, 84}, {34, 50}, {-87, 80}, {-36, 47}},
     {{2, 120}, {0, 0}, {-9, -119}, {-28, -58}, {-8, -119}, {18, -61}},
     {{2, 120}, {0, 0}, {82, -84}, {33, -50}, {-89, -79}, {-38, -47}},
     {{0, 120}, {-2, 1}, {22, -52}, {4, -29}, {-70, -50}, {-28, -34}},
     {{4, 118}, {2, -1}, {24, 66}, {3, 36}, {-68, 64}, {-25, 41}},
     {{4, 118}, {2, -1}, {59, -66}, {20, -42}, {-34, -63}, {-9, -36}},
     {{0, 120}, {-2, 1}, {61, 52}, {23, 35}, {-32, 50}, {-9, 29}},
     {{8, 119}, {7, 0}, {117, -4}, {58, -8}, {-100, -3}, {-50, -6}},
     {{-3, 120}, {-5, 0}, {98, 4}, {49, 7}, {-118, 4}, {-59, 7}},
     {{-5, 120}, {-7, 0}, {-27, -8}, {-15, 2}, {55, -9}, {29, 8}},
     {{7, 120}, {5, 0}, {-69, 8}, {-37, -12}, {10, 8}, {7, 2}},
     {{2, 120}, {0, 0}, {43, 112}, {6, 62}, {-49, 108}, {-10, 61}},
     {{5, 119}, {3, 0}, {4, 106}, {-17, 53}, {-37, 104}, {-2, 58}},
     {{-1, 120}, {-3, 0}, {28, 96}, {-3, 53}, {-13, 95}, {9, 49}},
     {{-2, 120}, {-4, 0}, {-29, 91}, {-35, 39}, {40, 95}, {40, 39}},
     {{4, 120}, {3, 0}, {-52, 100}, {-49, 38}, {16, 104}, {30, 48}},
     {{1, 119}, {-1, 0}, {58, 88}, {19, 50}, {-82, 83}, {-32, 50}},
     {{3, 120}, {1, 0}, {78, 80}, {30, 49}, {-63, 76}, {-23, 45}},
     {{5, 120}, {3, 0}, {111, 45}, {53, 29}, {-100, 42}, {-48, 27}},
     {{0, 120}, {-2, 0}, {99, 49}, {47, 30}, {-111, 46}, {-53, 29}},
     {{2, 120}, {0, 0}, {40, -112}, {4, -62}, {-53, -108}, {-12, -61}},
     {{3, 120}, {1, 0}, {0, -96}, {-17, -48}, {-40, -95}, {-5, -54}},
     {{1, 119}, {-1, 0}, {25, -106}, {-6, -57}, {-16, -104}, {9, -54}},
     {{-1, 119}, {-3, 0}, {-32, -99}, {-39, -42}, {37, -104}, {41, -44}},
     {{4, 120}, {2, 0}, {-55, -91}, {-48, -33}, {13, -95}, {27, -45}},
     {{-1, 120}, {-3, 0}, {55, -80}, {18, -46}, {-84, -76}, {-34, -47}},
     {{5, 119}, {3, 0}, {76, -88}, {28, -53}, {-65, -83}, {-24, -49}},
     {{6, 119}, {4, 0}, {109, -50}, {52, -31}, {-101, -46}, {-48, -28}},
     {{-1, 120}, {-3, 0}, {98, -45}, {46, -28}, {-112, -42}, {-54, -27}},
     {{-14, 119}, {-16, 0}, {20, 8}, {9, 7}, {-72, 8}, {-35, 14}},
     {{-7, 120}, {-9, 0}, {65, -25}, {30, -19}, {-102, -23}, {-49, -21}},
     {{9, 120}, {7, 0}, {-27, -34}, {-20, -12}, {-31, -34}, {-9, -23}},
     {{-5, 119}, {-7, 0}, {66, 37}, {30, 25}, {-101, 35}, {-47, 26}},
     {{11, 119}, {9, 0}, {-26, 51}, {-23, 20}, {-30, 51}, {-6, 31}},
     {{19, 118}, {17, 0}, {64, -8}, {31, -13}, {-30, -8}, {-14, -8}},
     {{12, 119}, {10, 0}, {97, -37}, {45, -28}, {-72, -35}, {-33, -24}},
     {{-6, 119}, {-8, 0}, {16, -51}, {-2, -29}, {12, -51}, {15, -23}},
     {{10, 120}, {8, 0}, {98, 25}, {46, 22}, {-71, 24}, {-33, 18}},
     {{-8, 120}, {-10, 0}, {18, 34}, {2, 21}, {14, 34}, {13, 15}},
     {{2, 120}, {1, 0}, {118, 0}, {59, 0}, {-118, 0}, {-59, 0}},
     {{1, 120}, {-1, 0}, {-87, 79}, {-66, 15}, {75, 93}, {63, 27}}}};

class CeleVanDeGraafChocholy : public Experiment {
public:
    explicit CeleVanDeGraafChocholy(Generator&);
    void connect(Wiring) override;

private:
    void onFrame() override;
    void nakresliStejneChocholy();  // both
    void drawTuft(stage::Drawing&, bool leansRight, std::size_t shade);

    static constexpr Base leftBase{-10, 150}, rightBase{285, 150};  // px
    static constexpr double rootY = -390;                           // px: where the hair grows

    Level level;
    bool stejne = false;  // both have the same charge

    Supply rightSupply{*this, site, "R", rightBase.socket()},
        leftSupply{*this, site, "L", leftBase.socket()};
    stage::Item& stands = add("");
    // The tufts.
    stage::Item &MCchochol1 = add("MCchochol1"), &MCchochol2 = add("MCchochol2");
};

CeleVanDeGraafChocholy::CeleVanDeGraafChocholy(Generator& g)
    : Experiment(g, "CeleVanDeGraafChocholy", {{829, 711}}) {
    for (const Base& base : {leftBase, rightBase}) {
        drawRod(stands.art, {base.x, -40}, rootY, 9, palette::brass);
        drawBase(stands.art, base);
        stage::Item& tuft = base.x == leftBase.x ? MCchochol1 : MCchochol2;
        tuft.moveTo(base.x, rootY);
        kit::ball(tuft.art, 0, 0, 10, palette::brass);
    }
    leftSupply.addPlug(*this);
    rightSupply.addPlug(*this);
    nakresliStejneChocholy();
}

void CeleVanDeGraafChocholy::connect(Wiring wiring) {
    leftSupply.connect(wiring.leftIsRed);
    rightSupply.connect(wiring.rightIsRed);
    stejne = wiring.leftIsRed == wiring.rightIsRed;
}

void CeleVanDeGraafChocholy::onFrame() {
    if (level.step(generator.kreslit)) nakresliStejneChocholy();
}

void CeleVanDeGraafChocholy::nakresliStejneChocholy() {
    drawTuft(MCchochol1.pen, !stejne, 0);
    drawTuft(MCchochol2.pen, stejne, 3);
}

// Every point goes straight from where it hangs to where it leans, and trembles.
void CeleVanDeGraafChocholy::drawTuft(stage::Drawing& pen, bool leansRight, std::size_t shade) {
    const double n = level.zmenaChochol();
    const auto pointAt = [n](Point from, Point to, double tremble) {
        const Point p = from + (to - from) * ((n - 1) / 1000);
        return Point{p.x + tremble * n / 1000 * (2 * stage::random() - 1),
                     p.y + tremble * n / 1000 * (4 * stage::random() - 2)};
    };
    pen.clear();
    for (std::size_t i = 0; i < hairCount; ++i) {
        const Hair& hair = seznamBodu[i];
        const Point end = pointAt(hair.hangingEnd, leansRight ? hair.rightEnd : hair.leftEnd, 1);
        const Point bend =
            pointAt(hair.hangingBend, leansRight ? hair.rightBend : hair.leftBend, 0.5);
        pen.line(2, sedeBarvy[(i + shade) % sedeBarvy.size()]);
        pen.moveTo(0, 0).curveTo(bend, end);
    }
}

}  // namespace

std::unique_ptr<Experiment> makeTwoTufts(Generator& g) {
    return std::make_unique<CeleVanDeGraafChocholy>(g);
}

}  // namespace elpole_vandegraaff
