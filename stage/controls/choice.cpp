#include "stage/controls/choice.h"

#include <algorithm>

#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace stage {

constexpr double gap = 0.22;   // of a mark's height, between it and its label
constexpr double margin = 10;  // px between an edge and a text

namespace {
// The state that a script's word stands for; none for any other word.
std::optional<bool> onOrOff(const std::string& value) {
    if (value == "on" || value == "1" || value == "true") return true;
    if (value == "off" || value == "0" || value == "false") return false;
    return {};
}
}  // namespace

// --- Check box

CheckBox::CheckBox(std::string label, double size)
    : Control(size, size),
      face(add("face")),
      caption(face.add<Text>("caption")),
      written(std::move(label)),
      format{.size = size * 0.62, .colour = palette::ink} {
    feelFinger(face);
    face.onTap = [this](const Touch&) { tapped(); };
    redraw();
}

void CheckBox::setOn(bool now) {
    on = now;
    redraw();
}

void CheckBox::tapped() {
    setOn(!on);
    onChange(on);
}

void CheckBox::setLabel(std::string label) {
    written = std::move(label);
    redraw();
}

void CheckBox::setSign(std::string text) {
    sign = std::move(text);
    redraw();
}

void CheckBox::setFormat(const TextFormat& wanted) {
    format = wanted;
    redraw();
}

void CheckBox::setWidth(double width) {
    widest = std::max(width, 0.0) / std::abs(scaleX);
    redraw();
}

double CheckBox::room() const { return widest - h - gap * h; }

double CheckBox::labelSize() const { return fitting({seen()}, format, room()).size; }

Colour CheckBox::rim() const {
    return on || state() == ButtonState::pressed ? accent() : shown(palette::softInk);
}

void CheckBox::drawMark(Drawing& mark) const {
    mark.line(1.5, rim())
        .fill(on ? accent() : ground())
        .roundRect(1, 1, h - 2, h - 2, h * 0.22)
        .endFill();
    if (!on) return;
    mark.line(h * 0.11, palette::card);
    mark.moveTo(h * 0.26, h * 0.52).lineTo(h * 0.43, h * 0.69).lineTo(h * 0.75, h * 0.33);
}

void CheckBox::redraw() {
    const bool labelled = !seen().empty();
    caption.visible = labelled;
    w = h;
    if (labelled) {
        TextFormat own = format;
        own.size = labelSize();
        own.colour = shown(format.colour);
        cutText(caption, seen(), own, room());
        caption.moveTo(h + gap * h, (h - caption.textSize().height) / 2);
        w += gap * h + caption.textSize().width;
    }
    face.art.clear();
    // The finger may touch between mark and letters.
    face.art.fill(0, 0).rect(0, 0, w, h).endFill();
    drawMark(face.art);
}

bool CheckBox::enter(const std::string& value) {
    const std::optional<bool> wanted = onOrOff(value);
    if (!wanted) return false;
    if (*wanted != on) tapped();
    return true;
}

// --- Radio button

RadioGroup::~RadioGroup() {
    for (RadioButton* button : buttons) button->group = nullptr;
}

RadioButton* RadioGroup::chosen() const {
    const auto isOn = [](const RadioButton* button) { return button->isOn(); };
    const auto found = std::find_if(buttons.begin(), buttons.end(), isOn);
    return found == buttons.end() ? nullptr : *found;
}

int RadioGroup::index() const {
    const auto found = std::find(buttons.begin(), buttons.end(), chosen());
    return found == buttons.end() ? -1 : int(found - buttons.begin());
}

RadioButton::RadioButton(RadioGroup& group, std::string label, double size)
    : CheckBox(std::move(label), size), group(&group) {
    group.buttons.push_back(this);
    redraw();
}

RadioButton::~RadioButton() {
    if (group) std::erase(group->buttons, this);
}

void RadioButton::setOn(bool now) {
    if (now && group) {
        for (RadioButton* other : group->buttons) {
            if (other != this && other->on) other->CheckBox::setOn(false);
        }
    }
    CheckBox::setOn(now);
}

void RadioButton::tapped() {
    if (!on) {
        setOn(true);
        onChange(true);
        if (group) group->onChange(*this);
    }
    if (group) group->onChosen(*this);
}

