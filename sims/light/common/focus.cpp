#include "sims/light/common/focus.h"

#include "stage/formula.h"

namespace kit {

void drawFocus(stage::Drawing& art, const char* letters, stage::Point where, double size) {
    art.add(stage::formula(letters, size, focusColour), stage::at(where));
    art.fill(focusColour).circle(0, 0, 2.4).endFill();
}

}  // namespace kit
