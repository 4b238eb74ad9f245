// The drinking bird: water that evaporates from its head cools it, so the vapour inside draws the
// liquid up until the bird tips over and drinks.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "stage/module.h"

namespace mf_cinsky_ptacek {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr stage::Colour napln = 0xE0252B;  // of the liquid in the bird

// --- One drink, frame by frame

constexpr int snimku = 260;
constexpr int naklon = 150, piti = 178, zpet = 205;  // it leans over, drinks, swings back

struct Postoj {
    double uhel;    // degrees: how far it leans over
    double stoupa;  // how high the liquid stands in the tube, 0 to 1
};

Postoj postoj(int snimek) {
    const double t = snimek - 1.0;
    if (t < naklon) {  // the liquid climbs; the bird bobs and leans over more and more
        const double s = stage::smooth(t, 0, naklon);
        return {-6 + 24 * s + 5 * std::sin(t * 0.35) * (1 - s), s};
    }
    if (t < piti) return {18 + 66 * stage::smooth(t, naklon, piti), 1};
    if (t < zpet) return {84, 1 - stage::smooth(t, piti, zpet)};  // the liquid runs back
    // It swings out; past -17 degrees its bulb would hit the glass.
    const double u = (t - zpet) / (snimku - zpet);
    return {-6 + 90 * std::exp(-16 * u) * std::cos(u * 5 * stage::pi), 0};
}

// --- Places, px

constexpr double stul = 310;         // the bench
constexpr Point osa{182, 168};       // the bird's axle
constexpr double nohy = 350;         // where it stands
constexpr double hladinaVody = 214;  // in the glass
const kit::Face sklenice{{249, 198}, {257, 346}, {261, 350}, {313, 350}, {317, 346}, {325, 198}};

// From the axle, which is (0, 0) of the bird.
constexpr Point banka{0, 114};             // the lower bulb's middle
constexpr double polomer = 34, sklo = 2;   // the bulb's, and the thickness of its glass
constexpr double ustiTrubice = 136;        // the tube's lower end, inside the bulb
constexpr double hlava = -100, krk = -80;  // the head's middle, the tube's upper end

kit::Face kruh(Point p, double r) {
    kit::Face obrys;
    for (int i = 0; i <= 48; ++i) {
        const double a = stage::radians(-90 - i * 7.5);
        obrys.push_back(p + stage::polar(r, a));
    }
    return obrys;
}

class Ptacek : public stage::Film {
public:
    explicit Ptacek(bool hraje);

private:
    void kresliSklo();
    void kresliHlavu();
    void kresliOcas();
    void ukaz(int snimek);
    void kresliKapalinu(const Postoj&);
    void kresliPary(int snimek, double uhel);

    const kit::Face dutina = kruh(banka, polomer - sklo);
    const kit::Face trubice{{-3.5, krk}, {-3.5, ustiTrubice}, {3.5, ustiTrubice}, {3.5, krk}};

