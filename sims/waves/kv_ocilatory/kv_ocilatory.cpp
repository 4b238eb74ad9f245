// Six things that swing and come to rest: v = A0 e^(-t / tau) sin t. A ball in a bowl, a blade,
// water in a tube, a balance wheel, a pendulum and a weight on a spring.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_ocilatory {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- The law

struct Oscilator {   // v = A0 e^(-t / tau) sin t
    double krok;     // rad that t grows by in a frame
    double tlumeni;  // rad: tau
    double A0;       // px, of the balance wheel degrees
    double prah;     // the amplitude below which it comes to rest
    double start;    // rad: t when its screen opens
};

// --- Places, px

constexpr double stul = 346;
constexpr double R = 136.675;  // of the bowl, along the ball's middle
constexpr Point stredMisky{182.55 + R, 59.85 + R};
constexpr double koule = 19;               // the ball
constexpr Point zacatek2{190, 184};        // where the blade leaves its clamp
constexpr double konec2 = 487;             // x of its free end
constexpr double vyska = 100;              // px: of the water at rest
constexpr double dno = 262;                // y of its columns' foot
constexpr Point osa{320, 176};             // the balance wheel's
constexpr double pruzinka = 88;            // px: the hairspring's radius
constexpr double kolicek = osa.y + 102;    // y of what holds it
constexpr stage::Colour modra = 0x2F5FC0;  // its steel
constexpr double delka = 313;              // the pendulum
constexpr Point zaves{320, 14};            // where it hangs
constexpr double uprostred = 216;          // the weight at rest

constexpr std::array<Oscilator, 6> oscilatory{{
    {.krok = 0.1, .tlumeni = 30, .A0 = 4 * R, .prah = 10, .start = -stage::pi / 2},
    {.krok = 0.3, .tlumeni = 20, .A0 = 34, .prah = 2, .start = 0},
    {.krok = 0.2, .tlumeni = 15, .A0 = 100, .prah = 1, .start = 0},
    {.krok = 0.1, .tlumeni = 30, .A0 = 90, .prah = 5, .start = 0},
    {.krok = 0.1, .tlumeni = 50, .A0 = delka / 2, .prah = 10, .start = 0},
    {.krok = 0.1, .tlumeni = 50, .A0 = 70, .prah = 6, .start = 0},
}};
// How far the first swing goes.
double krajni(const Oscilator& o) { return o.A0 * std::exp(-stage::pi / 2 / o.tlumeni); }

// On a circle, so far that its tangent from the lowest point is v long.
Point naKruznici(Point stred, double r, double v) {
    const double a = std::atan2(r, v);
    return stred + stage::polar(r, a);
}

enum Stav { cekani = 1, nastaveni, s1 };  // the six screens follow from s1 on

class Oscilatory : public stage::Module {
public:
    Oscilatory();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    Item& predmet(int obrazovka, const char* name);  // is there on that screen only
    Drawing& stopa(int obrazovka);                   // pale: where it turns back on its first swing
    void postavMisku();
    void postavCepel();
    void postavTrubici();
    void postavNepokoj();
    void postavKyvadlo();
    void postavPruzinu();
    void postavTlacitka();
    void postavStavy();

    void spust(double t);
    void prejdi(int o);
    void kresleni();
    void ukaz(std::size_t i, double v);
    void ukazNepokoj(double v);

    kit::LanguageRoute jazyk{*this, {"next", "previous"}, "nastaveni"};
    bool kreslit = false;
    double cas = 0;  // rad: t

    Item *MCkoule, *MCvoda1, *MCvoda2, *MCterc, *MCspirala, *MCoblouk, *kyvadlo, *MCzavazi;
    kit::Spring* MCpruzina;
    Item* MCpaprsek;  // the blade, the pendulum's thread
    stage::Button *tlacitkoPred, *tlacitkoPo;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit && frame() >= s1) kresleni();
                                   }};
};

Oscilatory::Oscilatory() : Module({640, 400}, 8) {
    kit::room(*this, stul);
    postavMisku();
    MCpaprsek = &add("MCpaprsek");
    postavCepel();
    postavTrubici();
    postavNepokoj();
    postavKyvadlo();
    postavPruzinu();
    postavTlacitka();
    postavStavy();
    akceKresleni.start();
}

