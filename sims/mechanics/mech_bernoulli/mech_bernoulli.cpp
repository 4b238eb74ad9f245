// Bernoulli's principle: a liquid runs through a pipe whose three sections the user squeezes. Where
// the pipe is narrow the liquid is fast, and the level in the tube above it is low.
#include <algorithm>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "common/vessel.h"
#include "sims/mechanics/mech_bernoulli/model.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mech_bernoulli {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Cut at its edges: there the glass pipe ends in the flanges of the steel ones.
constexpr stage::SceneSize scena{.width = 640, .height = 400, .cutAtEdges = true};
constexpr kit::Sizes velikosti{scena};

// Px, by section: the upright tube, the L-shaped one, the cross-section's ellipse, and what
// measures the level. What belongs to the third section stands to the left of its tube.
constexpr double poziceTrubky[] = {30, 270, 530}, poziceLTrubky[] = {80, 320, 580};
constexpr double poziceS[] = {100, 340, 610}, ryska[] = {34, 274, 526}, kota[] = {50, 290, 502};
constexpr double popisP[] = {60, 300, 494}, grafX[] = {100, 340, 450};
constexpr double pulTrubky = 4, vrsekTrubek = 5;  // px
constexpr double klid = 40;                       // px: y of the level where the liquid rests
constexpr double pata = 22;                       // px: a bar's foot, in its own px
constexpr double pracovniDeska = 362;             // px: y of the bench
constexpr double tloustkaSkla = 4;                // px
constexpr double polomerCastice = 3.2;            // px, where there is room

constexpr stage::Colour barvaCary = 0x0099FF, barvaVody = 0xC3EDFD;
constexpr stage::Colour pozadiS = 0x96CCDE;  // the water in a cross-section's ellipse
constexpr stage::Colour barvaS = palette::position, barvaV = palette::velocity;
constexpr stage::Colour barvaQ = palette::energy, barvaP = palette::force;

std::string jmeno(const char* zacatek, int i) { return zacatek + std::to_string(i + 1); }

// A bar that grows upwards from its foot, with a cap.
class Sloupec : public Item {
public:
    explicit Sloupec(stage::Colour barva) {
        MCobdelnik.art.fill(barva).rect(0, 0, 14, 10).endFill();
        MCvrch.art.fill(stage::mix(barva, palette::ink, 0.35)).rect(0, 0, 14, 2).endFill();
    }
    void nastav(double vrsek) {
        MCvrch.y = MCobdelnik.y = vrsek;
        MCobdelnik.setHeight(pata - vrsek);
        MCvrch.setHeight(std::min(2.0, pata - vrsek));  // it doesn't hang below the foot
    }

private:
    Item &MCobdelnik = add("MCobdelnik"), &MCvrch = add("MCvrch");
};

// A formula whose letters have the colours of their quantities.
struct Kus {
    const char* vzorec;
    stage::Colour barva = palette::ink;
    double mezera = 0.3;  // before it, in parts of the letters' size
};
using Zakon = std::vector<Kus>;

Drawing napis(const Zakon& zakon, double velikost) {
    Drawing art;
    double x = 0;
    for (const Kus& k : zakon) {
        x += k.mezera * velikost;
        art.add(stage::formula(k.vzorec, velikost, k.barva), stage::at(x, 0));
        x += stage::formulaWidth(k.vzorec, velikost);
    }
    return art;
}

const char* const dynamickyTlak[] = {"{rho v_1^2}/{2}", "{rho v_2^2}/{2}", "{rho v_3^2}/{2}"};

// Bars of two quantities for each section, under the law that joins them.
class Rovnice : public Item {
public:
    struct Velicina {
        const char *jmeno, *popisy[3];
        stage::Colour barva;
    };
    Rovnice(const Zakon& zakon, const Velicina& prvni, const Velicina& druha) {
        constexpr double sirka = 160, vyska = 122, usek = 51;
        kit::card(art, {0, 0, sirka, vyska}, velikosti.corner);
        art.addCentred(napis(zakon, 14), {sirka / 2, 22});
        for (int i = 0; i < 3; ++i) {
            const auto sloupec = [&](const Velicina& v, double stred) {
                Sloupec& s = add<Sloupec>(jmeno(v.jmeno, i), v.barva);
                s.moveTo(stred - 7, 62);
                art.addCentred(stage::formula(v.popisy[i], 13, v.barva), {stred, 102});
                return &s;
            };
            prvniSloupce[i] = sloupec(prvni, 17 + usek * i);
            druheSloupce[i] = sloupec(druha, 41 + usek * i);
        }
    }
    std::array<Sloupec*, 3> prvniSloupce, druheSloupce;
};

