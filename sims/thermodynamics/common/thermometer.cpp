#include "sims/thermodynamics/common/thermometer.h"

#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

namespace {

constexpr stage::Colour spirit = 0xD8322B;
constexpr double half = 11;  // px: of the glass's width

void drawGlass(stage::Drawing& art, const ThermometerScale& scale) {
    const double top = scale.y(scale.to) - 12;
    art.line(edge, 0x7FA0B8)
        .fill(0xFFFFFF, 0.92)
        .roundRect(-half, top, 2 * half, scale.bulbY - top, half)
        .endFill();
    art.fill(0xE3EDF4).roundRect(-4.5, top + 7, 9, scale.bulbY - top - 7, 4.5).endFill();

    const int marks = int(std::floor((scale.to - scale.from) / scale.markStep + 1e-6));
    for (int i = 0; i <= marks; ++i) {
        const double degrees = scale.from + i * scale.markStep, y = scale.y(degrees);
        const double longMarkStep = scale.numberStep > 0 ? scale.numberStep : 5 * scale.markStep;
        const bool longer = std::abs(std::remainder(degrees, longMarkStep)) < scale.markStep / 2;
        art.line(longer ? edge : thin, stage::palette::ink)
            .moveTo(half, y)
            .lineTo(longer ? 5 : 7.5, y)
            .noLine();
        if (!longer || scale.numberStep <= 0) continue;
        const std::string number = stage::text(degrees);
        const stage::TextFormat letters{.size = scale.letters, .colour = stage::palette::ink};
        art.add(stage::outlines(number, letters),
                stage::at(half + 4, y - stage::measure(number, letters).height / 2));
    }
    ball(art, 0, scale.bulbY, 12, spirit);
}

}  // namespace

Thermometer::Thermometer(stage::Item& scene, const std::string& name, double x, double y,
                         const ThermometerScale& scale, const std::string& column)
    : item(scene.add(name)), scale(scale) {
    item.moveTo(x, y);
    drawGlass(item.art, scale);
    stage::Item& holder = column.empty() ? item : item.add(column);
    cap = &holder.add("vrsek");
    stem = &holder.add("spodek");
    cap->art.fill(spirit).path("M-3 4V2.4C-3-.8 3-.8 3 2.4V4Z").endFill();
    stem->art.fill(spirit).rect(-3, -100, 6, 100).endFill();
    stem->y = scale.bulbY - 9.9;
    showDegrees(scale.from);
}

void Thermometer::show(double y) {
    cap->y = y;
    stem->setHeight(stem->y - y - cap->height() + 2);
}

}  // namespace kit
