#include "common/digits.h"

#include <array>
#include <cmath>
#include <string_view>

namespace kit {

using stage::Drawing;
using stage::Point;

namespace {

constexpr int segmentCount = 7;

// The numbers of the segments that are lit.
std::string_view litSegments(char sign) {
    constexpr std::array<std::string_view, 10> digits{
        "123567", "36", "13457", "13467", "2346", "12467", "124567", "136", "1234567", "123467"};
    if (sign >= '0' && sign <= '9') return digits[sign - '0'];
    return sign == 'E' ? "12457" : sign == 'r' ? "45" : sign == '-' ? "4" : "";
}

bool lights(char sign, int segment) {
    return litSegments(sign).find(char('0' + segment)) != std::string_view::npos;
}

// A bar with pointed ends, from one corner of the digit to the next.
void drawSegment(Drawing& art, int segment, double height, stage::Colour colour) {
    const double w = height * 0.5, thick = height * 0.125, gap = height * 0.02;
    const double left = thick / 2, right = w - thick / 2, top = thick / 2,
                 bottom = height - thick / 2, middle = height / 2;
    const std::array<std::array<Point, 2>, segmentCount> bars{
        {{{{left, top}, {right, top}}},
         {{{left, top}, {left, middle}}},
         {{{right, top}, {right, middle}}},
         {{{left, middle}, {right, middle}}},
         {{{left, middle}, {left, bottom}}},
         {{{right, middle}, {right, bottom}}},
         {{{left, bottom}, {right, bottom}}}}};
    const auto [from, to] = bars[segment - 1];
    const Point along = (to - from) * (1 / distance(from, to)), across{-along.y, along.x};
    const Point a = from + along * gap, b = to - along * gap, half = across * (thick / 2);
    const Point shoulder = along * (thick / 2);
    art.fill(colour)
        .polygon({a, a + shoulder - half, b - shoulder - half, b, b - shoulder + half,
                  a + shoulder + half})
        .endFill();
}

}  // namespace

void drawDigit(Drawing& art, char sign, double height, stage::Colour lit) {
    for (int i = 1; i <= segmentCount; ++i)
        drawSegment(art, i, height, lights(sign, i) ? lit : stage::mix(lit, displayBlack, 0.88));
}

stage::Film::Draw digitLooks(std::string looks, double height, stage::Colour lit) {
    return [looks = std::move(looks), height, lit](Drawing& art, int frame) {
        drawDigit(art, looks.at(std::size_t(frame - 1)), height, lit);
    };
}

SegmentDigit::SegmentDigit(double height, Frames frames) : dark(frames.dark) {
    for (int i = 1; i <= segmentCount; ++i) {
        segments.push_back(&add<stage::Film>(
            "MCs" + std::to_string(i), int(frames.colours.size()),
            [i, height, colours = frames.colours](Drawing& art, int frame) {
                drawSegment(art, i, height, colours[frame - 1]);
            },
            false));
        segments.back()->goTo(dark);
    }
}

void SegmentDigit::show(char sign, int litFrame) {
    for (int i = 1; i <= segmentCount; ++i)
        segments[i - 1]->goTo(lights(sign, i) ? litFrame : dark);
}

}  // namespace kit
