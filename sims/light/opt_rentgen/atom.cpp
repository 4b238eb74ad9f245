#include "sims/light/opt_rentgen/atom.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/run_buttons.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace opt_rentgen {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Point C{125, 176};  // the nucleus
constexpr double startY = 401;
constexpr Point startVelocity{0, -10};  // px a frame
constexpr double pritahovani = 1000;    // of the nucleus, px^3 a frame^2
constexpr double nucleusReach = 40;     // px
constexpr double photonEnergy = 30;     // the photon's energy times its waves' spacing
constexpr double vlnaRychlost = 15;     // px a frame: of the photon
constexpr double srazkaRychlost = 20;   // px a frame: of an electron that was hit
constexpr int knockedOut = 2;           // the number of the electron that is knocked out
constexpr struct {
    int first, count;
    double r;        // px
    double spacing;  // degrees between its electrons
} shells[] = {{0, 2, 10, 180}, {2, 8, 40, 45}, {10, 14, 90, 20}, {24, 2, 160, 180}};
// The label of a kind of radiation while it rests, and while it runs.
const stage::TextFormat tf1{.size = 14, .colour = 0x666666},
    tf2{.size = 14, .colour = 0xFFFFFF, .bold = true};

// An electron that flies off fades over these px, and a run ends when the fast one is gone: some
// screens show more than the scene, and there it would stand still.
double seen(Point p) {
    constexpr double left = -20, right = 270, top = -20, fading = 20;
    return std::clamp(std::min({p.x - left, right - p.x, p.y - top}) / fading, 0.0, 1.0);
}

double omega(int shell) { return 2 * std::sqrt(1 / shells[shell].r); }  // rad/s
double angleOf(Point p) { return std::atan2(p.y - C.y, p.x - C.x); }
Point onCircle(double angle, double r) { return C + stage::polar(r, angle); }

Item& addElectron(Item& scene, const std::string& name, double r, stage::Colour colour) {
    Item& item = scene.add(name);
    kit::ball(item.art, 0, 0, r, colour);
    item.finger = stage::Finger::through;
    return item;
}

constexpr stage::Rect brakingField{255, 318, 166, 36}, characteristicField{255, 356, 166, 36};
constexpr double fieldMargin = 5;  // px

// A name, in two lines if one line of tf2 is too long for its field.
std::string inLines(std::string name) {
    const std::size_t blank = name.rfind(' ');
    const double room = brakingField.width - 2 * fieldMargin;
    if (blank != name.npos && stage::measure(name, tf2).width > room) name[blank] = '\n';
    return name;
}

// The kind that runs is written in white, on a ground that shows it, the other one in grey.
void showLabel(stage::Text& text, const stage::Rect& field, bool runs) {
    text.setFormat(runs ? tf2 : tf1);
    const double above = (field.height - text.textSize().height) / 2;
    text.moveTo(field.x + fieldMargin, field.y + above);
    text.pen.clear();
    if (!runs) return;
    text.pen.fill(palette::accent);
    text.pen.roundRect(-fieldMargin, -above, field.width, field.height, 6).endFill();
}

}  // namespace

