#include "sims/thermodynamics/mf_atmosfera/mf_atmosfera.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/common/cut_readout.h"
#include "sims/thermodynamics/common/standard_atmosphere.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mf_atmosfera {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double groundY = 851.45;                             // px
constexpr double temperatureX = 93.826148, pressureX = 121.5;  // px: where both charts begin
constexpr double hraniceLOG = 40000;    // m: up to there the altitude's scale is even
constexpr double pomerY = 0.007;        // px in a metre below that
constexpr double pomerXT = 2.3;         // px in a kelvin
constexpr double posunT = -200;         // px that the temperature's curve is moved
constexpr double pomerXP = 0.0018;      // px in a pascal
constexpr double modelEnd = 85000;      // m
constexpr double zeroCelsius = 273.15;  // K
constexpr stage::Colour blue = 0x0000FF, darkBlue = 0x000099, red = 0xFF0000, white = 0xFFFFFF;

// px above the ground of an altitude in m: in even steps up to 40 km, above that in powers of ten,
// each px by `powersStep`
constexpr double powersFrom = 0.000137187, powersStep = 0.002640614;
double heightPx(double h) {
    return h <= hraniceLOG ? pomerY * h : std::log10(powersFrom * h) / powersStep;
}
double kilometresAt(double px) {
    return px <= pomerY * hraniceLOG
               ? px / (1000 * pomerY)
               : std::pow(10, powersStep * px - std::log10(powersFrom)) / 1000;
}
double yOf(double km) { return groundY - heightPx(1000 * km); }
double xOfTemperature(double T) { return temperatureX + pomerXT * T + posunT; }  // K
double xOfPressure(double p) { return pressureX + pomerXP * p; }                 // Pa

struct LayerName {
    const char* key;
    double km;  // where it stands
    double letterSize;
    stage::Colour colour;
    bool isBoundary = false;
    // Where the device is held upright:
    double uprightKm = km;
    double uprightAside = 0;  // px to the right
};
const LayerName names[] = {
    // Clear of the pressure's curve.
    {.key = "troposphere", .km = 7, .letterSize = 40, .colour = blue, .uprightAside = 30},
    {.key = "tropopause", .km = 15, .letterSize = 25, .colour = blue, .isBoundary = true},
    {.key = "stratosphere", .km = 36, .letterSize = 40, .colour = blue},
    {.key = "stratopause", .km = 50, .letterSize = 25, .colour = white, .isBoundary = true},
    {.key = "mesosphere", .km = 66, .letterSize = 40, .colour = white},
    // Meteors fall left of it.
    {.key = "mesopause",
     .km = 90,
     .letterSize = 25,
     .colour = white,
     .isBoundary = true,
     .uprightAside = 220},
    // On an upright screen the name stands lower: the aurora shines at 240 km.
    {.key = "thermosphere", .km = 240, .letterSize = 40, .colour = white, .uprightKm = 133},
    {.key = "thermopause", .km = 690, .letterSize = 25, .colour = white, .isBoundary = true},
    {.key = "exosphere", .km = 900, .letterSize = 40, .colour = white},
    {.key = "ozone_layer", .km = 25, .letterSize = 25, .colour = 0x000000}};

double nameY(const LayerName& n, bool isUpright) { return yOf(isUpright ? n.uprightKm : n.km); }

// Scattered evenly and without a pattern, the more the higher: the air takes their light away.
void drawStars(Drawing& art, double width, double namesX, bool isUpright) {
    const double bottom = yOf(60);
    constexpr double above = 260;  // px: a screen may go on above the scene
    for (int i = 0; i < 620; ++i) {
        const double x = std::fmod(i * 0.7548776662, 1), y = std::fmod(i * 0.5698402910, 1);
        const double brightness = 0.3 + 0.7 * std::fmod(i * 0.6180339887, 1);
        const Point place{(2 * x - 0.5) * width, (bottom + above) * y - above};
        // Beside a letter one would be read as an accent.
        const bool inName =
            std::any_of(std::begin(names), std::end(names), [&](const LayerName& n) {
                return namesX < place.x && place.x < namesX + 420 &&
                       std::abs(place.y - nameY(n, isUpright)) < 26;
            });
        if (inName) continue;
        art.fill(0xFFFFFF, brightness * (1 - y));
        art.circle(place, i % 17 ? 0.6 + 0.8 * brightness : 2.2).endFill();
    }
}

