#include "sims/mechanics/mech_pruzna/results.h"

#include <span>

#include "common/art.h"
#include "common/number_text.h"
#include "sims/mechanics/mech_pruzna/picture.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace srazka {

using kit::jednaDesetinaSkupiny;
using stage::Colour;
using stage::Item;
using stage::Point;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double sirkaOkna = 652, vyskaKarty = 330;  // px: the card
constexpr double sirkaUcha = 96, ucho = 38;          // px: the drawer's handle
constexpr double x0 = 17;                            // px: where arrows and bars begin
constexpr double vyskaSloupce = 10;                  // px
constexpr double pismo = 14;                         // px
constexpr double zvetseni = 1.2;  // all that in the scene: its letters can be read from afar
constexpr double radky[] = {10, 62, 92, 122};       // px: masses, speeds, momenta, energies
constexpr double poPruzne = 336, poNepruzne = 420;  // px: where the numbers after it begin
constexpr Colour ztracena = 0x666666;               // the energy that is lost

struct Udaj {  // a cell with its symbol before and its unit behind
    const char *jmeno, *symbol;
    double x, konec;  // px: the symbol's left end, the value's right end
    int radek;
    Colour barva;
    const char* jednotka = "";
};
constexpr const char *naMinusPrvni = "{}^{-1}", *hybnosti = "[g.mm.s^-1]", *energie = "[nJ]";
constexpr Udaj spolecne[] = {
    {"MCm1", "m_1 =", x0, 122, 0, barvy[0]},
    {"MCm2", "m_2 =", 160, 272, 0, barvy[1]},
    {"MCv1", "v_1 =", x0, 122, 1, barvy[0], naMinusPrvni},
    {"MCv2", "v_2 =", 160, 272, 1, barvy[1], naMinusPrvni},
    {"MCp1", "p =", x0, 122, 2, barvy[0]},
    {"MCp2", "", 0, 226, 2, barvy[1], hybnosti},
    {"MCE1", "E =", x0, 122, 3, barvy[0]},
};
constexpr Udaj udajePruzne[] = {
    {"MCE2", "+", 133, 226, 3, barvy[1], energie},
    {"MCv11", "v_1' =", poPruzne, poPruzne + 108, 1, barvy[0], naMinusPrvni},
    {"MCv22", "v_2' =", poPruzne + 146, poPruzne + 258, 1, barvy[1], naMinusPrvni},
    {"MCp11", "p' =", poPruzne, poPruzne + 108, 2, barvy[0]},
    {"MCp22", "", 0, poPruzne + 212, 2, barvy[1], hybnosti},
    {"MCE11", "E' =", poPruzne, poPruzne + 108, 3, barvy[0]},
    {"MCE22", "+", poPruzne + 119, poPruzne + 212, 3, barvy[1], energie},
};
constexpr Udaj udajeNepruzne[] = {
    {"MCE2", "+", 133, 226, 3, barvy[1]},
    {"MCE12", "=", 236, 316, 3, palette::ink, energie},
    {"MCv", "v =", poNepruzne, poNepruzne + 118, 1, barvaSouctu, naMinusPrvni},
    {"MCp", "p =", poNepruzne, poNepruzne + 118, 2, barvaSouctu, hybnosti},
    {"MCE", "E' =", poNepruzne, poNepruzne + 118, 3, barvaSouctu, energie},
};

struct Popisek {  // a formula beside the diagrams: its left end, its middle
    const char* text;
    double x, y, velikost = pismo;
};
constexpr Popisek kGrafumPruzne[] = {{"p_1, p_2", 414, 200},
                                     {"p", 414, 227},
                                     {"p_1', p_2'", 414, 254},
                                     {"E", 414, 289},
                                     {"E'", 414, 311},
                                     {"p_1 + p_2 = p_1' + p_2'", 480, 227, 17},
                                     {"E_1 + E_2 = E_1' + E_2'", 480, 300, 17}};
constexpr Popisek kGrafumNepruzne[] = {
    {"p_1, p_2", 336, 198},          {"p", 336, 240},         {"E", 492, 277}, {"E'", 492, 299},
    {"p_1 + p_2 = p", 434, 220, 17}, {"E > E'", 540, 288, 17}};

