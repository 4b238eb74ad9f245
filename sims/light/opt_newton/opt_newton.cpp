// The Newtonian telescope: a concave mirror gathers the light, a flat one throws it out to the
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
constexpr double skyScale = 1.6;                  // so that the star boxes reach the screen's edges
constexpr Point vertex{600, 196};                 // px: the concave mirror's vertex

class Newton : public stage::Module {
public:
    Newton();

private:
    void addSky();

    kit::StarField stars{speedX};
    // The sky's layers of stars; the light on its way, its breaks, and the rocket.
    Item &MCnebe3 = add("MCnebe3"), &MCnebe2 = add("MCnebe2"), &MCnebe1 = add("MCnebe1");
    Item &MCpaprsek1 = add("MCpaprsek1"), &MCpaprsek2 = add("MCpaprsek2"),
         &breakBefore = add("breakBefore"), &breakBehind = add("breakBehind"),
         &MCdorvel = add("MCdorvel");
    stage::Button& tlacitkoR;
    stage::Film& tlacitkoW;
    MCvysvetleni_4& MCvysvetleni;
    stage::EveryFrame akceKresleni{*this, [this] { stars.updateStars(); }};
};

Newton::Newton()
    : Module(sceneSize),
      tlacitkoR(kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, kit::lowerLeft(*this).x,
                                  kit::lowerLeft(*this).y)),
      tlacitkoW(kit::addPauseToggle(*this, "tlacitkoW", tlacitkoR.x + 56, tlacitkoR.y)),
      MCvysvetleni(
          add<MCvysvetleni_4>("MCvysvetleni", Surroundings{.colours = {0xFFFF00, 0xFFCC99},
                                                           .layers = {&MCpaprsek1, &MCpaprsek2},
                                                           .MCdorvel = MCdorvel,
                                                           .tlacitkoW = tlacitkoW})) {
    kit::space(*this);
    addSky();
    MCdorvel.moveTo(58, 34);
    drawRocket(MCdorvel.art);
    MCdorvel.setScale(1.6);
    // Miles lie between the light's start and its end.
    breakBefore.moveTo(MCdorvel.place() + Point{90, 30});
    breakBefore.rotation = 18;
    breakBehind.moveTo(vertex + Point{-376, -6});
    breakBehind.scaleY = 2.6;
    for (Item* lines : {&breakBefore, &breakBehind}) kit::drawBreakLines(lines->art);

    MCvysvetleni.moveTo(vertex);
    raise(tlacitkoR);
    raise(tlacitkoW);
    tlacitkoR.onTap = [this](auto&) { MCvysvetleni.restart(); };
    tlacitkoW.onTap = [this](auto&) { MCvysvetleni.run(!MCvysvetleni.runs()); };
    akceKresleni.start();
}

// The rocket flies upwards: the boxes stand on their side, their stars fall.
void Newton::addSky() {
    Item* const skies[] = {&MCnebe1, &MCnebe2, &MCnebe3};
    for (std::size_t i = 0; i < kit::starLayers.size(); ++i) {
        kit::StarLayer layer = kit::starLayers[i];
        layer.size = 0.7 * std::sqrt(layer.size) / skyScale;  // all stay in the background
        skies[i]->clip = stage::Rect{0, 0, starboxW, starboxH};
        skies[i]->rotation = -90;
        skies[i]->setScale(skyScale);
        skies[i]->moveTo(320 - skyScale * starboxH / 2, 200 + skyScale * starboxW / 2);
        skies[i]->finger = stage::Finger::through;
        stars.createField(layer, *skies[i], {0, 0, starboxW, starboxH});
    }
}

const stage::Registration here = stage::simulation<Newton>("opt_newton");

}  // namespace
}  // namespace opt_newton
