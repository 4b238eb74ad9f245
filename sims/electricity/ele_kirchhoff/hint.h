// What the circuit is about, until the first touch: its currents, and that as much flows into a
// node as out of it.
#pragma once

#include "sims/electricity/ele_kirchhoff/board.h"

namespace ele_kirchhoff {

class Napoveda : public stage::Item {
public:
    explicit Napoveda(Tabulka&);

protected:
    void touchedElsewhere() override;

private:
    void napisProudy(const Rozbor&, const std::vector<double>& proudy);

    Tabulka& tabulka;
};

}  // namespace ele_kirchhoff
