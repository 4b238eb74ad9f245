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
#include "common/soft_ground.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace opt_certeleso {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600};
constexpr kit::Sizes velikosti{scena};
constexpr double h = 6.626176e-34, k = 1.380662e-23, c = 299792458;  // J s, J/K, m/s
constexpr double nejvyssi = 6.4745e71;  // of Planck's curve at 6000 K, before its scale
constexpr double konstanta = 2 * stage::pi * h / (c * c), pomer = 1 / nejvyssi / konstanta;
constexpr double nejteplejsi = 10000;        // K
constexpr int bodu = 319;                    // of a curve, every 10 nm
constexpr double osa = 360, jednotka = 354;  // px: the axis, and the height of 1
constexpr stage::Colour barvaP = 0x009900, barvaRJ = 0xFF00FF, barvaW = 0xFF0000;

double frekvence(int i) { return c / (i * 1e-8); }

constexpr double patTeplomeru = 540;  // px: the y of its column's foot
constexpr double xTeplomeru = 852;    // px: its numbers end before the app's strip
constexpr double vrsek = 8;           // px: the round end of its column, half of it above the rest
double vyskaTeploty(double T) { return patTeplomeru - 10 - vrsek / 2 - 430 * T / nejteplejsi; }

// The colour that a body glows with.
stage::Colour barvaZareni(double T) {
    struct Bod {
        double T;
        stage::Colour barva;
    };
    constexpr Bod body[] = {{2800, 0xFFA040}, {3500, 0xFFBE6E}, {4500, 0xFFDCA8}, {5800, 0xFFF3DC},
                            {6600, 0xFFFFFF}, {8000, 0xDDE6FF}, {10000, 0xBCD0FF}};
    for (std::size_t i = 1; i < std::size(body); ++i) {
        if (T <= body[i].T)
            return stage::mix(body[i - 1].barva, body[i].barva,
                              (T - body[i - 1].T) / (body[i].T - body[i - 1].T));
    }
    return body[std::size(body) - 1].barva;
}

class CerneTeleso : public stage::Module {
public:
    CerneTeleso();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavGraf();
    void postavTeplomer();
    void postavZdroje();
    void nastavS0();
    void zmena();
    void ukazatPlancka();
    void ukazatRayleighJeans();
    void ukazatWienPosunovaci();
    void umistiVzorec();
    double rayleighJeans(int i) const;  // in parts of the axis' unit
    void posunTeplomeru();

    double T = 6000;  // K
    bool RJvidet = false, WPvidet = false;

    Item& okno = add("okno");  // the curves run off its top
    Item &MCduha = okno.add("MCduha"), &MCgraf = okno.add("MCgraf"),
         &MCrayleighJeans = okno.add("MCrayleighJeans"),
         &MCwienPosunovaci = okno.add("MCwienPosunovaci");
    Item& osy = add("osy");
    Item& vrcholNahore = add("vrcholNahore");  // points to the peak above the chart, or on its axis
    Item& sipka = vrcholNahore.add("sipka");
    stage::Text& vlnovaDelka =
        vrcholNahore.add<stage::Text>("vlnovaDelka", "",
                                      stage::TextFormat{.size = velikosti.label,
                                                        .colour = barvaP,
                                                        .bold = true,
                                                        .align = stage::TextFormat::centre},
                                      60.0, 48.0);
    Item &MCwpVzorec = add("MCwpVzorec"), &MCrjVzorec = add("MCrjVzorec");
    Item &bod = MCwpVzorec.add("bod"), &vzorec = MCwpVzorec.add("vzorec");
    stage::Text& LPZ =
        add<stage::Text>("LPZ", "", stage::TextFormat{.size = velikosti.label, .colour = barvaP});
    stage::CheckBox &CRJ = add<stage::CheckBox>("CRJ", "", 30),
                    &CWp = add<stage::CheckBox>("CWp", "", 30);
    Item &MCteplomer = add("MCteplomer"), &MClih = MCteplomer.add("MClih"),
         &MCvrsek = MCteplomer.add("MCvrsek");
    Film& MCslunce = add<Film>(
        "MCslunce", 45,
        [](stage::Drawing& art, int stav) {
            const stage::Colour barva =
                barvaZareni(2800 + (stav - 0.5) * (nejteplejsi - 2800) / 45);
            const stage::Gradient zare{.kind = stage::Gradient::radial,
                                       .stops = {{0, 0xFFFFFF},
                                                 {0.35, barva},
                                                 {0.5, stage::mix(barva, 0xE08A00, 0.25)},
                                                 {0.51, barva, 0.5},
                                                 {1, barva, 0}},
                                       .box = {-58, -58, 116, 116}};
            art.fill(zare).circle(0, 0, 58).endFill();
        },
        false);
    Film& MCsvicka = add<Film>(
        "MCsvicka", 2, [](stage::Drawing& art, int stav) { kit::candle(art, 58, stav == 2); },
        false);
    Film& MCzarovka = add<Film>(
        "MCzarovka", 2,
        [](stage::Drawing& art, int stav) { kit::lamp(art, kit::Lamp::zarovka, stav == 2); },
        false);
    Film& MCzarivka = add<Film>(
        "MCzarivka", 2,
        [](stage::Drawing& art, int stav) { kit::lamp(art, kit::Lamp::zarivka, stav == 2); },
        false);
    kit::Pair teplota{*this,
                      "1",
                      {0, nejteplejsi, 6000, 1, 100},
                      {.x = 28, .y = 478, .width = 622, .symbol = "T", .unit = "[K]"},
                      [this] { zmena(); }};
    kit::LanguageRoute jazyk{
        *this, {"plancks_law", "rayleigh_jeans_law", "wiens_displacement_law"}, "s0"};
};

