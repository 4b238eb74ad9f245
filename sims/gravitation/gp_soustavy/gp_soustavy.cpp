// Where the planets stand on a date, by the three systems of the world: Copernicus's round the Sun,
// Ptolemy's and Brahe's round the Earth. The same sky, explained three times.
#include <array>
#include <memory>
#include <string>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/date_steppers.h"
#include "sims/gravitation/gp_soustavy/views.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace gp_soustavy {
namespace {

using stage::CheckBox;
using stage::Item;
using stage::Point;
namespace planet = kit::planet;

constexpr stage::SceneSize sceneSize{.width = 840, .height = 525};

const Screen screens[] = {
    {.frame = 3,
     .copernicus = "MCkopernik",
     .ptolemy = "MCptolemaios",
     .bodies = {{1, kit::Body::Mercury, 1, planet::mercury, 4.5, {0.387098, 0.205630, 77.456}},
                {2, kit::Body::Venus, 2, planet::venus, 6.5, {0.723330, 0.006773, 131.533}},
                {3, kit::Body::Earth, 3, planet::earth, 7, {1, 0.016710, 102.947}, true},
                {4, kit::Body::Mars, 4, planet::mars, 5.5, {1.523688, 0.093405, 336.041}}},
     .scale = 70,
     .ellipseScale = 0.198 * 7 / 8,
     .magnification = 1,
     .sunOrbit = {0, 2},
     .sunRadius = 12,
     .hasMoon = true},
    {.frame = 4,
     .copernicus = "MCkopernik2",
     .ptolemy = "MCptolemaios2",
     .bodies =
         {{1, kit::Body::Jupiter, 1, planet::jupiter, 11, {5.202603, 0.048498, 14.331}},
          {2, kit::Body::Saturn, 2, planet::saturn, 8.5, {9.554909, 0.055548, 93.057}, false, true},
          {3, kit::Body::Uranus, 3, planet::uranus, 9.5, {19.218446, 0.046381, 173.005}},
          {4, kit::Body::Neptune, 4, planet::neptune, 9.5, {30.110387, 0.009456, 48.120}},
          {5, kit::Body::Earth, 9, planet::earth, 2, {1, 0.016710, 102.947}, true}},
     .scale = 5,
     .ellipseScale = 0.395,
     .magnification = 0.93,
     .sunOrbit = {0, 0},
     .sunRadius = 3,
     .hasMoon = false}};

// The check boxes of the bodies, in a column. Both screens have the same ones, for other bodies.
struct BodyBox {
    int number;       // in its name
    const char* key;  // of the body's translated name
    int row;
    stage::Colour colour;  // of the body's line
};
constexpr BodyBox bodyBoxes[2][6] = {{{0, "sun", 0, planet::sun},
                                      {1, "mercury", 1, planet::mercury},
                                      {2, "venus", 2, planet::venus},
                                      {3, "earth", 3, planet::earth},
                                      {4, "mars", 5, planet::mars},
                                      {9, "moon", 4, planet::moon}},
                                     {{0, "sun", 0, planet::sun},
                                      {1, "jupiter", 2, planet::jupiter},
                                      {2, "saturn", 3, planet::saturn},
                                      {3, "uranus", 4, planet::uranus},
                                      {4, "neptune", 5, planet::neptune},
                                      {9, "earth", 1, planet::earth}}};
constexpr Point boxPlace(int row) { return {714, 92.0 + 46 * row}; }  // px: clear of Mars

// Frames that a day takes at full speed, on the inner and on the outer screen.
constexpr double framesPerDay[] = {0.5, 0.05};

class WorldSystems : public stage::Module {
public:
    WorldSystems();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    using BoxStates = std::array<bool, 9>;  // CBP, CBB, CBK, CB0 to CB4, CB9

    void addBoxes();
    void setUp();
    void openScreen();  // opens the screen of the scene's frame
    void labelSystems();
    void labelBoxes();
    std::array<CheckBox*, 9> boxes() const;

