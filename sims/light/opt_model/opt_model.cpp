// Why a small opening into a hollow body is black: a ray that enters seldom finds its way out.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/opt_model/cavity.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace opt_model {
namespace {

namespace palette = stage::palette;

enum Screen { ball = 2, wedge };
constexpr double benchY = 304;                 // px: the far edge of the bench
constexpr double footY = 334;                  // px: here the bodies stand on it
constexpr stage::Point backwards{-56, -34};    // px: from the cut to what lies behind it
constexpr stage::Colour enamel = 0xE9EEF2;     // white outside...
constexpr stage::Colour soot = 0x2A323A;       // ... and black with soot inside
constexpr stage::Colour deepBlack = 0x0B0E12;  // where no light comes

// Grey enough for the ray to be seen, and pale enough for the bodies to be black.
void drawBackground(stage::Module& scene) {
    kit::darkRoom(scene, benchY);
    const stage::Gradient wall{.stops = {{0, 0x73859A}, {1, 0x4B5A6B}},
                               .box = {0, 0, sceneSize.width, benchY},
                               .turn = 90};
    scene.backdrop.fill(wall)
        .rect(-kit::beyond, -kit::beyond, sceneSize.width + 2 * kit::beyond, benchY + kit::beyond)
        .endFill();
}

// The opening as it is seen from outside: the half of it that the cut has left.
void drawOpening(stage::Drawing& art, double x, double half, stage::Point behind) {
    constexpr double openingDepth = 0.32;  // of what lies behind the cut
    std::vector<stage::Point> edge;
    for (int angle = -90; angle <= 90; angle += 6) {
        const double a = stage::radians(angle);
        edge.push_back(stage::Point{x, half * std::sin(a)} + behind * (openingDepth * std::cos(a)));
    }
    art.fill(0).polygon(edge).endFill();
    art.line(1.25, 0x97A4AF).polyline(edge).noLine();
}

// A ball, cut open.
stage::Drawing drawBall() {
    constexpr double r = RoundCavity::polomer, R = r + RoundCavity::tloustka;
    const double angle = stage::degrees(std::asin(RoundCavity::opening / r));
    // Half a ball bulges back farther than a box of the same depth: so its white outside is seen.
    const stage::Point behind{1.7 * backwards.x, 1.2 * backwards.y}, middle = behind * 0.5;
    stage::Drawing art;
    const stage::Gradient white{.kind = stage::Gradient::radial,
                                .stops = {{0.7, 0xFFFFFF}, {1, 0xB9C4CE}},
                                .box = {middle.x - R, middle.y - R, 2 * R, 2 * R}};
    kit::shadow(art, {middle.x, R}, R);
    art.fill(white).circle(middle, R).endFill();
    drawOpening(art, 2 - R, RoundCavity::opening, behind);  // up to under the wall
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, deepBlack}, {0.6, deepBlack}, {1, soot}},
                             .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r + 1).endFill();
    art.line({.width = RoundCavity::tloustka, .colour = 0x000000, .cap = stage::Cap::flat})
        .arc(0, 0, (r + R) / 2, 180 + angle, 540 - angle);
    constexpr double rim = RoundCavity::opening + 2.5;  // px: the wall's edges are cut askew
    art.noLine().fill(0).rect(1.5 - R, -rim, R - r, 2 * rim).endFill();
    art.line(3, enamel).arc(0, 0, R, 180 + angle, 540 - angle);
    art.line(1.25, 0x5F6B76).arc(0, 0, r, 180 + angle, 540 - angle).noLine();
    return art;
}