// Beyond the scene's edges, where only long screens see it, the water comes and goes by steel
// pipes.
void nakresliPrivod(Drawing& art) {
    constexpr double pulTrubky = 42, pulPriruby = 62, priruba = 14;  // px
    for (const bool vlevo : {true, false}) {
        const double trubka = vlevo ? -kit::beyond - priruba : scena.width + priruba,
                     kraj = vlevo ? -priruba - 1 : scena.width + 1;
        kit::plate(art, {trubka, poziceY - pulTrubky, kit::beyond, 2 * pulTrubky}, 0,
                   palette::steel);
        kit::plate(art, {kraj, poziceY - pulPriruby, priruba, 2 * pulPriruby}, 2, palette::steel);
    }
}

class Bernoulli : public stage::Module {
public:
    Bernoulli();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavUsek(int i);
    void postavOvladani();
    void nastavS0();

    void sliderChanged() { prekreslit(); }
    void prekreslit();
    void nakresliPotrubi();
    void nastavTlaky();
    void nastavBody();
    void nastavZnacky();
    void nakresliObrys(Drawing&) const;
    void nakresliSklo();
    void nakresliStojany();
    void nakresliTrubky();
    void nakresliProudnici(Drawing&, int k);
    double vyskaProudnice(int k, double x) const;
    double pulVysky(int i) const { return potrubi.useky[i].d; }
    double stena(int i) const { return poziceY - pulVysky(i); }

    void nastavCastice();
    void zmensiCastici(Item&) const;
    void kresleni();
    bool krokSkupiny(int prvni);  // true: it has begun anew

    void tlacitkoKlikB();
    void dejRovnici1() { MCrovnice1.visible = check1.isOn(); }
    void dejRovnici2() { MCrovnice2.visible = check2.isOn(); }

    Potrubi potrubi;
    std::array<Prechod, 2> horniStena, dolniStena;
    std::array<std::array<Prechod, 2>, 5> proudniceKrivky;  // both transitions of each streamline
    bool kreslit = false;                                   // the particles move
    bool lTrubka = false;       // the tubes that face the flow are shown
    bool druheCastice = false;  // the second group of particles moves

    Item &stojany = add("stojany"), &voda = add("voda"), &MCpaprsek = add("MCpaprsek"),
         &sklo = add("sklo"), &MCpaprsek2 = add("MCpaprsek2");
    std::array<Item*, 5> proudnice;
    Item &MCmaxTlak1 = add("MCmaxTlak1"), &MCmaxTlak2 = add("MCmaxTlak2");
    struct Znacky {
        Item *MCelipsa, *MCS, *MCSnad, *MCryska, *MCkota, *MCsipka, *MCsipkaDole, *MCp;
        Item *MCgraf, *MCtlak;
    };
    std::array<Znacky, 3> znacky;
    std::array<Item*, 8> MCbod, MCbodDole;
    Rovnice& MCrovnice1 = add<Rovnice>("MCrovnice1",
                                       Zakon{{"S_1", barvaS},
                                             {"v_1", barvaV, 0.1},
                                             {"="},
                                             {"S_2", barvaS},
                                             {"v_2", barvaV, 0.1},
                                             {"="},
                                             {"S_3", barvaS},
                                             {"v_3", barvaV, 0.1}},
                                       Rovnice::Velicina{"MCgrafS", {"S_1", "S_2", "S_3"}, barvaS},
                                       Rovnice::Velicina{"MCgrafV", {"v_1", "v_2", "v_3"}, barvaV});
    Rovnice& MCrovnice2 = add<Rovnice>(
        "MCrovnice2", Zakon{{"{rho v^2}/{2}", barvaQ}, {"+"}, {"p", barvaP}, {"="}, {"[const]"}},
        Rovnice::Velicina{
            "MCgrafV", {dynamickyTlak[0], dynamickyTlak[1], dynamickyTlak[2]}, barvaQ},
        Rovnice::Velicina{"MCgrafP", {"p_1", "p_2", "p_3"}, barvaP});
    stage::CheckBox &check1 = add<stage::CheckBox>("check1", "", 22.0),
                    &check2 = add<stage::CheckBox>("check2", "", 22.0);
    std::array<stage::Slider*, 3> MCscroll;
    stage::Button &tlacitkoY = kit::addPauseButton(
                      *this, "tlacitkoY", [this] { return kreslit; }, 6, 358, 38),
                  &tlacitkoB = add<stage::Button>("tlacitkoB", "", 38, 38);
    std::array<Item*, 10> MCcastice{};
    kit::LanguageRoute jazyk{*this, {"continuity", "bernoullis"}, "s0"};
    stage::EveryFrame kazdySnimek{*this, [this] { kresleni(); }};
};

