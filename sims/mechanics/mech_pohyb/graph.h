// A graph of one quantity against time: axes, the traces of all runs, and cursors at the latest
// value.
#pragma once

#include <vector>

#include "stage/text.h"

namespace mech_pohyb {

struct Rozmer {
    double delka, vyska;  // px: usable lengths of the axes; each is 20 px longer
    bool drobny = false;  // one of the two smallest graphs
};

struct Delitko {          // marks between the labels of an axis
    int casti;            // of a division; every one but the label's own gets a mark
    double delka, sirka;  // px: half the mark's length, its line
};

struct OsaHodnot {
    int popisku;
    double krok;         // from label to label
    Delitko delitka[2];  // the finer ones first
};

class Graf : public stage::Item {
public:
    explicit Graf(const Rozmer&);

    void nastavOsy(double casovyRozsah, const char* velicina, const OsaHodnot&);
    // A new trace; `hodnota` is a part of the value axis. What an earlier run with the same
    // settings has drawn is not drawn again, so that the graph doesn't grow with every run.
    void zacniStopu(stage::Colour, double sirka, double hodnota);
    // The first trace as it will be, in parts of the axes; any other takes that away.
    void naznac(stage::Colour, const std::vector<stage::Point>& prubeh);
    // On to the next point; `cas` is a part of the time axis, `kurzor` where the cursors stand.
    void pokracuj(double cas, double hodnota, double kurzorCas, double kurzorHodnota);
    void smaz();

private:
    struct Stopa {
        stage::Colour barva;
        double sirka, zacatek;  // px
        double dosah = 0;       // px: how far along the time axis it has been drawn
    };
    std::vector<Stopa> stopy;
    std::size_t nyni = 0;   // which of them is drawn on,
    stage::Point posledni;  // where it is,
    bool navazuje = false;  // and whether the pen is there

    struct Popisek {
        stage::Item* item;
        stage::Text* cisloText;
    };
    void kurzory(double cas, double hodnota);

    const Rozmer rozmer;
    stage::Item &osaX, &osaY, &MCpaprsekDilky, &naznak, &MCpaprsekGraf;
    std::vector<Popisek> cislaX, cislaY;
    stage::Item &osaCisloX, &osaCisloY;  // captions of the axes
    stage::Item &MCcarkovanaX, &MCcarkovanaY, &MCbod;
};

}  // namespace mech_pohyb
