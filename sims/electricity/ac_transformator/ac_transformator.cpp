// A transformer, U2 / U1 = N2 / N1, fed from a dial. A primary coil that gets more than it is made
// for glows, and at last burns out.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/meter.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/ac_transformator/smoke.h"
#include "sims/electricity/common/instrument.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ac_transformator {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

struct Civka {
    int zavity;
    double maxNapeti;  // V: as a primary
    stage::Colour barva;
    double ohrev;  // how fast it heats up above that
};
constexpr std::array<Civka, 5> civky{{{60, 20, 0xFFAEC9, 10},
                                      {300, 100, 0xEFE4B0, 5},
                                      {600, 200, 0xB5E61D, 1},
                                      {1200, 430, 0x99D9EA, 0},
                                      {12000, 7000, 0xC8BFE7, 0}}};
// U2 / U1 = N2 / N1
struct Model {
    int U1 = 0;                                            // V: by the dial, also while it is off
    bool zapnuto = true;                                   // the dial's switch
    int N1 = 0, N2 = 0;                                    // turns
    double naPrimaru() const { return zapnuto ? U1 : 0; }  // V
    double U2() const { return naPrimaru() * N2 / N1; }    // V
};
constexpr double prirustek = 1.0 / 24;                        // s a frame
constexpr double spaleno = 255;                               // the heat at which a coil burns out
constexpr double stupneNaVolt = 1 / 0.867924528, nula = 108;  // degrees: of the dial
constexpr Point regulator{14, 196};  // left top of what the handle may reach, 200 by 100 px
constexpr Point stredStupnice{regulator.x + 100, regulator.y + 50};
constexpr double leva = 286, prava = 420;  // px: the middles of the core's legs
constexpr double nahore = 88;              // px: the coils' upper edge
constexpr std::array<Point, 4> mistaNahradnich{{{160, 38}, {160, 118}, {556, 52}, {556, 131}}};
constexpr double lavice = 364;  // px
constexpr double sirkaCivky = 88, vyskaCivky = 118;
constexpr double vyskaCela = 16, zdirkaCivky = 40;  // px: of a coil's cheek, to its sockets
constexpr stage::Colour nejvic = 0xD000D0;          // the mark of what the primary may get
constexpr stage::Colour horni = 0xD8322B, dolni = 0x2F6FD0;  // the sockets of a coil's two ends

// Where one turn ends and the next begins.
void kresliZavity(Drawing& d, std::size_t typ, const stage::LineStyle& cara) {
    constexpr std::array<int, 5> pruhu{7, 12, 18, 28, 46};
    const double vinuti = vyskaCivky - 2 * vyskaCela;
    d.line(cara.width, cara.colour, cara.alpha);
    for (int i = 1; i < pruhu[typ]; ++i) {
        const double y = vyskaCela + vinuti * i / pruhu[typ];
        d.moveTo(-sirkaCivky / 2, y + 1).lineTo(sirkaCivky / 2, y - 1);
    }
    d.noLine();
}

// A coil around x = 0, from y = 0 down: its wire, and the cheeks on either side with their sockets.
void kresliVinuti(Drawing& d, std::size_t typ) {
    const double vinuti = vyskaCivky - 2 * vyskaCela;
    const stage::Gradient med{.stops = {{0, 0x8A4A1C}, {0.35, 0xF2B07A}, {1, 0x7A3B12}},
                              .box = {-sirkaCivky / 2, 0, sirkaCivky, 1}};
    d.fill(med).rect(-sirkaCivky / 2, vyskaCela, sirkaCivky, vinuti).endFill();
    kresliZavity(d, typ, {.width = 1, .colour = 0x6B3410, .alpha = 0.8});
}

void kresliCela(Drawing& d) {
    for (const double y : {0.0, vyskaCivky - vyskaCela}) {
        kit::plate(d, {-sirkaCivky / 2 - 6, y, sirkaCivky + 12, vyskaCela}, 4, 0x3A4653);
        for (const double x : {-zdirkaCivky, zdirkaCivky}) {
            kit::socket(d, {x, y + vyskaCela / 2}, y == 0 ? horni : dolni);
        }
    }
}

