// An atom of the anode and a fast electron. It passes the nucleus and is braked, or it knocks out
// an electron of the second shell, whose place one of the third takes: either way a photon leaves.
#pragma once

#include "sims/light/opt_rentgen/packet.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace opt_rentgen {

constexpr double cutoutX = 294;  // px: the x up to which the atom's surroundings are shown
// px: the card of the atom's controls. Beside it the surroundings reach farther, around the card.
constexpr stage::Rect controls{211, 315, 254, 80};

class Atom {
public:
    explicit Atom(stage::Item& scene);
    void setNames(const std::string& brakingRadiation, const std::string& characteristic);

private:
    void zobrazitElektrony();  // all in their shells
    void nahodnaPozice();      // a new start below the atom
    void showWaiting(bool waits);
    stage::Point attraction() const;
    double speedLeft() const;
    double waveSpacing() const { return 0.5 + 0.03 * vlnaBarva; }  // px
    void placeShells(double gapOffset);
    void tlacitkoKlikR2();  // back to the start
    void tlacitkoKlikY2();  // a single frame
    void run(bool brakes);
    void kresleni2();  // a frame
    void brake();
    void movePhoton();
    void collide();
    void stepAfterCollision();
    bool isOutside() const;
    int stepsAFrame() const { return brzdne ? 1 : 2; }  // twice as fast if it hits another one

    bool kreslit2 = false;     // it runs
    bool brzdne = true;        // the fast electron is braked; else it hits another one
    bool strana = false;       // it starts at the right
    double startX = 0;         // px
    stage::Point v;            // px a frame
    double uhel[4] = {};       // rad: of the shells
    double minVzdalenost = 0;  // px: the closest approach so far
    stage::Point vlnaStart;    // where that was
    double vlnaBarva = 0;      // 0 to 17: how far from the nucleus it passes; the photon's colour
    bool spustitVlna = true;   // the photon is still to come
    int poSrazce = 0;          // frames since the collision, which is the first

    stage::Item &MCpaprsek1, &MCpaprsek2;  // traces
    stage::Item& MCatom;
    std::array<stage::Item*, 26> shellElectrons;
    // The fast one, the one knocked out, and the one that takes its place.
    stage::Item &MCelektron, &MCelektronSrazka, &MCelektronPresun;
    Packet MCvlna;
    stage::Item& waiting;                            // the electron before it flies
    stage::Text *textBrzdne, *textCharakteristicke;  // the names of both kinds
    stage::EveryFrame akceKresleni2;
};

}  // namespace opt_rentgen