CerneTeleso::CerneTeleso() : Module(scena, 2) {
    kit::paper(*this);
    kit::card(art, {8, 4, 660, 430});
    kit::card(art, {8, 442, 660, 150});
    postavGraf();
    postavTeplomer();
    postavZdroje();
    label(2, "s0");
    ruleOnce(2, [this] { nastavS0(); });
}

void CerneTeleso::postavGraf() {
    okno.clip = stage::Rect{20, 8, 640, 373};
    for (Item* vrstva : {&MCgraf, &MCrayleighJeans, &MCwienPosunovaci}) vrstva->moveTo(20, 20);
    MCduha.moveTo(20, 380);
    for (int i = 0; i < 360; ++i) {  // every nanometre from 400 to 760
        const double x = 80 + 0.2 * i;
        MCduha.art.line(1, kit::getColorFromWaveLength(400 + i)).moveTo(x, 0).lineTo(x, -380);
    }
    MCduha.art.noLine();

    stage::Drawing& o = osy.art;
    constexpr stage::Rect mizi{21, 8, 640, 18};  // px: curves go on above
    o.fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, 0xFFFFFF, 0}}, .box = mizi, .turn = 90});
    o.rect(mizi.x, mizi.y, mizi.width, mizi.height).endFill();
    kit::arrow(o, {20, 380}, {20, 6}, palette::softInk, 1.5);
    kit::arrow(o, {20, 380}, {668, 380}, palette::softInk, 1.5);
    for (int nm = 500; nm <= 3000; nm += 500) {
        const double x = 20 + nm / 5.0;
        o.line(1.5, palette::softInk).moveTo(x, 380).lineTo(x, 386).noLine();
        o.add(stage::outlines(std::to_string(nm),
                              {.size = velikosti.smallest, .colour = palette::softInk}),
              stage::at(x - 18, 387));
    }
    o.add(stage::formula("lambda [(nm)]", velikosti.label, palette::ink), stage::at(588, 406));
    stage::Drawing& svisla = add("svislaOsa").art;  // its name stays clear of steep curves
    svisla.fill(0xFFFFFF, 0.85).roundRect(26, 8, 36, 28, 5).endFill();
    svisla.add(stage::formula("M_lambda", velikosti.label, palette::ink), stage::at(30, 8));

    kit::arrow(sipka.art, {0, 25}, {0, 0}, barvaP, 3);
    kit::softGround(vrcholNahore, 0xFFFFFF, kit::thinRim);
    vlnovaDelka.x = -30;

    LPZ.moveTo(84, 408);
    vzorec.art.fill(0xFFFFFF, 0.85).roundRect(40, -16, 112, 46, 8).endFill();
    vzorec.art.add(stage::formula("lambda_{max} = {b}/{T}", 20, barvaW), stage::at(46, -8));
    bod.art.line(2, barvaW).fill(0xFFFFFF).circle(0, 0, 5).endFill().noLine();
    MCrjVzorec.moveTo(470, 120);
    MCrjVzorec.art.add(stage::formula("M_lambda = {2 pi c k T}/{lambda^4}", 20, barvaRJ));
}

