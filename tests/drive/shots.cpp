#include "tests/drive/shots.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "stage/palette.h"
#include "stage/png.h"
#include "stage/text.h"
#include "tests/drive/driver.h"
#include "tests/drive/processes.h"

namespace drive {

namespace fs = std::filesystem;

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

// Each pixel the mean of a square of them, in colours so coarse that the file is a third smaller.
stage::Pixels reduced(const stage::Pixels& large, int by) {
    constexpr int step = 5;  // of 255
    stage::Pixels small(large.width() / by, large.height() / by);
    for (int y = 0; y < small.height(); ++y) {
        for (int x = 0; x < small.width(); ++x) {
            int sum[3] = {0, 0, 0};
            for (int k = 0; k < by * by; ++k) {
                const std::uint32_t p = large.row(y * by + k / by)[x * by + k % by];
                for (int c = 0; c < 3; ++c) sum[c] += int(p >> 8 * c & 255);
            }
            const int n = by * by * step;
            for (int& s : sum) s = (s + n / 2) / n * step;
            small.row(y)[x] = 0xFF000000 | std::uint32_t(stage::rgb(sum[2], sum[1], sum[0]));
        }
    }
    return small;
}

// With another version of the fonts letters stand a little elsewhere: each pixel is compared with
// the nine around its place in the other picture, and a few may still differ.
bool looksLike(const stage::Pixels& a, const stage::Pixels& b) {
    constexpr int tolerance = 8, few = 16;  // of 255; pixels
    const auto isStrange = [](const stage::Pixels& in, const stage::Pixels& to, int x, int y) {
        for (int shift = 0; shift < 24; shift += 8) {
            const int value = int(in.colour(x, y) >> shift & 255);
            int least = 255, most = 0;
            for (int k = 0; k < 9; ++k) {
                const int other = int(to.colour(x + k % 3 - 1, y + k / 3 - 1) >> shift & 255);
                least = std::min(least, other);
                most = std::max(most, other);
            }
            if (value < least - tolerance || value > most + tolerance) return true;
        }
        return false;
    };
    if (a.width() != b.width() || a.height() != b.height()) return false;
    int strange = 0;
    for (int y = 0; y < a.height(); ++y)
        for (int x = 0; x < a.width(); ++x)
            strange += isStrange(a, b, x, y) || isStrange(b, a, x, y);
    return strange <= few;
}

stage::Pixels iconOf(const std::string& key, const std::string& script) {
    constexpr int longSide = 256;  // px, about
    Driver driver;
    driver.threads = 1;
    std::ifstream lines(script);
    if (!lines) {
        driver.run("open " + key + (key.ends_with("_vert") ? " size=800x1280" : ""));
        driver.run("frames " + std::to_string(framesBefore));
    }
    for (std::string line; std::getline(lines, line);) driver.run(line);
    const stage::Pixels& picture = driver.opened().picture();
    const Part whole{0, 0, picture.width(), picture.height()};
    const Part part = driver.part ? *driver.part : lines.is_open() ? whole : tellingPart(picture);
    const bool isInside = part.x >= 0 && part.y >= 0 && part.x + part.width <= picture.width() &&
                          part.y + part.height <= picture.height();
    if (!isInside || std::max(part.width, part.height) % longSide != 0)
        throw std::runtime_error("part: in the picture, its longer side a multiple of 256 px");
    const stage::Pixels shown = cutOut(picture, part);
    return reduced(shown, std::max(shown.width(), shown.height()) / longSide);
}

}  // namespace

bool checkIcons(const std::vector<std::string>& files, const std::string& changed) {
    if (!changed.empty()) fs::create_directories(changed);
    return inProcesses(files, [&](const std::string& file) {
        const fs::path folder = fs::path(file).parent_path();
        const std::string key = folder.filename();
        const stage::Pixels icon = iconOf(key, folder / "icon.drive");
        const auto before = stage::loadPng(file);
        if (before && looksLike(icon, *before)) return;
        const std::string target = changed.empty() ? file : changed + "/" + key + ".png";
        if (!stage::savePng(icon, target)) throw std::runtime_error("can't write " + target);
        if (changed.empty()) return;
        const std::string found = before ? "looks different now, see " + target : "is missing";
        throw std::runtime_error(found + "; ./check icons " + key + " puts a new one there");
    });
}

bool takeShots(const std::string& folder, std::vector<std::string> keys) {
    fs::create_directories(folder);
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
