#include "sims/light/common/ray_diagram.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double uchop = 30;             // px: a handle
constexpr double nejmensi = 15;          // px: the shortest focal length
constexpr double nejvetsi = 305;         // px: the longest
constexpr double krok = 30.5;            // px in a unit of length
constexpr double puvW = 40, puvH = 110;  // px: the object as drawn
constexpr double kartaY = 266;           // px: the y of the card with the controls
constexpr double tlacitkaY = 358;        // px: the y of its buttons

// A ray that runs below the card in the lower left corner ends there: it doesn't come out again.
void schovejPodKartu(std::vector<Point>& body) {
    constexpr double podKartou = 14;            // px: x
    constexpr double shora = 292, zdola = 392;  // px: y of every such card
    Point& konec = body.back();
    if (konec.x < 1 && konec.y > shora && konec.y < zdola)
        konec = {podKartou, stage::onLine(podKartou, body[body.size() - 2], konec)};
}

double prevod(double slider) { return (nejmensi + nejvetsi - slider) / krok; }
std::string cislo(double x) { return stage::text(x); }

Film& prepinac(stage::Module& scene, const char* name, double x,
               void (*znak)(stage::Drawing&, int)) {
    Film& film = scene.add<Film>(
        name, 2,
        [znak](stage::Drawing& d, int vzhled) {
            d.line(1.25, palette::accent)
                .fill(palette::accentSoft)
                .circle(17, 17, 15)
                .endFill()
                .noLine();
            znak(d, vzhled);
        },
        false);
    film.moveTo(x, tlacitkaY);
    film.handCursor = true;
    return film;
}

void oko(stage::Drawing& d, int vzhled) {
    d.line(2, palette::accent)
        .path("M7 17C11 10 23 10 27 17C23 24 11 24 7 17Z")
        .noLine()
        .fill(palette::accent)
        .circle(17, 17, 3.6)
        .endFill();
    if (vzhled == 2) d.line(2.5, palette::halt).moveTo(8, 26).lineTo(26, 8).noLine();
}

void vymena(stage::Drawing& d, int vzhled) {  // shows the figure that stands there
    stage::Drawing figura;
    kresliPredmet(figura, vzhled);
    d.add(figura, {0.21, 0, 0, 0.21, 17, 29});
}

}  // namespace

void kresliPredmet(stage::Drawing& d, int druh) {
    d.fill(0, 0).rect(-puvW / 2, -puvH, puvW, puvH).endFill();
    if (druh == 1) {                    // a candle
        constexpr double svicka = 60;   // px: the candle, as it is drawn elsewhere
        constexpr double plamen = 100;  // px: its flame
        stage::Drawing vosk, ohen;
        candle(vosk, svicka, false);
        candleFlame(ohen, plamen, false);  // the object is just as high as its tip
        d.add(vosk, stage::at(0, -88)).add(ohen, stage::at(0, 0.18 * plamen - puvH));
        const Tone mosaz = tone(palette::brass);
        d.line(2.5, 0xA67C24).arc(17, -5, 4, -90, 120).noLine();
        // Its outline stays thin on an image many times as large.
        d.line({.width = 1, .colour = mosaz.edge, .scales = false});
        for (const stage::Rect r : {stage::Rect{-13, -8, 26, 8}, {-19, -16, 38, 8}}) {
            d.fill(stage::Gradient{.stops = {{0, mosaz.shine}, {0.3, mosaz.lit}, {1, mosaz.shaded}},
                                   .box = r,
                                   .turn = 90});
            d.roundRect(r.x, r.y, r.width, r.height, 3).endFill();
        }
        d.noLine();
    } else {  // a tulip
        d.line(4, 0x3E8E41)
            .moveTo(0, 0)
            .curveTo(-3, -40, 0, -76)
            .noLine()
            .fill(0x54A857)
            .path("M0-4C-20-16-20-40-17-54C-8-42-1-28 0-4Z")
            .path("M0-2C16-12 20-30 17-46C7-36 1-24 0-2Z")
            .endFill();
        d.fill(0xC9303E)
            .path(
                "M0-110C9-102 19-106 17-94C16-78 9-72 0-72C-9-72-16-78-17-94C-19-106-9-102 0-110Z")
            .endFill()
            .fill(0xEE5B66)
            .path("M0-110C8-98 8-80 0-72C-8-80-8-98 0-110Z")
            .endFill();
    }
}