void kresliStitek(Drawing& d, int typ) {  // the coil's label
    const Civka& civka = civky[typ - 1];
    d.line(1, palette::ink).fill(civka.barva).roundRect(-31, -15, 62, 30, 5).endFill().noLine();
    const std::string text = kit::tisice(civka.zavity);
    const stage::TextFormat format{.size = 17, .colour = palette::ink, .bold = true};
    d.add(stage::outlines(text, format), stage::at(-stage::measure(text, format).width / 2, -11));
}

class Transformator : public stage::Module {
public:
    Transformator();

private:
    void postavJadro();
    void polozNaPolice();
    void postavRegulator();
    void postavDisplej();  // its voltage, and the switch beside it
    void postavUkazovatko();
    void postavNahradni();
    void postavPapir();
    void oznacNapeti();
    void zapojVodice();
    void otocitJezdce();
    void nakresliJezdec(double uhel);
    void klin(Item& vrstva, double uhel, stage::Colour);
    void nastavCivkuTrafo(bool primarni, std::size_t typ);
    void nastaveniCivek();
    void zapnout(bool);
    void vypocty();
    void zchladit();
    void akceKresleni();

    std::size_t civka1 = 2, civka2 = 3;  // which coils of the table are on the core
    Model model{.N1 = civky[civka1].zavity, .N2 = civky[civka2].zavity};
    bool tocit = false;  // a finger turns the dial
    double cas = 0;      // the primary's heat

    Item& vodice = add("vodice");
    std::array<Item*, 5> vinutiL, vinutiR;  // MCzavity60L .. MCzavity12000R
    Item* zhaveZavity = nullptr;
    Film *MCcivkaPredL, *MCcivkaPredR;
    std::array<Film*, 4> nahradni;  // MCcivkaA1, A2: other primaries; B1, B2: other secondaries
    Item &MCautotransformator = add("MCautotransformator"), *MCpaprsekJezdec = nullptr,
         *MCpaprsekJezdec2 = nullptr;
    std::unique_ptr<kit::Display> displejRegulatoru;
    Film* MCvypinac = nullptr;
    Item &MCukazovatko = add("MCukazovatko"), &MCpapir = add("MCpapir");
    kit::Instrument MCmerak{*this,
                            "MCmerak",
                            {520, 206},
                            {.material = 0xD9A425,
                             .display = "MCdisplej",
                             .digits = 4,
                             .units = {"", "", "V~"},
                             .sockets = {{"V", horni}, {"COM", dolni}},
                             .ranges = {"MAX", "200", "600"}}};
    stage::Text *textU1, *textU2, *textN1, *textN2;
    std::vector<Film*> znackyNapeti;  // U in some countries, V in others
    Kour kour{*this, {leva, nahore - 6}};
    stage::EveryFrame snimek{*this, [this] { akceKresleni(); }};
};

Transformator::Transformator() : Module({640, 400}) {
    kit::room(*this, lavice);
    kit::shadow(*this, {stredStupnice.x, 364}, 168);
    kit::shadow(*this, {574, 364}, 108);
    polozNaPolice();
    postavJadro();
    postavRegulator();
    postavPapir();
    postavNahradni();
    zapojVodice();
    kit::addLogoButton(*this, 572, 8);
    const double alfa = stage::radians(125 + 80 * stage::random());
    MCukazovatko.moveTo(stredStupnice.x + 100 * std::cos(alfa),
                        stredStupnice.y - 20 + 60 * std::sin(alfa));
    nastavCivkuTrafo(true, civka1);
    nastavCivkuTrafo(false, civka2);
    nastaveniCivek();
    otocitJezdce();
    raise(kour.particleCanvas);
    snimek.start();
}

