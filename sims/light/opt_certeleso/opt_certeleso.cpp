// The spectrum of a black body by Planck's law, with the laws of Rayleigh and Jeans and of Wien.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/lamps.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/sizes.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace opt_certeleso {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600};
constexpr kit::Sizes sizes{sceneSize};
constexpr double h = 6.626176e-34, k = 1.380662e-23, c = 299792458;  // J s, J/K, m/s

// What a body radiates at a wavelength, in W/m^3, by Planck's law:
// M = 2 pi h c^2 / (lambda^5 (e^(h c / lambda k T) - 1)).
double planck(double lambda, double T) {
    if (T == 0) return 0;
    return 2 * stage::pi * h * c * c /
           (std::pow(lambda, 5) * (std::exp(h * c / (lambda * k * T)) - 1));
}
// The same by the law of Rayleigh and Jeans: M = 2 pi c k T / lambda^4.
double rayleighJeans(double lambda, double T) {
    return 2 * stage::pi * c * k * T / std::pow(lambda, 4);
}

// The chart. Its curves have a point every 10 nm, which are 2 px.
constexpr stage::Point origin{20, 380};  // px
constexpr int pointCount = 319;
constexpr stage::Point peak6000{96.6, 354};  // px from there: the peak of Planck's curve at 6000 K
constexpr double unit = peak6000.y / 1.00043e14;  // px in 1 W/m^3, by the height of that peak
double wavelengthOf(int point) { return point * 1e-8; }  // m
constexpr stage::Colour planckColour = 0x009900, rayleighJeansColour = 0xFF00FF,
                        wienColour = 0xFF0000;

// The thermometer's column: the round end lies half on top of the rest.
constexpr double hottest = 10000;         // K
constexpr double thermometerFootY = 540;  // px
constexpr double thermometerX = 852;      // px: its numbers end before the app's strip
constexpr double capHeight = 8;           // px: of the round end
double columnHeight(double T) { return 430 * T / hottest + 10; }  // px: without that end
double temperatureY(double T) { return thermometerFootY - columnHeight(T) - capHeight / 2; }

constexpr double sunT = 5800;        // K: of its surface
constexpr double coolestSun = 2800;  // K: below that the Sun isn't shown
constexpr int sunPictures = 45;      // from there to the hottest

// The colour that a body glows with.
stage::Colour glowColour(double T) {
    struct Glow {
        double T;
        stage::Colour colour;
    };
    constexpr Glow glows[] = {{2800, 0xFFA040}, {3500, 0xFFBE6E}, {4500, 0xFFDCA8},
                              {5800, 0xFFF3DC}, {6600, 0xFFFFFF}, {8000, 0xDDE6FF},
                              {10000, 0xBCD0FF}};
    for (std::size_t i = 1; i < std::size(glows); ++i) {
        if (T <= glows[i].T)
            return stage::mix(glows[i - 1].colour, glows[i].colour,
                              (T - glows[i - 1].T) / (glows[i].T - glows[i - 1].T));
    }
    return glows[std::size(glows) - 1].colour;
}

class BlackBody : public stage::Module {
public:
    BlackBody();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addChart();
    void addThermometer();
    void addSources();
    void setUp();
    void zmena();  // another temperature
    // Draw the curves of the three laws.
    void ukazatPlancka();
    void ukazatRayleighJeans();
    void ukazatWienPosunovaci();
    void placeFormula();
    void posunTeplomeru();  // the thermometer, and what shines at its height

