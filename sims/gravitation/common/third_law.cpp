#include "sims/gravitation/common/third_law.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/number_text.h"
#include "common/person.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::smooth;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double delta = 0.05;  // rad that the first planet goes in a frame
constexpr double polomer = 18;  // px: of a pie
constexpr stage::Colour barva = 0;

// The column beside the orbits, in px.
constexpr stage::Rect pocitadla{424, 8, 186, 194}, tabulka{424, 208, 186, 132};
constexpr double okrajKarty = 627;  // px: a number's way down, right of the cards
constexpr double vyskaRadku = 43;   // the pies keep clear of each other
Point radek(int i) { return {pocitadla.x + 4, pocitadla.y + 22 + vyskaRadku * i}; }
constexpr double sloupecA = 62, sloupecT = 112, sloupecPodilu = 162;  // middles, in the table
constexpr double vyskaBunky = 23, prvniBunka = 38;
constexpr Point tlacitkoG{408, 346};

constexpr int letCisla = 60;      // the frame on which a number arrives
constexpr int konecOvereni = 80;  // and on which the last one completes the table
constexpr int prijezdOdvozeni = 35, konecOdvozeni = 160;

// How long the first planet has taken to an angle: whole days, and years with two decimals.
struct Ubehlo {
    Ubehlo(double uhel, double dnuNaRadian)
        : dny(int(stage::rounded(dnuNaRadian * uhel, 1))), roky(stage::rounded(dny / 365.0, 2)) {}
    const int dny;
    const double roky;
};

// A cell of the table: empty, then with its number.
Film::Draw bunka(const std::string& text) {
    return [text](Drawing& art, int snimek) {
        if (snimek == 1) return;
        const TextFormat format{.size = 16, .colour = palette::ink};
        const double sirka = stage::measure(text, format).width;
        art.add(stage::outlines(text, format), stage::at(-sirka / 2, -9.5));
    };
}

void kresliCislo(Drawing& art, const std::string& text) {
    const TextFormat format{.size = 16, .colour = palette::ink, .bold = true};
    const double sirka = stage::measure(text, format).width;
    art.line(thin, 0xD9A400).fill(0xFFE98A);
    art.roundRect(-sirka / 2 - 6, -11, sirka + 12, 22, 8).endFill().noLine();
    art.add(stage::outlines(text, format), stage::at(-sirka / 2, -9.5));
}

Rect kolem(Point p, double r) { return {p.x - r, p.y - r, 2 * r, 2 * r}; }

// px^2 that lie in both.
double spolecne(const Rect& a, const Rect& b) {
    const double sirka = std::min(a.right(), b.right()) - std::max(a.x, b.x);
    const double vyska = std::min(a.bottom(), b.bottom()) - std::max(a.y, b.y);
    return std::max(sirka, 0.0) * std::max(vyska, 0.0);
}

}  // namespace

ThirdLaw::ThirdLaw(Film& scene, const OrbitingSystem& soustava, int stav)
    : MCslunce(scene.add<Film>(
          "MCslunce", 2,
          [r = soustava.slunce](Drawing& art, int snimek) {
              sunDisc(art, r, snimek == 2);
              sunSpots(art, r);
          },
          false)),
      tlacitka(scene, tlacitkoG),
      scene(scene),
      soustava(soustava),
      stav(stav),
      kresleniZAKON_3(scene, [this] {
          if (akce) posunPlanet();
      }) {
    MCslunce.moveTo(stred);
    postavPlanety();
    postavPocitadla();
    postavOdvozeni();
    postavKlikni();
    postavOvereni();
    for (int i = 0; i < 4; ++i) {
        postavCislo(i, false);
        postavCislo(i, true);
    }
}

// --- What the scene is made of

