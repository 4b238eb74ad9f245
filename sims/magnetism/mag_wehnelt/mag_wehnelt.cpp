// The fine-beam tube: a magnetic field bends a beam of electrons into a circle, wider with a higher
// voltage, narrower with a stronger field, and into a helix when the gun is turned.
#include <algorithm>
#include <array>
#include <cmath>
#include <memory>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/meter.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/magnetism/mag_wehnelt/apparatus.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/pixels.h"

namespace mag_wehnelt {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

constexpr double tryska = 80;  // px from the bulb's middle to the gun's nozzle
constexpr stage::Colour modra = 0x0000FF;

// --- The beam: a circle through the nozzle, drawn out along the field when the gun is turned. Its
// points lie in a frame of its own, which turns with the gun.

constexpr double rychlost = 1000 * stage::pi / 180;  // px of arc that are drawn in a frame
constexpr double prirustek = stage::pi / 1800;       // rad from one point to the next

struct Paprsek {
    double napeti = 0;   // U
    double indukce = 0;  // B: the field, towards the viewer when it is negative
    double uhel = 0;     // degrees: how far the gun is turned
    double POZICE = 0;   // px along the field, so far
    // rad drawn in a frame; a straight beam keeps that of the last circle.
    double prirustekUhel = 0;

    double polomer() const { return std::abs(napeti * (15 - std::abs(indukce))); }  // px
    double prvniUhel() const {  // rad: a little beside the nozzle
        return indukce == 0 ? stage::pi : stage::pi + std::atan2(4, polomer());
    }
    Point3 zacatek() const { return indukce == 0 ? Point3{-tryska, 4, 0} : bod(prvniUhel()); }

    Point3 bod(double theta) const {
        if (indukce == 0) return {-tryska, -10 * theta, 0};
        const double r = polomer(), strana = indukce < 0 ? -1 : 1;
        const double a = stage::radians(uhel);
        return {strana * r * std::cos(theta) - (tryska - strana * r),
                r * std::sin(theta) + POZICE * std::sin(a), POZICE * std::cos(a)};
    }
    void posunPodelPole() {
        if (indukce != 0) POZICE -= uhel / 1000;
    }
};

// --- Scene

// Gas glows where electrons hit it, brightest in the middle of their beam.
constexpr struct Vrstva {
    double sirka;  // px
    stage::Colour barva;
    double kryti;
} vrstvy[] = {{16, 0x3F7DFF, 0.16}, {8, 0x5B9BFF, 0.4}, {3.5, 0xBFE0FF, 0.9}};

void kresliZablesk(stage::Drawing& art) {
    art.fill(0x9DB8FF, 0.5).circle(0, 0, 9).endFill();
    art.line(0.75, 0x2A50E0).fill(0xFFFFFF).star(0, 0, 8, 9, 3.5).endFill().noLine();
}

class Wehnelt : public stage::Module {
public:
    Wehnelt();

private:
    void postavTrubici();
    void vytvoritKrizky();
    void postavOvladani();
    stage::Slider& pridejPosuvnik(const char* jmeno, double x, double sirka);
    void kresliZnacky(double xNapeti, double xIndukce);
    void pridejNulu(const char* jmeno, double x, void (Wehnelt::*vynuluj)());

    void sliderChangedIndukce();
    void sliderChangedNapeti();
    void sliderChangedUhel();
    void tlacitkoIndukce0();
    void tlacitkoUhel0();
    void tlacitkoKlikY();
    void ukaz();

    void znovuNastav();  // the beam starts at the gun
    void nakresli();     // its next stretch
    void otiskni();
    void kresliPristi();
    Point3 dejSouradniceX(Point3 p) const {
        return Pohled{pohled.otoceniX + 90 + model.uhel, pohled.otoceniY, pohled.otoceniZ}
            .dejSouradnice(p);
    }

    Item& rucickaNapeti = add("rucickaNapeti");
    Item& rucickaProudu = add("rucickaProudu");
    Item& MCplochaIndukce = add("MCplochaIndukce");
    Item& MCplochaElektroda = add("MCplochaElektroda");
    Item& pristi = add("pristi");  // the circle that the first beam will draw, pale
    Item& MCzare = add("MCzare");  // the gas that glows along the beam
    std::array<Item*, 3> zare{&MCzare.add("zare0"), &MCzare.add("zare1"), &MCzare.add("zare2")};
    Item& MCotisk = add("MCotisk");  // finished stretches of a long beam, as a picture
    Item& MCpaprsek = add("MCpaprsek");
    Item& MCelektron = add("MCelektron");
    Item& predniCivka = add("predniCivka");  // before the tube and all that is in it
    Item& MCzablesk = add("MCzablesk");
    CmagWehneltIndukce* sipka = nullptr;
    std::vector<CmagWehneltKrizky*> krizky;
    CmagWehneltElektroda* elektroda = nullptr;

