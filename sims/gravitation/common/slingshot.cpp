#include "sims/gravitation/common/slingshot.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/person.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/gravitation/common/hills.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace kit {

namespace palette = stage::palette;
using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::rounded;

namespace {

constexpr stage::SceneSize sceneSize{640, 400, 25};
constexpr Sizes sizes{sceneSize};
constexpr stage::Rect cardBox{8, 4, 604, 72};
constexpr stage::Rect kmhBox{140, 359, 122, 30};      // beside the buttons of the settings
constexpr stage::Rect settingsRow{26, 350, 242, 50};  // the buttons and that card
constexpr double soles = 80;                          // px below the hand that throws
constexpr double reach = 16;                          // px from his middle to that hand
constexpr double radius = 6;                          // px, of the shot
constexpr double ropeLength = 58;  // px from the target's middle up to where it hangs
constexpr int throwFrames = 24;    // of the thrower

void drawThrower(Drawing& art, int frame) {
    const double swing = std::sin(stage::pi * ((frame - 1) % throwFrames) / throwFrames);
    Drawing figure;
    person(figure, {.height = 74,
                    .faces = Faces::right,
                    .left = Point{reach + 8 * swing, -soles + 38 * swing}});
    art.add(figure, stage::at(-reach, soles));
}

using Sign = void (*)(Drawing&);

void triangle(Drawing& art, double x, double way) {
    art.polygon({{x, -0.42}, {x + 0.62 * way, 0}, {x, 0.42}});
}
void forwards(Drawing& art) {
    art.fill(palette::card);
    triangle(art, -0.24, 1);
    art.endFill();
}
void backwards(Drawing& art) {
    art.fill(palette::card);
    triangle(art, 0.24, -1);
    art.endFill();
}
void stepForwards(Drawing& art) {
    art.fill(palette::card).rect(-0.46, -0.4, 0.18, 0.8);
    triangle(art, -0.12, 1);
    art.endFill();
}
void stepBackwards(Drawing& art) {
    art.fill(palette::card).rect(0.28, -0.4, 0.18, 0.8);
    triangle(art, 0.12, -1);
    art.endFill();
}
void pause(Drawing& art) {
    art.fill(palette::card).rect(-0.36, -0.4, 0.24, 0.8).rect(0.12, -0.4, 0.24, 0.8).endFill();
}
void halt(Drawing& art) { art.fill(palette::card).rect(-0.36, -0.36, 0.72, 0.72).endFill(); }
void dots(Drawing& art) {
    art.fill(palette::card);
    for (const Point p :
         {Point{-0.5, 0.35}, {-0.26, -0.16}, {0.08, -0.34}, {0.38, -0.1}, {0.54, 0.35}})
        art.circle(p, 0.11);
    art.endFill();
}
void vector(Drawing& art) {
    art.line(0.15, palette::card).moveTo(-0.45, 0.4).lineTo(0.2, -0.2).noLine();
    art.fill(palette::card).polygon({{0.5, -0.48}, {0.28, 0.1}, {-0.1, -0.3}}).endFill();
}

}  // namespace

Thrower::Thrower() : Film(2 * throwFrames, drawThrower, false) {
    rule(throwFrames, [this] { goTo(1); });
    rule(2 * throwFrames, [this] { goTo(throwFrames + 1); });
}

void Thrower::standAt(Point hand, double groundY) {
    moveTo(hand);
    pen.clear();
    constexpr double left = -23, right = -7;  // px
    plate(pen, {left, soles, right - left, groundY - hand.y - soles}, 1, palette::stone);
    // Laid of stones, a whole one on two halves.
    constexpr double stone = 12;  // px high
    pen.line(thin, tone(palette::stone).edge, 0.5);
    bool whole = false;
    for (double y = groundY - hand.y; y > soles; y -= stone, whole = !whole) {
        pen.moveTo(left, y).lineTo(right, y);
        if (whole) continue;
        constexpr double middle = (left + right) / 2;
        pen.moveTo(middle, y).lineTo(middle, std::max(y - stone, soles));
    }
    pen.noLine();
}

void Thrower::getReady() { goTo(frame() <= throwFrames ? 1 : throwFrames + 1); }

