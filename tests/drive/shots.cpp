#include "tests/drive/shots.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "stage/palette.h"
#include "stage/png.h"
#include "stage/text.h"
#include "tests/drive/driver.h"

namespace drive {

namespace {

constexpr int framesBefore = 48;
constexpr int sheetColumns = 4;
constexpr double cellWidth = 480, cellHeight = 330, pictureHeight = 300, gap = 10;  // px

bool saveSheet(const std::string& folder, const std::vector<std::string>& keys) {
    const int rows = (int(keys.size()) + sheetColumns - 1) / sheetColumns;
    World sheet(
        {.key = "host", .width = int(sheetColumns * cellWidth), .height = int(rows * cellHeight)});
    stage::Item& paper = sheet.stage.root().add("sheet");
    paper.art.fill(stage::palette::shade)
        .rect(0, 0, sheetColumns * cellWidth, rows * cellHeight)
        .endFill();
    for (int i = 0; i < int(keys.size()); ++i) {
        auto picture = stage::loadPng(folder + "/" + keys[i] + ".png");
        if (!picture) continue;
        stage::Item& cell = paper.add(keys[i]);
        cell.moveTo(i % sheetColumns * cellWidth + gap / 2,
                    i / sheetColumns * cellHeight + gap / 2);
        cell.art.image(std::make_shared<stage::Pixels>(std::move(*picture)),
                       {0, 0, cellWidth - gap, pictureHeight - gap});
        cell.add<stage::Text>("key", keys[i], stage::TextFormat{.size = 16}).y =
            pictureHeight - gap + 4;
    }
    return stage::savePng(sheet.picture(), folder + "/sheet.png");
}

struct Part {
    int x, y, width, height;  // px of the whole picture
};

// What an icon shows. Thin lines on a pale ground vanish when all of it is shrunk: there it is the
// part in which most is drawn, above the controls.
Part tellingPart(const stage::Pixels& picture) {
    constexpr int cell = 32;             // px
    constexpr unsigned darkBelow = 150;  // of 255: a channel of what is dark or has a strong colour
    constexpr double pale = 0.07;        // the share of dark pixels below which a picture is pale
    constexpr double controls = 0.84;    // of the height, where they begin
    const int columns = picture.width() / cell, rows = picture.height() / cell;
    std::vector<int> dark(std::size_t(columns * rows));
    int all = 0;
    for (int y = 0; y < int(picture.height() * controls); ++y) {
        for (int x = 0; x < columns * cell; ++x) {
            const std::uint32_t p = picture.row(y)[x];
            const bool isDark = std::min({p & 255, p >> 8 & 255, p >> 16 & 255}) < darkBelow;
            dark[y / cell * columns + x / cell] += isDark;
            all += isDark;
        }
    }
    const Part whole{0, 0, picture.width(), picture.height()};
    if (all > pale * picture.width() * picture.height()) return whole;

    // In cells: three fifths of the picture's width, in its own shape.
    const int w = columns * 3 / 5, h = w * picture.height() / picture.width();
    Part best = whole;
    int most = -1;
    for (int y = 0; y + h <= int(rows * controls) + 1; ++y) {
        for (int x = 0; x + w <= columns; ++x) {
            int inside = 0;
            for (int k = 0; k < w * h; ++k) inside += dark[(y + k / w) * columns + x + k % w];
            if (inside <= most) continue;
            most = inside;
            best = {x * cell, y * cell, w * cell, h * cell};
        }
    }
    return best;
}

stage::Pixels cutOut(const stage::Pixels& picture, const Part& part) {
    stage::Pixels cut(part.width, part.height);
    for (int y = 0; y < part.height; ++y)
        std::copy_n(picture.row(part.y + y) + part.x, part.width, cut.row(y));
    return cut;
}

// Each pixel the mean of a square of them.
stage::Pixels reduced(const stage::Pixels& large, int by) {
    stage::Pixels small(large.width() / by, large.height() / by);
    for (int y = 0; y < small.height(); ++y) {
        for (int x = 0; x < small.width(); ++x) {
            int sum[3] = {0, 0, 0};
            for (int k = 0; k < by * by; ++k) {
                const std::uint32_t p = large.row(y * by + k / by)[x * by + k % by];
                for (int c = 0; c < 3; ++c) sum[c] += int(p >> 8 * c & 255);
            }
            const int n = by * by;
            small.row(y)[x] =
                0xFF000000 | std::uint32_t(stage::rgb(sum[2] / n, sum[1] / n, sum[0] / n));
        }
    }
    return small;
}

}  // namespace

bool takeIcon(const std::string& key, const std::string& file, const std::string& script) {
    constexpr int width = 256;  // px, about
    Driver driver;
    if (script.empty()) {
        driver.run("open " + key);
        driver.run("frames " + std::to_string(framesBefore));
    }
    std::ifstream lines(script);
    for (std::string line; std::getline(lines, line);) driver.run(line);
    const stage::Pixels& picture = driver.opened().picture();
    const Part whole{0, 0, picture.width(), picture.height()};
    const stage::Pixels shown = cutOut(picture, script.empty() ? tellingPart(picture) : whole);
    return stage::savePng(reduced(shown, shown.width() / width), file);
}

bool takeShots(const std::string& folder, std::vector<std::string> keys) {
    std::filesystem::create_directories(folder);
    if (keys.empty()) keys = installedKeys();
    bool all = true;
    for (const std::string& key : keys) {
        try {
            World world({.key = key});
            for (int i = 0; i < framesBefore; ++i) world.frame();
            if (!stage::savePng(world.picture(), folder + "/" + key + ".png"))
                throw std::runtime_error("can't write");
            std::cout << folder << "/" << key << ".png\n";
        } catch (const std::exception& problem) {
            std::cout << key << ": " << problem.what() << "\n";
            all = false;
        }
    }
    return saveSheet(folder, keys) && all;
}

}  // namespace drive
