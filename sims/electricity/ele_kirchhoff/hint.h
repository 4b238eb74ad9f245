// What the circuit is about, until the first touch: its currents, and that as much flows into a
// node as out of it.
#pragma once

#include "sims/electricity/ele_kirchhoff/grid.h"

namespace ele_kirchhoff {

class Hint : public stage::Item {
public:
    Hint(Grid&, const stage::Rect& card);

protected:
    void touchedElsewhere() override;

private:
    void writeCurrents(const Analysis&, const std::vector<double>& currents,
                       const stage::Rect& card);

    Grid& grid;
};

}  // namespace ele_kirchhoff
