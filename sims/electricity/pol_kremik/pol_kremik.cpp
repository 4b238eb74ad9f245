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

// Where the two arrows stand, and the logo: in the meshes of the flat crystal, whose atoms stand
// every 100 px from x = 20.
constexpr stage::Point left{70, 250}, right{570, 250}, bottom{570, 350};

class Silicon : public stage::Module {
public:
    Silicon();

private:
    void nastaveni(int screen);  // shows one of the three pictures

    int POZICE = 0;      // which of the three is shown
    bool POPRVE = true;  // the crystal has not been put together yet
    Turn turn;
    stage::Item* picture = nullptr;
    stage::Button &MCprevious, &MCnext;
};

stage::Button& addArrow(stage::Item& scene, const char* name, bool forward, stage::Point place) {
    const double size = sizes.runButton;
    return kit::addArrowButton(scene, name, forward, place.x - size / 2, place.y - size / 2, size,
                               size);
}

Silicon::Silicon()
    : Module(sceneSize),
      MCprevious(addArrow(*this, "MCprevious", false, left)),
      MCnext(addArrow(*this, "MCnext", true, right)) {
    kit::darkRoom(*this);
    const double logo = sizes.button;
    kit::addLogoButton(*this, bottom.x - 0.6 * logo, bottom.y - logo / 2, logo, true);
    MCprevious.onTap = [this](auto&) { nastaveni((POZICE + 2) % 3); };
    MCnext.onTap = [this](auto&) { nastaveni((POZICE + 1) % 3); };
    nastaveni(0);
}

// Each picture is built anew when it is shown, below the arrows.
void Silicon::nastaveni(int screen) {
    POZICE = screen;
    MCprevious.visible = POZICE == 2 || (POZICE == 1 && !POPRVE);
    MCnext.visible = POZICE != 1 || !POPRVE;
    if (picture) picture->leave();

    switch (POZICE) {
        case 0: {
            auto& MCkremik = add<CpoloKremik1>("MCkremik", turn);
            if (!POPRVE) MCkremik.showUsed();
            picture = &MCkremik;
            break;
        }
        case 1:
            POPRVE = false;
            picture = &add<CpoloKremik2>("MCbunka", [this] {
                MCprevious.visible = true;
                MCnext.visible = true;
            });
            break;
        default:
            picture = &add<CpoloKremik3>("MCmrizka");
    }
    raise(MCprevious);
    raise(MCnext);
}

const stage::Registration here = stage::simulation<Silicon>("pol_kremik");

}  // namespace
}  // namespace pol_kremik
