// Geographic coordinates. On a turnable globe two pins mark cities chosen from lists, and two more
// are set by a tap or by degrees and minutes; each can show the two angles that make its latitude
// and longitude.
#include <array>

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
#include "stage/numbers.h"
#include "stage/palette.h"

namespace gp_sourad_geol {
namespace {

using stage::Item;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

// Narrower than most screens: the pins on the globe's left rim reach beyond the edge.
constexpr stage::SceneSize scena{.width = 784, .height = 500};
constexpr double polomer = 150;     // px
constexpr double nejrychleji = 20;  // degrees a frame: the globe's turn
constexpr Point stredZeme{167, 170};
constexpr Point mesta{574, 150};  // the middle of the line between the pins 1 and 2
constexpr Point mista{392, 478};  // and between 3 and 4

struct Tlacitko {  // a pin's colour and its button
    stage::Colour barva;
    double x, y;
};
constexpr Tlacitko tlacitka[] = {
    {0xE0457B, 386, 14}, {0x9B6BE0, 716, 14}, {0xF0B429, 22, 397}, {0x2E9E5B, 728, 397}};

struct Zaskrtavaci {  // lines to choose
    const char *name, *klic;
    stage::Colour barva;
    double x, y;
    bool zaskrtnuto = false;
};
constexpr Zaskrtavaci zaskrtavaci[] = {
    {"CBrovnobezky", "circle_latitude", barva_site, 398, 188, true},
    {"CBpoledniky", "meridian", barva_site, 588, 188, true},
    {"CBobratnik1", "tropic_cancer", barva_obratnik, 398, 230},
    {"CBobratnik2", "tropic_capricorn", barva_obratnik, 588, 230},
    {"CBpolarniKruh1", "arctic_circle", barva_seda, 398, 272},
    {"CBpolarniKruh2", "antarctic_circle", barva_seda, 588, 272}};

struct Popisek {
    const char *name, *klic;
    stage::Colour barva;
    double x, y;  // the middle of its upper edge
};
constexpr Popisek popisky[] = {{"LabelSirka1", "latitude", bila, 570, 65},
                               {"LabelDelka1", "longitude", bila, 570, 99},
                               {"LabelSirka2", "latitude", 0x000000, 392, 383},
                               {"LabelDelka2", "longitude", 0x000000, 392, 428}};

TextFormat cislo(stage::Colour barva) {
    return {.size = 18, .colour = barva, .bold = true, .align = TextFormat::right};
}

class Souradnicova : public stage::Module {
public:
    Souradnicova();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }
    void geolokace(double latitude, double longitude, double, double, double, double,
                   double) override;

private:
    void nastavS0();
    void nakresliZemi(int rezim = 0);  // 0: the whole globe; 1 to 4: the angles of that pin
    void nastavSpendliky(int n);
    void nakresliCesty();
    Spendlik& spendlik(int n) { return *MCspendlik[n - 1]; }

    void nastavMesto(int n, bool hledat);
    void dokonciHledani();
    void mouseDOWNmesto(int n);

    void globeKlik(Point);
    void stepperChanged(int n);
    void vzdalenostSpendliku();

    void zastavit();
    void tocimeZemekouli();

    kit::Globe zeme{.polomer = polomer};
    int aktualni_spendlik = 4;
    bool spendlik_3 = true;         // the next tap sets pin 3, else pin 4
    bool kliknutoSpendlik = false;  // a tap or the device's position has set a pin
    bool tocitZemekouli = false;
    Hledani hledatMesto;

    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomer);
    Item& cesty = MCglobe.add("cesty");  // the shortest ones, between the pins of a pair
    std::array<Spendlik*, 4> MCspendlik;
    std::array<stage::Button*, 4> bMesto;
    std::array<stage::CheckBox*, 6> CB;
    std::array<Text*, 4> Label;
    Poloha poloha{*this, {454, 312}};
    stage::Slider& MCscrollX = add<stage::Slider>("MCscrollX", 170, true);
    stage::Slider& MCscrollZ = add<stage::Slider>("MCscrollZ", 170);
    Text& km1 = add<Text>("km1", "", cislo(bila));
    Text& km2 = add<Text>("km2", "", cislo(palette::ink));
    Ciselniky cisla3{*this, 3, {66, 368}}, cisla4{*this, 4, {454, 368}};
    VyberMesta mesto1{*this, 1, {424, 14}, {428, 66}}, mesto2{*this, 2, {572, 14}, {626, 66}};
    kit::LanguageRoute jazyk{
        *this,
        {"latitude", "longitude", "circle_latitude", "meridian", "tropic_cancer",
         "tropic_capricorn", "arctic_circle", "antarctic_circle"},
        "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (hledatMesto.probiha) {
                                           hledatMesto.krok(spendlik(aktualni_spendlik).misto,
                                                            zeme);
                                           nakresliZemi();
                                       }
                                       if (tocitZemekouli) tocimeZemekouli();
                                   }};
};

