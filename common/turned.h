// A scene for a device held upright. The app's screen lies on its long side, so the scene lies in
// it turned, its top at the right; where the screen stands, the app turns it back. Nobody turns a
// computer's screen: there the scene stands.
#pragma once

#include <memory>

#include "common/computer.h"
#include "stage/module.h"

namespace kit {

template <class Scene>
class Turned : public stage::Module {
public:
    Turned() : Turned(std::make_unique<Scene>()) {}
    void vyberJazyk(const std::string& code) override { scene.vyberJazyk(code); }

private:
    explicit Turned(std::unique_ptr<Scene> upright)
        : Module(onComputer() ? upright->size
                              : stage::SceneSize{upright->size.height, upright->size.width,
                                                 upright->size.framesPerSecond}),
          scene(static_cast<Scene&>(put(std::move(upright), "scene"))) {
        if (onComputer()) return;
        scene.rotation = 90;
        scene.x = size.width;
    }

    Scene& scene;
};

}  // namespace kit
