#include "sims/thermodynamics/mf_teplota_varu/gauges.h"

#include <cmath>

#include "common/art.h"
#include "stage/text.h"

namespace mf_teplota_varu {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double dialStart = 135, dialEnd = 405;            // degrees of a gauge's dial
constexpr double barometerStart = 112, barometerEnd = 428;  // degrees of the barometer's

Point point(double angle, double r) { return stage::polar(r, stage::radians(angle)); }

void drawTicks(Drawing& art, double from, double step, int count, double r1, double r2) {
    for (int i = 0; i < count; ++i) {
        const Point a = point(from + i * step, r1), b = point(from + i * step, r2);
        art.moveTo(a).lineTo(b);
    }
}

void drawCase(Drawing& art, double r) {
    const kit::Tone brass = kit::tone(palette::brass);
    art.line(2, brass.edge).fill(brass.lit).circle(0, 0, r).endFill();
    art.line(1.5, brass.shaded).fill(0xFFFEFA).circle(0, 0, r - 11).endFill().noLine();
}

// In the middle of its item, on a light plate.
void addCaption(Item& item, const std::string& text, const stage::TextFormat& format,
                Point offset = {}) {
    const stage::TextSize s = stage::measure(text, format);
    item.art.fill(0xFFFEFA, 0.85);
    item.art.roundRect(offset.x - s.width / 2 - 2, offset.y - s.height / 2 + 2, s.width + 4,
                       s.height - 4, 4);
    item.art.endFill();
    auto& field = item.add<stage::Text>("cislo", text, format);
    field.moveTo(offset.x - s.width / 2, offset.y - s.height / 2);
}

}  // namespace

PressureGauge::PressureGauge(Kind kind) : Bourdon(92), kind(kind) {
    drawCase(art, 174);
    MCstupnice.moveTo(axle);
    setIndex(MCstupnice, 1);  // over the tube, under the works
    const struct {
        const char *name, *text;
        bool isShown;
    } units[] = {{"MCjednotkyPodtlak", "\xE2\x88\x92 kPa", kind == vacuum},
                 {"MCjednotkyPretlak", "kPa", kind == overpressure}};
    for (const auto& unit : units) {
        Item& item = add(unit.name);
        item.moveTo(0, 84);
        addCaption(item, unit.text, {.size = 28, .colour = kind == overpressure ? 0xFF0000u : 0u});
        item.visible = unit.isShown;
        setIndex(item, 2);
    }
    kind == vacuum ? drawVacuumScale() : drawOverpressureScale();
    setPressure(0);
}

Item& PressureGauge::addNumber(const std::string& name, const std::string& text,
                               stage::Colour colour, Point offset) {
    Item& item = add(name);
    addCaption(item, text, {.size = colour == 0 ? 30.0 : 34.0, .colour = colour, .bold = true},
               offset);
    item.setScale(0.8);
    setIndex(item, 2);
    return item;
}

void PressureGauge::drawVacuumScale() {
    constexpr double r = 116;
    Drawing& art = MCstupnice.art;
    art.line(1, 0x000000);
    drawTicks(art, dialStart, 27, 11, r, r + 12);
    drawTicks(art, dialStart, 5.4, 51, r + 6, r + 12);
    art.line({.width = 5, .cap = stage::Cap::flat});
    drawTicks(art, dialStart, 27, 11, r, r - 8);
    art.noLine();
    for (int v = 0; v <= 100; v += 20) {
        const double angle = dialEnd - 2.7 * v;
        Item& item = add("MCcerna" + std::to_string(v) + "v");
        item.moveTo(axle + point(angle, 104));
        // Inside the ticks, whichever way that is.
        addCaption(item, std::to_string(v), {.size = 28, .colour = 0, .bold = true},
                   point(angle, -20));
        setIndex(item, 2);
    }
}

