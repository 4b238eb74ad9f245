// Defects of the eye and the lenses that correct them: far-sighted, short-sighted, astigmatic.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_vady {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Frame { waiting = 1, hyperopia, myopia, astigmatism };

// The correcting lens by the radius R of its faces, in px. The slider makes R shorter and the lens
// stronger; at its start, with R = qq, there is none.
constexpr double kk = -0.8375, qq = 800;
constexpr double sliderEnd = 800;
constexpr double radius(double slider) { return kk * slider + qq; }
constexpr double sharp = 465;  // px: with this R the eye sees sharp
constexpr double vyska = 120;  // px: half the lens's height

// How far a face has bent away at the height y.
double sag(double R, double y) { return R - std::sqrt(R * R - y * y); }
// The chart's blur, as the eye sees it through the lens.
double blurOf(double R) { return std::abs(stage::onLine(R, {sharp, 0}, {qq, 15})); }
// The x at which a far-sighted eye has its image, and a short-sighted one. With an R next to the
// sharp one both lie on the retina, at 604.
double farSightedX(double R) { return stage::onLine(R, {463, 604}, {qq, 639}); }
double shortSightedX(double R) { return stage::onLine(R, {463, 604}, {qq, 569}); }
// Half the beam's height: as the light comes, at the lens, and where it enters the eye.
constexpr double halfBeam = 23;
double atLens(double R) { return stage::onLine(R, {sharp, 16.5}, {qq, halfBeam}); }
double atEye(double R) { return stage::onLine(R, {sharp, 18.5}, {qq, halfBeam}); }

// The scene.
constexpr stage::SceneSize sceneSize{704, 440};
constexpr kit::Sizes sizes{sceneSize};
constexpr double benchY = 368;                       // px
constexpr double axisY = 200;                        // px
constexpr double lightX = 210;                       // px: here the light leaves the chart
constexpr double lensX = 350;                        // px
constexpr double modelX = 455;                       // px: of the eye on its foot
constexpr double eyeX = modelX + 35;                 // where the beam enters the eye
constexpr double imageWidth = 18, imageHeight = 52;  // px: of the chart's image
constexpr double retinaX = 604 - imageWidth / 2;     // a sharp image's left edge lies there
constexpr double eyeRadius = (retinaX - eyeX) / (1 - kit::eyeLensX);
constexpr double eyeMiddleX = retinaX - eyeRadius;
constexpr stage::Colour orange = 0xFF9900, blue = 0x0000FF, green = 0x00CC00;

constexpr double chartWidth = 158, chartHeight = 232;
constexpr Point chartPlace{51, 84};

// A brass rod from `top` down, with a wooden foot on the bench; (0, 0) of the drawing lies at the
// height `originY` of the scene.
void drawStand(Drawing& d, double originY, double x, double top, double halfFoot) {
    const double bottom = benchY + 10 - originY;
    kit::plate(d, {x - 5, top, 10, bottom - top}, 2, palette::brass);
    kit::plate(d, {x - halfFoot, bottom - 10, 2 * halfFoot, 14}, 5, palette::wood);
}

void drawChart(Drawing& d) {
    kit::plate(d, {0, 0, chartWidth, chartHeight}, 5, 0xFDFDFB);
    constexpr std::pair<const char*, double> lines[] = {
        {"E", 62}, {"F P", 40}, {"T O Z", 27}, {"L P E D", 19}, {"P E C F D", 14}};
    double y = 8;
    for (const auto& [text, size] : lines) {
        const stage::TextFormat format{.size = size, .colour = palette::ink, .bold = true};
        d.add(stage::outlines(text, format),
              stage::at(chartWidth / 2 - stage::measure(text, format).width / 2, y));
        y += size * 1.22;
    }
}

// The chart's image, upside down, around (0, 0): a sheet across the light, seen at a slant.
void drawImage(Drawing& d) {
    Drawing chart;
    drawChart(chart);
    const double sx = imageWidth / chartWidth, sy = 0.8 * imageHeight / chartHeight,
                 slant = 0.2 * imageHeight;
    d.add(chart, {-sx, slant / chartWidth, 0, -sy, imageWidth / 2, 0.4 * imageHeight - slant / 2});
}

// A model on its foot, the retina behind the place where the light enters.
void drawEye(Drawing& d) {
    const double x = eyeMiddleX - modelX;
    drawStand(d, axisY, x, eyeRadius, 42);
    Drawing eye;
    kit::wholeEye(eye, eyeRadius, 0.3);
    d.add(eye, stage::at(x, 0));
}

