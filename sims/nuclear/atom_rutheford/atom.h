// The atom: its nucleus throws aside what comes near, and each particle leaves its track. The
// source drifts up and down until somebody takes it.
#pragma once

#include "sims/nuclear/atom_rutheford/particle.h"
#include "stage/item.h"

namespace atom_rutheford {

class Atom {
public:
    explicit Atom(stage::Item& scene);
    void enter();
    void kresleni();  // a frame

    // The three buttons. Red, `halt`, wipes all tracks and takes the particle back to the source;
    // so does green after it, until yellow has halted the run: then it goes on.
    void go() {
        if (!PAUZA) nastaveni();
        kreslit = true;
    }
    void step() {
        kreslit = false;
        kresleni();
        PAUZA = true;
    }
    void halt() {
        kreslit = false;
        nastaveni();
    }

    bool kreslit = true;   // the particle flies
    stage::Item& picture;  // all that belongs to it

private:
    void addSource();
    void addElectrons();
    void driftSource();
    void adjustCasing();
    void nastaveni();  // back to the start
    void release();    // the next particle
    void forgetTracks();
    void extendTrack(stage::Point to);

    bool PAUZA = true;   // green goes on
    bool poprve = true;  // the source drifts by itself,
    bool smer = false;   // upwards
    Particle alpha;
    // From back to front; MCpaprsek1 holds the tracks, MCzaric is the source.
    stage::Item *electrons, *MCpaprsek1, *MCalfa1, *MCzaric, *casing;
    stage::Item *track, *trackGlow;  // the particle's own
};

}  // namespace atom_rutheford
