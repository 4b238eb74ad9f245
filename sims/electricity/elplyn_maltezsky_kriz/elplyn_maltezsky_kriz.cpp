// A cathode-ray tube with a Maltese cross: standing in the beam it throws a sharp shadow, for the
// rays go straight.
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_maltezsky_kriz {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int foldFrames = 9;         // frames that the cross folds, and as many that it rises
constexpr Point cathode{25.5, 8.15};  // px in the tube
constexpr double magnification = 4;   // of the tube's drawing
constexpr Point hinge{74, 38};        // where the cross is hinged, below the beam
constexpr double stemLength = 9;      // px from there to its foot
constexpr double beamY = 19;          // px
constexpr Point screen{125, beamY};   // its middle
constexpr double crossWidth = 7.4, crossHeight = 19;  // px
constexpr double enlarged = 1.77;  // times: the shadow on the screen, as the rays go straight

// Seen at a slant: the cross faces the cathode. Its foot is at (0, 0), its height 1.
void drawMalteseCross(Drawing& d, double width, double height) {
    constexpr Point arm[] = {{0.07, 0.07}, {0.28, 0.5}, {0, 0.4}, {-0.28, 0.5}, {-0.07, 0.07}};
    std::vector<Point> points;
    for (int i = 0; i < 4; ++i) {
        const double c = std::cos(stage::pi / 2 * i), s = std::sin(stage::pi / 2 * i);
        for (const Point& p : arm)
            points.push_back({(p.x * c - p.y * s) * width, -(0.5 + p.x * s + p.y * c) * height});
    }
    d.polygon(points);
}

// From 0 to 1: it folds in its first half, rises in the second.
double foldedAt(int frame) {
    const double share = double((frame - 1) % foldFrames) / (foldFrames - 1);
    return frame <= foldFrames ? share : 1 - share;
}
// rad from upright.
double angleAt(int frame) { return stage::radians(86 * foldedAt(frame)); }

void drawCross(Drawing& d, int frame) {
    Drawing cross;
    cross.line(0.3, kit::tone(palette::steel).edge);
    cross.fill(stage::Gradient{
        .stops = {{0, 0xE9F0F5}, {1, 0x8796A4}}, .box = {-4, -19, 8, 19}, .turn = 90});
    // Lying it is seen from its edge.
    drawMalteseCross(cross, stage::onLine(foldedAt(frame), {0, crossWidth}, {1, 3}), crossHeight);
    cross.endFill().noLine();
    Drawing folding;
    folding.line(0.9, palette::steel).moveTo(0, 0).lineTo(0, -stemLength - 1).noLine();
    folding.add(cross, stage::at(0, -stemLength));
    d.add(folding, stage::turnedAt({}, angleAt(frame)));
    kit::ball(d, 0, 0, 1.2, palette::brass);
}

void drawBeam(Drawing& d) {
    constexpr double x = cathode.x, half = 3.3, halfAtEnd = 22;  // px: it opens
    d.fill(stage::Gradient{.stops = {{0, 0x7FF0A8, 0.34}, {1, 0x7FF0A8, 0.1}},
                           .box = {x, 0, screen.x - x, 1}})
        .polygon({{x, beamY - half},
                  {x, beamY + half},
                  {screen.x, beamY + halfAtEnd},
                  {screen.x, beamY - halfAtEnd}})
        .endFill();
}

// The cross's shadow in the beam, from the screen back to the cross, over the hinge; or none.
void drawShadow(Drawing& d, int frame) {
    if (frame != 1) return;
    d.fill(0x0F1A1C, 0.5);
    d.polygon({{-51, -26}, {-49, -28}, {-3.6, -35}, {-3.6, -1.3}, {-49, -9}, {-51, -11}}).endFill();
}

// The shadow rises with the cross, and is gone in the last frame.
void drawScreen(Drawing& d, int frame) {
    d.line(0.4, 0xBFD9EA)
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xC9FFD9}, {1, 0x3FBF6E}},
                              .box = {115, -5, 20, 48}})
        .ellipse(screen.x, screen.y, 9, 23)
        .endFill()
        .noLine();
    if (frame > foldFrames) return;
    Drawing shadow;
    shadow.fill(0x10301C, 0.88);
    drawMalteseCross(shadow, enlarged * crossWidth,
                     enlarged * crossHeight * std::cos(angleAt(foldFrames + frame)));
    shadow.endFill();
    d.add(shadow, stage::at(screen.x, beamY + enlarged * (hinge.y - stemLength - beamY)));
}

class MalteseCross : public stage::Module {
public:
    MalteseCross();

private:
    void drawTube();
    void drawLeads();
    void tlacitkoKlik();  // folds the cross, or lets it rise
    void akceKresleni();  // a frame

