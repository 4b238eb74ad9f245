#include "sims/mechanics/mech_kolo/rider.h"

#include "common/art.h"

namespace mech_kolo::rider {

using kit::tone;
using kit::Tone;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

constexpr double outline = 2.2;  // px

struct Look {
    Colour skin, hair, jersey, stripe, trousers, helmet, shoe;
    bool isGirl;  // a ponytail, and trousers down to the ankles
};
constexpr Look looks[] = {
    {0xF4CBA8, 0x8A4B2A, 0x2A9D8F, 0xFFD166, 0x3B4A6B, 0xF4F6F8, 0xF1F4F7, true},
    {0xEBBB92, 0x3E2B20, 0xD9483F, 0xFFFFFF, 0x2C3A4F, 0x2A72B8, 0xF4F6F8, false}};

// Shapes have no outlines of their own, so that one goes on into the next without a seam; lines are
// drawn where the figure ends.
void fillArea(Drawing& art, Colour colour, const char* path) {
    art.fill(colour).path(path).endFill();
}
void drawShade(Drawing& art, Colour material, const char* path) {
    art.fill(tone(material).shaded, 0.8).path(path).endFill();
}
void drawLine(Drawing& art, Colour material, const char* path, double width = outline) {
    art.line(width, tone(material).edge).path(path).noLine();
}

// Something hard that shines: lit at the height `top`, shaded at `bottom`.
void drawShiny(Drawing& art, Colour material, double top, double bottom, const char* path) {
    const Tone t = tone(material);
    art.line(outline, t.edge)
        .fill(Gradient{.stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}},
                       .box = {0, top, 1, bottom - top},
                       .turn = 90});
    art.path(path).endFill().noLine();
}

// The head around (0, 0), looking right.
Drawing head(const Look& who) {
    Drawing h;
    if (who.isGirl) {
        const char* ponytail =
            "M-58 0 Q-104 -4 -128 26 Q-148 54 -188 50 Q-156 80 -114 62 Q-84 46 -50 36";
        fillArea(h, who.hair, ponytail);
        drawShade(
            h, who.hair,
            "M-188 50 Q-156 80 -114 62 Q-84 46 -50 36 L-54 20 Q-96 30 -122 50 Q-150 62 -188 50 Z");
        drawLine(h, who.hair, ponytail);
    }
    // Hair and face
    fillArea(h, who.hair, "M-64 -30 Q-70 34 -36 48 L-6 40 L10 -30 Z");
    fillArea(
        h, who.skin,
        "M-14 -60 Q44 -72 54 -26 L56 -10 Q60 2 68 12 Q70 19 59 20 Q61 28 57 32 Q61 38 55 42 Q55 "
        "62 35 62 Q10 60 -10 40 L-20 10 Z");
    drawShade(h, who.skin,
              "M-20 10 L-10 40 Q10 60 35 62 Q46 62 51 54 Q24 52 8 34 Q-4 18 -2 -24 L-14 -24 Z");
    drawLine(
        h, who.skin,
        "M56 -14 Q60 2 68 12 Q70 19 59 20 Q61 28 57 32 Q61 38 55 42 Q55 62 35 62 Q12 60 -8 42");
    if (who.isGirl) fillArea(h, who.hair, "M-16 -30 L12 -30 Q4 -14 4 4 Q-4 10 -14 8 Z");
    // Ear
    fillArea(h, who.skin, "M-22 4 Q-22 -12 -8 -10 Q4 -8 0 8 Q-5 24 -14 22 Q-21 18 -22 4 Z");
    drawLine(h, who.skin,
             "M-2 -4 Q-8 -12 -16 -9 Q-24 -4 -21 10 Q-19 22 -12 22 Q-5 22 -1 10 M-5 3 Q-13 -2 -14 8",
             1.8);

    // Eye, brow, mouth, cheek
    h.fill(palette::ink).ellipse(41, -6, 4.2, 6.5).endFill();
    h.fill(0xFFFFFF).circle(42.5, -8.5, 1.5).endFill();
    drawLine(h, who.hair, who.isGirl ? "M33 -19 Q41 -24 49 -19" : "M31 -20 Q40 -25 49 -19",
             who.isGirl ? 2.4 : 3.6);
    if (who.isGirl) drawLine(h, palette::ink, "M45 -10 L51 -14", 1.8);
    drawLine(h, who.skin, "M57 32 Q46 37 38 29", 2.2);
    h.fill(0xE2705F, 0.28).circle(30, 15, 9).endFill();

    // The helmet and its straps
    drawLine(h, palette::ink, "M-4 -26 Q2 8 6 26 L26 61 M-50 -22 Q-20 10 6 26", 2.6);
    drawShiny(
        h, who.helmet, -100, -8,
        "M68 -35 Q66 -88 6 -99 Q-60 -101 -92 -34 Q-94 -18 -74 -14 Q-60 -23 -30 -25 Q20 -25 60 -28 "
        "Q69 -29 68 -35 Z");
    for (const char* vent :
         {"M52 -46 Q42 -77 6 -85 Q30 -64 32 -45 Z", "M20 -43 Q10 -73 -24 -83 Q-4 -63 -4 -41 Z",
          "M-18 -40 Q-30 -66 -54 -70 Q-42 -54 -42 -37 Z"}) {
        h.fill(mix(tone(who.helmet).edge, palette::ink, 0.4), 0.85).path(vent).endFill();
    }
    return h;
}