Bernoulli::Bernoulli() : Module(scena, 2) {
    kit::room(*this, pracovniDeska);
    nakresliPrivod(backdrop);
    for (int i = 0; i < 5; ++i) proudnice[i] = &add("MCproudnice" + std::to_string(i));
    raise(MCpaprsek2);  // the tubes that face the flow stand before it
    for (int i = 0; i < 8; ++i) {
        MCbod[i] = &add(jmeno("MCbod", i));
        MCbodDole[i] = &add(jmeno("MCbod1", i));
    }
    for (int i = 0; i < 3; ++i) postavUsek(i);
    postavOvladani();
    for (Item* nahore : std::initializer_list<Item*>{&MCrovnice1, &MCrovnice2, &check1, &check2})
        raise(*nahore);
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Bernoulli::postavUsek(int i) {
    const bool vlevo = i == 2;
    const std::string cislo = std::to_string(i + 1);
    Znacky& z = znacky[i];

    z.MCelipsa = &add("MCelipsa" + cislo);
    z.MCelipsa->art.line(kit::edge, barvaS).fill(barvaS, 0.18).ellipse(0, 0, 12, 50).endFill();
    // The label inside the ellipse has air above and below it, so that it isn't stretched.
    const std::string S = "S_" + cislo;
    Drawing vnitrni;
    for (int stupne = 0; stupne < 360; stupne += 30) {  // no line runs through it
        const double a = stage::radians(stupne), okraj = 0.8;
        vnitrni.add(stage::formula(S, 18, pozadiS), stage::at(stage::polar(okraj, a)));
    }
    vnitrni.add(stage::formula(S, 18, stage::mix(barvaS, palette::ink, 0.3)));
    const stage::Point pul{vnitrni.bounds().width / 2, vnitrni.bounds().width / 2 * 1.6 / 0.7};
    z.MCS = &add("MCS" + cislo);
    z.MCS->art.fill(0, 0).rect(-pul.x, -pul.y, 2 * pul.x, 2 * pul.y).endFill();
    z.MCS->art.addCentred(vnitrni, {0, 0});
    z.MCSnad = &add("MCS" + cislo + cislo);
    z.MCSnad->art.add(stage::formula(S, 16, barvaS),
                      stage::at(-stage::formulaWidth(S, 16) / 2, -11));

    z.MCryska = &add("MCryska" + cislo);
    z.MCryska->art.line(kit::edge, barvaP).moveTo(0, 0).lineTo(vlevo ? -28 : 20, 0).noLine();
    z.MCkota = &add("MCkota" + cislo);
    z.MCkota->art.fill(barvaP).rect(-0.7, -100, 1.4, 100).endFill();
    z.MCsipka = &add("MCsipka" + cislo);
    kit::arrowHead(z.MCsipka->art, barvaP, -90, 8);
    z.MCsipkaDole = &add("MCsipka" + cislo + cislo);
    kit::arrowHead(z.MCsipkaDole->art, barvaP, 90, 8);
    z.MCp = &add("MCp" + cislo);
    const std::string p = "p_" + cislo;
    z.MCp->art.add(stage::formula(p, 15, barvaP),
                   stage::at(vlevo ? -stage::formulaWidth(p, 15) + 3 : -4, -10));

    // What the flow adds to the pressure where it is stopped.
    z.MCgraf = &add("MCgraf" + cislo);
    z.MCgraf->art.fill(barvaQ, 0.35).rect(0, 0, 30, 100).endFill();
    z.MCtlak = &add("MCtlak" + cislo);
    const Drawing q = stage::formula(dynamickyTlak[i], 12, stage::mix(barvaQ, palette::ink, 0.4));
    z.MCtlak->art.addCentred(q, {13, q.bounds().height / 2});
}

void Bernoulli::postavOvladani() {
    kit::dashed(MCmaxTlak1.art, {20, 0}, {545, 0}, {.width = 1, .colour = barvaP, .alpha = 0.7});
    kit::dashed(MCmaxTlak2.art, {20, 0}, {592, 0}, {.width = 1, .colour = barvaQ, .alpha = 0.7});
    MCrovnice1.moveTo(80, 46);
    MCrovnice2.moveTo(317, 46);
    check1.moveTo(66, 10);
    check2.moveTo(306, 10);
    constexpr double x[] = {118, 270, 480};
    for (int i = 0; i < 3; ++i) {
        MCscroll[i] = &add<stage::Slider>(jmeno("MCscroll", i));
        const stage::Rect karta{x[i] - 18, pracovniDeska + 3, 148, 32};
        kit::sliderCard(art, karta, *MCscroll[i], 22);
        art.add(stage::formula(jmeno("S_", i), 15, barvaS),
                stage::at(karta.x + 6, karta.y + karta.height / 2 - 10));
    }
    tlacitkoB.moveTo(50, 358);
    tlacitkoB.setLook([](Drawing& art, stage::ButtonState stav) {
        const stage::Colour barva = stav == stage::ButtonState::pressed
                                        ? stage::mix(palette::blueButton, palette::ink, 0.3)
                                        : palette::blueButton;
        art.fill(barva).circle(19, 19, 18).endFill().line(3, 0xFFFFFF);
        art.moveTo(22, 8).lineTo(22, 27).lineTo(11, 27).noLine();
    });
}

void Bernoulli::nastavS0() {
    constexpr double sirka = 192, ctverecek = 28;  // px: of a check box, its square with the gap
    const stage::TextFormat tf =
        stage::fitting({jazyk["continuity"], jazyk["bernoullis"]}, {.size = 16}, sirka - ctverecek);
    for (auto [check, klic] : {std::pair{&check1, "continuity"}, {&check2, "bernoullis"}}) {
        check->setFormat(tf);
        check->setLabel(jazyk[klic]);
        check->setWidth(sirka);
    }
    check1.onChange = [this](bool) { dejRovnici1(); };
    check2.onChange = [this](bool) { dejRovnici2(); };
    check2.setOn(true);
    MCrovnice1.visible = false;
    tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    tlacitkoB.onTap = [this](auto&) { tlacitkoKlikB(); };

    constexpr double hodnoty[] = {32, 8, 58};
    for (int i = 0; i < 3; ++i) {
        MCscroll[i]->setRange(nejuzsi, nejsirsi, hodnoty[i]);
        MCscroll[i]->onChange = [this](double) { sliderChanged(); };
        znacky[i].MCgraf->moveTo(grafX[i], klid + 1);
        znacky[i].MCtlak->moveTo(grafX[i] + 2, 7);
        znacky[i].MCgraf->visible = znacky[i].MCtlak->visible = false;
    }
    MCmaxTlak1.y = 41;
    MCmaxTlak2.y = klid + 1;
    MCmaxTlak2.visible = false;
    prekreslit();
    kazdySnimek.start();
}

void Bernoulli::tlacitkoKlikB() {
    lTrubka = !lTrubka;
    MCmaxTlak2.visible = lTrubka;
    for (const Znacky& z : znacky) z.MCgraf->visible = z.MCtlak->visible = lTrubka;
    check1.visible = check2.visible = !lTrubka;
    MCrovnice1.visible = !lTrubka && check1.isOn();
    MCrovnice2.visible = !lTrubka && check2.isOn();
    prekreslit();
}

// --- The pipe

void Bernoulli::prekreslit() {
    nakresliPotrubi();
    druheCastice = false;
    nastavCastice();
    kreslit = true;
}

void Bernoulli::nakresliPotrubi() {
    for (int i = 0; i < 3; ++i) potrubi.useky[i].d = polovinaVysky(MCscroll[i]->value());
    nastavTlaky();
    nastavBody();
    nastavZnacky();

    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, barvaCary).fill(barvaVody, 0.5);
    nakresliObrys(MCpaprsek.pen);
    MCpaprsek.pen.endFill();
    voda.pen.clear();
    voda.pen.fill(palette::water, 0.8);
    nakresliObrys(voda.pen);
    voda.pen.endFill();
    nakresliSklo();
    nakresliStojany();
    nakresliTrubky();
    for (int k = 1; k <= 5; ++k) nakresliProudnici(proudnice[k - 1]->pen, k);
}

