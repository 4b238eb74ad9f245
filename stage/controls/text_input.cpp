#include "stage/controls/text_input.h"

#include <algorithm>

#include "stage/font.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace stage {

constexpr double margin = 7;     // px around the text
constexpr int blinkFrames = 12;  // the caret is seen and unseen for so many
constexpr double caretWidth = 1.5;

namespace {
std::string joined(const std::u32string& characters) {
    std::string text;
    for (const char32_t c : characters) append(text, c);
    return text;
}
}  // namespace

TextInput::TextInput(double width, double height)
    : Control(width, height),
      frame(add("frame")),
      window(add("window")),
      selection(window.add("selection")),
      field(window.add<Text>("field", "", TextFormat{.size = 16, .colour = palette::ink})),
      caret(window.add("caret")),
      grip(add("grip")),
      blinking(*this, [this] {
          if (!hasFocus()) return leaveFocus();
          caret.visible = blink++ / blinkFrames % 2 == 0;
      }) {
    caret.visible = false;
    window.finger = Finger::through;
    frame.onPress = [this](const Touch&) { press(); };
    grip.onMove = [this](const Touch&) { select(anchor, characterAtFinger()); };
    grip.onRelease = [this](const Touch&) { grip.stopDrag(); };
    onKey = [this](const Key& key) {
        if (hasFocus() && key.pressed) type(key);
    };
    redraw();
}

// --- Focus and finger

bool TextInput::hasFocus() const { return Stage::now().focus == this; }

void TextInput::takeFocus() {
    if (hasFocus()) return;
    Stage::now().focus = this;
    blinking.start();
    redraw();
}

void TextInput::leaveFocus() {
    if (hasFocus()) Stage::now().focus = nullptr;
    if (!blinking.isRunning()) return;
    blinking.stop();
    caret.visible = false;
    anchor = at;
    redraw();
    onDone(text());
}

void TextInput::press() {
    const bool had = hasFocus();
    takeFocus();
    const double now = milliseconds();
    if (selectsAll && (!had || now < markedAt + Stage::doubleClick)) {  // a double click, too
        markedAt = now;
        return select(0, int(characters(text()).size()));
    }
    const int touched = characterAtFinger();
    select(touched, touched);
    grip.startDrag();
}

int TextInput::characterAtFinger() const {
    const double x = field.fromScreen(Stage::now().finger()).x;
    const auto& places = field.lines().places;
    const auto nearer = [x](const auto& a, const auto& b) {
        return std::abs(a.x - x) < std::abs(b.x - x);
    };
    return int(std::min_element(places.begin(), places.end(), nearer) - places.begin());
}

// --- Text

// A number that goes on changing stays marked as a whole, so that who has touched it types over it.
void TextInput::setText(const std::string& text) {
    const int marked = std::abs(at - anchor);
    const bool all = marked > 0 && marked == int(characters(field.text()).size());
    field.setText(text);
    all ? select(0, int(text.size())) : select(at, at);
}

void TextInput::setFormat(const TextFormat& format) {
    TextFormat shown = format;
    align = std::exchange(shown.align, TextFormat::left);
    field.setFormat(shown);
    redraw();
}

bool TextInput::enter(const std::string& value) {
    takeFocus();
    select(0, int(characters(text()).size()));
    type({Key::character, value});
    leaveFocus();
    return true;
}

// --- Keys

void TextInput::type(const Key& key) {
    const int end = int(characters(text()).size());
    const int from = std::min(at, anchor), to = std::max(at, anchor);
    const bool marked = from < to;
    key.taken = true;
    switch (key.code) {
        case Key::character:
            return replace(from, to, characters(key.text));
        case Key::backspace:
            return replace(marked ? from : std::max(from - 1, 0), to, {});
        case Key::remove:
            return replace(from, marked ? to : std::min(to + 1, end), {});
        case Key::left:
            return select(marked ? from : at - 1, marked ? from : at - 1);
        case Key::right:
            return select(marked ? to : at + 1, marked ? to : at + 1);
        case Key::home:
            return select(0, 0);
        case Key::end:
            return select(end, end);
        case Key::enter:
        case Key::tab:
        case Key::escape:
            return leaveFocus();
        default:
            break;
    }
    key.taken = false;
}

