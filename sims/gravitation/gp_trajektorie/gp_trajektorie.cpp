// The three curves on which a body goes round another one, each drawn by what stays equal: the
// circle by one distance, the ellipse by the sum of two, the parabola by two equal ones.
#include <algorithm>
#include <bitset>
#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/night.h"
#include "common/pair.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace gp_trajektorie {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stredKruhu{320, 180}, stredElipsy{320, 160};
constexpr double primka = 90, osaParaboly = 200;  // px: the directrix's x, the axis's y
constexpr double polomerZeme = 40;                // px
constexpr Point volnoParaboly{505, 112};          // inside the curve, where nothing else comes
constexpr double nadKartou = 322;                 // the y down to which a handle waits
constexpr Rect karta{13, 347, 614, 48};           // below the controls
constexpr Rect kartaP{13, 347, 306, 48};          // the parabola's, which passes to the right of it
constexpr double naklon = -35;  // degrees: the pencil leans away from what rides ahead of it
constexpr double naTuzce = 30;  // px: from its point to the handle
enum Obrazovka { nacitani = 1, s0, s1, s2, s3 };
constexpr double nejdal = 12;  // the parabola's parameter beyond all edges
constexpr stage::Colour barvyStop[] = {0x0000FF, 0x009900, 0xFF0000};  // of s1, s2, s3
constexpr stage::Colour noc = 0x1F3554;                                // the sky behind the letters
constexpr stage::LineStyle caraOs{.colour = 0xFFFFFF, .alpha = 0.22};  // of the axes
constexpr double lem = 3.5;  // px: the light in which thin dark lines are seen at night

int stupne(Point smer) { return int(std::floor(stage::degrees(std::atan2(smer.y, smer.x)))); }
Point naKruhu(double stupne) { return stage::polar(1, stage::radians(stupne)); }

class Trajektorie : public stage::Module {
public:
    Trajektorie();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    Item& jen(Obrazovka, const std::string& jmeno);
    Item& znacka(Obrazovka, const char* jmeno, const char* vzorec, Point odsazeni = {});
    void postavKruh();
    void postavElipsu();
    void postavParabolu();
    void postavTlacitko(Obrazovka kde, const char* jmeno, Obrazovka kam, int radek);
    void postavOvladac();
    void nastavS0();
    void nastaveni();  // the trace is wiped off, the curve takes its new size
    void kresleni(bool tazeni);
    void spoj(const std::vector<Point>&);  // by the lines that define the curve
    void naznacRychlejsi();
    void polozOvladac();
    bool podKartou(Point, double okraj) const;
    void polozUchop();
    void polozR();
    void polozR1aR2();

    void nastaveni1();
    void nastaveni2();
    void nastaveni3();
    void kresleni1(bool tazeni);
    void kresleni2(bool tazeni);
    void kresleni3(bool tazeni);
    void omezE(double nejvic);
    Point naElipse(double stupne) const;
    Point naParabole(double t) const;
    void obtahniParabolu(Drawing&, double od, double az) const;
    double parametr(Point ovladac) const;  // of the parabola's point that belongs to a place
    double naScene(double t) const;        // the nearest one at which the pen is on the scene
    template <class Krivka>
    void prodluzStopu(int uhel, Krivka bod);

    double polomer = 100;             // px: r
    double a = 210, e = 180, b = 0;   // px: half the ellipse's axes, and the foci's distance from C
    double p = 40;                    // px from the focus to the directrix
    double vrcholX = 110;             // px: the parabola's vertex
    int degreesPred = 0;              // where the pen stood, in whole degrees
    double tPred = 0;                 // the same on the parabola
    std::bitset<360> stopa;           // the degrees that have been traced
    double stopaOd = 0, stopaDo = 0;  // the same on the parabola
    bool kreslit = false;             // the handle is dragged
    Rect rect;

    kit::LanguageRoute jazyk{*this, {"circle", "ellipse", "parabola"}, "s0"};
    Item &celaKrivka = add("celaKrivka"), &lemStopy = add("lemStopy"), &osy1 = jen(s1, "osy1"),
         &osy2 = jen(s2, "osy2"), &osy3 = jen(s3, "osy3"), &MCpaprsek2 = add("MCpaprsek2"),
         &MCzeme = kit::addGlobe(*this, "MCzeme", polomerZeme), &MCpaprsek = add("MCpaprsek");

