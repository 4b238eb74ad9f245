// The radian: an arc as long as its radius. A film of the circle, then a pointer to turn.
#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mat_radian {
namespace {

using stage::Drawing;
using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600};
constexpr Point stred{300, 300};
constexpr double polomer = 270, prirustek = 1.0 / 24;  // px, s
constexpr stage::Rect rect{30, 30, 540, 540};          // where the pointer goes
constexpr stage::Colour modra = 0x0000FF, cerna = 0x000000, fialova = 0xFF00FF, cervena = 0xFF0000,
                        seda = 0x999999, vypln = 0x00DDFF;
constexpr int pocetRad = 5;

Point naKruznici(double a, double r = polomer) { return {r * std::cos(a), -r * std::sin(a)}; }

class Radian : public stage::Module {
public:
    Radian();

private:
    void vytvorGraf();
    void postavPopisy();
    Item& popis(const char* name, const char* zapis, stage::Colour barva = palette::ink);
    void nastaveni();
    bool pauza(double s) { return (delka += prirustek) > s; }
    void dalsi(double odDelky = 0) {
        ++POZICE;
        delka = odDelky;
        kolikrat = 1;
    }
    void cara(Item& vrstva, stage::Colour, double sirka, Point od, Point po, bool znovu = true);
    void vysec(double uhel);
    void kresleni();
    void dalsiUhel(double cil, double krok);
    void ukazKonecUhlu(double cil);
    void presun();

    bool kreslit = true, tahnout = false;
    int POZICE = 0, kolikrat = 1;  // the film's step; sub-steps in a frame
    double delka = 0;              // px, degrees, radians or s, as the step needs
    int ukazatPred = 0;            // px: how far below the middle the pointer last was

    Item &MCgraf = add("MCgraf"), &MCkruznice = add("MCkruznice"), &MCradian = add("MCradian"),
         &MCradius = add("MCradius"), &MCradius2 = add("MCradius2"), &MCukaz = add("MCukaz");
    Item& MCbod = add("MCbod");
    Item &MCr = popis("MCr", "r", modra), &MCr1 = popis("MCr1", "r", modra),
         &MCr2 = popis("MCr2", "r", modra), &MCrad = popis("MCrad", "1 [rad]");
    Item &MCpi2 = popis("MCpi2", "{pi}/{2}"), &MCpi = popis("MCpi", "pi"),
         &MC3pi2 = popis("MC3pi2", "{3 pi}/{2}"), &MC2pi = popis("MC2pi", "2 pi");
    std::array<Item*, pocetRad> MCradN;
    Item &MCuhly = add("MCuhly"), &MCuhly2 = add("MCuhly2"), &MCzlomek = MCuhly2.add("MCzlomek");
    Item& MCukazovatko = add("MCukazovatko");
    kit::RunButtons tlacitka{*this, {640, 524}, 0, kit::Run::pause};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Radian::Radian() : Module(scena) {
    kit::paper(*this);
    for (Item* vrstva : {&MCgraf, &MCkruznice, &MCradian, &MCradius, &MCradius2, &MCukaz})
        vrstva->moveTo(stred);
    vytvorGraf();
    postavPopisy();
    kit::ball(MCbod.art, 0, 0, 8, palette::step);
    tlacitka.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
    };

    MCukazovatko.moveTo(400, 200);
    kit::handle(MCukazovatko.art, kit::Ways::round,
                {.size = kit::Sizes{scena}.thumb, .finger = 56});
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatko.startDrag(rect);
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tahnout) presun();
    };
    MCukazovatko.onRelease = [this](auto&) {
        if (!tahnout) return;
        tahnout = false;
        presun();
        MCukazovatko.stopDrag();
    };
    nastaveni();
    akceKresleni.start();
}

void Radian::vytvorGraf() {
    MCgraf.art.line(1, seda)
        .moveTo(-286, 0)
        .lineTo(286, 0)
        .moveTo(0, -286)
        .lineTo(0, 278)
        .noLine()
        .fill(seda)
        .polygon({{286, 0}, {275, -4}, {275, 4}})
        .polygon({{0, -286}, {-4, -275}, {4, -275}})
        .endFill();
}

