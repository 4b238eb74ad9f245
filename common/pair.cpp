#include "common/pair.h"

namespace kit {

Pair::Pair(stage::Item& scene, const std::string& index, const PairRange& range,
           const PairPlace& place, std::function<void()> zmena)
    : slider(scene.add<stage::Slider>("MCscroll" + index, place.length)),
      stepper(scene.add<stage::Stepper>("MCciselnik" + index, place.stepper, 34)),
      scale(range.scale) {
    slider.moveTo(place.x, place.y);
    slider.setRange(range.minimum, range.maximum, range.value);
    slider.setThumb(place.thumb);
    stepper.moveTo(place.x + place.length + 20, place.y - 17);
    stepper.setFormat({.size = place.letters});
    stepper.setRange(range.minimum / scale, range.maximum / scale, range.step, range.value / scale);
    slider.onChange = [this, zmena](double v) {
        stepper.setValue(v / scale);
        zmena();
    };
    stepper.onChange = [this, zmena](double v) {
        slider.setValue(v * scale);
        zmena();
    };
}

void Pair::set(double value) {
    stepper.setValue(value);
    slider.setValue(value * scale);
}

}  // namespace kit
