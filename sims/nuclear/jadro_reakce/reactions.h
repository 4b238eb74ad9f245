// The four reactions. Each builds its pictures on the scene and knows what the run buttons do with
// them.
#pragma once

#include <array>
#include <cmath>
#include <vector>

#include "sims/nuclear/jadro_reakce/nucleon_film.h"

namespace jadro_reakce {

constexpr int fps = 24;
constexpr double prirustek = 1.0 / fps;  // s

// px that a particle has flown in the first frame in which it is past a mark; px, px/s.
inline double flownPast(double mark, double speed) {
    return speed * (std::floor(mark / speed * fps) + 1) / fps;
}

class Reaction {
public:
    virtual ~Reaction() = default;
    virtual void nastaveni() {}  // its screen is entered
    virtual void kresleni() {}   // every frame
    virtual void leave() {}
    virtual void tlacitkoKlikG() = 0;  // green is pressed
    virtual void tlacitkoKlikY() = 0;  // yellow
    virtual void tlacitkoKlikR() = 0;  // red
    virtual bool runs() const = 0;
};

// An alpha particle hits a nitrogen nucleus: oxygen and a proton.
class Transmutation : public Reaction {
public:
    explicit Transmutation(stage::Item& scene);
    void nastaveni() override;
    void kresleni() override;
    void leave() override { kreslit = false; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool runs() const override { return kreslit || MCtransmutace2.isPlaying(); }

private:
    void buildApproach();
    void buildOutcome();
    void trepaniT();  // the target trembles
    void moveAlpha();
    void pohybAlfa();  // a frame of its flight
    double vzdalenostAlfa() const;
    bool hasHit() const;
    void showOutcome();

    bool kreslit = false;                     // it flies; the outcome runs as a film
    bool poprve = true;                       // it runs by itself when it is shown first
    double casT = 0;                          // s since the particle set off
    int smer = 0;                             // of the trembling
    stage::Item& MCtransmutace1;              // the approach
    NucleonFilm& MCtransmutace2;              // the outcome
    stage::Item& MCdusik;                     // the equation's right side
    std::vector<stage::Item*> target, alpha;  // nucleons, from the lowest up
    std::vector<stage::Point> nucleonPlaces, alphaPlaces;  // px: where they belong
    stage::Item &alphaTrail, &alphaCaption;
};

// Deuterium and tritium join.
class Fusion : public Reaction {
public:
    explicit Fusion(stage::Item& scene);
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override { MCfuze.goTo(1); }
    bool runs() const override { return MCfuze.isPlaying(); }

private:
    NucleonFilm& MCfuze;
};

// A slow neutron splits a uranium nucleus.
class Fission : public Reaction {
public:
    explicit Fission(stage::Item& scene);
    void nastaveni() override;
    void kresleni() override;
    void leave() override { kreslit = false; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool runs() const override { return kreslit || MCstepeni2.isPlaying(); }

private:
    void buildNucleus();
    void buildSplitting();
    void trepaniS(double calmness);  // the nucleus trembles
    void step();
    double vzdalenostNeutron() const;
    bool isInside() const;  // the neutron is
    void showSplitting();

    bool kreslit = false;                     // it runs until the nucleus splits, as a film
    double casS = 0;                          // s since the neutron set off
    int smer = 0;                             // of the trembling
    stage::Item &MCstepeniStin, &MCstepeni1;  // the equation's right side; the whole nucleus
    NucleonFilm& MCstepeni2;                  // it splits
    stage::Film& MCuranText;                  // its symbol
    std::vector<stage::Item*> nucleons;
    std::vector<stage::Point> nucleonPlaces;
    stage::Item* MCneutron = nullptr;
};

// Each nucleus that splits sends off the neutrons that split the next two.
class ChainReaction : public Reaction {
public:
    explicit ChainReaction(stage::Item& scene);
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool runs() const override;

private:
    using Generation = std::vector<NucleonFilm*>;
    Generation* present();  // the one after the last that is over; none: nullptr

    std::array<Generation, 3> generations;  // MCretez0, MCretez10 and 11, MCretez20 to 23
};

}  // namespace jadro_reakce
