// The motion lab: a car drives evenly, speeds up or brakes, run after run, and each run leaves its
// traces on the graphs of distance, speed and acceleration.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_pohyb/graph.h"
#include "sims/mechanics/mech_pohyb/instruments.h"
#include "sims/mechanics/mech_pohyb/motion.h"
#include "sims/mechanics/mech_pohyb/road.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_pohyb {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr double lengthX = 360, delkaY = 170;          // px: the axes of the big graphs
constexpr double maxSpeed = 35, maxAcceleration = 10;  // m/s, m/s^2 at the top of their axes

struct Screen {
    const char *state, *title;
    Motion motion;
    double timeRange, distanceRange;  // s, m: how far the axes go
    ValueAxis distanceAxis;
    std::array<double, accelerationCount> accelerations = {};  // m/s^2: to choose from
};
const Screen screens[] = {{.state = "uniform",
                           .title = "linear_motion",
                           .motion = Motion::uniform,
                           .timeRange = 20,
                           .distanceRange = 100,
                           .distanceAxis = {10, 10, {{10, 2, 0.1}, {2, 3, 0.3}}}},
                          {.state = "accelerated",
                           .title = "motion_acceleration",
                           .motion = Motion::accelerated,
                           .timeRange = 10,
                           .distanceRange = 50,
                           .distanceAxis = {10, 5, {{5, 2, 0.2}, {1}}},
                           .accelerations = {0.1, 0.2, 0.5, 1, 1.5, 3, 5, 7, 9, 10}},
                          {.state = "decelerated",
                           .title = "motion_negative_acceleration",
                           .motion = Motion::decelerated,
                           .timeRange = 20,
                           .distanceRange = 100,
                           .distanceAxis = {10, 10, {{5, 2, 0.2}, {1}}},
                           .accelerations = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}}};
const ValueAxis speedAxis{7, 5, {{5, 3, 0.3}, {1}}},
    accelerationAxis{10, 1, {{10, 2, 0.1}, {2, 3, 0.3}}},
    tinyAccelerationAxis{10, 1, {{2, 3, 0.3}, {1}}};

// One of from, from + 5, ... to.
double randomInFives(double from, double to) {
    return from + 5 * std::floor(((to - from) / 5 + 1) * stage::random());
}

constexpr double digitHeight = 16;  // px: of the displays below the dial

class MotionLab : public stage::Module {
public:
    MotionLab();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addInstruments();
    void addGraphs();    // on tabs
    void addControls();  // on the lower edge
    void setUp();
    void enterScreen(int screen);
    void showTitle();                  // in the same letters on every screen
    void nastaveni(double rychlost0);  // sets up a first run, at so many m/s
    void setUpGraphs();
    void kresleni();                       // one step
    void nextRun(bool byItself);           // `byItself`: with a value that the simulation chooses
    double dalsiRychlost();                // m/s: that value,
    double dalsiZrychleni();               // or this one in m/s^2
    void startRun(bool byItself = false);  // gives the run its colour and its traces
    void paintCar(bool atOnce);            // in the run's colour
    void vynulovat();                      // the instruments back to 0
    void zastavit();                       // halts the car and clears the graphs
    void showTime();
    void showSpeed(double v);
    void showAcceleration();

    void tlacitkoKlikG();                // green: go
    void tlacitkoKlikY();                // yellow: one step
    void tlacitkoKlikR();                // red: halt, all back to 0
    void tlacitkoKlikNext();             // to the next screen
    void tlacitkoKlik_Zalozka(int tab);  // shows this one
    void sliderRelease();
    void changeAcceleration(double to);
    double initialSpeed() const {
        return screen().motion == Motion::decelerated ? rounded(MCscroll1.value(), 1) : 0;
    }
    const Screen& screen() const { return screens[screenIndex]; }

    int screenIndex = 0;
    Run run;
    double cas = 0;                // s of this run
    stage::Colour barva = 0;       // of this run
    stage::Colour carColour = 0;   // the same, or still that of a run before
    int framesInColour = 0;        // since the car was painted
    bool kreslit = true;           // the car drives
    bool kreslilose = true;        // the car drove before the thumb was held
    bool znovu = false;            // the next start sets the screen up first
    double scrollHodnotaPred = 0;  // m/s: the slider's value when its thumb was taken
    UsedValues poleRychlosti{speedCount}, poleZrychleni{accelerationCount};
    int pocetRychlosti = 0, pocetZrychleni = 0;  // speeds, accelerations since the last reset