Shot::Shot(int impact) : Film(impact + 12, {}, false), impact(impact) {
    draw([impact](Drawing& art, int frame) {
        const double burst = std::max(frame - impact, 0) / 12.0;
        if (burst > 0 && burst < 1) {
            art.fill(palette::flame, 1 - burst).star(0, 0, 9, 9 + 14 * burst, 6 + 5 * burst);
            art.endFill();
        }
        ball(art, 0, 0, radius, palette::rubber);
    });
    rule(impact - 1, [this] { goPlay(1); });
    rule(impact + 12, [this] { stop(); });
}

VelocityArrow::VelocityArrow(stage::Colour colour)
    : MCcara(add("MCcara")), MCsipka(add("MCsipka")), MCcarky(add("MCcarky")) {
    MCcara.art.fill(colour).rect(0, -1.25, full, 2.5).endFill();
    arrowHead(MCsipka.art, colour);
    dashed(MCcarky.art, {0, 0}, {full, 0}, {.width = 1, .colour = colour, .scales = false});
    finger = stage::Finger::through;
}

void VelocityArrow::stretch(double ratio) {
    MCcara.scaleX = ratio;
    MCcarky.scaleX = ratio;
    MCsipka.x = ratio * full;
}

Slingshot::Slingshot(const Differences& d)
    : Module(sceneSize, 4),
      landingY(d.landingY),
      Hazi(add<Thrower>("Hazi")),
      pendulum(add<Film>("pendulum", 30, Draw{}, false)),
      grafStopy(add("grafStopy")),
      Stopa(add("Stopa")),
      shot(add<Shot>(d.shot, d.impact)),
      MCvektorX(add<VelocityArrow>("MCvektorX", palette::position)),
      MCvektorY(add<VelocityArrow>("MCvektorY", palette::energy)),
      MCvektorC(add<VelocityArrow>("MCvektorC", palette::velocity)),
      lvy(addMeasured("lvy", d.vy, "[m/s]", 3, 1, palette::energy)),
      groundY(d.ground),
      trailBottom(d.ground + 10),
      kmhInMotion(lvpuvKM.place()),
      akceKresleni(*this, [this] {
          if (runs) step((isForward ? 1 : -1) / frameRate);
      }) {
    drawLandscape(d);
    MCvektorC.MCcarky.visible = false;
    kit::card(card.art, cardBox, sizes.corner);
    hold(card, settings, motion);
    kit::card(kmhCard.art, kmhBox, sizes.corner);
    hold(kmhCard, settings, settings);
    addButtons();
    label(settings, "first");
    label(settings, "nastaveni");
    label(motion, "motion");
    label(theory, "theory");
    rule(settings, [this] { openSettings(); });
    rule(motion, [this] { openMotion(); });
    rule(theory, [this] { showPairs(false); });
}

void Slingshot::drawLandscape(const Differences& d) {
    outdoors(*this, d.horizon);
    hills(*this, d.horizon);
    cloud(art, 170, 130, 70);
    cloud(art, 420, 108, 50);
    const struct {
        double x, height;
        int kind;
    } trees[] = {{322, 40, 0}, {354, 50, 2}, {384, 34, 0}, {486, 46, 2}};
    for (const auto& t : trees) tree(art, t.x, d.horizon + 3, t.height, t.kind);
    // The target hangs from a post, where a shot from the left meets it.
    const double hookY = target.y - ropeLength;
    plate(art, {590, hookY - 8, 9, d.ground - hookY + 8}, 2, palette::wood);
    plate(art, {target.x - 8, hookY - 8, 64, 7}, 2, palette::wood);
    pendulum.moveTo(target.x, hookY);
    Item& disc = pendulum.add("disc");
    // Only the ball counts. The ring makes it seen from afar, and a near miss flies through it.
    constexpr stage::Colour outline = 0x7A2320;
    disc.art.line(5, outline).circle(0, ropeLength, 14).noLine();
    disc.art.line(2.75, palette::halt).circle(0, ropeLength, 14).noLine();
    rope(disc.art, {0, -1}, {0, ropeLength - 6}, 2);
    disc.art.line(edge, outline).fill(palette::halt).circle(0, ropeLength, 6).endFill().noLine();
    pendulum.pose([&disc](int frame) {
        const double t = (frame - 1) / 29.0;
        // It only trembles: the shot stays where it hit.
        disc.rotation = -5 * std::exp(-3 * t) * std::sin(4 * stage::pi * t);
    });
    pendulum.rule(30, [this] { pendulum.goTo(1); });
}

