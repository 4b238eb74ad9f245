#include "sims/light/opt_newton/diagram.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/focus.h"
#include "sims/light/common/lens.h"
#include "sims/light/opt_newton/rocket.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace opt_newton {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double fps = 24;
// The speeds of the rays' ends, in px/s.
constexpr double pomalu = 80;
constexpr double rychle = 160;
constexpr double nejrychleji = 240;
constexpr double vysvetleniX = 360;  // px before the vertex: here the light comes into the picture
constexpr double dilek = 5;          // px: a piece of a dashed line
constexpr double nadOkularem = 50;   // px: so far the rays are drawn behind it
constexpr double tloustka = 1.5;     // px: a ray
constexpr double dno = 1000;         // px: y of the end of what only seems to be light

constexpr double stena = 78;          // px: half the tube's inner width
constexpr double tloustkaSteny = 7;   // px
constexpr double ustiX = -344;        // px: x of its mouth
constexpr double dnoX = 22;           // px: x of its bottom
constexpr double polomerTubusu = 24;  // px: of the eyepiece's tube
constexpr double polomerOka = 17;
constexpr double pultY = 148;  // px: the desk's edge

// So far does a ray's end move in a tick, along a line; px to the right or down a second.
Point poX(const Primka& p, double rychlost) { return {rychlost / fps, p.k * rychlost / fps}; }
Point poY(const Primka& p, double rychlost) { return {rychlost / fps / p.k, rychlost / fps}; }

// The hollow mirror: its face is the parabola x = -y^2 / 2p, its back flat.
void kresliZrcadlo(Drawing& art, int p) {
    const double y = sirka / 2, kraj = -y * y / (2 * p), zada = 10;
    const stage::Gradient odlesk{
        .stops = {{0, 0xFFFFFF, 0.75}, {0.5, 0xDDF1F8, 0.6}, {1, 0x5B8FA6, 0.6}},
        .box = {kraj, -y, zada - kraj, 2 * y}};
    const auto sklo = [&] {
        art.moveTo(kraj, y).curveTo(-kraj, 0, kraj, -y);
        art.lineTo(zada, -y).lineTo(zada, y).endFill();
    };
    art.fill(0x00CCFF);
    sklo();
    art.fill(odlesk);
    sklo();
}

// A knob that is drawn along the slider, which stands upright. An arm holds it on the eyepiece.
void kresliKnoflik(Drawing& art, bool stisknuty) {
    constexpr double rameno = sirkaCocky / 2 + 32 - polomerTubusu;  // px
    kit::plate(art, {-2.5, -rameno, 5, rameno}, 1, palette::brass);
    kit::handle(art, kit::Ways::aside, {.alpha = stisknuty ? 0.75 : 1});
}

// The tube lies in a wooden cradle on the desk.
void kresliStojan(Drawing& art) {
    constexpr double stred = -70, dole = stena + tloustkaSteny;
    kit::plate(art, {stred - 12, dole, 24, pultY - dole}, 2, palette::wood);
    kit::plate(art, {stred - 58, dole - 4, 116, 14}, 4, palette::wood);
    kit::plate(art, {stred - 46, pultY - 6, 92, 12}, 4, palette::wood);
}

// The flat mirror, hung on a thin arm; light falls on its upper right side.
void kresliPlocheZrcadlo(Drawing& art) {
    const double od = -4.5, po = 18;
    art.line(2.5, kit::tone(palette::steel).edge).moveTo(4, 9).lineTo(4, stena).noLine();
    art.fill(kit::tone(palette::steel).shaded);
    art.polygon({{od, od}, {po, po}, {po - 4, po + 4}, {od - 4, od + 4}}).endFill();
    art.line({.width = 2.5, .colour = 0x00CCFF, .cap = stage::Cap::flat});
    art.moveTo(od, od).lineTo(po, po).noLine();
}

}  // namespace

void MCvysvetleni_4::Vrstva::nova() {
    item.pen.clear();
    item.pen.line(tloustka, barva);
}

