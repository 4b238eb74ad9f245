// Bulbs of different weight in a liquid that thins as it warms: which of them float tells the
// temperature.
#pragma once

#include <array>

#include "common/glyph_row.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace mf_galileo_teplomer {

struct Rozvrzeni {
    stage::SceneSize velikost{548, 416, 12};
    double teplomer = 292, posuvnik = 436;  // x
    stage::Rect karta{350, 12, 172, 372};
    stage::Rect ciselnik{368, 332, 112, 36};
    stage::Rect nadoba{56, 26, 152, 378};  // its inside
    double banky = 1.7;                    // the bulbs' scale
    bool svisle = false;
};

class GalileoTeplomer : public stage::Module {
public:
    explicit GalileoTeplomer(const Rozvrzeni& = {});

private:
    void postavNadobu();
    void postavBanky();
    void sliderChanged();
    void stepperChanged();
    void vstup();
    void teplota(int n);
    void zrusitOdklad();
    void kresleni();
    void krokTeploty();
    stage::Point posunBanky(int stupne) const;  // px from its place to its picture
    void ukazCislo();
    void ukazVybranou();

    // One for each tag from 18 to 26.
    struct Banka {
        stage::Item* item;
        bool klesa = false, stoupa = false;
    };
    Banka& banka(int stupne) { return banky[stupne - 18]; }

    const Rozvrzeni kde;
    double cas = 0;      // s since the last touch
    bool nahoru = true;  // the temperature's own way
    stage::Item& nadoba = add("nadoba");
    std::array<Banka, 9> banky;
    stage::Item& sklo = add("sklo");
    stage::Item& vybrana = add("vybrana");  // around the bulb that tells the temperature
    stage::Item &deska = add("deska"), &karta = add("karta");
    kit::Thermometer teplomer;
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 265.125, true);
    stage::Stepper& MCciselnik1;
    kit::CvertikalniText* MCvertikalniText = nullptr;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace mf_galileo_teplomer
