// Polarising filters: one over a liquid-crystal clock, whose light is polarised, and two over a
// text, which they darken by the angle between them.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/light/opt_polarizacefiltr/filter.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/text.h"
#include "stage/time.h"

namespace opt_polarizacefiltr {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

enum Screen { clock = 2, device };

// Opacity: of a crossed filter, and what each degree towards that adds.
constexpr double darkest = 0.98, darkening = darkest / 90;
constexpr stage::Rect lcd{34, 26, 572, 262};  // px: the clock's window
constexpr double benchY = 292;
constexpr stage::Rect deviceDisplay{34, 26, 572, 290};  // px: the device's
// px: the width of the facts about the device, which the filters hardly cover at first.
constexpr double factsWidth = 174;
constexpr stage::Colour crystal = 0x1E2A22, ground = 0xC3D2B8;
constexpr const char* days[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                "Thursday", "Friday", "Saturday"};

// Segments: above, upper left, upper right, middle, lower left, lower right, below.
constexpr int patterns[] = {0x77, 0x24, 0x5D, 0x6D, 0x2E, 0x6B, 0x7B, 0x25, 0x7F, 0x6F};
constexpr int blank = -1;

// A part of the display: dark crystal, or a faint trace of it.
Film::Draw crystalPart(std::function<void(Drawing&)> shape) {
    return [shape](Drawing& d, int frame) {
        d.fill(crystal, frame == 1 ? 0.95 : 0.05);
        shape(d);
        d.endFill();
    };
}

Film& addSegment(Item& digit, int i, double h) {
    const double w = h / 2, t = h * 0.065;
    const struct {
        Point from;
        bool lies;
    } segments[] = {{{0, 0}, true},      {{0, 0}, false},     {{w, 0}, false}, {{0, h / 2}, true},
                    {{0, h / 2}, false}, {{w, h / 2}, false}, {{0, h}, true}};
    const Point from = segments[i].from;
    const bool lies = segments[i].lies;
    const double length = lies ? w : h / 2;
    return digit.add<Film>(
        "MCs" + std::to_string(i + 1), 2, crystalPart([=](Drawing& d) {
            const double a = t * 0.2, b = length - a;
            const auto p = [&](double along, double across) {
                return lies ? Point{from.x + along, from.y + across}
                            : Point{from.x + across, from.y + along};
            };
            d.polygon({p(a, 0), p(a + t, -t), p(b - t, -t), p(b, 0), p(b - t, t), p(a + t, t)});
        }),
        false);
}

class Polarisation : public stage::Module {
public:
    Polarisation();

private:
    void addClock();
    void addDevice();
    Item& addDisplay(const char* name, Point place, double height, double gap);
    void nastavSegment(Item& display, int place, int digit);            // shows a digit
    void setPair(Item& display, int place, int number, bool withZero);  // of two digits
    void dejCas();                                                      // on the clock
    void nastavDatum();         // what the device says of itself
    void nastavViditelnost();   // how dark the clock is
    void nastavViditelnost2();  // how dark the overlap is
    void kreslitPrunik();       // the overlap

    int cas = 0;             // frames since the last refresh
    double viditelnost = 0;  // opacity of the overlap

    Item &clockScreen = add("obraz1"), &deviceScreen = add("obraz2");
    // The clock's window, the date, the time.
    Item &window = clockScreen.add("okno"), &MCdatum = addDisplay("MCdatum", {74, 56}, 44, 26),
         &MCcas = addDisplay("MCcas", {66, 134}, 108, 40);
    Film *MCampm, *MCden;                               // AM or PM, the weekday
    Item& MCpolarizator = window.add("MCpolarizator");  // what the filter holds back
    Filter clockFilter{clockScreen, "", {352, 176}, -stage::pi / 4};

    std::array<Text*, 8> texts;
    Item& MCpaprsek = deviceScreen.add("MCpaprsek");  // where the filters overlap
    Filter leftFilter{deviceScreen, "1", {336, 160}, stage::pi / 4},
        rightFilter{deviceScreen, "2", {451.5, 160}, 0};

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (++cas < size.framesPerSecond) return;
                                       cas = 0;
                                       frame() == clock ? dejCas() : nastavDatum();
                                   }};
};

