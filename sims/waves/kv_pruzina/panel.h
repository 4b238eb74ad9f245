// A doll on a spring under a helicopter: the heavier what hangs there, the slower it swings,
// T = 2 pi sqrt(m / k). A balloon lifts, but a real one makes nothing easier to shake.
#pragma once

#include "sims/waves/common/helicopter.h"
#include "stage/text.h"

namespace kv_pruzina {

class Cpanel : public kit::HelicopterScene {
public:
    Cpanel();

private:
    // What the doll carries, or sheds, when it is light.
    enum Variant { realBalloon = 1, idealBalloon, noBalloon };

    void addDoll();
    void fillWindow();
    void addVariants();

    void step() override;
    void mouseUP_MC1() override;  // the mass
    void mouseUP_MC2() override;  // the amplitude
    void showDetails(bool) override;
    double displacement(double t) const override;
    void ukazat();  // what stands beside the mass's track
    void choose(Variant);

    void setMass(double m);
    void setAmplitude(double px);
    void equip(double chosenMass);  // what the doll wears and holds, kg
    void hangAt(double offset);     // px down from where it rests

    Variant CoJeSpusteno = noBalloon;  // chosen
    double Gamplituda = 20;            // px

    stage::Item& MCpruzina;                 // the spring
    stage::Item& MCKyv = addLoad("MCKyv");  // the doll
    stage::Item& MCbalon = addLoad("MCbalon");
    stage::Item& MCzavazi = addLoad("MCzavazi");  // the weight that it holds
    // Beside the mass's track: at its light end the chosen variant, at its heavy one the weight.
    stage::Item& Gano = add("Gano");                         // the real balloon
    stage::Item& Gne = add("Gne");                           // the ideal one
    stage::Item& Gbalon = add("Gbalon");                     // none: the doll alone
    stage::Item& Gzavazi = add("Gzavazi");                   // the weight
    stage::Item& MCBalonAnoNe = MCokno.add("MCBalonAnoNe");  // behind the choice
    std::vector<stage::Button*> variantButtons;
    stage::Text *textAmplitude, *textPeriod, *textM, *textExactPeriod;
};

}  // namespace kv_pruzina