Item& Oscilatory::predmet(int obrazovka, const char* name) {
    Item& item = add(name);
    hold(item, s1 + obrazovka, s1 + obrazovka);
    return item;
}

Drawing& Oscilatory::stopa(int obrazovka) {
    Item& item = predmet(obrazovka, "stopa");
    item.alpha = 0.3;
    return item.art;
}

// --- The six things

// Where it will come to rest.
void kresliKlid(Drawing& art, Point od, Point az) {
    kit::dashed(art, od, az, {.width = 1.25, .colour = palette::softInk, .alpha = 0.6},
                {.dash = 7, .gap = 5, .fits = true});
}

// Screens that are less wide show it; things hang from it.
void kresliStrop(Drawing& art) {
    constexpr double daleko = 3000;  // px: past the screen's edges
    art.fill(0xC6D1DB).rect(-daleko, -daleko, 2 * daleko, daleko).endFill();
}

// A round glass bowl; the ball rolls on its inner side.
void Oscilatory::postavMisku() {
    const auto [cx, cy] = stredMisky;
    Drawing& miska = predmet(0, "miska").art;
    kit::shadow(miska, {cx, cy + R + 40}, 150);
    kit::plate(miska, {cx - 62, cy + R + 28, 124, 12}, 5, 0x7FA6BD);
    const stage::Gradient vnitrek{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFFFFF}, {0.7, 0xEFF7FB}, {1, 0xC4DFEE}},
                                  .box = {cx - 156, cy - 156, 312, 312},
                                  .turn = -130,
                                  .focus = 0.35};
    miska.fill(vnitrek);
    miska.path("M-104 -116 A155.675 155.675 0 1 0 104 -116 Z", cx, cy).endFill();

    const stage::Gradient sklo{.stops = {{0, 0xE3F1F9}, {0.5, 0xA9CADD}, {1, 0x6F9CBC}},
                               .box = {cx - R, cy - R, 2 * R, 2 * R + 32},
                               .turn = 60};
    miska.line(kit::edge, 0x5C7C94).fill(sklo);
    miska.path(
        "M-104 -116 A155.675 155.675 0 1 0 104 -116 L112 -125 A167.675 167.675 0 1 1 -112 -125 Z",
        cx, cy);
    miska.endFill();
    // The lip, a tube of glass around the opening.
    const struct {
        double sirka;
        stage::Colour barva;
        double nahoru;  // px
    } tahy[] = {{11, 0x5C7C94, 0}, {8.5, 0xB7D3E4, 0}, {2.5, 0xF4FAFD, 1.5}};
    miska.fill(0xDCECF5).ellipse(cx, cy - 121, 110, 12).endFill();
    for (const auto& tah : tahy)
        miska.line(tah.sirka, tah.barva).ellipse(cx, cy - 121 - tah.nahoru, 110, 12);
    miska.line(3, 0xFFFFFF, 0.75).arc(cx, cy, R + 25, 120, 215);
    miska.line(7, 0xFFFFFF, 0.8).arc(cx, cy, R - 8, 205, 222).noLine();
    Drawing& kraje = stopa(0);
    for (const double strana : {-1.0, 1.0}) {
        const Point p = naKruznici(stredMisky, R, strana * krajni(oscilatory[0]));
        kit::ball(kraje, p.x, p.y, koule, 0xD64541);
    }
    MCkoule = &predmet(0, "MCkoule");
    kit::ball(MCkoule->art, 0, 0, koule, 0xD64541);
}

void kresliCepel(Drawing& cepel, double v) {
    const struct {
        double sirka;
        stage::Colour barva;
        double posun;  // px up
    } tahy[] = {{6, 0x7B8894, 0}, {1.5, 0xEEF3F7, 1.25}};
    for (const auto& tah : tahy) {
        cepel.line(tah.sirka, tah.barva).moveTo(zacatek2.x, zacatek2.y - tah.posun);
        cepel.curveTo(387, zacatek2.y - tah.posun, konec2, zacatek2.y + v - tah.posun);
    }
    cepel.noLine();
}

