#include "sims/gravitation/gp_volny_pad/gp_volny_pad.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/leaning_tower.h"
#include "sims/gravitation/common/hills.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace gp_volny_pad {

using stage::Item;
using stage::random;
namespace palette = stage::palette;

namespace {

constexpr int dole = 389;                       // y of the ground
constexpr double delta = 0.041666666666666664;  // s
constexpr unsigned g = 10;                      // m/s2
constexpr unsigned nahoda = 97;                 // percent of the frames that a rolling ball goes on
constexpr double vyska = 45;                    // m, from the ball's start to the ground
constexpr stage::Point sablona{285, 125};       // the ball that waits; the others fall beside it
constexpr double vedle = 15, polomer = 15;      // px
constexpr double vyskaStopek = 80;              // px
constexpr double stupnice = 132;                // px: the x of the scale, left of the largest ball
constexpr double zaves = 61, delkaPoklopu = 86;  // px: the trapdoor's hinge from the ball's start
constexpr double otevreni = 0.15;                // s that the trapdoor takes
constexpr double xZnacek = 181.6, yZnacek[] = {155, 241, 388};

void kresliKouli(stage::Drawing& art) {  // it stands on its origin
    kit::ball(art, 0, -polomer, polomer, 0xE2574C);
    art.line(1.5, 0xFFFFFF, 0.8).arc(0, -polomer, polomer * 0.62, -60, 60).noLine();
}

}  // namespace

Ckoule::Ckoule(double dojezd) : Film(16, {}, false) {
    Item& telo = add("telo");
    kresliKouli(telo.art);
    telo.y = 0;
    label(2, "s0");
    for (int i = 2; i <= 15; ++i)
        rule(i, [this] {
            if (100 * random() > nahoda) stop();
        });
    rule(16, [this] { stop(); });
    pose([&telo, dojezd](int snimek) {
        const double t = std::max(snimek - 1, 0) / 15.0, cesta = dojezd * (1 - (1 - t) * (1 - t)),
                     uhel = cesta / polomer;
        // Turned about its middle, which stays at the same height.
        telo.rotation = stage::degrees(uhel);
        telo.moveTo(cesta - polomer * std::sin(uhel), -polomer + polomer * std::cos(uhel));
    });
}

VolnyPad::VolnyPad(const Rozvrzeni& rozvrzeni)
    : Module(rozvrzeni.velikost),
      kde(rozvrzeni),
      MCTimer(*this, "MCTimer", kde.stopky, vyskaStopek),
      rana("rana", kit::bangSound()) {
    kresliKrajinu();
    kresliVez();
    kresliStupnici();
    postavZnacky();
    MCkoule.moveTo(sablona);
    MCkoule.child("telo")->x = vedle;  // it stands where it will fall
    drzak.moveTo(sablona);
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return akce; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (!akce) pust();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        smazat();
        nastaveni();
        if (!MCkoule.visible) priprav();
    };
    nastaveni();
    priprav(1);  // the first one is seen from afar
    akceKresleni.start();
}

void VolnyPad::kresliKrajinu() {
    kit::outdoors(*this, dole);
    kit::hills(*this, dole);
    kit::cloud(art, kde.vez < sablona.x ? 340 : 66, 58, 70);
}

// It leans towards the ball that a beam holds out of its belfry.
void VolnyPad::kresliVez() {
    const double pata = kde.vez + 38, strana = pata < sablona.x ? 1 : -1;
    const double odkud = strana < 0 ? sablona.x + zaves - 6 : pata,
                 kam = strana < 0 ? pata : sablona.x + zaves + 6;
    constexpr double tram = 78;  // px: its upper edge
    kit::plate(art, {odkud, tram, kam - odkud, 9}, 2, palette::steel);
    strana < 0 ? zavesHodiny(tram) : postavStojan();

    kit::shadow(*this, {pata, dole}, 74);
    constexpr double polomerVeze = 31, vyskaVeze = 322;  // px
    stage::Drawing vez;
    kit::leaningTower(vez, polomerVeze, vyskaVeze);
    art.add(vez, stage::turnedAt({pata, dole}, stage::radians(2.5 * strana)));
    kit::plate(art, {pata - 36, dole - 5.0, 72, 7}, 1.5, palette::stone);
    // The ball stands on a trapdoor that hangs from the beam's end.
    kit::plate(drzak.art, {zaves - 3, -45, 6, 50}, 1.5, palette::steel);
    kit::plate(poklop.art, {-delkaPoklopu, 0, delkaPoklopu, 4}, 1.5, palette::rubber);
    poklop.art.fill(0x5F6B77).circle(0, 2, 4).endFill();
    poklop.x = zaves;
}

// Two rods from a beam with this upper edge down to the clock.
void VolnyPad::zavesHodiny(double tram) {
    for (const double x : {26.0, 138.0}) {
        const double odkud = tram + 6, kam = kde.stopky.y + 4;
        kit::plate(art, {kde.stopky.x + x, odkud, 5, kam - odkud}, 1, palette::steel);
    }
}

