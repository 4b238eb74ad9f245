#include "sims/mechanics/mech_rovina/scenery.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/stage.h"

namespace mech_rovina {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double stripLength = 1507.6;  // px: from one strip of snow to the next
constexpr double ballRadius = 75;
constexpr double mogulWidth = 150, mogulHeight = 75;  // px; the scattered ball ends as large
constexpr stage::Colour shadow = 0xC9DAEB;

// A strip, and so many px more at its right.
void drawSnow(Drawing& art, double extra) {
    constexpr double leftX = -stripLength / 2, fade = 240, depth = 1600;
    const double length = stripLength + extra;
    constexpr stage::Colour deepSnow = 0xD9E5F1;
    art.fill(deepSnow).rect(leftX, fade - 1, length, depth).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF}, {1, deepSnow}}, .box = {leftX, 0, length, fade}, .turn = 90});
    art.rect(leftX, 0, length, fade).endFill();
    art.line(3, 0xFFFFFF).moveTo(leftX, 1).lineTo(leftX + length, 1).noLine();
}

// Hollows, by which one sees the snow move: the same ones in each strip's length.
void drawHollows(Drawing& art) {
    constexpr int perStrip = 14, strips = 3;
    for (int i = 0; i < strips * perStrip; ++i) {
        const int k = i % perStrip;
        const double x = stripLength * ((i + 0.5) / perStrip - 1.5), y = 26 + 37 * (k * 5 % 7);
        art.fill(shadow, 0.75).ellipse(x, y, 34 + 9 * (k % 3), 6).endFill();
    }
}

// He stands beside the track, not behind the skier who passes.
void drawSnowman(Item& snowman, stage::Text& poradi) {
    constexpr double aside = 190;  // px
    Drawing art;
    kit::ball(art, 0, -34, 38, 0xF4F8FC);
    kit::ball(art, 0, -90, 28, 0xF4F8FC);
    kit::ball(art, 0, -132, 20, 0xF4F8FC);
    art.fill(palette::ink).circle(-7, -136, 2.6).circle(7, -136, 2.6).endFill();
    for (const double y : {-100.0, -86.0, -44.0}) art.fill(palette::ink).circle(0, y, 3).endFill();
    art.fill(0xF08A24).polygon({{-1, -133}, {-26, -128}, {-1, -126}}).endFill();
    art.line(4, 0x6B4A2B).moveTo(26, -96).lineTo(58, -120).moveTo(-26, -96).lineTo(-56, -112);
    snowman.art.add(art.noLine(), stage::at(aside, 0));
    Item& klobouk = *poradi.parent();  // his hat
    klobouk.moveTo(aside, -150);
    klobouk.art.fill(0x34568B)
        .roundRect(-26, -4, 52, 8, 3)
        .roundRect(-19, -38, 38, 36, 4)
        .endFill();
    poradi.setFormat(
        {.size = 26, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre});
    poradi.setWidth(38);
    poradi.moveTo(-19, -36);
}

}  // namespace

Scenery::Scenery(Item& background, Item& onSlope, Item& foreground, const Model& model)
    : MCkoule(foreground.add("MCkoule")),
      MCmulda(foreground.add("MCmulda")),
      MCsnih1(background.add("MCsnih1")),
      model(model),
      MCsnih2(background.add("MCsnih2")),
      hollows(background.add("hollows")),
      MCsnehulak(onSlope.add("MCsnehulak")),
      poradi(MCsnehulak.add("klobouk").add<stage::Text>("poradi")),
      passed{&onSlope.add("passed0"), &onSlope.add("passed1")} {
    for (int i = 0; i < 3; ++i) {
        clouds[i] = &background.add("MCmrak" + std::to_string(i + 1));
        background.setIndex(*clouds[i], i);
        const double width = 190 - 30 * i;
        kit::cloud(clouds[i]->art, width / 2, 50, width);
    }
    drawSnow(MCsnih1.art, 1200);  // it covers the scene on a flat slope, too
    drawSnow(MCsnih2.art, 2);
    drawHollows(hollows.art);
    drawSnowman(MCsnehulak, poradi);
    for (Item* snowman : passed)
        drawSnowman(*snowman, snowman->add("klobouk").add<stage::Text>("poradi"));
    kit::ball(MCkoule.art, 0, -ballRadius, ballRadius, 0xF4F8FC);
    // White on white: its side away from the light tells it from the slope.
    constexpr const char* outline = "M-75 2Q-48 -74 0 -73Q48 -74 75 2Z";
    MCmulda.art.fill(stage::Gradient{.stops = {{0.2, 0xFFFFFF}, {0.6, shadow}, {1, 0x8CA6C2}},
                                     .box = {-75, -73, 150, 75},
                                     .turn = 30});
    MCmulda.art.line(kit::edge, 0x8CA6C2).path(outline).endFill().noLine();
    MCkoule.visible = MCmulda.visible = false;
}

Point Scenery::upSlope(double px) const { return stage::polar(px, model.UHEL); }

// --- Where all stands after the slope has changed

