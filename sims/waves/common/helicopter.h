// A helicopter that carries something swinging through the air. The scene is larger than the screen
// and goes along with it: clouds, and the smoke that the load leaves, drift past.
#pragma once

#include <string>
#include <vector>

#include "sims/waves/common/track_knob.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

constexpr double flightFrames = 15;  // a second
constexpr double flightStep = 10;    // px that the air moves past in a frame

struct FlightPlan {
    double width, height;        // px of the whole scene
    bool sideways;               // it flies to the left; else it climbs
    stage::Point hook;           // where the load hangs
    stage::Rect window;          // the window with the readouts
    stage::Rect rectOkno;        // where its corner may be dragged
    stage::Point windowButtons;  // its two buttons, side by side, from its corner
    stage::Point windowHandle;   // its handle
    stage::Point soundButton, cloudButton;
    double buttonSize;  // px
    double helicopterScale = 0.85;

    KnobTrack track1, track2;  // a lying one, an upright one
};

// The frame of one period of the smoke. (0, 0) is where the smoke begins; time runs back to there.
class TraceFrame : public stage::Item {
public:
    explicit TraceFrame(bool sideways) : sideways(sideways) {}
    void setFrame(double width, double height);

protected:
    std::optional<stage::Rect> box() const override;

private:
    const bool sideways;
    double w = 0, h = 0;
};

// Its first state shows the details: readouts, knobs and frame. Its second one doesn't.
class HelicopterScene : public stage::Film {
public:
    explicit HelicopterScene(const FlightPlan&);

protected:
    virtual void step() = 0;         // a frame of the flight, which `Gcas` counts already
    virtual void mouseUP_MC1() = 0;  // the first knob has been let go
    virtual void mouseUP_MC2() = 0;  // the second one
    virtual void showDetails(bool);
    virtual void runChanged(bool) {}                  // it was halted, or runs on
    virtual double displacement(double t) const = 0;  // of the load at that time, as it is shown
    bool hasDetails() const { return MCtelo2.visible; }

    stage::Item& addLoad(const std::string& name) {
        return putLoad(std::make_unique<stage::Item>(), name);
    }
    // Before the sky, behind the helicopter.
    stage::Item& putLoad(stage::Owned, const std::string& name);
    void lay(stage::Point);  // a puff of smoke
    void hideSmoke();        // until it is laid anew
    void runOn();            // the flight goes on after a change, also when it was halted

    const FlightPlan plan;
    double Gcas = 0;      // frames since the last change
    double Gperioda = 2;  // s: of the load's swing

private:
    std::vector<stage::Item*> addClouds();
    std::vector<stage::Item*> addSideClouds();
    void scatterClouds();
    void driftClouds();
    void drawSky();
    void addWindow();
    void fly(bool);
    void showReadouts();
    stage::Film& addPuff();

    void tlacitkoKlikBstop();   // shows or hides the details
    void tlacitkoKlikBstop2();  // halts the flight, or lets it go on
    void tlacitkoKlikBzvuk();   // the rotor is heard, or not
    void tlacitkoKlikBmrak();   // clouds are seen, or not

    stage::Item& MCpozadi = add("MCpozadi");              // sky and sea
    std::vector<stage::Item*> sceneClouds = addClouds();  // the last one is `MCMrakB`
    std::vector<stage::Item*> sideClouds = addSideClouds();

protected:
    TraceFrame& MCosaxy;

private:
    stage::Film& MChelikoptera;
    std::vector<stage::Film*> moving;  // the helicopter with its rotors

protected:
    TrackKnob MC1, MC2;  // on `track1` and on `track2`

private:
    stage::Film &Bzvuk, &Bmrak;  // the buttons for sound and clouds

protected:
    stage::Item& MCokno;                                 // the window with the readouts
    stage::Item& MCtelo2 = MCokno.add("MCtelo2");        // its card
    stage::Item& MCvychylka = MCokno.add("MCvychylka");  // where the load is
    stage::Item& MCperioda = MCokno.add("MCperioda");    // how fast it swings
    stage::Text *textT = nullptr, *textY = nullptr;      // the time and `displacement`

private:
    stage::Item& MCpohyb = MCokno.add("MCpohyb");  // its handle
    stage::Film* Bstop2 = nullptr;                 // its pause button
    bool Gakce = true;                             // it runs

    std::vector<stage::Film*> poleTecky;  // the smoke, each puff in turn
    std::size_t Gtecky = 0;               // the next puff

    bool Gmraky = true, GZvuk = false;  // clouds are seen, the rotor is heard
    stage::Sound snd;                   // the rotor's
    stage::Playback myChannel;
    stage::EveryFrame akceKresleni;
};

// --- The root in which the finger moves the scene

struct Pan {
    bool alongX;         // of the root
    double least, most;  // px: where the scene may stand
};

class PannedRoot : public stage::Module {
protected:
    PannedRoot(stage::SceneSize, const Pan&, stage::Owned panel);
    stage::Item& Panel;

private:
    void startDragging();
    void drag_klip();  // the finger has moved
    void stopDragging();
    void rolovaniSeznamu();  // it glides on

    double pointer() const;  // px: where the finger is, along the root
    double& position() { return pan.alongX ? Panel.x : Panel.y; }
    bool hold();  // keeps the scene within its bounds; false: it was there already

    const Pan pan;
    double offset = 0;     // px: where the finger holds the scene
    double pressedAt = 0;  // px: the finger, when it was put down
    double Gcas = 0;       // ms: when that was
    double Grychlost = 0;  // px a ms: of the glide
    // Unseen: held by the finger, it follows also where a cloud comes below that.
    stage::Item& grip = add("grip");
    stage::EveryFrame glide{*this, [this] { rolovaniSeznamu(); }};
};

}  // namespace kit