    stage::Slider *MCscrollNapeti = nullptr, *MCscrollIndukce = nullptr, *MCscrollUhel = nullptr;
    stage::Text* textUhel = nullptr;

    Paprsek model;
    double uhelPred = 0, uhel = 0;  // rad: what the next stretch begins and ends with
    bool kreslit = true;
    bool STOPOVAT = false;  // it goes on by steps
    int useky = 0;          // lines drawn on MCpaprsek
    std::shared_ptr<stage::Pixels> otisk;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) nakresli();
                                   }};
};

Wehnelt::Wehnelt() : Module(scena) {
    kit::darkRoom(*this, lavice);
    kresliSvetlo(backdrop);
    kit::shadow(*this, {328, lavice + 5}, 156);
    for (const Zdroj& z : {zdrojNapeti, zdrojProudu})
        kit::shadow(*this, {z.osa().x, z.skrin.bottom()}, z.skrin.width);
    postavOvladani();
    postavTrubici();
    znovuNastav();
    kresliPristi();
    pristi.visible = true;
    ukaz();
    akceKresleni.start();
}

void Wehnelt::postavTrubici() {
    kresliPristroj(art);
    kresliPredniCivku(predniCivka.art);
    for (const auto& [rucicka, zdroj] :
         {std::pair{&rucickaNapeti, &zdrojNapeti}, {&rucickaProudu, &zdrojProudu}}) {
        kit::needle(rucicka->art, 0.78 * Zdroj::polomer);
        rucicka->moveTo(zdroj->osa());
    }

    const int B = stage::cut(MCscrollIndukce->value());
    sipka = &MCplochaIndukce.add<CmagWehneltIndukce>("sipka", pohled, B);
    sipka->moveTo(stred);
    sipka->alpha = 0.55;
    vytvoritKrizky();
    MCplochaElektroda.moveTo(stred);
    elektroda = &MCplochaElektroda.add<CmagWehneltElektroda>("elektroda", pohledElektrody);
    MCpaprsek.moveTo(stred);
    MCotisk.moveTo(stred);
    MCzare.moveTo(stred);
    MCelektron.art.fill(0xFFFFFF).circle(0, 0, 4).endFill();
    MCelektron.art.fill(modra).circle(0, 0, 3).endFill();
    kresliZablesk(MCzablesk.art);
}

// Eight around the bulb's middle, in a plane that the field crosses upright.
void Wehnelt::vytvoritKrizky() {
    constexpr double rozestup = 50;  // px
    for (int i = -1; i <= 1; ++i)
        for (int j = -1; j <= 1; ++j) {
            if (i == 0 && j == 0) continue;
            auto& krizek = MCplochaIndukce.add<CmagWehneltKrizky>(
                "krizky" + std::to_string(krizky.size()), pohled,
                stage::cut(MCscrollIndukce->value()));
            krizek.moveTo(stred + pohled.naScene({i * rozestup, 0, j * rozestup}));
            krizky.push_back(&krizek);
        }
}

// --- Controls

constexpr double karty = 310, vyskaKaret = 80;  // px: their y, their height
constexpr double okrajKarty = 22;               // px from a card's edge to its track
constexpr double draha = 59;                    // px from a card's top to its track
constexpr double sirkaIndukce = 182;            // px: of the field's card
constexpr stage::Colour znackaPole = 0xFF00FF;  // as in the tube

stage::Slider& Wehnelt::pridejPosuvnik(const char* jmeno, double x, double sirka) {
    constexpr double palec = 29;  // px
    kit::card(art, {x, karty, sirka, vyskaKaret}, velikosti.corner);
    auto& posuvnik = add<stage::Slider>(jmeno, sirka - 2 * okrajKarty);
    posuvnik.moveTo(x + okrajKarty, karty + draha);
    posuvnik.setThumb(palec);
    return posuvnik;
}

// Voltage and field have no units here: signs above their tracks say what more of them is.
void Wehnelt::kresliZnacky(double xNapeti, double xIndukce) {
    constexpr double pismo = 20, nahore = karty + 10;  // px
    art.add(stage::formula("U", pismo, palette::ink), stage::at(xNapeti + 12, nahore));
    art.add(stage::formula("B", pismo, palette::ink), stage::at(xIndukce + 12, nahore));

    // Voltage grows to the right.
    const double od = xNapeti + 42, po = xNapeti + 118, y = karty + 34;
    art.fill(palette::rule).polygon({{od, y}, {po, y - 18}, {po, y}}).endFill();

    // The field comes out of the picture at the left, and goes into it at the right.
    constexpr double r = 9;  // px
    for (const int strana : {-1, 1}) {
        const Point p{xIndukce + sirkaIndukce / 2 + 42 * strana, karty + 23};
        art.line(1.5, znackaPole).circle(p, r).noLine();
        if (strana < 0) {
            art.fill(znackaPole).circle(p, 3).endFill();
            continue;
        }
        const double k = r / std::sqrt(2);
        art.line(1.5, znackaPole).moveTo(p.x - k, p.y - k).lineTo(p.x + k, p.y + k);
        art.moveTo(p.x - k, p.y + k).lineTo(p.x + k, p.y - k).noLine();
    }
}

