// Two carts joined by a spring. Each way of swinging, in phase and against it, has a frequency of
// its own; started together, the two hand the whole swing from one cart to the other and back.
#pragma once

#include "common/language_route.h"
#include "common/pair.h"
#include "common/spring.h"
#include "sims/waves/common/paper.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_sprazene_oscilatory {

struct Model {
    double frekvence1 = 0.5;  // Hz: both the same way
    double rozdil_f = 0.04;   // Hz: how much higher when they swing against each other
    double tlumic = 0.001;    // 1/s: the damping
    double cas = 0;           // s

    struct Displacements {
        double x1, x2;  // px
    };
    Displacements displacements(double t) const;
};

// Where things stand, px.
struct Layout {
    stage::SceneSize size{640, 400, 12};
    double wallX = 20;         // x of the left wall
    double springLength = 90;  // px: a spring at rest
    double paperEnd = 384;
    stage::Rect controlsCard{448, 64, 184, 328};
    double labelsY[3]{74, 180, 286};  // of the controls' names
    kit::PairPlace controls[3]{
        {.x = 458, .y = 113, .width = 164, .twoLines = true, .stepper = 118},
        {.x = 458, .y = 219, .width = 164, .twoLines = true, .stepper = 118},
        {.x = 458, .y = 325, .width = 164, .twoLines = true, .stepper = 118}};
};

class Cart;

class CoupledOscillators : public stage::Module {
public:
    explicit CoupledOscillators(const Layout& = {});
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

protected:
    virtual void nameControls();

    const Layout layout;
    kit::LanguageRoute language{*this, {"link", "spring_constant", "damping"}, "s0"};

private:
    void addTrack();
    void setUp();
    void restart();
    void kresleni();
    void write(double t);
    void showCarts(const Model::Displacements&);

    Model model;
    const double auto1, auto2;        // px: the carts' inner sides at rest
    const double pruzina1, pruzina3;  // px: the outer springs' ends at the walls

    stage::Item& paper = add("paper");
    stage::Item& rulings = paper.add("rulings");
    stage::Item& track = add("track");
    kit::Trace &MCcara1, &MCcara2;  // what the carts' pens write
    static constexpr kit::Spring::Shape spring{.width = 20, .turns = 7, .pose = kit::Spring::lies};
    kit::Spring& MCpruzina1 = add<kit::Spring>("MCpruzina1", spring);
    kit::Spring& MCpruzina2 = add<kit::Spring>("MCpruzina2", spring);
    kit::Spring& MCpruzina3 = add<kit::Spring>("MCpruzina3", spring);
    Cart &MCauto1, &MCauto2;
    stage::Item& controlsCard = add("controlsCard");

protected:
    stage::Text& vazbaText = add<stage::Text>("vazbaText");      // the coupling's name
    stage::Text& tuhostText = add<stage::Text>("tuhostText");    // the stiffness's name
    stage::Text& tlumeniText = add<stage::Text>("tlumeniText");  // the damping's name
    struct Label {
        stage::Text& field;
        const char* key;
    };
    const Label labels[3]{
        {vazbaText, "link"}, {tuhostText, "spring_constant"}, {tlumeniText, "damping"}};

    kit::Pair coupling{
        *this,
        "1",
        {.minimum = 100, .maximum = 2000, .value = 400, .scale = 10000, .step = 0.01, .snap = 100},
        layout.controls[0],
        [this] { restart(); }};
    kit::Pair stiffness{
        *this,
        "2",
        {.minimum = 10, .maximum = 200, .value = 50, .scale = 100, .step = 0.01, .snap = 1},
        layout.controls[1],
        [this] { restart(); }};
    kit::Pair damping{*this,
                      "3",
                      {.minimum = 100,
                       .maximum = 5000,
                       .value = 100,
                       .scale = 100000,
                       .step = 0.001,
                       .snap = 100},
                      layout.controls[2],
                      [this] { restart(); }};

private:
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace kv_sprazene_oscilatory
