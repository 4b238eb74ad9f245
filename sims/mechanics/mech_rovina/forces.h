// The forces as arrows on the skier, and in a bar below the slope that lays those along it end to
// end: what drives him in its first row, what brakes him and what is left in its second one.
#pragma once

#include "sims/mechanics/mech_rovina/arrows.h"
#include "sims/mechanics/mech_rovina/model.h"

namespace mech_rovina {

class Forces {
public:
    Forces(stage::Item& scene, const Model&);

    void placeBar(double top);
    void setWeight(double px) { MCfg.setLength(px); }  // all arrows on the skier are to its scale
    void placeAt(stage::Point skier);
    void reset();  // no drag yet
    void draw();   // all but the drag, after a setting
    void drawDrag(double skierHeight);
    void drawNetForce(const std::string& value);

private:
    void drawLabels();
    void drawBar();
    stage::Point intoSlope() const;
    bool hasDrag() const { return model.AERO && !model.isHeld(); }

    stage::Item& scene;
    const Model& model;
    stage::Point skier;

    stage::Item& MCpodkladrovny = scene.add("MCpodkladrovny");  // under the drag in the bar
    // In the bar.
    Arrow &MCf1rovny = scene.add<Arrow>("MCf1rovny", colours::F1, 12.0),
          &MCfrovny = scene.add<Arrow>("MCfrovny", colours::F, 12.0),
          &MCfarovny = scene.add<Arrow>("MCfarovny", colours::FA, 12.0),
          &MCftrovny = scene.add<Arrow>("MCftrovny", colours::FT, 12.0);

    // On the skier. On a gentle slope they reach down over the bar. The weight is broader: on level
    // and on upright snow another one lies on it.
    stage::Item& MCvektory = scene.add("MCvektory");
    Arrow &MCfg = MCvektory.add<Arrow>("MCfg", colours::G, 14.0),
          &MCf1 = MCvektory.add<Arrow>("MCf1", colours::F1, 10.0),
          &MCf2 = MCvektory.add<Arrow>("MCf2", colours::FN, 10.0),
          &MCft = MCvektory.add<Arrow>("MCft", colours::FT, 10.0);
    stage::Item &MCpopisG = MCvektory.add("MCpopisG"), &MCpopisF1 = MCvektory.add("MCpopisF1"),
                &MCpopisFN = MCvektory.add("MCpopisFN"), &MCpopisFT = MCvektory.add("MCpopisFT");
    stage::Item& MCvektor = MCvektory.add("MCvektor");  // moves them all
    static constexpr double behindBack = 26;            // px: the drag is drawn behind his back
    Arrow& MCfa = scene.add<Arrow>("MCfa", colours::FA, 8.0, behindBack);
    stage::Item& MCpopisFA = scene.add("MCpopisFA");
    // The bar's labels lie above all arrows, so that they stay readable.
    BarLabel &MCpopisF1rovny = scene.add<BarLabel>("MCpopisF1rovny", colours::F1, "1"),
             &MCpopisFrovny = scene.add<BarLabel>("MCpopisFrovny", colours::F, ""),
             &MCpopisFArovny = scene.add<BarLabel>("MCpopisFArovny", colours::FA, "a"),
             &MCpopisFTrovny = scene.add<BarLabel>("MCpopisFTrovny", colours::FT, "t");
};

}  // namespace mech_rovina