// Small coins with the ways that they go.
void nakresliZnak(stage::Drawing& art, double x, double rychlost, Colour barva) {
    constexpr double y = 47, r = 8, delka = 20;  // px
    kit::ball(art, x, y, r, barva);
    if (rychlost == 0) return;
    const double smer = rychlost > 0 ? 1 : -1, hrot = x + smer * (r + 3 + delka);
    art.line(2.5, barva).moveTo(hrot - smer * delka, y).lineTo(hrot, y);
    art.moveTo(hrot - smer * 5, y - 5).lineTo(hrot, y).lineTo(hrot - smer * 5, y + 5).noLine();
}

double kineticka(double hmotnost, double rychlost) { return hmotnost * rychlost * rychlost / 2; }

// How much room a pair takes, laid head to tail.
double rozpeti(const std::array<double, 2>& p) {
    return p[0] * p[1] >= 0 ? std::abs(p[0] + p[1]) : std::max(std::abs(p[0]), std::abs(p[1]));
}

}  // namespace

Vysledky::Vysledky(Druh druh)
    : druh(druh),
      MCtabulka2(add("MCtabulka2")),
      MCvysledek(add("MCvysledek")),
      Bvysledek(add<stage::Button>("Bvysledek", "", sirkaUcha, ucho)) {
    MCvysledek.y = ucho;
    postavKartu();
    postavUdaje();
    postavGrafy();
    postavUcho();

    setScale(zvetseni);
    const stage::Rect rectTabulka{0, 0, sirka - width(), vyska - height()};
    onPress = [this, rectTabulka](auto&) { startDrag(rectTabulka); };
    onRelease = [this](auto&) { stopDrag(); };
    MCtabulka2.visible = MCvysledek.visible = false;
    Bvysledek.redraw();
}

void Vysledky::postavKartu() {
    const double predel = (druh == Druh::pruzna ? poPruzne : poNepruzne) - 14;
    stage::Drawing& art = MCtabulka2.art;
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(0, ucho, sirkaOkna, vyskaKarty, 10).endFill();
    art.moveTo(predel, ucho + 36).lineTo(predel, ucho + 146);
    art.moveTo(x0, ucho + 160).lineTo(sirkaOkna - x0, ucho + 160);
    MCtabulka2.handCursor = true;
}

void Vysledky::pisVzorec(const char* vzorec, stage::Point kam, double velikost, Colour barva) {
    MCvysledek.art.add(stage::formula(vzorec, velikost, barva), stage::at(kam));
}

void Vysledky::postavUdaje() {
    const auto udaje = [this](std::span<const Udaj> seznam) {
        for (const Udaj& u : seznam) {
            const double y = radky[u.radek];
            const double mezera = u.jednotka == naMinusPrvni ? 1 : 6;  // an exponent stands close
            pisVzorec(u.symbol, {u.x, y}, pismo, palette::ink);
            pisVzorec(u.jednotka, {u.konec + mezera, y}, pismo, u.barva);
            const TextFormat format{.size = pismo, .colour = u.barva, .align = TextFormat::right};
            MCvysledek.add<stage::Text>(u.jmeno, "", format).moveTo(u.konec, y);
        }
    };
    const auto znamenko = [this](const char* jmeno, double x) {
        const TextFormat format{.size = pismo, .colour = palette::ink, .align = TextFormat::centre};
        Item& item = MCvysledek.add(jmeno);
        item.moveTo(x, radky[2]);
        item.add<stage::Text>("cislo", "+", format);
    };
    udaje(spolecne);
    if (druh == Druh::pruzna) {
        udaje(udajePruzne);
        znamenko("MCplusMinus1", 138);
        znamenko("MCplusMinus2", poPruzne + 124);
    } else {
        udaje(udajeNepruzne);
        znamenko("MCplusMinus", 138);
    }
}

void Vysledky::postavGrafy() {
    const bool pruzna = druh == Druh::pruzna;
    const auto kota = [this](const char* jmeno, Colour barva) {
        Item& item = MCvysledek.add(jmeno);
        nakresliHrot(item.art, barva);
        item.moveTo(x0 + delkaKoty, 227);
    };
    kota("MCgraf_p1", barvy[0]);
    kota("MCgraf_p2", barvy[1]);
    kota("MCgraf_p", barvaSouctu);
    if (pruzna) {
        kota("MCgraf_p11", barvy[0]);
        kota("MCgraf_p22", barvy[1]);
    }
    const double prvniSloupec = pruzna ? 284 : 272;
    MCvysledek.add("MCgraf_E1").moveTo(x0, prvniSloupec);
    MCvysledek.add("MCgraf_E2").moveTo(x0, prvniSloupec + 22);
    for (const Popisek& p : pruzna ? std::span<const Popisek>(kGrafumPruzne) : kGrafumNepruzne) {
        pisVzorec(p.text, {p.x, p.y - p.velikost * 0.6}, p.velikost, palette::ink);
    }
}

