#include "sims/mechanics/mech_sily/construction.h"

#include <algorithm>

#include "stage/palette.h"

namespace mech_sily {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour pomocna = 0x6C7A89, barvaTihy = palette::accent, barva1 = palette::halt,
                        barva2 = palette::position;

Point od(double doluSvahu, double doSvahu) { return teziste + dolu * doluSvahu + kolmo * doSvahu; }

// The triangle's right angle, when one of its sides lies along a line to be drawn: along the slope
// through the crate's middle and through the weight's tip, across it through both.
const Point podel1 = od(95, 0), podel2 = od(95, slozka2), napric1 = od(0, 131),
            napric2 = od(slozka1, 131);
// Beside the slope the tools lie ready.
const Point trojuhelnikVedle{630, 322}, pravitkoVedle{522, 30};

}  // namespace

const std::vector<Cara>& cary() {
    static const std::vector<Cara> vse{{teziste, od(slozka1, slozka2), 3, 9, barvaTihy, 3, "F_G"},
                                       {od(92, 0), od(-70, 0), 17, 22, pomocna, 0, ""},
                                       {od(0, -14), od(0, 128), 32, 38, pomocna, 0, ""},
                                       {od(92, slozka2), od(-30, slozka2), 62, 72, pomocna, 0, ""},
                                       {od(slozka1, -16), od(slozka1, 128), 84, 90, pomocna, 0, ""},
                                       {teziste, od(slozka1, 0), 96, 102, barva1, 3.5, "F_1"},
                                       {teziste, od(0, slozka2), 110, 123, barva2, 3.5, "F_2"}};
    return vse;
}

const std::vector<Klic>& trojuhelnik() {
    static const std::vector<Klic> klice{{11, trojuhelnikVedle, -90}, {16, podel1, -uhel},
                                         {23, podel1, -uhel},  // along, through the middle
                                         {24, podel1, -uhel},         {30, napric1, -uhel},
                                         {39, napric1, -uhel},  // across
                                         {40, napric1, -uhel},        {47, podel1, -uhel},
                                         {50, podel1, -uhel},         {60, podel2, -uhel},
                                         {73, podel2, -uhel},  // it slides to the tip
                                         {74, podel2, -uhel},         {78, napric1, -uhel},
                                         {83, napric2, -uhel},        {91, napric2, -uhel},
                                         {95, trojuhelnikVedle, -90}};
    return klice;
}

// The ruler lies along the side on which the triangle slides.
const std::vector<Klic>& pravitko() {
    static const std::vector<Klic> klice{
        {11, pravitkoVedle, 90},       {16, od(95, -140), 90 - uhel}, {24, od(95, -140), 90 - uhel},
        {30, od(85, 131), -uhel},      {40, od(85, 131), -uhel},      {47, od(95, -140), 90 - uhel},
        {74, od(95, -140), 90 - uhel}, {78, od(85, 131), -uhel},      {91, od(85, 131), -uhel},
        {95, pravitkoVedle, 90}};
    return klice;
}

Klic vSnimku(const std::vector<Klic>& klice, int snimek) {
    if (snimek <= klice.front().snimek) return klice.front();
    const auto po =
        std::find_if(klice.begin(), klice.end(), [&](const Klic& k) { return k.snimek >= snimek; });
    if (po == klice.end()) return klice.back();
    const Klic &a = *(po - 1), &b = *po;
    const double t = stage::smooth(snimek, a.snimek, b.snimek);
    return {snimek, a.misto + (b.misto - a.misto) * t, a.natoceni + (b.natoceni - a.natoceni) * t};
}

}  // namespace mech_sily