    Item &MCsputnik = jen(s1, "MCsputnik"), &MCr = jen(s1, "MCr"), &MCrr = MCr.add("MCrr");
    Item &MCf1 = znacka(s2, "MCf1", "F_1", {-14, 20}), &MCf2 = znacka(s2, "MCf2", "F_2", {14, 20}),
         &MCslunce = jen(s2, "MCslunce"), &MCkometa = jen(s2, "MCkometa"),
         &MCe1 = znacka(s2, "MCe1", "e", {0, 14}), &MCe2 = znacka(s2, "MCe2", "e", {0, 14}),
         &MCa1 = znacka(s2, "MCa1", "r_1"), &MCa2 = znacka(s2, "MCa2", "r_2");
    Item &MCslunceP = jen(s3, "MCslunceP"), &MCkometaP = jen(s3, "MCkometaP"),
         &MCF = znacka(s3, "MCF", "F", {0, 18}), &MCp1 = znacka(s3, "MCp1", "d"),
         &MCp2 = znacka(s3, "MCp2", "d");

    Item &MCpero = add("MCpero"), &podklad = add("podklad"), &MCovladac = add("MCovladac"),
         &uchop = MCovladac.add("uchop");
    kit::Pair parR{
        *this, "1", {50, 150, polomer}, {.x = 24, .y = 371, .width = 592, .symbol = "r"}, [this] {
            nastaveni();
        }};
    kit::Pair parA{
        *this, "2a", {40, 300, a}, {.x = 24, .y = 371, .width = 288, .symbol = "a"}, [this] {
            omezE(parA.value() - 1);
            nastaveni();
        }};
    kit::Pair parE{
        *this, "2e", {0, a - 1, e}, {.x = 328, .y = 371, .width = 288, .symbol = "e"}, [this] {
            nastaveni();
        }};
    kit::Pair parP{
        *this, "p", {20, 300, p}, {.x = 24, .y = 371, .width = 284, .symbol = "p"}, [this] {
            nastaveni();
        }};
};

// --- What is seen

// Its point lies on the curve, its body outside.
void kresliPero(Drawing& art) {
    art.line(kit::thin, 0x5B4630);
    art.fill(0xF0D2A4).polygon({{0, 0}, {12, -4.5}, {12, 4.5}}).endFill();
    art.fill(palette::step).rect(12, -4.5, 44, 9).endFill().noLine();
    art.fill(palette::ink).polygon({{0, 0}, {4, -1.6}, {4, 1.6}}).endFill();
    art.fill(0xFFFFFF, 0.4).rect(12, -2.6, 44, 2).endFill();
}

void kresliSputnik(Drawing& art) {  // its panels lie along the radius
    for (const double strana : {-1.0, 1.0}) {
        art.line(kit::thin, palette::ink).fill(0x3E6FB5);
        art.rect(strana > 0 ? 6 : -17, -4, 11, 8).endFill();
        art.polyline({{strana * 11.5, -4}, {strana * 11.5, 4}}).noLine();
    }
    kit::plate(art, {-6, -6, 12, 12}, 2, palette::brass);
}

void kresliSlunce(Drawing& art) { kit::sunDisc(art, 16); }

// The curves on the buttons, around (0, 0).
void kresliKrivku(Drawing& art, Obrazovka ktera) {
    art.line(velikosti.curve, barvyStop[ktera - s1]);
    if (ktera == s1) art.circle(0, 0, 9);
    if (ktera == s2) art.ellipse(0, 0, 13, 8);
    if (ktera == s3) art.moveTo(10, -11).curveTo(-24, 0, 10, 11);
    art.noLine();
}

Trajektorie::Trajektorie() : Module(scena, 5) {
    kit::starrySky(*this);
    postavKruh();
    postavElipsu();
    postavParabolu();
    postavOvladac();
    for (kit::Pair* par : {&parR, &parA, &parE, &parP}) par->show(false);

    label(s0, "s0");
    label(s1, "s1");
    label(s2, "s2");
    label(s3, "s3");
    rule(s0, [this] { nastavS0(); });
}

