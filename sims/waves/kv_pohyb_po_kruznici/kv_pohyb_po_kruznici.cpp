// A lamp on a turning disc, seen from the side, moves as a weight on a spring does: y = ym sin phi.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/kv_pohyb_po_kruznici/signs.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_pohyb_po_kruznici {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// So many frames a second that at the fastest the red quarters pass less than three times a second.
constexpr stage::SceneSize sceneSize{.width = 640, .height = 400, .framesPerSecond = 22};
constexpr kit::Sizes sizes{sceneSize};
constexpr double stupen = stage::pi / 180;  // a degree
constexpr double fullTurn = 2 * stage::pi;

constexpr double amplituda = 80;      // px: of the weight; the lamp's distance from the middle
constexpr double POLOMER = 150;       // px: the disc's radius
constexpr double TLOUSTKA = 20;       // px: its thickness
constexpr double polomerSVETLO = 30;  // px: the radius of the lamp's light

struct Model {
    double cas = 0;   // rad: phi, the lamp's angle on the disc
    double UHEL = 0;  // rad: the disc's tilt, 0 seen from the front

    // A brake of 100 leaves 1/24 rad a step, one of 10 leaves 10/24.
    void step(double brake) {
        cas += (110 - brake) / 240;
        if (cas > fullTurn) cas -= fullTurn;
    }
    double displacement() const { return amplituda * std::sin(cas); }  // px, downward
    // The lamp from the disc's middle, px: where it is fixed, and where it is, before the face.
    Point onDisc() const { return {amplituda * std::cos(cas) * std::cos(UHEL), displacement()}; }
    Point lamp() const { return onDisc() + Point{(polomerSVETLO + 1) * std::sin(UHEL), 0}; }
    // A point of the disc's face at an angle, from its middle; of the back face, further left.
    Point onFace(double a) const {
        return {POLOMER * std::cos(a) * std::cos(UHEL), POLOMER * std::sin(a)};
    }
    Point onBack(double a) const { return onFace(a) - Point{TLOUSTKA * std::sin(UHEL), 0}; }
};

// --- Places, px

constexpr double benchY = 340;
constexpr Point centre{180, 172};
constexpr double weightX = 434, zavaziY = centre.y;  // the weight at rest
constexpr double standX = 500;                       // the stand that the spring hangs from
constexpr double dimmerX = 592;                      // on the wall

class CircularMotion : public stage::Module {
public:
    CircularMotion();

private:
    void addDisc();
    void addWeight();
    void addLamp();
    void addControls();
    void addButtons();

    void kresleni();
    void drawDisc();
    void drawSector(double from);
    void drawRim(double from);
    void drawLink();

    Model model;
    bool kreslit = true;

    Item& stand = add("stand");      // the disc's
    Item &MCkruh0 = add("MCkruh0"),  // the disc's back
        &MCkolo1 = add("MCkolo1");   // its rim
    // MCkruh2: its face; MCkolo2: what is painted there; MCstred: light on it, in a steel ring.
    Item &MCkruh2 = add("MCkruh2"), &MCkolo2 = add("MCkolo2"), &MCstred = add("MCstred");
    Item& MCtma = add("MCtma");  // darkness
    Item& link = add("link");    // the lamp's rod, and a level line from it to the weight
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 30, .turns = 10, .wire = 2});
    // MCdrzak: what the weight hangs by; MCzavazi: the weight; MCzarovka: the lamp.
    Item &MCdrzak = add("MCdrzak"), &MCzavazi = add("MCzavazi"), &MCzarovka = add("MCzarovka");
    Item& panel = add("panel");
    // How slowly the disc turns.
    stage::Slider& MCscrollRychlost = add<stage::Slider>("MCscrollRychlost", 108);
    stage::Slider& MCscrollUhel = add<stage::Slider>("MCscrollUhel", 108);      // how it is tilted
    stage::Slider& MCscrollTma = add<stage::Slider>("MCscrollTma", 160, true);  // how dark it is
    kit::RunButtons runButtons{*this, kit::lowerLeft(*this)};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       model.step(MCscrollRychlost.value());
                                       kresleni();
                                   }};
};

CircularMotion::CircularMotion() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {460, benchY}, 116);
    addDisc();
    addWeight();
    addLamp();
    addControls();
    addButtons();
    akceKresleni.start();
    kresleni();
}