void ThirdLaw::postavPlanety() {
    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = soustava.planety[i];
        Cast& cast = casti[i];
        std::string malymi = p.jmeno;
        malymi[0] = char(std::tolower(malymi[0]));

        Item& draha = scene.add(std::string("k") + p.jmeno);
        draha.art.line(1.25, stage::mix(p.barva, 0x20385C, 0.6)).circle(0, 0, p.A);
        draha.moveTo(stred);
        cast.planeta = &scene.add("MC" + malymi);
        // A glow in its colour, so that it is found at once on its thin line.
        const double zare = 1.9 * p.velikost;
        cast.planeta->art.fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0.5, p.barva, 0.4}, {0.75, p.barva, 0.13}, {1, p.barva, 0}},
                            .box = {-zare, -zare, 2 * zare, 2 * zare}});
        cast.planeta->art.circle(0, 0, zare).endFill();
        litGlobe(cast.planeta->art, p.velikost, p.barva, 180 - p.zvlastni.natoceni);
        if (p.zvlastni.prstenec) saturnRings(cast.planeta->art, p.velikost, p.barva);
        cast.popis = &scene.add<Text>(
            std::string("text") + p.jmeno, "",
            TextFormat{.size = 13, .colour = 0xFFFFFF, .align = TextFormat::centre});
        cast.popis->finger = stage::Finger::through;
        softGround(*cast.popis, 0x20385C);
        if (const double daleko = p.zvlastni.popis; daleko != 0) {
            const double strana = daleko < 0 ? -1 : 1, pulRadku = 9;  // px
            const double odPlanety = p.velikost * (p.zvlastni.prstenec ? ringReach : 1) + 3;
            Item& cara = cast.popis->add("cara");
            cara.moveTo(0, pulRadku - daleko);
            cara.art.line(thin, 0xFFFFFF, 0.7).moveTo(0, strana * odPlanety);
            cara.art.lineTo(0, daleko - strana * pulRadku).noLine();
        }
    }
    for (Cast& cast : casti) scene.raise(*cast.planeta);
    for (Cast& cast : casti) scene.raise(*cast.popis);
}

void ThirdLaw::postavPocitadla() {
    Item& karta = pridej("karta");
    solidCard(karta.art, pocitadla);
    const TextFormat hlavicka{.size = 12, .colour = palette::softInk, .align = TextFormat::right};
    popisDny = &pridej<Text>("popisDny", "", hlavicka);
    popisRoky = &pridej<Text>("popisRoky", "", hlavicka);
    popisDny->moveTo(pocitadla.x + 120, pocitadla.y + 5);
    popisRoky->moveTo(pocitadla.right() - 8, pocitadla.y + 5);

    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = soustava.planety[i];
        Cast& cast = casti[i];
        const Point misto = radek(i);
        const Point stredObehu = misto + Point{polomer, polomer};
        karta.art.line(edge, stage::mix(p.barva, palette::ink, 0.3));
        // Lit from the front, so that no shadow is taken for a part of the pie.
        karta.art.fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, stage::mix(p.barva, 0xFFFFFF, 0.75)}, {1, p.barva}},
                            .box = {misto.x, misto.y, 2 * polomer, 2 * polomer},
                            .turn = 225,
                            .focus = 0.4});
        karta.art.circle(stredObehu, polomer).endFill().noLine();
        if (i > 0)  // each row has its planet's name above its numbers
            karta.art.line(1, palette::rule)
                .moveTo(misto.x + 42, misto.y - 4)
                .lineTo(pocitadla.right() - 8, misto.y - 4)
                .noLine();
        cast.obeh = &pridej(std::string("MCobeh") + p.jmeno);
        cast.obeh->moveTo(stredObehu);

        cast.jmeno = &pridej<Text>(std::string("jmeno") + p.jmeno, "",
                                   TextFormat{.size = 13, .colour = palette::ink});
        cast.jmeno->moveTo(misto + Point{42, -1});
        const TextFormat pocet{.size = 18, .colour = palette::ink, .align = TextFormat::right};
        cast.dny = &pridej<Text>(std::string("dny") + p.jmeno, "0", pocet);
        cast.roky = &pridej<Text>(std::string("roky") + p.jmeno, "0", pocet);
        cast.dny->moveTo(pocitadla.x + 120, misto.y + 14);
        cast.roky->moveTo(pocitadla.right() - 8, misto.y + 14);
    }
}

