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

constexpr double startX = 40, thickness = 8;  // px: the bars
// Dark enough for thin letters on white.
constexpr stage::Colour colourOfC = 0xC05600, colourOfV = palette::velocity;
constexpr double tipLength = 18;  // px: of the arrows
constexpr double group = 31;      // px: three digits

}  // namespace

SpeedHandle::SpeedHandle(stage::Item& scene, const Settings& settings)
    : settings(settings),
      MCdelkac(scene.add("MCdelkac")),
      MCdelkav(scene.add("MCdelkav")),
      MCsipkav(scene.add("MCsipkav")),
      grip(scene.add("voditko")) {
    buildBars(settings.card);
    buildNumbers(scene);
    buildHandle();
    nastaveniRychlosti();
}

void SpeedHandle::buildBars(const stage::Rect& r) {
    MCdelkac.moveTo(startX, yOfC);
    stage::Drawing& art = MCdelkac.art;
    solidCard(art, {r.x - startX, r.y - yOfC, r.width, r.height});
    art.fill(colourOfC).rect(0, -thickness / 2, settings.length - 10, thickness).endFill();
    stage::Drawing tip;
    arrowHead(tip, colourOfC, 0, tipLength);
    art.add(tip, stage::at(settings.length, 0));
    art.add(stage::formula("c", 18, colourOfC), stage::at(-22, -12));
    art.add(stage::formula("v", 18, colourOfV), stage::at(-22, yOfV - yOfC - 12));

    MCdelkav.art.fill(colourOfV).rect(0, -thickness / 2, 100, thickness).endFill();
    MCdelkav.moveTo(startX, yOfV);
    arrowHead(MCsipkav.art, colourOfV, 0, tipLength);
    MCsipkav.y = yOfV;
}

void SpeedHandle::buildNumbers(stage::Item& scene) {
    constexpr double size = 16;  // px: of the digits
    const auto write = [this](const char* text, stage::Colour colour, stage::Point at) {
        MCdelkac.art.add(stage::outlines(text, {.size = size, .colour = colour, .bold = true}),
                         stage::at(at.x - startX, at.y - yOfC));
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
    millionsText = field("rychlostv1", 0);
    thousandsText = field("rychlostv2", 1);
    unitsText = field("rychlostv3", 2);
}

void SpeedHandle::buildHandle() {
    grip.moveTo(startX + settings.atFirst * settings.length, yOfV + 22);
    grip.art.fill(0, 0).rect(-22, -34, 44, 34).endFill();  // the arrow's tip can be taken, too
    handle(grip.art, Ways::aside, {.size = 35, .finger = 44});
    grip.handCursor = true;
    grip.onPress = [this](auto&) {
        if (mayMove()) grip.startDrag(stage::Rect{20, grip.y, 30 + settings.length, 0});
    };
    grip.onMove = [this](auto&) {
        if (!mayMove()) return;
        nastaveniRychlosti();
        if (onMove) onMove();
    };
    grip.onRelease = [this](auto&) {
        if (!grip.isDragged()) return;  // a finger from elsewhere is lifted over it
        grip.stopDrag();
        nastaveniRychlosti();
        grip.x = MCsipkav.x;  // back to the arrow's tip, where it was dragged past it
        if (onLetGo) onLetGo();
    };
}

void SpeedHandle::nastaveniRychlosti() {
    const double w =
        std::clamp(grip.x - startX, 0.0, settings.length * settings.fastest / speedOfLight);
    MCdelkav.setWidth(std::max(0.0, w - 10));
    MCsipkav.x = startX + w;
    MCsipkav.scaleX = std::min(w / tipLength, 1.0);  // a short arrow is all head

    double v = stage::rounded(w * speedOfLight / settings.length);
    const int k = v == 0 ? 0 : int(std::floor(std::log10(v)));
    if (k > 2) {
        const double unit = std::pow(10, k - 2);
        v = unit * stage::rounded(v / unit);
    }
    speed = v;
    POSUN = settings.light * v / speedOfLight;

    const long whole = long(v);
    const long millions = k < 6 ? 0 : whole / 1'000'000;
    const long thousands = whole / 1000 - 1000 * millions;
    const auto threeDigits = [](long n) { return std::to_string(1000 + n).substr(1); };
    millionsText->setText(k < 6 ? "" : std::to_string(millions));
    thousandsText->setText(k < 3 ? "" : k < 6 ? std::to_string(thousands) : threeDigits(thousands));
    unitsText->setText(k < 3 ? std::to_string(whole) : threeDigits(whole % 1000));
}

}  // namespace kit
