#include "common/stars.h"

#include "stage/device.h"

namespace kit {

namespace {

void drawStar(stage::Drawing& art, double size) {
    const bool near = size > 5;  // it has a glow
    const double middle = size / 2;
    if (near) art.fill(0xFFFFFF, 0.25).circle(middle, middle, middle).endFill();
    art.fill(0xFFFFFF, near ? 1 : 0.85).circle(middle, middle, near ? middle / 2 : middle);
    art.endFill();
}

}  // namespace

void StarField::createField(const StarLayer& layer, stage::Item& parent, const stage::Rect& box) {
    for (int i = 0; i < layer.count; ++i) {
        stage::Item& holder = parent.add("");
        drawStar(holder.add(layer.picture).art, layer.size);
        const stage::Rect area{box.x, box.y, box.width - layer.size, box.height - layer.size};
        const double x = area.x + stage::random() * area.width;
        holder.moveTo(x, area.y + stage::random() * area.height);
        starsArray.push_back({&holder, layer.speedModifier, area});
    }
}

void StarField::updateStars() {
    for (const Star& star : starsArray) {
        stage::Item& holder = *star.holder;
        holder.x += speedX * star.speedModifier;
        const bool gone = speedX < 0 ? holder.x <= star.area.x : holder.x > star.area.right();
        if (!gone) continue;
        holder.x = speedX < 0 ? star.area.right() : star.area.x;
        holder.y = star.area.y + stage::random() * star.area.height;
    }
}

}  // namespace kit
