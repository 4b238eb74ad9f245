// The Moon on a date, over a place: why it is lit as it is, how it looks, and where it stands.
#include <cmath>

#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "sims/gravitation/common/celestial_sphere.h"
#include "sims/gravitation/common/date_steppers.h"
#include "sims/gravitation/gp_mesic_geol/dome.h"
#include "sims/gravitation/gp_mesic_geol/moon.h"
#include "sims/gravitation/gp_mesic_geol/place_globe.h"
#include "sims/gravitation/gp_mesic_geol/solar_view.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace gp_mesic_geol {
namespace {

using kit::Body;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 840, .height = 525};
constexpr double zpomalit = 24;  // frames that a day takes at full speed
// Wherever the Earth stands, her Moon passes by the dome, the large Moon and the steppers.
constexpr Point systemMiddle{365, 172}, moonMiddle{656, 175}, globeMiddle{72, 332};
constexpr double moonScale = 0.81;  // the Moon is by far the largest

// Which of the two moving views stands still.
enum Halted { nothing, solarSystem, dome };

class Moon : public stage::Module {
public:
    Moon();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }
    void geolokace(double latitude, double longitude, double, double, double, double,
                   double) override;

private:
    void addMoon();
    void addHaltButton();
    void setUp();
    void changePlace(kit::Place);

    void nastaveni();              // the sky anew, for `casRazitko`
    void vypocitejMesic();         // all pictures and readouts for `casRazitko`
    void nakresliMesic(double k);  // readout and small picture: the part k of the Moon is lit
    void slideShadow();            // on the large Moon, one frame
    SkyPlace inSky(Body body) { return {cs.get(body).azimuth, cs.get(body).height}; }

    void kresleniAkce();  // a step
    void changeSpeed();
    void stepperChanged();
    // Past the years that the steppers know, which then begin anew.
    bool isPastYears() const {
        const int year = kit::yearOf(casRazitko);
        return year < date.firstYear || year > date.lastYear;
    }
    void tlacitkoKlikB();

    kit::celestialSphere cs;
    double casRazitko = 0;      // the time shown: s since 1970, universal time
    int okolik = 0;             // s that a frame adds to `casRazitko`
    bool kreslit = true;        // it runs
    Halted zastavit = nothing;  // which view stands
    // The part of the large Moon's disc that is lit, negative while it wanes, and where it goes.
    double shown = NAN, goal = NAN;
    bool NASTAVENO = true;  // false while the device's first position is awaited

    SolarView MCsoustava{*this, systemMiddle};
    // The large Moon, the shadow on it, and its look when it is new.
    Item &MCmesic = add("MCmesic"), &MCstin = MCmesic.add("MCstin"), &MCnov = MCmesic.add("MCnov");
    // How much of it is lit.
    stage::Text& fazeMesiceText = add<stage::Text>(
        "fazeMesiceText", "",
        stage::TextFormat{
            .size = 34, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre});
    PlaceGlobe& MCglobe = add<PlaceGlobe>("MCglobe");
    Dome MCobzornik{*this, [this] { nastaveni(); }};
    kit::DateSteppers date{*this, {14, 398, 812, 45}, [this] { stepperChanged(); }};
    kit::RunButtons buttons{*this, {14, 455}, 58};
    stage::Slider& MCscroll = kit::addSpeedSlider(*this, {238, 455, 480, 58}, 25);
    std::array<stage::Button*, 3> tlacitkoB;  // the halt button, one for each of its looks
    kit::LanguageRoute language{*this, kit::withWeekdays({"lat", "lon"}), "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleniAkce();
                                       slideShadow();
                                   }};
};

