#include "common/drop_down.h"

#include <algorithm>
#include <utility>

#include "stage/module.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

namespace palette = stage::palette;

class DropDown::Rows : public stage::List {
public:
    Rows(const DropDown& choice, double width, double height)
        : List(width, height), choice(choice) {}

private:
    void touchedElsewhere() override {  // also on the box, whose tap hides it
        if (choice.touchCloses && !choice.box.isPressed()) visible = false;
        if (visible) stage::Stage::now().opened = this;
    }

    const DropDown& choice;
};

DropDown::DropDown(stage::Item& scene, const Names& names, const stage::Rect& place,
                   const stage::TextFormat& letters)
    : box(scene.add<stage::Button>(names.box, "", place.width, place.height)),
      label(scene.add<stage::Text>(names.label, "", letters)),
      list(scene.add<Rows>(names.list, *this, place.width, place.height)),
      scene(scene),
      place(place),
      letters(letters),
      rowHeight(place.height) {
    box.moveTo(place.x, place.y);
    box.setLook([place](stage::Drawing& art, stage::ButtonState state) {
        const double arm = 0.14 * place.height, x = place.width - 3 * arm, y = place.height / 2;
        art.line(1, palette::rule)
            .fill(state == stage::ButtonState::pressed ? palette::accentSoft : palette::card)
            .roundRect(0.5, 0.5, place.width - 1, place.height - 1, 0.22 * place.height)
            .endFill();
        art.line(2, palette::accent)
            .moveTo(x - arm, y - arm / 2)
            .lineTo(x, y + arm / 2)
            .lineTo(x + arm, y - arm / 2)
            .noLine();
    });
    label.finger = stage::Finger::through;  // the box hears it
    list.visible = false;
    list.onKey = [this](const stage::Key& key) {
        if (!list.visible || !key.pressed || key.code != stage::Key::escape) return;
        list.visible = false;
        key.taken = true;
    };
    list.setFormat(letters);
    list.setRowHeight(rowHeight);
    box.onTap = [this](auto&) {
        if (list.visible)
            list.visible = false;
        else
            show();
        stage::Stage::now().skipSecondClick(&list);  // it would hide the list again
    };
    list.onChosen = [this](int row) {
        const bool another = row != std::exchange(chosen, row);
        list.visible = false;
        writeLabel();
        onChosen(row);
        if (another) onChanged(row);
    };
}

void DropDown::setRows(std::vector<stage::Choice> rows, int first) {
    list.setRows(std::move(rows));
    select(first);
}

void DropDown::select(int row) {
    list.select(row);
    chosen = row;
    writeLabel();
}

void DropDown::setRowHeight(double height) {
    rowHeight = height;
    list.setRowHeight(height);
}

void DropDown::writeLabel() {
    const double margin = 0.25 * place.height;
    stage::fitText(label, list.valueText(), letters, place.width - place.height - margin);
    label.moveTo(place.x + margin, place.y + (place.height - label.textSize().height) / 2);
}

// Below the box, or above it where there is more room.
void DropDown::show() {
    constexpr double off = 3;  // px between the box and its list
    const double below = scene.scene()->size.height - place.bottom() - 2 * off;
    const double above = place.y - 2 * off, wanted = rowHeight * double(list.rows().size());
    const bool up = wanted > below && above > below;
    list.setHeight(std::min(wanted, up ? above : below));
    list.moveTo(place.x, up ? place.y - off - list.height() : place.bottom() + off);
    // No row above the chosen one is hidden without need.
    if ((chosen + 1) * rowHeight <= list.height()) list.select(0);
    stage::Item*& opened = stage::Stage::now().opened;
    if (auto* other = dynamic_cast<Rows*>(opened)) other->visible = false;
    opened = &list;
    list.visible = true;
    scene.raise(list);
    list.select(chosen);  // scrolls to it
}

}  // namespace kit
