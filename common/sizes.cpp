#include "common/sizes.h"

namespace kit {

Sizes Sizes::of(const stage::Item& item) {
    const stage::Module* scene = item.scene();
    return Sizes(scene ? scene->size : stage::SceneSize{640, 400});
}

}  // namespace kit
