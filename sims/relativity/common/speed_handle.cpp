#include "sims/relativity/common/speed_handle.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double start = 40, yc = 26, yv = 56, thickness = 8;  // px: the bars
constexpr stage::Colour colourOfC = palette::energy, colourOfV = palette::velocity;
constexpr double tipLength = 18;  // px: of the arrows
constexpr double group = 31;      // px: three digits

}  // namespace

SpeedHandle::SpeedHandle(stage::Item& scene, const Settings& settings)
    : settings(settings),
      MCdelkac(scene.add("MCdelkac")),
      MCdelkav(scene.add("MCdelkav")),
      MCsipkav(scene.add("MCsipkav")),
      voditko(scene.add("voditko")) {
    buildBars(settings.card);
    buildNumbers(scene);
    buildHandle();
    nastaveniRychlosti();
}

void SpeedHandle::buildBars(const stage::Rect& r) {
    MCdelkac.moveTo(start, yc);
    stage::Drawing& art = MCdelkac.art;
    solidCard(art, {r.x - start, r.y - yc, r.width, r.height});
    art.fill(colourOfC).rect(0, -thickness / 2, settings.length - 10, thickness).endFill();
    stage::Drawing tip;
    arrowHead(tip, colourOfC, 0, tipLength);
    art.add(tip, stage::at(settings.length, 0));
    art.add(stage::formula("c", 18, colourOfC), stage::at(-22, -12));
    art.add(stage::formula("v", 18, colourOfV), stage::at(-22, yv - yc - 12));

    MCdelkav.art.fill(colourOfV).rect(0, -thickness / 2, 100, thickness).endFill();
    MCdelkav.moveTo(start, yv);
    arrowHead(MCsipkav.art, colourOfV, 0, tipLength);
    MCsipkav.y = yv;
}

void SpeedHandle::buildNumbers(stage::Item& scene) {
    constexpr double size = 16;  // px: of the digits
    const auto write = [this](const char* text, stage::Colour colour, stage::Point at) {
        MCdelkac.art.add(stage::outlines(text, {.size = size, .colour = colour, .bold = true}),
                         stage::at(at.x - start, at.y - yc));
    };
    double right = 0;  // px: each group ends above that of v
    for (const char* three : {"299", "792", "458"}) {
        right += group;
        const double width = stage::measure(three, {.size = size, .bold = true}).width;
        write(three, colourOfC, settings.c + stage::Point{right - width, 0});
    }
    const stage::Point unit{3 * group + 5, 0};
    write("m/s", colourOfC, settings.c + unit);
    write("m/s", colourOfV, settings.v + unit);

    const auto field = [&](const char* name, int place) {
        auto& text = scene.add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = size, .colour = colourOfV, .bold = true, .align = stage::TextFormat::right},
            44.0, 24.0);
        text.moveTo(settings.v + stage::Point{group * (place + 1) - 44, 0});
        return &text;
    };
    rychlostv1 = field("rychlostv1", 0);
    rychlostv2 = field("rychlostv2", 1);
    rychlostv3 = field("rychlostv3", 2);
}

void SpeedHandle::buildHandle() {
    voditko.moveTo(start + settings.atFirst * settings.length, yv + 22);
    handle(voditko.art, Ways::aside, {.size = 35, .finger = 44});
    voditko.handCursor = true;
    voditko.onPress = [this](auto&) {
        if (mayMove()) voditko.startDrag(stage::Rect{20, voditko.y, 30 + settings.length, 0});
    };
    voditko.onMove = [this](auto&) {
        if (!mayMove()) return;
        nastaveniRychlosti();
        if (onMove) onMove();
    };
    voditko.onRelease = [this](auto&) {
        voditko.stopDrag();
        nastaveniRychlosti();
        voditko.x = MCsipkav.x;  // back to the arrow's tip, where it was dragged past it
        if (onLetGo) onLetGo();
    };
}

void SpeedHandle::nastaveniRychlosti() {
    const double w =
        std::clamp(voditko.x - start, 0.0, settings.length * settings.fastest / speedOfLight);
    MCdelkav.setWidth(std::max(0.0, w - 10));
    MCsipkav.x = start + w;
    MCsipkav.scaleX = std::min(w / tipLength, 1.0);  // a short arrow is all head

    double v = stage::rounded(w * speedOfLight / settings.length);
    const int k = v == 0 ? 0 : int(std::floor(std::log10(v)));
    if (k > 2) {
        const double unit = std::pow(10, k - 2);
        v = unit * stage::rounded(v / unit);
    }
    rychlostv = v;
    POSUN = settings.light * v / speedOfLight;

    const long whole = long(v);
    const long millions = k < 6 ? 0 : whole / 1'000'000;
    const long thousands = whole / 1000 - 1000 * millions;
    const auto threeDigits = [](long n) { return std::to_string(1000 + n).substr(1); };
    rychlostv1->setText(k < 6 ? "" : std::to_string(millions));
    rychlostv2->setText(k < 3 ? "" : k < 6 ? std::to_string(thousands) : threeDigits(thousands));
    rychlostv3->setText(k < 3 ? std::to_string(whole) : threeDigits(whole % 1000));
}

}  // namespace kit
