// A four-stroke petrol engine at work, cut open: intake, compression, power, exhaust.
#pragma once

#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/thermodynamics/mf_ctyrtakt/engine.h"
#include "sims/thermodynamics/mf_ctyrtakt/gas.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace mf_ctyrtakt {

// Where things stand on a scene, in px.
struct Usporadani {
    stage::SceneSize scena;
    stage::Point motor;              // the crank's centre
    stage::Rect tlacitka, posuvnik;  // the controls' cards
    stage::Point logo;
};

constexpr Usporadani nalezato{
    {800, 500}, {400, 406}, {16, 400, 206, 84}, {578, 400, 206, 84}, {732, 344}};

class Ctyrtakt : public stage::Module {
public:
    explicit Ctyrtakt(const Usporadani& = nalezato);

private:
    void postavMotor();
    void postavOvladani(const Usporadani&);
    void nastaveni();  // fills the engine with gas
    void kresleni();   // one step and the whole picture
    void otocKola();
    void pohniPistem();

    // The strokes.
    void vyfuk();
    void sani();
    void stlaceni();
    void rozpinani();

    double vyskaNaplne() const;  // px, from the plug down to just above the piston
    void rozmistiNapln(stage::Colour, double neklid);
    void ukazNapln(bool);
    void rozmistiVyfuk();

    void bez(bool);  // runs or stops the engine
    void tlacitkoKlikO();
    void tlacitkoKlikVpred();
    void tlacitkoKlikZpet();
    void sliderChangedRychlost();
    int krok() const;

    int cas = 270;      // degrees that the cams have yet to turn in this cycle
    int vyfukCas = 45;  // frames of the two flows
    int saniCas = 0;
    bool kreslit = true;  // the engine runs
    bool byloKresleno = true;
    Castice paraBenzin, paraVyfuk, paraSani;  // the charge, and what leaves and enters

    // From bottom to top.
    const stage::Point motor;
    Proud& MCsani = add<Proud>("MCsani", drahaSani, motor);
    Proud& MCvyfuk = add<Proud>("MCvyfuk", drahaVyfuku, motor);
    stage::Item& MCprekrytSani = add("MCprekrytSani");  // the mixture that waits for its turn
    stage::Film& MCvybuch = add<stage::Film>("MCvybuch", 12, kresliPlamen, false);
    stage::Item& MCbenzin = add("MCbenzin");
    stage::Item& MCbila = add("MCbila");      // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");  // and the piston's shadow in it
    stage::Item& MCblok = add("MCblok");
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCkolecko = add("MCkolecko");
    stage::Item &MCklika = add("MCklika"), &MCpist = add("MCpist"), &MCojnice = add("MCojnice");
    Rozvod &MCdrzak1 = add<Rozvod>("MCdrzak1"), &MCdrzak2 = add<Rozvod>("MCdrzak2");
    stage::Item& MCsvicka = add("MCsvicka");

    stage::Button &bZpet, &tlacitkoO, &bVpred;
    stage::Slider& MCscrollRychlost;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace mf_ctyrtakt
