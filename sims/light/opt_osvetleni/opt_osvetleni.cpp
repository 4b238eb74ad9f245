// The illuminance that a candle gives at a point of a newspaper: E = I cos(alpha) / r^2.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/readout.h"
#include "sims/light/common/fist.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace opt_osvetleni {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr double svitivost = 1;                             // cd
constexpr double kolmice = 200;                             // y of the newspaper's normal
constexpr Point osvetleny{50, kolmice};                     // the lit point
constexpr double pomerVzdalenost = osvetleny.x / 15 / 640;  // m a px
constexpr Point noviny{16, kolmice};
constexpr double sirkaNovin = 66;
constexpr double lavice = 322;  // the y of the bench that it stands on
constexpr double odstup = noviny.x + 1.4 * sirkaNovin;
constexpr stage::Rect rect{odstup / 2, 0, 640 - odstup / 2, 400},
    rectLock{odstup / 2, kolmice, 640 - odstup / 2, 0};  // where the handle goes
enum Zamek { volny = 1, zamceny = 3 };

// Its flame at (0, 0), its light as far as the newspaper.
void kresliSvicku(stage::Drawing& art) {
    constexpr double dosah = 250;  // px
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFD58A, 0.5}, {0.25, 0xFFC46B, 0.2}, {1, 0xFFB050, 0}},
                             .box = {-dosah, -dosah, 2 * dosah, 2 * dosah}});
    art.circle(0, 0, dosah).endFill();
    kit::candle(art, 80, true);
}

// A page of the newspaper, 100 wide and 260 high: columns of grey lines, a picture among them.
void kresliStranku(stage::Drawing& art, bool titulni) {
    constexpr stage::Colour tisk = 0x77776F;
    art.fill(0xF7F3E6).rect(0, -130, 100, 260).endFill();
    const double zacatek = titulni ? -84 : -118;  // px: below the title
    if (titulni) {
        const stage::Drawing nazev =
            stage::outlines("LUX", {.size = 40, .colour = palette::ink, .bold = true});
        const stage::Rect b = nazev.bounds();
        art.add(nazev, {84 / b.width, 0, 0, 28 / b.height, 8 - b.x * 84 / b.width,
                        -122 - b.y * 28 / b.height});
        art.fill(palette::ink).rect(8, -90, 84, 2).endFill();
    }
    const stage::Rect obraz = titulni ? stage::Rect{8, -84, 84, 62} : stage::Rect{8, 30, 84, 58};
    art.fill(0xA9B7C2).rect(obraz.x, obraz.y, obraz.width, obraz.height).endFill();
    art.fill(0xE9EEF2).circle(obraz.x + 62, obraz.y + 18, 9).endFill();
    art.fill(0x6E8291);
    art.polygon({{obraz.x, obraz.bottom()},
                 {obraz.x, obraz.y + 44},
                 {obraz.x + 24, obraz.y + 20},
                 {obraz.x + 46, obraz.y + 42},
                 {obraz.x + 60, obraz.y + 32},
                 {obraz.right(), obraz.y + 50},
                 {obraz.right(), obraz.bottom()}});
    art.endFill().fill(tisk);
    for (const double x : {8.0, 53.0}) {
        int radek = 0;
        for (double y = zacatek; y < 120; y += 7) {
            if (y > obraz.y - 6 && y < obraz.bottom() + 4) continue;
            art.rect(x, y, ++radek % 6 == 0 ? 24 : 39, 3);
        }
    }
    art.endFill();
}

class Osvetleni : public stage::Module {
public:
    Osvetleni();

private:
    void kresliNoviny();
    void kresliPomucky();
    Film& zamek(const char* name, double x, void (*znak)(stage::Drawing&));
    void pohybMysi();
    void tlacitkoKlik();
    void pravitkoKlik();
    void uhlomerKlik();

    bool zamcenoPravitko = false, zamcenoUhlomer = false;
    double vzdalenost = 0, vzdalenostLock = 0;  // m
    double uhelS = 0;                           // degrees

