// Heat that comes as radiation: a mirror follows the sun and gathers its rays on a glass of water,
// which warms up by day and cools at night.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_zareni_energie/dish.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mf_zareni_energie {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Sky, ground and rays go on to the edges of the screen.
constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr double obzor = 330;   // y
constexpr double hridel = 136;  // px from the focus to either end of the shaft

// The sun's way, in rad from the right over the top (by day) and below the ground (at night).
constexpr double prirustek = 1.0 / 24;  // s in a frame
constexpr double rychlost = 0.6;        // rad/s
constexpr double vychod = 3.1764992386296793, zapad = 6.2482787221397;
constexpr double vzdalenost = 1000;  // px from the focus
constexpr double startN = stage::radians(352), startS = stage::radians(188);

struct Slunce {
    bool ZMENA = true;    // it goes from right to left; else from left to right
    bool SMER = true;     // it is day
    double cas = startN;  // rad

    // While this is true its angle grows.
    bool roste() const { return ZMENA != SMER; }
    // False when the day or the night is over.
    bool krok() {
        cas += (roste() ? 1 : -1) * rychlost * prirustek;
        return roste() ? cas < zapad : cas > vychod;
    }
    // px from the focus: its way leans away from the viewer.
    Point misto() const {
        const double a = SMER ? cas : 2 * zapad - cas;
        const kit::Point3 p =
            kit::turnedX({vzdalenost * std::cos(a), vzdalenost * std::sin(a), 0}, -30);
        return {p.x, p.y};
    }
    double sytost() const;         // percent: 100 on the horizon, 0 at noon and at midnight
    stage::Colour obloha() const;  // white at noon, black at midnight
    double tma() const { return SMER ? 0 : 1 - sytost() / 100; }  // 1 at midnight
    double teplota() const;  // px that the thermometer's column is high
};

double Slunce::sytost() const {
    constexpr double poledne = 3 * stage::pi / 2;
    return 100 * std::abs(cas - poledne) / (stage::pi / 2);
}

stage::Colour Slunce::obloha() const {
    return SMER ? kit::HSB2RGB(230, sytost(), 100) : kit::HSB2RGB(230, 100, sytost());
}

// The morning warms more than the afternoon; the night cools evenly.
double Slunce::teplota() const {
    using stage::pi;
    const double cesta = roste() ? cas - pi : 2 * pi - cas;  // rad since sunrise, or sunset
    if (!SMER) return stage::onLine(cesta, {0, 75}, {pi, 25});
    return cesta < pi / 2 ? stage::onLine(cesta, {0, 25}, {pi / 2, 60})
                          : stage::onLine(cesta, {pi / 2, 60}, {pi, 75});
}

class Zareni : public stage::Module {
public:
    Zareni();

private:
    void postavKrajinu();
    void postavDrzak();
    void nakresliHridel();
    void postavSklenku(Item&, Item*& MClih);
    void postavTlacitka();

    void nastaveni();
    void kresleni();  // one step of the sun
    void pohybSlunce();
    void konecDne();
    void konecNoci();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikZmena();

    Slunce slunce;
    bool kreslit = false;
    bool HLEDAT = false;           // it runs only to the next mark
    double ZASTAVIT = 0;           // rad: that mark
    double uhelZ = 0, uhelZZ = 0;  // rad: the mirror's tilt by day, at night

