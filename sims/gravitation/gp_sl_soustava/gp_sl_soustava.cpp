#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/dashes.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace gp_sl_soustava {

using stage::Drawing;
using stage::Rect;
using stage::Touch;
namespace palette = stage::palette;

namespace {

constexpr kit::Sizes velikosti{scena};
constexpr double polomerSlunce = 20;     // px
constexpr Rect rect{170, 10, 460, 380};  // where planets and their arrows can be moved
constexpr double delkaStopy = 12 * stage::pi * VzdZeme;  // px: six years of the Earth
constexpr int dobaVybuchu = 30;                 // frames until a burst planet is home again
constexpr double prvniRadek = 70, roztec = 36;  // px: of the table
constexpr double konecS = 88, konecV = 119, konecT = 169;  // px: where its numbers end
constexpr double pismoCisel = 15, nadRadek = 9;  // px: their size; how far above a row they begin
constexpr std::size_t zeme = 2;                  // among the planets
constexpr Point odkudVen{27, prvniRadek + 2 * roztec}, kamVen{281, 162};  // the Earth's way out

std::string cele(double x) { return stage::text(stage::rounded(x)); }

// Larger than it is when it meets others, so that it is seen; the ring tells what can be done.
void kresliPlanetu(Drawing& art, const Druh& druh, int vzhled) {
    const double r = 3 + 0.4 * druh.sirka;
    if (vzhled == doma) art.fill(0, 0).circle(0, 0, 17).endFill();  // takes the finger
    if (vzhled == doma) art.line(2, palette::accent).circle(0, 0, r + 4).noLine();
    if (vzhled == miri) art.line(1.5, palette::card, 0.8).circle(0, 0, r + 4).noLine();
    kit::ball(art, 0, 0, r, druh.barva);
}

// The head of the speed arrow, under the finger.
void kresliSipku(Drawing& art) {
    art.fill(palette::card, 0.15).circle(0, 0, 17).endFill();
    art.line(1, palette::ink).fill(0xFFFF00).polygon({{13, 0}, {-9, -9}, {-4, 0}, {-9, 9}});
    art.endFill().noLine();
}

void kresliDomu(Drawing& art, stage::Colour barva) {  // a house: back to it
    art.fill(0, 0).circle(0, 0, 17).endFill();
    art.line(1, palette::ink).fill(barva).circle(0, 0, 11).endFill();
    art.noLine().fill(palette::ink);
    art.polygon({{0, -7}, {7, 0}, {4.5, 0}, {4.5, 6}, {-4.5, 6}, {-4.5, 0}, {-7, 0}}).endFill();
}

void kresliNulu(Drawing& art) {  // the days begin anew
    art.fill(0, 0).rect(-15, -17, 30, 34).endFill();
    art.fill(palette::accent).circle(0, 0, 11).endFill();
    art.addCentred(stage::formula("0", 16, palette::card), {});
}

void kresliVybuch(Drawing& art, int snimek) {
    if (snimek >= 15) return;
    const double r = 3 + 0.6 * snimek, jas = 1 - snimek / 15.0;
    art.fill(0xFF9F2E, jas).star(0, 0, 9, 1.5 * r, 0.8 * r, 13 * snimek).endFill();
    art.fill(0xFFF2B0, jas).circle(0, 0, 0.6 * r).endFill();
}

// A piece of an explosion: it burns down and is gone.
class Cexplose : public Film {
public:
    Cexplose() : Film(15, kresliVybuch) {
        rule(2, [this] { goPlay(4 + int(5 * stage::random())); });
        rule(15, [this] {
            stop();
            leave();
        });
        finger = stage::Finger::through;
    }
};

}  // namespace

// --- The scene

Soustava::Soustava() : Module(scena, 2) {
    kit::starrySky(*this);
    for (const Druh& d : druhy) {
        obeznice.art.line(1, d.barva, 0.45).circle(slunce, d.vzdalenost);
    }
    obeznice.art.noLine();
    kit::sunDisc(zare.art, polomerSlunce);
    zare.moveTo(slunce);
    MCslunce.moveTo(slunce);
    MCslunce.art.fill(0, 0).circle(0, 0, polomerSlunce).endFill();  // as large as it is
    kit::sunSpots(MCslunce.art, polomerSlunce);

    postavTabulku();
    for (int i = 0; i < 4; ++i) postavPlanetu(i);
    for (const Planeta& p : planety) {  // a planet flies below the numbers
        for (Text* cislo : {p.S, p.V, p.T}) raise(*cislo);
    }
    postavTlacitka();
    postavDemo();
    postavNapovedu();

    label(s0, "s0");
    label(demo, "demo");
    rule(s0, [this] { nastavS0(); });
    rule(demo, [this] { nastavDemo(); });
    kazdySnimek.start();
}

