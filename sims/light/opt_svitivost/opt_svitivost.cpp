// The solid angle, and the luminous flux that a source sends into it: a cap of 1 m^2 on a sphere of
// 1 m is 1 steradian.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace opt_svitivost {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double prirustek3 = 1 / sceneSize.framesPerSecond;  // s
constexpr double maxB = 48;       // px: half the width of the cap of 1 m^2
constexpr double rychlost = 5;    // a second: how fast `cas`, the cap's area, grows
constexpr double rychlost2 = 90;  // px/s: of its slide
constexpr Point sphereMiddle{268, 172};
constexpr double sphereRadius = 155;                      // px
constexpr double R = 107;                                 // px to the cap's middle, foreshortened
constexpr double capRatio = 84.0 / 48;                    // the cap's height for its width
constexpr double capHomeX = 204;                          // x of the cap at home
constexpr double capOutX = 374;                           // x of the cap lifted out
constexpr double capBackX = 200.25;                       // x at which it is back
constexpr double liftTime = 6.4;                          // s: then the cap comes back
constexpr double benchY = sphereMiddle.y + sphereRadius;  // px
constexpr double areaSize = 13;                           // px: of the area's letters, unscaled
enum Source { candle = 2, lamp };
constexpr int perSteradian[] = {1, 200};  // lm: of the two sources

// What holds the source in the sphere's middle: from the bench up to (0, topY).
void drawStand(stage::Drawing& art, double topY) {
    constexpr double footY = sphereRadius;
    kit::plate(art, {-2.5, topY, 5, footY - topY - 6}, 2, palette::brass);
    kit::plate(art, {-13, topY - 2, 26, 5}, 2, palette::brass);
    kit::plate(art, {-22, footY - 7, 44, 7}, 2, palette::brass);
}

// The cap with its cone.
void drawCap(stage::Drawing& art) {
    const double x0 = sphereMiddle.x - capHomeX, xV = x0 + R, b = maxB * capRatio;
    const double edgeX = xV - 12;
    art.fill(0xFFD27A, 0.3);
    art.polygon({{x0, 0}, {edgeX, -b * 0.97}, {edgeX, b * 0.97}}).endFill();
    art.line(1, 0xFF9900).polyline({{edgeX, -b * 0.97}, {x0, 0}, {edgeX, b * 0.97}});
    const stage::Gradient dome{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFF4D6}, {0.6, 0xFFC65C}, {1, 0xD98A1E}},
                               .box = {xV - maxB, -b, 2 * maxB, 2 * b},
                               .turn = -130,
                               .focus = 0.4};
    art.line(1.5, 0xFF9900).fill(dome).ellipse(xV, 0, maxB, b).endFill().noLine();
}

class LuminousIntensity : public stage::Module {
public:
    LuminousIntensity();

private:
    void addSphere();
    void addCaptions();
    void addLaw();
    void showSphere(bool isWhole);
    void showCaptions(bool);
    void switchTo(int next);
    void kresleni();
    void widenCone();
    void slideCap();
    double area() const { return cas > 0.9 * maxB ? 1 : cas / maxB; }  // m^2; 1 over the last tenth
    void showValues(double share);

    bool kreslit = false;                  // it runs
    int pozice = 0;                        // 1: the cap is lifted out
    double cas = 0.1 * maxB - prirustek3;  // not a time: the cap's area, maxB being 1 m^2
    double cas2 = 0;                       // s since the cap was lifted
    // The cone widens or narrows; the cap slides out or back.
    double prirustek = prirustek3, prirustek2 = prirustek3;

