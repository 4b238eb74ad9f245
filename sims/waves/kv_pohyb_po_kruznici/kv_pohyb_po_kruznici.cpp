// A lamp on a turning disc, seen from the side, moves as a weight on a spring does.
#include <cmath>

#include "common/art.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_pohyb_po_kruznici {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double prirustek = 1.0 / 24;
constexpr double amplituda = 80;  // px: of the weight; the lamp's distance from the disc's middle
constexpr int POLOMER = 150, TLOUSTKA = 20;  // px: the disc's radius and thickness
constexpr int polomerSVETLO = 30;            // px: of the lamp's light
constexpr double stupen = stage::pi / 180;
constexpr double plny = 2 * stage::pi;
constexpr Point stredDisku{214, 172};
constexpr double zavaziX = 470;

class Kruhovy : public stage::Module {
public:
    Kruhovy();

private:
    void postavOvladani();
    void otoc() { cas += prirustek * (110 - MCscrollRychlost.value()) / 10; }
    void kresleni();
    void kresliVysec(double od);
    void kresliObvod(double od);
    // A point of the disc's face at an angle, from its middle; of the back face, further to the
    // left.
    Point F(double a) const {
        return {POLOMER * std::cos(a) * std::cos(UHEL), POLOMER * std::sin(a)};
    }
    Point B(double a) const { return F(a) - Point{TLOUSTKA * std::sin(UHEL), 0}; }

    bool kreslit = true;
    double cas = 0;   // rad: the lamp's angle on the disc
    double UHEL = 0;  // rad: the disc's tilt
    double zavaziY = stredDisku.y;

    Item &MCkruh0 = add("MCkruh0"), &MCkolo1 = add("MCkolo1"), &MCkruh2 = add("MCkruh2"),
         &MCkolo2 = add("MCkolo2"), &MCstred = add("MCstred");
    Item& MCtma = add("MCtma");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 30.0, 10, 2.0);
    Item &MCdrzak = add("MCdrzak"), &MCzavazi = add("MCzavazi"), &MCzarovka = add("MCzarovka");
    Item& panel = add("panel");
    stage::Slider &MCscrollRychlost = add<stage::Slider>("MCscrollRychlost", 88),
                  &MCscrollUhel = add<stage::Slider>("MCscrollUhel", 88),
                  &MCscrollTma = add<stage::Slider>("MCscrollTma", 88);
    kit::RunButtons tlacitka{*this, {12, 350}, 42};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) {
                                           otoc();
                                           kresleni();
                                       }
                                   }};
};

Kruhovy::Kruhovy() : Module(scena) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xFFFFFF}, {1, 0xE6ECF2}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    for (Item* item : {&MCkruh0, &MCkolo1, &MCkruh2, &MCkolo2, &MCstred}) item->moveTo(stredDisku);
    for (Item* kruh : {&MCkruh0, &MCkruh2})
        kruh->art.line({.width = 1.5, .colour = 0x000000, .scales = false})
            .fill(0xFFFFFF)
            .circle(0, 0, POLOMER)
            .endFill();
    kit::ball(MCstred.art, 0, 0, 9, palette::steel);
    MCtma.art.fill(0x05070B).rect(0, 0, 640, 400).endFill();
    MCtma.alpha = 0;
    MCtma.finger = stage::Finger::through;

    art.fill(0x8A97A5).roundRect(zavaziX - 60, 2, 120, 8, 2).endFill();
    MCpruzina.x = MCdrzak.x = MCzavazi.x = zavaziX;
    MCdrzak.art.line(2.5, 0x5F6B77).moveTo(0, 0).lineTo(0, 18).noLine();
    const stage::Gradient mosaz{
        .stops = {{0, 0x9A7224}, {0.3, 0xF7E2A6}, {0.55, palette::brass}, {1, 0x8A651E}},
        .box = {-30, -24, 60, 48}};
    MCzavazi.art.line(1.25, 0x6B4E17)
        .fill(mosaz)
        .roundRect(-30, -24, 60, 48, 5)
        .endFill()
        .line(1, 0x6B4E17, 0.6)
        .moveTo(-30, 0)
        .lineTo(30, 0)
        .noLine();
    MCzavazi.y = zavaziY;
    const stage::Gradient svetlo{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFF6C8, 1}, {0.35, 0xFFD95A, 0.75}, {1, 0xFFC22E, 0}},
        .box = {-30, -30, 60, 60}};
    MCzarovka.art.fill(svetlo)
        .circle(0, 0, polomerSVETLO)
        .endFill()
        .line(1, 0xC98A12)
        .fill(0xFFF9DC)
        .circle(0, 0, 9)
        .endFill();
    postavOvladani();
    akceKresleni.start();
    kresleni();
}