    Item& MCnoviny = add("MCnoviny");
    Item &MCuhlomer = add("MCuhlomer"), &MCpravitko = add("MCpravitko");
    Item& MCbod1 = add("MCbod1");
    Item& MCtabulka = add("MCtabulka");
    Film& tlacitko = add<Film>("tlacitko", 1, stage::Film::Draw{}, false);
    Film& Bpravitko = zamek("Bpravitko", 70, [](stage::Drawing& d) {
        d.rect(-17, -5, 34, 10)
            .endFill()
            .line(1, palette::ink)
            .moveTo(-11, -5)
            .lineTo(-11, 0)
            .moveTo(-5, -5)
            .lineTo(-5, 0)
            .moveTo(1, -5)
            .lineTo(1, 0)
            .moveTo(7, -5)
            .lineTo(7, 0)
            .noLine();
    });
    Film& Buhlomer = zamek("Buhlomer", 126, [](stage::Drawing& d) {
        d.moveTo(-15, 7)
            .arc(0, 7, 15, 180, 360)
            .lineTo(-15, 7)
            .endFill()
            .line(1, palette::ink)
            .moveTo(0, 7)
            .lineTo(0, -3)
            .noLine();
    });
    stage::Text *vzdalenostText, *uhelText, *osvetleniText;
    Item &MCsvicka = add("MCsvicka"), &MCukazovatko = add("MCukazovatko");
    Item& uchyt = MCukazovatko.add("uchyt");  // below the flame
    Item &ruka = MCsvicka.add("ruka"), &mimoKartu = add("mimoKartu");
};

Osvetleni::Osvetleni() : Module(scena) {
    kit::darkRoom(*this, lavice);
    art.line(1, 0x6B7B8C);
    for (double x = osvetleny.x; x < 1000; x += 14) art.moveTo(x, kolmice).lineTo(x + 8, kolmice);
    art.noLine();
    kresliNoviny();
    kresliPomucky();
    MCbod1.moveTo(osvetleny);
    MCbod1.art.line(2, 0xFFFFFF).fill(palette::halt).circle(0, 0, 5).endFill();

    constexpr stage::Rect karta{288, 316, 344, 76};
    MCtabulka.art.fill(palette::card);
    MCtabulka.art.roundRect(karta.x, karta.y, karta.width, karta.height, 10).endFill();
    kit::card(MCtabulka.art, karta);
    const auto udaj = [this](const char* name, const char* znak, double x, double y) {
        return &kit::addReadout(*this, name, znak, "", x, y, {.size = 18});
    };
    vzdalenostText = udaj("vzdalenostText", "r", 304, 326);
    uhelText = udaj("uhelText", "alpha", 304, 356);
    osvetleniText = udaj("osvetleniText", "E = {I cos alpha}/{r^2}", 424, 341);

    tlacitko.moveTo(14, 346);
    tlacitko.art.fill(palette::accent)
        .roundRect(0, 0, 48, 40, 9)
        .endFill()
        .fill(0xFFFFFF)
        .moveTo(8, 24)
        .arc(24, 24, 16, 180, 360)
        .lineTo(8, 24)
        .endFill()
        .rect(8, 27, 32, 7)
        .endFill();
    tlacitko.art.line(1.25, palette::accent);  // the marks of its scale
    for (int uhel = 200; uhel <= 340; uhel += 20) {
        const double c = std::cos(stage::radians(uhel)), s = std::sin(stage::radians(uhel));
        tlacitko.art.moveTo(24 + 10 * c, 24 + 10 * s).lineTo(24 + 15 * c, 24 + 15 * s);
    }
    tlacitko.art.noLine();
    tlacitko.handCursor = true;
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    Bpravitko.onTap = [this](auto&) { pravitkoKlik(); };
    Buhlomer.onTap = [this](auto&) { uhlomerKlik(); };

    kresliSvicku(MCsvicka.art);
    stage::Drawing pest;
    kit::kresliPest(pest);
    ruka.art.add(pest, {1.3, 0, 0, 1.3, 0, 66});
    // No arm shows below the card.
    stage::Drawing& videt = mimoKartu.art;
    const double dole = karta.y + karta.height / 2;
    videt.fill(0).rect(-kit::beyond, -kit::beyond, kit::beyond + karta.x, 2 * kit::beyond);
    videt.rect(karta.x, -kit::beyond, karta.width, kit::beyond + dole);
    videt.rect(karta.right(), -kit::beyond, kit::beyond, 2 * kit::beyond).endFill();
    ruka.setMask(&mimoKartu);
    MCsvicka.finger = stage::Finger::through;
    MCukazovatko.art.fill(0, 0).circle(0, 0, 30).endFill();  // the flame can be taken too
    kit::handle(uchyt.art, kit::Ways::everywhere);
    MCukazovatko.moveTo(osvetleny.x + 1 / pomerVzdalenost, kolmice);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        MCukazovatko.startDrag(zamcenoPravitko ? rectLock : rect);
        if (!zamcenoUhlomer) MCsvicka.moveTo(MCukazovatko.place());
    };
    MCukazovatko.onMove = [this](auto&) { pohybMysi(); };
    MCukazovatko.onRelease = [this](auto&) {
        MCukazovatko.stopDrag();
        if (!zamcenoUhlomer) MCsvicka.moveTo(MCukazovatko.place());
    };
    // Candle and handle pass below the card and the buttons.
    setIndex(MCsvicka, indexOf(MCtabulka));
    setIndex(MCukazovatko, indexOf(tlacitko));  // over the card, below the buttons
    pohybMysi();
}

