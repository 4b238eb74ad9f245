#include "sims/light/opt_rentgen/atom.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/run_buttons.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace opt_rentgen {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Point C{125, 176};  // the nucleus
constexpr double startY = 401;
constexpr double pritahovani = 1000;                      // of the nucleus, px^3 a frame^2
constexpr double dosahJadra = 40;                         // px
constexpr double energieVlny = 30;                        // of a photon, times its waves' spacing
constexpr double vlnaRychlost = 15, srazkaRychlost = 20;  // px a frame
constexpr int vyrazeny = 2;                               // the electron that is knocked out
constexpr struct {
    int prvni, pocet;
    double r;         // px
    double rozestup;  // degrees between its electrons
} slupky[] = {{0, 2, 10, 180}, {2, 8, 40, 45}, {10, 14, 90, 20}, {24, 2, 160, 180}};
const stage::TextFormat tf1{.size = 14, .colour = 0x666666},
    tf2{.size = 14, .colour = 0xFFFFFF, .bold = true};

double omega(int slupka) { return 2 * std::sqrt(1 / slupky[slupka].r); }  // rad/s
double uhelOd(Point p) { return std::atan2(p.y - C.y, p.x - C.x); }
Point naKruhu(double uhel, double r) { return C + stage::polar(r, uhel); }

Item& elektron(Item& scena, const std::string& jmeno, double r, stage::Colour barva) {
    Item& item = scena.add(jmeno);
    kit::ball(item.art, 0, 0, r, barva);
    item.finger = stage::Finger::through;
    return item;
}

constexpr stage::Rect poleBrzdne{255, 316, 166, 36}, poleCharakteristicke{255, 356, 166, 36};
constexpr double okrajPole = 5;  // px

// A name in two lines where one would be too long for its field as it runs.
std::string doPole(std::string nazev) {
    const std::size_t mezera = nazev.rfind(' ');
    const double misto = poleBrzdne.width - 2 * okrajPole;
    if (mezera != nazev.npos && stage::measure(nazev, tf2).width > misto) nazev[mezera] = '\n';
    return nazev;
}

// The kind that runs is written in white, the other one in grey: each has the ground that shows it.
void ukazPopis(stage::Text& text, const stage::Rect& pole, bool bezi) {
    text.setFormat(bezi ? tf2 : tf1);
    const double nad = (pole.height - text.textSize().height) / 2;
    text.moveTo(pole.x + okrajPole, pole.y + nad);
    text.pen.clear();
    text.pen.fill(bezi ? palette::accent : palette::shade);
    text.pen.roundRect(-okrajPole, -nad, pole.width, pole.height, 6).endFill();
}

}  // namespace

