#include "shell/icon.h"

#include <map>
#include <memory>

#include "stage/device.h"
#include "stage/palette.h"
#include "stage/png.h"
#include "stage/stage.h"

namespace shell {

namespace palette = stage::palette;

namespace {

constexpr double margin = 5;  // px left and right of a picture

std::shared_ptr<const stage::Pixels> pictureOf(const std::string& key) {
    static std::map<std::string, std::shared_ptr<const stage::Pixels>> all;
    const auto known = all.find(key);
    if (known != all.end()) return known->second;
    auto read =
        stage::loadPng(stage::Stage::now().device().installFolder() + "icons/" + key + ".png");
    return all[key] = read ? std::make_shared<const stage::Pixels>(std::move(*read)) : nullptr;
}

void drawSimulation(stage::Drawing& art, const Row& row, double width, double height) {
    const bool upright = row.isPortraitCopy();
    const double w = upright ? 30 : width - 2 * margin, h = upright ? 48 : w * 5 / 8,
                 x = (width - w) / 2, y = (height - h) / 2;
    if (const auto picture = pictureOf(row.key)) art.image(picture, {x, y, w, h});
    if (upright)  // in the outline of a phone
        art.line(2.5, palette::ink).roundRect(x - 1.25, y - 1.25, w + 2.5, h + 2.5, 4);
    else
        art.line(1, palette::rule).rect(x, y, w, h);
    art.noLine();
    const double px = x + w - 9, py = y + h - 7;  // it can be played
    art.line(1.5, palette::card).fill(palette::accent).circle(px, py, 9).endFill().noLine();
    art.fill(palette::card).polygon({{px - 3, py - 4.5}, {px + 5, py}, {px - 3, py + 4.5}});
    art.endFill();
}

}  // namespace

void drawIcon(stage::Drawing& art, const Row& row, double width, double height) {
    const double cx = width / 2, cy = height / 2;
    switch (row.kind) {
        case Row::simulation:
            drawSimulation(art, row, width, height);
            break;
        case Row::chapter:  // an open book
            art.fill(palette::card)
                .path(
                    "M0 -9 Q-9 -15 -21 -12 L-21 10 Q-9 7 0 13 Z M0 -9 Q9 -15 21 -12 L21 10 Q9 7 0 "
                    "13 Z",
                    cx, cy)
                .endFill();
            art.line(2, palette::accent).moveTo(cx, cy - 9).lineTo(cx, cy + 13).noLine();
            break;
        case Row::link:  // a globe
            art.line(2.5, palette::accent).circle(cx, cy, 20).ellipse(cx, cy, 9, 20);
            art.moveTo(cx - 20, cy)
                .lineTo(cx + 20, cy)
                .moveTo(cx - 17, cy - 10)
                .lineTo(cx + 17, cy - 10)
                .moveTo(cx - 17, cy + 10)
                .lineTo(cx + 17, cy + 10)
                .noLine();
            break;
        case Row::languageSwitch:  // a speech bubble with letters
            art.fill(palette::accent)
                .roundRect(cx - 22, cy - 18, 44, 30, 8)
                .polygon({{cx - 10, cy + 12}, {cx - 12, cy + 21}, {cx + 2, cy + 12}})
                .endFill();
            art.line(2.5, palette::card)
                .moveTo(cx - 14, cy + 5)
                .lineTo(cx - 8, cy - 11)
                .lineTo(cx - 2, cy + 5)
                .moveTo(cx - 12, cy)
                .lineTo(cx - 4, cy);
            art.moveTo(cx + 4, cy - 8)
                .lineTo(cx + 16, cy - 8)
                .moveTo(cx + 10, cy - 12)
                .lineTo(cx + 10, cy - 8)
                .moveTo(cx + 14, cy - 8)
                .curveTo(cx + 13, cy + 1, cx + 4, cy + 5)
                .moveTo(cx + 6, cy - 8)
                .curveTo(cx + 8, cy + 1, cx + 16, cy + 5)
                .noLine();
            break;
    }
}

}  // namespace shell