void Scenery::arrange(Point middle, CloudsCome from) {
    KDO = from;
    snowStart = middle;
    MCsnih1.moveTo(middle);
    MCsnih1.rotation = MCsnih2.rotation = hollows.rotation = model.UHELS;
    MCsnih2.moveTo(middle - upSlope(stripLength));
    hollowOffset = 0;
    hollows.moveTo(middle);
    KOLIK_SNEHULAK = 0;
    SNEHULAK = 0;
    placeSnowman(middle, 0.3);
    for (Item* snowman : {&MCsnehulak, passed[0], passed[1]}) snowman->rotation = 0.8 * model.UHELS;

    constexpr double spread[] = {900, 600, 800};  // px
    for (int i = 0; i < 3; ++i) {
        placeCloud(i, false);
        clouds[i]->moveTo(clouds[i]->place() + upSlope(spread[i] * stage::random()));
    }
    resize(MCmulda, mogulHeight - MCmulda.ownHeight(), mogulWidth - MCmulda.ownWidth());
    show(MRAKY);
}

void Scenery::show(bool on) {
    MRAKY = on;
    MCsnehulak.visible = on;
    for (Item* snowman : passed) snowman->visible = false;
    for (Item* cloud : clouds) cloud->visible = on;
}

void Scenery::placeSnowman(Point place, double mostGrowth) {
    ++SNEHULAK;
    poradi.setText(std::to_string(SNEHULAK));
    MCsnehulak.setScale(0.5 + mostGrowth * stage::random());
    MCsnehulak.moveTo(place);
}

// Clouds wait in a row below the scene, or one upon another at its left.
void Scenery::placeCloud(int i, bool isRandom) {
    const double r = isRandom ? stage::random() : 0;
    double widths = 0;   // of the clouds from the second one to this one
    double heights = 0;  // of those before it
    for (int k = 1; k <= i; ++k) {
        widths += clouds[k]->width();
        heights += clouds[k - 1]->height();
    }
    Item& cloud = *clouds[i];
    if (KDO == fromBelow) {
        const double offset = isRandom ? r * cloud.height() : cloud.height();
        cloud.moveTo(snowStart.x - 1.5 * clouds[0]->width() - widths, CELAVYSKA + offset);
    } else {
        cloud.moveTo(screenCorner().x - cloud.width() * (1 + r), heights);
    }
}

// --- Running

void Scenery::move(double step, Point lowerEnd) {
    if (!MRAKY) return;
    if (MCsnih1.y < -10 || MCsnih1.x > CELASIRKA - 10) {
        MCsnih1.moveTo(snowStart);
        if (MCmulda.visible) {
            MCsnehulak.visible = false;
        } else if (++KOLIK_SNEHULAK == 2) {
            KOLIK_SNEHULAK = 0;
            Item& last = *passed[SNEHULAK % 2];
            last.visible = MCsnehulak.visible;
            last.setScale(MCsnehulak.scaleX);
            last.moveTo(MCsnehulak.place());
            last.get<stage::Text>("klobouk.poradi").setText(std::to_string(SNEHULAK));
            placeSnowman(lowerEnd - upSlope(SIRKA / 2), 0.6);
            MCsnehulak.moveTo(MCsnehulak.place() - upSlope(wayInSight()));
        }
    }
    MCsnih1.moveTo(MCsnih1.place() + upSlope(step));
    MCsnih2.moveTo(MCsnih1.place() - upSlope(stripLength));
    hollowOffset = std::fmod(hollowOffset + step, stripLength);
    hollows.moveTo(snowStart + upSlope(hollowOffset));
    for (Item* snowman : {&MCsnehulak, passed[0], passed[1]}) {
        if (snowman->visible) snowman->moveTo(snowman->place() + upSlope(step));
    }
}

double Scenery::wayInSight() const {
    const stage::Rect box = MCsnehulak.bounds();
    const Point lowerCorner = MCsnih1.parent()->fromScreen({0, stage::Stage::now().height});
    const double fromSide = (box.right() - lowerCorner.x) / std::cos(model.UHEL),
                 fromBottom = (lowerCorner.y - box.y) / -std::sin(model.UHEL);
    return std::max(std::min(fromSide, fromBottom), 0.0);
}

void Scenery::moveClouds(double step) {
    if (!MRAKY) return;
    const double right = MCsnih1.parent()->fromScreen({stage::Stage::now().width, 0}).x;
    for (int i = 0; i < 3; ++i) {
        Item& cloud = *clouds[i];
        if (cloud.y < screenCorner().y - 10 - cloud.height() || cloud.x > right)
            placeCloud(i, true);
        cloud.moveTo(cloud.place() + upSlope(step / 200));
    }
}

void Scenery::throwBall(Point from) {
    MCkoule.visible = true;
    MCkoule.rotation = model.UHELS;
    MCkoule.setScale(0.5 + 0.5 * model.RYCHLOST / 20);
    MCkoule.moveTo(from);
}

bool Scenery::ballArrives(double step, double skierX) {
    if (MCkoule.x < skierX) return true;
    MCkoule.moveTo(MCkoule.place() - upSlope(step));
    return false;
}

void Scenery::scatterBall() {
    MCkoule.moveTo(MCkoule.place() - upSlope(5));
    if (MCkoule.ownHeight() < 10) {
        MCkoule.visible = false;
        resize(MCkoule, mogulHeight - MCkoule.ownHeight(), mogulWidth - MCkoule.ownWidth());
    } else {
        resize(MCkoule, -5, 10);
    }
}

void Scenery::flattenMogul() {
    if (MCmulda.ownHeight() < 10)
        MCmulda.visible = false;
    else
        resize(MCmulda, -5, 5);
}

// Sizes count along the item's own axes, however it lies.
void Scenery::resize(Item& item, double byHeight, double byWidth) const {
    const double width = item.ownWidth() + byWidth, height = item.ownHeight() + byHeight;
    item.rotation = 0;
    item.setSize(width, height);
    item.rotation = model.UHELS;
}

}  // namespace mech_rovina
