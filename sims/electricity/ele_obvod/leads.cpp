#include "sims/electricity/ele_obvod/leads.h"

#include <algorithm>
#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Point;

namespace {

// Degrees from upright in which a lead leaves the jacks 0, 1 and 2, by the panel's column.
constexpr double angles[columnCount][3]{{-18, -9, -13}, {-2, -2.6, -1}, {1, 13, 9.5}};

}  // namespace

LeadEnd fromJack(const BoardPanel& panel, int jack, double height) {
    const Point at = panel.leadStart(jack);
    const double angle = stage::radians(angles[panel.sloupec][jack]);
    return {at, at + Point{height * std::sin(angle), -height}};
}

LeadEnd fromMeter(const Multimeter& meter, int plug) {
    constexpr double height = 30, angle = stage::radians(59);  // to the upper left
    const Point at = meter.leadStart(plug);
    return {at, at - Point{height * std::sin(angle), height * std::cos(angle)}};
}

LeadEnd fromLoosePlug(Point plug) { return {plug, plug - Point{0, 30}}; }

Point leadMiddle(const LeadEnd& a, const LeadEnd& b) { return (a.towards + b.towards) * 0.5; }

Point leadPoint(const LeadEnd& a, const LeadEnd& b, double way) {
    const LeadEnd& nearer = way < 0.5 ? a : b;
    const double t = 2 * std::min(way, 1 - way);  // of its half of the way
    return nearer.at * ((1 - t) * (1 - t)) + nearer.towards * (2 * t * (1 - t)) +
           leadMiddle(a, b) * (t * t);
}

void drawLead(stage::Drawing& art, const LeadEnd& a, const LeadEnd& b, LeadColours colours,
              double coreWidth) {
    const Point middle = leadMiddle(a, b);
    const auto stroke = [&](double width, stage::Colour colour) {
        art.line(width, colour).moveTo(a.at).curveTo(a.towards, middle).curveTo(b.towards, b.at);
    };
    stroke(4, colours.outer);
    stroke(coreWidth, colours.inner);
    art.noLine();
}

LeadMarks::LeadMarks(stage::Item& parent, int ordinal, std::function<void()> ammeterTapped,
                     std::function<void()> crossTapped)
    : ampermetr(parent.add("ampermetr" + std::to_string(ordinal))),
      odstranit(parent.add("odstranit" + std::to_string(ordinal))),
      proudy(parent.add("proudy" + std::to_string(ordinal))),
      pocet(proudy.add<stage::Text>("pocet", "",
                                    stage::TextFormat{.size = 12,
                                                      .colour = currentColour,
                                                      .bold = true,
                                                      .align = stage::TextFormat::centre})) {
    drawLetter(ampermetr.art, "A", currentColour);
    drawCross(odstranit.art);
    ampermetr.onTap = [ammeterTapped](auto&) { ammeterTapped(); };
    odstranit.onTap = [crossTapped](auto&) { crossTapped(); };
    ampermetr.handCursor = odstranit.handCursor = true;
    for (stage::Item* mark : {&ampermetr, &odstranit, &proudy}) mark->visible = false;
}

void LeadMarks::placeAt(Point p) {
    const double y = std::max(p.y, 10.0);
    ampermetr.moveTo(p.x, y);
    odstranit.moveTo(p.x, y);
    proudy.moveTo(p.x, std::max(p.y - 3, 0.0));
}

void LeadMarks::showCurrent(double A) {
    const double amount = std::abs(A);
    pocet.setText(amount > PROUDMAX ? "∞" : stage::text(stage::rounded(amount * 1000)) + " mA");
    const stage::TextSize s = pocet.textSize();
    proudy.art.clear();
    proudy.art.fill(stage::palette::card, 0.92)
        .roundRect(-s.width / 2 - 3, 0, s.width + 6, s.height, 4);
    proudy.art.endFill();
    proudy.visible = true;
}

}  // namespace ele_obvod