constexpr stage::Colour paleRed = 0xFCE5E2;  // under what belongs to the temperature

// Light behind the charts, so that their dark blue is seen. Above the curves it is only as wide as
// the pressure's dashes need it. Its edge is soft: layers lie on each other, each a little smaller.
void drawVeil(Drawing& art, double right) {
    constexpr int layerCount = 7;
    constexpr double arc = 46;  // px: where the narrow part grows wide
    for (int i = 0; i < layerCount; ++i) {
        const double inset = 3.0 * i, y = yOf(90) + inset;
        const double narrow = pressureX + 24 - inset;
        art.fill(0xF4FAFF, 0.23).moveTo(pressureX, 38).lineTo(narrow, 38).lineTo(narrow, y - arc);
        art.curveTo(narrow, y, narrow + arc, y).lineTo(right, y).lineTo(right, groundY);
        art.lineTo(pressureX, groundY).endFill();
    }
    // The two scales touch: each lies on a breath of its curve's colour.
    constexpr double edge = 68, boundary = 321;  // px
    art.fill(0xE3E9FB, 0.95).rect(edge, groundY, boundary - edge, 42).endFill();
    art.fill(paleRed, 0.95).rect(boundary, groundY, right - boundary, 42).endFill();
}

// Hills all along the ground, and the highest mountain on earth: life ends below its top.
void drawMountains(Drawing& art, double width) {
    const auto drawPeak = [&art](double x, double km, double half, stage::Colour colour) {
        const double y = yOf(km);
        art.fill(colour).polygon({{x - half, groundY}, {x, y}, {x + half, groundY}}).endFill();
    };
    for (double x = -kit::beyond; x < width + kit::beyond; x += 130) {
        drawPeak(x + 50, 2.2, 90, 0xB9CFDC);
        drawPeak(x, 1.3, 110, 0xA3C2B4);
    }
    const double x = 984;
    drawPeak(x - 38, 6.2, 48, 0x9DB4C6);
    drawPeak(x + 36, 7, 50, 0x9DB4C6);
    drawPeak(x, 8.85, 56, 0x7F9AB0);
    const double y = yOf(8.85);
    art.fill(0xFFFFFF)
        .polygon({{x, y},
                  {x - 20, y + 22},
                  {x - 8, y + 17},
                  {x, y + 26},
                  {x + 9, y + 17},
                  {x + 20, y + 22}})
        .endFill();
}

}  // namespace

Atmosphere::Atmosphere(const Layout& layout)
    : Module(layout.sceneSize, 2),
      layout(layout),
      language(*this,
               {"troposphere", "tropopause", "stratosphere", "stratopause", "mesosphere",
                "mesopause", "thermosphere", "thermopause", "exosphere", "ozone_layer"},
               "s0"),
      MCciselnik1(add<stage::Stepper>("MCciselnik1", layout.stepper.width, layout.stepper.height)) {
    drawSky();
    addNames();
    addFlights();
    nakresliGraf();
    drawAxes();
    addReadouts();

    kit::addLogoButton(*this, layout.logo.x, layout.logo.y, kit::Sizes(size).button,
                       layout.isUpright);

    MCscroll1.moveTo(layout.sliderX, groundY - 809.4);
    MCscroll1.setRange(0, 810, 0);
    MCscroll1.setThumb(layout.thumb);
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    MCciselnik1.moveTo(layout.stepper.x, layout.stepper.y);
    MCciselnik1.setRange(0, 1000, 0.1, 0);
    MCciselnik1.onChange = [this](double) { stepperChanged(); };
    showNumber();
    zmena();

    label(2, "s0");
    rule(2, [this] { showLabels(); });
}

