// A lamp on a turning disc, seen from the side, moves as a weight on a spring does: y = ym sin phi.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/kv_pohyb_po_kruznici/signs.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_pohyb_po_kruznici {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;
constexpr double stupen = stage::pi / 180;
constexpr double plny = 2 * stage::pi;

constexpr double amplituda = 80;      // px: of the weight; the lamp's distance from the middle
constexpr double POLOMER = 150;       // px: of the disc
constexpr double TLOUSTKA = 20;       // px: of the disc
constexpr double polomerSVETLO = 30;  // px: of the lamp's light

struct Model {
    double cas = 0;   // rad: phi, the lamp's angle on the disc
    double UHEL = 0;  // rad: the disc's tilt, 0 seen from the front

    void krok(double brzda) { cas += prirustek * (110 - brzda) / 10; }
    double vychylka() const { return amplituda * std::sin(cas); }  // px, downward
    // The lamp from the disc's middle, px: where it is fixed, and where it is, before the face.
    Point naDisku() const { return {amplituda * std::cos(cas) * std::cos(UHEL), vychylka()}; }
    Point zarovka() const { return naDisku() + Point{(polomerSVETLO + 1) * std::sin(UHEL), 0}; }
    // A point of the disc's face at an angle, from its middle; of the back face, further left.
    Point F(double a) const {
        return {POLOMER * std::cos(a) * std::cos(UHEL), POLOMER * std::sin(a)};
    }
    Point B(double a) const { return F(a) - Point{TLOUSTKA * std::sin(UHEL), 0}; }
};

// --- Places, px

constexpr double stul = 340;  // the bench
constexpr Point stred{180, 172};
constexpr double zavaziX = 434, zavaziY = stred.y;
constexpr double tyc = 500;       // the stand that the spring hangs from
constexpr double stmivacX = 592;  // the dimmer on the wall

class Kruhovy : public stage::Module {
public:
    Kruhovy();

private:
    void postavDisk();
    void postavZavazi();
    void postavZarovku();
    void postavOvladani();
    void postavSlider(stage::Slider&, double minimum, double maximum, double hodnota);
    void postavTlacitka();

    void kresleni();
    void kresliDisk();
    void kresliVysec(double od);
    void kresliObvod(double od);
    void kresliSpojnici();

    Model model;
    bool kreslit = true;

    Item& stojan = add("stojan");  // the disc's
    Item &MCkruh0 = add("MCkruh0"), &MCkolo1 = add("MCkolo1");
    Item &MCkruh2 = add("MCkruh2"), &MCkolo2 = add("MCkolo2"), &MCstred = add("MCstred");
    Item& MCtma = add("MCtma");
    Item& spojnice = add("spojnice");  // the lamp's rod; from it to the weight: both are level
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 30.0, 10, 2.0);
    Item &MCdrzak = add("MCdrzak"), &MCzavazi = add("MCzavazi"), &MCzarovka = add("MCzarovka");
    Item& panel = add("panel");
    stage::Slider& MCscrollRychlost = add<stage::Slider>("MCscrollRychlost", 108);
    stage::Slider& MCscrollUhel = add<stage::Slider>("MCscrollUhel", 108);
    stage::Slider& MCscrollTma = add<stage::Slider>("MCscrollTma", 160, true);
    kit::RunButtons tlacitka{*this, kit::lowerLeft(*this)};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       model.krok(MCscrollRychlost.value());
                                       kresleni();
                                   }};
};

Kruhovy::Kruhovy() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {180, stul}, 92);
    kit::shadow(*this, {460, stul}, 116);
    postavDisk();
    postavZavazi();
    postavZarovku();
    postavOvladani();
    postavTlacitka();
    akceKresleni.start();
    kresleni();
}

