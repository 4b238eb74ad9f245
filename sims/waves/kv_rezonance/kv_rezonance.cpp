#include "sims/waves/kv_rezonance/kv_rezonance.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/vessel.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kv_rezonance {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double f = 440;                        // Hz
constexpr double vrch = 159;                     // y of the reservoir's bottom at its highest
constexpr double nadoba1Y = 288;                 // and at the start
constexpr double stred = (nadoba1Y + vrch) / 2;  // and halfway
constexpr double mouthY = 40;                    // of the tube
constexpr double sloupec = 129;  // px: the air column at the start, three quarters of a wavelength
// px: the heights of the water, 1 in the reservoir, 2 in the tube.
constexpr double voda1H = nadoba1Y - mouthY - sloupec, voda2H = 81;
constexpr double tubeBottom = mouthY + sloupec + voda2H;
constexpr double ohybY = 346;  // y at which the hose's bend begins
// px: the hose's upright ends 1 and 2, at the start.
constexpr double hadice1H = ohybY - nadoba1Y, hadice2H = ohybY - tubeBottom;
constexpr double benchY = 340;
constexpr double footY = 391;     // y of the stand's foot, on the bench
constexpr double glassWidth = 4;  // px
constexpr stage::Colour waterColour = 0x6DB7E3;

std::vector<float> forkTone() {  // a second of the fork's tone
    std::vector<float> tone(static_cast<std::size_t>(stage::soundRate));
    for (std::size_t i = 0; i < tone.size(); ++i) {
        const double a = 2 * stage::pi * f * double(i) / stage::soundRate;
        tone[i] = float(0.25 * std::sin(a) + 0.02 * std::sin(3 * a));
    }
    return tone;
}

}  // namespace

Resonance::Resonance(const Layout& layout)
    : Module(layout.size), layout(layout), zvuk("A440", forkTone()) {
    kit::room(*this, benchY);
    addStand();
    const double tubeWidth = layout.tubeWidth, reservoirWidth = layout.reservoirWidth();
    MCnadoba2.moveTo(layout.tubeX, mouthY);
    window.clip = stage::Rect{layout.tubeX, mouthY, tubeWidth, tubeBottom - mouthY};
    MCvoda2.y = sloupec + voda2H;
    MCvoda2.art.fill(waterColour, 0.85).rect(0, -voda2H, tubeWidth, voda2H).endFill();
    kit::glassWall(MCnadoba2.art, kit::beaker({0, 0, tubeWidth, sloupec + voda2H}), glassWidth);

    MCnadoba1.moveTo(layout.reservoirX, nadoba1Y);
    MCvoda1.art.fill(waterColour, 0.85).rect(0, -voda1H, reservoirWidth, voda1H).endFill();
    const double height = voda1H + 12;
    MCnadoba1.art.fill(0xFFFFFF, 0.25).rect(0, -height, reservoirWidth, height).endFill();
    kit::glassWall(MCnadoba1.art, kit::beaker({0, -height, reservoirWidth, height}), glassWidth);

    addHose();
    addMolecules();
    window.raise(MCcara1);
    addLabels();
    addFork();

    MCnadoba1.handCursor = true;
    MCnadoba1.onPress = [this](auto&) {
        MCnadoba1.startDrag(stage::Rect{MCnadoba1.x, vrch, 0, nadoba1Y - vrch});
    };
    const auto follow = [this](auto&) {
        if (!MCnadoba1.isDragged()) return;
        kresleni();
        myChannel.setVolume(hlasitost);
    };
    MCnadoba1.onMove = follow;
    MCnadoba1.onRelease = [this](auto&) { MCnadoba1.stopDrag(); };
    // A finger that slides off it lets go, too.
    MCnadoba1.onLeave = [this, follow](const stage::Touch& touch) {
        follow(touch);
        MCnadoba1.stopDrag();
    };
    kresleni();
    myChannel = zvuk.play(hlasitost, stage::endlessly);
}

