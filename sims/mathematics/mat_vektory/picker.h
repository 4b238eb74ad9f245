// The colour picker: the 216 colours whose channels take six values each, and a field for a
// hexadecimal one. It tells `onVyberBarvy` that a colour has been confirmed; its owner reads
// `barva` and removes it.
#pragma once

#include "stage/controls/text_input.h"

namespace mat_vektory {

class CvyberBarvu : public stage::Item {
public:
    // The grid's left top corner in own px, and the colour to start with.
    CvyberBarvu(int x, int y, stage::Colour barva);

    stage::Colour barva;
    stage::Handler<void> onVyberBarvy;

private:
    void pohybMysi(stage::Point);
    void najitPolicko(stage::Colour);
    void oznac(int sloupec, int radek);
    void napis();
    void zmenaBarvy();

    const int xx, yy;
    Item& MCpozadi = add("MCpozadi");          // the panel
    Item& MCsouradnice = add("MCsouradnice");  // the cells
    Item& MCramecek = add("MCramecek");        // the mark around the current one
    Item& MCtextPole = add("MCtextPole");      // the field's frame
    stage::TextInput& MCtext;
};

// The colour of a cell; white outside the grid.
stage::Colour najitBarvu(int sloupec, int radek);

}  // namespace mat_vektory
