// Forced oscillation: a wheel lifts and lowers the spring that a weight hangs from. The nearer its
// frequency comes to the weight's own one, the wider the weight swings.
#pragma once

#include <cmath>

#include "common/language_route.h"
#include "common/pair.h"
#include "common/spring.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_nucene_kmitani {

constexpr double frekvence0 = 0.5;      // Hz: the weight's own frequency
constexpr double shownDamping = 0.059;  // b

struct Model {
    double r = 1.2;  // the driving frequency, in parts of the weight's own one
    double cas = 0;  // s since r was set

    double frekvenceN() const { return frekvence0 * r; }  // Hz
    // px: the amplitude in the graph, with the damping b; 28 for a slow drive.
    static double curve(double b, double r) {
        const double f = frekvence0 * r, difference = frekvence0 * frekvence0 - f * f;
        return 7 / std::sqrt(difference * difference + 4 * b * b * f * f);
    }
    // How many times as far as the drive the weight swings.
    double gain() const { return curve(shownDamping, r) / curve(shownDamping, 0); }
    double phase() const { return 2 * stage::pi * frekvenceN() * cas + stage::pi / 2; }
    double driveOffset() const;  // px that the wheel lifts its slider
    double extension() const;    // px that the spring is longer than at rest
};

// Where things stand, px. What belongs to the graph keeps its own px in every scene.
struct Layout {
    stage::SceneSize size{832, 520, 12};
    stage::Rect panel{374, 6, 446, 508};  // what the machine is mounted on
    double wheelX = 504, wheelRadius = 68;
    double springX = 742, weightWidth = 66;
    stage::Rect controls{386, 384, 298, 118};
    kit::PairPlace frequency{
        .x = 398, .y = 413, .width = 274, .symbol = "f / f_0", .twoLines = true};
    stage::Point readouts[3]{{600, 250}, {600, 222}, {226, 208}};  // f0, f, the relative amplitude
    double letterSize = 20;
    stage::Rect graphCard{12, 6, 350, 508};
    stage::Point graphOffset{-192, -226};
    double graphScale = 1.4;
    // The names of the outer curves.
    stage::Rect lessDamped{222, 70, 136, 60}, moreDamped{66, 260, 110, 60};
};

class ForcedOscillation : public stage::Module {
public:
    explicit ForcedOscillation(const Layout& = {});
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

protected:
    virtual void nameCurves();  // the outer ones
    // A line from the name of the most damped one, px high, to that curve.
    void leadToMostDamped(double nameHeight);

    const Layout layout;
    kit::LanguageRoute language{*this, {"less_damping", "greater_damping"}, "s0"};

private:
    void addMachine();
    void addWheel();
    void addGraph();
    void zadani();  // the axes' numbers and the curves
    void addReadouts();
    void setUp();

    void nastaveni();
    void kresleni();
    void showMachine();

    Model model;

    stage::Item& background = add("background");
    stage::Item& graph = add("graf");
    stage::Item& MCkresleni = graph.add("MCkresleni");      // axes and curves
    stage::Item& MCosa = MCkresleni.add("MCosa");           // the axes
    stage::Item& MCkrivka = MCkresleni.add("MCkrivka");     // the curves
    stage::Item& readingLines = graph.add("readingLines");  // from the marker to both axes
    stage::Item& MCukazatel = graph.add("MCukazatel");      // the marker
    stage::Item& wheelRope = add("wheelRope");
    stage::Item& MCcara2 = add("MCcara2");      // the rope on the spring's side
    stage::Item& pulley = add("pulley");        // above the wheel
    stage::Item& MCkruh2 = add("MCkruh2");      // the pulley above the spring
    stage::Item& MCkruh1 = add("MCkruh1");      // the wheel
    stage::Item& MCzarazka = add("MCzarazka");  // the slider that it lifts
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 30, .turns = 9, .wire = 2.2});
    stage::Item& MCzavazi = add("MCzavazi");  // the weight
    stage::Text *textF0,                      // the weight's own frequency
        *textFN,                              // the driving one
        *textYM;                              // the relative amplitude

protected:
    // The names of the curves that are damped less and more.
    stage::Text& mensiText = add<stage::Text>("mensiText", "", stage::TextFormat{},
                                              layout.lessDamped.width, layout.lessDamped.height);
    stage::Text& vetsiText = add<stage::Text>("vetsiText", "", stage::TextFormat{},
                                              layout.moreDamped.width, layout.moreDamped.height);
    kit::Pair frequency{*this,
                        "1",
                        {.minimum = 0, .maximum = 200, .value = 120, .scale = 100, .step = 0.01},
                        layout.frequency,
                        [this] { zmena1(); }};

private:
    void zmena1();  // another frequency
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace kv_nucene_kmitani
