// The Earth's field of gravity from far away: everywhere it points to the Earth's middle, and it
// grows weaker with the square of the distance.
#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/field_arrow.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_centralni_pole {
namespace {

using stage::Point;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point middle{320, 200};     // px: the Earth's middle
constexpr int polomer = 90;           // px: the Earth's radius
constexpr double earthRadius = 6371;  // km
// The gravitational constant in m^3 / (kg s^2), the Earth's mass in kg.
constexpr double kappa = 6.67e-11, M = 5.98e24;

constexpr stage::Rect readoutsBox{12, 12, 176, 62};  // the card with the readouts

// g = kappa M / r^2 at a height in km: m/s^2, to hundredths.
double fieldStrength(double h) {
    const double r = 1000 * (earthRadius + h);
    return stage::rounded(kappa * M / (r * r), 2);
}

class CentralField : public stage::Module {
public:
    CentralField();

private:
    void kresleni(bool leavesArrow);  // the arrow at the handle's place

    stage::Item& earth = kit::addGlobe(*this, "earth", polomer);
    kit::FieldArrow arrow{*this};
    stage::Item& MCkolecko = add("MCkolecko");  // the point
    stage::Item& card = add("card");            // above the arrows that are left behind
    stage::Text& texth = kit::addValue(*this, "texth", "h", "[km]", 24, 18, {.symbolWidth = 34});
    stage::Text& textK = kit::addValue(*this, "textK", "g", "[m/s^2]", 24, 44, {.symbolWidth = 34});
    // The handle: what the finger takes, and what is seen.
    stage::Item &MCovladac = add("MCovladac"), &grip = MCovladac.add("grip");
};

CentralField::CentralField() : Module(sceneSize) {
    kit::starrySky(*this);
    kit::airGlow(backdrop, middle, polomer);
    earth.moveTo(middle);
    kit::drawFarGlobe(earth, {.radius = polomer, .otocenoX = 70, .otocenoZ = 60});
    kit::solidCard(card.art, readoutsBox, sizes.corner);

    MCkolecko.art.line(2, stage::palette::accent).fill(stage::palette::card).circle(0, 0, 4);
    MCkolecko.art.endFill();
    MCkolecko.finger = stage::Finger::through;
    MCovladac.art.fill(0, 0).circle(0, 0, 20).endFill();  // the point itself can be taken too
    kit::handle(grip.art, kit::Ways::everywhere);
    arrow.addButton();
    MCovladac.moveTo(410, 130);
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(stage::Rect{0, 0, sceneSize.width, sceneSize.height});
        kresleni(true);
    };
    MCovladac.onMove = [this](auto&) { kresleni(false); };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        MCovladac.moveTo(MCkolecko.place());  // out of the Earth
    };
    kresleni(false);
}

// While the handle is deep in the Earth, arrow and readouts stay as they were.
void CentralField::kresleni(bool leavesArrow) {
    constexpr double tolerance = 10;  // px: so far below the ground still counts as on it
    Point fromMiddle = MCovladac.place() - middle;
    double d = distance({}, fromMiddle);
    if (d < polomer - tolerance) return;
    if (d < polomer) {
        fromMiddle = fromMiddle * (polomer / d);
        d = polomer;
    }
    const Point direction = fromMiddle * (1 / d);
    const double angle = stage::degrees(std::atan2(direction.y, direction.x));
    const Point at = middle + fromMiddle;
    MCkolecko.moveTo(at);
    const Point besideArrow = at + Point{-direction.y, direction.x} * 24;
    grip.moveTo(arrow.freePlace(besideArrow, readoutsBox) - at);

    const double h = stage::rounded(earthRadius * (d / polomer - 1));
    texth.setText(kit::tisice(h));
    textK.setText(kit::desetinyG(fieldStrength(h)));

    const double length = arrow.length * polomer * polomer / (d * d);
    arrow.MCcara.moveTo(at);
    arrow.setLength(length);
    MCkolecko.setScale(arrow.MCsipka.scaleX);  // so that it never hides the arrow
    arrow.MCcara.rotation = stage::rounded(angle) + 90;
    arrow.MCsipka.moveTo(at - direction * length);
    arrow.MCsipka.rotation = stage::rounded(angle) + 90;
    if (leavesArrow) arrow.leave();
}

}  // namespace

const stage::Registration here = stage::simulation<CentralField>("gp_centralni_pole");

}  // namespace gp_centralni_pole
