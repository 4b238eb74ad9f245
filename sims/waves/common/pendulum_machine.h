// What the wave machines with a row of pendulums share. Each ball hangs on two strings, so that it
// swings in one plane, and none acts on another: the wave comes from how they are let go.
#pragma once

#include <string>
#include <vector>

#include "sims/waves/common/wave_machine.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit {

// --- A ball on its strings

constexpr double rKoule = 4;  // px: the radius of every ball

struct HangingBall {
    Point3 stred;  // its centre
    Point3 uchyt;  // where both strings meet it
};

// The strings hang `vyska` above the board. The ball swings on an arc, `delka` from there to its
// centre, and stands `s` aside in a direction. `rovne`: it keeps the height at which it rests.
HangingBall hang(double x, double s, Point3 smer, double vyska, double delka, bool rovne);

// A ball, lit from the upper left, around (0, 0).
void drawPendulumBall(stage::Drawing&, stage::Colour pale, stage::Colour full);

// --- Its colours: of the boards, of the rods that the strings hang from

constexpr stage::Colour barvaDeskaTop = 0xF0B578, barvaDeskaBok = 0xE0A76F, barvaDeska = 0xD5856A;
constexpr BoxTones tonyDesky{barvaDeskaTop, barvaDeskaBok, barvaDeskaBok, barvaDeska};
constexpr stage::Colour barvaTycStena = 0x999999, barvaTycRez = 0xAAAAAA, barvaTyc = 0x666666;
constexpr BoxTones tonyTyce{barvaTycStena, barvaTycStena, barvaTycRez, barvaTyc};

// --- The machine

// px of the model: x runs along the row, y across it to the front, z down from the board's top.
struct PendulumStand {
    double delkaDeska;     // the board's length
    double tloustkaDeska;  // its thickness, and that of the stand's bars
    double vyska;          // from the board's top up to where the strings hang
    double posunSpojky;    // from there to the lower ends of the two hangers
    double posunStenaX;    // from the board's right end to the room's corner

    double sloupek() const { return delkaDeska / 2 - 1.5 * tloustkaDeska; }  // the right bars' x
    static constexpr double presahStojan = 20;  // px: the bars rise so far above the suspension
    double vrchol() const { return -vyska - presahStojan; }  // z: the bars' tops
};
constexpr double sirkaDeska = 135;  // px: the boards' width

// Its time, its view and its buttons. A step of the camera and one of the machine go together, so
// that a machine at rest also halts a flight.
class PendulumMachine : public stage::Module {
    std::vector<stage::Item*> vrstvy;  // what the camera moves; the items below enter themselves

protected:
    PendulumMachine(const stage::SceneSize&, int states, const PendulumStand&,
                    const CameraFlight::Presets&, stage::Point kamera);

    // --- What each machine does in its own way.
    virtual void pohyb() = 0;         // draws the run-up, or the swings, at this time
    virtual void zmenaPohledu() = 0;  // draws all that stands still
    virtual bool drzeno() const = 0;  // balls are still held: the camera stays with them
    virtual bool podvodCeka() const { return false; }  // and level swings have to wait
    virtual void tlacitkoKlikR() = 0;

    // --- Its run.
    virtual void kresleni2();  // shows this time; a flight goes on by a step
    void tlacitkoKlikPodvod();
    void tlacitkoKlikViditelnost();
    void bledniTlacitka();  // the view's buttons are pale as long as they do nothing
    // The three run buttons stand at one place, the view's six at another.
    void postavOvladani(stage::Point beh, stage::Point pohledy);

    // --- Its picture.
    stage::Item& vrstva(const std::string& name);  // an item that the camera moves
    void posunVrstvy();
    stage::Point naScene(Point3) const;
    // Lays flat art onto the board, or onto what is parallel to it.
    void poloz(stage::Item& obraz, stage::Point kam, double meritko = 1) const;
    // Letters on such art, so that they stand upright on their line from every side. From the row's
    // end they would be smudges, and aren't shown.
    void narovnej(stage::Item& napis) const;
    bool citelne() const;
    void nakresliKulisy(double pata);  // the room, the board, and the stand from this z up
    void nakresliLeta(stage::Item& vrstva, double z) const;  // the grain of a board's top
    // Two bars of the stand, their back at this y, from one z down to another.
    void nakresliSloupky(stage::Item& vrstva, double y, double vrchol, double pata) const;
    void nakresliKrizky(stage::Item& vrstva, double z, const std::vector<double>& x) const;
    void novaVlakna(double podlaha);  // from here on balls hang above this z
    void povesKouli(stage::Item& koule, const HangingBall&, Point3 zaves1, Point3 zaves2);

    const PendulumStand stojan;
    const double prirustek;  // s: of a step
    double cas = 0;          // s
    bool kreslit = false;    // it runs

    View pohled;
    CameraFlight kamera;
    int VIDITELNOST = 0;  // solid, wire frame, balls alone
    MachineAlphas videt;
    bool PODVOD = false;  // the balls keep their height

    // Machines add what is theirs and then say how all of it is stacked.
    stage::Item& MCsteny = vrstva("MCsteny");
    stage::Item& MCdesky = vrstva("MCdesky");
    stage::Item& MCstojany = vrstva("MCstojany");
    stage::Item& MCuchyty = vrstva("MCuchyty");
    stage::Item& MCkonzole = vrstva("MCkonzole");
    stage::Item& MCtolmire = add("MCtolmire");
    stage::Item& MCnytek1 = add("MCnytek1");
    stage::Item& MCnytek2 = add("MCnytek2");
    stage::Item& MCstiny = add("MCstiny");      // the balls' shadows
    stage::Item& MCkyvadla = add("MCkyvadla");  // it rests; the balls themselves follow the camera
    stage::Item& MCprovaz1 = vrstva("MCprovaz1");
    stage::Item& MCprovaz2 = vrstva("MCprovaz2");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       kresleni();
                                       bledniTlacitka();
                                   }};

private:
    void kresleni();  // a tick
    void prelet();
    void tlacitkoKlikG() { kreslit = true; }
    void tlacitkoKlikY();
    void tlacitkoKlikPrelet(int tlacitko);

    stage::Film* MCpodvod = nullptr;
};

}  // namespace kit
