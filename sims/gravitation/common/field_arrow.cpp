#include "sims/gravitation/common/field_arrow.h"

#include <algorithm>

#include "common/app_strip.h"
#include "common/arrow.h"
#include "common/run_buttons.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr stage::Point button{13, 343};  // px: its left top corner
constexpr double rim = 1.25;             // px: light, so that the arrow is seen on every ground
constexpr double headSize = 20;          // px

void drawShaft(Drawing& art) {
    constexpr double width = 5, neck = 0.8;  // px; of the length: the head covers the rest
    const auto line = [&](double width, stage::Colour colour, double alpha, double end) {
        art.line({.width = width, .colour = colour, .alpha = alpha, .cap = stage::Cap::flat});
        art.moveTo(0, 0).lineTo(0, end * FieldArrow::length);
    };
    line(width + 2 * rim, palette::card, 1, neck);
    line(width, palette::field, 1, neck);
    line(width, palette::field, 0, 1);  // unseen: the item is as high as the whole arrow
    art.noLine();
}

void drawHead(Drawing& art) {
    art.line(2 * rim, palette::card);
    arrowHead(art, palette::field, 90, headSize);
    art.noLine();
    arrowHead(art, palette::field, 90, headSize);
}

void drawEraser(Drawing& white) {
    white.fill(palette::card).polygon({{-0.1, 0.42}, {-0.5, 0.06}, {-0.2, -0.24}, {0.2, 0.12}});
    white.endFill().line(0.09, palette::card);
    white.polygon({{-0.2, -0.24}, {0.12, -0.54}, {0.5, -0.18}, {0.2, 0.12}});
    white.polyline({{0.05, 0.42}, {0.5, 0.42}}).noLine();
}

}  // namespace

FieldArrow::FieldArrow(Item& scene)
    : MCcara(scene.add("MCcara")), MCsipka(scene.add("MCsipka")), scene(scene) {
    drawShaft(MCcara.art);
    drawHead(MCsipka.art);
}

void FieldArrow::addButton() {
    stage::Button& MCtlacitko =
        addRoundButton(scene, "MCtlacitko", palette::accent, drawEraser, button.x, button.y);
    MCtlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

void FieldArrow::setLength(double px) {
    // px: an arrow shorter than `whole` is thinner, with a smaller head.
    constexpr double whole = 28, least = 0.35;
    const double thickness = std::clamp(px / whole, least, 1.0);
    MCcara.scaleX = thickness;
    MCcara.scaleY = px / length;
    MCsipka.scaleX = thickness;
    MCsipka.scaleY = std::min(thickness, px / headSize);
}

void FieldArrow::leave() {
    for (const Item* now : {&MCcara, &MCsipka}) {
        Item& copy = scene.add("");
        scene.setIndex(copy, scene.indexOf(MCcara));  // below the button and the handle
        copy.art = now->art;
        copy.moveTo(now->place());
        copy.scaleX = now->scaleX;
        copy.scaleY = now->scaleY;
        copy.rotation = now->rotation;
        copy.finger = stage::Finger::through;
        poleObjektu.push_back(&copy);
    }
}

stage::Point FieldArrow::freePlace(stage::Point p, const stage::Rect& card) const {
    // px: the scene's size; the button's; the handle's radius, without and with some air.
    constexpr double width = 640, height = 400, size = 44, radius = 14, around = 16;
    constexpr double unit = width / AppStrip::screenWidth;
    p = {std::clamp(p.x, radius, width - radius), std::clamp(p.y, radius, height - radius)};
    if (p.x < button.x + size + radius) p.y = std::min(p.y, button.y - radius);
    if (p.x < card.right() + around) p.y = std::max(p.y, card.bottom() + around);
    if (p.x > width - AppStrip::across * unit - radius)
        p.y = std::max(p.y, AppStrip::withStore * unit + radius);
    return p;
}

void FieldArrow::tlacitkoKlik() {
    for (Item* copy : poleObjektu) scene.remove(*copy);
    poleObjektu.clear();
}

}  // namespace kit
