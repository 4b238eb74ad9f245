#include "common/dashes.h"

#include <algorithm>
#include <cmath>

namespace kit {

void dashed(stage::Drawing& art, stage::Point from, stage::Point to, stage::LineStyle style,
            const Dashes& d) {
    const double whole = distance(from, to);
    if (!(whole > 0)) return;
    double dash = d.dash, gap = d.gap;
    if (d.fits) {
        const double outer = d.gapFirst ? gap : dash;
        const double pairs = std::floor((whole - outer) / (dash + gap));
        const double stretched = (whole - (pairs + 1) * outer) / pairs;
        if (pairs >= 1) {
            (d.gapFirst ? dash : gap) = stretched;
        } else if (d.gapFirst) {
            return;
        } else {
            dash = whole;
        }
    }
    style.cap = stage::Cap::flat;
    art.line(style);
    const stage::Point along = (to - from) * (1 / whole);
    constexpr double least = 1e-6;  // px: what rounding leaves at the end is no dash
    for (double at = d.gapFirst ? gap : 0; at < whole - least; at += dash + gap) {
        const stage::Point start = from + along * at,
                           end = from + along * std::min(at + dash, whole);
        art.moveTo(start).lineTo(end);
    }
    art.noLine();
}

}  // namespace kit
