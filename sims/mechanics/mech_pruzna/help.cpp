#include "sims/mechanics/mech_pruzna/help.h"

#include "sims/mechanics/mech_pruzna/picture.h"
#include "sims/mechanics/mech_pruzna/scene.h"
#include "stage/stage.h"

namespace srazka {

using stage::Item;
using stage::Point;

Napoveda::Napoveda(Srazka& scena)
    : scena(scena),
      zaslona(scena.add("zaslona")),
      MCmys(scena.add<stage::Film>(
          "MCmys", 2,
          [](stage::Drawing& art, int snimek) { nakresliMys(art, snimek == stisknuta); }, false)),
      akceHelp(scena, [this] { kroky.frame(); }) {
    zaslona.art.fill(0, 0).rect(0, 0, sirka, vyska).endFill();
    zaslona.finger = stage::Finger::blocked;
    zaslona.visible = false;
}

void Napoveda::spust() {
    scena.tlacitkoHelp.visible = false;
    scena.akceKresleni.stop();
    zaslona.visible = true;
    pripravKroky();
    akceHelp.start();
}

void Napoveda::pripravKroky() {
    const auto nic = [] {};
    const auto vzhled = [this](Vzhled v, auto prace) {
        kroky.once([this, v, prace] {
            MCmys.goTo(v);
            prace();
        });
    };
    // Glides to the middle of an item and presses it.
    const auto stiskni = [this](const Item& kde, auto prace) {
        kroky.until([this, &kde, prace] {
            const stage::Rect r = kde.ownBounds();
            if (!dojed(kde.placeIn(scena, {r.x + r.width / 2, r.y + r.height / 2}))) return false;
            MCmys.goTo(stisknuta);
            prace();
            return true;
        });
    };
    const auto posunPrst = [this, nic](int i, double x) {
        Item& prst = *scena.MCukazovacek[i];
        kroky.until([this, &prst] { return dojed(prst.place() - Point{0, 40}); });
        kroky.once(nic);
        kroky.until([this, &prst, i, x] {
            const bool naMiste = dojed({x, MCmys.y});
            prst.x = MCmys.x;
            scena.nastavRychlost(i);
            return naMiste;
        });
    };
    const auto panel = [this] { scena.MCpanel.tlacitkoBstop(); };
    const auto jinaSada = [this] { scena.tlacitkoBzmena(); };
    const auto jinaMince = [this] { scena.minceKlik(1); };
    const Item& Bstop = *scena.MCpanel.child("Bstop");

    kroky.once([this] { ukazatel.show(scena.fromScreen(stage::Stage::now().finger())); });
    stiskni(Bstop, panel);
    vzhled(pustena, nic);
    if (scena.Bzmena)
        stiskni(*scena.Bzmena, jinaSada);
    else
        kroky.once(nic);
    vzhled(pustena, nic);
    kroky.wait(24);
    if (scena.Bzmena)
        vzhled(stisknuta, jinaSada);
    else
        vzhled(stisknuta, nic);
    vzhled(pustena, nic);
    stiskni(Bstop, panel);

    posunPrst(0, 250);
    vzhled(pustena, nic);
    kroky.wait(12);
    posunPrst(1, 650);

    stiskni(*scena.MCmince[0], nic);
    kroky.once(nic);
    kroky.until([this] {
        const bool naMiste = dojed({240, 300});
        scena.polozMinci(0, MCmys.place());
        return naMiste;
    });
    kroky.once([this] {
        for (Cmince* mince : scena.MCmince) mince->skryjUdaje();
    });
    stiskni(*scena.MCmince[1], nic);
    vzhled(pustena, jinaMince);
    kroky.wait(25);
    vzhled(stisknuta, nic);
    vzhled(pustena, jinaMince);
    vzhled(stisknuta, nic);
    stiskni(scena.beh.tlacitkoG, nic);
    kroky.once([this] { ukonci(); });
}

void Napoveda::ukonci() {
    akceHelp.stop();
    scena.akceKresleni.start();
    zaslona.visible = false;
    ukazatel.hide();
    scena.tlacitkoKlikG();
}

}  // namespace srazka
