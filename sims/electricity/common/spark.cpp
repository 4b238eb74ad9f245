#include "sims/electricity/common/spark.h"

#include <algorithm>

#include "stage/device.h"

namespace kit {

void drawSpark(stage::Item& glow, stage::Item& core, const Spark& spark) {
    constexpr double shortest = 5, more = 2;  // px of a step
    constexpr double jagged = 0.8;            // of the way to a target; the rest is straight
    constexpr double blur = 4;                // px
    const bool isUpright = spark.along.x == 0;
    glow.filters = {{.kind = stage::Filter::glowOutside,
                     .blurX = isUpright ? blur : 0,
                     .blurY = isUpright ? 0 : blur,
                     .colour = 0xB28CE2}};
    glow.pen.clear();
    core.pen.clear();
    glow.pen.line(1.6, 0xFF00FF);
    core.pen.line(1, 0xFFFFFF);
    const auto lineTo = [&](double t, double aside) {
        const double x = t * spark.along.x - aside * spark.along.y,
                     y = t * spark.along.y + aside * spark.along.x;
        glow.pen.lineTo(x, y);
        core.pen.lineTo(x, y);
    };
    const auto point = [&](double t) {
        if (spark.frayed > 0 && t > spark.length - spark.frayed)
            return lineTo(t, spark.frayed * (stage::random() - 0.5));
        // A step may be longer than the way to a near target.
        const double reach = std::min(t / spark.length, 1.0) * spark.spread / 2;
        const bool positive = stage::random() > 0.5;
        lineTo(t, (positive ? reach : -reach) * stage::random());
    };
    const auto step = [&] { return shortest + more * stage::random(); };
    if (!spark.toTarget) {
        for (double t = 0; t < spark.length; t += step()) point(t);
        return;
    }
    for (double t = 0; t < jagged * spark.length;) {
        t += step();
        point(t);
    }
    lineTo(spark.length, 0);
}

}  // namespace kit
