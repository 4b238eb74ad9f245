// Water flows out of a vessel: the higher it stands above the opening, the farther the jet goes.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_vytok {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr unsigned g = 10;    // m/s^2
constexpr double drop = 150;  // px, mm: from the opening down to the floor

// The water above the opening; a px is a mm.
struct Column {
    double H = 200;  // px
    bool flows() const { return H >= 4; }
    void step() { H -= 0.014 * H + 0.43; }  // the lower it stands, the slower it sinks
    double rychlost() const { return std::sqrt(2 * H * g); }  // px in a unit of the jet's time
};

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double vrcholX = 212.6, vrcholY = 209.5;  // px: the opening
constexpr double floorY = vrcholY + drop;
constexpr stage::Rect vessel{122, 6, 84, 234};                // px: its inside
constexpr double wall = vrcholX - (vessel.x + vessel.width);  // px: how thick its wall is
constexpr stage::Colour blue = 0x0099FF;                      // of the jet
constexpr double headLength = 9;                              // px: the heads of the height's arrow

class Outflow : public stage::Module {
public:
    Outflow();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawBench();
    void drawVessel();
    void drawMeasures();
    void addReadouts();
    void setUp();

    void nastaveni();  // fills the vessel
    void kresleni();   // a step
    void parabola();   // the jet as it is now
    void clear();
    void showLevel();

    Column column;
    bool kreslit = false;  // it runs
    bool ktera = true;     // the next curve goes to the first layer

