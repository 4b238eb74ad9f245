// The table in which one composes what each end of the machine sends: half-waves, waves and gaps in
// three sizes. It shows only while nothing runs.
#pragma once

#include <string>

#include "sims/waves/kv_velmor/model.h"
#include "stage/controls/button.h"
#include "stage/film.h"

namespace kv_velmor {

struct Piece {
    char kind;  // P half-wave, V wave, M gap
    char size;  // 1, 2 or 5 (a half)
    char sign;  // + or -, of a gap _

    double multiple() const { return size == '5' ? 0.5 : size - '0'; }
    int length() const { return int((kind == 'V' ? 20 : 10) * multiple()); }  // rods
    // Whether each of its half-waves turns the rods to angles above 0. Seen from the left to the
    // right, a piece has the same shape at either end.
    std::vector<bool> halfWaves(bool atLeft) const;
};

class Table : public stage::Item {
public:
    // The table starts the run by filling VLNY.
    Table(globalniVelmor&, std::vector<CvlnaVelmor>& VLNY);

private:
    struct Side {
        bool atLeft;
        std::vector<Piece> train;               // the first one is sent first
        std::vector<stage::Item*> pictures;     // of each half-wave and gap, oldest first
        char size = '1';                        // of what is added next
        std::vector<stage::Item*> buttons;      // they add and delete
        std::vector<stage::Item*> substitutes;  // each in the place of a button that is not allowed
        stage::Film *endPicture = nullptr, *sizeButton = nullptr, *endButton = nullptr;
        int length() const;                       // rods
        Piece pieceOf(std::size_t button) const;  // what it adds
    };

    void addStrip();
    void addButtons(Side&);
    void addMiddle();
    void addHandle();
    void addButton(Side&, int j, stage::Point, std::function<void()> tapped);

    void nastaveniVln();    // takes the trains of a preset
    void nastaveniKoncu();  // shows whether the ends are fixed
    void addPiece(Side&, const Piece&);
    void removeLast(Side&);
    void arrange(Side&);
    void showSize(Side&);
    void kontrolaDelkyVln();       // allows what there is room for
    void tlacitkoKlikVybratRun();  // sends both trains
    double send(const Side&);      // sends a side's train; returns how many seconds that takes
    bool& isFixed(const Side& s) { return s.atLeft ? state.PEVNYzacatek : state.PEVNYkonec; }

    globalniVelmor& state;
    std::vector<CvlnaVelmor>& VLNY;
    int poradi = 0;  // of the preset
    Side L{.atLeft = true}, R{.atLeft = false};
    stage::Item& MCnastaveni;    // both trains
    stage::Item& MCtabulkaMove;  // the table's handle
    stage::Button* bRun = nullptr;
    stage::Item* MCrun = nullptr;  // in its place while there is nothing to send
};

}  // namespace kv_velmor
