// A charged ball draws a light one: a ping-pong ball, whose molecules turn in the field, clings to
// it; one that conducts takes some of its charge at once, and is thrown off.
#include <array>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::mix;
using stage::Point;
using stage::share;
namespace palette = stage::palette;

constexpr int startCas = 40;    // the step at which the light ball begins to move
constexpr int pocetBunek = 12;  // molecules that are shown

// What happens in the light ball's film, by frames.
constexpr int restFrame = 32;    // it hangs
constexpr int chargeGrows = 40;  // the large ball's charge grows, and draws it
constexpr int fullCharge = 60;
constexpr int chargeWanes = 100;
constexpr int lastFrame = 140;  // no charge is left, and it hangs again
struct Contact {
    int touches, leaves;  // the frames in which it comes to the large ball, and is thrown off
    double thrownOff;     // degrees that the whole charge then holds it away
};
constexpr Contact pingPong{58, 95, 9}, conductor{55, 56, 13};

double chargeLeft(int frame) { return 1 - share(frame, chargeWanes, lastFrame); }  // from 1 to 0

// Places, px of the experiment.
constexpr Base base{140, 190};
constexpr double ballHeight = 389, ballRadius = 84;  // above the foot
constexpr double lightRadius = 38, rodLength = 262;
constexpr Point hook{348, -640};     // the light ball hangs from here
constexpr double touchAngle = 19.2;  // degrees: how far it swings until it touches the charged one

// --- The light ball's way

// Degrees, to the left, towards the charged ball.
double swing(int frame, const Contact& ball) {
    if (frame < ball.leaves)
        return touchAngle * std::pow(share(frame, chargeGrows, ball.touches), 2.6);
    // Thrown off, it swings about where the like charge holds it.
    const double t = frame - ball.leaves;
    const double restAngle = -ball.thrownOff * std::sqrt(chargeLeft(frame));
    return restAngle + (touchAngle - restAngle) * std::exp(-t / 9) * std::cos(t * 0.36) *
                           share(lastFrame - frame, 0, 12);
}
Point lightBallAt(double angle) {
    const double a = stage::radians(angle);
    return hook + Point{-std::sin(a), std::cos(a)} * rodLength;
}

void drawHanger(Drawing& art, double angle) {
    const Point p = lightBallAt(angle);
    art.line(4, 0x1B242D).moveTo(hook).lineTo(p);
    art.line(2, 0xE9DFC6).moveTo(hook).lineTo(p).noLine();
    kit::ball(art, hook.x, hook.y, 6, palette::brass);
}

// Half of a ball: `side` 1 is the right one.
void drawHalf(Drawing& art, Point p, int side, stage::Colour colour, double strength) {
    art.fill(colour, strength).arc(p.x, p.y, lightRadius - 1, -90, -90 + 180 * side).endFill();
}

// The ball that conducts. Its charge is first only parted; after the touch it is the large ball's.
void drawConductor(Drawing& art, int frame, int sign) {
    const double angle = swing(frame, conductor);
    drawHanger(art, angle);
    const Point p = lightBallAt(angle);
    kit::ball(art, p.x, p.y, lightRadius, 0x4B5560);
    if (sign == 0) return;
    const bool isPositive = sign > 0, hasTouched = frame >= conductor.touches;
    const double parted = share(frame, chargeGrows, conductor.touches - 1);
    const double strength = 0.75 * parted * chargeLeft(frame);
    if (strength == 0) return;
    drawHalf(art, p, 1, isPositive ? positiveColour : negativeColour, strength);
    drawHalf(art, p, -1, isPositive == hasTouched ? positiveColour : negativeColour, strength);
    if (strength < 0.3) return;
    for (const double y : {-13, 13}) {
        drawCharge(art, p + Point{19, y}, 9, isPositive);
        drawCharge(art, p + Point{-19, y}, 9, isPositive == hasTouched);
    }
}

void drawPingPong(Drawing& art, Point p) { kit::ball(art, p.x, p.y, lightRadius, 0xF3EFE4); }