    Item &MCpozadi = add("MCpozadi"), &hvezdy = add("hvezdy"), &opar = add("opar"),
         &svetlo = add("svetlo"), &zem = add("zem");
    Item &stin = zem.add("stin"), &stojan = zem.add("stojan");  // the mirror's shadow, its stand
    Item& loziska = add("loziska");                             // outside the mirror's wall
    Zrcadlo zrcadlo{*this, svetlo};
    Item &zar = add("zar"), &MCohnisko2 = add("MCohnisko2"), &MCsklenka = add("MCsklenka");
    Item* MClih;          // the thermometer's column
    Item* sklenkaNavrch;  // the glass again, which shines through the mirror
    Item* MClihNavrch;
    stage::Button *tlacitkoN, *tlacitkoS;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The picture

Zareni::Zareni() : Module(scena) {
    postavKrajinu();
    postavDrzak();
    postavSklenku(MCsklenka, MClih);
    zrcadlo.postavPredek(*this);
    // When the sun is low the mirror's near side hides the glass. It shines through, for it is the
    // one reading that matters.
    sklenkaNavrch = &add("sklenkaNavrch");
    postavSklenku(*sklenkaNavrch, MClihNavrch);
    postavTlacitka();
    nastaveni();
    pohybSlunce();
    akceKresleni.start();
}

// Hills along the whole horizon, this high.
void kresliKopce(Drawing& art, stage::Colour barva, double vyska, double hustota) {
    art.fill(barva).moveTo(-kit::beyond, obzor + 1);
    for (double x = -kit::beyond; x <= kit::beyond; x += 12) {
        const double vlna = std::sin(hustota * x) + 0.4 * std::sin(2.3 * hustota * x + 1);
        art.lineTo(x, obzor - vyska * (0.55 + 0.32 * vlna));
    }
    art.lineTo(kit::beyond, obzor + 1).endFill();
}

// The sky has one colour, which the time of day gives it. While the sun is low, haze lies over it.
void Zareni::postavKrajinu() {
    constexpr double b = kit::beyond, sirka = scena.width + 2 * b;
    MCpozadi.art.fill(slunce.obloha()).rect(-b, -b, sirka, b + obzor + 1).endFill();
    hvezdy.alpha = 0;
    hvezdy.art.fill(0xFFFFFF);
    for (int i = 0; i < 150; ++i) {  // strewn evenly, without chance
        const double x = std::fmod(i * 0.754878, 1), y = std::fmod(i * 0.569840, 1);
        hvezdy.art.circle(1300 * x - 330, 420 * y - 100, i % 7 == 0 ? 1.5 : 0.8);
    }
    hvezdy.art.endFill();
    opar.art.fill(stage::Gradient{.stops = {{0, 0x8FB3DC, 0.55},
                                            {0.55, 0xBFD3E8, 0.65},
                                            {0.85, 0xFFE3C2, 0.85},
                                            {1, 0xFFD9A8, 0.95}},
                                  .box = {0, 0, scena.width, obzor},
                                  .turn = 90});
    opar.alpha = slunce.sytost() / 100;
    opar.art.rect(-b, -b, sirka, b + obzor + 1).endFill();
    kresliKopce(zem.art, 0xA9BCA6, 30, 0.0093);
    kresliKopce(zem.art, 0x90AA84, 18, 0.0137);
    zem.art.fill(stage::Gradient{.stops = {{0, 0x7E9B62}, {1, 0x5B7648}},
                                 .box = {0, obzor, scena.width, scena.height - obzor},
                                 .turn = 90});
    zem.art.rect(-b, obzor, sirka, b).endFill();
    stin.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, palette::ink, 0.35}, {1, palette::ink, 0}},
                                  .box = {-150, 350, 300, 44}});
    stin.art.rect(-150, 350, 300, 44).endFill();
    // What carries the shaft stands as near as the mirror.
    Drawing& art = stojan.art;
    for (const double x : {ohnisko.x - hridel, ohnisko.x + hridel}) {
        kit::plate(art, {x - 5, ohnisko.y - 9, 10, 142}, 3, palette::wood);
        kit::plate(art, {x - 12, 387, 24, 7}, 2, palette::stone);
    }
    kit::plate(art, {ohnisko.x - hridel, ohnisko.y - 2.5, 2 * hridel, 5}, 2, palette::steel);
    for (const double x : {ohnisko.x - hridel, ohnisko.x + hridel})
        kit::plate(art, {x - 5, ohnisko.y - 9, 10, 18}, 3, palette::steel);
}

void Zareni::postavDrzak() {
    zar.moveTo(ohnisko);  // where the rays meet
    zar.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xFFFFFF}, {0.35, 0xFFF7B0, 0.85}, {1, 0xFFE04A, 0}},
                                 .box = {-84, -84, 168, 168}});
    zar.art.circle(0, 0, 84).endFill();
    MCohnisko2.moveTo(ohnisko);
    loziska.moveTo(ohnisko);
}

// The shaft inside the mirror, from one bearing in its wall to the other.
void Zareni::nakresliHridel() {
    Drawing &uvnitr = MCohnisko2.pen, &zvenku = loziska.pen;
    uvnitr.clear();
    zvenku.clear();
    const double vlevo = -zrcadlo.kudyHridel(-1, hridel), vpravo = zrcadlo.kudyHridel(1, hridel);
    kit::plate(uvnitr, {vlevo, -2.5, vpravo - vlevo, 5}, 2, palette::steel);
    kit::plate(uvnitr, {-30, -5, 60, 10}, 3, palette::steel);  // the ring around the glass
    for (const double x : {vlevo, vpravo}) {
        for (Drawing* strana : {&uvnitr, &zvenku})
            kit::plate(*strana, {x - 5, -9, 10, 18}, 3, palette::steel);
    }
}

void Zareni::postavSklenku(Item& MCsklenka, Item*& MClih) {
    MCsklenka.moveTo(ohnisko);
    MCsklenka.setScale(1.45);
    const kit::Face sklo = kit::beaker({-16, -24, 32, 46}, 6);
    kit::liquid(MCsklenka.art, sklo, -14);
    Item& MCteplomer = MCsklenka.add("MCteplomer");
    MCteplomer.y = 14;
    Drawing& teplomer = MCteplomer.art;
    teplomer.line(kit::edge, 0x4F7C99).fill(palette::card);
    teplomer.roundRect(-5.5, -88, 11, 92, 5.5).endFill().line(kit::thin, palette::ink);
    for (int i = 0; i <= 10; ++i)
        teplomer.moveTo(5.5, -25 - 5 * i).lineTo(i % 5 ? 3 : 1.5, -25 - 5 * i);
    teplomer.noLine();
    kit::ball(teplomer, 0, 0, 7, 0xD8322B);
    MClih = &MCteplomer.add("MClih");
    MClih->art.fill(0xD8322B).rect(-2, -10, 4, 10).endFill();
    MClih->setHeight(slunce.teplota());
    Drawing& predek = MCsklenka.add("predek").art;
    kit::veil(predek, sklo, -14);
    kit::glassWall(predek, sklo, 3);
}

