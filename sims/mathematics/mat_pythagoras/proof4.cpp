// Fourth proof. The squares on a and b are sheared, which keeps their areas, into two strips that
// fill the square on c.
#include <algorithm>
#include <cmath>

#include "common/run_buttons.h"
#include "common/steps.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double c = 200;       // px: the hypotenuse
constexpr double rychlost = 2;  // px that a shear grows by in a frame, at first
// A of the figure that moves; the still one stands half a scene left.
constexpr Point figure{620, 300};

class Cpytagoras4 : public Item {
public:
    Cpytagoras4();

private:
    void nastaveni();   // the figure that moves
    void nastaveni2();  // the still one
    void update();
    void labelResult();
    void animate(double target, double step, std::function<void(double)> draw);
    void presun(Item& moving, int m);  // a leg's square, into c^2
    void prepareProof();

    Apex apex{c, {128, -96}};  // the triangle 3-4-5, 40 px a unit
    kit::Steps proof;
    bool kreslit = false;  // it runs

    // The still figure below; of the other one, what rests (pod) lies below what moves (nad).
    Item &MCctverecC2 = add("MCctverecC2"), &MCctverecA2 = add("MCctverecA2");
    Item &MCctverecB2 = add("MCctverecB2"), &MCtrojuhelnik2 = add("MCtrojuhelnik2");
    Item &MCctverecC = add("MCctverecC"), &MCtrojuhelnik = add("MCtrojuhelnik");
    Item& labels = add("labels");
    Item &MCctverecApod = add("MCctverecApod"), &MCctverecBpod = add("MCctverecBpod");
    // The blue shape moves first, and over the red one.
    Item &MCctverecBnad = add("MCctverecBnad"), &MCctverecAnad = add("MCctverecAnad");
    Item& result = add("result");  // the letters on the strips, once they lie in c^2

    kit::RunButtons buttons{*this, runPlace, runButtonSize};
    SpeedControl speed{*this, speedPlace};
    Item& MCukazovatkoT = addHandle(*this, "MCukazovatkoT", kit::Ways::upright);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) proof.frame();
                                   }};
};

Cpytagoras4::Cpytagoras4() {
    MCtrojuhelnik.moveTo(figure);
    MCtrojuhelnik2.moveTo(figure - Point{sceneSize.width / 2, 0});
    MCukazovatkoT.moveTo(figure + apex.C);
    kit::dragWithin(MCukazovatkoT, {figure.x - 50, figure.y - 10, c + 100, -(c + 50)},
                    [this] { update(); });
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return proof.over(); });
    buttons.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        MCukazovatkoT.visible = false;
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        MCukazovatkoT.visible = false;
        proof.frame();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
        MCukazovatkoT.visible = true;
    };
    update();
    akceKresleni.start();
}

void Cpytagoras4::update() {
    nastaveni();
    nastaveni2();
}

void Cpytagoras4::nastaveni() {
    apex = Apex(c, MCukazovatkoT.place() - figure);
    MCukazovatkoT.rotation = apex.fi;
    const double tilt = stage::degrees(apex.alfa);
    for (Item* item : {&MCtrojuhelnik, &MCctverecApod, &MCctverecAnad, &MCctverecBpod,
                       &MCctverecBnad, &MCctverecC})
        item->pen.clear();
    drawPolygon(MCtrojuhelnik.pen, {{0, 0}, {c, 0}, apex.C}, zelena, zelenaT);
    for (Item* item : {&MCctverecApod, &MCctverecAnad}) {
        item->moveTo(figure + Point{c, 0});
        item->rotation = -tilt;
    }
    for (Item* item : {&MCctverecBpod, &MCctverecBnad}) {
        item->moveTo(figure);
        item->rotation = 90 - tilt;
    }
    MCctverecC.moveTo(figure);
    result.moveTo(figure);
    result.pen.clear();
    drawPolygon(MCctverecAnad.pen, square(apex.a, 1, -1), modra);
    drawPolygon(MCctverecBnad.pen, square(apex.b, -1, -1), cervena);
    drawPolygon(MCctverecC.pen, square(c), fialova);
    prepareProof();
}

