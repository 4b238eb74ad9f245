#include "sims/mechanics/mech_pruzna/results.h"

#include <span>

#include "common/art.h"
#include "common/number_text.h"
#include "sims/mechanics/mech_pruzna/picture.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace collision {

using kit::jednaDesetinaSkupiny;
using stage::Colour;
using stage::Item;
using stage::Point;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double cardWidth = 652, cardHeight = 330;         // px: the card
constexpr double handleWidth = 96, handleHeight = 38;       // px: the drawer's handle
constexpr double leftX = 17;                                // px: where arrows and bars begin
constexpr double barHeight = 10;                            // px
constexpr double letterSize = 14;                           // px
constexpr double magnification = 1.2;                       // so that it can be read from afar
constexpr double rowsY[] = {10, 62, 92, 122};               // px: masses, speeds, momenta, energies
constexpr double afterElastic = 336, afterInelastic = 420;  // px: x of numbers after the collision
constexpr Colour lost = 0x666666;                           // the energy that is lost

struct Readout {  // a cell with its symbol before and its unit behind
    const char *name, *symbol;
    double x, end;  // px: the symbol's left end, the value's right end
    int row;
    Colour colour;
    const char* unit = "";
};
constexpr const char *toMinusOne = "{}^{-1}", *momentumUnit = "[g.mm.s^-1]", *energyUnit = "[nJ]";
constexpr Readout commonReadouts[] = {
    {"MCm1", "m_1 =", leftX, 122, 0, colours[0]},
    {"MCm2", "m_2 =", 160, 272, 0, colours[1]},
    {"MCv1", "v_1 =", leftX, 122, 1, colours[0], toMinusOne},
    {"MCv2", "v_2 =", 160, 272, 1, colours[1], toMinusOne},
    {"MCp1", "p =", leftX, 122, 2, colours[0]},
    {"MCp2", "", 0, 226, 2, colours[1], momentumUnit},
    {"MCE1", "E =", leftX, 122, 3, colours[0]},
};
constexpr Readout elasticReadouts[] = {
    {"MCE2", "+", 133, 226, 3, colours[1], energyUnit},
    {"MCv11", "v_1' =", afterElastic, afterElastic + 108, 1, colours[0], toMinusOne},
    {"MCv22", "v_2' =", afterElastic + 146, afterElastic + 258, 1, colours[1], toMinusOne},
    {"MCp11", "p' =", afterElastic, afterElastic + 108, 2, colours[0]},
    {"MCp22", "", 0, afterElastic + 212, 2, colours[1], momentumUnit},
    {"MCE11", "E' =", afterElastic, afterElastic + 108, 3, colours[0]},
    {"MCE22", "+", afterElastic + 119, afterElastic + 212, 3, colours[1], energyUnit},
};
constexpr Readout inelasticReadouts[] = {
    {"MCE2", "+", 133, 226, 3, colours[1]},
    {"MCE12", "=", 236, 316, 3, palette::ink, energyUnit},
    {"MCv", "v =", afterInelastic, afterInelastic + 118, 1, sumColour, toMinusOne},
    {"MCp", "p =", afterInelastic, afterInelastic + 118, 2, sumColour, momentumUnit},
    {"MCE", "E' =", afterInelastic, afterInelastic + 118, 3, sumColour, energyUnit},
};

struct Caption {  // a formula beside the diagrams: its left end, its middle
    const char* text;
    double x, y, size = letterSize;
};
constexpr Caption elasticCaptions[] = {{"p_1, p_2", 414, 200},
                                       {"p", 414, 227},
                                       {"p_1', p_2'", 414, 254},
                                       {"E", 414, 289},
                                       {"E'", 414, 311},
                                       {"p_1 + p_2 = p_1' + p_2'", 480, 227, 17},
                                       {"E_1 + E_2 = E_1' + E_2'", 480, 300, 17}};
constexpr Caption inelasticCaptions[] = {
    {"p_1, p_2", 336, 198},          {"p", 336, 240},         {"E", 492, 277}, {"E'", 492, 299},
    {"p_1 + p_2 = p", 434, 220, 17}, {"E > E'", 540, 288, 17}};