void Atmosphere::drawSky() {
    constexpr double b = kit::beyond;
    // Each layer has a tone of its own; where letters are blue it is a pale one.
    const auto boundary = [](double km) { return yOf(km) / groundY; };
    backdrop.fill(stage::Gradient{.stops = {{0, 0x03060F},
                                            {boundary(690), 0x060B1C},
                                            {boundary(690), 0x0B1533},
                                            {boundary(90), 0x1A3870},
                                            {boundary(90), 0x275390},
                                            {boundary(50), 0x3A72AD},
                                            {boundary(50), 0xBFDFF4},
                                            {boundary(15), 0xD6EBF8},
                                            {boundary(15), 0xE9F4FB},
                                            {1, 0xF8FCFE}},
                                  .box = {0, 0, size.width, groundY},
                                  .turn = 90});
    backdrop.rect(-b, -b, size.width + 2 * b, groundY + b).endFill();
    drawStars(backdrop, size.width, layout.namesX, layout.isUpright);
    backdrop.fill(0x7DB35C).rect(-b, groundY, size.width + 2 * b, b).endFill();
    for (const LayerName& n : names) {
        if (!n.isBoundary) continue;
        const double y = yOf(n.km);
        backdrop.fill(0x7FE8FF, 0.28).rect(-b, y - 3, size.width + 2 * b, 6).endFill();
    }
    if (!layout.isUpright) drawMountains(backdrop, size.width);
    constexpr stage::Colour ozone = 0xFFE9A8;
    backdrop.fill(ozone, 0.35).rect(-b, yOf(30), size.width + 2 * b, yOf(20) - yOf(30)).endFill();

    drawVeil(veil.art, layout.isUpright ? size.width : 590);
}

void Atmosphere::addNames() {
    for (const LayerName& n : names) add<stage::Text>(n.key);
}

void Atmosphere::addFlights() {
    MCletadloLeti = &add<Crossing>("MCletadloLeti", layout.flightFrom, layout.flightTo, 140);
    MCletadloLeti->y = yOf(11);
    Drawing& plane = MCletadloLeti->body.art;
    plane.line(0.8, 0x6C7A88).fill(0xF6F8FA);
    plane.path("M-34 0C-30 -6 22 -7 34 0C26 5 -26 5 -34 0Z").endFill();
    plane.fill(palette::accent).path("M-34 -1L-40 -14H-33L-24 -3Z").endFill();
    plane.fill(0xBCC8D3).path("M4 0L-14 12H-6L14 1Z").endFill().noLine();

    MCvysokeLetadloLeti =
        &add<Crossing>("MCvysokeLetadloLeti", layout.flightFrom, layout.flightTo, 90);
    MCvysokeLetadloLeti->y = yOf(21);
    MCvysokeLetadloLeti->body.art.fill(0x1E2B3A);
    MCvysokeLetadloLeti->body.art.path("M30 0L-4 -4L-26 -11L-22 0L-26 7L-4 4Z").endFill();

    MCbalon = &add<Balloon>("MCbalon");
    MCbalon->moveTo(layout.balloonX, groundY);
    for (std::size_t i = 0; i < meteors.size(); ++i)
        meteors[i] = &add<Meteor>("MCmeteor" + std::to_string(i));
    MCzare = &add<Aurora>("MCzare", false);
    MCzareH = &add<Aurora>("MCzareH", true);
    MCzare->x = layout.auroraX;
    MCzareH->x = layout.auroraX + 50;  // clear of the thermopause's name

    MCstanice = &add<Crossing>("MCstanice", layout.flightFrom, layout.flightTo, 160);
    MCstanice->y = yOf(400);
    Drawing& station = MCstanice->body.art;
    station.fill(0xC98B2E).rect(-34, -15, 12, 30).rect(-19, -15, 12, 30);
    station.rect(7, -15, 12, 30).rect(22, -15, 12, 30).endFill();
    kit::plate(station, {-36, -2.5, 72, 5}, 2, palette::steel);
    kit::plate(station, {-5, -11, 10, 22}, 4, 0xE7EDF2);
    MCdruzice = &add<Satellite>("MCdruzice", layout.flightFrom, layout.flightTo);
    for (const LayerName& n : names)
        raise(get<stage::Text>(n.key));  // whatever flies passes behind
    for (Item* above :
         {&MCgrafT, &MCgrafP, &MCteplotaPlus, &MCteplota, &MCteplota2, &MCtlak, &MCtlak2, &card,
          static_cast<Item*>(&MCscroll1), static_cast<Item*>(&MCciselnik1)})
        raise(*above);
}

