// A converging lens, and an exercise: how to construct the image from any two of the three
// principal rays.
#include "common/arrow.h"
#include "common/run_buttons.h"
#include "sims/light/common/lens.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace opt_spojka {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The exercise.
constexpr double ohniskoOdv = 70;                                // px: the focal length
constexpr double a1Odv = 4 * ohniskoOdv;                         // px: the object's distance
constexpr double objectHeight = 152.1;                           // px
constexpr double a2Odv = kit::imageDistance(a1Odv, ohniskoOdv);  // px: the image's distance
constexpr double ZOdv = -a2Odv / a1Odv;                          // the magnification
constexpr double osaX = 320, osaY = kit::RayDiagram::osaY;
// px: the button to the exercise and back. No image comes here: behind the lens a real one hangs
// below the axis.
constexpr Point arrowPlace{564, 157};
// The set-up, the diagram, and the exercise's pages: the task and three solutions.
enum Frame { nastaveni = 1, spojka, reseni, reseni1, reseni2, reseni3, frameCount = reseni3 };

class ConvergingLens : public stage::Module {
public:
    ConvergingLens();

private:
    void addExercise();
    void drawSolution(stage::Drawing&, int frame);

    kit::Lens lens{*this, {.converges = true, .margin = 5}};
};

ConvergingLens::ConvergingLens() : Module(kit::RayDiagram::sceneSize, frameCount) {
    kit::addArrowButton(*this, "MCnext", true, arrowPlace.x, arrowPlace.y).onTap = [this](auto&) {
        lens.diagram.leave();
        goTo("reseni");
        stage::Stage::now().skipSecondClick();  // the way back lies where this button was
    };
    lens.diagram.raisePanel();
    lens.diagram.belongTo(spojka);
    addExercise();
    label(spojka, "spojka");
    label(reseni, "reseni");
    label(reseni1, "reseni1");
    label(reseni2, "reseni2");
    label(reseni3, "reseni3");
    rule(nastaveni, [this] { goTo("spojka"); });
    rule(spojka, [this] { lens.diagram.enter(); });
}

void ConvergingLens::addExercise() {
    constexpr int pageCount = 4;
    constexpr const char *buttonNames[pageCount] = {"Breseni", "Breseni1", "Breseni2", "Breseni3"},
                         *numbers[pageCount] = {"?", "1", "2", "3"};
    std::array<Item*, pageCount> pages;
    for (int i = 0; i < pageCount; ++i) {
        pages[i] = &add("page" + std::to_string(reseni + i));
        drawSolution(pages[i]->art, reseni + i);
        hold(*pages[i], reseni + i, reseni + i);
    }
    auto& back = kit::addArrowButton(*this, "MCzpet", false, arrowPlace.x, arrowPlace.y);
    back.onTap = [this](auto&) {
        goTo("spojka");
        stage::Stage::now().skipSecondClick();  // it would lead here again
    };
    hold(back, reseni, reseni3);
    for (int i = 0; i < pageCount; ++i)
        kit::addPageNumber(*this, *pages[i], buttonNames[i], numbers[i], reseni + i, reseni,
                           reseni3);
}

// The task, or two rays that meet in the image's tip.
void ConvergingLens::drawSolution(stage::Drawing& d, int frame) {
    const Point T{osaX - a1Odv, osaY - objectHeight}, O{osaX, osaY},
        I{osaX + a2Odv, osaY - ZOdv * objectHeight};
    const auto drawFigure = [&d](double x, double scale) {
        stage::Drawing object;
        kit::drawObject(object, 1);
        d.add(object, {scale, 0, 0, scale, x, osaY});
    };
    for (const auto& [x, letters] :
         {std::pair{-2 * ohniskoOdv, "2F"}, std::pair{-ohniskoOdv, "F"},
          std::pair{ohniskoOdv, "F'"}, std::pair{2 * ohniskoOdv, "2F'"}}) {
        const double offset = x > ohniskoOdv ? 4 : -4 - stage::formulaWidth(letters, 15);
        d.fill(palette::ink).circle(osaX + x, osaY, 3).endFill();
        d.add(stage::formula(letters, 15, palette::ink), stage::at(osaX + x + offset, osaY + 3));
    }
    drawFigure(T.x, objectHeight / kit::puvH);
    if (frame == reseni) {
        d.line(1.5, palette::softInk)
            .roundRect(I.x - 22, osaY + 30, 44, 58, 8)
            .noLine()
            .add(stage::outlines("?", {.size = 44, .colour = palette::accent, .bold = true}),
                 stage::at(I.x - 13, osaY + 32));
        return;
    }
    drawFigure(I.x, ZOdv * objectHeight / kit::puvH);
    const auto drawRay = [&](Point bend, stage::Colour colour) {
        d.line(2, colour)
            .polyline({T, bend, kit::beyondEdge(bend, kit::toEdge(bend, I - bend))})
            .noLine();
        const Point middle = (T + bend) * 0.5;
        stage::Drawing arrow;
        kit::arrowHead(arrow, colour, stage::degrees(std::atan2(bend.y - T.y, bend.x - T.x)), 14);
        d.add(arrow, stage::at(middle));
    };
    const auto& [throughMiddle, parallel, throughFocus, toVertex] = kit::principalRays;
    if (frame != reseni3) drawRay(O, throughMiddle.colour);
    if (frame != reseni2) drawRay({osaX, T.y}, parallel.colour);
    if (frame != reseni1) drawRay({osaX, I.y}, throughFocus.colour);
    d.fill(palette::ink).circle(I, 4).endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<ConvergingLens>("opt_spojka");

}  // namespace opt_spojka