// A molecule that has a positive and a negative end.
void drawMolecule(Drawing& art) {
    art.fill(positiveColour).rect(-4, -4, 4, 8).arc(-4, 0, 4, 90, 270).endFill();
    art.fill(negativeColour).rect(0, -4, 4, 8).arc(4, 0, 4, -90, 90).endFill();
}

// The colour of its charge, laid over the ball. The positive one is drawn stronger, since it is
// never shown at more than 0.6.
void drawBallCharge(Drawing& art, bool isPositive) {
    const stage::Colour colour = isPositive ? 0xFF1E10 : negativeColour;
    const double middle = isPositive ? 0.6 : 0.25, further = isPositive ? 0.85 : 0.5,
                 edge = isPositive ? 1 : 0.9;
    art.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, colour, middle}, {0.7, colour, further}, {1, colour, edge}},
        .box = {-ballRadius, -ballHeight - ballRadius, 2 * ballRadius, 2 * ballRadius}});
    art.circle(0, -ballHeight, ballRadius).endFill();
}
void drawSigns(Drawing& art, int frame) {
    for (int i = 0; i < 10; ++i) {
        const Point p = direction(36 * i) * (ballRadius - 16) - Point{0, ballHeight};
        drawCharge(art, p, 12, frame == 1);
    }
}

// What the clinging ball takes over of the large one's charge, around its middle: three signs come
// across where they touch, one after the other, and spread over its rim as it is thrown off.
void drawTakenCharge(Drawing& pen, int frame, bool isPositive) {
    const double spread = share(frame, pingPong.leaves, pingPong.leaves + 6);
    const double spacing = stage::onLine(spread, {0, 35}, {1, 120});  // degrees
    for (const int i : {0, 1, 2}) {
        const int crosses = fullCharge + 12 * i;
        const double way = share(frame, crosses, crosses + 10);
        if (way == 0) continue;
        const int side = i == 2 ? -1 : i;  // the first one in the middle
        drawCharge(pen, direction(180 + side * spacing) * (lightRadius + 20 - 24 * way), 10,
                   isPositive);
    }
}

// --- The experiment

class CeleVanDeGraafKoule : public Experiment {
public:
    explicit CeleVanDeGraafKoule(Generator&);
    void connect(Wiring) override;
    void onGreen() override { pokracuj(); }
    void onYellow() override;
    void onRed() override;
    void onCharges() override { ukaz(); }
    void onLightBall() override;

private:
    void onFrame() override {
        if (generator.kreslit) nakresli();
    }
    void nakresli();  // a step
    void turnMolecules(int frame);
    void colourBall(double strength);
    void ukaz();      // one of the rods
    void pokracuj();  // the film runs on
    // They turn the molecules.
    void natocBunkyPingPongNahoda();                 // by chance
    void natocBunkyPingPongUhel(double angle);       // into the field, which has this angle
    void natocBunkyPingPongSkoroUhel(double angle);  // some of the way there
    void natocBunkyPingPongSkoroNahoda();            // some of the way back
    void rewind();
    stage::Film& shownRod();
    stage::Film& addRod(const std::string& name, stage::Film::Draw);

    int cas = 0;                         // steps since it was last put at rest
    bool polarita = false;               // the charged ball is negative
    std::array<int, pocetBunek> uhly{};  // degrees: how the molecules lie without a field