void Vysledky::postavUcho() {
    Bvysledek.moveTo((sirkaOkna - sirkaUcha) / 2, 0);
    Bvysledek.setLook([this](stage::Drawing& art, stage::ButtonState stav) {
        const bool stisknuto = stav == stage::ButtonState::pressed;
        const Colour barva = stisknuto ? palette::card : palette::accent;
        const double spicka = MCvysledek.visible ? -4 : 4;
        art.line(1, palette::rule).fill(stisknuto ? palette::accent : palette::accentSoft);
        art.roundRect(0, 0, sirkaUcha, ucho, 10).endFill();
        art.add(stage::formula("p, E", 20, barva), stage::at(16, 7));
        art.line(3, barva).polyline({{66, 19 - spicka}, {73, 19 + spicka}, {80, 19 - spicka}});
    });
    Bvysledek.onTap = [this](auto&) {
        MCvysledek.visible = !MCvysledek.visible;
        MCtabulka2.visible = !MCtabulka2.visible;
        Bvysledek.redraw();
    };
}

void Vysledky::pis(const std::string& pole, const std::string& text) {
    MCvysledek.get<stage::Text>(pole).setText(text);
}

void Vysledky::pisHmotnost(int i, double hmotnost) {
    pis(i == 0 ? "MCm1" : "MCm2", stage::text(hmotnost) + " g");
}

void Vysledky::pisRychlost(const std::string& pole, double rychlost) {
    pis(pole, jednaDesetinaSkupiny(rychlost) + " mm·s");
}

void Vysledky::vynuluj() {
    for (const char* pole : {"MCv1", "MCv2"}) pisRychlost(pole, 0);
    if (druh == Druh::nepruzna)
        pisRychlost("MCv", 0);
    else {
        pisRychlost("MCv11", 0);
        pisRychlost("MCv22", 0);
    }
}

void Vysledky::vytvorTabulku(const std::array<Mince, 2>& mince, double v1, double v2) {
    const double m1 = mince[0].hmotnost, m2 = mince[1].hmotnost, po1 = mince[0].rychlost,
                 po2 = mince[1].rychlost;
    const Dvojice p{m1 * v1, m2 * v2}, E{kineticka(m1, v1), kineticka(m2, v2)};
    const double celkem = p[0] + p[1], Ecelkem = E[0] + E[1];

    MCvysledek.pen.clear();
    nakresliZnak(MCvysledek.pen, 92, v1, barvy[0]);
    nakresliZnak(MCvysledek.pen, 222, v2, barvy[1]);
    pisRychlost("MCv1", v1);
    pisRychlost("MCv2", v2);
    pis("MCE1", jednaDesetinaSkupiny(E[0]));
    pis("MCE2", jednaDesetinaSkupiny(E[1]));
    nakresliEnergie("MCgraf_E1", E[0] / Ecelkem, barvy[0], barvy[1]);
    if (druh == Druh::pruzna) {
        const Dvojice pPo{m1 * po1, m2 * po2}, EPo{kineticka(m1, po1), kineticka(m2, po2)};
        pisHybnosti("MCp1", "MCplusMinus1", "MCp2", p);
        pisHybnosti("MCp11", "MCplusMinus2", "MCp22", pPo);
        nakresliZnak(MCvysledek.pen, poPruzne + 78, po1, barvy[0]);
        nakresliZnak(MCvysledek.pen, poPruzne + 208, po2, barvy[1]);
        pisRychlost("MCv11", po1);
        pisRychlost("MCv22", po2);
        pis("MCE11", jednaDesetinaSkupiny(EPo[0]));
        pis("MCE22", jednaDesetinaSkupiny(EPo[1]));

        const double naPx = std::max(rozpeti(p), rozpeti(pPo)) / delkaKot();
        const double konec = nakresliHybnosti({"MCgraf_p1", "MCgraf_p2"}, p, naPx, {200, 191, 209});
        nakresliKotu("MCgraf_p", barvaSouctu, {konec, 227}, std::abs(celkem) / naPx, celkem <= 0);
        nakresliHybnosti({"MCgraf_p11", "MCgraf_p22"}, pPo, naPx, {254, 245, 263});
        nakresliEnergie("MCgraf_E2", EPo[0] / Ecelkem, barvy[0], barvy[1]);
    } else {
        const double EPo = kineticka(m1 + m2, po1);
        pisHybnosti("MCp1", "MCplusMinus", "MCp2", p);
        nakresliZnak(MCvysledek.pen, poNepruzne + 88, po1, barvaSouctu);
        pisRychlost("MCv", po1);
        pis("MCp", jednaDesetinaSkupiny((m1 + m2) * po1));
        pis("MCE12", jednaDesetinaSkupiny(Ecelkem));
        pis("MCE", jednaDesetinaSkupiny(EPo));

        const double naPx = rozpeti(p) / delkaKot();
        const double konec = nakresliHybnosti({"MCgraf_p1", "MCgraf_p2"}, p, naPx, {184, 184, 212});
        nakresliKotu("MCgraf_p", barvaSouctu, {konec, 240}, std::abs(celkem) / naPx, celkem <= 0);
        nakresliEnergie("MCgraf_E2", 1 - EPo / Ecelkem, ztracena, barvaSouctu);
    }
    visible = true;
}