void Trajektorie::nastavS0() {
    for (const auto& [kde, klic] : {std::pair{s1, "circle"}, {s2, "ellipse"}, {s3, "parabola"}}) {
        Text& nadpis = add<Text>(
            klic, jazyk[klic],
            stage::TextFormat{.size = velikosti.readout, .colour = 0xFFFFFF, .bold = true});
        nadpis.moveTo(kde == s3 ? volnoParaboly : Point{14, 12});
        kit::softGround(nadpis, noc);  // a large ellipse passes below it
        hold(nadpis, kde, kde);
    }
    postavTlacitko(s1, "tlacitkoE1", s2, 0);
    postavTlacitko(s1, "tlacitkoP1", s3, 1);
    postavTlacitko(s2, "tlacitkoK2", s1, 0);
    postavTlacitko(s2, "tlacitkoP2", s3, 1);
    postavTlacitko(s3, "tlacitkoK3", s1, 0);
    postavTlacitko(s3, "tlacitkoE3", s2, 1);
    goTo("s1");
}

// The curve's name with the curve itself; on to its screen.
void Trajektorie::postavTlacitko(Obrazovka kde, const char* jmeno, Obrazovka kam, int radek) {
    constexpr double sirka = 112;
    const char* klic = kam == s1 ? "circle" : kam == s2 ? "ellipse" : "parabola";
    Film& tlacitko = add<Film>(jmeno, 2, Film::Draw{}, false);
    const Point prvni = kde == s3 ? volnoParaboly + Point{0, 28} : Point{13, 42};
    tlacitko.moveTo(prvni + Point{0, radek * (velikosti.button + 6)});
    tlacitko.draw([kam](Drawing& art, int snimek) {
        art.line(1, palette::rule).fill(snimek == 1 ? palette::accentSoft : palette::card);
        art.roundRect(0, 0, sirka, velikosti.button, 8).endFill().noLine();
        Drawing krivka;
        kresliKrivku(krivka, kam);
        art.add(krivka, stage::at(19, velikosti.button / 2));
    });
    const stage::TextFormat pismo{.size = 14, .colour = palette::ink};
    Text& popis = tlacitko.add<Text>(std::string(klic) + "2", "", pismo);
    stage::fitText(popis, jazyk[klic], pismo, sirka - 42);
    popis.moveTo(38, 8);
    popis.finger = stage::Finger::through;
    tlacitko.handCursor = true;
    tlacitko.onTap = [this, kam](auto&) { goTo(kam); };
    hold(tlacitko, kde, kde);
}

Item& Trajektorie::jen(Obrazovka kde, const std::string& jmeno) {
    Item& item = add(jmeno);
    hold(item, kde, kde);
    return item;
}

Item& Trajektorie::znacka(Obrazovka kde, const char* jmeno, const char* vzorec, Point odsazeni) {
    constexpr double pismo = 16;
    Item& item = jen(kde, jmeno);
    Item& pismeno = item.add("pismeno");
    pismeno.moveTo(odsazeni);
    pismeno.art.add(stage::formula(vzorec, pismo, 0xFFFFFF),
                    stage::at(-stage::formulaWidth(vzorec, pismo) / 2, -0.62 * pismo));
    kit::softGround(pismeno, noc);
    item.finger = stage::Finger::through;
    return item;
}

void Trajektorie::postavKruh() {
    const auto [x, y] = stredKruhu;
    osy1.art.line(caraOs).polyline({{x - 165, y}, {x + 165, y}});
    osy1.art.polyline({{x, y - 165}, {x, y + 160}}).noLine();

    kit::airGlow(osy1.art, stredKruhu, polomerZeme);
    hold(MCzeme, s1, s1);
    MCzeme.moveTo(stredKruhu);
    kit::drawFarGlobe(MCzeme, {.polomer = polomerZeme, .otocenoX = 0, .otocenoZ = 0, .dilek = 3});
    kresliSputnik(MCsputnik.art);
    MCsputnik.setScale(1.1);
    Item& pismeno = MCrr.add("pismeno");
    pismeno.art.add(stage::formula("r", 18, 0xFFFFFF), stage::at(-4, -11));
    kit::softGround(pismeno, noc);

    rule(s1, [this] {
        parR.set(100);
        nastaveni();
    });
}

void Trajektorie::postavElipsu() {
    const auto [x, y] = stredElipsy;
    osy2.art.line(caraOs).polyline({{x - 310, y}, {x + 310, y}});
    osy2.art.polyline({{x, 0}, {x, 345}}).noLine();
    osy2.art.add(stage::formula("r_1 + r_2 = 2 a", velikosti.readout, 0xFFFFFF),
                 stage::at(504, 14));
    for (Item* item : {&MCslunce, &MCf1, &MCf2, &MCe1, &MCe2}) item->y = y;
    kresliSlunce(MCslunce.art);
    kit::comet(MCkometa.art);

    rule(s2, [this] {
        parA.set(210);
        parE.slider.setRange(0, 209, 180);
        parE.stepper.setRange(0, 209, 1, 180);
        nastaveni();
    });
}

