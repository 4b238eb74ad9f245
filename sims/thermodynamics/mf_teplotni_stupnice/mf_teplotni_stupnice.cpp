// The scales of Celsius, Kelvin and Fahrenheit side by side. All show the same 50 degrees Celsius,
// which a coarse handle picks; a fine handle sets the temperature in them.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "sims/thermodynamics/mf_teplotni_stupnice/examples.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mf_teplotni_stupnice {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double windowSpan = 50;              // degrees Celsius that are seen at once
constexpr double lowest = -300, range = 1250;  // of the coarse scale, degrees Celsius
constexpr double absoluteZero = -273.15;       // degrees Celsius
constexpr double topMarkY = 89.9;              // px
constexpr double delkaStupnice = 191;          // px: 50 degrees Celsius
constexpr double posunStupnice = 7.2;          // px: a label stands above its tick
constexpr stage::Rect coarseScale{60, 353, 520, 0}, fineScale{600, topMarkY, 0, delkaStupnice};

// Where a temperature is on the coarse scale, and in the window that begins with B. The handle
// picks the window whose middle is nearest.
constexpr double coarseX(double t) {
    return coarseScale.x + (t - windowSpan / 2 - lowest) * coarseScale.width / range;
}
constexpr double temperatureY(double t, double B) {
    return topMarkY + (B + windowSpan - t) * delkaStupnice / windowSpan;
}
constexpr double zeroY = temperatureY(absoluteZero, lowest);

constexpr double labelWidth = 112;              // px
constexpr double handleSize = 34;               // px
constexpr stage::Rect card{-62, 10, 150, 286};  // x from the scale's
constexpr double glassX = 34;                   // px from there to its glass
constexpr stage::Colour warm = 0xFF0000, cold = 0x0000FF;

struct Scale {
    const char *column, *reading, *mark, *label;  // its items' names
    double x;                                     // px
};
constexpr std::array<Scale, 3> scales{{{"MCcelsius", "MCteplotaC", "MCdilek", "MCC", 108},
                                       {"MCkelvin", "MCteplotaK", "MCdilekK", "MCK", 288},
                                       {"MCfaren", "MCteplotaF", "MCdilekF", "MCF", 468}}};

constexpr double glassBottom = card.y + card.height - 5;  // px: where the glass ends
constexpr double cardsEnd = scales.back().x + card.x + card.width;

class TemperatureScales : public stage::Module {
public:
    TemperatureScales();

private:
    struct Label {
        Item* item;
        stage::Text* textC;
    };
    void addScale(std::size_t i);
    Label addLabel(const std::string& name, const char* text, double x, double y,
                   double letterSize);
    // `kresleni` shows what it picks.
    Item& addHandle(const std::string& name, const stage::Rect&, std::function<void()> kresleni);
    void kresleniHrube();  // shows the window that the coarse handle picks, and its middle
    void kresleniJemne();  // shows the temperature that the fine handle sets
    void showUsualWindow();
    void showLowestWindow();
    void placeFahrenheit(double lowestMark);
    void showReadings(double t);
    void showZero();
    void showLevel(double y);
    void drawColumn(stage::Drawing&, double y) const;  // from the level y down
    void showMarks(const char* name, std::initializer_list<const char*>, bool areVisible);

    double teplota = 0;                          // the window's lower end B, degrees Celsius
    std::array<std::array<Label, 6>, 3> labels;  // MCC0 .. MCC5, MCK0 .. MCK5, MCF0 .. MCF5
    std::array<Label, 3> readings;
    std::array<Item*, 3> columns;
    Item &MCukazovatko = add("MCukazovatko"), *MChrube, *MCjemne;  // level; coarse, fine handle
};

std::string celsiusText(double t) { return kit::desetiny1(stage::rounded(t, 1)) + " °C"; }
std::string kelvinText(double t) {
    return kit::desetiny2(stage::rounded(t - absoluteZero, 2)) + " K";
}
std::string fahrenheitText(double t) {
    return kit::desetiny1(stage::rounded(9 * t / 5 + 32, 1)) + " °F";
}

