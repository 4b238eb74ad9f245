#include "sims/mechanics/mech_rovina/windows.h"

#include <cmath>

#include "common/art.h"
#include "common/digits.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_rovina/arrows.h"
#include "sims/mechanics/mech_rovina/model.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_rovina {

using stage::Button;
using stage::ButtonState;
using stage::Drawing;
using stage::Item;
using stage::Text;
namespace palette = stage::palette;

namespace {

constexpr double barHeight = 22;   // px: the bar at a window's top
constexpr double letterSize = 21;  // px
constexpr double lineHeight = 26;  // px
constexpr double digitWidth = 12;  // px
constexpr double handleSize = 52;  // px: across a handle
constexpr double margin = 16;      // px: between a window's border and what stands in it
constexpr double leftWidth = 226, rightWidth = 262;  // px: how wide the windows of each column are
constexpr double switchWidth = 62, switchHeight = 50;  // px: what opens and closes a window

TrackHandle addHandle(Item& into, const char* trackName, const char* handleName, stage::Point place,
                      double length, bool isUpright) {
    Item& track = into.add(trackName);
    track.moveTo(place);
    const double width = isUpright ? 8 : length, height = isUpright ? length : 8;
    // The track is as wide as the handle's way, and lies around it.
    track.art.fill(palette::rule)
        .roundRect(isUpright ? -4 : 0, isUpright ? 0 : -4, width, height, 4)
        .endFill();
    Item& handle = into.add(handleName);
    handle.moveTo(place);
    handle.handCursor = true;
    handle.art.fill(palette::accent).circle(0, 0, handleSize / 2).endFill();
    handle.art.fill(palette::card).circle(0, 0, handleSize / 2 - 3).endFill();
    handle.art.fill(palette::accent).circle(0, 0, 7).endFill();
    return {track, handle, isUpright};
}

// A button that opens or closes a window: the symbol of its force.
void drawSwitch(Drawing& art, ButtonState state, const char* symbol, stage::Colour colour) {
    art.line(kit::edge, colour)
        .fill(state == ButtonState::pressed ? palette::shade : palette::card);
    art.roundRect(0, 0, switchWidth, switchHeight, 10).endFill().noLine();
    const double leftX = (switchWidth - stage::formulaWidth(symbol, 26)) / 2;
    art.add(stage::formula(symbol, 26, colour), stage::at(leftX, 8));
}

}  // namespace

// --- What all windows have

Window::Window(double windowWidth, double windowHeight, const std::string& name,
               stage::Colour colour)
    : windowWidth(windowWidth),
      windowHeight(windowHeight),
      contents(name.empty() ? *this : add(name)) {
    MCtelo.art.line(kit::thin, colour, 0.45).fill(palette::card, 0.93);
    MCtelo.art.roundRect(0, 0, windowWidth, windowHeight, 12).endFill().noLine();
    MCpohyb.handCursor = true;
    MCpohyb.art.fill(colour, 0.1).roundRect(2, 2, windowWidth - 4, barHeight, 10).endFill();
    MCpohyb.art.line(2, colour, 0.5);
    for (const double y : {10.0, 16.0})
        MCpohyb.art.moveTo(windowWidth / 2 - 22, y).lineTo(windowWidth / 2 + 22, y);
    MCpohyb.art.noLine();
}

void Window::open(bool isOpen) {
    MCtelo.visible = MCpohyb.visible = contents.visible = isOpen;
    parent()->raise(*this);  // closed, too: wherever the others are led, its button is seen
}

Text& Window::addReadout(Item& into, const char* name, const char* symbol, double x, double y,
                         stage::Colour colour) {
    Item& ground = &into == this ? MCtelo : into;  // what a window draws itself lies under its body
    ground.art.add(stage::formula(symbol, letterSize, colour), stage::at(x, y));
    Text& text = into.add<Text>(name);
    text.setFormat({.size = letterSize, .colour = colour});
    text.moveTo(x + stage::formulaWidth(symbol, letterSize) + 4, y);
    return text;
}

