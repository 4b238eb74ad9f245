// Forces on an inclined plane, constructed in eight steps with pencil, triangle and ruler.
#include <algorithm>
#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "sims/mechanics/mech_sily/construction.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mech_sily {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double slopeBase = 430;      // px: the slope's foot from its corner
constexpr Point pencilRest{538, 112};  // px: the pencil lies beside the slope between two strokes

constexpr double overhang = 600;  // px that long and high screens show beside the scene

// Squared paper from one height to another.
void drawSquares(Drawing& art, double fromY, double toY) {
    constexpr double square = 20;  // px
    art.line(0.5, 0xD5E3EE);
    for (double x = square - overhang; x < sceneSize.width + overhang; x += square)
        art.moveTo(x, fromY).lineTo(x, toY);
    for (double y = square * std::ceil(fromY / square); y <= toY; y += square)
        art.moveTo(-overhang, y).lineTo(sceneSize.width + overhang, y);
    art.noLine();
}

class Construction : public stage::Module {
public:
    Construction();

private:
    void showFrame(int frame);
    void drawStrokes(int frame);
    void showStep(int step);
    void drawSlope();
    void drawCrate();
    void drawTools();
    void addButtons();  // a step each

    int shownStep = 0;  // 0: the empty sheet
    Item& slope = add("slope");
    Item& crate = add("crate");
    Item& sheet = add("sheet");  // what the pencil has drawn
    Item& MCf1 = add("MCf1");    // the force along the slope, carried to the tip of the other one
    // The ruler and the triangle.
    Item& MCpravitko = add("MCpravitko");
    Item& MCtrojuhelnik = add("MCtrojuhelnik");
    Item& underButtons = add("underButtons");  // the paper, over tools that reach down to it
    Item& MCtuzka = add("MCtuzka");            // the pencil
    // The step's number.
    stage::Text& cislovani = add<stage::Text>(
        "cislovani", " ", stage::TextFormat{.size = 54, .colour = palette::accent, .bold = true});
    std::array<stage::Button*, stepCount + 1> buttons;
};

Construction::Construction() : Module(sceneSize, lastFrames[stepCount]) {
    constexpr stage::Colour paper = 0xF7F8F5;
    kit::paper(*this, paper);
    underButtons.art.fill(paper);
    underButtons.art.rect(-kit::beyond, 342, sceneSize.width + 2 * kit::beyond, kit::beyond)
        .endFill();
    drawSquares(backdrop, -overhang, 342);
    drawSquares(underButtons.art, 342, sceneSize.height + overhang);
    drawSlope();
    drawCrate();
    drawTools();
    addButtons();
    for (int step = 1; step <= stepCount; ++step) rule(lastFrames[step], [this] { stop(); });
    pose([this](int frame) { showFrame(frame); });
}

void Construction::drawTools() {
    // The triangle, of 30 and 60 degrees: its right angle at (0, 0), its sides along x and up.
    Drawing& t = MCtrojuhelnik.art;
    t.line(1, 0x2F7F9E)
        .fill(0x9FD8EC, 0.5)
        .polygon({{0, 0}, {230, 0}, {0, -133}})
        .polygon({{28, -18}, {130, -18}, {28, -77}})
        .endFill();
    t.line(0.6, 0x2F7F9E);
    for (int i = 1; i < 43; ++i) t.moveTo(5 * i, 0).lineTo(5 * i, i % 2 ? -4 : -7);
    t.noLine();
    kit::ruler(MCpravitko.art, 270, 24, 50, 10);

    Drawing pencil;  // lying along x, its tip at (0, 0)
    pencil.line(0.75, 0x7A5A2A).fill(0xF3D9AE).polygon({{0, 0}, {17, -5}, {17, 5}}).endFill();
    pencil.noLine().fill(palette::ink).polygon({{0, 0}, {6, -1.8}, {6, 1.8}}).endFill();
    pencil.line(0.75, 0x9A7411)
        .fill(stage::Gradient{.stops = {{0, 0xFFE08A}, {0.4, 0xF4B82E}, {1, 0xC98F12}},
                              .box = {17, -5, 80, 10},
                              .turn = 90})
        .rect(17, -5, 78, 10)
        .endFill();
    pencil.line(0.75, 0x9A4A4A).fill(0xE58C8C).roundRect(95, -5, 11, 10, 3).endFill();
    const double tilt = stage::radians(-52);
    MCtuzka.art.add(pencil, stage::turnedAt({}, tilt));
}