void TextInput::replace(int from, int to, const std::u32string& typed) {
    std::u32string whole = characters(text());
    std::u32string added;
    for (const char32_t c : typed) {
        const int length = int(whole.size()) - (to - from) + int(added.size());
        const bool fits = longest == 0 || length < longest;
        if (fits && c != '\n' && (!allows || allows(c))) added += c;
    }
    if (added.empty() && !typed.empty()) return;
    const std::string before = text();
    whole.replace(std::size_t(from), std::size_t(to - from), added);
    field.setText(joined(whole));
    const int after = from + int(added.size());
    select(after, after);
    if (text() != before) onChange(text());
}

void TextInput::select(int from, int to) {
    const int last = int(field.lines().places.size()) - 1;
    anchor = std::clamp(from, 0, last);
    at = std::clamp(to, 0, last);
    showCaret();
}

// --- Look

TextLayout::Place TextInput::placeOf(int character) const {
    const auto& places = field.lines().places;
    return places[std::clamp(character, 0, int(places.size()) - 1)];
}

// Places the caret and scrolls the text so that it is seen.
void TextInput::showCaret() {
    const auto here = placeOf(at);
    const double room = w - 2 * margin, left = field.x - margin;
    const double free = room - field.textSize().width;
    const double part = align == TextFormat::left ? 0 : align == TextFormat::centre ? 0.5 : 1;
    const double seen = std::clamp(left, -here.x, room - here.x - caretWidth);
    field.x = margin + (free >= 0 ? free * part : std::clamp(seen, free - caretWidth, 0.0));
    field.y = (h - here.height) / 2;
    caret.art.clear();
    caret.art.line(caretWidth, palette::accent).moveTo(0, 0).lineTo(0, here.height);
    caret.moveTo(field.x + here.x, field.y + here.top);
    caret.visible = hasFocus();
    blink = 0;
    drawSelection();
}

void TextInput::drawSelection() {
    selection.art.clear();
    selection.moveTo(field.place());
    if (at == anchor) return;
    const auto from = placeOf(std::min(at, anchor)), to = placeOf(std::max(at, anchor));
    selection.art.fill(palette::accent, 0.25)
        .rect(from.x, from.top, to.x - from.x, from.height)
        .endFill();
}

void TextInput::redraw() {
    const bool focused = hasFocus();
    frame.art.clear();
    if (framed) {
        frame.art.line(focused ? 2 : 1, focused ? palette::accent : palette::rule)
            .fill(works ? palette::card : palette::shade)
            .roundRect(0.5, 0.5, w - 1, h - 1, 6)
            .endFill();
    } else {
        frame.art.fill(0, 0).rect(0, 0, w, h).endFill();
    }
    field.alpha = works ? 1 : 0.45;
    window.clip = Rect{margin - 2, 0, w - 2 * margin + 4, h};
    showCaret();
}

// --- Area

TextArea::TextArea(double width, double height)
    : Control(width, height),
      pane(add<ScrollPane>("pane")),
      field(pane.content().add<Text>("field")) {
    field.moveTo(margin, margin);
    redraw();
}

void TextArea::setFormat(const TextFormat& format) {
    field.setFormat(format);
    redraw();
}

void TextArea::setMarkup(std::string_view markup) {
    field.setMarkup(markup);
    redraw();
}

void TextArea::redraw() {
    constexpr double rim = 1.5;  // the frame stays free
    art.clear();
    art.line(1, palette::rule).fill(palette::card).roundRect(0.5, 0.5, w - 1, h - 1, 6);
    art.endFill();
    pane.moveTo(0, rim);
    pane.setSize(w, h - 2 * rim);
    field.setWidth(w - 2 * margin);
    pane.setContentHeight(field.textSize().height + 2 * margin);
}

}  // namespace stage
