#include "sims/mechanics/mech_rovina/forces.h"

#include <algorithm>
#include <cmath>

#include "common/soft_ground.h"
#include "sims/mechanics/mech_rovina/scenery.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_rovina {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double OKRAJ = 22, barLength = 1174;  // px: the bar's left end, its length
constexpr double offScreenX = -200;             // px: x of what is not drawn yet

// px of an arrow on the skier: long enough to be seen, unless the force is 0 N.
double lengthOnSkier(double length) {
    return stage::withoutDust(length) > 0 ? std::max(length, 20.0) : 0;
}

}  // namespace

Forces::Forces(Item& scene, const Model& model) : scene(scene), model(model) {
    for (Item* label : {&MCpopisG, &MCpopisF1, &MCpopisFN, &MCpopisFT})
        kit::softGround(*label, 0xF6F9FC);
    kit::softGround(MCpopisFA, 0xCFE6F7);
    MCfg.rotation = 90;
    MCf1rovny.rotation = MCfrovny.rotation = 180;

    MCvektor.art.fill(palette::card, 0.9).line(2, palette::accent).circle(0, 0, 11).endFill();
    MCvektor.art.moveTo(-6, 0).lineTo(6, 0).moveTo(0, -6).lineTo(0, 6).noLine();
    MCvektor.art.fill(0, 0).circle(0, 0, 26).endFill();  // as wide as a finger
    MCvektor.handCursor = true;
    MCvektor.onPress = [this](auto&) {
        const double half = MCvektor.width() / 2;
        MCvektory.startDrag(stage::Rect{half, half, CELASIRKA - 2 * half, CELAVYSKA - 2 * half});
    };
    MCvektor.onRelease = [this](auto&) { MCvektory.stopDrag(); };
}

void Forces::placeBar(double top) {
    constexpr double rowHeight = 24, gap = 4;
    MCf1rovny.moveTo(OKRAJ + barLength, top + rowHeight / 2);
    MCpopisF1rovny.moveTo(545, MCf1rovny.y - 6);  // near its middle
    MCfrovny.y = MCfarovny.y = MCftrovny.y = MCf1rovny.y + rowHeight + gap;
    MCpopisFrovny.x = OKRAJ;
    MCpopisFrovny.y = MCpopisFTrovny.y = MCftrovny.y + labelHeight + 16;
}

void Forces::placeAt(Point place) {
    skier = place;
    MCvektory.moveTo(skier + intoSlope());
}

// From the skier's place to the arrows' start, a little below the snow.
Point Forces::intoSlope() const { return {-3 * std::sin(model.UHEL), 3 * std::cos(model.UHEL)}; }

void Forces::reset() {
    MCfa.x = MCpopisFA.x = MCfarovny.x = offScreenX;
    MCfarovny.setLength(0);
    MCfa.setLength(0);
    MCpopisFA.alpha = 0;  // wide screens show what lies there
    MCpodkladrovny.pen.clear();
    MCpopisFArovny.write(" = 0.00 N");
}

// --- On the skier

void Forces::draw() {
    const double alpha = -model.UHEL;
    // px of the arrows: the weight, its parts down the slope and into it, friction.
    const double G = MCfg.length(), D = G * std::sin(alpha), N = G * std::cos(alpha),
                 T = N * model.F;
    MCf1.setLength(D);
    MCf2.setLength(N);
    MCft.setLength(model.isHeld() ? D : lengthOnSkier(T));
    MCft.moveTo(intoSlope());
    MCf1.rotation = 180 + model.UHELS;
    MCf2.rotation = 90 + model.UHELS;
    MCft.rotation = MCfa.rotation = model.UHELS;
    MCf1.drawDashes(-N - 2);
    MCf2.drawDashes(D + 2);

    for (Item* friction : std::initializer_list<Item*>{&MCft, &MCftrovny, &MCpopisFTrovny})
        friction->visible = model.VOSK;
    for (Item* ofDrag : std::initializer_list<Item*>{&MCfa, &MCpopisFA, &MCfarovny, &MCpodkladrovny,
                                                     &MCpopisFArovny})
        ofDrag->visible = hasDrag();
    MCfrovny.visible = MCpopisFrovny.visible = !model.isHeld();
    drawLabels();
    drawBar();
}

