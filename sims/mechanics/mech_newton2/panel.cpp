#include "sims/mechanics/mech_newton2/panel.h"

#include "common/art.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_newton2/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_newton2 {

using stage::Colour;
using stage::Drawing;
using stage::rounded;
using stage::text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr Colour cart = art::cartColour, load = art::loadColour, string = art::stringColour,
                 acceleration = art::accelerationColour;
constexpr double valueSize = 22;  // px

kit::PairPlace sliderPlace(const char* symbol) {
    return {.x = 14, .y = 144, .width = 372, .symbol = symbol, .colour = cart, .height = 42};
}

TextFormat boldFormat(Colour colour) { return {.size = valueSize, .colour = colour, .bold = true}; }

stage::Text& addReadout(stage::Item& parent, const char* name, const char* symbol,
                        stage::Point place, Colour colour) {
    return kit::addReadout(parent, name, symbol, "", place.x, place.y,
                           {.size = valueSize, .colour = colour});
}

std::string newtons(double tenths) { return text(rounded(tenths) / 10) + " N"; }

constexpr const char* formulasA[3][3] = {
    {"F_G = m_2 g", "F_t = 0", "a = {F_G}/{m_1 + m_2}"},
    {"F_G = m_2 g", "F_t = f F_N = f m_1 g", "a = {F_G - F_t}/{m_1 + m_2}"},
    {"F_G = m_2 g", "F_t = xi {F_N}/{R} = xi {m_1 g}/{R}", "a = {F_G - F_t}/{m_1 + m_2}"}};

void drawFormula(Drawing& art, const char* formula, double size, Colour colour,
                 stage::Point place) {
    art.add(stage::formula(formula, size, colour), stage::at(place));
}

// The note on the wheel's radius.
void drawRadius(Drawing& art) {
    Drawing wheel;
    art::drawWheel(wheel, 1);
    art.add(wheel, {2, 0, 0, 2, 15, 15});
    art.line(1.5, palette::ink).moveTo(15, 15).lineTo(29, 15).noLine();
    drawFormula(art, "R = 15 [mm]", 18, palette::ink, {38, 4});
}

// A button that adds a block: room for what it goes to, a plus, the block.
constexpr stage::Rect blockButton{10, 10, 168, 42};  // px in its column
void buildAddButton(Drawing& art, CzavaziNewton& block, double x, double y) {
    constexpr double scale = 2.2;
    const stage::Rect& r = blockButton;
    Drawing face;
    stage::drawPlainButton(face, r.width, r.height);
    art.add(face, stage::at(x + r.x, y + r.y));
    art.line(3, palette::softInk).moveTo(x + 88, y + 31).lineTo(x + 102, y + 31);
    art.moveTo(x + 95, y + 24).lineTo(x + 95, y + 38).noLine();

    const stage::Point place{142, 42};
    block.moveTo(x + place.x, y + place.y);
    block.setScale(scale);
    // Takes the finger on the whole button, and pales it while it can do nothing.
    Drawing surface;
    surface.fill(palette::card)
        .roundRect(r.x - place.x, r.y - place.y, r.width, r.height, 8)
        .endFill();
    stage::Item& veil = block.add("surface");
    veil.art.add(surface, {1 / scale, 0, 0, 1 / scale, 0, 0});
    block.pose([&veil](int frame) { veil.alpha = frame == 1 ? 0 : 0.6; });
}

}  // namespace

CzavaziNewton::CzavaziNewton() : Film(2, art::drawBlock, false) {}

stage::Film& addFormulas(stage::Item& parent, const std::string& name, stage::Point place,
                         double width, double height, const char* const (&rows)[3][3]) {
    stage::Film& formulas = parent.add<stage::Film>(
        name, 3,
        [=, &rows](Drawing& art, int frame) {
            art.line(1, palette::rule).fill(palette::card).roundRect(0, 0, width, height, 10);
            art.endFill();
            for (int i = 0; i < 3; ++i)
                drawFormula(art, rows[frame - 1][i], 24, palette::ink,
                            {18, height * (2 * i + 1) / 6 - 15});
        },
        false);
    formulas.moveTo(place);
    return formulas;
}

