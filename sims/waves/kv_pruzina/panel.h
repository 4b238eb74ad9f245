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
    // What it carries, or sheds, when it is light.
    enum Varianta { skutecnyBalon = 1, idealniBalon, bezBalonu };

    void postavPanaka();
    void postavOkno();
    void postavVarianty();

    void krok() override;
    void mouseUP_MC1() override;  // the mass
    void mouseUP_MC2() override;  // the amplitude
    void ukazDetaily(bool) override;
    double vychylka(double t) const override;
    void ukazat();
    void vyber(Varianta);

    void nastavHmotnost(double m);
    void nastavAmplitudu(double px);
    void nalozeni(double m0);        // what the doll wears and holds
    double posun(double cas) const;  // px down from where it rests, after so many frames
    void zaves(double posun);

    Varianta CoJeSpusteno = bezBalonu;
    double hmotnost = 80;    // kg
    double Gamplituda = 20;  // px
    double Gperioda = 0;     // s

    stage::Item& MCpruzina;
    stage::Item& MCKyv = addLoad("MCKyv");
    stage::Item& MCbalon = addLoad("MCbalon");
    stage::Item& MCzavazi = addLoad("MCzavazi");
    stage::Item &Gano = add("Gano"), &Gne = add("Gne"), &Gbalon = add("Gbalon"),
                &Gzavazi = add("Gzavazi");
    stage::Item& MCBalonAnoNe = MCokno.add("MCBalonAnoNe");
    std::vector<stage::Button*> varianty;
    stage::Text *textYm, *textTp, *textM, *textTp2;
};

}  // namespace kv_pruzina
