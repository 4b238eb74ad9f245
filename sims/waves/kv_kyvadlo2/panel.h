// A pendulum under a climbing helicopter draws its own sine into the air: T = 2 pi sqrt(l / g).
#pragma once

#include "sims/waves/common/helicopter.h"
#include "stage/text.h"

namespace kv_kyvadlo2 {

class Cpanel : public kit::HelicopterScene {
public:
    Cpanel();

private:
    void fillWindow();
    stage::Film& addSmokeButton(const char* name, double x, bool onArc);

    void step() override;
    void mouseUP_MC1() override;  // the amplitude
    void mouseUP_MC2() override;  // the period
    void runChanged(bool) override;
    double displacement(double t) const override;

    void showSettings();         // what the knobs set
    void swingTo(double angle);  // rad
    void chooseSmoke(bool isFlat);
    double GLanoH() const;  // px: the rope
    double ym() const;      // the amplitude as it is shown

    double Gamplituda = 32;  // px of the flare to either side
    bool Gcheat = true;      // the smoke keeps one height; else it keeps to the arc

    stage::Item& MCLano = addLoad("MCLano");  // the rope
    stage::Item& MCKyv = addLoad("MCKyv");    // the doll that hangs from it
    stage::Film &MCcheat1, &MCcheat2;         // the buttons for smoke on the arc, at one height
    stage::Text *textAmplitude, *textPeriod, *textExactPeriod, *textL;
};

}  // namespace kv_kyvadlo2
