// The four windows: weight and slope, wax, drag, values. Each can be dragged by the bar at its top.
#pragma once

#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mech_rovina {

class Okno : public stage::Item {
public:
    // What it holds goes into its item `obsah`; without one the window can't be closed.
    Okno(double sirka, double vyska, const std::string& obsah, stage::Colour);
    void otevri(bool);

    const double sirka, vyska;  // px
    stage::Item& zavrene = add("zavrene");
    stage::Item& MCtelo = add("MCtelo");
    stage::Item& MCpohyb = add("MCpohyb");
    stage::Item& obsah;

protected:
    // What stays of it when it is closed: a short bar around the button that opens it.
    void nechListu(stage::Point tlacitko, stage::Colour);

    // A formula, and behind it a field that holds "= 50 kg".
    stage::Text& udaj(stage::Item& kam, const char* jmeno, const char* velicina, double x, double y,
                      stage::Colour);
};

// A handle on its track, whose place is a fraction from 0 to 1.
struct Tahlo {
    stage::Item &draha, &posun;
    bool svisle;
    double podil() const;
    void nastav(double podil);
    stage::Rect meze() const;
};

class OknoTiha : public Okno {
public:
    OknoTiha();
    Tahlo hmotnost;
    stage::Stepper& text_g;
    stage::Text &text_m, &text_FG, &text_uhel, &text_FN, &text_F1;
};

class OknoVosk : public Okno {
public:
    OknoVosk();
    void barva(int n);  // the sticks from 1 to n in their colours
    Tahlo vosk;
    stage::Button& BstopVosk;
    stage::Text &text_f, &text_Ft;
    stage::Item& MCtg;  // the note that friction is the slope's tangent
    stage::Text& text_tg;
    stage::Button &MCcervene1, &MCcervene2;
};

class OknoAero : public Okno {
public:
    OknoAero();
    void pisRychlost(const std::string&);
    Tahlo drep;
    stage::Button& BstopAero;
    stage::Text &text_c, &text_s, &text_k;
    stage::Item& MCrychlost0;
    stage::Text &text_v, &text_f;

private:
    stage::Item& MCms;
};

class OknoJednotky : public Okno {
public:
    OknoJednotky();
    struct Cislo {  // a number, its unit behind it
        stage::Item* kde;
        stage::Text* text;
        stage::Item* MCms;
        void pis(const std::string&) const;
    };
    void pisCas(double s, const std::string& text);

    stage::Text &text_cas, &text_draha;
    Cislo v1, v2, a, vmax1, vmax2;
    stage::Button &Bplay, &Bpause, &Bstop, &Bmraky, &Bzvuk;

private:
    // Without its symbol it stands below the same in another unit.
    Cislo cislo(const char* kde, const char* text, const char* velicina, const char* jednotka,
                int kolikaty, stage::Colour, bool seZnackou = true);
    void nakresliHodiny();
    stage::Item& MCtimer;
    stage::Text &Thodiny, &Tminuty, &Tsec;  // for the scripts; what one sees are lit digits
};

}  // namespace mech_rovina
