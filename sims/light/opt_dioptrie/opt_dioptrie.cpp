// How strong a lens is: phi = (n2 / n1 - 1) (1 / r1 + 1 / r2).
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/soft_ground.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/formula.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_dioptrie {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double osaX = 320;    // px: the lens's middle plane
constexpr double maxY = 150;    // px: its axis, and its greatest half-height
constexpr double tloustka = 5;  // px
constexpr double rov1 = 395;    // of the slider: from here on the surface is plane...
constexpr double rov2 = 405;    // ... up to here
constexpr double pxNaCm = 10;
enum Tvar { duta = -1, rovna, vypukla };
constexpr stage::Colour barvy[] = {0x0000FF, 0x009900};  // of the radii

struct Plocha {
    Tvar tvar = vypukla;
    double hodnota = 100;  // cm: the radius
    double R() const { return pxNaCm * hodnota; }
    double polomer() const {
        return int(tvar) * hodnota;
    }  // cm: above 0 for a convex surface, 0 for a plane one
};

// A surface as drawn: x of its middle of curvature, or of the plane itself.
struct Obrys {
    Plocha plocha;
    double stred = 0, rovina = 0;
    int strana = -1;  // which half of the circle: -1 the left one
    double x(double y) const {
        return plocha.tvar == rovna
                   ? rovina
                   : stred + strana * std::sqrt(std::max(plocha.R() * plocha.R() - y * y, 0.0));
    }
};

class Dioptrie : public stage::Module {
public:
    Dioptrie();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void zmena(std::size_t i);
    void nastaveniOsyY();
    void kresliPolomer(std::size_t i, const Obrys&, double h);
    void kresliSvetlo(double fi);
    void vypocet();
    void stepperChanged();
    Item& kus(const char* name, const char* vzorec, double x, double y, double velikost = 17);
    Item& nekonecno(const char* name, double x, double y);
    stage::Text& pole(const char* name, double x, double y, double width, const stage::TextFormat&);

    kit::LanguageRoute jazyk{*this,
                             {"air", "water", "biconvex", "planoconvex", "concavoconvex",
                              "biconcave", "planoconcave", "convexoconcave"},
                             "s0"};
    std::array<Plocha, 2> plochy;
    std::array<Obrys, 2> obrysy;  // of the lens, from left to right
    double vyska = maxY;          // px: half the lens's height
    Item& zare = add("zare");     // the light that comes parallel to the axis...
    Item& MCcocka = add("MCcocka");
    Item& svetlo = add("svetlo");    // ... and single rays of it
    Item& ohnisko = add("ohnisko");  // F, where it meets
    Item& kotaF = add("kotaF");      // the letter at the line from the lens to F
    Item& karty = add("karty");
    std::array<Item*, 2> MCr, MC, Mr, MCsipka, MCnekonecno, MCpolomer;
    std::array<stage::Slider*, 2> MCscroll;
    std::array<stage::Text*, 2> rtxt;
    stage::Stepper &MCciselnik1 = add<stage::Stepper>("MCciselnik1", 92.0, 34.0),
                   &MCciselnik2 = add<stage::Stepper>("MCciselnik2", 84.0, 34.0);
    stage::Button& TlacitkoProstredi = add<stage::Button>("TlacitkoProstredi", "", 40.0, 34.0);
    stage::Text &ProstrediTXT, &CockaText, &fitxt, &ftxt;
    Item &MCprvniZavorka, &MCkrat, &MCdruhaZavorka, &MCdioptrie, &MCnekonecnoF;
};

Dioptrie::Dioptrie()
    : Module({640, 400}, 2),
      ProstrediTXT(pole("ProstrediTXT", 172, 363, 96, {.size = 16, .colour = 0x5FA9DC})),
      CockaText(pole("CockaText", 410, 363, 216,
                     {.size = 16, .bold = true, .align = stage::TextFormat::right})),
      fitxt(pole("fitxt", 214, 316, 110, {.size = 18, .colour = palette::accent, .bold = true})),
      ftxt(pole("ftxt", 372, 316, 110, {.size = 18, .colour = palette::accent, .bold = true})),
      MCprvniZavorka(kus("MCprvniZavorka", "phi = ({n_2}/{n_1} - 1)", 14, 316)),
      MCkrat(kus("MCkrat", "*", 108, 316)),
      MCdruhaZavorka(kus("MCdruhaZavorka", "({1}/{r_1} + {1}/{r_2})", 120, 316)),
      MCdioptrie(kus("MCdioptrie", "phi", 196, 316)),
      MCnekonecnoF(nekonecno("MCnekonecnoF", 372, 316)) {
    kit::paper(*this);
    backdrop.line(1, palette::softInk, 0.7).moveTo(-kit::beyond, maxY).lineTo(kit::beyond, maxY);
    kit::ball(ohnisko.art, 0, 0, 4, palette::accent);
    Item& pismeno = ohnisko.add("pismeno");
    pismeno.art.add(stage::formula("F", 18, palette::accent), stage::at(-6, -28));
    kotaF.art.add(stage::formula("f", 18, palette::accent), stage::at(-4, -13));
    for (Item* napis : {&pismeno, &kotaF}) kit::softGround(*napis, palette::paper);

    stage::Drawing& podklad = karty.art;
    kit::solidCard(podklad, {6, 302, 628, 94});
    podklad.add(stage::formula("f", 18, palette::ink), stage::at(354, 316));
    podklad.add(stage::formula("n_1", 17, palette::ink), stage::at(16, 362))
        .add(stage::formula("n_2", 17, palette::ink), stage::at(284, 362));
    for (std::size_t i = 0; i < 2; ++i) {
        const std::string n = std::to_string(i + 1);
        MCr[i] = &add("MCr" + n);
        MC[i] = &add("MC" + n);
        Mr[i] = &add("Mr" + n);
        MCsipka[i] = &add("MCsipka" + n);
        MC[i]->y = maxY;
        kit::ball(MC[i]->art, 0, 0, 4, barvy[i]);
        kit::softGround(*Mr[i], palette::paper);
        kit::arrowHead(MCsipka[i]->art, barvy[i], -90);
        // A card in the lower corner, where no lens reaches: the radius, and its slider from a
        // bulging surface to a hollow one, with a picture of each above its ends.
        const double x = i ? 446 : 6;  // px
        constexpr double y = 238, sirka = 188;
        kit::solidCard(podklad, {x, y, sirka, 59});
        podklad.add(stage::formula("r_" + n, 18, barvy[i]), stage::at(x + 46, y + 5));
        rtxt[i] =
            &pole(i ? "r2txt" : "r1txt", x + 66, y + 5, 100, {.size = 18, .colour = barvy[i]});
        MCnekonecno[i] = &nekonecno(i ? "MCnekonecno2" : "MCnekonecno1", x + 66, y + 5);
        MCpolomer[i] =
            &kus(i ? "MCpolomer2" : "MCpolomer1", i ? "{1}/{r_2}" : "{1}/{r_1}", 120, 316);
        MCscroll[i] = &add<stage::Slider>("MCscroll" + n, sirka - 44);
        MCscroll[i]->moveTo(x + 22, y + 42);
        MCscroll[i]->setThumb(29);
        MCscroll[i]->setRange(5, 795, i ? 130 : 170);
        MCscroll[i]->onChange = [this, i](double) { zmena(i); };
        podklad.line(2, barvy[i]);
        for (const double konec : {-1.0, 1.0}) {
            const double stred = x + sirka / 2 + konec * (sirka / 2 - 20), ven = i ? -6 : 6;
            podklad.moveTo(stred - ven * konec, y + 6);
            podklad.curveTo(stred + ven * konec, y + 15, stred - ven * konec, y + 24);
        }
        podklad.noLine();
    }
    MCciselnik1.moveTo(36, 355);
    MCciselnik2.moveTo(306, 355);
    TlacitkoProstredi.moveTo(132, 355);
    MCciselnik1.setFormat({.size = 16});
    MCciselnik2.setFormat({.size = 16});
    MCciselnik1.setRange(1, 1.44, 0.01, 1);
    MCciselnik2.setRange(1.5, 1.9, 0.1, 1.6);
    MCciselnik1.onChange = MCciselnik2.onChange = [this](double) { stepperChanged(); };
    TlacitkoProstredi.setLook([](stage::Drawing& d, stage::ButtonState state) {  // a drop of water
        d.line(1, palette::rule)
            .fill(state == stage::ButtonState::pressed ? palette::accentSoft : palette::card)
            .roundRect(0, 0, 34, 34, 8)
            .endFill()
            .line(1, 0x3E86B8)
            .fill(palette::water)
            .path("M17 5C22 13 26 17 26 22C26 33 8 33 8 22C8 17 12 13 17 5Z")
            .endFill()
            .noLine();
    });
    TlacitkoProstredi.onTap = [this](auto&) {
        MCciselnik1.setValue(MCciselnik1.value() == 1 ? 1.33 : 1);
        stepperChanged();
    };
    label(2, "s0");
    rule(2, [this] {
        stepperChanged();
        zmena(0);
        zmena(1);
    });
}

stage::Text& Dioptrie::pole(const char* name, double x, double y, double width,
                            const stage::TextFormat& format) {
    auto& text = add<stage::Text>(name, "", format, width, format.size * 1.35);
    text.moveTo(x, y);
    return text;
}

Item& Dioptrie::kus(const char* name, const char* vzorec, double x, double y, double velikost) {
    Item& item = add(name);
    item.moveTo(x, y);
    item.art.add(stage::formula(vzorec, velikost, palette::ink));
    return item;
}

// "= ∞", its gap as wide as before a number.
Item& Dioptrie::nekonecno(const char* name, double x, double y) {
    Item& item = kus(name, "=", x, y, 18);
    item.art.add(stage::formula("inf", 18, palette::ink), stage::at(16, 0));
    return item;
}

// The radius grows by factors, from 5 cm at either end of the slider to 395 cm beside its middle.
void Dioptrie::zmena(std::size_t i) {
    const double s = MCscroll[i]->value();
    const auto polomer = [](double odKraje) {
        return stage::rounded(stage::byFactors(odKraje, {5, 5}, {rov1, 395}));
    };
    if (s < rov1)
        plochy[i] = {vypukla, polomer(s)};
    else if (s > rov2)
        plochy[i] = {duta, polomer(rov1 + rov2 - s)};
    else
        plochy[i] = {rovna, s};
    nastaveniOsyY();
}

void Dioptrie::nastaveniOsyY() {
    const auto& [p1, p2] = plochy;
    const bool obeRovne = p1.tvar == rovna && p2.tvar == rovna;
    double h = obeRovne ? maxY - 1 : maxY;  // half the lens's height
    for (const Plocha& p : plochy)
        if (p.tvar != rovna) h = std::min(h, p.R());
    const auto naplno = [h](const Plocha& p) {
        return p.tvar == rovna ? 0 : std::sqrt(p.R() * p.R() - h * h);
    };  // from its middle to the edge's plane
    const auto vyklenuti = [&](const Plocha& p) { return p.tvar == rovna ? 0 : p.R() - naplno(p); };
    // Bulging surfaces meet the middle plane at their edge; a hollow one keeps a little glass.
    Obrys leva{p1, osaX + naplno(p1), osaX - (p2.tvar == duta ? 0 : tloustka), -1},
        prava{p2, osaX - naplno(p2), osaX + (p1.tvar == duta ? 0 : tloustka), 1};
    if (p1.tvar == duta) {
        leva.strana = 1;
        leva.stred = p2.tvar != vypukla        ? osaX - p1.R() - tloustka
                     : p1.hodnota < p2.hodnota ? osaX - tloustka + vyklenuti(p2) - p1.R()
                                               : osaX - 2 * tloustka + vyklenuti(p1) - p1.R();
    }
    if (p2.tvar == duta) {
        prava.strana = -1;
        prava.stred = p1.tvar != vypukla        ? osaX + p2.R() + tloustka
                      : p1.hodnota > p2.hodnota ? osaX + tloustka - vyklenuti(p1) + p2.R()
                                                : osaX + 2 * tloustka - vyklenuti(p2) + p2.R();
    }
    if (obeRovne) {
        leva.rovina = osaX - tloustka;
        prava.rovina = osaX + tloustka;
    }

    constexpr int dilku = 60;
    std::vector<Point> obrys;
    for (int i = 0; i <= 2 * dilku + 1; ++i) {
        const bool tam = i <= dilku;
        // Closer together at the edge, where a half circle is steep.
        const double y = -h * std::cos(stage::pi * (tam ? i : 2 * dilku + 1 - i) / dilku);
        obrys.push_back({(tam ? leva : prava).x(y), maxY + y});
    }
    MCcocka.pen.clear();
    MCcocka.pen.line(1, 0x99CCFF).fill(0x00FFFF, 0.5).polygon(obrys).endFill();
    // It is glass: bright where one looks through it, darker along its edges.
    const stage::Rect sklo = MCcocka.pen.bounds();
    MCcocka.pen.line(1, 0x4E8DB8)
        .fill(stage::Gradient{.stops = {{0, 0x9CCBEA, 0.7},
                                        {0.3, 0xF2FAFE, 0.85},
                                        {0.6, 0xE8F5FD, 0.8},
                                        {1, 0x8FC2E4, 0.7}},
                              .box = sklo});
    MCcocka.pen.polygon(obrys).endFill().noLine();
    obrysy = {leva, prava};
    vyska = h;
    kresliPolomer(0, leva, h);
    kresliPolomer(1, prava, h);
    vypocet();
}

void Dioptrie::kresliPolomer(std::size_t i, const Obrys& obrys, double h) {
    const bool zakrivena = obrys.plocha.tvar != rovna;
    for (Item* item : {MCr[i], MC[i], Mr[i], MCsipka[i]}) item->visible = zakrivena;
    if (!zakrivena) return;
    const double y = 20 - h;  // a little below the lens's upper edge
    const Point stred{obrys.stred, maxY}, P{obrys.x(y), maxY + y};
    MC[i]->x = stred.x;
    MCr[i]->pen.clear();
    MCr[i]->pen.line(1.25, barvy[i]).polyline({stred, P});
    const Point pul{(stred.x + P.x) / 2, (stred.y + P.y) / 2 - 5};
    Mr[i]->moveTo(pul);
    // The name stands beside its line, also where the line's middle isn't seen: the first one
    // above, the second one below. Of two lines on the same side the upper one has it above.
    const double prvni = obrysy[0].stred, druhy = obrysy[1].stred;
    const bool prvniNahore = (prvni < druhy) == (prvni < osaX);
    const double x = std::clamp(pul.x, 60.0, 580.0), vedle = (i == 0) == prvniNahore ? 14 : -14;
    const Point smer = (P - stred) * (1 / distance(P, stred)),
                kolmo = smer.x > 0 ? Point{smer.y, -smer.x} : Point{-smer.y, smer.x};
    const Point napis = Point{x, stage::onLine(x, stred, P)} + kolmo * vedle - pul;
    Mr[i]->pen.clear();
    Mr[i]->pen.add(stage::formula(i ? "r_2" : "r_1", 16, barvy[i]),
                   stage::at(napis.x - 7, napis.y - 11));
    MCsipka[i]->moveTo(P);
    MCsipka[i]->rotation = stage::degrees(std::atan2(stred.y - P.y, stred.x - P.x)) - 90;
}

// Light parallel to the axis meets in F; if f is below 0, it only seems to come from there.
void Dioptrie::kresliSvetlo(double fi) {
    constexpr double pxNaMetr = 100 * pxNaCm, daleko = kit::beyond;
    constexpr stage::Colour barva = 0xF0A000;
    const double f = fi == 0 ? daleko : std::clamp(pxNaMetr / fi, -daleko, daleko);
    const Point F{osaX + f, maxY};
    stage::Drawing& d = svetlo.pen;
    d.clear();
    constexpr double kraj = 0.52;  // of the lens's half height: the outermost ray
    // So far from the axis it comes; behind the lens it lies on a line from the middle plane.
    const auto potom = [&](double y, double x) { return y * (1 - (x - osaX) * fi / pxNaMetr); };
    const auto vystup = [&](double y) {  // where it leaves the glass
        double x = osaX;
        for (int i = 0; i < 20; ++i) x = obrysy[1].x(potom(y, x));
        return x;
    };
    // A lens too thick for that bends the light in its middle plane alone.
    const bool tlusta = (fi > 0 && F.x < obrysy[1].x(0)) ||
                        std::abs(potom(kraj * vyska, vystup(kraj * vyska))) > vyska;
    const auto paprsek = [&](double y) {
        const double x = tlusta ? osaX : vystup(y);
        return std::vector<Point>{{-daleko, maxY + y},
                                  {tlusta ? osaX : obrysy[0].x(y), maxY + y},
                                  {x, maxY + potom(y, x)},
                                  {osaX + daleko, maxY + potom(y, osaX + daleko)}};
    };
    std::vector<Point> svazek = paprsek(-kraj * vyska);
    const std::vector<Point> dole = paprsek(kraj * vyska);
    svazek.insert(svazek.end(), dole.rbegin(), dole.rend());
    zare.pen.clear();
    zare.pen.fill(0xFFD24A, 0.25).polygon(svazek).endFill();
    for (const double podil : {-kraj, -kraj / 2, kraj / 2, kraj}) {
        const std::vector<Point> cesta = paprsek(podil * vyska);
        d.line(1.5, barva).polyline(cesta).noLine();
        if (fi < 0) {
            const double konec = std::max(F.x, -osaX);
            kit::dashed(d, cesta[2], {konec, stage::onLine(konec, cesta[2], cesta[3])},
                        {.width = 1, .colour = barva, .alpha = 0.8});
        }
    }

    ohnisko.visible = kotaF.visible = fi != 0;
    if (fi == 0) return;
    ohnisko.moveTo(F);
    // Its letter makes room for r1, whose line rises from a place near by, and for r2's arrow head.
    const bool uStredu = MC[0]->visible && std::abs(F.x - MC[0]->x) < 20;
    const bool uSipky = MCsipka[1]->visible && distance(MCsipka[1]->place(), F - Point{0, 18}) < 20;
    ohnisko.child("pismeno")->moveTo(uStredu ? Point{-8, 32} : uSipky ? Point{14, -3} : Point{});
    constexpr double kota = 222;  // px: the y of the line that shows f
    d.line(kit::thin, palette::accent, 0.7);
    for (const double x : {osaX, F.x}) d.moveTo(x, maxY).lineTo(x, kota + 6);
    d.noLine();
    const double stred = (osaX + std::clamp(F.x, 0.0, 2 * osaX)) / 2;
    for (const double x : {osaX, F.x})
        kit::arrow(d, {stred, kota}, {x, kota}, palette::accent, 1.25);
    kotaF.moveTo(stred, kota);
}

void Dioptrie::vypocet() {
    const double r1 = plochy[0].polomer(), r2 = plochy[1].polomer();
    for (std::size_t i = 0; i < 2; ++i) {
        const double r = plochy[i].polomer();
        rtxt[i]->setText(r == 0 ? "" : (r > 0 ? "= +" : "= ") + stage::text(r) + " cm");
        MCnekonecno[i]->visible = r == 0;
    }
    const bool nulova = r1 == -r2;
    MCprvniZavorka.visible = MCkrat.visible = !nulova;
    MCdruhaZavorka.visible = !nulova && r1 != 0 && r2 != 0;
    MCpolomer[0]->visible = !nulova && r2 == 0;
    MCpolomer[1]->visible = !nulova && r1 == 0;
    MCdioptrie.visible = MCnekonecnoF.visible = nulova;
    if (nulova) {
        fitxt.setText("= 0 D");
        ftxt.setText("");
        kresliSvetlo(0);
    } else {
        const auto setina = [](double x) { return stage::text(stage::rounded(x, 2)); };
        const double fi = (MCciselnik2.value() / MCciselnik1.value() - 1) *
                          ((r1 != 0 ? 100 / r1 : 0) + (r2 != 0 ? 100 / r2 : 0));
        fitxt.setText("= " + setina(fi) + " D");
        ftxt.setText("= " + setina(1 / fi) + " m");
        kresliSvetlo(fi);
    }
    const char* druh = nulova               ? ""
                       : r1 >= 0 && r2 >= 0 ? (r1 * r2 > 0 ? "biconvex" : "planoconvex")
                       : r1 <= 0 && r2 <= 0 ? (r1 * r2 > 0 ? "biconcave" : "planoconcave")
                       : r1 > 0             ? "convexoconcave"
                                            : "concavoconvex";
    CockaText.setText(jazyk[druh]);
}

void Dioptrie::stepperChanged() {
    const double n1 = MCciselnik1.value();
    ProstrediTXT.setText(n1 == 1 ? jazyk["air"] : n1 == 1.33 ? jazyk["water"] : "");
    vypocet();
}

}  // namespace

const stage::Registration here = stage::simulation<Dioptrie>("opt_dioptrie");

}  // namespace opt_dioptrie
