// Ferromagnetism: a magnet turns the domains of a bar its own way, and the bar attracts pins. The
// left one, of steel, stays magnetic; the right one, of soft iron, does so only beside its magnet.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/magnetism/mag_ferro/prism.h"
#include "stage/device.h"
#include "stage/module.h"

namespace mag_ferro {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double fullWay = 107;      // px that a magnet comes down: then it touches its bar
constexpr double velkyMG = 54;       // px: a magnet's width; it is twice as long
constexpr double malyMG = 11;        // px: a domain's width, likewise
constexpr Point barOffset{207, 10};  // px from the left bar to the right one

// The experiment is seen from so far away that its magnets are in the picture while they hang above
// the bars, and levelled: in its own px all that lies level falls by this much to the right.
constexpr double reduction = 0.88;
constexpr double slope = barOffset.y / barOffset.x;
constexpr stage::Matrix toScene{reduction, -reduction* slope, 0, reduction, 84.6, 111};
constexpr double tableY = 322;  // px of the scene: the table's far edge

Point onScene(Point p) { return stage::Transform::of(toScene).map(p); }

// --- Where domains lie: four columns, rows and layers, counted from the left, upper, front one.

constexpr int side = 4;

Point domainPlace(double column, double row, double layer) {
    return {114 + 25.1 * column + 7.5 * layer, 130 + 1.2 * column + 39 * row - 3.7 * layer};
}

constexpr double domainScale = 1.35;  // each is seen among the others

// Deeper layers pale into the metal, so that the front one is seen by itself.
stage::ColourChange atDepth(stage::Colour metal, int layer) {
    const double light = std::pow(0.5, layer);
    stage::ColourChange change;
    for (int i = 0; i < 3; ++i) {
        change.factor[i] = light;
        change.offset[i] = (1 - light) * (metal >> (16 - 8 * i) & 0xFF);
    }
    return change;
}

// The angle that a domain shows while its magnet is `depth` px down: it turns the shorter way and
// stops when it looks along the magnet.
double domainAngle(double own, double depth) {
    const double turned = depth * 180 / fullWay;
    return own < OTOCENI.x ? std::min(own + turned, OTOCENI.x) : std::max(own - turned, OTOCENI.x);
}

// --- Bars and stands

struct Metal {
    stage::Colour back, left, bottom, edge;
};
constexpr Metal steel{0xD3E0EC, 0xAFC2D4, 0xBCCDDC, 0x6F8BA5};
constexpr Metal softIron{0xC2B1A2, 0x9A8878, 0xAB9A8A, 0x6B5646};

// The block of metal around the domains, which are seen through it: first what lies behind them,
// then what lies before them.
void drawBar(stage::Drawing& art, const Metal& metal, bool inFront) {
    constexpr double from = -0.62, to = 3.62, near = -0.6, far = 3.8;
    const auto face = [&](stage::Colour colour, const std::vector<Point>& corners) {
        art.line(kit::edge, metal.edge).fill(colour).polygon(corners).endFill().noLine();
    };
    if (!inFront) {
        face(metal.back, {domainPlace(from, from, far), domainPlace(to, from, far),
                          domainPlace(to, to, far), domainPlace(from, to, far)});
        face(metal.left, {domainPlace(from, from, near), domainPlace(from, from, far),
                          domainPlace(from, to, far), domainPlace(from, to, near)});
        face(metal.bottom, {domainPlace(from, to, near), domainPlace(from, to, far),
                            domainPlace(to, to, far), domainPlace(to, to, near)});
        return;
    }
    art.line(3, metal.edge);
    art.polygon({domainPlace(from, from, near), domainPlace(to, from, near),
                 domainPlace(to, to, near), domainPlace(from, to, near)});
    art.polyline({domainPlace(from, from, near), domainPlace(from, from, far),
                  domainPlace(to, from, far), domainPlace(to, to, far), domainPlace(to, to, near)});
    art.polyline({domainPlace(to, from, near), domainPlace(to, from, far)});
    art.noLine();
}

// The bar stands on legs as long as a pin, so that the pins that rise below it reach it. The plate
// on which the pins lie is pale, so that this is seen.
constexpr double plateLift = -73;  // px from where the pins lie to that plate
void drawStand(stage::Drawing& art) {
    constexpr double x = 168;                        // px: its middle
    constexpr double backY = 279, frontY = 316;      // px: the plate's edges
    constexpr double halfBack = 84, halfFront = 94;  // px: half their lengths
    constexpr double thickness = 5, leg = 31;        // px
    const auto point = [](double at, double y) { return Point{at, y + slope * (at - x)}; };
    art.line(kit::edge, 0x8796A4).fill(0xEEF2F5);
    art.polygon({point(x - halfBack, backY), point(x + halfBack, backY),
                 point(x + halfFront, frontY), point(x - halfFront, frontY)});
    art.fill(0xB4C0CB);
    art.polygon({point(x - halfFront, frontY), point(x + halfFront, frontY),
                 point(x + halfFront, frontY + thickness),
                 point(x - halfFront, frontY + thickness)});
    art.endFill().noLine();
    for (const double layer : {3.5, -0.3}) {
        for (const double column : {-0.45, 3.45}) {
            const Point top = domainPlace(column, 3.6, layer);
            art.fill(palette::ink, 0.15).ellipse(top.x + 2, top.y + leg, 8, 2.5).endFill();
            kit::plate(art, {top.x - 3, top.y, 6, leg}, 2, palette::steel);
        }
    }
}

// What a magnet hangs from: it reaches up past the scene's edge.
void drawHanger(stage::Drawing& art) {
    kit::plate(art, {-5, -velkyMG - kit::beyond, 10, kit::beyond + 2}, 2, palette::steel);
}

// N and S on the side of a magnet that is turned to the viewer.
void writePoles(stage::Drawing& art) {
    const Point3 axisX = kit::dejSouradniceZYX(OTOCENI, {1, 0, 0});
    const Point3 axisZ = kit::dejSouradniceZYX(OTOCENI, {0, 0, 1});
    const stage::TextFormat format{.size = 34, .colour = 0xFFFFFF, .bold = true};
    for (const bool isNorth : {true, false}) {
        const std::string pole = isNorth ? "N" : "S";
        const Point3 middle =
            kit::dejSouradniceZYX(OTOCENI, {0, -velkyMG / 2, (isNorth ? 1 : -1) * velkyMG / 2});
        const stage::TextSize size = stage::measure(pole, format);
        const double dx = -size.width / 2, dy = -size.height / 2;
        art.add(stage::outlines(pole, format),
                {axisX.x, axisX.y, axisZ.x, axisZ.y, middle.x + axisX.x * dx + axisZ.x * dy,
                 middle.y + axisX.y * dx + axisZ.y * dy});
    }
}

// A slider's thumb is the magnet that it moves. The slider lies turned by 90 degrees: its right is
// down.
void drawThumb(stage::Drawing& art, bool isBlue) {
    constexpr double r = 14.5, width = 10, half = 9;  // px: the disc, the magnet, half its length
    art.fill(palette::ink, 0.16).circle(1.5, 0, r).endFill();
    art.line(2, palette::accent).fill(palette::card).circle(0, 0, r - 1).endFill().noLine();
    art.fill(isBlue ? barva1 : barva2).rect(-half, -width / 2, half, width).endFill();
    art.fill(north).rect(0, -width / 2, half, width).endFill();
}

// Until the first touch: a magnet can be led down.
void drawDownArrow(stage::Drawing& art) {
    art.line({.width = 4, .colour = 0x8A97A5, .cap = stage::Cap::round});
    art.moveTo(0, 0).lineTo(0, 26).moveTo(-7, 18).lineTo(0, 26).lineTo(7, 18).noLine();
}

void drawMagnetButton(stage::Drawing& art, int look) {
    constexpr double width = 96, height = 40, margin = 8;
    stage::drawPlainButton(art, width, height);
    const double half = width / 2;
    art.fill(north).rect(margin, margin, half - margin, height - 2 * margin).endFill();
    art.fill(look == 1 ? barva1 : barva2);
    art.rect(half, margin, half - margin, height - 2 * margin).endFill();
    art.fill(0xFFFFFF, 0.25).rect(margin, margin, width - 2 * margin, 6).endFill();
    art.line(kit::edge, palette::ink);
    art.rect(margin, margin, width - 2 * margin, height - 2 * margin).noLine();
}

// --- Scene

constexpr std::size_t domainCount = side * side * side, pocetSpendliku = 30;
using Domains = std::array<CmagnetFerromagnetismus*, domainCount>;
using Pins = std::array<CspendlikFerromagnetismusExterni*, pocetSpendliku>;

class Ferro : public stage::Module {
public:
    Ferro();

private:
    void addTable();
    void addControls();
    void addMagnets();
    void nastaveni();        // the domains
    void udelejSpendliky();  // the pins