void kresliStranku(stage::Drawing& d, const std::string& cislo, Point misto) {
    const stage::TextFormat pismo{.size = 20, .colour = palette::card, .bold = true};
    const stage::TextSize velikost = stage::measure(cislo, pismo);
    const auto [sirka, vyska] = velikostStranky;
    d.fill(palette::accent).roundRect(misto.x, misto.y, sirka, vyska, 8).endFill();
    d.add(stage::outlines(cislo, pismo), stage::at(misto.x + (sirka - velikost.width) / 2,
                                                   misto.y + (vyska - velikost.height) / 2));
}

Point naKraj(Point od, Point smer) {
    double t = INFINITY;
    const auto stena = [&t](double x, double v, double konec) {
        const double kdy = ((v > 0 ? konec : 0) - x) / v;
        if (v != 0 && kdy > 1e-9) t = std::min(t, kdy);
    };
    stena(od.x, smer.x, RayDiagram::maxX);
    stena(od.y, smer.y, RayDiagram::maxY);
    // One that starts outside may never come in: it ends where nobody sees it any more.
    constexpr double daleko = 3000;  // px
    t = std::min(t, daleko / distance(Point{}, smer));
    return std::isfinite(t) ? od + smer * t : od;
}

Point zaKraj(Point od, Point po) {
    constexpr double presah = 600;  // px past the scene's edge
    constexpr double kraj = 0.5;    // px: so near to it lies on it
    const bool uvnitr = po.x > kraj && po.x < RayDiagram::maxX - kraj && po.y > kraj &&
                        po.y < RayDiagram::maxY - kraj;
    const double delka = distance(od, po);
    return uvnitr || delka == 0 ? po : po + (po - od) * (presah / delka);
}

Point doprava(Point smer) {
    if (std::abs(smer.x) < std::abs(smer.y) / 999) return {1, -999};
    return smer.x < 0 ? smer * -1 : smer;
}

RayDiagram::RayDiagram(stage::Module& scene, const Optika& o, PraceOptiky prace)
    : ohnisko(o.ohnisko),
      a1(o.a1),
      y1(o.vyska),
      MCukazovatkoH(scene.add("MCukazovatkoH")),
      MCukazovatkoV(scene.add("MCukazovatkoV")),
      MCukazovatko(scene.add("MCukazovatko")),
      MCpanel(scene.add<InfoPanel>("MCpanel", 276.0, 152.0)),
      scene(scene),
      spojna(o.spojna),
      zrcadlo(o.zrcadlo),
      prace(std::move(prace)),
      MCdole1(scene.add("MCdole1")),
      MCdole2(scene.add("MCdole2")),
      MCkota1(scene.add("MCkota1")),
      MCkrizek1(scene.add("MCkrizek1")),
      MCkota2(scene.add("MCkota2")),
      MCkrizek2(scene.add("MCkrizek2")),
      MCpaprsekSedy(scene.add("MCpaprsekSedy")),
      MCpaprsekU(scene.add("MCpaprsekU")),
      bObraz(prepinac(scene, "bObraz", 0, oko)),
      bZmena(prepinac(scene, "bZmena", 0, vymena)),
      MCscroll1(scene.add<stage::Slider>("MCscroll1", 78.0)),
      MCciselnik1(scene.add<stage::Stepper>("MCciselnik1", 98.0, 34.0)),
      ComboBox1(scene.add<stage::ComboBox>("ComboBox1", 61.0, 34.0)) {
    paper(scene);
    scene.backdrop.line(1, palette::softInk).moveTo(-beyond, osaY).lineTo(beyond, osaY).noLine();
    for (Item* vrstva : {&MCpaprsekSedy, &MCpaprsekU, &MCdole1, &MCdole2, &MCkota1, &MCkrizek1,
                         &MCkota2, &MCkrizek2})
        vrstva->finger = stage::Finger::through;
    // On the other side of the axis than the figure, which may be as small as they are.
    for (Item* kota : {&MCkota1, &MCkota2})
        kota->art.line(2, palette::ink).moveTo(0, 0).lineTo(0, 6).noLine();
    for (Item* krizek : {&MCkrizek1, &MCkrizek2})
        krizek->art.line(1.5, palette::ink)
            .moveTo(-4, -4)
            .lineTo(4, 4)
            .moveTo(4, -4)
            .lineTo(-4, 4)
            .noLine();
    for (const PopisPaprsku& popis : o.paprsky)
        poleSvazku.push_back(std::make_unique<Paprsek>(scene, popis, MCpaprsekSedy, zastavPaprsky));
    vyberPredmet(stage::random() < 0.5 ? 1 : 2);
    postavOvladani(o);
    postavUchopy();
    postavPanel();  // above the handles
}