Moon::Moon() : Module(sceneSize, 2) {
    kit::space(*this);
    addMoon();
    addHaltButton();
    MCglobe.moveTo(globeMiddle);
    MCglobe.onChange = [this] {
        changePlace(MCglobe.where());
        NASTAVENO = true;  // what the user has chosen stays
    };

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// --- What the scene is made of

void Moon::addMoon() {
    MCmesic.moveTo(moonMiddle);
    MCmesic.setScale(moonScale);
    drawMoon(MCmesic.art, polomerMesic);
    drawNewMoon(MCnov.art, polomerMesic);
    MCnov.visible = false;
    fazeMesiceText.moveTo(moonMiddle + Point{0, polomerMesic * moonScale + 5});
}

// One button with three looks: all runs, the view from above stands, the dome stands.
void Moon::addHaltButton() {
    for (int i = 0; i < 3; ++i) {
        constexpr double width = 88, height = 58;  // px
        auto& button = add<stage::Button>("tlacitkoB" + std::to_string(i), "", width, height);
        tlacitkoB[i] = &button;
        button.moveTo(738, 455);
        button.visible = i == nothing;
        button.setLook([i](stage::Drawing& art, stage::ButtonState state) {
            const bool isPressed = state == stage::ButtonState::pressed;
            art.fill(isPressed ? palette::ink : palette::accent).roundRect(0, 0, width, height, 12);
            art.endFill();
            const stage::Colour white = 0xFFFFFF, restColour = 0xF0B429;
            const stage::Colour orbitColour = i == solarSystem ? restColour : white;
            const stage::Colour skyColour = i == dome ? restColour : white;
            art.line(2, orbitColour)
                .circle(21, 29, 11)
                .noLine()
                .fill(orbitColour)
                .circle(21, 18, 3);
            if (i != solarSystem) art.circle(21, 29, 4);
            art.endFill().line(2, skyColour).arc(65, 37, 13, -180, 0).moveTo(49, 37);
            art.lineTo(81, 37).noLine();
            // A pause sign: between the two, then on the one that stands.
            const double x = i == nothing       ? 41
                             : i == solarSystem ? 21
                                                : 65,
                         y = i == dome ? 31 : 29;
            art.fill(i == nothing ? white : restColour)
                .rect(x - 4, y - 4.5, 3, 9)
                .rect(x + 1, y - 4.5, 3, 9);
            art.endFill();
        });
    }
}

void Moon::setUp() {
    date.setLanguage(language);
    akceKresleni.start();
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    // At the speed 0 a step leads nowhere.
    kit::paleWhile({&buttons.tlacitkoY}, [this] { return !kreslit && okolik == 0; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        nastaveni();
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleniAkce();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { kreslit = false; };
    for (stage::Button* button : tlacitkoB) button->onTap = [this](auto&) { tlacitkoKlikB(); };
    date.buttonDnes.onTap = [this](auto&) {
        casRazitko = kit::presentTime();
        kreslit = false;
        date.napisCas(casRazitko);
        stepperChanged();
    };
    MCscroll.onChange = [this](double) {
        changeSpeed();
        nastaveni();
    };
    changeSpeed();

    casRazitko = double(cs.time);
    // The language's own place, until the device knows better.
    const auto degreesOf = [this](const char* key) { return std::atoi(language[key].c_str()); };
    MCglobe.setPlace({double(degreesOf("lat")), double(degreesOf("lon"))});
    MCglobe.nakresliZemi();
    changePlace(MCglobe.where());
    slideShadow();
    NASTAVENO = false;
}

// --- The place

void Moon::changePlace(kit::Place place) {
    cs.nastavSouradnice(place.latitude, place.longitude);
    nastaveni();
    MCmesic.rotation = place.latitude > 0 ? 0 : 180;
}

void Moon::geolokace(double latitude, double longitude, double, double, double, double, double) {
    if (NASTAVENO) return;
    const auto whole = [](double degrees) {
        return std::copysign(stage::rounded(std::abs(degrees)), degrees);
    };
    MCglobe.setPlace({whole(latitude), whole(longitude)});
    MCglobe.nakresliZemi();
    changePlace(MCglobe.where());
    NASTAVENO = true;
}

// --- The time

void Moon::changeSpeed() {
    const double perFrame =
        stage::rounded(86400 * MCscroll.value() / MCscroll.maximum()) / zpomalit;
    okolik = stage::cut(perFrame);
}

void Moon::kresleniAkce() {
    casRazitko += okolik;
    if (isPastYears()) {
        casRazitko = date.earliest();
        nastaveni();
    } else if (okolik > 0) {
        vypocitejMesic();
    }
}

void Moon::stepperChanged() {
    casRazitko = date.cas();
    if (isPastYears()) casRazitko = date.earliest();
    nastaveni();
}

void Moon::tlacitkoKlikB() {
    zastavit = zastavit == nothing ? solarSystem : zastavit == solarSystem ? dome : nothing;
    zastavit == nothing ? nastaveni() : vypocitejMesic();
    for (int i = 0; i < 3; ++i) tlacitkoB[i]->visible = i == zastavit;
}

// --- What is seen

// The dome first as it was a second ago: the Moon's picture there follows the way that it has come.
void Moon::nastaveni() {
    for (const double cas : {casRazitko - 1, casRazitko}) {
        cs.setTime(std::int64_t(cas), false);
        MCobzornik.nastaveni(inSky(Body::Sun), inSky(Body::Moon), cas);
    }
    vypocitejMesic();
}

void Moon::vypocitejMesic() {
    cs.setTime(std::int64_t(casRazitko), false);
    date.napisCas(casRazitko);
    nakresliMesic(cs.get(Body::Moon).phase);
    if (zastavit != solarSystem)
        MCsoustava.nakresli(cs.get(Body::Earth).heliocentric_longitude,
                            cs.get(Body::Moon).longitude, casRazitko, MCglobe.where());
    if (zastavit != dome) MCobzornik.update(inSky(Body::Sun), inSky(Body::Moon), casRazitko);
}

void Moon::nakresliMesic(double k) {
    fazeMesiceText.setText(kit::fixed(1, 100 * std::abs(k)) + " %");
    MCobzornik.setPicture(pictureOf(k));
}

// To where the date has it. If it jumped there, the Moon would flash while a finger rests on a
// stepper.
void Moon::slideShadow() {
    constexpr double fastest = 0.06;  // of the disc, a frame
    if (shown == goal || std::isnan(shown)) goal = cs.get(Body::Moon).phase;
    if (shown == goal) return;
    const double way = std::remainder(goal - shown, 2);  // 1 and -1 are both the full Moon
    shown = std::abs(way) > fastest ? std::remainder(shown + std::copysign(fastest, way), 2) : goal;
    MCnov.visible = shown == 0;
    if (shown != 0) {
        MCstin.pen.clear();
        if (std::abs(shown) != 1) draw_arc(MCstin.pen, polomerMesic, shown);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Moon>("gp_mesic_geol");

}  // namespace gp_mesic_geol