Item& Radian::popis(const char* name, const char* zapis, stage::Colour barva) {
    Item& item = add(name);
    const Drawing vzorec = stage::formula(zapis, 26, barva);
    const stage::Rect r = vzorec.bounds();
    item.art.add(vzorec, stage::at(-r.x - r.width / 2, -r.y - r.height / 2));
    kit::softGround(item, palette::paper);
    return item;
}

void Radian::postavPopisy() {
    for (Item* vKruhu : {&MCrad, &MCpi2, &MCpi, &MC3pi2, &MC2pi}) kit::softGround(*vKruhu, vypln);
    const char* rady[pocetRad] = {"1 [rad] ~= 57.30 °", "{pi}/{2} [rad] = 90 °", "pi [rad] = 180 °",
                                  "{3 pi}/{2} [rad] = 270 °", "2 pi [rad] = 360 °"};
    for (int i = 0; i < pocetRad; ++i) {
        Item& rada = *(MCradN[i] = &add("MCrad" + std::to_string(i + 1)));
        rada.moveTo(640, 96 + 58 * i);
        kit::card(rada.art, {0, 0, 290, 50});
        rada.art.add(stage::formula(rady[i], 21, palette::ink), stage::at(20, 13));
    }
    const stage::TextFormat velke{.size = 30, .colour = palette::accent, .bold = true},
        male{.size = 24, .colour = palette::ink};
    for (Item* uhly : {&MCuhly, &MCuhly2}) {
        uhly->moveTo(640, 400);
        kit::card(uhly->art, {0, 0, 290, 116});
    }
    const auto text = [](Item& kam, const char* name, const stage::TextFormat& format, double x,
                         double y) { kam.add<stage::Text>(name, "", format).moveTo(x, y); };
    text(MCuhly, "radText1", velke, 24, 16);
    text(MCuhly, "radText2", male, 24, 66);
    text(MCuhly2, "radText1", velke, 96, 14);
    text(MCuhly2, "radText2", male, 24, 74);
    text(MCuhly2, "radText3", male, 130, 74);
    stage::TextFormat zlomek = velke;
    zlomek.size = 24;
    zlomek.align = stage::TextFormat::centre;
    text(MCzlomek, "radText1a", zlomek, 54, 4);
    text(MCzlomek, "radText1b", zlomek, 54, 36);
    MCzlomek.art.fill(palette::accent).rect(22, 34, 64, 2).endFill();
}

void Radian::nastaveni() {
    for (Item* vrstva : {&MCradius, &MCradius2, &MCradian, &MCkruznice, &MCukaz})
        vrstva->pen.clear();
    MCkruznice.pen.line(1, fialova);
    MCbod.moveTo(stred);
    for (Item* item : {&MCbod, &MCr, &MCr1, &MCr2, &MCrad, &MCpi, &MC2pi, &MC3pi2, &MCpi2, &MCuhly,
                       &MCuhly2, &MCukazovatko})
        item->visible = false;
    for (Item* rada : MCradN) rada->visible = false;
    delka = 0;
    kolikrat = 1;
    POZICE = 0;
}

void Radian::cara(Item& vrstva, stage::Colour barva, double sirka, Point od, Point po, bool znovu) {
    if (znovu) vrstva.pen.clear();
    vrstva.pen.line(sirka, barva).moveTo(od.x, od.y).lineTo(po.x, po.y);
}

// A shaded sector from 0 to an angle.
void Radian::vysec(double uhel) {
    constexpr double r = polomer * 2 / 5;
    MCradian.pen.clear();
    MCradian.pen.fill(vypln).moveTo(0, 0);
    for (double t = 0; t <= uhel; t += 0.001)
        MCradian.pen.lineTo(naKruznici(t, r).x, naKruznici(t, r).y);
    MCradian.pen.lineTo(0, 0).endFill();
}