void PressureGauge::drawOverpressureScale() {
    Drawing& art = MCstupnice.art;
    const struct {
        double r;
        int outward;
        stage::Colour colour;
    } scales[] = {{106, 1, 0x000000}, {102, -1, 0xFF0000}};
    for (const auto& s : scales) {
        art.line(1, s.colour).moveTo(point(dialStart, s.r));
        for (int a = int(dialStart); a <= dialEnd; ++a) art.lineTo(point(a, s.r));
        drawTicks(art, dialStart, 10.8, 26, s.r, s.r + s.outward * 20);
        drawTicks(art, dialStart, 5.4, 51, s.r, s.r + s.outward * 10);
        art.line({.width = 5, .colour = s.colour, .cap = stage::Cap::flat});
        drawTicks(art, dialStart, 54, 6, s.r + s.outward * 14, s.r + s.outward * 22);
        art.noLine();
    }
    const char* blackNumbers[] = {"0", "0.5", "1.0", "1.5", "2.0", "2.5"};
    const char* names[] = {"0", "05", "10", "15", "20", "25"};
    for (int i = 0; i < 6; ++i) {
        const double angle = dialStart + 54 * i;
        const bool isLast = i == 5;
        Item& black = addNumber(std::string("MCcerna") + names[i], blackNumbers[i], 0x000000);
        black.moveTo(axle + point(angle, isLast ? 154 : 140));
        black.rotation = isLast ? angle - 90 : angle + 90;
        // Inside the marks, not on them. 200 is the widest across its own.
        Item& red = addNumber("MCcervena" + std::to_string(50 * i), std::to_string(50 * i),
                              0xFF0000, point(angle, i == 4 ? -21 : -16));
        red.moveTo(axle + point(angle, 74));
        setIndex(red, indexOf(get<Item>("MCkolecko")) - 1);  // over the lever, under the pointer
    }
    addCaption(get<Item>("MCjednotkyPretlak"), "bar", {.size = 28},
               {0, 29});  // of the black numbers
}

void PressureGauge::showPressure(double p) {
    constexpr double whole = 70;  // the works' way from one end of the dial to the other
    const double reading =
        kind == vacuum ? whole * p / TLAK0 : whole * (p - TLAK0) / 250000;  // to 2.5 bar
    setPressure(std::trunc(reading));
}

Barometer::Barometer() {
    drawCase(art, 160);
    constexpr double r = 116;                                      // px
    constexpr double mark = (barometerEnd - barometerStart) / 14;  // degrees: 5 hPa
    Drawing& scales = MCstupnice.art;
    scales.line(1, 0x000000);
    drawTicks(scales, barometerStart, mark, 15, r, r + 24);
    drawTicks(scales, barometerStart, mark / 5, 71, r, r + 12);
    scales.noLine();
    for (int i = 0; i < 7; ++i) {
        const int hPa = 980 + 10 * i;
        const double angle = barometerStart + mark * (2 * i + 1);
        const bool isLow = i == 0 || i == 6;
        Item& item = add("MC" + std::to_string(hPa));
        item.moveTo(point(angle, 110));
        item.rotation = angle + (isLow ? 270 : 90);
        addCaption(item, std::to_string(hPa), {.size = 28, .colour = 0, .bold = true},
                   {0, isLow ? -14.0 : 14.0});
    }
    const stage::TextFormat format{.size = 28, .colour = palette::softInk};
    art.add(stage::outlines("hPa", format),
            stage::at(-stage::measure("hPa", format).width / 2, 50));
    Drawing& needle = MCrucicka.art;
    needle.line(0.8, 0x10202F).fill(0x24476B);
    needle.polygon({{-34, -4}, {50, -3}, {76, 0}, {50, 3}, {-34, 4}}).endFill().noLine();
    kit::ball(needle, 0, 0, 8, palette::brass);
    raise(MCrucicka);
}

void Barometer::vypocitejTlakBarometr(double p) {
    MCrucicka.rotation = stage::onLine(p, {TLAK1, barometerStart}, {TLAK2, barometerEnd});
}

}  // namespace mf_teplota_varu