// --- What stands there

MCvysvetleni_4::MCvysvetleni_4(const Okoli& okoli)
    : okoli(okoli),
      paprsek{{{add("MCpaprsek1"), okoli.barva[0]}, {add("MCpaprsek2"), okoli.barva[1]}}},
      paprsek1{{{add("MCpaprsek11"), okoli.barva[0]}, {add("MCpaprsek22"), okoli.barva[1]}}},
      konec{kit::GrowingRay(paprsek[0].item.pen), kit::GrowingRay(paprsek[1].item.pen)},
      akceKresleni(*this, [this] { stavba.frame(); }),
      zmenaOhniska(*this, [this] {
          if (kreslitVysvetleni) posunOkular();
      }) {
    kresliStojan(stojan.art);
    kresliPlocheZrcadlo(MCodrazZrcadlo.art);
    Drawing cocka;
    kit::kresliCocku(cocka, sirkaCocky, true);
    MCcocka.art.add(cocka, {0, 1, -1, 0, 0, 0});  // lying
    kit::wholeEye(MCoko.art, polomerOka, 0);

    // The images hang from where the rays meet, their other end on the axis.
    Drawing raketa;
    kresliRaketu(raketa);
    MCdorvel1.art.add(raketa, {-1, 0, 0, -1, 0, 0});
    for (Item* obraz : {&MCdorvel2, &MCdorvelObraz}) {
        obraz->art = raketa;
        obraz->rotation = 90;
    }
    postavOhniska();
    postavPosuvniky();

    nastaveni();
    zmenaZrcadla();
    nakreslit(false);
    naznacPaprsky();
    akceKresleni.start();
}

void MCvysvetleni_4::postavOhniska() {
    kit::kresliOhnisko(MCohnisko1.art, "F_1", {-6, 8});
    // Left of these two no light passes.
    kit::kresliOhnisko(MCohnisko2.art, "F_2", {-19, -9});
    MCohnisko22.art.fill(kit::barvaOhniska).circle(0, 0, 2.4).endFill();
    znakF22.art.add(stage::formula("F'", kit::velikostOhniska, kit::barvaOhniska),
                    stage::at(-17, -9));
}

void MCvysvetleni_4::postavPosuvniky() {
    const kit::Sizes velikosti{stage::SceneSize{640, 400}};
    pult.art.fill(stage::Gradient{
        .stops = {{0, 0x6B4E37}, {1, 0x3E2D20}}, .box = {0, pultY, 1, 60}, .turn = 90});
    pult.art.rect(-kit::beyond, pultY, 2 * kit::beyond, kit::beyond).endFill();
    pult.art.fill(0x8C6F58).rect(-kit::beyond, pultY, 2 * kit::beyond, 2).endFill();
    pult.finger = stage::Finger::blocked;

    // The hollow mirror's slider, with the mirror.
    karta.moveTo(-470, 153);
    kit::card(karta.art, {0, 0, 250, 44}, velikosti.corner);
    Drawing zrcatko;
    kresliZrcadlo(zrcatko, 90);
    karta.art.add(zrcatko, {0.24, 0, 0, 0.24, 26, 22});
    MCscroll1.moveTo(-418, 175);
    MCscroll1.setThumb(29);
    MCscroll1.setRange(400, 700, 450);
    MCscroll1.onChange = [this](double) {
        spust(false);
        zmenaZrcadla();
        nakreslit(true);
    };

    // The eyepiece's slider stands upright, its lower end at its place: a knob on the eyepiece.
    MCscroll2.rotation = -90;
    MCscroll2.setRange(0, 100, 100);
    MCscroll2.setThumb(29, kresliKnoflik);
    MCscroll2.setTrack([](Drawing& art, double delka) {
        art.line(3, 0x8FA0B2, 0.8).moveTo(0, 3).lineTo(delka, 3).noLine();
    });
    MCscroll2.onChange = [this](double) {
        spust(false);
        zmenaCocky(true);
    };
}