// A blue button with a stroke down to the middle of the track, where it brings the thumb.
void Wehnelt::pridejNulu(const char* jmeno, double x, void (Wehnelt::*vynuluj)()) {
    const double strana = velikosti.button, y = karty + 5;
    art.line(2, palette::accent).moveTo(x, y + strana).lineTo(x, karty + draha).noLine();
    auto& nula = add<stage::Button>(jmeno, "", strana, strana);
    nula.moveTo(x - strana / 2, y);
    nula.setLook([strana](stage::Drawing& look, stage::ButtonState stav) {
        look.fill(stav == stage::ButtonState::pressed ? palette::ink : palette::accent);
        look.roundRect(0, 0, strana, strana, velikosti.corner).endFill();
        const stage::TextFormat pismo{.size = 18, .colour = palette::card, .bold = true};
        const stage::TextSize s = stage::measure("0", pismo);
        look.add(stage::outlines("0", pismo),
                 stage::at((strana - s.width) / 2, (strana - s.height) / 2));
    });
    nula.onTap = [this, vynuluj](auto&) { (this->*vynuluj)(); };
}

void Wehnelt::postavOvladani() {
    // Each card lies below what it changes.
    constexpr double xNapeti = 70, xUhel = 218, sirkaUhlu = 218, xIndukce = 444;  // px
    MCscrollNapeti = &pridejPosuvnik("MCscrollNapeti", xNapeti, 140);
    MCscrollNapeti->setRange(2, zdrojNapeti.nejvic, 8, 1);
    MCscrollNapeti->onChange = [this](double) { sliderChangedNapeti(); };
    MCscrollIndukce = &pridejPosuvnik("MCscrollIndukce", xIndukce, sirkaIndukce);
    MCscrollIndukce->setRange(zdrojProudu.nejmene, zdrojProudu.nejvic, 5, 1);
    MCscrollIndukce->onChange = [this](double) { sliderChangedIndukce(); };
    MCscrollUhel = &pridejPosuvnik("MCscrollUhel", xUhel, sirkaUhlu);
    MCscrollUhel->setRange(-90, 90, 0);
    MCscrollUhel->onChange = [this](double) { sliderChangedUhel(); };
    kresliZnacky(xNapeti, xIndukce);
    pridejNulu("bIndukce0", xIndukce + sirkaIndukce / 2, &Wehnelt::tlacitkoIndukce0);
    pridejNulu("bUhel0", xUhel + sirkaUhlu / 2, &Wehnelt::tlacitkoUhel0);
    textUhel =
        &kit::addValue(*this, "textUhel", "alpha", "[°]", xUhel + 10, karty + 13, {.size = 16});

    const Point dole = kit::lowerLeft(*this);
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, dole.x, dole.y).onTap = [this](auto&) {
        tlacitkoKlikY();
    };
    kit::addLogoButton(*this, {.higher = 250});  // above the source
}

void Wehnelt::ukaz() {
    textUhel->setText(kit::desetiny1(stage::rounded(MCscrollUhel->value(), 1)));
    rucickaNapeti.rotation = zdrojNapeti.uhel(MCscrollNapeti->value());
    rucickaProudu.rotation = zdrojProudu.uhel(MCscrollIndukce->value());
}

void Wehnelt::sliderChangedIndukce() {
    const int B = stage::cut(MCscrollIndukce->value());
    sipka->zmena(pohled, B);
    for (auto* krizek : krizky) krizek->zmena(pohled, B);
    sliderChangedNapeti();
}

void Wehnelt::sliderChangedNapeti() {
    STOPOVAT = false;
    znovuNastav();
    ukaz();
}

void Wehnelt::sliderChangedUhel() {
    Pohled natoceny = pohledElektrody;
    natoceny.otoceniX += MCscrollUhel->value();
    elektroda->zmena(natoceny);
    sliderChangedNapeti();
}

void Wehnelt::tlacitkoIndukce0() {
    MCscrollIndukce->setValue(0);
    sliderChangedIndukce();
}

void Wehnelt::tlacitkoUhel0() {
    MCscrollUhel->setValue(0);
    sliderChangedUhel();
}