void Forces::drawLabels() {
    const double alpha = -model.UHEL, c = std::cos(alpha), s = std::sin(alpha);
    // 1 at 50 kg, 2 at 150 kg on Earth, between them where he weighs less.
    const double scale = std::max(1.0, 0.5 + std::min(model.HMOTNOST / 100.0, model.FG / 1000));
    // Where gravity is weaker than ours, letters would meet beside the short arrows. They stand as
    // beside longer ones, F_N's beyond its arrow, and all above the bar.
    const bool isWeak = model.ZRYCH < 9.5;
    const double spread = std::max(1.0, 125 * scale / MCfg.length());
    const double G = spread * MCfg.length(), D = spread * MCf1.length(), N = spread * MCf2.length();
    // On a steep slope there is no room between the arrows and the windows at their right.
    const bool isSteep = !isWeak && alpha > stage::radians(75);
    // On a gentle slope F_G's letter stands between the arrows, F_N's beyond its own arrow.
    const bool isGentle = alpha < stage::radians(isWeak ? 57 : 30);
    const double t = spread * MCft.length() / 3;
    // A heavy skier's arrows run off the screen, their letters stay on it: px at scale 1.
    const double toBottom = (isWeak ? MCf1rovny.y : sceneSize.height) - MCvektory.y;
    const double backG = std::max(0.0, (0.75 * G - toBottom) / scale + 10),
                 backN = std::max(0.0, (N / 2 - toBottom / c) / scale + 42);
    // On a slope still gentler F_G has no room between the arrows, a heavy skier's sooner.
    const double tooGentle = isWeak ? 28 : backG > 0 ? 21 : 16;  // degrees
    const double besideG = alpha < stage::radians(tooGentle) ? -46 : 12;
    // Just above the bar there is no room for two rows of letters: F_1 and F_t make way.
    const double aside = isWeak ? std::clamp(1.3 * (104 - toBottom / scale), 0.0, 46.0) : 0;
    const struct {
        Item& label;
        const char* symbol;
        stage::Colour colour;
        Point usual, steep;  // px from its place, at scale 1
        Point place;
        double angle;  // degrees
    } labels[] = {
        {MCpopisG, "F_G", colours::G, {besideG, -30 - backG}, {-62, -56 - backG}, {0, 0.75 * G}, 0},
        {MCpopisFN,
         "F_N",
         colours::FN,
         {6 - backN, isGentle ? -42.0 : 7.0},
         {6 - backN, 4},
         {N / 2 * s, N / 2 * c},
         90 + model.UHELS},
        {MCpopisF1,
         "F_1",
         colours::F1,
         {(isGentle ? -26.0 : -16.0) - aside, isWeak && !isGentle ? -36.0 : 7.0},
         {6, -36},
         {-D / 2 * c, D / 2 * s},
         model.UHELS},
        {MCpopisFT, "F_t", colours::FT, {6 + aside, 7}, {18, -16}, {t * c, -t * s}, model.UHELS},
        {MCpopisFA,
         "F_a",
         colours::FA,
         {behindBack, 6},
         {behindBack, 6},
         MCpopisFA.place(),
         model.UHELS}};
    for (const auto& l : labels) {
        const Point offset = isSteep ? l.steep : l.usual;
        l.label.art.clear();
        l.label.art.add(stage::formula(l.symbol, 26, l.colour), stage::at(offset));
        l.label.setScale(scale);
        l.label.moveTo(l.place);
        l.label.rotation = l.angle;
    }
    MCpopisF1.visible = D > 1;
    MCpopisFN.visible = N > 1;
    MCpopisFT.visible = model.VOSK && MCft.length() > 1;
}

// --- In the bar, whose scale lays the downhill force over its whole length

void Forces::drawBar() {
    MCf1rovny.setLength(model.F1 > 0 ? barLength : 0);
    MCpopisF1rovny.write(model.newtons(model.F1));

    // What holds him is as large as what pulls him.
    const double share = model.F1 > 0 ? stage::withoutDust(model.FT / model.F1) : 0;
    const double length = barLength * std::min(1.0, share);
    MCftrovny.setLength(length);
    MCftrovny.x = barLength - length + OKRAJ;
    if (!model.VOSK) return;
    MCpopisFTrovny.write(model.newtons(model.isHeld() ? model.F1 : model.FT));
    MCpopisFTrovny.x = OKRAJ + barLength - 4 - MCpopisFTrovny.width();
}

// Beside his upper body, up the slope; and in the bar's second row, before the friction.
void Forces::drawDrag(double skierHeight) {
    if (!hasDrag()) return;
    const double alpha = -model.UHEL, c = std::cos(alpha), s = std::sin(alpha);
    const double half = skierHeight / 2;
    MCfa.moveTo(skier.x - half * s + 20, skier.y - half * c - 20);
    MCfa.setLength(lengthOnSkier(model.FA * MCfg.length() / model.FG));
    MCpopisFA.alpha = MCfa.length() > 0;
    MCpopisFA.moveTo(MCfa.x + MCfa.length() / 3 * c, MCfa.y - MCfa.length() / 3 * s);

    const double length = model.F1 > 0 ? barLength * model.FA / model.F1 : 0;
    MCfarovny.setLength(length);
    MCfarovny.x = barLength - MCftrovny.length() - length + OKRAJ;
    MCpodkladrovny.pen.clear();
    MCpodkladrovny.pen.fill(colours::FA, 0.15);
    MCpodkladrovny.pen.rect(MCfarovny.x, MCfarovny.y - 14, length, 28).endFill();
    MCpopisFArovny.write(model.newtons(model.FA));
    MCpopisFArovny.moveTo((MCpopisFrovny.x + MCpopisFTrovny.x) / 2, MCpopisFrovny.y);
}

// What is left of the bar's second row, pointing down the slope.
void Forces::drawNetForce(const std::string& value) {
    const bool isZero = model.isHeld() || model.VKONST;
    const double left = barLength - MCftrovny.length() - MCfarovny.length();
    // At the terminal speed the last of it is too little for a number, and so for an arrow.
    const bool hasArrow = !isZero && model.written(model.netForce()) > 0;
    const double length = hasArrow ? std::max(0.0, left) : 0;
    MCfrovny.setLength(length);
    MCfrovny.x = length + OKRAJ;
    MCpopisFrovny.write(isZero ? "= 0.00 N" : value);
}

}  // namespace mech_rovina
