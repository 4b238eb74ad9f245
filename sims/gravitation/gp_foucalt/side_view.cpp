#include "sims/gravitation/gp_foucalt/side_view.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"

namespace gp_foucalt {

using kit::Point3;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double POMER = 2;  // to the pendulum on the globe
constexpr double delka = POMER * delkaKyvadla, amplituda = POMER * polomerDial;  // px
constexpr double zvetseni = 1.28;     // of the whole side view on the scene
constexpr double startKyvadlo = 336;  // px: the dial's height on the scene, seen from the side
constexpr double naKonci = 0.05;      // px from the end of a swing that count as there
constexpr double tloustka = 5;        // px: of the dial
constexpr int kmituStopy = 13;        // swings: in Europe the plane turns once in 7 to 10 of them

enum { rovne = 1, normalne };               // the dial's pictures: from its edge, and else
constexpr stage::Colour spodek = 0x5E6C7A;  // the dial's rim and its lower face

void kresliDial(Drawing& art, int snimek) {
    art.fill(0xB7C1CB).circle(0, 0, amplituda).endFill();
    if (snimek == rovne) return;
    art.line(1, 0x8996A3);
    for (int stupen = 0; stupen < 360; stupen += 10) {
        const double c = std::cos(stage::radians(stupen)), s = std::sin(stage::radians(stupen));
        const double od = stupen % 90 == 0 ? 0 : amplituda * (stupen % 30 == 0 ? 0.9 : 0.95);
        art.moveTo(od * c, od * s);
        art.lineTo(amplituda * c, amplituda * s);
    }
    art.noLine();
}

}  // namespace

SideView::SideView(stage::Item& scene, double x, double stredZeme)
    : stredZeme(stredZeme),
      MCkyvadlo(scene.add("MCkyvadlo")),
      MCprekryt(MCkyvadlo.add("MCprekryt")),
      MCdial(MCkyvadlo.add<stage::Film>("MCdial", 2, kresliDial, false)),
      MCpaprsekStopa(
          MCdial.add<kit::Trail>("MCpaprsekStopa", 1.0, 0xFF0000, kmituStopy * 4 * amplituda)),
      MCpaprsekRovinaPod(MCkyvadlo.add("MCpaprsekRovinaPod")),
      MCpaprsek(MCkyvadlo.add("MCpaprsek")),
      MCkoule(MCkyvadlo.add("MCkoule")),
      MCpaprsek2(MCkyvadlo.add("MCpaprsek2")),
      MCpaprsekRovinaNad(MCkyvadlo.add("MCpaprsekRovinaNad")),
      MChak(scene.add("MChak")),
      zaves(MChak.add("zaves")),
      tram(MChak.add("tram")) {
    for (stage::Item* dil : {&MCkyvadlo, &MChak}) {
        dil->x = x;
        dil->setScale(zvetseni);
    }
    MCdial.label(rovne, "rovne");
    MCdial.label(normalne, "normalne");
    MCprekryt.art.fill(spodek).circle(0, 0, amplituda).endFill();
    kit::ball(MCkoule.art, 0, 0, POMER * polomerKoule, palette::brass);
    // A hook in a short beam that hangs from above.
    zaves.art.line(2, 0x8B9AA8);
    for (const double x : {-15.0, 15.0}) zaves.art.moveTo(x, -13).lineTo(x, -kit::beyond);
    zaves.art.noLine();
    kit::plate(tram.art, {-22, -14, 44, 8}, 3, palette::steel);
    MChak.art.line(2, palette::steel).moveTo(0, -6);
    MChak.art.lineTo(0, -3).circle(0, 0, 3).noLine();
}

// A point above the floor, x to the east, y to the south, as it is seen.
Point3 SideView::otocimeKolemX2(Point podlaha, double vyska) const {
    return kit::turnedX({podlaha.x, podlaha.y, vyska}, D);
}