void CerneTeleso::postavTeplomer() {
    constexpr double delka = 440;
    MCteplomer.moveTo(xTeplomeru, patTeplomeru);
    stage::Drawing& t = MCteplomer.art;
    t.line(1.5, 0x8FA6B8)
        .fill(0xF7FBFE)
        .roundRect(-15, -delka - 26, 30, delka + 46, 15)
        .endFill()
        .noLine();
    kit::ball(t, 0, 18, 24, barvaW);
    for (int i = 0; i <= 10; ++i) {
        const double y = vyskaTeploty(1000 * i) - patTeplomeru;
        t.line(1.25, palette::ink).moveTo(-15, y).lineTo(-7, y).noLine();
        if (i % 2 == 0)
            t.add(stage::outlines(std::to_string(i * 1000),
                                  {.size = velikosti.smallest, .colour = palette::softInk}),
                  stage::at(17, y - 10));
    }
    t.add(stage::outlines("K", {.size = 18, .colour = palette::ink, .bold = true}),
          stage::at(-6, -delka - 50));
    MClih.art.fill(barvaW).rect(-5, -100, 10, 100).endFill();
    MCvrsek.art.fill(barvaW).roundRect(-5, 0, 10, vrsek, 4).endFill();
}

// Each stands beside the temperature that it shines with, before a dark wall: the candle on a
// shelf, the lamps on their cords.
void CerneTeleso::postavZdroje() {
    constexpr stage::Rect zed{676, 8, 150, 584};
    constexpr double police = 562;  // px: its y
    art.fill(stage::Gradient{.stops = {{0, 0x2B3542}, {1, 0x10161D}}, .box = zed, .turn = 90})
        .roundRect(zed.x, zed.y, zed.width, zed.height, 14)
        .endFill();
    kit::plate(art, {zed.x + 30, police, zed.width - 60, 8}, 3, palette::wood);
    const struct {
        Film& zdroj;
        double x, T;
    } zdroje[] = {{MCsvicka, 751, 1000}, {MCzarovka, 792, 2800}, {MCzarivka, 708, 5500}};
    for (const auto& z : zdroje) {
        const double y = vyskaTeploty(z.T);
        z.zdroj.moveTo(z.x, y);
        art.line(1.5, palette::softInk, 0.7)
            .moveTo(zed.right(), y)
            .lineTo(xTeplomeru - 15, y)
            .noLine();
        if (&z.zdroj == &MCsvicka) continue;
        z.zdroj.setScale(0.62);
        art.line(2.5, 0x4C5865).moveTo(z.x, zed.y).lineTo(z.x, y - 66).noLine();
    }
    MCslunce.moveTo(751, 96);
}

void CerneTeleso::nastavS0() {
    LPZ.setText(jazyk["plancks_law"]);
    const struct {
        stage::CheckBox& box;
        const char* klic;
        stage::Colour barva;
        double x;
        bool CerneTeleso::*videt;
        void (CerneTeleso::*ukazat)();
        Item& vzorec;
    } volby[] = {{CRJ, "rayleigh_jeans_law", barvaRJ, 24, &CerneTeleso::RJvidet,
                  &CerneTeleso::ukazatRayleighJeans, MCrjVzorec},
                 {CWp, "wiens_displacement_law", barvaW, 324, &CerneTeleso::WPvidet,
                  &CerneTeleso::ukazatWienPosunovaci, MCwpVzorec}};
    for (const auto& v : volby) {
        v.box.moveTo(v.x, 540);
        v.box.setFormat({.size = velikosti.label, .colour = v.barva});
        v.box.setLabel(jazyk[v.klic]);
        v.vzorec.visible = false;
        v.box.onChange = [this, videt = v.videt, ukazat = v.ukazat, &vzorec = v.vzorec](bool on) {
            this->*videt = on;
            (this->*ukazat)();
            vzorec.visible = on;
        };
    }
    teplota.stepper.setFormat({.size = 18, .colour = barvaW});
    zmena();
}

void CerneTeleso::zmena() {
    ukazatPlancka();
    ukazatRayleighJeans();
    posunTeplomeru();
}

