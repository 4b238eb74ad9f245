// A resistor, a coil and a capacitor on an alternating source: what the series and the parallel
// circuit share. Values are entered digit by digit; three views show the phasors, the impedances
// and the phase against the frequency, and a pointer reads them.
#pragma once

#include <memory>

#include "common/info_panel.h"
#include "sims/electricity/common/rlc_parts.h"
#include "stage/module.h"

namespace kit {

class Rlc : public stage::Module {
public:
    struct Entry {
        int number, point, row;
    };
    // How one circuit differs from the other.
    struct Kind {
        Entry R, L, C, F;  // at the start
        RlcParts::Places places;
        stage::Point codeR, codeC;  // where the values stand in the drawing
        const char *toggle, *first,
            *second;  // name of the button that changes the form, its labels
        int coilUp;   // 1: the coil's phasor points up, -1: down
        // Formulas by look: phasors, impedances, admittances.
        std::vector<std::string> R_, L_, C_, Z_, LC_;
        std::vector<std::string> relations;  // on the panel's second page
        const char* extraName;               // of the panel's line that only this circuit has
        const char* extraSymbol;
    };

protected:
    explicit Rlc(const Kind&);
    void setUp();  // in the circuit's own constructor
    static void drawSource(stage::Drawing&, stage::Point middle, double radius);
    // px: the lead to the coil's right pin, below the origin of MCuL: to its foot, and to its axis.
    static constexpr double footLead = 35, axisLead = footLead - RlcParts::coilFoot;

    // --- The circuit's law, in SI units. A value of 0: there is no such part.
    struct Phasors {
        double R, L, C;
    };
    virtual void model() = 0;                 // XL, XC, Z and fiR
    virtual Phasors phasors() const = 0;      // their lengths
    virtual double share(double) const = 0;   // of a length in the diagram, of the total
    virtual double spocitejZ2(double x) = 0;  // at x px on the frequency axis
    virtual double spocitejXL2(double x) = 0;
    virtual double spocitejXC2(double x) = 0;
    virtual double spocitejFI3(double x) = 0;  // rad
    virtual double topOfScale() const = 0;     // of the second view
    virtual double lineR() const = 0;          // the height of the resistor's line
    virtual std::string extraText() const = 0;
    virtual bool hasExtra() const = 0;
    virtual void toggled() = 0;
    virtual bool toggleIn(int view) const = 0;
    virtual int labelLook(int view) const = 0;

    void hodnoty();
    void pocitejGraf1();
    void pocitejGraf2();
    void pocitejGraf3();
    void nastavVoditka();
    void showLabels(int look);
    double frequency(double x) const { return x * docasnaF0 / (maxX / 2.0); }  // Hz
    double angular(double x);                                                  // the same as 2 pi f
    bool isFirstForm() const { return toggle.label() == kind.first; }
    int view() const;  // 1 to 3
    bool hasAny() const { return R > 0 || L > 0 || C > 0; }

    const Kind kind;
    double R = 0, L = 0, C = 0, F = 1;  // ohm, H, F, Hz
    double omega = 0, XL = 0, XC = 0, Z = 0, fiR = 0, fiS = 0, F0 = 0;
    double docasnaF0 = 1;  // Hz: the middle of the frequency axis

    stage::Item &MCuR = add("MCuR"), &MCuL = add("MCuL"), &MCuC = add("MCuC");
    stage::Item& MCnozickaCivka = MCuL.add("MCnozickaCivka");

private:
    void drawGround();
    void buildViews();
    void buildPanel();
    void buildEntries();
    stage::Film& label(const std::string& name, const std::vector<std::string>& looks,
                       stage::Colour);

    void tlacitkoKlikR(int place);
    void tlacitkoKlikL(int place);
    void tlacitkoKlikC(int place);
    void tlacitkoKlikF(int place);
    void nastavTeckuR();
    void nastavTeckuL();
    void nastavTeckuC();
    void nastavTeckuF();
    void vypocitejOdpor();
    void vypocitejIndukcnost();
    void vypocitejKapacitu();
    void vypocitejFrekvenci();
    bool countsUp() const { return MCznamenko.frame() == 1; }

    void writePanel();
    void Graf1();
    void tlacitkoKlikGraf2();
    void tlacitkoKlikGraf3();
    void choose(int view);
    void showParts(bool branches);
    void placeFrequencyMarks();
    double pomerVeliciny2(double value) const { return -maxY * value / maxR; }
    double pomerVeliciny3(double value, double top) const { return -maxY * value / top; }
    template <class Sample>
    void curve(stage::Colour, Sample);

    stage::Text& row(const char* name, int look, int line);
    void write(stage::Text&, const std::string& symbol, stage::Colour, const std::string& markup);
    void readPhasors(double u, double v);
    void readImpedances(double u);
    void readPhase(double u);
    void mouseMOVE_ukazovatko();

    RlcParts parts{*this, kind.places};
    stage::Text &hodnotaOdporu, &hodnotaKondenzatoru;
    DigitEntry entryR, entryL, entryC, entryF;
    stage::Film& MCznamenko;
    stage::Button &MCgraf1, &MCgraf2, &MCgraf3, &toggle;

    stage::Item &MCosaX = add("MCosaX"), &MCosaY = add("MCosaY");
    stage::Item &MCcaraX = add("MCcaraX"), &MCcaraY = add("MCcaraY");
    stage::Item& MCcaraHodnota = add("MCcaraHodnota");
    stage::Item &MCcaraXvoditko = add("MCcaraXvoditko"), &MCcaraYvoditko = add("MCcaraYvoditko");
    stage::Item &MCpaprsek = add("MCpaprsek"), &MCuhel = add("MCuhel");
    stage::Item &MCsipkaZ = add("MCsipkaZ"), &MCsipkaLC = add("MCsipkaLC"),
                &MCsipkaR = add("MCsipkaR"), &MCsipkaC = add("MCsipkaC"),
                &MCsipkaL = add("MCsipkaL");
    stage::Film &MCR, &MCXL, &MCXC, &MCZ, &MCXLC;
    stage::Item &MCfi = add("MCfi"), &MCfi3 = add("MCfi3"), &MCf = add("MCf");
    stage::Item &MCpi2 = add("MCpi2"), &MCpi2m = add("MCpi2m");
    stage::Film& MCf0;
    stage::Film& MChodnotyXY;
    stage::Item& MCukazovatko = add("MCukazovatko");
    InfoPanel& MCpanel;
    stage::Item& vztahy;
    stage::Button& Bukazat;
    stage::Text *Rtext, *Ltext, *Ctext, *Ftext, *XLtext, *XCtext, *Ztext, *extra, *FItext, *F0text;
    stage::Item *MCvzorecf0, *MCvzorecSpodek;
    bool coUkazat = true;  // the panel's first page

    bool POPRVE = true;
    int maxX = 1, maxY = 1;                    // px: of a view
    double maxR = 1;                           // the value at its top
    double pomer = 1, pomerX = 1, pomerY = 1;  // units in a px
};

}  // namespace kit