void Kruhovy::postavDisk() {
    stojan.y = stred.y;
    kit::plate(stojan.art, {-7, 0, 14, stul - stred.y - 4}, 3, palette::steel);
    kit::plate(stojan.art, {-7, -6, 36, 12}, 3, palette::steel);  // the axle
    kit::plate(stojan.art, {-46, stul - stred.y - 10, 92, 10}, 4, palette::rubber);
    for (Item* item : {&MCkruh0, &MCkolo1, &MCkruh2, &MCkolo2, &MCstred}) item->moveTo(stred);
    for (Item* kruh : {&MCkruh0, &MCkruh2}) {
        kruh->art.line({.width = 1.5, .scales = false});
        kruh->art.fill(0xFFFFFF).circle(0, 0, POLOMER).endFill().noLine();
    }
    // Light on its face, and a steel rim.
    const kit::Tone ocel = kit::tone(palette::steel);
    MCstred.art.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF, 0.45}, {0.5, 0xFFFFFF, 0.12}, {1, palette::ink, 0.22}},
        .box = {-POLOMER, -POLOMER, 2 * POLOMER, 2 * POLOMER},
        .turn = 45});
    MCstred.art.circle(0, 0, POLOMER).endFill();
    MCstred.art.line(7, ocel.edge).circle(0, 0, POLOMER - 2);
    MCstred.art.line(5.5, ocel.lit).circle(0, 0, POLOMER - 2).noLine();
    kit::ball(MCstred.art, 0, 0, 9, palette::steel);
}

void Kruhovy::postavZavazi() {
    kit::stand(
        art,
        {.rod = tyc, .arm = 13, .armEnd = zavaziX - 16, .footEnd = zavaziX - 30, .bench = stul});

    MCtma.art.fill(0x05070B).rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond,
                                  scena.height + 2 * kit::beyond);
    MCtma.art.endFill();
    MCtma.alpha = 0;
    MCtma.finger = stage::Finger::through;

    MCpruzina.x = MCdrzak.x = MCzavazi.x = zavaziX;
    MCpruzina.scaleY = -1;  // its lower end is what the weight moves
    MCdrzak.art.line(2.5, 0x5F6B77).moveTo(0, 0).lineTo(0, 18).noLine();
    kit::brassBlock(MCzavazi.art, {-30, -24, 60, 48}, 5);
    MCzavazi.y = zavaziY;
}

void Kruhovy::postavZarovku() {
    const stage::Gradient svetlo{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFF6C8, 1}, {0.35, 0xFFD95A, 0.75}, {1, 0xFFC22E, 0}},
        .box = {-polomerSVETLO, -polomerSVETLO, 2 * polomerSVETLO, 2 * polomerSVETLO}};
    MCzarovka.art.fill(svetlo).circle(0, 0, polomerSVETLO).endFill();
    MCzarovka.art.line(kit::edge, 0xC98A12).fill(0xFFF9DC).circle(0, 0, 9).endFill().noLine();
}

void Kruhovy::postavSlider(stage::Slider& slider, double minimum, double maximum, double hodnota) {
    slider.setRange(minimum, maximum, hodnota);
    slider.setThumb(29);
}

// Each slider stands between what its two ends mean.
void Kruhovy::postavOvladani() {
    constexpr double y = 370;
    kit::card(panel.art, {178, 346, 449, 48}, velikosti.corner);
    postavSlider(MCscrollRychlost, 10, 100, 90);
    MCscrollRychlost.moveTo(236, y - 3);
    kresliZajice(panel.art, {201, y}, 28);
    kresliZelvu(panel.art, {379, y}, 26);

    postavSlider(MCscrollUhel, 0, 90, 0);
    MCscrollUhel.moveTo(465, y - 3);
    kresliKotouc(panel.art, {427, y}, 13, 1);
    kresliKotouc(panel.art, {607, y}, 13, 0);
    MCscrollUhel.onChange = [this](double v) {
        model.UHEL = stage::rounded(v) * stupen;
        if (!kreslit) kresleni();
    };

    kit::card(panel.art, {stmivacX - 24, 66, 48, 256}, velikosti.corner);
    postavSlider(MCscrollTma, -100, 0, 0);
    MCscrollTma.moveTo(stmivacX - 3, 114);
    kresliSlunce(panel.art, {stmivacX, 82}, 9);
    kresliMesic(panel.art, {stmivacX, 306}, 9);
    MCscrollTma.onChange = [this](double v) { MCtma.alpha = -v / 100; };
}