// A small coin with the way that it goes.
void drawSmallCoin(stage::Drawing& art, double x, double speed, Colour colour) {
    constexpr double y = 47, r = 8, length = 20;  // px
    kit::ball(art, x, y, r, colour);
    if (speed == 0) return;
    const double direction = speed > 0 ? 1 : -1, tip = x + direction * (r + 3 + length);
    art.line(2.5, colour).moveTo(tip - direction * length, y).lineTo(tip, y);
    art.moveTo(tip - direction * 5, y - 5)
        .lineTo(tip, y)
        .lineTo(tip - direction * 5, y + 5)
        .noLine();
}

// How much room a pair takes, laid head to tail.
double extent(const std::array<double, 2>& p) {
    return p[0] * p[1] >= 0 ? std::abs(p[0] + p[1]) : std::max(std::abs(p[0]), std::abs(p[1]));
}

}  // namespace

Results::Results(Kind kind)
    : kind(kind),
      MCtabulka2(add("MCtabulka2")),
      MCvysledek(add("MCvysledek")),
      Bvysledek(add<stage::Button>("Bvysledek", "", handleWidth, handleHeight)) {
    MCvysledek.y = handleHeight;
    buildCard();
    addReadouts();
    addDiagrams();
    addHandle();

    setScale(magnification);
    // The inelastic collision's window may be pushed over the right edge.
    const double inside = kind == Kind::elastic ? width() : cardWidth;
    const stage::Rect rectTabulka{0, 0, tableWidth - inside, tableHeight - height()};
    onPress = [this, rectTabulka](auto&) { startDrag(rectTabulka); };
    onRelease = [this](auto&) { stopDrag(); };
    MCtabulka2.visible = MCvysledek.visible = false;
    Bvysledek.redraw();
}

void Results::buildCard() {
    const double split = (kind == Kind::elastic ? afterElastic : afterInelastic) - 14;
    stage::Drawing& art = MCtabulka2.art;
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(0, handleHeight, cardWidth, cardHeight, 10).endFill();
    art.moveTo(split, handleHeight + 36).lineTo(split, handleHeight + 146);
    art.moveTo(leftX, handleHeight + 160).lineTo(cardWidth - leftX, handleHeight + 160);
    MCtabulka2.handCursor = true;
}

void Results::drawFormula(const char* formula, stage::Point place, double size, Colour colour) {
    MCvysledek.art.add(stage::formula(formula, size, colour), stage::at(place));
}

void Results::addReadouts() {
    const auto addList = [this](std::span<const Readout> list) {
        for (const Readout& r : list) {
            const double y = rowsY[r.row];
            const double gap = r.unit == toMinusOne ? 1 : 6;  // an exponent stands close
            drawFormula(r.symbol, {r.x, y}, letterSize, palette::ink);
            drawFormula(r.unit, {r.end + gap, y}, letterSize, r.colour);
            const TextFormat format{
                .size = letterSize, .colour = r.colour, .align = TextFormat::right};
            MCvysledek.add<stage::Text>(r.name, "", format).moveTo(r.end, y);
        }
    };
    const auto addSign = [this](const char* name, double x) {
        const TextFormat format{
            .size = letterSize, .colour = palette::ink, .align = TextFormat::centre};
        Item& item = MCvysledek.add(name);
        item.moveTo(x, rowsY[2]);
        item.add<stage::Text>("cislo", "+", format);
    };
    addList(commonReadouts);
    if (kind == Kind::elastic) {
        addList(elasticReadouts);
        addSign("MCplusMinus1", 138);
        addSign("MCplusMinus2", afterElastic + 124);
    } else {
        addList(inelasticReadouts);
        addSign("MCplusMinus", 138);
    }
}