void Bernoulli::nastavTlaky() {
    constexpr Usek uzky{nejuzsi}, siroky{nejsirsi};  // the highest v, the largest S
    for (int i = 0; i < 3; ++i) {
        const Usek& u = potrubi.useky[i];
        MCrovnice1.prvniSloupce[i]->nastav(stage::onLine(u.S(), {0, pata}, {siroky.S(), -16}));
        MCrovnice1.druheSloupce[i]->nastav(stage::onLine(u.v(), {0, pata}, {uzky.v(), -16}));
        MCrovnice2.prvniSloupce[i]->nastav(stage::onLine(u.tlak(), {klid, 20}, {poziceY, -16}));
        MCrovnice2.druheSloupce[i]->nastav(stage::onLine(u.tlak(), {poziceY, 20}, {klid, -16}));
    }
}

void Bernoulli::nastavBody() {
    const double x[] = {zacatek, 120, 190, 260, 360, 430, 500, konec};
    const double h[] = {pulVysky(0), pulVysky(0),          potrubi.distanceX(0), pulVysky(1),
                        pulVysky(1), potrubi.distanceX(1), pulVysky(2),          pulVysky(2)};
    for (int i = 0; i < 8; ++i) {
        MCbod[i]->moveTo(x[i], poziceY - h[i]);
        MCbodDole[i]->moveTo(x[i], poziceY + h[i]);
    }
    for (int i = 0; i < 2; ++i) {
        const int prvni = i == 0 ? 1 : 4;
        const auto prechod = [prvni](const std::array<Item*, 8>& body, bool poProudu) {
            const Point a = body[prvni]->place(), m = body[prvni + 1]->place(),
                        b = body[prvni + 2]->place();
            return poProudu ? Prechod(a, m, b) : Prechod(b, m, a);
        };
        horniStena[i] = prechod(MCbod, true);
        dolniStena[i] = prechod(MCbodDole, false);
    }
}