void Trajektorie::postavParabolu() {
    constexpr double okraj = 600;  // px: that a long screen shows beside the scene, and more
    osy3.art.line(caraOs);
    osy3.art.polyline({{-okraj, osaParaboly}, {scena.width + okraj, osaParaboly}});
    osy3.art.line(velikosti.curve, 0xFFFFFF, 0.6)
        .polyline({{primka, -okraj}, {primka, scena.height + okraj}});
    osy3.art.noLine();
    MCslunceP.moveTo(primka + p, osaParaboly);
    kresliSlunce(MCslunceP.art);
    kit::comet(MCkometaP.art);

    rule(s3, [this] {
        parP.set(40);
        vrcholX = MCslunceP.x - 20;
        nastaveni();
    });
}

void Trajektorie::postavOvladac() {
    Item& tuzka = MCpero.add("tuzka");
    tuzka.rotation = naklon;
    kresliPero(tuzka.art);
    MCpero.finger = stage::Finger::through;
    MCovladac.art.fill(0, 0).circle(0, 0, 20).endFill();  // the tip can be taken too
    kit::handle(uchop.art, kit::Ways::upright);           // along the curve
    MCovladac.moveTo(stredKruhu + naKruhu(-115) * 100);
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(rect);
        kreslit = true;
    };
    MCovladac.onMove = [this](auto&) {
        if (kreslit) kresleni(true);
    };
    MCovladac.onRelease = [this](auto&) {
        if (!kreslit) return;
        MCovladac.stopDrag();
        polozOvladac();
        kreslit = false;
    };
}

void Trajektorie::nastaveni() {
    if (kreslit) MCovladac.stopDrag();
    kreslit = false;
    stopa.reset();
    MCpaprsek2.pen.clear();
    lemStopy.pen.clear();
    parR.show(frame() == s1);
    parA.show(frame() == s2);
    parE.show(frame() == s2);
    parP.show(frame() == s3);
    podklad.pen.clear();
    kit::solidCard(podklad.pen, frame() == s3 ? kartaP : karta, velikosti.corner);
    if (frame() == s1) nastaveni1();
    if (frame() == s2) nastaveni2();
    if (frame() == s3) nastaveni3();
    celaKrivka.pen.clear();
    const stage::Colour barva = barvyStop[frame() - s1];
    const stage::Colour svetla = stage::mix(barva, 0xFFFFFF, 0.65);
    if (frame() == s1) kit::squares(celaKrivka.pen, stredKruhu);
    if (frame() == s2) kit::squares(celaKrivka.pen, stredElipsy, a / parA.value());
    if (frame() == s3) kit::squares(celaKrivka.pen, {primka, osaParaboly});
    if (frame() == s1) naznacRychlejsi();
    celaKrivka.pen.line(lem, svetla, 0.4).fill(svetla, 0.07);
    if (frame() == s1) celaKrivka.pen.circle(stredKruhu, polomer);
    if (frame() == s2) celaKrivka.pen.ellipse(stredElipsy.x, stredElipsy.y, a, b);
    if (frame() == s3) obtahniParabolu(celaKrivka.pen, -nejdal, nejdal);
    celaKrivka.pen.endFill();

    MCpaprsek2.pen.line(1, barva);
    lemStopy.pen.line(lem, stage::mix(barva, 0xFFFFFF, 0.88));
    kresleni(false);
    polozOvladac();
}

// To the pen. Where that has left the scene or lies below a card or a button, the handle waits
// before them: on the parabola, or in the same direction from the ellipse's middle.
void Trajektorie::polozOvladac() {
    MCovladac.moveTo(MCpero.place());
    if (frame() == s2) {
        const Point smer = naKruhu(degreesPred);
        constexpr Point tlacitka{180, 140};  // px: their lower right corner, and a handle
        if (MCovladac.x < tlacitka.x && MCovladac.y < tlacitka.y) {
            MCovladac.moveTo(stredElipsy + smer * ((tlacitka.x - stredElipsy.x) / smer.x));
        }
    }
    if (frame() == s3 && podKartou(MCpero.place(), nadKartou)) {
        MCovladac.moveTo(naParabole((nadKartou - osaParaboly) / p));
    }
    polozUchop();
}

