// A heat engine between two temperatures: it takes the heat Q1 from what is hot, gives Q2 to what
// is cold, and the rest is its work, W = Q1 - Q2; its efficiency is eta = 1 - Q2 / Q1.
#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "sims/thermodynamics/mf_carnot/cycle.h"
#include "sims/thermodynamics/mf_carnot/engine.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mf_carnot {
namespace {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};

// Colours of the four processes: isothermal (IT) and adiabatic (AB), expansion (E) and
// compression (K).
constexpr Colour barvaITE = 0x00CCFF, barvaABE = 0x0000FF, barvaITK = 0xFF9999, barvaABK = 0xFF0000;
constexpr Colour barvaHorka = 0xFF0000, barvaStudena = 0xF0F0FF;  // of hot gas, of cold gas
constexpr Colour colourQ1 = 0xFF0000, colourQ2 = 0x0000FF, colourW = 0x00FF00;

constexpr Point origin{44, 324};                         // px: of the diagram
constexpr double highest = 300, minPlyn = 5;             // px above the axis: a corner's limits
constexpr double corner1Start = 25, corner3Start = 1.8;  // MPa
constexpr double pomer = 10;  // the speed slider's units in 1 dm^3 a frame
constexpr stage::Rect chartCard{8, 4, 358, 340}, resultCard{374, 12, 242, 122};

void write(stage::Text* field, double value, const std::string& unit = "") {
    kit::setReadout(*field, "= " + stage::text(value) + (unit.empty() ? "" : " " + unit));
}

// A process as the diagram shows it: its name, the mark of the state on its curve.
struct ProcessLook {
    const char *text, *key, *mark;
    Colour colour;
};
constexpr ProcessLook processes[] = {{"iteText", "isothermal_expansion", "Gite", barvaITE},
                                     {"abeText", "adiabatic_expansion", "Gabe", barvaABE},
                                     {"itkText", "isothermal_compression", "Gitk", barvaITK},
                                     {"abkText", "adiabatic_compression", "Gabk", barvaABK}};

class Carnot : public stage::Module {
public:
    Carnot();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void buildChart();
    void addNames();
    void buildEngine();
    void addReadouts();
    void addButtons();
    void setUpCorner(Item&, Point place);
    void setUp();

    void moveAll();  // the cycle between the corners as they stand
    void drawCycle();
    void showResults(const Heats&);
    void nastaveni();                  // the engine back to the start of the first process
    void kresleni();                   // one step along the cycle
    void showState();                  // temperature, volume and pressure of the gas
    void showCorner3();                // the gas as it is there
    void showGas(double V, double p);  // dm^3, MPa

    void startProcess(Process before);   // shows the one that follows it
    void ochlazovat(double V);           // its colour as it expands and cools
    void oteplovat(double V);            // the same as it is pressed and warms
    void nastavitTeplotu(double T);      // shows it
    void obarviPlyn1(Colour);            // colours the gas in the cylinder
    void driveEngine(double direction);  // 1 while the gas expands, -1 while it is pressed
    void showArrow(Process);

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    Point inDiagram(const Item& corner) const { return corner.place() - origin; }

    Cycle cycle;
    Gas gas;
    double T1 = 1000, T2 = 300;                                  // K
    double prirustekObjem = 0.1;                                 // dm^3 a frame
    bool kreslit = false;                                        // it runs
    bool PAUZA = false;                                          // green goes on, not anew
    bool kreslitCarnot = false;                                  // the corners allow a cycle
    bool kreslitQ1 = false, kreslitQ2 = false, kreslitW = true;  // the areas that are shaded