Souradnicova::Souradnicova() : Module(scena, 2) {
    kit::nightSky(art, scena.height);
    kit::airGlow(art, stredZeme, polomer);
    art.fill(palette::card).roundRect(12, 360, scena.width - 24, 132, 10).endFill();
    spojnice(art, mesta, 360, tlacitka[0].barva, tlacitka[1].barva, 0x7C97B8, bila);
    spojnice(art, mista, 644, tlacitka[2].barva, tlacitka[3].barva, palette::rule, palette::ink);
    km1.moveTo(mesta + Point{16, -11});
    km2.moveTo(mista + Point{16, -11});

    MCglobe.moveTo(stredZeme);
    MCglobe.handCursor = true;
    for (std::size_t i = 0; i < 4; ++i) {
        const std::string n = std::to_string(i + 1);
        const auto& [barva, x, y] = tlacitka[i];
        MCspendlik[i] = &MCglobe.add<Spendlik>("MCspendlik" + n, barva);
        bMesto[i] = &kit::addRoundButton(*this, "bMesto" + n, barva, znakSpendliku, x, y, 34);
        Label[i] = &add<Text>(popisky[i].name);
        Label[i]->moveTo(popisky[i].x, popisky[i].y);
    }
    for (std::size_t i = 0; i < CB.size(); ++i) {
        const Zaskrtavaci& z = zaskrtavaci[i];
        CB[i] = &add<stage::CheckBox>(z.name, "", 24);
        CB[i]->moveTo(z.x, z.y);
        CB[i]->setOn(z.zaskrtnuto);
        art.fill(z.barva).roundRect(z.x - 9, z.y + 1, 4, 22, 2).endFill();
    }

    MCscrollX.moveTo(354, 85);
    MCscrollZ.moveTo(82, 338);
    MCscrollZ.setTrack(draha);
    MCscrollX.setTrack([](stage::Drawing& track, double delka) {
        stage::Drawing lezici;
        draha(lezici, delka);
        track.add(lezici, {0, 1, 1, 0, 0, 0});
    });

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Souradnicova::nastavS0() {
    akceKresleni.start();

    // Labels side by side are set in one size.
    const auto pismo = [this](const auto& popisy, double sirka) {
        std::vector<std::string> texty;
        for (const auto& popis : popisy) texty.push_back(jazyk[popis.klic]);
        return stage::fitting(texty, {.size = 14}, sirka);
    };
    constexpr double sirkaPopisku = 106, sirkaVolby = 166, ctverecek = 30;  // px
    TextFormat format = pismo(popisky, sirkaPopisku);
    format.align = TextFormat::centre;
    for (std::size_t i = 0; i < Label.size(); ++i) {
        format.colour = popisky[i].barva;
        stage::cutText(*Label[i], jazyk[popisky[i].klic], format, sirkaPopisku);
    }
    format = pismo(zaskrtavaci, sirkaVolby - ctverecek);
    format.colour = bila;
    for (std::size_t i = 0; i < CB.size(); ++i) {
        CB[i]->setFormat(format);
        CB[i]->setWidth(sirkaVolby);
        CB[i]->setLabel(jazyk[zaskrtavaci[i].klic]);
        CB[i]->onChange = [this](bool) { nakresliZemi(); };
    }
    poloha.vyprazdni();

    for (int n = 1; n <= 4; ++n) {
        stage::Button& tlacitko = *bMesto[n - 1];
        tlacitko.onPress = [this, n](auto&) { mouseDOWNmesto(n); };
        tlacitko.onRelease = [this](auto&) { nakresliZemi(); };
    }
    MCglobe.onMove = [this](auto&) { zastavit(); };
    MCglobe.onTap = [this](const stage::Touch& touch) { globeKlik(touch.at); };
    cisla3.onChange = [this] { stepperChanged(3); };
    cisla4.onChange = [this] { stepperChanged(4); };
    mesto1.onChange = [this] { nastavMesto(1, true); };
    mesto2.onChange = [this] { nastavMesto(2, true); };

    MCscrollX.setRange(-nejrychleji, nejrychleji, 0);
    MCscrollZ.setRange(nejrychleji, -nejrychleji, 0);  // the globe's face goes with the thumb
    MCscrollX.onChange = [this](double) {
        MCscrollZ.setValue(0);
        tocitZemekouli = true;
    };
    MCscrollZ.onChange = [this](double) {
        MCscrollX.setValue(0);
        tocitZemekouli = true;
    };
    for (stage::Slider* slider : {&MCscrollX, &MCscrollZ}) {
        slider->setThumb(29);
        slider->onThumbRelease = [this] { zastavit(); };
    }

    // The start.
    zeme.otocenoX = 80;
    zeme.otocenoZ = 100;
    spendlik_3 = true;
    kliknutoSpendlik = tocitZemekouli = false;
    hledatMesto = {};
    mesto1.nastav(jazyk.code() == "cz" || jazyk.code() == "sk" ? zlin : praha);
    mesto2.nastav(rioDeJaneiro);
    nastavMesto(1, false);
    nastavMesto(2, false);
    cisla3.ukaz({});
    cisla4.ukaz({});
    spendlik(3).misto = spendlik(4).misto = {};
    vzdalenostSpendliku();
    aktualni_spendlik = 4;
    nakresliZemi();
}

// --- The globe

void Souradnicova::nakresliZemi(int rezim) {
    stage::Drawing& pen = MCglobe.get<Item>("MCkresleni").pen;
    const Place misto = spendlik(aktualni_spendlik).misto;
    cesty.visible = !rezim;
    if (rezim) {
        nakresliVysece(pen, zeme, misto);
        for (int n = 1; n <= 4; ++n) spendlik(n).visible &= n == rezim;
    } else {
        const Cary cary{CB[0]->isOn(), CB[1]->isOn(), CB[2]->isOn(),
                        CB[3]->isOn(), CB[4]->isOn(), CB[5]->isOn()};
        gp_sourad_geol::nakresliZemi(pen, zeme, cary, misto);
        for (int n = 1; n <= 4; ++n) nastavSpendliky(n);
        nakresliCesty();
    }
}

void Souradnicova::nakresliCesty() {
    cesty.pen.clear();
    for (const int n : {1, 3})
        nakresliCestu(cesty.pen, zeme, spendlik(n).misto, spendlik(n + 1).misto);
}

void Souradnicova::nastavSpendliky(int n) {
    spendlik(n).nastavSpendlik(zeme.dejSouradnice(spendlik(n).misto), polomer);
}

void Souradnicova::zastavit() {
    tocitZemekouli = false;
    MCscrollX.setValue(0);
    MCscrollZ.setValue(0);
}

void Souradnicova::tocimeZemekouli() {
    zeme.otocenoX = std::fmod(zeme.otocenoX + MCscrollX.value(), 360);
    zeme.otocenoZ = std::fmod(zeme.otocenoZ + MCscrollZ.value(), 360);
    nakresliZemi();
}

// --- Pins 1 and 2: cities

void Souradnicova::nastavMesto(int n, bool hledat) {
    if (n != aktualni_spendlik) dokonciHledani();
    const Place cil = misto((n == 1 ? mesto1 : mesto2).data());
    if (!hledat) spendlik(n).misto = cil;

    const auto cele = [](Place p) {
        return Place{stage::rounded(p.sirka), stage::rounded(p.delka)};
    };
    km1.setText(tisice(vzdalenost(cele(cil), cele(spendlik(3 - n).misto))));
    aktualni_spendlik = n;
    hledatMesto = {cil, hledat};
}

// A pin on its way arrives at once when something else begins.
void Souradnicova::dokonciHledani() {
    if (hledatMesto.probiha) spendlik(aktualni_spendlik).misto = hledatMesto.konec;
    hledatMesto.probiha = false;
}

void Souradnicova::mouseDOWNmesto(int n) {
    if (hledatMesto.probiha) return;
    tocitZemekouli = false;
    aktualni_spendlik = n;
    nakresliZemi(n);
}

// --- Pins 3 and 4: places of the user's own

void Souradnicova::globeKlik(Point kde) {
    if (std::hypot(kde.x, kde.y) > polomer) return;  // a pin's head reaches beyond the disc
    dokonciHledani();
    kliknutoSpendlik = true;
    const int n = spendlik_3 ? 3 : 4;
    spendlik_3 = !spendlik_3;
    spendlik(n).misto = zeme.dejTransformaceGeo(kde);
    (n == 3 ? cisla3 : cisla4).ukaz(spendlik(n).misto);
    aktualni_spendlik = n;
    vzdalenostSpendliku();
    nakresliZemi();
}

void Souradnicova::stepperChanged(int n) {
    dokonciHledani();
    spendlik(n).misto = (n == 3 ? cisla3 : cisla4).misto();
    aktualni_spendlik = n;
    vzdalenostSpendliku();
    nakresliZemi();
}

void Souradnicova::vzdalenostSpendliku() {
    km2.setText(tisice(vzdalenost(spendlik(3).misto, spendlik(4).misto)));
}

void Souradnicova::geolokace(double latitude, double longitude, double, double, double, double,
                             double) {
    poloha.ukaz({latitude, longitude});
    if (kliknutoSpendlik) return;

    // The first position sets pin 3.
    kliknutoSpendlik = true;
    spendlik_3 = !spendlik_3;
    spendlik(3).misto = {latitude, longitude};
    nastavSpendliky(3);
    nakresliCesty();
    cisla3.ukaz(spendlik(3).misto);
    vzdalenostSpendliku();
}

}  // namespace

const stage::Registration here = stage::simulation<Souradnicova>("gp_sourad_geol");

}  // namespace gp_sourad_geol