// It stands open, and we see both its pages at a slant. In the dark a little of it can still be
// read.
void Osvetleni::kresliNoviny() {
    constexpr double sklon = 0.14;
    stage::Drawing list;
    for (const bool titulni : {true, false}) {
        stage::Drawing stranka;
        kresliStranku(stranka, titulni);
        const double k = titulni ? sklon : -sklon;
        list.add(stranka, {sirkaNovin / 100, k, 0, 1, titulni ? 0 : sirkaNovin,
                           titulni ? -50 * sklon : 50 * sklon});
    }
    list.fill(palette::ink, 0.12)  // the fold
        .polygon(
            {{sirkaNovin, -123}, {sirkaNovin + 9, -125}, {sirkaNovin + 9, 135}, {sirkaNovin, 137}})
        .endFill();
    // Its shadow lies along its foot.
    const double stred = noviny.x + sirkaNovin, konec = noviny.x + 2 * sirkaNovin;
    backdrop.fill(palette::ink, 0.4);
    backdrop.polygon(
        {{noviny.x - 8, 322}, {stred, 336}, {konec, 322}, {konec + 4, 326}, {stred - 4, 344}});
    backdrop.endFill();
    constexpr double vzdyVidet = 0.35;
    Item& odlesk = add("odlesk");
    setIndex(odlesk, indexOf(MCnoviny) + 1);
    odlesk.alpha = vzdyVidet;
    for (Item* vrstva : {&MCnoviny, &odlesk}) {
        vrstva->moveTo(noviny);
        vrstva->art.add(list);
    }
}

void Osvetleni::kresliPomucky() {
    for (Item* pomucka : {&MCpravitko, &MCuhlomer}) {
        pomucka->moveTo(noviny.x + sirkaNovin / 2, noviny.y);
        pomucka->visible = false;
    }
    constexpr double metr = 1 / pomerVzdalenost, polomer = 138;
    stage::Drawing& p = MCpravitko.art;
    kit::ruler(p, 3 * metr, 24, metr / 2, 5);
    for (int i = 1; i < 6; ++i)
        p.add(stage::outlines(i % 2 ? std::to_string(i / 2) + ".5" : std::to_string(i / 2) + " m",
                              {.size = 11, .colour = palette::ink}),
              stage::at(i * metr / 2 + 3, 10));

    stage::Drawing& u = MCuhlomer.art;
    u.line(1, 0xBFE3F5)
        .fill(0x1D3A4C, 0.55)
        .moveTo(0, -polomer)
        .arc(0, 0, polomer, -90, 90)
        .lineTo(0, -polomer)
        .endFill();
    for (int stupen = -90; stupen <= 90; stupen += 5) {
        const double a = stage::radians(stupen), od = stupen % 10 ? 8 : 14;
        u.line(1, 0xE8F5FC)
            .moveTo(stage::polar(polomer - od, a))
            .lineTo(stage::polar(polomer, a))
            .noLine();
        const double nad = stupen == 0 ? 12 : 0;  // px: the ruler lies there
        if (stupen % 30 == 0 && std::abs(stupen) < 90)
            u.add(stage::outlines(
                      std::to_string(std::abs(stupen)) + "°",
                      {.size = 13, .colour = 0xFFFFFF, .align = stage::TextFormat::centre}),
                  stage::at((polomer - 30) * std::cos(a) - 8,
                            (polomer - 30) * std::sin(a) - 8 - nad));
    }
}

