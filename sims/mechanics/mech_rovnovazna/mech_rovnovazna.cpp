// Stable, neutral and unstable equilibrium: a fly pushes balls and prisms. One comes back, one
// stays where it has come to, one goes for good.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/person.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_rovnovazna/fly.h"
#include "sims/mechanics/mech_rovnovazna/visit.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mech_rovnovazna {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1.0 / 24;  // s: the step

class Rovnovazna : public stage::Module {
public:
    Rovnovazna();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void koule();
    void hranoly();
    void postavNapovedu();
    void postavTlacitka();
    Item& postavTeleso(Druh, const char* jmeno);
    void nastavS0();

    void akceKresleni();
    void klikTeleso(Druh, double tuknutoX);
    void udelatVlnu(Point);
    void tlacitkoKlikReload();
    void ukazTelesa();
    void skryjNapovedy(double cas = INFINITY);  // those whose time is over
    void ukazRuku();

    double cas = 0;  // s
    Chuze chuze;
    Navsteva navsteva{chuze};
    std::array<Teleso, 6> telesa{{{koule0, {100, 299}},
                                  {koule1, {320, 324}},
                                  {koule2, {540, 399}},
                                  {hranol0, {100, 50}},
                                  {hranol1, {320, 80}},
                                  {hranol2, {540, 110}}}};

