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
    Point3 centre;
    Point3 knot;  // where both strings meet it
};

// The strings hang `height` above the board at x. The ball's centre swings on an arc of the radius
// `length`, and stands `s` aside in that direction. `level`: it keeps the height at which it rests.
HangingBall hang(double x, double s, Point3 direction, double height, double length, bool level);

// A ball, lit from the upper left, around (0, 0).
void drawPendulumBall(stage::Drawing&, stage::Colour pale, stage::Colour full);

// --- Its colours

constexpr stage::Colour barvaDeskaTop = 0xF0B578,  // a board's top
    barvaDeskaBok = 0xE0A76F,                      // its sides
    barvaDeska = 0xD5856A;                         // its edges
constexpr BoxTones boardTones{barvaDeskaTop, barvaDeskaBok, barvaDeskaBok, barvaDeska};
constexpr stage::Colour barvaTycStena = 0x999999,  // the sides of a rod that strings hang from
    barvaTycRez = 0xAAAAAA,                        // its cut end
    barvaTyc = 0x666666;                           // its edges
constexpr BoxTones rodTones{barvaTycStena, barvaTycStena, barvaTycRez, barvaTyc};

// --- The machine

// px of the model: x runs along the row, y across it to the front, z down from the board's top.
struct PendulumStand {
    double delkaDeska;     // the board's length
    double tloustkaDeska;  // its thickness, and that of the stand's bars
    double vyska;          // from the board's top up to where the strings hang
    double posunSpojky;    // from there to the lower ends of the two hangers
    double posunStenaX;    // from the board's right end to the room's corner

    double barX() const { return delkaDeska / 2 - 1.5 * tloustkaDeska; }  // the right bars' x
    static constexpr double presahStojan = 20;             // the bars rise so far above the strings
    double topZ() const { return -vyska - presahStojan; }  // the bars' tops
};
constexpr double sirkaDeska = 135;  // px: the boards' width

// Its time, its view and its buttons. A step of the camera and one of the machine go together, so
// that a machine at rest also halts a flight.
class PendulumMachine : public stage::Module {
    std::vector<stage::Item*> layers;  // what the camera moves, entered by addLayer()

protected:
    PendulumMachine(const stage::SceneSize&, int states, const PendulumStand&,
                    const CameraFlight::Presets&, stage::Point origin);

    // --- What each machine does in its own way.
    virtual void drawMotion() = 0;    // draws the run-up, or the swings, at this time
    virtual void zmenaPohledu() = 0;  // draws all that stands still
    virtual bool isHeld() const = 0;  // balls are still held: the camera stays with them
    virtual bool levelWaits() const { return false; }  // and level swings have to wait
    virtual void tlacitkoKlikR() = 0;

    // --- Its run.
    virtual void kresleni2();        // shows this time; a flight goes on by a step
    void tlacitkoKlikPodvod();       // level swings, or real ones
    void tlacitkoKlikViditelnost();  // less is seen of it, or all again
    void fadeButtons();              // the view's buttons are pale as long as they do nothing
    // The three run buttons stand at one place, the view's six at another.
    void addControls(stage::Point run, stage::Point views);

    // --- Its picture.
    stage::Item& addLayer(const std::string& name);  // an item that the camera moves
    void moveLayers();
    stage::Point onScene(Point3) const;
    // Lays flat art onto the board, or onto what is parallel to it.
    void layFlat(stage::Item& picture, stage::Point where, double scale = 1) const;
    // Letters on such art, so that they stand upright on their line from every side. From the row's
    // end they would be smudges, and aren't shown.
    void straighten(stage::Item& letters) const;
    bool isLegible() const;
    void drawScenery(double foot);  // the room, the board, and the stand from this z up
    void drawGrain(stage::Item& layer, double z) const;  // the grain of a board's top
    // Two bars of the stand, their back at this y, from one z down to another.
    void drawBars(stage::Item& layer, double y, double top, double foot) const;
    void drawCrosses(stage::Item& layer, double z, const std::vector<double>& x) const;
    void startStrings(double floorZ);  // from here on balls hang above this z
    void hangBall(stage::Item& ball, const HangingBall&, Point3 hook1, Point3 hook2);

    const PendulumStand stand;
    const double prirustek;  // s: of a step
    double cas = 0;          // s
    bool kreslit = false;    // it runs

    View view;
    CameraFlight camera;
    Visibility shown;
    bool PODVOD = false;  // the balls keep their height

    // Machines add what is theirs and then say how all of it is stacked.
    stage::Item& MCsteny = addLayer("MCsteny");      // the walls
    stage::Item& MCdesky = addLayer("MCdesky");      // the board
    stage::Item& MCstojany = addLayer("MCstojany");  // the stand's bars
    stage::Item& MCuchyty = addLayer("MCuchyty");    // the hangers
    stage::Item& MCkonzole = addLayer("MCkonzole");  // the brackets above
    stage::Item& MCtolmire = add("MCtolmire");       // what is painted on the board
    stage::Item& MCnytek1 = add("MCnytek1");         // rivets
    stage::Item& MCnytek2 = add("MCnytek2");
    stage::Item& ballShadows = add("ballShadows");
    stage::Item& MCkyvadla = add("MCkyvadla");       // the layer rests, its balls follow the camera
    stage::Item& MCprovaz1 = addLayer("MCprovaz1");  // each ball's two strings
    stage::Item& MCprovaz2 = addLayer("MCprovaz2");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       kresleni();
                                       fadeButtons();
                                   }};

private:
    void kresleni();  // a tick
    void prelet();    // a step of the camera's flight
    void tlacitkoKlikG() { kreslit = true; }
    void tlacitkoKlikY();
    void tlacitkoKlikPrelet(int button);  // the camera flies to that view

    stage::Film* MCpodvod = nullptr;  // the sign on the button for level swings
};

}  // namespace kit
