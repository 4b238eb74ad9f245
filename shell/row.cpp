#include "shell/row.h"

#include "shell/icon.h"
#include "stage/palette.h"

namespace shell {

namespace palette = stage::palette;
using stage::TextFormat;

const TextFormat& titleFormat(Row::Kind kind) {
    static const TextFormat heading{.size = 24, .colour = palette::card, .bold = true},
        plain{.size = 32, .colour = palette::ink};
    return kind == Row::chapter ? heading : plain;
}

RowItem::RowItem()
    : button(add("button")),
      icon(add("icon")),
      light(add("light")),
      dim(
          light, 500, [this] { light.visible = false; }, 1),
      number(add<stage::Text>("number")),
      title(add<stage::Text>("title")) {
    const stage::Rect box{4, 4, iconColumn + numberColumn - 8, vyskaRadku - 9};
    const auto plate = [&](double down) {
        button.art.roundRect(box.x, box.y + down, box.width, box.height, 10).endFill().noLine();
    };
    button.art.fill(palette::ink, 0.16);
    plate(3);
    button.art.line(1, palette::rule).fill(palette::card);
    plate(0);
    button.handCursor = icon.handCursor = true;
}

void RowItem::show(const Row& row, int index, const std::string& shown, double width) {
    const bool heading = row.kind == Row::chapter;
    art.clear();
    light.visible = false;
    light.art.clear();
    light.art.fill(palette::card, 0.35).rect(0, 0, width, vyskaRadku).endFill();
    art.fill(heading     ? palette::accent
             : index % 2 ? palette::card
                         : 0xEEF3F8)
        .rect(0, 0, width, vyskaRadku)
        .endFill();
    button.visible = !heading;
    if (!heading) art.fill(palette::rule, 0.6).rect(0, vyskaRadku - 1, width, 1).endFill();

    TextFormat format = titleFormat(row.kind);
    title.setFormat(format);
    title.setText(shown);
    title.moveTo(iconColumn + numberColumn + (heading ? 0 : 8),
                 (vyskaRadku - title.textSize().height) / 2);
    if (!heading) format.colour = palette::softInk;
    format.align = TextFormat::right;
    number.setFormat(format);
    number.setText(row.number);
    number.moveTo(iconColumn + numberColumn - 9, (vyskaRadku - number.textSize().height) / 2);

    icon.x = heading ? 0 : 4;
    icon.art.clear();
    drawIcon(icon.art, row, iconColumn, vyskaRadku);
}

void RowItem::lightUp() {
    light.visible = true;
    dim.reset();
    dim.start();
}

}  // namespace shell