    // The sphere without its cap, and whole.
    Item &MCzbytekKoule = add("MCzbytekKoule"), &MCkoule = add("MCkoule");
    // The source: a candle, then a lamp.
    Film& MCsvicka = add<Film>(
        "MCsvicka", 2,
        [](stage::Drawing& art, int frame) {
            if (frame == 1)
                kit::candle(art, 58, true);
            else {
                stage::Drawing bulb;
                kit::lamp(bulb, kit::Lamp::incandescent, true);
                art.add(bulb, {0.42, 0, 0, -0.42, 0, 0});
            }
            drawStand(art, frame == 1 ? 74 : 46);
        },
        false);
    Item& MCzbytekKoule2 = add("MCzbytekKoule2");           // the hole that the cap leaves
    Item& MCpaprsek1 = add("MCpaprsek1");                   // the lit patch
    Item& MCpaprsek2 = add("MCpaprsek2");                   // the cone's edges
    Item& MCvrchlik = add("MCvrchlik");                     // the cap
    Item& MCbod1 = add("MCbod1");                           // the patch's middle
    Item &MC1m1 = add("MC1m1"), &MC1m2 = add("MC1m2");      // captions of the two radii,
    Item &MCsr = add("MCsr"), &MCplocha = add("MCplocha");  // of the angle, and of the area
    stage::Text *srText, *plochaText;                       // the angle and the area in the sphere
    stage::Text *steradianText, *svetelnyTokText;           // the angle and the flux in the law
    stage::Film& tlacitkoW = kit::addPauseToggle(*this, "tlacitkoW", 14, 346);
    stage::Button &MCprevious = kit::addArrowButton(*this, "MCprevious", false, 68, 349),
                  &MCnext = kit::addArrowButton(*this, "MCnext", true, 120, 349);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

LuminousIntensity::LuminousIntensity() : Module(sceneSize, lamp) {
    kit::darkRoom(*this, benchY);
    // The source lights up the room.
    constexpr double glowReach = 520;  // px
    backdrop.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFC878, 0.34}, {0.5, 0xFFC878, 0.13}, {1, 0xFFC878, 0}},
                        .box = {sphereMiddle.x - glowReach, sphereMiddle.y - glowReach,
                                2 * glowReach, 2 * glowReach}});
    backdrop.circle(sphereMiddle, glowReach).endFill();
    kit::shadow(*this, {sphereMiddle.x, benchY}, 44);
    addSphere();
    addCaptions();
    addLaw();
    tlacitkoW.onTap = [this](auto&) {
        kreslit = !kreslit;
        tlacitkoW.goTo(kreslit ? 1 : 2);
    };
    MCnext.onTap = [this](auto&) { switchTo(frame() + 1); };
    MCprevious.onTap = [this](auto&) { switchTo(frame() - 1); };
    rule(1, [this] { goTo(candle); });
    ruleOnce(candle, [this] {
        kreslit = true;
        showValues(cas / maxB);
        showCaptions(false);  // until there is a cone that they belong to
    });
    akceKresleni.start();
}

void LuminousIntensity::addSphere() {
    for (Item* item : std::initializer_list<Item*>{&MCkoule, &MCzbytekKoule, &MCzbytekKoule2,
                                                   &MCsvicka, &MCpaprsek2})
        item->moveTo(sphereMiddle);
    MCbod1.moveTo(sphereMiddle.x + R, sphereMiddle.y);
    MCpaprsek1.moveTo(MCbod1.place());
    const stage::Gradient glass{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xE8F6FF, 0.3}, {0.7, 0x8CBAD6, 0.22}, {1, 0x4F86A8, 0.5}},
        .box = {-sphereRadius, -sphereRadius, 2 * sphereRadius, 2 * sphereRadius},
        .turn = -130,
        .focus = 0.5};
    for (Item* sphere : {&MCkoule, &MCzbytekKoule}) {
        stage::Drawing& d = sphere->art;
        d.line(1.25, 0x9CC7E0)
            .fill(glass)
            .circle(0, 0, sphereRadius)
            .endFill()
            .line(0.75, 0xBFE0F2, 0.35);
        for (double s : {0.35, 0.72}) d.ellipse(0, 0, sphereRadius * s, sphereRadius);
        for (double s : {-0.5, 0.0, 0.5})
            d.ellipse(0, sphereRadius * s, sphereRadius * std::sqrt(1 - s * s), 14);
        d.noLine();
    }
    // The hole that the cap leaves.
    MCzbytekKoule2.art.line(1.5, 0xFF9900)
        .fill(0x0B0F14, 0.75)
        .ellipse(R, 0, maxB, maxB * capRatio)
        .endFill()
        .noLine();

    MCvrchlik.moveTo(capHomeX, sphereMiddle.y);
    drawCap(MCvrchlik.art);
    showSphere(true);
}

void LuminousIntensity::addCaptions() {
    const auto addCaption = [](Item& item, const char* name, const char* unit, double size,
                               stage::Colour colour, double x) {
        auto& text = item.add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = size, .colour = colour, .bold = true, .align = stage::TextFormat::centre});
        text.moveTo(x, -size * 0.6);
        if (*unit)
            item.art.add(stage::formula(unit, size, colour),
                         stage::at(x + size * 0.9, -size * 0.6));
        return &text;
    };
    for (Item* label : {&MC1m1, &MC1m2})
        label->art.add(stage::formula("1 [m]", 15, 0xFFFFFF),
                       stage::at(20, label == &MC1m1 ? -20.0 : 3.0));
    srText = addCaption(MCsr, "srText", "", 26, 0x8FD0FF, 0);
    MCsr.x = sphereMiddle.x + 58;
    for (Item* caption : {&MCsr, &MCplocha, &MC1m1, &MC1m2}) kit::softGround(*caption, 0x1F2B35);
    plochaText = addCaption(MCplocha, "plochaText", "[m^2]", areaSize, palette::flame, -9);
}