void Kruhovy::postavOvladani() {
    kit::card(panel.art, {174, 346, 454, 48});
    const struct {
        stage::Slider& slider;
        double od, po, hodnota;
    } slidery[] = {
        {MCscrollRychlost, 10, 100, 90}, {MCscrollUhel, 0, 90, 0}, {MCscrollTma, -100, 0, 0}};
    double x = 222;
    for (const auto& s : slidery) {
        s.slider.moveTo(x, 370);
        s.slider.setRange(s.od, s.po, s.hodnota);
        s.slider.setThumb(29);
        x += 147;
    }
    // Their signs: a turning arrow, the tilted disc, the dark.
    panel.art.line(2.25, palette::ink)
        .arc(194, 370, 8, -60, 210)
        .noLine()
        .fill(palette::ink)
        .polygon({{194, 357}, {203, 362}, {194, 367}})
        .endFill();
    panel.art.line(1.5, palette::ink)
        .fill(0xFF0000, 0.5)
        .ellipse(344, 370, 5, 10)
        .endFill()
        .noLine();
    panel.art.fill(palette::ink)
        .path("M495 361A10 10 0 1 0 498 377A11 11 0 0 1 495 361Z", -4, 0)
        .endFill();
    MCscrollUhel.onChange = [this](double v) {
        UHEL = stage::rounded(v) * stupen;
        if (!kreslit) kresleni();
    };
    MCscrollTma.onChange = [this](double v) { MCtma.alpha = -v / 100; };

    tlacitka.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        otoc();
        kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        cas = 0;
        kreslit = false;
        kresleni();
    };
}

void Kruhovy::kresleni() {
    MCzavazi.y = zavaziY + amplituda * std::sin(cas);
    MCdrzak.y = MCzavazi.y - 40;
    MCpruzina.y = 10;
    MCpruzina.setHeight(MCzavazi.y - 50);
    const double predDiskem = polomerSVETLO + 1;
    MCzarovka.moveTo(
        stredDisku.x + predDiskem * std::sin(UHEL) + amplituda * std::cos(cas) * std::cos(UHEL),
        stredDisku.y + amplituda * std::sin(cas));
    for (Item* item : {&MCkruh0, &MCkruh2, &MCstred}) item->scaleX = std::cos(UHEL);
    MCkruh0.x = stredDisku.x - TLOUSTKA * std::sin(UHEL);
    if (cas > plny) cas -= plny;

    const double posun = -TLOUSTKA * std::sin(UHEL), R = POLOMER;
    for (Item* kolo : {&MCkolo1, &MCkolo2}) {
        kolo->pen.clear();
        kolo->pen.line(1, 0);
    }
    if (MCscrollUhel.value() < 90) {
        kresliVysec(cas + 45 * stupen);
        kresliVysec(cas + 225 * stupen);
    } else
        MCkolo2.pen.moveTo(0, -R).lineTo(0, R).moveTo(-TLOUSTKA, -R).lineTo(-TLOUSTKA, R);
    if (MCscrollUhel.value() <= 0) return;
    for (double y : {-R, R}) MCkolo2.pen.moveTo(0, y).lineTo(posun, y);
    MCkolo1.pen.noLine().fill(0xFFFFFF).rect(posun, -R, -posun, 2 * R).endFill().line(1, 0);
    kresliObvod(cas + 45 * stupen);
    kresliObvod(cas + 225 * stupen);
}

// A red quarter of the disc's face.
void Kruhovy::kresliVysec(double od) {
    const double po = od + 90 * stupen;
    stage::Drawing& pen = MCkolo2.pen;
    pen.fill(0xFF0000).moveTo(0, 0);
    for (double a = od; a < po; a += stupen) pen.lineTo(F(a).x, F(a).y);
    pen.lineTo(F(po).x, F(po).y).lineTo(0, 0).endFill();
}

// What of the same quarter shows on the rim: its left half, from 90 to 270 degrees.
void Kruhovy::kresliObvod(double od) {
    od = std::fmod(od, plny);
    const double po = od + 90 * stupen;
    for (double kolem :
         {0.0, plny}) {  // a quarter that passes the right-hand side comes round again
        const double a1 = std::max(od - kolem, 90 * stupen),
                     a2 = std::min(po - kolem, 270 * stupen);
        if (a1 >= a2) continue;
        stage::Drawing& pen = MCkolo1.pen;
        pen.fill(0xFF0000).moveTo(F(a1).x, F(a1).y);
        for (double a = a1; a <= a2; a += stupen) pen.lineTo(B(a).x, B(a).y);
        pen.lineTo(B(a2).x, B(a2).y);
        for (double a = a2; a >= a1; a -= stupen) pen.lineTo(F(a).x, F(a).y);
        pen.lineTo(F(a1).x, F(a1).y).endFill();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Kruhovy>("kv_pohyb_po_kruznici");

}  // namespace kv_pohyb_po_kruznici