    Road& road = add<Road>("silnice");
    Speedometer& MCtachometr = add<Speedometer>("MCtachometr");
    Digits& MChodiny = add<Digits>("MChodiny", "00:00:00.0", digitHeight);
    Item& MCrychlost = add("MCrychlost");  // the speed in two units
    Digits &vMs = MCrychlost.add<Digits>("vMs", "00.0", digitHeight, "[m.s^-1]"),
           &vKmH = MCrychlost.add<Digits>("vKmH", "000.0", digitHeight, "[km/h]");
    Digits& MCzrychleni = add<Digits>("MCzrychleni", "00.0", digitHeight, "[m.s^-2]");
    Item& MCramecekA = add("MCramecekA");                    // around the acceleration
    stage::Text& nazevText = add<stage::Text>("nazevText");  // the screen's title

    // Distance, speed, acceleration, and all three; the last tab has graphs of its own.
    std::array<Item*, 4> tabs;
    std::array<Graph*, 3> graphs, smallGraphs;
    std::array<stage::Button*, 4> tabButtons;

    kit::RunButtons buttons{*this, {10, 354}, 38};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 176);
    Item& speedCaption = add("speedCaption");  // the slider's
    std::array<stage::Button*, 4> accelerationButtons;
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 582, 354, 50);
    kit::LanguageRoute language{
        *this, {"linear_motion", "motion_acceleration", "motion_negative_acceleration"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

MotionLab::MotionLab() : Module(sceneSize, 5) {
    kit::paper(*this);
    road.y = 262;
    nazevText.moveTo(214, 9);
    addInstruments();
    addGraphs();
    addControls();

    label(2, "s0");
    rule(2, [this] { setUp(); });
    for (int i = 0; i < 3; ++i) {
        label(3 + i, screens[i].state);
        rule(3 + i, [this, i] { enterScreen(i); });
    }
}

void MotionLab::addInstruments() {
    // The dial and two rows of displays are set in one panel.
    constexpr double leftEdge = 7, rightEdge = 199, firstRowY = 194, secondRowY = 218;  // px
    kit::plate(art, {2, 124, 202, 120}, 10, 0x47535F);
    MCtachometr.moveTo(103, 97);
    MCtachometr.setScale(0.97);
    MChodiny.y = firstRowY;
    MCzrychleni.moveTo(rightEdge - MCzrychleni.width(), firstRowY);
    MCrychlost.moveTo(leftEdge, secondRowY);
    vKmH.x = rightEdge - leftEdge - vKmH.width();
    vMs.giveDigits(0);
    vKmH.giveDigits(3);
    MCramecekA.art.line(1.5, palette::acceleration)
        .roundRect(MCzrychleni.x, MCzrychleni.y, MCzrychleni.width(), MCzrychleni.height(), 3)
        .noLine();
}

void MotionLab::addGraphs() {
    const char* names[] = {"MCzalozkaS", "MCzalozkaV", "MCzalozkaA", "MCzalozkaAll"};
    const char* buttonNames[] = {"tlacitkoS", "tlacitkoV", "tlacitkoA", "tlacitkoAll"};
    const char* captions[] = {"s", "v", "a", "s, v, a"};
    for (int i = 0; i < 4; ++i) {
        if (i < 3)
            tabs[i] = graphs[i] = &add<Graph>(names[i], Extent{lengthX, delkaY});
        else
            tabs[i] = &add(names[i]);
        stage::Button& button =
            *(tabButtons[i] = &add<stage::Button>(buttonNames[i], "", i < 3 ? 36.0 : 62.0, 24.0));
        button.moveTo(425 + 40 * i, 6);
        button.setLook([caption = captions[i]](stage::Drawing& art, stage::ButtonState state) {
            const bool isChosen = state == stage::ButtonState::disabled;
            const double width = std::string(caption).size() > 1 ? 62 : 36;
            art.line(0.75, isChosen ? palette::accent : palette::rule)
                .fill(isChosen ? palette::accent : palette::card)
                .roundRect(0.5, 0.5, width - 1, 23, 6)
                .endFill()
                .noLine();
            art.add(stage::formula(caption, 15, isChosen ? palette::card : palette::ink),
                    stage::at((width - stage::formulaWidth(caption, 15)) / 2, 2));
        });
        button.onTap = [this, i](auto&) { tlacitkoKlik_Zalozka(i); };
    }
    for (Graph* graph : graphs) graph->moveTo(240, 225);
    const char* smallNames[] = {"MCzalS", "MCzalV", "MCzalA"};
    const Extent extents[] = {{150, delkaY}, {150, 62, true}, {150, 62, true}};
    const stage::Point places[] = {{238, 225}, {442, 117}, {442, 225}};
    for (int i = 0; i < 3; ++i) {
        smallGraphs[i] = &tabs[3]->add<Graph>(smallNames[i], extents[i]);
        smallGraphs[i]->moveTo(places[i]);
    }
}

void MotionLab::addControls() {
    MCscroll1.moveTo(180, 370);
    speedCaption.art.add(stage::formula("v", 16, palette::ink), stage::at(154, 363));
    const char* stepNames[] = {"bAmene2", "bAmene1", "bAvice1", "bAvice2"};
    const char* steps[] = {"−1", "−0.1", "+0.1", "+1"};
    for (int i = 0; i < 4; ++i) {
        accelerationButtons[i] = &add<stage::Button>(stepNames[i], steps[i], 44, 34);
        accelerationButtons[i]->moveTo(382 + 47 * i, 356);
        accelerationButtons[i]->setFormat(
            {.size = 14, .colour = palette::acceleration, .bold = true});
    }
}

void MotionLab::setUp() {
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    const auto a = [this] { return run.zrychleni; };
    accelerationButtons[0]->onTap = [=, this](auto&) {
        changeAcceleration(a() > 1 ? a() - 1 : 0.1);
    };
    accelerationButtons[1]->onTap = [=, this](auto&) {
        changeAcceleration(a() > 0.1 ? a() - 0.1 : a());
    };
    accelerationButtons[2]->onTap = [=, this](auto&) {
        changeAcceleration(a() < 10 ? a() + 0.1 : a());
    };
    accelerationButtons[3]->onTap = [=, this](auto&) {
        changeAcceleration(a() <= 9 ? a() + 1 : 10);
    };

    MCscroll1.setRange(0.1, topSpeed, randomInFives(5, 30));
    MCscroll1.onThumbPress = [this] {
        scrollHodnotaPred = MCscroll1.value();
        kreslilose = std::exchange(kreslit, false);
    };
    MCscroll1.onChange = [this](double v) {
        MCscroll1.setValue(rounded(v, 1));
        if (screen().motion == Motion::uniform) nextRun(false);
    };
    MCscroll1.onThumbRelease = [this] { sliderRelease(); };
    tlacitkoKlik_Zalozka(0);
    akceKresleni.start();
    goTo("uniform");
}

// --- Screens

void MotionLab::enterScreen(int i) {
    screenIndex = i;
    const Motion motion = screen().motion;
    const bool hasAcceleration = motion != Motion::uniform;
    MCramecekA.visible = MCzrychleni.visible = hasAcceleration;
    MChodiny.x = hasAcceleration ? MCrychlost.x : MCtachometr.x - MChodiny.width() / 2;
    for (stage::Button* button : accelerationButtons) button->visible = hasAcceleration;
    MCscroll1.visible = speedCaption.visible = motion != Motion::accelerated;
    showTitle();
    double rychlost0 = 0;  // m/s; up to 35, which is more than the slider takes
    if (motion == Motion::decelerated) MCscroll1.setValue(rychlost0 = randomInFives(20, 35));
    nastaveni(rychlost0);
    kreslit = true;
}

void MotionLab::showTitle() {
    constexpr double width = 200;  // px: up to the tabs
    std::vector<std::string> titles;
    for (const Screen& s : screens) titles.push_back(language[s.title]);
    const stage::TextFormat format =
        stage::fitting(titles, {.size = 14, .colour = palette::ink, .bold = true}, width);
    stage::cutText(nazevText, language[screen().title], format, width);
}

void MotionLab::nastaveni(double rychlost0) {
    const Screen& shown = screen();
    if (shown.motion == Motion::uniform) MCscroll1.setValue(rychlost0 = randomInFives(5, 30));
    const int zrychleni0 = int(std::floor(7 * stage::random() + 3));  // which of the accelerations
    run = {shown.motion, rychlost0,
           shown.motion == Motion::uniform ? 0 : shown.accelerations[zrychleni0]};
    cas = 0;
    pocetRychlosti = pocetZrychleni = 0;
    znovu = false;
    if (shown.motion != Motion::accelerated) showSpeed(rychlost0);
    road.nastavitStromy();
    showAcceleration();
    setUpGraphs();
    if (shown.motion == Motion::uniform) {
        poleRychlosti.clear();
        poleRychlosti.mark(int(rychlost0) - 1);
    } else {
        poleZrychleni.clear();
        poleZrychleni.mark(zrychleni0);
    }
    startRun();
}

void MotionLab::setUpGraphs() {
    const ValueAxis* axes[] = {&screen().distanceAxis, &speedAxis, &accelerationAxis};
    // Braking, the car's acceleration points backwards: shown is how large it is.
    const bool brakes = screen().motion == Motion::decelerated;
    const char* quantity[] = {"s [(m)]", "v [(m.s^-1)]",
                              brakes ? "[|]a[|] [(m.s^-2)]" : "a [(m.s^-2)]"};
    for (int i = 0; i < 3; ++i) {
        graphs[i]->setAxes(screen().timeRange, quantity[i], *axes[i]);
        smallGraphs[i]->setAxes(screen().timeRange, quantity[i],
                                i == 2 ? tinyAccelerationAxis : *axes[i]);
    }
}

void MotionLab::startRun(bool byItself) {
    const bool isUniform = run.motion == Motion::uniform;
    const double setting = isUniform ? run.rychlost0 : run.zrychleni;
    barva = isUniform ? speedColour(setting) : accelerationColour(setting);
    paintCar(!byItself);
    const double starts[] = {0, run.rychlost0 / maxSpeed, run.zrychleni / maxAcceleration};
    for (int i = 0; i < 3; ++i) {
        for (Graph* graph : {graphs[i], smallGraphs[i]})
            graph->startTrace(setting, barva, isUniform && i == 2 ? 2 : 1, starts[i]);
    }
}

// Slow cars brake in a frame or two, and one in ever new colours would flash.
void MotionLab::paintCar(bool atOnce) {
    if (barva == carColour || (framesInColour < 8 && !atOnce)) return;
    road.paint(carColour = barva);
    framesInColour = 0;
}

// --- One step

void MotionLab::kresleni() {
    const Screen& shown = screen();
    cas += prirustek;
    ++framesInColour;
    paintCar(false);
    const double v = run.speed(cas);
    MCtachometr.nastavVzdalenost(run.distance(rounded(cas, 1)) / 1000);
    if (shown.motion != Motion::uniform) showSpeed(v);
    showTime();

    // Parts of the axes. The line of the speed ends where the car stood still.
    const bool hasStopped = shown.motion == Motion::decelerated && v < 0;
    const double t = cas / shown.timeRange, s = run.distance(cas) / shown.distanceRange,
                 a = run.zrychleni / maxAcceleration,
                 tStop = hasStopped ? run.rychlost0 / run.zrychleni / shown.timeRange : t;
    for (const auto& trio : {graphs, smallGraphs}) {
        trio[0]->goOn(t, s, t, s);
        trio[1]->goOn(tStop, std::max(v / maxSpeed, 0.0), t, v / maxSpeed);
        trio[2]->goOn(t, a, t, a);
    }

    const bool isOver = t >= 1 || s >= 1 || (shown.motion == Motion::decelerated && v <= 0);
    if (isOver) nextRun(true);
    road.turnWheels(run.distance(cas));
    road.moveTrees(shown.motion == Motion::uniform ? run.rychlost0 : v);
}

// --- The next run

void MotionLab::nextRun(bool byItself) {
    const bool isUniform = run.motion == Motion::uniform;
    ++(isUniform ? pocetRychlosti : pocetZrychleni);
    MCtachometr.nastavVzdalenost(0);
    cas = 0;
    if (isUniform) {
        if (byItself) MCscroll1.setValue(dalsiRychlost());
        run.rychlost0 = MCscroll1.value();
    } else {
        if (byItself) run.zrychleni = dalsiZrychleni();
        showAcceleration();
    }
    showTime();
    showSpeed(run.speed(0));
    if (!byItself) znovu = false;  // green starts what has been set
    startRun(byItself);
}

// 5 m/s more at first, then any speed; none comes twice while there are new ones.
double MotionLab::dalsiRychlost() {
    constexpr int total = speedCount, inOrder = 6;
    int k = pocetRychlosti <= inOrder ? (int(std::floor(MCscroll1.value())) + 4) % total
                                      : int(total * stage::random());
    if (pocetRychlosti <= total) k = poleRychlosti.findFree(k);
    return k + 1;
}

// By chance: each of the screen's accelerations once, then any tenth up to 10 m/s^2.
double MotionLab::dalsiZrychleni() {
    constexpr int total = accelerationCount;
    const int i = int(total * stage::random());
    if (pocetZrychleni <= total) return screen().accelerations[poleZrychleni.findFree(i)];
    const double a = std::floor(100 * stage::random()) / 10;
    return a == 0 ? 10 : a;
}

void MotionLab::changeAcceleration(double to) {
    run.zrychleni = rounded(to, 1);
    nextRun(false);
}

// --- Instruments

void MotionLab::showTime() {
    const long n = long(rounded(cas * 10));  // tenths
    const long parts[] = {n % 10, n / 10 % 60, n / 600 % 60, n / 36000};
    MChodiny.write(0, int(parts[0]));
    for (int i = 1; i < 4; ++i) {
        MChodiny.write(2 * i - 1, int(parts[i] % 10));
        MChodiny.write(2 * i, int(parts[i] / 10 % 10));
    }
}

void MotionLab::showSpeed(double v) {
    MCtachometr.nastavRychlost(v);
    vMs.write(v > 0 ? long(stage::withoutDust(10 * v)) : 0);  // cut to tenths
    vKmH.write(v > 0 ? long(rounded(36 * v)) : 0);
}

void MotionLab::showAcceleration() { MCzrychleni.write(long(rounded(10 * run.zrychleni))); }

void MotionLab::vynulovat() {
    MCtachometr.nastavVzdalenost(0);
    cas = 0;  // the acceleration stays, as its display does
    showTime();
    showSpeed(0);
}

void MotionLab::zastavit() {
    pocetRychlosti = pocetZrychleni = 0;
    poleRychlosti.clear();
    poleZrychleni.clear();
    for (int i = 0; i < 3; ++i) {
        graphs[i]->clear();
        smallGraphs[i]->clear();
    }
    kreslit = false;
}

// --- Controls

void MotionLab::tlacitkoKlikG() {
    if (znovu) nastaveni(initialSpeed());
    kreslit = true;
}

void MotionLab::tlacitkoKlikY() {
    kreslit = false;
    if (znovu) nastaveni(initialSpeed());
    kresleni();
}

void MotionLab::tlacitkoKlikR() {
    zastavit();
    vynulovat();
    znovu = true;
}

void MotionLab::tlacitkoKlikNext() {
    zastavit();
    vynulovat();
    goTo(screens[(screenIndex + 1) % 3].state);
}

void MotionLab::tlacitkoKlik_Zalozka(int chosen) {
    for (int i = 0; i < 4; ++i) {
        tabs[i]->visible = i == chosen;
        tabButtons[i]->setEnabled(i != chosen);
    }
}

void MotionLab::sliderRelease() {
    if (MCscroll1.value() == scrollHodnotaPred) return;
    MCscroll1.setValue(rounded(MCscroll1.value(), 1));
    if (screen().motion == Motion::decelerated) {
        zastavit();
        vynulovat();
        nastaveni(initialSpeed());
    }
    kreslit = kreslilose;
}

}  // namespace

const stage::Registration here = stage::simulation<MotionLab>("mech_pohyb");

}  // namespace mech_pohyb