TemperatureScales::TemperatureScales() : Module({640, 400}) {
    kit::paper(*this);
    for (std::size_t i = 0; i < scales.size(); ++i) addScale(i);
    // The coarse scale, from blue to red, numbered.
    stage::Gradient rainbow{
        .stops = {{0, 0x2F55D0}, {0.2, 0x9CC3F2}, {0.24, 0xF7C9B2}, {1, 0xD8322B}},
        .box = {coarseScale.x, 0, coarseScale.width, 1}};
    art.line(1, palette::rule)
        .fill(rainbow)
        .roundRect(coarseScale.x - 6, coarseScale.y - 5, coarseScale.width + 12, 10, 5)
        .endFill();
    art.line(1, palette::ink);
    for (int t = -200; t <= 800; t += 200) {
        const double x = coarseX(t);
        const std::string text = std::to_string(t) + " °C";
        art.moveTo(x, coarseScale.y + 6)
            .lineTo(x, coarseScale.y + 18)
            .add(stage::outlines(text, {.size = 13, .colour = palette::softInk}),
                 stage::at(x - stage::measure(text, {.size = 13}).width / 2, coarseScale.y + 22));
    }
    art.noLine();
    for (const auto& example : examples) {
        stage::Drawing picture;
        example.draw(picture);
        art.add(picture,
                stage::at(coarseX(example.temperature), coarseScale.y - handleSize / 2 - 2));
    }
    art.fill(palette::shade)
        .roundRect(fineScale.x - 4, topMarkY - 4, 8, delkaStupnice + 8, 4)
        .endFill();
    // Marks of where the two scales begin.
    Item &MChrubeStupnice = add("MChrubeStupnice"), &MCjemneStupnice = add("MCjemneStupnice");
    MChrubeStupnice.moveTo(coarseScale.x, coarseScale.y);
    MCjemneStupnice.moveTo(fineScale.x, fineScale.y);
    MChrube = &addHandle("MChrube", coarseScale, [this] { kresleniHrube(); });
    MCjemne = &addHandle("MCjemne", fineScale, [this] { kresleniJemne(); });
    MChrube->moveTo(coarseX(windowSpan / 2), coarseScale.y);
    MCjemne->x = fineScale.x;
    kresleniHrube();
    kresleniJemne();
}

TemperatureScales::Label TemperatureScales::addLabel(const std::string& name, const char* text,
                                                     double x, double y, double letterSize) {
    Item& item = add(name);
    item.moveTo(x, y);
    auto& field = item.add<stage::Text>(
        text, "",
        stage::TextFormat{
            .size = letterSize, .bold = letterSize > 16, .align = stage::TextFormat::right},
        labelWidth, letterSize * 1.3);
    return {&item, &field};
}

void TemperatureScales::addScale(std::size_t i) {
    const Scale& s = scales[i];
    kit::card(art, {s.x + card.x, card.y, card.width, card.height});
    // The glass with its column.
    art.line(1.25, 0x8FA6B8).fill(0xF2F7FB);
    const double left = s.x + glassX, right = left + 18;
    art.moveTo(left, glassBottom - 9).lineTo(left, 71);
    art.cubicTo(left, 59, right, 59, right, 71).lineTo(right, glassBottom - 9);
    art.cubicTo(right, glassBottom + 3, left, glassBottom + 3, left, glassBottom - 9);
    art.endFill().noLine();
    Item& column = *(columns[i] = &add(s.column));
    column.x = s.x + 43;
    readings[i] = addLabel(s.reading, "textTeplotaC", s.x - 60, 20, 20);
    const auto addMark = [&](const std::string& name, double y, bool isMain) {
        Item& mark = add(s.mark + name);
        mark.moveTo(s.x + glassX, y);
        mark.art.line(1.25, palette::ink).moveTo(0, 0).lineTo(isMain ? -10 : -5, 0).noLine();
    };
    for (int n = 0; n < 6; ++n) {
        const std::string number = std::to_string(n);
        if (i == 0) addMark(number, temperatureY(10 * n, 0), true);
        if (i == 0 && n < 5) addMark(number + "1", temperatureY(10 * n + 5, 0), false);
        if (i == 1 && n < 5) addMark(number, temperatureY(280 + 10 * n + absoluteZero, 0), true);
        if (i == 1 && n < 4)
            addMark(number + "1", temperatureY(285 + 10 * n + absoluteZero, 0), false);
        if (i == 2 && n < 5) addMark(number, 0, true);
        if (i == 2 && n < 4) addMark(number + "1", 0, false);
        labels[i][n] = addLabel(s.label + number, "textC", s.x - 92, 0, 14);
        if (i < 2 && n < 6 - int(i))
            labels[i][n].item->y = child(s.mark + number)->y - posunStupnice;
    }
    if (i == 1) addMark("00", temperatureY(275 + absoluteZero, 0), false);
    if (i > 0) labels[i][5].item->visible = false;
}