    Supply supply{*this, site, "", base.socket()};
    stage::Item& MCkoule = add("MCkoule");  // the charged ball, and its charge: red, blue
    stage::Item &MCcervena = MCkoule.add("MCcervena"), &MCmodra = MCkoule.add("MCmodra");
    stage::Film& signs = MCkoule.add<stage::Film>("", 2, drawSigns, false);
    stage::Item& stand = add("");
    // The light ball on its rod; one of these films is seen. A ping-pong ball.
    stage::Film& MCtycPingPong = addRod("MCtycPingPong", [](Drawing& art, int frame) {
        drawHanger(art, swing(frame, pingPong));
        drawPingPong(art, lightBallAt(swing(frame, pingPong)));
    });
    // The same ball with its molecules.
    stage::Film& MCtycPingPongBarva = addRod("MCtycPingPongBarva", [](Drawing& art, int frame) {
        drawHanger(art, swing(frame, pingPong));
    });
    stage::Item& MCpingpong = MCtycPingPongBarva.add("MCpingpong");
    stage::Item& MCneutral = MCtycPingPongBarva.add("MCneutral");  // holds the molecules
    std::array<stage::Item*, pocetBunek> MCbunka{};                // the molecules
    stage::Item& takenCharge = MCtycPingPongBarva.add("");         // charge of the large ball
    // A ball that conducts: its charge hidden; shown near a positive ball, near a negative one.
    stage::Film& MCtycC =
        addRod("MCtycC", [](Drawing& art, int frame) { drawConductor(art, frame, 0); });
    stage::Film& MCtycCPlus =
        addRod("MCtycCPlus", [](Drawing& art, int frame) { drawConductor(art, frame, 1); });
    stage::Film& MCtycCMinus =
        addRod("MCtycCMinus", [](Drawing& art, int frame) { drawConductor(art, frame, -1); });
    const std::array<stage::Film*, 5> rods{&MCtycPingPong, &MCtycPingPongBarva, &MCtycC,
                                           &MCtycCPlus, &MCtycCMinus};
};

stage::Film& CeleVanDeGraafKoule::addRod(const std::string& name, stage::Film::Draw draw) {
    return add<stage::Film>(name, lastFrame, std::move(draw), false);
}

void drawStand(Drawing& art) {
    constexpr Base foot{514, 110};
    art.fill(0, 0.3).ellipse(foot.x, 0, foot.width * 0.56, 7).endFill();
    drawRod(art, {foot.x, -20}, hook.y - 16, 16, palette::wood);
    kit::plate(art, {hook.x - 22, hook.y - 22, foot.x - hook.x + 36, 18}, 6, palette::wood);
    kit::plate(art, {foot.x - foot.width / 2, -30, foot.width, 30}, 7, 0xB9743F);
}

CeleVanDeGraafKoule::CeleVanDeGraafKoule(Generator& g)
    : Experiment(g, "CeleVanDeGraafKoule", {{693, 711}}) {
    drawRod(MCkoule.art, {0, -40}, -ballHeight, 12, palette::brass);
    drawBase(MCkoule.art, {0, base.width});
    drawPolishedBall(MCkoule.art, {0, -ballHeight}, ballRadius);
    MCkoule.moveTo(base.x, 0);
    drawBallCharge(MCcervena.art, true);
    drawBallCharge(MCmodra.art, false);
    colourBall(0);
    drawStand(stand.art);

    drawPingPong(MCpingpong.art, {});
    MCtycPingPongBarva.pose([this](int frame) {
        MCpingpong.rotation = swing(frame, pingPong);
        MCpingpong.moveTo(lightBallAt(MCpingpong.rotation));
        takenCharge.moveTo(MCpingpong.place());
        takenCharge.alpha = chargeLeft(frame);
        takenCharge.pen.clear();
        drawTakenCharge(takenCharge.pen, frame, !polarita);
    });
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        MCbunka[i] = &MCneutral.add("MCbunka" + std::to_string(i));
        drawMolecule(MCbunka[i]->art);
        const bool isInner = i >= 9;
        const double a = stage::radians(isInner ? 120.0 * double(i) : 40.0 * double(i));
        MCbunka[i]->moveTo(stage::polar(isInner ? 11 : 27, a));
    }
    supply.addPlug(*this, &g);
    for (stage::Film* rod : rods) rod->goTo(restFrame);
    MCneutral.moveTo(MCpingpong.place());
    natocBunkyPingPongNahoda();
}

void CeleVanDeGraafKoule::connect(Wiring wiring) {
    supply.connect(wiring.leftIsRed);
    polarita = !wiring.leftIsRed;
    colourBall(0);
    signs.goTo(polarita ? 2 : 1);
    MCcervena.visible = !polarita;
    MCmodra.visible = polarita;
    ukaz();
}

stage::Film& CeleVanDeGraafKoule::shownRod() {
    const bool showsCharges = generator.showsCharges();
    if (generator.pingPong()) return showsCharges ? MCtycPingPongBarva : MCtycPingPong;
    return !showsCharges ? MCtycC : polarita ? MCtycCMinus : MCtycCPlus;
}

void CeleVanDeGraafKoule::ukaz() {
    for (stage::Film* rod : rods) rod->visible = rod == &shownRod();
}

