// A fixed pulley, a free one, and both together: the user pulls the rope, or lets it be pulled, and
// measures how far the hand and the load go.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "sims/mechanics/mech_kladky/setup.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mech_kladky {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Rect mezePravitek{0, -300, 650, 1000};

class Kladky : public stage::Module {
public:
    Kladky();

private:
    Item& pravitko(const char* name, stage::Point misto);

    std::array<Kladka*, 3> MCkladka;
    std::array<stage::Button*, 3> stop;
};

// It turns about its middle: half a turn while it is held, and half a turn with each tap.
Item& Kladky::pravitko(const char* name, stage::Point misto) {
    constexpr double delka = 210, sirka = 24, centimetr = 10;  // px
    Item& item = add(name);
    stage::Drawing art;
    kit::standingRuler(art, delka, sirka, centimetr, false);
    item.art.add(art, stage::at(-sirka / 2, -delka / 2));
    item.moveTo(misto);
    item.handCursor = true;
    const auto otocit = [&item] { item.rotation += 180; };
    item.onPress = [&item, otocit](auto&) {
        item.startDrag(mezePravitek);
        otocit();
    };
    item.onRelease = [&item, otocit](auto&) {
        item.stopDrag();
        otocit();
    };
    item.onTap = [otocit](auto&) { otocit(); };
    return item;
}

Kladky::Kladky() : Module(scena) {
    kit::room(*this);
    for (int i = 0; i < 3; ++i) {
        const double x = 208.0 * i;
        if (i > 0) art.line(1, palette::rule).moveTo(x + 3, 30).lineTo(x + 3, 385).noLine();
        auto& kladka = *(MCkladka[i] = &add<Kladka>(sestavy()[i].jmeno, sestavy()[i]));
        kladka.x = x;
    }
    for (int i = 0; i < 3; ++i) {
        Kladka& kladka = *MCkladka[i];
        auto& tlacitko =
            *(stop[i] = &add<stage::Button>("stop" + std::to_string(i + 1), "", 34, 34));
        tlacitko.moveTo(208 * i + 162, 358);
        tlacitko.setLook([&kladka](stage::Drawing& art, stage::ButtonState) {
            art.fill(kladka.automat ? palette::step : palette::go)
                .circle(17, 17, 16)
                .endFill()
                .fill(palette::card);
            if (kladka.automat)
                art.roundRect(11, 10, 4.4, 14, 1).roundRect(18.6, 10, 4.4, 14, 1).endFill();
            else
                art.polygon({{13, 9.5}, {25, 17}, {13, 24.5}}).endFill();
        });
        tlacitko.onTap = [&kladka, &tlacitko](auto&) {
            kladka.automat = !kladka.automat;
            tlacitko.redraw();
        };
        kladka.onAutomat = [&tlacitko] { tlacitko.redraw(); };
    }
    pravitko("MCpravitko1", {24, 135});
    pravitko("MCpravitko2", {222, 170});

    const int prvni = int(3 * stage::random());
    MCkladka[prvni]->automat = true;
    stop[prvni]->redraw();
}

}  // namespace

const stage::Registration here = stage::simulation<Kladky>("mech_kladky");

}  // namespace mech_kladky