Item& RayDiagram::znacka(const std::string& name, const char* pismeno, int strana) {
    constexpr double velikostPismene = 15;  // px
    Item& bod = scene.add(name);
    bod.y = osaY;
    Item& napis = bod.add("pismeno");
    const double sirka = stage::formulaWidth(pismeno, velikostPismene);
    napis.art.add(stage::formula(pismeno, velikostPismene, palette::ink),
                  stage::at(4 * strana - sirka * (1 - strana) / 2, 3));
    softGround(napis, palette::paper);
    bod.add("tecka").art.fill(palette::ink).circle(0, 0, 3).endFill();
    bod.finger = stage::Finger::through;
    return bod;
}

void RayDiagram::umistiOhnisko(Item& bod, double x) {
    constexpr double dostDaleko = 24;  // px
    bod.x = x;
    bod.child("pismeno")->y = ohnisko < dostDaleko ? 16 : 0;
}

// The values of one card begin in one line, `hodnota` px behind the quantities.
stage::Text& RayDiagram::udaj(Item& karta, const std::string& name, const char* velicina, double x,
                              double y, double hodnota) {
    karta.art.add(stage::formula(std::string(velicina) + " =", 15, palette::ink), stage::at(x, y));
    auto& text = scene.add<stage::Text>(
        name, "", stage::TextFormat{.size = 15, .colour = palette::ink, .bold = true});
    text.moveTo(x + hodnota, y);
    return text;
}

void RayDiagram::postavOvladani(const Optika& o) {
    const double x = o.ovladani;
    kartyDo = x + 300;
    Item &karta = scene.add("karta"), &karta2 = scene.add("karta2");
    solidCard(karta.art, {x, kartaY, 300, 130});
    solidCard(karta2.art, {486, 6, 124, 76});
    karta.art.add(stage::formula("f", 18, palette::ink), stage::at(x + 9, kartaY + 12));
    aText = &udaj(karta, "aText", "a", x + 9, kartaY + 50, 30);
    yText = &udaj(karta, "yText", "y", x + 106, kartaY + 50, 30);
    rText = &udaj(karta, "rText", "r", x + 199, kartaY + 50, 30);
    a2Text = &udaj(karta2, "a2Text", "a'", 495, 11, 32);
    ZText = &udaj(karta2, "ZText", "Z", 495, 34, 32);
    y2Text = &udaj(karta2, "y2Text", "y'", 495, 57, 32);

    // The rays' buttons, and those for the image, the figure and the rubber.
    double misto = x + 10;
    for (auto& paprsek : poleSvazku) {
        paprsek->umistiTlacitko(misto, tlacitkaY);
        misto += 42;
    }
    bObraz.moveTo(misto, tlacitkaY);
    bZmena.moveTo(misto + 42, tlacitkaY);
    // The handles lie over the cards, and below whatever is tapped or slid.
    for (Item* u : {&MCukazovatkoH, &MCukazovatkoV, &MCukazovatko}) scene.raise(*u);
    for (Item* ovladac :
         std::initializer_list<Item*>{&MCscroll1, &MCciselnik1, &ComboBox1, &bObraz, &bZmena})
        scene.raise(*ovladac);
    for (auto& paprsek : poleSvazku) paprsek->vypredu(scene);
    addRoundButton(scene, "bVymazat", palette::softInk, binSign, misto + 84, tlacitkaY, 34).onTap =
        [this](auto&) { vymazat(); };
    bObraz.onTap = [this](auto&) { ukazObraz(bObraz.frame() == 2); };
    bZmena.onTap = [this](auto&) { vyberPredmet(3 - nahoda); };
    postavOhnisko(x);
}