void Bernoulli::nastavZnacky() {
    for (int i = 0; i < 3; ++i) {
        const Znacky& z = znacky[i];
        const double d = pulVysky(i), hladina = potrubi.useky[i].tlak();
        z.MCryska->moveTo(ryska[i], hladina + 1);
        z.MCsipka->moveTo(kota[i], hladina);
        z.MCsipkaDole->moveTo(kota[i], poziceY);
        z.MCkota->moveTo(kota[i], poziceY - 2);
        z.MCkota->setHeight(poziceY - hladina - 4);
        z.MCp->moveTo(popisP[i], (hladina + poziceY) / 2);
        z.MCgraf->setHeight(z.MCryska->y - MCmaxTlak2.y);
        z.MCtlak->y = MCmaxTlak2.y + std::max((z.MCgraf->height() - z.MCtlak->height()) / 2, 5.0);

        z.MCelipsa->moveTo(poziceS[i], poziceY);
        z.MCelipsa->setSize(d / 2, 2 * d);
        z.MCS->moveTo(poziceS[i], poziceY);
        const double pismeno = std::min(d, 32.0);  // px: a larger one would leave the ellipse
        z.MCS->setSize(0.7 * pismeno, 1.6 * pismeno);
        z.MCSnad->moveTo(poziceS[i], poziceY - d - 16);
        z.MCSnad->visible = d < 20;
        z.MCS->visible = d >= 20;
    }
}

// Pipe, tubes and what they hold, in one line around.
void Bernoulli::nakresliObrys(Drawing& pen) const {
    const auto trubka = [&](int i, double x, double vrsek) {
        pen.lineTo(x - pulTrubky, stena(i)).lineTo(x - pulTrubky, vrsek);
        pen.lineTo(x + pulTrubky, vrsek).lineTo(x + pulTrubky, stena(i));
    };
    pen.moveTo(zacatek, stena(0));
    for (int i = 0; i < 3; ++i) {
        trubka(i, poziceTrubky[i], potrubi.useky[i].tlak());
        if (lTrubka) trubka(i, poziceLTrubky[i], klid);
        if (i == 2) break;
        pen.lineTo(prechody[i].front(), stena(i));
        for (double x = prechody[i].front(); x < prechody[i].back(); ++x)
            pen.lineTo(x, horniStena[i].vyska(x));
    }
    pen.lineTo(konec, stena(2)).lineTo(konec, poziceY + pulVysky(2));
    for (int i = 1; i >= 0; --i) {
        pen.lineTo(prechody[i].back(), poziceY + pulVysky(i + 1));
        for (double x = prechody[i].back(); x > prechody[i].front(); --x)
            pen.lineTo(x, dolniStena[i].vyska(x));
    }
    pen.lineTo(zacatek, poziceY + pulVysky(0)).lineTo(zacatek, stena(0));
}

