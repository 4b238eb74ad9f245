// What the circuit is about, until the first touch: its currents, and that as much flows into a
// node as out of it.
#pragma once

#include "sims/electricity/ele_kirchhoff/board.h"

namespace ele_kirchhoff {

class Hint : public stage::Item {
public:
    explicit Hint(Grid&);

protected:
    void touchedElsewhere() override;

private:
    void writeCurrents(const Analysis&, const std::vector<double>& currents);

    Grid& grid;
};

}  // namespace ele_kirchhoff
