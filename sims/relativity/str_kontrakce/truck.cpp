#include "sims/relativity/str_kontrakce/truck.h"

#include "common/art.h"

namespace str_kontrakce {

namespace palette = stage::palette;

namespace {

constexpr double switchOffY = 36.4, switchRise = 10;  // px: the switch's y, and how far it goes up

}  // namespace

Truck::Truck(stage::Colour colour)
    : MCpruziny2(add("MCpruziny2")),
      MCbezkol(add("MCbezkol")),
      MCaparatura2(add("MCaparatura2")),
      MCbaterka(MCaparatura2.add("MCbaterka")),
      MCon(MCbaterka.add("MCon")),
      MCblik(MCbaterka.add("MCblik")),
      undercarriage(*this, MCpruziny2, MCbezkol,
                    {.axles = {24, 54, 84, 214, 292}, .axleHeight = 42, .wheelRadius = 13}) {
    MCpruziny2.y = 30;
    finger = stage::Finger::through;
    art.fill(0, 0).rect(0, -24, truckLength, 80).endFill();
    buildBody(colour);
    buildClock();
    shine(false);
}

void Truck::buildBody(stage::Colour colour) {
    const kit::Tone paint = kit::tone(colour);
    stage::Drawing& d = MCbezkol.art;
    kit::plate(d, {1, 21, 276, 10}, 3, 0x5C6B7B);  // the bed
    d.line(kit::edge, paint.edge);
    d.fill(stage::Gradient{
        .stops = {{0, paint.lit}, {1, paint.shaded}}, .box = {278, -22, 37, 60}, .turn = 90});
    d.path(
        "M279 38V-15C279 -20 282 -22 287 -22H299C303 -22 305 -20 306 -16L313 10C315 13 315 16 "
        "315 20V38Z");
    d.endFill();
    d.fill(palette::glass).path("M288 -15H298L304 8H288Z").endFill().noLine();
    kit::plate(d, {308, 22, 7, 8}, 2, palette::step);
}

// Two mirrors stand on the bed; the torch shines through the rear one.
void Truck::buildClock() {
    kit::plate(MCaparatura2.art, {VLEVO - 5, -22, 5, 43}, 1.5, palette::glass);
    kit::plate(MCaparatura2.art, {VPRAVO, -22, 5, 43}, 1.5, palette::glass);
    kit::plate(MCbaterka.art, {4, -6, 22, 12}, 3, palette::rubber);
    kit::plate(MCbaterka.art, {12, 6, 6, 15}, 1, palette::steel);
    kit::plate(MCon.art, {13, -switchRise - switchOffY + 7, 3, 11}, 1, palette::steel);
    kit::plate(MCon.art, {10, -switchRise - switchOffY + 2, 9, 6}, 2, palette::halt);
    MCblik.art.fill(0xFFFFFF).ellipse(27, 0, 3, 7).endFill();
}

void Truck::shine(bool on) {
    MCon.y = on ? switchOffY - switchRise : switchOffY;
    MCblik.colour = stage::ColourChange::tint(on ? 0xFFFF00 : 0xFFFFFF);
}

void Truck::resetTorch() {
    MCbaterka.visible = true;
    shine(false);
}

}  // namespace str_kontrakce
