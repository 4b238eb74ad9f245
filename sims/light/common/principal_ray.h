// A principal ray of an optical diagram. At first an arrow draws it, then runs along it again and
// again. A button starts the ray, halts it and offers to delete it.
#pragma once

#include <array>
#include <vector>

#include "stage/film.h"
#include "stage/time.h"

namespace kit {

struct RayPath {
    std::vector<stage::Point> points;  // where it enters the scene, is bent and leaves
    std::vector<stage::Point> dashes;  // its dashed continuation, two points or none
    // Two points or none: a thin line that explains the bend. It is a mirror's normal, or leads on
    // to the focus that the ray was aimed at.
    std::vector<stage::Point> guide;
    bool halts = true;         // halts at its end while the user sends a ray of his own
    bool guideAtBend = false;  // the guide is seen as soon as the ray is bent, not only at its end
};

struct RayDetails {
    const char* number;  // of its layers
    const char* button;  // its name
    const char* arrow;   // its name
    stage::Colour colour;
};
// Through the middle, parallel to the axis, through the focus; a mirror's fourth one to its vertex.
constexpr std::array<RayDetails, 4> principalRays{{{"1", "bZeleny", "MCsipkaZ", 0x009900},
                                                   {"2", "bCerveny", "MCsipkaC", 0xFF0000},
                                                   {"3", "bFialovy", "MCsipkaF", 0xFF00FF},
                                                   {"4", "bSedy", "MCsipkaS", 0x8E99A5}}};

class PrincipalRay {
public:
    enum Look { off = 1, running, deletable, halted };  // what the button shows

    // `preview`: all rays, pale; it goes soon after one of them has set out. `zastavPaprsky`: they
    // halt at their ends.
    PrincipalRay(stage::Item& scene, const RayDetails&, stage::Item& preview,
                 const bool& zastavPaprsky);
    void placeButton(double x, double y);

    void raiseButtons(stage::Item& scene);  // its buttons above all else

    void start();             // from the start of its way
    void clear();             // with all that it has drawn
    void switchOff();         // its button too
    void setLook(Look look);  // of the ray's two buttons

    RayPath path;
    stage::Film& button;

private:
    void tick();
    void growDashes(double travelled);
    void drawGuide();

    const stage::Colour colour;
    stage::Item &solid, &dashed, &arrow, &deleteButton, &preview;
    const bool& zastavPaprsky;
    double cas = 0;                   // s, on the present leg of the way
    std::size_t leg = 0;              // its number
    bool legBegins = true;            // the arrow turns to a new leg
    bool draws = true;                // the first time round
    stage::EveryFrame kresliPaprsek;  // draws it
};

constexpr double srafa = 6;  // px: the length of a dash, and of a gap
// Dashes from one point to another, the first one at the start.
void drawDashes(stage::Drawing&, stage::Point from, stage::Point to);

}  // namespace kit
