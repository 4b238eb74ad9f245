// The air from the ground to 1,000 km: how thin the layer is in which weather and life are.
#pragma once

#include <string>

#include "common/language_route.h"
#include "sims/thermodynamics/mf_atmosfera/sky.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mf_atmosfera {

struct Rozvrzeni {
    stage::SceneSize velikost{1440, 900};
    double posuvnik = 34;                    // x
    double palec = 50;                       // px
    double nazvy = 640;                      // x
    double letOd = 610, letDo = 1410;        // x
    double balon = 613, polarniZare = 1080;  // x
    stage::Rect karta{1070, 690, 346, 196};
    stage::Rect ciselnik{1124, 700, 216, 66};
    stage::Point teplota{1290, 778}, tlak{1290, 832};  // the ends of the numbers
    double znacky = 1094, pismo = 36;
    stage::Point logo{1325, 540};
    bool svisle = false;
};

class Atmosfera : public stage::Module {
public:
    explicit Atmosfera(const Rozvrzeni& = {});
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliOblohu();
    void postavNazvy();
    void postavLety();
    void nakresliGraf();
    void kresliOsy();
    void postavUdaje();
    void popisky();
    stage::Item& pridejCislo(const std::string& jmeno, int cislo, stage::Colour, stage::Point,
                             bool dole);
    void pis(stage::Item& pole, const std::string& text);
    void sliderChanged();
    void stepperChanged();
    void ukazCislo();
    void zmena();
    void spustLety(int h);

    const Rozvrzeni kde;
    kit::LanguageRoute jazyk;
    stage::Item &zavoj = add("zavoj"), &MCpozadi = add("MCpozadi");
    std::array<Meteor*, 7> meteory;
    Zare *MCzare, *MCzareH;
    Prulet *MCletadloLeti, *MCvysokeLetadloLeti, *MCstanice;
    Balon* MCbalon;
    Druzice* MCdruzice;
    stage::Item &MCgrafT = add("MCgrafT"), &MCgrafP = add("MCgrafP");
    stage::Item &MCteplotaPlus = add("MCteplotaPlus"), &MCteplota = add("MCteplota"),
                &MCteplota2 = add("MCteplota2"), &MCtlak = add("MCtlak"), &MCtlak2 = add("MCtlak2");
    stage::Item& karta = add("karta");
    stage::Item& popisTeploty = karta.add("popisTeploty");  // its symbol and unit
    stage::Item *teplotaText, *tlakText, *MCvertikalniText = nullptr;
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 809.4, true);
    stage::Stepper& MCciselnik1;
};

}  // namespace mf_atmosfera
