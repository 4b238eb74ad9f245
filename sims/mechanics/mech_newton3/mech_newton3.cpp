// Two spring balances hooked to each other: whoever pulls, both show the same force.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/spring.h"
#include "common/store.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_newton3 {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Rect rect{20, 20, 600, 360};               // where a handle can be dragged
constexpr double minVzdalenost = 308, maxVzdalenost = 508;  // px between the balances' origins
constexpr double ukazovatkoX = 142;                         // px: the left handle at the start

// Each balance is a glass tube, which its hand draws off a scale that hangs on the other one's. A
// red mark on the glass reads the force, and a spring between the tube's end and the scale holds
// it. Px, from the middle between the balances outwards, with both tubes pushed in:
constexpr double pocatek = minVzdalenost / 2;  // a balance's origin
constexpr double usti = 16;                    // the tube's open end
constexpr double nula = 29;                    // the scale's zero, and the mark
constexpr double newton = 10;                  // from mark to mark
constexpr double konecStupnice = 138;          // where the spring is fastened
constexpr double vicko = 151, konec = 170;     // the tube's cap
constexpr double ruka = 190;                   // the fist, around the ring
constexpr double tloustka = 88;                // of the tube
constexpr double paze = 700;                   // from the fist to beyond the picture

// We look down on a table: boards all over the ground.
void nakresliStul(Drawing& art) {
    constexpr double prkno = 80;
    const stage::Colour drevo = stage::mix(palette::wood, 0xFFFFFF, 0.3);
    const stage::Colour spara = stage::mix(palette::wood, palette::ink, 0.4);
    art.fill(drevo).rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    for (int i = -10; i < 15; ++i) {
        const double y = prkno * i;
        art.fill(i % 2 ? 0xFFFFFF : palette::wood, 0.12);
        art.rect(-kit::beyond, y, 2 * kit::beyond, prkno).endFill();
        art.line(kit::thin, palette::wood, 0.55);  // the grain
        for (int k = -4; k < 6; ++k) {
            const double x = 320 * k + 130 * (i * 7 % 5), vlna = i % 2 ? 5 : -5;
            art.moveTo(x, y + 22).curveTo(x + 110, y + 22 + vlna, x + 230, y + 20);
            art.moveTo(x + 90, y + 57).curveTo(x + 170, y + 57 - vlna, x + 270, y + 60);
        }
        art.line(kit::thin, spara).moveTo(-kit::beyond, y).lineTo(kit::beyond, y);
        art.line(kit::thin, 0xFFFFFF, 0.5).moveTo(-kit::beyond, y + 1).lineTo(kit::beyond, y + 1);
    }
    art.noLine();
}

// The right balance; its origin lies at (0, 0), its hook at the left.
Drawing silomer() {
    constexpr double pul = tloustka / 2;
    const kit::Tone ocel = kit::tone(palette::steel), sklo = kit::tone(palette::glass);
    Drawing art;
    art.line(3, ocel.edge).circle(konec + 7 - pocatek, 0, 8).noLine();
    const stage::Rect okno{usti - pocatek, -pul + 2, vicko - usti, tloustka - 4};
    art.line(kit::edge, sklo.edge).fill(palette::glass, 0.12);
    art.rect(okno.x, okno.y, okno.width, okno.height).endFill().noLine();
    art.fill(0xFFFFFF, 0.8).rect(okno.x + 8, okno.y + 2.5, okno.width - 12, 2.5).endFill();
    kit::plate(art, {usti - pocatek, -pul, 6, tloustka}, 2, palette::steel);
    kit::plate(art, {vicko - pocatek, -pul, konec - vicko, tloustka}, 4, palette::steel);
    // The mark points at the scale's lines and leaves its numbers free.
    const double x = nula - pocatek;
    art.fill(palette::force).polygon({{x - 6, -pul}, {x + 6, -pul}, {x + 1, -20}, {x - 1, -20}});
    art.endFill();
    return art;
}