Polarisation::Polarisation() : Module({640, 400}, device) {
    kit::room(*this, benchY);
    addClock();
    addDevice();
    hold(clockScreen, clock, clock);
    hold(deviceScreen, device, device);

    // Neither filter lies over the other one's handles.
    for (Filter* f : {&leftFilter, &rightFilter}) {
        deviceScreen.raise(f->MCukazovatkoT);
        deviceScreen.raise(f->MCukazovatkoR);
    }

    clockFilter.afterMove = clockFilter.afterTurn = [this] { nastavViditelnost(); };
    for (Filter* f : {&leftFilter, &rightFilter}) {
        f->afterMove = [this] { kreslitPrunik(); };
        f->afterTurn = [this] { nastavViditelnost2(); };
    }
    kit::addArrowButton(*this, "MCnext", true, 580, 350).onTap = [this](auto&) {
        goTo(frame() == clock ? device : clock);
        stage::Stage::now().skipSecondClick();  // it would lead back
    };
    kit::addLogoButton(*this, 16, 346);
    // A handle that is put down on a button stays within reach.
    raise(clockScreen);
    raise(deviceScreen);
    rule(clock, [this] {
        cas = 0;
        nastavViditelnost();
        dejCas();
    });
    rule(device, [this] {
        cas = 0;
        nastavViditelnost2();
        nastavDatum();
    });
    akceKresleni.start();
    goTo(clock);
}

// --- The clock

void Polarisation::addClock() {
    kit::plate(clockScreen.art, {lcd.x - 16, lcd.y - 14, lcd.width + 32, lcd.height + 28}, 18,
               0x3C4854);
    clockScreen.art.fill(ground).roundRect(lcd.x, lcd.y, lcd.width, lcd.height, 8).endFill();
    window.clip = lcd;
    const auto letters = [](const std::string& text, double size) {
        return stage::outlines(text, {.size = size, .colour = crystal, .bold = true});
    };
    MCampm = &window.add<Film>(
        "MCampm", 2,
        [letters](Drawing& d, int frame) { d.add(letters(frame == 1 ? "AM" : "PM", 26)); }, false);
    MCampm->moveTo(552, 220);
    MCden = &window.add<Film>(
        "MCden", 7,
        [letters](Drawing& d, int frame) {
            d.add(letters(std::string(days[frame - 1]).substr(0, 3), 44));
        },
        false);
    MCden->moveTo(460, 50);
    window.art.fill(crystal, 0.95);
    for (const double x : {209.0, 377.0}) window.art.rect(x, 166, 8, 8).rect(x, 202, 8, 8);
    for (const double x : {132.0, 210.0}) window.art.rect(x, 76, 14, 5);
    window.art.endFill();
    window.raise(MCpolarizator);
    MCpolarizator.art.fill(0x0B0F0C).circle(0, 0, prumer / 2).endFill();
}

// Three pairs of digits, `gap` px between them.
Item& Polarisation::addDisplay(const char* name, Point place, double height, double gap) {
    Item& item = window.add(name);
    item.moveTo(place);
    for (int i = 0; i < 6; ++i) {
        Item& digit = item.add("MCs" + std::to_string(i + 1));
        digit.x = i * height * 0.68 + (i / 2) * (gap - height * 0.18);
        digit.art.fill(0, 0).rect(0, 0, height / 2, height).endFill();
        for (int s = 0; s < 7; ++s) addSegment(digit, s, height);
    }
    return item;
}

void Polarisation::nastavSegment(Item& display, int place, int digit) {
    Item& item = *display.child("MCs" + std::to_string(place));
    const int pattern = digit == blank ? 0 : patterns[digit];
    for (int s = 0; s < 7; ++s) dynamic_cast<Film&>(item.child(s)).goTo(pattern >> s & 1 ? 1 : 2);
}

void Polarisation::setPair(Item& display, int place, int number, bool withZero) {
    nastavSegment(display, place, number < 10 && !withZero ? blank : number / 10);
    nastavSegment(display, place + 1, number % 10);
}