void MCvysvetleni_4::ukazOvladani(bool videt) {
    for (Item* item :
         std::initializer_list<Item*>{&MCscroll1, &MCscroll2, &karta, &okoli.tlacitkoW})
        item->visible = videt;
}

void MCvysvetleni_4::spust(bool jede) {
    kreslitVysvetleni = jede;
    okoli.tlacitkoW.goTo(jede ? 1 : 2);
}

void MCvysvetleni_4::zacniZnovu() {
    zmenaOhniska.stop();
    akceKresleni.start();
    nastaveni();
    naznacPaprsky();
}

void MCvysvetleni_4::nastaveni() {
    for (Item* item :
         {&MCdorvel1, &MCdorvel2, &MCdorvelObraz, &MCohnisko1, &MCohnisko2, &MCohnisko22})
        item->visible = false;
    ukazOvladani(false);
    spust(false);
    pripravStavbu();
    for (int i : {0, 1}) {
        paprsek[i].nova();
        paprsek1[i].nova();
        Drawing& venku = okoli.paprsek[i]->pen;
        venku.clear();
        venku.line(tloustka, okoli.barva[i]);
    }
}

// --- The whole diagram

void MCvysvetleni_4::zmenaZrcadla() {
    zrcadla = Zrcadla(stage::cut(1100 - MCscroll1.value()));
    MCpaprsekZrcadlo.pen.clear();
    kresliZrcadlo(MCpaprsekZrcadlo.pen, zrcadla.p);
    MCohnisko1.moveTo(zrcadla.ohnisko, 0);
}

void MCvysvetleni_4::nakreslit(bool kresli) {
    const Zrcadla& z = zrcadla;
    MCodrazZrcadlo.moveTo(z.osaOkularu, 0);
    MCohnisko2.moveTo(z.osaOkularu, z.ohnisko2);
    MCdorvel1.moveTo(z.ohnisko, z.obraz);
    MCdorvel2.moveTo(z.osaOkularu + z.obraz, z.ohnisko2);
    for (Item* obraz : {&MCdorvel1, &MCdorvel2}) obraz->setScale(z.obraz / vyskaRakety);
    MCcocka.setSize(sirkaCocky, z.vyskaCocky());
    MCscroll2.setRange(0, z.posuv(), MCscroll2.value());
    MCscroll2.setLength(z.posuv());
    MCscroll2.moveTo(z.osaOkularu + sirkaCocky / 2 + 30, z.poziceMax() + z.posuv());
    nakresliTrubku();
    if (kresli) nakresliPaprsky();
    zmenaCocky(kresli);
}

void MCvysvetleni_4::nakresliPaprsky() {
    const Zrcadla& z = zrcadla;
    for (int i : {0, 1}) {
        paprsek[i].nova();
        Drawing& p = paprsek[i].item.pen;
        p.polyline({z.dopada[i].nad(-vysvetleniX), z.M[i], z.E[i]});
        carkujKOhnisku(i);
    }
    for (Item* item : {&MCdorvel1, &MCdorvel2, &MCdorvelObraz}) item->visible = true;
}

void MCvysvetleni_4::naznacPaprsky() {
    const Zrcadla& z = zrcadla;
    nahled.pen.clear();
    for (int i : {0, 1}) {
        nahled.pen.line(tloustka, okoli.barva[i], 0.55);
        const Point ven = okular.vystup[i].vHloubce(okular.y - nadOkularem);
        nahled.pen.polyline({z.dopada[i].nad(-vysvetleniX), z.M[i], z.E[i], okular.L[i], ven});
        nahled.pen.noLine();
    }
}

// Where the light would go without the flat mirror.
void MCvysvetleni_4::carkujKOhnisku(int i) {
    kit::GrowingRay carky(paprsek[i].item.pen);
    carky.start(zrcadla.E[i]);
    carky.krok = poX(zrcadla.odrazeny[i], -dilek * fps);
    for (bool tam = false; !tam; pero.next()) {
        tam = carky.growTo(zrcadla.ohnisko - 10);
        carky.draw(pero);
    }
}