    // The water above the opening and in it.
    Item &MCsloupec = add("MCsloupec"), &zbytek = add("zbytek"), &glass = add("glass"),
         &plug = add("plug");  // closes the opening until the water is let out
    // The height: from the line cara down to cara2 runs its arrow kota, with a head at either end.
    Item &cara = add("cara"), &cara2 = add("cara2"), &kota = add("kota");
    Item &sipka = add("sipka"), &lowerHead = add("lowerHead");
    // MCh1 holds its readout; MCsipka1 measures the jet's drop, MCsipka2 the metres along the
    // floor.
    Item &MCh1 = add("MCh1"), &MCsipka1 = add("MCsipka1"), &MCsipka2 = add("MCsipka2");
    stage::Text *vyskaText = nullptr, *rychlostText = nullptr, *drahaText = nullptr;
    stage::Text& parabolaText = add<stage::Text>("parabolaText");
    kit::RunButtons buttons{*this, {12, 355}, 38};
    Item &jet = add("jet"), &grafFunkce1 = add("grafFunkce1"),
         &grafFunkce2 = add("grafFunkce2");  // the jet's curve, by turns
    kit::LanguageRoute language{*this, {"parabola"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Outflow::Outflow() : Module(sceneSize, 2) {
    drawBench();
    drawVessel();
    drawMeasures();
    addReadouts();
    for (Item* layer : {&jet, &grafFunkce1, &grafFunkce2}) {
        layer->moveTo(vrcholX, vrcholY);
        layer->clip = stage::Rect{0, -5, sceneSize.width, drop + 5};
        layer->finger = stage::Finger::through;
    }
    nastaveni();
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Outflow::drawBench() {
    kit::room(*this, floorY);
    kit::shadow(*this, {181, floorY}, 62);
    kit::plate(art, {172, 254, 18, floorY - 254}, 1, palette::wood);
    kit::plate(art, {152, floorY - 8, 58, 9}, 2, palette::wood);
    kit::plate(art, {106, 246, 106, 9}, 2, palette::wood);
    // The jet ends in a trough in the bench. Its water is level with the floor, where x is
    // measured.
    const double bottom = floorY + 6;
    art.fill(palette::water).rect(222, floorY, 366, bottom - floorY).endFill();
    art.line(3, palette::rubber).moveTo(220, floorY - 5).lineTo(220, bottom);
    art.lineTo(590, bottom).lineTo(590, floorY - 5).noLine();
}

void Outflow::drawVessel() {
    // The water below the opening stays. It reaches a little into the column: no seam is seen.
    art.fill(palette::water);
    art.rect(vessel.x, vrcholY - 1, vessel.width, vessel.bottom() - vrcholY + 1).endFill();
    MCsloupec.moveTo(vessel.x, vrcholY);
    MCsloupec.art.fill(palette::water).rect(0, -100, vessel.width, 100).endFill();

    const double left = vessel.x, right = vessel.right(), bottom = vessel.bottom();
    glass.art.line(1, 0x6E97AF).fill(palette::glass, 0.85);
    glass.art.polygon({{left - wall, vessel.y},
                       {left, vessel.y},
                       {left, bottom},
                       {right, bottom},
                       {right, vrcholY + 3},
                       {vrcholX, vrcholY + 3},
                       {vrcholX, bottom + 6},
                       {left - wall, bottom + 6}});
    glass.art.endFill().fill(palette::glass, 0.85);
    glass.art.rect(right, vessel.y, wall, vrcholY - 3 - vessel.y).endFill().noLine();
    const kit::Tone cork = kit::tone(0xC79A63);
    plug.moveTo(vrcholX, vrcholY);
    plug.art.line(1, cork.edge).fill(cork.lit);
    plug.art.polygon({{-wall - 3, -3}, {9, -6}, {9, 6}, {-wall - 3, 3}}).endFill();
    plug.art.noLine()
        .fill(cork.shaded, 0.5)
        .polygon({{-wall - 2, 0}, {8, 0}, {8, 5}, {-wall - 2, 2}});
    plug.art.endFill();
    zbytek.art.fill(palette::water).rect(right - 1, vrcholY - 3, wall + 1, 6).endFill();
    // The numbers stand beside the glass, where no surface crosses them.
    for (int cm = 0; cm <= 20; ++cm) {
        const double y = vrcholY - 10 * cm;
        glass.art.line(1, palette::ink).moveTo(right, y).lineTo(right - (cm % 5 ? 6 : 12), y);
        glass.art.noLine();
        if (cm % 5 || cm == 0) continue;
        const stage::TextFormat numberFormat{.size = sizes.label, .colour = palette::ink};
        const std::string text = stage::text(cm / 100.0);
        glass.art.add(stage::outlines(text, numberFormat),
                      stage::at(vrcholX + 5, y - stage::measure(text, numberFormat).height / 2));
    }
}

void Outflow::drawMeasures() {
    for (Item* line : {&cara, &cara2}) {
        line->art.line(1.25, palette::position).moveTo(96, 0).lineTo(vessel.x, 0).noLine();
        line->y = vrcholY;
    }
    // Between the two lines the height, from the opening up to the surface.
    kit::arrowHead(sipka.art, palette::position, -90, headLength);
    kit::arrowHead(lowerHead.art, palette::position, 90, headLength);
    for (Item* part : {&sipka, &lowerHead, &kota}) part->moveTo(108, vrcholY);

    const stage::TextFormat numberFormat{.size = sizes.label, .colour = palette::softInk};
    kit::dashed(art, {vrcholX + 6, vrcholY}, {620, vrcholY}, {.width = 1, .colour = palette::rule});
    MCsipka1.moveTo(612, vrcholY);
    kit::doubleArrow(MCsipka1.art, {0, 0}, {0, drop}, palette::softInk, 1.5);
    MCsipka1.art.add(stage::outlines("0.15 m", numberFormat), stage::at(-48, drop / 2 - 8));

    // Metres along the floor.
    MCsipka2.moveTo(vrcholX, floorY + 14);
    kit::arrow(MCsipka2.art, {0, 0}, {410, 0}, palette::card, 2);
    for (int dm = 0; dm <= 4; ++dm) {
        const std::string text = stage::text(dm / 10.0) + (dm ? "" : " m");
        MCsipka2.art.line(2, palette::card).moveTo(100 * dm, -5).lineTo(100 * dm, 5).noLine();
        MCsipka2.art.add(
            stage::outlines(text, {.size = sizes.label, .colour = palette::card, .bold = true}),
            stage::at(100 * dm - (dm ? 9 : 4), 6));
    }
}

void Outflow::addReadouts() {
    Item& card = add("card");
    kit::card(card.art, {384, 14, 228, 118}, sizes.corner);
    card.art.add(stage::formula("v = sqrt{2 g h}", 24, palette::velocity), stage::at(404, 22));
    rychlostText = &kit::addValue(*this, "rychlostText", "v", "[m/s]", 404, 60,
                                  {.size = 24, .colour = palette::velocity});
    drahaText = &kit::addValue(*this, "drahaText", "x", "[m]", 404, 94,
                               {.size = 24, .colour = palette::ink});
    vyskaText = &kit::addValue(MCh1, "vyskaText", "h", "[m]", 16, -9,
                               {.size = 15, .colour = palette::position});
}

void Outflow::setUp() {
    parabolaText.setFormat(
        {.size = 12, .colour = 0x0000FF, .italic = true, .face = "Times New Roman"});
    parabolaText.setText(language["parabola"]);
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit && column.flows(); });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return !zbytek.visible; });
    buttons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
    };
    akceKresleni.start();
}

