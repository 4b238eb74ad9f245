// A resistor, a coil and a capacitor on an alternating source: what the series and the parallel
// circuit share. Three views show the phasors, the impedances and the phase against the frequency,
// and a pointer reads them.
#pragma once

#include "sims/electricity/common/rlc_entry.h"
#include "sims/electricity/common/rlc_panel.h"
#include "sims/electricity/common/rlc_parts.h"
#include "sims/electricity/common/rlc_readout.h"
#include "stage/module.h"

namespace kit {

class Rlc : public stage::Module {
public:
    struct Entry {
        int number, point, row;  // as `DigitEntry` has them
    };
    // How one circuit differs from the other.
    struct Kind {
        Entry R, L, C, F;  // at the start
        RlcParts::Places places;
        stage::Point codeR, codeC;   // where the values stand in the drawing
        const char* toggle;          // name of the button that changes the form (`isFirstForm`)
        const char *first, *second;  // its label in either form
        bool isParallel;             // else in series
        // The quantities' letters by look: for phasors, impedances, admittances.
        std::vector<std::string> lettersR, lettersL, lettersC, lettersZ, lettersLC;
        std::vector<std::string> relations;  // on the panel's second page
        RlcPanel::Extra extra;
    };

protected:
    explicit Rlc(const Kind&);
    void setUp();  // in the circuit's own constructor
    static void drawSource(stage::Drawing&, stage::Point middle, double radius);
    // px from MCuL's origin down to the lead to the coil's right pin: at its foot, on its axis.
    static constexpr double footLead = 35, axisLead = footLead - RlcParts::coilFoot;

    virtual double topOfScale() const = 0;      // of the second view
    virtual bool toggleIn(int view) const = 0;  // whether a view lets the form change
    virtual int labelLook(int view) const = 0;  // the look of the letters in a view

    // Hz, in the middle of the frequency axis.
    double docasnaF0() const { return model.resonates() ? model.F0() : model.F; }
    // Hz, at x px on the frequency axis.
    double frequency(double x) const { return x * docasnaF0() / (maxX / 2.0); }

    const Kind kind;
    RlcModel model{{}, kind.isParallel};
    int view = 1;             // 1 to 3
    bool isFirstForm = true;  // true: a series circuit shows voltages, a parallel one impedances

    // What the circuit draws at each part: its voltage, or its branch with the lead to the coil's
    // right pin.
    stage::Item &MCuR = add("MCuR"), &MCuL = add("MCuL"), &MCuC = add("MCuC");
    stage::Item& MCnozickaCivka = MCuL.add("MCnozickaCivka");

private:
    // At x px on the frequency axis, in the second view's unit.
    Reading readAt(double x) const {
        const Reading r = model.at(frequency(x));
        return kind.isParallel && isFirstForm ? inverse(r) : r;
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
    void buildViewButtons();
    stage::Film& addLabel(const std::string& name, const std::vector<std::string>& looks,
                          stage::Colour);

    // Another value was entered.
    void vypocitejOdpor();       // of the resistance
    void vypocitejIndukcnost();  // of the inductance
    void vypocitejKapacitu();    // of the capacitance
    void vypocitejFrekvenci();   // of the frequency
    void readValues();

    // Choose a view.
    void Graf1();
    void tlacitkoKlikGraf2();
    void tlacitkoKlikGraf3();
    void choose(int now);
    void showLabels(int look);
    void pocitejGraf1();   // draws the phasors
    void pocitejGraf2();   // draws the impedances
    void pocitejGraf3();   // draws the phase
    void nastavVoditka();  // the pointer's lines, and what it reads
    void showParts();
    void placeLetters();  // of the phasors
    void placeFrequencyMarks();
    // px: the y of a value in the second view.
    double pomerVeliciny2(double value) const { return -maxY * value / maxR; }
    // The same in the third one, whose upper edge is `top`.
    double pomerVeliciny3(double value, double top) const { return -maxY * value / top; }
    template <class Sample>
    void drawCurve(stage::Colour, Sample);

    // What the pointer reads, u px to the right of the axes' crossing and v px above it.
    void readPhasors(double u, double v);
    void readImpedances(double u);
    void markCurves(double u);  // where the pointer's line crosses them, and their letters there
    void readPhase(double u);
    void placeReadout(stage::Point pointer);
    void keepApart(double line, const std::vector<double>& dots);  // the curves' letters
    void drawDot(stage::Point, stage::Colour);

    RlcParts parts{*this, kind.places};
    stage::Text &hodnotaOdporu, &hodnotaKondenzatoru;  // codes in the drawing
    RlcEntries entries{*this};
    stage::Button &MCgraf1, &MCgraf2, &MCgraf3, &toggle;  // the views, the form

    stage::Item &MCosaX = add("MCosaX"), &MCosaY = add("MCosaY");      // the axes
    stage::Item &MCcaraX = add("MCcaraX"), &MCcaraY = add("MCcaraY");  // to the total's tip
    stage::Item& MCcaraHodnota = add("MCcaraHodnota");                 // the frequency that is set
    // The pointer's lines.
    stage::Item &MCcaraXvoditko = add("MCcaraXvoditko"), &MCcaraYvoditko = add("MCcaraYvoditko");
    // MCpaprsek: phasors and curves; MCuhel: the end of the angle's arc.
    stage::Item &MCpaprsek = add("MCpaprsek"), &MCuhel = add("MCuhel");
    // The phasors' heads.
    stage::Item &MCsipkaZ = add("MCsipkaZ"), &MCsipkaLC = add("MCsipkaLC"),
                &MCsipkaR = add("MCsipkaR"), &MCsipkaC = add("MCsipkaC"),
                &MCsipkaL = add("MCsipkaL");
    stage::Item& readPoints = add("readPoints");   // what the pointer reads, on the curves
    stage::Film &MCR, &MCXL, &MCXC, &MCZ, &MCXLC;  // letters at phasors and curves
    // MCfi: the letter at the angle; MCfi3, MCf: those at the axes.
    stage::Item &MCfi = add("MCfi"), &MCfi3 = add("MCfi3"), &MCf = add("MCf");
    // Marks on the axis of the phase: pi / 2 and -pi / 2.
    stage::Item &MCpi2 = add("MCpi2"), &MCpi2m = add("MCpi2m");
    stage::Film& MCf0;  // the mark of resonance on the frequency axis
    RlcReadout& MChodnotyXY = add<RlcReadout>("MChodnotyXY");
    stage::Item& MCukazovatko = add("MCukazovatko");  // the pointer
    RlcPanel& MCpanel = add<RlcPanel>("MCpanel", kind.extra, kind.relations);

    stage::Point start;             // px: the pointer's first place
    int maxX = 1, maxY = 1;         // px: of a view
    double maxR = 1;                // the value at its top
    double pomerX = 1, pomerY = 1;  // units in a px
};

}  // namespace kit
