// The table in which one composes what each end of the machine sends: half-waves, waves and gaps in
// three sizes. It shows only while nothing runs.
#pragma once

#include <string>

#include "sims/waves/kv_velmor/model.h"
#include "stage/controls/button.h"
#include "stage/film.h"

namespace kv_velmor {

// A side's train is a text of items of three characters, the first one sent first:
//   P half-wave, V wave, M gap; its size 1, 2 or 5 (a half); the sign + or -, of a gap _
// Whether each half-wave of an item turns the rods to angles above 0. Seen from the left to the
// right, an item has the same shape at either end.
std::vector<bool> pulvlny(const std::string& polozka, bool vlevo);

class Tabulka : public stage::Item {
public:
    // It starts the run by filling VLNY.
    Tabulka(globalniVelmor&, std::vector<CvlnaVelmor>& VLNY);
    // A step with the camera to where it hides nothing, unless a finger holds it; `cil`: the last.
    void preletni(stage::Point kam, bool cil);

private:
    struct Strana {
        bool vlevo;
        std::string nastaveniS;               // its train
        std::vector<stage::Item*> nastaveni;  // a picture for each half-wave and gap, oldest first
        int nasobek = 1;                      // of what is added next: 1, 2, 5 (a half)
        int delka = 0;                        // rods
        std::vector<stage::Item*> tlacitka, nahrady;  // what adds and deletes; what stands there
                                                      // when that is not allowed
        stage::Film *MCkonec = nullptr, *bFrekvence = nullptr, *bKonec = nullptr;
    };

    void postavProuzek();
    void postavTlacitka(Strana&);
    void postavStred();
    void postavTahani();
    void pridejTlacitko(Strana&, int j, stage::Point, std::function<void()> klik);

    void nastaveniVln();
    void nastaveniKoncu();
    void pridej(Strana&, const std::string& polozka);
    void smaz(Strana&);
    void srovnej(Strana&);
    void nastavFrekvenci(Strana&);
    void kontrolaDelkyVln();
    void ukazatTlacitka(bool);
    void tlacitkoKlikVybratRun();
    double posli(const Strana&);  // the seconds that this end is at it
    bool& pevny(const Strana& s) { return s.vlevo ? stav.PEVNYzacatek : stav.PEVNYkonec; }

    globalniVelmor& stav;
    std::vector<CvlnaVelmor>& VLNY;
    int poradi = 0;  // of the preset
    Strana L{.vlevo = true}, R{.vlevo = false};
    stage::Item& MCnastaveni;
    stage::Item& MCtabulkaMove;
    stage::Button* bRun = nullptr;
    stage::Item* MCrun = nullptr;
    bool tahnout = false;
};

}  // namespace kv_velmor
