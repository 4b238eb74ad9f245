// Silicon in three steps: a cell of its crystal in space, the crystal put together from such cells,
// and the flat drawing that stands for it. Each atom has four bonds, always.
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/pol_kremik/assembly.h"
#include "sims/electricity/pol_kremik/planar.h"
#include "sims/electricity/pol_kremik/unit_cell.h"

namespace pol_kremik {
namespace {

// In the meshes of the flat crystal, whose atoms stand every 100 px from x = 20.
constexpr stage::Point vlevo{70, 250}, vpravo{570, 250}, dole{570, 350};

class Kremik : public stage::Module {
public:
    Kremik();

private:
    void nastaveni(int obrazovka);

    int POZICE = 0;      // which of the three is shown
    bool POPRVE = true;  // the crystal has not been put together yet
    Pohled pohled;
    stage::Item* obraz = nullptr;
    stage::Button &MCprevious, &MCnext;
};

stage::Button& pridejSipku(stage::Item& scene, const char* name, bool vpred, stage::Point stredem) {
    const double velikost = velikosti.runButton;
    return kit::addArrowButton(scene, name, vpred, stredem.x - velikost / 2,
                               stredem.y - velikost / 2, velikost, velikost);
}

Kremik::Kremik()
    : Module(scena),
      MCprevious(pridejSipku(*this, "MCprevious", false, vlevo)),
      MCnext(pridejSipku(*this, "MCnext", true, vpravo)) {
    kit::darkRoom(*this);
    const double logo = velikosti.button;
    kit::addLogoButton(*this, dole.x - 0.6 * logo, dole.y - logo / 2, logo, true);
    MCprevious.onTap = [this](auto&) { nastaveni((POZICE + 2) % 3); };
    MCnext.onTap = [this](auto&) { nastaveni((POZICE + 1) % 3); };
    nastaveni(0);
}

// Each picture is built anew when it is shown, below the arrows.
void Kremik::nastaveni(int obrazovka) {
    POZICE = obrazovka;
    MCprevious.visible = POZICE == 2 || (POZICE == 1 && !POPRVE);
    MCnext.visible = POZICE != 1 || !POPRVE;
    if (obraz) obraz->leave();

    switch (POZICE) {
        case 0: {
            auto& MCkremik = add<CpoloKremik1>("MCkremik", pohled);
            if (!POPRVE) MCkremik.ukazPouzite();
            obraz = &MCkremik;
            break;
        }
        case 1:
            POPRVE = false;
            obraz = &add<CpoloKremik2>("MCbunka", [this] {
                MCprevious.visible = true;
                MCnext.visible = true;
            });
            break;
        default:
            obraz = &add<CpoloKremik3>("MCmrizka");
    }
    raise(MCprevious);
    raise(MCnext);
}

const stage::Registration here = stage::simulation<Kremik>("pol_kremik");

}  // namespace
}  // namespace pol_kremik
