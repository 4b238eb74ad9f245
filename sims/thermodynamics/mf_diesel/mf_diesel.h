// A diesel engine at work, cut open: air alone is drawn in and pressed until it is so hot that the
// fuel sprayed into it burns by itself.
#pragma once

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_head.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "sims/thermodynamics/mf_diesel/model.h"
#include "sims/thermodynamics/mf_diesel/pump.h"
#include "stage/module.h"

namespace mf_diesel {

using namespace kit::engine;

constexpr Usporadani nalezato{
    {800, 500}, {227, 406}, {{578, 350, 206, 64}, {578, 422, 206, 62}, {732, 294}}};

class Diesel : public stage::Module {
public:
    explicit Diesel(const Usporadani& = nalezato);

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

    void uzavriSani();
    void uzavriValec();
    void rozmistiNapln(double neklid);
    void zacniTakt();

    int cas = 84;                             // degrees that the cams have turned in this cycle
    int vyfukCas = 0;                         // the exhaust's frame
    Castice paraVzduch, paraVyfuk, paraSani;  // the charge, and what leaves and enters

    // From bottom to top.
    const stage::Point motor;
    Proud& MCsani;
    Zasoba& zasoba;  // the air that comes next
    Proud& MCvyfuk;
    stage::Item& MCkrytiVyfuk = add("MCkrytiVyfuk");  // the empty pipe, while the valve opens
    stage::Film& MCvybuch = add<stage::Film>("MCvybuch", delkaPlamene, kresliVstrik, false);
    stage::Item& MCvzduch = add("MCvzduch");
    stage::Item& MCbila = add("MCbila");      // the cylinder below the piston
    stage::Item& MCplocha = add("MCplocha");  // and the piston's shadow in it
    stage::Item& MCblok = add("MCblok");
    stage::Item &MCkolo1 = add("MCkolo1"), &MCkolo2 = add("MCkolo2"), &MCpodKolo = add("MCpodKolo");
    stage::Item& MCkolecko = add("MCkolecko");
    stage::Item& MCklika = MCkolecko.add("MCklika");
    stage::Item &MCpist = add("MCpist"), &MCojnice = add("MCojnice");
    Rozvod &MCtahlo1 = add<Rozvod>("MCtahlo1", vacka + 1),
           &MCtahlo2 = add<Rozvod>("MCtahlo2", vacka + 1);
    TahloStrik& MCtahloStrik = add<TahloStrik>("MCtahloStrik");

    Chod chod;
};

}  // namespace mf_diesel
