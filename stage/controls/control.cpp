#include "stage/controls/control.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "stage/numbers.h"

namespace stage {

void Control::setEnabled(bool on) {
    works = on;
    finger = on ? Finger::whenHeard : Finger::through;
    redraw();
}

void Control::setWidth(double width) {
    w = std::max(width / std::abs(scaleX), 0.0);
    redraw();
}

void Control::setHeight(double height) {
    h = std::max(height / std::abs(scaleY), 0.0);
    redraw();
}

double snapped(double value, double step) {
    if (!(step > 0) || !std::isfinite(value)) return value;
    const std::string written = text(step);
    const std::size_t point = written.find('.');
    const int decimals = point == written.npos ? 0 : int(written.size() - point - 1);
    char clean[400];
    std::snprintf(clean, sizeof clean, "%.*f", decimals, rounded(value / step) * step);
    return number(clean) + 0.0;
}

}  // namespace stage
