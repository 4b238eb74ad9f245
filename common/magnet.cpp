#include "common/magnet.h"

#include "stage/text.h"

namespace kit {

void poleLetter(stage::Drawing& art, bool isNorth, stage::Point middle, double size) {
    const stage::TextFormat format{.size = size, .colour = 0xFFFFFF, .bold = true};
    const char* letter = isNorth ? "N" : "S";
    const stage::TextSize s = stage::measure(letter, format);
    art.add(stage::outlines(letter, format),
            stage::at(middle - stage::Point{s.width, s.height} * 0.5));
}

}  // namespace kit
