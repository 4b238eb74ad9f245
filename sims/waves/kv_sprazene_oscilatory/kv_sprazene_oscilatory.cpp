#include "sims/waves/kv_sprazene_oscilatory/kv_sprazene_oscilatory.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/numbers.h"

namespace kv_sprazene_oscilatory {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr double prirustek = 1.5 / 12;  // s: half as fast again as the clock
constexpr double amplituda1 = 20;       // px: of each way of swinging

Model::Displacements Model::displacements(double t) const {
    const double frekvence2 = frekvence1 + rozdil_f;
    const double E = amplituda1 * std::exp(-tlumic * t);
    const double s1 = std::sin(2 * stage::pi * frekvence1 * t),
                 s2 = std::sin(2 * stage::pi * frekvence2 * t);
    return {E * (s1 + s2), E * (s1 - s2)};
}

namespace {

constexpr double posuv = 4;                 // px of paper a second
constexpr double rulingPitch = 10 * posuv;  // px: the paper is ruled every ten seconds
constexpr double cartsY = 96;               // y of the carts' tops
constexpr double cartLength = 70, cartHeight = 44;
constexpr double railY = cartsY + cartHeight;
constexpr double springsY = cartsY + 19;
constexpr double overlap = 6;       // of a spring behind a cart
constexpr double penOffset = 42.3;  // from a cart's inner side to its pen
constexpr double wheelRadius = 6.85;
constexpr double rollerRadius = 7;  // of what winds up the paper

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000;

}  // namespace

// A cart. Its origin is the upper corner of its inner side; the first cart is a mirror image and
// lies to the left of that.
class Cart : public Item {
public:
    Cart(bool isFirst, stage::Colour colour) {
        scaleX = isFirst ? -1 : 1;
        Item& MCpero = add("MCpero");  // the pen
        kit::plate(MCpero.art, {penOffset - 3, 22, 6, cartHeight - 28}, 1, palette::steel);
        MCpero.add("MCbarva").art.fill(colour).polygon({{penOffset - 3, cartHeight - 7},
                                                        {penOffset + 3, cartHeight - 7},
                                                        {penOffset, cartHeight + 1}});
        Item& MCkapota = add("MCkapota");  // the cart's body
        kit::plate(MCkapota.art, {4, 0, cartLength - 8, 24}, 6, stage::mix(colour, 0xFFFFFF, 0.2));
        kit::plate(MCkapota.art, {0, 22, cartLength, 9}, 2, palette::steel);
        for (const double x : {14.0, cartLength - 14}) {
            Item& wheel = add(x < cartLength / 2 ? "MCkolo1" : "MCkolo2");
            wheel.moveTo(x, cartHeight - wheelRadius);
            wheel.art.fill(palette::rubber).circle(0, 0, wheelRadius).endFill();
            wheel.art.fill(0xF2F5F8).circle(0, 0, wheelRadius - 2).endFill();
            wheel.art.line(1.5, palette::rubber).moveTo(0, -5).lineTo(0, 5);
            wheel.art.moveTo(-5, 0).lineTo(5, 0).noLine();
            wheels.push_back(&wheel);
        }
    }
    void drive(double from, double displacement) {
        x = from + displacement;
        // In the mirror it turns the other way, and so it rolls there, too.
        for (Item* wheel : wheels)
            wheel->rotation = scaleX * stage::degrees(displacement / wheelRadius);
    }

private:
    std::vector<Item*> wheels;
};

CoupledOscillators::CoupledOscillators(const Layout& layout)
    : Module(layout.size, 2),
      layout(layout),
      auto1(layout.wallX + layout.springLength + cartLength),
      auto2(auto1 + layout.springLength),
      pruzina1(layout.wallX),
      pruzina3(auto2 + cartLength + layout.springLength),
      MCcara1(add<kit::Trace>("MCcara1", stage::LineStyle{.width = 1, .colour = blue}, 300.0)),
      MCcara2(add<kit::Trace>("MCcara2", stage::LineStyle{.width = 1, .colour = red}, 300.0)),
      MCauto1(add<Cart>("MCauto1", true, blue)),
      MCauto2(add<Cart>("MCauto2", false, red)) {
    kit::room(*this, railY + 3);
    addTrack();
    MCauto1.y = MCauto2.y = cartsY;
    MCpruzina1.moveTo(pruzina1, springsY);
    MCpruzina2.y = MCpruzina3.y = springsY;
    showCarts({0, 0});
    kit::card(controlsCard.art, layout.controlsCard, 10);
    if (layout.controls[0].twoLines) {
        // Each number stands above its slider, where no finger covers it.
        for (kit::Pair* pair : {&coupling, &stiffness, &damping}) {
            pair->slider.y += 40;
            pair->stepper.y -= 33;
        }
    }
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// Paper comes out from under the rail and is wound up at the bench's edge.
void CoupledOscillators::addTrack() {
    const double left = auto1 - penOffset - 52, right = auto2 + penOffset + 52,
                 width = right - left;
    const stage::Rect paperPlace{left, railY, width, layout.paperEnd - railY};
    paper.clip = paperPlace;
    paper.art.fill(0xFFFFFF)
        .rect(paperPlace.x, paperPlace.y, paperPlace.width, paperPlace.height)
        .endFill();
    for (double y = railY - rulingPitch; y < paperPlace.bottom(); y += rulingPitch) {
        rulings.art.line(kit::thin, 0xB9CCDE).moveTo(left, y).lineTo(right, y);
        rulings.art.line(kit::thin, 0xE0E9F1)
            .moveTo(left, y + rulingPitch / 2)
            .lineTo(right, y + rulingPitch / 2);
    }
    for (const double x : {auto1 - penOffset, auto2 + penOffset})
        paper.art.line(kit::thin, 0x8FA9C2).moveTo(x, railY).lineTo(x, paperPlace.bottom());
    paper.art.noLine();

    Drawing& art = track.art;
    art.fill(0x5C6B7B).rect(pruzina1, railY, pruzina3 - pruzina1, 3).endFill();
    for (const double x : {pruzina1 - 9, pruzina3})
        kit::plate(art, {x, cartsY - 12, 9, cartHeight + 18}, 2, palette::stone);
    const stage::Gradient roller{
        .stops = {{0, 0xFFFFFF}, {0.4, 0xE3EAF1}, {1, 0x93A2B1}},
        .box = {left, layout.paperEnd - rollerRadius, width, 2 * rollerRadius},
        .turn = 90};
    art.line(kit::thin, 0x6E7F90).fill(roller);
    art.roundRect(left - 5, layout.paperEnd - rollerRadius, width + 10, 2 * rollerRadius, 4)
        .endFill()
        .noLine();
}

void CoupledOscillators::nameControls() {
    const stage::TextFormat format =
        stage::fitting({language["link"], language["spring_constant"], language["damping"]},
                       {.size = 18}, layout.controls[0].width);
    for (int i = 0; i < 3; ++i) {
        stage::cutText(labels[i].field, language[labels[i].key], format, layout.controls[i].width);
        labels[i].field.moveTo(layout.controls[i].x, layout.labelsY[i]);
    }
}

void CoupledOscillators::setUp() {
    nameControls();
    restart();
    akceKresleni.start();
}

// The carts wait where they are for the next step.
void CoupledOscillators::restart() {
    model = {.frekvence1 = stage::rounded(stiffness.value(), 2),
             .rozdil_f = stage::rounded(coupling.value(), 2),
             .tlumic = stage::rounded(damping.value(), 3)};
    MCcara1.visible = MCcara2.visible = false;
}

void CoupledOscillators::kresleni() {
    model.cas += prirustek;
    showCarts(model.displacements(model.cas));

    const double moved = posuv * model.cas;
    for (kit::Trace* trace : {&MCcara1, &MCcara2}) {
        trace->y = moved;  // its newest point stays at the pen
        trace->clip =
            stage::Rect{0, railY - moved, size.width, layout.paperEnd - rollerRadius - railY};
    }
    // Eight points a swing at least, or the paper misses the peaks of quick ones.
    const int parts = 1 + int(8 * (model.frekvence1 + model.rozdil_f) * prirustek);
    for (int i = MCcara1.visible ? parts - 1 : 0; i >= 0; --i)
        write(model.cas - i * prirustek / parts);
    rulings.y = std::fmod(moved, rulingPitch);
}

// What the pens write at that time.
void CoupledOscillators::write(double t) {
    const Model::Displacements then = model.displacements(t);
    const struct {
        kit::Trace& trace;
        double x;
    } pens[] = {{MCcara1, auto1 - penOffset + then.x1}, {MCcara2, auto2 + penOffset + then.x2}};
    for (const auto& [trace, x] : pens) {
        if (!trace.visible) trace.start({x, railY - posuv * t});
        trace.visible = true;
        trace.lineTo(x, railY - posuv * t);
    }
}

void CoupledOscillators::showCarts(const Model::Displacements& now) {
    MCauto1.drive(auto1, now.x1);
    MCauto2.drive(auto2, now.x2);
    MCpruzina1.setWidth(MCauto1.x - cartLength - pruzina1 + overlap);
    MCpruzina2.x = MCauto1.x - overlap;
    MCpruzina2.setWidth(MCauto2.x - MCauto1.x + 2 * overlap);
    MCpruzina3.x = MCauto2.x + cartLength - overlap;
    MCpruzina3.setWidth(pruzina3 - MCpruzina3.x);
}

const stage::Registration here = stage::simulation<CoupledOscillators>("kv_sprazene_oscilatory");

}  // namespace kv_sprazene_oscilatory