void Slingshot::addButtons() {
    const auto opens = [this](stage::Button& button, const char* screen) {
        button.onTap = [this, screen](auto&) {
            odstranitStopy();
            goTo(screen);
        };
        hold(button, settings, settings);
    };
    const double y = sceneHeight - 4 - sizes.runButton;
    opens(addArrowButton(*this, "Bpohyb", true, 32, y), "motion");  // the throw waits there
    opens(addRoundButton(*this, "Bstrom", palette::accent, theorySign, 88, y), "theory");

    const auto isInHand = [this] { return !runs && cas == 0; };      // nothing leads back
    const auto hasEnded = [this] { return isForward && isOver(); };  // only a new throw leads on
    const struct {
        const char* name;
        stage::Colour colour;
        Sign sign;
        void (Slingshot::*work)();
        std::function<bool()> isOn = {};  // green ones show it by a ring, blue ones by their colour
        std::function<bool()> isPale = {};
    } buttons[] = {
        {"Bleft", palette::go, backwards, &Slingshot::tlacitkoKlikBleft,
         [this] { return runs && !isForward; }, isInHand},
        {"Bright", palette::go, forwards, &Slingshot::tlacitkoKlikBright,
         [this] { return runs && isForward; }},
        {"Bpause", palette::step, pause, &Slingshot::tlacitkoKlikBpause, {}, hasEnded},
        {"Bstop", palette::halt, halt, &Slingshot::tlacitkoKlikBstop},
        {"Brewind", palette::step, stepBackwards, &Slingshot::tlacitkoKlikBrewind, {}, isInHand},
        {"Bforward", palette::step, stepForwards, &Slingshot::tlacitkoKlikBforward},
        {"Bstopa", palette::blueButton, dots, &Slingshot::tlacitkoKlikBstopa,
         [this] { return !JeVidetStopa; }},
        {"Bvektor", palette::blueButton, vector, &Slingshot::tlacitkoKlikBvektor,
         [this] { return VidetVektory; }}};
    int i = 0;
    for (const auto& b : buttons) {
        const double size = 33, x = cardBox.x + 6 + 39 * (i % 4), y = cardBox.y + 2 + 35 * (i / 4);
        stage::Button& button =
            b.colour == palette::blueButton
                ? addRoundSwitch(*this, b.name, b.colour, b.sign, b.isOn, x, y, size)
                : addRoundButton(*this, b.name, b.colour, b.sign, x, y, size);
        button.onTap = [this, work = b.work](auto&) { (this->*work)(); };
        if (b.colour == palette::go) ringWhile(button, b.isOn);
        if (b.isPale) paleWhile({&button}, b.isPale);
        hold(button, motion, motion);
        ++i;
    }
}

void Slingshot::begin(const std::vector<std::pair<std::string, stage::Colour>>& formulas,
                      Point layer) {
    lineUp(pairs);
    Item& sheet = add("formulas");
    sheet.art.fill(palette::card).rect(16, 16, 608, 368).endFill();  // nothing shines through
    kit::card(sheet.art, {8, 8, 624, 384}, sizes.corner);
    double y = 40;
    for (const auto& [law, colour] : formulas) {
        sheet.art.add(stage::formula(law, 44, colour), stage::at(130, y));
        y += 86;
    }
    hold(sheet, theory, theory);
    hold(Hazi, settings, motion);  // the thrower would stick out beside the sheet
    stage::Button& back = addArrowButton(*this, "Bvzorce", false, 14, 340);
    back.onTap = [this](auto&) {
        goTo("nastaveni");
        stage::Stage::now().skipSecondClick();  // the way to the throw comes under the finger
    };
    hold(back, theory, theory);

    wayOut = &add<WayOut>("wayOut", stage::Rect{0, 0, sceneWidth, sceneHeight}, cardBox);
    hold(*wayOut, motion, motion);
    grafStopy.moveTo(layer);
    grafStopy.finger = stage::Finger::through;
    showVectors();
    akceKresleni.start();
    goTo("nastaveni");
}

stage::Text& Slingshot::addGiven(const std::string& name, const std::string& symbol,
                                 const std::string& unit, int column, int row) {
    stage::Text& text = addMeasured(name, symbol, unit, column, row, palette::softInk);
    hold(text, settings, settings);
    givenValues.push_back(&text);
    return text;
}