Atom::Atom(Item& scene)
    : MCpaprsek1(scene.add("MCpaprsek1")),
      MCpaprsek2(scene.add("MCpaprsek2")),
      MCatom(scene.add("MCatom")),
      shellElectrons([&scene] {
          std::array<Item*, 26> electrons;
          for (std::size_t i = 0; i < electrons.size(); ++i)
              electrons[i] = &addElectron(scene, "MCelektron2_" + std::to_string(i),
                                          i < 2 ? 4 : 5.5, 0x4C9BE8);
          return electrons;
      }()),
      MCelektron(addElectron(scene, "MCelektron", 6, 0xFFD84D)),
      MCelektronSrazka(addElectron(scene, "MCelektronSrazka", 5.5, 0xFF7A59)),
      MCelektronPresun(addElectron(scene, "MCelektronPresun", 5.5, 0x7BE0A4)),
      MCvlna(scene, "MCvlna"),
      waiting(scene.add("waiting")),
      akceKresleni2(scene, [this] {
          if (kreslit2) kresleni2();
      }) {
    for (int k = 0; k < 4; ++k) {
        Item& circle = scene.add("MCkruznice" + std::to_string(k + 1));
        scene.setIndex(circle, 0);
        // Each shell glows a little; towards the nucleus all of them do.
        circle.art.line(1, 0x9DB6D0, 0.6).fill(0x6FA8E0, 0.09);
        circle.art.circle(0, 0, shells[k].r).endFill().noLine();
        circle.moveTo(C);
    }
    MCatom.moveTo(C);
    constexpr double glowRadius = 34;  // px
    MCatom.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFF8A6A, 0.6}, {1, 0xFF8A6A, 0}},
                        .box = {-glowRadius, -glowRadius, 2 * glowRadius, 2 * glowRadius}});
    MCatom.art.circle(0, 0, glowRadius).endFill();
    kit::ball(MCatom.art, 0, 0, 7, 0xE2534C);

    // The electron comes from below the scene; until then it waits where its first frame shows it.
    kit::ball(waiting.art, 0, startVelocity.y, 6, 0xFFD84D);

    // All that works the atom lies on one card, on its side, clear of its outermost shell.
    kit::solidCard(scene.add("card").art, controls);
    const auto addButton = [&scene](const char* name, kit::Run kind, Point place,
                                    auto action) -> stage::Button& {
        stage::Button& b = kit::addRunButton(scene, name, kind, place.x, place.y, 36);
        b.onTap = [action](auto&) { action(); };
        return b;
    };
    addButton("tlacitkoY2", kit::Run::step, {424, 318}, [this] { tlacitkoKlikY2(); });
    addButton("tlacitkoR2", kit::Run::reset, {424, 356}, [this] { tlacitkoKlikR2(); });
    kit::ringWhile(addButton("tlacitkoGbrzdne", kit::Run::go, {216, 318}, [this] { run(true); }),
                   [this] { return kreslit2 && brzdne; });
    kit::ringWhile(addButton("tlacitkoGchar", kit::Run::go, {216, 356}, [this] { run(false); }),
                   [this] { return kreslit2 && !brzdne; });
    textBrzdne = &scene.add<stage::Text>("textBrzdne");
    textCharakteristicke = &scene.add<stage::Text>("textCharakteristicke");
    setNames("braking radiation", "characteristic radiation");

    placeShells(7);
    tlacitkoKlikR2();
    akceKresleni2.start();
}

void Atom::setNames(const std::string& brakingRadiation, const std::string& characteristic) {
    textBrzdne->setText(inLines(brakingRadiation));
    textCharakteristicke->setText(inLines(characteristic));
    showLabel(*textBrzdne, brakingField, false);
    showLabel(*textCharakteristicke, characteristicField, false);
}

void Atom::zobrazitElektrony() {
    for (Item* e : shellElectrons) e->visible = true;
    MCelektronSrazka.visible = MCelektronPresun.visible = false;
}

void Atom::nahodnaPozice() {
    startX = C.x + (strana ? 1 : -1) * (20 + 17 * stage::random());
    vlnaBarva = stage::rounded(std::abs(startX - C.x) - 20);
    MCelektron.moveTo(startX, startY);
    waiting.moveTo(startX, startY);
    showWaiting(true);
    minVzdalenost = distance(MCelektron.place(), C);
    for (Item* trail : {&MCpaprsek1, &MCpaprsek2}) trail->pen.clear();
    MCpaprsek1.pen.line(0.5, 0xFFFFFF, 0.1).moveTo(startX, startY);
}

// What the nucleus adds to the fast electron's speed, in px a frame.
Point Atom::attraction() const {
    const Point place = MCelektron.place();
    const double d = distance(place, C);
    return (C - place) * (pritahovani / (d * d * d));
}

// The part of the fast electron's speed that is left after its photon has taken energy from it.
double Atom::speedLeft() const {
    return std::sqrt(1 - photonEnergy / (waveSpacing() * (v.x * v.x + v.y * v.y)));
}

void Atom::showWaiting(bool waits) {
    waiting.visible = waits;
    MCelektron.visible = !waits;
}

// The third shell's electrons leave a gap; as the atom is set up it lies elsewhere.
void Atom::placeShells(double gapOffset) {
    for (int k = 0; k < 4; ++k)
        for (int j = 0; j < shells[k].count; ++j) {
            const double order = k == 2 ? j - 7 + gapOffset : j;
            shellElectrons[shells[k].first + j]->moveTo(
                onCircle(uhel[k] + stage::radians(order * shells[k].spacing), shells[k].r));
        }
}

bool Atom::isOutside() const { return seen(MCelektron.place()) == 0; }

// --- Controls

void Atom::tlacitkoKlikR2() {
    if (!waiting.visible) strana = !strana;  // the next one comes from the other side
    kreslit2 = false;
    spustitVlna = true;
    poSrazce = 0;
    MCvlna.item.alpha = 1;
    MCvlna.cas = 0;
    MCvlna.item.visible = false;
    zobrazitElektrony();
    v = startVelocity;
    nahodnaPozice();
}

void Atom::tlacitkoKlikY2() {
    if (isOutside()) return tlacitkoKlikR2();
    if (waiting.visible) run(brzdne);
    kresleni2();
    kreslit2 = false;
}

