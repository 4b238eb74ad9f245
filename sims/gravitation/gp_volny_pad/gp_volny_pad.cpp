#include "sims/gravitation/gp_volny_pad/gp_volny_pad.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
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
constexpr unsigned g = 10, nahoda = 97;  // m/s2; percent of the frames that a rolling ball goes on
constexpr double vyska = 45;             // m, from the ball's start to the ground
constexpr stage::Point sablona{285, 125};   // the ball that waits; the others fall beside it
constexpr double vedle = 15, polomer = 15;  // px
constexpr double vyskaStopek = 80;          // px
constexpr double stupnice = 132;            // px: the x of the scale, left of the largest ball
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
    drzak.moveTo(sablona);
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (!akce) pust();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        smazat();
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

void VolnyPad::kresliKrajinu() {
    kit::outdoors(*this, dole);
    kit::hills(*this, dole);
    kit::cloud(art, kde.vez < sablona.x ? 340 : 66, 58, 70);
}

// With a beam that holds the ball.
void VolnyPad::kresliVez() {
    constexpr stage::Colour kamen = 0x9A7E5C;
    const double x = kde.vez;
    const double kraj = x < sablona.x ? x + 70 : x + 8;  // px: where the beam leaves the tower
    const double odkud = std::min(kraj, sablona.x - 24);
    kit::plate(art, {odkud, 78, std::max(kraj, sablona.x + 24) - odkud, 9}, 2, palette::steel);
    art.line(1, 0x7E6A55)
        .fill(stage::Gradient{.stops = {{0, 0xE0C9A8}, {0.4, 0xCDB08A}, {1, kamen}},
                              .box = {x - 4, 0, 86, 10}})
        .path("M0 389L6 62H72L78 389Z", x, 0)
        .endFill();
    art.fill(kamen).rect(x, 54, 78, 10).endFill();
    for (int i = 0; i < 5; ++i) art.fill(kamen).rect(x + 16.75 * i, 42, 11, 12).endFill();
    for (double y : {130.0, 216.0, 302.0})
        art.fill(0x4C3E30).path("M31 0V-24C31-36 47-36 47-24V0Z", x, y).endFill();
    drzak.art.line(3, 0x5F6B77)
        .moveTo(-10, -44)
        .lineTo(-16, -20)
        .moveTo(10, -44)
        .lineTo(16, -20)
        .noLine();
    kit::plate(drzak.art, {-14, -48, 28, 9}, 2, palette::rubber);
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
        // The 0 stands above its mark, clear of the button beside it.
        const double konec = stupnice - (m ? 10 : 4);
        art.add(stage::outlines(text, cislo),
                stage::at(konec - stage::measure(text, cislo).width, y - (m ? 8 : 16)));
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

void VolnyPad::vytvorit() {
    const double f = random() > 0.4 ? 3 * random() : 0.2 + random();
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