double RadioButton::labelSize() const {
    double size = CheckBox::labelSize();
    if (!group) return size;
    for (const RadioButton* other : group->buttons)
        size = std::min(size, other->CheckBox::labelSize());
    return size;
}

void RadioButton::redraw() {
    CheckBox::redraw();
    const double size = labelSize();
    if (!group || group->labelSize == size) return;
    group->labelSize = size;
    for (RadioButton* other : group->buttons) {
        if (other != this) other->CheckBox::redraw();
    }
}

bool RadioButton::enter(const std::string& value) {
    return CheckBox::enter(value) && on == onOrOff(value);
}

void RadioButton::drawMark(Drawing& mark) const {
    const double r = h / 2;
    mark.line(1.5, rim()).fill(ground()).circle(r, r, r - 1.5).endFill();
    if (on) mark.noLine().fill(accent()).circle(r, r, r * 0.5).endFill();
}

// --- List

List::List(double width, double height)
    : Control(width, height),
      format{.size = 16, .colour = palette::ink},
      frame(add("frame")),
      pane(add<ScrollPane>("pane", width, height)) {
    pane.content().onTap = [this](const Touch& touch) {
        const int row = int(touch.at.y / rowHeight);
        if (row < 0 || row >= int(all.size())) return;
        choose(row);
        if (!visible) Stage::now().skipSecondClick();  // a drop-down's: something lay below it
    };
    redraw();
}

void List::setRows(std::vector<Choice> rows) {
    all = std::move(rows);
    now = -1;
    redraw();
}

void List::select(int index) {
    now = index >= 0 && index < int(all.size()) ? index : -1;
    if (now >= 0) pane.show(now * rowHeight, (now + 1) * rowHeight);
    redraw();
}

void List::choose(int index) {
    const bool other = index != now;
    select(index);
    onChosen(index);
    if (other) onChanged(index);
}

void List::setRowHeight(double height) {
    rowHeight = height;
    redraw();
}

void List::setFormat(const TextFormat& wanted) {
    format = wanted;
    redraw();
}

void List::setStripe(Colour colour) {
    stripe = colour;
    redraw();
}

void List::redraw() {
    frame.art.clear();
    frame.art.line(1, palette::rule).fill(ground()).roundRect(0.5, 0.5, w - 1, h - 1, 6).endFill();

    const int rows = int(all.size());
    pane.setSize(w, h);
    pane.setContentHeight(rowHeight * rows);
    Item& content = pane.content();
    content.art.clear();
    content.art.fill(0, 0).rect(0, 0, w, rowHeight * rows).endFill();
    for (int i = 1; stripe && i < rows; i += 2)
        content.art.fill(*stripe).rect(1, i * rowHeight + 1, w - 2, rowHeight - 1).endFill();
    if (now >= 0) {
        content.art.fill(works ? palette::accentSoft : palette::rule)
            .roundRect(3, now * rowHeight + 1, w - 6, rowHeight - 2, 5)
            .endFill();
    }

    if (!visible) return;  // as it opens, select() writes the rows
    while (content.count() < rows) content.add<Text>("row" + std::to_string(content.count()));
    while (content.count() > rows) content.remove(content.child(content.count() - 1));
    const double left = margin + format.leftMargin, right = w - margin - format.rightMargin;
    for (int i = 0; i < rows; ++i) {
        auto& row = static_cast<Text&>(content.child(i));
        TextFormat own = format;
        own.align = TextFormat::left;
        own.colour = shown(i == now ? palette::accent : format.colour);
        fitText(row, all[i].label, own, right - left);
        row.moveTo(left, i * rowHeight + (rowHeight - row.textSize().height) / 2);
    }
}

std::string List::valueText() const { return now < 0 ? "" : all[now].label; }

bool List::enter(const std::string& wanted) {
    for (int i = 0; i < int(all.size()); ++i) {
        if (all[i].label != wanted) continue;
        choose(i);
        return true;
    }
    const double index = wanted.empty() ? NAN : number(wanted);
    if (!(index >= 0 && index < double(all.size())) || index != std::floor(index)) return false;
    choose(int(index));
    return true;
}

// --- Drop-down

