#include "stage/text_input.h"

#include <algorithm>

#include "stage/font.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace stage {

constexpr double margin = 7;       // px around the text
constexpr int blinkFrames = 12;    // the caret is seen and unseen for so many

namespace {
std::string joined(const std::u32string& characters) {
    std::string text;
    for (const char32_t c : characters) append(text, c);
    return text;
}
}  // namespace

TextInput::TextInput(double width, double height, bool lines)
    : Control(width, height),
      lines(lines),
      frame(add("frame")),
      window(add("window")),
      selection(window.add("selection")),
      field(window.add<Text>("field", "", TextFormat{.size = 16, .colour = palette::ink})),
      caret(window.add("caret")),
      blinking(*this, [this] {
          if (!hasFocus()) return leaveFocus();
          caret.visible = blink++ / blinkFrames % 2 == 0;
      }) {
    caret.visible = false;
    handCursor = true;
    const auto touch = [this](const Touch& t, bool first) {
        at = characterAt(t.at);
        if (first) anchor = at;
        showCaret();
    };
    onPress = [this, touch](const Touch& t) {
        marking = hasFocus() || !selectsAll;
        takeFocus();
        if (marking) return touch(t, true);
        anchor = 0, at = int(characters(text()).size());
        showCaret();
    };
    onMove = [this, touch](const Touch& t) {
        if (t.down && marking) touch(t, false);
    };
    onKey = [this](const Key& key) {
        if (hasFocus() && key.pressed) type(key);
    };
    redraw();
}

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
    onEnter(text());
}

void TextInput::setText(const std::string& text) {
    field.setText(text);
    at = anchor = std::min(at, int(characters(text).size()));
    showCaret();
}

void TextInput::setFormat(const TextFormat& format) {
    TextFormat shown = format;
    align = std::exchange(shown.align, TextFormat::left);
    field.setFormat(shown);
    redraw();
}

bool TextInput::enter(const std::string& value) {
    takeFocus();
    anchor = 0, at = int(characters(text()).size());
    type({Key::character, value, true});
    leaveFocus();
    return true;
}

void TextInput::type(const Key& key) {
    const int end = int(characters(text()).size());
    const int from = std::min(at, anchor), to = std::max(at, anchor);
    switch (key.code) {
        case Key::character: replace(from, to, characters(key.text)); return;
        case Key::backspace: replace(from == to ? std::max(from - 1, 0) : from, to, {}); return;
        case Key::remove: replace(from, from == to ? std::min(to + 1, end) : to, {}); return;
        case Key::enter:
            if (lines) return replace(from, to, U"\n");
            leaveFocus();
            return;
        case Key::left: at = std::max(at - 1, 0); break;
        case Key::right: at = std::min(at + 1, end); break;
        case Key::home: at = 0; break;
        case Key::end: at = end; break;
        default: return;
    }
    anchor = at;
    showCaret();
}

void TextInput::replace(int from, int to, const std::u32string& typed) {
    std::u32string whole = characters(text());
    std::u32string added;
    for (const char32_t c : typed) {
        const bool fits = longest == 0 || int(whole.size()) - (to - from) + int(added.size()) < longest;
        if (fits && (lines || c != '\n') && (!allows || allows(c))) added += c;
    }
    if (added.empty() && !typed.empty()) return;
    const std::string before = text();
    whole.replace(std::size_t(from), std::size_t(to - from), added);
    field.setText(joined(whole));
    at = anchor = from + int(added.size());
    showCaret();
    if (text() != before) onChange(text());
}

int TextInput::characterAt(Point own) const {
    const Point inside = placeIn(field, own);
    const auto& places = field.lines().places;
    int nearest = 0;
    double best = INFINITY;
    for (int i = 0; i < int(places.size()); ++i) {
        const auto& p = places[std::size_t(i)];
        const double below = std::max({p.top - inside.y, inside.y - p.top - p.height, 0.0});
        const double away = std::abs(inside.x - p.x) + 1000 * below;
        if (away < best) best = away, nearest = i;
    }
    return nearest;
}

// Places the caret and scrolls the text so that it is seen.
void TextInput::showCaret() {
    const auto& places = field.lines().places;
    if (places.empty()) return;
    const auto placeOf = [&](int i) { return places[std::size_t(std::clamp(i, 0, int(places.size()) - 1))]; };
    const auto here = placeOf(at);
    const double room = w - 2 * margin, roomDown = h - 2 * margin;
    if (!lines) {
        const double free = room - field.textSize().width;
        if (free >= 0) field.x = align == TextFormat::left ? 0 : align == TextFormat::centre ? free / 2 : free;
        else field.x = std::min(0.0, std::clamp(field.x, -here.x, room - here.x - 1));
        field.y = (roomDown - here.height) / 2;
    } else {
        field.y = std::clamp(field.y, -here.top, std::max(-here.top, roomDown - here.top - here.height));
        if (here.top == 0) field.y = 0;
    }
    caret.art.clear();
    caret.art.line(1.5, palette::accent).moveTo(0, 0).lineTo(0, here.height);
    caret.moveTo(field.x + here.x, field.y + here.top);
    caret.visible = hasFocus();
    blink = 0;
    selection.art.clear();
    for (int i = std::min(at, anchor); i < std::max(at, anchor); ++i) {
        const auto a = placeOf(i), b = placeOf(i + 1);
        const double width = b.top == a.top ? b.x - a.x : 4;
        selection.art.fill(palette::accent, 0.25).rect(field.x + a.x, field.y + a.top, width, a.height).endFill();
    }
}

void TextInput::redraw() {
    frame.art.clear();
    if (framed) {
        const Colour rim = hasFocus() ? palette::accent : palette::rule;
        frame.art.line(hasFocus() ? 2 : 1, rim).fill(works ? palette::card : palette::shade).roundRect(0.5, 0.5, w - 1, h - 1, 6).endFill();
    } else {
        frame.art.fill(0, 0).rect(0, 0, w, h).endFill();
    }
    field.alpha = works ? 1 : 0.45;
    window.moveTo(margin, margin);
    window.clip = Rect{-2, -margin, w - 2 * margin + 4, h};
    if (lines) field.setWidth(w - 2 * margin);
    showCaret();
}

}  // namespace stage