// The blade goes on between the jaws of a vice.
void Oscilatory::postavCepel() {
    Drawing& kraje = stopa(1);
    for (const double strana : {-1.0, 1.0}) kresliCepel(kraje, strana * krajni(oscilatory[1]));
    Drawing& sverak = predmet(1, "sverak").art;
    const auto [x, y] = zacatek2;
    kresliKlid(sverak, zacatek2, {konec2 + 40, y});
    sverak.line(6, 0x7B8894).moveTo(x - 92, y).lineTo(x + 1, y).noLine();
    kit::shadow(sverak, {x - 45, stul + 1}, 110);
    kit::plate(sverak, {x - 62, y + 36, 34, stul - y - 40}, 3, 0x3E5F8A);
    kit::plate(sverak, {x - 100, stul - 11, 110, 12}, 4, 0x3E5F8A);
    kit::plate(sverak, {x - 80, y + 3, 80, 38}, 4, 0x4E78AC);
    kit::plate(sverak, {x - 80, y - 35, 80, 32}, 4, 0x4E78AC);
    kit::plate(sverak, {x - 48, y - 62, 12, 28}, 2, palette::steel);
    kit::plate(sverak, {x - 70, y - 68, 56, 8}, 4, palette::steel);
}

void Oscilatory::postavTrubici() {
    Drawing& podstavec = predmet(2, "podstavec").art;
    kit::shadow(podstavec, {320, 360}, 140);
    kit::plate(podstavec, {250, 326, 140, 34}, 5, palette::wood);
    kit::plate(podstavec, {306, 60, 28, 272}, 4, palette::wood);
    kit::plate(podstavec, {218, 78, 204, 16}, 5, 0xA9B7C4);  // clamps both limbs
    podstavec.noLine();

    Drawing& trubice = predmet(2, "trubice").art;
    trubice.fill(0xFFFFFF, 0.6).rect(226, 40, 48, dno - 40).rect(366, 40, 48, dno - 40).endFill();
    trubice.fill(palette::water);
    trubice.path(
        "M226 261 V262 C226 374 414 374 414 262 V261 H366 V262 C366 310 274 310 274 262"
        " V261 Z");
    trubice.endFill();
    MCvoda1 = &predmet(2, "MCvoda1");
    MCvoda2 = &predmet(2, "MCvoda2");
    for (Item* voda : {MCvoda1, MCvoda2}) {
        voda->moveTo(voda == MCvoda1 ? 250 : 390, dno);
        voda->art.fill(palette::water).rect(-24, -vyska, 48, vyska).endFill();
    }
    Drawing& kraje = stopa(2);
    for (const double strana : {-1.0, 1.0}) {
        const double y = dno - vyska + strana * krajni(oscilatory[2]);
        kraje.line(3, modra).moveTo(205, y).lineTo(221, y).moveTo(419, y).lineTo(435, y).noLine();
    }
    Drawing& sklo = predmet(2, "sklo").art;
    kresliKlid(sklo, {205, dno - vyska}, {435, dno - vyska});
    sklo.line(3, 0x7FA6BD);
    sklo.path("M226 40V262C226 374 414 374 414 262V40M274 40V262C274 310 366 310 366 262V40");
    sklo.line(3, 0xFFFFFF, 0.7).moveTo(233, 52).lineTo(233, 250).moveTo(373, 52).lineTo(373, 250);
    sklo.noLine();
}

