// Stars that fly past: the near ones few, large, bright and fast, the far ones many, small and
// slow.
#pragma once

#include <array>
#include <vector>

#include "stage/item.h"

namespace kit {

struct StarLayer {
    const char* picture;  // the name of each star's item
    int count;
    double speedModifier;  // times the field's speed
    double size;           // px: of its picture
};
constexpr std::array<StarLayer, 3> starLayers{
    {{"star1", 10, 1, 10.4}, {"star2", 25, 0.66, 3.2}, {"star3", 50, 0.33, 2.2}}};

class StarField {
public:
    explicit StarField(double speedX) : speedX(speedX) {}  // px a tick, to the right

    // The layer's stars, scattered over a box that they stand in. Those that leave it at one side
    // come back at the other, somewhere else.
    void createField(const StarLayer&, stage::Item& parent, const stage::Rect& box);
    void updateStars();  // a tick

private:
    struct Star {
        stage::Item* holder;
        double speedModifier;
        stage::Rect area;  // px: of the holder's origin
    };
    double speedX;
    std::vector<Star> starsArray;
};

}  // namespace kit
