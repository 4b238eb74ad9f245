#include "sims/light/common/principal_ray.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "sims/light/common/ray_diagram.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double rychlost = 150;                                         // px/s: of a ray
constexpr double prirustek = 1 / RayDiagram::sceneSize.framesPerSecond;  // s: a tick
constexpr double buttonSize = 34;                                        // px
constexpr double thickness = 1.75;                                       // px: a ray
constexpr double previewTime = 0.3;  // s: so long the preview stays while the first ray grows

void drawButton(stage::Drawing& d, int look, stage::Colour colour) {
    const bool isOff = look == PrincipalRay::off;
    const stage::Colour sign = isOff ? colour : palette::card;
    d.line(2.5, colour)
        .fill(isOff ? palette::card : colour)
        .circle(buttonSize / 2, buttonSize / 2, buttonSize / 2 - 2)
        .endFill()
        .noLine()
        .fill(sign);
    if (look == PrincipalRay::running)
        d.rect(11, 10, 4.5, 14).rect(18.5, 10, 4.5, 14);
    else if (look == PrincipalRay::deletable)  // a tick: the ray stays, without its red cross
        d.polygon({{9, 17.5}, {12, 14.5}, {15.5, 18}, {23, 10.5}, {26, 13.5}, {15.5, 24}});
    else
        d.polygon({{12.5, 9.5}, {25, 17}, {12.5, 24.5}});
    d.endFill();
}

}  // namespace

PrincipalRay::PrincipalRay(stage::Item& scene, const RayDetails& details, stage::Item& preview,
                           const bool& zastavPaprsky)
    : button(scene.add<stage::Film>(
          details.button, 4,
          [colour = details.colour](stage::Drawing& d, int look) { drawButton(d, look, colour); },
          false)),
      colour(details.colour),
      solid(scene.add(std::string("MCpaprsek") + details.number)),
      dashed(scene.add(std::string("MCpaprsek") + details.number + details.number)),
      arrow(scene.add(details.arrow)),
      deleteButton(scene.add(std::string(details.button) + "Stop")),
      preview(preview),
      zastavPaprsky(zastavPaprsky),
      kresliPaprsek(button, [this] { tick(); }) {
    arrowHead(arrow.art, colour, 0, 13);
    for (stage::Item* layer : {&solid, &dashed, &arrow}) layer->finger = stage::Finger::through;
    // A finger may touch it all over the free place above the button.
    deleteButton.art.fill(0, 0)
        .rect(13 - buttonSize, -22, buttonSize + 8, 32)
        .endFill()
        .fill(palette::halt)
        .circle(10, 10, 9)
        .endFill()
        .line(2.5, palette::card)
        .moveTo(6.5, 6.5)
        .lineTo(13.5, 13.5)
        .moveTo(13.5, 6.5)
        .lineTo(6.5, 13.5)
        .noLine();
    button.handCursor = deleteButton.handCursor = true;
    button.onTap = [this](auto&) {
        switch (button.frame()) {
            case off:
                start();
                setLook(running);
                break;
            case running:
                setLook(deletable);
                break;
            case deletable:
                setLook(halted);
                break;
            default:
                setLook(running);
        }
    };
    deleteButton.onTap = [this](auto&) { switchOff(); };
    arrow.visible = deleteButton.visible = false;
}

void PrincipalRay::placeButton(double x, double y) {
    button.moveTo(x, y);
    deleteButton.moveTo(x + buttonSize - 13, y - 10);
}

void PrincipalRay::raiseButtons(stage::Item& scene) {
    scene.raise(button);
    scene.raise(deleteButton);
}

void PrincipalRay::setLook(Look look) {
    button.goTo(look);
    deleteButton.visible = look == deletable;
}

void PrincipalRay::start() {
    clear();
    cas = 0;
    leg = 0;
    legBegins = draws = true;
    if (path.points.size() < 2) return;
    // The ray comes in from beyond the scene, if it doesn't start in it.
    const Point entry = path.points[0], next = path.points[1];
    const Point before = beyondEdge(next, entry) == entry ? entry : entry + entry - next;
    solid.pen.line(thickness, colour).moveTo(before).lineTo(entry);
    kresliPaprsek.start();
}

void PrincipalRay::clear() {
    solid.pen.clear();
    dashed.pen.clear();
    arrow.visible = false;
    kresliPaprsek.stop();
}

void PrincipalRay::switchOff() {
    setLook(off);
    clear();
}

void PrincipalRay::tick() {
    if (button.frame() >= deletable) return;
    cas += prirustek;
    if (cas > previewTime) preview.pen.clear();
    const Point from = path.points[leg], to = path.points[leg + 1];
    const bool isLast = leg + 2 == path.points.size();
    if (legBegins) {
        if (!draws || leg > 0) cas = 0;  // the very first leg's time counts from start()
        arrow.moveTo(from);
        arrow.rotation = stage::degrees(std::atan2(to.y - from.y, to.x - from.x));
        arrow.visible = true;
        legBegins = false;
        return;
    }
    const double travelled = rychlost * cas, length = distance(from, to);
    const double dashLength =
        draws && isLast && !path.dashes.empty() ? distance(path.dashes[0], path.dashes[1]) : 0;
    const bool isAtEnd = travelled >= length && travelled >= dashLength;
    const Point tip = isAtEnd || length == 0 ? to : from + (to - from) * (travelled / length);
    arrow.moveTo(tip);
    if (draws) {
        const Point end = travelled >= length && isLast ? beyondEdge(from, to) : tip;
        solid.pen.lineTo(end);
        if (dashLength > 0)
            growDashes(travelled < dashLength
                           ? travelled
                           : distance(path.dashes[0], beyondEdge(path.dashes[0], path.dashes[1])));
    }
    if (!isAtEnd) return;
    legBegins = true;
    if (!isLast) {
        ++leg;
        return;
    }
    if (draws && !path.guideAtBend) drawGuide();
    if (!draws && zastavPaprsky && path.halts) setLook(halted);
    draws = false;
    leg = 0;
}

// The dashes grow as the ray does.
void PrincipalRay::growDashes(double travelled) {
    const Point from = path.dashes[0], to = path.dashes[1];
    dashed.pen.clear();
    dashed.pen.line(thickness, colour);
    drawDashes(dashed.pen, from, from + (to - from) * (travelled / distance(from, to)));
    if (path.guideAtBend) drawGuide();
}

void PrincipalRay::drawGuide() {
    if (!path.guide.empty())
        dashed.pen.line(0.75, palette::softInk, 0.6).polyline(path.guide).noLine();
}

void drawDashes(stage::Drawing& d, Point from, Point to) {
    const double length = distance(from, to);
    if (length == 0) return;
    const Point direction = (to - from) * (1 / length);
    for (double t = 0; t < length; t += 2 * srafa) {
        const Point a = from + direction * t, b = from + direction * std::min(t + srafa, length);
        d.moveTo(a).lineTo(b);
    }
}

}  // namespace kit
