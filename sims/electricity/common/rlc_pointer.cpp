// What the pointer reads in each view.
#include "sims/electricity/common/rlc.h"

#include <algorithm>
#include <cmath>

#include "common/number_text.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using namespace rlc;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

std::string bold(const std::string& text) { return "<b>" + text + "</b>"; }

// A share of the total, or a dash where the total is 0.
std::string shareText(double x, const char* total) {
    if (!std::isfinite(x)) return bold("-");
    return bold(desetiny2(stage::rounded(x, 2)) + " <i>" + total + " </i>");
}

}  // namespace

// Left of the axes the pointer reads nothing, and the curves' letters stand as at the start.
void Rlc::nastavVoditka() {
    const bool reads = MCukazovatko.x >= O.x;
    const Point p = reads ? MCukazovatko.place() : start;
    MCcaraXvoditko.visible = readPoints.visible = reads;
    MChodnotyXY.visible = reads && (view != 1 || model.hasAny());
    MCcaraYvoditko.visible = reads && view == 1;
    readPoints.pen.clear();
    placeReadout(p);
    MCcaraXvoditko.x = p.x;
    const double u = p.x - O.x;
    const Point tip = MCsipkaZ.place();
    if (view == 1)  // at the tip it reads the total, though it may stand a hair off
        readPhasors(u, O.y - (stage::distance(p, tip) < 0.1 ? tip.y : p.y));
    else if (view == 2)
        readImpedances(u);
    else
        readPhase(u);
}

// What makes way comes back later than it went, or a finger that trembles would throw it about.
void Rlc::placeReadout(Point p) {
    constexpr double late = 12;  // px
    const double height = MChodnotyXY.height();
    if (view == 1) {  // the readout lies across the axis from the total and its angle
        constexpr double right = 610, top = 11, bottom = 388;  // px
        const double left = right - readoutWidth(1);
        const bool below = MCsipkaZ.y > O.y;
        const double free = below ? top + height : bottom, other = below ? bottom : top + height;
        const double finger = MChodnotyXY.y == other ? 16 + late : 16;
        const bool isCovered =
            p.x > left - finger && p.y > free - height - finger && p.y < free + finger;
        MChodnotyXY.moveTo(left, isCovered ? other : free);
        return;
    }
    const Point gap = view == 2 ? Point{30, 60} : Point{10, 10};  // px between readout and pointer
    const double left = p.x - gap.x - MChodnotyXY.width();
    // Without room on the left, it avoids the side of the axis that pointer and phase curve share.
    const double phase = view == 3 ? spocitejFI3(p.x - O.x) : 0;
    if (phase != 0) {
        const Point aside{O.x + 6, phase < 0 ? O.y - gap.y : O.y + gap.y + height};
        const double slack = MChodnotyXY.place() == aside ? late / 2 : 0;
        const double shared = phase < 0 ? p.y - O.y : O.y - p.y;
        if (left < O.x + slack && shared > -slack) {
            MChodnotyXY.moveTo(aside);
            return;
        }
    }
    // Left of the pointer, or right of it where the graph's card has no room there.
    const bool wasRight = MChodnotyXY.x > MCcaraXvoditko.x;  // the line hasn't moved yet
    MChodnotyXY.moveTo(left < graphCard.x + (wasRight ? late : 0) ? p.x + gap.x : left,
                       p.y < height + gap.y ? height : p.y - gap.y);
}

// Where the pointer's line crosses a curve.
void Rlc::drawDot(Point p, stage::Colour colour) {
    if (std::isfinite(p.y) && p.y > graphCard.y && p.y < graphCard.bottom())
        readPoints.pen.fill(colour).circle(p, 3.5).endFill();
}

// The curves' letters stay on the card. The later of two that meet goes to the other side of the
// pointer's line, and up or down where that side is taken too.
void Rlc::keepApart(double line, const std::vector<double>& dots) {
    std::vector<stage::Rect> taken;  // by their middles
    const double width = MChodnotyXY.width(), height = MChodnotyXY.height();
    taken.push_back({MChodnotyXY.x + width / 2, MChodnotyXY.y - height / 2, width, height});
    for (const double y : dots) taken.push_back({line, y, 7, 7});
    for (Item* label : {&MCXL, &MCXC, &MCR, &MCZ}) {
        if (!label->visible) continue;
        const double w = label->width(), h = label->height();
        const auto put = [&](double x, double y) {
            label->moveTo(std::clamp(x, O.x + 6 + w / 2, 630 - w / 2),
                          std::clamp(y, 6 + h / 2, frequencyAxis - h / 2));
            return std::none_of(taken.begin(), taken.end(), [&](const stage::Rect& other) {
                return meet(other, {label->x, label->y, w, h});
            });
        };
        const Point wanted = label->place();
        bool free = put(wanted.x, wanted.y);
        for (int step = 0; !free && step < 16; ++step) {
            const double aside = (step / 2 % 2 ? -1 : 1) * 12.0 * ((step + 2) / 4);
            free = put(step % 2 ? wanted.x : 2 * line - wanted.x, wanted.y + aside);
        }
        taken.push_back({label->x, label->y, w, h});
    }
}

