#include "sims/waves/common/paper.h"

#include "common/art.h"

namespace kit {

namespace palette = stage::palette;

void ruledPaper(stage::Drawing& art, const stage::Rect& r, double axis, double amplitude,
                double repeat) {
    art.noLine().fill(0xFFFFFF).rect(r.x, r.y, r.width, r.height).endFill();
    art.fill(palette::rule);
    for (double x = r.x + repeat / 4; x + 3 <= r.right(); x += repeat / 2)
        art.circle(x, r.y + paperEdge / 2, 3).circle(x, r.bottom() - paperEdge / 2, 3);
    art.endFill();
    for (const double part : {-1.0, -0.5, 0.0, 0.5, 1.0}) {
        const double y = axis + part * amplitude;
        art.line(part == 0 ? 1.25 : thin, part == 0 ? 0x7FA0BF : 0xC3D4E3);
        art.moveTo(r.x, y).lineTo(r.right(), y);
    }
    art.line(1, palette::rule).moveTo(r.x, r.y).lineTo(r.right(), r.y);
    art.moveTo(r.x, r.bottom()).lineTo(r.right(), r.bottom()).noLine();
}

Trace::Trace(const stage::LineStyle& style, double length) : style(style), length(length) {
    start();
}

void Trace::start(stage::Point from) {
    points = {from};
    draw();
}

void Trace::lineTo(double x, double y) {
    const stage::Point newest{x, y};
    points.push_back(newest);
    pen.lineTo(x, y);
    if (distance(points.front(), newest) < 2 * length) return;
    while (distance(points.front(), newest) > length) points.pop_front();
    draw();
}

void Trace::draw() {
    pen.clear();
    pen.line(style).moveTo(points.front());
    for (std::size_t i = 1; i < points.size(); ++i) pen.lineTo(points[i]);
}

TimeCurve::TimeCurve(stage::Item& scene, const std::string& name, const stage::LineStyle& style,
                     const stage::Rect& window, double second)
    : left(window.x), second(second) {
    stage::Item& mask = scene.add("");
    mask.art.fill(0).rect(window.x, window.y, window.width, window.height).endFill();
    trace = &scene.add<Trace>(name, style, window.width + second);
    trace->setMask(&mask);
}

void TimeCurve::begin(double y) {
    trace->start({left, y});
    trace->x = 0;
}

void TimeCurve::writeTo(double t, double y) {
    trace->lineTo(left - second * t, y);
    trace->x = second * t;
}

}  // namespace kit
