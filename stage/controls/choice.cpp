#include "stage/controls/choice.h"

#include <algorithm>

#include "stage/controls/button.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

constexpr double gap = 8;  // px between a mark or an edge and its text

// --- Check box and radio button

CheckBox::CheckBox(std::string label, double size) : Control(size, size), size(size), caption(add<Text>("caption")) {
    handCursor = true;
    onTap = [this](const Touch&) { tapped(); };
    caption.setFormat({.size = size * 0.62, .colour = palette::ink});
    setLabel(std::move(label));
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
    caption.setText(std::move(label));
    w = size + (caption.text().empty() ? 0 : gap + caption.textSize().width);
    redraw();
}

void CheckBox::setFormat(const TextFormat& format) {
    caption.setFormat(format);
    setLabel(caption.text());
}

void CheckBox::setLook(std::function<void(Drawing&, bool)> wanted) {
    look = std::move(wanted);
    caption.visible = !look;
    redraw();
}

void CheckBox::drawMark(Drawing& mark) const {
    const double s = size;
    const Colour filled = works ? palette::accent : palette::rule;
    mark.line(1.5, on ? filled : palette::softInk).fill(on ? filled : palette::card).roundRect(1, 1, s - 2, s - 2, s * 0.22).endFill();
    if (on) mark.line(s * 0.11, palette::card).moveTo(s * 0.26, s * 0.52).lineTo(s * 0.43, s * 0.69).lineTo(s * 0.75, s * 0.33);
}

void CheckBox::redraw() {
    art.clear();
    if (look) look(art, on);
    else drawMark(art);
    caption.moveTo(size + gap, (size - caption.textSize().height) / 2);
    caption.alpha = works ? 1 : 0.45;
}

bool CheckBox::enter(const std::string& value) {
    const bool wanted = value == "on" || value == "1" || value == "true";
    if (!wanted && value != "off" && value != "0" && value != "false") return false;
    if (wanted != on) tapped();
    return true;
}

RadioGroup::~RadioGroup() {
    for (RadioButton* button : buttons) button->group = nullptr;
}

RadioButton* RadioGroup::chosen() const {
    const auto found = std::find_if(buttons.begin(), buttons.end(), [](const RadioButton* b) { return b->isOn(); });
    return found == buttons.end() ? nullptr : *found;
}

int RadioGroup::index() const {
    const auto found = std::find(buttons.begin(), buttons.end(), chosen());
    return found == buttons.end() ? -1 : int(found - buttons.begin());
}

RadioButton::RadioButton(RadioGroup& group, std::string label, double size) : CheckBox(std::move(label), size), group(&group) {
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
    if (on) return;
    setOn(true);
    onChange(true);
    if (group) group->onChange(*this);
}

void RadioButton::drawMark(Drawing& mark) const {
    const double r = size / 2;
    const Colour filled = works ? palette::accent : palette::rule;
    mark.line(1.5, on ? filled : palette::softInk).fill(palette::card).circle(r, r, r - 1.5).endFill();
    if (on) mark.noLine().fill(filled).circle(r, r, r * 0.5).endFill();
}

// --- List

List::List(double width, double height) : Control(width, height), frame(add("frame")), pane(add<ScrollPane>("pane", width, height)) {
    format = {.size = 16, .colour = palette::ink};
    pane.content().onTap = [this](const Touch& touch) {
        const int row = int(touch.at.y / rowHeight);
        if (!pane.hasScrolled() && row >= 0 && row < int(all.size())) choose(row);
    };
    pane.handCursor = true;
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

void List::redraw() {
    frame.art.clear();
    frame.art.line(1, palette::rule).fill(palette::card).roundRect(0.5, 0.5, w - 1, h - 1, 6).endFill();
    pane.setSize(w, h);
    pane.setContentHeight(rowHeight * double(all.size()));
    Item& content = pane.content();
    content.art.clear();
    content.art.fill(0, 0).rect(0, 0, w, rowHeight * double(all.size())).endFill();
    if (now >= 0) content.art.fill(palette::accentSoft).roundRect(3, now * rowHeight + 1, w - 6, rowHeight - 2, 5).endFill();
    while (content.count() < int(all.size())) content.add<Text>("row" + std::to_string(content.count()));
    while (content.count() > int(all.size())) content.remove(content.child(content.count() - 1));
    for (int i = 0; i < int(all.size()); ++i) {
        auto& row = static_cast<Text&>(content.child(i));
        TextFormat own = format;
        if (i == now) own.colour = palette::accent;
        const double left = gap + 2 + format.leftMargin, right = w - gap - 2 - format.rightMargin;
        fitText(row, all[std::size_t(i)].label, own, right - left);
        const double x = format.align == TextFormat::left ? left : format.align == TextFormat::right ? right : (left + right) / 2;
        row.moveTo(x, i * rowHeight + (rowHeight - row.textSize().height) / 2);
    }
}

std::string List::valueText() const { return now < 0 ? "" : all[std::size_t(now)].label; }

bool List::enter(const std::string& wanted) {
    for (int i = 0; i < int(all.size()); ++i) {
        if (all[std::size_t(i)].label == wanted) return choose(i), true;
    }
    const double index = wanted.empty() ? NAN : number(wanted);
    if (!(index >= 0 && index < double(all.size())) || index != std::floor(index)) return false;
    choose(int(index));
    return true;
}

// --- Drop-down

ComboBox::ComboBox(double width, double height)
    : Control(width, height), frame(add("frame")), caption(frame.add<Text>("caption")), list(add<List>("list", width, height)), rowHeight(height) {
    format = {.size = std::min(height * 0.48, 18.0), .colour = palette::ink};
    frame.handCursor = true;
    frame.onTap = [this](const Touch&) { open(!isOpen()); };
    list.visible = false;
    list.onChosen = [this](int row) {
        open(false);
        redraw();
        onChosen(row);
    };
    list.onChanged = [this](int row) { onChanged(row); };
    redraw();
}

void ComboBox::open(bool opened) {
    list.visible = opened;
    if (opened && parent()) parent()->raise(*this);  // its list lies over its neighbours
    redraw();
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
    redraw();
}

void ComboBox::redraw() {
    frame.art.clear();
    frame.art.line(1, isOpen() ? palette::accent : palette::rule).fill(works ? palette::card : palette::shade).roundRect(0.5, 0.5, w - 1, h - 1, std::min(h / 4, 8.0)).endFill();
    const double x = w - h * 0.55, y = h / 2, arm = h * 0.13, way = isOpen() ? -1 : 1;
    frame.art.line(2, palette::accent).moveTo(x - arm * 1.4, y - way * arm * 0.7).lineTo(x, y + way * arm * 0.7).lineTo(x + arm * 1.4, y - way * arm * 0.7);
    fitText(caption, valueText(), format, w - h - gap);
    caption.moveTo(gap + 2, (h - caption.textSize().height) / 2);
    const int shown = std::min(visibleRows, int(rows().size()));
    list.moveTo(0, h + 2);
    list.setRowHeight(rowHeight);
    list.setSize(w, shown * rowHeight);
}

bool ComboBox::enter(const std::string& wanted) { return list.enter(wanted); }

}  // namespace stage