// One rod between the vessels holds both. The reservoir's clamp slides along it, always above the
// tube's.
void Resonance::addStand() {
    const double rodX = (layout.tubeX + layout.tubeWidth + layout.reservoirX) / 2,
                 clampY = mouthY + 172;
    kit::shadow(*this, {rodX, footY}, 104);
    stage::Drawing& art = stand.art;
    for (Item* part : {&stand, &base})
        kit::plate(part->art, {rodX - 3.5, 48, 7, footY - 56}, 3, palette::steel);
    base.clip = stage::Rect{rodX - 60, benchY, 120, 60};
    kit::plate(base.art, {rodX - 52, footY - 9, 104, 10}, 3, palette::rubber);
    const auto drawClamp = [rodX](stage::Drawing& art, double x, double y) {
        kit::plate(art, {std::min(x, rodX), y - 3.5, std::abs(rodX - x), 7}, 2, palette::steel);
        kit::plate(art, {rodX - 8, y - 9, 16, 18}, 4, palette::brass);
    };
    drawClamp(art, layout.tubeX + layout.tubeWidth + glassWidth, clampY);
    kit::plate(
        art, {layout.tubeX - glassWidth - 2, clampY - 6, layout.tubeWidth + 2 * glassWidth + 4, 12},
        3, palette::steel);
    stage::Drawing slidingClamp;
    drawClamp(slidingClamp, layout.reservoirX - glassWidth, 0);
    kit::plate(
        slidingClamp,
        {layout.reservoirX - glassWidth - 2, -6, layout.reservoirWidth() + 2 * glassWidth + 4, 12},
        3, palette::steel);
    MCnadoba1.art.add(slidingClamp, stage::at(-layout.reservoirX, -97));

    // The reservoir can be pulled up and down, also by a finger that strays a little beside its
    // handle. Beyond the limit the handle would be cut off.
    const double limit = layout.size.width - layout.reservoirX - 15;
    kit::handle(MCnadoba1.art, kit::Ways::upright,
                {.middle = {std::min(layout.reservoirWidth() + glassWidth + 18, limit), -62},
                 .finger = 120});
}

// The hose hangs from both, and the water is seen in it: its ends are stretched, its bend goes up
// and down.
void Resonance::addHose() {
    const double x1 = layout.reservoirX + layout.reservoirWidth() / 2,
                 x2 = layout.tubeX + layout.tubeWidth / 2;
    MChadice1.moveTo(x1, ohybY);
    MChadice2.moveTo(x2, tubeBottom);
    MCohyb.moveTo(x2, ohybY);
    const struct {
        double width;
        stage::Colour colour;
    } strokes[] = {
        {11, 0x5E93AE}, {9.5, 0xF1F8FC}, {7, waterColour}, {1.5, 0xB9DDF3}};  // from outside
    for (const auto& [width, colour] : strokes) {
        MChadice1.art.fill(colour).rect(-width / 2, -hadice1H, width, hadice1H).endFill();
        MChadice2.art.fill(colour).rect(-width / 2, 0, width, hadice2H).endFill();
        MCohyb.art.line({.width = width, .colour = colour, .cap = stage::Cap::flat})
            .moveTo(0, -0.5)
            .cubicTo(0, 30, 20, 34, 40, 34)
            .lineTo(x1 - x2 - 40, 34)
            .cubicTo(x1 - x2 - 20, 34, x1 - x2, 30, x1 - x2, -0.5)
            .noLine();
    }
}

// The air in the tube: each layer swings about its place, most at the mouth, not at all at the
// water. Where layers come together the air is dense, and darker.
void Resonance::addMolecules() {
    constexpr int frameCount = 24, layers = 43, aboveMouth = 6;  // these swing in from outside
    constexpr double swings[] = {15, 6, 1};                      // px
    constexpr const char* names[] = {"MCmolekuly", "MCmolekuly2", "MCmolekuly3"};
    const double x = MCnadoba2.x, tubeWidth = layout.tubeWidth;
    for (std::size_t i = 0; i < molecules.size(); ++i) {
        const auto drawAir = [x, tubeWidth, swing = swings[i]](stage::Drawing& d, int frame) {
            const double t = swing * std::sin(2 * stage::pi * frame / frameCount);  // px
            const double k = 1.5 * stage::pi / sloupec;  // three quarters of a wave
            const auto placeOf = [&](double y) {
                return mouthY + y + t * std::cos(k * std::max(y, 0.0));
            };
            const double layerHeight = sloupec / layers;
            for (int n = -aboveMouth; n < layers; ++n) {
                const double from = placeOf(n * layerHeight), to = placeOf((n + 1) * layerHeight);
                const double density = layerHeight / (to - from);
                d.fill(0x3F7FC4, std::clamp(0.42 * (density - 0.75), 0.0, 0.6));
                d.rect(x, from, tubeWidth, to - from + 0.3).endFill();
            }
            constexpr double spacing = 8;  // px between molecules in a layer
            const int perLayer = int(tubeWidth / spacing);
            d.fill(0x27486B, 0.85);
            for (int n = -aboveMouth; n < layers; ++n) {
                const double y = placeOf((n + 0.5) * layerHeight);
                const double shift = std::fmod((n + aboveMouth) * 4.9, spacing);
                for (int m = 0; m < perLayer; ++m) d.circle(x + 2 + shift + spacing * m, y, 1.1);
            }
            d.endFill();
        };
        molecules[i] = &window.add<Film>(names[i], frameCount, drawAir);
        molecules[i]->goTo(7);  // with the dense place at the node
    }
}

