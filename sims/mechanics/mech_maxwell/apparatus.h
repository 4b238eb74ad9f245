// The apparatus: a wheel on two threads between the rods of a stand.
#pragma once

#include "sims/mechanics/mech_maxwell/model.h"
#include "sims/mechanics/mech_maxwell/view.h"
#include "stage/film.h"

namespace mech_maxwell {

constexpr double provazNahore = 36;  // px: each thread's distance from the middle, at the cross-bar
// Of the threads, of the cross-bar.
constexpr stage::Colour provazBarva = 0x0066FF, hrazdaBarva = 0x999999;

class Apparatus {
public:
    Apparatus(stage::Item& scene, const Model& model, const SceneView& view)
        : scene(scene), model(model), view(view) {
        buildStand();
        buildFlywheel();
    }

    void drawStand();         // what depends on the view alone
    void udelejSetrvacnik();  // the wheel and its threads

private:
    stage::Item& scene;
    const Model& model;
    const SceneView& view;

    stage::Item& add(const char* name) { return scene.add(name); }
    void buildStand();
    void buildFlywheel();
    void drawBase();
    void drawRod(stage::Item& rod, stage::Item& rodFoot, double y);
    void drawNut(stage::Item& nut, double y);
    void drawSleeves();
    void drawCrossBar();
    void drawThread(int side, stage::Item& coil, stage::Item& thread);

public:
    // From bottom to top. One order serves every view.
    stage::Item& MCpodstava = add("MCpodstava");  // the base
    stage::Item& MCmail = add("MCmail");          // labels on its right and its front face
    stage::Item& MCwww = add("MCwww");
    stage::Item& MCvzorec = add("MCvzorec");  // the sum of energies, printed on its top
    stage::Film& MCukazovatko =
        scene.add<stage::Film>("MCukazovatko", 2, stage::Film::Draw{}, false);  // turns the view
    stage::Item& shadow = add("shadow");  // the wheel's shadow

private:
    // The left rod with its nut and its sleeve.
    stage::Item& MCmatkyR = add("MCmatkyR");              // the nut's sides,
    stage::Item& MCmatkaDL = add("MCmatkaDL");            // its top
    stage::Item& MCobdelnikPodL = add("MCobdelnikPodL");  // the rod's foot,
    stage::Item& MCtyceL = add("MCtyceL");                // the rod
    stage::Item& MCkoloDL = add("MCkoloDL");              // the sleeve's lower end,
    stage::Item& MCkonecL = add("MCkonecL");              // its flat side,
    stage::Item& MCzakryt = add("MCzakryt");              // its round one,
    stage::Item& MCkoloTL = add("MCkoloTL");              // its upper end
    // The wheel: threads, axle, disc, axle, threads.
    stage::Item& MCprovazLza = add("MCprovazLza");        // the left thread, hanging behind
    stage::Item& MCosickaL1 = add("MCosickaL1");          // the axle's outer end,
    stage::Item& MCosickaL = add("MCosickaL");            // the axle,
    stage::Item& MCsmyckaL = add("MCsmyckaL");            // the thread wound on it
    stage::Item& MCprovazL = add("MCprovazL");            // the left thread, hanging in front
    stage::Item& MCsetrvacnikL = add("MCsetrvacnikL");    // the disc's left face,
    stage::Item& MCsetrvacnikC = add("MCsetrvacnikC");    // its rim,
    stage::Item& MCsetrvacnikR2 = add("MCsetrvacnikR2");  // its right face
    stage::Item& MCprovazRza = add("MCprovazRza");        // the right thread, hanging behind
    stage::Item& MCosickaR1 = add("MCosickaR1");          // the axle's inner end,
    stage::Item& MCosickaR = add("MCosickaR");            // the axle,
    stage::Item& MCosickaR2 = add("MCosickaR2");          // its outer end,
    stage::Item& MCsmyckaR = add("MCsmyckaR");            // the thread wound on it
    stage::Item& MCprovazR = add("MCprovazR");            // the right thread, hanging in front
    // The cross-bar, then the right rod, whose parts are called as those of the left one.
    stage::Item& MChrazdaL = add("MChrazdaL");  // the bar's end
    stage::Item& MChrazdicka = add("MChrazdicka");
    stage::Item& MCmatkyL = add("MCmatkyL");
    stage::Item& MCmatkaDR = add("MCmatkaDR");
    stage::Item& MCobdelnikPodR = add("MCobdelnikPodR");
    stage::Item& MCtyceR = add("MCtyceR");
    stage::Item& MCkoloDR = add("MCkoloDR");
    stage::Item& MCkonecR = add("MCkonecR");
    stage::Item& MCkoloTR = add("MCkoloTR");

    // The pattern that shows how the disc turns, and its blur.
    stage::Item& MCbarvy = MCsetrvacnikR2.add("MCbarvy");
    stage::Item& blur = MCsetrvacnikR2.add("blur");
};

}  // namespace mech_maxwell
