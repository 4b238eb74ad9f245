#include "sims/waves/common/doll.h"

#include <vector>

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour jacket = 0xF08A24, trousers = 0x2F6DB5, skin = 0xF0C39A, shoes = 0x3B4754;

// Cloth over all of its points, without a seam between them.
void cloth(Drawing& art, std::vector<Point> points, double width, stage::Colour colour) {
    art.line(width + 1.75, stage::mix(colour, palette::ink, 0.55)).polyline(points);
    art.line(width, colour).polyline(points);
    for (Point& p : points) p = p + Point{-width / 5, -width / 8};  // where it is lit
    art.line(width / 4, stage::mix(colour, 0xFFFFFF, 0.3)).polyline(points).noLine();
}

void arm(Drawing& art, Point shoulder, const DollPose::Limb& limb, stage::Colour sleeve) {
    ball(art, limb.end.x, limb.end.y, 3.6, skin);
    cloth(art, {shoulder, limb.bend, limb.bend + (limb.end - limb.bend) * 0.72}, 6, sleeve);
}

// Its shoe points forwards: to the right, where the leg hangs straight down.
void leg(Drawing& art, Point hips, const DollPose::Limb& limb, stage::Colour colour) {
    const Point down = (limb.end - limb.bend) * (1 / distance(limb.bend, limb.end));
    const Point forwards{down.y, -down.x};
    cloth(art, {limb.end - forwards, limb.end + forwards * 6}, 5.5, shoes);
    cloth(art, {hips, limb.bend, limb.end - down * 4}, 8, colour);
}

}  // namespace

void doll(Drawing& art, const DollPose& p) {
    const Point shoulder{p.neck.x, p.neck.y + 6};
    arm(art, shoulder, p.farArm, stage::mix(jacket, palette::ink, 0.15));
    leg(art, p.hips, p.farLeg, stage::mix(trousers, palette::ink, 0.2));
    leg(art, p.hips, p.nearLeg, trousers);

    // The flare points to where the smoke is left.
    const Point holder = p.inHand ? p.nearArm.end : p.nearLeg.end;
    cloth(art, {holder, p.flare + (holder - p.flare) * 0.25}, 3.5, palette::halt);

    const Point waist = shoulder + (p.hips - shoulder) * 0.86;
    cloth(art, {waist, p.hips}, 11, trousers);
    cloth(art, {shoulder, waist}, 15, jacket);

    // The harness: from the ring to both shoulders, around the chest and the hips.
    const stage::Colour strap = 0x2A333D;
    art.line(2, strap).moveTo(0, 4).lineTo(shoulder.x - 9, shoulder.y);
    art.moveTo(0, 4).lineTo(shoulder.x + 9, shoulder.y);
    const Point across = (p.hips - shoulder) * 0.45;
    art.moveTo(shoulder.x + across.x - 8, shoulder.y + across.y);
    art.lineTo(shoulder.x + across.x + 8, shoulder.y + across.y);
    art.moveTo(shoulder.x - 8, shoulder.y).lineTo(p.hips.x + 7, p.hips.y - 2);
    art.moveTo(shoulder.x + 8, shoulder.y).lineTo(p.hips.x - 7, p.hips.y - 2);
    art.line(2, palette::softInk).circle(0, 3, 3).noLine();

    cloth(art, {p.head, p.neck}, 4.5, skin);
    ball(art, p.head.x, p.head.y, 9, skin);
    art.fill(palette::ink).circle(p.head.x + 2, p.head.y + 2.2, 1).endFill();
    art.fill(palette::ink).circle(p.head.x + 6, p.head.y + 2.2, 1).endFill();
    art.line(thin, palette::ink).arc(p.head.x + 4, p.head.y + 3.5, 2.6, 30, 150).noLine();
    art.line(thin, 0x7A1B1B).fill(palette::halt);
    art.path("M-10.5 0 A10.5 10.5 0 0 1 10.5 0 Z", p.head.x, p.head.y).endFill().noLine();
    arm(art, shoulder, p.nearArm, jacket);
}

}  // namespace kit
