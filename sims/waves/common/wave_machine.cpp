#include "sims/waves/common/wave_machine.h"

#include <cmath>
#include <string>

#include "common/art.h"
#include "common/room.h"
#include "stage/controls/button.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// --- Scenery

void drawBox(Drawing& art, const View& view, const Box& box, const BoxTones& tones,
             const Visibility& shown, int wanted) {
    const auto [a, b] = box;
    const struct {
        BoxFaces face;
        stage::Colour colour;
        std::vector<Point3> corners;
    } faces[] = {
        {topFace, tones.top, {{a.x, a.y, a.z}, {b.x, a.y, a.z}, {b.x, b.y, a.z}, {a.x, b.y, a.z}}},
        {leftFace,
         tones.left,
         {{a.x, a.y, a.z}, {a.x, b.y, a.z}, {a.x, b.y, b.z}, {a.x, a.y, b.z}}},
        {frontFace,
         tones.front,
         {{a.x, b.y, a.z}, {b.x, b.y, a.z}, {b.x, b.y, b.z}, {a.x, b.y, b.z}}},
    };
    art.line(0.1, tones.edge, shown.viditelnost2());
    for (const auto& face : faces) {
        if (!(wanted & face.face)) continue;
        if (shown.viditelnost1() > 0) art.fill(face.colour, shown.viditelnost1());
        view.face(art, face.corners);
        art.endFill();
    }
    art.noLine();
}

void shadeFloor(Drawing& art, const View& view, double length, double width, double z) {
    constexpr double reach = 16;  // px to the front and the right in which the shadow fades away
    const double L = length / 2, W = width / 2;
    // A part of the shadow: darkest at its first corner, gone at its last one, even along `axis`.
    const auto part = [&](Point3 axis, const std::vector<Point3>& corners) {
        const Point n = view.across(axis), way = view.image(corners.back() - corners.front());
        const Point half = n * ((way.x * n.x + way.y * n.y) / 2);  // of the way, across the axis
        const Point middle = view.image(corners.front()) + half;
        const double r = std::hypot(half.x, half.y);
        art.fill(stage::Gradient{.stops = {{0, palette::ink, 0.42}, {1, palette::ink, 0}},
                                 .box = {middle.x - r, middle.y - r, 2 * r, 2 * r},
                                 .turn = stage::degrees(std::atan2(half.y, half.x))});
        view.face(art, corners);
        art.endFill();
    };
    const double left = reach - L, back = reach - W, right = L + reach, front = W + reach;
    art.noLine();
    part({1, 0, 0}, {{left, W, z}, {L, W, z}, {right, front, z}, {left, front, z}});
    part({0, 1, 0}, {{L, back, z}, {L, W, z}, {right, front, z}, {right, back, z}});
    part({1, 1, 0}, {{left, W, z}, {left, front, z}, {-L, W, z}});
    part({1, 1, 0}, {{L, back, z}, {right, back, z}, {L, -W, z}});
}

void lightBoard(Drawing& art, const View& view, double length, double width, double z) {
    // Where no ball ever lies.
    const struct {
        double from, to, y;  // parts of the half length and of the half width
    } grain[] = {{-0.97, 0.35, -0.93}, {-0.3, 0.98, -0.84}, {0.2, 0.8, -0.42},
                 {0.3, 0.72, -0.3},    {-0.75, -0.2, 0.32}, {-0.82, -0.3, 0.45},
                 {-0.98, -0.1, 0.9},   {-0.35, 0.97, 0.95}};
    const auto line = [&](double from, double to, double y) {
        const Point a = view.image({from * length / 2, y * width / 2, z}),
                    b = view.image({to * length / 2, y * width / 2, z});
        art.moveTo(a).lineTo(b);
    };
    art.line(1, 0xC98A4E, 0.6);
    for (const auto& [from, to, y] : grain) line(from, to, y);
    art.line({.width = 2, .colour = 0xFFFFFF, .alpha = 0.5, .cap = stage::Cap::flat});
    line(-0.99, 0.99, 1 - 2 / width);
    art.noLine();
}

void lightPost(Drawing& art, const View& view, const Box& post) {
    const Point3 a = post.least, b = post.most;
    const auto stripe = [&](double from, double to, stage::Colour colour, double alpha) {
        const double x1 = a.x + from * (b.x - a.x), x2 = a.x + to * (b.x - a.x);
        art.fill(colour, alpha);
        view.face(art, {{x1, b.y, a.z}, {x2, b.y, a.z}, {x2, b.y, b.z}, {x1, b.y, b.z}});
        art.endFill();
    };
    art.noLine();
    stripe(0.12, 0.45, 0xFFFFFF, 0.5);
    stripe(0.72, 1, palette::ink, 0.3);
}

void drawMachineRoom(Drawing& art, const View& view, Point3 corner) {
    constexpr double far = 1800;  // px: out of sight
    drawRoom(art, view, {.corner = corner, .alongX = 0xBDDEFF, .alongY = 0xFFCCCC},
             {-far, -far, 2 * far, 2 * far});
}

// --- Camera

CameraFlight::CameraFlight(View& view, Presets presets) : presets(std::move(presets)), view(view) {}

void CameraFlight::choose(int button) {
    const int second = 11 * button;
    PRELET = predPRELET == button && presets.count(second) ? second : button;
    predPRELET = PRELET;
}

