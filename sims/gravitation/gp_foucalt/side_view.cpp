#include "sims/gravitation/gp_foucalt/side_view.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"

namespace gp_foucalt {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double POMER = 2;  // how many times as large as the pendulum on the globe
constexpr double length = POMER * delkaKyvadla,
                 amplituda = POMER * polomerDial;  // px: of the pendulum, of its swing
constexpr double viewScale = 1.28;                 // of the whole side view on the scene
constexpr double startKyvadlo = 336;  // px: the dial's height on the scene, seen from the side
constexpr double atEnd = 0.05;        // px from the end of a swing that count as there
constexpr double thickness = 5;       // px: of the dial

enum { fromEdge = 1, fromAbove };              // the dial's two pictures
constexpr stage::Colour underside = 0x5E6C7A;  // the dial's rim and its lower face

void drawDial(Drawing& art, int frame) {
    art.fill(0xB7C1CB).circle(0, 0, amplituda).endFill();
    if (frame == fromEdge) return;
    art.line(1, 0x8996A3);
    for (int degree = 0; degree < 360; degree += 10) {
        const double c = std::cos(stage::radians(degree)), s = std::sin(stage::radians(degree));
        const double from = degree % 90 == 0 ? 0 : amplituda * (degree % 30 == 0 ? 0.9 : 0.95);
        art.moveTo(from * c, from * s);
        art.lineTo(amplituda * c, amplituda * s);
    }
    art.noLine();
}

}  // namespace

SideView::SideView(stage::Item& scene, double x, double earthY)
    : earthY(earthY),
      MCkyvadlo(scene.add("MCkyvadlo")),
      MCprekryt(MCkyvadlo.add("MCprekryt")),
      MCdial(MCkyvadlo.add<stage::Film>("MCdial", 2, drawDial, false)),
      MCpaprsekStopa(MCdial.add<kit::LastingTrail>("MCpaprsekStopa", 0xFF0000)),
      MCpaprsekRovinaPod(MCkyvadlo.add("MCpaprsekRovinaPod")),
      MCpaprsek(MCkyvadlo.add("MCpaprsek")),
      MCkoule(MCkyvadlo.add("MCkoule")),
      MCpaprsek2(MCkyvadlo.add("MCpaprsek2")),
      MCpaprsekRovinaNad(MCkyvadlo.add("MCpaprsekRovinaNad")),
      MChak(scene.add("MChak")),
      rods(MChak.add("rods")),
      beam(MChak.add("beam")) {
    for (stage::Item* part : {&MCkyvadlo, &MChak}) {
        part->x = x;
        part->setScale(viewScale);
    }
    MCdial.label(fromEdge, "fromEdge");
    MCdial.label(fromAbove, "fromAbove");
    MCprekryt.art.fill(underside).circle(0, 0, amplituda).endFill();
    kit::ball(MCkoule.art, 0, 0, POMER * polomerKoule, palette::brass);
    // A hook in a short beam that hangs from above.
    rods.art.line(2, 0x8B9AA8);
    for (const double x : {-15.0, 15.0}) rods.art.moveTo(x, -13).lineTo(x, -kit::beyond);
    rods.art.noLine();
    kit::plate(beam.art, {-22, -14, 44, 8}, 3, palette::steel);
    MChak.art.line(2, palette::steel).moveTo(0, -6);
    MChak.art.lineTo(0, -3).circle(0, 0, 3).noLine();
}

// Where a point `height` px above the floor is seen; x runs to the east, y to the south.
Point SideView::otocimeKolemX2(Point onFloor, double height) const {
    const kit::Point3 seen = kit::turnedX({onFloor.x, onFloor.y, height}, D);
    return {seen.x, seen.y};
}