void Transformator::postavJadro() {
    Item &MCvrch = add("MCvrch"), &MCvrch2 = MCvrch.add("MCvrch2");
    const auto jadro = [](Drawing& d, stage::Colour barva) {
        for (const stage::Rect& r :
             {stage::Rect{leva - 22, 64, 44, 170}, stage::Rect{prava - 22, 64, 44, 170},
              stage::Rect{leva - 36, 50, prava - leva + 72, 34},
              stage::Rect{leva - 36, 204, prava - leva + 72, 38}})
            kit::plate(d, r, 3, barva);
    };
    jadro(MCvrch.art, 0xA9B4BE);
    MCvrch.art.line(0.75, 0x6D7985);
    for (int i = 1; i < 8; ++i)
        MCvrch.art.moveTo(leva - 36, 50 + 4.25 * i)
            .lineTo(prava + 36, 50 + 4.25 * i)
            .moveTo(leva - 36, 204 + 4.75 * i)
            .lineTo(prava + 36, 204 + 4.75 * i);
    MCvrch.art.noLine();
    constexpr stage::Colour lak = 0x3A4653;
    for (const double x : {leva, prava})  // labels that the iron's white letters stand on
        MCvrch.art.fill(lak).roundRect(x - 17, 55, 29, 22, 3).endFill();
    jadro(MCvrch2.art, lak);  // lacquered; without it the iron's sheets are seen
    for (const double x : {leva, prava}) {
        Item& cela = add("cela");
        cela.moveTo(x, nahore);
        kresliCela(cela.art);
    }
    for (std::size_t i = 0; i < civky.size(); ++i) {
        for (const auto& [kam, x, strana] :
             {std::tuple{&vinutiL, leva, "L"}, std::tuple{&vinutiR, prava, "R"}}) {
            Item& vinuti = add("MCzavity" + std::to_string(civky[i].zavity) + strana);
            vinuti.moveTo(x, nahore);
            kresliVinuti(vinuti.art, i);
            vinuti.visible = false;
            (*kam)[i] = &vinuti;
        }
    }
    zhaveZavity = &add("zhaveZavity");  // the glow leaves them dark
    zhaveZavity->moveTo(leva, nahore);
    MCcivkaPredL = &add<Film>("MCcivkaPredL", 5, kresliStitek, false);
    MCcivkaPredR = &add<Film>("MCcivkaPredR", 5, kresliStitek, false);
    MCcivkaPredL->moveTo(leva, nahore + vyskaCivky / 2);
    MCcivkaPredR->moveTo(prava, nahore + vyskaCivky / 2);
    kit::addRoundButton(
        *this, "bCerny", 0x3A4653,
        [](Drawing& d) {
            d.line(0.14, palette::card)
                .moveTo(-0.45, -0.3)
                .lineTo(0.45, -0.3)
                .moveTo(-0.45, 0)
                .lineTo(0.45, 0)
                .moveTo(-0.45, 0.3)
                .lineTo(0.45, 0.3)
                .noLine();
        },
        335, 252, 36)
        .onTap = [&MCvrch2](auto&) { MCvrch2.visible = !MCvrch2.visible; };
}

// The core stands on a small table, the spare coils on stands with two shelves.
void Transformator::polozNaPolice() {
    constexpr double tloustka = 8;  // px
    for (const double x : {leva - 40, prava + 40})
        kit::plate(art, {x - 5, 247, 10, lavice - 245}, 2, palette::wood);
    kit::plate(art, {leva - 50, 241, prava - leva + 100, tloustka}, 2, palette::wood);
    for (const Point civka : {mistaNahradnich[0], mistaNahradnich[2]}) {
        // A post for both shelves of a side; an instrument hides its foot.
        const double y = civka.y + 0.6 * vyskaCivky;
        kit::plate(art, {civka.x - 5, y, 10, lavice - 40 - y}, 2, palette::wood);
    }
    for (const Point civka : mistaNahradnich) {
        const double y = civka.y + 0.6 * vyskaCivky - 1;
        kit::plate(art, {civka.x - 42, y, 84, tloustka}, 2, palette::wood);
    }
}