    void sliderChanged1();
    void sliderChanged2();
    void zmena1() { magnetize(magnety1, spendliky1, MCscroll1->value()); }
    void zmena2() { magnetize(magnety2, spendliky2, MCscroll2->value()); }
    static void magnetize(const Domains&, const Pins&, double depth);
    void znovuNastaveni();      // all as at first
    void tlacitkoKlikMagnet();  // the other colours

    Item& experiment = add("pokus");
    Item& MCdomeny = experiment.add("MCdomeny");  // the domains
    Item& tray = experiment.add("podnos");
    Item& MCspendliky = tray.add("MCspendliky");  // the pins
    Item& edges = experiment.add("edges");  // the bars' edges, before the domains and the pins
    stage::Slider *MCscroll1 = nullptr, *MCscroll2 = nullptr;
    stage::Film& bMagnet = add<stage::Film>("bMagnet", 2, drawMagnetButton, false);
    CmagnetFerromagnetismus *magnet1 = nullptr, *magnet2 = nullptr;
    Domains magnety1{}, magnety2{};   // of the left bar and of the right one
    Pins spendliky1{}, spendliky2{};  // below them
    double maxFerro = 0;              // px: the lowest that magnet 1 has been
    bool magnetModry = true;          // south is blue, not green
};

Ferro::Ferro() : Module(sceneSize) {
    addTable();
    addControls();
    addMagnets();
    nastaveni();
    udelejSpendliky();
}

void Ferro::addTable() {
    kit::room(*this, tableY);
    experiment.setMatrix(toScene);
    tray.y = plateLift;
    for (const bool isRight : {false, true}) {
        const Metal& metal = isRight ? softIron : steel;
        const Point offset = isRight ? barOffset : Point{};
        const stage::Matrix place = stage::at(offset);
        kit::shadow(*this, onScene(Point{168, 322} + offset), 190 * reduction);
        stage::Drawing behind, inFront;
        drawStand(behind);
        drawBar(behind, metal, false);
        drawBar(inFront, metal, true);
        experiment.art.add(behind, place);
        edges.art.add(inFront, place);
    }
}

constexpr double leftX = 164, rightX = 371;        // px: the magnets' middles,
constexpr double leftTopY = -54, rightTopY = -43;  // when they are up

// Each slider lies beside its magnet, both at one height, and its thumb moves with it.
void Ferro::addControls() {
    constexpr double thumb = 29;       // px
    constexpr double halfTrack = 3;    // px: half the track's width
    constexpr double fromMagnet = 74;  // px
    const auto addSlider = [this](const char* name, Point magnet, double aside,
                                  void (Ferro::*changed)()) {
        const double x = onScene(magnet).x + aside, y = onScene({leftX, leftTopY}).y;
        const double way = fullWay * reduction;  // px
        kit::card(art, {x - 19, y - 19, 38, way + 38}, sizes.corner);
        auto& s = add<stage::Slider>(name, way);
        s.moveTo(x + halfTrack, y);
        s.rotation = 90;
        s.setRange(0, fullWay, 0);
        s.setThumb(thumb, [this](stage::Drawing& d, bool) { drawThumb(d, magnetModry); });
        Item& downArrow = add(std::string("down") + name);
        downArrow.moveTo(x, y + 30);
        downArrow.finger = stage::Finger::through;
        drawDownArrow(downArrow.art);
        s.onChange = [this, changed, &downArrow](double) {
            downArrow.visible = false;
            (this->*changed)();
        };
        return &s;
    };
    MCscroll1 = addSlider("MCscroll1", {leftX, leftTopY}, -fromMagnet, &Ferro::sliderChanged1);
    MCscroll2 = addSlider("MCscroll2", {rightX, rightTopY}, fromMagnet, &Ferro::sliderChanged2);

    bMagnet.moveTo(sceneSize.width - sizes.gap - bMagnet.width(), 350);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) { tlacitkoKlikMagnet(); };
    const Point corner = kit::lowerLeft(*this);
    kit::addRunButton(*this, "bReset", kit::Run::reset, corner.x, corner.y).onTap = [this](auto&) {
        znovuNastaveni();
    };
    kit::addLogoButton(*this, {.higher = 56});
}

