// A bar magnet with its field lines, among compasses that turn to its field.
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mag_magnet {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr double pulDelky = 50, pulSirky = 10;  // px: of the magnet's body
constexpr double delka = 60;                    // px between its poles
constexpr double prst = 40;                     // px: what takes the finger
constexpr int podvod = 1;                       // a pole's field falls with this power of distance
constexpr int pocet_i = 10, pocet_j = 6;        // compasses in a row, rows
constexpr double silocary[] = {50, 75, 103, 150, 250, 370, 560, 1000};  // px: their sizes
constexpr int pocetKot = 6;                                             // arrows on each
constexpr stage::Colour sever = kit::northPole, jih = kit::southPole;
constexpr stage::Colour deska = 0x22303F, cara = 0xCCCCCC;

constexpr Rect rect{45, 45, 550, 310};           // where the compass goes
constexpr Rect rect_Magnet_C{15, 15, 610, 370};  // and the magnet's centre
constexpr Rect rect_Magnet_LR = rect_Magnet_C;   // and its end handles

// The needle's south half: bright on the dark board, dark on a white face.
constexpr stage::Colour naTmavem = 0xDCE4EC, naBilem = 0x6F8296;

// A needle that points north straight up, without its pin.
void kresliRucicku(Drawing& art, double r, double sirka, stage::Colour jizniPul) {
    art.fill(sever)
        .polygon({{-sirka, 0}, {0, -r}, {sirka, 0}})
        .endFill()
        .fill(jizniPul)
        .polygon({{-sirka, 0}, {0, r}, {sirka, 0}})
        .endFill();
}

void kresliCep(Drawing& art, double sirka) { kit::ball(art, 0, 0, sirka * 0.6, palette::brass); }

void kresliStrelku(Drawing& art, double r, double sirka, stage::Colour jizniPul) {
    kresliRucicku(art, r, sirka, jizniPul);
    kresliCep(art, sirka);
}

// Until its first press a handle shows what it is for.
void kresliUchop(Drawing& art, int obrazek, kit::Ways kam, Point stred = {}) {
    kit::handle(art, kam, {.middle = stred, .finger = prst, .alpha = obrazek == 1 ? 1 : 0.45});
}
void kresliOtaceni(Drawing& art, int obrazek) { kresliUchop(art, obrazek, kit::Ways::round); }

// Between four of the compasses, so that the magnet stays in sight; a finger on the magnet itself
// takes it too.
void kresliPosun(Drawing& art, int obrazek) {
    art.fill(0, 0).rect(-pulDelky, -prst / 2, 2 * pulDelky, prst).endFill();
    kresliUchop(art, obrazek, kit::Ways::everywhere, {-2, 34});
}

class Magnet : public stage::Module {
public:
    Magnet();

private:
    void postavMagnet();
    void postavKompas();
    void uchopKonec(Film&, double pootoceni);
    void stisk(Item& tazeny, const Rect& kde, bool stredem = false);
    void ukazTlacitka();

    void vypocetMagnetky(Item& strelka, Point kde);
    void nastaveniMagnetek();
    void prepocti();
    void nastavUkazovatka(double uhel);
    void silocara(int n, double p);
    void ukazatSilocary(bool ukaz);
    void klikStrelka();

    double rotaceMagnetu = 0;  // radians, clockwise
    int ukazatStrelka = 0;     // 0: all compasses, 1: the one, 2: the grid, 3: none
    bool ukazatMagnet = true;  // the field lines

    // From bottom to top.
    Item& MCmagnet = add("MCmagnet");
    Item& MCmagnetky = add("MCmagnetky");
    Film &MCukazovatkoL = add<Film>("MCukazovatkoL", 2, kresliOtaceni, false),
         &MCukazovatkoR = add<Film>("MCukazovatkoR", 2, kresliOtaceni, false);
    Item& MCstrelka = add("MCstrelka");
    stage::Button &tlacitkoMagnet = add<stage::Button>("tlacitkoMagnet", "", 48, 44),
                  &tlacitkoStrelka = add<stage::Button>("tlacitkoStrelka", "", 48, 44);
    Item &MCkota1 = MCmagnet.add("MCkota1"), &MCkota2 = MCmagnet.add("MCkota2");
    std::array<Item*, pocetKot * std::size(silocary)> poleKot;
    std::array<Item*, pocet_i * pocet_j> poleMagnetek;
    std::vector<Item*> okoli;  // those that only long and square screens show
    Film* MCukazovatkoC;
};

Magnet::Magnet() : Module({640, 400}) {
    backdrop.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, stage::mix(deska, 0xFFFFFF, 0.12)}, {1, deska}},
                                  .box = {-80, -150, 800, 700}});
    backdrop.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    postavMagnet();
    ukazatSilocary(true);
    postavKompas();

    tlacitkoMagnet.setLook([](Drawing& d, stage::ButtonState) {
        kit::card(d, {0, 0, 48, 44});
        d.line(1.75, palette::softInk).ellipse(24, 13, 14, 6).ellipse(24, 31, 14, 6).noLine();
        d.fill(sever).rect(11, 18, 13, 8).fill(jih).rect(24, 18, 13, 8).endFill();
    });
    tlacitkoMagnet.onTap = [this](auto&) { ukazatSilocary(ukazatMagnet = !ukazatMagnet); };
    tlacitkoStrelka.setLook([](Drawing& d, stage::ButtonState) {
        kit::card(d, {0, 0, 48, 44});
        Drawing strelka;
        kresliStrelku(strelka, 15, 4.5, naBilem);
        d.line(1.75, palette::softInk).circle(24, 22, 17).noLine();
        d.add(strelka, {0.8, 0.6, -0.6, 0.8, 24, 22});
    });
    tlacitkoStrelka.onTap = [this](auto&) { klikStrelka(); };
    nastavUkazovatka(0);
}

