// What the field looks like: a lattice of arrows along it, as thick as it is strong, and a map of
// the potential in red and blue.
#pragma once

#include <vector>

#include "sims/electricity/elpole_pole/field.h"
#include "stage/item.h"

namespace elpole_pole {

class CvektorEpole : public stage::Item {
public:
    CvektorEpole();
    double intenzitaX = 0, intenzitaY = 0;  // 1/px^2
    double intenzita = 0;                   // the length of that vector
    double uhel = 0;                        // degrees
};

class CpotencialPole : public stage::Item {
public:
    CpotencialPole();
    double potencial = 0;  // 1/px
};

struct Rozsah {
    double od, po;
};

class Mapa {
public:
    // The first two show how the field goes on to the edges of the screen.
    Mapa(stage::Item& okoliFI, stage::Item& okoliE, stage::Item& MCpotencialy,
         stage::Item& MCvektoryE);

    // `force`: also while it is not shown.
    void vypocitejIntenzitu(const Naboje&, bool force);
    void vypocitejPotencial(const Naboje&, bool force);

    bool ukazovatIntenzitu = true, ukazovatPotencial = true;

    Rozsah E{0, 0};      // of all arrows: the weakest and the strongest
    Rozsah FI{0, 0};     // of the cells that are shown
    Rozsah FI100{0, 0};  // the same two as labels write them, from -70 to 70 at most
private:
    void ukazVektory(const Naboje&);
    void obarviPole(const Naboje&);

    stage::Item &okoliFI, &okoliE;
    std::vector<CvektorEpole*> poleVektoruE;
    std::vector<CpotencialPole*> polePotencialuFI;
};

}  // namespace elpole_pole
