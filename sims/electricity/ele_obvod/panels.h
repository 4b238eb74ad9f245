// The panels in the slots of the board, each with its jacks and with what stands on it.
#pragma once

#include <functional>
#include <vector>

#include "common/digits.h"
#include "sims/electricity/ele_obvod/places.h"
#include "stage/film.h"
#include "stage/text.h"

namespace ele_obvod {

// Frames 1 to 3 show the panel in use, one for each column. The later ones are pale: again one for
// each column and, where that can change, for what is out or in, open or closed.
class BoardPanel : public stage::Film {
public:
    BoardPanel(Board&, int panel, const char* basePlate);

    void nastavSouradnice(int row, int column);  // puts it into that slot
    void show();                                 // as the board says

    // Shows and hides the marks over its jacks, for a voltmeter's probe.
    void ukazVoltmetry();
    void skryjVoltmetry();
    std::function<void(Jack)> voltmetrKlik;  // one was tapped

    void showVoltage(int jack, double volts);
    void hideVoltages();

    stage::Point leadStart(int jack) const;  // where a cable leaves the plug in it

    const int panel;
    int radek = 0, sloupec = 0;            // row, column
    std::vector<stage::Item*> MCvoltmetr;  // those marks

protected:
    void addJacks();  // last of all: plugs, labels and marks lie above what stands there
    virtual void showPart() {}
    bool isInUse() const { return board.isInUse(panel); }

    Board& board;
    Panel& state;
    stage::Film& MCpodlozka;  // the base plate, with the sign

private:
    int picture() const;
    std::vector<stage::Item*> MCbananek;  // the plugs
    std::vector<stage::Text*> pocet;      // the voltages
};

class Battery : public BoardPanel {
public:
    Battery(Board&, int panel, std::function<void()> tapped);

private:
    void showPart() override;
    stage::Item &MCclanek, &MCzkrat;  // the cell, the flash at it
};

class BulbHolder : public BoardPanel {
public:
    BulbHolder(Board&, int panel, stage::Item& MCsvetlo, std::function<void()> tapped);

private:
    void showPart() override;
    void nastavitVlakno(double current);  // how the filament glows
    stage::Item &MCzavity,                // the holder without a bulb
        &MCbezZavitu;                     // the holder with one
    stage::Item& halo;                    // the light around it
    stage::Film& MCbanka;                 // the glass
    stage::Item& glow;                    // the lit glass
    stage::Film& MCvlakno;                // the filament
    stage::Item &MCstred,                 // the glass' middle
        &MCsvetlo;                        // the bulb's light in the dark
};

class Switch : public BoardPanel {
public:
    Switch(Board&, std::function<void()> tapped);

private:
    void showPart() override;
    stage::Film &sign, &MCpacka;  // MCpacka: the lever
};

class Connector : public BoardPanel {
public:
    Connector(Board& board, int panel) : BoardPanel(board, panel, "spojka") { addJacks(); }
};

class Rheostat : public BoardPanel {
public:
    // `changed`: the wiper has moved.
    Rheostat(Board&, std::function<void()> changed);

    // False while the circuits are about to be analysed anew: nobody can take the wiper, and one
    // that is being dragged changes only its value.
    bool povolit = true;

private:
    void showPart() override;
    void zapisOdpor();  // on both displays
    void mouseDOWNtahlo();
    void mouseMOVEtahlo(stage::Point touch);
    void mouseUPtahlo();

    const std::function<void()> changed;
    stage::Item& MCjezdec;  // the wiper
    std::vector<kit::SegmentDigit*> leftDigits, rightDigits;
    bool pohybReostat = false;  // a finger drags the wiper
};

}  // namespace ele_obvod
