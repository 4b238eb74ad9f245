// The four reactions. Each builds its pictures on the scene and knows what the run buttons do with
// them.
#pragma once

#include <array>
#include <vector>

#include "sims/nuclear/jadro_reakce/nucleon_film.h"

namespace jadro_reakce {

constexpr int fps = 24;
constexpr double prirustek = 1.0 / fps;  // s

class Reaction {
public:
    virtual ~Reaction() = default;
    virtual void nastaveni() = 0;  // its screen is entered
    virtual void kresleni() {}     // every frame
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
    bool runs() const override { return (kreslit && poziceT < 2) || MCtransmutace2.isPlaying(); }

private:
    void buildApproach();
    void buildOutlook();
    void buildOutcome();
    void trepaniT();  // the target trembles
    void moveAlpha(double flown);
    void pohybAlfa();  // a frame of its flight
    void showOutcome();
    bool isAtEnd() const { return MCtransmutace2.frame() == MCtransmutace2.frames(); }

    bool kreslit = false;                     // it runs
    bool poprve = true;                       // it runs by itself when it is shown first
    double casT = 0;                          // s since the particle set off
    int poziceT = 0;                          // 0: it flies; 1: it has hit; 2: the outcome is shown
    int smer = 0;                             // of the trembling
    stage::Item& MCtransmutace1;              // the approach
    NucleonFilm& MCtransmutace2;              // the outcome
    stage::Item& MCdusik;                     // the equation's right side
    std::vector<stage::Item*> target, alpha;  // nucleons, from the lowest up
    std::vector<stage::Point> nucleonPlaces, alphaPlaces;  // px: where they belong
    stage::Item &outlook, &alphaTrail, &alphaCaption;
};

// Deuterium and tritium join.
class Fusion : public Reaction {
public:
    explicit Fusion(stage::Item& scene);
    void nastaveni() override {}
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
    bool runs() const override { return (kreslit && poziceS < 3) || MCstepeni2.isPlaying(); }

private:
    void buildNucleus();
    void buildSplitting();
    void trepaniS(double calmness);  // the nucleus trembles
    void step();
    void showSplitting();
    bool isAtEnd() const { return MCstepeni2.frame() == MCstepeni2.frames(); }

    bool kreslit = false;  // it runs
    double casS = 0;       // s since the neutron set off
    int poziceS = 0;       // 0: it flies; 1: it is taken in; 2: the nucleus is to split; 3: it does
    int smer = 0;          // of the trembling
    stage::Item &MCstepeniStin, &MCstepeni1;  // the equation's right side; the whole nucleus
    NucleonFilm& MCstepeni2;                  // it splits
    stage::Film& MCuranText;                  // its symbol
    std::vector<stage::Item*> nucleons;
    std::vector<stage::Point> nucleonPlaces;
    stage::Item* MCneutron = nullptr;
    double poziceNeutron = 0;  // px: where it sets out
};

// Each nucleus that splits sends off the neutrons that split the next two.
class ChainReaction : public Reaction {
public:
    explicit ChainReaction(stage::Item& scene);
    void nastaveni() override { poziceR = 0; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool runs() const override {
        return MCretez0.isPlaying() || secondGeneration[0]->isPlaying() ||
               thirdGeneration[0]->isPlaying();
    }

private:
    NucleonFilm& build(stage::Item& scene, const char* name, stage::Point, int generation);

    int poziceR = 0;        // 0: it waits; 1 to 3: this generation is under way; 4: it is over
    NucleonFilm& MCretez0;  // the first nucleus
    std::array<NucleonFilm*, 2> secondGeneration;  // MCretez10, MCretez11
    std::array<NucleonFilm*, 4> thirdGeneration;   // MCretez20 to MCretez23
};

}  // namespace jadro_reakce