// Of a clock: a brass wheel on its axle, and a hairspring that a pin on the bridge holds.
void Oscilatory::postavNepokoj() {
    Item& deska = predmet(3, "deska");
    kit::shadow(deska.art, {osa.x, stul + 8}, 120);
    kit::plate(deska.art, {osa.x - 60, stul - 14, 120, 22}, 5, palette::wood);
    deska.art.line(kit::edge, 0x77838F).fill(0xDCE3EA).circle(osa, 164).endFill();
    deska.art.line(kit::thin, 0xB5C0CA).circle(osa, 156).noLine();
    deska.art.fill(0x8A97A5);
    for (const double a : {45.0, 135.0, 225.0, 315.0}) {
        const double uhel = stage::radians(a);
        deska.art.circle(osa + stage::polar(149, uhel), 4);
    }
    deska.art.endFill();

    MCterc = &predmet(3, "MCterc");
    MCterc->moveTo(osa);
    Drawing& kolo = MCterc->art;
    constexpr stage::Colour obrys = 0x7C5A17;
    kolo.line(kit::edge, obrys).fill(0xCF9E3E);
    kolo.path("M-122 -7 L-14 -10 H14 L122 -7 V7 L14 10 H-14 L-122 7 Z").endFill();
    kolo.line(kit::edge, obrys).fill(palette::brass).circle(0, 0, 134).circle(0, 0, 114).endFill();
    kolo.line(3, 0xF6DFA0).circle(0, 0, 128).noLine();
    for (int i = 0; i < 12; ++i) {  // its screws
        const double a = (i + 0.5) * stage::pi / 6;
        kit::ball(kolo, 124 * std::cos(a), 124 * std::sin(a), 5, 0xC9D3DD);
    }
    kolo.fill(0xD64541).circle(0, -124, 6).endFill();
    Drawing& kraje = stopa(3);  // of its red mark
    for (const double strana : {-1.0, 1.0}) {
        const double a = stage::radians(strana * krajni(oscilatory[3]));
        kraje.fill(0xD64541);
        kraje.circle(osa.x + 142 * std::sin(a), osa.y - 142 * std::cos(a), 6).endFill();
    }

    MCspirala = &predmet(3, "MCspirala");
    MCspirala->moveTo(osa);
    Drawing& spirala = MCspirala->art;
    spirala.line(2, modra);
    constexpr int dilku = 300;
    for (int i = 0; i <= dilku; ++i) {  // its outer end is on top
        const double a = (i - dilku) * 0.105 - stage::pi / 2, r = 10 + (pruzinka - 10) * i / dilku;
        const Point bod = stage::polar(r, a);
        i == 0 ? spirala.moveTo(bod) : spirala.lineTo(bod);
    }
    spirala.noLine();
    MCoblouk = &predmet(3, "MCoblouk");  // leads that end round to the pin
    MCoblouk->x = osa.x;

    Drawing& most = predmet(3, "most").art;
    kit::plate(most, {osa.x - 13, osa.y - 13, 26, 166}, 12, palette::steel);
    kit::ball(most, osa.x, osa.y, 6, 0xC2185B);
    most.fill(0x6B7785).circle(osa.x, osa.y + 140, 5).endFill();
    Item& MCdrat = predmet(3, "MCdrat");
    MCdrat.moveTo(osa.x, kolicek);
    kit::ball(MCdrat.art, 0, 0, 4.5, palette::brass);
}

void Oscilatory::postavKyvadlo() {
    Drawing& strop = predmet(4, "strop").art;
    kresliStrop(strop);
    kresliKlid(strop, zaves, {zaves.x, stul});
    Item& MCzed = predmet(4, "MCzed");
    MCzed.moveTo(zaves);
    kit::plate(MCzed.art, {-70, -14, 140, 14}, 4, palette::wood);
    MCzed.art.fill(0x5C6B7B).circle(0, 0, 3.5).endFill();
    Drawing& kraje = stopa(4);
    for (const double strana : {-1.0, 1.0}) {
        const Point p = naKruznici(zaves, delka, strana * krajni(oscilatory[4]));
        kraje.line(2, palette::softInk).moveTo(zaves).lineTo(p).noLine();
        kit::ball(kraje, p.x, p.y, 17, palette::brass);
    }
    kyvadlo = &predmet(4, "MCkoule");
    kit::ball(kyvadlo->art, 0, 0, 17, palette::brass);
}

void Oscilatory::postavPruzinu() {
    Drawing& drzak = predmet(5, "drzak").art;
    kresliStrop(drzak);
    constexpr double stred = uprostred + 38;  // of the weight, which hangs by its hook
    kresliKlid(drzak, {250, stred}, {390, stred});
    kit::plate(drzak, {250, 0, 140, 14}, 4, palette::wood);
    MCpruzina = &add<kit::Spring>("MCpruzina", 36.0, 12, 2.6);
    hold(*MCpruzina, s1 + 5, s1 + 5);
    MCpruzina->moveTo(320, 14);
    Drawing& kraje = stopa(5);
    for (const double strana : {-1.0, 1.0}) {
        const double y = stred + strana * krajni(oscilatory[5]);
        kraje.line(3, modra).moveTo(272, y).lineTo(290, y).moveTo(350, y).lineTo(368, y).noLine();
    }
    MCzavazi = &predmet(5, "MCzavazi");
    MCzavazi->x = 320;
    kit::weight(MCzavazi->art, 0, 0, 40, 0x4E7BB0);
}

// --- Buttons and screens