void Atmosphere::nakresliGraf() {
    MCpozadi.moveTo(pressureX - 2, groundY);
    MCgrafT.moveTo(temperatureX, groundY);
    MCgrafP.moveTo(pressureX, groundY);
    for (const int km : {0, 5, 10, 20, 30, 40, 60, 80, 100, 200, 400, 600, 800, 1000}) {
        const double y = -heightPx(1000.0 * km);
        MCpozadi.art.line(1, 0xFFFFFF).moveTo(0, y).lineTo(10, y);
        addNumber("MCcisloVlevo" + std::to_string(km), km, km <= 40 ? darkBlue : 0xFFFFFFu,
                  {temperatureX, groundY + y}, false);
    }
    MCpozadi.art.line(1, 0x00FFFF);
    for (const LayerName& n : names) {
        if (!n.isBoundary) continue;
        const double y = -heightPx(1000 * n.km);
        MCpozadi.art.moveTo(0, y).lineTo(70, y);
    }
    MCpozadi.art.noLine();

    Drawing &t = MCgrafT.art, &p = MCgrafP.art;
    t.line(3, red);
    p.line(3, darkBlue);
    for (int h = 0; h <= 84800; h += 100) {
        const auto [pressure, temperature] = kit::getStandardPressure(h);
        const double xT = xOfTemperature(temperature) - temperatureX,
                     xP = xOfPressure(pressure) - pressureX, y = -heightPx(h);
        if (h == 0) {
            t.moveTo(xT, y);
            p.moveTo(xP, y);
        }
        t.lineTo(xT, y);
        p.lineTo(xP, y);
    }
    // Above, the pressure is as good as none; the temperature isn't told.
    const double x = p.pen().x;
    for (int i = 0; i < 20; ++i) p.moveTo(x, -405 - 20 * i).lineTo(x, -415 - 20 * i);
    MCteplotaPlus.moveTo(MCgrafT.place() + t.pen());
    MCteplotaPlus.art.line(2, red).moveTo(0, 0).lineTo(0, -14).noLine();
    constexpr stage::Colour lightRed = 0xFF8080;  // before the dark sky
    MCteplotaPlus.art.add(stage::outlines("?", {.size = 22, .colour = lightRed}),
                          stage::at(-6, -42));
}

void Atmosphere::drawAxes() {
    Drawing &t = MCgrafT.art, &p = MCgrafP.art;
    const auto drawTick = [](Drawing& art, double x, double length) {
        art.moveTo(x, 38 - length).lineTo(x, 38);
    };
    const auto xOfDegrees = [](double degrees) { return xOfTemperature(degrees + zeroCelsius); };
    t.line(1, 0x000000);
    p.line(1, 0x000000);
    for (int i = 0; i < 6; ++i) {
        const int degrees = 20 - 20 * i;
        addNumber("MCcisloDole" + std::to_string(i) + "t", degrees, layout.isUpright ? 0 : red,
                  {xOfDegrees(degrees), groundY + 28}, true);
        drawTick(t, xOfDegrees(degrees) - temperatureX, 10);
    }
    for (int c = -70; c <= 10; c += 10) drawTick(t, xOfDegrees(c) - temperatureX, 5);
    for (int c = -84; c <= 18; c += 2) drawTick(t, xOfDegrees(c) - temperatureX, 2);
    for (int i = 0; i < 5; ++i) {
        addNumber("MCcisloDole" + std::to_string(i) + "p", 25 * i, layout.isUpright ? 0 : darkBlue,
                  {xOfPressure(25000 * i), groundY + 28}, true);
        drawTick(p, xOfPressure(25000 * i) - pressureX, 10);
    }
    for (int pa = 0; pa <= 100000; pa += 10000) drawTick(p, xOfPressure(pa) - pressureX, 5);
    for (int pa = 0; pa <= 100000; pa += 2000) drawTick(p, xOfPressure(pa) - pressureX, 2);
    t.noLine();
    p.noLine();
    p.add(stage::formula("p [(kPa)]", 22, darkBlue), stage::at(8, -32));
    t.add(stage::formula("t [(°C)]", 22, red), stage::at(270, -38));

    for (const auto& [mark, colour] : {std::pair{&MCteplota, red}, std::pair{&MCtlak, darkBlue}}) {
        mark->y = groundY;
        mark->art.fill(colour).polygon({{0, -3}, {-6, 6}, {6, 6}}).endFill();  // above the numbers
    }
    for (const auto& [mark, colour] : {std::pair{&MCteplota2, red}, std::pair{&MCtlak2, darkBlue}})
        mark->art.line(3, 0xFFFFFF).fill(colour).circle(0, 0, 9).endFill().noLine();
}

