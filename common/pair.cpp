#include "common/pair.h"

#include <algorithm>

#include "common/art.h"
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
           const PairPlace& wanted, std::function<void()> changed)
    : label(scene.add("popis_" + names.stepper)),
      slider(scene.add<stage::Slider>(names.slider)),
      stepper(scene.add<stage::Stepper>(names.stepper)),
      place(wanted) {
    setRange(range);
    slider.onChange = [this, changed](double v) {
        stepper.setValue(v / scale);
        writeNumber();
        changed();
    };
    stepper.onChange = [this, changed](double v) {
        slider.setValue(v * scale);
        writeNumber();
        changed();
    };

    if (place.height == 0) place.height = Sizes::of(scene).button;
    if (place.stepper == 0) place.stepper = stepperWidth(range, place.height);
    const double size = letters * place.height;
    place.symbolWidth = std::max(place.symbolWidth, stage::formulaWidth(place.symbol, size));
    place.unitWidth = std::max(place.unitWidth, stage::formulaWidth(place.unit, size));
    stepper.setFormat({.size = size, .colour = stage::palette::ink});
    layOut();
}

void Pair::setRange(const PairRange& range) {
    scale = range.scale;
    slider.setRange(range.minimum, range.maximum, range.value, range.snap);
    const auto [least, most] = std::minmax({range.minimum / scale, range.maximum / scale});
    stepper.setRange(least, most, range.step, range.value / scale);
    writeNumber();
}

// From both ends inward: what is left between is the track, with room for the thumb beyond it.
void Pair::layOut() {
    const double height = place.height, size = letters * height, between = gap * height;
    double left = place.x, right = place.x + place.width;
    label.moveTo(place.x, place.y - 0.62 * size);
    label.art.clear();
    if (place.symbolWidth > 0) {
        label.art.add(stage::formula(place.symbol, size, place.colour));
        left += place.symbolWidth + between;
    }
    if (place.unitWidth > 0) {
        right -= place.unitWidth;
        label.art.add(stage::formula(place.unit, size, place.colour),
                      stage::at(right - place.x, place.twoLines ? 1.05 * height : 0));
        right -= between;
    }
    stepper.setSize(place.stepper, height);
    right -= place.stepper;
    stepper.moveTo(right, place.y + (place.twoLines ? 0.55 : -0.5) * height);
    right = place.twoLines ? place.x + place.width : right - between;

    const double half = thumb * height / 2, k = height / 34;  // scale 1 for a stepper 34 px high
    slider.setScale(k);
    slider.setThumb(2 * half / k);
    slider.setLength((right - left - 2 * half) / k);
    slider.moveTo(left + half, place.y - 3 * k);
    writeNumber();
}

void lineUp(const std::vector<Pair*>& rows) {
    for (const auto part : {&PairPlace::symbolWidth, &PairPlace::stepper, &PairPlace::unitWidth}) {
        double widest = 0;
        for (const Pair* row : rows) widest = std::max(widest, row->place.*part);
        for (Pair* row : rows) row->place.*part = widest;
    }
    for (Pair* row : rows) row->layOut();
}

void Pair::writeOn(CvertikalniText& letters) {
    row = &letters;
    row->coverNumber(stepper);
    writeNumber();
}

void Pair::writeNumber() {
    if (row) row->showOver(stepper);
}

void Pair::show(bool wanted) { label.visible = slider.visible = stepper.visible = wanted; }

void Pair::set(double value) {
    stepper.setValue(value);
    slider.setValue(value * scale);
    writeNumber();
}

}  // namespace kit