void Radian::kresleni() {
    constexpr Point vpravo{polomer, 0};
    const auto zrychli = [this](int o,
                                auto krok) {  // more and more sub-steps, until one ends the turn
        kolikrat += o;
        for (int i = 0; i < kolikrat; ++i) {
            if (krok()) return true;
        }
        return false;
    };
    switch (POZICE) {
        case 0:  // the middle
            if (pauza(0.5)) {
                dalsi();
                MCbod.visible = true;
            }
            break;
        case 1:  // the radius grows
            delka = std::min(1.1 * delka + 1, polomer);
            MCbod.moveTo(stred + Point{delka, 0});
            cara(MCradius, modra, 2, {}, {delka, 0});
            if (delka == polomer) {
                MCkruznice.pen.moveTo(polomer, 0);
                dalsi();
            }
            break;
        case 2:
            if (pauza(1)) return dalsi();
            if (delka > 0.5 && delka < 0.6) {
                MCr.visible = MCr1.visible = true;
                MCr.moveTo(stred + Point{145, 16});
                MCr1.moveTo(MCr.place());
                cara(MCradius, modra, 2, {}, vpravo);
            }
            break;
        case 3: {  // and turns round once
            const bool hotovo = zrychli(20, [&] {
                delka += 0.1;
                const Point p = naKruznici(stage::radians(delka));
                MCkruznice.pen.lineTo(p.x, p.y);
                return delka >= 360;
            });
            const Point p = naKruznici(stage::radians(std::min(delka, 360.0)));
            MCbod.moveTo(stred + p);
            cara(MCradius, cerna, 1, {}, p);
            cara(MCradius, modra, 2, {}, vpravo, false);
            if (hotovo) {
                MCradius.pen.clear();
                cara(MCkruznice, modra, 2, {}, vpravo, false);
                dalsi();
            }
            break;
        }
        case 4:
            if (pauza(1)) dalsi(360);
            break;
        case 5: {  // a copy of it stands up at the circle's right
            const bool hotovo = zrychli(5, [&] { return (delka -= 0.1) <= 270; });
            const Point p = vpravo - naKruznici(stage::radians(delka));
            cara(MCradius, modra, 2, vpravo, hotovo ? Point{polomer, -polomer} : p);
            MCr1.moveTo(stred + (vpravo + p) * 0.5 + Point{10, 0});
            if (hotovo) dalsi();
            break;
        }
        case 6:
            if (pauza(1)) dalsi(3000);
            break;
        case 7: {  // and bends on to it
            delka = std::max(0.95 * delka, polomer);
            const auto oblouk = [this](double t) {
                return Point{polomer - delka + delka * std::cos(t), -delka * std::sin(t)};
            };
            MCradius.pen.clear();
            MCradius.pen.line(2, modra).moveTo(polomer, 0);
            for (double t = 0; t < polomer / delka; t += 0.001)
                MCradius.pen.lineTo(oblouk(t).x, oblouk(t).y);
            MCr1.moveTo(stred + oblouk(polomer / 2 / delka) + Point{10, 0});
            if (delka == polomer) dalsi();
            break;
        }
        case 8:
            if (pauza(1)) dalsi();
            break;
        case 9: {  // a second radius to the arc's end
            const bool hotovo = zrychli(20, [&] { return (delka += 0.1) >= 180 / pi; });
            const Point p = naKruznici(stage::radians(delka));
            MCbod.moveTo(stred + p);
            cara(MCradius2, modra, 2, {}, p);
            if (hotovo) {
                MCr2.visible = true;
                MCr2.moveTo(stred + naKruznici(1.05, 135) + Point{10, -5});
                dalsi();
            }
            break;
        }
        case 10:
            if (!pauza(1)) break;
            vysec(1);
            MCrad.visible = MCradN[0]->visible = true;
            MCrad.moveTo(stred + naKruznici(0.5, 54));
            dalsi();
            break;
        case 11:
            if (!pauza(1)) break;
            cara(MCradius, modra, 2, {}, naKruznici(1), false);
            dalsi(1);
            break;
        case 12:
            dalsiUhel(pi / 2, 0.01);
            break;
        case 13:
            if (pauza(1)) dalsi(pi / 2);
            break;
        case 14:
            dalsiUhel(pi, 0.02);
            break;
        case 15:
            if (pauza(1)) dalsi(pi);
            break;
        case 16:
            dalsiUhel(3 * pi / 2, 0.04);
            break;
        case 17:
            if (pauza(1)) dalsi(3 * pi / 2);
            break;
        case 18:
            dalsiUhel(2 * pi, 0.08);
            break;
        case 19:
            if (pauza(1)) dalsi();
            break;
        case 20:  // now the pointer can be turned
            MCradian.pen.clear();
            MCradius.pen.clear();
            MC2pi.visible = false;
            MCukazovatko.visible = true;
            cara(MCukaz, cervena, 2, {}, MCukazovatko.place() - stred);
            ++POZICE;
            kreslit = false;
            break;
        default:
            kreslit = false;
    }
}

