// The Newtonian telescope: a hollow mirror gathers the light, a flat one throws it out to the
// eyepiece. The telescope follows a rocket, so that the stars behind it fly past.
#include <cmath>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/stars.h"
#include "common/toggles.h"
#include "sims/light/common/telescope.h"
#include "sims/light/opt_newton/diagram.h"
#include "sims/light/opt_newton/rocket.h"

namespace opt_newton {
namespace {

using stage::Item;
using stage::Point;

constexpr double starboxW = 400, starboxH = 600;  // px
constexpr double speedX = -20;                    // px a tick, before each layer's factor
constexpr double meritkoNebe = 1.6;               // so that the boxes reach to the screen's edges
constexpr Point vrchol{600, 196};                 // px: the hollow mirror's vertex

class Newton : public stage::Module {
public:
    Newton();

private:
    void postavNebe();

    kit::StarField hvezdy{speedX};
    Item &MCnebe3 = add("MCnebe3"), &MCnebe2 = add("MCnebe2"), &MCnebe1 = add("MCnebe1");
    Item &MCpaprsek1 = add("MCpaprsek1"), &MCpaprsek2 = add("MCpaprsek2"), &dalka1 = add("dalka1"),
         &dalka2 = add("dalka2"), &MCdorvel = add("MCdorvel");
    stage::Button& tlacitkoR;
    stage::Film& tlacitkoW;
    MCvysvetleni_4& MCvysvetleni;
    stage::EveryFrame akceKresleni{*this, [this] { hvezdy.updateStars(); }};
};

Newton::Newton()
    : Module({.width = 640, .height = 400}),
      tlacitkoR(kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, kit::lowerLeft(*this).x,
                                  kit::lowerLeft(*this).y)),
      tlacitkoW(kit::addPauseToggle(*this, "tlacitkoW", tlacitkoR.x + 56, tlacitkoR.y)),
      MCvysvetleni(add<MCvysvetleni_4>("MCvysvetleni", Okoli{.barva = {0xFFFF00, 0xFFCC99},
                                                             .paprsek = {&MCpaprsek1, &MCpaprsek2},
                                                             .MCdorvel = MCdorvel,
                                                             .tlacitkoW = tlacitkoW})) {
    kit::space(*this);
    postavNebe();
    MCdorvel.moveTo(58, 34);
    kresliRaketu(MCdorvel.art);
    MCdorvel.setScale(1.6);
    // Miles lie between the light's start and its end.
    dalka1.moveTo(MCdorvel.place() + Point{90, 30});
    dalka1.rotation = 18;
    dalka2.moveTo(vrchol + Point{-376, -6});
    dalka2.scaleY = 2.6;
    for (Item* dalka : {&dalka1, &dalka2}) kit::kresliDalku(dalka->art);

    MCvysvetleni.moveTo(vrchol);
    raise(tlacitkoR);
    raise(tlacitkoW);
    tlacitkoR.onTap = [this](auto&) { MCvysvetleni.zacniZnovu(); };
    tlacitkoW.onTap = [this](auto&) { MCvysvetleni.spust(!MCvysvetleni.bezi()); };
    akceKresleni.start();
}

// The rocket flies upwards: the boxes stand on their side, their stars fall.
void Newton::postavNebe() {
    Item* const nebe[] = {&MCnebe1, &MCnebe2, &MCnebe3};
    for (std::size_t i = 0; i < kit::starLayers.size(); ++i) {
        kit::StarLayer vrstva = kit::starLayers[i];
        vrstva.size = 0.7 * std::sqrt(vrstva.size) / meritkoNebe;  // all stay in the background
        nebe[i]->clip = stage::Rect{0, 0, starboxW, starboxH};
        nebe[i]->rotation = -90;
        nebe[i]->setScale(meritkoNebe);
        nebe[i]->moveTo(320 - meritkoNebe * starboxH / 2, 200 + meritkoNebe * starboxW / 2);
        nebe[i]->finger = stage::Finger::through;
        hvezdy.createField(vrstva, *nebe[i], {0, 0, starboxW, starboxH});
    }
}

const stage::Registration here = stage::simulation<Newton>("opt_newton");

}  // namespace
}  // namespace opt_newton