void Vysledky::pisHybnosti(const std::string& p1, const std::string& znamenko,
                           const std::string& p2, Dvojice p) {
    pis(p1, jednaDesetinaSkupiny(p[0]));
    pis(znamenko + ".cislo", p[1] >= 0 ? "+" : "−");
    pis(p2, jednaDesetinaSkupiny(std::abs(p[1])));
}

// A pair of arrows, head to tail: from the left edge if they sum up to the right, else from the
// right edge. Of two against each other, the one that leaves that edge comes first. Gives the last
// tip's x.
double Vysledky::nakresliHybnosti(const char* const (&jmena)[2], Dvojice p, double naPx,
                                  const Rady& rady) {
    const bool vpravo = p[0] + p[1] > 0, proti = p[0] * p[1] < 0, pruzna = druh == Druh::pruzna;
    const bool druhaPrvni = proti ? (p[1] > 0) == vpravo : !pruzna && !vpravo;
    double hrot = vpravo ? x0 : x0 + delkaKot();
    for (const int poradi : {0, 1}) {
        const int i = druhaPrvni ? 1 - poradi : poradi;
        const double y = !proti                       ? rady.spolecna
                         : (pruzna ? i : poradi) == 0 ? rady.horni
                                                      : rady.dolni;
        hrot += p[i] / naPx;
        nakresliKotu(jmena[i], barvy[i], {hrot, y}, std::abs(p[i]) / naPx,
                     proti ? p[i] < 0 : !vpravo);
        if (!pruzna) MCvysledek.child(jmena[i])->visible = p[i] != 0;
    }
    return hrot;
}

// One that is too short for its head is a squeezed head.
void Vysledky::nakresliKotu(const std::string& jmeno, Colour barva, Point hrot, double delka,
                            bool vlevo) {
    Item& kota = *MCvysledek.child(jmeno);
    kota.moveTo(hrot);
    kota.rotation = vlevo ? 180 : 0;
    kota.scaleX = std::min(delka / delkaKoty, 1.0);
    kota.pen.clear();
    if (delka >= delkaKoty) nakresliTelo(kota.pen, {-delkaKoty, 0}, {-delka, 0}, barva);
}

// A bar in two parts; `podil` is the first one's share of the energy before the collision.
void Vysledky::nakresliEnergie(const std::string& jmeno, double podil, Colour prvni, Colour druha) {
    stage::Drawing& sloupec = MCvysledek.child(jmeno)->pen;
    const double predel = podil * delkaSloupcu();
    sloupec.clear();
    sloupec.fill(prvni).rect(0, 0, predel, vyskaSloupce).endFill();
    sloupec.fill(druha).rect(predel, 0, delkaSloupcu() - predel, vyskaSloupce).endFill();
}

}  // namespace srazka