Atom::Atom(Item& scena)
    : MCpaprsek1(scena.add("MCpaprsek1")),
      MCpaprsek2(scena.add("MCpaprsek2")),
      MCatom(scena.add("MCatom")),
      MCelektron2([&scena] {
          std::array<Item*, 26> elektrony;
          for (std::size_t i = 0; i < elektrony.size(); ++i)
              elektrony[i] =
                  &elektron(scena, "MCelektron2_" + std::to_string(i), i < 2 ? 4 : 5.5, 0x4C9BE8);
          return elektrony;
      }()),
      MCelektron(elektron(scena, "MCelektron", 6, 0xFFD84D)),
      MCelektronSrazka(elektron(scena, "MCelektronSrazka", 5.5, 0xFF7A59)),
      MCelektronPresun(elektron(scena, "MCelektronPresun", 5.5, 0x7BE0A4)),
      MCvlna(scena, "MCvlna"),
      pripraven(scena.add("pripraven")),
      akceKresleni2(scena, [this] {
          if (kreslit2) kresleni2();
      }) {
    for (int k = 0; k < 4; ++k) {
        Item& kruznice = scena.add("MCkruznice" + std::to_string(k + 1));
        scena.setIndex(kruznice, 0);
        // Each shell glows a little; towards the nucleus all of them do.
        kruznice.art.line(1, 0x9DB6D0, 0.6).fill(0x6FA8E0, 0.09);
        kruznice.art.circle(0, 0, slupky[k].r).endFill().noLine();
        kruznice.moveTo(C);
    }
    MCatom.moveTo(C);
    constexpr double zar = 34;  // px
    MCatom.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                    .stops = {{0, 0xFF8A6A, 0.6}, {1, 0xFF8A6A, 0}},
                                    .box = {-zar, -zar, 2 * zar, 2 * zar}});
    MCatom.art.circle(0, 0, zar).endFill();
    kit::ball(MCatom.art, 0, 0, 7, 0xE2534C);

    // The electron comes from below the scene; until then it waits at its edge.
    kit::ball(pripraven.art, 0, -16, 6, 0xFFD84D);
    kit::arrow(pripraven.art, {0, -27}, {0, -56}, 0xFFD84D, 2.5);

    // All that works the atom lies on one card, clear of its outermost shell.
    Item& karta = scena.add("karta");
    karta.art.line(1, 0x56687A).fill(0x24303C).roundRect(210, 311, 256, 86, 10).endFill().noLine();
    const auto tlacitko = [&scena](const char* jmeno, kit::Run druh, Point kde,
                                   auto prace) -> stage::Button& {
        stage::Button& b = kit::addRunButton(scena, jmeno, druh, kde.x, kde.y, 36);
        b.onTap = [prace](auto&) { prace(); };
        return b;
    };
    tlacitko("tlacitkoY2", kit::Run::step, {424, 316}, [this] { tlacitkoKlikY2(); });
    tlacitko("tlacitkoR2", kit::Run::reset, {424, 356}, [this] { tlacitkoKlikR2(); });
    kit::ringWhile(tlacitko("tlacitkoGbrzdne", kit::Run::go, {216, 316}, [this] { spust(true); }),
                   [this] { return kreslit2 && brzdne; });
    kit::ringWhile(tlacitko("tlacitkoGchar", kit::Run::go, {216, 356}, [this] { spust(false); }),
                   [this] { return kreslit2 && !brzdne; });
    textBrzdne = &scena.add<stage::Text>("textBrzdne");
    textCharakteristicke = &scena.add<stage::Text>("textCharakteristicke");
    pojmenuj("braking radiation", "characteristic radiation");

    zobrazitElektrony();
    umistiSlupky(7);
    nahodnaPozice();
    akceKresleni2.start();
}

void Atom::pojmenuj(const std::string& brzdneZareni, const std::string& charakteristicke) {
    textBrzdne->setText(doPole(brzdneZareni));
    textCharakteristicke->setText(doPole(charakteristicke));
    ukazPopis(*textBrzdne, poleBrzdne, false);
    ukazPopis(*textCharakteristicke, poleCharakteristicke, false);
}

void Atom::zobrazitElektrony() {
    for (Item* e : MCelektron2) e->visible = true;
    MCelektronSrazka.visible = MCelektronPresun.visible = false;
}

void Atom::nahodnaPozice() {
    startX = C.x + (strana ? 1 : -1) * (20 + 17 * stage::random());
    vlnaBarva = stage::rounded(std::abs(startX - C.x) - 20);
    MCelektron.moveTo(startX, startY);
    pripraven.moveTo(startX, startY);
    ukazCekani(true);
    naznacDrahu();
    minVzdalenost = distance(MCelektron.place(), C);
    for (Item* stopa : {&MCpaprsek1, &MCpaprsek2}) stopa->pen.clear();
    MCpaprsek1.pen.line(0.5, 0xFFFFFF, 0.1).moveTo(startX, startY);
}