void Outflow::nastaveni() {
    column = {};
    clear();
    vyskaText->setText(kit::desetiny2(stage::rounded(column.H) / 1000));
    rychlostText->setText("0.00");
    drahaText->setText("0.00");
    zbytek.visible = true;
    plug.visible = true;
    showLevel();
}

void Outflow::showLevel() {
    MCsloupec.setHeight(column.H);
    for (Item* mark : {&cara, &sipka}) mark->y = vrcholY - column.H;
    const bool hasHeads = column.H >= 2 * headLength;  // there is room for both
    for (Item* head : {&sipka, &lowerHead}) head->visible = hasHeads;
    const double gap = hasHeads ? headLength - 1 : 0;
    kota.pen.clear();
    kota.pen.line(2, palette::position).moveTo(0, -gap).lineTo(0, gap - column.H).noLine();
    if (cara2.y - cara.y > 40) MCh1.y = (cara.y + cara2.y) / 2;
}

void Outflow::kresleni() {
    if (!column.flows()) {
        zbytek.visible = false;
        rychlostText->setText("0.00");
        drahaText->setText("0.00");
        clear();
        return;
    }
    column.step();
    plug.visible = false;
    showLevel();
    // The readouts follow from the height as it is shown.
    const double h = stage::rounded(column.H / 10) / 100;  // m
    const double v = std::sqrt(2 * h * g);
    vyskaText->setText(kit::fixed(2, h));
    rychlostText->setText(kit::fixed(2, v));
    drahaText->setText(kit::fixed(2, v * std::sqrt(2 * (drop / 1000) / g)));
    parabola();
}

void Outflow::parabola() {
    clear();
    const double rychlost = column.rychlost();
    Item& graph = ktera ? grafFunkce1 : grafFunkce2;
    jet.pen.line(5, palette::water).moveTo(0, 0);
    graph.pen.line(1, blue).moveTo(0, 0);
    for (double t = 0, y = 0; y < drop; t += 0.1) {
        y = 0.5 * g * t * t;
        jet.pen.lineTo(rychlost * t, y);
        graph.pen.lineTo(rychlost * t, y);
    }
    ktera = !ktera;
    // The jet splashes into the trough.
    const double impact = 2 * std::sqrt(column.H * drop);
    jet.pen.line(1.25, palette::card, 0.9).ellipse(impact, drop - 1, 15, 2.5);
    jet.pen.noLine().fill(palette::water);
    for (const stage::Point p : {stage::Point{-13, -4}, {5, -9}, {9, -15}, {12, -6}, {17, -10}})
        jet.pen.circle(impact + p.x, drop + p.y, 1.8);
    jet.pen.endFill();
    // The curve's name goes with the jet, right of the middle of its height: x = 2 sqrt(H y).
    parabolaText.visible = true;
    parabolaText.moveTo(vrcholX + 2 * std::sqrt(column.H * drop / 2) + 12, vrcholY + drop / 2 - 10);
}

void Outflow::clear() {
    for (Item* layer : {&jet, &grafFunkce1, &grafFunkce2}) layer->pen.clear();
    parabolaText.visible = false;
}

const stage::Registration here = stage::simulation<Outflow>("gp_vytok");

}  // namespace
}  // namespace gp_vytok
