#include "sims/waves/common/apparatus.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Rect;
namespace palette = stage::palette;

void steelRod(Drawing& art, const Rect& where) {
    const stage::Gradient steel{.stops = {{0, 0x8795A3}, {0.35, 0xF4F7FA}, {1, 0x7C8A98}},
                                .box = where};
    art.line(thin, 0x5C6B7B).fill(steel).rect(where.x, where.y, where.width, where.height);
    art.endFill().noLine();
}

void brassBlock(Drawing& art, const Rect& where, double radius) {
    const stage::Gradient brass{
        .stops = {{0, 0x9A7224}, {0.3, 0xF7E2A6}, {0.55, palette::brass}, {1, 0x8A651E}},
        .box = where};
    art.line({.width = edge, .colour = 0x6B4E17, .scales = false}).fill(brass);
    art.roundRect(where.x, where.y, where.width, where.height, radius).endFill().noLine();
}

void stand(Drawing& art, const Stand& s) {
    const double back = s.armEndX > s.rodX ? -1 : 1;  // beyond the rod
    const auto across = [&art](double from, double to, double y, double height,
                               stage::Colour material) {
        plate(art, {std::min(from, to), y, std::abs(to - from), height}, 3, material);
    };
    steelRod(art, {s.rodX - 4, s.armY - 10, 8, s.benchY - s.armY + 6});
    across(s.rodX + 18 * back, s.footEndX, s.benchY - 9, 9, palette::rubber);
    across(s.rodX + 11 * back, s.armEndX, s.armY - 4, 8, palette::steel);
    plate(art, {s.rodX - 9, s.armY - 8, 18, 16}, 3, palette::brass);
}

// --- The recorder

void recorderPaper(Drawing& art, const Recorder& r) {
    // The paper's ends stay behind the case and behind the reel.
    const double from = r.axisX() - 13 * r.scale, to = r.reelX + 1;
    ruledPaper(art, {from - r.paperStart, r.top, to - from, r.bottom - r.top}, r.penY, r.amplitude,
               Recorder::repeat);
}

void recorderSeconds(Drawing& pen, const Recorder& r, double written) {
    pen.clear();
    int n = int(written / r.second) + 2;  // the next ones come from behind the case
    for (double x = r.penX + written - n * r.second; x < r.reelX; x += r.second, --n) {
        pen.line(n % 5 ? thin : 1, 0x7FA0BF, n % 5 ? 0.35 : 0.6);  // the axis shines through
        pen.moveTo(x, r.top + paperEdge).lineTo(x, r.bottom - paperEdge);
    }
}

void recorderCase(Drawing& art, const Recorder& r) {
    const double k = r.scale;
    plate(art, {r.axisX() - 20 * k, 8 * k, 38 * k, r.benchY - 8 * k}, 4 * k, 0xC3CDD7);
    art.fill(0x53606D)
        .roundRect(r.axisX() - 3 * k, 26 * k, 6 * k, r.benchY - 36 * k, 3 * k)
        .endFill();

    steelRod(art, {r.reelX + 12, r.top - 8 * k, 9, r.benchY - r.top + 8 * k});
    plate(art, {r.reelX - 5, r.benchY - 5 * k, 43, 5 * k}, 2 * k, palette::steel);
    const stage::Gradient rolled{.stops = {{0, 0xC9D3DD}, {0.35, 0xFFFFFF}, {1, 0xAEBAC6}},
                                 .box = {r.reelX, 0, 33, 1}};
    art.line(thin, 0x8A97A5).fill(rolled).rect(r.reelX, r.top, 33, r.bottom - r.top).endFill();
    art.noLine();

    // Time runs back to the pen, where the newest point is.
    const double y = r.bottom + 7 * k, letters = 9.75 * k;
    arrow(art, {r.penX + 54 * k, y}, {r.penX, y}, palette::softInk, k);
    art.add(stage::formula("t", letters, palette::softInk),
            stage::at(r.penX + 58 * k, y - 0.62 * letters));
    const double from = r.penX + 10 * r.second, to = from + 5 * r.second;
    doubleArrow(art, {from, y}, {to, y}, palette::softInk, k);
    art.add(stage::formula("5 [s]", letters, palette::softInk),
            stage::at(to + 4 * k, y - 0.62 * letters));
}

void recorderArm(Drawing& art, const Recorder& r) {
    const double k = r.scale;
    art.line(k, 0x5C6B7B).fill(palette::steel);
    art.roundRect(r.axisX() - 26 * k, 3 * k, 50 * k, 6 * k, 2 * k).endFill().noLine();
}

void recorderPen(Drawing& art, const Recorder& r) {
    const double k = r.scale;
    brassBlock(art, {r.weightOffset() - 12 * k, -14 * k, 24 * k, 28 * k}, 3 * k);
    plate(art, {r.weightOffset() + 12 * k, -2.5 * k, 8 * k, 5 * k}, k, palette::steel);
    art.line(thin, 0x16305A).fill(0x2A62C8);
    art.polygon({{-8 * k, -3 * k}, {-4 * k, -2.5 * k}, {0, 0}, {-4 * k, 2.5 * k}, {-8 * k, 3 * k}});
    art.endFill().noLine();
}

}  // namespace kit
