// A number or a short text as a row of drawn letters, one item for each.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/film.h"
#include "stage/time.h"

namespace stage {
class Stepper;
}

namespace kit {

enum class Alignment : int { left, right, centre };  // from a place on, up to it, around it

class CvertikalniText : public stage::Film {
public:
    CvertikalniText();

    // Of the letters that are made from now on.
    int typPisma = 0;  // 0 Arial, 1 Times
    stage::Colour barva = 0;

    Alignment zarovnani = Alignment::left;  // none of the three: nothing is written
    int odkud = 0;                          // px: the place that the alignment refers to

    void ukazCislo(double value);              // in its shortest decimal form
    void ukazString(const std::string& text);  // signs that the letters lack stay blank
    void showOver(const stage::Stepper&);      // its value, as large as its field has room for
    // From now on these letters stand for the stepper's own number, except while it is typed. Not
    // on a computer: there the scene stands upright.
    void coverNumber(stage::Stepper&);
    const std::string& text() const { return written; }

private:
    std::string written;
    std::vector<Film*> films;  // as many as the longest text had
    std::optional<stage::EveryFrame> cover;
};

}  // namespace kit
