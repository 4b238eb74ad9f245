// A spirit level: two tubes and a round one show the tilt that the accelerometer measures. The user
// can take the present tilt for level; the host keeps that centre between runs.
#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/store.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace mech_vodovaha_accel {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 680, .height = 425};
constexpr double maxVychylkaMala = 50;        // px: a bubble's way in a tube
constexpr double maxVychylkaVelka = 132;      // px: and in the round level
constexpr double pxSetina = 50 / 20.0;        // px for a hundredth of g
constexpr double tolerance = 0.5;             // hundredths of g that still count as level
constexpr int urovne = 2;                     // the state with the levels
constexpr int otevirani = 3, kalibrace = 35;  // the calibration comes up, and is there

const kit::Tone kapalina = kit::tone(0xB9DC3F);

void bublina(Drawing& art, int frame, double rx, double ry) {
    const stage::Colour okraj = frame == 2 ? 0x1E8A4C : 0x6F8A1B;
    const Gradient lesk{.kind = Gradient::radial,
                        .stops = {{0, 0xFFFFFF, 0.95},
                                  {0.6, 0xF4FBD8, 0.75},
                                  {1, stage::Colour(frame == 2 ? 0x7FE0A2 : 0xDDF08E), 0.9}},
                        .box = {-rx, -ry, 2 * rx, 2 * ry},
                        .turn = -120,
                        .focus = 0.5};
    art.line(frame == 2 ? 2.5 : 1.5, okraj).fill(lesk).ellipse(0, 0, rx, ry).endFill();
}

class Vodovaha : public stage::Module {
public:
    Vodovaha();

    void akcelerator(double x, double y, double, double) override;
    void nastavStred(double x, double y) override { centerX = x, centerY = y; }
    double stredX() const override { return centerX; }
    double stredY() const override { return centerY; }

private:
    Film& trubice(const char* name, double x, double y, double natoceni);
    Film& kruhova();
    void nakresliKalibraci();
    void priprav();

    double centerX = 0, centerY = 0;  // g: the reading that counts as level
    double UHELX = 0, UHELY = 0;      // g: the latest reading

    Film& MCvahaV = trubice("MCvahaV", 466, 224, -90);  // its x axis runs up
    Film& MCvahaH = trubice("MCvahaH", 246, 39, 0);
    Film& MCvaha = kruhova();
    Item& MCkresba = add("MCkresba");
    stage::Button& MCobchod1 = add<stage::Button>("MCobchod1", "", 64, 44);
    stage::Button& MCobchod2 = add<stage::Button>("MCobchod2", "", 64, 44);
    stage::Button& bOption = add<stage::Button>("bOption", "", 64, 52);
    stage::Button& bLOGO = add<stage::Button>("bLOGO", "", 64, 44);
    Item& zavoj = add("zavoj");  // over everything that rests while the card is open
    Item& kalibracniKarta = add("kalibracniKarta");
    stage::Button& MCano = kalibracniKarta.add<stage::Button>("MCano", "", 96, 60);
};

// Gives back the bubble, which has two looks: 1 tilted, 2 level.
Film& Vodovaha::trubice(const char* name, double x, double y, double natoceni) {
    constexpr double delka = 90, polomer = 19;
    Item& vaha = add(name);
    vaha.moveTo(x, y);
    vaha.rotation = natoceni;
    kit::plate(vaha.art, {-delka - 14, -polomer - 5, 2 * delka + 28, 2 * polomer + 10}, 9,
               0x3F4B57);
    vaha.art.line(1.5, kapalina.edge)
        .fill(Gradient{.stops = {{0, kapalina.shaded},
                                 {0.35, kapalina.shine},
                                 {0.7, kapalina.lit},
                                 {1, kapalina.shaded}},
                       .box = {0, -polomer, 1, 2 * polomer},
                       .turn = 90});
    vaha.art.roundRect(-delka, -polomer, 2 * delka, 2 * polomer, polomer).endFill().noLine();
    Film& film = vaha.add<Film>(
        "MCbublina", 2, [](Drawing& art, int frame) { bublina(art, frame, 27, 14); }, false);
    Item& rysky = vaha.add("rysky");
    rysky.art.line(1.6, palette::ink)
        .moveTo(-29, -polomer)
        .lineTo(-29, polomer)
        .moveTo(29, -polomer)
        .lineTo(29, polomer)
        .noLine();
    rysky.art.fill(0xFFFFFF, 0.4)
        .roundRect(-delka + 16, -polomer + 4, 2 * delka - 32, 4, 2)
        .endFill();
    return film;
}

