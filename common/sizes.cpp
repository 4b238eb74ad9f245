#include "common/sizes.h"

#include "stage/palette.h"

namespace kit {

Sizes Sizes::of(const stage::Item& item) {
    const stage::Module* scene = item.scene();
    return Sizes(scene ? scene->size : stage::SceneSize{640, 400});  // as most scenes
}

void card(stage::Drawing& art, const stage::Rect& r, double corner) {
    art.line(1, stage::palette::rule)
        .fill(stage::palette::card, 0.95)
        .roundRect(r.x, r.y, r.width, r.height, corner)
        .endFill()
        .noLine();
}

stage::Item& addCover(stage::Item& scene, const std::string& name, const stage::Rect& r,
                      stage::Colour colour) {
    stage::Item& cover = scene.add(name);
    cover.art.fill(colour).rect(r.x, r.y, r.width, r.height).endFill();
    cover.finger = stage::Finger::blocked;
    return cover;
}

}  // namespace kit
