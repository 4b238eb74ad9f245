// A horizontal throw as two motions at once: uniform across, free fall down.

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "sims/gravitation/common/hills.h"
#include "sims/gravitation/common/launch.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_skladani_pohybu {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr unsigned g = 10;                         // m/s2
constexpr unsigned vyska = 245;                    // m: of the cliff; a metre is a px
constexpr double delta = 1.0 / 12, konecLetu = 7;  // s
constexpr unsigned kopieKazdych = 18;              // frames
constexpr double pruzina = 56, naMetr = -0.41;  // px: the released spring, and how speed presses it
constexpr double zem = 336, vyskaStartu = zem - vyska;  // y of the ground and of the start
constexpr double sirkaBananu = 24, deska = 5;           // px: and the spring's end plate
constexpr double velikostGorily = 1.5;

class Skladani : public stage::Module {
public:
    Skladani();

private:
    void kresliKrajinu();
    Item& novyBanan(const char* name, double sytost, Point kde);
    void natahni(double delkaPruziny);
    void kopie();
    void spoj(Item& cary, Point banan) const;  // with its two projections
    void nastaveni();
    bool vystrel();
    void kresleni();
    void banany();

    // x = v0 t, y = h - g t^2 / 2
    double cas = 0;          // s: t
    double v0 = 60;          // m/s
    unsigned pocitadlo = 0;  // steps of the flight
    std::vector<Item*> poleObjektu;
    const Point start{pruzina - 2 + deska, vyskaStartu};

    // What joins the three bananas of one moment: those that stay, and those that fly.
    Item &spojnice = add("spojnice"), &spojniceLetu = add("spojniceLetu");
    Item& MCpodnos = add("MCpodnos");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 20.0, 8, 2.0);
    Item &opora = add("opora"), &MCcastPr = add("MCcastPr");  // the plates at its ends
    kit::Gorila& MCgorila = add<kit::Gorila>("MCgorila");
    Item &MCbananD = novyBanan("MCbananD", 0.75, start),
         &MCbananR = novyBanan("MCbananR", 0.75, start), &MCbanan = novyBanan("MCbanan", 1, start);
    kit::WayOut& mimo = add<kit::WayOut>("mimo", stage::Rect{0, 0, scena.width, zem});
    stage::Text *textV0, *textT, *textX, *textY;
    kit::Pair rychlost{*this,
                       "1",
                       {0, 100, 60},
                       {.x = 190, .y = 374, .width = 372, .symbol = "v_0", .unit = "[m/s]"},
                       [this] { nastaveni(); }};
    kit::Launch let{*this, {12, 354}, 40, [this] { return vystrel(); }, [this] { kresleni(); }};
};

Skladani::Skladani() : Module(scena) {
    kresliKrajinu();
    MCpruzina.moveTo(0, vyskaStartu - 4);
    MCpruzina.rotation = -90;
    MCcastPr.y = vyskaStartu - 4;
    kit::plate(MCcastPr.art, {0, -12, deska, 24}, 1.5, palette::steel);
    MCgorila.moveTo(start.x + 410, zem - 35 * velikostGorily);
    MCgorila.setScale(velikostGorily);

    kit::card(art, {100, 10, 512, 40});
    kit::card(art, {180, 354, 390, 40});
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double x) {
        return &kit::addValue(*this, name, znak, jednotka, x, 19, {.size = 17});
    };
    textV0 = udaj("textV0", "v_0", "[m/s]", 114);
    textT = udaj("textT", "t", "[s]", 268);
    textX = udaj("textX", "x", "[m]", 376);
    textY = udaj("textY", "y", "[m]", 494);

    let.tlacitka.tlacitkoR.onTap = [this](auto&) { nastaveni(); };
    nastaveni();
}

