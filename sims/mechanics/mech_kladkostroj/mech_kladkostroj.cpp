// Fourteen pulley systems on a long strip: the user pulls their spring balances and compares how
// far the balance goes and how far the load rises.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "sims/mechanics/common/rail.h"
#include "sims/mechanics/mech_kladkostroj/system.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mech_kladkostroj {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr stage::Rect rect1{50, 40, 590, 360}, rect2{0, 0, 590, 360};  // where the rulers may go
constexpr double zacatekPasu = 50, mezeraSkupin = 50;                  // px
constexpr int skupina = 5;                                             // systems in a group

struct Pravitko : Item {
    double kdeMeri = 0;  // the slider's value when it was put down
};

class Kladkostroje : public stage::Module {
public:
    Kladkostroje();

private:
    void nastavitPozici();  // the strip, from the slider's value
    Pravitko& pravitko(const char* name, const stage::Rect& kam);
    void priloz(Pravitko&);  // it measures what is there now

    Pravitko& MCpravitko1 = pravitko("MCpravitko1", rect1);  // how high the load rises
    Pravitko& MCpravitko2 = pravitko("MCpravitko2", rect2);  // how far the balance goes
    Pravitko& MCpravitko3 = pravitko("MCpravitko3", rect2);
    std::vector<System*> systemy;
    stage::Slider* MCscroll1;
};

// A ruler of 15 cm: from its origin down, or up from it and to the left; so many px aside.
void nakresliPravitko(Item& item, bool odSpodu, double stranou) {
    constexpr double delka = 160, sirka = 22, centimetr = 10;  // px
    stage::Drawing art;
    kit::standingRuler(art, delka, sirka, centimetr, odSpodu);
    item.art.clear();
    item.art.add(art, stage::at(stranou, 0));
}

Pravitko& Kladkostroje::pravitko(const char* name, const stage::Rect& kam) {
    Pravitko& item = add<Pravitko>(name);
    item.handCursor = true;
    item.onPress = [this, &item, kam](auto&) {
        item.startDrag(kam);
        priloz(item);
    };
    item.onRelease = [&item](auto&) { item.stopDrag(); };
    return item;
}

Kladkostroje::Kladkostroje() : Module(scena) {
    kit::room(*this);
    kit::ceilingRail(*this, kolej, vyskaKoleje);
    constexpr double vedleTihy = -17;  // px: room for the arrow of the weight
    nakresliPravitko(MCpravitko1, true, vedleTihy);
    nakresliPravitko(MCpravitko3, false, 0);
    for (const Kladkostroj& clen : kladkostroje()) {
        auto& system = add<System>(clen.jmeno, clen);
        system.onStisk = [this, &system] {
            MCpravitko1.moveTo(system.uZavazi());
            MCpravitko2.moveTo(system.uSilomeru());
            priloz(MCpravitko1);
            priloz(MCpravitko2);
            nakresliPravitko(MCpravitko2, false, system.vedleTahu());
        };
        systemy.push_back(&system);
    }
    MCscroll1 = &add<stage::Slider>("MCscroll1", 470);
    MCscroll1->moveTo(70, 8);
    MCscroll1->setRange(0, 2360, 5);
    MCscroll1->setThumb(40, [](stage::Drawing& thumb, bool) {
        thumb.line(1, palette::accent)
            .fill(palette::card, 0.95)
            .roundRect(-20, -9, 40, 18, 9)
            .endFill();
        thumb.line(2, palette::accent)
            .moveTo(-8, -4)
            .lineTo(-12, 0)
            .lineTo(-8, 4)
            .moveTo(8, -4)
            .lineTo(12, 0)
            .lineTo(8, 4)
            .noLine();
    });
    MCscroll1->setTrack([](stage::Drawing& track, double delka) {
        track.fill(palette::rule).roundRect(0, 1, delka, 4, 2).endFill();
    });
    MCscroll1->onChange = [this](double) { nastavitPozici(); };
    nastavitPozici();
    systemy[0]->onStisk();
    MCpravitko3.moveTo(MCpravitko1.x + vedleTihy - 22, 70);  // above the other one
    kit::addPointingHand(*this, {179, 162}, -90);            // at the first balance
}

void Kladkostroje::priloz(Pravitko& pravitko) {
    pravitko.kdeMeri = MCscroll1->value();
    pravitko.alpha = 1;
}

void Kladkostroje::nastavitPozici() {
    double x = zacatekPasu - MCscroll1->value();
    for (int i = 0; i < int(systemy.size()); ++i) {
        if (i > 0 && i % skupina == 0) x += mezeraSkupin;
        systemy[i]->x = x;
        x += systemy[i]->sirka();
    }
    // A ruler whose system has moved on measures nothing: it steps back behind the others.
    constexpr double odsunuto = 60, bledy = 0.25;  // px; opacity
    for (Pravitko* p : {&MCpravitko1, &MCpravitko2, &MCpravitko3}) {
        const double posun = std::abs(MCscroll1->value() - p->kdeMeri);
        p->alpha = 1 - (1 - bledy) * stage::share(posun, 0, odsunuto);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Kladkostroje>("mech_kladkostroj");

}  // namespace mech_kladkostroj
