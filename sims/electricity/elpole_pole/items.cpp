#include "sims/electricity/elpole_pole/items.h"

#include <algorithm>

#include "sims/electricity/elpole_pole/picture.h"
#include "stage/controls/button.h"
#include "stage/numbers.h"

namespace elpole_pole {

using stage::Drawing;

Particle::Particle(int sign)
    : Film(
          2, [=](Drawing& art, int frame) { drawCharge(art, sign, frame == 2); }, false),
      MCznamenko(add<Film>(
          "MCznamenko", 10, [=](Drawing& art, int count) { drawSign(art, sign, count); }, false)) {}

void Particle::showCount(int count) { MCznamenko.goTo(std::min(count, 10)); }

CvektorEpole2::CvektorEpole2()
    : MCcara(add("MCcara")), MCsipka(add("MCsipka")), MCsenzor(add("MCsenzor")) {
    // Green with a white rim, so that it is told from the black ones below.
    constexpr stage::Colour green = 0x0B8A4B;
    MCcara.art.fill(0xFFFFFF).rect(0, -2.5, 100, 5).endFill();
    MCcara.art.fill(green).rect(0, -1.5, 100, 3).endFill();
    MCsipka.art.line(2, 0xFFFFFF).polygon({{9, 0}, {-3, -6}, {-3, 6}}).noLine();
    MCsipka.art.fill(green).polygon({{9, 0}, {-3, -6}, {-3, 6}}).endFill();
    drawSensor(MCsenzor.art, fieldLineColour);
    // Where the field is weak, the arrow is no longer than the ring.
    setOrder({&MCsenzor, &MCcara, &MCsipka});
    MCcara.visible = MCsipka.visible = false;
}

void CvektorEpole2::ukaz(double length, double angle) {
    MCcara.visible = MCsipka.visible = true;
    MCcara.setWidth(length);
    MCsipka.x = length;
    rotation = angle;
}

CstitekFIpole::CstitekFIpole(double potential, bool toLeft)
    : Film(
          4, [](Drawing& art, int frame) { drawLabel(art, frame > 2, frame % 2 == 0); }, false),
      hodnota(add<stage::Text>("hodnota")) {
    constexpr double margin = 2;  // px
    const std::string text = (potential > 0 ? "+" : "") + stage::text(potential);
    const stage::TextFormat format{
        .size = 12, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre};
    stage::fitText(hodnota, text, format, labelLength - labelTip - margin);
    hodnota.moveTo((labelLength + (toLeft ? -labelTip : labelTip)) / 2,
                   -hodnota.textSize().height / 2);
    goTo((potential > 0 ? 3 : 1) + (toLeft ? 1 : 0));
}

}  // namespace elpole_pole