void Transformator::postavRegulator() {
    MCautotransformator.moveTo(regulator);
    Drawing& d = MCautotransformator.art;
    const stage::Gradient plast{.stops = {{0, 0x3F5A78}, {0.35, 0x8FB0D0}, {1, 0x2C4159}},
                                .box = {16, 0, 168, 1}};
    d.line(1, 0x22364F)
        .fill(plast)
        .path("M16 52V150C16 172 184 172 184 150V52Z")
        .endFill()
        .noLine();
    constexpr double meritko = 1.7;
    Item& MCjezdec = MCautotransformator.add("MCjezdec");
    MCjezdec.moveTo(100 - 50 * meritko, 50 - 33 * meritko);
    MCjezdec.setScale(meritko);
    MCjezdec.art.line(1, 0x22364F)
        .fill(0xE9EEF3)
        .ellipse(50, 33, 49, 26)
        .endFill()
        .fill(0xC9D2DA)
        .ellipse(50, 33, 40, 19)
        .endFill()
        .noLine();
    Item& MCpaprsekStupnice = MCjezdec.add("MCpaprsekStupnice");
    MCpaprsekJezdec2 = &MCjezdec.add("MCpaprsekJezdec2");
    MCpaprsekJezdec = &MCjezdec.add("MCpaprsekJezdec");
    for (Item* vrstva : {&MCpaprsekStupnice, MCpaprsekJezdec, MCpaprsekJezdec2})
        vrstva->moveTo(50, 33);
    for (int v = 0; v <= 230; v += 10) {
        if (v >= 100 && v < 190) continue;  // hidden behind the dial's own top
        const bool delsi = v % 30 == 0;
        const double a = stage::radians(nula + v * stupneNaVolt), r = delsi ? 1.05 : 1.03;
        MCpaprsekStupnice.art.line(delsi ? 1 : 0.5)
            .moveTo(49 * std::cos(a), 26 * std::sin(a))
            .lineTo(49 * r * std::cos(a), 26 * r * std::sin(a));
    }
    const auto cislo = [&MCpaprsekStupnice](const char* text, Point stred) {
        const stage::TextFormat pismo{.size = 7.5, .colour = palette::ink, .bold = true};
        const stage::TextSize velikost = stage::measure(text, pismo);
        MCpaprsekStupnice.art.add(
            stage::outlines(text, pismo),
            stage::at(stred.x - velikost.width / 2, stred.y - velikost.height / 2));
    };
    cislo("0", {-10, 13});
    cislo("30", {-25, 8});
    cislo("60", {-33, 0});
    cislo("90", {-25, -9});
    cislo("210", {30, -5});
    cislo("230", {29, 6});
    postavDisplej();
    postavUkazovatko();
}

void Transformator::postavDisplej() {
    displejRegulatoru = std::make_unique<kit::Display>(MCautotransformator, "MCdisplej", 26, 108, 3,
                                                       18, kit::litRed, 18);
    Item& volt = MCautotransformator.add("volt");
    volt.art.add(stage::outlines("V", {.size = 13, .colour = kit::litRed, .bold = true}),
                 stage::at(79, 116));
    MCvypinac = &MCautotransformator.add<Film>(
        "MCvypinac", 2,
        [](Drawing& v, int f) {
            v.line(1, 0x11181F)
                .fill(f == 1 ? palette::go : 0x55616E)
                .roundRect(0, 0, 44, 24, 12)
                .endFill()
                .noLine();
            kit::ball(v, f == 1 ? 32 : 12, 12, 10, 0xF4F6F8);
        },
        false);
    MCvypinac->moveTo(102, 112);
    MCvypinac->handCursor = true;
    MCvypinac->onTap = [this](auto&) {
        zchladit();
        zapnout(!model.zapnuto);
    };
}

void Transformator::postavUkazovatko() {
    kit::handle(MCukazovatko.art, kit::Ways::round);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        MCukazovatko.startDrag(stage::Rect{regulator.x, regulator.y, 200, 100});
        tocit = true;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tocit) otocitJezdce();
    };
    MCukazovatko.onRelease = [this](auto&) {
        MCukazovatko.stopDrag();
        tocit = false;
    };
    raise(MCukazovatko);
}

