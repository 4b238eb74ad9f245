// Time dilation: a truck carries a light clock past one that stands. From there on both count how
// often their light goes up and down, and the moving one counts less.
#include <algorithm>
#include <cmath>
#include <deque>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/relativity/common/speed_handle.h"
#include "sims/relativity/common/undercarriage.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace str_dilatace {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

// The law: of the time t beside the road a clock that drives past at v measures t0,
// t0 / t = sqrt(1 - v^2 / c^2).
double podilCasu(double v) { return std::sqrt(1 - std::pow(v / kit::speedOfLight, 2)); }

constexpr stage::SceneSize scena{.width = 800, .height = 500};
constexpr double SVETLO = 50;                                   // px a frame: the speed of light
constexpr double nejvyssi = 299'000'000;                        // m/s: that the handle gives
constexpr double UP = 224, DOWN = 424;                          // y of the clocks' mirrors
constexpr double delkaTrucku = 316, konec = 800 - delkaTrucku;  // px
constexpr stage::Colour stojici = palette::velocity, jedouci = palette::force;
enum Zapnuto { ceka, sviti, pocita, dojel };
constexpr stage::Rect okno{552, 10, 206, 204};
constexpr double korba = 446;           // px: the y of its bed
constexpr double startTrucku = -246.8;  // px
constexpr double poprve = 34;           // px: in the first picture it is seen whole
constexpr double xStojicich = 396;      // px: of the clock beside the road

// Its tip is where the light is; the tail lies behind it.
void kresliSvetlo(Drawing& d, double smer) {
    d.fill(stage::Gradient{.stops = {{0, 0xFFD21F}, {1, 0xFFD21F, 0}},
                           .box = {-5, smer < 0 ? 0.0 : -46.0, 10, 46},
                           .turn = smer < 0 ? 90.0 : -90.0})
        .polygon({{-5, 0}, {5, 0}, {2, -46 * smer}, {-2, -46 * smer}})
        .endFill();
    kit::ball(d, 0, 0, 7, 0xFFB000);
}

// Round on all sides, since it hangs tilted.
void kresliMrak(Drawing& d) {
    struct {
        Point stred;
        double r;  // px
    } const chomacky[] = {{{-32, 3}, 16}, {{-13, -8}, 21}, {{12, -7}, 19},
                          {{33, 3}, 15},  {{-12, 7}, 19},  {{13, 7}, 18}};
    for (const double stin : {3.0, 0.0}) {  // px that it lies lower
        for (const auto& [stred, r] : chomacky)
            d.fill(stin > 0 ? 0xC9D9E6 : 0xFFFFFF).circle(stred.x, stred.y + stin, r).endFill();
    }
}

// The way of the moving clock's light, as it is seen from the road: a zigzag.
class Stopa {
public:
    explicit Stopa(Item& item) : item(item) { item.finger = stage::Finger::through; }
    void smaz();
    // The light has come here; on its way it may have turned at a mirror.
    void pridej(Point kde, bool odraz, double zrcadlo);
    void posun(double x);  // what lies behind a truck that stands drifts on with the clouds
    void kresli();

private:
    static constexpr std::size_t nejvic = 40;  // places that it remembers
    Item& item;
    std::deque<Point> body;
};

void Stopa::smaz() {
    body.clear();
    item.pen.clear();
}

void Stopa::pridej(Point kde, bool odraz, double zrcadlo) {
    if (odraz && !body.empty()) {
        const Point od = body.back();
        const double kZrcadlu = std::abs(od.y - zrcadlo), dal = std::abs(kde.y - zrcadlo);
        if (kZrcadlu + dal > 0)
            body.push_back({od.x + (kde.x - od.x) * kZrcadlu / (kZrcadlu + dal), zrcadlo});
    }
    body.push_back(kde);
    while (body.size() > nejvic) body.pop_front();
}

void Stopa::posun(double x) {
    for (Point& bod : body) bod.x += x;
}