void MCvysvetleni_4::zmenaCocky(bool kresli) {
    const double nejvys = zrcadla.posuv() - 1;  // one more, and the image would be infinitely far
    if (MCscroll2.value() > nejvys) MCscroll2.setValue(nejvys);
    okular = Okular(zrcadla, zrcadla.poziceMax() + zrcadla.posuv() - MCscroll2.value());

    const double osa = zrcadla.osaOkularu;
    MCcocka.moveTo(osa, okular.y);
    MCohnisko22.moveTo(osa, okular.ohnisko);
    // F' never lies above F2, and its letters stay below those of F2.
    znakF22.y = std::max(0.0, kit::velikostOhniska + 1 - (okular.ohnisko - zrcadla.ohnisko2));
    MCdorvelObraz.moveTo(okular.obraz);
    MCdorvelObraz.setScale((okular.obraz.x - osa) / vyskaRakety);
    const Point smer = okular.L[0] - okular.obraz;
    const double kde = okular.y - nadOkularem;  // where the drawn rays end
    const double stred = (okular.vystup[0].vHloubce(kde).x + okular.vystup[1].vHloubce(kde).x) / 2;
    MCoko.moveTo(stred, kde - 0.85 * polomerOka);
    MCoko.rotation = stage::degrees(std::atan2(smer.y, smer.x));
    nakresliTubus();
    if (kresli) nakresliOkular();
}

void MCvysvetleni_4::nakresliOkular() {
    for (int i : {0, 1}) {
        paprsek1[i].nova();
        Drawing& p = paprsek1[i].item.pen;
        const Primka& vystup = okular.vystup[i];
        p.polyline({zrcadla.E[i], okular.L[i], vystup.vHloubce(okular.y - nadOkularem)});
        // The light seems to come from far below.
        p.moveTo(okular.L[i]);
        for (double y = std::trunc(okular.y) + dilek; y <= dno; y += dilek) {
            const Point kam = vystup.vHloubce(y);
            pero.sudylichy ? p.lineTo(kam) : p.moveTo(kam);
            pero.next();
        }
    }
}

void MCvysvetleni_4::posunOkular() {
    const double m = zrcadla.posuv(), hodnota = MCscroll2.value();
    if (hodnota <= 0.75 * m)
        posunScroll = std::abs(posunScroll);
    else if (hodnota > m - 2)
        posunScroll = -std::abs(posunScroll);
    MCscroll2.setValue(hodnota + posunScroll);
    zmenaCocky(true);
}

// --- The telescope around it

// Its upper wall is open where the light goes out to the eyepiece.
void MCvysvetleni_4::nakresliTrubku() {
    Drawing& art = trubka.pen;
    art.clear();
    art.fill(0x101B2A).rect(ustiX, -stena, dnoX - ustiX, 2 * stena).endFill();
    const double osa = zrcadla.osaOkularu, pul = polomerTubusu + 4;
    const auto deska = [&art](double od, double po, double y) {
        kit::plate(art, {od, y, po - od, tloustkaSteny}, 2, palette::steel);
    };
    deska(ustiX, osa - pul, -stena - tloustkaSteny);
    deska(osa + pul, dnoX, -stena - tloustkaSteny);
    deska(ustiX, dnoX, stena);
    kit::plate(art, {12, -stena, 10, 2 * stena}, 2, palette::steel);  // the mirror's cell
}

// The eyepiece's tube slides in its collar, the lens in it.
void MCvysvetleni_4::nakresliTubus() {
    const double osa = zrcadla.osaOkularu, limec = -stena - 16;
    const double nahore = std::min(okular.y - 12, limec - 4),
                 dole = std::max(okular.y + 8, -stena + 4);
    Drawing& art = tubus.pen;
    art.clear();
    for (const double x : {osa - polomerTubusu - 2, osa + polomerTubusu - 1})
        kit::plate(art, {x, nahore, 3, dole - nahore}, 1, palette::brass);
    for (const double x : {osa - polomerTubusu - 7, osa + polomerTubusu + 2})
        kit::plate(art, {x, limec, 5, 18}, 1.5, palette::steel);
}