Item& Atmosphere::addNumber(const std::string& name, int number, stage::Colour colour, Point place,
                            bool isBelow) {
    if (layout.isUpright) {
        auto& row = add<kit::CvertikalniText>(name);
        row.barva = colour;
        row.zarovnani = kit::Alignment::centre;
        if (isBelow) row.odkud = 6;  // half a digit: centred letters stand that far to the left
        row.ukazCislo(number);
        row.moveTo(place.x - (isBelow ? 0 : 15), place.y - (isBelow ? 18 : 10));
        row.setScale(isBelow ? 0.7 : 0.75);
        return row;
    }
    Item& item = add(name);
    item.moveTo(place);
    auto& text = item.add<stage::Text>(
        "cislo", std::to_string(number),
        stage::TextFormat{.size = 23, .colour = colour, .align = stage::TextFormat::centre});
    text.y = -text.textSize().height * (isBelow ? 0.95 : 0.5);
    // Where the two scales meet their numbers make room for each other.
    if (isBelow && number == 100) text.x -= 6;
    if (isBelow && number == -80) text.x += 4;
    if (isBelow && number < 0) text.scaleX = 0.84;  // so that they don't run together
    // Clear of the pressure's mark.
    if (!isBelow && number >= 100) text.x -= 7;
    if (number == 1000) text.scaleX = 0.84;
    return item;
}

// Held upright, the card is divided between the values, each on the colour of its curve: parts of
// the card, as high as it is, not buttons on it. The pressure's ends with the card's round corners.
void underlayPressure(Drawing& art, const stage::Rect& card, double from, double corner) {
    const double top = card.y + 1, bottom = card.bottom() - 1, end = card.right() - 1;
    art.fill(stage::mix(darkBlue, palette::card, 0.25)).moveTo(from, top);
    art.lineTo(card.right() - corner, top).curveTo(end, top, end, card.y + corner);
    art.lineTo(end, card.bottom() - corner).curveTo(end, bottom, card.right() - corner, bottom);
    art.lineTo(from, bottom).endFill();
}
void underlayTemperature(Drawing& art, const stage::Rect& card, double from, double to) {
    art.fill(paleRed).rect(from, card.y + 1, to - from, card.height - 2).endFill();
}

void Atmosphere::addReadouts() {
    kit::card(card.art, layout.card, kit::Sizes(size).corner);
    const struct {
        Item*& field;
        const char *name, *symbol, *unit;
        Point place;
        stage::Colour colour;
        double width;  // of symbol and number where the device is held upright, in letters
        Item& caption;
    } readouts[] = {{teplotaText, "teplotaText", "t =", "[°C]", layout.temperature, red, 4.4,
                     temperatureCaption},
                    {tlakText, "tlakText", "p =", "[Pa]", layout.pressure, darkBlue, 5.8, card}};
    for (const auto& readout : readouts) {
        const double symbolX = layout.isUpright
                                   ? readout.place.x - readout.width * layout.letterSize
                                   : layout.symbolsX;
        constexpr double margin = 9;  // px: before a symbol
        const bool onDark =
            layout.isUpright && readout.colour == darkBlue;  // its letters are white
        if (onDark) {
            underlayPressure(readout.caption.art, layout.card, symbolX - margin,
                             kit::Sizes(size).corner);
        } else if (layout.isUpright) {
            underlayTemperature(readout.caption.art, layout.card, symbolX - margin,
                                layout.pressure.x - readouts[1].width * layout.letterSize - margin);
        }
        readout.caption.art.add(stage::formula(readout.symbol, layout.letterSize,
                                               onDark ? palette::card : readout.colour),
                                stage::at(symbolX, readout.place.y));
        readout.caption.art.add(
            stage::formula(readout.unit, layout.letterSize,
                           onDark ? palette::card : palette::softInk),
            stage::at(readout.place.x + 0.3 * layout.letterSize, readout.place.y));
        if (layout.isUpright) {
            auto& row = add<kit::CvertikalniText>(readout.name);
            row.barva = onDark ? 0xFFFFFF : 0;
            row.zarovnani = kit::Alignment::right;
            row.setScale(layout.letterSize / 26);
            readout.field = &row;
        } else {
            readout.field = &add<stage::Text>(readout.name, "",
                                              stage::TextFormat{.size = layout.letterSize,
                                                                .colour = readout.colour,
                                                                .bold = true,
                                                                .align = stage::TextFormat::right});
        }
        readout.field->moveTo(readout.place);
    }
    card.art.add(
        stage::formula("h", layout.letterSize, palette::ink),
        stage::at(layout.stepper.x - 0.8 * layout.letterSize,
                  layout.stepper.y + (layout.stepper.height - 1.2 * layout.letterSize) / 2));
    card.art.add(
        stage::formula("[km]", layout.letterSize, palette::ink),
        stage::at(layout.stepper.right() + 0.25 * layout.letterSize,
                  layout.stepper.y + (layout.stepper.height - 1.2 * layout.letterSize) / 2));
    MCciselnik1.setFormat({.size = layout.isUpright ? 20.0 : 30.0});
    if (layout.isUpright) {
        MCvertikalniText = &add<kit::CvertikalniText>("MCvertikalniText");
        MCvertikalniText->coverNumber(MCciselnik1);
    }
}

