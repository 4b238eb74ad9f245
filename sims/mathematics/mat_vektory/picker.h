// The colour picker: the 216 colours whose channels take six values each, and a field for a
// hexadecimal one. It tells `onColourChosen` that a colour has been confirmed; its owner reads
// `barva` and removes it.
#pragma once

#include "stage/controls/text_input.h"

namespace mat_vektory {

class CvyberBarvu : public stage::Item {
public:
    // The grid's left top corner in own px, and the colour to start with.
    CvyberBarvu(int x, int y, stage::Colour colour);

    stage::Colour barva;
    stage::Handler<void> onColourChosen;

private:
    void pohybMysi(stage::Point);      // the pointer has moved
    void najitPolicko(stage::Colour);  // takes a colour that has a cell
    void mark(int column, int row);
    void write();
    void zmenaBarvy();  // another one was typed

    const int xx, yy;                          // px: where the grid begins
    Item& MCpozadi = add("MCpozadi");          // the panel
    Item& MCsouradnice = add("MCsouradnice");  // the cells
    Item& MCramecek = add("MCramecek");        // the mark around the current one
    Item& MCtextPole = add("MCtextPole");      // the field's frame
    stage::TextInput& MCtext;
};

// The colour of a cell; white outside the grid.
stage::Colour najitBarvu(int column, int row);

}  // namespace mat_vektory