void Oscilatory::postavTlacitka() {
    const Point vlevo = kit::lowerLeft(*this);
    kit::addRunButton(*this, "bReset", kit::Run::again, vlevo.x, vlevo.y).onTap = [this](auto&) {
        spust(0);
    };
    constexpr double sirka = 140, vyskaTlacitka = 38;
    tlacitkoPred = &add<stage::Button>("tlacitkoPred", "", sirka, vyskaTlacitka);
    tlacitkoPo = &add<stage::Button>("tlacitkoPo", "", sirka, vyskaTlacitka);
    for (stage::Button* b : {tlacitkoPred, tlacitkoPo}) kit::likeArrow(*b);
    tlacitkoPred->moveTo(vlevo.x + 58, vlevo.y + 3);
    tlacitkoPo->moveTo(size.width - vlevo.x - sirka, vlevo.y + 3);
    tlacitkoPred->onTap = [this](auto&) { prejdi(-1); };
    tlacitkoPo->onTap = [this](auto&) { prejdi(1); };
}

void Oscilatory::postavStavy() {
    label(nastaveni, "nastaveni");
    rule(nastaveni, [this] {
        tlacitkoPo->setLabel(jazyk["next"]);
        tlacitkoPred->setLabel(jazyk["previous"]);
        goTo(s1);
    });
    for (std::size_t i = 0; i < oscilatory.size(); ++i) {
        label(s1 + int(i), "s" + std::to_string(i + 1));
        rule(s1 + int(i), [this, i] {
            MCpaprsek->pen.clear();
            spust(oscilatory[i].start);
            ukaz(i, oscilatory[i].A0 * std::sin(cas));
        });
    }
}

void Oscilatory::spust(double t) {
    cas = t;
    kreslit = true;
}

void Oscilatory::prejdi(int o) {
    if (frame() < s1) return;
    kreslit = false;
    MCpaprsek->pen.clear();
    goTo(s1 + (frame() - s1 + o + 6) % 6);
}

// --- The swing

void Oscilatory::kresleni() {
    const std::size_t i = std::size_t(frame() - s1);
    const Oscilator& o = oscilatory[i];
    cas += o.krok;
    const double A = o.A0 * std::exp(-cas / o.tlumeni), v = A * std::sin(cas);
    ukaz(i, v);
    if (A < o.prah && std::abs(v) < 1) kreslit = false;
}

void Oscilatory::ukaz(std::size_t i, double v) {
    switch (i) {
        case 0:
            MCkoule->moveTo(naKruznici(stredMisky, R, v));
            break;
        case 1:
            MCpaprsek->pen.clear();
            kresliCepel(MCpaprsek->pen, v);
            break;
        case 2:
            MCvoda1->setHeight(vyska + v);
            MCvoda2->setHeight(vyska - v);
            break;
        case 3:
            ukazNepokoj(v);
            break;
        case 4:
            kyvadlo->moveTo(naKruznici(zaves, delka, v));
            MCpaprsek->pen.clear();
            MCpaprsek->pen.line(2, palette::softInk).moveTo(zaves);
            MCpaprsek->pen.lineTo(kyvadlo->x, kyvadlo->y).noLine();
            break;
        case 5:
            MCzavazi->y = uprostred + v;
            MCpruzina->setHeight(MCzavazi->y - MCpruzina->y + 4);
    }
}

// The wheel winds the hairspring up and unwinds it.
void Oscilatory::ukazNepokoj(double v) {
    MCterc->rotation = v;
    const double zvetseni = 0.8 - 0.2 / 90 * v;
    MCspirala->setScale(zvetseni);
    MCoblouk->y = osa.y - zvetseni * pruzinka;

    // Half an ellipse.
    constexpr double kruh = 0.5523;  // of a quarter, as a cubic curve
    const double sirka = zvetseni * (pruzinka + 12), pul = (kolicek - MCoblouk->y) / 2;
    Drawing& oblouk = MCoblouk->pen;
    oblouk.clear();
    oblouk.line(2 * zvetseni, modra).moveTo(0, 0);
    oblouk.cubicTo(kruh * sirka, 0, sirka, pul * (1 - kruh), sirka, pul);
    oblouk.cubicTo(sirka, pul * (1 + kruh), kruh * sirka, 2 * pul, 0, 2 * pul).noLine();
}

const stage::Registration here = stage::simulation<Oscilatory>("kv_ocilatory");

}  // namespace
}  // namespace kv_ocilatory
