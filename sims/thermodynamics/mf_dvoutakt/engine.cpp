#include "sims/thermodynamics/mf_dvoutakt/engine.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"

namespace mf_dvoutakt {

using namespace kit::engine;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double svetlost = 16;  // px: half the pipes' width inside

// All that the gas reaches: from the cylinder's roof to the right over the exhaust's port, round
// the crankcase, past the intake and up the transfer channel.
constexpr const char* dutina =
    "M-54 -238 H54 V-162 H112 V-130 H54 V-64.3 A84 84 0 1 1 -83.9 -4 H-112 V-36 H-75.9"
    "A84 84 0 0 1 -72 -43.3 L-86 -58 V-136 Q-86 -152 -70 -152 H-54 Z";
// The metal around it: head with the channel's wall; crankcase; what parts cylinder and channel.
constexpr const char* kov[] = {
    "M54 -162 H104 V-174 H66 V-272 Q66 -290 48 -290 H-48 Q-66 -290 -66 -272 V-174 H-84"
    "Q-94 -174 -94 -164 V-46 H-108 V-36 H-75.9 A84 84 0 0 1 -72 -43.3 L-86 -58 V-136"
    "Q-86 -152 -70 -152 H-54 V-238 H54 Z",
    "M54 -130 H104 V-118 H94 V0 A94 94 0 0 1 -93.7 8 H-108 V-4 H-83.9 A84 84 0 1 0 54 -64.3 Z",
    "M-54 -66 V-130 Q-64 -130 -64 -120 V-74 Z"};

// A pipe seen from inside: its wall's outline, the wall, its inner edge, the gas.
void roura(Drawing& art, const char* osa) {
    const kit::Tone t = kit::tone(hlinik);
    const struct {
        double sirka;
        stage::Colour barva;
    } vrstvy[] = {{2 * svetlost + 12, t.edge},
                  {2 * svetlost + 9.5, t.lit},
                  {2 * svetlost + 1.5, t.edge},
                  {2 * svetlost, plyn}};
    for (const auto& v : vrstvy)
        art.line({.width = v.sirka, .colour = v.barva, .cap = stage::Cap::flat}).path(osa);
    art.noLine();
}

// Ribs that the passing air cools.
void kresliZebra(Drawing& art) {
    for (double y = -284; y < -176; y += 13) {
        const double pul = y < -280 ? 86 : 98;
        valec(art, hlinik, {-pul, y, 2 * pul, 6}, 3, lezici);
    }
}

}  // namespace

void kresliDutiny(Drawing& art) {
    art.fill(palette::ink, 0.12).ellipse(0, 98, 128, 6).endFill();  // its shadow on the ground
    odlitek(art, litina, "M-58 66 L-92 97 H92 L58 66 Z");           // its foot
    roura(art, "M100 -146 H206 Q236 -146 236 -116 V-50");
    roura(art, "M-100 -20 H-340");
    kresliZebra(art);
    art.fill(plyn).path(dutina).endFill();
}

void kresliBlok(Drawing& art) {
    for (const char* tvar : kov) odlitek(art, litina, tvar);
    for (const double y : {vyfukY - 34, vyfukY + 16})
        valec(art, litina, {101, y, 9, 18}, 2, lezici);
    for (const double y : {saniY - 34, saniY + 16}) valec(art, litina, {-113, y, 9, 18}, 2, lezici);
    umisti(art, kresliFiltr, {-360, saniY});
    umisti(art, kresliKarburator, {-286, saniY});
    valec(art, hlinik, {ohyb - 6, 30, 12, 24}, 2);
    valec(art, hlinik, {ohyb - 36, -70, 72, 104}, 24);  // the silencer and its outlet
    art.line(kit::thin, kit::tone(hlinik).edge, 0.6);
    for (const double y : {-44.0, 8.0}) art.moveTo(ohyb - 35, y).lineTo(ohyb + 35, y);
    art.noLine();
}

void kresliStin(Drawing& art) {
    const stage::Rect r{-vrtani, 0, 2 * vrtani, 26};
    art.fill(stage::Gradient{.stops = {{0, 0, 0.5}, {1, 0, 0}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

Klapka::Klapka() : Film(13, {}, false) {
    constexpr int otevreno = 7, zavreno = 13;  // frames
    constexpr double nejvic = 58;              // degrees
    label(2, "otevrit");
    label(otevreno + 1, "zavrit");
    rule(otevreno, [this] { stop(); });
    rule(zavreno, [this] { stop(); });

    Item& jazycek = add("jazycek");
    jazycek.art.line(3.2, kit::tone(ocel).edge).moveTo(0, 0).lineTo(0, 31);
    jazycek.art.line(1.8, ocel).moveTo(0, 0).lineTo(0, 31).noLine();
    kit::ball(jazycek.art, 0, 0, 3.5, palette::steel);
    pose([&jazycek](int frame) {
        const int dal = frame <= otevreno ? frame - 1 : zavreno - frame;
        jazycek.rotation = -nejvic * dal / (otevreno - 1);
    });
}

}  // namespace mf_dvoutakt