stage::Text& Slingshot::addMeasured(const std::string& name, const std::string& symbol,
                                    const std::string& unit, int column, int row,
                                    stage::Colour colour) {
    constexpr double columns[] = {174, 288, 391, 502};
    stage::Text& text = addValue(*this, name, symbol, unit, columns[column],
                                 cardBox.y + 5 + 22 * row, {.size = 15, .colour = colour});
    hold(text, motion, motion);
    return text;
}

PairPlace Slingshot::pairPlace(int column, int row, const std::string& symbol,
                               const std::string& unit) const {
    return {.x = cardBox.x + 10 + 298 * column,
            .y = cardBox.y + 19 + 34 * row,
            .width = 284,
            .symbol = symbol,
            .unit = unit,
            .height = 31};
}

void Slingshot::showPairs(bool shown) {
    for (Pair* pair : pairs) pair->show(shown);
}

void Slingshot::openSettings() {
    showPairs(true);
    // No control says the speed in km/h, so that it stands beside them too.
    for (stage::Text* text : givenValues) text->visible = text == &lvpuvKM;
    lvpuvKM.moveTo(kmhBox.x + 42, kmhBox.y + 6);
    update();
}

void Slingshot::openMotion() {
    showPairs(false);
    for (stage::Text* text : givenValues) text->visible = true;
    lvpuvKM.moveTo(kmhInMotion);
    wayOut->visible = false;
    odstranitStopy();
    lastPlace = hand;
    posunStrely();
}

void Slingshot::update() {
    NastavitHodnoty();
    lvpuv.setText(stage::text(speed.value()));
    lvpuvKM.setText(stage::text(rounded(3.6 * speed.value(), 1)));
    lg.setText(stage::text(acceleration.value()));
    ls.setText(stage::text(distance.value()));
    Hazi.standAt(hand, groundY);
    shot.moveTo(hand);
    udelatStopy();
}

Point Slingshot::onScene(double t) const {
    return {hand.x + flight.x(t) * nasx, hand.y - flight.y(t) * nasy};
}

double Slingshot::timeInPicture() const {
    const double tillBottom = flight.fallTime((sceneHeight - hand.y) / nasy);
    if (flight.vx == 0) return tillBottom;
    return std::min(tillBottom, (sceneWidth - hand.x) / (nasx * flight.vx));
}

void Slingshot::udelatStopy() {
    odstranitStopy();
    const double dots = dotCount(), interval = timeInPicture() / dots;
    // A long screen shows more of the path.
    const auto isSeen = [this](Point p) { return p.x < rightEdge(*this) && p.y < trailBottom; };
    double t = interval;
    for (int i = 0; i < dots || isSeen(onScene(t)); ++i) {
        addDot(onScene(t));
        t += interval;
    }
}

void Slingshot::odstranitStopy() {
    grafStopy.pen.clear();
    grafStopy.pen.line(1, 0, 0.1);
    const Point from = hand - grafStopy.place();
    grafStopy.pen.moveTo(from);
    for (Item* dot : poleStop) remove(*dot);
    poleStop.clear();
}

void Slingshot::addDot(Point p) {
    Item& dot = add("CStopa");
    dot.art.fill(palette::card, 0.6).circle(0, 0, 2.6).endFill();  // seen before trees too
    dot.art.fill(palette::ink).circle(0, 0, 1.8).endFill();
    dot.finger = stage::Finger::through;
    dot.moveTo(p);
    setIndex(dot, indexOf(shot));  // below the shot and its arrows
    // The path goes on behind what lies before it.
    constexpr double gap = 12;  // px above the card, too narrow for a path
    const bool covered =
        (p.x < cardBox.right() && p.y > cardBox.y - gap && p.y <= cardBox.bottom()) ||
        (frame() == settings && settingsRow.contains(p));
    dot.visible = p.y <= trailBottom && !covered;
    const bool wasSeen = poleStop.empty() || poleStop.back()->visible;
    poleStop.push_back(&dot);
    const Point to = p - grafStopy.place();
    if (dot.visible && wasSeen)
        grafStopy.pen.lineTo(to);
    else
        grafStopy.pen.moveTo(to);
}

bool Slingshot::isAtTarget(Point p) {
    constexpr double near = 7;
    return std::abs(p.x - target.x) < near && std::abs(p.y - target.y) < near;
}