Item& TemperatureScales::addHandle(const std::string& name, const stage::Rect& track,
                                   std::function<void()> kresleni) {
    Item& handle = add(name);
    kit::handle(handle.art, track.width == 0 ? kit::Ways::upright : kit::Ways::aside,
                {.finger = handleSize});
    handle.handCursor = true;
    handle.onPress = [&handle, track](auto&) { handle.startDrag(track); };
    handle.onMove = [&handle, kresleni](auto&) {
        if (handle.isDragged()) kresleni();
    };
    handle.onRelease = [&handle, kresleni](auto&) {
        if (handle.isDragged()) kresleni();
        handle.stopDrag();
    };
    return handle;
}

void TemperatureScales::showMarks(const char* name, std::initializer_list<const char*> marks,
                                  bool areVisible) {
    for (const char* mark : marks) child(std::string(name) + mark)->visible = areVisible;
}

void TemperatureScales::kresleniHrube() {
    const double v = range * (MChrube->x - coarseScale.x) / coarseScale.width + lowest;
    teplota = stage::rounded(v / windowSpan) * windowSpan;
    const bool isLowest = teplota == lowest;
    showMarks("MCdilek", {"0", "1", "2", "01", "11"}, !isLowest);
    showMarks("MCdilekK", {"0", "1", "00", "01", "11"}, !isLowest);
    showMarks("MCdilekF", {"0", "01", "1", "2"}, !isLowest);
    for (std::size_t i = 0; i < 2; ++i)
        labels[i][0].item->visible = labels[i][1].item->visible = !isLowest;
    isLowest ? showLowestWindow() : showUsualWindow();
    const auto tint = [](const Label& label, stage::Colour colour) {
        label.item->colour = stage::ColourChange::tint(colour);
    };
    for (std::size_t i = 0; i < scales.size(); ++i) {
        for (const Label& label : labels[i]) tint(label, teplota < 0 ? cold : warm);
        tint(readings[i], teplota < 0 ? cold : warm);
        if (isLowest) tint(labels[i][2], 0);
    }
}

void TemperatureScales::showUsualWindow() {
    const double B = teplota;
    const auto multipleAbove = [](double x) { return (std::floor(x / 10) + 1) * 10; };
    child("MCdilek21")->y = temperatureY(25, 0);
    labels[0][2].item->y = temperatureY(20, 0) - posunStupnice;
    const double k0 = multipleAbove(B - absoluteZero), f0 = multipleAbove(9 * B / 5 + 32);
    for (std::size_t n = 0; n < 6; ++n) {
        labels[0][n].textC->setText(stage::text(B + 10.0 * double(n)) + " °C");
        if (n == 5) break;
        labels[1][n].textC->setText(kit::desetiny1(k0 + 10.0 * double(n)) + " K");
        labels[2][n].textC->setText(kit::desetiny1(f0 + 20.0 * double(n)) + " °F");
    }
    placeFahrenheit(f0);
    showReadings(B + windowSpan / 2);
    MCjemne->y = topMarkY + delkaStupnice / 2;
    showLevel(topMarkY + delkaStupnice / 2);
}