    Item& window = add("window");  // the curves run off its top
    // The light's colours, and the curves.
    Item &MCduha = window.add("MCduha"), &MCgraf = window.add("MCgraf"),
         &MCrayleighJeans = window.add("MCrayleighJeans"),
         &MCwienPosunovaci = window.add("MCwienPosunovaci");
    Item& wienRim = MCduha.add("wienRim");  // white, so that Wien's red curve is seen on red
    Item& axes = add("axes");
    // Wien's formula with the point that it gives, and the formula of Rayleigh and Jeans.
    Item &MCwpVzorec = add("MCwpVzorec"), &MCrjVzorec = add("MCrjVzorec");
    Item &point = MCwpVzorec.add("point"), &formula = MCwpVzorec.add("formula");
    // The name of Planck's law, and the other two's boxes.
    stage::Text& LPZ =
        add<stage::Text>("LPZ", "", stage::TextFormat{.size = sizes.label, .colour = planckColour});
    stage::CheckBox &CRJ = add<stage::CheckBox>("CRJ", "", 30),
                    &CWp = add<stage::CheckBox>("CWp", "", 30);
    // The thermometer, its column and the end of that.
    Item &MCteplomer = add("MCteplomer"), &MClih = MCteplomer.add("MClih"),
         &MCvrsek = MCteplomer.add("MCvrsek");
    // What shines: the Sun, a candle, an incandescent lamp and a fluorescent one.
    Film& MCslunce = add<Film>(
        "MCslunce", sunPictures,
        [](stage::Drawing& art, int frame) {
            const stage::Colour colour =
                glowColour(stage::onLine(frame - 0.5, {0, coolestSun}, {sunPictures, hottest}));
            const stage::Gradient glow{.kind = stage::Gradient::radial,
                                       .stops = {{0, 0xFFFFFF},
                                                 {0.35, colour},
                                                 {0.5, stage::mix(colour, 0xE08A00, 0.25)},
                                                 {0.51, colour, 0.5},
                                                 {1, colour, 0}},
                                       .box = {-58, -58, 116, 116}};
            art.fill(glow).circle(0, 0, 58).endFill();
        },
        false);
    Film& MCsvicka = add<Film>(
        "MCsvicka", 2, [](stage::Drawing& art, int frame) { kit::candle(art, 58, frame == 2); },
        false);
    Film& MCzarovka = add<Film>(
        "MCzarovka", 2,
        [](stage::Drawing& art, int frame) { kit::lamp(art, kit::Lamp::incandescent, frame == 2); },
        false);
    Film& MCzarivka = add<Film>(
        "MCzarivka", 2,
        [](stage::Drawing& art, int frame) { kit::lamp(art, kit::Lamp::fluorescent, frame == 2); },
        false);
    const struct {
        Film& film;
        double x;  // px
        double T;  // K: of its light
    } sources[3] = {{MCsvicka, 751, 1000}, {MCzarovka, 740, 2800}, {MCzarivka, 704, 5500}};
    kit::Pair temperature{*this,
                          "1",
                          {.minimum = 0, .maximum = hottest, .value = 6000, .step = 100},
                          {.x = 28, .y = 478, .width = 622, .symbol = "T", .unit = "[K]"},
                          [this] { zmena(); }};
    kit::LanguageRoute language{
        *this, {"plancks_law", "rayleigh_jeans_law", "wiens_displacement_law"}, "s0"};
};

BlackBody::BlackBody() : Module(sceneSize, 2) {
    kit::paper(*this);
    kit::card(art, {8, 4, 660, 430});
    kit::card(art, {8, 442, 660, 150});
    addChart();
    addThermometer();
    addSources();
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

void BlackBody::addChart() {
    window.clip = stage::Rect{20, 8, 640, 373};
    for (Item* layer : {&MCduha, &MCgraf, &MCrayleighJeans, &MCwienPosunovaci})
        layer->moveTo(origin);
    for (int i = 0; i < 360; ++i) {  // every nanometre from 400 to 760
        const double x = 80 + 0.2 * i;
        MCduha.art.line(1, kit::getColorFromWaveLength(400 + i)).moveTo(x, 0).lineTo(x, -380);
    }
    MCduha.art.noLine();

    stage::Drawing& d = axes.art;
    constexpr stage::Rect fades{21, 8, 640, 18};  // px: curves go on above
    d.fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, 0xFFFFFF, 0}}, .box = fades, .turn = 90});
    d.rect(fades.x, fades.y, fades.width, fades.height).endFill();
    kit::arrow(d, origin, {origin.x, 6}, palette::softInk, 1.5);
    kit::arrow(d, origin, {668, origin.y}, palette::softInk, 1.5);
    for (int nm = 100; nm <= 3100; nm += 100) {
        const bool hasNumber = nm % 500 == 0;
        const double x = origin.x + nm / 5.0, mark = hasNumber ? 6 : 3;
        d.line(1.5, palette::softInk).moveTo(x, origin.y).lineTo(x, origin.y + mark).noLine();
        if (!hasNumber) continue;
        d.addCentred(stage::outlines(std::to_string(nm),
                                     {.size = sizes.smallest, .colour = palette::softInk}),
                     {x, 396.5});
    }
    d.add(stage::formula("lambda [(nm)]", sizes.label, palette::ink), stage::at(588, 406));
    stage::Drawing& label = add("uprightAxis").art;  // below its name a steep curve fades too
    constexpr stage::Rect ground{26, 8, 30, 52};     // px
    label
        .fill(stage::Gradient{
            .stops = {{0.5, 0xFFFFFF, 0.9}, {1, 0xFFFFFF, 0}}, .box = ground, .turn = 90})
        .rect(ground.x, ground.y, ground.width, ground.height)
        .endFill();
    label.add(stage::formula("M_lambda", sizes.label, palette::ink), stage::at(30, 8));

    LPZ.moveTo(84, 408);
    formula.art.fill(0xFFFFFF, 0.85).roundRect(40, -16, 112, 46, 8).endFill();
    formula.art.add(stage::formula("lambda_{max} = {b}/{T}", 20, wienColour), stage::at(46, -8));
    point.art.line(2, wienColour).fill(0xFFFFFF).circle(0, 0, 5).endFill().noLine();
    MCrjVzorec.moveTo(470, 120);
    MCrjVzorec.art.add(
        stage::formula("M_lambda = {2 pi c k T}/{lambda^4}", 20, rayleighJeansColour));
}