void Construction::addButtons() {
    cislovani.moveTo(24, 12);
    // A line joins the steps: one follows the other.
    underButtons.art.line(4, palette::rule).moveTo(167, 373).lineTo(517, 373).noLine();
    for (int step = 0; step <= stepCount; ++step) {
        stage::Button& button =
            *(buttons[step] = &add<stage::Button>("tlacitko" + std::to_string(step), "", 44, 40));
        button.moveTo(95 + 50 * step, 353);
        button.setLook([this, step](Drawing& look, stage::ButtonState state) {
            const bool isCurrent = step > 0 && step == shownStep;
            if (isCurrent)
                look.fill(palette::accent).roundRect(0, 0, 44, 40, 8).endFill();
            else
                stage::drawPlainButton(look, 44, 40, state);
            if (step == shownStep + 1)  // the next one
                look.line(2, palette::accent).roundRect(1, 1, 42, 38, 7).noLine();
            const stage::Colour colour = isCurrent ? palette::card : palette::ink;
            if (step == 0)
                look.line(2.5, colour).path("M15 14 L29 26 M29 14 L15 26").noLine();
            else
                look.add(stage::outlines(std::to_string(step),
                                         {.size = 20, .colour = colour, .bold = true}),
                         stage::at(16.5, 8));
        });
        button.onTap = [this, step](auto&) { showStep(step); };
        label(step == 0 ? 1 : firstFrames[step], "step" + std::to_string(step));
    }
}

void Construction::drawSlope() {
    const double height = slopeBase * std::tan(stage::radians(slopeAngle));
    const Point foot = slopeFoot, top{foot.x + slopeBase, foot.y - height};
    const kit::Tone wood = kit::tone(palette::wood);
    slope.art.line(1.5, wood.edge)
        .fill(stage::Gradient{.stops = {{0, wood.lit, 0.55}, {1, wood.shine, 0.35}},
                              .box = {foot.x, top.y, slopeBase, height},
                              .turn = 90});
    slope.art.polygon({foot, {top.x, foot.y}, top}).endFill();
    slope.art.line(1.2, palette::ink).arc(foot.x, foot.y, 58, -slopeAngle, 0).noLine();
    slope.art.add(stage::formula("alpha", 18, palette::ink), stage::at(foot.x + 36, foot.y - 23));
}

// It stands on the slope, its middle at (0, 0).
void Construction::drawCrate() {
    Drawing upright;
    kit::plate(upright, {-44, -30, 88, 60}, 3, 0xC89258);
    upright.line(1, kit::tone(palette::wood).edge, 0.6)
        .moveTo(-44, -10)
        .lineTo(44, -10)
        .moveTo(-44, 10)
        .lineTo(44, 10)
        .noLine();
    upright.line(1, kit::tone(palette::wood).edge)
        .fill(0xB57F47)
        .rect(-40, -30, 9, 60)
        .rect(31, -30, 9, 60)
        .endFill()
        .noLine();
    crate.art.add(upright, stage::turnedAt({}, stage::radians(-slopeAngle)));
    crate.moveTo(crateMiddle);
}

void Construction::showStep(int step) {
    shownStep = step;
    cislovani.setText(step == 0 ? " " : std::to_string(step));
    const std::string name = "step" + std::to_string(step);
    step == 0 ? goTo(name) : goPlay(name);
    for (stage::Button* button : buttons) button->redraw();
}

// --- The animation

void Construction::showFrame(int frame) {
    const auto put = [](Item& tool, const Keyframe& k) {
        tool.moveTo(k.place);
        tool.rotation = k.turn;
    };
    put(MCtrojuhelnik, atFrame(triangle(), frame));
    put(MCpravitko, atFrame(ruler(), frame));
    drawStrokes(frame);

    // In the last step the force along the slope joins the tip of the other one: together they are
    // the weight. Then the crate slides, and its forces with it.
    const double carried = stage::smooth(frame, 130, 144),
                 slid = frame <= 156 ? 0 : std::pow(frame - 156, 2) * 0.2;
    MCf1.art.clear();
    if (frame >= firstFrames[stepCount]) {
        const Point from = crateMiddle + inward * (partInto * carried);
        kit::arrow(MCf1.art, from, from + downhill * partAlong, palette::halt, 5);
    }
    crate.moveTo(crateMiddle + downhill * slid);
    for (Item* forces : {&sheet, &MCf1}) forces->moveTo(downhill * slid);
}

void Construction::drawStrokes(int frame) {
    Drawing& pen = sheet.pen;
    pen.clear();
    Point tip = pencilRest;
    for (const Stroke& stroke : strokes()) {
        const double t = stage::smooth(frame, stroke.first, stroke.last);
        const Point end = stroke.from + (stroke.to - stroke.from) * t;
        // The pencil comes for the stroke, and goes back in the next step.
        tip = tip + (end - pencilRest) *
                        (stage::smooth(frame, std::max(stroke.first - 3, 1), stroke.first) -
                         stage::smooth(frame, stroke.last + 2, stroke.last + 5));
        if (frame < stroke.first) continue;
        if (stroke.width > 0) {
            kit::arrow(pen, stroke.from, end, stroke.colour, stroke.width);
            if (t == 1)
                pen.add(stage::formula(stroke.label, 26, stroke.colour),
                        stage::at(stroke.to + stroke.labelPlace));
        } else {
            kit::dashed(pen, stroke.from, end, {.width = 1.2, .colour = stroke.colour},
                        {.dash = 8, .gap = 3});
        }
    }
    if (frame >= strokes().front().first)
        pen.noLine().fill(palette::ink).circle(crateMiddle, 3.5).endFill();
    MCtuzka.moveTo(tip);
}

}  // namespace

const stage::Registration here = stage::simulation<Construction>("mech_sily");

}  // namespace mech_sily