    void nastaveni(bool isRunning);  // all bodies anew
    void step();
    void movePlanets();
    void napisCas();  // shows the date; after the last year the first one begins
    void changeSpeed();
    void stepperChanged();
    void tlacitkoKlikDnes();  // to the present
    void tlacitkoKlikNext();

    std::size_t screenIndex() const { return frame() == 4 ? 1 : 0; }
    Views& views() { return *screenViews[screenIndex()]; }

    kit::celestialSphere cs{0, 0};
    double casRazitko = 0;               // s since 1970, universal time
    int okolik = 0;                      // s that a step adds to `casRazitko`
    bool kreslit = false;                // it runs
    std::array<BoxStates, 2> boxStates;  // of each screen, while the other one is shown

    Choices choices{};
    std::array<Item*, 10> marks{};  // the colours beside the bodies' boxes
    std::array<std::unique_ptr<Views>, 2> screenViews;
    kit::DateSteppers date{*this, {14, 398, 812, 45}, [this] { stepperChanged(); }};
    kit::RunButtons buttons{*this, {14, 455}, 58};
    stage::Slider& MCscroll = kit::addSpeedSlider(*this, {238, 455, 480, 58}, 30);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 738, 455, 88, 58);
    kit::LanguageRoute language{
        *this,
        kit::withWeekdays({"mercury", "venus", "earth", "mars", "jupiter", "saturn", "uranus",
                           "neptune", "sun", "moon", "copernicus", "brahe", "ptolemy"}),
        "s1"};
    stage::EveryFrame kresleni{*this, [this] {
                                   if (kreslit) step();
                               }};
};

WorldSystems::WorldSystems() : Module(sceneSize, 4) {
    kit::space(*this);
    art.line(1.25, 0x7C97B8, 0.4).polyline({{311, 15}, {311, 380}}).noLine();  // between the views
    for (std::size_t i = 0; i < screenViews.size(); ++i)
        screenViews[i] = std::make_unique<Views>(*this, screens[i], cs, choices);
    addBoxes();

    label(2, "s1");
    label(3, "inner");
    label(4, "outer");
    rule(2, [this] {
        setUp();
        play();
    });
    for (const int frame : {3, 4}) {
        rule(frame, [this] {
            openScreen();
            stop();
        });
    }
}

// --- The check boxes

// A system's box stands above the view that shows it.
void WorldSystems::addBoxes() {
    choices.CBK = &add<CheckBox>("CBK");
    for (const BodyBox& b : bodyBoxes[0]) {
        const std::string name = "CB" + std::to_string(b.number);
        choices.CB[b.number] = &add<CheckBox>(name);
        choices.CB[b.number]->moveTo(boxPlace(b.row));
        marks[b.number] = &add("mark" + name);
    }
    choices.CBP = &add<CheckBox>("CBP");
    choices.CBB = &add<CheckBox>("CBB");
    for (CheckBox* box : {choices.CBP, choices.CBB})
        kit::softGround(*box, 0x274468);  // Mars may pass below them
}

std::array<CheckBox*, 9> WorldSystems::boxes() const {
    const auto& CB = choices.CB;
    return {choices.CBP, choices.CBB, choices.CBK, CB[0], CB[1], CB[2], CB[3], CB[4], CB[9]};
}

void WorldSystems::labelSystems() {
    choices.CBK->setLabel(language["copernicus"]);
    choices.CBB->setLabel(language["brahe"]);
    choices.CBP->setLabel(language["ptolemy"]);
    constexpr double y = 8, gap = 110;  // px: Mars passes between them
    const auto sideBySide = [](double middle, std::initializer_list<CheckBox*> boxes) {
        double width = -gap;
        for (const CheckBox* box : boxes) width += box->width() + gap;
        double x = middle - width / 2;
        for (CheckBox* box : boxes) {
            box->moveTo(x, y);
            x += box->width() + gap;
        }
    };
    sideBySide(copernicusMiddle.x, {choices.CBK});
    sideBySide(ptolemyMiddle.x, {choices.CBP, choices.CBB});
}