bool Slingshot::hitsTarget() const {
    const Point from = lastPlace, to = shot.place();
    if (isAtTarget(from)) return true;                          // it was stepped there
    if (to.x <= from.x) return false;                           // only on its way out
    const double steps = std::ceil(stage::distance(from, to));  // of a px, also on a steep path
    for (int i = 1; i <= steps; ++i)
        if (isAtTarget(from + (to - from) * (i / steps))) return true;
    return false;
}

void Slingshot::burst() {
    // Even a fast one is seen where it lands.
    shot.y = std::min(shot.y, sceneHeight - radius / 2);
    if (!shot.hasBurst()) shot.hit();
    runs = false;
}

void Slingshot::showMotion(double vx, double vy) {
    lcas.setText(stage::text(rounded(cas, 1)));
    lx.setText(stage::text(rounded(flight.x(cas), 1)));
    ly.setText(stage::text(rounded(flight.y(cas), 1)));
    lvx.setText(stage::text(vx));
    lvy.setText(stage::text(vy));
    lv.setText(stage::text(rounded(std::sqrt(vx * vx + vy * vy), 1)));
    shot.moveTo(onScene(cas));
    if (cas == 0) Hazi.getReady();  // the shot lies in his hand
}

void Slingshot::setVectors(double right, double up) {
    showVectors();
    const double v0 = speed.value();
    if (v0 == 0) return;
    const double side = right / v0, height = std::abs(up) / v0, way = up >= 0 ? 1 : -1;
    for (Item* v : {&MCvektorX, &MCvektorY, &MCvektorC}) v->moveTo(shot.place());
    MCvektorX.stretch(side);
    MCvektorX.MCcarky.y = -way * height * VelocityArrow::full;
    MCvektorY.stretch(height);
    MCvektorY.rotation = -90 * way;
    MCvektorY.MCcarky.y = way * side * VelocityArrow::full;
    MCvektorY.MCsipka.setScale(height < 0.05 ? height : 1);
    MCvektorC.stretch(std::hypot(right, up) / v0);
    MCvektorC.rotation = -stage::degrees(std::atan2(up, right));
}

// An arrow's length stands for v / v_0, so that a throw without speed has none.
void Slingshot::showVectors() {
    for (Item* v : {&MCvektorX, &MCvektorY, &MCvektorC})
        v->visible = VidetVektory && speed.value() > 0;
}

void Slingshot::step(double seconds) {
    if (cas == 0 && seconds > 0) Hazi.play();  // it leaves his hand
    cas = std::max(stage::withoutDust(cas + seconds), 0.0);
    if (cas == 0) {  // back in his hand: from there it can only be thrown
        runs = false;
        isForward = true;
    }
    posunStrely();
    // Beside a shot on the ground the arrow is still seen whole.
    constexpr double halfArrow = 12;  // px
    wayOut->pointTo({shot.x, std::min(shot.y, trailBottom - halfArrow)});
}

void Slingshot::fly(bool forwards, bool on) {
    isForward = forwards;
    runs = on;
    showFlight();
    pendulum.goTo(1);
    if (canHit()) posunStrely();  // one that was stepped onto the target hits it at once
}

bool Slingshot::isOver() const { return shot.hasBurst() || shot.y > landingY; }

void Slingshot::tlacitkoKlikBright() {
    if (isOver()) {
        cas = 0;
        posunStrely();
    }
    fly(true, true);
}

void Slingshot::tlacitkoKlikBleft() { fly(false, true); }

void Slingshot::tlacitkoKlikBforward() {
    fly(true, false);
    step(0.1);
}

void Slingshot::tlacitkoKlikBrewind() {
    fly(false, false);
    step(-0.1);
}

void Slingshot::tlacitkoKlikBpause() { fly(isForward, !runs); }

void Slingshot::tlacitkoKlikBstop() {
    runs = false;
    isForward = true;
    cas = 0;
    posunStrely();
    shot.moveTo(hand);
    shot.goTo(1);
    VidetVektory = false;
    showVectors();
    odstranitStopy();
    JeVidetStopa = true;
    pendulum.goTo(1);
    goTo("first");
    stage::Stage::now().skipSecondClick();  // a slider comes under the finger
}

void Slingshot::tlacitkoKlikBstopa() {
    if (JeVidetStopa)
        udelatStopy();
    else
        odstranitStopy();
    JeVidetStopa = !JeVidetStopa;
}

void Slingshot::tlacitkoKlikBvektor() {
    VidetVektory = !VidetVektory;
    showVectors();
}

}  // namespace kit