// The Sun's pull keeps a planet on its circle; its speed follows from the period.
void ThirdLaw::postavOdvozeni() {
    MCodvozeni0 = &pridej<Film>("MCodvozeni0", prijezdOdvozeni, Film::Draw{}, false);
    solidCard(MCodvozeni0->art, {0, 0, tabulka.width, tabulka.height});
    MCodvozeni0->moveTo(tabulka.x, tabulka.y);
    MCodvozeni0->pose([film = MCodvozeni0](int snimek) {
        film->alpha = stage::smooth(snimek, 1, prijezdOdvozeni);
    });

    MCodvozeni = &MCodvozeni0->add<Film>("MCodvozeni", konecOdvozeni, Film::Draw{}, false);
    const struct {
        const char *jmeno, *zapis;
        double y;  // px
        int od;    // the frame on which it begins to show; the first two come with the card
        double size;
        stage::Colour barva;
    } radky[] = {{"rovnovaha", "{G M m}/{a^2} = {m v^2}/{a}", 24, -24, 16, palette::ink},
                 {"rychlost", "v = {2 pi a}/{T}", 63, -24, 16, palette::ink},
                 {"zakon", "{a^3}/{T^2} = {G M}/{4 pi^2}", 103, 12, 17, palette::accent}};
    std::vector<std::pair<Item*, int>> casti;
    for (const auto& r : radky) {
        Item& radek = MCodvozeni->add(r.jmeno);
        const Drawing vzorec = stage::formula(r.zapis, r.size, r.barva);
        radek.art.add(vzorec);
        radek.moveTo((tabulka.width - vzorec.bounds().width) / 2, r.y - r.size * 0.6);
        casti.push_back({&radek, r.od});
    }
    MCodvozeni->pose([casti](int snimek) {
        for (const auto& [radek, od] : casti) radek->alpha = stage::smooth(snimek, od, od + 24);
    });
    MCodvozeni0->rule(prijezdOdvozeni, [this] {
        MCodvozeni->goPlay(2);
        MCodvozeni0->stop();
    });
    MCodvozeni->rule(konecOdvozeni, [this] {
        tlacitka.tlacitkoG.visible = true;
        MCklikni->visible = true;
        MCklikni->play();
        MCodvozeni->stop();
    });
}

// A hand that nods at the green button.
void ThirdLaw::postavKlikni() {
    MCklikni = &pridej<Film>("MCklikni", 24, Film::Draw{}, false);
    MCklikni->finger = stage::Finger::through;
    Item& ruka = MCklikni->add("ruka");
    pointingHand(ruka.art, 40);
    ruka.rotation = 90;
    MCklikni->pose(
        [&ruka](int snimek) { ruka.x = -4 - 5 * std::cos(2 * stage::pi * snimek / 24); });
    MCklikni->moveTo(tlacitka.tlacitkoG.place() + Point{0, tlacitka.tlacitkoG.height() / 2});
}