bool Trajektorie::podKartou(Point p, double okraj) const {
    const Rect& k = frame() == s3 ? kartaP : karta;
    return p.y > okraj && p.x < k.x + k.width + 16;
}

// Outside the curve, on the pencil; where the scene ends or the card lies, inside.
void Trajektorie::polozUchop() {
    constexpr double okraj = 16;  // px
    const Point venku = MCovladac.place() + naKruhu(MCovladac.rotation + naklon) * naTuzce;
    const bool vejdeSe = venku.x > okraj && venku.x < scena.width - okraj && venku.y > okraj &&
                         venku.y < scena.height - okraj && !podKartou(venku, nadKartou + 11);
    uchop.moveTo(vejdeSe ? naKruhu(naklon) * naTuzce : Point{-naTuzce, 0});
    if (frame() == s1) polozR();
    if (frame() == s2) polozR1aR2();
}

// The letters of the radii stand clear of the pen, of the handle where that lies inside, and of
// each other.
void Trajektorie::polozR() {
    const double odPera = uchop.x < 0 ? 58 : std::min(30.0, polomer - 24);  // px
    const Point keStredu = naKruhu(MCpero.rotation) * -1, napric{-keStredu.y, keStredu.x};
    MCrr.child("pismeno")->moveTo(keStredu * (odPera - MCrr.y) + napric * 13);
}

void Trajektorie::polozR1aR2() {
    const double cast = uchop.x < 0 ? 0.28 : 0.5;  // of the way from the focus to the pen
    const Point pero = MCpero.place(), F1 = MCf1.place(), F2 = MCf2.place();
    // Beside their lines, outside the triangle.
    const double dolu = pero.y > stredElipsy.y ? 1 : -1;
    const auto vedle = [&](Item& pismeno, Point F, double strana) {
        const Point k = pero - F;
        const Point kolmo = Point{k.y, -k.x} * (1 / std::max(distance(pero, F), 1.0));
        pismeno.moveTo(F + k * cast + kolmo * (13 * strana));
    };
    vedle(MCa1, F1, -dolu);
    vedle(MCa2, F2, dolu);
}

void Trajektorie::spoj(const std::vector<Point>& body) {
    MCpaprsek.pen.line(lem, 0xFFFFFF, 0.8).polyline(body).line(1, 0).polyline(body);
}

void Trajektorie::kresleni(bool tazeni) {
    MCpaprsek.pen.clear();
    if (frame() == s1) kresleni1(tazeni);
    if (frame() == s2) kresleni2(tazeni);
    if (frame() == s3) kresleni3(tazeni);
    polozUchop();
}

// What the pen has passed over since it was last here, the shorter way round. Each degree is drawn
// once, however often it comes by.
template <class Krivka>
void Trajektorie::prodluzStopu(int uhel, Krivka bod) {
    uhel = (uhel + 360) % 360;
    int od = std::min(uhel, degreesPred), az = std::max(uhel, degreesPred);
    if (az - od > 180) {
        od += 360;
        std::swap(od, az);
    }
    for (int i = od; i < az; ++i) {
        const int stupen = (i + 360) % 360;
        if (stopa[stupen]) continue;
        stopa.set(stupen);
        for (Item* vrstva : {&lemStopy, &MCpaprsek2}) vrstva->pen.polyline({bod(i), bod(i + 1)});
    }
    degreesPred = uhel;
}

// --- The circle

// Faster at the same height, a satellite leaves the circle for an ellipse or a parabola.
void Trajektorie::naznacRychlejsi() {
    for (const auto& [kam, vystrednost] : {std::pair{s2, 0.42}, {s3, 1.0}}) {
        std::vector<Point> body;
        const double oblouk = kam == s2 ? 180 : 150;  // degrees: the parabola never closes
        for (double uhel = -oblouk; uhel <= oblouk; uhel += 2) {
            const Point smer = naKruhu(180 + uhel);
            const double r = polomer * (1 + vystrednost) / (1 - vystrednost * smer.x);
            body.push_back(stredKruhu + smer * r);
        }
        celaKrivka.pen.line(1.5, stage::mix(barvyStop[kam - s1], 0xFFFFFF, 0.45), 0.45);
        celaKrivka.pen.polyline(body);
    }
}

