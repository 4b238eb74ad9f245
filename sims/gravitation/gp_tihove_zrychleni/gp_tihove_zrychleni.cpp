// Gravity by latitude. A student is dragged around the Earth; its turning takes a little off the
// weight, most on the equator and nothing on the poles.
#include "common/arrow.h"
#include "common/art.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/gp_tihove_zrychleni/model.h"
#include "sims/gravitation/gp_tihove_zrychleni/picture.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace gp_tihove_zrychleni {
namespace {

using stage::Colour;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

constexpr Colour seda = 0x666666;
constexpr int Fg = 62;                          // px: the Earth's pull ends so far below the feet
constexpr double delkaSipky = 8;                // px: an arrowhead
constexpr double lem = 3;                       // line widths: the light in which it is seen
constexpr stage::Rect rect{150, 30, 300, 300};  // where the handle may go
constexpr stage::Rect karta{490, 58, 138, 244};

struct Udaj {
    const char *name, *znak, *jednotka;
    Colour barva = palette::ink;
};
constexpr Udaj udaje[] = {{"textfi", "phi", "°"},
                          {"textFg", "F_g", "[N]", modra},
                          {"textFs", "F_s", "[N]", cervena},
                          {"textFG", "F_G", "[N]", fialova},
                          {"textg", "g", "[m/s^2]"}};

class TihoveZrychleni : public stage::Module {
public:
    TihoveZrychleni();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void nastavS0();
    void nastaveni();
    void kresleni();  // everything for the place to which the handle was moved
    void tocimeZemekouli();
    void nakresliSily(double uhel, double Fs);
    void ukaz(const char* udaj, const std::string& text) { get<Text>(udaj).setText(text); }
    Item& sipka(const char* name, Colour barva);
    Item& znak(const char* sila, Colour barva);

    kit::Globe zeme{.polomer = polomer, .otocenoX = 90, .otocenoZ = 100};
    bool kreslit = false;  // the student is being dragged

    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomer);
    Item &MCovladac = add("MCovladac"), &MCstudent = add("MCstudent");
    Item& MCbod = MCstudent.add("MCbod");
    Item& MCpaprsek = add("MCpaprsek");
    Item &MCsipkag = sipka("MCsipkag", modra), &MCsipkas = sipka("MCsipkas", cervena),
         &MCsipkaG = sipka("MCsipkaG", fialova);
    Item &znakg = znak("F_g", modra), &znaks = znak("F_s", cervena), &znakG = znak("F_G", fialova);
    Text& textSirka = add<Text>("textSirka");
    kit::LanguageRoute jazyk{*this, {"n", "s"}, "s0"};
};

TihoveZrychleni::TihoveZrychleni() : Module(scena, 2) {
    kit::starrySky(*this);
    nakresliPozadi(art);
    kit::solidCard(art, karta);
    double radek = karta.y + 16;
    for (const Udaj& u : udaje) {
        kit::addValue(*this, u.name, u.znak, u.jednotka, karta.x + 12, radek,
                      {.size = 15, .colour = u.barva});
        radek += 47;
    }
    MCglobe.moveTo(stred);
    nakresliStudenta(MCstudent.art);
    nakresliOvladac(MCovladac.art);
    MCbod.y = -teziste;
    MCbod.art.fill(palette::card)
        .circle(0, 0, 2.6)
        .endFill()
        .fill(palette::ink)
        .circle(0, 0, 1.7)
        .endFill();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

// Its tip at (0, 0); it points left.
Item& TihoveZrychleni::sipka(const char* name, Colour barva) {
    Item& hrot = add(name);
    hrot.art.line(2, 0xFFFFFF, 0.85)
        .polygon({{0, 0}, {delkaSipky, -0.4 * delkaSipky}, {delkaSipky, 0.4 * delkaSipky}})
        .noLine();
    kit::arrowHead(hrot.art, barva, 180, delkaSipky);
    return hrot;
}

// The name of a force, beside its arrow.
Item& TihoveZrychleni::znak(const char* sila, Colour barva) {
    constexpr double pismo = 14;
    const double sirka = stage::formulaWidth(sila, pismo) + 8;
    Item& znak = add(sila);
    znak.finger = stage::Finger::through;
    znak.art.fill(palette::card, 0.9).roundRect(-sirka / 2, -9, sirka, 18, 5).endFill();
    znak.art.add(stage::formula(sila, pismo, barva), stage::at(4 - sirka / 2, -8));
    return znak;
}

void TihoveZrychleni::nastavS0() {
    textSirka.setFormat({.size = 12, .colour = cervena});
    textSirka.moveTo(karta.x + 64, karta.y + 18.6);
    ukaz("textFg", kit::fixed(3, gravitacni));

    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(rect);
        kreslit = true;
    };
    MCovladac.onMove = [this](auto&) {
        if (kreslit) kresleni();
    };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        kreslit = false;
    };
    nastaveni();
}

