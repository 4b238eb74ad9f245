// Standing waves on a string with both ends fixed, with one, and with none. It holds a whole number
// of quarter waves, and each of its points swings in the same rhythm,
// y = y_m sin(2 pi x / lambda + phi) cos(2 pi f t).
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/toggles.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_stojate_vlneni {
namespace {

using stage::Film;
using stage::Item;
using stage::pi;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double perioda = 0.5;                              // s: a swing, as `novyCas` counts
constexpr int ZAKLAD = 6;                                    // by so much time is slowed
constexpr int modes = 6;
constexpr int marks = 12;                                 // nodes, and antinodes, at most
constexpr int fewestParts = 48;                           // between the points
constexpr double leftX = 46, rightX = 594, stringY = 66;  // px: the string's ends
constexpr double pointsY = 146;                           // px: the points' row
constexpr stage::Colour barvy[modes] = {0xFF0000, 0xFF6600, 0xFFCC00, 0x009900, 0x0000FF, 0xFF00FF};
constexpr stage::Colour plainPoint = 0x8A97A5;  // of the row: on no node and no antinode
enum FixedEnds { both, one, none };

class Cbod : public stage::Item {  // a point of the string that swings along it
public:
    Cbod(double poloha, double amp, stage::Colour colour) : poloha(poloha), amp(amp) {
        art.fill(colour).circle(0, 0, colour == plainPoint ? 2.6 : 4).endFill();
    }
    // Moves the point to its place at this time.
    void kmitat(double cas) { x = poloha - amp * std::sin(2 * pi * cas / perioda); }

private:
    const double poloha, amp;  // px
};

void drawButton(stage::Drawing& look, int mode, bool isChosen) {
    const stage::Colour colour = barvy[mode];
    look.line(2, colour).fill(isChosen ? colour : palette::card).roundRect(0, 0, 74, 32, 8);
    look.endFill().noLine();
    const bool isWhite = isChosen && colour != 0xFFCC00;  // on yellow it would drown
    look.add(stage::outlines(
                 std::to_string(mode + 1),
                 {.size = 19, .colour = isWhite ? palette::card : palette::ink, .bold = true}),
             stage::at(31, 5));
}

class StandingWaves : public stage::Module {
public:
    StandingWaves();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawLength();
    void addEnds();
    void addFormulas();
    void setUp();
    int fixedEnds() const { return vyber.selected(); }
    int quarterWaves() const {  // that the string holds
        const int mode = UZLY + 1;
        return fixedEnds() == both ? 2 * mode : fixedEnds() == one ? 2 * mode - 1 : 4 * mode - 2;
    }
    // Whether a node lies so many quarter waves from the left end; else an antinode does.
    bool isNode(int quarters) const { return (quarters % 2 == 0) != (fixedEnds() == none); }
    double amplituda() const { return swing.value(); }                      // px
    double novyCas() const { return quarterWaves() * cas / (2 * ZAKLAD); }  // scaled for the mode
    double phaseSpan() const { return quarterWaves() * pi / 2; }            // rad: from end to end
    double startPhase() const { return fixedEnds() == none ? pi / 2 : 0; }  // rad: at the left end
    void nastaveni();
    void klik();           // shows the chosen mode
    void vytvorit_body();  // makes the points
    void uzly_kmitny();    // places nodes and antinodes
    void drawEnvelope();
    void kresleni();
    void drawString();
    void drawStart();  // t = 0: the string at its widest

    bool kreslit = true;
    double cas = 0;                  // s
    int UZLY = 0;                    // the chosen mode's button
    std::vector<Cbod*> poleObjektu;  // the points

    std::array<Item*, marks> MCuzel, MCkmitna;  // nodes, antinodes
    // The clamps: of the string left 1, right 2; of the points left 11, right 22; in the middle 0.
    Item &MCkonec1 = add("MCkonec1"), &MCkonec2 = add("MCkonec2"), &MCkonec11 = add("MCkonec11"),
         &MCkonec22 = add("MCkonec22"), &MCkonec0 = add("MCkonec0");
    Item& envelope = add("envelope");  // how far the string swings
    Item& MCcara = add("MCcara");      // the string
    Item& points = add("points");
    std::array<Item*, 3> formulas;       // by `FixedEnds`
    std::array<Film*, modes> bTlacitko;  // they choose the mode
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, 14, 348, 42);
    kit::Pair swing{*this,
                    "2",
                    {.minimum = 0, .maximum = 30, .value = 15},
                    {.x = 76, .y = 370, .width = 300, .symbol = "y_m"},
                    [this] { nastaveni(); }};
    stage::ComboBox& vyber = add<stage::ComboBox>("vyber", 214, 38);  // which ends are fixed
    kit::LanguageRoute language{*this, {"1_end", "2_ends", "free_ends"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                       for (Cbod* point : poleObjektu) point->kmitat(novyCas());
                                   }};
};

StandingWaves::StandingWaves() : Module(sceneSize, 2) {
    kit::paper(*this);
    kit::card(art, {10, 10, 620, 166});
    drawLength();
    art.line(0.75, palette::rule)
        .moveTo(leftX, stringY)
        .lineTo(rightX, stringY)
        .moveTo(leftX, pointsY)
        .lineTo(rightX, pointsY)
        .noLine();
    for (int i = 0; i < marks; ++i) {
        MCkmitna[i] = &add("MCkmitna" + std::to_string(i));
        MCuzel[i] = &add("MCuzel" + std::to_string(i));
        MCkmitna[i]
            ->art.line({.width = 1.25, .colour = 0x2F62E8, .alpha = 0.7, .scales = false})
            .moveTo(0, -15)
            .lineTo(0, 15)
            .noLine();
        MCuzel[i]->art.line(1.5, 0x0090A8).fill(0x00FFFF).circle(0, 0, 4.5).endFill().noLine();
    }
    addEnds();
    addFormulas();
    for (Item* item : {&envelope, &MCcara, &points}) raise(*item);
    for (Item* node : MCuzel) raise(*node);
    raise(vyber);
    vyber.moveTo(410, 351);
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

// Between the strings: the length that all formulas are about.
void StandingWaves::drawLength() {
    constexpr double y = 117, gap = 12;
    const double middle = (leftX + rightX) / 2;
    kit::arrow(art, {middle - gap, y}, {leftX, y}, palette::softInk, 1.25);
    kit::arrow(art, {middle + gap, y}, {rightX, y}, palette::softInk, 1.25);
    art.add(stage::formula("l", 18, palette::ink), stage::at(middle - 3, y - 12));
}

void StandingWaves::addEnds() {
    const auto addClamp = [](Item& item, double x, double y, double side) {
        item.moveTo(x, y);
        kit::plate(item.art, {side < 0 ? -16.0 : 0.0, -14, 16, 28}, 3, palette::steel);
    };
    addClamp(MCkonec1, leftX, stringY, -1);
    addClamp(MCkonec2, rightX, stringY, 1);
    addClamp(MCkonec11, leftX, pointsY, -1);
    addClamp(MCkonec22, rightX, pointsY, 1);
    // With free ends it is held in its middle, so that only every second overtone sounds.
    for (const double y : {stringY, pointsY})
        kit::plate(MCkonec0.art, {(leftX + rightX) / 2 - 8, y - 14, 16, 28}, 3, palette::steel);
}

void StandingWaves::addFormulas() {
    constexpr double columnWidth = 103;
    const char* names[] = {"MCkonce2", "MCkonce1", "MCkonce0"};
    for (int e = 0; e < 3; ++e) {
        Item& panel = *(formulas[e] = &add(names[e]));
        panel.moveTo(10, 184);
        kit::card(panel.art, {0, 0, 620, 154});
        for (int k = 0; k < modes; ++k) {
            const int n = k + 1, odd = 2 * n - 1, m = e == both ? n : odd;
            const std::string l = e == one ? "4 l" : "2 l",
                              factor = m == 1 ? "" : std::to_string(m) + " ";
            const auto addRow = [&](const std::string& name, const std::string& formula, double y) {
                Item& item = panel.add(name + std::to_string(k));
                item.moveTo(14 + columnWidth * k, y);
                item.art.add(stage::formula(formula, 17, palette::ink));
            };
            addRow("MClambda",
                   m == 1 ? "lambda = " + l : "lambda = {" + l + "}/{" + std::to_string(m) + "}",
                   62);
            addRow("MCfrekvence", "f = {" + factor + "v}/{" + l + "}", 110);
        }
    }
    for (int k = 0; k < modes; ++k) {
        Film& button = add<Film>(
            "bTlacitko" + std::to_string(k), 2,
            [k](stage::Drawing& look, int state) { drawButton(look, k, state == 1); }, false);
        bTlacitko[k] = &button;
        button.moveTo(22 + columnWidth * k, 192);
        button.handCursor = true;
        button.onTap = [this, k](auto&) {
            UZLY = k;
            klik();
        };
    }
}

void StandingWaves::setUp() {
    vyber.setFormat({.size = 16});
    vyber.setRowHeight(30);
    vyber.setRows(
        {{language["2_ends"], "0"}, {language["1_end"], "1"}, {language["free_ends"], "2"}});
    vyber.onChosen = [this](int) { nastaveni(); };
    tlacitkoY.onTap = [this](auto&) {
        drawStart();
        kreslit = !kreslit;
    };
    nastaveni();
    drawStart();
    akceKresleni.start();
}

void StandingWaves::nastaveni() {
    for (Item* antinode : MCkmitna) {
        antinode->setHeight(2 * amplituda());
        antinode->y = stringY;
    }
    for (Item* node : MCuzel) node->y = stringY;
    const int e = fixedEnds();
    MCkonec1.visible = MCkonec11.visible = e != none;
    MCkonec2.visible = MCkonec22.visible = e == both;
    MCkonec0.visible = e == none;
    for (int i = 0; i < 3; ++i) formulas[i]->visible = i == e;
    klik();
}

void StandingWaves::klik() {
    for (int k = 0; k < modes; ++k) {
        bTlacitko[k]->goTo(k == UZLY ? 1 : 2);
        for (const char* row : {"MClambda", "MCfrekvence"}) {
            formulas[fixedEnds()]->child(row + std::to_string(k))->colour =
                stage::ColourChange::tint(k == UZLY ? 0x000000 : 0x888888);
        }
    }
    uzly_kmitny();
    drawEnvelope();
    if (!kreslit) drawStart();
    vytvorit_body();
}

void StandingWaves::vytvorit_body() {
    const int quarters = quarterWaves(), perQuarter = (fewestParts + quarters - 1) / quarters,
              parts = perQuarter * quarters;
    for (Cbod* point : poleObjektu) points.remove(*point);
    poleObjektu.clear();
    for (int i = 0; i <= parts; ++i) {
        // On the nodes and antinodes the points have a colour of their own.
        const stage::Colour colour = i % perQuarter           ? plainPoint
                                     : isNode(i / perQuarter) ? 0x00FFFF
                                                              : 0x0000FF;
        const double x = leftX + i * (rightX - leftX) / parts;
        poleObjektu.push_back(&points.add<Cbod>(
            "", x, -(amplituda() / 5) * std::sin(phaseSpan() * i / parts + startPhase()), colour));
        poleObjektu.back()->y = pointsY;
        poleObjektu.back()->kmitat(novyCas());
    }
}

void StandingWaves::uzly_kmitny() {
    for (int i = 0; i < marks; ++i) MCuzel[i]->visible = MCkmitna[i]->visible = false;
    const int quarters = quarterWaves();
    for (int i = 0; i <= quarters; ++i) {
        Item& mark = *(isNode(i) ? MCuzel : MCkmitna)[(i + 1) / 2];
        mark.x = leftX + i * (rightX - leftX) / quarters;
        mark.visible = true;
    }
}

// Nodes and antinodes are seen at any moment, also while the string passes through its rest.
void StandingWaves::drawEnvelope() {
    constexpr int parts = 274;  // of 2 px
    const stage::Colour colour = barvy[UZLY];
    stage::Drawing& pen = envelope.pen;
    pen.clear();
    for (const double side : {-1.0, 1.0}) {
        pen.line(1, colour, 0.45).fill(colour, 0.1);
        for (int i = 0; i <= parts; ++i) {
            const double x = leftX + i * (rightX - leftX) / parts,
                         y = stringY +
                             side * amplituda() *
                                 std::abs(std::sin(phaseSpan() * i / parts + startPhase()));
            i == 0 ? pen.moveTo(x, y) : pen.lineTo(x, y);
        }
        pen.noLine().lineTo(rightX, stringY).lineTo(leftX, stringY).endFill();
    }
}

void StandingWaves::drawStart() {
    cas = 0;
    drawString();
}

void StandingWaves::kresleni() {
    cas += prirustek;
    drawString();
}

void StandingWaves::drawString() {
    const double a = amplituda() * std::cos(2 * pi * novyCas() / perioda), total = phaseSpan();
    stage::Drawing& pen = MCcara.pen;
    pen.clear();
    pen.line(kit::strong, barvy[UZLY]).moveTo(leftX, stringY - a * std::sin(startPhase()));
    for (double phase = 0; phase <= total; phase += 0.01)
        pen.lineTo(leftX + std::floor(phase * (rightX - leftX) / total),
                   stringY - a * std::sin(phase + startPhase()));
}

}  // namespace

const stage::Registration here = stage::simulation<StandingWaves>("kv_stojate_vlneni");

}  // namespace kv_stojate_vlneni