void Magnet::postavMagnet() {
    MCmagnet.moveTo(320, 200);
    for (Item*& kota : poleKot) kota = &MCmagnet.add("");
    for (Item* kota : {&MCkota1, &MCkota2}) {  // on the axis the field points to the left
        kota->x = kota == &MCkota1 ? -110 : 110;
        kota->rotation = 180;
    }
    const auto hrot = [](Item& kota) {
        kota.art.fill(0xF2F6FA).polygon({{5, 0}, {-4, -3.5}, {-2, 0}, {-4, 3.5}}).endFill();
        kota.finger = stage::Finger::through;
    };
    for (Item* kota : poleKot) hrot(*kota);
    hrot(MCkota1);
    hrot(MCkota2);

    Item& telo = MCmagnet.add("telo");
    telo.finger = stage::Finger::through;
    const Rect zare{-2 * pulDelky, -5 * pulSirky, 4 * pulDelky, 10 * pulSirky};
    telo.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFFFFF, 0.3}, {1, 0xFFFFFF, 0}},
                                  .box = zare});
    telo.art.ellipse(0, 0, zare.width / 2, zare.height / 2).endFill();
    const struct {
        double x;
        stage::Colour barva;
        const char* pol;
    } poly[] = {{-pulDelky, sever, "N"}, {0, jih, "S"}};
    for (const auto& p : poly) {
        kit::plate(telo.art, {p.x, -pulSirky, pulDelky, 2 * pulSirky}, 2, p.barva);
        // In the middle of what the end's handle leaves free.
        const double stred = 0.4 * (p.x < 0 ? -pulDelky : pulDelky);
        const stage::TextFormat pismo{.size = 18, .colour = 0xFFFFFF, .bold = true};
        const stage::TextSize s = stage::measure(p.pol, pismo);
        telo.art.add(stage::outlines(p.pol, pismo), stage::at(stred - s.width / 2, -s.height / 2));
    }
    telo.art.line(1.5, 0xFFFFFF)
        .roundRect(-pulDelky, -pulSirky, 2 * pulDelky, 2 * pulSirky, 2)
        .noLine();

    MCukazovatkoC = &MCmagnet.add<Film>("MCukazovatkoC", 2, kresliPosun, false);
    MCukazovatkoC->handCursor = true;
    MCukazovatkoC->onPress = [this](auto&) {
        stisk(MCmagnet, rect_Magnet_C);
        for (Item* konec : {&MCukazovatkoL, &MCukazovatkoR}) konec->moveTo(-100, -100);
    };
    // The magnet hears its drag also where the finger has left the handle behind.
    MCmagnet.onMove = [this](auto&) { prepocti(); };
    MCukazovatkoC->onRelease = [this](auto&) {
        MCmagnet.stopDrag();
        nastavUkazovatka(rotaceMagnetu);
    };
    uchopKonec(MCukazovatkoL, 180);
    uchopKonec(MCukazovatkoR, 0);
}

// The magnet's end points at the handle that is led about.
void Magnet::uchopKonec(Film& konec, double pootoceni) {
    const auto otoc = [this, &konec, pootoceni] {
        const Point d = konec.place() - MCmagnet.place();
        rotaceMagnetu = std::atan2(d.y, d.x) - stage::radians(pootoceni);
        MCmagnet.rotation = stage::degrees(rotaceMagnetu);
    };
    konec.handCursor = true;
    konec.onPress = [this, &konec](auto&) { stisk(konec, rect_Magnet_LR); };
    konec.onMove = [this, otoc](auto&) {
        otoc();
        prepocti();
    };
    konec.onRelease = [this, otoc, &konec](auto&) {
        konec.stopDrag();
        otoc();
        nastavUkazovatka(rotaceMagnetu);
    };
}