// --- The construction

void MCvysvetleni_4::vyjdi(int i, Point odkud, Point krok) {
    konec[i].start(odkud);
    konec[i].krok = krok;
}

// A tick on the way to these places; a ray that is there waits. Says whether this one is.
bool MCvysvetleni_4::rostou(const std::array<Point, 2>& kam, int ktery) {
    for (int i : {0, 1}) {
        kit::GrowingRay& p = konec[i];
        if (p.odkud == kam[i]) continue;
        p.grow();
        const Point zbyva = kam[i] - p.odkud;
        if (zbyva.x * p.krok.x + zbyva.y * p.krok.y <= 0) p.odkud = kam[i];
        p.draw();
    }
    return konec[ktery].odkud == kam[ktery];
}

void MCvysvetleni_4::pripravStavbu() {
    const Zrcadla& z = zrcadla;
    stavba = {};
    stavba.once([this] {  // out there, the light sets out
        for (int i : {0, 1}) {
            const Primka smer{std::tan(stage::radians(i == 0 ? 11 : 26))};
            konec[i] = kit::GrowingRay(okoli.paprsek[i]->pen);
            vyjdi(i, okoli.MCdorvel.place(), poX(smer, i == 0 ? pomalu : 0.93 * pomalu));
        }
    });
    stavba.until([this] {
        for (kit::GrowingRay& p : konec) {
            p.grow();
            p.draw();
        }
        return konec[0].odkud.x > okoli.MCdorvel.x + 70;
    });
    stavba.once([this, &z] {  // it comes into the tube, to the hollow mirror
        for (int i : {0, 1}) {
            konec[i] = kit::GrowingRay(paprsek[i].item.pen);
            vyjdi(i, z.dopada[i].nad(-vysvetleniX), poX(z.dopada[i], rychle));
        }
    });
    stavba.until([this, &z] { return rostou(z.M, 0); });
    stavba.once([this, &z] {  // back to the flat one
        for (int i : {0, 1}) vyjdi(i, z.M[i], poX(z.odrazeny[i], -rychle));
    });
    stavba.until([this, &z] { return rostou(z.E, 0); });
    stavba.once([this] {  // where it would meet without that
        for (int i : {0, 1}) carkujKOhnisku(i);
        MCohnisko1.visible = MCdorvel1.visible = true;
    });
    stavba.once([this, &z] {  // up to the lens
        for (int i : {0, 1}) vyjdi(i, z.E[i], poY(z.vzhuru[i], -pomalu));
    });
    stavba.until([this, &z] {
        const bool tam = rostou(okular.L, 1);
        if (konec[0].odkud.y <= okular.ohnisko) MCohnisko22.visible = true;
        if (konec[0].odkud.y <= z.ohnisko2) MCohnisko2.visible = true;
        MCdorvel2.visible = tam;
        return tam;
    });
    stavba.once([this] {  // out to the eye, and back to where it seems to come from
        for (int i : {0, 1}) {
            const Point ven = okular.vystup[i].vHloubce(okular.y - nadOkularem);
            paprsek[i].item.pen.lineTo(ven);
            vyjdi(i, okular.L[i], poY(okular.vystup[i], nejrychleji));
        }
    });
    stavba.until([this] {
        for (kit::GrowingRay& p : konec) {
            p.grow();
            p.draw(pero);
        }
        pero.next();
        return konec[0].odkud.y >= std::min(okular.obraz.y, 250.0);
    });
    stavba.once([this] { hotovo(); });
}

void MCvysvetleni_4::hotovo() {
    nahled.pen.clear();
    nakreslit(true);
    ukazOvladani(true);
    akceKresleni.stop();
    zmenaOhniska.start();
    spust(true);
}

}  // namespace opt_newton