Film& Osvetleni::zamek(const char* name, double x, void (*znak)(stage::Drawing&)) {
    Film& film = add<Film>(
        name, 3,
        [znak](stage::Drawing& look, int stav) {
            look.fill(stav == zamceny ? palette::step : 0x55616E)
                .roundRect(0, 0, 50, 40, 9)
                .endFill();
            stage::Drawing obraz;
            obraz.fill(0xFFFFFF);
            znak(obraz);
            look.add(obraz, stage::at(25, 26));
            // A padlock, open or shut.
            look.line(2, 0xFFFFFF)
                .arc(25 + (stav == zamceny ? 0 : 5), 8, 4, 180, 360)
                .noLine()
                .fill(0xFFFFFF)
                .rect(20, 8, 10, 7)
                .endFill();
        },
        false);
    film.moveTo(x, 346);
    film.visible = false;
    Item& MCneviditelny = film.add("MCneviditelny");
    MCneviditelny.art.fill(0, 0).rect(0, 0, 50, 40).endFill();
    MCneviditelny.handCursor = true;
    return film;
}

void Osvetleni::pohybMysi() {
    uchyt.y = std::min(44.0, scena.height - 16 - MCukazovatko.y);  // it stays on the scene
    const double k = pomerVzdalenost;
    const double theta =
        std::atan((k * (MCukazovatko.y - kolmice)) / (k * (MCukazovatko.x - osvetleny.x)));
    if (zamcenoUhlomer)
        MCsvicka.moveTo(osvetleny.x + vzdalenostLock * std::cos(theta) / k,
                        osvetleny.y + vzdalenostLock * std::sin(theta) / k);
    else
        MCsvicka.moveTo(MCukazovatko.place());

    vzdalenost = stage::rounded(k * std::hypot(MCsvicka.x - osvetleny.x, MCsvicka.y - kolmice), 2);
    vzdalenostText->setText(stage::text(vzdalenost) + " m");
    uhelS = stage::degrees(theta);
    const double alfa = stage::rounded(std::abs(uhelS), 1),
                 kosinus = std::cos(stage::radians(alfa));
    uhelText->setText(stage::text(alfa) + "°");
    const double E = kosinus * svitivost / (vzdalenost * vzdalenost), mista = E > 1000  ? 1
                                                                              : E > 100 ? 10
                                                                                        : 100;
    osvetleniText->setText(stage::text(stage::rounded(mista * E) / mista) + " lx");
    // From almost black to almost white.
    const double jas = stage::onLine(kosinus * svitivost / vzdalenost, {0.6, -0.9}, {10, 0.9});
    MCnoviny.colour = stage::ColourChange::brightness(std::clamp(jas, -1.0, 1.0));
    if (MCpravitko.visible) MCpravitko.rotation = uhelS;
}

void Osvetleni::tlacitkoKlik() {
    MCpravitko.visible = MCuhlomer.visible = !(MCpravitko.visible && MCuhlomer.visible);
    MCpravitko.rotation = uhelS;
    Bpravitko.visible = Buhlomer.visible = MCuhlomer.visible;
}

// The candle stays on the normal.
void Osvetleni::pravitkoKlik() {
    zamcenoPravitko = !zamcenoPravitko;
    Bpravitko.goTo(zamcenoPravitko ? zamceny : volny);
    if (!zamcenoPravitko) return;
    MCuhlomer.visible = zamcenoUhlomer = false;
    Buhlomer.goTo(volny);
    MCukazovatko.stopDrag();
    MCukazovatko.y = MCsvicka.y = kolmice;
    pohybMysi();
}

// The candle keeps its distance.
void Osvetleni::uhlomerKlik() {
    zamcenoUhlomer = !zamcenoUhlomer;
    Buhlomer.goTo(zamcenoUhlomer ? zamceny : volny);
    if (zamcenoUhlomer) {
        MCuhlomer.visible = true;
        zamcenoPravitko = false;
        Bpravitko.goTo(volny);
        vzdalenostLock = vzdalenost;
    } else {
        MCsvicka.moveTo(MCukazovatko.place());
        pohybMysi();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Osvetleni>("opt_osvetleni");

}  // namespace opt_osvetleni
