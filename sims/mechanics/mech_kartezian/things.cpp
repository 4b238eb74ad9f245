#include "sims/mechanics/mech_kartezian/things.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/vessel.h"

namespace mech_kartezian {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr Colour voda = 0x7CC3EC, hladina = 0x3F95CC, plast = 0x7FA9C4, guma = 0xD64541;

// Half the bottle's width at a height above its foot; `stisk` is how far it is dented, 0 to 1.
double pulSirky(double v, double stisk) {
    constexpr double ramena = 196, krk = 254;  // where it narrows, and where the neck begins
    if (v >= krk) return pulHrdla;
    if (v > ramena) return pulPet + (pulHrdla - pulPet) * stage::smooth(v, ramena, krk);
    const double dulek = std::exp(-(v - 112) * (v - 112) / 900);
    return pulPet - (v < 8 ? 8 - v : 0) - 15 * stisk * dulek;
}

void obrysPetu(Drawing& art, double po, double stisk) {
    const int kroku = int(po / 4) + 1;
    for (int i = 0; i <= kroku; ++i) art.lineTo(-pulSirky(po * i / kroku, stisk), -po * i / kroku);
    for (int i = kroku; i >= 0; --i) art.lineTo(pulSirky(po * i / kroku, stisk), -po * i / kroku);
}

void nakresliVodu(Drawing& art, double vyska, double stisk) {
    if (vyska < 2) return;
    art.fill(voda, 0.6).moveTo(-pulSirky(0, stisk), 0);
    obrysPetu(art, vyska, stisk);
    art.endFill();
    const double w = pulSirky(vyska, stisk);
    art.line(1.5, hladina).moveTo(-w, -vyska).lineTo(w, -vyska).noLine();
}

void nakresliPlast(Drawing& art, double stisk) {
    art.line(2, plast).moveTo(-pulSirky(0, stisk), 0);
    obrysPetu(art, -hrdlo, stisk);
    art.lineTo(-pulSirky(0, stisk), 0).noLine();
    art.fill(0xFFFFFF, 0.6).roundRect(-pulPet + 13, -180, 7, 130, 3).endFill();
    for (const double v : {60.0, 68.0, 160.0, 168.0}) {
        const double w = pulSirky(v, stisk) - 2;
        art.line(1, plast, 0.45).moveTo(-w, -v).curveTo(0, -v + 7, w, -v).noLine();
    }
    kit::plate(art, {-pulHrdla - 5, -262, 2 * pulHrdla + 10, 5}, 2, palette::card);
}

// The hand that presses the bottle from one side, its arm going on past the screen's edge.
void nakresliStisk(Drawing& art, double strana, double stisk) {
    const kit::Tone kuze = kit::tone(palette::skin);
    Drawing ruka;  // the right one; the bottle's side is at x = 0, the hand's middle at y = 0
    kit::plate(ruka, {66, -25, 900, 50}, 8, palette::accent);
    ruka.line(kit::edge, kuze.edge).fill(kuze.lit);
    ruka.path("M6 -27Q14 -38 34 -34L72 -20V20L34 31Q14 34 6 27Z").endFill();
    for (int i = 0; i < 4; ++i) {
        const double kratsi = i == 0 || i == 3 ? 6 : 0;
        ruka.fill(kuze.lit).roundRect(-25 + kratsi, -31 + 15 * i, 48 - kratsi, 14.5, 7).endFill();
        ruka.fill(0xFFFFFF, 0.55).roundRect(-23 + kratsi, -28 + 15 * i, 8, 8, 3).endFill();
    }
    art.add(ruka, {strana, 0, 0, 1, strana * pulSirky(112, stisk), -112});
}

Film& prst(Item& ruka, const char* jmeno, double y) {
    Film& p = ruka.add<Film>(jmeno, 12, Film::Draw{}, false);
    const kit::Tone kuze = kit::tone(palette::skin);
    p.art.line(kit::edge, kuze.edge).fill(kuze.lit).roundRect(0, -5, 40, 10, 5).endFill().noLine();
    p.moveTo(-15, y);
    p.label(7, "stred");
    // 2 to 6: it presses; from "stred" on it gives way.
    p.pose([&p](int stav) {
        const double stisk = stav <= 6 ? (stav - 1) / 5.0 : std::max(0.0, 1 - (stav - 7) / 5.0);
        p.x = -15 + 5 * stisk;
    });
    for (const int klid : {6, 12}) p.rule(klid, [&p] { p.stop(); });
    return p;
}

}  // namespace

void nakresliKapatko(Drawing& art, double plne, double stisk) {
    constexpr double spicka = 14, sklo = 58;  // px: the tip, and where the bulb begins
    const auto trubka = [&art](double po) {
        art.moveTo(-2, 0).lineTo(-7, -spicka).lineTo(-7, -po).lineTo(7, -po).lineTo(7, -spicka);
        art.lineTo(2, 0).lineTo(-2, 0);
    };
    art.fill(0xFFFFFF, 0.92);  // the air in it
    trubka(sklo);
    art.endFill();
    if (plne > 0) {
        art.fill(0x3E9AD6);
        trubka(std::max(spicka, sklo * plne));
        art.endFill();
    }
    art.line(1.5, 0x4F6B80);
    trubka(sklo);
    art.noLine();
    const kit::Tone g = kit::tone(guma);
    const double w = 11 - 5 * stisk;
    art.line(kit::edge, g.edge).fill(g.lit);
    art.moveTo(-8, -sklo + 4).curveTo(-w - 4, -sklo - 14, -w, -sklo - 24);
    art.curveTo(0, -vyskaKapatka - 4, w, -sklo - 24).curveTo(w + 4, -sklo - 14, 8, -sklo + 4);
    art.endFill().noLine();
}