    kit::LanguageRoute language{
        *this, {processes[0].key, processes[1].key, processes[2].key, processes[3].key}, "s0"};
    Item &osaX = add("osaX"), &osaY = add("osaY");
    // The areas of the heats and of the work.
    Item &MkrivkaQ1 = add("MkrivkaQ1"), &MkrivkaQ2 = add("MkrivkaQ2"), &MkrivkaW = add("MkrivkaW");
    // The handles of the first and of the third corner.
    Item &MCukazovatko1 = add("MCukazovatko1"), &MCukazovatko2 = add("MCukazovatko2");
    Item* marks[4] = {};             // of the state, one for each process
    stage::Text* names[4] = {};      // of the processes
    Item& MCsipka = add("MCsipka");  // before the name of the process in progress

    // The engine: MCplyn1 is its gas, MCplyn2 the heat that passes, MCpist the piston, MCteplo1
    // what heats, MCteplo2 what cools, MCkolo the flywheel, MCoj its rod.
    Item &stand = add("stand"), &MCplyn1 = add("MCplyn1"), &MCplyn2 = add("MCplyn2"),
         &MCpist = add("MCpist"), &cylinder = add("cylinder"), &MCteplo1 = add("MCteplo1"),
         &MCteplo2 = add("MCteplo2"), &MCkolo = add("MCkolo"), &MCoj = add("MCoj");
    kit::Thermometer thermometer{
        *this,
        "teplomer",
        closedEnd + 12,
        152,
        {.from = 300, .to = 1000, .firstY = 70, .degree = 0.1, .markStep = 100, .bulbY = 96},
        ""};