void RayDiagram::postavOhnisko(double x) {
    MCscroll1.moveTo(x + 36, kartaY + 24);
    MCciselnik1.moveTo(x + 133, kartaY + 7);
    ComboBox1.moveTo(x + 234, kartaY + 7);
    const double slider = nejmensi + nejvetsi - ohnisko;
    MCscroll1.setThumb(29);
    MCscroll1.setRange(nejmensi, nejvetsi, slider);
    MCciselnik1.setFormat({.size = 16, .colour = 0x0000FF});
    MCciselnik1.setRange(stage::rounded(prevod(nejvetsi), 1), 10, 0.1,
                         stage::rounded(prevod(slider), 1));
    const auto zmenaOhniska = [this] {
        zmena_f();
        prace.omezVysku();
        vypocet();
        paprsky();
    };
    MCscroll1.onChange = [this, zmenaOhniska](double v) {
        MCciselnik1.setValue(stage::rounded(prevod(v), 1));
        zmenaOhniska();
    };
    MCciselnik1.onChange = [this, zmenaOhniska](double v) {
        MCscroll1.setValue(nejmensi + nejvetsi - krok * v);
        zmenaOhniska();
    };
    ComboBox1.setFormat({.size = 14, .colour = 0x0000FF});
    ComboBox1.setRows({{"mm"}, {"cm"}, {"dm"}, {"m"}});
    ComboBox1.select(1);
    ComboBox1.onChosen = [this](int) {
        zmena_f();
        zmena_y();
        zmena_a1();
        vypocet();
    };
}

void RayDiagram::postavPanel() {
    Item& v = MCpanel.contents();
    const auto pole = [&v](stage::Text*& text, const char* name, double x, double y, double width,
                           stage::TextFormat::Align align, double size = 15) {
        text = &v.add<stage::Text>(
            name, "", stage::TextFormat{.size = size, .colour = palette::ink, .align = align},
            width, 20.0);
        text->moveTo(x, y);
    };
    const auto znak = [&v](const char* vzorec, double x, double y) {
        v.art.add(stage::formula(vzorec, 17, palette::ink), stage::at(x, y));
    };
    znak("a' =", 12, 22);
    znak("Z = -", 12, 74);
    znak("|y'| =", 12, 118);
    // Scattered light has longer fractions, "10.1 - (-0.5)", gathered light longer results,
    // "mm = -105.6 mm".
    const double zlomek = spojna ? 63 : 81;  // px
    v.art.line(1.25, palette::ink)
        .moveTo(47, 34)
        .lineTo(45 + zlomek, 34)
        .moveTo(60, 86)
        .lineTo(104, 86)
        .noLine();
    znak("=", 112, 74);
    pole(vzorce.citatel1, "citatel1", 46, 14, zlomek, stage::TextFormat::centre, 14);
    pole(vzorce.jmenovatel1, "jmenovatel1", 46, 36, zlomek, stage::TextFormat::centre, 14);
    pole(vzorce.vysledek1, "vysledek1", 50 + zlomek, 24, 122, stage::TextFormat::left);
    pole(vzorce.citatel2, "citatel2", 56, 65, 52, stage::TextFormat::centre);
    pole(vzorce.jmenovatel2, "jmenovatel2", 56, 88, 52, stage::TextFormat::centre);
    pole(vzorce.vysledek2, "vysledek2", 130, 76, 90, stage::TextFormat::left);
    pole(vzorce.vysledek3, "vysledek3", 62, 120, 190, stage::TextFormat::left);
    MCpanel.moveTo(204, 6);
    MCpanel.settle(maxX, maxY);
    MCpanel.onSwitch = [this](bool open) {
        if (open) vypocet();
    };
    scene.raise(MCpanel);
}

