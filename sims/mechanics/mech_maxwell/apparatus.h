// The apparatus: a wheel on two threads between the rods of a stand.
#pragma once

#include "sims/mechanics/mech_maxwell/model.h"
#include "sims/mechanics/mech_maxwell/view.h"
#include "stage/film.h"

namespace mech_maxwell {

constexpr double provazNahore = 36;  // px: each thread's distance from the middle, at the cross-bar
constexpr stage::Colour provazBarva = 0x0066FF, hrazdaBarva = 0x999999;

class Pristroj {
public:
    Pristroj(stage::Item& scene, const Model& model, const Pohled& pohled)
        : scene(scene), model(model), pohled(pohled) {
        postavStojan();
        postavSetrvacnik();
    }

    void nakresliStojan();    // what depends on the view alone
    void udelejSetrvacnik();  // the wheel and its threads

private:
    stage::Item& scene;
    const Model& model;
    const Pohled& pohled;

    stage::Item& add(const char* name) { return scene.add(name); }
    void postavStojan();
    void postavSetrvacnik();
    void nakresliPodstavu();
    void nakresliTyc(stage::Item& MCtyce, stage::Item& MCobdelnikPod, double y);
    void nakresliMatku(stage::Item& MCmatky, double y);
    void nakresliObjimky();
    void nakresliHrazdu();
    void nakresliProvaz(int strana, stage::Item& MCsmycka, stage::Item& MCprovaz);

public:
    // From bottom to top. One order serves every view.
    stage::Item& MCpodstava = add("MCpodstava");  // the base
    stage::Item& MCmail = add("MCmail");          // labels on its right and its front face
    stage::Item& MCwww = add("MCwww");
    stage::Item& MCvzorec = add("MCvzorec");  // the sum of energies, printed on its top
    stage::Film& MCukazovatko =
        scene.add<stage::Film>("MCukazovatko", 2, stage::Film::Draw{}, false);  // turns the view
    stage::Item& MCstin = add("MCstin");  // the wheel's shadow

private:
    // The left rod with its nut and its sleeve.
    stage::Item& MCmatkyR = add("MCmatkyR");
    stage::Item& MCmatkaDL = add("MCmatkaDL");
    stage::Item& MCobdelnikPodL = add("MCobdelnikPodL");
    stage::Item& MCtyceL = add("MCtyceL");
    stage::Item& MCkoloDL = add("MCkoloDL");
    stage::Item& MCkonecL = add("MCkonecL");
    stage::Item& MCzakryt = add("MCzakryt");
    stage::Item& MCkoloTL = add("MCkoloTL");
    // The wheel: threads, axle, disc, axle, threads.
    stage::Item& MCprovazLza = add("MCprovazLza");
    stage::Item& MCosickaL1 = add("MCosickaL1");
    stage::Item& MCosickaL = add("MCosickaL");
    stage::Item& MCsmyckaL = add("MCsmyckaL");
    stage::Item& MCprovazL = add("MCprovazL");
    stage::Item& MCsetrvacnikL = add("MCsetrvacnikL");
    stage::Item& MCsetrvacnikC = add("MCsetrvacnikC");
    stage::Item& MCsetrvacnikR2 = add("MCsetrvacnikR2");
    stage::Item& MCprovazRza = add("MCprovazRza");
    stage::Item& MCosickaR1 = add("MCosickaR1");
    stage::Item& MCosickaR = add("MCosickaR");
    stage::Item& MCosickaR2 = add("MCosickaR2");
    stage::Item& MCsmyckaR = add("MCsmyckaR");
    stage::Item& MCprovazR = add("MCprovazR");
    // The cross-bar, then the right rod.
    stage::Item& MChrazdaL = add("MChrazdaL");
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
    stage::Item& MCrozmazani = MCsetrvacnikR2.add("MCrozmazani");
};

}  // namespace mech_maxwell