// Dots along the way, the older the paler.
void Stopa::kresli() {
    constexpr double odstup = 10, polomer = 2.4;  // px
    item.pen.clear();
    double zbyva = odstup;  // px to the next dot
    for (std::size_t i = body.size(); i-- > 1;) {
        const Point a = body[i], b = body[i - 1];
        const double delka = distance(a, b);
        for (; zbyva <= delka; zbyva += odstup) {
            const Point kde = a + (b - a) * (zbyva / delka);
            if (kde.x < -scena.width / 2) return;
            item.pen.fill(jedouci, 0.15 + 0.75 * double(i) / double(body.size()));
            item.pen.circle(kde, polomer).endFill();
        }
        zbyva -= delka;
    }
}

struct Hodiny {
    Hodiny(Item& scena, const std::string& cislo, stage::Colour barva);
    void odNuly(double x);  // light waits at the lower mirror
    void zapni(bool ano);

    Item& MCaparatura;
    Text& pocitadlo;
    Item& cekajici;  // the light, before it is let go
    Item &MCbaterka, &MCon, &MCblik;
    Item &nahoru, &dolu;  // the pulse that rises, and the one that falls
    bool NAHORU = true;
    double NASKOK = 0;  // px that it is past the mirror
    unsigned POCET = 0;
};

Hodiny::Hodiny(Item& scena, const std::string& cislo, stage::Colour barva)
    : MCaparatura(scena.add("MCaparatura" + cislo)),
      pocitadlo(MCaparatura.add<Text>(
          "pocitadlo", "0",
          stage::TextFormat{
              .size = 26, .colour = barva, .bold = true, .align = stage::TextFormat::centre},
          64.0, 32.0)),
      cekajici(MCaparatura.add("cekajici")),
      MCbaterka(MCaparatura.add("MCbaterka")),
      MCon(MCbaterka.add("MCon")),
      MCblik(MCbaterka.add("MCblik")),
      nahoru(scena.add("MCsvetlo" + cislo)),
      dolu(scena.add("MCsvetlo" + cislo + cislo)) {
    // The light runs at x = 0, a mirror at either end.
    constexpr double zrcadlo = 8, sirka = 60;  // px
    Drawing& d = MCaparatura.art;
    kit::plate(d, {30, UP - zrcadlo, 8, DOWN - UP + 2 * zrcadlo + 22}, 3, 0x5C6B7B);
    for (const double y : {UP - zrcadlo - 2, DOWN + 2})
        kit::plate(d, {-sirka / 2, y, sirka + 6, zrcadlo}, 2, 0x7FA9C4);
    kit::dashed(d, {0, UP + 4}, {0, DOWN - 4}, {.width = 2, .colour = barva, .alpha = 0.45},
                {.dash = 3, .gap = 7});
    d.line(2.5, barva).fill(0xFFFFFF).roundRect(-32, UP - 54, 70, 38, 8).endFill().noLine();
    pocitadlo.moveTo(-29, UP - 51);
    cekajici.y = DOWN - 6;
    cekajici.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                      .stops = {{0, 0xFFD21F, 0.8}, {1, 0xFFD21F, 0}},
                                      .box = {-20, -20, 40, 40}});
    cekajici.art.circle(0, 0, 20).endFill();
    kit::ball(cekajici.art, 0, 0, 7, 0xFFB000);

    MCbaterka.y = DOWN + 12;
    kit::plate(MCbaterka.art, {-7, 0, 14, 22}, 3, palette::rubber);
    kit::plate(MCon.art, {8, 10, 6, 10}, 2, palette::halt);
    MCblik.art.fill(0xFFFFFF).ellipse(0, 0, 8, 3.5).endFill();
    zapni(false);
    kresliSvetlo(nahoru.art, -1);
    kresliSvetlo(dolu.art, 1);
    nahoru.finger = dolu.finger = MCaparatura.finger = stage::Finger::through;
}

void Hodiny::odNuly(double x) {
    POCET = 0;
    NAHORU = true;
    NASKOK = 0;
    pocitadlo.setText("0");
    nahoru.moveTo(x, DOWN);
    dolu.moveTo(x, UP);
    nahoru.rotation = dolu.rotation = 0;
    dolu.visible = false;
}

void Hodiny::zapni(bool ano) {
    MCon.y = ano ? -10 : 0;
    MCblik.colour = stage::ColourChange::tint(ano ? 0xFF00FF : 0xFFFFFF);
}

