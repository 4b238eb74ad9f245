// A concave mirror, whose vertex can be moved along the axis, and the three kinds of image that it
// forms.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/circles.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/light/common/line.h"
#include "sims/light/common/mirror.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace opt_dute {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double osaY = kit::RayDiagram::osaY;
constexpr double handleX = 2 * kit::RayDiagram::handleSize;  // px from the vertex to its handle
// While the texts are read; the set-up; the diagram (spojka); the three solutions (reseni).
enum Frame { waiting = 1, s0, spojka, reseni1, reseni2, reseni3, frameCount = reseni3 };

class ConcaveMirror : public stage::Module {
public:
    ConcaveMirror();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addSolutions();

    kit::LanguageRoute language{*this, {"parabola", "paraxial_approximation", "error"}, "s0"};
    kit::Mirror mirror{
        *this, {.converges = true, .reflects = true, .ohnisko = 122, .a1 = 306, .height = 31.1}};
    kit::RayDiagram& diagram = mirror.diagram;
    Item& MCukazovatkoZ = add("MCukazovatkoZ");  // moves the mirror
};

ConcaveMirror::ConcaveMirror() : Module(kit::RayDiagram::sceneSize, frameCount) {
    MCukazovatkoZ.moveTo(diagram.vertex().x + handleX, osaY);
    kit::handle(MCukazovatkoZ.art, kit::Ways::aside);
    // The image may stand on these handles: they lie below it, just above mirror and parabola.
    for (Item* handle : {&diagram.MCukazovatkoH, &MCukazovatkoZ}) setIndex(*handle, 2);
    MCukazovatkoZ.handCursor = true;
    constexpr double rightmost = kit::RayDiagram::maxX - kit::RayDiagram::handleSize / 2;  // px
    const stage::Rect way{MCukazovatkoZ.x, osaY, rightmost - MCukazovatkoZ.x, 0};
    MCukazovatkoZ.onPress = [this, way](auto&) { MCukazovatkoZ.startDrag(way); };
    MCukazovatkoZ.onMove = [this](auto&) {
        if (MCukazovatkoZ.isDragged()) diagram.moveVertex(MCukazovatkoZ.x - handleX);
    };
    MCukazovatkoZ.onRelease = [this](auto&) { MCukazovatkoZ.stopDrag(); };
    kit::addArrowButton(*this, "MCnext", true, 590, 222).onTap = [this](auto&) {
        diagram.leave();
        goTo("reseni1");
    };
    diagram.belongTo(spojka);
    addSolutions();

    label(s0, "s0");
    label(spojka, "spojka");
    label(reseni1, "reseni1");
    label(reseni2, "reseni2");
    label(reseni3, "reseni3");
    rule(s0, [this] {
        mirror.setTexts(language["parabola"], language["paraxial_approximation"],
                        language["error"]);
        goTo("spojka");
    });
    rule(spojka, [this] { diagram.enter(); });
}

// The object beyond C, between C and F, and before F, with the two rays that construct the image.
void ConcaveMirror::addSolutions() {
    constexpr double V = 430, f = 110, R = 2 * f;  // px
    const Point C{V - R, osaY}, F{V - f, osaY};
    constexpr std::array<double, 3> distances{320, 165, 62};
    constexpr std::array<double, 3> heights{56, 40, 28};  // px: the rays stay near the axis
    for (std::size_t i = 0; i < distances.size(); ++i) {
        const int frame = reseni1 + int(i);
        Item& page = add("page" + std::to_string(i + 1));
        hold(page, frame, frame);
        stage::Drawing& d = page.art;
        kit::drawShadow(d, C, R + kit::glassDepth, true);
        kit::drawMirror(d, C, R, true);
        // V stands on the glass.
        for (const auto& [x, letter, offset] :
             {std::tuple{C.x, "C", -5}, std::tuple{F.x, "F", -5}, std::tuple{V, "V", 5}})
            d.fill(palette::ink)
                .circle(x, osaY, 3)
                .endFill()
                .add(stage::formula(letter, 16, palette::ink), stage::at(x + offset, osaY + 3));
        const double height = heights[i];
        const Point T{V - distances[i], osaY - height};
        const auto onMirror = [&](Point direction) {
            return kit::najdiPrusecik(C, R, T, kit::rightwards(direction), false);
        };
        // Parallel to the axis, then through F; through F, then parallel to the axis. The image
        // stands where the two meet.
        const Point parallel = onMirror({1, 0}), throughF = onMirror(F - T),
                    I = kit::Line::through(parallel, F).atY(throughF.y);
        const double imageHeight = osaY - I.y;  // px: below 0 it is upside down
        for (const auto& [x, scale, alpha] :
             {std::tuple{T.x, height / kit::puvH, 1.0},
              std::tuple{I.x, imageHeight / kit::puvH, imageHeight > 0 ? 0.5 : 1.0}}) {
            Item& figure = page.add(alpha < 1 ? "virtual" : "figure");
            kit::drawObject(figure.art, 1);
            figure.moveTo(x, osaY);
            figure.setScale(scale);
            figure.alpha = alpha;
        }
        for (const auto& [P, colour] :
             {std::pair{parallel, 0xFF0000u}, std::pair{throughF, 0xFF00FFu}}) {
            const Point onwards = I.x < P.x ? I - P : P - I;
            d.line(2, colour).polyline({T, P, kit::beyondEdge(P, kit::toEdge(P, onwards))});
            if (imageHeight > 0) kit::drawDashes(d, P, I);
            d.noLine();
            stage::Drawing arrow;
            kit::arrowHead(arrow, colour, stage::degrees(std::atan2(P.y - T.y, P.x - T.x)), 14);
            const Point middle = (T + P) * 0.5;
            d.add(arrow, stage::at(middle));
        }
        d.fill(palette::ink).circle(I, 4).endFill();

        const std::string number = std::to_string(i + 1);
        kit::addPageNumber(*this, page, "Breseni" + number, number, frame, reseni1, reseni3);
    }
    auto& back = kit::addArrowButton(*this, "MCzpet", false, 590, 354);
    back.onTap = [this](auto&) {
        goTo("spojka");
        stage::Stage::now().skipSecondClick();  // what wipes off the rays comes up there
    };
    hold(back, reseni1, reseni3);
}

}  // namespace

const stage::Registration here = stage::simulation<ConcaveMirror>("opt_dute");

}  // namespace opt_dute