void Transformator::postavNahradni() {
    constexpr const char* jmena[] = {"MCcivkaA1", "MCcivkaA2", "MCcivkaB1", "MCcivkaB2"};
    for (std::size_t i = 0; i < nahradni.size(); ++i) {
        nahradni[i] = &add<Film>(
            jmena[i], 5,
            [](Drawing& d, int typ) {
                Drawing vinuti, stitek;
                kresliVinuti(vinuti, std::size_t(typ - 1));
                kresliCela(vinuti);
                kresliStitek(stitek, typ);
                d.add(vinuti, {0.6, 0, 0, 0.6, 0, 0})
                    .add(stitek, {0.8, 0, 0, 0.8, 0, 0.3 * vyskaCivky});
            },
            false);
        nahradni[i]->moveTo(mistaNahradnich[i]);
        nahradni[i]->handCursor = true;
        // An arrow to the coil's place, until somebody has tapped one.
        Item& bKlik = nahradni[i]->add("bKlik");
        kit::ball(bKlik.art, 0, 0.82 * vyskaCivky * 0.6, 10, palette::accent);
        const double smer = i < 2 ? 1 : -1, y = 0.82 * vyskaCivky * 0.6;
        kit::arrow(bKlik.art, {-6 * smer, y}, {7 * smer, y}, palette::card, 2.5);
        nahradni[i]->onTap = [this, i](auto&) {
            for (Film* jina : nahradni) jina->child("bKlik")->visible = false;
            std::size_t& civka = i < 2 ? civka1 : civka2;
            civka = (civka + (i % 2 ? 1 : civky.size() - 1)) % civky.size();
            nastavCivkuTrafo(i < 2, civka);
            nastaveniCivek();
        };
    }
}

void Transformator::postavPapir() {
    MCpapir.moveTo(224, 296);
    MCpapir.art.fill(0, 0.12)
        .rect(3, 4, 268, 62)
        .endFill()
        .line(0.75, palette::rule)
        .fill(0xFEFDF4)
        .rect(0, 0, 268, 62)
        .endFill()
        .noLine();
    const auto znacka = [this](const char* index, double x, double y, double velikost) {
        Film& film = MCpapir.add<Film>(
            "MCnapeti2_" + std::string(index), 2,
            [index, velikost](Drawing& d, int f) {
                d.add(stage::formula((f == 1 ? "U_" : "V_") + std::string(index), velikost,
                                     0xD64541));
            },
            false);
        film.moveTo(x, y);
        znackyNapeti.push_back(&film);
    };
    const auto hodnota = [this](const char* name, double x, double y, double sirka,
                                stage::Colour barva) {
        auto& text = MCpapir.add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = 17, .colour = barva, .bold = true, .align = stage::TextFormat::centre},
            sirka, 23.0);
        text.moveTo(x, y);
        return &text;
    };
    // U2 / U1 = N2 / N1, in letters and in numbers.
    znacka("2", 10, 7, 18);
    znacka("1", 10, 33, 18);
    MCpapir.art.line(1.5, palette::ink)
        .moveTo(8, 31)
        .lineTo(34, 31)
        .moveTo(52, 31)
        .lineTo(80, 31)
        .moveTo(104, 31)
        .lineTo(184, 31)
        .moveTo(204, 31)
        .lineTo(260, 31)
        .noLine();
    MCpapir.art.add(stage::formula("N_2", 18, 0x2367C9), stage::at(54, 7))
        .add(stage::formula("N_1", 18, 0x2367C9), stage::at(54, 33));
    for (double x : {38.0, 88.0, 189.0})
        MCpapir.art.add(stage::outlines("=", {.size = 17, .colour = palette::ink}),
                        stage::at(x, 20));
    textU2 = hodnota("MCvysledek", 104, 7, 80, 0xD64541);
    textU1 = hodnota("MCu1", 104, 34, 80, 0xD64541);
    textN2 = hodnota("MCcnCislo2", 202, 7, 60, 0x2367C9);
    textN1 = hodnota("MCcnCislo1", 202, 34, 60, 0x2367C9);
    oznacNapeti();
}

