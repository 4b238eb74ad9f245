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

constexpr Colour bunda = 0xF28C28, kalhoty = 0x34568B, bota = 0xD64541, lyze = 0xB3261E;

struct Miry {  // px from joint to joint
    double kotnik, holen, stehno, trup, paze, tloustka;
};
constexpr Miry blizsi{16, 46, 52, 56, 34, 20}, vzdalenejsi{16, 41, 45, 44, 30, 17};

// A limb with round ends, so that the joints stay closed however they turn.
void koncetina(Drawing& art, Point od, Point po, double tloustka, Colour barva) {
    const kit::Tone t = kit::tone(barva);
    art.line(tloustka + 2, t.edge).moveTo(od).lineTo(po);
    art.line(tloustka, t.lit).moveTo(od).lineTo(po).noLine();
}

void nakresliLyzi(Drawing& art) {
    art.line(5, kit::tone(lyze).edge).moveTo(-70, -3).lineTo(64, -3).noLine();
    art.line(3.5, lyze).moveTo(-70, -3).lineTo(64, -3);
    art.moveTo(-70, -3).curveTo(-84, -3, -90, -13).noLine();
}

void nakresliHlavu(Drawing& art) {
    Drawing hlava;
    kit::head(hlava, {0, 0}, 40, kit::Faces::right);
    art.add(hlava, {-1, 0, 0, 1, 0, 0});
    art.line(kit::edge, 0x7E8A96).fill(0xF4F6F8);
    art.path("M-14 -24Q-14 -43 2 -43Q17 -42 16 -22L10 -20Q8 -28 -14 -24Z").endFill().noLine();
    art.line(kit::edge, palette::ink).fill(palette::accent, 0.8);
    art.roundRect(-17, -27, 14, 8, 3).endFill().noLine();
}

}  // namespace

Lyzar::Lyzar() : druha(postav(2)), prvni(postav(1)) { setScale(1.6); }

Lyzar::Strana Lyzar::postav(int cislo) {
    const Miry& m = cislo == 1 ? blizsi : vzdalenejsi;
    const auto odstin = [cislo](Colour c) {
        return cislo == 1 ? c : stage::mix(c, palette::ink, 0.25);
    };
    const std::string n = std::to_string(cislo);

    Item& MClyzak = add("MClyzak" + n);
    MClyzak.x = cislo == 1 ? 0 : -6;
    nakresliLyzi(MClyzak.art);
    koncetina(MClyzak.art, {-14, -10}, {6, -10}, 9, odstin(bota));
    Item& MClyzakvrch = MClyzak.add("MClyzakvrch");
    MClyzakvrch.y = -m.kotnik;
    koncetina(MClyzakvrch.art, {0, 2}, {0, -12}, 15, odstin(bota));

    Item& MCvse = add("MCvse" + n);
    MCvse.moveTo(MClyzak.x, -m.kotnik);
    Item& MCvrch = MCvse.add("MCvrch");
    MCvrch.y = -m.holen;
    Item& MCtelo = MCvrch.add("MCtelo");
    MCtelo.y = -m.stehno;

    // Limbs first, so that the jacket lies over the hip.
    koncetina(MCvse.art, {0, -6}, {0, -m.holen}, m.tloustka - 4, odstin(kalhoty));
    koncetina(MCvrch.art, {0, 0}, {0, -m.stehno}, m.tloustka, odstin(kalhoty));
    Item* MChlava = nullptr;
    if (cislo == 1) {
        MChlava = &MCtelo.add("MChlava");
        MChlava->y = -m.trup - 4;
        nakresliHlavu(MChlava->art);
    }
    koncetina(MCtelo.art, {0, 0}, {0, -m.trup + 6}, m.tloustka + 10, odstin(bunda));
    Item& MCpaze = MCtelo.add("MCpaze");
    MCpaze.y = -m.trup + 8;
    Item& MCloket = MCpaze.add("MCloket");
    MCloket.y = m.paze;
    koncetina(MCpaze.art, {0, 0}, {0, m.paze}, 12, odstin(stage::mix(bunda, palette::ink, 0.12)));
    // The forearm holds the pole, which points back beside him.
    Item& hulka = MCloket.add("hulka");
    hulka.y = m.paze - 4;
    hulka.art.line(2.5, 0x5B6875).moveTo(0, 0).lineTo(74, 12).noLine();
    koncetina(MCloket.art, {0, 0}, {0, m.paze - 8}, 11,
              odstin(stage::mix(bunda, palette::ink, 0.12)));
    koncetina(MCloket.art, {0, m.paze - 5}, {0, m.paze - 4}, 12, palette::ink);
    return {MClyzak, MClyzakvrch, MCvse, MCvrch, MCtelo, MChlava, MCpaze, MCloket, hulka};
}

void Lyzar::otoc(double d) {
    const struct {
        const Strana& strana;
        double lyzakvrch, vse, vrch, telo, paze, loket;  // degrees when tucked
    } klouby[] = {{prvni, -20, -40, 120, -160, 130, 40}, {druha, -22, -44, 125, -165, 135, 45}};
    for (const auto& k : klouby) {
        k.strana.MClyzakvrch.rotation = k.lyzakvrch * d;
        k.strana.MCvse.rotation = k.vse * d;
        k.strana.MCvrch.rotation = k.vrch * d;
        k.strana.MCtelo.rotation = k.telo * d;
        k.strana.MCpaze.rotation = k.paze * d;
        k.strana.MCloket.rotation = k.loket * d;
        k.strana.hulka.rotation = -(k.vse + k.vrch + k.telo + k.paze + k.loket) * d;
    }
    prvni.MChlava->rotation = 30 * d;
}

void Lyzar::nastavVelikost(double r) {
    otoc(0);
    for (const Strana* s : {&prvni, &druha}) {
        s->MCvse.scaleX = 1 + r / 4;
        s->MCvse.scaleY = 1 + r / 6;
    }
}

void Lyzar::vykloub() {
    for (const Strana* s : {&prvni, &druha})
        s->MCvse.rotation = s->MCvrch.rotation = s->MCtelo.rotation = 0;
    prvni.MCloket.rotation = -15;
    druha.MCloket.rotation = 15;
}

void Lyzar::mavni() {
    prvni.MCpaze.rotation += 15;
    druha.MCpaze.rotation -= 15;
}

}  // namespace mech_rovina
