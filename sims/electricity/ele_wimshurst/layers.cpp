#include "sims/electricity/ele_wimshurst/layers.h"

#include "sims/electricity/ele_wimshurst/view.h"

namespace ele_wimshurst {

Film& LayerStack::flat(const std::string& name, When when, int frames) {
    Film& layer = scene.add<Film>(name, frames, Film::Draw{}, false);
    layers.emplace_back(&layer, when);
    return layer;
}

Item& LayerStack::drawn(const std::string& name, When when) {
    Item& layer = scene.add(name);
    layer.moveTo(STRED);
    layers.emplace_back(&layer, when);
    return layer;
}

void LayerStack::showStage(int stage) const {
    for (const auto& [layer, when] : layers) layer->visible = when & (1 << stage);
}

FrontBrush::FrontBrush(LayerStack& stack, const std::string& name) : Brush{stack, name} {
    stack.scene.setOrder({&MCpaprsekSteracDratky, &MCsterac2, &MCpaprsekSterac, &MCsterac});
}

}  // namespace ele_wimshurst