// --- Running it

void CeleVanDeGraafKoule::nakresli() {
    ++cas;
    if (cas == startCas && generator.kreslit) shownRod().play();
    const int frame = shownRod().frame();
    if (MCtycPingPongBarva.visible) turnMolecules(frame);
    if (frame == lastFrame) generator.tlacitkoKlikR();
    if (generator.showsCharges()) {
        colourBall(share(frame, chargeGrows, fullCharge) * chargeLeft(frame));
    }
}

void CeleVanDeGraafKoule::pokracuj() {
    if (cas >= startCas) shownRod().play();
}

// One frame on by hand, round and round while the ball is charged.
void CeleVanDeGraafKoule::onYellow() {
    stage::Film& rod = shownRod();
    const int first = generator.pingPong() ? chargeGrows : restFrame;
    const int frame = rod.frame() >= chargeWanes || rod.frame() < first ? first : rod.frame();
    rod.goTo(frame + 1);
    nakresli();
}

void CeleVanDeGraafKoule::onRed() {
    rewind();
    natocBunkyPingPongNahoda();
    colourBall(0);
}

void CeleVanDeGraafKoule::onLightBall() {
    ukaz();
    rewind();
    // There is no field now.
    for (std::size_t i = 0; i < pocetBunek; ++i) MCbunka[i]->rotation = uhly[i];
}

void CeleVanDeGraafKoule::rewind() {
    cas = 0;
    for (stage::Film* rod : rods) rod->goTo(restFrame);
    nakresli();
}

// --- Its charge, and the molecules in its field

// `strength`: 0 to 1.
void CeleVanDeGraafKoule::colourBall(double strength) {
    MCcervena.alpha = polarita ? 0 : 0.6 * strength;
    MCmodra.alpha = polarita ? strength : 0;
    signs.alpha = strength;
}

void CeleVanDeGraafKoule::turnMolecules(int frame) {
    const Point middle{MCkoule.x, MCkoule.y - ballHeight};
    const Point fromMiddle = MCtycPingPongBarva.place() + MCpingpong.place() - middle;
    const double fromBall = stage::degrees(std::atan2(fromMiddle.y, fromMiddle.x));
    const double field = stage::rounded(polarita ? fromBall : 180 + fromBall, 2);
    const double turn = stage::rounded(MCpingpong.rotation, 2);
    MCneutral.rotation = MCpingpong.rotation;
    MCneutral.moveTo(MCpingpong.place());
    constexpr int begin = chargeGrows + 2, aligned = begin + 10;
    const auto isWithin = [frame](int from, int to) { return frame >= from && frame < to; };
    if (isWithin(begin, aligned)) natocBunkyPingPongSkoroUhel(field);
    if (isWithin(aligned, pingPong.leaves)) natocBunkyPingPongUhel(field - turn);
    if (isWithin(pingPong.leaves, chargeWanes)) natocBunkyPingPongSkoroNahoda();
    if (frame == lastFrame) natocBunkyPingPongNahoda();
}

void CeleVanDeGraafKoule::natocBunkyPingPongNahoda() {
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        MCbunka[i]->rotation = int(360 * stage::random());
        uhly[i] = int(MCbunka[i]->rotation);
    }
}

void CeleVanDeGraafKoule::natocBunkyPingPongUhel(double angle) {
    for (stage::Item* molecule : MCbunka) molecule->rotation = angle;
}

void CeleVanDeGraafKoule::natocBunkyPingPongSkoroUhel(double angle) {
    for (stage::Item* molecule : MCbunka)
        molecule->rotation = angle + 0.8 * (molecule->rotation - angle);
}

void CeleVanDeGraafKoule::natocBunkyPingPongSkoroNahoda() {
    for (std::size_t i = 0; i < pocetBunek; ++i) {
        const double now = MCbunka[i]->rotation;
        MCbunka[i]->rotation = now + 0.3 * (uhly[i] - now);
    }
}

}  // namespace

std::unique_ptr<Experiment> makeChargedBall(Generator& g) {
    return std::make_unique<CeleVanDeGraafKoule>(g);
}

}  // namespace elpole_vandegraaff
