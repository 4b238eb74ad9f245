// All values of an RLC circuit; a second page shows the relations between them.
#pragma once

#include <string>
#include <vector>

#include "common/info_panel.h"
#include "sims/electricity/common/rlc_law.h"
#include "stage/text.h"

namespace kit {

class RlcPanel : public InfoPanel {
public:
    // A line that only one kind of circuit has.
    struct Extra {
        const char *name, *symbol;
        std::string (*text)(const RlcModel&);  // empty: it isn't seen
    };
    RlcPanel(const Extra&, const std::vector<std::string>& relations);

    void write(const RlcModel&);
    void showPage();  // the chosen one, if the panel is open

    stage::Text &Rtext, &Ltext, &Ctext, &Ftext;  // the values as they were entered

private:
    stage::Text& addLine(const char* name, const char* formula, double x, double y, stage::Colour);

    const Extra extra;
    stage::Text &XLtext, &XCtext, &extraText, &Ztext, &FItext, &F0text;
    stage::Item &MCvzorecf0, &MCvzorecSpodek;  // the formula of resonance, its denominator
    stage::Item& vztahy;                       // the second page
    stage::Button& Bukazat;                    // turns the page
    bool coUkazat = true;                      // the first page is chosen
};

}  // namespace kit