// Three decimals that never claim 1 for what is less.
double tisiciny(double x) {
    const double r = stage::rounded(x, 3);
    return r == 1 && x < 1 ? 0.999 : r;
}

class Dilatace : public stage::Module {
public:
    Dilatace();

private:
    void postavTruck();
    void postavOkno();
    void mrak(Item&, double y, double rozsah);

    void krok();
    void nakresliCestu();
    void jizda();
    void odrazy();
    bool odrazy2();  // whether a round trip ended
    void ukazRadky();
    void ukazTlacitko(kit::Run);
    bool odraz(Hodiny&, double krok, double x, double naklon);  // whether a round trip ended
    void pocty();
    void umisti(double truck, double hodiny, double pruziny);
    void vynulovat();
    void ukazKoren();
    void restart();
    double koren() const { return podilCasu(rychlost.rychlostv); }
    double naTrucku() const { return jede.MCaparatura.x + jede.MCbaterka.x; }

    bool JED = false;    // the truck drives
    bool MRAKY = false;  // the clouds do instead of it
    bool PAUZA = false;
    double cestaPri = -1;  // m/s: the speed that `cesta` is drawn for
    int ZAPNUTO = ceka;

    // From back to front.
    Item* MCmrak[4];
    Hodiny stoji{*this, "1", stojici};
    Item& cesta = add("cesta");
    Stopa stopa{add("stopa")};
    Item &MCpruziny = add("MCpruziny"), &MCtruck = add("MCtruck");
    Item &MCbezkol = MCtruck.add("MCbezkol"), &start = MCtruck.add("start");
    kit::Undercarriage podvozek{
        MCtruck,
        MCpruziny,
        MCbezkol,
        {.axles = {14, 52, 90, 196, 272}, .axleHeight = 470, .wheelRadius = 17, .springsFrom = 18}};
    Hodiny jede{*this, "2", jedouci};
    kit::SpeedHandle rychlost{*this,
                              {.length = 340,
                               .fastest = nejvyssi,
                               .light = SVETLO,
                               .c = {394, 15},
                               .v = {394, 45},
                               .card = {8, 8, 530, 90}}};
    Item &MCokno = add("MCokno"), &MCtelo2 = MCokno.add("MCtelo2"),
         &MCteorie = MCokno.add("MCteorie"), &MCpohyb = MCokno.add("MCpohyb");
    Text *podil, *beta, *t0, *t1, *rozdil;
    struct Radek {
        Text* text;
        Item* znak;    // what stands before it
        double konec;  // px: the card's end below it
    };
    std::vector<Radek> radky;
    stage::Sound rana{"rana", kit::bangSound()};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       nakresliCestu();
                                       if (!PAUZA) krok();
                                   }};
};

Dilatace::Dilatace() : Module(scena) {
    kit::outdoors(*this, 436);
    const double sirka = 2 * kit::beyond + 800;
    backdrop.fill(0x77828D).rect(-kit::beyond, 462, sirka, 38 + kit::beyond).endFill();
    backdrop.fill(0xFFFFFF, 0.8);
    for (double x = 10 - 60 * 50; x < kit::beyond; x += 60) backdrop.rect(x, 486, 32, 3);
    backdrop.endFill();

    for (int i = 0; i < 4; ++i) {
        MCmrak[i] = &add("MCmrak" + std::to_string(i + 1));
        setIndex(*MCmrak[i], i);
        MCmrak[i]->finger = stage::Finger::through;
        kresliMrak(MCmrak[i]->art);
        MCmrak[i]->x = 120 + 190 * i;
        i == 0 ? mrak(*MCmrak[i], 200, 150) : mrak(*MCmrak[i], 20, 230);
    }
    stoji.MCaparatura.x = xStojicich;
    kit::shadow(stoji.MCaparatura.art, {34, 458}, 30);
    kit::plate(stoji.MCaparatura.art, {18, 451, 32, 8}, 2, 0x5C6B7B);  // it stands on the grass
    postavTruck();
    postavOkno();
    rychlost.onMove = [this] { ukazKoren(); };
    rychlost.onLetGo = [this] { vynulovat(); };
    restart();
    umisti(poprve, poprve + 5.4, poprve + 18);
    ukazTlacitko(kit::Run::go);
    jede.odNuly(naTrucku());
    akceKresleni.start();
}