void Ferro::addMagnets() {
    const auto addMagnet = [this](const char* name, Point top, stage::Slider& slider) {
        auto& m = experiment.add<CmagnetFerromagnetismus>(name, 1, velkyMG);
        m.moveTo(top);
        drawHanger(m.art);
        writePoles(m.art);
        // It can be taken itself, too: its slider goes along.
        m.handCursor = true;
        m.onPress = [&m, top](auto&) { m.startDrag(stage::Rect{top.x, top.y, 0, fullWay}); };
        m.onMove = [&m, top, &slider](auto&) {
            if (!m.isDragged()) return;
            slider.setValue(m.y - top.y);
            slider.onChange(slider.value());
        };
        m.onRelease = [&m](auto&) { m.stopDrag(); };
        return &m;
    };
    magnet1 = addMagnet("magnet1", {leftX, leftTopY}, *MCscroll1);
    magnet2 = addMagnet("magnet2", {rightX, rightTopY}, *MCscroll2);
    magnet2->y -= 1;  // until it is moved
}

// From the deepest layer to the front one.
void Ferro::nastaveni() {
    std::size_t i = 0;
    for (int layer = side - 1; layer >= 0; --layer)
        for (int row = 0; row < side; ++row)
            for (int column = 0; column < side; ++column, ++i)
                for (const bool isRight : {false, true}) {
                    auto& domain = MCdomeny.add<CmagnetFerromagnetismus>(
                        (isRight ? "magnety2_" : "magnety1_") + std::to_string(i), 0.1, malyMG);
                    domain.moveTo(domainPlace(column, row, layer) +
                                  (isRight ? barOffset : Point{}));
                    domain.setScale(domainScale);
                    domain.colour = atDepth(isRight ? softIron.back : steel.back, layer);
                    domain.nastavOtoceni();
                    (isRight ? magnety2 : magnety1)[i] = &domain;
                }
}