void Trajektorie::nastaveni1() {
    polomer = parR.value();
    const auto [x, y] = stredKruhu;
    rect = {x - polomer, y - polomer, 2 * polomer, 2 * polomer};
    MCrr.y = 0.2 * polomer;
    degreesPred = (stupne(MCovladac.place() - stredKruhu) + 360) % 360;
}

void Trajektorie::kresleni1(bool tazeni) {
    if (tazeni) MCzeme.rotation -= 5;
    MCzeme.child("svetlo")->rotation = -MCzeme.rotation;

    Point smer = MCovladac.place() - stredKruhu;
    if (smer == Point{}) smer = naKruhu(degreesPred);  // in the very middle it stays where it was
    const int uhel = stupne(smer);
    const auto bod = [this](double stupne) { return stredKruhu + naKruhu(stupne) * polomer; };
    MCpero.moveTo(stredKruhu + smer * (polomer / distance({}, smer)));
    MCpero.rotation = MCovladac.rotation = uhel;
    spoj({MCpero.place(), stredKruhu});

    MCr.moveTo(MCpero.place());
    MCr.rotation = uhel + 90;
    MCrr.rotation = -MCr.rotation;    // its letter stands upright
    constexpr double predPerem = 15;  // degrees
    MCsputnik.moveTo(bod(uhel + predPerem));
    MCsputnik.rotation = uhel + predPerem;
    prodluzStopu(uhel, bod);
}

// --- The ellipse

// The foci stay inside the ellipse.
void Trajektorie::omezE(double nejvic) {
    const double hodnota = parE.value();
    parE.slider.setRange(0, nejvic, hodnota);
    parE.stepper.setRange(0, nejvic, 1, hodnota);
    if (hodnota >= nejvic - 1) parE.set(nejvic - 1);
}

Point Trajektorie::naElipse(double stupne) const {
    const Point k = naKruhu(stupne);
    return stredElipsy + Point{a * k.x, b * k.y};
}

void Trajektorie::nastaveni2() {
    a = parA.value();
    e = parE.value();
    b = std::sqrt(a * a - e * e);
    // What doesn't fit is seen from farther away, so that the pencil stays on the scene all round.
    constexpr double nejsirsi = 262, nejvyssi = 115;  // px
    const double meritko = std::min({1.0, nejsirsi / a, nejvyssi / b});
    for (double* delka : {&a, &e, &b}) *delka *= meritko;
    for (Item* teleso : {&MCslunce, &MCkometa}) teleso->setScale(meritko);
    const auto [x, y] = stredElipsy;
    rect = {x - a, y - b, 2 * a, 3 * b};
    MCslunce.x = MCf1.x = x - e;
    MCf2.x = x + e;
    MCe1.x = x - e / 2;
    MCe2.x = x + e / 2;
    constexpr double mistoNaPismena = 80;  // px: closer together they would lie on one another
    constexpr double ploche = 40;          // px: flatter, they would lie on the radii
    MCe1.visible = MCe2.visible = e > mistoNaPismena && b > ploche;
}

void Trajektorie::kresleni2(bool tazeni) {
    const Point smer = MCovladac.place() - stredElipsy;
    const double tau = tazeni ? stage::degrees(std::atan2(smer.y, smer.x)) : degreesPred;
    const int uhel = int(std::floor(tau));
    MCpero.moveTo(naElipse(tau));
    // The letters stand on the other side of the axis than the pen; a focus's one away from it, but
    // neither on the curve nor on the other one.
    const double odPera = MCpero.y > stredElipsy.y ? -1 : 1;
    for (Item* ohnisko : {&MCf1, &MCf2}) ohnisko->child("pismeno")->y = 20 * odPera;
    for (Item* pulka : {&MCe1, &MCe2}) pulka->child("pismeno")->y = 14 * odPera;
    constexpr double odstup = 14, vedleSlunce = 22;  // px
    const bool uKrivky = a - e < 45, vedleSebe = e < 16;
    const bool prvniDovnitr = !vedleSebe && (MCpero.x < MCf1.x || uKrivky);
    const bool druhaDovnitr = !vedleSebe && (MCpero.x > MCf2.x || uKrivky);
    MCf1.child("pismeno")->x = prvniDovnitr ? vedleSlunce : -odstup;
    MCf2.child("pismeno")->x = druhaDovnitr ? -odstup : odstup;
    MCpero.rotation = MCovladac.rotation = uhel;

    MCkometa.moveTo(naElipse(tau + stage::degrees(0.1)));
    MCkometa.rotation = stupne(MCkometa.place() - MCslunce.place());
    spoj({MCf1.place(), MCpero.place(), MCf2.place()});
    prodluzStopu(uhel, [this](double stupne) { return naElipse(stupne); });
}

