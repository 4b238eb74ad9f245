#include "sims/waves/common/doll.h"

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour jacket = 0xF08A24, trousers = 0x2F6DB5, bare = 0xE3B57C;

void rod(Drawing& art, Point from, Point to, double width, stage::Colour colour) {
    art.line(width + 1.5, stage::mix(colour, palette::ink, 0.55));
    art.moveTo(from).lineTo(to);
    art.line(width, colour).moveTo(from).lineTo(to);
    art.line(width / 3, stage::mix(colour, 0xFFFFFF, 0.4));
    const Point lit{-width / 5, -width / 5};
    art.moveTo(from.x + lit.x, from.y + lit.y).lineTo(to.x + lit.x, to.y + lit.y).noLine();
}

void limb(Drawing& art, Point root, const DollPose::Limb& limb, double width, stage::Colour colour,
          stage::Colour end) {
    rod(art, root, limb.bend, width, colour);
    rod(art, limb.bend, limb.end, width * 0.85, colour);
    ball(art, limb.bend.x, limb.bend.y, width * 0.6, bare);
    ball(art, limb.end.x, limb.end.y, width * 0.62, end);
}

}  // namespace

void doll(Drawing& art, const DollPose& p) {
    const Point shoulder{p.neck.x, p.neck.y + 6};
    limb(art, shoulder, p.farArm, 6, stage::mix(jacket, palette::ink, 0.15), bare);
    limb(art, p.hips, p.farLeg, 8, stage::mix(trousers, palette::ink, 0.2), 0x3B4754);
    limb(art, p.hips, p.nearLeg, 8, trousers, 0x3B4754);

    // The flare points to where the smoke is left.
    const Point holder = p.inHand ? p.nearArm.end : p.nearLeg.end;
    rod(art, holder, p.flare + (holder - p.flare) * 0.25, 3.5, palette::halt);

    rod(art, shoulder, p.hips, 17, jacket);
    rod(art, p.hips, {p.hips.x, p.hips.y + 0.1}, 15, trousers);
    rod(art, p.head, p.neck, 5, bare);
    ball(art, p.head.x, p.head.y, 10, bare);
    art.line(thin, 0x7A1B1B).fill(palette::halt);
    art.path("M-11.5 1 A11.5 11.5 0 0 1 11.5 1 Z", p.head.x, p.head.y).endFill().noLine();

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

    limb(art, shoulder, p.nearArm, 6, jacket, bare);
}

}  // namespace kit