double TrackHandle::share() const {
    return isUpright ? (handle.y - track.y) / track.height() : (handle.x - track.x) / track.width();
}

void TrackHandle::set(double share) {
    if (isUpright)
        handle.y = track.y + share * track.height();
    else
        handle.x = track.x + share * track.width();
}

stage::Rect TrackHandle::range() const {
    return {track.x, track.y, isUpright ? 0 : track.width(), isUpright ? track.height() : 0};
}

// --- Weight and slope

WeightWindow::WeightWindow()
    : Window(leftWidth, 312, "MCtiha", palette::accent),
      mass(addHandle(contents, "MCtihatahlo", "MCposun_tiha", {38, 56}, leftWidth - 76, false)),
      text_g(contents.add<stage::Stepper>("text_g", leftWidth - 2 * margin, 56)),
      text_m(addReadout(contents, "text_m", "m", margin, 86, palette::ink)),
      text_FG(addReadout(contents, "text_FG", "F_G", margin, 86 + lineHeight, colours::G)),
      text_uhel(addReadout(contents, "text_uhel", "alpha", margin, 231, palette::ink)),
      text_FN(addReadout(contents, "text_FN", "F_N", margin, 231 + lineHeight, colours::FN)),
      text_F1(addReadout(contents, "text_F1", "F_1", margin, 231 + 2 * lineHeight, colours::F1)) {
    contents.art.add(stage::formula("g [(m/s^2)]", letterSize, palette::ink),
                     stage::at(margin, 143));
    text_g.moveTo(margin, 171);
    text_g.setRange(1, 26, 0.1, 10);
    text_g.setFormat({.size = 20, .colour = 0x006600, .bold = true});
}

// --- Wax: friction

constexpr double waxTrackX = 60.93, waxTrack = 170;  // px: where it begins, its length

WaxWindow::WaxWindow()
    : Window(rightWidth, 256, "MCvosk", colours::FT),
      choice(addHandle(contents, "MCvosktahlo", "MCposun_vosk", {waxTrackX, 56}, waxTrack, false)),
      BstopVosk(add<Button>("BstopVosk", "", switchWidth, switchHeight)),
      text_f(addReadout(contents, "text_f", "f =", margin, 132, colours::FT)),
      text_Ft(addReadout(contents, "text_Ft", "F_t", margin, 132 + lineHeight, colours::FT)),
      MCtg(contents.add("MCtg")),
      text_tg(MCtg.add<Text>("text_tg")),
      MCcervene1(contents.add<Button>("MCcervene1", "", 60, 42)),
      MCcervene2(contents.add<Button>("MCcervene2", "", 60, 42)) {
    BstopVosk.moveTo(windowWidth - margin - switchWidth, 134);
    BstopVosk.setLook(
        [](Drawing& art, ButtonState state) { drawSwitch(art, state, "F_t", colours::FT); });
    constexpr stage::Colour waxes[] = {0xF4F6FA, 0xBFE3F7, 0x6FB7EA, 0x2F74C9, 0x5B47B0, 0x8E3FA8,
                                       0xC43A8C, 0xD64541, 0xE8762C, 0xF0B429, 0xB9A43A, 0x6B5A3A};
    // The handle stands above the wax that it chooses, from the first one to the last.
    for (int i = 0; i < 12; ++i) {
        Item& stick = contents.add("MCwax" + std::to_string(i + 1));
        stick.moveTo(waxTrackX + waxTrack * i / 11, 86);
        stick.art.line(kit::thin, kit::tone(waxes[i]).edge).fill(waxes[i]);
        stick.art.roundRect(-6, 0, 12, 38, 3).endFill();
        stick.art.fill(0xFFFFFF, 0.75).rect(-6, 14, 12, 14).endFill().noLine();
    }
    MCtg.moveTo(margin, 230);
    text_tg.setFormat({.size = 19, .colour = 0xC00000, .bold = true});

    // Red: the slope turns to where friction just holds, or friction becomes as strong as that.
    const auto drawSlopeButton = [](Drawing& art, ButtonState state, bool movesSlope) {
        const stage::Colour colour = state == ButtonState::pressed ? 0x96231F : palette::halt;
        art.fill(colour).roundRect(0, 0, 60, 42, 9).endFill().line(3, 0xFFFFFF);
        art.moveTo(10, 33).lineTo(50, 33).lineTo(50, 12).lineTo(10, 33);
        if (movesSlope) {
            art.moveTo(28, 8).lineTo(28, 18).moveTo(24, 12).lineTo(28, 8).lineTo(32, 12);
        } else {
            art.noLine().fill(0xFFFFFF).roundRect(19, 8, 18, 8, 3).endFill();
        }
        art.noLine();
    };
    MCcervene1.moveTo(margin, 186);
    MCcervene1.setLook(
        [drawSlopeButton](Drawing& art, ButtonState state) { drawSlopeButton(art, state, true); });
    MCcervene2.moveTo(margin + 70, 186);
    MCcervene2.setLook(
        [drawSlopeButton](Drawing& art, ButtonState state) { drawSlopeButton(art, state, false); });
}

