// The four reactions. Each builds its pictures on the scene and knows what the run buttons do with
// them.
#pragma once

#include <array>
#include <vector>

#include "sims/nuclear/jadro_reakce/nucleon_film.h"

namespace jadro_reakce {

constexpr int fps = 24;
constexpr double prirustek = 1.0 / fps;  // s

class Reakce {
public:
    virtual ~Reakce() = default;
    virtual void nastaveni() = 0;  // its screen is entered
    virtual void kresleni() {}     // every frame
    virtual void opustit() {}
    virtual void tlacitkoKlikG() = 0;
    virtual void tlacitkoKlikY() = 0;
    virtual void tlacitkoKlikR() = 0;
    virtual bool bezi() const = 0;  // it runs
};

// An alpha particle hits a nitrogen nucleus: oxygen and a proton.
class Transmutace : public Reakce {
public:
    explicit Transmutace(stage::Item& scena);
    void nastaveni() override;
    void kresleni() override;
    void opustit() override { kreslit = false; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool bezi() const override { return (kreslit && poziceT < 2) || MCtransmutace2.isPlaying(); }

private:
    void postavPriblizeni();
    void postavVyhled();
    void postavVysledek();
    void trepaniT();
    void posunAlfa(double vzdalenostAlfa);
    void pohybAlfa();
    void ukazVysledek();
    bool naKonci() const { return MCtransmutace2.frame() == MCtransmutace2.frames(); }

    bool kreslit = false;
    bool poprve = true;  // it runs by itself when it is shown first
    double casT = 0;     // s since the particle set off
    int poziceT = 0;     // 0: it flies; 1: it has hit; 2: the outcome is shown
    int smer = 0;        // of the trembling
    stage::Item& MCtransmutace1;
    FilmNukleonu& MCtransmutace2;
    stage::Item& MCdusik;
    std::vector<stage::Item*> terc, alfa;                   // nucleons, from the lowest up
    std::vector<stage::Point> poziceNukleonu, poziceAlfaT;  // px: where they belong
    stage::Item &vyhled, &stopaAlfa, &popisAlfa;
};

// Deuterium and tritium join.
class Fuze : public Reakce {
public:
    explicit Fuze(stage::Item& scena);
    void nastaveni() override {}
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override { MCfuze.goTo(1); }
    bool bezi() const override { return MCfuze.isPlaying(); }

private:
    FilmNukleonu& MCfuze;
};

// A slow neutron splits a uranium nucleus.
class Rozstepeni : public Reakce {
public:
    explicit Rozstepeni(stage::Item& scena);
    void nastaveni() override;
    void kresleni() override;
    void opustit() override { kreslit = false; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool bezi() const override { return (kreslit && poziceS < 3) || MCstepeni2.isPlaying(); }

private:
    void postavJadro();
    void postavStepeni();
    void trepaniS(double delitel);
    void krok();
    void ukazStepeni();
    bool naKonci() const { return MCstepeni2.frame() == MCstepeni2.frames(); }

    bool kreslit = false;
    double casS = 0;  // s since the neutron set off
    int poziceS = 0;  // 0: it flies; 1: it is taken in; 2: the nucleus is to split; 3: it does
    int smer = 0;
    stage::Item &MCstepeniStin, &MCstepeni1;
    FilmNukleonu& MCstepeni2;
    stage::Film& MCuranText;
    std::vector<stage::Item*> nukleony;
    std::vector<stage::Point> poziceNukleonu;
    stage::Item* MCneutron = nullptr;
    double poziceNeutron = 0;  // px
};

// Each nucleus that splits sends off the neutrons that split the next two.
class Retezova : public Reakce {
public:
    explicit Retezova(stage::Item& scena);
    void nastaveni() override { poziceR = 0; }
    void tlacitkoKlikG() override;
    void tlacitkoKlikY() override;
    void tlacitkoKlikR() override;
    bool bezi() const override {
        return MCretez0.isPlaying() || MCretez1[0]->isPlaying() || MCretez2[0]->isPlaying();
    }

private:
    FilmNukleonu& postav(stage::Item& scena, const char* jmeno, stage::Point, int generace);

    int poziceR = 0;  // 0: it waits; 1 to 3: this generation is under way; 4: it is over
    FilmNukleonu& MCretez0;
    std::array<FilmNukleonu*, 2> MCretez1;  // MCretez10, MCretez11
    std::array<FilmNukleonu*, 4> MCretez2;  // MCretez20 to MCretez23
};

}  // namespace jadro_reakce