// A box, cut open.
stage::Drawing drawBox(const WedgeCavity& wedge) {
    constexpr double x = WedgeCavity::slotX, h = 200;  // px: its left side, half its height
    const std::vector<stage::Point> cavity{wedge.MCbod1,
                                           wedge.MCbod11,
                                           {0, 0},
                                           {wedge.MCbod11.x, -wedge.MCbod11.y},
                                           {wedge.MCbod1.x, -wedge.MCbod1.y}};
    stage::Drawing art;
    kit::shadow(art, {x / 2 + backwards.x / 2, h}, -x - backwards.x);
    art.fill(soot).polygon(cavity).endFill();
    std::vector<stage::Point> behind = cavity;
    for (stage::Point& point : behind) point = point + backwards;
    art.fill(0x1E2730).polygon(behind).endFill();  // told from the black block
    for (double s : {1.0, -1.0}) {
        art.line(1, 0)
            .fill(0)
            .polygon({{x, -h * s},
                      {0, -h * s},
                      {0, 0},
                      {wedge.MCbod11.x, wedge.MCbod11.y * s},
                      {wedge.MCbod1.x, wedge.MCbod1.y * s}})
            .endFill();
    }
    // What lies behind the cut: its left side with the opening, and its top.
    const stage::Point upperLeft{x, -h}, lowerLeft{x, h}, upperRight{0, -h};
    art.line(1, 0xB4C0CA);
    art.fill(0x8E9BA8)
        .polygon({upperLeft, lowerLeft, lowerLeft + backwards, upperLeft + backwards})
        .endFill();
    art.fill(0xFAFCFD)
        .polygon({upperLeft, upperRight, upperRight + backwards, upperLeft + backwards})
        .endFill();
    drawOpening(art, x, -wedge.MCbod1.y, backwards);
    art.line(3, enamel).polyline(
        {wedge.MCbod1, upperLeft, upperRight, {0, h}, lowerLeft, {x, -wedge.MCbod1.y}});
    art.line(1.25, 0x5F6B76).polyline(cavity).noLine();
    return art;
}

// An eye before the opening: in the white wall black is all that it sees there.
void drawView(stage::Drawing& art) {
    constexpr stage::Rect r{380, 341, 234, 54};  // px
    constexpr stage::Point opening{440, 368}, eye{576, 368};
    constexpr double corner = 10, wall = 496;    // px: the wall bulges there
    constexpr double half = 18, eyeRadius = 21;  // px
    art.line(2, enamel).fill(0x8598AB).roundRect(r.x, r.y, r.width, r.height, corner).endFill();
    art.noLine().fill(stage::Gradient{.kind = stage::Gradient::radial,
                                      .stops = {{0, 0xFFFFFF}, {0.5, 0xF6F9FB}, {1, 0xB9C4CE}},
                                      .box = {opening.x - 95, opening.y - 75, 170, 130}});
    art.moveTo(r.x + corner, r.y).lineTo(wall, r.y);
    art.curveTo(wall + 14, eye.y, wall, r.bottom()).lineTo(r.x + corner, r.bottom());
    art.curveTo(r.x, r.bottom(), r.x, r.bottom() - corner).lineTo(r.x, r.y + corner);
    art.curveTo(r.x, r.y, r.x + corner, r.y).endFill();
    const double pupilX = eye.x + kit::eyeLensX * eyeRadius;
    art.fill(0, 0.3);
    art.polygon({{opening.x, opening.y - half},
                 {pupilX, eye.y - 4},
                 {pupilX, eye.y + 4},
                 {opening.x, opening.y + half}});
    art.endFill();
    art.fill(0).circle(opening, half).endFill();
    stage::Drawing drawing;
    kit::wholeEye(drawing, eyeRadius, 0.4, eyeRadius / 2);
    art.add(drawing, stage::at(eye));
}

class BlackBodyModel : public stage::Module {
public:
    BlackBodyModel() : Module(sceneSize, wedge) {
        drawBackground(*this);
        drawView(art);
        // There are but two screens.
        MCnext.onTap = MCprevious.onTap = [this](auto&) {
            goTo(frame() == ball ? wedge : ball);
            stage::Stage::now().skipSecondClick();  // it would lead back
        };
        rule(1, [this] { goTo(stage::random() > 0.5 ? ball : wedge); });
        rule(ball, [this] {
            show("MCcerneTeleso", std::make_unique<RoundCavity>(), drawBall(), {462, 180}, 0.78);
        });
        rule(wedge, [this] {
            auto cavity = std::make_unique<WedgeCavity>();
            stage::Drawing picture = drawBox(*cavity);
            show("MCteleso2", std::move(cavity), std::move(picture), {614, 184}, 0.75);
        });
        tlacitko.onTap = [this](auto&) {
            body->tlacitkoKlik();
            tlacitko.goTo(body->runs() ? 1 : 2);
        };
    }

private:
    void show(const char* name, std::unique_ptr<Cavity> cavity, stage::Drawing picture,
              stage::Point place, double scale) {
        if (body) body->leave();
        auto next = std::make_unique<Body>(std::move(cavity), std::move(picture),
                                           (footY - place.y) / scale);
        body = static_cast<Body*>(&putAt(0, std::move(next), name));
        body->moveTo(place);
        body->setScale(scale);
        tlacitko.goTo(1);
    }

    Body* body = nullptr;
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 14, 346);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 68, 349);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 120, 349);
};

}  // namespace

const stage::Registration here = stage::simulation<BlackBodyModel>("opt_model");

}  // namespace opt_model