// Two heaps below the bars. The heads are spread evenly in depth, the nearest last.
void Ferro::udelejSpendliky() {
    constexpr double radius = 50;  // px
    const auto addHeap = [this](const std::string& name, Pins& pins, Point3 middle) {
        for (std::size_t k = 0; k < pocetSpendliku; ++k) {
            const double depth = 2 * radius * double(k + 1) / pocetSpendliku - radius;
            const double angle = 2 * stage::pi * stage::random();
            const double r = radius * stage::random();
            pins[k] = &MCspendliky.add<CspendlikFerromagnetismusExterni>(
                name + std::to_string(k),
                Point3{middle.x + r * std::cos(angle), middle.y - depth, 0});
        }
    };
    addHeap("spendliky1_", spendliky1, {249, -469, 0});
    addHeap("spendliky2_", spendliky2, {468, -506, 0});
}

// --- Controls

// Steel keeps what its magnet has done to it.
void Ferro::sliderChanged1() {
    const double depth = MCscroll1->value();
    magnet1->y = leftTopY + depth;
    if (depth <= maxFerro) return;
    zmena1();
    maxFerro = depth;
}

void Ferro::sliderChanged2() {
    magnet2->y = rightTopY + MCscroll2->value();
    zmena2();
}

void Ferro::magnetize(const Domains& domains, const Pins& pins, double depth) {
    for (auto* domain : domains) domain->zmena(domainAngle(domain->otoceni, depth));
    for (auto* pin : pins) pin->magnetizace(-depth * delkaSpendliku / fullWay);
}

void Ferro::znovuNastaveni() {
    MCscroll1->setValue(0);
    MCscroll2->setValue(0);
    magnet1->y = leftTopY;
    magnet2->y = rightTopY;
    maxFerro = 0;
    for (const auto* domains : {&magnety1, &magnety2})
        for (auto* domain : *domains) domain->nastavOtoceni();
    MCspendliky.removeAll();
    udelejSpendliky();
}

void Ferro::tlacitkoKlikMagnet() {
    magnetModry = !magnetModry;
    bMagnet.goTo(magnetModry ? 1 : 2);
    for (stage::Slider* slider : {MCscroll1, MCscroll2}) slider->redraw();
    for (auto* magnet : {magnet1, magnet2}) magnet->paint(magnetModry);
    for (const auto* domains : {&magnety1, &magnety2})
        for (auto* domain : *domains) domain->paint(magnetModry);
}

const stage::Registration here = stage::simulation<Ferro>("mag_ferro");

}  // namespace
}  // namespace mag_ferro