// The still figure, with its letters; those along the sides stand in both.
void Cpytagoras4::nastaveni2() {
    const Point A = MCtrojuhelnik2.place();
    const double tilt = stage::degrees(apex.alfa);
    for (Item* item : {&MCtrojuhelnik2, &MCctverecA2, &MCctverecB2, &MCctverecC2})
        item->pen.clear();
    drawPolygon(MCtrojuhelnik2.pen, {{0, 0}, {c, 0}, apex.C}, zelena, zelenaT);
    MCctverecA2.moveTo(A + Point{c, 0});
    MCctverecA2.rotation = -tilt;
    MCctverecB2.moveTo(A);
    MCctverecB2.rotation = 90 - tilt;
    MCctverecC2.moveTo(A);
    drawPolygon(MCctverecA2.pen, square(apex.a, 1, -1), modra);
    drawPolygon(MCctverecB2.pen, square(apex.b, -1, -1), cervena);
    drawPolygon(MCctverecC2.pen, square(c), fialova);
    MCctverecA2.pen.add(formula("a^2", apex.a / 4, bila), stage::at(apex.a / 2, -apex.a / 2));
    MCctverecB2.pen.add(formula("b^2", apex.b / 4, bila), stage::at(-apex.b / 2, -apex.b / 2));
    MCctverecC2.pen.add(formula("c^2", c / 4, bila), stage::at(c / 2, c / 2));

    labels.pen.clear();
    for (Point p : {A, figure}) labelSides(labels.pen, p, p + Point{c, 0}, p + apex.C);
}

void Cpytagoras4::labelResult() {
    const double border = apex.b * apex.b / c;  // px: the strip of b^2 is so wide
    const auto write = [this](const char* text, double from, double to) {
        const double size = std::min(c / 6, 0.6 * (to - from));
        result.pen.add(formula(text, size, bila), stage::at((from + to) / 2, c / 2));
    };
    result.pen.clear();
    write("b^2", 0, border);
    write("a^2", border, c);
}

// A shear or a turn: draws it frame by frame, from 0 to `target`, and ends one frame later.
void Cpytagoras4::animate(double target, double step, std::function<void(double)> draw) {
    proof.until([=, this, now = 0.0]() mutable {
        const bool isThere = now >= target;
        now = std::min(now + step * speed.pomerRychlost(), target);
        draw(now);
        return isThere;
    });
}

// The square on a leg slides with one side along the other leg's line, then along AB, until it
// stands on AB; then it turns down into c^2. `m`: 1 for that on a, -1 for that on b, its mirror
// image.
void Cpytagoras4::presun(Item& moving, int m) {
    const double side = m > 0 ? apex.a : apex.b, otherLeg = m > 0 ? apex.b : apex.a;
    const double angle = m > 0 ? apex.alfa : apex.beta, turn = moving.rotation;
    const double height = apex.a * std::cos(apex.alfa);  // px: of C above AB
    const auto draw = [&moving, m](Point p, Point q) {
        moving.pen.clear();
        drawPolygon(moving.pen, {{0, 0}, p, p + q, q}, m > 0 ? modra : cervena);
    };
    animate(otherLeg, rychlost, [=](double s) { draw({m * side, 0}, {-m * s, -side}); });
    proof.wait(1);
    animate(height, rychlost, [=](double s) {
        draw({m * (side - s * std::cos(angle)), -s * std::sin(angle)}, {-m * otherLeg, -side});
    });
    proof.wait(1);
    animate(90, 1, [=, &moving](double degrees) { moving.rotation = turn - m * degrees; });
}

void Cpytagoras4::prepareProof() {
    const auto lay = [](Item& resting, Item& moving) {  // it has come to rest
        resting.rotation = moving.rotation;
        resting.pen = moving.pen;
        moving.pen.clear();
    };
    proof = {};
    presun(MCctverecAnad, 1);
    proof.once([=, this] { lay(MCctverecApod, MCctverecAnad); });
    presun(MCctverecBnad, -1);
    proof.once([=, this] {
        lay(MCctverecBpod, MCctverecBnad);
        labelResult();
        kreslit = false;
    });
}

}  // namespace

stage::Owned proof4() { return std::make_unique<Cpytagoras4>(); }

}  // namespace mat_pythagoras