void Polarisation::dejCas() {
    const stage::Moment now = stage::Stage::now().device().now();
    setPair(MCdatum, 1, now.year % 100, false);
    setPair(MCdatum, 3, now.month, false);
    setPair(MCdatum, 5, now.day, false);
    setPair(MCcas, 1, now.hour > 12 ? now.hour - 12 : now.hour, false);
    setPair(MCcas, 3, now.minute, true);
    setPair(MCcas, 5, now.second, true);
    MCampm->goTo(now.hour >= 12 ? 2 : 1);
    MCden->goTo(now.weekday + 1);
}

// The display's light swings upright: a filter that lies holds it back.
void Polarisation::nastavViditelnost() {
    double a = stage::rounded(std::abs(stage::degrees(clockFilter.uhel)));
    if (a > 90) a = 180 - a;
    MCpolarizator.alpha = std::max(0.0, darkest - darkening * a);
    MCpolarizator.moveTo(clockFilter.MCfiltr.place());
}

// --- The device

// A balloon of many colours, its widest place at (0, 0).
void drawBalloon(Drawing& d, double r) {
    const auto band = [&d, r](double w) {
        d.moveTo(-w, 0).cubicTo(-w, -0.56 * r, -0.56 * w, -r, 0, -r);
        d.cubicTo(0.56 * w, -r, w, -0.56 * r, w, 0);
        d.cubicTo(w, 0.5 * r, 0.2 * w, r, 0.18 * w, 1.3 * r).lineTo(-0.18 * w, 1.3 * r);
        d.cubicTo(-0.2 * w, r, -w, 0.5 * r, -w, 0).endFill();
    };
    double w = r;
    for (const stage::Colour colour : {0xE5483F, 0xF39A2B, 0xFAD232, 0x46B35A, 0x2F7FD6}) {
        d.fill(colour);
        band(w);
        w -= 0.2 * r;
    }
    d.fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.35}, {0.4, 0xFFFFFF, 0}, {1, 0x000000, 0.25}},
                           .box = {-r, -r, 2 * r, 2.3 * r},
                           .turn = 20});
    band(r);
    d.line(kit::thin, 0x5B4630);
    for (const double s : {-1.0, 1.0})
        d.moveTo(s * 0.17 * r, 1.3 * r).lineTo(s * 0.12 * r, 1.6 * r);
    d.noLine();
    kit::plate(d, {-0.15 * r, 1.58 * r, 0.3 * r, 0.24 * r}, 2, palette::wood);
}

// The picture on its screen, bright enough to be seen through both filters.
void drawBackground(Drawing& d) {
    const stage::Rect& r = deviceDisplay;
    d.fill(stage::Gradient{.stops = {{0, 0x6FB9F2}, {1, 0xE4F4FF}}, .box = r, .turn = 90});
    d.roundRect(r.x, r.y, r.width, r.height, 6).endFill();
    kit::cloud(d, 270, 76, 70);
    kit::cloud(d, 520, 120, 90);
    const double bottom = r.bottom(), right = r.right();
    d.fill(0x8DC46C).moveTo(r.x + 100, bottom).cubicTo(260, 200, 380, 270, 450, 262);
    d.cubicTo(520, 254, 560, 226, right, 232)
        .lineTo(right, bottom - 6)
        .curveTo(right, bottom, right - 6, bottom);
    d.endFill();
    d.fill(0x5FA64B).moveTo(r.x + 100, bottom).cubicTo(280, 262, 330, 266, 400, 290);
    d.cubicTo(460, 306, 540, 262, right, 270)
        .lineTo(right, bottom - 6)
        .curveTo(right, bottom, right - 6, bottom);
    d.endFill();
    for (const auto& [x, y, height] : {std::array{244.0, 286.0, 40.0}, {556.0, 282.0, 46.0}})
        kit::tree(d, x, y, height, 1);
    Drawing large, small;
    drawBalloon(large, 60);
    drawBalloon(small, 20);
    d.add(large, stage::at(394, 100)).add(small, stage::at(548, 72));
}

