#include "sims/electricity/common/instrument.h"

#include <algorithm>
#include <array>

#include "common/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

// px
constexpr double margin = 8, digitHeight = 20, displayHeight = digitHeight + 12;
constexpr double knob = 15, marks = 24;  // the switch's radius, and that of its marks
constexpr double small = 11;             // letters
constexpr double switchHeight = 72, socketsHeight = 36;

const stage::TextFormat unitLetters{.size = 13, .colour = litRed, .bold = true};

double unitRoom(const Instrument::Look& look) {
    double widest = 0;
    for (const char* unit : look.units) {
        widest = std::max(widest, stage::measure(unit, unitLetters).width);
    }
    return widest + 4;
}

double displayWidth(const Instrument::Look& look) {
    return look.digits * digitHeight * 0.78 + 10 + unitRoom(look);
}

double leftOfDisplay(const Instrument::Look& look) { return look.atItsEnds ? 26 : margin; }

void write(stage::Drawing& art, const char* text, Point middle, stage::Colour colour) {
    const stage::TextFormat letters{.size = small, .colour = colour, .bold = true};
    const stage::TextSize size = stage::measure(text, letters);
    art.add(stage::outlines(text, letters),
            stage::at(middle.x - size.width / 2, middle.y - size.height / 2));
}

}  // namespace

Instrument::Instrument(stage::Item& parent, const std::string& name, Point at, const Look& look)
    : item(parent.add(name)),
      width(displayWidth(look) + 2 * leftOfDisplay(look)),
      display(item, look.display, leftOfDisplay(look), margin, look.digits, digitHeight, litRed,
              unitRoom(look)),
      unit(item.add<stage::Film>(
          look.unit, int(look.units.size()),
          [units = look.units](stage::Drawing& art, int frame) {
              art.add(stage::outlines(units[frame - 1], unitLetters));
          },
          false)),
      rangeSwitch(item.add<stage::Film>("MCprepinac", std::max(1, int(look.ranges.size())),
                                        stage::Film::Draw{}, false)) {
    item.moveTo(at);
    unit.moveTo(leftOfDisplay(look) + displayWidth(look) - unitRoom(look),
                margin + displayHeight - 21);
    double height = 2 * margin + displayHeight + look.room;
    if (!look.ranges.empty()) height += switchHeight;
    if (!look.atItsEnds) height += socketsHeight;
    plate(item.art, {0, 0, width, height}, 9, look.material);
    rangeSwitch.visible = !look.ranges.empty();
    if (rangeSwitch.visible) addSwitch(look.ranges);
    addSockets(look, height);
}

void Instrument::addSwitch(const std::vector<const char*>& ranges) {
    const Point axle{width / 2, margin + displayHeight + 50};
    const int last =
        int(std::find(ranges.begin(), ranges.end(), std::string()) - ranges.begin()) - 1;
    const double step = 180.0 / last;
    rangeSwitch.moveTo(axle);
    for (int i = 0; i <= last; ++i) {
        // A label begins, stands in the middle or ends at its mark.
        const double turn = stage::radians(180 - step * i);
        const Point way = stage::polar(1, -turn);
        const stage::TextSize size =
            stage::measure(ranges[i], {.size = small, .colour = palette::ink, .bold = true});
        const Point mark = axle + way * (knob + 2);
        item.art.line(2, palette::ink).moveTo(mark);
        item.art.lineTo(mark.x + 3 * way.x, mark.y + 3 * way.y).noLine();
        write(item.art, ranges[i],
              axle + way * marks + Point{way.x * size.width / 2, way.y * size.height / 2},
              palette::ink);
    }
    stage::Item& pointer = rangeSwitch.add("knob");
    ball(pointer.art, 0, 0, knob, 0x3A4653);
    pointer.art.line(4, 0xFFFFFF).moveTo(-5, 0).lineTo(-knob + 3, 0).noLine();
    rangeSwitch.pose(
        [&pointer, step, last](int frame) { pointer.rotation = step * std::min(frame - 1, last); });
}

void Instrument::addSockets(const Look& look, double height) {
    const double count = double(look.sockets.size());
    for (std::size_t i = 0; i < look.sockets.size(); ++i) {
        const Socket& s = look.sockets[i];
        Point at{width * (double(i) + 0.5) / count, height - 14}, out{0, 1};
        if (look.atItsEnds) {
            at = {i == 0 ? 13 : width - 13, height / 2};
            out = {i == 0 ? -1.0 : 1.0, 0};
        }
        write(item.art, s.label, at - Point{0, 17}, look.letters);
        socket(item.art, at, s.colour);
        plugs.push_back(&item.add(s.plug));
        ends.push_back(plug(plugs.back()->art, at, out, s.colour));
    }
}

// --- The ammeter

namespace {

struct Range {
    double above;  // A: it takes currents above this
    int frame, unit;
    const char* text;
    double factor;  // thousandths of the unit in an ampere
};
constexpr std::array<Range, 5> ranges{{{0.2, 5, 1, " A", 1e3},
                                       {0.02, 4, 2, " mA", 1e6},
                                       {0.002, 3, 2, " mA", 1e6},
                                       {0.0002, 2, 3, " μA", 1e9},
                                       {-1, 1, 3, " μA", 1e9}}};
constexpr double most = 10;  // A

Instrument::Look ammeterLook(Ammeter::Kind kind) {
    Instrument::Look look{.material = 0xD9A425,
                          .display = "MCdisplay",
                          .digits = 4,
                          .unit = "MCjednotkaA",
                          .units = {"A", "mA", "μA", ""},
                          .sockets = {{"COM", toMinus}, {"mA", toPlus}},
                          .ranges = {"200μ", "2000μ", "20m", "400m", ""}};
    if (kind == Ammeter::withStrong) {
        look.sockets = {
            {"10A", toPlus, "MCbananekRed10"}, {"mA", toPlus, "MCbananekRed1"}, {"COM", toMinus}};
        look.ranges = {"200μ", "2000μ", "20m", "200m", "10", ""};
    }
    return look;
}

}  // namespace

Ammeter::Ammeter(stage::Item& parent, const std::string& name, Point at, Kind kind)
    : Instrument(parent, name, at, ammeterLook(kind)), kind(kind) {}

std::string Ammeter::show(double current) {
    const bool strong = kind == withStrong && current > ranges[0].above;
    if (kind == withStrong) {
        plugs[0]->visible = strong;
        plugs[1]->visible = !strong;
    }
    if (current > most) {
        rangeSwitch.goTo(6);
        unit.goTo(4);
        display.ukaz("Err ");
        return stage::text(stage::rounded(current, 1)) + " A";
    }
    const Range* r = ranges.begin() + (kind == withStrong ? 0 : 1);
    while (current <= r->above) ++r;
    rangeSwitch.goTo(r->frame);
    unit.goTo(r->unit);

    // Four digits, cut and not rounded; the point stands where the value needs it.
    const double value = stage::rounded(current * r->factor) / 1000;
    std::string digits = stage::text(stage::rounded(value * 1000));
    if (digits.size() < 4) digits.insert(0, 4 - digits.size(), '0');
    const std::size_t whole = digits.size() - 3;  // digits before the point
    std::string reading = digits.substr(0, 4);
    if (whole < 4) reading.insert(whole, ".");
    display.ukaz(reading);
    // Less than 0.01 μA has one decimal more in the formula.
    const bool isTiny = r->above < 0 && value < 0.01;
    const double inFormula = isTiny ? stage::rounded(current * 1e10) / 1e4 : stage::number(reading);
    return stage::text(inFormula) + r->text;
}

}  // namespace kit
