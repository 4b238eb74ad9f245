// The Moon on a date, over a place: why it is lit as it is, how it looks, and where it stands.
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

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 840, .height = 525};
constexpr double zpomalit = 24;
// Wherever the Earth stands, her Moon passes by the dome, the large Moon and the steppers.
constexpr Point stredSoustavy{365, 172}, stredMesice{656, 175}, stredGlobu{72, 332};
constexpr double meritkoMesice = 0.81;  // the Moon is by far the largest

// Which of the two moving views stands still.
enum Zastaveno { nic, soustava, obzornik };

class Mesic : public stage::Module {
public:
    Mesic();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }
    void geolokace(double latitude, double longitude, double, double, double, double,
                   double) override;

private:
    void postavMesic();
    void postavZastaveni();
    void nastavS0();
    void zmenMisto(kit::Place);

    void nastaveni();
    void nastaveniSeSmerem();
    void vypocitejMesic();
    void nakresliMesic(double k);
    NaObloze naObloze(const char* teleso) {
        return {cs.get(teleso, "azimuth"), cs.get(teleso, "height")};
    }

    void kresleniAkce();
    void zmenRychlost();
    void stepperChanged();
    // Past the years that the steppers know, which then begin anew.
    bool jeMimoLeta() const {
        const int rok = kit::yearOf(casRazitko);
        return rok < datum.prvniRok || rok > datum.posledniRok;
    }
    void tlacitkoKlikB();

    kit::celestialSphere cs;
    double casRazitko = 0;  // s since 1970, universal time
    int okolik = 0;         // s that a frame takes it on
    bool kreslit = true;
    int zastavit = nic;
    bool NASTAVENO = true;  // the device's position is not wanted, or known

    SolarView MCsoustava{*this, stredSoustavy};
    Item &MCmesic = add("MCmesic"), &MCstin = MCmesic.add("MCstin"), &MCnov = MCmesic.add("MCnov");
    stage::Text& fazeMesiceText = add<stage::Text>(
        "fazeMesiceText", "",
        stage::TextFormat{
            .size = 34, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre});
    PlaceGlobe& MCglobe = add<PlaceGlobe>("MCglobe");
    Dome MCobzornik{*this, [this] { nastaveni(); }, [this] { nastaveniSeSmerem(); }};
    kit::DateSteppers datum{*this, {14, 398, 812, 45}, [this] { stepperChanged(); }};
    kit::RunButtons tlacitka{*this, {14, 455}, 58};
    stage::Slider& MCscroll = kit::addSpeedSlider(*this, {238, 455, 480, 58}, 25);
    std::array<stage::Button*, 3> tlacitkoB;
    kit::LanguageRoute jazyk;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleniAkce();
                                   }};
};

std::vector<std::string> klice() {
    std::vector<std::string> vse = kit::weekdayKeys;
    vse.insert(vse.end(), {"lat", "lon"});
    return vse;
}

Mesic::Mesic() : Module(scena, 2), jazyk(*this, klice(), "s0") {
    kit::space(*this);
    postavMesic();
    postavZastaveni();
    MCglobe.moveTo(stredGlobu);
    MCglobe.onChange = [this] { zmenMisto(MCglobe.misto()); };

    label(2, "s0");
    rule(2, [this] {
        nastavS0();
        stop();
    });
}

// --- What the scene is made of

void Mesic::postavMesic() {
    MCmesic.moveTo(stredMesice);
    MCmesic.setScale(meritkoMesice);
    kresliMesic(MCmesic.art, polomerMesic);
    kresliNov(MCnov.art, polomerMesic);
    MCnov.visible = false;
    fazeMesiceText.moveTo(stredMesice + Point{0, polomerMesic * meritkoMesice + 5});
}

// One button with three looks: all runs, the view from above stands, the dome stands.
void Mesic::postavZastaveni() {
    for (int i = 0; i < 3; ++i) {
        constexpr double sirka = 88, vyska = 58;  // px
        auto& tlacitko = add<stage::Button>("tlacitkoB" + std::to_string(i), "", sirka, vyska);
        tlacitkoB[i] = &tlacitko;
        tlacitko.moveTo(738, 455);
        tlacitko.visible = i == nic;
        tlacitko.setLook([i](stage::Drawing& art, stage::ButtonState stav) {
            const bool dole = stav == stage::ButtonState::pressed;
            art.fill(dole ? palette::ink : palette::accent).roundRect(0, 0, sirka, vyska, 12);
            art.endFill();
            const stage::Colour bila = 0xFFFFFF, klid = 0xF0B429;
            const stage::Colour draha = i == soustava ? klid : bila;
            const stage::Colour obloha = i == obzornik ? klid : bila;
            art.line(2, draha).circle(21, 29, 11).noLine().fill(draha).circle(21, 18, 3);
            if (i != soustava) art.circle(21, 29, 4);
            art.endFill().line(2, obloha).arc(65, 37, 13, -180, 0).moveTo(49, 37);
            art.lineTo(81, 37).noLine();
            // A pause sign: between the two, then on the one that stands.
            const double x = i == nic ? 41 : i == soustava ? 21 : 65, y = i == obzornik ? 31 : 29;
            art.fill(i == nic ? bila : klid).rect(x - 4, y - 4.5, 3, 9).rect(x + 1, y - 4.5, 3, 9);
            art.endFill();
        });
    }
}