// The shells are turned so that the electron passes between theirs, or hits one.
void Atom::run(bool brakes) {
    brzdne = brakes;
    if (!waiting.visible) tlacitkoKlikR2();
    showLabel(*textBrzdne, brakingField, brzdne);
    showLabel(*textCharakteristicke, characteristicField, !brzdne);
    const double step = stepsAFrame() * std::abs(startVelocity.y);  // px
    const double offset[] = {0, brzdne ? 20.0 : 0.0, 10, 90};       // degrees
    for (int k = 3; k > 0; --k) {
        const double dx = startX - C.x, y = C.y + std::sqrt(shells[k].r * shells[k].r - dx * dx),
                     frames = (startY - y) / step;
        uhel[k] = angleOf({startX, y}) - frames * omega(k) * prirustek + stage::radians(offset[k]);
    }
    kreslit2 = true;
}

// --- One frame

void Atom::kresleni2() {
    showWaiting(false);
    for (int k = 0; k < 4; ++k) {
        uhel[k] += omega(k) * prirustek;
        if (uhel[k] > 2 * stage::pi) uhel[k] -= 2 * stage::pi;
    }
    placeShells(0);

    const Point next = MCelektron.place() + v * stepsAFrame();
    const double d = distance(next, C);
    const bool collides = !brzdne && poSrazce == 0 && d <= shells[1].r;
    if (poSrazce > 0) {
        stepAfterCollision();
    } else {
        MCelektron.moveTo(collides ? shellElectrons[knockedOut]->place() + Point{1, 1} : next);
        if (collides) collide();
    }
    MCpaprsek1.pen.lineTo(MCelektron.x, MCelektron.y);
    if (brzdne) {
        if (spustitVlna && d < minVzdalenost) {
            minVzdalenost = d;
            vlnaStart = MCelektron.place();
        } else
            brake();
    }
    if (d < nucleusReach) v = v + attraction();
    for (Item* e : {&MCelektron, &MCelektronSrazka}) e->alpha = seen(e->place());
    if (isOutside()) kreslit2 = false;
}

// Past the closest approach the photon leaves across the electron's way.
void Atom::brake() {
    if (!spustitVlna) {
        movePhoton();
        return;
    }
    const Point end = MCelektron.place(), step = end - vlnaStart;
    const double way = stage::degrees(std::atan2(step.y, step.x)) + (strana ? 0 : 180) + 90;
    MCvlna.release(end + towards(way) * 6, way);
    MCvlna.zmenaVlny(80 - 2 * vlnaBarva, waveSpacing());
    v = v * speedLeft();
    spustitVlna = false;
}

// It is seen as long as it flies within the enlarged piece.
void Atom::movePhoton() {
    MCvlna.vlnit();
    MCvlna.fly(vlnaRychlost);
    const stage::Point p = MCvlna.item.place();
    MCvlna.item.alpha = p.x < cutoutX && p.y < startY ? 1 : 0;
}

void Atom::collide() {
    shellElectrons[knockedOut]->visible = false;
    MCelektronSrazka.moveTo(shellElectrons[knockedOut]->place());
    MCelektronSrazka.visible = true;
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(0.5, 0xFFFFFF, 0.1).moveTo(MCelektronSrazka.x, MCelektronSrazka.y);
    spustitVlna = false;
    poSrazce = 1;
}

void Atom::stepAfterCollision() {
    MCelektronSrazka.moveTo(MCelektronSrazka.place() +
                            towards(strana ? 300 : 240) * srazkaRychlost);
    MCpaprsek2.pen.lineTo(MCelektronSrazka.x, MCelektronSrazka.y);

    // In three frames an electron of the third shell comes down to the vacancy.
    Item &falling = *shellElectrons[strana ? 15 : 18], &vacancy = *shellElectrons[knockedOut];
    if (poSrazce < 4) {
        falling.visible = false;
        MCelektronPresun.visible = true;
        const double f = 1 - poSrazce / 4.0, b2 = angleOf(vacancy.place());
        const double difference = std::remainder(angleOf(falling.place()) - b2, 2 * stage::pi);
        MCelektronPresun.moveTo(
            onCircle(b2 + f * difference, shells[1].r + f * (shells[2].r - shells[1].r)));
    } else if (poSrazce == 4) {
        MCelektronPresun.visible = false;
        vacancy.visible = true;
        const double way = stage::degrees(angleOf(vacancy.place()));
        MCvlna.release(vacancy.place() + towards(way) * 6, way);
        MCvlna.zmenaVlny(80, 0.5);
    } else {
        movePhoton();
    }
    ++poSrazce;
    MCelektron.moveTo(MCelektron.place() + v);
}

}  // namespace opt_rentgen