Film& Vodovaha::kruhova() {
    constexpr double polomer = 158;
    Item& vaha = add("MCvaha");
    vaha.moveTo(246, 239);
    const kit::Tone ram = kit::tone(0x3F4B57);
    vaha.art.line(1.5, ram.edge)
        .fill(Gradient{.stops = {{0, ram.shine}, {0.4, ram.lit}, {1, ram.shaded}},
                       .box = {-170, -170, 340, 340},
                       .turn = 60})
        .circle(0, 0, polomer + 12)
        .endFill();
    vaha.art.line(2, kapalina.edge)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, kapalina.shine}, {0.6, kapalina.lit}, {1, kapalina.shaded}},
                       .box = {-158, -158, 316, 316},
                       .turn = -120,
                       .focus = 0.35});
    vaha.art.circle(0, 0, polomer).endFill().noLine();
    Film& film = vaha.add<Film>(
        "MCbublina", 2, [](Drawing& art, int frame) { bublina(art, frame, 24, 24); }, false);
    Item& kruhy = vaha.add("kruhy");
    for (const double r : {27.0, 70.0, 114.0})
        kruhy.art.line(r < 30 ? 2 : 1.1, palette::ink, r < 30 ? 1 : 0.45).circle(0, 0, r);
    kruhy.art.line(0.8, palette::ink, 0.35)
        .moveTo(-polomer, 0)
        .lineTo(polomer, 0)
        .moveTo(0, -polomer)
        .lineTo(0, polomer)
        .noLine();
    kruhy.art.fill(0xFFFFFF, 0.22)
        .path("M-128 -62 Q-96 -128 -18 -143 Q-84 -112 -104 -50 Q-116 -46 -128 -62 Z")
        .endFill();
    return film;
}

Vodovaha::Vodovaha() : Module(scena, kalibrace) {
    kit::room(*this);

    // The device on a table: it is tilted to either side.
    Drawing& kresba = MCkresba.art;
    kresba.line(2, palette::softInk).moveTo(-46, 26).lineTo(46, 26).noLine();
    kresba.line(1.2, palette::ink)
        .fill(palette::accentSoft)
        .path("M-34 14 L32 -4 L35 6 L-31 24 Z")
        .endFill()
        .noLine();
    constexpr double polomer = 42;       // px
    constexpr double konecOblouku = 55;  // degrees from upright to either side
    kresba.line(2.5, palette::accent)
        .arc(0, 14, polomer, -90 - konecOblouku, -90 + konecOblouku)
        .noLine();
    for (const double strana : {-1.0, 1.0}) {
        const double uhel = stage::radians(-90 + strana * (konecOblouku + 8));
        Drawing hrot;
        kit::arrowHead(hrot, palette::accent, strana < 0 ? 180 - konecOblouku : konecOblouku);
        kresba.add(hrot, stage::at(polomer * std::cos(uhel), 14 + polomer * std::sin(uhel)));
    }
    MCkresba.moveTo(574, 214);

    const auto tlacitko = [](stage::Button& button, double x, double y, auto kresli) {
        button.moveTo(x, y);
        button.setLook([&button, kresli](Drawing& look, stage::ButtonState stav) {
            const double w = button.ownWidth(), h = button.ownHeight();
            look.line(1, palette::rule)
                .fill(stav == stage::ButtonState::pressed ? palette::accentSoft : palette::card)
                .roundRect(0.5, 0.5, w - 1, h - 1, 10)
                .endFill()
                .noLine();
            kresli(look, w / 2, h / 2);
        });
    };
    const auto taska = [](Drawing& look, double x, double y) { kit::drawBag(look, x, y, 27); };
    // Two stores, each for its own kind of phone: with one round key, with three small ones.
    const auto obchod = [](bool trojice) {
        return [trojice](Drawing& look, double x, double y) {
            kit::drawBag(look, x - 12, y, 25);
            look.line(1.8, palette::ink).roundRect(x + 9, y - 14, 16, 28, 3);
            if (!trojice) look.circle(x + 17, y + 9, 2);
            look.noLine().fill(palette::ink);
            for (const double klavesa : {-4.5, 0.0, 4.5}) {
                if (trojice) look.circle(x + 17 + klavesa, y + 9, 1.3);
            }
            look.endFill();
        };
    };
    tlacitko(MCobchod1, 504, 92, obchod(false));
    tlacitko(MCobchod2, 576, 92, obchod(true));
    tlacitko(bLOGO, 576, 350, taska);
    tlacitko(bOption, 542, 280, [](Drawing& look, double x, double y) {  // cross hairs to be set
        look.line(2.5, palette::accent)
            .circle(x, y, 12)
            .moveTo(x - 18, y)
            .lineTo(x - 6, y)
            .moveTo(x + 6, y)
            .lineTo(x + 18, y)
            .moveTo(x, y - 18)
            .lineTo(x, y - 6)
            .moveTo(x, y + 6)
            .lineTo(x, y + 18)
            .noLine();
    });
    kalibracniKarta.x = 20;
    nakresliKalibraci();

    rule(1, [this] {
        priprav();
        play();
    });
    rule(urovne, [this] {
        bOption.onTap = [this](auto&) {
            bOption.onTap = nullptr;
            MCobchod1.visible = MCobchod2.visible = false;
            goPlay(otevirani);
        };
        stop();
    });
    rule(kalibrace, [this] {
        MCano.onTap = [this](auto&) {
            MCano.onTap = nullptr;
            centerX = UHELX, centerY = UHELY;
            goTo(urovne);
        };
        stop();
    });
    pose([this](int frame) {  // the card rises from below
        const double zbyva =
            double(kalibrace - std::max(frame, otevirani)) / (kalibrace - otevirani);
        zavoj.visible = kalibracniKarta.visible = frame >= otevirani;
        zavoj.alpha = 1 - zbyva;
        kalibracniKarta.y = 12 + scena.height * zbyva * zbyva;
    });
}

