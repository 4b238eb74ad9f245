// A four-stroke petrol engine at work, cut open: intake, compression, power, exhaust.
#pragma once

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_head.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_ctyrtakt/model.h"
#include "stage/module.h"

namespace mf_ctyrtakt {

using namespace kit::engine;

constexpr Usporadani nalezato{
    {800, 500}, {400, 406}, {{16, 400, 206, 84}, {578, 400, 206, 84}, {732, 344}}};

class Ctyrtakt : public stage::Module {
public:
    explicit Ctyrtakt(const Usporadani& = nalezato);

private:
    void postavMotor();
    void nastaveni();  // fills the engine with gas
    void kresleni();   // one step and the whole picture
    void otocKola();
    void pohniPistem();

    // The strokes.
    void vyfuk();
    void sani();
    void stlaceni();
    void rozpinani();

    void uzavriValec();
    void rozmistiNapln(stage::Colour, double neklid);
    void zacniTakt();

    int cas = 270;      // degrees that the cams have yet to turn in this cycle
    int vyfukCas = 45;  // frames of the two flows
    int saniCas = 0;
    Castice paraBenzin, paraVyfuk, paraSani;  // the charge, and what leaves and enters

    // From bottom to top.
    const stage::Point motor;
    Proud &MCsani, &MCvyfuk;
    stage::Item& MCprekrytSani = add("MCprekrytSani");  // the mixture that waits for its turn
    stage::Film& MCvybuch = add<stage::Film>("MCvybuch", 12, kresliZazeh, false);
    stage::Item& MCbenzin = add("MCbenzin");
    stage::Item& MCbila = add("MCbila");      // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");  // and the piston's shadow in it
    stage::Item& MCblok = add("MCblok");
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCkolecko = add("MCkolecko");
    stage::Item &MCklika = add("MCklika"), &MCpist = add("MCpist"), &MCojnice = add("MCojnice");
    Rozvod &MCdrzak1 = add<Rozvod>("MCdrzak1", vacka), &MCdrzak2 = add<Rozvod>("MCdrzak2", vacka);
    stage::Item& MCsvicka = add("MCsvicka");

    Chod chod;
};

}  // namespace mf_ctyrtakt