// The way past the nucleus that lies before the electron, and the radiation that leaves where it
// passes nearest; or the way to the shell where it hits another one.
void Atom::naznacDrahu() {
    constexpr double nadSipkou = 60, delkaVlny = 90;  // px
    stage::Drawing& d = pripraven.pen;
    d.clear();
    d.line(2, 0xFFD84D, 0.45);
    Point p{0, 0}, let{0, -10}, nejbliz = p, tam = let;  // px, from the electron
    bool zbrzden = false;
    const Point jadro = C - pripraven.place();
    // It ends beyond every screen's edge, or where the enlarged piece does.
    for (int krok = 0; krok < 120 && startX + p.x + let.x < okrajVyrezu; ++krok) {
        if (!brzdne && distance(p, jadro) <= slupky[1].r) return;
        if (krok % 2 && p.y < -nadSipkou) d.moveTo(p).lineTo(p + let);
        p = p + let;
        const bool blizSe = distance(p, jadro) < distance(nejbliz, jadro);
        if (!blizSe && !zbrzden) {
            let = let * brzda(let);
            zbrzden = true;
        }
        if (distance(p, jadro) < dosahJadra) let = let + pritazlivost(pripraven.place() + p);
        if (!blizSe) continue;
        nejbliz = p;
        tam = let;
    }
    const Point ven = smer(stage::degrees(std::atan2(tam.y, tam.x)) + (strana ? 90 : 270));
    std::vector<Point> vlnka;
    for (double s = 0; s <= delkaVlny; ++s) {
        const double vychylka = 7 * std::sin(stage::pi * s / delkaVlny) * std::sin(s / 2.2);
        vlnka.push_back(nejbliz + ven * (s + 10) + Point{-ven.y, ven.x} * vychylka);
    }
    d.line(1.75, 0xE8FF6A, 0.6).polyline(vlnka).noLine();
}

// What the nucleus adds to an electron's speed there, in px a frame.
Point Atom::pritazlivost(Point kde) const {
    const double d = distance(kde, C);
    return (C - kde) * (pritahovani / (d * d * d));
}

// What is left of an electron's speed after it has sent out its photon, whose energy it loses.
double Atom::brzda(Point rychlost) const {
    const double v2 = rychlost.x * rychlost.x + rychlost.y * rychlost.y;
    return std::sqrt(1 - energieVlny / (rozestupVlny() * v2));
}

void Atom::ukazCekani(bool ceka) {
    pripraven.visible = ceka;
    MCelektron.visible = !ceka;
}

// The third shell's electrons leave a gap; as the atom is set up it lies elsewhere.
void Atom::umistiSlupky(double posun3) {
    for (int k = 0; k < 4; ++k)
        for (int j = 0; j < slupky[k].pocet; ++j) {
            const double poradi = k == 2 ? j - 7 + posun3 : j;
            MCelektron2[slupky[k].prvni + j]->moveTo(
                naKruhu(uhel[k] + stage::radians(poradi * slupky[k].rozestup), slupky[k].r));
        }
}

bool Atom::jeVenku() const {
    return MCelektron.x < -20 || MCelektron.x > 270 || MCelektron.y < -20;
}

// --- Controls

void Atom::tlacitkoKlikR2() {
    kreslit2 = false;
    spustitVlna = true;
    poSrazce = 0;
    MCvlna.item.alpha = 1;
    MCvlna.cas = 0;
    MCvlna.item.visible = false;
    zobrazitElektrony();
    v = {0, -10};
    nahodnaPozice();
}

void Atom::tlacitkoKlikY2() {
    if (jeVenku()) {
        tlacitkoKlikR2();
    } else if (MCelektron.y < startY) {
        kresleni2();
    } else {
        spust(brzdne);
        MCelektron.y = startY - 0.1;
    }
    kreslit2 = false;
}

// The shells are turned so that the electron passes between theirs, or hits one.
void Atom::spust(bool brzdit) {
    strana = !strana;
    brzdne = brzdit;
    tlacitkoKlikR2();
    ukazPopis(*textBrzdne, poleBrzdne, brzdne);
    ukazPopis(*textCharakteristicke, poleCharakteristicke, !brzdne);
    const double krok = brzdne ? 10 : 20;                      // px
    const double odstup[] = {0, brzdne ? 20.0 : 0.0, 10, 90};  // degrees
    for (int k = 3; k > 0; --k) {
        const double dx = startX - C.x, y = C.y + std::sqrt(slupky[k].r * slupky[k].r - dx * dx),
                     snimku = (startY - y) / krok;
        uhel[k] = uhelOd({startX, y}) - snimku * omega(k) * prirustek + stage::radians(odstup[k]);
    }
    kreslit2 = true;
}