    kit::LanguageRoute jazyk{
        *this, {"stable_equilibria", "neutral_equilibria", "unstable_equilibria"}, "s0"};
    stage::Sound zvuk{"zvuk", bzuceni()};
    std::array<Item*, 6> obrazky, napovedy;                                   // of the bodies
    std::array<Item*, 3> stiny{&add("stin0"), &add("stin1"), &add("stin2")};  // of the prisms
    std::array<Text*, 3> popisky;
    Film& MCvlna = add<Film>("MCvlna", 14, Film::Draw{}, false);
    Mucha mucha{*this};
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

// --- The scene

// The ring that a tap leaves; on the last frame it is gone.
void kresliVlnu(Drawing& art, int snimek) {
    if (snimek >= 14) return;
    art.line(velikosti.curve, palette::accent, 1 - snimek / 14.0).circle(0, 0, 3.0 * snimek);
    art.noLine();
}

// A column for each kind: its prism above, its name, its ball below. The outer ones go on to the
// edges of the screen.
void nakresliSloupce(Drawing& art) {
    constexpr double hranice[] = {-kit::beyond, 210, 430, scena.width + kit::beyond};  // px
    constexpr stage::Colour barvy[] = {0xC9E4C5, 0xC6DAF0, 0xF3CFC4};
    for (int i = 0; i < 3; ++i) {
        art.fill(
            stage::Gradient{.stops = {{0, stage::mix(barvy[i], 0xFFFFFF, 0.65)}, {1, barvy[i]}},
                            .box = {0, 0, scena.width, scena.height},
                            .turn = 90});
        art.rect(hranice[i], -kit::beyond, hranice[i + 1] - hranice[i],
                 scena.height + 2 * kit::beyond);
        art.endFill();
    }
    art.fill(palette::card);
    for (const double x : {hranice[1], hranice[2]})
        art.rect(x - 1.5, -kit::beyond, 3, scena.height + 2 * kit::beyond);
    art.endFill();
}

// On the wall that it hangs on.
void kresliStin(Drawing& art, double nahore) {
    for (const double okraj : {-1.0, 1.0, 3.0}) {
        art.fill(palette::ink, 0.07);
        art.roundRect(-a / 2 - okraj, nahore - okraj, a + 2 * okraj, b + 2 * okraj, 4).endFill();
    }
}

void kresliHranol(Drawing& art, double nahore) {
    kit::plate(art, {-a / 2, nahore, a, b}, 2, palette::wood);
    kit::centreSign(art, {0, nahore + b / 2}, 8);
    kit::ball(art, 0, 0, 3.5, palette::steel);  // the nail that it turns on
}

// A hint for each body; they go one after the other. A single hand, that of the first one left, is
// seen: it wanders from body to body.
struct Napoveda {
    Druh druh;
    const char* jmeno;
    Point misto;
    double doKdy;  // s
    Point prst;    // px: the fingertip, from there
};
constexpr Napoveda napovedyKTelesum[] = {{hranol0, "bHranol0", {100, 120}, 4, {14, 6}},
                                         {hranol1, "bHranol1", {320, 120}, 4.5, {14, -14}},
                                         {hranol2, "bHranol2", {540, 120}, 5, {16, -48}},
                                         {koule2, "bKoule2", {540, 264}, 5.5, {8, 12}},
                                         {koule1, "bKoule1", {320, 314}, 6, {8, 12}},
                                         {koule0, "bKoule0", {100, 364}, 6.5, {-8, 12}}};

Rovnovazna::Rovnovazna() : Module(scena, 2) {
    nakresliSloupce(backdrop);
    koule();
    hranoly();
    postavNapovedu();
    postavTlacitka();
    for (int i = 0; i < pocetBodu; ++i) {
        Item& bod = add("MCbod" + std::to_string(i));
        bod.add<Text>("cislo", std::to_string(i));
        bod.moveTo(Chuze::body[i]);
        bod.visible = false;
    }
    raise(MCvlna);
    raise(mucha.MCmuchaPohyb);
    raise(mucha.MCmuchaNaraz);
    ukazTelesa();

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

Item& Rovnovazna::postavTeleso(Druh druh, const char* jmeno) {
    Item& item = add(jmeno);
    item.handCursor = true;
    item.onTap = [this, druh](const stage::Touch& tuknuti) { klikTeleso(druh, tuknuti.at.x); };
    obrazky[druh] = &item;
    return item;
}

// A bowl, a plateau and a dome. The balls lie behind them, so that one that rolls off is gone.
void Rovnovazna::koule() {
    const auto kresliKouli = [](Item& MCkoule, double odStredu) {
        MCkoule.y = odStredu;
        kit::ball(MCkoule.art, 0, 0, rKoule, palette::accent);
        kit::centreSign(MCkoule.art);
    };
    kresliKouli(postavTeleso(koule0, "MCkoule0").add("MCkoule"), r - rKoule);
    kresliKouli(postavTeleso(koule1, "MCkoule1"), 0);
    kresliKouli(postavTeleso(koule2, "MCkoule2").add("MCkoule"), -r - rKoule);

    constexpr stage::Colour svetloNaOkraji = 0x5E9A48;
    const stage::Gradient zem = kit::litGrass(0x009900, {0, 300, 640, 100});
    Item& MCpohori = add("MCpohori");
    MCpohori.finger = stage::Finger::through;
    Drawing& pen = MCpohori.pen;
    // The surface: beyond the left edge the bowl's rim bends over to a hill, to the right of the
    // dome the plateau goes on.
    constexpr double daleko = 1000, plosina = 350, oblouk = 70;  // px
    constexpr double dno = r - 1.5;  // px: the bowl's depth; its outline stays on the screen
    std::vector<Point> povrch{{-daleko, 300 - oblouk}};
    const auto obloukem = [&povrch](Point stred, double sirka, double vyska, int od, int po) {
        for (int t = od; t >= po; --t) {
            const double a = stage::radians(t);
            povrch.push_back(stred + Point{sirka * std::cos(a), vyska * std::sin(a)});
        }
    };
    obloukem({-oblouk, 300}, oblouk, -oblouk, 90, 0);
    obloukem({100, 300}, r, dno, 179, 30);
    obloukem({540, 400}, r, -r, 150, 30);
    povrch.push_back({scena.width + daleko, plosina});

    std::vector<Point> zeme = povrch;
    zeme.insert(zeme.end(), {{scena.width + daleko, daleko}, {-daleko, daleko}});
    pen.fill(zem).polygon(zeme).endFill();
    pen.line(2, 0).polyline(povrch);
    pen.line(2, svetloNaOkraji, 0.5).polyline(povrch).noLine();
}

// One hangs from its upper edge, one turns about its middle, one stands on its lower edge.
void Rovnovazna::hranoly() {
    constexpr double nahore[] = {0, -b / 2, -b};
    for (int i = 0; i < 3; ++i) kresliStin(stiny[i]->art, nahore[i]);
    kresliHranol(postavTeleso(hranol0, "MChranol0").art, 0);
    kresliHranol(postavTeleso(hranol1, "MChranol1").art, -b / 2);
    kresliHranol(postavTeleso(hranol2, "MChranol2").art, -b);
}

void Rovnovazna::postavNapovedu() {
    const char* jmena[] = {"textStala", "textVolna", "textVratka"};
    for (int i = 0; i < 3; ++i) {
        popisky[i] = &add<Text>(jmena[i]);
        popisky[i]->moveTo(telesa[i].doma.x, chodba - 20);
        popisky[i]->finger = stage::Finger::through;
        setIndex(*popisky[i], 0);  // the third prism falls past its name
    }
    for (const Napoveda& n : napovedyKTelesum) {
        Item& napoveda = add(n.jmeno);
        napoveda.moveTo(n.misto);
        napoveda.finger = stage::Finger::through;
        Item& ruka = napoveda.add("ruka");
        ruka.moveTo(n.prst);
        kit::pointingHand(ruka.art, 0.15 * scena.height);
        if (n.druh == koule0) ruka.rotation = 90;
        napovedy[n.druh] = &napoveda;
    }
    ukazRuku();
    MCvlna.draw(kresliVlnu);
    MCvlna.rule(14, [this] { MCvlna.stop(); });
    MCvlna.goTo(14);
    MCvlna.moveTo(320, 200);
    MCvlna.finger = stage::Finger::through;
}

void Rovnovazna::postavTlacitka() {
    constexpr double naKopci = 345;  // the y of the two buttons on the dome
    kit::addLogoButton(*this, {.higher = 86});
    stage::Button& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, 540, naKopci);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };

    const auto obema = [](Drawing& bily) {  // there and back
        for (const double s : {-1.0, 1.0}) {
            bily.line(0.14, palette::card).polyline({{-0.45 * s, 0.22 * s}, {0.2 * s, 0.22 * s}});
            bily.noLine().fill(palette::card);
            bily.polygon({{0.15 * s, 0.0}, {0.55 * s, 0.22 * s}, {0.15 * s, 0.44 * s}}).endFill();
        }
    };
    stage::Button& MCukazovatko =
        kit::addRoundButton(*this, "MCukazovatko", palette::accent, obema, 490, naKopci);
    MCukazovatko.onTap = [this](auto&) { chuze.obrat(); };

    mucha.MCmuchaPohyb.handCursor = true;
    mucha.MCmuchaPohyb.onTap = [this](auto&) { zvuk.play(); };
}

void Rovnovazna::nastavS0() {
    constexpr double sirka = 178;  // px: of a column's name, with air to the edge
    const std::vector<std::string> texty{jazyk["stable_equilibria"], jazyk["neutral_equilibria"],
                                         jazyk["unstable_equilibria"]};
    const stage::TextFormat pismo = stage::fitting(
        texty, {.size = 17, .colour = palette::ink, .align = stage::TextFormat::centre}, sirka);
    for (int i = 0; i < 3; ++i) stage::cutText(*popisky[i], texty[i], pismo, sirka);
    chuze.kreslit = true;
    kazdySnimek.start();
}

// --- The run

void Rovnovazna::akceKresleni() {
    cas += prirustek;
    if (chuze.kreslit) {
        skryjNapovedy(cas);
        chuze.krok(navsteva.trva());
    }
    const bool letela = navsteva.trva();
    navsteva.krok(cas);
    for (Teleso& t : telesa) t.pohni(cas);
    navsteva.priTelese(cas);
    ukazTelesa();

    mucha.poloz(chuze);
    if (letela && !navsteva.trva()) mucha.vymenMuchu(false);
    mucha.delejMuchu(chuze);
}

void Rovnovazna::ukazTelesa() {
    for (const Teleso& t : telesa) {
        Item& item = *obrazky[t.druh];
        item.moveTo(t.misto);
        item.rotation = t.uhel;
        // The balls slide: their pictures don't turn.
        if (Item* MCkoule = item.child("MCkoule")) MCkoule->rotation = -t.uhel;
    }
    for (int i = 0; i < 3; ++i) {
        stiny[i]->moveTo(telesa[hranol0 + i].misto + Point{4, 6});
        stiny[i]->rotation = telesa[hranol0 + i].uhel;
    }
    // The third prism is stable once it hangs.
    const Teleso::Stav stav = telesa[hranol2].stav;
    popisky[2]->visible = stav == Teleso::stoji || stav == Teleso::hybeSe;
}

void Rovnovazna::skryjNapovedy(double cas) {
    for (const Napoveda& n : napovedyKTelesum) {
        if (cas > n.doKdy) napovedy[n.druh]->visible = false;
    }
    ukazRuku();
}

void Rovnovazna::ukazRuku() {
    bool prvni = true;
    for (const Napoveda& n : napovedyKTelesum) {
        Item& napoveda = *napovedy[n.druh];
        napoveda.child("ruka")->visible = napoveda.visible && prvni;
        if (napoveda.visible) prvni = false;
    }
}

void Rovnovazna::klikTeleso(Druh druh, double tuknutoX) {
    Teleso& telo = telesa[druh];
    if (navsteva.trva() || !telo.cekaNaTuknuti()) return;
    const bool hlavouDolu = telo.stav == Teleso::visi;
    navsteva.zacni(telo, tuknutoX);
    skryjNapovedy();
    mucha.vymenMuchu(true);

    const double stred[] = {r - rKoule, 0, -r - rKoule, 30, 0, hlavouDolu ? 30.0 : -30.0};
    udelatVlnu(telo.misto + Point{0, stred[druh]});
}

void Rovnovazna::udelatVlnu(Point kde) {
    MCvlna.moveTo(kde);
    MCvlna.goPlay(1);
}

// Everything back in its place; the fly comes back to where she left her way, and turns round.
void Rovnovazna::tlacitkoKlikReload() {
    cas = 0;
    navsteva.prerus();
    for (Teleso& t : telesa) t.odZacatku();
    ukazTelesa();
    skryjNapovedy();

    chuze.TOCENI = false;
    chuze.rychlost = puvRychlost;
    chuze.nakresliTrajektorii();
    chuze.obrat();
    chuze.kreslit = true;
    mucha.vymenMuchu(false);
}

}  // namespace

const stage::Registration here = stage::simulation<Rovnovazna>("mech_rovnovazna");

}  // namespace mech_rovnovazna