void ThirdLaw::postavOvereni() {
    MCovereni = &pridej("MCovereni");
    MCovereni->moveTo(tabulka.x, tabulka.y);
    Drawing& art = MCovereni->art;
    solidCard(art, {0, 0, tabulka.width, tabulka.height});
    const struct {
        const char* zapis;
        double x, y;
    } hlavicky[] = {{"a", sloupecA, 3}, {"T", sloupecT, 3}, {"a^3 / T^2", sloupecPodilu - 4, 9}};
    for (const auto& h : hlavicky) {
        const Drawing vzorec = stage::formula(h.zapis, 15, palette::ink);
        art.add(vzorec, stage::at(h.x - vzorec.bounds().width / 2, h.y));
    }
    art.line(1, palette::rule).moveTo(6, prvniBunka - 1);
    art.lineTo(tabulka.width - 6, prvniBunka - 1).noLine();
    const TextFormat jednotka{.size = 11, .colour = palette::softInk, .align = TextFormat::centre};
    textAU = &pridej<Text>("textAU", "", jednotka);
    popisT = &MCovereni->add<Text>("popisT", "", jednotka);
    textAU->moveTo(tabulka.x + sloupecA, tabulka.y + 21);
    popisT->moveTo(sloupecT, 21);

    for (int i = 0; i < 4; ++i) {
        const OrbitingPlanet& p = soustava.planety[i];
        const double y = prvniBunka + vyskaBunky * (i + 0.5);
        art.line(thin, stage::mix(p.barva, palette::ink, 0.4)).fill(p.barva);
        art.circle(18, y, 7).endFill().noLine();
        Cast& cast = casti[i];
        const std::string jmeno = p.jmeno;
        cast.bunkaA = &MCovereni->add<Film>("MCa" + jmeno, 2, bunka(p.a), false);
        cast.bunkaT = &MCovereni->add<Film>("MCt" + jmeno, 2, bunka(p.roky), false);
        cast.bunkaA->moveTo(sloupecA, y);
        cast.bunkaT->moveTo(sloupecT, y);
    }

    // With the numbers of the table it is the same for all planets.
    MCjednicka = &pridej("MCjednicka");
    const double vyska = 4 * vyskaBunky;
    MCjednicka->art.fill(palette::accentSoft);
    MCjednicka->art.roundRect(-19, 2, 38, vyska - 4, 8).endFill();
    const TextFormat format{.size = 16, .colour = palette::accent, .bold = true};
    for (int i = 0; i < 4; ++i) {
        const double sirka = stage::measure("1.0", format).width;
        MCjednicka->art.add(stage::outlines("1.0", format),
                            stage::at(-sirka / 2, vyskaBunky * (i + 0.5) - 9.5));
    }
    MCjednicka->moveTo(tabulka.x + sloupecPodilu, tabulka.y + prvniBunka);
}

// A number sets out from what it measures: the orbit's size from the planet, which has just come
// round, the period from the counter. That one goes down beside the card, small, for the other
// counters still run.
void ThirdLaw::postavCislo(int i, bool perioda) {
    const OrbitingPlanet& p = soustava.planety[i];
    Cast& cast = casti[i];
    const bool posledni = perioda && i == 3;
    auto& cislo = pridej<Film>(std::string("MCcislo") + p.jmeno + (perioda ? "T" : "A"),
                               posledni ? konecOvereni : letCisla, Film::Draw{}, false);
    (perioda ? cast.cisloT : cast.cisloA) = &cislo;
    cislo.finger = stage::Finger::through;
    kresliCislo(cislo.art, perioda ? p.roky : p.a);

    const Point odkud =
        perioda ? Point{pocitadla.right() - 26, radek(i).y + 24} : stred + Point{p.A, 0};
    const Film& bunka = *(perioda ? cast.bunkaT : cast.bunkaA);
    const Point kam = Point{tabulka.x, tabulka.y} + bunka.place();
    cislo.pose([&cislo, odkud, kam, perioda](int snimek) {
        constexpr int prileta = letCisla - 4;
        if (!perioda) {
            cislo.moveTo(odkud + (kam - odkud) * stage::smooth(snimek, 12, prileta));
            return;
        }
        const double ven = stage::smooth(snimek, 8, 20), dolu = stage::smooth(snimek, 16, 48),
                     dovnitr = stage::smooth(snimek, 44, prileta);
        const double vedle = odkud.x + (okrajKarty - odkud.x) * ven;
        cislo.moveTo(vedle + (kam.x - vedle) * dovnitr, odkud.y + (kam.y - odkud.y) * dolu);
        cislo.setScale(1 - 0.5 * (ven - dovnitr));
    });
    cislo.rule(letCisla, [&cislo, posledni, &bunka = *(perioda ? cast.bunkaT : cast.bunkaA)] {
        bunka.goTo(2);
        cislo.visible = false;
        if (!posledni) cislo.stop();
    });
    if (!posledni) return;
    cislo.rule(konecOvereni, [this, &cislo] {
        MCjednicka->visible = true;
        tlacitka.tlacitkoR.visible = true;
        tlacitka.tlacitkoY.visible = false;
        tlacitka.tlacitkoG.visible = false;
        cislo.stop();
    });
}