void Kruhovy::postavTlacitka() {
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        model.krok(MCscrollRychlost.value());
        kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        model.cas = 0;
        kreslit = false;
        kresleni();
    };
}

void Kruhovy::kresleni() {
    MCzavazi.y = zavaziY + model.vychylka();
    MCpruzina.y = MCdrzak.y = MCzavazi.y - 40;
    MCpruzina.setHeight(MCzavazi.y - 54);
    MCzarovka.moveTo(stred + model.zarovka());
    kresliSpojnici();

    const double sin = std::sin(model.UHEL);
    for (Item* item : {&MCkruh0, &MCkruh2, &MCstred}) item->scaleX = std::cos(model.UHEL);
    MCkruh0.x = stred.x - TLOUSTKA * sin;
    stojan.x = stred.x - (TLOUSTKA + 18) * sin;
    if (model.cas > plny) model.cas -= plny;
    kresliDisk();
}

void Kruhovy::kresliSpojnici() {
    constexpr stage::Colour svetlo = 0xE8960C;
    spojnice.pen.clear();
    const Point patka = stred + model.naDisku();  // the rod that holds the lamp before the disc
    spojnice.pen.line(4, 0x5F6B77).moveTo(patka).lineTo(MCzarovka.x, MCzarovka.y);
    kit::dashed(spojnice.pen, MCzarovka.place(), {zavaziX - 30, MCzavazi.y},
                {.width = velikosti.curve, .colour = svetlo}, {.dash = 8, .gap = 6});
}

void Kruhovy::kresliDisk() {
    for (Item* kolo : {&MCkolo1, &MCkolo2}) {
        kolo->pen.clear();
        kolo->pen.line(1, 0);
    }
    Drawing &celo = MCkolo2.pen, &obvod = MCkolo1.pen;
    const double posun = -TLOUSTKA * std::sin(model.UHEL), R = POLOMER;
    const double vysece[] = {model.cas + 45 * stupen, model.cas + 225 * stupen};
    if (MCscrollUhel.value() < 90) {
        for (const double od : vysece) kresliVysec(od);
    } else {
        celo.moveTo(0, -R).lineTo(0, R).moveTo(-TLOUSTKA, -R).lineTo(-TLOUSTKA, R);
    }
    if (MCscrollUhel.value() <= 0) return;
    for (const double y : {-R, R}) celo.moveTo(0, y).lineTo(posun, y);
    obvod.noLine().fill(0xFFFFFF).rect(posun, -R, -posun, 2 * R).endFill().line(1, 0);
    for (const double od : vysece) kresliObvod(od);
}

// A red quarter of the disc's face.
void Kruhovy::kresliVysec(double od) {
    const double po = od + 90 * stupen;
    Drawing& pen = MCkolo2.pen;
    const auto bod = [&](double a) { pen.lineTo(model.F(a)); };
    pen.fill(0xFF0000).moveTo(0, 0);
    for (double a = od; a < po; a += stupen) bod(a);
    bod(po);
    pen.lineTo(0, 0).endFill();
}

// What of the same quarter shows on the rim: its left half, from 90 to 270 degrees.
void Kruhovy::kresliObvod(double od) {
    od = std::fmod(od, plny);
    const double po = od + 90 * stupen;
    Drawing& pen = MCkolo1.pen;
    const auto bod = [&pen](Point p) { pen.lineTo(p); };
    for (const double kolem : {0.0, plny}) {  // one that passes the right-hand side comes again
        const double a1 = std::max(od - kolem, 90 * stupen);
        const double a2 = std::min(po - kolem, 270 * stupen);
        if (a1 >= a2) continue;
        pen.fill(0xFF0000).moveTo(model.F(a1));
        for (double a = a1; a <= a2; a += stupen) bod(model.B(a));
        bod(model.B(a2));
        for (double a = a2; a >= a1; a -= stupen) bod(model.F(a));
        bod(model.F(a1));
        pen.endFill();
    }
}

const stage::Registration here = stage::simulation<Kruhovy>("kv_pohyb_po_kruznici");

}  // namespace
}  // namespace kv_pohyb_po_kruznici