// A straight beam runs by itself: it is too short for steps.
void Wehnelt::tlacitkoKlikY() {
    if (!STOPOVAT) znovuNastav();
    STOPOVAT = true;
    kreslit = model.indukce == 0;
    if (!kreslit) nakresli();
}

// --- Beam

void Wehnelt::kresliPristi() {
    constexpr double krok = stage::pi / 60;  // rad
    pristi.moveTo(stred);
    const double prvni = model.prvniUhel();
    std::vector<Point> kruh;
    for (double theta = prvni; theta <= prvni + 2 * stage::pi; theta += krok) {
        const Point3 p = dejSouradniceX(model.bod(theta));
        kruh.push_back({p.x, p.y});
    }
    for (const Vrstva& v : vrstvy) pristi.art.line(v.sirka, v.barva, v.kryti).polyline(kruh);
    pristi.art.noLine();
    pristi.alpha = 0.7;
}

void Wehnelt::znovuNastav() {
    pristi.visible = false;
    MCzablesk.visible = false;
    MCelektron.visible = true;
    model.napeti = MCscrollNapeti->value();
    model.indukce = MCscrollIndukce->value();
    model.uhel = MCscrollUhel->value();
    model.POZICE = 0;
    if (model.indukce != 0) model.prirustekUhel = rychlost / model.polomer();
    uhelPred = uhel = model.prvniUhel();

    const Point3 zacatek = dejSouradniceX(model.zacatek());
    MCelektron.moveTo(stred + Point{zacatek.x, zacatek.y});
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, modra).moveTo(zacatek.x, zacatek.y);
    for (std::size_t i = 0; i < zare.size(); ++i) {
        const Vrstva& v = vrstvy[i];
        zare[i]->pen.clear();
        zare[i]->pen.line(v.sirka, v.barva, v.kryti).moveTo(zacatek.x, zacatek.y);
    }
    MCotisk.art.clear();
    otisk.reset();
    useky = 0;
    kreslit = true;
}

// Points closer than half a px add nothing to the picture; a stretch's last one is always drawn.
// The beam ends where it meets the glass.
void Wehnelt::nakresli() {
    constexpr double nejmensiKrok = 0.5;  // px
    if (MCzablesk.visible) return;
    stage::Drawing& pen = MCpaprsek.pen;
    const auto tahni = [&](Point p) {
        if (p.x == pen.pen().x && p.y == pen.pen().y) return;
        pen.lineTo(p);
        if (!otisk)  // a long helix is bright enough without it
            for (Item* vrstva : zare) vrstva->pen.lineTo(p);
        ++useky;
    };
    uhel += model.prirustekUhel;
    double theta = uhelPred;
    Point posledni = pen.pen();
    for (; theta < uhel; theta += prirustek) {
        model.posunPodelPole();
        const Point3 p = dejSouradniceX(model.bod(theta));
        if (std::hypot(p.x, p.y, p.z) > banka) {
            MCzablesk.visible = true;
            MCelektron.visible = false;
            kreslit = false;
            break;
        }
        posledni = {p.x, p.y};
        if (stage::distance(posledni, pen.pen()) > nejmensiKrok) tahni(posledni);
    }
    tahni(posledni);
    MCelektron.moveTo(stred + posledni);
    MCzablesk.moveTo(stred + posledni);
    if (MCzablesk.visible) return;

    if (model.uhel == 0 && theta > 3 * stage::pi) {  // the circle is closed
        MCelektron.visible = false;
        pristi.visible = false;
        kreslit = false;
    }
    uhelPred = uhel = theta + prirustek;
    if (useky > 3000) otiskni();
}

// A helix with hardly any slope winds on for minutes. What is drawn of it becomes a picture, so
// that a frame costs no more at the end than at the start.
void Wehnelt::otiskni() {
    constexpr int hustota = 3;                // pixels for a px
    constexpr int strana = 2 * 96 * hustota;  // pixels
    const double okraj = -strana / 2.0 / hustota;
    const stage::Pixels nove = MCpaprsek.snapshot(strana, strana, okraj, okraj, hustota);
    auto dohromady = std::make_shared<stage::Pixels>(strana, strana);
    for (int y = 0; y < strana; ++y)
        for (int x = 0; x < strana; ++x) {
            const std::uint32_t stary = otisk ? otisk->row(y)[x] : 0, novy = nove.row(y)[x];
            // One colour: the denser of the two stands for both.
            dohromady->row(y)[x] = std::max(stary, novy);
        }
    otisk = dohromady;
    MCotisk.art.clear();
    MCotisk.art.image(otisk, {okraj, okraj, -2 * okraj, -2 * okraj});
    const Point konec = MCpaprsek.pen.pen();
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, modra).moveTo(konec);
    useky = 0;
}

const stage::Registration here = stage::simulation<Wehnelt>("mag_wehnelt");

}  // namespace
}  // namespace mag_wehnelt