void Results::addDiagrams() {
    const bool isElastic = kind == Kind::elastic;
    const auto addArrow = [this](const char* name, Colour colour) {
        Item& item = MCvysledek.add(name);
        drawHead(item.art, colour);
        item.moveTo(leftX + headLength, 227);
    };
    addArrow("MCgraf_p1", colours[0]);
    addArrow("MCgraf_p2", colours[1]);
    addArrow("MCgraf_p", sumColour);
    if (isElastic) {
        addArrow("MCgraf_p11", colours[0]);
        addArrow("MCgraf_p22", colours[1]);
    }
    const double firstBarY = isElastic ? 284 : 272;
    MCvysledek.add("MCgraf_E1").moveTo(leftX, firstBarY);
    MCvysledek.add("MCgraf_E2").moveTo(leftX, firstBarY + 22);
    for (const Caption& caption :
         isElastic ? std::span<const Caption>(elasticCaptions) : inelasticCaptions) {
        drawFormula(caption.text, {caption.x, caption.y - caption.size * 0.6}, caption.size,
                    palette::ink);
    }
}

void Results::addHandle() {
    Bvysledek.moveTo((cardWidth - handleWidth) / 2, 0);
    Bvysledek.setLook([this](stage::Drawing& art, stage::ButtonState state) {
        const bool isPressed = state == stage::ButtonState::pressed;
        const Colour colour = isPressed ? palette::card : palette::accent;
        const double tip = MCvysledek.visible ? -4 : 4;
        art.line(1, palette::rule).fill(isPressed ? palette::accent : palette::accentSoft);
        art.roundRect(0, 0, handleWidth, handleHeight, 10).endFill();
        art.add(stage::formula("p, E", 20, colour), stage::at(16, 7));
        art.line(3, colour).polyline({{66, 19 - tip}, {73, 19 + tip}, {80, 19 - tip}});
    });
    Bvysledek.onTap = [this](auto&) {
        MCvysledek.visible = !MCvysledek.visible;
        MCtabulka2.visible = !MCtabulka2.visible;
        Bvysledek.redraw();
    };
}

void Results::write(const std::string& field, const std::string& text) {
    MCvysledek.get<stage::Text>(field).setText(text);
}

void Results::writeMass(int i, double mass) {
    write(i == 0 ? "MCm1" : "MCm2", stage::text(mass) + " g");
}

void Results::writeSpeed(const std::string& field, double speed) {
    write(field, jednaDesetinaSkupiny(speed) + " mm·s");
}

void Results::clearSpeeds() {
    for (const char* field : {"MCv1", "MCv2"}) writeSpeed(field, 0);
    if (kind == Kind::inelastic)
        writeSpeed("MCv", 0);
    else {
        writeSpeed("MCv11", 0);
        writeSpeed("MCv22", 0);
    }
}

void Results::vytvorTabulku(const Coins& before, const Coins& after) {
    const double v1 = before[0].rychlost, v2 = before[1].rychlost, v1After = after[0].rychlost,
                 v2After = after[1].rychlost;
    const PerCoin p{before[0].momentum(), before[1].momentum()},
        pAfter{after[0].momentum(), after[1].momentum()}, E{before[0].energy(), before[1].energy()},
        EAfter{after[0].energy(), after[1].energy()};
    const double pTotal = p[0] + p[1], ETotal = E[0] + E[1];

    MCvysledek.pen.clear();
    drawSmallCoin(MCvysledek.pen, 92, v1, colours[0]);
    drawSmallCoin(MCvysledek.pen, 222, v2, colours[1]);
    writeSpeed("MCv1", v1);
    writeSpeed("MCv2", v2);
    write("MCE1", jednaDesetinaSkupiny(E[0]));
    write("MCE2", jednaDesetinaSkupiny(E[1]));
    drawEnergies("MCgraf_E1", E[0] / ETotal, colours[0], colours[1]);
    if (kind == Kind::elastic) {
        writeMomenta("MCp1", "MCplusMinus1", "MCp2", p);
        writeMomenta("MCp11", "MCplusMinus2", "MCp22", pAfter);
        drawSmallCoin(MCvysledek.pen, afterElastic + 78, v1After, colours[0]);
        drawSmallCoin(MCvysledek.pen, afterElastic + 208, v2After, colours[1]);
        writeSpeed("MCv11", v1After);
        writeSpeed("MCv22", v2After);
        write("MCE11", jednaDesetinaSkupiny(EAfter[0]));
        write("MCE22", jednaDesetinaSkupiny(EAfter[1]));

        const double perPx = std::max(extent(p), extent(pAfter)) / arrowRoom();
        const double end = drawMomenta({"MCgraf_p1", "MCgraf_p2"}, p, perPx,
                                       {.shared = 200, .upper = 191, .lower = 209});
        nakresliKotu("MCgraf_p", sumColour, {end, 227}, std::abs(pTotal) / perPx, pTotal <= 0);
        drawMomenta({"MCgraf_p11", "MCgraf_p22"}, pAfter, perPx,
                    {.shared = 254, .upper = 245, .lower = 263});
        drawEnergies("MCgraf_E2", EAfter[0] / ETotal, colours[0], colours[1]);
    } else {
        const double left = EAfter[0] + EAfter[1];
        writeMomenta("MCp1", "MCplusMinus", "MCp2", p);
        drawSmallCoin(MCvysledek.pen, afterInelastic + 88, v1After, sumColour);
        writeSpeed("MCv", v1After);
        write("MCp", jednaDesetinaSkupiny(pAfter[0] + pAfter[1]));
        write("MCE12", jednaDesetinaSkupiny(ETotal));
        write("MCE", jednaDesetinaSkupiny(left));

        const double perPx = extent(p) / arrowRoom();
        const double end = drawMomenta({"MCgraf_p1", "MCgraf_p2"}, p, perPx,
                                       {.shared = 184, .upper = 184, .lower = 212});
        nakresliKotu("MCgraf_p", sumColour, {end, 240}, std::abs(pTotal) / perPx, pTotal <= 0);
        drawEnergies("MCgraf_E2", 1 - left / ETotal, lost, sumColour);
    }
    visible = true;
}