// The near arm, from the shoulder to the hand on the brake lever's hood.
void drawArm(Drawing& art, const Look& who) {
    fillArea(
        art, who.skin,
        "M-500 -850 L-460 -806 Q-434 -750 -410 -724 Q-396 -712 -370 -700 L-262 -640 L-280 -606 "
        "L-397 -650 Q-446 -670 -464 -690 Q-484 -712 -528 -790 Z");
    drawShade(
        art, who.skin,
        "M-528 -790 Q-484 -712 -464 -690 Q-446 -670 -397 -650 L-280 -606 L-275 -616 L-390 -668 "
        "Q-432 -690 -446 -708 Q-462 -730 -500 -790 Z");
    drawLine(
        art, who.skin,
        "M-460 -806 Q-434 -750 -410 -724 Q-396 -712 -370 -700 L-262 -640 M-280 -606 L-397 -650 "
        "Q-446 -670 -464 -690 Q-484 -712 -518 -772");

    const char* sleeve =
        "M-594 -876 Q-592 -908 -552 -914 Q-506 -918 -486 -884 L-440 -800 Q-474 -762 -520 -752 "
        "L-568 -832 Q-592 -856 -594 -876 Z";
    fillArea(art, who.jersey, sleeve);
    drawShade(
        art, who.jersey,
        "M-594 -876 Q-592 -856 -568 -832 L-520 -752 Q-506 -755 -494 -760 L-548 -848 Q-566 -872 "
        "-564 -896 Z");
    fillArea(art, who.stripe, "M-440 -800 Q-474 -762 -520 -752 L-530 -769 Q-486 -780 -450 -820 Z");
    drawLine(
        art, who.jersey,
        "M-590 -862 Q-584 -850 -568 -832 L-520 -752 Q-474 -762 -440 -800 L-486 -884 Q-490 -894 "
        "-497 -902");

    for (const double x : {0.0, -13.0, -26.0}) {  // fingers around the hood
        art.line(17, tone(who.skin).edge).moveTo(-226 + x, -622).lineTo(-236 + x, -592 - x / 8);
        art.line(13, who.skin).moveTo(-226 + x, -622).lineTo(-236 + x, -592 - x / 8).noLine();
    }
    const char* glove =
        "M-288 -650 Q-262 -664 -236 -656 Q-214 -648 -212 -626 Q-216 -608 -232 -606 Q-256 -604 -272 "
        "-594 L-298 -604 Z";
    fillArea(art, who.trousers, glove);
    drawLine(art, who.trousers,
             "M-298 -604 L-288 -650 Q-262 -664 -236 -656 Q-214 -648 -212 -626 Q-216 -608 -232 -606 "
             "Q-256 -604 -272 -594 L-298 -604");
    art.line(3, who.stripe).moveTo(-288, -606).lineTo(-279, -648).noLine();
}

}  // namespace

void drawBody(Drawing& art, int look) {
    const Look& who = looks[look - 1];
    fillArea(
        art, tone(who.skin).shaded,
        "M-560 -926 Q-528 -950 -506 -996 L-440 -960 L-448 -928 Q-472 -912 -484 -880 Z");  // neck
    drawLine(art, who.skin, "M-448 -928 Q-472 -914 -484 -890");
    art.add(head(who), {1.05, 0.1, -0.1, 1.05, -452, -984});

    const char* seat = "M-858 -716 C-894 -690 -902 -640 -874 -612 Q-850 -596 -800 -596";
    fillArea(
        art, who.trousers,
        "M-858 -716 C-894 -690 -902 -640 -874 -612 Q-850 -596 -800 -596 L-716 -600 L-690 -680 Z");
    drawLine(art, who.trousers, seat);

    // The jersey and the band across it share their points on the back and on the chest.
    const char* jersey =
        "M-858 -716 C-820 -792 -764 -846 -702 -884 Q-672 -902 -640 -917 Q-588 -942 -542 -950 Q-510 "
        "-940 -486 -908 Q-484 -872 -514 -830 Q-532 -806 -556 -782 Q-600 -740 -640 -706 Q-690 -660 "
        "-730 -614 Q-800 -650 -858 -716 Z";
    fillArea(art, who.jersey, jersey);
    fillArea(art, who.stripe, "M-702 -884 Q-672 -902 -640 -917 L-514 -830 Q-532 -806 -556 -782 Z");
    drawShade(
        art, who.jersey,
        "M-486 -908 Q-484 -872 -514 -830 Q-532 -806 -556 -782 Q-600 -740 -640 -706 Q-690 -660 "
        "-730 -614 L-766 -636 Q-710 -706 -650 -762 Q-560 -836 -540 -900 Z");
    drawLine(art, who.jersey, jersey);
    fillArea(art, who.trousers, "M-859 -717 Q-834 -714 -800 -727 L-760 -650 L-870 -640 Z");
    const char* collar = "M-546 -948 Q-522 -928 -488 -906";
    drawLine(art, who.stripe, collar, 10);
    art.line(6, who.stripe).path(collar).noLine();
    drawArm(art, who);
}

