// Where a thing is that has left the picture: an arrow at the edge where it left points to it.
#pragma once

#include "stage/module.h"

namespace kit {

class WayOut : public stage::Item {
public:
    // `picture`: the scene down to the ground; `cover`: a card in its upper edge that things fly
    // behind.
    explicit WayOut(const stage::Rect& picture, const stage::Rect& cover = {});
    void pointTo(stage::Point thing);  // hidden while the thing is seen

private:
    const stage::Rect picture, cover;
};

// The scene's x at the right edge of the screen that it opens on: a scale's last number is left out
// where that would cut it.
double rightEdge(const stage::Module&);

}  // namespace kit