void Dilatace::postavTruck() {
    Drawing& d = MCbezkol.art;
    kit::plate(d, {-16, korba, 246, 12}, 3, 0x5C6B7B);
    d.line(kit::edge, kit::tone(jedouci).edge)
        .fill(stage::Gradient{
            .stops = {{0, 0xEE6A62}, {1, 0xB93430}}, .box = {226, 352, 90, 106}, .turn = 90})
        .path(
            "M226 458V360C226 354 230 350 236 350H276C284 350 288 354 291 361L304 398L312 404C315 "
            "406 316 410 316 414V458Z")
        .endFill();
    d.fill(palette::glass)
        .path("M250 362H274C279 362 281 364 283 369L293 396H250Z")
        .endFill()
        .noLine();
    kit::plate(d, {306, 424, 10, 10}, 3, palette::step);
    kit::plate(d, {218, 340, 6, 112}, 2, palette::steel);
    MCpruziny.y = 456;
    // A tap starts it.
    MCtruck.handCursor = true;
    MCtruck.onTap = [this](auto&) {
        if (ZAPNUTO == ceka) {
            JED = true;
            PAUZA = false;
            start.visible = false;
        }
        if (ZAPNUTO == dojel) restart();
    };
}

// It belongs to the truck, and says what a tap on that does now: it stands on the bed, or in front
// of the truck while only the cab is seen.
void Dilatace::ukazTlacitko(kit::Run druh) {
    const double velikost = kit::Sizes(scena).runButton;
    start.visible = true;
    if (MCtruck.x > 0)
        start.moveTo(136 - velikost / 2, korba - velikost);
    else
        start.moveTo(110 - MCtruck.x - velikost / 2, 464 - velikost / 2);
    start.art.clear();
    kit::drawRoundButton(
        start.art, velikost, druh == kit::Run::go ? palette::go : palette::blueButton,
        [druh](Drawing& znak) { kit::runSign(znak, druh); }, false);
}

// What the clocks measured beside what theory says.
void Dilatace::postavOkno() {
    MCokno.moveTo(okno.x, okno.y);
    MCokno.handCursor = true;
    MCokno.onPress = [this](auto&) {
        MCokno.startDrag(stage::Rect{0, 0, scena.width - okno.width, scena.height - okno.height});
    };
    MCokno.onRelease = [this](auto&) { MCokno.stopDrag(); };
    auto& Bshow = MCokno.add<stage::Button>("Bshow", "", 40, 40);
    Bshow.moveTo(okno.width - 46, 6);
    Bshow.setLook([](Drawing& d, stage::ButtonState) {
        d.fill(palette::accentSoft).roundRect(0, 0, 40, 40, 7).endFill().fill(palette::accent);
        d.rect(10, 12, 20, 4).rect(10, 19, 20, 4).rect(10, 26, 20, 4).endFill();
    });
    Bshow.onTap = [this](auto&) {
        const bool ukaz = !MCtelo2.visible;
        MCpohyb.visible = MCtelo2.visible = MCteorie.visible = ukaz;
    };
    kit::addPauseButton(
        MCpohyb, "Bstop", [this] { return !PAUZA; }, 6, 6, 42)
        .onTap = [this](auto&) { PAUZA = !PAUZA; };

    constexpr double bezRozdilu = okno.height - 26;  // px: while both have counted alike
    const struct {
        const char* jmeno;
        Text*& text;
        const char* vzorec;
        Point kde;
        stage::Colour barva;
        double konec;
    } zaznamy[] = {{"beta", beta, "sqrt{1 - {v^2}/{c^2}} =", {14, 64}, palette::ink, 112},
                   {"podil", podil, "{t_0}/{t} =", {60, 112}, palette::ink, bezRozdilu},
                   {"t0", t0, "t_0 =", {10, 150}, jedouci, bezRozdilu},
                   {"t1", t1, "t =", {112, 150}, stojici, bezRozdilu},
                   {"rozdil", rozdil, "Delta =", {10, 176}, palette::softInk, okno.height}};
    for (const auto& r : zaznamy) {
        const Drawing vzorec = stage::formula(r.vzorec, 17, r.barva);
        const double hodnota = r.kde.x + vzorec.bounds().right() + 5;
        Item& znak = MCteorie.add("");
        znak.art.add(vzorec, stage::at(r.kde));
        r.text = &MCteorie.add<Text>(r.jmeno, "",
                                     stage::TextFormat{.size = 17, .colour = r.barva, .bold = true},
                                     okno.width - hodnota - 4, 24.0);
        r.text->moveTo(hodnota, r.kde.y);
        radky.push_back({r.text, &znak, r.konec});
    }
}