// It waits for a lens, whose lower edge stands in it.
void drawHolder(Drawing& d) {
    drawStand(d, axisY, 0, vyska + 8, 34);
    kit::plate(d, {-16, vyska - 2, 32, 12}, 4, palette::brass);
}

// A lens that is hollow from top to bottom, where it spreads the light, and bulges sideways, where
// it gathers it; seen a little from above.
void drawAstigmaticLens(Drawing& d, int picture) {
    const double t = 5 + 0.9 * picture;  // px: half its thickness at its upper and its lower end
    constexpr double slant = 12;         // px: so much lower than its middle stands its near edge
    constexpr double h = vyska - slant;  // px: half its height
    const stage::Gradient glass{
        .stops = {{0, 0x7FD6EE, 0.65}, {0.5, 0xE8FAFF, 0.55}, {1, 0x7FD6EE, 0.65}},
        .box = {-t, 0, 2 * t, 1}};
    d.line(1, 0x00AADD).fill(glass).moveTo(t, -h).curveTo(0, 0, t, h);
    d.curveTo(t, h + slant / 2, 0, h + slant).curveTo(-t, h + slant / 2, -t, h);
    d.curveTo(0, 0, -t, -h).endFill().moveTo(0, slant - h).lineTo(0, slant + h);
    d.fill(0xD5F4FC, 0.9).moveTo(0, slant - h).curveTo(-2 * t, -h, 0, -h - slant);
    d.curveTo(2 * t, -h, 0, slant - h).endFill().noLine();
}

// Half a lens's outline, from its upper end to the lower one.
std::vector<Point> face(double R, bool converges) {
    constexpr int pieces = 40;
    std::vector<Point> points;
    for (int i = 0; i <= pieces; ++i) {
        const double y = vyska * (2.0 * i / pieces - 1);
        points.push_back({converges ? sag(R, vyska) - sag(R, y) : 5 + sag(R, y), y});
    }
    return points;
}

std::vector<Point> lensOutline(double R, bool converges) {
    std::vector<Point> outline = face(R, converges);
    for (std::size_t i = outline.size(); i-- > 0;) outline.push_back({-outline[i].x, outline[i].y});
    return outline;
}

void drawLens(Drawing& d, double R, bool converges) {
    d.line(1, 0x00CCFF).fill(0x00FFFF, 0.5).polygon(lensOutline(R, converges)).endFill().noLine();
}

// Light on it: clear glass, tinted at its rims.
void drawGloss(Drawing& d, double R, bool converges) {
    const double half = sag(R, vyska) + (converges ? 0 : 5);
    d.fill(stage::Gradient{.stops = {{0, 0xFFFFFF, 0.35},
                                     {0.3, 0xFFFFFF, 0.85},
                                     {0.7, 0xFFFFFF, 0.75},
                                     {1, 0xFFFFFF, 0.25}},
                           .box = {-half, -vyska, 2 * half, 2 * vyska}});
    d.polygon(lensOutline(R, converges)).endFill();
}

// A beam of light: its outline without the edge that closes it.
void drawBeam(Item& layer, const std::vector<Point>& points, stage::Colour colour) {
    layer.pen.fill(0xFFFF00, 0.5).polygon(points).endFill();
    layer.pen.line(kit::edge, colour).polyline(points).noLine();
}

class EyeDefects : public stage::Module {
public:
    EyeDefects();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addInstrument();
    void addControls();
    void drawControls();  // what the slider's ends mean for this defect
    void enter(int frame);
    void zmena(double R);    // another lens
    void paprsky(double R);  // the light through it
    void drawUncorrected(double xI, double xI2);

    double R() const { return radius(MCscroll1.value()); }