// --- Drag

constexpr double valuesX = 72, valuesY = 90;  // px: where the values stand

DragWindow::DragWindow()
    : Window(leftWidth, 264, "MCaero", colours::FA),
      tuck(addHandle(contents, "MCaerotahlo", "MCposun_aero", {36, 56.5}, 170, true)),
      BstopAero(add<Button>("BstopAero", "", switchWidth, switchHeight)),
      text_c(addReadout(contents, "text_c", "C =", valuesX, valuesY, palette::ink)),
      text_s(addReadout(contents, "text_s", "S =", valuesX, valuesY + lineHeight, palette::ink)),
      text_k(
          addReadout(contents, "text_k", "K =", valuesX, valuesY + 2 * lineHeight, palette::ink)),
      MCrychlost0(contents.add("MCrychlost0")),
      text_v(addReadout(MCrychlost0, "text_v", "v =", 0, 0, palette::velocity)),
      text_f(
          addReadout(contents, "text_f", "F_a =", valuesX, valuesY + 4 * lineHeight, colours::FA)),
      MCms(contents.add("MCms")) {
    contents.art.add(stage::formula("F_a = K v^2", letterSize, colours::FA),
                     stage::at(valuesX, valuesY + 2 + 5 * lineHeight));
    contents.art.add(stage::formula("[m^2]", letterSize, palette::softInk),
                     stage::at(160, valuesY + lineHeight));
    BstopAero.moveTo(windowWidth - margin - switchWidth, 32);
    BstopAero.setLook(
        [](Drawing& art, ButtonState state) { drawSwitch(art, state, "F_a", colours::FA); });
    MCrychlost0.moveTo(valuesX, valuesY + 3 * lineHeight);
    MCms.art.add(stage::formula("[m/s]", letterSize, palette::softInk), stage::at(4, 0));
    MCms.y = MCrychlost0.y;
}

void DragWindow::showSpeed(const std::string& speed) {
    kit::setReadout(text_v, speed);
    MCms.x = MCrychlost0.x + 82 + (double(speed.size()) - 4) * digitWidth;
}

// --- Values

constexpr double firstLineY = 84;  // px: below the clock