// --- The parabola

Point Trajektorie::naParabole(double t) const {
    return {p / 2 * t * t + vrcholX, p * t + osaParaboly};
}

void Trajektorie::obtahniParabolu(Drawing& art, double od, double az) const {
    std::vector<Point> body;
    for (double t = od; t < az; t += 0.01) body.push_back(naParabole(t));
    body.push_back(naParabole(az));
    art.polyline(body);
}

// To the right of the focus the pen keeps to the place's x, elsewhere to its y.
double Trajektorie::parametr(Point misto) const {
    const double y = misto.y - osaParaboly;
    if (misto.x <= MCslunceP.x) return y / p;
    return std::copysign(std::sqrt(2 * (misto.x - vrcholX) / p), y);
}

double Trajektorie::naScene(double t) const {
    constexpr double vpravo = 620, vyska = osaParaboly - 10;  // px
    const double kraj = std::min(vyska / p, std::sqrt(2 * (vpravo - vrcholX) / p));
    return std::clamp(t, -kraj, kraj);
}

void Trajektorie::nastaveni3() {
    p = parP.value();
    rect = {0, 0, scena.width, scena.height};
    const double t = parametr(MCovladac.place());  // by the focus as it still lies
    MCslunceP.x = primka + p;
    MCF.moveTo(MCslunceP.x, osaParaboly + 10);
    vrcholX = MCslunceP.x - p / 2;
    // The pencil and the comet, which rides above it, are seen too.
    constexpr double nahore = 50, dole = 330;  // px
    tPred = stopaOd = stopaDo =
        std::clamp(naScene(t), (nahore - osaParaboly) / p + 0.1, (dole - osaParaboly) / p);
}

void Trajektorie::kresleni3(bool tazeni) {
    const double t = tazeni ? naScene(parametr(MCovladac.place())) : tPred;
    const Point ohnisko = MCslunceP.place();
    MCpero.moveTo(naParabole(t));
    MCkometaP.moveTo(naParabole(t - 0.1));
    degreesPred = stupne(MCpero.place() - ohnisko);
    MCpero.rotation = MCovladac.rotation = degreesPred;
    MCkometaP.rotation = stupne(MCkometaP.place() - ohnisko);

    const Point naPrimce{primka, MCpero.y};
    MCp1.moveTo((naPrimce + MCpero.place()) * 0.5);
    MCp2.moveTo((ohnisko + MCpero.place()) * 0.5);
    // Their letters stand beside the lines, away from each other; the level one's on its other side
    // where the edge, the card or the handle on the pencil is in the way.
    const Point polomerem = naKruhu(degreesPred);
    const double dolu = polomerem.y < 0 ? -1 : 1;
    constexpr double nahore = 11, dole = 328, odUchopu = 22;  // px
    const Point uchopNaTuzce = MCpero.place() + naKruhu(degreesPred + naklon) * naTuzce;
    const Point pismeno = MCp1.place() + Point{0, 13 * dolu};
    const bool volno =
        pismeno.y > nahore && pismeno.y < dole && distance(pismeno, uchopNaTuzce) > odUchopu;
    MCp1.child("pismeno")->moveTo(0, volno ? 13 * dolu : -19 * dolu);
    MCF.child("pismeno")->moveTo(15, dolu < 0 ? 18 : -38);  // inside the curve
    MCp2.child("pismeno")->moveTo(Point{polomerem.y, -polomerem.x} * (13 * dolu));
    spoj({ohnisko, MCpero.place(), naPrimce});

    // The trace grows at its ends alone.
    for (Item* vrstva : {&lemStopy, &MCpaprsek2}) {
        if (t < stopaOd) obtahniParabolu(vrstva->pen, t, stopaOd);
        if (t > stopaDo) obtahniParabolu(vrstva->pen, stopaDo, t);
    }
    stopaOd = std::min(t, stopaOd);
    stopaDo = std::max(t, stopaDo);
    tPred = t;
}

}  // namespace

const stage::Registration here = stage::simulation<Trajektorie>("gp_trajektorie");

}  // namespace gp_trajektorie
