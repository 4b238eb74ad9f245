#include "sims/mechanics/common/car.h"

#include <cmath>

#include "common/art.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr const char* body =
    "M-72 -14 Q-74 -30 -56 -33 L-38 -36 Q-22 -56 -4 -56 L20 -56 Q40 -55 52 -35 L66 -32 Q73 -30 72 "
    "-14 Z";

void drawWheel(stage::Drawing& art) {
    art.line(1, 0x20262D).fill(0x39424C).circle(0, 0, Car::wheelRadius).endFill();
    art.line(0.75, tone(palette::steel).edge).fill(palette::steel).circle(0, 0, 10.5).endFill();
    art.noLine();
    for (int i = 0; i < 5; ++i) {
        const double a = stage::radians(72 * i);
        art.fill(0x39424C).circle(stage::polar(6.6, a), 2).endFill();
    }
    art.fill(palette::card).circle(0, 0, 1.8).endFill();
}

// The parts that keep their colours, however the car is painted.
void drawDetails(stage::Drawing& art) {
    art.line(1.25, palette::ink, 0.55).path(body).noLine();
    art.fill(0xFFFFFF, 0.3).path("M-66 -29 Q-60 -33 -40 -36 L66 -32 L66 -29 L-40 -32 Z").endFill();
    art.fill(palette::ink, 0.12).rect(-73, -19, 146, 6).endFill();
    art.line(0.75, palette::ink, 0.6).fill(0xCFE9F6);  // the windows
    art.path("M-31 -37 Q-18 -52 -4 -52 L4 -52 L4 -37 Z M9 -52 L20 -52 Q34 -51 44 -37 L9 -37 Z");
    art.endFill().moveTo(6.5, -54).lineTo(6.5, -15).noLine();
    art.fill(palette::ink, 0.6).roundRect(10, -31, 8, 2, 1).endFill();
    art.fill(0xFFF3B8).ellipse(-68, -25, 3.5, 4.5).endFill();
    art.fill(palette::halt).roundRect(68, -29, 4, 8, 1.5).endFill();
    art.fill(0x2B333B).arc(-44, -17, 20, 180, 360).arc(44, -17, 20, 180, 360).endFill();
}

}  // namespace

Car::Car(stage::Item& parent)
    : MCkapota(parent.add("MCkapota")),
      MCkolo1(parent.add("MCkolo1")),
      MCkolo2(parent.add("MCkolo2")) {
    MCkapota.art.fill(0xFFFFFF).path(body).endFill();
    drawDetails(parent.add("details").art);
    for (stage::Item* wheel : {&MCkolo1, &MCkolo2}) {
        parent.raise(*wheel);
        drawWheel(wheel->art);
    }
    MCkolo1.moveTo(-44, -wheelRadius);
    MCkolo2.moveTo(44, -wheelRadius);
}

void Car::paint(stage::Colour colour) { MCkapota.colour = stage::ColourChange::tint(colour); }

}  // namespace kit
