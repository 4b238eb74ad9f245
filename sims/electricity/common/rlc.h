// A resistor, a coil and a capacitor on an alternating source: what the series and the parallel
// circuit share. Values are entered digit by digit; three views show the phasors, the impedances
// and the phase against the frequency, and a pointer reads them.
#pragma once

#include "common/info_panel.h"
#include "sims/electricity/common/rlc_law.h"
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
        // Name of the button that changes the form, its labels.
        const char *toggle, *first, *second;
        Reading (*law)(const Parts&, double omega);
        bool parallel;  // the coil's phasor points down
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

    virtual double topOfScale() const = 0;  // of the second view
    virtual std::string extraText() const = 0;
    virtual bool hasExtra() const = 0;
    virtual void toggled() = 0;
    virtual bool toggleIn(int view) const = 0;
    virtual int labelLook(int view) const = 0;

    void readValues();
    // Draw the phasors, the impedances, the phase.
    void pocitejGraf1();
    void pocitejGraf2();
    void pocitejGraf3();
    void nastavVoditka();  // the pointer's lines, and what it reads
    void showLabels(int look);
    double frequency(double x) const { return x * docasnaF0 / (maxX / 2.0); }  // Hz
    bool isFirstForm() const { return toggle.label() == kind.first; }
    int view() const;  // 1 to 3
    bool hasAny() const { return R > 0 || L > 0 || C > 0; }

    const Kind kind;
    double R = 0, L = 0, C = 0, F = 1;  // ohm, H, F, Hz
    Reading reading{};                  // at this frequency
    double XL = 0, XC = 0, Z = 0;       // ohm
    double fiR = 0, fiS = 0;            // the phase, in rad and in degrees
    double F0 = 0;                      // Hz: of resonance
    double docasnaF0 = 1;               // Hz: the middle of the frequency axis

    // What the circuit draws at each part: its voltage, or its branch with the lead to the coil's
    // right pin.
    stage::Item &MCuR = add("MCuR"), &MCuL = add("MCuL"), &MCuC = add("MCuC");
    stage::Item& MCnozickaCivka = MCuL.add("MCnozickaCivka");

private:
    // At x px on the frequency axis, in the second view's unit.
    Reading readAt(double x) const {
        const Reading r = kind.law({R, L, C}, 2 * stage::pi * frequency(x));
        return kind.parallel && isFirstForm() ? inverse(r) : r;
    }
    double spocitejZ2(double x) const { return readAt(x).total; }
    double spocitejXL2(double x) const { return readAt(x).L; }
    double spocitejXC2(double x) const { return readAt(x).C; }
    double spocitejFI3(double x) const { return readAt(x).phase; }  // rad
    double lineR() const { return readAt(0).R; }

    void drawGround();
    void buildViews();
    void buildAxes();
    void buildPhasors();
    void buildLetters();
    void buildPointer();
    void buildRows();  // of the readout
    void buildViewButtons();
    void buildPanel();
    void buildEntries();
    stage::Film& addLabel(const std::string& name, const std::vector<std::string>& looks,
                          stage::Colour);

    // A digit was tapped, the point moved; the value is read anew.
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
    // Choose a view.
    void Graf1();
    void tlacitkoKlikGraf2();
    void tlacitkoKlikGraf3();
    void choose(int view);
    void showParts(bool branches);
    void placeLetters();  // of the phasors
    void placeFrequencyMarks();
    // px: the y of a value in the second view, in the third one.
    double pomerVeliciny2(double value) const { return -maxY * value / maxR; }
    double pomerVeliciny3(double value, double top) const { return -maxY * value / top; }
    template <class Sample>
    void drawCurve(stage::Colour, Sample);

    stage::Text& addRow(const char* name, int look, int line);
    void write(stage::Text&, const std::string& symbol, stage::Colour, const std::string& markup);
    void readPhasors(double u, double v);
    void readImpedances(double u);
    void readPhase(double u);
    void placeReadout(int view, stage::Point pointer);
    void keepApart(double line, const std::vector<double>& dots);
    void drawDot(stage::Point, stage::Colour);
    void mouseMOVE_ukazovatko();

    RlcParts parts{*this, kind.places};
    stage::Text &hodnotaOdporu, &hodnotaKondenzatoru;  // codes in the drawing
    DigitEntry entryR, entryL, entryC, entryF;
    stage::Film& MCznamenko;                              // whether a tap counts up or down
    stage::Button &MCgraf1, &MCgraf2, &MCgraf3, &toggle;  // the views, the form

    stage::Item &MCosaX = add("MCosaX"), &MCosaY = add("MCosaY");      // the axes
    stage::Item &MCcaraX = add("MCcaraX"), &MCcaraY = add("MCcaraY");  // to the total's tip
    stage::Item& MCcaraHodnota = add("MCcaraHodnota");                 // the frequency that is set
    // The pointer's lines.
    stage::Item &MCcaraXvoditko = add("MCcaraXvoditko"), &MCcaraYvoditko = add("MCcaraYvoditko");
    // Phasors and curves, the end of the angle's arc, the phasors' heads.
    stage::Item &MCpaprsek = add("MCpaprsek"), &MCuhel = add("MCuhel");
    stage::Item &MCsipkaZ = add("MCsipkaZ"), &MCsipkaLC = add("MCsipkaLC"),
                &MCsipkaR = add("MCsipkaR"), &MCsipkaC = add("MCsipkaC"),
                &MCsipkaL = add("MCsipkaL");
    stage::Item& readPoints = add("readPoints");  // what the pointer reads, on the curves
    // Letters at phasors and curves, at the angle, at the axes, and marks on these.
    stage::Film &MCR, &MCXL, &MCXC, &MCZ, &MCXLC;
    stage::Item &MCfi = add("MCfi"), &MCfi3 = add("MCfi3"), &MCf = add("MCf");
    stage::Item &MCpi2 = add("MCpi2"), &MCpi2m = add("MCpi2m");
    stage::Film& MCf0;
    stage::Film& MChodnotyXY;  // the card with what the pointer reads
    stage::Item& MCukazovatko = add("MCukazovatko");
    InfoPanel& MCpanel;
    stage::Item& vztahy;     // its second page: the relations
    stage::Button& Bukazat;  // turns the page
    stage::Text *Rtext, *Ltext, *Ctext, *Ftext, *XLtext, *XCtext, *Ztext, *extra, *FItext, *F0text;
    stage::Item *MCvzorecf0, *MCvzorecSpodek;  // the formula of resonance, its denominator
    bool coUkazat = true;                      // the panel's first page

    bool POPRVE = true;      // no finger has taken the pointer yet: it goes with the total's tip
    stage::Point start;      // px: where such a pointer reads the curves
    int maxX = 1, maxY = 1;  // px: of a view
    double maxR = 1;         // the value at its top
    double ratio = 1, pomerX = 1, pomerY = 1;  // units in a px
};

}  // namespace kit
