// Lenz's law on two screens: a ring jumps from a coil when its current is switched on, and a ring
// that hangs as a pendulum flees from a moving magnet.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/magnetism/mag_lenz/pendulum.h"
#include "sims/magnetism/mag_lenz/ring.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mag_lenz {
namespace {

namespace palette = stage::palette;

enum Stav { nacteni = 1, krouzek, kyvadlo };

constexpr double lavice = 322;  // px: the bench's far edge

// The coil's foot is round, and so is its shadow.
void kresliStinCivky(stage::Drawing& art) {
    constexpr double pul = 104;  // px
    stage::Drawing kruh;
    kruh.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, palette::ink, 0.5}, {0.76, palette::ink, 0.4}, {1, palette::ink, 0}},
        .box = {-pul, -pul, 2 * pul, 2 * pul}});
    kruh.circle(0, 0, pul).endFill();
    art.add(kruh, {1, 0, 0, 0.24, osaJadra + 6, 346});
}

class Lenz : public stage::Module {
public:
    Lenz();

private:
    stage::Item& stiny = add("stiny");
    Krouzek skakajici{*this};
    const int prvniKyvadla = count();  // from here on the items belong to the pendulum
    Kyvadlo houpajici{*this};
    stage::EveryFrame kazdySnimek{
        *this,
        [this] { frame() == kyvadlo ? houpajici.akceKresleni() : skakajici.akceKresleni(); }};
};

Lenz::Lenz() : Module({640, 400}, 3) {
    kit::room(*this, lavice);
    kresliStinCivky(stiny.art);
    kit::shadow(stiny.art, {341, lavice}, 74);
    kit::shadow(stiny.art, {470, lavice}, 120);
    for (int i = 0; i < count(); ++i) {
        const Stav stav = i < prvniKyvadla ? krouzek : kyvadlo;
        hold(child(i), stav, stav);
    }
    kit::addArrowButton(*this, "MCnext", true, 584, 350).onTap = [this](auto&) {
        goTo(frame() == krouzek ? kyvadlo : krouzek);
    };
    kit::addLogoButton(*this, {.higher = 52});

    rule(nacteni, [this] { goTo(krouzek); });
    rule(krouzek, [this] { skakajici.nastaveni(); });
    rule(kyvadlo, [this] { houpajici.nastaveni(); });
    kazdySnimek.start();
}

}  // namespace

const stage::Registration here = stage::simulation<Lenz>("mag_lenz");

}  // namespace mag_lenz
