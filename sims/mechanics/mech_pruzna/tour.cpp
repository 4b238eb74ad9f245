#include "sims/mechanics/mech_pruzna/tour.h"

#include "common/backdrop.h"
#include "sims/mechanics/mech_pruzna/picture.h"
#include "sims/mechanics/mech_pruzna/scene.h"
#include "stage/stage.h"

namespace collision {

using stage::Item;
using stage::Point;

Tour::Tour(CollisionScene& scene)
    : scene(scene),
      shield(scene.add("shield")),
      MCmys(scene.add<stage::Film>(
          "MCmys", 2, [](stage::Drawing& art, int frame) { drawPointer(art, frame == pressed); },
          false)),
      akceHelp(scene, [this] { steps.frame(); }) {
    shield.art.fill(0, 0);
    shield.art.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond + tableWidth,
                    2 * kit::beyond + tableHeight);
    shield.art.endFill();
    shield.finger = stage::Finger::blocked;
    shield.visible = false;
}

void Tour::start() {
    scene.tlacitkoHelp.visible = false;
    scene.akceKresleni.stop();
    shield.visible = true;
    addSteps();
    akceHelp.start();
}

void Tour::addSteps() {
    using Action = std::function<void()>;
    const auto look = [this](Look which, Action action = {}) {
        steps.once([this, which, action] {
            MCmys.goTo(which);
            if (action) action();
        });
    };
    // Glides to the middle of an item and presses it.
    const auto press = [this](const Item& item, Action action = {}) {
        steps.until([this, &item, action] {
            const stage::Rect r = item.ownBounds();
            if (!reach(item.placeIn(scene, {r.x + r.width / 2, r.y + r.height / 2}))) return false;
            MCmys.goTo(pressed);
            if (action) action();
            return true;
        });
    };
    const auto moveFinger = [this](int i, double x) {
        Item& finger = *scene.forefingers[i];
        steps.until([this, &finger] { return reach(finger.place() - Point{0, 40}); });
        steps.wait(1);
        steps.until([this, &finger, i, x] {
            const bool hasArrived = reach({x, MCmys.y});
            finger.x = MCmys.x;
            scene.setSpeed(i);
            return hasArrived;
        });
    };
    const auto panel = [this] { scene.MCpanel.tlacitkoBstop(); };
    const auto otherSet = [this] { scene.tlacitkoBzmena(); };
    const auto otherCoin = [this] { scene.minceKlik(1); };
    const Item& Bstop = *scene.MCpanel.child("Bstop");

    steps.once([this] { pointer.show(scene.fromScreen(stage::Stage::now().finger())); });
    press(Bstop, panel);
    look(released);
    if (scene.Bzmena)
        press(*scene.Bzmena, otherSet);
    else
        steps.wait(1);
    look(released);
    steps.wait(24);
    if (scene.Bzmena)
        look(pressed, otherSet);
    else
        look(pressed);
    look(released);
    press(Bstop, panel);

    moveFinger(0, 250);
    look(released);
    steps.wait(12);
    moveFinger(1, 650);

    press(*scene.MCmince[0]);
    steps.wait(1);
    steps.until([this] {
        const bool hasArrived = reach({240, 300});
        scene.placeCoin(0, MCmys.place());
        return hasArrived;
    });
    steps.once([this] {
        for (TableCoin* coin : scene.MCmince) coin->hideReadout();
    });
    press(*scene.MCmince[1]);
    look(released, otherCoin);
    steps.wait(25);
    look(pressed);
    look(released, otherCoin);
    look(pressed);
    press(scene.run.tlacitkoG);
    steps.once([this] { finish(); });
}

void Tour::finish() {
    akceHelp.stop();
    scene.akceKresleni.start();
    shield.visible = false;
    pointer.hide();
    scene.tlacitkoKlikG();
}

}  // namespace collision