void Magnet::stisk(Item& tazeny, const Rect& kde, bool stredem) {
    if (&tazeny != &MCstrelka)
        for (Film* uchop : {MCukazovatkoC, &MCukazovatkoL, &MCukazovatkoR}) uchop->goTo(2);
    tazeny.startDrag(kde, stredem);
    tlacitkoMagnet.visible = tlacitkoStrelka.visible = false;
}

// In the first corner where neither the magnet nor the compass would lie below them.
void Magnet::ukazTlacitka() {
    constexpr double roztec = 56, misto = 105;  // px: from one to the other, around their middle
    for (const Point roh : {Point{522, 346}, {14, 346}, {14, 10}}) {
        const Point stred = roh + Point{roztec - 4, 22};
        tlacitkoMagnet.moveTo(roh);
        tlacitkoStrelka.moveTo(roh + Point{roztec, 0});
        if (stage::distance(stred, MCmagnet.place()) > misto &&
            stage::distance(stred, MCstrelka.place()) > misto)
            break;
    }
    tlacitkoMagnet.visible = tlacitkoStrelka.visible = true;
}

void Magnet::postavKompas() {
    // Only the needle turns, over its ring and below its pin.
    const auto magnetka = [this](const std::string& jmeno, int i, int j) {
        constexpr double sirka = 4;  // px: half the needle's
        Item &kruh = MCmagnetky.add(""), &strelka = MCmagnetky.add(jmeno);
        Item& cep = MCmagnetky.add("");
        for (Item* cast : {&kruh, &strelka, &cep}) cast->moveTo(30 + 64 * i, 30 + 68 * j);
        kruh.art.line(1, 0xFFFFFF, 0.28).fill(0xFFFFFF, 0.07).circle(0, 0, 19).endFill();
        kresliRucicku(strelka.art, 16, sirka, naTmavem);
        kresliCep(cep.art, sirka);
        return &strelka;
    };
    for (int k = 0; k < int(poleMagnetek.size()); ++k)
        poleMagnetek[k] = magnetka("poleMagnetek" + std::to_string(k), k % pocet_i, k / pocet_i);
    constexpr int vedle = 3;  // columns on each side
    for (int i = -vedle; i < pocet_i + vedle; ++i) {
        for (int j = -1; j <= pocet_j; ++j) {
            if (i < 0 || i >= pocet_i || j < 0 || j >= pocet_j) okoli.push_back(magnetka("", i, j));
        }
    }
    MCmagnetky.finger = stage::Finger::through;

    MCstrelka.moveTo(158, 302);  // over one of the small ones
    kit::ball(MCstrelka.art, 0, 0, 34, palette::brass);
    MCstrelka.art.fill(0xFBFCFD).circle(0, 0, 29).endFill().line(1, palette::softInk);
    MCstrelka.art.rays({}, 25, 28, 12).noLine();
    Film& MCukazovatko = MCstrelka.add<Film>(
        "MCukazovatko", 2,
        [](Drawing& d, int) {
            Drawing strelka;
            kresliStrelku(strelka, 24, 6, naBilem);
            d.add(strelka);
        },
        false);
    Item& sipky = MCstrelka.add("sipky");
    // Between four of the small ones, beside the large one.
    kit::handle(sipky.art, kit::Ways::everywhere, {.middle = {33, 36}});
    MCstrelka.handCursor = true;
    MCstrelka.onPress = [this, &MCukazovatko, &sipky](auto&) {
        MCukazovatko.goTo(2);
        sipky.visible = false;
        stisk(MCstrelka, rect, true);
    };
    MCstrelka.onMove = [this](auto&) { prepocti(); };
    MCstrelka.onRelease = [this](auto&) {
        MCstrelka.stopDrag();
        ukazTlacitka();
        prepocti();
    };
}

// --- The field

