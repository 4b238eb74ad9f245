// The Galilean telescope: two lenses show a far thing larger and upright.
#include <cmath>

#include "common/backdrop.h"
#include "common/person.h"
#include "sims/light/common/telescope.h"
#include "sims/light/opt_galileo/diagram.h"
#include "sims/light/opt_galileo/puppet.h"

namespace opt_galileo {
namespace {

using stage::Drawing;
using stage::Point;

constexpr Point target{456, 74};       // px: the middle of the objective
constexpr double gap = 36;             // px: half the gap between the break lines
constexpr Point puppetPlace{150, 26};  // px: the tip of the puppet's cap

void drawSign(Drawing& art) {  // the puppet's head
    art.fill(0xFFFFFF).path("M0 -0.62L0.34 0.02H-0.34Z").circle(0, 0.26, 0.27).endFill();
}

const kit::TelescopeDetails galilean{
    .rychlost = 8,
    .zastavit = 220,
    .target = target,
    .colours = {0xFF6666, 0xFFCC00, 0xFF99FF, 0x99CCFF, 0x99CCFF},
    .flatter = 0,
    .posunScroll = 0.4,
    .turnsAt = 2.0 / 3,
    .button = "tlacitkoPINO",
    .drawSign = drawSign,
};

class Galileo : public kit::Telescope {
public:
    Galileo();

private:
    void moveFigure(bool moves) override { puppet.move(moves); }
    void turnMarks() override { MCskryt.rotation = stage::degrees(std::atan(slope())); }
    void addLand();

    // The puppet, a person (MCpozorovatel) who looks at it, and the marks for the miles between
    // them.
    stage::Item &MCpino = add("MCpino"), &MCpozorovatel = add("MCpozorovatel"),
                &MCskryt = add("MCskryt");
    Puppet puppet{MCpino};
    MCvysvetleni_11& MCvysvetleni = add<MCvysvetleni_11>("MCvysvetleni", details.colours);
};

Galileo::Galileo() : Telescope(galilean) {
    addLand();
    setIndex(MCpino, 0);
    setIndex(MCpozorovatel, 0);
    MCpino.moveTo(puppetPlace);
    MCskryt.moveTo((puppetPlace + target) * 0.5);
    for (const double side : {-1.0, 1.0}) kit::drawBreakLines(MCskryt.art, side * gap);
    MCskryt.art.fill(0xFFFFFF, 0.85);
    for (const double x : {-14.0, 0.0, 14.0}) MCskryt.art.circle(x, 0, 1.5);
    MCskryt.art.endFill();
    MCpozorovatel.moveTo(562, 205);
    MCpozorovatel.scaleX = -1;
    kit::person(MCpozorovatel.art, {.height = 132,
                                    .faces = kit::Faces::right,
                                    .shirt = 0x6B4A86,
                                    .looks = kit::people[1],
                                    .right = Point{44, -112}});
    begin(MCpino, MCvysvetleni);
}

// Dusk, so that one sees the light.
void Galileo::addLand() {
    const double width = size.width + 2 * kit::beyond;
    backdrop.fill(stage::Gradient{.stops = {{0, 0x1D2F52}, {0.6, 0x4A6396}, {1, 0xE9B48C}},
                                  .box = {0, 0, size.width, 150},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, width, kit::beyond + 150).endFill();
    kit::drawLand(*this, 0x4B5A78, 0x35503F);
}

const stage::Registration here = stage::simulation<Galileo>("opt_galileo");

}  // namespace
}  // namespace opt_galileo