bool CameraFlight::prelet() {
    if (PRELET < 0) return false;
    constexpr double near = 1.5;  // degrees, px
    const CameraPreset& target = presets.at(PRELET);
    bool arrived = true;
    const auto approach = [&arrived](double& value, double end) {
        value += (end - value) / 20;
        arrived = arrived && std::abs(end - value) < near;
    };
    approach(view.otoceniX, target.rotX);
    approach(view.otoceniZ, target.rotZ);
    approach(view.origin.x, target.kamX);
    approach(view.origin.y, target.kamY);
    ZOOM += (target.zooom - ZOOM) / 20;
    if (arrived) {
        take(target);
        PRELET = -1;
    }
    return true;
}

void CameraFlight::restart() {
    take(presets.at(0));
    PRELET = predPRELET = 0;
}

void CameraFlight::take(const CameraPreset& preset) {
    view = {preset.rotX, preset.rotZ, {preset.kamX, preset.kamY}};
    ZOOM = preset.zooom;
}

// --- Its buttons

namespace {

constexpr double smallLength = 200, smallWidth = 100;  // px of the small models' board

void drawSmallBoard(Drawing& model, const View& view) {
    model.line(3, 0x8A5F30).fill(palette::wood);
    const double z = -4;  // a board seen from its edge stays a line
    view.face(model, {{-smallLength / 2, -smallWidth / 2, z},
                      {smallLength / 2, -smallWidth / 2, z},
                      {smallLength / 2, smallWidth / 2, z},
                      {-smallLength / 2, smallWidth / 2, z}});
    model.endFill();
}

}  // namespace

void drawSmallTorsion(Drawing& model, const View& view) {
    constexpr double height = 56;  // px
    drawSmallBoard(model, view);
    for (int i = 4; i >= 0; --i) {
        const double x = -80 + 40 * i, lift = 16 * std::sin(i * stage::pi / 2);
        const Point back = view.image({x, -46, -height - lift}),
                    front = view.image({x, 46, -height + lift});
        model.line(5, palette::ink).moveTo(back).lineTo(front).noLine();
        model.fill(palette::halt).circle(back, 12).endFill();
        model.fill(palette::accent).circle(front, 12).endFill();
    }
}

void drawSmallPendulums(Drawing& model, const View& view) {
    constexpr double height = 90, ball = 12, swing = 32;  // px
    drawSmallBoard(model, view);
    const Point left = view.image({-88, 0, -height}), right = view.image({88, 0, -height});
    model.line(7, 0x6B7682).moveTo(left).lineTo(right);
    for (int i = 4; i >= 0; --i) {
        const double x = -72 + 36 * i;
        const Point top = view.image({x, 0, -height}),
                    below = view.image({x, swing * std::sin(i * stage::pi / 2), -ball});
        model.line(3, palette::ink).moveTo(top).lineTo(below).noLine();
        model.fill(palette::halt).circle(below, ball).endFill();
    }
}

namespace {

// A small machine as this view shows it.
void drawMachineSign(Drawing& art, const View& view, double size, SmallMachine draw) {
    // Seen from its end the machine looks short: it is drawn larger.
    const double k = size * (view.otoceniZ < -60 ? 0.5 : 0.34) / 100;
    Drawing model;
    draw(model, view);
    const stage::Rect box = model.bounds();
    const Point middle{box.x + box.width / 2, box.y + box.height / 2};
    art.add(model, {k, 0, 0, k, size / 2 - k * middle.x, size / 2 - k * middle.y});
}

// A solid box before its own wire frame.
void drawVisibilitySign(Drawing& art, double size) {
    const double k = size / 36;
    art.line(1.25 * k, palette::ink).rect(14 * k, 8 * k, 14 * k, 14 * k);
    art.line(1.25 * k, palette::ink).fill(palette::wood);
    art.rect(8 * k, 14 * k, 14 * k, 14 * k).endFill().noLine();
}

// Around a button while its view is the chosen one.
class ChosenFrame : public stage::Item {
public:
    ChosenFrame(double size, const CameraFlight& camera, int button)
        : follow(*this, [this, &camera, button] { visible = camera.chosenButton() == button; }) {
        art.line(2, palette::accent).roundRect(1, 1, size - 2, size - 2, 7).noLine();
        finger = stage::Finger::through;
        visible = camera.chosenButton() == button;
        follow.start();
    }

private:
    stage::EveryFrame follow;
};

}  // namespace

stage::Button& addMachineButton(stage::Item& scene, const std::string& name, Point leftTop,
                                double size, std::function<void(Drawing&)> sign) {
    auto& button = scene.add<stage::Button>(name, "", size, size);
    button.moveTo(leftTop);
    button.setLook([size, sign](Drawing& art, stage::ButtonState state) {
        stage::drawPlainButton(art, size, size, state);
        sign(art);
    });
    return button;
}

void addCameraButtons(stage::Item& scene, Point leftTop, double size, double pitch,
                      const CameraFlight& camera, std::function<void(int)> chosen,
                      std::function<void()> visibility, SmallMachine draw) {
    for (int i = 0; i <= 3; ++i) {
        const CameraPreset& preset = camera.presets.at(i);
        const View view{preset.rotX, preset.rotZ, {}};
        const auto sign = [view, size, draw](Drawing& art) {
            drawMachineSign(art, view, size, draw);
        };
        auto& button = addMachineButton(scene, "bPrelet" + std::to_string(i),
                                        leftTop + Point{i * pitch, 0}, size, sign);
        button.onTap = [chosen, i](auto&) { chosen(i); };
        button.add<ChosenFrame>("chosen", size, camera, i);
    }
    const auto sign = [size](Drawing& art) { drawVisibilitySign(art, size); };
    addMachineButton(scene, "bViditelnost", leftTop + Point{4 * pitch, 0}, size, sign).onTap =
        [visibility](auto&) { visibility(); };
}

}  // namespace kit