void RayDiagram::postavUchopy() {
    handle(MCukazovatkoH.art, Ways::aside);
    handle(MCukazovatkoV.art, Ways::upright);
    constexpr double yH = maxY / 2 + uchop + 4;
    MCukazovatkoH.moveTo(osaX - a1, yH);
    rectH = {uchop / 2, yH, maxX / 2 - uchop, 0};
    MCukazovatkoV.moveTo(osaX + (zrcadlo && !spojna ? -uchop - 4 : uchop / 2 + 4), osaY - y1);
    rectV = {MCukazovatkoV.x, uchop / 2, 0, maxY / 2 - uchop};
    for (Item* u : {&MCukazovatkoH, &MCukazovatkoV}) u->handCursor = true;
    MCukazovatkoH.onPress = [this](auto&) { MCukazovatkoH.startDrag(rectH); };
    MCukazovatkoV.onPress = [this](auto&) { MCukazovatkoV.startDrag(rectV); };
    MCukazovatkoH.onMove = [this](auto&) {
        if (MCukazovatkoH.isDragged()) {
            zmena_a1();
            prace.omezVysku();
            vypocet();
            paprsky();
        }
    };
    MCukazovatkoV.onMove = [this](auto&) {
        if (MCukazovatkoV.isDragged()) {
            prace.omezVysku();
            zmena_y();
            vypocet();
            paprsky();
        }
    };
    MCukazovatkoH.onRelease = [this](auto&) { MCukazovatkoH.stopDrag(); };
    MCukazovatkoV.onRelease = [this](auto&) { MCukazovatkoV.stopDrag(); };
    postavUkazovatko();
}

void RayDiagram::postavUkazovatko() {
    MCukazovatko.art.line(2, 0xFF9900)
        .fill(0xFFFFFF, 0.85)
        .circle(0, 0, uchop / 2 - 2)
        .endFill()
        .moveTo(-8, 0)
        .lineTo(8, 0)
        .moveTo(0, -8)
        .lineTo(0, 8)
        .noLine();
    MCukazovatko.moveTo(150, 20);
    MCukazovatko.handCursor = true;
    // While the user sends a ray, the others come to rest.
    MCukazovatko.onPress = [this](auto&) {
        MCukazovatko.startDrag(stage::Rect{uchop / 2, uchop / 2, maxX / 2 - uchop, maxY - uchop});
        zastavPaprsky = true;
        for (auto& paprsek : poleSvazku)
            if (paprsek->tlacitko.frame() == Paprsek::keSmazani)
                paprsek->nastavVzhled(Paprsek::stoji);
        MCukazovatkoH.visible = MCukazovatkoV.visible = false;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (!MCukazovatko.isDragged()) return;
        MCpaprsekU.pen.clear();
        MCpaprsekU.pen.line(1.25, 0xFF9900);
        prace.ukazovatko(MCpaprsekU.pen, MCukazovatko.place());
    };
    MCukazovatko.onRelease = [this](auto&) {
        MCukazovatkoH.visible = MCukazovatkoV.visible = true;
        zastavPaprsky = false;
        MCukazovatko.stopDrag();
        // It doesn't stay on a card: back along its ray.
        constexpr double nejniz = kartaY - uchop / 2;
        if (MCukazovatko.x > kartyDo + uchop / 2 || MCukazovatko.y <= nejniz) return;
        const Point T = vrchol(), U = MCukazovatko.place();
        MCukazovatko.moveTo(stage::onLine(nejniz, {T.y, T.x}, {U.y, U.x}), nejniz);
    };
}

