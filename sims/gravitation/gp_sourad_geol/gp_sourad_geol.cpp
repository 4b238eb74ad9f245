// Geographic coordinates. On a turnable globe two pins mark cities chosen from lists, and two more
// are set by a tap or by degrees and minutes; each can show the two angles that make its latitude
// and longitude.
#include <array>
#include <cmath>
#include <utility>

#include "common/language_route.h"
#include "common/night.h"
#include "common/run_buttons.h"
#include "sims/gravitation/gp_sourad_geol/city_choice.h"
#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "sims/gravitation/gp_sourad_geol/pin.h"
#include "sims/gravitation/gp_sourad_geol/position.h"
#include "sims/gravitation/gp_sourad_geol/scenery.h"
#include "sims/gravitation/gp_sourad_geol/steppers.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace gp_sourad_geol {
namespace {

using stage::Item;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

// Narrower than most screens: the pins on the globe's left rim reach beyond the edge.
constexpr stage::SceneSize sceneSize{.width = 784, .height = 500};
constexpr double polomer = 150;  // px, of the globe
constexpr double fastest = 20;   // degrees a frame: the globe's turn
constexpr Point earthMiddle{167, 170};
constexpr Point cityLine{574, 150};   // the middle of the line between the pins 1 and 2
constexpr Point placeLine{392, 478};  // and between 3 and 4

struct PinButton {  // a pin's colour and its button
    stage::Colour colour;
    double x, y;
};
constexpr PinButton buttons[] = {
    {0xE0457B, 386, 14}, {0x9B6BE0, 716, 14}, {0xF0B429, 22, 397}, {0x2E9E5B, 728, 397}};

struct LineChoice {  // a check box for one kind of lines
    bool Lines::*lines;
    const char *name, *key;
    stage::Colour colour;
    double x, y;
    bool isOn = false;
};
constexpr LineChoice lineChoices[] = {
    {&Lines::parallels, "CBrovnobezky", "circle_latitude", gridColour, 398, 188, true},
    {&Lines::meridians, "CBpoledniky", "meridian", gridColour, 588, 188, true},
    {&Lines::tropicOfCancer, "CBobratnik1", "tropic_cancer", barva_obratnik, 398, 230},
    {&Lines::tropicOfCapricorn, "CBobratnik2", "tropic_capricorn", barva_obratnik, 588, 230},
    {&Lines::arcticCircle, "CBpolarniKruh1", "arctic_circle", barva_seda, 398, 272},
    {&Lines::antarcticCircle, "CBpolarniKruh2", "antarctic_circle", barva_seda, 588, 272}};

struct Caption {
    const char *name, *key;
    stage::Colour colour;
    double x, y;  // the middle of its upper edge
};
constexpr Caption captions[] = {{"LabelSirka1", "latitude", white, 570, 65},
                                {"LabelDelka1", "longitude", white, 570, 99},
                                {"LabelSirka2", "latitude", 0x000000, 392, 383},
                                {"LabelDelka2", "longitude", 0x000000, 392, 428}};

TextFormat numberFormat(stage::Colour colour) {
    return {.size = 18, .colour = colour, .bold = true, .align = TextFormat::right};
}

class GeoCoordinates : public stage::Module {
public:
    GeoCoordinates();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }
    void geolokace(double latitude, double longitude, double, double, double, double,
                   double) override;

private:
    void setUp();
    void writeLabels();
    void connectControls();
    void nakresliZemi(int pinShown = 0);  // 0: the whole globe; 1 to 4: the angles of that pin
    void nastavSpendliky(int n);          // puts a pin where it belongs
    Pin& pin(int n) { return *pins[n - 1]; }

    void nastavMesto(int n, bool glides);  // a pin goes to the city that is chosen for it
    void finishGlide();
    void mouseDOWNmesto(int n);  // a pin's button is held

    void globeKlik(Point);
    void stepperChanged(int n);
    void vzdalenostSpendliku();  // writes how far pins 3 and 4 are apart

    void halt();
    void tocimeZemekouli();  // a frame on

    kit::Globe earth{.radius = polomer};
    int aktualni_spendlik = 4;      // the current pin
    bool spendlik_3 = true;         // the next tap sets pin 3, else pin 4
    bool kliknutoSpendlik = false;  // pin 3 has been set: the device's position leaves it there
    bool tocitZemekouli = false;    // the globe turns
    Point pressedAt;                // where the finger came down on the globe
    Glide hledatMesto;              // of the current pin

    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomer);
    std::array<Pin*, 4> pins;
    std::array<stage::Button*, 4> pinButtons;
    std::array<stage::CheckBox*, 6> lineBoxes;
    std::array<Text*, 4> captionTexts;
    Position position{*this, {454, 312}};
    // How fast the globe tilts, and turns about its axis.
    stage::Slider& MCscrollX = add<stage::Slider>("MCscrollX", 170, true);
    stage::Slider& MCscrollZ = add<stage::Slider>("MCscrollZ", 170);
    Text& km1 = add<Text>("km1", "", numberFormat(white));
    Text& km2 = add<Text>("km2", "", numberFormat(palette::ink));
    PlaceSteppers steppers3{*this, 3, {66, 368}}, steppers4{*this, 4, {454, 368}};
    CityChoice cityChoice1{*this, 1, {424, 14}, {428, 66}},
        cityChoice2{*this, 2, {572, 14}, {626, 66}};
    kit::LanguageRoute language{
        *this,
        {"latitude", "longitude", "circle_latitude", "meridian", "tropic_cancer",
         "tropic_capricorn", "arctic_circle", "antarctic_circle"},
        "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (hledatMesto.isUnderway) {
                                           hledatMesto.step(pin(aktualni_spendlik).where, earth);
                                           nakresliZemi();
                                       }
                                       if (tocitZemekouli) tocimeZemekouli();
                                   }};
};