// A mark every 10 degrees Fahrenheit, a label at every second one.
void TemperatureScales::placeFahrenheit(double lowestMark) {
    const auto markY = [this](double f) { return temperatureY(5 * (f - 32) / 9, teplota); };
    for (int n = 0; n < 5; ++n) {
        const std::string number = std::to_string(n);
        const double f = lowestMark + 20 * n;
        child("MCdilekF" + number)->y = markY(f);
        if (n < 4) child("MCdilekF" + number + "1")->y = markY(f + 10);
        labels[2][n].item->y = markY(f) - posunStupnice;
    }
}

// It ends at absolute zero, for which each scale has a mark to spare.
void TemperatureScales::showLowestWindow() {
    child("MCdilek21")->y = zeroY;
    labels[0][2].item->y = zeroY;  // below its mark, clear of -270 °C
    constexpr const char* texts[3][6] = {{"", "", "-273.15 °C", "-270 °C", "-260 °C", "-250 °C"},
                                         {"", "", "0 K", "10 K", "20 K", "30 K"},
                                         {"", "", "-459.67 °F", "-440 °F", "-420 °F", ""}};
    for (std::size_t i = 0; i < scales.size(); ++i) {
        for (std::size_t n = 0; n < 6; ++n) labels[i][n].textC->setText(texts[i][n]);
    }
    placeFahrenheit(-500);
    child("MCdilekF11")->y = zeroY;
    MCjemne->y = fineScale.bottom();
    showLevel(zeroY);
    showZero();
}

void TemperatureScales::kresleniJemne() {
    const bool isLowest = teplota == lowest;
    const double share = (MCjemne->y - topMarkY) / delkaStupnice;  // from above
    const double y = topMarkY + share * (isLowest ? zeroY - topMarkY : delkaStupnice);
    const double t = isLowest ? lowest + windowSpan - share * (lowest + windowSpan - absoluteZero)
                              : teplota + windowSpan * (1 - share);
    // Shown in halves of a degree.
    showReadings(stage::rounded(2 * stage::rounded(t, 1)) / 2);
    if (isLowest && y > zeroY - 0.05) showZero();
    showLevel(y);
}

void TemperatureScales::showReadings(double t) {
    readings[0].textC->setText(celsiusText(t));
    readings[1].textC->setText(kelvinText(t));
    readings[2].textC->setText(fahrenheitText(t));
}

void TemperatureScales::showZero() {
    readings[0].textC->setText("-273.15 °C");
    readings[1].textC->setText("0 K");
    readings[2].textC->setText("-459.67 °F");
}

// It fills the glass down to its round end, but there is nothing below absolute zero.
void TemperatureScales::drawColumn(stage::Drawing& art, double y) const {
    constexpr double half = 7;  // px: half its width
    art.fill(0xD8322B);
    if (teplota == lowest) {
        art.rect(-half, 0, 2 * half, zeroY - y).endFill();
        return;
    }
    const double bottom = glassBottom - 9 - y;
    art.moveTo(-half, 0).lineTo(half, 0).lineTo(half, bottom);
    art.cubicTo(half, bottom + 9.5, -half, bottom + 9.5, -half, bottom).endFill();
}

// The level runs from the first glass to the handle; a label that it meets stays free.
void TemperatureScales::showLevel(double y) {
    MCukazovatko.y = y;
    stage::Drawing& line = MCukazovatko.pen;
    line.clear();
    line.line(kit::edge, palette::accent, 0.7).moveTo(scales[0].x + glassX, 0);
    for (std::size_t i = 1; i < scales.size(); ++i) {
        for (const Label& label : labels[i]) {
            const stage::TextSize textSize = label.textC->textSize();
            if (!label.item->visible ||
                std::abs(label.item->y + posunStupnice - y) > textSize.height / 2)
                continue;
            const double right = label.item->x + labelWidth;
            line.lineTo(right - textSize.width - 4, 0).moveTo(right + 2, 0);
        }
        line.lineTo(scales[i].x + glassX, 0);
    }
    // The line's end goes to the handle, whose way is longer than the level's in the lowest window.
    line.lineTo(cardsEnd, 0).lineTo(fineScale.x, MCjemne->y - y).noLine();
    for (Item* column : columns) {
        column->y = y;
        column->pen.clear();
        drawColumn(column->pen, y);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<TemperatureScales>("mf_teplotni_stupnice");

}  // namespace mf_teplotni_stupnice
