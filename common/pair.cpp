#include "common/pair.h"

#include <algorithm>

#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

namespace {

// Parts of the stepper's height.
constexpr double letters = 0.53, thumb = 0.85, gap = 0.2;

// Room for the longest number between two buttons that a finger hits.
double stepperWidth(const PairRange& range, double height) {
    const double least = range.minimum / range.scale, most = range.maximum / range.scale;
    double number = 0;
    for (const double value : {least, least + range.step, most - range.step, most}) {
        const std::string digits = stage::text(stage::snapped(value, range.step));
        number = std::max(number, stage::measure(digits, {.size = letters * height}).width);
    }
    return std::max(2.6 * height, number + 2.2 * height);
}

}  // namespace

void sliderCard(stage::Drawing& art, const stage::Rect& r, stage::Slider& slider, double before,
                double behind) {
    const Sizes sizes = Sizes::of(slider);
    const double half = 0.6 * sizes.thumb;  // with some air around it
    card(art, r, sizes.corner);
    slider.setThumb(sizes.thumb);
    slider.setLength(r.width - before - behind - 2 * half);
    slider.moveTo(r.x + before + half, r.y + r.height / 2 - 3);  // a track is 6 px wide
}

Pair::Pair(stage::Item& scene, const PairNames& names, const PairRange& range,
           const PairPlace& wanted, std::function<void()> zmena)
    : label(scene.add("popis_" + names.stepper)),
      slider(scene.add<stage::Slider>(names.slider)),
      stepper(scene.add<stage::Stepper>(names.stepper)),
      scale(range.scale),
      place(wanted) {
    slider.setRange(range.minimum, range.maximum, range.value,
                    range.steps ? range.step * range.scale : 0);
    const auto [least, most] = std::minmax({range.minimum / scale, range.maximum / scale});
    stepper.setRange(least, most, range.step, range.value / scale);
    slider.onChange = [this, zmena](double v) {
        stepper.setValue(v / scale);
        writeNumber();
        zmena();
    };
    stepper.onChange = [this, zmena](double v) {
        slider.setValue(v * scale);
        writeNumber();
        zmena();
    };

    if (place.height == 0) place.height = Sizes::of(scene).button;
    if (place.stepper == 0) place.stepper = stepperWidth(range, place.height);
    layOut();
}

// From both ends inward: what is left between is the track, with room for the thumb beyond it.
void Pair::layOut() {
    const double height = place.height;
    const double size = letters * height, between = gap * height;
    double left = place.x, right = place.x + place.width;
    label.moveTo(place.x, place.y - 0.62 * size);
    label.art.clear();
    if (!place.symbol.empty() || place.symbolWidth > 0) {
        label.art.add(stage::formula(place.symbol, size, place.colour));
        left += std::max(stage::formulaWidth(place.symbol, size), place.symbolWidth) + between;
    }
    const double unitWidth = std::max({stage::formulaWidth(place.unit, size),
                                       stage::formulaWidth(place.unitLike, size), place.unitWidth});
    if (unitWidth > 0) {
        right -= unitWidth;
        label.art.add(stage::formula(place.unit, size, place.colour),
                      stage::at(right - place.x, place.twoLines ? 1.05 * height : 0));
        right -= between;
    }
    stepper.setFormat({.size = size, .colour = stage::palette::ink});
    stepper.setSize(place.stepper, height);
    right -= stepper.width();
    stepper.moveTo(right, place.y + (place.twoLines ? 0.55 : -0.5) * height);
    right = place.twoLines ? place.x + place.width : right - between;

    const double half = thumb * height / 2, k = height / 34;  // at 34 px it has its own size
    slider.setScale(k);
    slider.setThumb(2 * half / k);
    slider.setLength((right - left - 2 * half) / k);
    slider.moveTo(left + half, place.y - 3 * k);
}

void lineUp(const std::vector<Pair*>& rows) {
    PairPlace widest;
    for (const Pair* row : rows) {
        const double size = letters * row->place.height;
        widest.stepper = std::max(widest.stepper, row->place.stepper);
        widest.symbolWidth =
            std::max(widest.symbolWidth, stage::formulaWidth(row->place.symbol, size));
        widest.unitWidth = std::max(widest.unitWidth, stage::formulaWidth(row->place.unit, size));
    }
    for (Pair* row : rows) {
        row->place.stepper = widest.stepper;
        row->place.symbolWidth = widest.symbolWidth;
        row->place.unitWidth = widest.unitWidth;
        row->layOut();
    }
}

void Pair::writeOn(CvertikalniText& letters) {
    row = &letters;
    row->setScale(stepper.height() / 46);
    row->finger = stage::Finger::through;
    stepper.setFormat({.size = 18, .colour = stage::palette::card});
    stepper.find("field")->finger = stage::Finger::blocked;  // what is typed there can't be read
    writeNumber();
}

void Pair::writeNumber() {
    if (row) row->ukazNa(stepper);
}

void Pair::show(bool wanted) { label.visible = slider.visible = stepper.visible = wanted; }

void Pair::set(double value) {
    stepper.setValue(value);
    slider.setValue(value * scale);
    writeNumber();
}

}  // namespace kit