// The scales of both balances, hooked together in the middle.
void nakresliStupnici(Drawing& art) {
    constexpr double vyska = 60, odkud = usti - 3;
    const stage::TextFormat pismo{.size = 16, .colour = palette::ink, .bold = true};
    const kit::Tone ocel = kit::tone(palette::steel);
    for (const int strana : {-1, 1}) {
        const double delka = konecStupnice - odkud;
        kit::plate(art, {strana > 0 ? odkud : -konecStupnice, -vyska / 2, delka, vyska}, 2,
                   0xFFF6DC);
        for (int n = 0; n <= 10; ++n) {
            const double x = strana * (nula + n * newton);
            art.line(1, palette::ink).moveTo(x, -29).lineTo(x, n % 2 ? -19 : -11).noLine();
            if (n % 2) continue;
            const std::string cislo = std::to_string(n);
            const double sirka = stage::measure(cislo, pismo).width;
            art.add(stage::outlines(cislo, pismo),
                    stage::at(x - sirka / 2 - (n == 10 ? 1.5 * strana : 0), -2));
        }
    }
    // Two rings; the left one's upper half lies over the right one, its lower half under it.
    const auto krouzek = [&art, &ocel](double x, double od, double po) {
        for (const auto& [sirka, barva] : {std::pair{4.5, ocel.edge}, {2.5, ocel.shine}}) {
            art.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat});
            art.arc(x, 0, 8, od, po).noLine();
        }
    };
    krouzek(-5.5, 0, 360);
    krouzek(5.5, 0, 360);
    krouzek(-5.5, -90, 0);
}

// Under the scales: the shadow of it all, `stin` px away, the tubes' pale inside, and the sleeves,
// which come from beyond the picture. `delka` px lie between the balances' origins.
void nakresliPodklad(Drawing& art, double delka, Point stin) {
    const double posun = delka / 2 - pocatek, manzeta = ruka + posun + 85;
    const kit::Tone rukav = kit::tone(palette::accent);
    const struct {
        double od, po, tloustka;
    } casti[] = {{0, usti + posun, 58},  // the scale, as far as it is out
                 {usti + posun, konec + posun, tloustka},
                 {konec + posun, ruka + posun + paze, 52}};
    art.clear();
    for (const int strana : {-1, 1}) {
        for (const double okraj : {5.0, 2.0, -1.0}) {  // soft at its edge
            for (const auto& c : casti) {
                art.line({.width = c.tloustka + okraj,
                          .colour = palette::ink,
                          .alpha = 0.1,
                          .cap = stage::Cap::flat});
                art.moveTo(strana * c.od + stin.x, stin.y);
                art.lineTo(strana * c.po + stin.x, stin.y);
            }
        }
        art.line({.width = tloustka - 4, .colour = 0xE9F1F6, .cap = stage::Cap::flat});
        art.moveTo(strana * (usti + posun), 0).lineTo(strana * (vicko + posun), 0);
        art.line(kit::edge, rukav.edge).fill(rukav.lit);
        art.polygon({{strana * manzeta, -25},
                     {strana * (manzeta + paze), -44},
                     {strana * (manzeta + paze), 44},
                     {strana * manzeta, 25}});
        art.endFill();
    }
    art.noLine();
}

class Newton3 : public stage::Module {
public:
    Newton3();

private:
    struct Strana {
        Item* silomer;
        kit::Spring* pruzina;
        Film* ukazovatko;
        Item* ruka;   // turned with the balance, about its origin
        Point posun;  // from the balance to its handle
        bool stisknuto = false;
    };
    Strana strana(int n);
    void posunSilomeru(Strana& tazena, Strana& druha);
    void natahni(double delka);  // px between the balances

    Item& podklad = add("podklad");
    Item& MCsilomer = add("MCsilomer");
    Item& MCstupnice = MCsilomer.add("MCstupnice");
    std::array<Strana, 2> strany{strana(1), strana(2)};
    // px: the length at which one tows the other.
    const int maxSilomeru = stage::cut(200 + minVzdalenost);
};