void RayDiagram::vyberPredmet(int druh) {
    const auto postav = [druh](Item& vrstva, Film*& figura, const char* name) {
        const stage::Rect drive =
            figura ? stage::Rect{figura->x, figura->y, figura->width(), figura->height()}
                   : stage::Rect{0, osaY, puvW, puvH};
        const double otoceni = figura ? double(figura->rotation) : 0;
        const int vzhled = figura ? figura->frame() : 1;
        const bool vidi = !figura || figura->visible;
        vrstva.removeAll();
        figura = &vrstva.add<Film>(
            name, 2, [druh](stage::Drawing& d, int) { kresliPredmet(d, druh); }, false);
        figura->pose([film = figura](int vzhled) {
            film->alpha = vzhled == 2 ? 0.5 : 1;
        });  // a virtual image is only seen
        figura->moveTo(drive.x, drive.y);
        figura->setSize(drive.width, drive.height);
        figura->rotation = otoceni;
        figura->goTo(vzhled);
        figura->visible = vidi;
    };
    nahoda = druh;
    bZmena.goTo(druh);
    postav(MCdole1, MCpredmet, "MCpredmet");
    postav(MCdole2, MCobraz, "MCobraz");
}

void RayDiagram::patriNa(int stav) {
    for (int i = 0; i < scene.count(); ++i) scene.hold(scene.child(i), stav, stav);
}

Point RayDiagram::vrcholObrazu() const {
    constexpr double daleko = 1e4;  // times as far as the object
    const Point O{osaX, osaY};
    return maMisto ? MCkrizek2.place() : O + (O - vrchol()) * daleko;
}

std::string RayDiagram::delka(double x) const { return cislo(x) + " " + ComboBox1.valueText(); }

void RayDiagram::zmena_a1() {
    a1 = int(osaX - MCukazovatkoH.x);
    a1_vypocet = stage::rounded(MCciselnik1.value() * a1 / ohnisko, 1);
    aText->setText(delka(a1_vypocet));
}

void RayDiagram::zmena_f() {
    ohnisko = int(nejmensi + nejvetsi - MCscroll1.value());
    polomer = 2 * ohnisko;
    rText->setText(delka(2 * MCciselnik1.value()));
    prace.znacky();
}

void RayDiagram::zmena_y() {
    y1 = osaY - MCukazovatkoV.y;
    MCpredmet->setSize(puvW * y1 / puvH, y1);
    y1_vypocet = stage::rounded(MCciselnik1.value() * y1 / ohnisko, 1);
    yText->setText(delka(y1_vypocet));
    MCkota1.y = osaY;
    MCkrizek1.y = osaY - y1;
}

void RayDiagram::vypocet() {
    MCpredmet->x = MCkota1.x = MCkrizek1.x = osaX - a1;
    // 1/a + 1/a' = 1/f, with f below 0 where the light is scattered
    const double f = spojna ? MCciselnik1.value() : -MCciselnik1.value(),
                 obrazovaVzdalenost = f * a1_vypocet / (a1_vypocet - f);
    const bool konecny = std::isfinite(obrazovaVzdalenost);
    if (konecny) {
        a2_vypocet = stage::rounded(obrazovaVzdalenost, 1);
        Z_vypocet = stage::rounded(-a2_vypocet / a1_vypocet, 1);
        y2_vypocet = stage::rounded(std::abs(Z_vypocet) * y1_vypocet, 1);
        a2 = 1 / (1.0 / (spojna ? ohnisko : -ohnisko) - 1.0 / a1);
        Z = -a2 / a1;
    }
    // What is shown is rounded: the thing can stand in the focus while the texts name a place.
    maMisto = konecny && std::isfinite(a2);
    if (maMisto) umistiObraz();
    ukazObraz(bObraz.frame() == 1);
    a2Text->setText(konecny ? delka(a2_vypocet) : "∞");
    ZText->setText(konecny ? cislo(Z_vypocet) : "-∞");
    y2Text->setText(konecny ? delka(y2_vypocet) : "∞");
    if (MCpanel.isOpen()) vypisVzorce(konecny);
}

