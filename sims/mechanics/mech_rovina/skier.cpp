#include "sims/mechanics/mech_rovina/skier.h"

#include "common/art.h"
#include "common/person.h"

namespace mech_rovina {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Colour jacket = 0xF28C28, trousers = 0x34568B, boots = 0xD64541, skis = 0x4A5563;

struct Lengths {  // px from joint to joint
    double ankle, shin, thigh, trunk, arm, thickness;
};
constexpr Lengths nearLengths{16, 46, 52, 56, 34, 20}, farLengths{16, 41, 45, 44, 30, 17};

// A limb with round ends, so that the joints stay closed however they turn.
void drawLimb(Drawing& art, Point from, Point to, double thickness, Colour colour) {
    const kit::Tone t = kit::tone(colour);
    art.line(thickness + 2, t.edge).moveTo(from).lineTo(to);
    art.line(thickness, t.lit).moveTo(from).lineTo(to).noLine();
}

void drawSki(Drawing& art) {
    art.line(5, kit::tone(skis).edge).moveTo(-70, -3).lineTo(64, -3).noLine();
    art.line(3.5, skis).moveTo(-70, -3).lineTo(64, -3);
    art.moveTo(-70, -3).curveTo(-84, -3, -90, -13).noLine();
}

void drawHead(Drawing& art) {
    Drawing head;
    kit::head(head, {0, 0}, 40, kit::Faces::right);
    art.add(head, {-1, 0, 0, 1, 0, 0});
    art.line(kit::edge, 0x7E8A96).fill(0xF4F6F8);
    art.path("M-14 -24Q-14 -43 2 -43Q17 -42 16 -22L10 -20Q8 -28 -14 -24Z").endFill().noLine();
    art.line(kit::edge, palette::ink).fill(palette::accent, 0.8);
    art.roundRect(-17, -27, 14, 8, 3).endFill().noLine();
}

}  // namespace

Skier::Skier() : farSide(build(2)), nearSide(build(1)) { setScale(1.6); }

Skier::Side Skier::build(int side) {
    const Lengths& lengths = side == 1 ? nearLengths : farLengths;
    const auto shade = [side](Colour c) {
        return side == 1 ? c : stage::mix(c, palette::ink, 0.25);
    };
    const std::string suffix = std::to_string(side);

    Item& boot = add("MClyzak" + suffix);
    boot.x = side == 1 ? 0 : -6;
    drawSki(boot.art);
    drawLimb(boot.art, {-14, -10}, {6, -10}, 9, shade(boots));
    Item& MClyzakvrch = boot.add("MClyzakvrch");
    MClyzakvrch.y = -lengths.ankle;
    drawLimb(MClyzakvrch.art, {0, 2}, {0, -12}, 15, shade(boots));

    Item& body = add("MCvse" + suffix);
    body.moveTo(boot.x, -lengths.ankle);
    Item& MCvrch = body.add("MCvrch");
    MCvrch.y = -lengths.shin;
    Item& MCtelo = MCvrch.add("MCtelo");
    MCtelo.y = -lengths.thigh;

    // Limbs first, so that the jacket lies over the hip.
    drawLimb(body.art, {0, -6}, {0, -lengths.shin}, lengths.thickness - 4, shade(trousers));
    drawLimb(MCvrch.art, {0, 0}, {0, -lengths.thigh}, lengths.thickness, shade(trousers));
    Item* MChlava = nullptr;
    if (side == 1) {
        MChlava = &MCtelo.add("MChlava");
        MChlava->y = -lengths.trunk - 4;
        drawHead(MChlava->art);
    }
    drawLimb(MCtelo.art, {0, 0}, {0, -lengths.trunk + 6}, lengths.thickness + 10, shade(jacket));
    Item& MCpaze = MCtelo.add("MCpaze");
    MCpaze.y = -lengths.trunk + 8;
    Item& MCloket = MCpaze.add("MCloket");
    MCloket.y = lengths.arm;
    drawLimb(MCpaze.art, {0, 0}, {0, lengths.arm}, 12,
             shade(stage::mix(jacket, palette::ink, 0.12)));
    // The forearm holds the pole, which points back beside him.
    Item& pole = MCloket.add("pole");
    pole.y = lengths.arm - 4;
    pole.art.line(2.5, 0x5B6875).moveTo(0, 0).lineTo(74, 12).noLine();
    drawLimb(MCloket.art, {0, 0}, {0, lengths.arm - 8}, 11,
             shade(stage::mix(jacket, palette::ink, 0.12)));
    drawLimb(MCloket.art, {0, lengths.arm - 5}, {0, lengths.arm - 4}, 12, palette::ink);
    return {boot, MClyzakvrch, body, MCvrch, MCtelo, MChlava, MCpaze, MCloket, pole};
}

void Skier::otoc(double tuck) {
    const struct {
        const Side& side;
        double bootTop, ankle, knee, hip, shoulder, elbow;  // degrees when tucked
    } joints[] = {{nearSide, -20, -40, 120, -160, 130, 40},
                  {farSide, -22, -44, 125, -165, 135, 45}};
    for (const auto& joint : joints) {
        joint.side.MClyzakvrch.rotation = joint.bootTop * tuck;
        joint.side.body.rotation = joint.ankle * tuck;
        joint.side.MCvrch.rotation = joint.knee * tuck;
        joint.side.MCtelo.rotation = joint.hip * tuck;
        joint.side.MCpaze.rotation = joint.shoulder * tuck;
        joint.side.MCloket.rotation = joint.elbow * tuck;
        joint.side.pole.rotation =
            -(joint.ankle + joint.knee + joint.hip + joint.shoulder + joint.elbow) * tuck;
    }
    nearSide.MChlava->rotation = 30 * tuck;
}

void Skier::setBreadth(double breadth) {
    for (const Side* s : {&nearSide, &farSide}) {
        s->body.scaleX = 1 + breadth / 4;
        s->body.scaleY = 1 + breadth / 6;
    }
}

void Skier::straighten() {
    for (const Side* s : {&nearSide, &farSide})
        s->body.rotation = s->MCvrch.rotation = s->MCtelo.rotation = 0;
    nearSide.MCloket.rotation = -15;
    farSide.MCloket.rotation = 15;
}

void Skier::flail() {
    nearSide.MCpaze.rotation += 15;
    farSide.MCpaze.rotation -= 15;
}

}  // namespace mech_rovina