void WorldSystems::labelBoxes() {
    for (const BodyBox& b : bodyBoxes[screenIndex()]) {
        CheckBox& box = *choices.CB[b.number];
        box.moveTo(boxPlace(b.row));
        box.setLabel(language[b.key] + "  ");
        Item& mark = *marks[b.number];
        mark.moveTo(box.place() + Point{-22, 13});
        mark.pen.clear();
        mark.pen.line(3, b.colour).moveTo(-12, 0);
        mark.pen.lineTo(12, 0).noLine().fill(b.colour).circle(0, 0, 6).endFill();
    }
}

// --- Set-up and screens

void WorldSystems::setUp() {
    date.setLanguage(language);
    casRazitko = double(cs.time);
    boxStates.fill({true, false, true, true, true, true, true, true, true});
    for (CheckBox* box : boxes()) box->setFormat({.size = 16, .colour = stage::palette::rule});
    labelSystems();

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    // At the speed 0 a step leads nowhere.
    kit::paleWhile({&buttons.tlacitkoY}, [this] { return !kreslit && okolik == 0; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        movePlanets();
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        step();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { kreslit = false; };
    date.buttonDnes.onTap = [this](auto&) { tlacitkoKlikDnes(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    MCscroll.onChange = [this](double) { changeSpeed(); };

    const auto showBoth = [this] {
        views().showAroundEarth();
        views().showAroundSun();
    };
    choices.CBK->onChange = [this](bool) { views().showAroundSun(); };
    choices.CBP->onChange = choices.CBB->onChange = [showBoth](bool) { showBoth(); };
    for (const BodyBox& b : bodyBoxes[0]) {
        choices.CB[b.number]->onChange = [this, showBoth, number = b.number](bool) {
            views().restartLoop(number);
            showBoth();
        };
    }
}

void WorldSystems::openScreen() {
    const auto all = boxes();
    for (std::size_t i = 0; i < all.size(); ++i) all[i]->setOn(boxStates[screenIndex()][i]);
    changeSpeed();
    labelBoxes();
    nastaveni(true);
    napisCas();  // of the sky that is seen first
    views().showAroundEarth();
    views().showAroundSun();
    kresleni.start();
}

void WorldSystems::tlacitkoKlikNext() {
    const auto all = boxes();
    for (std::size_t i = 0; i < all.size(); ++i) boxStates[screenIndex()][i] = all[i]->isOn();
    goTo(frame() == 3 ? "outer" : "inner");
    stage::Stage::now().skipSecondClick();  // it would lead back
}

// --- The clock

void WorldSystems::changeSpeed() {
    okolik =
        stage::cut(stage::rounded(86400 * MCscroll.value() / 100) / framesPerDay[screenIndex()]);
}

void WorldSystems::nastaveni(bool isRunning) {
    cs.setTime(std::int64_t(casRazitko), false);
    views().nastaveni();
    kreslit = isRunning;
}

void WorldSystems::step() {
    if (okolik == 0) return;
    casRazitko += okolik;
    cs.setTime(std::int64_t(casRazitko), false);
    movePlanets();
}

void WorldSystems::movePlanets() {
    views().movePlanets();
    napisCas();
}

void WorldSystems::napisCas() {
    const int year = kit::yearOf(casRazitko);
    if (year >= date.lastYear || year < date.firstYear) {
        casRazitko = date.earliest();
        nastaveni(year >= date.lastYear || kreslit);
    }
    date.napisCas(casRazitko);
}

void WorldSystems::stepperChanged() {
    casRazitko = date.cas();
    nastaveni(kreslit);
    napisCas();
}

void WorldSystems::tlacitkoKlikDnes() {
    casRazitko = kit::presentTime();
    napisCas();
    stepperChanged();
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<WorldSystems>("gp_soustavy");

}  // namespace gp_soustavy