// A row comes with its value, and the card grows with it.
void Dilatace::ukazRadky() {
    double konec = 0;
    for (const Radek& r : radky) {
        r.znak->visible = !r.text->text().empty();
        if (r.znak->visible) konec = std::max(konec, r.konec);
    }
    MCtelo2.art.clear();
    kit::solidCard(MCtelo2.art, {0, 0, okno.width, konec});
}

void Dilatace::mrak(Item& m, double y, double rozsah) {
    m.rotation = 0;
    const double vyska = 50 + 50 * stage::random();
    m.setSize(80 + 80 * stage::random(), vyska);
    m.rotation = -15 + 30 * stage::random();
    m.y = y + rozsah * stage::random();
    m.alpha = stage::smooth(m.y, 105, 140);  // none looks out from behind the cards
}

// --- One frame

void Dilatace::krok() {
    if (JED) jizda();
    podvozek.houpani();
}

// Until the clocks start: the way that the moving one's light is going to take.
void Dilatace::nakresliCestu() {
    cesta.visible = ZAPNUTO == ceka;
    if (!cesta.visible || cestaPri == rychlost.rychlostv) return;
    cestaPri = rychlost.rychlostv;
    cesta.pen.clear();
    const double beta = cestaPri / kit::speedOfLight;
    const double naZrcadlo = (DOWN - UP) * beta / podilCasu(cestaPri);  // px along the road
    if (naZrcadlo < 20) return;  // too close together to be told apart
    Point od{xStojicich, DOWN};
    while (od.x < 2 * scena.width) {  // long screens show more of the road
        const Point po{od.x + naZrcadlo, od.y == DOWN ? UP : DOWN};
        kit::dashed(cesta.pen, od, po, {.width = 2.5, .colour = jedouci, .alpha = 0.35},
                    {.dash = 5, .gap = 9});
        od = po;
    }
}

void Dilatace::jizda() {
    const double POSUN = rychlost.POSUN;
    if (MCtruck.x < konec - POSUN) {
        umisti(MCtruck.x + POSUN, jede.MCaparatura.x + POSUN, MCpruziny.x + POSUN);
        if (jede.MCaparatura.x < stoji.MCaparatura.x) return;
        if (ZAPNUTO == ceka) {  // side by side: both clocks start
            rana.play();
            stoji.zapni(true);
            jede.zapni(true);
            stoji.cekajici.visible = jede.cekajici.visible = false;
            stoji.nahoru.visible = jede.nahoru.visible = true;
            jede.nahoru.moveTo(stoji.nahoru.place());
            jede.dolu.moveTo(stoji.dolu.place());
            stopa.pridej({naTrucku(), DOWN}, false, DOWN);
            ZAPNUTO = sviti;
            return;
        }
        odrazy();
        stopa.kresli();
        return;
    }
    stopa.posun(konec - MCtruck.x - POSUN);
    umisti(konec, konec + 5.8, konec + 18);
    MRAKY = true;
    odrazy();
    stopa.kresli();
    for (int i = 1; i < 4; ++i) {
        MCmrak[i]->x -= POSUN;
        if (MCmrak[i]->x < 160) {
            MCmrak[i]->x = 800;
            mrak(*MCmrak[i], 20, 230);
        }
    }
}

void Dilatace::umisti(double truck, double hodiny, double pruziny) {
    MCtruck.x = truck;
    jede.MCaparatura.x = hodiny;
    MCpruziny.x = pruziny;
}