// At the dial, at the coils and on the core above them, and at the meter.
void Transformator::oznacNapeti() {
    const struct {
        const char* index;
        Point misto;
        stage::Colour barva;
    } vObvodu[]{{"1", {164, 302}, palette::card},      {"1", {219, 136}, 0xD64541},
                {"1", {leva - 11, 55}, palette::card}, {"2", {prava - 11, 55}, palette::card},
                {"2", {474, 136}, 0xD64541},           {"2", {565, 336}, palette::ink}};
    for (const auto& [index, misto, barva] : vObvodu) {
        Film& film = add<Film>(
            "MCnapeti1_" + std::to_string(znackyNapeti.size() - 1), 2,
            [index = index, barva = barva](Drawing& d, int f) {
                d.add(stage::formula((f == 1 ? "U_" : "V_") + std::string(index), 16, barva));
            },
            false);
        film.moveTo(misto);
        film.finger = stage::Finger::through;
        znackyNapeti.push_back(&film);
    }
    kit::addRoundButton(
        *this, "bZmena", palette::accent,
        [](Drawing& d) {
            d.add(stage::outlines("U/V", {.size = 0.75, .colour = palette::card, .bold = true}),
                  stage::at(-0.6, -0.45));
        },
        256, 252, 36)
        .onTap = [this](auto&) {
        for (Film* znak : znackyNapeti) znak->goTo(3 - znak->frame());
    };
}

// From the dial to the primary, and from the secondary to the meter.
void Transformator::zapojVodice() {
    const auto zdirka = [this](const char* name, double x, double y, double ven,
                               stage::Colour barva) {
        Item& kolik = add(name);
        return kit::plug(kolik.art, {x, y}, {ven, 0}, barva);
    };
    const double nahoru = nahore + vyskaCela / 2, dolu = nahore + vyskaCivky - vyskaCela / 2;
    const kit::Terminal L1 = zdirka("MCzdirkaL1", leva - zdirkaCivky, nahoru, -1, horni);
    const kit::Terminal L2 = zdirka("MCzdirkaL2", leva - zdirkaCivky, dolu, -1, dolni);
    const kit::Terminal R1 = zdirka("MCzdirkaR1", prava + zdirkaCivky, nahoru, 1, horni);
    const kit::Terminal R2 = zdirka("MCzdirkaR2", prava + zdirkaCivky, dolu, 1, dolni);

    Drawing& koliky = MCautotransformator.art;
    const auto zRegulatoru = [&](double y, stage::Colour barva) {
        kit::socket(koliky, {160, y}, barva);
        return kit::outside(MCautotransformator, kit::plug(koliky, {160, y}, {1, 0}, barva));
    };
    kit::Lead(zRegulatoru(96, horni), {206}, L1).draw(vodice.art, horni);
    kit::Lead(zRegulatoru(138, dolni), {214}, L2).draw(vodice.art, dolni);
    kit::Lead(R1, {512, 384}, MCmerak.terminal(0)).draw(vodice.art, horni);
    kit::Lead(R2, {502, 392}, MCmerak.terminal(1)).draw(vodice.art, dolni);
}

// 245 degrees of travel, clockwise from below left; the rest of the circle belongs to either end.
void Transformator::otocitJezdce() {
    const Point p = MCukazovatko.place() - stredStupnice;
    const double d = std::fmod(stage::degrees(std::atan2(p.y, p.x)) - 122 + 720, 360);
    nakresliJezdec(d > 300 ? 0 : 265 * stage::share(d, 0, 245));
    zchladit();
}

void Transformator::nakresliJezdec(double m) {
    model.U1 = int(stage::rounded(m / stupneNaVolt));
    klin(*MCpaprsekJezdec, nula + m, 0xFF0000);
    vypocty();
}

// A wedge on the dial's rim, its tip outwards.
void Transformator::klin(Item& vrstva, double uhel, stage::Colour barva) {
    std::vector<Point> body;
    for (int i = -5; i <= 5; ++i)
        body.push_back(
            {40 * std::cos(stage::radians(uhel + i)), 19 * std::sin(stage::radians(uhel + i))});
    body.push_back({49 * std::cos(stage::radians(uhel)), 26 * std::sin(stage::radians(uhel))});
    vrstva.pen.clear();
    vrstva.pen.fill(barva).polygon(body).endFill();
}

