// Two spring balances hooked to each other: whoever pulls, both show the same force.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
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
constexpr double minVzdalenost = 308, maxVzdalenost = 508;  // px between the balances' outer ends
constexpr double trubka = 134;                       // px from a balance's outer end to its rim
constexpr double nula = minVzdalenost / 2 - trubka;  // px from the middle to the scale's zero
constexpr double newton = 10;                        // px of the scale
constexpr double ukazovatkoX = 142;                  // px: the left handle at the start

// A tube from its ring at (0, 0) to the rim, at which the scale is read.
Drawing silomer() {
    Drawing art;
    const kit::Tone ocel = kit::tone(palette::steel);
    art.line(3, ocel.edge).circle(0, 0, 7).noLine();
    kit::plate(art, {7, -17, trubka - 7, 34}, 5, palette::brass);
    kit::plate(art, {trubka - 8, -19, 8, 38}, 2, palette::steel);
    return art;
}

// The rods of both balances, which come out of the tubes, hooked together in the middle.
void nakresliStupnici(Drawing& art) {
    const stage::TextFormat pismo{.size = 11, .colour = palette::ink, .bold = true};
    const kit::Tone ocel = kit::tone(palette::steel);
    for (const int strana : {-1, 1}) {
        const double konec = minVzdalenost / 2 - 8, delka = konec - nula + 8;
        kit::plate(art, {strana > 0 ? nula - 8 : -konec, -13, delka, 26}, 2, 0xFFF6DC);
        for (int n = 0; n <= 10; ++n) {
            const double x = strana * (nula + n * newton);
            art.line(1, palette::ink).moveTo(x, -12).lineTo(x, n % 2 ? -7 : -3).noLine();
            if (n % 2 || n == 10) continue;  // the rim would cut the last number in two
            const std::string cislo = std::to_string(n);
            const double sirka = stage::measure(cislo, pismo).width;
            art.add(stage::outlines(cislo, pismo), stage::at(x - sirka / 2, -2));
        }
        art.line(2.5, ocel.edge).ellipse(strana * 4.5, 0, 6.5, strana > 0 ? 6 : 4).noLine();
    }
}

// Until the hand is first taken, an arrow shows which way to pull.
void nakresliUkazovatko(Drawing& art, int snimek, int ven) {
    if (snimek == 1) kit::arrow(art, {ven * -10.0, 42}, {ven * 38.0, 42}, palette::force, 4);
}

class Newton3 : public stage::Module {
public:
    Newton3();

private:
    struct Strana {
        Item* silomer;
        Film* ukazovatko;
        Item* ruka;   // at the balance's ring, and turned with it
        Point posun;  // from the balance to its handle
        bool stisknuto = false;
    };
    Strana strana(int n);
    void posunSilomeru(Strana& tazena, Strana& druha);

    Item& MCsilomer = add("MCsilomer");
    Item& MCstupnice = MCsilomer.add("MCstupnice");
    std::array<Strana, 2> strany{strana(1), strana(2)};
    const int maxSilomeru =
        stage::cut(200 + minVzdalenost);  // px: the length at which one tows the other
};

Newton3::Strana Newton3::strana(int n) {
    const int ven = n == 1 ? -1 : 1;
    Item& balance = MCsilomer.add("MCsilomer" + std::to_string(n));
    balance.x = ven * minVzdalenost / 2;
    balance.art.add(silomer(), {double(-ven), 0, 0, 1, 0, 0});
    const stage::TextFormat pismo{.size = 16, .colour = palette::ink, .bold = true};
    const stage::TextSize jednotka = stage::measure("N", pismo);
    balance.art.add(stage::outlines("N", pismo),
                    stage::at(-ven * trubka / 2 - jednotka.width / 2, -jednotka.height / 2));
    const Point misto{n == 1 ? ukazovatkoX : scena.width - ukazovatkoX, scena.height / 2};
    const double kSilomeru = scena.width / 2 + balance.x - misto.x;
    Film& handle = add<Film>(
        "MCukazovatko" + std::to_string(n), 2,
        [ven](Drawing& art, int snimek) { nakresliUkazovatko(art, snimek, ven); }, false);
    handle.moveTo(misto);
    handle.handCursor = true;
    Item& ruka = handle.add("ruka");
    ruka.x = kSilomeru;
    Drawing sevrena;
    kit::hand(sevrena, 60);
    ruka.art.add(sevrena, {double(ven), 0, 0, 1, 0, 0});
    return {&balance, &handle, &ruka, {misto.x - balance.x, misto.y - balance.y}};
}

Newton3::Newton3() : Module(scena) {
    kit::room(*this);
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
    kit::addLogoButton(*this);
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
}

}  // namespace

const stage::Registration here = stage::simulation<Newton3>("mech_newton3");

}  // namespace mech_newton3