// M = f^5 / (e^(h f / k T) - 1), scaled. All above the curve is covered, so that the colours show
// under it.
void CerneTeleso::ukazatPlancka() {
    T = teplota.value();
    stage::Drawing& pen = MCgraf.pen;
    std::vector<stage::Point> krivka{{0, osa}};
    int vrchol = 0;
    double nejvic = 0;
    for (int i = 1; i <= bodu; ++i) {
        const double f = frekvence(i), ro = T > 0 ? std::pow(f, 5) * konstanta * pomer /
                                                        (std::exp(h * f / (k * T)) - 1)
                                                  : 0;
        krivka.push_back({2.0 * i, osa - jednotka * ro});
        if (ro > nejvic) {
            nejvic = ro;
            vrchol = i;
        }
    }
    pen.clear();
    pen.fill(0xFFFFFF).moveTo(0, -800);
    for (const stage::Point p : krivka) pen.lineTo(p);
    pen.lineTo(640, -800).endFill().line(2, barvaP).polyline(krivka).noLine();
    MCwpVzorec.moveTo(2 * vrchol + 20, osa - jednotka * nejvic + 20);
    // That of a body below 910 K lies beyond the right end, and without heat there is none.
    bod.visible = vrchol > 0 && vrchol < bodu && MCwpVzorec.y >= okno.clip->y;
    constexpr double nizko = 6;  // px: a lower curve isn't told from the axis
    const bool naOse = bod.visible && jednotka * nejvic < nizko;
    vrcholNahore.visible = naOse || MCwpVzorec.y < okno.clip->y;
    vrcholNahore.moveTo(MCwpVzorec.x, naOse ? MCwpVzorec.y - 8 : 12);
    sipka.rotation = naOse ? 180 : 0;
    vlnovaDelka.y = naOse ? -74 : 28;  // in two lines, clear of the curve
    vlnovaDelka.setText(std::to_string(10 * vrchol) + " nm");
    umistiVzorec();
}

// Wien's formula stands beside the peak, or above a low curve, on the side where the chart has
// room, and right of the other curve if that is seen: it falls with the fourth power of i. Without
// a peak on the chart it stands where no curve comes.
void CerneTeleso::umistiVzorec() {
    constexpr double levyOkraj = 40, dolniOkraj = 30;  // px: of the formula's ground
    vzorec.y = std::max(26 - MCwpVzorec.y, -48.0);
    vzorec.x = MCwpVzorec.x > 500 ? -192 : bod.visible ? 0 : 300 - MCwpVzorec.x;
    if (!RJvidet || vzorec.x != 0) return;
    const double dole = (osa + 20 - MCwpVzorec.y - vzorec.y - dolniOkraj) / jednotka;
    const double krivka = 20 + 2 * std::pow(rayleighJeans(1) / dole, 0.25);
    vzorec.x = std::max(0.0, krivka + 4 - MCwpVzorec.x - levyOkraj);
}

// M = 2 pi f^4 k T / c^2, scaled as Planck's curve.
double CerneTeleso::rayleighJeans(int i) const {
    const double f = frekvence(i);
    return 2 * stage::pi * std::pow(f, 4) * k * T / (c * c) * pomer;
}

void CerneTeleso::ukazatRayleighJeans() {
    constexpr double vysoko = -9999;  // px: the y that no screen shows
    stage::Drawing& pen = MCrayleighJeans.pen;
    pen.clear();
    umistiVzorec();
    if (!RJvidet || T == 0) return;  // without heat there is nothing to draw
    pen.line(2, barvaRJ).moveTo(0, vysoko);
    for (int i = 1; i <= bodu; ++i)
        pen.lineTo(2 * i, std::max(osa - jednotka * rayleighJeans(i), vysoko));
}

// Through the peaks of Planck's curves for all temperatures: they lie at b / T, T^5 high.
void CerneTeleso::ukazatWienPosunovaci() {
    stage::Drawing& pen = MCwienPosunovaci.pen;
    pen.clear();
    if (!WPvidet) return;
    constexpr double vrchol = 96.6;  // px: the peak's x at 6000 K
    std::vector<stage::Point> krivka;
    for (double x = 60; x <= 2 * bodu; ++x)
        krivka.push_back({x, osa - jednotka * std::pow(vrchol / x, 5)});
    pen.line(2, barvaW).polyline(krivka).noLine();
}

void CerneTeleso::posunTeplomeru() {
    const struct {
        Film& zdroj;
        double T;
    } zdroje[] = {{MCsvicka, 1000}, {MCzarovka, 2800}, {MCzarivka, 5500}};
    for (const auto& z : zdroje) z.zdroj.goTo(std::abs(T - z.T) < 100 ? 2 : 1);
    MClih.setHeight(430 * T / nejteplejsi + 10);
    MCvrsek.y = MClih.y - MClih.height() - MCvrsek.height() / 2;
    MCslunce.visible = T >= 2800;
    if (MCslunce.visible) MCslunce.goTo(std::max(int((T - 2800) * 45 / (nejteplejsi - 2800)), 1));
}

}  // namespace

const stage::Registration here = stage::simulation<CerneTeleso>("opt_certeleso");

}  // namespace opt_certeleso