// --- One frame

void Atom::kresleni2() {
    ukazCekani(false);
    for (int k = 0; k < 4; ++k) {
        uhel[k] += omega(k) * prirustek;
        if (uhel[k] > 2 * stage::pi) uhel[k] -= 2 * stage::pi;
    }
    umistiSlupky(0);

    const double m = brzdne ? 1 : 2;
    const double d = distance(MCelektron.place() + v * m, C);
    const bool narazi = !brzdne && poSrazce == 0 && d <= slupky[1].r;
    if (poSrazce > 0) {
        poSrazceKrok();
    } else {
        MCelektron.moveTo(narazi ? MCelektron2[vyrazeny]->place() + Point{1, 1}
                                 : MCelektron.place() + v * m);
        if (narazi) srazka();
    }
    MCpaprsek1.pen.lineTo(MCelektron.x, MCelektron.y);
    if (brzdne) {
        if (spustitVlna && d < minVzdalenost) {
            minVzdalenost = d;
            vlnaStart = MCelektron.place();
        } else
            brzdi();
    }
    if (d < dosahJadra) v = v + pritazlivost(MCelektron.place());
    if (jeVenku()) kreslit2 = false;
}

// Past the closest approach the photon leaves across the electron's way.
void Atom::brzdi() {
    if (!spustitVlna) {
        letiVlna();
        return;
    }
    const Point konec = MCelektron.place(), krok = konec - vlnaStart;
    const double kam = stage::degrees(std::atan2(krok.y, krok.x)) + (strana ? 0 : 180) + 90;
    MCvlna.vypust(konec + smer(kam) * 6, kam);
    MCvlna.zmenaVlny(80 - 2 * vlnaBarva, rozestupVlny());
    v = v * brzda(v);
    spustitVlna = false;
}

// It is seen as long as it flies within the enlarged piece.
void Atom::letiVlna() {
    MCvlna.vlnit();
    MCvlna.leti(vlnaRychlost);
    const stage::Point p = MCvlna.item.place();
    MCvlna.item.alpha = p.x < okrajVyrezu && p.y < startY ? 1 : 0;
}

void Atom::srazka() {
    MCelektron2[vyrazeny]->visible = false;
    MCelektronSrazka.moveTo(MCelektron2[vyrazeny]->place());
    MCelektronSrazka.visible = true;
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(0.5, 0xFFFFFF, 0.1).moveTo(MCelektronSrazka.x, MCelektronSrazka.y);
    spustitVlna = false;
    poSrazce = 1;
}

void Atom::poSrazceKrok() {
    MCelektronSrazka.moveTo(MCelektronSrazka.place() + smer(strana ? 300 : 240) * srazkaRychlost);
    MCpaprsek2.pen.lineTo(MCelektronSrazka.x, MCelektronSrazka.y);

    // In three frames an electron of the third shell comes down to the vacancy.
    Item &padajici = *MCelektron2[strana ? 15 : 18], &misto = *MCelektron2[vyrazeny];
    if (poSrazce < 4) {
        padajici.visible = false;
        MCelektronPresun.visible = true;
        const double f = 1 - poSrazce / 4.0, b2 = uhelOd(misto.place());
        const double rozdil = std::remainder(uhelOd(padajici.place()) - b2, 2 * stage::pi);
        MCelektronPresun.moveTo(
            naKruhu(b2 + f * rozdil, slupky[1].r + f * (slupky[2].r - slupky[1].r)));
    } else if (poSrazce == 4) {
        MCelektronPresun.visible = false;
        misto.visible = true;
        const double kam = stage::degrees(uhelOd(misto.place()));
        MCvlna.vypust(misto.place() + smer(kam) * 6, kam);
        MCvlna.zmenaVlny(80, 0.5);
    } else {
        letiVlna();
    }
    ++poSrazce;
    MCelektron.moveTo(MCelektron.place() + v);
}

}  // namespace opt_rentgen