void Vodovaha::nakresliKalibraci() {
    zavoj.finger = stage::Finger::blocked;
    zavoj.art.fill(palette::ink, 0.25)
        .rect(-kit::beyond, -kit::beyond, scena.width + 2 * kit::beyond,
              scena.height + 2 * kit::beyond)
        .endFill();
    Drawing& karta = kalibracniKarta.art;
    karta.line(1, palette::rule)
        .fill(palette::card)
        .roundRect(130, 60, 380, 280, 18)
        .endFill()
        .noLine();
    // The device lies flat on a table: this is level from now on.
    kit::plate(karta, {190, 176, 260, 16}, 4, palette::wood);
    karta.line(4, kit::tone(palette::wood).edge)
        .moveTo(214, 194)
        .lineTo(206, 236)
        .moveTo(426, 194)
        .lineTo(434, 236)
        .noLine();
    karta.line(1.5, palette::ink).fill(0x3F4B57).roundRect(254, 160, 132, 15, 4).endFill().noLine();
    karta.line(1.5, kapalina.edge)
        .fill(kapalina.lit)
        .roundRect(262, 104, 116, 34, 17)
        .endFill()
        .noLine();
    Drawing koule;
    bublina(koule, 2, 22, 12);
    karta.add(koule, stage::at(320, 121));
    karta.line(1.6, palette::ink)
        .moveTo(296, 104)
        .lineTo(296, 138)
        .moveTo(344, 104)
        .lineTo(344, 138)
        .noLine();
    MCano.moveTo(272, 258);
    MCano.setLook([](Drawing& look, stage::ButtonState stav) {
        look.fill(stav == stage::ButtonState::pressed ? palette::ink : palette::go)
            .roundRect(0, 0, 96, 60, 14)
            .endFill();
        look.line(6, palette::card).moveTo(32, 31).lineTo(44, 43).lineTo(66, 18).noLine();
    });
}

void Vodovaha::priprav() {
    const bool jeObchod = !kit::setting("store").empty();  // without one they would lead nowhere
    const bool bezSnimace = !stage::Stage::now().device().hasAccelerometer();
    bLOGO.visible = jeObchod;
    MCobchod1.visible = MCobchod2.visible = jeObchod && bezSnimace;
    for (stage::Button* obchod : {&bLOGO, &MCobchod1, &MCobchod2})
        obchod->onTap = kit::tlacitkoLOGO;
}

void Vodovaha::akcelerator(double x, double y, double, double) {
    UHELX = x, UHELY = y;
    if (frame() != urovne) return;
    // Hundredths of g.
    const double dx = (x - centerX) * 100, dy = (y - centerY) * 100, r = std::hypot(dx, dy);
    MCvahaH.goTo(std::abs(dx) < tolerance ? 2 : 1);
    MCvahaV.goTo(std::abs(dy) < tolerance ? 2 : 1);
    MCvaha.goTo(r < tolerance ? 2 : 1);

    MCvahaH.x = std::clamp(pxSetina * dx, -maxVychylkaMala, maxVychylkaMala);
    MCvahaV.x = std::clamp(pxSetina * dy, -maxVychylkaMala, maxVychylkaMala);
    const double ro = std::min(pxSetina * r, maxVychylkaVelka), fi = std::atan2(dy, dx);
    MCvaha.moveTo(stage::polar(ro, -fi));
}

}  // namespace

const stage::Registration here = stage::simulation<Vodovaha>("mech_vodovaha_accel");

}  // namespace mech_vodovaha_accel