    kit::LanguageRoute language{
        *this, {"hyperopia", "myopia", "astigmatism", "next", "previous"}, "hyperopia"};
    Item& MCtabulka1 = add("MCtabulka1");  // the chart as the eye sees it
    Item& MCoko = add("MCoko");
    Item& MCcocka = add("MCcocka");        // the lens, below the light
    Item& MCpaprsky = add("MCpaprsky");    // the light
    Item& MCpaprsky2 = add("MCpaprsky2");  // more of it, while an astigmatic eye has no lens
    // The chart's image, of an astigmatic eye the second...
    Item& MCtabulka22 = add("MCtabulka22");
    Item& MCtabulka2 = add("MCtabulka2");  // ... and the first one
    // The lens that an astigmatic eye needs.
    stage::Film& MCastigmaticka = add<stage::Film>("MCastigmaticka", 40, drawAstigmaticLens, false);
    // The name of the defect.
    stage::Text& VadaText = add<stage::Text>(
        "VadaText", "", stage::TextFormat{.size = 22, .colour = 0x0000FF}, 640.0, 30.0);
    Item& ends = add("ends");  // the lens at either end of the slider
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 250.0);
    stage::Button& tlacitkoPred = add<stage::Button>("tlacitkoPred", "", 138.0, sizes.button);
    stage::Button& tlacitkoNext = add<stage::Button>("tlacitkoNext", "", 138.0, sizes.button);
};

EyeDefects::EyeDefects() : Module(sceneSize, astigmatism) {
    kit::room(*this, benchY);
    kit::shadow(*this, {chartPlace.x + chartWidth / 2, benchY + 12}, 84);
    kit::shadow(*this, {lensX, benchY + 12}, 68);
    kit::shadow(*this, {eyeMiddleX, benchY + 12}, 84);
    addInstrument();
    addControls();
    label(hyperopia, "hyperopia");
    label(myopia, "myopia");
    label(astigmatism, "astigmatism");
    for (int frame = hyperopia; frame <= astigmatism; ++frame)
        rule(frame, [this, frame] { enter(frame); });
}

void EyeDefects::addInstrument() {
    backdrop.line(1, palette::softInk, 0.5);
    backdrop.moveTo(lightX, axisY).lineTo(kit::beyond, axisY).noLine();
    MCtabulka1.moveTo(chartPlace);
    drawStand(MCtabulka1.art, chartPlace.y, chartWidth / 2, chartHeight, 42);
    drawChart(MCtabulka1.art);
    Drawing nerve;
    kit::eyeNerve(nerve, eyeRadius, kit::beyond);
    backdrop.add(nerve, stage::at(eyeMiddleX, axisY));
    MCoko.moveTo(modelX, axisY);
    drawEye(MCoko.art);
    Drawing holder;
    drawHolder(holder);
    art.add(holder, stage::at(lensX, axisY));
    for (Item* image : {&MCtabulka2, &MCtabulka22}) {
        image->y = axisY;
        drawImage(image->art);
    }
    MCpaprsky.y = MCpaprsky2.y = axisY;
    MCcocka.moveTo(lensX, axisY);
    MCastigmaticka.moveTo(lensX, axisY);
    for (Item* layer : {&MCpaprsky, &MCpaprsky2, &MCcocka, static_cast<Item*>(&MCastigmaticka)})
        layer->finger = stage::Finger::through;
}

void EyeDefects::addControls() {
    const double y = sceneSize.height - sizes.gap - sizes.button;
    VadaText.moveTo(14, 12);
    for (stage::Button* b : {&tlacitkoPred, &tlacitkoNext}) kit::likeArrow(*b);
    tlacitkoPred.moveTo(14, y);
    tlacitkoNext.moveTo(sceneSize.width - 14 - tlacitkoNext.width(), y);
    kit::card(art, {162, y, sceneSize.width - 324, sizes.button}, sizes.corner);
    MCscroll1.moveTo(227, y + sizes.button / 2);
    ends.moveTo(0, y + sizes.button / 2);
    MCscroll1.setRange(0, sliderEnd, 0);
    MCscroll1.onChange = [this](double) { zmena(R()); };
    tlacitkoNext.onTap = [this](auto&) {
        if (frame() > waiting) goTo(frame() == astigmatism ? hyperopia : frame() + 1);
    };
    tlacitkoPred.onTap = [this](auto&) {
        if (frame() > waiting) goTo(frame() == hyperopia ? astigmatism : frame() - 1);
    };
}

void EyeDefects::drawControls() {
    ends.pen.clear();
    const double scale = 0.11;
    for (const auto& [x, strength] : {std::pair{187.0, 0.1}, {sceneSize.width - 187.0, 0.75}}) {
        Drawing lens;
        if (frame() == astigmatism)
            drawAstigmaticLens(lens, int(1 + 39 * strength));
        else
            drawLens(lens, radius(strength * sliderEnd), frame() == hyperopia);
        ends.pen.add(lens, {scale, 0, 0, scale, x, 0});
    }
}