void Radian::dalsiUhel(double cil, double krok) {
    delka = std::min(delka + krok, cil);
    const Point p = naKruznici(delka);
    MCbod.moveTo(stred + p);
    cara(MCradius2, cerna, 1, {}, p);
    MCuhly.visible = true;
    MCuhly.get<stage::Text>("radText1").setText(kit::fixed(2, delka) + " rad");
    MCuhly.get<stage::Text>("radText2").setText(kit::fixed(2, stage::degrees(delka)) + "˚");
    if (delka == cil) ukazKonecUhlu(cil);
}

void Radian::ukazKonecUhlu(double cil) {
    vysec(cil);
    MCradius2.pen.clear();
    cara(MCradius, modra, 2, {polomer, 0}, {});
    MCradius.pen.lineTo(0, -polomer);
    MCr1.visible = MCr2.visible = MCrad.visible = false;
    const struct {
        Item& popis;
        Point kde;
    } ctvrtky[] = {{MCpi2, {45, -50}}, {MCpi, {0, -50}}, {MC3pi2, {-45, -50}}, {MC2pi, {0, 0}}};
    const int i = int(stage::rounded(cil / (pi / 2))) - 1;
    for (int k = 0; k < 4; ++k) ctvrtky[k].popis.visible = k == i;
    ctvrtky[i].popis.moveTo(stred + ctvrtky[i].kde);
    MCradN[i + 1]->visible = true;
    dalsi();
}

void Radian::presun() {
    const Point p = MCukazovatko.place() - stred;
    cara(MCukaz, cervena, 2, {}, p);
    int a = int(stage::rounded(-stage::degrees(std::atan2(p.y, p.x))));
    if (a < 0) a += 360;
    const int g = std::gcd(180, a), citatel = a / g, jmenovatel = 180 / g;
    MCuhly.visible = false;
    MCuhly2.visible = true;
    MCzlomek.visible = a != 0 && jmenovatel != 1;
    const auto napis = [this](const char* pole, const std::string& text) {
        MCuhly2.get<stage::Text>(pole).setText(text);
    };
    if (a == 0) {  // from above it is no angle, from below a full one
        const bool nula = ukazatPred < 0;
        napis("radText1", nula ? "0 rad" : "2π rad");
        napis("radText2", nula ? "0˚" : "360˚");
        napis("radText3", nula ? "0 rad" : "6.28 rad");
    } else {
        napis("radText1", jmenovatel == 1 ? "π rad" : "rad");
        napis("radText2", std::to_string(a) + "˚");
        napis("radText3", kit::fixed(2, stage::radians(a)) + " rad");
        MCzlomek.get<stage::Text>("radText1a")
            .setText((citatel == 1 ? "" : std::to_string(citatel)) + "π");
        MCzlomek.get<stage::Text>("radText1b").setText(std::to_string(jmenovatel));
    }
    MCuhly2.child("radText1")->x = MCzlomek.visible ? 96 : 24;
    if (p.y != 0) ukazatPred = int(p.y);
}

}  // namespace

const stage::Registration here = stage::simulation<Radian>("mat_radian");

}  // namespace mat_radian
