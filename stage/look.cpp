// From the tree of items to the picture of one frame.
#include <algorithm>

#include "stage/module.h"
#include "stage/space.h"
#include "stage/stage.h"

namespace stage {

namespace {

class Look {
public:
    // `place` is where the root stands in the picture.
    Look(Picture& picture, const Item& root, const Place& place)
        : picture(picture), root(root), rootPlace(place) {}

    void paint(const Item& item, const Place& place, const ColourChange& colour,
               bool asMask = false) {
        const Transform toPicture = place.toScreen();
        // Of a mask only the shapes count, and of the root what is in it.
        const bool isPlain = asMask || &item == &root;
        const double alpha =
            isPlain || std::isnan(item.alpha) ? 1 : std::clamp(item.alpha, 0.0, 1.0);
        if (!toPicture.isFinite() || alpha == 0) return;
        int open = 0;
        if (!isPlain && item.mask() && item.mask()->isInside(root) && item.mask()->isPresent()) {
            picture.openMask();
            ++open;
            paint(*item.mask(), Place::of(*item.mask(), root, rootPlace), {}, true);
            picture.masked();
        }
        if (const auto* scene = dynamic_cast<const Module*>(&item); scene && !asMask) {
            picture.draw(scene->backdrop, toPicture, colour);
        }
        if (item.clip) {
            picture.openClip(*item.clip, toPicture);
            ++open;
        }
        if (!isPlain && (alpha < 1 || item.blend != Blend::normal || !item.filters.empty())) {
            picture.open(alpha, item.blend, item.filters, toPicture);
            ++open;
        }
        if (!item.pen.empty()) picture.draw(item.pen, toPicture, colour);
        if (!item.art.empty()) picture.draw(item.art, toPicture, colour);
        for (int i = 0; i < item.count(); ++i) {
            const Item& child = item.child(i);
            if (!child.visible || !child.isPresent() || (child.isMask() && !asMask)) continue;
            paint(child, place.inside(child), colour * child.colour, asMask);
        }
        while (open-- > 0) picture.close();
    }

private:
    Picture& picture;
    const Item& root;
    const Place& rootPlace;
};

}  // namespace

Picture Stage::picture(double sharpness) {
    Picture picture(sharpness);
    Place outside;
    outside.sceneToScreen = Transform::scaling(sharpness, sharpness);
    outside.sceneWidth = width;
    const Place place = outside.inside(*top);
    Look(picture, *top, place).paint(*top, place, top->colour);
    return picture;
}

Pixels Item::snapshot(int width, int height, double left, double top, double scale) {
    Picture picture(scale);
    Place place = Place::of(*this);  // only for the perspective
    place.toScene = {};
    place.sceneToScreen = Transform::scaling(scale, scale) * Transform::translation(-left, -top);
    Look(picture, *this, place).paint(*this, place, {});
    Pixels pixels(width, height);
    Painter(1).paint(picture, pixels, 0);
    return pixels;
}

}  // namespace stage