// The law with its values in it: I = Phi / Omega = 0.3 lm / 0.3 sr = 1 cd.
void LuminousIntensity::addLaw() {
    constexpr double size = 24, y = 350, startX = 200, fractionWidth = 92;  // px
    const char* const leftSide = "I = {Phi}/{Omega} = ";
    const double x = startX + stage::formulaWidth(leftSide, size) + 6;
    kit::card(art, {184, 333, 348, 61});
    art.add(stage::formula(leftSide, size, palette::ink), stage::at(startX, y));
    art.line(1.5, palette::ink).moveTo(x, 364).lineTo(x + fractionWidth, 364).noLine();
    const auto addReadout = [&](const char* name, double top, stage::Colour colour) {
        auto& text = add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = 21, .colour = colour, .bold = true, .align = stage::TextFormat::centre});
        text.moveTo(x + fractionWidth / 2, top);
        return &text;
    };
    svetelnyTokText = addReadout("svetelnyTokText", 337, 0xB86A00);
    steradianText = addReadout("steradianText", 366, palette::accent);
    art.add(stage::formula("=", size, palette::ink), stage::at(x + fractionWidth + 8, y));
    for (int i = 0; i < 2; ++i) {
        Item& I = add("");
        I.art.add(stage::formula(std::to_string(perSteradian[i]) + " [cd]", size, palette::ink),
                  stage::at(x + fractionWidth + 29, y));
        hold(I, candle + i, candle + i);
    }
}

void LuminousIntensity::showSphere(bool isWhole) {
    MCkoule.visible = isWhole;
    MCvrchlik.visible = MCzbytekKoule.visible = MCzbytekKoule2.visible = !isWhole;
}

void LuminousIntensity::showCaptions(bool shown) {
    for (Item* caption : {&MC1m1, &MC1m2, &MCsr, &MCplocha}) caption->visible = shown;
}

void LuminousIntensity::switchTo(int next) {
    goTo(next > lamp ? candle : next < candle ? lamp : next);
    MCsvicka.goTo(frame() == candle ? 1 : 2);
    showValues(area());
    stage::Stage::now().skipSecondClick();  // it would lead back
}

void LuminousIntensity::kresleni() { pozice == 0 ? widenCone() : slideCap(); }

void LuminousIntensity::widenCone() {
    cas += rychlost * prirustek;
    const double a = std::sqrt(maxB * cas), b = capRatio * a;
    MCpaprsek1.pen.clear();
    MCpaprsek1.pen.line(1, 0xFF9900).fill(0xFFB340, 0.7).ellipse(0, 0, a, b).endFill();
    if (cas > maxB)
        prirustek = -prirustek3;
    else if (cas < 0.1 * maxB + prirustek)
        prirustek = prirustek3;

    // The cone's edges touch the cap's outline there.
    const double k = b / std::sqrt(R * R - a * a), touchX = b * b * R / (a * k * a * k + b * b);
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(1, 0xFF9900);
    const double share = area();
    if (cas >= maxB) {
        showSphere(false);
        showCaptions(false);
        MCpaprsek1.pen.clear();
        pozice = 1;
        cas2 = 0;
    } else {
        showCaptions(true);
        showValues(share);
        MCpaprsek2.pen.moveTo(touchX, k * touchX).lineTo(0, 0).lineTo(touchX, -k * touchX);
    }
    MC1m1.moveTo(sphereMiddle.x + 20, MCbod1.y - k * touchX / 4);
    MC1m2.moveTo(sphereMiddle.x + 20, MCbod1.y + k * touchX / 4);
    MC1m1.rotation = -stage::degrees(std::atan(k));
    MC1m2.rotation = stage::degrees(std::atan(k));
    MCsr.setScale(0.4 + share);
    MCsr.y = sphereMiddle.y + 30 + 70 * a / maxB;  // below the cone, however wide it is
    MCplocha.setScale(1 + share);
    MCplocha.moveTo(sphereMiddle.x + touchX,  // above the cap, however large it is written
                    sphereMiddle.y - b - areaSize * MCplocha.scaleX);
}

void LuminousIntensity::showValues(double share) {
    const std::string value = kit::jednaDesetina(share);
    steradianText->setText(value + " sr");
    srText->setText(value + " sr");
    plochaText->setText(value);
    const double lumens = perSteradian[frame() - candle] * stage::rounded(share, 1);
    svetelnyTokText->setText((frame() == candle ? value : stage::text(stage::rounded(lumens))) +
                             " lm");
}

void LuminousIntensity::slideCap() {
    MCpaprsek1.pen.clear();
    MCpaprsek2.pen.clear();
    cas2 += prirustek3;
    for (Item* item : {&MCvrchlik, &MC1m1, &MC1m2, &MCsr, &MCplocha})
        item->x += rychlost2 * prirustek2;
    if (MCvrchlik.x >= capOutX) {
        const bool isEnough = cas2 > liftTime;
        prirustek2 = isEnough ? -prirustek3 : 0;
        showCaptions(!isEnough);
    } else if (MCvrchlik.x < capBackX) {
        showSphere(true);
        prirustek2 = prirustek3;
        pozice = 0;
        cas2 = 0;
        widenCone();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<LuminousIntensity>("opt_svitivost");

}  // namespace opt_svitivost