void EyeDefects::enter(int frame) {
    tlacitkoNext.setLabel(language["next"]);
    tlacitkoPred.setLabel(language["previous"]);
    VadaText.setText(language[std::string(label())]);
    MCtabulka22.visible = frame == astigmatism;
    MCastigmaticka.visible = false;
    drawControls();
    zmena(R());
}

void EyeDefects::zmena(double R) {
    const double blur = blurOf(R);
    MCtabulka1.filters.clear();
    if (blur > 0.01)
        MCtabulka1.filters = {{.kind = stage::Filter::blur, .blurX = blur, .blurY = blur}};
    MCcocka.pen.clear();
    if (R < qq && frame() != astigmatism) {
        drawLens(MCcocka.pen, R, frame() == hyperopia);
        drawGloss(MCcocka.pen, R, frame() == hyperopia);
    }
    MCastigmaticka.visible = frame() == astigmatism && R < qq;
    if (MCastigmaticka.visible)
        MCastigmaticka.goTo(int(stage::rounded(stage::onLine(R, {qq, 1}, {sharp, 20.5}))));
    paprsky(R);
}

// Parallel light comes from the left.
void EyeDefects::paprsky(double R) {
    const bool withoutLens = R >= qq;
    MCtabulka2.x = frame() == myopia ? shortSightedX(R) : farSightedX(R);
    MCtabulka22.x = shortSightedX(R);
    // The rays meet at the images' left edges.
    const double xI = MCtabulka2.x - imageWidth / 2, xI2 = MCtabulka22.x - imageWidth / 2;
    MCpaprsky.pen.clear();
    MCpaprsky2.pen.clear();
    if (frame() == astigmatism && withoutLens) return drawUncorrected(xI, xI2);

    const double a = atLens(R), c = atEye(R);
    if (frame() == astigmatism) {
        const double b = halfBeam * 2 / 3, d = c * 2 / 3;
        drawBeam(MCpaprsky, {{lensX, -b}, {eyeX, -d}, {xI, 0}, {eyeX, d}, {lensX, b}}, green);
        drawBeam(MCpaprsky,
                 {{lensX, -a}, {eyeX, -halfBeam}, {xI2, 0}, {eyeX, halfBeam}, {lensX, a}}, blue);
        return;
    }
    const double front = withoutLens || frame() == hyperopia ? halfBeam : a;
    const double rear = withoutLens || frame() == myopia ? halfBeam : c;
    drawBeam(MCpaprsky,
             {{lightX, -front},
              {lensX, -front},
              {eyeX, -rear},
              {xI, 0},
              {eyeX, rear},
              {lensX, front},
              {lightX, front}},
             orange);
}

// Light in two planes at right angles: what lies in the one meets before the retina, what lies in
// the other one behind it.
void EyeDefects::drawUncorrected(double xI, double xI2) {
    const double b = halfBeam * 2 / 3;
    stage::Drawing& parallel = MCpaprsky2.pen;
    parallel.fill(0xFFFF00, 0.5).rect(lightX, -halfBeam, eyeX - lightX, 2 * halfBeam).endFill();
    parallel.line(kit::edge, blue);
    for (const double y : {-halfBeam, halfBeam}) parallel.moveTo(lightX, y).lineTo(eyeX, y);
    parallel.noLine();
    constexpr double slant = 20;  // px: this plane is seen at a slant
    drawBeam(
        MCpaprsky2,
        {{lightX + slant, -b}, {eyeX + slant, -b}, {xI, 0}, {eyeX - slant, b}, {lightX - slant, b}},
        green);
    // Where a lens would stand nothing happens to the light: its colour grows softly.
    const std::vector<Point> behindLens{
        {lensX, -halfBeam}, {eyeX, -halfBeam}, {xI2, 0}, {eyeX, halfBeam}, {lensX, halfBeam}};
    const stage::Gradient transition{.stops = {{0, 0xFFFF00, 0}, {1, 0xFFFF00, 0.2}},
                                     .box = {lensX, -halfBeam, eyeX - lensX, 2 * halfBeam}};
    MCpaprsky.pen.fill(transition).polygon(behindLens).endFill();
    MCpaprsky.pen.line(kit::edge, orange).polyline(behindLens).noLine();
    MCpaprsky.pen.line(kit::edge, blue)
        .polyline({{eyeX, -halfBeam}, {xI2, 0}, {eyeX, halfBeam}})
        .noLine();
}

}  // namespace

const stage::Registration here = stage::simulation<EyeDefects>("opt_vady");

}  // namespace opt_vady