void nakresliVrsek(Drawing& art, double otoceni) {
    kit::plate(art, {-19, -22, 38, 22}, 4, 0x2F74C9);
    art.line(1.5, 0x1D4E8C);
    for (int i = 0; i < 8; ++i) {
        const double uhel = stage::radians(otoceni + 45 * i);
        if (std::sin(uhel) > 0)
            art.moveTo(18 * std::cos(uhel), -3).lineTo(18 * std::cos(uhel), -17);
    }
    art.noLine();
}

// --- The bottle

Pet::Pet()
    : Film(stisknuta, {}, false), MCkapatko(add<Film>("MCkapatko", 29, Film::Draw{}, false)) {
    label(konec, "konec");
    label(plna, "plna");
    draw([](Drawing& art, int stav) {
        const double stisk = std::max(0, stav - plna) / 15.0;
        const double vyska = stav <= konec
                                 ? zPoloviny + (plny - zPoloviny) * (stav - 1) / (konec - 1.0)
                                 : 250 + 22 * stisk;  // the air under the cap gets smaller
        kit::shadow(art, {}, 2 * pulSirky(0, stisk));
        art.fill(palette::glass, 0.25).moveTo(-pulSirky(0, stisk), 0);
        obrysPetu(art, -hrdlo, stisk);
        art.endFill();
        nakresliVodu(art, vyska, stisk);
    });
    pose([this](int stav) {
        const bool uzavrena = stav >= plna;
        const double stisk = std::max(0, stav - plna) / 15.0;
        MCkapatko.visible = uzavrena;
        predek.art.clear();
        nakresliPlast(predek.art, stisk);
        if (!uzavrena) return;
        Drawing vrsek;
        nakresliVrsek(vrsek, 0);
        predek.art.add(vrsek, stage::at(0, hrdlo + 18));
        for (const double strana : {-1.0, 1.0}) nakresliStisk(predek.art, strana, stisk);
    });

    // Pressed, its air gets smaller and it sinks to the bottom.
    MCkapatko.label(14, "plna");
    MCkapatko.draw([](Drawing& art, int stav) {
        const double stisk = stage::share(stav, 14, 29);
        nakresliKapatko(art, 0.32 + 0.5 * stisk);
    });
    MCkapatko.pose([this](int stav) { MCkapatko.y = -158 + 152 * stage::smooth(stav, 14, 29); });
    MCkapatko.rule(29, [this] { MCkapatko.stop(); });
}

// --- The measuring cylinder

Odmerka::Odmerka() : Film(40, {}, false), MCmaska(add("MCmaska")) {
    voda.art.fill(mech_kartezian::voda).roundRect(-sirka, 0, sirka, vyska, 4).endFill();
    MCmaska.art.fill(0).rect(-400, 0, 800, 400).endFill();
    voda.setMask(&MCmaska);
    rule(40, [this] { stop(); });
    Item& sklo = add("sklo");
    Drawing& art = sklo.art;
    kit::glassWall(art, {{-sirka, 0}, {-sirka, vyska}, {0, vyska}, {0, 5}, {7, -3}}, 3.5);
    kit::plate(art, {-sirka - 14, vyska, sirka + 28, 9}, 3, palette::glass);
    art.line(1.2, 0x3F5A70);
    for (int i = 1; i <= 14; ++i)
        art.moveTo(-2, vyska - 10 * i).lineTo(i % 5 ? -12 : -22, vyska - 10 * i);
    art.noLine();
}

// --- The hand

Ruka::Ruka()
    : Film(pusteno, {}, false),
      MCprostrednicek(prst(*this, "MCprostrednicek", -13)),
      MCprstenicek(prst(*this, "MCprstenicek", -3)),
      MCmalicek(prst(*this, "MCmalicek", 7)) {
    label(plna, "plna");
    label(stred, "stred");
    // Its origin is the middle of the bulb that it holds; the dropper hangs straight down.
    rotation = -38;
    kapatko.rotation = -rotation;
    const kit::Tone kuze = kit::tone(palette::skin);
    kit::plate(art, {62, -24, 700, 42}, 6, palette::accent);
    art.line(kit::edge, kuze.edge).fill(kuze.lit);
    art.path("M18 -20Q34 -28 66 -21V15Q36 20 18 14Z").endFill();
    art.fill(kuze.lit).path("M30 -20Q8 -34 -8 -24Q-14 -18 -6 -14Q8 -18 24 -8Z").endFill().noLine();
    pose([this](int stav) {
        kapatko.art.clear();
        if (stav == 1 || stav >= stred) return;
        const double plne = stage::share(stav, nasava - 1, nasava + 9) * 0.32;
        Drawing k;
        nakresliKapatko(k, plne, stav < nasava ? 0.9 : 0.9 - 2.8 * plne);
        if (stav > 2 && stav < nasava) {  // bubbles
            k.line(1.2, 0xFFFFFF);
            for (int i = 0; i < 4; ++i)
                k.circle(9 + 4 * (i % 2), 4.0 - (stav * 5 + 11 * i) % 44, 2.0 + i % 3);
            k.noLine();
        }
        kapatko.art.add(k, stage::at(0, 74));
    });
    rule(pusteno, [this] { stop(); });
}

}  // namespace mech_kartezian