void Soustava::postavTabulku() {
    constexpr Rect karta{12, 12, 189, 186};
    tabulka.art.fill(palette::card)
        .roundRect(karta.x, karta.y, karta.width, karta.height, velikosti.corner)
        .endFill();  // hides stars
    kit::card(tabulka.art, karta, velikosti.corner);
    const struct {
        const char* jednotka;
        double stred;
    } hlavicka[] = {{"[10^6 km]", 66}, {"[km/s]", 109}, {"[d]", 156}};
    for (const auto& h : hlavicka) {
        const double pismo = velikosti.label;
        tabulka.art.add(stage::formula(h.jednotka, pismo, palette::softInk),
                        stage::at(h.stred - stage::formulaWidth(h.jednotka, pismo) / 2, 25));
    }
    tabulka.art.line(1, palette::rule).polyline({{19, 47}, {194, 47}}).noLine();
}

void Soustava::postavPlanetu(int i) {
    Planeta& p = planety[i];
    const Druh& d = p.druh;
    const std::string jmeno = d.jmeno, Jmeno = d.Jmeno;
    p.domov = {27, prvniRadek + i * roztec};
    tabulka.art.fill(d.barva, 0.35).circle(p.domov, 6).endFill();  // whose row it is
    p.ven = &tabulka.add("ven" + Jmeno);
    p.ven->moveTo(p.domov);
    kit::arrow(p.ven->art, {22, 0}, {58, 0}, palette::accent, 2);
    p.ven->art.line(1.5, palette::softInk);  // no speed yet, no days
    for (const double x : {78.5, 125.5}) p.ven->art.polyline({{x, 0}, {x + 7, 0}});
    p.ven->art.noLine();

    const auto cislo = [&](const char* velicina, double vpravo) {
        Text& text = add<Text>(jmeno + velicina, "",
                               stage::TextFormat{.size = pismoCisel,
                                                 .colour = palette::ink,
                                                 .bold = true,
                                                 .align = stage::TextFormat::right});
        text.moveTo(vpravo, p.domov.y - nadRadek);
        return &text;
    };
    p.S = cislo("S", konecS);
    p.V = cislo("V", konecV);
    p.T = cislo("T", konecT);

    p.stopa = &add<kit::Trail>("MC" + jmeno + "G", 1.0, d.barvaStopy, delkaStopy);
    p.vektor = &add("MCvektor" + Jmeno);
    for (Item* vrstva : {static_cast<Item*>(p.stopa), p.vektor})
        vrstva->finger = stage::Finger::through;

    p.vynuluj = &add("B" + jmeno);
    p.vynuluj->moveTo(184, p.domov.y);
    kresliNulu(p.vynuluj->art);
    p.vynuluj->onTap = [&p](auto&) {
        p.doba = 0;
        p.T->setText("");
    };
    p.stop = &add("stop" + Jmeno);
    kresliDomu(p.stop->art, d.barva);
    p.stop->onTap = [this, &p](auto&) {
        if (p.spustitPohyb) nastaveni(p);
    };
    postavTeleso(p);
    for (Item* tuknuti : {p.vynuluj, p.stop, p.sipka}) tuknuti->handCursor = true;
}

// What is taken to its place, and the arrow by which it gets its speed.
void Soustava::postavTeleso(Planeta& p) {
    p.item = &add<Film>(std::string("MC") + p.druh.jmeno, 3, Film::Draw{}, false);
    p.item->draw([d = p.druh](Drawing& art, int vzhled) { kresliPlanetu(art, d, vzhled); });
    p.item->onPress = [&p](auto&) {
        if (p.item->frame() != doma) return;
        p.item->startDrag(rect);
        p.kliknuto = true;
        p.poloz(p.item->place());
    };
    p.item->onMove = [&p](auto&) {
        if (p.item->frame() == doma && p.kliknuto) p.poloz(p.item->place());
    };
    p.item->onRelease = [this, &p](auto&) {
        if (p.item->frame() == doma) mouseUP(p);
    };

    p.sipka = &add(std::string("MCsipka") + p.druh.Jmeno);
    p.ukazatel = &p.sipka->add("MCsipka");
    kresliSipku(p.ukazatel->art);
    p.sipka->onPress = [&p](auto&) {
        p.sipka->startDrag(rect);
        p.nastavitRychlost = p.kliknuto = true;
    };
    p.sipka->onMove = [this, &p](const Touch& prst) { nastaveniRychlosti(p, prst.scene); };
    p.sipka->onRelease = [this, &p](const Touch& prst) {
        nastaveniRychlosti(p, prst.scene);
        p.nastavitRychlost = false;
        p.sipka->stopDrag();
        kreslit = true;
    };
    p.sipka->onTap = [this, &p](auto&) { spust(p); };
}