void CircularMotion::addDisc() {
    stand.y = centre.y;
    kit::shadow(stand.art, {0, benchY - centre.y}, 92);
    kit::plate(stand.art, {-7, 0, 14, benchY - centre.y - 4}, 3, palette::steel);
    kit::plate(stand.art, {-7, -6, 36, 12}, 3, palette::steel);  // the axle
    kit::plate(stand.art, {-46, benchY - centre.y - 10, 92, 10}, 4, palette::rubber);
    for (Item* item : {&MCkruh0, &MCkolo1, &MCkruh2, &MCkolo2, &MCstred}) item->moveTo(centre);
    for (Item* disc : {&MCkruh0, &MCkruh2}) {
        disc->art.line({.width = 1.5, .scales = false});
        disc->art.fill(0xFFFFFF).circle(0, 0, POLOMER).endFill().noLine();
    }
    // Light on its face, and a steel ring around it.
    const kit::Tone steel = kit::tone(palette::steel);
    MCstred.art.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF, 0.45}, {0.5, 0xFFFFFF, 0.12}, {1, palette::ink, 0.22}},
        .box = {-POLOMER, -POLOMER, 2 * POLOMER, 2 * POLOMER},
        .turn = 45});
    MCstred.art.circle(0, 0, POLOMER).endFill();
    MCstred.art.line(7, steel.edge).circle(0, 0, POLOMER - 2);
    MCstred.art.line(5.5, steel.lit).circle(0, 0, POLOMER - 2).noLine();
    kit::ball(MCstred.art, 0, 0, 9, palette::steel);
}

void CircularMotion::addWeight() {
    kit::stand(art, {.rodX = standX,
                     .armY = 10,
                     .armEndX = weightX - 16,
                     .footEndX = weightX - 30,
                     .benchY = benchY});

    MCtma.art.fill(0x05070B).rect(-kit::beyond, -kit::beyond, sceneSize.width + 2 * kit::beyond,
                                  sceneSize.height + 2 * kit::beyond);
    MCtma.art.endFill();
    MCtma.alpha = 0;
    MCtma.finger = stage::Finger::through;

    MCpruzina.x = MCdrzak.x = MCzavazi.x = weightX;
    MCpruzina.scaleY = -1;  // its lower end is what the weight moves
    MCdrzak.art.line(2.5, 0x5F6B77).moveTo(0, 0).lineTo(0, 18).noLine();
    kit::brassBlock(MCzavazi.art, {-30, -24, 60, 48}, 5);
    MCzavazi.y = zavaziY;
}

void CircularMotion::addLamp() {
    // So pale that the disc's white parts don't flash as it passes.
    const stage::Gradient light{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFF6C8, 1}, {0.35, 0xFFE585, 0.75}, {1, 0xFFC22E, 0}},
        .box = {-polomerSVETLO, -polomerSVETLO, 2 * polomerSVETLO, 2 * polomerSVETLO}};
    MCzarovka.art.fill(light).circle(0, 0, polomerSVETLO).endFill();
    MCzarovka.art.line(kit::edge, 0xC98A12).fill(0xFFF9DC).circle(0, 0, 9).endFill().noLine();
}

// Each slider stands between what its two ends mean.
void CircularMotion::addControls() {
    constexpr double y = 370;
    kit::card(panel.art, {178, 346, 449, 48}, sizes.corner);

    MCscrollRychlost.setRange(10, 100, 90);
    MCscrollRychlost.moveTo(236, y - 3);
    drawHare(panel.art, {201, y}, 28);
    drawTortoise(panel.art, {379, y}, 26);

    MCscrollUhel.setRange(0, 90, 0, 1);  // whole degrees
    MCscrollUhel.moveTo(465, y - 3);
    drawDiscSign(panel.art, {427, y}, 13, 1);
    drawDiscSign(panel.art, {607, y}, 13, 0);
    MCscrollUhel.onChange = [this](double v) {
        model.UHEL = v * stupen;
        if (!kreslit) kresleni();
    };

    kit::card(panel.art, {dimmerX - 24, 66, 48, 256}, sizes.corner);
    MCscrollTma.setRange(-100, 0, 0);
    MCscrollTma.moveTo(dimmerX - 3, 114);
    drawSun(panel.art, {dimmerX, 82}, 9);
    drawMoon(panel.art, {dimmerX, 306}, 9);
    MCscrollTma.onChange = [this](double v) { MCtma.alpha = -v / 100; };
}