// The glass around pipe and tubes; the tubes' tops are open.
void Bernoulli::nakresliSklo() {
    constexpr double krok = 5;  // px along a transition
    const auto stenaSkla = [this](const kit::Face& lice) {
        kit::metalWall(sklo.pen, lice, tloustkaSkla, palette::glass);
    };
    sklo.pen.clear();
    kit::Face nahore{{konec, stena(2)}}, dole{{zacatek, poziceY + pulVysky(0)}};
    for (int i = 2; i >= 0; --i) {
        for (const double x : {poziceLTrubky[i], poziceTrubky[i]}) {
            if (x == poziceLTrubky[i] && !lTrubka) continue;
            nahore.insert(nahore.end(), {{x + pulTrubky, stena(i)}, {x + pulTrubky, vrsekTrubek}});
            stenaSkla(nahore);
            nahore = {{x - pulTrubky, vrsekTrubek}, {x - pulTrubky, stena(i)}};
        }
        if (i == 0) break;
        const auto& [od, stred, po] = prechody[i - 1];
        for (double x = po; x >= od; x -= krok) nahore.push_back({x, horniStena[i - 1].vyska(x)});
    }
    nahore.push_back({zacatek, stena(0)});
    stenaSkla(nahore);
    for (int i = 0; i < 2; ++i) {
        for (double x = prechody[i].front(); x <= prechody[i].back(); x += krok)
            dole.push_back({x, dolniStena[i].vyska(x)});
    }
    dole.push_back({konec, poziceY + pulVysky(2)});
    stenaSkla(dole);
}

// Each section lies on a stand.
void Bernoulli::nakresliStojany() {
    constexpr double x[] = {111, 300, 560};  // clear of the buttons
    Drawing& pen = stojany.pen;
    pen.clear();
    for (int i = 0; i < 3; ++i) {
        const double vrch = poziceY + pulVysky(i) + tloustkaSkla;
        if (vrch > pracovniDeska - 8) continue;          // it lies on the bench itself
        kit::shadow(pen, {x[i], pracovniDeska}, 44, 3);  // it ends above the cards
        kit::plate(pen, {x[i] - 5, vrch, 10, pracovniDeska - vrch}, 0, palette::steel);
        kit::plate(pen, {x[i] - 20, vrch - 2, 40, 5}, 2, palette::steel);
        kit::plate(pen, {x[i] - 22, pracovniDeska - 5, 44, 6}, 2, palette::steel);
    }
}

// The tubes' walls up to their open ends; the liquid's surface has no edge.
void Bernoulli::nakresliTrubky() {
    Drawing& konecPen = MCpaprsek2.pen;
    konecPen.clear();
    const auto usecka = [&](stage::Colour barva, Point od, Point po) {
        konecPen.line(1, barva).moveTo(od).lineTo(po);
    };
    for (int i = 0; i < 3; ++i) {
        const double T = poziceTrubky[i], L = poziceLTrubky[i], hladina = potrubi.useky[i].tlak();
        usecka(0xFFFFFF, {T - pulTrubky, hladina}, {T + pulTrubky, hladina});
        for (const double x : {T - pulTrubky, T + pulTrubky})
            usecka(barvaCary, {x, stena(i)}, {x, vrsekTrubek});
        if (!lTrubka) continue;
        // Its glass in the pipe, and water at rest inside, which the streamlines don't cross.
        const std::vector<Point> koleno{{L, stena(i)}, {L, poziceY}, {L - 16, poziceY}};
        const struct {
            double tloustka;
            stage::Colour barva;
        } vrstvy[] = {{2 * pulTrubky + 4, 0xF4FBFE}, {2 * pulTrubky, 0xA6D8F3}};
        for (const auto& v : vrstvy)
            konecPen.line({.width = v.tloustka, .colour = v.barva, .cap = stage::Cap::flat})
                .polyline(koleno);
        usecka(0xFFFFFF, {L - pulTrubky, klid}, {L + pulTrubky, klid});
        for (const double s : {-1.0, 1.0}) {  // the upstream wall and its foot, the other one
            const double x = L + s * pulTrubky, y = poziceY + s * pulTrubky;
            usecka(barvaCary, {x, y}, {x, vrsekTrubek});
            usecka(barvaCary, {x, y}, {L - 16, y});
        }
    }
}

