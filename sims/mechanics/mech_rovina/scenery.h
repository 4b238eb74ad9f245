// The skier stays where he is; snow, snowmen and clouds move up the slope past him, 5 px a frame
// for each m/s. A snowball may push him, and a mogul ends a run that gets too fast.
#pragma once

#include <array>

#include "sims/mechanics/mech_rovina/model.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mech_rovina {

constexpr stage::SceneSize sceneSize{1200, 750};
constexpr double SIRKA = 550, VYSKA = 550;          // px: the largest slope
constexpr double CELASIRKA = 900, CELAVYSKA = 900;  // px: where the scenery moves and wraps
constexpr double MAXV = 40;                         // m/s: above it he may crash
constexpr double pxPerFrame = 5;                    // for each m/s

enum CloudsCome { fromBelow, fromLeft };  // back from outside the scene

class Scenery {
public:
    Scenery(stage::Item& background, stage::Item& onSlope, stage::Item& foreground, const Model&);

    void arrange(stage::Point middle, CloudsCome);
    void show(bool);                                // clouds and snowmen
    void move(double step, stage::Point lowerEnd);  // px a frame; the slope's lower end
    void moveClouds(double step);
    stage::Point upSlope(double px) const;  // a step up the slope

    void throwBall(stage::Point from);
    bool ballArrives(double step, double skierX);  // one frame of its approach
    void scatterBall();
    void flattenMogul();  // by a frame; hidden once it is flat

    bool MRAKY = true;               // clouds and snowmen are shown
    unsigned SNEHULAK = 1;           // the number of the current snowman
    stage::Item &MCkoule, &MCmulda;  // the snowball, the mogul
    stage::Item& MCsnih1;            // a strip of snow, which the next one follows

private:
    void placeCloud(int i, bool isRandom);
    void placeSnowman(stage::Point place, double mostGrowth);  // the next one, of random size
    double wayInSight() const;  // px that the snowman has come from the screen's left or lower edge
    void resize(stage::Item&, double byHeight, double byWidth) const;
    // The screen's upper left corner: it may show more than the scene.
    stage::Point screenCorner() const { return MCsnih1.parent()->fromScreen({}); }

    const Model& model;
    stage::Item &MCsnih2, &hollows;  // the next strip; hollows in the snow
    std::array<stage::Item*, 3> clouds;
    stage::Item& MCsnehulak;             // the snowman
    stage::Text& poradi;                 // his number
    std::array<stage::Item*, 2> passed;  // those before him, whom a large screen still shows
    stage::Point snowStart;
    double hollowOffset = 0;      // px: the snow's hollows go on while its strips come back
    CloudsCome KDO = fromLeft;    // where the clouds come back
    unsigned KOLIK_SNEHULAK = 0;  // times that the snow came back since the last snowman
};

}  // namespace mech_rovina