void CircularMotion::addButtons() {
    kit::ringWhile(runButtons.tlacitkoG, [this] { return kreslit; });
    runButtons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    runButtons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        model.step(MCscrollRychlost.value());
        kresleni();
    };
    runButtons.tlacitkoR.onTap = [this](auto&) {
        model.cas = 0;
        kreslit = false;
        kresleni();
    };
}

void CircularMotion::kresleni() {
    MCzavazi.y = zavaziY + model.displacement();
    MCpruzina.y = MCdrzak.y = MCzavazi.y - 40;
    MCpruzina.setHeight(MCzavazi.y - 50);
    MCzarovka.moveTo(centre + model.lamp());
    drawLink();

    const double sin = std::sin(model.UHEL);
    for (Item* item : {&MCkruh0, &MCkruh2, &MCstred}) item->scaleX = std::cos(model.UHEL);
    MCkruh0.x = centre.x - TLOUSTKA * sin;
    stand.x = centre.x - (TLOUSTKA + 18) * sin;
    drawDisc();
}

void CircularMotion::drawLink() {
    constexpr stage::Colour light = 0xE8960C;
    link.pen.clear();
    const Point rodFoot = centre + model.onDisc();  // the rod that holds the lamp before the disc
    link.pen.line(4, 0x5F6B77).moveTo(rodFoot).lineTo(MCzarovka.x, MCzarovka.y);
    kit::dashed(link.pen, MCzarovka.place(), {weightX - 30, MCzavazi.y},
                {.width = sizes.curve, .colour = light}, {.dash = 8, .gap = 6});
}

void CircularMotion::drawDisc() {
    for (Item* layer : {&MCkolo1, &MCkolo2}) {
        layer->pen.clear();
        layer->pen.line(1, 0);
    }
    Drawing &face = MCkolo2.pen, &rim = MCkolo1.pen;
    const double backX = -TLOUSTKA * std::sin(model.UHEL), R = POLOMER;
    const double sectors[] = {model.cas + 45 * stupen, model.cas + 225 * stupen};
    MCstred.visible = MCscrollUhel.value() < 90;
    if (MCstred.visible) {
        for (const double from : sectors) drawSector(from);
    } else {
        face.moveTo(0, -R).lineTo(0, R).moveTo(-TLOUSTKA, -R).lineTo(-TLOUSTKA, R);
    }
    if (MCscrollUhel.value() <= 0) return;
    for (const double y : {-R, R}) face.moveTo(0, y).lineTo(backX, y);
    rim.noLine().fill(0xFFFFFF).rect(backX, -R, -backX, 2 * R).endFill().line(1, 0);
    for (const double from : sectors) drawRim(from);
}

// A red quarter of the disc's face.
void CircularMotion::drawSector(double from) {
    const double to = from + 90 * stupen;
    Drawing& pen = MCkolo2.pen;
    const auto addPoint = [&](double a) { pen.lineTo(model.onFace(a)); };
    pen.fill(0xFF0000).moveTo(0, 0);
    for (double a = from; a < to; a += stupen) addPoint(a);
    addPoint(to);
    pen.lineTo(0, 0).endFill();
}

// What of the same quarter shows on the rim: its left half, from 90 to 270 degrees.
void CircularMotion::drawRim(double from) {
    from = std::fmod(from, fullTurn);
    const double to = from + 90 * stupen;
    Drawing& pen = MCkolo1.pen;
    const auto addPoint = [&pen](Point p) { pen.lineTo(p); };
    for (const double turn : {0.0, fullTurn}) {  // the quarter may run on past 360 degrees
        const double a1 = std::max(from - turn, 90 * stupen);
        const double a2 = std::min(to - turn, 270 * stupen);
        if (a1 >= a2) continue;
        pen.fill(0xFF0000).moveTo(model.onFace(a1));
        for (double a = a1; a <= a2; a += stupen) addPoint(model.onBack(a));
        addPoint(model.onBack(a2));
        for (double a = a2; a >= a1; a -= stupen) addPoint(model.onFace(a));
        addPoint(model.onFace(a1));
        pen.endFill();
    }
}

const stage::Registration here = stage::simulation<CircularMotion>("kv_pohyb_po_kruznici");

}  // namespace
}  // namespace kv_pohyb_po_kruznici