GeoCoordinates::GeoCoordinates() : Module(sceneSize, 2) {
    kit::nightSky(art, sceneSize.height);
    kit::airGlow(art, earthMiddle, polomer);
    art.fill(palette::card).roundRect(12, 360, sceneSize.width - 24, 132, 10).endFill();
    drawConnection(art, cityLine, 360, buttons[0].colour, buttons[1].colour, 0x7C97B8, white);
    drawConnection(art, placeLine, 644, buttons[2].colour, buttons[3].colour, palette::rule,
                   palette::ink);
    km1.moveTo(cityLine + Point{16, -11});
    km2.moveTo(placeLine + Point{16, -11});

    MCglobe.moveTo(earthMiddle);
    MCglobe.handCursor = true;
    for (std::size_t i = 0; i < 4; ++i) {
        const std::string n = std::to_string(i + 1);
        const auto& [colour, x, y] = buttons[i];
        pins[i] = &MCglobe.add<Pin>("MCspendlik" + n, colour);
        pinButtons[i] = &kit::addRoundButton(*this, "bMesto" + n, colour, pinSign, x, y, 34);
        captionTexts[i] = &add<Text>(captions[i].name);
        captionTexts[i]->moveTo(captions[i].x, captions[i].y);
    }
    for (std::size_t i = 0; i < lineBoxes.size(); ++i) {
        const LineChoice& choice = lineChoices[i];
        lineBoxes[i] = &add<stage::CheckBox>(choice.name, "", 24);
        lineBoxes[i]->moveTo(choice.x, choice.y);
        lineBoxes[i]->setOn(choice.isOn);
        art.fill(choice.colour).roundRect(choice.x - 9, choice.y + 1, 4, 22, 2).endFill();
    }

    MCscrollX.moveTo(354, 85);
    MCscrollZ.moveTo(82, 338);
    MCscrollZ.setTrack(drawTrack);
    MCscrollX.setTrack([](stage::Drawing& track, double length) {
        stage::Drawing lying;
        drawTrack(lying, length);
        track.add(lying, {0, 1, 1, 0, 0, 0});
    });

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void GeoCoordinates::setUp() {
    akceKresleni.start();
    writeLabels();
    connectControls();
    position.clear();

    earth.otocenoX = 80;
    earth.otocenoZ = 100;
    spendlik_3 = true;
    kliknutoSpendlik = false;
    cityChoice1.select(language.code() == "cz" || language.code() == "sk" ? zlin : prague);
    cityChoice2.select(rioDeJaneiro);
    nastavMesto(1, false);
    nastavMesto(2, false);
    steppers3.show({});
    steppers4.show({});
    pin(3).where = pin(4).where = {};
    vzdalenostSpendliku();
    aktualni_spendlik = 4;
    nakresliZemi();
}

// Labels side by side are set in one size.
void GeoCoordinates::writeLabels() {
    const auto fittingFormat = [this](const auto& labels, double width) {
        std::vector<std::string> texts;
        for (const auto& label : labels) texts.push_back(language[label.key]);
        return stage::fitting(texts, {.size = 14}, width);
    };
    constexpr double captionWidth = 106, choiceWidth = 166, boxWidth = 30;  // px
    TextFormat format = fittingFormat(captions, captionWidth);
    format.align = TextFormat::centre;
    for (std::size_t i = 0; i < captionTexts.size(); ++i) {
        format.colour = captions[i].colour;
        stage::cutText(*captionTexts[i], language[captions[i].key], format, captionWidth);
    }
    format = fittingFormat(lineChoices, choiceWidth - boxWidth);
    format.colour = white;
    for (std::size_t i = 0; i < lineBoxes.size(); ++i) {
        lineBoxes[i]->setFormat(format);
        lineBoxes[i]->setWidth(choiceWidth);
        lineBoxes[i]->setLabel(language[lineChoices[i].key]);
    }
}

void GeoCoordinates::connectControls() {
    for (stage::CheckBox* box : lineBoxes) box->onChange = [this](bool) { nakresliZemi(); };
    for (int n = 1; n <= 4; ++n) {
        stage::Button& button = *pinButtons[n - 1];
        button.onPress = [this, n](auto&) { mouseDOWNmesto(n); };
        button.onRelease = [this](auto&) { nakresliZemi(); };
    }
    MCglobe.onPress = [this](const stage::Touch& touch) { pressedAt = touch.at; };
    MCglobe.onTap = [this](const stage::Touch& touch) {
        constexpr double swipe = 15;  // px: who tries to turn the globe like this sets no pin
        if (distance(touch.at, pressedAt) < swipe) globeKlik(touch.at);
    };
    steppers3.onChange = [this] { stepperChanged(3); };
    steppers4.onChange = [this] { stepperChanged(4); };
    cityChoice1.onChange = [this] { nastavMesto(1, true); };
    cityChoice2.onChange = [this] { nastavMesto(2, true); };

    MCscrollX.setRange(-fastest, fastest, 0);
    MCscrollZ.setRange(-fastest, fastest, 0);
    MCscrollX.onChange = [this](double) {
        MCscrollZ.setValue(0);
        tocitZemekouli = true;
    };
    MCscrollZ.onChange = [this](double) {
        MCscrollX.setValue(0);
        tocitZemekouli = true;
    };
    for (stage::Slider* slider : {&MCscrollX, &MCscrollZ})
        slider->onThumbRelease = [this] { halt(); };
}

// --- The globe

void GeoCoordinates::nakresliZemi(int pinShown) {
    stage::Drawing& pen = MCglobe.get<Item>("MCkresleni").pen;
    const Place where = pin(aktualni_spendlik).where;
    if (pinShown) {
        drawAngles(pen, earth, where);
        for (int n = 1; n <= 4; ++n) pin(n).visible &= n == pinShown;
    } else {
        Lines lines;
        for (std::size_t i = 0; i < lineBoxes.size(); ++i)
            lines.*lineChoices[i].lines = lineBoxes[i]->isOn();
        const double speed = std::abs(MCscrollX.value()) + std::abs(MCscrollZ.value());
        gp_sourad_geol::nakresliZemi(pen, earth, lines, where, speed);
        for (int n = 1; n <= 4; ++n) nastavSpendliky(n);
    }
}

void GeoCoordinates::nastavSpendliky(int n) {
    pin(n).nastavSpendlik(earth.dejSouradnice(pin(n).where), polomer);
}

void GeoCoordinates::halt() {
    MCscrollX.setValue(0);
    MCscrollZ.setValue(0);
    if (std::exchange(tocitZemekouli, false)) nakresliZemi();
}

void GeoCoordinates::tocimeZemekouli() {
    finishGlide();  // it would turn the globe back
    earth.otocenoX = std::fmod(earth.otocenoX + MCscrollX.value(), 360);
    earth.otocenoZ = std::fmod(earth.otocenoZ + MCscrollZ.value(), 360);
    nakresliZemi();
}

// --- Pins 1 and 2: cities

void GeoCoordinates::nastavMesto(int n, bool glides) {
    if (n != aktualni_spendlik) finishGlide();
    const Place target = placeOf((n == 1 ? cityChoice1 : cityChoice2).data());
    if (!glides) pin(n).where = target;
    km1.setText(tisice(kilometres(target, pin(3 - n).where)));
    aktualni_spendlik = n;
    hledatMesto = {target, glides};
}

// A pin on its way arrives at once when something else begins.
void GeoCoordinates::finishGlide() {
    if (hledatMesto.isUnderway) pin(aktualni_spendlik).where = hledatMesto.target;
    hledatMesto.isUnderway = false;
}

void GeoCoordinates::mouseDOWNmesto(int n) {
    if (hledatMesto.isUnderway) return;
    tocitZemekouli = false;
    aktualni_spendlik = n;
    nakresliZemi(n);
}

// --- Pins 3 and 4: places of the user's own

void GeoCoordinates::globeKlik(Point at) {
    if (std::hypot(at.x, at.y) > polomer) return;  // a pin's head reaches beyond the disc
    finishGlide();
    kliknutoSpendlik = true;
    const int n = spendlik_3 ? 3 : 4;
    spendlik_3 = !spendlik_3;
    pin(n).where = earth.dejTransformaceGeo(at);
    (n == 3 ? steppers3 : steppers4).show(pin(n).where);
    aktualni_spendlik = n;
    vzdalenostSpendliku();
    nakresliZemi();
}

void GeoCoordinates::stepperChanged(int n) {
    finishGlide();
    if (n == 3) kliknutoSpendlik = true;
    pin(n).where = (n == 3 ? steppers3 : steppers4).where();
    aktualni_spendlik = n;
    vzdalenostSpendliku();
    nakresliZemi();
}

void GeoCoordinates::vzdalenostSpendliku() {
    km2.setText(tisice(kilometres(pin(3).where, pin(4).where)));
}

void GeoCoordinates::geolokace(double latitude, double longitude, double, double, double, double,
                               double) {
    position.show({latitude, longitude});
    if (kliknutoSpendlik) return;

    // The first position sets pin 3, and the next tap pin 4.
    kliknutoSpendlik = true;
    spendlik_3 = false;
    pin(3).where = {latitude, longitude};
    nastavSpendliky(3);
    steppers3.show(pin(3).where);
    vzdalenostSpendliku();
}

}  // namespace

const stage::Registration here = stage::simulation<GeoCoordinates>("gp_sourad_geol");

}  // namespace gp_sourad_geol