void Results::writeMomenta(const std::string& p1, const std::string& sign, const std::string& p2,
                           PerCoin p) {
    write(p1, jednaDesetinaSkupiny(p[0]));
    write(sign + ".cislo", p[1] >= 0 ? "+" : "−");
    write(p2, jednaDesetinaSkupiny(std::abs(p[1])));
}

// A pair of arrows, head to tail: from the left edge if they sum up to the right, else from the
// right edge. Of two against each other, the one that leaves that edge comes first. Gives the last
// tip's x.
double Results::drawMomenta(const char* const (&names)[2], PerCoin p, double perPx,
                            const Levels& levels) {
    const bool toRight = p[0] + p[1] > 0, areOpposed = p[0] * p[1] < 0,
               isElastic = kind == Kind::elastic;
    const bool isSecondFirst = areOpposed ? (p[1] > 0) == toRight : !isElastic && !toRight;
    double tip = toRight ? leftX : leftX + arrowRoom();
    for (const int order : {0, 1}) {
        const int i = isSecondFirst ? 1 - order : order;
        const double y = !areOpposed                    ? levels.shared
                         : (isElastic ? i : order) == 0 ? levels.upper
                                                        : levels.lower;
        tip += p[i] / perPx;
        nakresliKotu(names[i], colours[i], {tip, y}, std::abs(p[i]) / perPx,
                     areOpposed ? p[i] < 0 : !toRight);
        if (!isElastic) MCvysledek.child(names[i])->visible = p[i] != 0;
    }
    return tip;
}

// An arrow that is too short for its head is a squeezed head.
void Results::nakresliKotu(const std::string& name, Colour colour, Point tip, double length,
                           bool pointsLeft) {
    Item& arrow = *MCvysledek.child(name);
    arrow.moveTo(tip);
    arrow.rotation = pointsLeft ? 180 : 0;
    arrow.scaleX = std::min(length / headLength, 1.0);
    arrow.pen.clear();
    if (length >= headLength) drawShaft(arrow.pen, {-headLength, 0}, {-length, 0}, colour);
}

// A bar in two parts; `share` is the first one's share of the energy before the collision.
void Results::drawEnergies(const std::string& name, double share, Colour first, Colour second) {
    stage::Drawing& bar = MCvysledek.child(name)->pen;
    const double split = share * barLength();
    bar.clear();
    bar.fill(first).rect(0, 0, split, barHeight).endFill();
    bar.fill(second).rect(split, 0, barLength() - split, barHeight).endFill();
}

}  // namespace collision