Panel::Panel()
    : accelerationGround(add<stage::Film>(
          "accelerationGround", 2,
          [](Drawing& art, int frame) {
              art.fill(frame == 2 ? palette::halt : 0xFDEBFD);
              art.roundRect(261, 340, 76, 28, 8).endFill();
          },
          false)),
      m1Text(addReadout(*this, "m1Text", "m_1", {22, 236}, cart)),
      m2Text(addReadout(*this, "m2Text", "m_2", {220, 236}, load)),
      GText(addReadout(*this, "GText", "F_G", {220, 264}, load)),
      FtText(addReadout(MCsmykTreni, "FtText", "F_t", {22, 264}, cart)),
      FnText(addReadout(MCnormalovaSila, "FnText", "F_N", {22, 292}, cart)),
      FText(addReadout(*this, "FText", "F", {22, 342}, string)),
      aText(addReadout(*this, "aText", "a", {220, 342}, acceleration)),
      MCvzorecA(addFormulas(*this, "MCvzorecA", {10, 384}, 386, 206, formulasA)),
      // The sliders move in the steps that their numbers show.
      friction(*this, "1",
               {.minimum = 1, .maximum = 100, .value = 50, .scale = 100, .step = 0.1, .snap = 1},
               sliderPlace("f"), [this] { onFriction(); }),
      arm(*this, "2",
          {.minimum = 10,
           .maximum = 1000,
           .value = 150,
           .scale = 100000,
           .step = 0.0001,
           .snap = 10},
          sliderPlace("xi [(m)]"), [this] { onArm(); }) {
    for (int i = 0; i < 3; ++i) {
        kindButtons[i] = &add<stage::RadioButton>("RB" + std::to_string(i), kinds, "", 34);
        kindButtons[i]->moveTo(12, 6 + 38 * i);
        kindButtons[i]->setFormat({.size = 18, .colour = cart, .bold = true});
        kindButtons[i]->setWidth(246);
    }

    aText.x += 10;  // clear of its field's edge
    drawFormula(captions.art, "g [(m.s^-2)]", valueSize, load, {262, 6});
    MCciselnikG.moveTo(250, 34);
    MCciselnikG.setFormat({.size = valueSize, .colour = load, .bold = true});
    MCciselnikG.snaps = false;
    MCciselnikG.setRange(1, 12, 0.1, 9.81);

    drawRadius(MCpolomer.art);
    MCpolomer.moveTo(262, 88);
    for (const kit::Pair* pair : {&friction, &arm}) {
        pair->stepper.snaps = false;
        pair->stepper.setFormat({.size = 18, .colour = load});
    }

    // The cart's column and the load's.
    constexpr double cartColumn = 10, loadColumn = 208, columnTop = 172;  // px
    captions.art.fill(cart, 0.05).roundRect(cartColumn, columnTop, 188, 152, 10).endFill();
    captions.art.fill(load, 0.05).roundRect(loadColumn, columnTop, 188, 152, 10).endFill();
    buildAddButton(captions.art, MCzavazi1, cartColumn, columnTop);
    buildAddButton(captions.art, MCzavazi2, loadColumn, columnTop);
    Drawing smallCart;
    art::drawCart(smallCart);
    smallCart.fill(palette::rubber);
    for (int i = 0; i < art::wheelCount; ++i)
        smallCart.circle(art::wheelX(i), art::axleY, art::wheelRadius);
    captions.art.add(smallCart, {0.46, 0, 0, 0.46, 84, 216});
    captions.art.line(2, palette::softInk).moveTo(252, 187).lineTo(252, 214).noLine();
    kit::plate(captions.art, {238, 213, 28, 5}, 2, palette::steel);

    drawFormula(captions.art, "[m.s^-2]", valueSize, palette::ink, {340, 342});
    kit::addTheoryButton(*this, "bTeorieA", 344, 537, 42).onTap = [this](auto&) {
        MCvzorecA.visible = !MCvzorecA.visible;
    };
}

void Panel::showFor(Resistance resistance) {
    const bool sliding = resistance == Resistance::sliding,
               rolling = resistance == Resistance::rolling;
    friction.show(sliding);
    arm.show(rolling);
    MCpolomer.visible = rolling;
    MCsmykTreni.visible = MCnormalovaSila.visible = sliding || rolling;
    MCvzorecA.goTo(int(resistance) + 1);
}

void Panel::lock(bool on) {
    for (stage::RadioButton* button : kindButtons) button->setEnabled(!on);
    MCciselnikG.setEnabled(!on);
    for (const kit::Pair* pair : {&friction, &arm}) {
        pair->slider.setEnabled(!on);
        pair->stepper.setEnabled(!on);
    }
}

void Panel::showValues(const Model& model) {
    kit::setReadout(m1Text, text(model.m1() / 10.0) + " kg");
    // Whole kilograms read "1.0 kg" here.
    kit::setReadout(m2Text, text(model.m2() / 10.0) + (model.m2() % 10 == 0 ? ".0 kg" : " kg"));
    kit::setReadout(GText, text(rounded(model.weight() / 10, 3)) + " N");
    kit::setReadout(FText, newtons(model.tension()));
    kit::setReadout(FnText, newtons(model.normalForce()));
    kit::setReadout(FtText, model.resistance == Resistance::rolling
                                ? text(rounded(model.friction() / 10, 2)) + " N"
                                : newtons(model.friction()));
    aText.setText(text(rounded(model.ZRYCHLENI, 2)));
    aText.setFormat(boldFormat(model.canMove() ? acceleration : 0xFFFFFF));
    accelerationGround.goTo(model.canMove() ? 1 : 2);
}

}  // namespace mech_newton2