void Transformator::nastavCivkuTrafo(bool primarni, std::size_t typ) {
    (primarni ? model.N1 : model.N2) = civky[typ].zavity;
    for (std::size_t i = 0; i < civky.size(); ++i)
        (primarni ? vinutiL : vinutiR)[i]->visible = i == typ;
    (primarni ? MCcivkaPredL : MCcivkaPredR)->goTo(int(typ) + 1);
    if (primarni) {  // how much it may get
        MCpaprsekJezdec2->pen.clear();
        if (civky[typ].maxNapeti <= 230) {
            const double uhel = nula + civky[typ].maxNapeti * stupneNaVolt;
            klin(*MCpaprsekJezdec2, uhel, nejvic);
            const stage::TextFormat pismo{.size = 7.5, .colour = nejvic, .bold = true};
            const stage::TextSize text = stage::measure("max", pismo);
            const Point vedle{62 * std::cos(stage::radians(uhel)),
                              33 * std::sin(stage::radians(uhel))};
            const Point stred = vedle.x < 0 ? vedle : Point{43.5, -24.5};  // clear of the leads
            if (stred.y > 0)  // before the dial's blue body
                MCpaprsekJezdec2->pen.fill(palette::card, 0.85)
                    .roundRect(stred.x - text.width / 2 - 1, stred.y - text.height / 2,
                               text.width + 2, text.height, 2)
                    .endFill();
            MCpaprsekJezdec2->pen.add(
                stage::outlines("max", pismo),
                stage::at(stred.x - text.width / 2, stred.y - text.height / 2));
        }
        zchladit();
    }
    vypocty();
}

void Transformator::nastaveniCivek() {
    const std::size_t n = civky.size();
    nahradni[0]->goTo(int((civka1 + n - 1) % n) + 1);
    nahradni[1]->goTo(int((civka1 + 1) % n) + 1);
    nahradni[2]->goTo(int((civka2 + n - 1) % n) + 1);
    nahradni[3]->goTo(int((civka2 + 1) % n) + 1);
}

void Transformator::zapnout(bool ano) {
    model.zapnuto = ano;
    MCvypinac->goTo(ano ? 1 : 2);
    vypocty();
}

void Transformator::vypocty() {
    const double U2 = model.U2();
    std::string na = std::to_string(model.U1);
    na.insert(0, 3 - na.size(), '0');
    displejRegulatoru->ukaz(model.zapnuto ? na : "");
    textN1->setText(kit::tisice(model.N1));
    textN2->setText(kit::tisice(model.N2));
    textU1->setText(stage::text(model.naPrimaru()) + " V");
    std::string desetiny = stage::text(stage::rounded(U2, 3));
    desetiny.erase(0, desetiny.find('.'));
    textU2->setText(kit::tisice(std::floor(U2)) + (desetiny.find('.') == 0 ? desetiny : "") + " V");
    MCmerak.rangeSwitch.goTo(U2 <= 200 ? 2 : U2 <= 600 ? 3 : 1);
    const std::string cteni = kit::fixed(1, U2);
    const bool mimoRozsah = stage::rounded(U2, 1) > 600;
    MCmerak.unit.goTo(mimoRozsah ? 1 : 3);
    MCmerak.display.ukaz(mimoRozsah ? "Err " : std::string(5 - cteni.size(), ' ') + cteni);
}

void Transformator::zchladit() {
    vinutiL[civka1]->filters.clear();
    zhaveZavity->pen.clear();
    cas = 0;
}

void Transformator::akceKresleni() {
    if (!model.zapnuto) {
        cas = 0;
        return;
    }
    const Civka& civka = civky[civka1];
    const double r = model.U1 / civka.maxNapeti;
    if (r <= 1) {
        cas /= 2;
        return;
    }
    cas += 5 * r * civka.ohrev * prirustek;
    const double h = std::min(cas, spaleno);
    if (h > 0)
        vinutiL[civka1]->filters = {{.kind = stage::Filter::glowInside,
                                     .blurX = 20,
                                     .blurY = 80,
                                     .colour = 0xFF0000,
                                     .alpha = h / spaleno,
                                     .strength = h}};
    zhaveZavity->pen.clear();
    kresliZavity(zhaveZavity->pen, civka1, {.width = 1, .colour = 0x5A0000, .alpha = 0.5});
    if (h < spaleno) return;
    // It has burnt out, and stays red until somebody touches the dial, the coil or the switch.
    cas = 0;
    kour.delatKour();
    zapnout(false);
    MCmerak.rangeSwitch.goTo(1);
}

}  // namespace

const stage::Registration here = stage::simulation<Transformator>("ac_transformator");

}  // namespace ac_transformator