    bool dole = false;                                              // the cross is folded
    Item& MCtrubka = add("MCtrubka");                               // the tube
    Film& kriz = MCtrubka.add<Film>("kriz", 2, drawShadow, false);  // the shadow in the beam
    Item& MCkatoda = MCtrubka.add("MCkatoda");                      // the cathode
    Film& MCkriz = MCtrubka.add<Film>("MCkriz", 2 * foldFrames, drawCross, false);
    Film& MCobrazovka = MCtrubka.add<Film>("MCobrazovka", foldFrames + 1, drawScreen, false);
    stage::Button& tlacitko = add<stage::Button>("tlacitko", "", 64, 56);
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

MalteseCross::MalteseCross() : Module({640, 400}) {
    kit::darkRoom(*this, 304);
    kit::shadow(*this, {323, 304}, 414);
    drawTube();
    drawBeam(MCtrubka.art);
    kriz.moveTo(screen.x, hinge.y);
    MCkriz.moveTo(hinge);
    MCkriz.pose([this](int frame) {      // the shadow begins at the cross, and rises with it
        constexpr double nearer = 0.35;  // of the way to the screen: so much when the cross lies
        kriz.scaleX = 1 - nearer * std::sin(angleAt(frame));
        kriz.scaleY = std::cos(angleAt(frame));
    });
    MCkriz.label(1, "a1");
    MCkriz.label(foldFrames + 1, "a2");
    for (const int end : {foldFrames, 2 * foldFrames}) MCkriz.rule(end, [this] { MCkriz.stop(); });
    MCkriz.goTo(2 * foldFrames);
    kriz.label(1, "b1");
    kriz.label(2, "b2");
    MCobrazovka.label(1, "c1");
    MCobrazovka.label(foldFrames + 1, "c3");
    MCobrazovka.rule(foldFrames, [this] { MCobrazovka.stop(); });
    MCobrazovka.goTo(foldFrames);

    // The arrow says where the cross will go.
    tlacitko.moveTo(13, 326);
    tlacitko.setLook([this](Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 64, 56, state);
        Drawing sign;
        sign.fill(palette::accent);
        drawMalteseCross(sign, 26, 30);
        sign.endFill();
        d.add(sign, stage::at(22, 44));
        d.line(2.5, palette::accent).arc(24, 44, 28, -66, dole ? -2 : -16).noLine();
        Drawing head;
        kit::arrowHead(head, palette::accent, dole ? 207 : 93, 12);
        d.add(head, dole ? stage::at(31, 16) : stage::at(51, 46));
    });
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    everyFrame.start();
}

void MalteseCross::drawTube() {
    MCtrubka.moveTo(28, 76);
    MCtrubka.setScale(magnification);
    kit::plate(art, {116, 284, 416, 20}, 5, palette::wood);
    drawLeads();
    kit::plate(art, {172, 183, 12, 103}, 3, palette::wood);
    kit::plate(art, {452, 252, 12, 34}, 3, palette::wood);
    Drawing& d = MCtrubka.art;
    d.line(0.6, 0xBFD9EA, 0.85)
        .fill(0xDDF1FF, 0.08)
        .path(
            "M14 11H38C48 10 50 4 62-2C78-10 105-8 125-4V42C105 46 78 48 62 40C50 34 48 28 38 "
            "27H14C9 27 9 11 "
            "14 11Z")
        .endFill()
        .line(1, 0xFFFFFF, 0.25)
        .moveTo(60, 3)
        .curveTo(80, -4, 112, -3)
        .noLine();
    // The cathode's middle lies where the beam starts.
    MCkatoda.art.line(3, palette::steel).moveTo(-1.5, 5.5).lineTo(-1.5, 16.5).noLine();
    MCkatoda.moveTo(cathode);
}

// From the cathode around the tube's neck, and from the cross straight down, each into its socket
// on the base; from there on to the source.
void MalteseCross::drawLeads() {
    constexpr double y = 294;  // px
    const auto addLead = [&](Point from, Point direction, std::vector<double> bends, double x,
                             const char* sign, stage::Colour colour) {
        const kit::Terminal socket{{x, y}, direction};
        kit::socket(art, socket.at, colour);
        kit::Lead(kit::outside(MCtrubka, {from, direction}), std::move(bends), socket)
            .draw(art, colour);
        const stage::TextFormat format{.size = 20, .colour = palette::ink, .bold = true};
        const stage::TextSize size = stage::measure(sign, format);
        art.add(stage::outlines(sign, format), stage::at(x + 11, y - size.height / 2));
    };
    const double minus = 136, plus = MCtrubka.x + magnification * hinge.x;  // px: the sockets' x
    addLead({cathode.x - 2, beamY}, {-1, 0}, {50}, minus, "−", kit::toMinusInDark);
    addLead(hinge, {0, 1}, {}, plus, "+", kit::toPlus);
    constexpr stage::Rect source{188, 332, 84, 46};
    kit::shadow(art, {source.x + source.width / 2, source.bottom()}, source.width);
    const kit::Ends ends = kit::source(art, source);
    kit::Lead({{minus, y + 6}, {0, 1}}, ends.left).draw(art, kit::toMinusInDark);
    kit::Lead({{plus, y + 6}, {0, 1}}, ends.right).draw(art, kit::toPlus);
}

void MalteseCross::tlacitkoKlik() {
    dole = !dole;
    tlacitko.redraw();
    MCkriz.goPlay(dole ? "a1" : "a2");
    kriz.goTo(dole ? "b2" : "b1");
    dole ? MCobrazovka.goTo("c3") : MCobrazovka.goPlay("c1");
}

// The cathode trembles along one axis at a time.
void MalteseCross::akceKresleni() {
    double u = stage::random() - 0.5, v = stage::random() - 0.5;
    (stage::random() > 0.5 ? u : v) = 0;
    MCkatoda.moveTo(cathode + Point{u / 2, v / 2});
}

}  // namespace

const stage::Registration here = stage::simulation<MalteseCross>("elplyn_maltezsky_kriz");

}  // namespace elplyn_maltezsky_kriz
