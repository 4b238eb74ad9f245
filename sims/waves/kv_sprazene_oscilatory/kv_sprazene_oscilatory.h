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
    double rozdil_f = 0.04;   // Hz: by so much it is more when they swing against each other
    double tlumic = 0.001;    // 1/s
    double cas = 0;           // s

    struct Vychylky {
        double x1, x2;  // px
    };
    Vychylky vychylky() const;
};

// Where things stand, px.
struct Rozvrzeni {
    stage::SceneSize velikost{640, 400, 12};
    double stena = 20;    // x of the left wall
    double pruzina = 90;  // px: a spring at rest
    double konecPapiru = 384;
    stage::Rect karta{448, 64, 184, 328};
    double popisky[3]{74, 180, 286};  // y of the controls' names
    kit::PairPlace ovladani[3]{
        {.x = 458, .y = 113, .width = 164, .twoLines = true, .stepper = 118},
        {.x = 458, .y = 219, .width = 164, .twoLines = true, .stepper = 118},
        {.x = 458, .y = 325, .width = 164, .twoLines = true, .stepper = 118}};
};

class Auto;

class Oscilatory : public stage::Module {
public:
    explicit Oscilatory(const Rozvrzeni& = {});
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

protected:
    virtual void popis();  // names the controls

    const Rozvrzeni kde;
    kit::LanguageRoute jazyk{*this, {"link", "spring_constant", "damping"}, "s0"};

private:
    void postavDrahu();
    void nastavS0();
    void restart();
    void kresliMinule();
    void kresleni();
    void ukazVozy(const Model::Vychylky&);

    Model model;
    bool kreslit = false;
    const double auto1, auto2;        // px: the carts' inner sides at rest
    const double pruzina1, pruzina3;  // px: the outer springs' ends at the walls

    stage::Item& MCpapir = add("MCpapir");
    stage::Item& linky = MCpapir.add("linky");
    stage::Item& minule = MCpapir.add("minule");  // what the run before this one wrote
    kit::Trace &MCcara1, &MCcara2;
    stage::Item& draha = add("draha");
    kit::Spring& MCpruzina1 = add<kit::Spring>("MCpruzina1", 20.0, 7, 1.8, kit::Spring::lies);
    kit::Spring& MCpruzina2 = add<kit::Spring>("MCpruzina2", 20.0, 7, 1.8, kit::Spring::lies);
    kit::Spring& MCpruzina3 = add<kit::Spring>("MCpruzina3", 20.0, 7, 1.8, kit::Spring::lies);
    Auto &MCauto1, &MCauto2;
    stage::Item& karta = add("karta");

protected:
    stage::Text& vazbaText = add<stage::Text>("vazbaText");
    stage::Text& tuhostText = add<stage::Text>("tuhostText");
    stage::Text& tlumeniText = add<stage::Text>("tlumeniText");
    struct Popis {
        stage::Text& pole;
        const char* klic;
    };
    const Popis popisky[3]{
        {vazbaText, "link"}, {tuhostText, "spring_constant"}, {tlumeniText, "damping"}};

    kit::Pair vazba{
        *this, "1", {100, 2000, 400, 10000, 0.01}, kde.ovladani[0], [this] { restart(); }};
    kit::Pair tuhost{*this, "2", {10, 200, 50, 100, 0.01}, kde.ovladani[1], [this] { restart(); }};
    kit::Pair tlumeni{
        *this, "3", {100, 5000, 100, 100000, 0.001}, kde.ovladani[2], [this] { restart(); }};

private:
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace kv_sprazene_oscilatory
