// Two oscillations of one amplitude and period as phasors, the parallelogram that adds them, and
// the curves that they draw: y = ym sin(omega t + fi1) + ym sin(omega t + fi2).
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_faze_kmitaveho_pohybu {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{560, 350};
constexpr kit::Sizes sizes{sceneSize};
constexpr double amplituda = 37.5;  // px: ym, a phasor's length

// Angles are those on the screen, in degrees clockwise: the phases turned round.
struct Model {
    int fi1 = -15, fi2 = -75;

    int difference() const { return std::abs(fi2 - fi1); }
    // Of the sum, px.
    double nova_amplituda() const {
        return 2 * amplituda * std::abs(std::cos(stage::radians(difference() / 2.0)));
    }
    // The sum halves the smaller angle between the two.
    double sumAngle() const {
        if (difference() <= 180) return fi1 + (fi2 - fi1) / 2.0;
        return fi2 + (fi1 - fi2) / 2.0 - 180;
    }
    bool cancelsOut() const { return difference() >= 179 && difference() <= 181; }
};

// --- Places, px

constexpr Point C{76, 86};                        // the phasors' common tail
constexpr double posun = 150, curveLength = 390;  // where the curves begin, and their length
constexpr double headLength = 14;                 // of the sum's arrow
constexpr double formulasY = 182;

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, purple = 0xFF00FF;
constexpr stage::Colour purpleText = 0xC400C4;

class Phasors : public stage::Module {
public:
    Phasors();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addGraph();
    void addFormulas();
    void addReadouts();
    void setUp();

    Item& addPhasor(const char* name, stage::Colour, double opacity = 1);
    Item& addGuide(const char* name, stage::Colour);
    Film& addToggle(const char* name, stage::Colour, double y);
    kit::PairPlace pairPlace(double x, const char* symbol, stage::Colour) const;

    void kresli();     // all that changes
    void sinusoida();  // the curves
    void showPhasors();
    void showAngles();
    void showReadouts();

    Model model;

    Item& angles = add("angles");  // of the phases

    // Level lines from the tips to where the curves begin.
    Item &MCcara1 = addGuide("MCcara1", blue), &MCcara2 = addGuide("MCcara2", red);
    Item& MCcara = addGuide("MCcara", purple);
    // The far sides of the phasors' parallelogram.
    Item &MCkota01 = addPhasor("MCkota01", red, 0.4), &MCkota02 = addPhasor("MCkota02", blue, 0.4);
    // The phasors.
    Item &MCkota1 = addPhasor("MCkota1", blue), &MCkota2 = addPhasor("MCkota2", red);
    Item &MCkota0 = add("MCkota0"), &MCsipka0 = add("MCsipka0");  // the sum: shaft, head
    // The curves.
    Item &MCsinusoida1 = add("MCsinusoida1"), &MCsinusoida2 = add("MCsinusoida2");
    Item& MCsinusoida = add("MCsinusoida");  // of the sum

    // They show or hide the curves of their colour.
    Film& bModry = addToggle("bModry", blue, formulasY + 19);
    Film& bCerveny = addToggle("bCerveny", red, formulasY + 53);
    Film& bFialovy = addToggle("bFialovy", purple, formulasY + 87);
    // What stands above the formulas.
    stage::Text& obecne = add<stage::Text>(
        "obecne", "", stage::TextFormat{.size = 12, .colour = purple, .face = "Times New Roman"});
    stage::Text *textFI1, *textFI2, *textFI, *textYM;
    kit::Pair firstPhase{*this,
                         "1",
                         {.minimum = 0, .maximum = 360, .value = 15},
                         pairPlace(16, "phi_1", blue),
                         [this] { kresli(); }};
    kit::Pair secondPhase{*this,
                          "2",
                          {.minimum = 0, .maximum = 360, .value = 75},
                          pairPlace(293, "phi_2", red),
                          [this] { kresli(); }};
    kit::LanguageRoute language{*this, {"general_solutions"}, "s0"};
};

Phasors::Phasors() : Module(sceneSize, 2) {
    kit::paper(*this);
    addGraph();
    addFormulas();
    addReadouts();
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

void Phasors::addGraph() {
    kit::card(art, {6, 6, 548, 170}, sizes.corner);
    art.line(1.25, palette::rule).circle(C, amplituda).noLine();
    art.line(1, palette::softInk);
    art.moveTo(C.x, C.y - 76).lineTo(C.x, C.y + 76);
    art.moveTo(12, C.y).lineTo(posun + curveLength + 6, C.y);
    art.moveTo(posun, C.y - 76).lineTo(posun, C.y + 76).noLine();
    art.add(stage::formula("y", 13, palette::softInk), stage::at(posun - 11, C.y - 78));
    // What the phasors show now stands at the left: time runs back to them.
    kit::arrow(art, {posun + 62, 169}, {posun + 2, 169}, palette::softInk, 1.25);
    art.add(stage::formula("omega t", 13, palette::softInk), stage::at(posun + 67, 161));

    // The shaft ends in a point below the head, whose tip so stays sharp.
    MCkota0.art.fill(purple);
    MCkota0.art.polygon({{0, -1.75}, {85, -1.75}, {100, 0}, {85, 1.75}, {0, 1.75}}).endFill();
    kit::arrowHead(MCsipka0.art, purple, 0, headLength);
    for (Item* phasor : {&MCkota0, &MCkota1, &MCkota2}) phasor->moveTo(C);
    for (Item* layer : {&MCsinusoida1, &MCsinusoida2, &MCsinusoida}) layer->moveTo(posun, C.y);
}

Item& Phasors::addPhasor(const char* name, stage::Colour colour, double opacity) {
    Item& item = add(name);
    kit::arrow(item.art, {0, 0}, {amplituda, 0}, colour, 2.5);
    item.alpha = opacity;
    return item;
}

Item& Phasors::addGuide(const char* name, stage::Colour colour) {
    Item& item = add(name);
    item.art.line({.width = 1, .colour = colour, .alpha = 0.6, .scales = false});
    item.art.moveTo(0, 0).lineTo(100, 0).noLine();
    return item;
}

// It shows its curve (1) or hides it (2).
Film& Phasors::addToggle(const char* name, stage::Colour colour, double y) {
    const auto drawLook = [colour](stage::Drawing& look, int frame) {
        const bool isShown = frame == 1;
        look.line(1.5, colour)
            .fill(isShown ? colour : 0xFFFFFF)
            .roundRect(0, 0, 42, 28, 7)
            .endFill();
        look.line(2.5, isShown ? 0xFFFFFF : colour, isShown ? 1 : 0.45);
        look.moveTo(7, 14).cubicTo(12, 1, 16, 1, 21, 14).cubicTo(26, 27, 30, 27, 35, 14).noLine();
    };
    Film& film = add<Film>(name, 2, drawLook, false);
    film.moveTo(14, y);
    film.handCursor = true;
    film.onTap = [this, &film](auto&) {
        film.goTo(3 - film.frame());
        kresli();
    };
    return film;
}

// Each beside the button of its curve.
void Phasors::addFormulas() {
    kit::card(art, {6, formulasY, 410, 120}, sizes.corner);
    obecne.moveTo(14, formulasY + 3);
    const struct {
        const char* formula;
        stage::Colour colour;
        double y;
    } formulas[] = {{"y_1 = y_m sin(omega t + phi_1)", blue, 25},
                    {"y_2 = y_m sin(omega t + phi_2)", red, 59},
                    {"y = y_1 + y_2 = 2 y_m cos {phi_2 - phi_1}/{2} sin(omega t + "
                     "{phi_1 + phi_2}/{2})",
                     purpleText, 93}};
    for (const auto& f : formulas) {
        art.add(stage::formula(f.formula, 13.5, f.colour), stage::at(66, formulasY + f.y));
    }
}

void Phasors::addReadouts() {
    kit::card(art, {422, formulasY, 132, 120}, sizes.corner);
    kit::card(art, {6, 308, 271, 38}, sizes.corner);
    kit::card(art, {283, 308, 271, 38}, sizes.corner);
    const auto addReadout = [this](const char* name, const char* symbol, const char* unit, double y,
                                   stage::Colour colour) {
        return &kit::addValue(*this, name, symbol, unit, 432, formulasY + y,
                              {.size = sizes.readout, .colour = colour});
    };
    textFI1 = addReadout("textFI1", "phi_1", "°", 8, blue);
    textFI2 = addReadout("textFI2", "phi_2", "°", 35, red);
    textFI = addReadout("textFI", "phi", "°", 62, purpleText);
    textYM = addReadout("textYM", "y'_m", "y_m", 89, purpleText);
}

kit::PairPlace Phasors::pairPlace(double x, const char* symbol, stage::Colour colour) const {
    return {.x = x, .y = 327, .width = 250, .symbol = symbol, .unit = "°", .colour = colour};
}

void Phasors::setUp() {
    obecne.setText(language["general_solutions"] + ":");
    bCerveny.goTo(2);
    bModry.goTo(2);
    kresli();
}

void Phasors::kresli() {
    model = {.fi1 = -int(firstPhase.value()), .fi2 = -int(secondPhase.value())};
    sinusoida();
    showPhasors();
    showAngles();
    showReadouts();
}

void Phasors::sinusoida() {
    const auto displacement = [](double phase, int i) {  // px, downward; 100 px are half a period
        return amplituda * std::sin(stage::radians(phase) + stage::pi * i / 100);
    };
    const struct {
        Item& layer;
        Film& toggle;
        stage::Colour colour;
        double first, second;  // how much of each oscillation it holds
    } curves[] = {{MCsinusoida1, bModry, blue, 1, 0},
                  {MCsinusoida2, bCerveny, red, 0, 1},
                  {MCsinusoida, bFialovy, purple, 1, 1}};
    for (const auto& curve : curves) {
        stage::Drawing& pen = curve.layer.pen;
        pen.clear();
        if (curve.toggle.frame() != 1) continue;
        pen.line(2, curve.colour);
        for (int i = 0; i <= int(curveLength); ++i) {
            const double y = curve.first * displacement(model.fi1, i) +
                             curve.second * displacement(model.fi2, i);
            i ? pen.lineTo(i, y) : pen.moveTo(i, y);
        }
    }
}

void Phasors::showPhasors() {
    const auto tip = [](double angle, double r) {
        return C + stage::polar(r, stage::radians(angle));
    };
    MCkota1.rotation = MCkota02.rotation = model.fi1;
    MCkota2.rotation = MCkota01.rotation = model.fi2;
    MCkota01.moveTo(tip(model.fi1, amplituda));
    MCkota02.moveTo(tip(model.fi2, amplituda));

    const double r = model.nova_amplituda(), m = model.sumAngle();
    MCkota0.setWidth(r);
    MCkota0.rotation = MCsipka0.rotation = m;
    MCsipka0.moveTo(tip(m, r));
    MCsipka0.setScale(std::min(1.0, r / headLength));
    MCsipka0.visible = !model.cancelsOut();

    const std::pair<Item&, Point> guides[] = {
        {MCcara1, MCkota01.place()}, {MCcara2, MCkota02.place()}, {MCcara, MCsipka0.place()}};
    for (const auto& [guide, from] : guides) {
        guide.moveTo(from);
        guide.setWidth(posun - from.x);
    }
}

// From the level axis to each phasor, inside the arrowheads; the smaller one reaches farther.
void Phasors::showAngles() {
    struct Sector {
        int phase;
        stage::Colour colour;
    };
    Sector sectors[] = {{model.fi1, blue}, {model.fi2, red}};
    if (model.fi1 < model.fi2) std::swap(sectors[0], sectors[1]);
    stage::Drawing& pen = angles.pen;
    pen.clear();
    double r = 0.64 * amplituda;
    for (const Sector& sector : sectors) {
        pen.fill(sector.colour, 0.2).sector(C, r, 0, sector.phase).endFill();
        pen.line(1.5, sector.colour, 0.7).arc(C.x, C.y, r, 0, sector.phase).noLine();
        r = 0.4 * amplituda;
    }
}

void Phasors::showReadouts() {
    textFI1->setText(std::to_string(-model.fi1));
    textFI2->setText(std::to_string(-model.fi2));
    const double phase = std::fmod(-model.sumAngle(), 360);
    textFI->setText(kit::desetiny1(stage::rounded(phase, 1)));
    const double hundredths = stage::rounded(100 * model.nova_amplituda() / amplituda);
    textYM->setText(kit::desetiny2(hundredths / 100));
}

const stage::Registration here = stage::simulation<Phasors>("kv_faze_kmitaveho_pohybu");

}  // namespace
}  // namespace kv_faze_kmitaveho_pohybu
