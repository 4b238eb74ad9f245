// The truck with its spring balance, and what it draws on.
#pragma once

#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_prace/model.h"
#include "stage/controls/text_input.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mech_prace {

constexpr stage::SceneSize sceneSize{1120, 640, 24};
constexpr kit::Sizes sizes{sceneSize};
constexpr double roadY = 566;    // px: and of the truck's origin
constexpr double cordY = -68;    // px from the road: the cord under the lower reel
constexpr double fistsY = -108;  // and where the hands hold it

constexpr stage::Colour frictionColour = 0x8A5A2B;
constexpr stage::Colour workColour = 0x0000FF;  // also of the strips that show it

// The balance's spring stands in a glass casing, which the cord lifts: by 100 px at Fmax.
class SpringBalance : public stage::Item {
public:
    SpringBalance();
    void extend(double px);
    void setRange(double Fmax);  // N: at the scale's end
    double casingTop() const { return MCobal.y; }

private:
    stage::Item& spring = add("spring");
    stage::Item& MCobal = add("MCobal");  // the casing
    std::array<stage::Text*, 10> s;       // s1 to s10: the scale's numbers
};

// The log. A step takes four lines, the last of them empty.
class Log : public stage::TextArea {
public:
    using TextArea::TextArea;
    void showLast(int stepCount) {  // the last three
        pane.setScrollPosition(field.height() * (stepCount - 3) * 4 / (stepCount * 4 + 1));
    }
};

class Truck : public stage::Item {
public:
    Truck();
    void load(double kg);
    void roll(double to);         // x in px
    void turnReels(double px);    // the cord has run over the reels
    void drawCord(double handX);  // from the casing over both reels into the hand

    stage::Item& MCzavazi = add("MCzavazi");  // the load
    SpringBalance& MCsilomer = add<SpringBalance>("MCsilomer");
    stage::Item& MChranol = add("MChranol");  // what rubs on the road
    // The wheels, the cord and its reels.
    stage::Item &MCkolo3 = add("MCkolo3"), &MCkolo4 = add("MCkolo4"), &MCkolo5 = add("MCkolo5");
    stage::Item& cord = add("cord");
    stage::Item &MCcivka1 = add("MCcivka1"), &MCcivka2 = add("MCcivka2");
};

void drawGraph(stage::Drawing&);
void drawFrictionLine(stage::Drawing&);
void drawRuler(stage::Drawing&);
void drawTrack(stage::Drawing&);
void drawThumb(stage::Drawing&);
void drawPuller(stage::Drawing&, double degrees);  // how far the man leans back
// Until the log has its first step: the work in one is the area under the force.
void drawLaw(stage::Drawing&);
// A step's strip under the force line, and its number at the line.
void drawStep(stage::Item& layer, const Measurement::Step&);

}  // namespace mech_prace