void Rlc::readPhasors(double u, double v) {
    MCcaraX.visible = MCcaraY.visible = model.hasAny();
    MCcaraYvoditko.y = O.y - v;
    const bool ohms = !kind.isParallel && !isFirstForm;
    const char* total = kind.isParallel ? "I" : "U";
    const double a = pomerX * u, b = pomerY * v;
    const auto value = [&](double x) {
        return ohms ? bold(formatujVysledek(x) + "Ω ")
                    : shareText(x / model.reading().total, total);
    };
    const std::size_t look = ohms ? 1 : 0;
    MChodnotyXY.write("Rtext", kind.lettersR[look], blue, value(a));
    MChodnotyXY.write("Ztext", kind.lettersZ[look], black, value(std::hypot(a, b)));
    // Across the resistor's phasor the pointer reads coil and capacitor together, and one of them
    // alone only at the tip of its own phasor.
    const bool coil = kind.isParallel ? v <= 0 : v > 0;
    const auto at = [this](const Item& tip) {
        constexpr double finger = 8;  // px
        return stage::distance(MCukazovatko.place(), tip.place()) < finger;
    };
    const char* across = coil ? "Ltext" : "Ctext";
    if (model.resonates() && (at(MCsipkaZ) || !at(coil ? MCsipkaL : MCsipkaC)))
        MChodnotyXY.write(across, kind.lettersLC[look], grey, value(b));
    else if (coil ? model.L > 0 || model.C == 0 : model.L > 0 && model.C == 0)
        MChodnotyXY.write(across, kind.lettersL[look], red, value(b));
    else
        MChodnotyXY.write(across, kind.lettersC[look], green, value(b));
    MChodnotyXY.child("Ltext")->visible = coil;
    MChodnotyXY.child("Ctext")->visible = !coil;
    const double fi = a == 0 ? (b > 0 ? stage::pi / 2 : -stage::pi / 2) : std::atan(b / a);
    MChodnotyXY.write("FI1text", "phi", magenta, bold(hundredths(fi) + " rad "));
    MChodnotyXY.write("FI2text", "", magenta, bold(tenths(stage::degrees(fi)) + "° "));
}

void Rlc::markCurves(double u) {
    const auto top = [](const Item& label, double y) { return std::max(y, label.height() / 2); };
    const double px = O.x + u, total = spocitejZ2(u), coil = spocitejXL2(u), cap = spocitejXC2(u);
    if (model.L > 0)
        MCXL.moveTo(px - MCXL.width(),
                    top(MCXL, frequencyAxis + pomerVeliciny2(coil) - MCXL.height()));
    if (model.C > 0) {
        const double before = std::max(u - MCXC.height(), 0.0);  // there is nothing left of 0 Hz
        MCXC.moveTo(px + MCXC.width() / 2,
                    top(MCXC, frequencyAxis + pomerVeliciny2(spocitejXC2(before))));
    }
    if (model.R > 0)
        MCR.moveTo(px - MCR.width(),
                   frequencyAxis + pomerVeliciny2(lineR()) - MCR.height() / 2 - 4);
    if (model.hasAny()) {
        const double y = frequencyAxis + pomerVeliciny2(total), half = MCZ.height() / 2;
        const bool right = px > O.x + MCosaX.width() / 2;
        MCZ.moveTo(px + (right ? MCZ.width() : -MCZ.width()), y < half ? half : y + 2 * half);
    }

    std::vector<double> heights;  // px: of the dots
    const auto mark = [&](double value, stage::Colour colour) {
        heights.push_back(frequencyAxis + pomerVeliciny2(value));
        drawDot({px, heights.back()}, colour);
    };
    if (model.hasAny()) mark(total, black);
    if (model.C > 0) mark(cap, green);
    if (model.L > 0) mark(coil, red);
    if (model.R > 0) mark(lineR(), blue);
    keepApart(px, heights);
}

void Rlc::readImpedances(double u) {
    markCurves(u);
    const double total = spocitejZ2(u);
    const bool voltages = !kind.isParallel && isFirstForm;
    const bool siemens = kind.isParallel && !isFirstForm;
    const auto value = [&](double x) {
        if (voltages)  // at 0 Hz the whole voltage lies on the capacitor
            return shareText(std::isinf(x) && std::isinf(total) ? 1 : x / total, "U");
        return bold(formatujVysledek(x) + (siemens ? "S " : "Ω "));
    };
    const std::size_t look = siemens ? 2 : voltages ? 0 : 1;
    MChodnotyXY.write("Xtext", "f", black, bold(formatujVysledek(pomerX * u) + "Hz "));
    MChodnotyXY.write("Rtext", kind.lettersR[look], blue, model.R > 0 ? value(lineR()) : "");
    MChodnotyXY.write("Ltext", kind.lettersL[look], red, model.L > 0 ? value(spocitejXL2(u)) : "");
    MChodnotyXY.write("Ctext", kind.lettersC[look], green,
                      model.C > 0 ? value(spocitejXC2(u)) : "");
    MChodnotyXY.write("Ztext", kind.lettersZ[look], black,
                      !model.hasAny() ? ""
                      : voltages      ? shareText(1, "U")
                                      : value(total));
}

void Rlc::readPhase(double u) {
    const double fi = model.L > 0 || model.C > 0 ? spocitejFI3(u) : 0;
    drawDot({O.x + u, O.y - fi / pomerY}, magenta);
    MChodnotyXY.write("Xtext", "f", black, bold(formatujVysledek(pomerX * u) + "Hz "));
    MChodnotyXY.write("Rtext", "phi", magenta, bold(hundredths(fi) + " rad "));
    MChodnotyXY.write("Stext", "", magenta, bold(tenths(stage::degrees(fi)) + " ° "));
}

}  // namespace kit
