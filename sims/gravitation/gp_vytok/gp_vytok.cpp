// Water flows out of a vessel: the higher it stands above the opening, the farther the jet goes.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_vytok {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr unsigned g = 10;       // m/s2
constexpr double hloubka = 150;  // px, mm: from the opening down to the floor

// The water above the opening; a px is a mm.
struct Sloupec {
    double H = 200;  // px
    bool tece() const { return H >= 4; }
    void krok() { H -= 0.014 * H + 0.43; }
    double rychlost() const { return std::sqrt(2 * H * g); }  // px in a unit of the jet's time
};

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr double vrcholX = 212.6, vrcholY = 209.5;  // px: the opening
constexpr double podlaha = vrcholY + hloubka;
constexpr stage::Rect nadoba{122, 4, 84, 236};  // px: its inside
constexpr double stena = vrcholX - 206;         // px: how thick its wall is
constexpr stage::Colour modra = 0x0099FF;       // of the jet
constexpr double hrot = 9;                      // px: the heads of the height's arrow

class Vytok : public stage::Module {
public:
    Vytok();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliStul();
    void kresliNadobu();
    void kresliKoty();
    void postavUdaje();
    void nastavS0();

    void nastaveni();
    void kresleni();
    void parabola();
    void smaz();
    void ukazHladinu();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    Sloupec sloupec;
    bool kreslit = false;  // it runs
    bool PAUZA = false;    // it has run since it was filled
    bool ktera = true;     // the next curve goes to the first layer