ComboBox::ComboBox(double width, double height)
    : Control(width, height),
      frame(add("frame")),
      caption(frame.add<Text>("caption")),
      list(add<List>("list", width, height)),
      format{.size = std::min(height * 0.48, 18.0), .colour = palette::ink},
      rowHeight(height) {
    feelFinger(frame);
    frame.onTap = [this](const Touch&) {
        open(!isOpen());
        Stage::now().skipSecondClick(&list);  // it would close the list again
    };
    list.visible = false;
    onKey = [this](const Key& key) {
        if (!isOpen() || !key.pressed || key.code != Key::escape) return;
        open(false);
        key.taken = true;
    };
    list.setRowHeight(rowHeight);
    list.onChosen = [this](int row) {
        open(false);
        redraw();
        onChosen(row);
    };
    list.onChanged = [this](int row) { onChanged(row); };
    redraw();
}

void ComboBox::open(bool wanted) {
    if (wanted == isOpen()) return;
    list.visible = wanted;
    onWheel = nullptr;
    if (wanted) {  // the mouse rests on the box
        onWheel = [&pane = list.get<ScrollPane>("pane")](double px) {
            pane.setScrollPosition(pane.scrollPosition() + px);
        };
    }
    Item*& opened = Stage::now().opened;
    if (wanted)
        opened = this;
    else if (opened == this)
        opened = nullptr;
    if (parent()) {  // open, it lies over its neighbours
        if (wanted) placeBelow = parent()->indexOf(*this);
        parent()->setIndex(*this, wanted ? parent()->count() - 1 : placeBelow);
    }
    redraw();
    if (wanted) list.select(selected());  // scrolls to it
}

void ComboBox::setRows(std::vector<Choice> rows) {
    list.setRows(std::move(rows));
    select(0);
}

void ComboBox::select(int index) {
    list.select(index);
    redraw();
}

void ComboBox::setFormat(const TextFormat& wanted) {
    format = wanted;
    list.setFormat(wanted);
    redraw();
}

void ComboBox::setRowHeight(double height) {
    rowHeight = height;
    list.setRowHeight(height);
    redraw();
}

// Below the box, or above it where there is more room.
void ComboBox::placeList() {
    constexpr double off = 3;  // px between the box and its list
    Item* const ground = scene() ? static_cast<Item*>(scene()) : &Stage::now().root();
    const Rect whole = scene() ? Rect{0, 0, scene()->size.width, scene()->size.height}
                               : Rect{0, 0, Stage::now().width, Stage::now().height};
    const Rect seen = (toScreen().inverse() * ground->toScreen()).mapBounds(whole);
    const double below = seen.bottom() - h - 2 * off, above = -seen.y - 2 * off;
    const double wanted = rowHeight * std::min(visibleRows, int(rows().size()));
    const bool up = wanted > below && above > below;
    const double height = std::min(wanted, std::max(up ? above : below, rowHeight));
    list.setSize(w, height);
    list.moveTo(0, up ? -off - height : h + off);

    list.art.clear();
    for (int i = 1; i <= 4; ++i) {  // a soft shadow
        list.art.fill(palette::ink, 0.03)
            .roundRect(-i, 2 - i, w + 2 * i, height + 2 * i, 6 + i)
            .endFill();
    }
}

void ComboBox::redraw() {
    if (!works && isOpen()) return open(false);
    if (isOpen()) placeList();
    const bool pressed = state() == ButtonState::pressed;
    frame.art.clear();
    frame.art.line(1, isOpen() || pressed ? palette::accent : palette::rule)
        .fill(ground())
        .roundRect(0.5, 0.5, w - 1, h - 1, std::min(h / 4, 8.0))
        .endFill();
    const double x = w - h * 0.55, y = h / 2, arm = h * 0.13, way = isOpen() ? -1 : 1;
    frame.art.line(2, shown(palette::accent));
    frame.art.moveTo(x - arm * 1.4, y - way * arm * 0.7)
        .lineTo(x, y + way * arm * 0.7)
        .lineTo(x + arm * 1.4, y - way * arm * 0.7);
    TextFormat own = format;
    own.align = TextFormat::left;
    own.colour = shown(format.colour);
    fitText(caption, valueText(), own, w - h - margin);
    caption.moveTo(margin, (h - caption.textSize().height) / 2);
}

bool ComboBox::enter(const std::string& wanted) { return list.enter(wanted); }

}  // namespace stage