    stage::Text *VText, *pText, *TText, *q1Text, *q2Text, *wText, *etaText, *T1Text, *T2Text;
    stage::Slider* MCscroll1;  // the speed
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The picture

// A handle beside its corner, which it points at: up and down is the way it goes.
void drawHandle(Drawing& art, Point middle) {
    art.line(kit::strong, palette::accent).moveTo(0, 0).lineTo(middle).noLine();
    kit::handle(art, kit::Ways::upright,
                {.middle = middle, .size = sizes.thumb, .finger = sizes.runButton});
    art.line(kit::edge, palette::accent).fill(palette::card).circle(0, 0, 3.5);
    art.endFill().noLine();
}

void Carnot::buildChart() {
    kit::card(art, chartCard, sizes.corner);
    osaX.moveTo(origin);
    osaY.moveTo(origin);
    const stage::TextFormat numberFormat{.size = sizes.smallest, .colour = palette::softInk};
    const auto addNumber = [&](Item& axis, int value, Point middle) {
        const std::string text = stage::text(value);
        const auto [w, h] = stage::measure(text, numberFormat);
        axis.art.add(stage::outlines(text, numberFormat),
                     stage::at(middle.x - w / 2, middle.y - h / 2));
    };
    osaX.art.line(kit::thin, palette::rule);
    for (int V = 1; V <= 10; ++V) osaX.art.moveTo(prevodX(V), 0).lineTo(prevodX(V), prevodY(30));
    for (int p = 5; p <= 30; p += 5) osaX.art.moveTo(0, prevodY(p)).lineTo(prevodX(10), prevodY(p));
    osaX.art.noLine();
    for (int V = 1; V <= 10; ++V) addNumber(osaX, V, {prevodX(V), 9});
    for (int p = 5; p <= 30; p += 5) addNumber(osaY, p, {-12, prevodY(p)});
    kit::axis(osaX.art, {0, 0}, {314, 0}, "", 12);
    kit::axis(osaY.art, {0, 0}, {0, -315}, "", 12);
    const double letterSize = sizes.label;
    osaX.art.add(stage::formula("V", 12, palette::ink), stage::at(306, -16));
    osaX.art.add(stage::formula("[dm^3]", sizes.smallest, palette::softInk),
                 stage::at(-6 - stage::formulaWidth("[dm^3]", sizes.smallest), 2.5));
    osaY.art.add(stage::formula("p", letterSize, palette::ink), stage::at(7, -319));
    osaY.art.add(stage::outlines("MPa", numberFormat), stage::at(-32, -318));
    osaX.art.fill(palette::card).rect(91, -306, 212, 105.5).endFill();  // the processes' names
    for (Item* layer : {&MkrivkaQ1, &MkrivkaQ2, &MkrivkaW}) layer->moveTo(origin);

    drawHandle(MCukazovatko1.art, {24, 0});
    drawHandle(MCukazovatko2.art, {0, -24});
    for (int i = 0; i < 4; ++i) {
        marks[i] = &add(processes[i].mark);
        kit::ball(marks[i]->art, 0, 0, 6, processes[i].colour);
    }
}

void Carnot::addNames() {
    for (int i = 0; i < 4; ++i) {
        names[i] = &add<stage::Text>(
            processes[i].text, "", stage::TextFormat{.colour = processes[i].colour, .bold = true});
    }
    kit::arrow(MCsipka.art, {-18, 0}, {0, 0}, palette::ink, 2.5);
    raise(MCsipka);
}

void Carnot::buildEngine() {
    drawStand(stand.art);
    MCplyn1.moveTo(closedEnd, flywheel.y);
    drawGas(MCplyn1.art);
    MCplyn2.moveTo(closedEnd, flywheel.y);
    drawHeatFlow(MCplyn2.art);
    MCpist.moveTo(startX, flywheel.y);
    drawPiston(MCpist.art);
    drawCylinder(cylinder.art);
    MCkolo.moveTo(flywheel);
    drawFlywheel(MCkolo.art);
    MCoj.moveTo(startX, flywheel.y);
    drawRod(MCoj.art);
    MCteplo1.moveTo(closedEnd - 6, flywheel.y);
    drawHeating(MCteplo1.art);
    MCteplo2.moveTo(closedEnd - 6, flywheel.y);
    drawCooling(MCteplo2.art);

    const stage::TextFormat numberFormat{.size = sizes.smallest, .colour = palette::ink};
    const struct {
        const char *name, *text;
        double y;
    } numbers[] = {{"MC300K", "300 K", 70}, {"MC1000K", "1000 K", 0}};
    for (const auto& [name, text, y] : numbers) {
        Item& mark = thermometer.item.add(name);
        mark.y = y;
        const auto [w, h] = stage::measure(text, numberFormat);
        mark.art.add(stage::outlines(text, numberFormat), stage::at(-15 - w, -h / 2));
    }
}

void Carnot::addReadouts() {
    const auto addField = [this](const char* name, const char* quantity, const char* unit,
                                 Point place, Colour colour, double symbolWidth) {
        kit::Equation line(*this, place.x, place.y,
                           {.size = 16, .colour = colour, .symbolWidth = symbolWidth});
        stage::Text& text = line.write(quantity).field(name, false);
        if (*unit) line.write(unit);
        return &text;
    };
    VText = addField("VText", "V", "[dm^3]", {470, 146}, palette::ink, 16);
    pText = addField("pText", "p", "", {470, 172}, palette::ink, 16);
    TText = addField("TText", "T", "", {470, 198}, palette::temperature, 16);

    kit::card(art, resultCard, sizes.corner);
    const double left = resultCard.x + 50, right = resultCard.x + 146;
    q1Text = addField("q1Text", "", "", {left, 24}, palette::ink, 0);
    q2Text = addField("q2Text", "", "", {left, 63}, palette::ink, 0);
    wText = addField("wText", "", "", {left, 102}, palette::ink, 0);
    T1Text = addField("T1Text", "T_1", "", {right, 24}, palette::ink, 20);
    T2Text = addField("T2Text", "T_2", "", {right, 63}, palette::ink, 20);
    etaText = addField("etaText", "eta", "", {right, 102}, palette::ink, 20);
}

void Carnot::addButtons() {
    const struct {
        const char *name, *quantity;
        Colour colour;
        bool* isOn;
        void (*choose)(Carnot&);
    } areas[] = {
        {"Bq1", "Q_1", colourQ1, &kreslitQ1,
         [](Carnot& c) { c.kreslitQ1 = true, c.kreslitQ2 = c.kreslitW = false; }},
        {"Bq2", "Q_2", colourQ2, &kreslitQ2,
         [](Carnot& c) { c.kreslitQ2 = true, c.kreslitQ1 = false; }},
        {"Bw", "W", colourW, &kreslitW, [](Carnot& c) { c.kreslitW = true, c.kreslitQ1 = false; }}};
    double y = resultCard.y + 5;
    for (const auto& area : areas) {
        auto& button = add<stage::Button>(area.name, "", 42, sizes.button);
        button.moveTo(resultCard.x + 6, y);
        y += sizes.button + 5;
        // The button has the colour of the area that it shades, full while the area is shown.
        button.setLook([area](Drawing& d, stage::ButtonState) {
            const Colour dark = stage::mix(area.colour, palette::ink, 0.35);
            d.line(kit::strong, dark).fill(*area.isOn ? dark : palette::card);
            d.roundRect(1, 1, 40, sizes.button - 2, 8).endFill().noLine();
            const double width = stage::formulaWidth(area.quantity, 18);
            d.add(stage::formula(area.quantity, 18, *area.isOn ? palette::card : dark),
                  stage::at(21 - width / 2, 6));
        });
        button.onTap = [this, choose = area.choose](auto&) {
            choose(*this);
            for (const char* name : {"Bq1", "Bq2", "Bw"}) get<stage::Button>(name).redraw();
            moveAll();
        };
    }

    const kit::RunButtons buttons(*this, kit::lowerLeft(*this));
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    const stage::Rect card{374, 350, 254, 40};
    kit::card(art, card, sizes.corner);
    const double y0 = card.y + card.height / 2;
    art.line(2.5, palette::softInk);  // slower, faster
    for (const double x : {card.x + 12, card.right() - 26, card.right() - 19, card.right() - 12})
        art.polyline({{x - 3, y0 - 6}, {x + 3, y0}, {x - 3, y0 + 6}});
    art.noLine();
    MCscroll1 = &add<stage::Slider>("MCscroll1", card.width - 90);
    MCscroll1->moveTo(card.x + 38, y0 - 3);
    MCscroll1->setRange(1, 10, 1);
    MCscroll1->onChange = [this](double v) { prirustekObjem = v / pomer; };
}

// --- The corners

void Carnot::setUpCorner(Item& corner, Point place) {
    corner.moveTo(origin + place);
    corner.handCursor = true;
    corner.onPress = [this, &corner](auto&) {
        corner.startDrag(stage::Rect{corner.x, osaY.y - highest, 0, highest - minPlyn});
        kreslit = false;
    };
    corner.onRelease = [this, &corner](const stage::Touch& finger) {
        corner.stopDrag();
        // It had slid off. Without a cycle one goes on reading where the corner stands.
        if (kreslitCarnot && !kreslit && !corner.drawnAt(finger.at)) showState();
        corner.scaleY = corner.y < 40 ? -1 : 1;  // a handle above its corner would be cut off there
    };
}

void Carnot::showGas(double V, double p) {
    write(VText, stage::rounded(V, 1));
    write(pText, stage::rounded(stage::withoutDust(p), 1), "MPa");
}

void Carnot::showCorner3() {
    const double V3 = cycle.objemy[2];
    showGas(V3, cycle.pressure(isothermalCompression, V3));
    if (kreslitCarnot)
        nastavitTeplotu(T2);
    else
        TText->setText("");  // it follows from the heats
}

Carnot::Carnot() : Module(sceneSize, 2) {
    kit::room(*this, benchY);
    kit::shadow(*this, {520, benchY}, 210);
    buildChart();
    addNames();
    buildEngine();
    addReadouts();
    addButtons();
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Carnot::setUp() {
    std::vector<std::string> texts;
    for (const ProcessLook& process : processes) texts.push_back(language[process.key]);
    for (int i = 0; i < 4; ++i) {
        stage::TextFormat format = stage::fitting(texts, {.size = 12, .bold = true}, 176);
        format.colour = processes[i].colour;
        names[i]->setFormat(format);
        names[i]->setText(texts[i]);
        names[i]->moveTo(182, 26 + 20 * i);
    }
    setUpCorner(MCukazovatko1, {prevodX(1), prevodY(corner1Start)});
    setUpCorner(MCukazovatko2, {prevodX(10), prevodY(corner3Start)});
    // A pointer that only comes by leaves a run alone. Over the third corner of a halted one it
    // shows the gas as it is there.
    MCukazovatko1.onMove = [this](auto&) {
        if (MCukazovatko1.isDragged()) moveAll();
    };
    MCukazovatko2.onMove = [this](auto&) {
        if (kreslit) return;
        if (MCukazovatko2.isDragged()) moveAll();
        showCorner3();
    };
    MCukazovatko2.onLeave = [this](auto&) {
        if (kreslitCarnot && !kreslit) showState();
    };
    kreslit = true;
    moveAll();
    PAUZA = true;  // the first green goes on, too
    akceKresleni.start();
}

// --- The cycle

void Carnot::moveAll() {
    MCsipka.visible = false;
    for (Item* layer : {&MkrivkaW, &MkrivkaQ1, &MkrivkaQ2}) layer->pen.clear();
    for (stage::Text* text : {q1Text, q2Text, wText, etaText, T1Text, T2Text}) text->setText("");

    const Point corner1 = inDiagram(MCukazovatko1), corner3 = inDiagram(MCukazovatko2);
    cycle.vypocetKonstant(corner1, corner3);
    kreslitCarnot = cycle.isPossible();
    T1 = 300 + 700 * -corner1.y / highest;
    if (kreslitCarnot) {
        drawCycle();
        const Heats heats = cycle.heats();
        T2 = T1 * heats.Q2 / heats.Q1;
        showResults(heats);
    }
    for (const char* button : {"tlacitkoG", "tlacitkoY", "tlacitkoR"})
        get<stage::Button>(button).setEnabled(kreslitCarnot);
    nastaveni();
}

void Carnot::drawCycle() {
    Drawing& W = MkrivkaW.pen;
    if (kreslitW) W.fill(colourW, 0.1);
    W.moveTo(inDiagram(MCukazovatko1));
    for (const Process process : processOrder) {
        W.line(sizes.curve, processes[process - 1].colour);
        for (const Point p : cycle.curve(process)) W.lineTo(p);
    }
    W.endFill().noLine();

    // A heat is the area between its isotherm and the V axis.
    const auto fillBelow = [this](Drawing& area, Process isotherm, Colour colour) {
        const std::vector<Point> points = cycle.curve(isotherm);
        area.fill(colour, 0.1).moveTo(points.front().x, 0);
        for (const Point p : points) area.lineTo(p);
        area.lineTo(points.back().x, 0).endFill();
    };
    if (kreslitQ1) fillBelow(MkrivkaQ1.pen, isothermalExpansion, colourQ1);
    if (kreslitQ2) fillBelow(MkrivkaQ2.pen, isothermalCompression, colourQ2);
}

void Carnot::showResults(const Heats& heats) {
    const double heat1 = stage::rounded(heats.Q1, 1), heat2 = stage::rounded(heats.Q2, 1);
    write(q1Text, heat1, "kJ");
    write(q2Text, heat2, "kJ");
    write(wText, stage::rounded(heat1 - heat2, 1), "kJ");
    write(etaText, stage::rounded(100 * (1 - heats.Q2 / heats.Q1), 1), "%");
    write(T1Text, stage::rounded(T1), "K");
    write(T2Text, stage::rounded(T2), "K");
}

void Carnot::nastaveni() {
    PAUZA = false;
    gas = {.objem = cycle.objemy[0]};
    showGas(gas.objem, cycle.pressure(gas.dej, gas.objem));
    MCteplo1.visible = MCteplo2.visible = MCplyn2.visible = false;
    for (Item* mark : marks) mark->visible = false;
    nastavitTeplotu(T1);
    obarviPlyn1(barvaHorka);
    MCoj.x = MCpist.x = startX;
    MCkolo.rotation = MCoj.rotation = 0;
}

// --- One step

void Carnot::kresleni() {
    const Process before = gas.dej;
    const double direction = expands(before) ? 1 : -1;
    gas.krok(cycle, prirustekObjem);
    const auto [dej, objem] = gas;
    if (dej != before) startProcess(before);
    showArrow(dej);
    Item& mark = *marks[dej - 1];
    mark.moveTo(origin + Point{prevodX(objem), prevodY(cycle.pressure(dej, objem))});
    if (dej == isothermalExpansion) mark.visible = MCteplo1.visible = MCplyn2.visible = true;
    showState();
    driveEngine(direction);
}

void Carnot::showState() {
    const auto [dej, objem] = gas;
    const double p = cycle.pressure(dej, objem);
    showGas(objem, p);
    nastavitTeplotu(T1 * p * objem / cycle.k01);  // p V / T stays the same
    if (dej == adiabaticExpansion) ochlazovat(objem);
    if (dej == adiabaticCompression) oteplovat(objem);
}

void Carnot::startProcess(Process before) {
    marks[before - 1]->visible = false;
    marks[gas.dej - 1]->visible = true;
    MCteplo1.visible = gas.dej == isothermalExpansion;
    MCteplo2.visible = gas.dej == isothermalCompression;
    MCplyn2.visible = MCteplo1.visible || MCteplo2.visible;
    if (MCteplo1.visible) obarviPlyn1(barvaHorka);
    if (MCteplo2.visible) obarviPlyn1(barvaStudena);
}

void Carnot::showArrow(Process process) {
    const stage::Text& name = *names[process - 1];
    MCsipka.visible = true;
    MCsipka.moveTo(name.x - 4, name.y + name.height() / 2);
}

// Along the adiabats the gas's colour changes evenly with the volume, a percent of saturation at a
// time: from red to white, and as it cools on to a pale blue.
void Carnot::ochlazovat(double V) {
    constexpr double red = 100, blue = 6, all = red + blue;  // percent
    const double V2 = cycle.objemy[1], V3 = cycle.objemy[2];
    const double left = stage::rounded((V3 - V) * all / (V3 - V2));
    obarviPlyn1(left > blue ? kit::HSB2RGB(0, left - blue, 100)
                            : kit::HSB2RGB(240, blue - left, 100));
}

void Carnot::oteplovat(double V) {
    const double V4 = cycle.objemy[3], V1 = cycle.objemy[0];
    const double red = stage::rounded((V4 - V) * 100 / (V4 - V1));
    obarviPlyn1(kit::HSB2RGB(0, red, 100));
}

void Carnot::nastavitTeplotu(double T) {
    write(TText, stage::rounded(T), "K");
    thermometer.showDegrees(T);
}

void Carnot::obarviPlyn1(Colour colour) { MCplyn1.colour = stage::ColourChange::tint(colour); }

// The crank goes half a turn while the gas expands, and on in the same sense while it is pressed.
void Carnot::driveEngine(double direction) {
    const auto [V1, V2, V3, V4] = cycle.objemy;
    const double angle = (gas.objem - V1) * stage::pi / (V3 - V1);
    const Crank position = crankAt(angle);
    MCoj.x = MCpist.x = MCkolo.x - position.distance;
    MCkolo.rotation = direction * (360 - stage::degrees(angle));
    MCoj.rotation = direction * position.tilt;
}

// --- The buttons. Without a cycle they do nothing.

void Carnot::tlacitkoKlikG() {
    if (!kreslitCarnot) return;
    if (!PAUZA) nastaveni();
    kreslit = true;
}

void Carnot::tlacitkoKlikY() {
    if (!kreslitCarnot) return;
    kreslit = false;
    PAUZA = true;
    kresleni();
}

void Carnot::tlacitkoKlikR() {
    if (!kreslitCarnot) return;
    nastaveni();
    MCsipka.visible = false;
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Carnot>("mf_carnot");

}  // namespace mf_carnot
