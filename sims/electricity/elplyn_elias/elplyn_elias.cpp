// St. Elmo's fire: before a storm the masts of a ship end in flames of a quiet discharge.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_elias {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};

// Ten strands from its foot to its tip, new in every frame.
struct Flame : Item {
    explicit Flame(double height);
    void akceKresleni();  // a frame

    Item &MCstart = add("MCstart"), &MCcil = add("MCcil");  // its foot, its tip
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

Flame::Flame(double height) {
    MCcil.y = -height;
    MCcil.visible = false;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0x9CC8FF, 0.5}, {1, 0x6FA8FF, 0}},
                             .box = {-height, -1.4 * height, 2 * height, 2 * height}})
        .rect(-height, -1.4 * height, 2 * height, 2 * height)
        .endFill();
    everyFrame.start();
}

void Flame::akceKresleni() {
    constexpr double tloustka = 0.4;  // px: of the lines
    constexpr double step = 3;        // px from point to point upwards
    constexpr double widening = 0.8;  // px that a strand may stray farther at each next point
    const double tip = MCcil.y - MCstart.y;
    stage::Drawing& pen = MCstart.pen;
    pen.clear();
    pen.moveTo(0, 0);
    for (int strand = 0; strand < 10; ++strand) {
        double spread = 0.1;
        for (double y = 0; y > tip + 5 - 10 * stage::random(); y -= step) {
            pen.line(tloustka, stage::random() > 0.5 ? 0xFFFFFF : 0x69A8EF);
            spread += widening;
            pen.lineTo(spread * (stage::random() - 0.5), y);
        }
    }
    pen.noLine();
}

class StElmosFire : public stage::Module {
public:
    StElmosFire();

private:
    void drawSea();
    void drawShip();

    Item& lod = add("lod");      // the ship
    Item& waves = add("waves");  // in front of her
};

constexpr struct {
    double x, top, yard;  // px: a mast, its top, half its lowest yard
} masts[] = {{200, 92, 46}, {322, 56, 60}, {434, 104, 44}};
constexpr stage::Point bowspritTip{546, 238};
constexpr double deckY = 292;  // px

StElmosFire::StElmosFire() : Module(sceneSize) {
    drawSea();
    drawShip();
    int number = 0;
    const auto addFlame = [&](double x, double y, double height) {
        lod.add<Flame>("ohen" + std::to_string(++number), height).moveTo(x, y);
    };
    for (const auto& mast : masts) {
        addFlame(mast.x, mast.top, 40);
        for (const double side : {-1.0, 1.0})
            addFlame(mast.x + side * mast.yard, mast.top + 96, 24);
    }
    addFlame(bowspritTip.x, bowspritTip.y - 2, 30);
}

void StElmosFire::drawSea() {
    constexpr double far = 1000;  // px beyond the scene's edges
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x0D1524}, {1, 0x34465E}}, .box = {0, 0, sceneSize.width, 320}, .turn = 90});
    backdrop.rect(-far, -far, sceneSize.width + 2 * far, sceneSize.height + far).endFill();
    for (int i = -5; i <= 9; ++i) {
        const double r = 100 + 18 * std::sin(i * 2.1);
        backdrop.fill(0x1A2536, 0.75)
            .ellipse(90 + 150 * i, 30 + 12 * std::sin(i * 1.7), r, r * 0.36);
        backdrop.endFill();
    }
    // The first wave lies behind the ship, the others before her.
    for (int wave = 0; wave < 4; ++wave) {
        stage::Drawing& d = wave == 0 ? backdrop : waves.art;
        const double y = wave == 0 ? 322 : 312 + 20 * wave;
        d.fill(stage::mix(0x2B4A66, 0x0E1B2A, wave / 4.0)).moveTo(-far, sceneSize.height + far);
        for (double x = -far; x <= sceneSize.width + far; x += 8)
            d.lineTo(x, y + 5 * std::sin(x / (26.0 + 5 * wave) + 2 * wave));
        d.lineTo(sceneSize.width + far, sceneSize.height + far).endFill();
    }
}

void StElmosFire::drawShip() {
    stage::Drawing& d = lod.art;
    const kit::Tone wood = kit::tone(0x7A5534);
    // The bowsprit and the rigging, the masts with furled sails, the hull.
    d.line(6, wood.shaded).moveTo(470, 284).lineTo(bowspritTip);
    d.line(0.75, 0xA9B7C6, 0.45);
    for (const auto& mast : masts)
        for (const double dx : {-64.0, -44.0, 44.0, 64.0})
            d.moveTo(mast.x, mast.top + 20)
                .lineTo(std::clamp(mast.x + dx, 150.0, 476.0), deckY + 8);  // behind the rail
    d.moveTo(masts[2].x, masts[2].top + 8).lineTo(bowspritTip).noLine();
    for (const auto& mast : masts) {
        kit::plate(d, {mast.x - 3.5, mast.top, 7, deckY - mast.top + 8}, 3, 0x8A6340);
        for (const auto& [down, share] : {std::pair{44.0, 0.66}, {96.0, 1.0}}) {
            const double y = mast.top + down, w = mast.yard * share;
            kit::plate(d, {mast.x - w, y, 2 * w, 4.5}, 2, 0x8A6340);
            // The sail is rolled up along it, and tied.
            constexpr double gap = 20, rollHeight = 10;  // px: from tie to tie, the roll's height
            kit::plate(d, {mast.x - w + 4, y + 3.5, 2 * w - 8, rollHeight}, rollHeight / 2,
                       0xC9CED2);
            const int tieCount = int((2 * w - 16) / gap);
            d.line(1.2, 0x5B4630);
            for (int i = 0; i <= tieCount; ++i) {
                const double x = mast.x + gap * (i - 0.5 * tieCount);
                d.moveTo(x, y + 1).lineTo(x, y + 3.5 + rollHeight);
            }
            d.noLine();
        }
    }
    d.line(kit::edge, wood.edge)
        .fill(stage::Gradient{
            .stops = {{0, 0x8A6340}, {1, 0x3E2A1A}}, .box = {130, 270, 360, 74}, .turn = 90})
        .path(
            "M128 262L176 268V288C270 300 400 300 492 276C482 306 464 330 446 344H182C152 330 136 "
            "296 128 262Z")
        .endFill()
        .line(2, 0xD9A860, 0.8)
        .moveTo(140, 296)
        .curveTo(300, 326, 478, 304)
        .noLine();
    for (double x = 190; x < 440; x += 34) d.fill(0xFFD98A).rect(x, 318, 9, 7).endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<StElmosFire>("elplyn_elias");

}  // namespace elplyn_elias