void Zareni::postavTlacitka() {
    const kit::RunButtons beh(*this, kit::lowerLeft(*this));
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit && !HLEDAT; });
    beh.tlacitkoG.onTap = [this](auto&) {
        HLEDAT = false;
        kreslit = true;
    };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    // The sun over the horizon, and the way it goes.
    const auto zmena = [&](const char* jmeno, double smer) {
        auto& tlacitko = kit::addRoundButton(
            *this, jmeno, palette::blueButton,
            [smer](Drawing& bila) {
                bila.line(0.13, palette::card).arc(0, 0.3, 0.58, 180, 360).noLine();
                Drawing hrot;
                kit::arrowHead(hrot, palette::card, 90, 0.5);
                bila.add(hrot, stage::at(0.58 * smer, 0.62));
                bila.fill(palette::card).circle(0, -0.28, 0.24).endFill();
            },
            0.98 * scena.width - kit::Sizes(scena).runButton, beh.tlacitkoG.y);
        tlacitko.onTap = [this](auto&) { tlacitkoKlikZmena(); };
        return &tlacitko;
    };
    tlacitkoN = zmena("tlacitkoN", -1);
    tlacitkoS = zmena("tlacitkoS", 1);
    tlacitkoS->visible = false;
}

// --- Day and night

void Zareni::nastaveni() {
    slunce.cas = slunce.ZMENA ? startN : startS;
    slunce.SMER = true;
    kreslit = true;
}

void Zareni::kresleni() {
    const bool roste = slunce.roste();
    if (slunce.krok())
        pohybSlunce();
    else if (slunce.SMER)
        konecDne();
    else
        konecNoci();
    if (HLEDAT && (roste ? slunce.cas > ZASTAVIT : slunce.cas < ZASTAVIT && slunce.cas > 3.22))
        kreslit = false;
}

void Zareni::pohybSlunce() {
    const Point misto = slunce.misto();
    uhelZ = std::atan2(misto.y, vzdalenost);
    MCpozadi.colour = stage::ColourChange::tint(slunce.obloha());
    hvezdy.alpha = slunce.tma();
    stin.visible = zar.visible = slunce.SMER;
    stin.x = ohnisko.x - 0.1 * misto.x;  // away from the sun
    opar.alpha = slunce.sytost() / 100;
    zem.colour = stage::ColourChange::brightness(-0.6 * slunce.tma());
    for (Item* sloupec : {MClih, MClihNavrch}) sloupec->setHeight(slunce.teplota());
    const double zakryto = stage::share(slunce.sytost(), 70, 85);
    sklenkaNavrch->alpha = 0.45 * zakryto;
    zar.setScale(1 - 0.5 * zakryto);  // none of it is seen beside the mirror
    zrcadlo.natoc({.uhelY = 360 - stage::degrees(slunce.cas),
                   .naklon = slunce.SMER ? uhelZ : uhelZZ,
                   .cas = slunce.cas});
    nakresliHridel();
    zrcadlo.nakresliPoloviny();
    if (!slunce.SMER) return zrcadlo.nocniPrekryt();
    zrcadlo.denniPrekryt();
    zrcadlo.nakresliPaprsky(ohnisko + misto);
}

void Zareni::konecDne() {
    zrcadlo.smazPaprsky();
    if (!slunce.ZMENA) uhelZZ = uhelZ;
    slunce.SMER = false;
}

void Zareni::konecNoci() {
    if (slunce.ZMENA) uhelZZ = uhelZ;
    slunce.SMER = true;
}

// --- The buttons

void Zareni::tlacitkoKlikY() {
    kreslit = true;
    ZASTAVIT = stage::rounded(slunce.cas, 1) + (slunce.roste() ? 0.1 : -0.1);
    HLEDAT = true;
}

void Zareni::tlacitkoKlikR() {
    HLEDAT = false;
    slunce.cas = slunce.ZMENA ? startN : startS;
    kresleni();
    kreslit = false;
}

void Zareni::tlacitkoKlikZmena() {
    HLEDAT = false;
    slunce.ZMENA = !slunce.ZMENA;
    tlacitkoN->visible = slunce.ZMENA;
    tlacitkoS->visible = !slunce.ZMENA;
    slunce.cas = slunce.ZMENA ? startN : startS;
    kresleni();
}

}  // namespace

const stage::Registration here = stage::simulation<Zareni>("mf_zareni_energie");

}  // namespace mf_zareni_energie
