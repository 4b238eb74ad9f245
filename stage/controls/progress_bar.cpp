#include "stage/controls/progress_bar.h"

#include <algorithm>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

ProgressBar::ProgressBar(double width, double height) : Control(width, height) {
    handCursor = false;
    redraw();
}

void ProgressBar::setProgress(double now) {
    part = now > 0 ? std::min(now, 1.0) : 0;
    redraw();
}

void ProgressBar::redraw() {
    art.clear();
    art.fill(palette::shade).roundRect(0, 0, w, h, h / 2).endFill();
    if (part > 0)
        art.fill(palette::accent).roundRect(0, 0, std::max(w * part, h), h, h / 2).endFill();
}

std::string ProgressBar::valueText() const { return text(part); }

}  // namespace stage
