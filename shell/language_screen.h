// Asks for the language on the first run: five of the 25 at a time, with an arrow above and below.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "shell/languages.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace shell {

class LanguageScreen : public stage::Item {
public:
    explicit LanguageScreen(std::function<void(const std::string& code)> vyberJazyka);

    void layOut(double width, double height);

private:
    void naplnJazyky();                                 // puts the buttons in their slots
    void posunJazyku(int by);                           // by so many languages; back: below 0
    void repeatWhileHeld(stage::Button&, int towards);  // an arrow: held, it goes on by itself

    stage::Button &tlacitkoZpet, &tlacitkoVpred;           // to earlier and to later languages
    std::array<stage::Button*, languages.size()> buttons;  // `tlacitko0` to `tlacitko24`
    int poziceJazyku = 0;                                  // the language in the top slot
    double wheelTurn = 0;   // notches that a wheel turned, not used yet
    int heldDirection = 0;  // of the arrow that is held
    stage::Timer repeating;
    double vyskaTlacitka = 0, mezeraTlacitka = 0;  // px: height of a button, gap between two
};

}  // namespace shell