void Soustava::postavTlacitka() {
    constexpr double x[] = {13, 69}, y[] = {287, 343};
    const auto kostka = [](Drawing& bily) {
        bily.fill(palette::card).roundRect(-0.46, -0.46, 0.92, 0.92, 0.16);
        for (const Point p :
             {Point{0, 0}, {-0.24, -0.24}, {0.24, 0.24}, {-0.24, 0.24}, {0.24, -0.24}}) {
            bily.circle(p, 0.09);
        }
        bily.endFill();
    };
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, x[0], y[0]);
    stage::Button& Bstop = kit::addRunButton(*this, "Bstop", kit::Run::reset, x[1], y[0]);
    stage::Button& Bhelp = kit::addTourButton(*this, "Bhelp", x[0], y[1]);
    stage::Button& Bnahoda = kit::addRoundButton(*this, "Bnahoda", palette::go, kostka, x[1], y[1]);
    tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    Bstop.onTap = [this](auto&) {
        kreslit = true;
        nastaveniVsech();
    };
    Bhelp.onTap = [this](auto&) {
        nastaveniVsech();
        goTo("demo");
    };
    Bnahoda.onTap = [this](auto&) { tlacitkoKlikNahoda(); };
    for (stage::Button* b : {&tlacitkoY, &Bstop, &Bhelp, &Bnahoda}) hold(*b, s0, s0);
}

// Until the first touch a hand shows what can be done: it takes the Earth from its row to its orbit
// and pulls at its speed. The others stand pale on theirs, with the numbers of a circle.
void Soustava::postavNapovedu() {
    const stage::TextFormat cislo{.size = pismoCisel, .colour = palette::softInk};
    const auto napis = [&](double hodnota, double vpravo, double y) {
        const std::string text = cele(hodnota);
        napoveda.art.add(stage::outlines(text, cislo),
                         stage::at(vpravo - stage::measure(text, cislo).width, y - nadRadek));
    };
    Item& blede = napoveda.add("blede");
    blede.alpha = 0.6;
    constexpr double kde[] = {-0.5, 0.9, 0, 2.25};  // radians: on their orbits
    for (std::size_t i = 0; i < planety.size(); ++i) {
        const Druh& d = planety[i].druh;
        const double y = planety[i].domov.y;
        napis(pomerS * d.vzdalenost / 1e9, konecS, y);
        napis(pomerV * d.rychlost / 1000, konecV, y);
        napis(0, konecT, y);
        if (i == zeme) continue;
        const Point misto = slunce + stage::polar(d.vzdalenost, kde[i]);
        Drawing bleda;
        kit::arrow(bleda, {}, stage::polar(d.rychlost, kde[i] - stage::pi / 2), 0xFFFF00, 1.5);
        kresliPlanetu(bleda, d, leti);
        blede.art.add(bleda, stage::at(misto.x, misto.y));
    }
    kit::dashed(napoveda.art, stage::Point{205, stage::onLine(205, odkudVen, kamVen)}, kamVen,
                {.width = 1.5, .colour = palette::card, .alpha = 0.6}, {.dash = 5, .gap = 5});
    raise(napoveda);
    kresliPlanetu(nesena.art, planety[zeme].druh, miri);
    raise(nesena);
    ruka = &kit::addPointingHand(*this, kamVen);
    posunNapovedu();
}

void Soustava::posunNapovedu() {
    napoveda.visible = nesena.visible = ruka->visible;
    for (const Planeta& p : planety) p.ven->alpha = ruka->visible ? 0 : 1;
    if (!ruka->visible) return;
    constexpr double kolo = 6;  // s: there, the pull, and a rest
    casNapovedy += prirustek;
    const double t = std::fmod(casNapovedy, kolo);
    const Point planeta = odkudVen + (kamVen - odkudVen) * stage::smooth(t, 0.5, 2);
    const Point odSlunce = kamVen - slunce;
    const Point rychlost = Point{odSlunce.y, -odSlunce.x} *
                           (planety[zeme].druh.rychlost / distance({}, odSlunce)) *
                           stage::smooth(t, 2.4, 3.4);
    nesena.moveTo(planeta);
    ruka->moveTo(planeta + rychlost);
    nesena.pen.clear();
    if (distance({}, rychlost) > 1) kit::arrow(nesena.pen, {}, rychlost, 0xFFFF00, 2);
}