void BlackBody::addThermometer() {
    constexpr double length = 440;
    MCteplomer.moveTo(thermometerX, thermometerFootY);
    stage::Drawing& t = MCteplomer.art;
    t.line(1.5, 0x8FA6B8)
        .fill(0xF7FBFE)
        .roundRect(-15, -length - 26, 30, length + 46, 15)
        .endFill()
        .noLine();
    kit::ball(t, 0, 18, 24, wienColour);
    for (int i = 0; i <= 10; ++i) {
        const double y = temperatureY(1000 * i) - thermometerFootY;
        t.line(1.25, palette::ink).moveTo(-15, y).lineTo(-7, y).noLine();
        if (i % 2 == 0)
            t.add(stage::outlines(std::to_string(i * 1000),
                                  {.size = sizes.smallest, .colour = palette::softInk}),
                  stage::at(17, y - 10));
    }
    t.add(stage::outlines("K", {.size = 18, .colour = palette::ink, .bold = true}),
          stage::at(-6, -length - 50));
    MClih.art.fill(wienColour).rect(-5, -100, 10, 100).endFill();
    MCvrsek.art.fill(wienColour).roundRect(-5, 0, 10, capHeight, 4).endFill();
}

// Each source stands beside the temperature that it shines with, before a dark wall: the candle on
// a shelf, the lamps on their cords.
void BlackBody::addSources() {
    constexpr stage::Rect wall{676, 8, 150, 584};
    constexpr double shelfY = 562;  // px
    art.fill(stage::Gradient{.stops = {{0, 0x2B3542}, {1, 0x10161D}}, .box = wall, .turn = 90})
        .roundRect(wall.x, wall.y, wall.width, wall.height, 14)
        .endFill();
    kit::plate(art, {wall.x + 30, shelfY, wall.width - 60, 8}, 3, palette::wood);
    const auto drawMark = [&](double y) {
        art.line(1.5, palette::softInk, 0.7)
            .moveTo(wall.right(), y)
            .lineTo(thermometerX - 15, y)
            .noLine();
    };
    for (const auto& s : sources) {
        const double y = temperatureY(s.T);
        s.film.moveTo(s.x, y);
        drawMark(y);
        if (&s.film == &MCsvicka) continue;
        s.film.setScale(0.62);
        art.line(2.5, 0x4C5865).moveTo(s.x, wall.y).lineTo(s.x, y - 66).noLine();
    }
    MCslunce.moveTo(780, temperatureY(sunT));
    MCslunce.setScale(0.75);
    drawMark(MCslunce.y);
}

void BlackBody::setUp() {
    LPZ.setText(language["plancks_law"]);
    const struct {
        stage::CheckBox& box;
        const char* key;
        stage::Colour colour;
        double x;
        Item& formula;
    } choices[] = {{CRJ, "rayleigh_jeans_law", rayleighJeansColour, 24, MCrjVzorec},
                   {CWp, "wiens_displacement_law", wienColour, 324, MCwpVzorec}};
    for (const auto& choice : choices) {
        choice.box.moveTo(choice.x, 540);
        choice.box.setFormat({.size = sizes.label, .colour = choice.colour});
        choice.box.setLabel(language[choice.key]);
        choice.formula.visible = false;
        choice.box.onChange = [this, &formula = choice.formula](bool on) {
            formula.visible = on;
            ukazatRayleighJeans();
            ukazatWienPosunovaci();
        };
    }
    temperature.stepper.setFormat({.size = 18, .colour = wienColour});
    zmena();
}