void SideView::zmenaDial(const globalniFoucalt& state, double angle) {
    D = angle;
    const double sine = std::sin(stage::radians(D)), cosine = std::cos(stage::radians(D));
    const double aboveY = earthY + 50;  // px: the dial's height on the scene, seen from above
    MCpaprsek.y = MCpaprsek2.y = -length * sine;
    MCkyvadlo.y = startKyvadlo - (startKyvadlo - aboveY) * cosine;
    MChak.y = MCkyvadlo.y + viewScale * MCpaprsek.y;
    // From above the beam lies over the middle of the trace.
    beam.alpha = 0.25 + 0.75 * stage::share(D, 0, 40);
    rods.alpha = stage::share(D, 20, 50);
    kyvame(state);
    // The dial's lower face, and the rim between it and the upper one.
    MCprekryt.y = thickness * sine;
    MCkyvadlo.pen.clear();
    MCkyvadlo.pen.fill(underside).rect(-amplituda, 0, 2 * amplituda, MCprekryt.y).endFill();
    MCdial.goTo(D == 90 ? fromEdge : fromAbove);
    MCdial.scaleY = MCprekryt.scaleY = D == 90 ? 1 / (2 * amplituda) : cosine;
}

void SideView::startTrail() { MCpaprsekStopa.start({KYVANI ? amplituda : 0, 0}); }

void SideView::kyvame(const globalniFoucalt& state) {
    const double s = amplituda * state.displacement(), S = state.STOCENI;
    // How far down the pendulum hangs, as a part of its length.
    const double q = std::sqrt(1 - (s / length) * (s / length));
    drawPlane(S);

    const Point p = KYVANI ? moveStylus(s, S) : stage::polar(-s, S);
    MCpaprsekStopa.lineTo(p);

    // A point of the pendulum, from where it hangs.
    const auto onPendulum = [&](double share) {
        return otocimeKolemX2(p * share, -length * share * q);
    };
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(2, 0xFFFFFF).polyline({{0, 0}, onPendulum(threadEnd)});
    MCkoule.moveTo(onPendulum(bobMiddle) + Point{0, MCpaprsek.y});
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(2, 0xFF0000).polyline({onPendulum(tipStart), onPendulum(1)});
}

// While it draws a star, the stylus moves along the plane's present direction, by as much as the
// pendulum has swung; at the ends of a swing it stands at the plane's ends.
Point SideView::moveStylus(double s, double S) {
    const Point direction = stage::polar(1, S);
    if (amplituda - s <= atEnd) {
        stopa = direction * -amplituda;
    } else if (amplituda + s <= atEnd) {
        stopa = direction * amplituda;
    } else {
        stopa = stopa + direction * (vychylkaPred - s);
    }
    vychylkaPred = s;
    return stopa;
}

void SideView::drawPlane(double S) {
    const Point end = stage::polar(amplituda, S);
    const auto drawEdge = [this](stage::Item& layer, Point a, double heightA, Point b,
                                 double heightB) {
        layer.pen.moveTo(otocimeKolemX2(a, heightA)).lineTo(otocimeKolemX2(b, heightB));
    };
    for (stage::Item* layer : {&MCpaprsekRovinaPod, &MCpaprsekRovinaNad}) {
        layer->pen.clear();
        layer->pen.line(1, 0xFFFFFF);
    }
    MCpaprsekRovinaPod.pen.noLine().fill(0xFFFFFF, 0.1);
    MCpaprsekRovinaPod.pen.polygon({otocimeKolemX2(end, length), otocimeKolemX2(end * -1, length),
                                    otocimeKolemX2(end * -1, 0), otocimeKolemX2(end, 0)});
    // At the equator the trace runs below the lower edge and shines through.
    MCpaprsekRovinaPod.pen.endFill().line(1, 0xFFFFFF, 0.5);
    drawEdge(MCpaprsekRovinaNad, end, length, end * -1, length);
    drawEdge(MCpaprsekRovinaPod, end, 0, end * -1, 0);
    // The upright edge that is nearer to the viewer lies above the thread and the bob.
    const Point nearer = S < stage::pi ? end : end * -1;
    drawEdge(MCpaprsekRovinaNad, nearer, length, nearer, 0);
    drawEdge(MCpaprsekRovinaPod, nearer * -1, length, nearer * -1, 0);
}

}  // namespace gp_foucalt
