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
      akceHelp(scena, [this] { HELP += kroky[HELP](); }) {
    zaslona.art.fill(0, 0).rect(0, 0, sirka, vyska).endFill();
    zaslona.finger = stage::Finger::blocked;
    MCmys.finger = stage::Finger::through;
    zaslona.visible = MCmys.visible = false;
}

Napoveda::~Napoveda() {
    if (zaslona.visible) stage::Stage::now().pointerHidden = false;
}

void Napoveda::spust() {
    scena.tlacitkoHelp.visible = false;
    scena.akceKresleni.stop();
    zaslona.visible = stage::Stage::now().pointerHidden = true;
    pripravKroky();
    akceHelp.start();
}

void Napoveda::pripravKroky() {
    const auto krok = [this](std::function<bool()> prace) { kroky.push_back(std::move(prace)); };
    const auto hned = [krok](auto prace) { krok([prace] { return prace(), true; }); };
    const auto nic = [] {};
    const auto vzhled = [this, hned](Vzhled v, auto prace) {
        hned([this, v, prace] {
            MCmys.goTo(v);
            prace();
        });
    };
    const auto pauza = [this, krok](int snimky) { krok([=, this] { return cekej(snimky); }); };
    // Glides to the middle of an item and presses it.
    const auto stiskni = [this, krok](const Item& kde, auto prace) {
        krok([this, &kde, prace] {
            const stage::Rect r = kde.ownBounds();
            if (!dojed(kde.placeIn(scena, {r.x + r.width / 2, r.y + r.height / 2}))) return false;
            MCmys.goTo(stisknuta);
            prace();
            return true;
        });
    };
    const auto posunPrst = [this, krok, hned, nic](int i, double x) {
        Item& prst = *scena.MCukazovacek[i];
        krok([this, &prst] { return dojed(prst.place() - Point{0, 40}); });
        hned(nic);
        krok([this, &prst, i, x] {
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

    hned([this] {
        MCmys.moveTo(scena.fromScreen(stage::Stage::now().finger()));
        MCmys.visible = true;
    });
    stiskni(Bstop, panel);
    vzhled(pustena, nic);
    if (scena.Bzmena)
        stiskni(*scena.Bzmena, jinaSada);
    else
        hned(nic);
    krok([this] { return MCmys.goTo(pustena), cekej(24); });
    if (scena.Bzmena)
        vzhled(stisknuta, jinaSada);
    else
        vzhled(stisknuta, nic);
    vzhled(pustena, nic);
    stiskni(Bstop, panel);

    posunPrst(0, 250);
    krok([this] { return MCmys.goTo(pustena), cekej(12); });
    posunPrst(1, 650);

    stiskni(*scena.MCmince[0], nic);
    hned(nic);
    krok([this] {
        const bool naMiste = dojed({240, 300});
        scena.polozMinci(0, MCmys.place());
        return naMiste;
    });
    hned([this] {
        for (Cmince* mince : scena.MCmince) mince->skryjUdaje();
    });
    stiskni(*scena.MCmince[1], nic);
    vzhled(pustena, jinaMince);
    pauza(24);
    vzhled(stisknuta, nic);
    vzhled(pustena, jinaMince);
    vzhled(stisknuta, nic);
    stiskni(scena.beh.tlacitkoG, nic);
    hned([this] { ukonci(); });
}

void Napoveda::ukonci() {
    akceHelp.stop();
    scena.akceKresleni.start();
    zaslona.visible = MCmys.visible = stage::Stage::now().pointerHidden = false;
    scena.tlacitkoKlikG();
}

bool Napoveda::dojed(Point cil) {
    MCmys.moveTo(MCmys.place() + (cil - MCmys.place()) * (1.0 / 8));
    const Point zbyva = cil - MCmys.place();
    return std::abs(zbyva.x) < 2 && std::abs(zbyva.y) < 2;  // px
}

bool Napoveda::cekej(int snimky) {
    if (++HELP2 <= snimky) return false;
    HELP2 = 0;
    return true;
}

}  // namespace srazka