// Line k divides the height at k sixths from the upper wall.
void Bernoulli::nakresliProudnici(Drawing& pen, int k) {
    pen.clear();
    pen.line(0.1, k == 3 ? 0x9966FF : barvaCary);
    const auto bod = [&](int i) {
        const Point stena = MCbod[i]->place();
        return Point{stena.x, stena.y + k * (poziceY - stena.y) / 3};
    };
    proudniceKrivky[k - 1] = {Prechod(bod(1), bod(2), bod(3)), Prechod(bod(4), bod(5), bod(6))};
    pen.moveTo(zacatek, bod(0).y);
    for (int i = 0; i < 2; ++i) {
        pen.lineTo(prechody[i].front(), vyskaProudnice(k, prechody[i].front()));
        for (double x = prechody[i].front(); x < prechody[i].back(); ++x)
            pen.lineTo(x, vyskaProudnice(k, x));
    }
    pen.lineTo(prechody[1].back(), bod(6).y).lineTo(konec, bod(7).y);
}

double Bernoulli::vyskaProudnice(int k, double x) const {
    int usek = 0;
    for (int i = 0; i < 2; ++i) {
        if (x > prechody[i].front() && x < prechody[i].back())
            return proudniceKrivky[k - 1][i].vyska(x);
        if (x >= prechody[i].back()) usek = i + 1;
    }
    return stena(usek) + k * pulVysky(usek) / 3;
}

// --- The particles: two groups of five, one on each streamline

void Bernoulli::nastavCastice() {
    for (int i = 0; i < 10; ++i) {
        if (MCcastice[i]) remove(*MCcastice[i]);
        Item& castice = add("MCcastice" + std::to_string(i));
        castice.finger = stage::Finger::through;
        castice.art.line(0.8, 0xFFFFFF)
            .fill(0xF0641E)
            .circle(0, 0, polomerCastice)
            .endFill()
            .noLine();
        castice.moveTo(i < 5 ? -10 : -100, stena(0) + (i % 5 + 1) * pulVysky(0) / 3);
        zmensiCastici(castice);
        MCcastice[i] = &castice;
    }
}

// Each one is seen by itself: where the pipe is narrow it fits between its neighbours.
void Bernoulli::zmensiCastici(Item& castice) const {
    const double x = std::min(castice.x, konec),
                 radek = vyskaProudnice(2, x) - vyskaProudnice(1, x);
    castice.setScale(std::min(1.0, 0.8 * radek / (2 * polomerCastice)));
}

void Bernoulli::kresleni() {
    if (!kreslit) return;
    krokSkupiny(0);
    if (druheCastice && krokSkupiny(5)) druheCastice = false;
}

bool Bernoulli::krokSkupiny(int prvni) {
    constexpr double zpozdeni[] = {0.97, 0.99, 1, 0.99, 0.97};  // the walls hold them back
    Item& vedouci = *MCcastice[prvni + 2];
    vedouci.x += potrubi.rychlost(vedouci.x);
    for (int j = 0; j < 5; ++j) MCcastice[prvni + j]->x = zpozdeni[j] * vedouci.x;
    if (prvni == 0 && vedouci.x > 320) druheCastice = true;

    const bool znovu = MCcastice[prvni]->x >= konec;
    for (int j = 0; j < 2; ++j) {
        Item &horni = *MCcastice[prvni + j], &dolni = *MCcastice[prvni + 4 - j];
        if (horni.x < konec) horni.y = vyskaProudnice(j + 1, horni.x);
        dolni.y = 2 * poziceY - horni.y;
    }
    for (int j = 0; j < 5; ++j) zmensiCastici(*MCcastice[prvni + j]);
    if (znovu) {
        for (int j = 0; j < 5; ++j) MCcastice[prvni + j]->x = -100;
    }
    return znovu;
}

const stage::Registration here = stage::simulation<Bernoulli>("mech_bernoulli");

}  // namespace
}  // namespace mech_bernoulli