// --- The names beside the planets

void ThirdLaw::popisPlanety(const LanguageRoute& jazyk) {
    for (int i = 0; i < 4; ++i) casti[i].popis->setText(jazyk[soustava.planety[i].klic]);
}

void ThirdLaw::ukazPopisy(bool ano) {
    for (Cast& cast : casti) cast.popis->visible = ano;
}

// By turns above and below, since neighbours' names would meet; on the other side where less is in
// the way: the Sun, a planet, another name, the picture's end.
void ThirdLaw::umistiPopisy() {
    constexpr double vyskaObrazu = 2 * stred.y, okoli = 1000;  // px
    std::vector<Rect> obsazeno{kolem(stred, soustava.slunce),
                               {-okoli, -okoli, 2 * okoli, okoli},
                               {-okoli, vyskaObrazu, 2 * okoli, okoli}};
    for (int i = 0; i < 4; ++i)
        obsazeno.push_back(kolem(casti[i].planeta->place(), soustava.planety[i].velikost));
    const auto zakryto = [&obsazeno](const Rect& jmeno) {
        double plocha = 0;
        for (const Rect& r : obsazeno) plocha += spolecne(jmeno, r);
        return plocha;
    };

    for (int i = 0; i < 4; ++i) {
        const Cast& cast = casti[i];
        const OrbitingPlanet& p = soustava.planety[i];
        const double r =
            std::max(p.velikost * (p.zvlastni.prstenec ? ringReach : 1), p.zvlastni.mesice);
        const auto [sirka, vyska] = cast.popis->textSize();
        if (const double daleko = p.zvlastni.popis; daleko != 0) {
            cast.popis->moveTo(cast.planeta->place() + Point{0, daleko - vyska / 2});
            continue;
        }
        const double x = std::max(cast.planeta->x, sirka / 2 + 4);  // none is cut at the edge
        const double nad = cast.planeta->y - r - 18, pod = cast.planeta->y + r + 2;
        Rect misto{x - sirka / 2, i % 2 == 0 ? nad : pod, sirka, vyska}, jinde = misto;
        jinde.y = nad + pod - misto.y;
        if (zakryto(jinde) < zakryto(misto)) misto = jinde;
        cast.popis->moveTo(x, misto.y);
        obsazeno.push_back(misto);
    }
}

// --- The run

void ThirdLaw::zacni(const LanguageRoute& jazyk) {
    popisDny->setText(jazyk["days"]);
    popisRoky->setText(jazyk["years"]);
    popisT->setText(jazyk["years"]);
    textAU->setText(jazyk["au"]);
    for (int i = 0; i < 4; ++i) {
        Text& jmeno = *casti[i].jmeno;
        jmeno.setText(jazyk[soustava.planety[i].klic]);
    }
    tlacitka.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    for (stage::Button* tlacitko : {&tlacitka.tlacitkoG, &tlacitka.tlacitkoY, &tlacitka.tlacitkoR})
        tlacitko->visible = false;

    kresleniZAKON_3.start();
    MCodvozeni0->goPlay(2);
    nastaveni();
    umistiPopisy();
    ukazPopisy(true);
}

void ThirdLaw::nastaveni() {
    if (soustava.klidneSlunce) MCslunce.goTo(1);
    for (Cast& cast : casti) {
        cast.bunkaA->goTo(1);
        cast.bunkaT->goTo(1);
        for (Film* cislo : {cast.cisloA, cast.cisloT}) {
            cislo->goTo(1);
            cislo->visible = false;
        }
        cast.spustit = cast.Obehy = true;
        cast.dny->setText("0");
        cast.roky->setText("0");
        cast.obeh->pen.clear();
    }
    MCodvozeni0->visible = true;
    MCklikni->visible = false;
    ukazOvereni(false);
    MCjednicka->visible = false;
    t = 0;
    for (int i = 0; i < 4; ++i) posad(i, 0);
    if (onPlanety) onPlanety(0);
    akce = false;
}