void Atmosphere::showLabels() {
    const double k = layout.isUpright ? 0.5 : 1;
    Item* MCvertKontejner = layout.isUpright ? &add("MCvertKontejner") : nullptr;
    for (const LayerName& n : names) {
        stage::Text& field = get<stage::Text>(n.key);
        double y = nameY(n, layout.isUpright);
        field.setFormat({.size = layout.isUpright && n.letterSize < 40 ? 32 : n.letterSize,
                         .colour = n.colour});
        field.setText(language[n.key]);
        const double width = field.textSize().width * k, height = field.textSize().height * k;
        double x = layout.namesX;
        if (layout.isUpright) {
            x += n.uprightAside;
        } else if (n.isBoundary) {
            x += 260;
        } else if (n.key == std::string_view("ozone_layer")) {  // at the right, above the card
            x = size.width - 60 - width;
            y -= 6;
        }
        field.moveTo(x, n.isBoundary ? y - height - 3 : y - height / 2);
        if (!MCvertKontejner) continue;
        stage::Text& copy = MCvertKontejner->add<stage::Text>(n.key, field.text(), field.format());
        // Over the light veil of the charts white letters would be lost.
        stage::TextFormat format = field.format();
        if (format.colour == 0xFFFFFF && n.km < 90) format.colour = darkBlue;
        copy.setFormat(format);
        copy.moveTo(field.place());
        copy.setScale(0.5);
        field.visible = false;
    }
}

void Atmosphere::sliderChanged() {
    MCciselnik1.setValue(kilometresAt(MCscroll1.value()));
    showNumber();
    zmena();
}

void Atmosphere::stepperChanged() {
    MCscroll1.setValue(heightPx(altitude()));
    showNumber();
    zmena();
}

void Atmosphere::showNumber() {
    if (MCvertikalniText) MCvertikalniText->showOver(MCciselnik1);
}

int Atmosphere::altitude() const { return int(std::floor(MCciselnik1.value() * 1000 + 1e-6)); }

void Atmosphere::zmena() {
    const int h = altitude();
    startFlights(h);

    const bool aboveModel = h > modelEnd;
    auto [p, T] = kit::getStandardPressure(std::min(double(h), modelEnd));
    if (aboveModel) p = 0;
    MCteplota.visible = MCteplota2.visible = temperatureCaption.visible = !aboveModel;
    kit::writeInto(*teplotaText, aboveModel ? "" : kit::jednaDesetina(T - zeroCelsius));
    kit::writeInto(*tlakText, kit::tisice(stage::rounded(p)));

    const double y = yOf(h / 1000.0);
    MCteplota.x = MCteplota2.x = xOfTemperature(T);
    MCtlak.x = MCtlak2.x = xOfPressure(p);
    MCteplota2.y = MCtlak2.y = y;
}

// Starts what flies, glows or falls at this altitude, in m.
void Atmosphere::startFlights(int h) {
    const auto between = [h](int from, int to) { return from < h && h <= to; };
    if (between(10000, 15000)) MCletadloLeti->play();
    if (between(15000, 22000)) MCvysokeLetadloLeti->play();
    if (between(30000, 40000)) MCbalon->launch();
    if (between(80000, 110000))
        for (Meteor* meteor : meteors) meteor->play();
    if (between(110000, 395000)) MCzare->playAll();
    if (between(395000, 405000)) MCstanice->play();
    if (between(405000, 800000)) {  // aurora as high as that is rare: in every second minute
        if (stage::Stage::now().device().now().minute % 2 == 0)
            MCzareH->goTo("end");
        else
            MCzareH->playAll();
    }
    if (h > 500000) MCdruzice->play();
}

const stage::Registration here = stage::simulation<Atmosphere>("mf_atmosfera");

}  // namespace mf_atmosfera