    Item &MCsloupec = add("MCsloupec"), &zbytek = add("zbytek"), &sklo = add("sklo"),
         &zatka = add("zatka");  // closes the opening until the water is let out
    Item &cara = add("cara"), &cara2 = add("cara2"), &kota = add("kota");
    Item &sipka = add("sipka"), &sipka2 = add("sipka2");
    Item &MCh1 = add("MCh1"), &MCsipka1 = add("MCsipka1"), &MCsipka2 = add("MCsipka2");
    stage::Text *vyskaText = nullptr, *rychlostText = nullptr, *drahaText = nullptr;
    stage::Text& parabolaText = add<stage::Text>("parabolaText");
    kit::RunButtons beh{*this, {12, 355}, 38};
    Item &proud = add("proud"), &grafFunkce1 = add("grafFunkce1"),
         &grafFunkce2 = add("grafFunkce2");
    kit::LanguageRoute jazyk{*this, {"parabola"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Vytok::Vytok() : Module(scena, 2) {
    kresliStul();
    kresliNadobu();
    kresliKoty();
    postavUdaje();
    for (Item* vrstva : {&proud, &grafFunkce1, &grafFunkce2}) {
        vrstva->moveTo(vrcholX, vrcholY);
        vrstva->clip = stage::Rect{0, -5, scena.width, hloubka + 5};
        vrstva->finger = stage::Finger::through;
        raise(*vrstva);
    }
    nastaveni();
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Vytok::kresliStul() {
    kit::room(*this, podlaha);
    kit::shadow(*this, {181, podlaha}, 62);
    kit::plate(art, {172, 254, 18, podlaha - 254}, 1, palette::wood);
    kit::plate(art, {152, podlaha - 8, 58, 9}, 2, palette::wood);
    kit::plate(art, {106, 246, 106, 9}, 2, palette::wood);
    // The jet ends in a trough in the bench. Its water is level with the floor, where x is
    // measured.
    const double dno = podlaha + 6;
    art.fill(palette::water).rect(222, podlaha, 366, dno - podlaha).endFill();
    art.line(3, palette::rubber).moveTo(220, podlaha - 5).lineTo(220, dno);
    art.lineTo(590, dno).lineTo(590, podlaha - 5).noLine();
}

void Vytok::kresliNadobu() {
    // The water below the opening stays. It reaches a little into the column: no seam is seen.
    art.fill(palette::water);
    art.rect(nadoba.x, vrcholY - 1, nadoba.width, nadoba.bottom() - vrcholY + 1).endFill();
    MCsloupec.moveTo(nadoba.x, vrcholY);
    MCsloupec.art.fill(palette::water).rect(0, -100, nadoba.width, 100).endFill();

    const double vlevo = nadoba.x, vpravo = nadoba.right(), dno = nadoba.bottom();
    sklo.art.line(1, 0x6E97AF).fill(palette::glass, 0.85);
    sklo.art.polygon({{vlevo - stena, 2},
                      {vlevo, 2},
                      {vlevo, dno},
                      {vpravo, dno},
                      {vpravo, vrcholY + 3},
                      {vrcholX, vrcholY + 3},
                      {vrcholX, dno + 6},
                      {vlevo - stena, dno + 6}});
    sklo.art.endFill().fill(palette::glass, 0.85);
    sklo.art.rect(vpravo, 2, stena, vrcholY - 5).endFill().noLine();
    const kit::Tone korek = kit::tone(0xC79A63);
    zatka.moveTo(vrcholX, vrcholY);
    zatka.art.line(1, korek.edge).fill(korek.lit);
    zatka.art.polygon({{-stena - 3, -3}, {9, -6}, {9, 6}, {-stena - 3, 3}}).endFill();
    zatka.art.noLine()
        .fill(korek.shaded, 0.5)
        .polygon({{-stena - 2, 0}, {8, 0}, {8, 5}, {-stena - 2, 2}});
    zatka.art.endFill();
    zbytek.art.fill(palette::water).rect(vpravo - 1, vrcholY - 3, stena + 1, 6).endFill();
    for (int cm = 0; cm <= 20; ++cm) {
        const double y = vrcholY - 10 * cm;
        sklo.art.line(1, palette::ink).moveTo(vpravo, y).lineTo(vpravo - (cm % 5 ? 6 : 12), y);
        sklo.art.noLine();
        if (cm % 5 || cm == 0) continue;
        const stage::TextFormat cislo{.size = velikosti.label, .colour = palette::ink};
        const std::string text = stage::text(cm / 100.0);
        const stage::TextSize misto = stage::measure(text, cislo);
        sklo.art.add(stage::outlines(text, cislo),
                     stage::at(vpravo - 16 - misto.width, y - misto.height / 2));
    }
}

void Vytok::kresliKoty() {
    for (Item* c : {&cara, &cara2}) {
        c->art.line(1.25, palette::position).moveTo(96, 0).lineTo(nadoba.x, 0).noLine();
        c->y = vrcholY;
    }
    // Between them the height, from the opening up to the surface.
    kit::arrowHead(sipka.art, palette::position, -90, hrot);
    kit::arrowHead(sipka2.art, palette::position, 90, hrot);
    for (Item* c : {&sipka, &sipka2, &kota}) c->moveTo(108, vrcholY);

    const stage::TextFormat cislo{.size = velikosti.label, .colour = palette::softInk};
    kit::dashed(art, {vrcholX + 6, vrcholY}, {620, vrcholY}, {.width = 1, .colour = palette::rule});
    MCsipka1.moveTo(612, vrcholY);
    kit::doubleArrow(MCsipka1.art, {0, 0}, {0, hloubka}, palette::softInk, 1.5);
    MCsipka1.art.add(stage::outlines("0.15 m", cislo), stage::at(-48, hloubka / 2 - 8));

    // Metres along the floor.
    MCsipka2.moveTo(vrcholX, podlaha + 14);
    kit::arrow(MCsipka2.art, {0, 0}, {410, 0}, palette::card, 2);
    for (int dm = 0; dm <= 4; ++dm) {
        const std::string text = stage::text(dm / 10.0) + (dm ? "" : " m");
        MCsipka2.art.line(2, palette::card).moveTo(100 * dm, -5).lineTo(100 * dm, 5).noLine();
        MCsipka2.art.add(
            stage::outlines(text, {.size = velikosti.label, .colour = palette::card, .bold = true}),
            stage::at(100 * dm - (dm ? 9 : 4), 6));
    }
}

void Vytok::postavUdaje() {
    Item& karta = add("karta");
    kit::card(karta.art, {384, 14, 228, 118}, velikosti.corner);
    karta.art.add(stage::formula("v = sqrt{2 g h}", 24, palette::velocity), stage::at(404, 22));
    rychlostText = &kit::addValue(*this, "rychlostText", "v", "[m/s]", 404, 60,
                                  {.size = 24, .colour = palette::velocity});
    drahaText = &kit::addValue(*this, "drahaText", "x", "[m]", 404, 94,
                               {.size = 24, .colour = palette::ink});
    vyskaText = &kit::addValue(MCh1, "vyskaText", "h", "[m]", 16, -9,
                               {.size = 15, .colour = palette::position});
}

void Vytok::nastavS0() {
    parabolaText.setFormat({.size = 12, .colour = 0x0000FF, .italic = true});
    parabolaText.setText(jazyk["parabola"]);
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit && sloupec.tece(); });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    akceKresleni.start();
}

void Vytok::nastaveni() {
    PAUZA = false;
    sloupec = {};
    smaz();
    vyskaText->setText(kit::desetiny2(stage::rounded(sloupec.H) / 1000));
    rychlostText->setText("0.00");
    drahaText->setText("0.00");
    zbytek.visible = true;
    zatka.visible = true;
    ukazHladinu();
}

void Vytok::ukazHladinu() {
    MCsloupec.setHeight(sloupec.H);
    for (Item* znacka : {&cara, &sipka}) znacka->y = vrcholY - sloupec.H;
    const bool hroty = sloupec.H >= 2 * hrot;  // there is room for both
    for (Item* s : {&sipka, &sipka2}) s->visible = hroty;
    const double mezera = hroty ? hrot - 1 : 0;
    kota.pen.clear();
    kota.pen.line(2, palette::position).moveTo(0, -mezera).lineTo(0, mezera - sloupec.H).noLine();
    if (cara2.y - cara.y > 40) MCh1.y = (cara.y + cara2.y) / 2;
}

void Vytok::kresleni() {
    if (!sloupec.tece()) {
        zbytek.visible = false;
        rychlostText->setText("0.00");
        drahaText->setText("0.00");
        smaz();
        return;
    }
    sloupec.krok();
    zatka.visible = false;
    ukazHladinu();
    // The readouts follow from the height as it is shown.
    const double h = stage::rounded(sloupec.H / 10) / 100;  // m
    const double v = std::sqrt(2 * h * g);
    vyskaText->setText(kit::fixed(2, h));
    rychlostText->setText(kit::fixed(2, v));
    drahaText->setText(kit::fixed(2, v * std::sqrt(2 * 0.15 / g)));
    parabola();
}

void Vytok::parabola() {
    smaz();
    const double rychlost = sloupec.rychlost();
    Item& graf = ktera ? grafFunkce1 : grafFunkce2;
    proud.pen.line(5, palette::water).moveTo(0, 0);
    graf.pen.line(1, modra).moveTo(0, 0);
    for (double t = 0, y = 0; y < hloubka; t += 0.1) {
        y = 0.5 * g * t * t;
        proud.pen.lineTo(rychlost * t, y);
        graf.pen.lineTo(rychlost * t, y);
    }
    ktera = !ktera;
    // It splashes into the trough.
    const double dopad = 2 * std::sqrt(sloupec.H * hloubka);
    proud.pen.line(1.25, palette::card, 0.9).ellipse(dopad, hloubka - 1, 15, 2.5);
    proud.pen.noLine().fill(palette::water);
    for (const stage::Point p : {stage::Point{-13, -4}, {5, -9}, {9, -15}, {12, -6}, {17, -10}})
        proud.pen.circle(dopad + p.x, hloubka + p.y, 1.8);
    proud.pen.endFill();
    // Its name goes with it, right of the middle of its height: x = 2 sqrt(H y).
    parabolaText.visible = true;
    parabolaText.moveTo(vrcholX + 2 * std::sqrt(sloupec.H * hloubka / 2) + 12,
                        vrcholY + hloubka / 2 - 10);
}

void Vytok::smaz() {
    for (Item* vrstva : {&proud, &grafFunkce1, &grafFunkce2}) vrstva->pen.clear();
    parabolaText.visible = false;
}

void Vytok::tlacitkoKlikG() {
    if (!PAUZA) nastaveni();
    kreslit = true;
    PAUZA = true;
}

void Vytok::tlacitkoKlikY() {
    kreslit = false;
    if (PAUZA)
        kresleni();
    else
        nastaveni();
    PAUZA = true;
}

void Vytok::tlacitkoKlikR() {
    kreslit = false;
    nastaveni();
}

const stage::Registration here = stage::simulation<Vytok>("gp_vytok");

}  // namespace
}  // namespace gp_vytok