void ThirdLaw::ukazOvereni(bool ano) {
    MCovereni->visible = ano;
    textAU->visible = ano;
}

void ThirdLaw::posunPlanet() {
    t += delta;
    planety(t);
}

void ThirdLaw::planety(double uhel) {
    if (soustava.klidneSlunce) MCslunce.goTo(2);
    for (int i = 0; i < 4; ++i) posad(i, uhel / soustava.planety[i].pomer);
    if (onPlanety) onPlanety(uhel);
    if (uhel <= 2 * delta) return;  // the counters wait until a day is over

    const Ubehlo ubehlo(uhel, soustava.dnuNaRadian);
    for (int i = 0; i < 4; ++i) pocitej(i, ubehlo.dny, ubehlo.roky);
    if (ubehlo.dny > soustava.konec) akce = false;
    for (int i = 0; i < 4; ++i) {
        const double pomer = soustava.planety[i].pomer;
        nakresliObeh(*casti[i].obeh, std::fmod(uhel / pomer, 2 * stage::pi));
    }
}

void ThirdLaw::posad(int i, double uhel) {
    const OrbitingPlanet& p = soustava.planety[i];
    Item& planeta = *casti[i].planeta;
    planeta.moveTo(stred.x + p.A * std::cos(uhel), stred.y - p.A * std::sin(uhel));
    planeta.rotation =
        stage::degrees(std::atan2(planeta.y - stred.y, planeta.x - stred.x)) + p.zvlastni.natoceni;
}

void ThirdLaw::pocitej(int i, int dny, double roky) {
    const OrbitingPlanet& p = soustava.planety[i];
    Cast& cast = casti[i];
    if (!cast.Obehy) return;
    if (dny < p.obeh) {
        cast.dny->setText(soustava.mista == 1 ? tisice(dny) : std::to_string(dny));
        cast.roky->setText(soustava.mista == 1 ? jednaDesetina(roky) : dveDesetiny(roky));
        return;
    }
    cast.dny->setText(p.dny);
    cast.roky->setText(p.roky);
    cast.Obehy = false;
    if (cast.spustit) {
        cast.spustit = false;
        for (Film* cislo : {cast.cisloA, cast.cisloT}) {
            cislo->visible = true;
            cislo->goPlay(2);
        }
    }
    if (i > 0) return;
    MCodvozeni0->visible = false;
    ukazOvereni(true);
}

// The part of its revolution that a planet has behind it.
void ThirdLaw::nakresliObeh(Item& plocha, double uhel) {
    plocha.pen.clear();
    plocha.pen.fill(barva).sector({}, polomer, -stage::degrees(uhel), 0).endFill();
}

// --- The buttons

void ThirdLaw::tlacitkoKlikG() {
    akce = true;
    MCklikni->stop();
    MCklikni->visible = false;
    tlacitka.tlacitkoR.visible = false;
    tlacitka.tlacitkoG.visible = false;
    tlacitka.tlacitkoY.visible = true;
    ukazPopisy(false);
    if (soustava.klidneSlunce) MCslunce.goTo(2);
}

void ThirdLaw::tlacitkoKlikY() {
    akce = false;
    posunPlanet();
    tlacitka.tlacitkoG.visible = true;
    if (soustava.klidneSlunce) MCslunce.goTo(1);
}

void ThirdLaw::tlacitkoKlikR() {
    tlacitka.tlacitkoG.visible = true;
    tlacitka.tlacitkoY.visible = true;
    tlacitka.tlacitkoR.visible = false;
    ukazPopisy(true);
    nastaveni();
    umistiPopisy();
    if (soustava.odvozeniJenJednou) MCodvozeni0->visible = false;
}

}  // namespace kit