void SideView::zmenaDial(globalniFoucalt& stav, double uhel) {
    D = uhel;
    const double sinus = std::sin(stage::radians(D)), cosinus = std::cos(stage::radians(D));
    MCpaprsek.y = MCpaprsek2.y = -delka * sinus;
    MCkyvadlo.y = startKyvadlo - (startKyvadlo - stredZeme - 50) * cosinus;
    MChak.y = MCkyvadlo.y + zvetseni * MCpaprsek.y;
    // From above the beam lies over the middle of the trace.
    tram.alpha = 0.25 + 0.75 * stage::share(D, 0, 40);
    zaves.alpha = stage::share(D, 20, 50);
    kyvame(stav);
    // The disc's lower face, and its rim between the two.
    MCprekryt.y = tloustka * sinus;
    MCkyvadlo.pen.clear();
    MCkyvadlo.pen.fill(spodek).rect(-amplituda, 0, 2 * amplituda, MCprekryt.y).endFill();
    MCdial.goTo(D == 90 ? rovne : normalne);
    MCdial.scaleY = MCprekryt.scaleY = D == 90 ? 1 / (2 * amplituda) : cosinus;
}

void SideView::novaStopa() { MCpaprsekStopa.start({KYVANI ? amplituda : 0, 0}); }

void SideView::kyvame(globalniFoucalt& stav) {
    const double s = amplituda * stav.vychylka();
    const double q = std::sqrt(1 - (s / delka) * (s / delka));  // of its length, how far down it is
    double& S = stav.STOCENI;
    if (S < 0) S += 2 * stage::pi;
    S = std::fmod(S, 2 * stage::pi);
    nakresliRovinu(S);

    const Point p = KYVANI ? posunStopy(s, S) : stage::polar(-s, S);
    MCpaprsekStopa.lineTo(p);

    // A point of the pendulum, from where it hangs.
    const auto naKyvadle = [&](double dil) {
        const Point3 b = otocimeKolemX2(p * dil, -delka * dil * q);
        return Point{b.x, b.y};
    };
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(2, 0xFFFFFF).polyline({{0, 0}, naKyvadle(konecSnury)});
    MCkoule.moveTo(naKyvadle(stredKoule) + Point{0, MCpaprsek.y});
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(2, 0xFF0000).polyline({naKyvadle(zacatekHrotu), naKyvadle(1)});
}

// A star's stylus goes on by what the swing has changed along the plane as it stands now; at the
// ends of a swing it stands at the plane's ends.
Point SideView::posunStopy(double s, double S) {
    const Point smer = stage::polar(1, S);
    if (amplituda - s <= naKonci) {
        stopa = smer * -amplituda;
    } else if (amplituda + s <= naKonci) {
        stopa = smer * amplituda;
    } else {
        stopa = stopa + smer * (vychylkaPred - s);
    }
    vychylkaPred = s;
    return stopa;
}

void SideView::nakresliRovinu(double S) {
    const Point konec = stage::polar(amplituda, S);
    const auto hrana = [this](stage::Item& vrstva, Point a, double vyskaA, Point b, double vyskaB) {
        const Point3 od = otocimeKolemX2(a, vyskaA), po = otocimeKolemX2(b, vyskaB);
        vrstva.pen.moveTo(od.x, od.y);
        vrstva.pen.lineTo(po.x, po.y);
    };
    for (stage::Item* vrstva : {&MCpaprsekRovinaPod, &MCpaprsekRovinaNad}) {
        vrstva->pen.clear();
        vrstva->pen.line(1, 0xFFFFFF);
    }
    const auto roh = [this](Point p, double vyska) {
        const Point3 b = otocimeKolemX2(p, vyska);
        return Point{b.x, b.y};
    };
    MCpaprsekRovinaPod.pen.noLine().fill(0xFFFFFF, 0.1);
    MCpaprsekRovinaPod.pen.polygon(
        {roh(konec, delka), roh(konec * -1, delka), roh(konec * -1, 0), roh(konec, 0)});
    MCpaprsekRovinaPod.pen.endFill().line(1, 0xFFFFFF);
    hrana(MCpaprsekRovinaNad, konec, delka, konec * -1, delka);
    hrana(MCpaprsekRovinaPod, konec, 0, konec * -1, 0);
    // The upright edge that is nearer to the viewer lies above the thread and the bob.
    const Point blizsi = S < stage::pi ? konec : konec * -1;
    hrana(MCpaprsekRovinaNad, blizsi, delka, blizsi, 0);
    hrana(MCpaprsekRovinaPod, blizsi * -1, delka, blizsi * -1, 0);
}

}  // namespace gp_foucalt
