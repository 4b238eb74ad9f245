// A pendulum under a climbing helicopter draws its own sine into the air: T = 2 pi sqrt(l / g).
#pragma once

#include "sims/waves/common/helicopter.h"
#include "stage/text.h"

namespace kv_kyvadlo2 {

class Cpanel : public kit::HelicopterScene {
public:
    Cpanel();

private:
    void postavOkno();
    stage::Film& pridejStopu(const char* jmeno, double x, bool oblouk);

    void krok() override;
    void mouseUP_MC1() override;  // the amplitude
    void mouseUP_MC2() override;  // the period
    void zmenaBehu(bool) override;
    double vychylka(double t) const override;

    void nastavAmplitudu(double);
    void nastavPeriodu(double);
    void ukazOkno();  // what the knobs set
    void natoc(double rho);
    double sklon(double cas) const;       // rad: of the rope, after so many frames
    stage::Point kour(double cas) const;  // where the smoke is left then
    void stopa(bool plocha);
    double ym() const;  // the amplitude as it is shown

    double Gamplituda = 32;  // px of the flare to either side
    double Gperioda = 2;     // s
    double GLanoH = 101;     // px: the rope
    bool Gcheat = true;      // the smoke keeps one height; else it keeps to the arc

    stage::Item& MCLano = addLoad("MCLano");
    stage::Item& MCKyv = addLoad("MCKyv");
    stage::Film &MCcheat1, &MCcheat2;
    stage::Text *textYm, *textTp, *textTp2, *textL;
};

}  // namespace kv_kyvadlo2