// Each pole draws or pushes with 100 / r. On the magnet itself a needle lies along it.
void Magnet::vypocetMagnetky(Item& strelka, Point kde) {
    const Point e = stage::polar(1, rotaceMagnetu), d = kde - MCmagnet.place();
    const double podel = d.x * e.x + d.y * e.y, napric = d.y * e.x - d.x * e.y;
    if (std::abs(podel) < pulDelky && std::abs(napric) < pulSirky) {
        strelka.rotation = stage::degrees(rotaceMagnetu) + 90;
        return;
    }
    const auto odPolu = [](Point r) {
        const double vzdalenost = std::hypot(r.x, r.y);
        return r * (100 / std::pow(vzdalenost, podvod + 1));
    };
    const Point F = odPolu(d + e * (delka / 2)) - odPolu(d - e * (delka / 2));
    strelka.rotation = stage::degrees(std::atan2(F.x, -F.y));
}

void Magnet::nastaveniMagnetek() {
    if (!MCmagnetky.visible) return;
    for (Item* magnetka : poleMagnetek) vypocetMagnetky(*magnetka, magnetka->place());
    for (Item* magnetka : okoli) vypocetMagnetky(*magnetka, magnetka->place());
}

void Magnet::prepocti() {
    vypocetMagnetky(MCstrelka, MCstrelka.place());
    MCstrelka.child("sipky")->rotation = -MCstrelka.rotation;  // the handle stays below it
    nastaveniMagnetek();
}

// The end handles stand at the magnet's ends.
void Magnet::nastavUkazovatka(double uhel) {
    const Point konec = stage::polar(pulDelky, uhel);
    MCukazovatkoL.moveTo(MCmagnet.place() - konec);
    MCukazovatkoR.moveTo(MCmagnet.place() + konec);
    ukazTlacitka();
    prepocti();
}

// Two loops, one the mirror image of the other: half an ellipse near the axis, half a lower one
// beyond.
void Magnet::silocara(int n, double p) {
    const double a = 96 * p / 102,
                 vnitrni = p < 51   ? p + 9
                           : p < 76 ? p + 2
                                    : p,
                 vnejsi = 90 * p / 102;
    const auto ctvrtina = [this](Point roh, Point konec) {  // of an ellipse, below this corner
        constexpr double kulate = 0.5523;  // of the way to the corner lie the curve's handles
        const Point od = MCmagnet.art.pen();
        MCmagnet.art.cubicTo(od + (roh - od) * kulate, konec + (roh - konec) * kulate, konec);
    };
    for (const double strana : {-1.0, 1.0}) {
        const double uMagnetu = strana * (p - vnitrni), stred = strana * p,
                     daleko = strana * (p + vnejsi);
        MCmagnet.art.moveTo(-a, stred);
        ctvrtina({-a, uMagnetu}, {0, uMagnetu});
        ctvrtina({a, uMagnetu}, {a, stred});
        ctvrtina({a, daleko}, {0, daleko});
        ctvrtina({-a, daleko}, {-a, stred});
    }
    if (n == 0) MCmagnet.art.moveTo(-1600, 0).lineTo(1600, 0);

    // Arrows at both far points, and where the lines leave the magnet and come back.
    Item** koty = &poleKot[pocetKot * n];
    koty[0]->moveTo(0, -p - vnejsi);
    koty[1]->moveTo(0, p + vnejsi);
    const auto naElipse = [&](double y) { return a * std::cos(std::asin((y - p) / vnitrni)); };
    const Point vpravo{naElipse(50), -50}, vlevo{-naElipse(60), -60};
    const Point sPravo = Point{naElipse(49), -49} - vpravo,
                sLevo = vlevo - Point{-naElipse(59), -59};
    for (const double strana : {1.0, -1.0}) {
        Item &R = *koty[strana > 0 ? 2 : 4], &L = *koty[strana > 0 ? 3 : 5];
        R.moveTo(vpravo.x, strana * vpravo.y);
        L.moveTo(vlevo.x, strana * vlevo.y);
        R.rotation = strana * stage::degrees(std::atan2(sPravo.y, sPravo.x));
        L.rotation = strana * stage::degrees(std::atan2(sLevo.y, sLevo.x));
    }
}

void Magnet::ukazatSilocary(bool ukaz) {
    MCmagnet.art.clear();
    MCmagnet.art.line(0.5, cara);  // all in one stroke, which is painted faster than many
    for (int n = 0; ukaz && n < int(std::size(silocary)); ++n) silocara(n, silocary[n]);
    MCmagnet.art.noLine();
    for (Item* kota : poleKot) kota->visible = ukaz;
    MCkota1.visible = MCkota2.visible = ukaz;
}

void Magnet::klikStrelka() {
    ukazatStrelka = (ukazatStrelka + 1) % 4;
    MCstrelka.visible = ukazatStrelka < 2;
    MCmagnetky.visible = ukazatStrelka % 2 == 0;
    prepocti();
}

}  // namespace

const stage::Registration here = stage::simulation<Magnet>("mag_magnet");

}  // namespace mag_magnet
