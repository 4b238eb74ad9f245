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

constexpr double frekvence0 = 0.5;     // Hz: the weight's own frequency
constexpr double tlumeniPera = 0.059;  // b of the oscillator that is shown

struct Model {
    double r = 1.2;  // driving frequency, in parts of its own one
    double cas = 0;  // s since r was set

    double frekvenceN() const { return frekvence0 * r; }  // Hz
    // px: the amplitude in the graph, with the damping b.
    static double krivka(double b, double r) {
        const double f = frekvence0 * r, rozdil = frekvence0 * frekvence0 - f * f;
        return 7 / std::sqrt(rozdil * rozdil + 4 * b * b * f * f);
    }
    // How many times as far as the drive the weight swings.
    double zesileni() const { return krivka(tlumeniPera, r) / krivka(tlumeniPera, 0); }
    double faze() const { return 2 * stage::pi * frekvenceN() * cas + stage::pi / 2; }
    double buzeni() const;    // px that the wheel lifts its slider
    double natazeni() const;  // px that the spring is longer than at rest
};

// Where things stand, px. What belongs to the graph keeps its own px in every scene.
struct Rozvrzeni {
    stage::SceneSize velikost{832, 520, 12};
    stage::Rect panel{374, 6, 446, 508};  // what the machine is mounted on
    double kolo = 504, polomer = 68;      // the wheel
    double pruzina = 742, zavazi = 66;    // the spring, the weight's width
    stage::Rect ovladani{386, 384, 298, 118};
    kit::PairPlace frekvence{
        .x = 398, .y = 413, .width = 274, .symbol = "f / f_0", .twoLines = true};
    stage::Point udaje[3]{{578, 250}, {398, 456}, {226, 208}};  // f0, f, the relative amplitude
    double pismo = 20;
    stage::Rect karta{12, 6, 350, 508};                            // under the graph
    stage::Point posun{-192, -226};                                // of the graph
    double zvetseni = 1.4;                                         // of the graph
    stage::Rect mensi{222, 70, 136, 60}, vetsi{66, 260, 110, 60};  // the names of the outer curves
    stage::TextFormat::Align popisky = stage::TextFormat::left;
};

class NuceneKmitani : public stage::Module {
public:
    explicit NuceneKmitani(const Rozvrzeni& = {});
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

protected:
    virtual void popisGraf();  // names its outer curves
    // A line from the name of the most damped one, px high, to that curve.
    void vedKNejvicTlumene(double vyskaPopisu);

    const Rozvrzeni kde;
    kit::LanguageRoute jazyk{*this, {"less_damping", "greater_damping"}, "s0"};

private:
    void postavPristroj();
    void postavKolo();
    void postavGraf();
    void zadani();  // the axes' numbers and the curves
    void postavUdaje();
    void nastavS0();

    void nastaveni();
    void kresleni();
    void ukazPristroj();

    Model model;
    bool kreslit = false;

    stage::Item& pozadi = add("pozadi");
    stage::Item& graf = add("graf");
    stage::Item& MCkresleni = graf.add("MCkresleni");
    stage::Item& MCosa = MCkresleni.add("MCosa");
    stage::Item& MCkrivka = MCkresleni.add("MCkrivka");
    stage::Item& MCodecet = graf.add("MCodecet");  // from the marker to both axes
    stage::Item& MCukazatel = graf.add("MCukazatel");
    stage::Item& MCcara1 = add("MCcara1");  // the rope, on the wheel's side
    stage::Item& MCcara2 = add("MCcara2");  // and on the spring's
    stage::Item& kladka = add("kladka");
    stage::Item& MCkruh2 = add("MCkruh2");
    stage::Item& MCkruh1 = add("MCkruh1");
    stage::Item& MCzarazka = add("MCzarazka");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 30.0, 9, 2.2);
    stage::Item& MCzavazi = add("MCzavazi");
    stage::Text *textF0, *textFN, *textYM;

protected:
    stage::Text& mensiText =
        add<stage::Text>("mensiText", "", stage::TextFormat{}, kde.mensi.width, kde.mensi.height);
    stage::Text& vetsiText =
        add<stage::Text>("vetsiText", "", stage::TextFormat{}, kde.vetsi.width, kde.vetsi.height);
    kit::Pair frekvence{*this,
                        "1",
                        {.minimum = 0, .maximum = 200, .value = 120, .scale = 100, .step = 0.01},
                        kde.frekvence,
                        [this] { zmena1(); }};

private:
    void zmena1();
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace kv_nucene_kmitani