// Held upright, the clock has a beam of its own, on two posts in the meadow.
void VolnyPad::postavStojan() {
    constexpr double tloustka = 9, mezera = 9, nadHodinami = 24, podHodinami = 26;  // px
    const double vlevo = kde.stopky.x - mezera - tloustka,
                 vpravo = kde.stopky.x + kit::Stopwatch::width(vyskaStopek) + mezera;
    const double tram = kde.stopky.y - nadHodinami, zem = kde.stopky.y + vyskaStopek + podHodinami;
    for (const double x : {vlevo, vpravo}) {
        kit::shadow(art, {x + tloustka / 2, zem}, 30, 8);
        kit::plate(art, {x, tram, tloustka, zem - tram}, 2, palette::steel);
    }
    kit::plate(art, {vlevo - 6, tram, vpravo + tloustka - vlevo + 12, tloustka}, 2, palette::steel);
    zavesHodiny(tram);
}

// Metres above the ground.
void VolnyPad::kresliStupnici() {
    const double metr = (dole - sablona.y) / vyska;
    const stage::TextFormat cislo{.size = 13, .colour = palette::ink};
    for (int m = 0; m <= 45; m += 5) {
        const double y = dole - m * metr;
        art.line(1.25, palette::ink).moveTo(stupnice, y);
        art.lineTo(stupnice - (m % 10 ? 4 : 7), y).noLine();
        if (m % 10 && m != 45) continue;
        const std::string text = std::to_string(m) + (m == 45 ? " m" : "");
        art.add(stage::outlines(text, cislo),
                stage::at(stupnice - 10 - stage::measure(text, cislo).width, y - 8));
    }
    art.line(1.25, palette::ink).moveTo(stupnice, dole).lineTo(stupnice, sablona.y).noLine();
}

void VolnyPad::postavZnacky() {
    for (int i = 0; i < 3; ++i) {
        Item& znacka = *(MCstin[i] = &add("MCstin" + std::to_string(i + 1)));
        znacka.moveTo(xZnacek, yZnacek[i]);
        znacka.visible = false;
        kresliKouli(znacka.add("stin").art);
        znacka.child("stin")->alpha = 0.4;
        znacka.art.line(1, palette::softInk).moveTo(-26, 0).lineTo(130, 0).noLine();
        znacka
            .add<stage::Text>("popis", std::to_string(i + 1) + " s",
                              stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true})
            .moveTo(48, -20);
    }
}

void VolnyPad::pust() {
    akce = true;
    nastaveni();
    vytvorit();
    poleObjektu.back()->x = MCkoule.x + vedle;
}

// The next ball, of any size, stands on the closed trapdoor.
void VolnyPad::priprav(double nejmensi) {
    do {
        f = random() > 0.4 ? 3 * random() : 0.2 + random();
    } while (f < nejmensi);
    MCkoule.child("telo")->setScale(f);
    MCkoule.visible = true;
    poklop.rotation = 0;
}

void VolnyPad::vytvorit() {
    MCkoule.visible = false;
    // It stays in the picture, however large it is.
    constexpr double okraj = 8;  // px
    const double misto = (size.width - okraj - MCkoule.x - vedle) / f - polomer;
    poleObjektu.push_back(&add<Ckoule>("koule", std::min(misto, 84.0)));
    poleObjektu.back()->moveTo(MCkoule.place());
    poleObjektu.back()->setScale(f);
    for (Item* znacka : MCstin) {
        znacka->child("stin")->setScale(f);
        znacka->visible = false;
    }
}

void VolnyPad::smazat() {
    for (Ckoule* koule : poleObjektu) remove(*koule);
    poleObjektu.clear();
}

void VolnyPad::nastaveni() {
    cas = 0;
    stopK = false;
    MCTimer.show({0, 0, 0});
}

void VolnyPad::kresleni() {
    cas += delta;
    poklop.rotation = -90 * stage::share(cas, 0, otevreni);
    pad();
}

void VolnyPad::pad() {
    if (stopK) return;
    Ckoule& koule = *poleObjektu.back();
    if (koule.y >= dole) {
        koule.y = dole;
        koule.goPlay("s0");
        stopK = true;
        rana.play();
        MCTimer.show({0, 3, 0});
        akce = false;
        priprav();
        return;
    }
    ukazCas();
    const double y = sablona.y + 0.5 * g * (cas * cas) * (dole - sablona.y) / vyska;
    koule.y = y > dole ? dole + 1 : y;
}

void VolnyPad::ukazCas() {
    const kit::ClockTime ukaz = kit::cutTime(cas);
    MCTimer.show(ukaz);
    for (int i = 0; i < 3; ++i) {
        if (ukaz.seconds >= i + 1) MCstin[i]->visible = true;
    }
}

const stage::Registration here = stage::simulation<VolnyPad>("gp_volny_pad");

}  // namespace gp_volny_pad