void TihoveZrychleni::nastaveni() {
    constexpr double uhel = stage::radians(-49);  // Central Europe
    MCovladac.moveTo(stred + stage::polar(polomer, uhel));
    kresleni();
}

void TihoveZrychleni::kresleni() {
    tocimeZemekouli();
    const Point kde = MCovladac.place() - stred;
    const double a = std::atan2(kde.y, kde.x);
    const int L = int(std::abs(stage::rounded(stage::degrees(a))));
    const int fi = kde.x >= 0 ? L : 180 - L;
    const Sily F = sily(fi);

    ukaz("textfi", std::to_string(fi));
    textSirka.setText(fi == 0 ? "" : jazyk[kde.y < 0 ? "n" : "s"]);
    ukaz("textFs", kit::fixed(3, F.odstrediva));
    ukaz("textFG", kit::fixed(3, F.tihova));
    ukaz("textg", kit::desetiny2(zrychleni(fi, F)));

    MCstudent.moveTo(stred + stage::polar(polomer, a));
    MCstudent.rotation = MCovladac.rotation = std::floor(stage::degrees(a)) + 90;
    MCovladac.scaleX = kde.x * kde.y > 0 ? -1 : 1;  // the handle stands on the side of the pole
    nakresliSily(a, F.odstrediva);
    MCovladac.moveTo(MCstudent.place());
}

void TihoveZrychleni::tocimeZemekouli() {
    zeme.otocenoZ = std::fmod(zeme.otocenoZ - 5, 360);
    Item& vrstva = MCglobe.get<Item>("MCkresleni");
    vrstva.setScale(1 / jemnost);
    nakresliZemi(vrstva.pen, zeme);
}

void TihoveZrychleni::nakresliSily(double uhel, double Fs) {
    stage::Drawing& paprsek = MCpaprsek.pen;
    const auto cara = [&](Point od, Point po, Colour barva, double tloustka = 1) {
        paprsek.line(lem * tloustka, 0xFFFFFF, 0.85 * tloustka).moveTo(od).lineTo(po);
        paprsek.line(tloustka, barva).moveTo(od).lineTo(po);
    };
    const Point u = stage::polar(1, uhel), S = MCstudent.place(), B = S - u * MCbod.y;
    paprsek.clear();

    // The Earth's pull, towards its middle.
    const Point g = S - u * (Fg + 2);
    cara(B, S - u * Fg, modra);
    MCsipkag.moveTo(g);
    MCsipkag.rotation = std::floor(stage::degrees(uhel));

    // The centrifugal force, away from the axis, 200 times as long.
    const double delka = 200 * Fs * 100 / gravitacni, strana = S.x < stred.x ? -1 : 1;
    const Point s = B + Point{strana * (delka + 2), 0};
    cara(B, B + Point{strana * delka, 0}, cervena);
    MCsipkas.moveTo(s);
    MCsipkas.setWidth(std::min(delka, delkaSipky));
    MCsipkas.rotation = strana < 0 ? 0 : 180;

    // Both together: the weight.
    const Point G = g + s - B;
    const double zpet = std::atan2(G.y - B.y, G.x - B.x) + stage::pi;
    cara(B, G + stage::polar(6, zpet), fialova);
    MCsipkaG.moveTo(G);
    MCsipkaG.rotation = std::floor(stage::degrees(zpet));
    cara(g, G, seda, 0.5);
    cara(G, s, seda, 0.5);

    // The names stand outside the parallelogram.
    constexpr double vedle = 15;  // px
    const Point kolmo = Point{-u.y, u.x} * (u.y * strana > 0 ? vedle : -vedle);
    znakg.moveTo(g + kolmo);
    znakG.moveTo(G - kolmo);
    constexpr double zaNim = 38;  // px: a shorter arrow's name would lie on him
    znaks.moveTo(s + (delka < zaNim ? Point{16 * strana, 0} : Point{-8 * strana, -vedle}));
    znaks.visible = delka > delkaSipky;
}

}  // namespace

const stage::Registration here = stage::simulation<TihoveZrychleni>("gp_tihove_zrychleni");

}  // namespace gp_tihove_zrychleni
