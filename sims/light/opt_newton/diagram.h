// The diagram of the telescope: two rays construct themselves from the far thing to the eye, then
// the eyepiece moves up and down by itself. Sliders bend the hollow mirror and move the eyepiece.
#pragma once

#include "common/steps.h"
#include "sims/light/common/growing_ray.h"
#include "sims/light/opt_newton/mirrors.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace opt_newton {

// What the diagram uses of the scene that it stands in.
struct Okoli {
    std::array<stage::Colour, 2> barva;   // of the rays
    std::array<stage::Item*, 2> paprsek;  // the scene's own layers, for the light on its way
    stage::Item& MCdorvel;                // the far thing: the light starts at its origin
    stage::Film& tlacitkoW;               // lets the eyepiece move and rest
};

class MCvysvetleni_4 : public stage::Item {
public:
    explicit MCvysvetleni_4(const Okoli&);

    void zacniZnovu();  // the construction, with the sliders as they stand
    void spust(bool);   // the eyepiece moves, or rests
    bool bezi() const { return kreslitVysvetleni; }

private:
    struct Vrstva {
        stage::Item& item;
        stage::Colour barva;
        void nova();  // empty, with its line
    };

    void postavOhniska();
    void postavPosuvniky();

    void nastaveni();
    void zmenaZrcadla();
    void nakreslit(bool kresli);
    void nakresliPaprsky();
    void naznacPaprsky();
    void carkujKOhnisku(int ray);
    void nakresliTrubku();
    void nakresliTubus();
    void zmenaCocky(bool kresli);
    void nakresliOkular();
    void posunOkular();
    void ukazOvladani(bool);

    void pripravStavbu();
    void vyjdi(int ray, stage::Point odkud, stage::Point krok);
    bool rostou(const std::array<stage::Point, 2>& kam, int ktery);
    void hotovo();

    const Okoli okoli;
    Zrcadla zrcadla{650};
    Okular okular{zrcadla, 0};
    bool kreslitVysvetleni = false;  // the eyepiece moves by itself
    kit::Steps stavba;               // the construction
    double posunScroll = 0.3;        // of the eyepiece's slider, a tick
    kit::DashPen pero;               // one piece drawn, one left out, from each line on to the next

    stage::Item &stojan = add("stojan"), &trubka = add("trubka");
    stage::Item& nahled = add("nahled");  // the light's whole way, pale, until it is drawn
    stage::Item& MCpaprsekZrcadlo = add("MCpaprsekZrcadlo");
    stage::Item& MCodrazZrcadlo = add("MCodrazZrcadlo");
    stage::Item &tubus = add("tubus"), &MCcocka = add("MCcocka");
    stage::Item &MCdorvelObraz = add("MCdorvelObraz"), &MCdorvel1 = add("MCdorvel1"),
                &MCdorvel2 = add("MCdorvel2");
    std::array<Vrstva, 2> paprsek;   // up to the flat mirror
    std::array<Vrstva, 2> paprsek1;  // and from there
    std::array<kit::GrowingRay, 2> konec;
    stage::Item &MCohnisko1 = add("MCohnisko1"), &MCohnisko2 = add("MCohnisko2"),
                &MCohnisko22 = add("MCohnisko22"), &znakF22 = MCohnisko22.add("znak");
    stage::Item& MCoko = add("MCoko");
    stage::Item &pult = add("pult"), &karta = add("karta");
    stage::Slider &MCscroll1 = add<stage::Slider>("MCscroll1", 180),
                  &MCscroll2 = add<stage::Slider>("MCscroll2", 40);
    stage::EveryFrame akceKresleni, zmenaOhniska;
};

}  // namespace opt_newton