    Item& pary = add("pary");  // water that leaves the wet head
    Item& kapalina = add("kapalina");
    Item& telo = add("telo");
};

Ptacek::Ptacek(bool hraje) : Film(snimku, {}, hraje) {
    kresliOcas();
    kresliSklo();
    kresliHlavu();
    pose([this](int snimek) { ukaz(snimek); });
}

void Ptacek::kresliOcas() {
    art.line(1, 0x1E5E46).fill(0x2E9E5B).path("M-4 40C-34 44-52 62-66 54C-54 74-28 78-4 66Z");
    art.endFill();
    art.fill(0xF0B429).path("M-4 46C-28 48-44 62-58 58C-44 68-24 68-4 60Z").endFill().noLine();
}

// Only its outlines and the light on it: what is inside shines in its own colour.
void Ptacek::kresliSklo() {
    art.fill(palette::glass, 0.55).circle(banka, polomer).endFill();
    art.fill(palette::glass, 0.55).rect(-5, krk, 10, banka.y - polomer - krk + 2).endFill();
    Drawing& t = telo.art;
    t.line(1.5, 0x6E97AF).circle(banka, polomer);
    t.line(1.25, 0x6E97AF);
    for (const double x : {-4.5, 4.5}) t.moveTo(x, krk).lineTo(x, ustiTrubice);
    t.line(4, 0xFFFFFF, 0.75).arc(banka.x, banka.y, polomer - 8, 195, 245);
    t.line(1.5, 0xFFFFFF, 0.8).moveTo(-2, krk + 6).lineTo(-2, 76).noLine();
    kit::plate(t, {-9, -6, 18, 12}, 3, palette::brass);
}

void Ptacek::kresliHlavu() {
    Drawing& t = telo.art;
    const stage::Gradient plst{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xF98D83}, {0.5, 0xDD4A42}, {1, 0xA92F2A}},
                               .box = {-26, hlava - 26, 52, 52},
                               .turn = -130,
                               .focus = 0.4};
    t.line(kit::edge, 0x7A1F1B).fill(plst).circle(0, hlava, 25).endFill();
    const stage::Gradient zobak{
        .stops = {{0, 0xFFD45E}, {1, 0xE8960C}}, .box = {20, -107, 42, 18}, .turn = 90};
    t.line(kit::edge, 0x8A5A0A).fill(zobak).path("M22 -107 Q46 -106 62 -97 Q44 -92 22 -89 Z");
    t.endFill().noLine();
    t.fill(0xFFFFFF).circle(10, -107, 7.5).endFill().fill(0x1B1612).circle(12.5, -106, 3.6);
    t.endFill().fill(0xFFFFFF).circle(13.6, -107.4, 1.2).endFill();
    const stage::Gradient klobouk{.stops = {{0, 0x4A76BE}, {0.4, 0x2B4F8C}, {1, 0x1D3866}},
                                  .box = {-18, -154, 34, 28}};
    t.line(kit::edge, 0x14243C).fill(klobouk).path("M-18 -126 L-15 -154 H13 L16 -126 Z").endFill();
    t.noLine().fill(0xF0B429).path("M-17.4 -133 L-17 -138 H14.7 L15.3 -133 Z").endFill();
    t.line(kit::edge, 0x14243C).fill(klobouk).roundRect(-29, -127, 54, 7, 3.5).endFill().noLine();
}

void Ptacek::ukaz(int snimek) {
    const Postoj p = postoj(snimek);
    rotation = p.uhel;
    kresliKapalinu(p);
    kresliPary(snimek, p.uhel);
}

// However the bird stands, the surfaces stay level.
void Ptacek::kresliKapalinu(const Postoj& p) {
    constexpr double plna = 1900, prazdna = 900;  // px2 in the bulb
    Drawing& art = kapalina.art;
    art.clear();
    const double vBance = kit::levelOf(dutina, plna + (prazdna - plna) * p.stoupa, p.uhel);
    kit::liquid(art, dutina, vBance, napln, p.uhel);
    const double dole = 112, sloupec = dole + (krk - dole) * p.stoupa;  // the column's upper end
    kit::liquid(art, trubice, sloupec * std::cos(stage::radians(p.uhel)), napln, p.uhel);
}

void Ptacek::kresliPary(int snimek, double uhel) {
    constexpr int kapek = 6, doba = 65;  // frames that one is seen
    pary.moveTo(0, hlava);
    pary.rotation = -uhel;
    pary.art.clear();
    for (int i = 0; i < kapek; ++i) {
        const double t = std::fmod(double(snimek) / doba + double(i * 5 % kapek) / kapek, 1);
        const double x = -40 + 16 * i + 4 * std::sin(6 * t + i), y = -14 - 46 * t;
        pary.art.fill(0x3D97D3, 0.75 * std::sin(stage::pi * t)).circle(x, y, 2.6).endFill();
    }
}

