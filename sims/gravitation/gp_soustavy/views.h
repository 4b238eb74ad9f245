// One screen's two views of the same sky: at the left the Sun rests, at the right the Earth.
#pragma once

#include <array>
#include <vector>

#include "sims/gravitation/common/celestial_sphere.h"
#include "sims/gravitation/common/trail.h"
#include "sims/gravitation/gp_soustavy/orbits.h"
#include "stage/controls/choice.h"
#include "stage/film.h"

namespace gp_soustavy {

constexpr stage::Point stredKopernik{156, 195}, stredPtolemaios{490, 195};  // px

struct Telo {
    int cislo;          // in the names of its items
    const char* jmeno;  // in the ephemeris
    int box;            // of its check box
    stage::Colour barva;
    double velikost;  // px
    Draha draha;
    bool jeZeme = false;
    bool prstence = false;
};

struct Obrazovka {
    int stav;                           // of the scene
    const char *kopernik, *ptolemaios;  // names of the views
    std::vector<Telo> tela;
    double zvetsit;            // px for an au
    double meritkoElips;       // of the drawn ellipses
    double lupa;               // the Sun's view is so much larger: no loops need room there
    stage::Point drahaSlunce;  // where its ellipse stands in the Earth's view
    double slunce;             // px
    bool mesic;                // the Moon is there, too
    double minulost;           // years of loops that are drawn when the screen opens
};

struct Volby {                            // the check boxes
    stage::CheckBox *CBK, *CBP, *CBB;     // Copernicus, Ptolemy, Brahe
    std::array<stage::CheckBox*, 10> CB;  // by number; some are missing
};

class Pohledy {
public:
    Pohledy(stage::Film& scene, const Obrazovka&, kit::celestialSphere&, const Volby&);

    // For the ephemeris's present time.
    void nastaveni();  // all bodies anew, all traces gone
    void nakresliMinulost();
    void udelejPlanety();         // one picture on
    void zmena();                 // what the check boxes show around the Earth
    void zmenaKopernik();         // and around the Sun
    void klikPlaneta(int cislo);  // its loop begins anew

private:
    struct Dvojnik {  // a body in both views
        const Telo* telo;
        stage::Item *kopernik, *ptolemaios;
        stage::Item *elipsa, *elipsaBrahe;
        kit::Trail* smycka = nullptr;  // none: the Earth
    };
    struct CbodPlanety : stage::Item {  // a dot of the Moon's trail
        double cas = 0;                 // s: when it was laid
    };

    void postavDrahy();
    void postavStopy();
    void postavTela();
    void postavMesic();
    void spocitej();  // where all bodies stand now
    void natoc();
    void osvetli();
    void nastavStopuMesice();
    void smazStopuMesice();
    bool jeZapnuto(const Telo& t) const { return volby.CB[t.box]->isOn(); }

    const Obrazovka& obrazovka;
    kit::celestialSphere& cs;
    const Volby& volby;
    stage::Item &MCkopernik, &MCptolemaios;
    stage::Item &MCelipsy, &sluncePtolemaios;
    std::vector<Dvojnik> planety;
    const Dvojnik* zeme = nullptr;

    stage::Item *mesicKopernik = nullptr, *mesicPtolemaios = nullptr;
    stage::Item *kruzniceKopernik = nullptr, *kruznicePtolemaios = nullptr;
    double distance_9 = 0;            // px: from the Earth to the Moon
    std::vector<CbodPlanety*> pole9;  // the ring of dots
    std::size_t pocet9 = 0;           // the oldest one, which is laid next
    double casPred9 = 0;              // s: when the last one was laid
};

}  // namespace gp_soustavy