void drawThigh(Drawing& art, int look) {
    const Look& who = looks[look - 1];
    if (who.isGirl) {
        fillArea(art, who.trousers,
                 "M-68 0 A68 68 0 0 1 68 0 C80 110 58 240 46 342 A46 46 0 0 1 -46 342 C-58 240 -84 "
                 "120 -68 0 Z");
        drawShade(art, who.trousers, "M-68 0 C-84 120 -58 240 -46 342 C-44 240 -50 120 -34 0 Z");
        drawLine(art, who.trousers,
                 "M66 -10 C80 110 58 240 46 342 M-46 342 C-58 240 -84 120 -68 0");
        return;
    }
    fillArea(art, who.skin,
             "M66 200 C58 250 50 300 46 342 A46 46 0 0 1 -46 342 C-50 300 -56 250 -66 200 Z");
    drawShade(art, who.skin, "M-66 200 C-56 250 -50 300 -46 342 C-42 300 -38 250 -34 200 Z");
    drawLine(art, who.skin, "M64 214 C58 250 50 300 46 342 M-46 342 C-50 300 -56 250 -64 214");
    fillArea(
        art, who.trousers,
        "M-68 0 A68 68 0 0 1 68 0 C80 90 74 160 64 224 Q0 236 -64 224 C-78 150 -84 100 -68 0 Z");
    drawShade(art, who.trousers,
              "M-68 0 C-84 100 -78 150 -64 224 Q-50 228 -36 229 C-46 150 -48 100 -36 0 Z");
    art.line(5, who.jersey).path("M65 212 Q0 224 -65 212").noLine();
    drawLine(art, who.trousers,
             "M66 -10 C80 90 74 160 64 224 Q0 236 -64 224 C-78 150 -84 100 -68 0");
}

void drawShoe(Drawing& art, int look) {
    const Look& who = looks[look - 1];
    const Colour colour = who.isGirl ? who.trousers : who.skin;
    fillArea(art, colour,
             "M-83 -292 A47.3 47.3 0 0 1 11 -304 C8 -230 -26 -180 -42 -62 L-92 -62 C-92 -130 -116 "
             "-200 -83 -292 Z");
    drawShade(art, colour,
              "M-83 -292 C-116 -200 -92 -130 -92 -62 L-74 -62 C-76 -130 -92 -200 -83 -292 Z");
    drawLine(
        art, colour,
        "M-92 -62 C-92 -130 -116 -200 -83 -292 A47.3 47.3 0 0 1 11 -304 C8 -230 -26 -180 -42 -62");
    if (!who.isGirl) {
        const char* sock = "M-95 -112 Q-64 -104 -33 -112 L-42 -56 L-92 -56 Z";
        fillArea(art, 0xFFFFFF, sock);
        art.line(5, who.jersey).path("M-94 -98 Q-64 -90 -36 -98").noLine();
        drawLine(art, 0xDDE3E9, sock);
    }
    drawShiny(
        art, who.shoe, -78, -16,
        "M-122 -22 Q-126 -60 -104 -78 Q-72 -62 -42 -78 Q-14 -50 26 -44 Q64 -38 68 -16 L-120 -16 Z");
    fillArea(art, who.jersey, "M-122 -22 L-120 -16 L68 -16 Q67 -30 56 -36 Q44 -20 14 -20 Z");
    drawShiny(art, 0xFFFFFF, -18, -5,
              "M-123 -18 L69 -18 Q74 -8 62 -5 L-116 -5 Q-128 -8 -123 -18 Z");
    drawLine(art, who.jersey, "M-28 -64 L-42 -50 M-12 -55 L-26 -41 M6 -49 L-8 -35", 3.2);
}

}  // namespace mech_kolo::rider