ValuesWindow::ValuesWindow()
    : Window(rightWidth, 346, "", palette::ink),
      text_cas(
          addReadout(contents.add("MCcas"), "text_cas", "t", margin, firstLineY, palette::ink)),
      text_draha(addReadout(contents, "text_draha", "s", margin, firstLineY + lineHeight,
                            palette::position)),
      v1(addNumber("MCrychlost1", "text_v1", "v =", "[m/s]", 2, palette::velocity)),
      v2(addNumber("MCrychlost2", "text_v2", "v =", "[km/h]", 3, palette::velocity, false)),
      a(addNumber("MCzrychleni", "text_a", "a =", "[m/s^2]", 4, colours::F)),
      vmax1(addNumber("MCrychlostmax1", "text_vmax1", "v_m =", "[m/s]", 5, colours::FA)),
      vmax2(addNumber("MCrychlostmax2", "text_vmax2", "v_m =", "[km/h]", 6, colours::FA, false)),
      Bplay(kit::addRunButton(contents, "Bplay", kit::Run::go, 14, 270, 70)),
      Bpause(kit::addRunButton(contents, "Bpause", kit::Run::pause, 96, 270, 70)),
      Bstop(kit::addRunButton(contents, "Bstop", kit::Run::reset, 178, 270, 70)),
      Bmraky(contents.add<Button>("Bmraky", "", 50, 50)),
      Bzvuk(contents.add<Button>("Bzvuk", "", 52, 40)),
      MCtimer(contents.add("MCtimer")),
      Thodiny(MCtimer.add<Text>("Thodiny")),
      Tminuty(MCtimer.add<Text>("Tminuty")),
      Tsec(MCtimer.add<Text>("Tsec")) {
    MCtimer.moveTo(margin - 4, 38);
    for (Text* t : {&Thodiny, &Tminuty, &Tsec}) t->visible = false;
    Bmraky.moveTo(148, 30);
    Bmraky.setLook([](Drawing& art, ButtonState state) {
        stage::drawPlainButton(art, 50, 50, state);
        art.fill(palette::accent)
            .path("M13 34a8 8 0 0 1 1-15a11 11 0 0 1 20-2a9 9 0 0 1 4 17Z")
            .endFill();
    });
    Bzvuk.moveTo(204, 35);
}

ValuesWindow::Number ValuesWindow::addNumber(const char* item, const char* name, const char* symbol,
                                             const char* unit, int row, stage::Colour colour,
                                             bool hasSymbol) {
    Item& field = contents.add(item);
    field.moveTo(margin, firstLineY + row * lineHeight);
    const double symbolWidth = stage::formulaWidth(symbol, letterSize);
    if (hasSymbol) field.art.add(stage::formula(symbol, letterSize, colour), stage::at(0, 0));
    Text& text = field.add<Text>(name);
    text.setFormat({.size = letterSize, .colour = colour, .bold = true});
    text.x = symbolWidth + 4;
    Item& MCms = field.add("MCms");
    // The unit's place counts from a number of four signs, whatever stands before that.
    MCms.art.add(stage::formula(unit, letterSize, palette::softInk), stage::at(text.x - 28, 0));
    return {&field, &text, &MCms};
}

void ValuesWindow::Number::write(const std::string& number) const {
    text->setText(number);
    MCms->x = 76 + (double(number.size()) - 4) * digitWidth;
}

void ValuesWindow::drawClock() {
    constexpr double height = 22;  // px
    double x = 10;
    MCtimer.art.clear();
    MCtimer.art.fill(kit::displayBlack).roundRect(0, 0, 130, 34, 6).endFill();
    for (const Text* t : {&Thodiny, &Tminuty, &Tsec}) {
        if (t != &Thodiny) {
            MCtimer.art.fill(kit::litRed).circle(x - 6, 13, 1.8).circle(x - 6, 21, 1.8).endFill();
        }
        for (const char c : t->text()) {
            Drawing digit;
            kit::drawDigit(digit, c, height);
            MCtimer.art.add(digit, stage::at(x, 6));
            x += 16;
        }
        x += 7;
    }
}

void ValuesWindow::showTime(double s, const std::string& text) {
    const auto twoDigits = [](double x) {
        const std::string number = stage::text(std::floor(x));
        return number.size() < 2 ? "0" + number : number;
    };
    const std::string seconds = twoDigits(std::fmod(s, 60));
    if (seconds != Tsec.text()) {
        Thodiny.setText(twoDigits(s / 3600));
        Tminuty.setText(twoDigits(std::fmod(s / 60, 60)));
        Tsec.setText(seconds);
        drawClock();
    }
    kit::setReadout(text_cas, "= " + text + " s");
}

}  // namespace mech_rovina