void Dilatace::odrazy() {
    const bool dokola = odraz(stoji, SVETLO, stoji.MCaparatura.x, 0);
    if (odrazy2() || dokola) pocty();  // the card says what the clocks read
    if (stoji.POCET == 0) return;
    if (ZAPNUTO == sviti) {
        stoji.zapni(false);
        jede.zapni(false);
        ZAPNUTO = pocita;
    }
    if (MRAKY && ZAPNUTO == pocita) {
        stoji.MCbaterka.visible = jede.MCbaterka.visible = false;
        ZAPNUTO = dojel;
        ukazTlacitko(kit::Run::again);
    }
}

// Its light also has to keep up with the truck: up and down only sqrt(c^2 - v^2) is left.
bool Dilatace::odrazy2() {
    const double a = std::acos(rychlost.POSUN / SVETLO);
    const bool dokola =
        odraz(jede, SVETLO * std::sin(a), naTrucku(), 90 - stage::rounded(stage::degrees(a)));
    const double zrcadlo = jede.NAHORU ? UP : DOWN;
    const double y = jede.NAHORU ? jede.nahoru.y : jede.dolu.y;
    const bool zaZrcadlem = jede.NASKOK > 0;  // it is on its way back
    stopa.pridej({naTrucku(), zaZrcadlem ? zrcadlo + (jede.NAHORU ? 1 : -1) * jede.NASKOK : y},
                 zaZrcadlem, zrcadlo);
    return dokola;
}

bool Dilatace::odraz(Hodiny& h, double krok, double x, double naklon) {
    bool dokola = false;
    const auto obrat = [&](Item& skryj, double kam, Item& ukaz, double odkud) {
        skryj.visible = false;
        skryj.y = kam;
        ukaz.visible = true;
        ukaz.y = odkud;
        h.NAHORU = !h.NAHORU;
    };
    if (h.nahoru.y < UP) {
        obrat(h.nahoru, DOWN, h.dolu, UP + h.NASKOK);
    } else if (h.dolu.y > DOWN) {
        if (ZAPNUTO != ceka) {
            h.pocitadlo.setText(std::to_string(++h.POCET));
            dokola = true;
        }
        obrat(h.dolu, UP, h.nahoru, DOWN - h.NASKOK);
    }
    Item& svetlo = h.NAHORU ? h.nahoru : h.dolu;
    svetlo.x = x;
    svetlo.rotation = h.NAHORU ? naklon : -naklon;
    svetlo.y += h.NAHORU ? -krok : krok;
    h.NASKOK = std::max({0.0, h.NAHORU ? UP - svetlo.y : svetlo.y - DOWN});
    if (h.NASKOK > 0) svetlo.y = h.NAHORU ? UP - 1 : DOWN + 1;
    return dokola;
}

void Dilatace::pocty() {
    if (!MCtelo2.visible) return;
    const double namereno = double(jede.POCET) / stoji.POCET;
    podil->setText(kit::fixed(3, tisiciny(namereno)));
    t0->setText(std::to_string(jede.POCET));
    t1->setText(std::to_string(stoji.POCET));
    if (jede.POCET < stoji.POCET || !rozdil->text().empty())  // once there, its row stays
        rozdil->setText(stage::text(stage::rounded((koren() - namereno) * 1e12) / 1e12));
    beta->setText(kit::fixed(3, tisiciny(koren())));
    ukazRadky();
}

// --- Back to the start

void Dilatace::vynulovat() {
    stoji.odNuly(stoji.MCaparatura.x);
    jede.odNuly(naTrucku());
    stoji.nahoru.visible = jede.nahoru.visible = ZAPNUTO != ceka;
    for (Text* text : {podil, t0, t1, rozdil}) text->setText("");
    ukazKoren();
    ukazRadky();
    stopa.smaz();
}

void Dilatace::ukazKoren() { beta->setText(stage::text(tisiciny(koren()))); }

void Dilatace::restart() {
    JED = MRAKY = false;
    ZAPNUTO = ceka;
    stoji.cekajici.visible = jede.cekajici.visible = true;
    umisti(startTrucku, -241.4, -228.8);
    ukazTlacitko(kit::Run::go);
    vynulovat();
    stoji.MCbaterka.visible = jede.MCbaterka.visible = true;
}

}  // namespace

const stage::Registration here = stage::simulation<Dilatace>("str_dilatace");

}  // namespace str_dilatace