void Skladani::kresliKrajinu() {
    kit::outdoors(*this, zem);
    kit::hills(*this, zem);
    backdrop.fill(0xC9B08F).rect(-kit::beyond, 106, kit::beyond, zem - 106).endFill();
    backdrop.fill(0x8CBF6A).rect(-kit::beyond, 104, kit::beyond, 9).endFill();
    kit::cloud(art, 452, 160, 76);
    kit::cloud(art, 572, 122, 54);
    // The cliff that the spring stands on, as high as the throw.
    art.line(1, 0x7E6A55)
        .fill(stage::Gradient{.stops = {{0, 0xC9B08F}, {1, 0x94795B}}, .box = {0, 100, 62, 240}})
        .path("M-3000 106H56L60 118L54 160L62 214L55 268L66 336H-3000Z")
        .endFill()
        .noLine();
    art.fill(0x8CBF6A)
        .path("M0 104H58C60 108 56 112 50 111C36 114 20 110 0 113H-3000V104Z")
        .endFill();
    // Metres up the cliff, and along the ground from below the banana's middle, as far as a throw
    // can go.
    const stage::TextFormat cislo{.size = 11, .colour = palette::ink, .bold = true};
    for (int m = 0; m <= 700; m += 50) {
        const double x = start.x + sirkaBananu / 2 + m, y = zem - m;
        const std::string text = std::to_string(m) + (m == 200 ? " m" : "");
        const double sirka = stage::measure(text, cislo).width;
        art.line(1.25, palette::ink).moveTo(x, zem).lineTo(x, zem + (m % 100 ? 3 : 5));
        if (m > 0 && m <= 200) art.moveTo(42, y).lineTo(50, y);
        art.noLine();
        if (m % 100 == 0 && x + sirka / 2 < kit::rightEdge(*this))
            art.add(stage::outlines(text, cislo), stage::at(x - sirka / 2, zem + 3));
        if (m > 0 && m <= 200) art.add(stage::outlines(text, cislo), stage::at(39 - sirka, y - 7));
    }
    for (const Point palma : {Point{196, 62}, {250, 44}, {566, 84}})  // px: where, how high
        kit::palm(art, palma.x, zem + 3, palma.y);
    MCpodnos.moveTo(0, vyskaStartu + 7);
    kit::plate(MCpodnos.art, {1, 0, 57, 9}, 2, palette::wood);
    opora.y = MCpodnos.y;
    kit::plate(opora.art, {0.5, -23, 8, 24}, 1.5, palette::steel);
}

Item& Skladani::novyBanan(const char* name, double sytost, Point kde) {
    Item& banan = add(name);
    kit::banana(banan.art, 0, -sirkaBananu / 3, sirkaBananu);  // it lies on its origin
    if (sytost < 1)
        banan.colour = {.factor = {0.75, 0.85, 1},
                        .offset = {10, 20, 60}};  // the projections are pale
    banan.alpha = sytost;
    banan.moveTo(kde);
    return banan;
}

void Skladani::natahni(double delkaPruziny) {
    MCpruzina.setHeight(delkaPruziny);
    MCcastPr.x = delkaPruziny - 2;
    for (Item* banan : {&MCbanan, &MCbananD, &MCbananR}) banan->moveTo(MCcastPr.x + deska, start.y);
}

void Skladani::kopie() {
    for (const Item* banan : {&MCbananD, &MCbananR, &MCbanan})
        poleObjektu.push_back(&novyBanan("", banan == &MCbanan ? 1 : 0.6, banan->place()));
    spoj(spojnice, MCbanan.place());
}

// Up to where it would be without gravity, and across to where it would be without speed.
void Skladani::spoj(Item& cary, Point banan) const {
    const Point stred{sirkaBananu / 2, -sirkaBananu / 6}, zde = banan + stred, od = start + stred;
    const stage::LineStyle styl{.width = 1, .colour = palette::softInk, .alpha = 0.6};
    constexpr double odstup = 7, odstupX = 14;  // px that the bananas take
    if (zde.y - od.y > 2 * odstup)
        kit::dashed(cary.pen, {zde.x, od.y + odstup}, {zde.x, zde.y - odstup}, styl, {4, 3});
    if (zde.x - od.x > 2 * odstupX)
        kit::dashed(cary.pen, {od.x + odstupX, zde.y}, {zde.x - odstupX, zde.y}, styl, {4, 3});
}

void Skladani::nastaveni() {
    let.nastav();
    cas = 0;
    pocitadlo = 0;
    v0 = rychlost.value();
    textV0->setText(stage::text(v0));
    textT->setText("0.0");
    textX->setText("0.0");
    textY->setText("245.0");
    natahni(naMetr * v0 + pruzina);
    for (Item* banan : poleObjektu) remove(*banan);
    poleObjektu.clear();
    spojnice.pen.clear();
    spojniceLetu.pen.clear();
    mimo.visible = false;
}

bool Skladani::vystrel() {
    if (v0 <= 0) return false;
    nastaveni();
    natahni(pruzina);
    kopie();
    return true;
}

void Skladani::kresleni() {
    cas += delta;
    banany();
}

void Skladani::banany() {
    const double t = std::min(cas, konecLetu);
    MCbanan.moveTo(start.x + v0 * t, start.y + 0.5 * g * (t * t));
    MCbananD.y = MCbanan.y;
    MCbananR.x = MCbanan.x;
    mimo.pointTo(MCbanan.place());
    spojniceLetu.pen.clear();
    spoj(spojniceLetu, MCbanan.place());
    textT->setText(kit::fixed(2, t));
    textX->setText(kit::desetiny1(stage::rounded(v0 * t, 1)));
    textY->setText(kit::desetiny1(stage::rounded(vyska - 0.5 * g * (t * t), 1)));
    if (cas >= konecLetu)
        let.akce = false;
    else if (++pocitadlo % kopieKazdych == 0)
        kopie();
    if (v0 > 50 && v0 < 66 && kit::chytil(MCbanan, MCgorila)) MCgorila.play();
}

}  // namespace

const stage::Registration here = stage::simulation<Skladani>("gp_skladani_pohybu");

}  // namespace gp_skladani_pohybu
