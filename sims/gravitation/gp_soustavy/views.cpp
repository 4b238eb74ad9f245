#include "sims/gravitation/gp_soustavy/views.h"

#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/bodies.h"

namespace gp_soustavy {

using stage::Item;
using stage::Point;

namespace {

constexpr double zvetsit_9 = 0.00003;   // px for a kilometre between the Earth and the Moon
constexpr std::size_t maxPocet9 = 400;  // dots of the Moon's trail
constexpr double posunCasu9 = 20000;    // s from one dot to the next, at least
constexpr double perioda9 = 34000000;   // s that a dot is seen
constexpr double caraDrahy = 1.5;       // px

// px that are kept of a planet's way round the Earth: two loops, and once round the sky at least.
// The inner planets go round it with the Sun, in a year.
double delkaSmycky(const Draha& draha, double pxNaAu) {
    const double obeh = std::pow(draha.a, 1.5);        // years, by Kepler's third law
    const double smycka = 1 / std::abs(1 - 1 / obeh);  // years from one loop to the next
    // au a year: the planet's speed and the Earth's, which on the average are at right angles.
    const double rychlost = 2 * stage::pi * std::sqrt(1 / draha.a + 1);
    return std::max({1.0, obeh, 2 * smycka}) * rychlost * pxNaAu;
}

double smerOdSlunce(const Item& teleso) { return stage::degrees(std::atan2(teleso.y, teleso.x)); }

// A body's picture lies in its item, which keeps its turn while the date is set.
void nakresliTeleso(Item& teleso, double velikost, stage::Colour barva, bool prstence = false) {
    stage::Drawing& art = teleso.add("obraz").art;
    kit::litGlobe(art, velikost, barva);
    if (prstence) kit::saturnRings(art, velikost, barva);
}
void osvetliTeleso(Item& teleso, double odSlunce) {
    teleso.get<Item>("obraz").rotation = odSlunce - teleso.rotation;
}

}  // namespace

Pohledy::Pohledy(stage::Film& scene, const Obrazovka& obrazovka, kit::celestialSphere& cs,
                 const Volby& volby)
    : obrazovka(obrazovka),
      cs(cs),
      volby(volby),
      MCkopernik(scene.add(obrazovka.kopernik)),
      MCptolemaios(scene.add(obrazovka.ptolemaios)),
      MCelipsy(MCkopernik.add("MCelipsy")),
      sluncePtolemaios(MCptolemaios.add("MCslunce")) {
    for (Item* pohled : {&MCkopernik, &MCptolemaios})
        scene.hold(*pohled, obrazovka.stav, obrazovka.stav);
    MCkopernik.moveTo(stredKopernik);
    MCptolemaios.moveTo(stredPtolemaios);
    MCelipsy.setScale(obrazovka.meritkoElips);
    MCkopernik.setScale(obrazovka.lupa);
    constexpr double predel = 311 - stredPtolemaios.x;  // px: the line between the views
    MCptolemaios.art.line(1.25, 0x7C97B8, 0.4).moveTo(predel, -180);
    MCptolemaios.art.lineTo(predel, 185).noLine();
    // From bottom to top.
    postavDrahy();
    postavStopy();
    postavTela();
    if (obrazovka.mesic) postavMesic();
}

// --- What the views are made of

void Pohledy::postavDrahy() {
    const double pxNaAu = obrazovka.zvetsit / obrazovka.meritkoElips;
    const auto nakresliElipsu = [&](Item& elipsa, const Telo& t, const stage::Matrix& jak) {
        stage::Drawing obrys;
        obrys.line(caraDrahy / obrazovka.meritkoElips, t.barva, 0.55);
        obrys.polygon(gp_soustavy::elipsa(t.draha, pxNaAu));
        elipsa.art.add(obrys, jak);
    };
    for (const Telo& t : obrazovka.tela) {
        const std::string jmeno = "MCelipsa" + std::to_string(t.cislo);
        Dvojnik d{.telo = &t,
                  .kopernik = nullptr,
                  .ptolemaios = nullptr,
                  .elipsa = &MCelipsy.add(jmeno),
                  .elipsaBrahe = &MCptolemaios.add(jmeno)};
        nakresliElipsu(*d.elipsa, t, {});
        d.elipsaBrahe->setScale(obrazovka.meritkoElips);
        if (t.jeZeme) {
            // Seen from the Earth the Sun goes round on the same ellipse, on the other side.
            const Point posun = obrazovka.drahaSlunce * (-1 / obrazovka.meritkoElips);
            nakresliElipsu(*d.elipsaBrahe, {.barva = kit::planet::sun, .draha = t.draha},
                           {-1, 0, 0, -1, posun.x, posun.y});
        } else {
            nakresliElipsu(*d.elipsaBrahe, t, {});
        }
        planety.push_back(d);
    }
}

// The planets' loops round the Earth, and the Moon's way round the Sun.
void Pohledy::postavStopy() {
    for (Dvojnik& d : planety) {
        if (d.telo->jeZeme) continue;
        d.smycka = &MCptolemaios.add<kit::Trail>("MCpaprsek" + std::to_string(d.telo->cislo), 1.0,
                                                 d.telo->barva,
                                                 delkaSmycky(d.telo->draha, obrazovka.zvetsit));
        d.smycka->alpha = 0.5;
    }
    Item& MCbod = MCkopernik.add("MCbod");
    for (std::size_t i = 0; obrazovka.mesic && i < maxPocet9; ++i) {
        pole9.push_back(&MCbod.add<CbodPlanety>("bod" + std::to_string(i)));
        pole9.back()->art.fill(kit::planet::moon, 0.8).circle(0, 0, 0.9).endFill();
    }
}

void Pohledy::postavTela() {
    kit::sunDisc(MCkopernik.add("MCslunce").art, obrazovka.slunce);
    kit::sunDisc(sluncePtolemaios.art, obrazovka.slunce);
    MCptolemaios.raise(sluncePtolemaios);
    for (Dvojnik& d : planety) {
        const std::string jmeno = "MC" + std::to_string(d.telo->cislo);
        d.kopernik = &MCkopernik.add(jmeno);
        d.ptolemaios = &MCptolemaios.add(jmeno);
        for (Item* teleso : {d.kopernik, d.ptolemaios})
            nakresliTeleso(*teleso, d.telo->velikost, d.telo->barva, d.telo->prstence);
    }
    for (const Dvojnik& d : planety) {
        if (d.telo->jeZeme) zeme = &d;
    }
}

void Pohledy::postavMesic() {
    const auto kruznice = [](Item& teleso) {
        Item& kruh = teleso.add("MCkruznice");
        kruh.art.line(1, kit::planet::moon, 0.6).circle(0, 0, 10);
        return &kruh;
    };
    kruzniceKopernik = kruznice(*zeme->kopernik);
    kruznicePtolemaios = kruznice(*zeme->ptolemaios);
    mesicKopernik = &MCkopernik.add("MC9");
    mesicPtolemaios = &MCptolemaios.add("MC9");
    for (Item* mesic : {mesicKopernik, mesicPtolemaios})
        nakresliTeleso(*mesic, 2.5, kit::planet::moon);
}

// --- Where the bodies stand

void Pohledy::spocitej() {
    const auto kde = [this](const Telo& t) {
        return misto(obrazovka.zvetsit * cs.get(t.jmeno, "heliocentric_radius"),
                     uhelNaScene(cs.get(t.jmeno, "heliocentric_longitude")));
    };
    for (const Dvojnik& d : planety) d.kopernik->moveTo(kde(*d.telo));
    const Point Z = zeme->kopernik->place();
    for (const Dvojnik& d : planety) d.ptolemaios->moveTo(d.kopernik->place() - Z);
    sluncePtolemaios.moveTo(Point{} - Z);
    if (!obrazovka.mesic) return;
    distance_9 = zvetsit_9 * cs.get("Moon", "distance");
    const Point odZeme = misto(distance_9, uhelNaScene(cs.get("Moon", "longitude")));
    mesicKopernik->moveTo(Z + odZeme);
    mesicPtolemaios->moveTo(odZeme);
}

// By their direction from the Sun; the Earth a quarter further than the others.
void Pohledy::natoc() {
    for (const Dvojnik& d : planety)
        d.kopernik->rotation = smerOdSlunce(*d.kopernik) + (d.telo->jeZeme ? 90 : 0);
    if (obrazovka.mesic) mesicKopernik->rotation = smerOdSlunce(*mesicKopernik);
}

// It is day where the Sun stands, whatever turn the items have: round the Earth, Venus has phases.
void Pohledy::osvetli() {
    for (const Dvojnik& d : planety) {
        for (Item* teleso : {d.kopernik, d.ptolemaios})
            osvetliTeleso(*teleso, smerOdSlunce(*d.kopernik));
    }
    if (!obrazovka.mesic) return;
    for (Item* mesic : {mesicKopernik, mesicPtolemaios})
        osvetliTeleso(*mesic, smerOdSlunce(*mesicKopernik));
}

void Pohledy::nastaveni() {
    spocitej();
    for (const Dvojnik& d : planety) {
        d.ptolemaios->rotation = d.kopernik->rotation;
        d.elipsaBrahe->moveTo(d.telo->jeZeme ? obrazovka.drahaSlunce : sluncePtolemaios.place());
        if (d.smycka) d.smycka->start(d.ptolemaios->place());
    }
    if (obrazovka.mesic) mesicPtolemaios->rotation = mesicKopernik->rotation;
    osvetli();
    if (!obrazovka.mesic) return;
    smazStopuMesice();
    for (Item* kruh : {kruzniceKopernik, kruznicePtolemaios})
        kruh->setSize(2 * distance_9, 2 * distance_9);
}

// The loops that the planets have come, so that epicycles are seen at once.
void Pohledy::nakresliMinulost() {
    const std::int64_t ted = cs.time;
    constexpr int dilku = 250;
    for (int i = dilku; i >= 0; --i) {
        cs.setTime(ted - std::int64_t(obrazovka.minulost * 365 * 86400 / dilku * i), false);
        spocitej();
        for (const Dvojnik& d : planety) {
            if (!d.smycka) continue;
            if (i == dilku) {
                d.smycka->start(d.ptolemaios->place());
            } else {
                d.smycka->lineTo(d.ptolemaios->place());
            }
        }
    }
}

void Pohledy::udelejPlanety() {
    spocitej();
    natoc();
    for (const Dvojnik& d : planety) {
        d.ptolemaios->rotation = d.kopernik->rotation;
        if (!d.telo->jeZeme) d.elipsaBrahe->moveTo(sluncePtolemaios.place());
        if (!d.smycka) continue;
        if (volby.CBP->isOn() && jeZapnuto(*d.telo)) {
            d.smycka->lineTo(d.ptolemaios->place());
        } else {
            d.smycka->start(d.ptolemaios->place());
        }
    }
    if (obrazovka.mesic) mesicPtolemaios->rotation = mesicKopernik->rotation;
    osvetli();
    if (!obrazovka.mesic) return;
    if (volby.CBK->isOn() && volby.CB[9]->isOn()) nastavStopuMesice();
}

// --- Traces

void Pohledy::klikPlaneta(int cislo) {
    for (const Dvojnik& d : planety) {
        if (d.smycka && d.telo->cislo == cislo) d.smycka->start(d.ptolemaios->place());
    }
}

void Pohledy::nastavStopuMesice() {
    const double cas = double(cs.time);
    if (cas - casPred9 > posunCasu9) {
        casPred9 = cas;
        CbodPlanety& bod = *pole9[pocet9];
        bod.moveTo(mesicKopernik->place());
        bod.cas = cas;
        bod.visible = true;
        pocet9 = (pocet9 + 1) % maxPocet9;
    }
    for (std::size_t i = 0; i < maxPocet9; ++i) {
        CbodPlanety& bod = *pole9[(pocet9 + i) % maxPocet9];
        if (bod.cas >= cas - perioda9) break;  // those after it are younger still
        bod.visible = false;
    }
}

void Pohledy::smazStopuMesice() {
    const double cas = double(cs.time);
    for (CbodPlanety* bod : pole9) {
        bod->visible = false;
        bod->cas = cas;
    }
    casPred9 = cas;
}

// --- What the check boxes show

void Pohledy::zmena() {
    const bool brahe = volby.CBB->isOn(), ptolemaios = volby.CBP->isOn();
    for (const Dvojnik& d : planety) {
        if (d.telo->jeZeme) {  // the Sun's way round it
            d.elipsaBrahe->visible = (brahe || ptolemaios) && volby.CB[0]->isOn();
            continue;
        }
        d.elipsaBrahe->visible = brahe && jeZapnuto(*d.telo);
        if (!ptolemaios) d.smycka->start(d.ptolemaios->place());
    }
    if (obrazovka.mesic) kruznicePtolemaios->visible = (brahe || ptolemaios) && volby.CB[9]->isOn();
}

void Pohledy::zmenaKopernik() {
    const bool kopernik = volby.CBK->isOn();
    MCelipsy.visible = kopernik;
    for (const Dvojnik& d : planety) d.elipsa->visible = kopernik && jeZapnuto(*d.telo);
    if (!obrazovka.mesic) return;
    kruzniceKopernik->visible = kopernik && volby.CB[9]->isOn();
    if (!kruzniceKopernik->visible) smazStopuMesice();
}

}  // namespace gp_soustavy