// One leg behind the bird and one before it.
void kresliStojan(Drawing& vzadu, Drawing& vpredu) {
    const auto noha = [](Drawing& art, double smer, stage::Colour barva) {
        const kit::Tone t = kit::tone(barva);
        const double x = osa.x + 30 * smer;
        for (const auto& [sirka, odstin] : {std::pair{10.0, t.edge}, std::pair{7.5, t.lit}}) {
            art.line(sirka, odstin).moveTo(osa.x + 4 * smer, osa.y).lineTo(x, nohy - 8);
        }
        art.noLine();
        kit::plate(art, {x - 16, nohy - 9, 40, 10}, 5, barva);
    };
    vzadu.fill(0x000000, 0.16).ellipse(osa.x + 8, nohy + 1, 62, 5).endFill();
    noha(vzadu, -1, 0x2A7FB8);
    noha(vpredu, 1, 0x3FA0E0);
    kit::ball(vpredu, osa.x, osa.y, 7, palette::brass);
}

void kresliSklenici(Drawing& vzadu, Drawing& vpredu) {
    vzadu.fill(0x000000, 0.16).ellipse(291, 354, 36, 4).endFill();
    kit::liquid(vzadu, sklenice, hladinaVody);
    kit::veil(vpredu, sklenice, hladinaVody);
    kit::glassWall(vpredu, sklenice, 4);
}

// The bird on its stand, the glass before it.
Ptacek& postavPokus(Item& kam, bool hraje) {
    Item& vzadu = kam.add("vzadu");
    Ptacek& ptacek = kam.add<Ptacek>("MCptacek", hraje);
    Item& vpredu = kam.add("vpredu");
    kresliStojan(vzadu.art, vpredu.art);
    kresliSklenici(vzadu.art, vpredu.art);
    ptacek.moveTo(osa);
    return ptacek;
}

// --- The drink in four pictures, once round: the one that is happening stands out

struct Faze {
    int od, obraz;  // frames: where it begins, which one shows it
    Point roh;      // px: of its picture
    double sipka;   // degrees: the way to the next one
};
constexpr double policko = 118, mezera = 20;  // px
constexpr double vlevo = 350, vpravo = vlevo + policko + mezera;
constexpr double nahore = 24, dole = nahore + policko + mezera;
constexpr Faze faze[] = {{1, 14, {vlevo, nahore}, 0},
                         {90, 146, {vpravo, nahore}, 90},
                         {naklon, 186, {vpravo, dole}, 180},
                         {zpet, 208, {vlevo, dole}, -90}};

class CinskyPtacek : public stage::Module {
public:
    CinskyPtacek();

private:
    void postavFazi(const Faze&);
    void ukazFazi(const Faze&);

    Item& ramecek = add("ramecek");
};

CinskyPtacek::CinskyPtacek() : Module(scena) {
    kit::room(*this, stul);
    Ptacek& ptacek = postavPokus(*this, true);
    for (const Faze& f : faze) {
        postavFazi(f);
        ptacek.rule(f.od, [this, &f] { ukazFazi(f); });
    }
    ramecek.art.line(3, palette::accent).roundRect(0, 0, policko, policko, 10).noLine();
    raise(ramecek);
}

void CinskyPtacek::postavFazi(const Faze& f) {
    constexpr double zmenseni = 0.31, hrotu = 14;
    Item& obraz = add("obraz");
    obraz.moveTo(f.roh);
    kit::card(obraz.art, {0, 0, policko, policko}, 10);
    Item& pokus = obraz.add("pokus");
    pokus.scaleX = pokus.scaleY = zmenseni;
    pokus.moveTo(policko / 2 - zmenseni * (osa.x + 2), 4);
    postavPokus(pokus, false).goTo(f.obraz);

    const double a = stage::radians(f.sipka), cesta = (policko + mezera + hrotu) / 2;
    Drawing hrot;
    kit::arrowHead(hrot, palette::velocity, f.sipka, hrotu);
    obraz.art.add(hrot, stage::at(Point{policko / 2, policko / 2} + stage::polar(cesta, a)));
}

void CinskyPtacek::ukazFazi(const Faze& f) { ramecek.moveTo(f.roh); }

const stage::Registration here = stage::simulation<CinskyPtacek>("mf_cinsky_ptacek");

}  // namespace
}  // namespace mf_cinsky_ptacek