void Resonance::addLabels() {
    const auto addLabel = [&](Item& label, double length, const char* formula) {
        label.moveTo(MCnadoba2.x - 18, mouthY);
        kit::doubleArrow(label.art, {0, 0}, {0, length}, palette::ink, 1.5);
        label.art.line(1, palette::softInk);
        for (const double y : {0.0, length}) label.art.moveTo(-6, y).lineTo(12, y);
        label.art.noLine();
        label.art.add(stage::formula(formula, 20, palette::ink),
                      stage::at(layout.label.x - label.x,
                                std::min(layout.label.y - label.y, length + 17)));  // at its arrow
    };
    addLabel(MCL1, sloupec / 3, "l = {lambda}/{4}");
    addLabel(MCL2, sloupec, "l = {3 lambda}/{4}");
}

// An arm from beyond the screen's edge holds the fork over the mouth, where the sound comes out.
void Resonance::addFork() {
    Item& MCladicka = add("MCladicka");  // the fork
    const stage::Point middle{layout.tubeX + layout.tubeWidth / 2, mouthY - 19};
    MCladicka.moveTo(middle);
    // Near the edge the stem is shorter, so that the whole hand is seen, and its sleeve.
    const double palm = std::min(82.0, middle.x - 35);  // px: from the fork to the hand
    const kit::Tone steel = kit::tone(palette::steel);
    const struct {
        double width;
        stage::Colour colour;
        const char* end;  // of the prongs: the outline goes round them
    } strokes[] = {{6, steel.edge, "31"}, {4, steel.lit, "30"}, {1.2, steel.shine, "29"}};
    for (const auto& [width, colour, end] : strokes) {
        MCladicka.art.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
        const std::string tips = end;
        MCladicka.art.path("M" + tips + "-7H-38C-53-7-53 7-38 7H" + tips);
        MCladicka.art.moveTo(-49, 0).lineTo(-palm - 10, 0);
    }
    MCladicka.art.noLine();
    stage::Drawing hand;
    const kit::Tone sleeve = kit::tone(palette::accent);
    hand.line(kit::edge, sleeve.edge).fill(sleeve.lit);
    hand.polygon({{38, -10}, {640, -40}, {640, 50}, {38, 10}}).endFill().noLine();
    kit::hand(hand, 44);
    MCladicka.art.add(hand, {-1, 0, 0, 1, -palm, 0});

    // Around the mouth that it comes from.
    echo.moveTo(middle.x, mouthY);
    for (int i = 0; i < 3; ++i)
        echo.art.line(3 - 0.5 * i, palette::accent)
            .arc(0, 0, layout.tubeWidth / 2 + 18 + 10 * i, -27, -3);
    echo.art.noLine();
}

void Resonance::kresleni() {
    // Lifted by d, the reservoir gives water to the tube until both levels are 2/3 d higher.
    const double d = nadoba1Y - MCnadoba1.y;
    MChadice1.setHeight(hadice1H + d / 2);
    MChadice1.y = ohybY - d / 2;
    MChadice2.setHeight(hadice2H - d / 2);
    MCohyb.y = ohybY - d / 2;
    MCvoda2.setHeight(voda2H + 2 * d / 3);
    MCvoda1.setHeight(voda1H - d / 3);
    MCcara1.y = -2 * d / 3;
    // The tube answers as loudly as it can, 1, at both ends of the reservoir's way, h = 10, and
    // hardly halfway, h = 0.
    const double h = 10 * std::abs(MCnadoba1.y - stred) / (nadoba1Y - stred);
    hlasitost = std::min(0.000454055 * (std::exp(h) + std::exp(1)) / 10, 1.0);
    echo.alpha = hlasitost;
    const std::size_t level = hlasitost < 0.4 ? 2 : hlasitost < 0.87 ? 1 : 0;
    for (std::size_t i = 0; i < molecules.size(); ++i) {
        molecules[i]->visible = i == level;
        i == level ? molecules[i]->play() : molecules[i]->stop();
        molecules[i]->y = MCcara1.y;
    }
    MCL2.visible = level == 0 && MCnadoba1.y > stred;
    MCL1.visible = level == 0 && !MCL2.visible;
    constexpr stage::Colour colours[] = {0x0000FF, 0x6565FF, 0xE0E0FF};
    sinus(colours[level]);
}

// The outline of the standing wave: open at the mouth, closed at the water.
void Resonance::sinus(stage::Colour colour) {
    const double middleX = MCnadoba2.x - 1 + layout.tubeWidth / 2, a = (layout.tubeWidth - 4) / 2;
    MCcara1.pen.clear();
    MCcara1.pen.line(2, colour);
    for (double side : {a, -a}) {
        std::vector<stage::Point> curve;
        for (int i = 0; i <= sloupec; ++i)
            curve.push_back(
                {middleX + side * std::cos(i * 1.5 * stage::pi / sloupec), MCnadoba2.y + i});
        MCcara1.pen.polyline(curve);
    }
}

const stage::Registration here = stage::simulation<Resonance>("kv_rezonance");

}  // namespace kv_rezonance
