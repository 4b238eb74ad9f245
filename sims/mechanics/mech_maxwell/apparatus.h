// The apparatus: a wheel on two threads between the rods of a stand.
#pragma once

#include "sims/mechanics/mech_maxwell/model.h"
#include "sims/mechanics/mech_maxwell/view.h"
#include "stage/film.h"

namespace mech_maxwell {

constexpr double provazNahore = 36;  // px: each thread's distance from the middle, at the cross-bar
// The colours of the threads (provaz) and of the cross-bar (hrazda).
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

    // From bottom to top: a rod of the stand with its nut and its sleeve, and half of the axle with
    // its thread. Some of it is seen on one side alone.
    struct Rod {
        int side;  // -1 left, 1 right
        stage::Item &nut, &nutTop, &foot, &shaft, &sleeveBottom, *flatSide, &roundSide, &sleeveTop;
    };
    struct Half {
        int side;
        stage::Item &threadBehind, &leftEnd, &axle, *rightEnd, &coil, &threadInFront;
    };
    void drawBase();
    void drawRod(const Rod&);
    void drawNut(const Rod&);
    void drawSleeves();
    void drawCrossBar();
    void drawHalf(const Half&, Point3 centre);  // the wheel's centre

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
    Rod leftRod{.side = -1,
                .nut = add("MCmatkyR"),  // its name and that of the right one are swapped
                .nutTop = add("MCmatkaDL"),
                .foot = add("MCobdelnikPodL"),
                .shaft = add("MCtyceL"),
                .sleeveBottom = add("MCkoloDL"),
                .flatSide = &add("MCkonecL"),
                .roundSide = add("MCzakryt"),
                .sleeveTop = add("MCkoloTL")};
    Half leftHalf{.side = -1,
                  .threadBehind = add("MCprovazLza"),
                  .leftEnd = add("MCosickaL1"),
                  .axle = add("MCosickaL"),
                  .coil = add("MCsmyckaL"),
                  .threadInFront = add("MCprovazL")};
    stage::Item& MCsetrvacnikL = add("MCsetrvacnikL");    // the disc's left face,
    stage::Item& MCsetrvacnikC = add("MCsetrvacnikC");    // its rim,
    stage::Item& MCsetrvacnikR2 = add("MCsetrvacnikR2");  // its right face
    Half rightHalf{.side = 1,
                   .threadBehind = add("MCprovazRza"),
                   .leftEnd = add("MCosickaR1"),
                   .axle = add("MCosickaR"),
                   .rightEnd = &add("MCosickaR2"),
                   .coil = add("MCsmyckaR"),
                   .threadInFront = add("MCprovazR")};
    stage::Item& MChrazdaL = add("MChrazdaL");      // the cross-bar's end
    stage::Item& MChrazdicka = add("MChrazdicka");  // and the bar itself
    Rod rightRod{.side = 1,
                 .nut = add("MCmatkyL"),
                 .nutTop = add("MCmatkaDR"),
                 .foot = add("MCobdelnikPodR"),
                 .shaft = add("MCtyceR"),
                 .sleeveBottom = add("MCkoloDR"),
                 .roundSide = add("MCkonecR"),
                 .sleeveTop = add("MCkoloTR")};

    // The pattern that shows how the disc turns, and its blur.
    stage::Item& MCbarvy = MCsetrvacnikR2.add("MCbarvy");
    stage::Item& blur = MCsetrvacnikR2.add("blur");
};

}  // namespace mech_maxwell