Newton3::Strana Newton3::strana(int n) {
    const int ven = n == 1 ? -1 : 1;
    Item& balance = MCsilomer.add("MCsilomer" + std::to_string(n));
    balance.x = ven * pocatek;
    auto& pruzina = balance.add<kit::Spring>("pruzina", 44, 9, 2.5, kit::Spring::lies);
    pruzina.x = ven * (vicko - pocatek);
    pruzina.rotation = ven > 0 ? 180 : 0;
    Item& trubka = balance.add("trubka");
    trubka.art.add(silomer(), {double(ven), 0, 0, 1, 0, 0});
    const stage::TextFormat pismo{.size = 18, .colour = palette::ink, .bold = true};
    const stage::TextSize jednotka = stage::measure("N", pismo);
    trubka.art.add(
        stage::outlines("N", pismo),
        stage::at(ven * (vicko + 8 - pocatek) - jednotka.width / 2, -jednotka.height / 2));

    const Point misto{n == 1 ? ukazovatkoX : scena.width - ukazovatkoX, scena.height / 2};
    Film& handle = add<Film>("MCukazovatko" + std::to_string(n), 2, Film::Draw{}, false);
    handle.moveTo(misto);
    handle.handCursor = true;
    Item& drzi = handle.add("ruka");
    drzi.x = scena.width / 2 + balance.x - misto.x;
    Drawing sevrena;
    kit::hand(sevrena, 101);
    drzi.art.add(sevrena, {double(ven), 0, 0, 1, ven * (ruka - pocatek), 0});
    // Until the hand is first taken, an arrow shows which way to pull.
    Item& sipka = drzi.add("sipka");
    const double od = ruka - pocatek, vyska = -72;
    kit::arrow(sipka.art, {ven * od, vyska}, {ven * (od + 64), vyska}, palette::force, 6);
    handle.pose([&sipka](int snimek) { sipka.visible = snimek == 1; });
    return {&balance, &pruzina, &handle, &drzi, {misto.x - balance.x, misto.y - balance.y}};
}

Newton3::Newton3() : Module(scena) {
    nakresliStul(backdrop);
    MCsilomer.moveTo(scena.width / 2, scena.height / 2);
    nakresliStupnici(MCstupnice.art);
    for (int n : {0, 1}) {
        Strana &tato = strany[n], &druha = strany[1 - n];
        tato.ukazovatko->onPress = [&tato](auto&) {
            tato.ukazovatko->goTo(2);
            tato.ukazovatko->startDrag(rect, true);
            tato.stisknuto = true;
        };
        tato.ukazovatko->onMove = [this, &tato, &druha](auto&) {
            if (tato.stisknuto) posunSilomeru(tato, druha);
        };
        tato.ukazovatko->onRelease = [&tato](auto&) {
            tato.ukazovatko->stopDrag();
            tato.stisknuto = false;
        };
    }
    kit::addLogoButton(*this, {.inTheDark = true});
    natahni(minVzdalenost);
}

// The balance follows its handle: no closer than the shortest length, and beyond the longest one it
// tows the other balance along.
void Newton3::posunSilomeru(Strana& tazena, Strana& druha) {
    const Point p = tazena.ukazovatko->place() - tazena.posun, q = druha.silomer->place();
    const double d = std::hypot(q.x - p.x, q.y - p.y);
    if (d < minVzdalenost) {
        tazena.ukazovatko->moveTo(tazena.silomer->place() + tazena.posun);
        return;
    }
    tazena.silomer->moveTo(p);
    if (d > maxVzdalenost) {
        const double podil = maxSilomeru / d;
        druha.silomer->moveTo(p.x + (q.x - p.x) * podil, p.y + (q.y - p.y) * podil);
        druha.ukazovatko->moveTo(druha.silomer->place() + druha.posun);
    }
    const Point a = strany[0].silomer->place(), b = strany[1].silomer->place();
    MCstupnice.moveTo((a.x + b.x) / 2, (a.y + b.y) / 2);
    const double uhel = stage::degrees(std::atan2(b.y - a.y, b.x - a.x));
    for (Item* item :
         {strany[0].silomer, strany[1].silomer, strany[0].ruka, strany[1].ruka, &MCstupnice})
        item->rotation = uhel;
    natahni(distance(a, b));
}

// Both springs alike, and the shadow of it all.
void Newton3::natahni(double delka) {
    const double protazeni = (delka - minVzdalenost) / 2;
    for (const Strana& tato : strany) tato.pruzina->setWidth(vicko - konecStupnice + protazeni);
    podklad.moveTo(MCsilomer.place() + MCstupnice.place());
    podklad.rotation = MCstupnice.rotation;
    // The light stays where it is while they turn.
    constexpr Point stin{5, 7};
    nakresliPodklad(podklad.pen, delka, stage::turned(stin, -stage::radians(MCstupnice.rotation)));
}

}  // namespace

const stage::Registration here = stage::simulation<Newton3>("mech_newton3");

}  // namespace mech_newton3