void Polarisation::addDevice() {
    Drawing& d = deviceScreen.art;
    kit::plate(d, {18, 12, 604, 318}, 18, 0x3C4854);
    drawBackground(d);
    // A window with what the device says of itself, below the sign for that.
    constexpr stage::Rect window{deviceDisplay.x, deviceDisplay.y, factsWidth,
                                 deviceDisplay.height};
    constexpr double firstY = window.y + 50, rowHeight = 29;  // px
    d.fill(0xFBFDFF).roundRect(window.x, window.y, window.width, window.height, 6).endFill();
    const Point sign{window.x + 24, window.y + 25};
    d.fill(palette::accent).circle(sign.x, sign.y, 14).endFill();
    d.fill(0xFFFFFF).circle(sign.x, sign.y - 6.5, 2.2);
    d.roundRect(sign.x - 2, sign.y - 2.5, 4, 11, 1.5).endFill().line(kit::thin, palette::rule);
    constexpr const char* names[] = {"datumText", "osText",  "cpuText", "languageText",
                                     "verzeText", "dpiText", "srText",  "manufacturerText"};
    for (std::size_t i = 0; i < texts.size(); ++i) {
        texts[i] = &deviceScreen.add<Text>(names[i]);
        const double y = firstY + rowHeight * double(i);
        d.moveTo(window.x + 8, y).lineTo(window.right() - 8, y);
        texts[i]->moveTo(window.x + 8, y + 7);
        deviceScreen.setIndex(*texts[i], int(i));  // below the filters
    }
}

void Polarisation::nastavDatum() {
    stage::Device& device = stage::Stage::now().device();
    const stage::Moment t = device.now();
    const stage::Facts f = device.facts();
    const auto number = [](int n) { return std::to_string(n); };
    const auto twoDigits = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
    const std::string lines[] = {
        std::string(days[t.weekday]) + " " + number(t.year) + "-" + number(t.month) + "-" +
            number(t.day) + " " + number(t.hour) + ":" + twoDigits(t.minute) + ":" +
            twoDigits(t.second),
        "OS: " + f.system,
        "Architecture: " + f.processor,
        "Language: " + f.language,
        "Runtime: " + f.runtime,
        "Screen DPI: " + stage::text(f.density),
        "Screen resolution: " + stage::text(f.width) + "x" + stage::text(f.height),
        "Manufacturer: " + f.manufacturer};
    for (std::size_t i = 0; i < texts.size(); ++i)
        stage::fitText(*texts[i], lines[i], {.size = 10.5, .colour = palette::ink},
                       factsWidth - 16);
}

void Polarisation::nastavViditelnost2() {
    double delta =
        std::fmod(std::abs(leftFilter.MCfiltr.rotation - rightFilter.MCfiltr.rotation), 180);
    if (delta > 90) delta = 180 - delta;
    viditelnost = darkening * delta;
    kreslitPrunik();
}

// The lens that two discs have in common.
void Polarisation::kreslitPrunik() {
    const Point a = leftFilter.MCfiltr.place(), b = rightFilter.MCfiltr.place(), d = b - a;
    const double D = distance(a, b), r = prumer / 2;
    MCpaprsek.pen.clear();
    if (D >= prumer) return;
    MCpaprsek.moveTo((a + b) * 0.5);
    MCpaprsek.rotation = 90 + stage::degrees(std::atan2(d.y, d.x));
    const double halfAngle = std::acos(D / prumer);
    MCpaprsek.pen.fill(0x000000, viditelnost).moveTo(-r * std::sin(halfAngle), 0);
    for (double t = -halfAngle; t < halfAngle; t += 0.05)
        MCpaprsek.pen.lineTo(r * std::sin(t), r * std::cos(t) - D / 2);
    for (double t = halfAngle; t > -halfAngle; t -= 0.05)
        MCpaprsek.pen.lineTo(r * std::sin(t), D / 2 - r * std::cos(t));
    MCpaprsek.pen.endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Polarisation>("opt_polarizacefiltr");

}  // namespace opt_polarizacefiltr