void RayDiagram::umistiObraz() {
    const double x = zrcadlo ? osaX - a2 : osaX + a2;
    MCkrizek2.moveTo(x, osaY - Z * y1);
    MCkota2.moveTo(x, osaY);
    MCkota2.rotation = Z < 0 ? 180 : 0;
    MCobraz->moveTo(x, osaY);
    MCobraz->rotation = 0;
    MCobraz->setSize(puvW * y1 / puvH * std::abs(Z), y1 * std::abs(Z));
    MCobraz->rotation = Z < 0 ? 180 : 0;  // a real image stands on its head
    MCobraz->goTo(Z < 0 ? 1 : 2);
}

void RayDiagram::vypisVzorce(bool konecny) {
    const std::string a = cislo(a1_vypocet), v = cislo(MCciselnik1.value()),
                      f = spojna ? v : "(-" + v + ")";
    vzorce.citatel1->setText(a + " · " + f);
    vzorce.jmenovatel1->setText(a + " - " + f);
    vzorce.jmenovatel2->setText(a);
    vzorce.vysledek1->setText(konecny ? ComboBox1.valueText() + " = " + a2Text->text() : "= ∞");
    vzorce.citatel2->setText(konecny ? cislo(a2_vypocet) : "∞");
    vzorce.vysledek2->setText(ZText->text());
    vzorce.vysledek3->setText((konecny ? cislo(std::abs(Z_vypocet)) : "∞") + " · " + yText->text() +
                              " = " + (konecny ? y2Text->text() : "∞"));
}

void RayDiagram::paprsky() {
    std::vector<CestaPaprsku> cesty = prace.cesty();
    for (CestaPaprsku& cesta : cesty) schovejPodKartu(cesta.body);
    MCpaprsekU.pen.clear();
    MCpaprsekSedy.pen.clear();
    for (std::size_t i = 0; i < poleSvazku.size(); ++i) {
        Paprsek& paprsek = *poleSvazku[i];
        paprsek.cesta = cesty[i];
        std::vector<Point> body = cesty[i].body;
        const std::size_t konec = body.size() - 1;
        body.front() = zaKraj(body[1], body.front());
        body.back() = zaKraj(body[konec - 1], body.back());
        MCpaprsekSedy.pen.line(1.25, paprsek.barva, 0.45).polyline(body).noLine();
        // What runs begins anew; what was halted is gone.
        if (POPRVE || paprsek.tlacitko.frame() == Paprsek::bezi) {
            paprsek.udelej(POPRVE);
            paprsek.nastavVzhled(Paprsek::bezi);
        } else
            paprsek.vypni();
    }
    POPRVE = false;
}

void RayDiagram::ukazObraz(bool vidi) {
    bObraz.goTo(vidi ? 1 : 2);
    MCobraz->visible = MCkrizek2.visible = MCkota2.visible = vidi && maMisto;
}

void RayDiagram::vymazat() {
    for (auto& paprsek : poleSvazku) paprsek->vypni();
    MCpaprsekSedy.pen.clear();
    MCpaprsekU.pen.clear();
    ukazObraz(false);
    MCukazovatkoH.visible = MCukazovatkoV.visible = true;
    zastavPaprsky = false;
}

void RayDiagram::opust() {
    vymazat();
    ukazObraz(true);
}

void RayDiagram::vrat() {
    bZmena.goTo(nahoda);
    zmena_a1();
    zmena_f();
    zmena_y();
    prace.omezVysku();
    vypocet();
    paprsky();
}

}  // namespace kit
