#include "common/sizes.h"

namespace kit {

Sizes Sizes::of(const stage::Item& item) {
    const stage::Module* scene = item.scene();
    return Sizes(scene ? scene->size : stage::SceneSize{640, 400});  // as most scenes
}

stage::Item& addCover(stage::Item& scene, const std::string& name, const stage::Rect& r,
                      stage::Colour colour) {
    stage::Item& cover = scene.add(name);
    cover.art.fill(colour).rect(r.x, r.y, r.width, r.height).endFill();
    cover.finger = stage::Finger::blocked;
    return cover;
}

}  // namespace kit
