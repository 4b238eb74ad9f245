// What stands beside the generator and is fed by it: the part that all experiments have in common.
#pragma once

#include <memory>
#include <string>

#include "sims/electricity/elpole_vandegraaff/machine.h"
#include "stage/film.h"
#include "stage/time.h"

namespace elpole_vandegraaff {

// What an experiment sees and uses of the scene around it.
class Generator {
public:
    virtual ~Generator() = default;
    bool kreslit = false;               // the machine runs
    virtual bool barvy() const = 0;     // this experiment's charges are shown
    virtual bool pingPong() const = 0;  // the light ball is one, else it conducts
    virtual void tlacitkoBananek(const stage::Touch&) = 0;  // swaps the poles
    virtual void tlacitkoKlikR() = 0;                       // halts the machine
    virtual stage::Sound& zvonek() = 0;                     // rings on when its experiment has gone
};

// Where an experiment stands on the scene, and how far the machine gives way to it, px.
struct Misto {
    stage::Point pokus;
    stage::Point posun = {};
};

// The colours of the cables at an experiment's sockets; one that has a single socket uses the left.
struct Zapojeni {
    bool cervenaL, cervenaR;  // from the upper, positive terminal; else blue, from the lower one
};

class Pokus : public stage::Item {
public:
    Pokus(Generator&, std::string trida, Misto);
    const std::string trida;  // its name on the scene
    const Misto misto;

    virtual void zapoj(Zapojeni) = 0;
    // What the run buttons do to it, besides what they do to the machine.
    virtual void zelena() {}
    virtual void zluta() {}
    virtual void cervena() {}
    virtual void prepniBarvy() {}  // the charges are shown, or no longer
    virtual void vyberKouli() {}   // there is another light ball
    virtual void konec() { akceKresleni.stop(); }

protected:
    virtual void kazdySnimek() = 0;
    Generator& generator;

private:
    stage::EveryFrame akceKresleni{*this, [this] { kazdySnimek(); }};
};

// --- Sockets and cables

// A banana plug, blue on its first frame and red on its second one; its cable leaves it this way.
// `prepina`: a tap on it changes something.
stage::Film& pridejBananek(stage::Item& kam, const std::string& jmeno, stage::Point zdirka,
                           stage::Point ven, bool prepina = false);
void nastavBananek(stage::Film&, stage::Point ven, bool prepina);
constexpr double delkaBananku = 45;  // px from the socket to the cable
constexpr stage::Point venNahore{0.966, 0.259}, venDole{1, 0}, venPokus{-1, 0};

// From the machine's upper or lower plug down to the table and on to the plug in this socket. In
// px of the experiment.
void kresliKabel(stage::Drawing&, const Misto&, bool nahore, stage::Point zdirka);

// A socket of an experiment, with a cable from either terminal; one of the two is seen.
class Privod {
public:
    // `strana`: "", "L" or "R", as their names end. The cables lie below what is added after them.
    Privod(stage::Item& pokus, const Misto&, const std::string& strana, stage::Point zdirka);
    // The plug, above all that is there already; with the generator, taps on it swap the poles.
    void pridejBananek(stage::Item& pokus, Generator* = nullptr);
    void zapoj(bool cervena);

private:
    const std::string strana;
    const stage::Point zdirka;
    stage::Item &MCmodry, &MCcerveny;
    stage::Film* MCbananek = nullptr;
};

// --- What they are made of

// A wooden foot on the table, around x; its socket lies at its left end.
struct Podstavec {
    double x, sirka;  // px
    double y = 0;     // px: what it stands on
    stage::Point zdirka() const { return {x - sirka / 2 + 20, y - 22}; }
};
void kresliPodstavec(stage::Drawing&, Podstavec);
void kresliTyc(stage::Drawing&, stage::Point dole, double nahore, double sirka, stage::Colour);

// Strips of paper that stand out sink slowly, low ones fast: their angle is divided by this in a
// step; `nizko` from 40 degrees down, `nejnize` from 30.
double klesaniPasku(double uhel, double nizko, double nejnize);

// --- The experiments

std::unique_ptr<Pokus> chochol(Generator&);
std::unique_ptr<Pokus> chocholy(Generator&);
std::unique_ptr<Pokus> mrizky(Generator&);
std::unique_ptr<Pokus> ohrada(Generator&);
std::unique_ptr<Pokus> vetrnik(Generator&);
std::unique_ptr<Pokus> koule(Generator&);
std::unique_ptr<Pokus> zvonky(Generator&);

}  // namespace elpole_vandegraaff