void Soustava::nastavS0() {
    kreslit = true;
    MCcara.visible = MCprst.visible = false;
    for (const Planeta& p : planety) {
        for (Item* vzhled : p.demoItems) vzhled->visible = false;
    }
    nastaveniVsech();
}

// --- The run

void Planeta::poloz(Point kam) {
    pohyb.misto = kam;
    item->moveTo(kam);
    ven->visible = false;
    S->setText(cele(pohyb.vzdalenostKeSlunci() / 1e9));
}

void Planeta::ukazDobu() {
    constexpr double nejdele = 9999999;  // s
    doba += prirustek;
    T->setText(cele(doba * pomerT));
    if (doba >= nejdele) doba = 0;
}

void Soustava::nastaveni(Planeta& p) {
    p.sipka->visible = p.vynuluj->visible = p.stop->visible = false;
    p.sipka->moveTo(slunce);
    p.ukazatel->rotation = 0;
    p.stop->moveTo(p.domov);

    p.vybuch = p.nastavitRychlost = p.spustitPohyb = p.kliknuto = false;
    p.dobaVybuchu = 0;
    p.srazka = nullptr;
    p.doba = p.uhel = 0;
    p.pohyb = {.misto = slunce + Point{p.druh.vzdalenost, 0}};  // until it is taken
    p.item->visible = frame() == s0;
    p.item->handCursor = true;
    p.item->finger = stage::Finger::whenHeard;
    p.item->goTo(doma);
    p.item->moveTo(p.domov);
    p.ven->visible = true;
    for (Text* text : {p.S, p.V, p.T}) text->setText("");
    p.stopa->start(p.pohyb.misto);
    p.vektor->pen.clear();
}

void Soustava::nastaveniVsech() {
    for (Planeta& p : planety) nastaveni(p);
}

void Soustava::akceKresleni() {
    if (!kreslit) return;
    for (Planeta& p : planety) {
        if (!p.spustitPohyb) continue;
        if (!p.vybuch) {
            p.stopa->lineTo(p.pohyb.misto);
            p.pohyb.krok();
            p.poloz(p.pohyb.misto);
            p.V->setText(cele(distance({}, p.pohyb.rychlost) / 1000));
            p.ukazDobu();
        }
        srazky(p);
    }
}

// With the Sun, else with the first other planet that flies.
void Soustava::srazky(Planeta& p) {
    if (p.vybuch) {
        if (++p.dobaVybuchu <= dobaVybuchu) return;
        Planeta* druha = p.srazka;
        nastaveni(p);
        if (druha && druha->srazka == &p) nastaveni(*druha);
        return;
    }
    if (distance(p.pohyb.misto, slunce) < polomerSlunce + p.druh.sirka / 2) {
        klikExploze(p.pohyb.misto);
        vybuchni(p);
        return;
    }
    for (Planeta& druha : planety) {
        if (&druha == &p || !druha.spustitPohyb) continue;
        const Point d = p.pohyb.misto - druha.pohyb.misto;
        const double dosah = p.druh.sirka + druha.druh.sirka;
        if (std::abs(d.x) < dosah && std::abs(d.y) < dosah) {
            klikExploze(p.pohyb.misto);
            vybuchni(p);
            vybuchni(druha);
            p.srazka = &druha;
            druha.srazka = &p;
        }
        return;
    }
}

void Soustava::vybuchni(Planeta& p) {
    p.vybuch = true;
    p.stopa->start(p.pohyb.misto);
    p.item->visible = false;
}

void Soustava::klikExploze(Point stred) {
    constexpr int pocetMalychVybuchu = 10;
    constexpr double rozptylVybuchu = 20, velikostVybuchu = 2, minVybuch = 0.4;  // px, scales
    for (int i = 0; i < pocetMalychVybuchu; ++i) {
        const double u = stage::random(), w = stage::random(), r = stage::random();
        Item& kus = add<Cexplose>("");
        kus.setScale(velikostVybuchu * (r * ((u * u + w * w) / 2 - minVybuch) + minVybuch));
        kus.moveTo(stred + Point{u - 0.5, w - 0.5} * rozptylVybuchu);
    }
}

const stage::Registration here = stage::simulation<Soustava>("gp_sl_soustava");

}  // namespace gp_sl_soustava