void Mesic::nastavS0() {
    datum.nastavJazyk(jazyk);
    akceKresleni.start();
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        nastaveni();
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleniAkce();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) { kreslit = false; };
    for (stage::Button* tlacitko : tlacitkoB) tlacitko->onTap = [this](auto&) { tlacitkoKlikB(); };
    datum.buttonDnes.onTap = [this](auto&) {
        casRazitko = kit::presentTime();
        kreslit = false;
        datum.napisCas(casRazitko);
        stepperChanged();
    };
    MCscroll.onChange = [this](double) {
        zmenRychlost();
        nastaveni();
    };
    zmenRychlost();

    casRazitko = double(cs.time);
    // The language's own place, until the device knows better.
    const auto stupne = [this](const char* klic) { return std::atoi(jazyk[klic].c_str()); };
    MCglobe.nastavMisto({double(stupne("lat")), double(stupne("lon"))});
    MCglobe.nakresliZemi();
    zmenMisto(MCglobe.misto());
    NASTAVENO = false;
}

// --- The place

void Mesic::zmenMisto(kit::Place misto) {
    cs.nastavSouradnice(misto.sirka, misto.delka);
    nastaveniSeSmerem();
    MCmesic.rotation = misto.sirka > 0 ? 0 : 180;
}

void Mesic::geolokace(double latitude, double longitude, double, double, double, double, double) {
    if (NASTAVENO) return;
    const auto cele = [](double stupne) {
        return std::copysign(stage::rounded(std::abs(stupne)), stupne);
    };
    MCglobe.nastavMisto({cele(latitude), cele(longitude)});
    MCglobe.nakresliZemi();
    zmenMisto(MCglobe.misto());
    NASTAVENO = true;
}

// --- The time

void Mesic::zmenRychlost() {
    const double naSnimek =
        stage::rounded(86400 * MCscroll.value() / MCscroll.maximum()) / zpomalit;
    okolik = stage::cut(naSnimek);
}

void Mesic::kresleniAkce() {
    casRazitko += okolik;
    if (jeMimoLeta()) {
        casRazitko = datum.zacatek();
        nastaveniSeSmerem();
    } else if (okolik > 0) {
        vypocitejMesic();
    }
}

void Mesic::stepperChanged() {
    casRazitko = datum.cas();
    if (jeMimoLeta()) casRazitko = datum.zacatek();
    nastaveniSeSmerem();
}

void Mesic::tlacitkoKlikB() {
    zastavit = (zastavit + 1) % 3;
    if (zastavit == nic) nastaveni();
    for (int i = 0; i < 3; ++i) tlacitkoB[i]->visible = i == zastavit;
}

// --- What is seen

void Mesic::nastaveni() {
    cs.setTime(std::int64_t(casRazitko), false);
    MCobzornik.nastaveni(naObloze("Sun"), naObloze("Moon"), casRazitko);
    vypocitejMesic();
}

// First as it was a second ago: the Moon's picture on the dome follows the way that it has come.
void Mesic::nastaveniSeSmerem() {
    casRazitko -= 1;
    nastaveni();
    casRazitko += 1;
    nastaveni();
}

void Mesic::vypocitejMesic() {
    cs.setTime(std::int64_t(casRazitko), false);
    datum.napisCas(casRazitko);
    nakresliMesic(cs.get("Moon", "phase"));
    if (zastavit != soustava)
        MCsoustava.nakresli(cs.get("Earth", "heliocentric_longitude"), cs.get("Moon", "longitude"),
                            casRazitko, MCglobe.misto());
    if (zastavit != obzornik) MCobzornik.aktualizuj(naObloze("Sun"), naObloze("Moon"), casRazitko);
}

void Mesic::nakresliMesic(double k) {
    fazeMesiceText.setText(kit::fixed(1, 100 * std::abs(k)) + " %");

    MCnov.visible = k == 0;
    if (k != 0) {
        MCstin.pen.clear();
        if (std::abs(k) != 1) draw_arc(MCstin.pen, polomerMesic, k);
    }
    MCobzornik.nastavObrazek(obrazek(k));
}

}  // namespace

const stage::Registration here = stage::simulation<Mesic>("gp_mesic_geol");

}  // namespace gp_mesic_geol
