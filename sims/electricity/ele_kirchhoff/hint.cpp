#include "sims/electricity/ele_kirchhoff/hint.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/text.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

Hint::Hint(Grid& grid, const stage::Rect& card) : grid(grid) {
    finger = stage::Finger::through;
    Analysis analysis = najdiVetve(grid.schema);
    najdiSmycky(grid.schema, analysis);
    const std::vector<double> currents = computeCurrents(grid.schema, analysis);
    for (int i = 0; i < int(currents.size()); ++i) {
        analysis.poleVETVI[i].smer = currents[i] > 0;  // each arrow as its current flows
        grid.obarviVetev(analysis, i, branchColour(i));
    }
    writeCurrents(analysis, currents, card);
    stage::Stage::now().opened = this;  // it hears the next touch
}

void Hint::touchedElsewhere() {
    visible = false;
    grid.hideBranches();
}

// What flows into the first node = what flows out, each value below its letter.
void Hint::writeCurrents(const Analysis& analysis, const std::vector<double>& currents,
                         const stage::Rect& card) {
    const double letterY = card.y + 36, valueY = card.y + 80;  // px: their middles
    constexpr double letterSize = 32, valueSize = 13.8;        // px
    NodeEquation equation = nodeEquation(analysis, analysis.poleUZLU.front());
    std::stable_partition(equation.begin(), equation.end(),
                          [](const NodeCurrent& current) { return current.flowsIn; });
    kit::card(art, card, 11);
    const double columnWidth = card.width / double(equation.size());
    for (std::size_t i = 0; i < equation.size(); ++i) {
        const int branch = equation[i].vetev;
        const double x = card.x + (double(i) + 0.5) * columnWidth;
        const stage::Colour colour = branchColour(branch);
        art.addCentred(stage::formula("I_" + std::to_string(branch + 1), letterSize, colour),
                       {x, letterY});
        art.addCentred(stage::outlines(upravitHodnotu(std::abs(currents[branch]), "A"),
                                       {.size = valueSize, .colour = colour, .bold = true}),
                       {x, valueY});
        if (i == 0) continue;
        const bool changesSide = equation[i].flowsIn != equation[i - 1].flowsIn;
        art.addCentred(
            stage::outlines(changesSide ? "=" : "+", {.size = 26, .colour = palette::ink}),
            {x - columnWidth / 2, letterY});
    }
}

}  // namespace ele_kirchhoff