void BlackBody::zmena() {
    ukazatPlancka();
    ukazatRayleighJeans();
    posunTeplomeru();
}

// All above the curve is covered, so that the colours show under it.
void BlackBody::ukazatPlancka() {
    stage::Drawing& pen = MCgraf.pen;
    std::vector<stage::Point> curve{{}};
    int peak = 0;        // its point
    double highest = 0;  // px: of the curve
    for (int i = 1; i <= pointCount; ++i) {
        const double height = unit * planck(wavelengthOf(i), temperature.value());
        curve.push_back({2.0 * i, -height});
        if (height > highest) {
            highest = height;
            peak = i;
        }
    }
    constexpr double aboveChart = -1200;  // px
    pen.clear();
    pen.fill(0xFFFFFF).moveTo(0, aboveChart);
    for (const stage::Point p : curve) pen.lineTo(p);
    pen.lineTo(640, aboveChart).endFill().line(2, planckColour).polyline(curve).noLine();
    MCwpVzorec.moveTo(origin.x + 2 * peak, origin.y - highest);
    // The peak of a body below 910 K lies beyond the right end, and without heat there is none.
    point.visible = peak > 0 && peak < pointCount && MCwpVzorec.y >= window.clip->y;
    placeFormula();
}

// Wien's formula stands beside the peak, or above a low curve, on the side where the chart has
// room, and right of the curve of Rayleigh and Jeans if that is seen. Without a peak on the chart
// it stands where no curve comes.
void BlackBody::placeFormula() {
    constexpr double leftMargin = 40, bottomMargin = 30;  // px: of the formula's ground
    formula.y = std::max(26 - MCwpVzorec.y, -48.0);
    formula.x = MCwpVzorec.x > 500 ? -192 : point.visible ? 0 : 300 - MCwpVzorec.x;
    if (!CRJ.isOn() || formula.x != 0) return;
    // The curve of Rayleigh and Jeans falls with the fourth power of lambda: here it passes the
    // formula's lower edge.
    const double bottom = origin.y - MCwpVzorec.y - formula.y - bottomMargin;
    const double first = unit * rayleighJeans(wavelengthOf(1), temperature.value());
    const double curveX = origin.x + 2 * std::pow(first / bottom, 0.25);
    formula.x = std::max(0.0, curveX + 4 - MCwpVzorec.x - leftMargin);
}

void BlackBody::ukazatRayleighJeans() {
    constexpr double offScreen = -9999;  // px: the y that no screen shows
    stage::Drawing& pen = MCrayleighJeans.pen;
    pen.clear();
    placeFormula();
    const double T = temperature.value();
    if (!CRJ.isOn() || T == 0) return;  // without heat there is nothing to draw
    pen.line(2, rayleighJeansColour).moveTo(0, offScreen);
    for (int i = 1; i <= pointCount; ++i)
        pen.lineTo(2 * i, std::max(-unit * rayleighJeans(wavelengthOf(i), T), offScreen));
}

// Through the peaks of Planck's curves for all temperatures: they lie at b / T, T^5 high.
void BlackBody::ukazatWienPosunovaci() {
    stage::Drawing &pen = MCwienPosunovaci.pen, &rim = wienRim.pen;
    pen.clear();
    rim.clear();
    if (!CWp.isOn()) return;
    std::vector<stage::Point> curve;
    for (double x = 60; x <= 2 * pointCount; ++x)
        curve.push_back({x, -peak6000.y * std::pow(peak6000.x / x, 5)});
    pen.line(2, wienColour).polyline(curve).noLine();
    rim.line(6, 0xFFFFFF).polyline(curve).noLine();
}

void BlackBody::posunTeplomeru() {
    const double T = temperature.value();
    for (const auto& s : sources) s.film.goTo(std::abs(T - s.T) < 100 ? 2 : 1);
    MClih.setHeight(columnHeight(T));
    MCvrsek.y = -columnHeight(T) - capHeight / 2;
    MCslunce.visible = T >= coolestSun;
    if (MCslunce.visible)
        MCslunce.goTo(std::max(int((T - coolestSun) * sunPictures / (hottest - coolestSun)), 1));
}

}  // namespace

const stage::Registration here = stage::simulation<BlackBody>("opt_certeleso");

}  // namespace opt_certeleso
