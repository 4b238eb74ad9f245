// Heat that comes as radiation: a mirror follows the sun and gathers its rays on a glass of water,
// which warms up by day and cools at night.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_zareni_energie/dish.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mf_zareni_energie {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr double horizonY = 330;

// The sun's way, in rad from the right over the top (by day) and below the ground (at night).
constexpr double prirustek = 1.0 / 24;                                       // s in a frame
constexpr double rychlost = 0.6;                                             // rad/s
constexpr double vychod = stage::radians(182), zapad = stage::radians(358);  // left end, right end
constexpr double sunDistance = 1000;                                         // px from the focus
// Where the sun starts: on the right, on the left.
constexpr double startRight = stage::radians(352), startLeft = stage::radians(188);
constexpr double lastMark = 3.22;  // rad: so near the left end yellow no longer halts the sun

struct Sun {
    bool ZMENA = true;        // it goes from right to left; else from left to right
    bool SMER = true;         // it is day
    double cas = startRight;  // rad

    void toStart() { cas = ZMENA ? startRight : startLeft; }
    // Whether the sun's angle grows.
    bool grows() const { return ZMENA != SMER; }
    // False when the day or the night is over.
    bool step() {
        cas += (grows() ? 1 : -1) * rychlost * prirustek;
        return grows() ? cas < zapad : cas > vychod;
    }
    // px from the focus: its way leans away from the viewer.
    Point place() const {
        const double a = SMER ? cas : 2 * zapad - cas;
        const kit::Point3 p =
            kit::turnedX({sunDistance * std::cos(a), sunDistance * std::sin(a), 0}, -30);
        return {p.x, p.y};
    }
    double saturation() const;        // percent: 100 on the horizon, 0 at noon and at midnight
    stage::Colour skyColour() const;  // white at noon, black at midnight
    double darkness() const { return SMER ? 0 : 1 - saturation() / 100; }  // 1 at midnight
    double columnHeight() const;  // px that the thermometer's column is high
};

double Sun::saturation() const { return 100 * std::abs(cas - poledne) / (stage::pi / 2); }

stage::Colour Sun::skyColour() const {
    return SMER ? kit::HSB2RGB(230, saturation(), 100) : kit::HSB2RGB(230, 100, saturation());
}

// The morning warms more than the afternoon; the night cools evenly.
double Sun::columnHeight() const {
    using stage::pi;
    const double way = grows() ? cas - pi : 2 * pi - cas;  // rad since sunrise, or sunset
    if (!SMER) return stage::onLine(way, {0, 75}, {pi, 25});
    return way < pi / 2 ? stage::onLine(way, {0, 25}, {pi / 2, 60})
                        : stage::onLine(way, {pi / 2, 60}, {pi, 75});
}

class Radiation : public stage::Module {
public:
    Radiation();

private:
    void buildLand();
    void buildFocus();
    void drawShaft();
    void addGlass(Item&, Item*& MClih);
    void addButtons();

    void kresleni();     // one step of the sun
    void pohybSlunce();  // shows all as the sun stands
    void endDay();
    void endNight();
    void tlacitkoKlikY();  // on to the next mark
    void tlacitkoKlikR();
    void tlacitkoKlikZmena();  // turns the sun's way round

    Sun slunce;
    bool kreslit = true;           // it runs
    bool HLEDAT = false;           // it runs only to the next mark
    double ZASTAVIT = 0;           // rad: that mark
    double uhelZ = 0, uhelZZ = 0;  // rad: the mirror's tilt by day, at night

    Item &MCpozadi = add("MCpozadi"),  // the sky
        &stars = add("stars"), &haze = add("haze"), &light = add("light"), &ground = add("ground");
    // The mirror's shadow and its stand.
    Item &shadow = ground.add("shadow"), &stand = ground.add("stand");
    Mirror mirror{*this, light};
    // The glow where the rays meet; MCohnisko2 is the shaft inside the mirror, MCsklenka the glass
    // of water on it.
    Item &glow = add("glow"), &MCohnisko2 = add("MCohnisko2"), &MCsklenka = add("MCsklenka");
    Item* MClih;       // the thermometer's column
    Item* nearPost;    // while the sun is low, one post stands before the mirror
    Item* glassOnTop;  // the glass again, which shines through the mirror
    Item* columnOnTop;
    stage::Button *tlacitkoN, *tlacitkoS;  // turn the sun's way round
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The picture

Radiation::Radiation() : Module(sceneSize) {
    buildLand();
    buildFocus();
    addGlass(MCsklenka, MClih);
    mirror.addFront(*this);
    nearPost = &add("nearPost");
    nearPost->moveTo(ohnisko);
    // When the sun is low the mirror's near side hides the glass. It shines through, for it is the
    // one reading that matters.
    glassOnTop = &add("glassOnTop");
    addGlass(*glassOnTop, columnOnTop);
    addButtons();
    pohybSlunce();
    akceKresleni.start();
}

// Hills along the whole horizon, this high.
void drawHills(Drawing& art, stage::Colour colour, double height, double density) {
    art.fill(colour).moveTo(-kit::beyond, horizonY + 1);
    for (double x = -kit::beyond; x <= kit::beyond; x += 12) {
        const double wave = std::sin(density * x) + 0.4 * std::sin(2.3 * density * x + 1);
        art.lineTo(x, horizonY - height * (0.55 + 0.32 * wave));
    }
    art.lineTo(kit::beyond, horizonY + 1).endFill();
}

// The sky has one colour, which the time of day gives it. While the sun is low, haze lies over it.
void Radiation::buildLand() {
    constexpr double b = kit::beyond, width = sceneSize.width + 2 * b;
    MCpozadi.art.fill(slunce.skyColour()).rect(-b, -b, width, b + horizonY + 1).endFill();
    stars.alpha = 0;
    stars.art.fill(0xFFFFFF);
    for (int i = 0; i < 330; ++i) {  // strewn evenly, without chance, up to a high screen's edge
        const double x = std::fmod(i * 0.754878, 1), y = std::fmod(i * 0.569840, 1);
        stars.art.circle(1300 * x - 330, 920 * y - 600, i % 7 == 0 ? 1.5 : 0.8);
    }
    stars.art.endFill();
    haze.art.fill(stage::Gradient{.stops = {{0, 0x8FB3DC, 0.55},
                                            {0.55, 0xBFD3E8, 0.65},
                                            {0.85, 0xFFE3C2, 0.85},
                                            {1, 0xFFD9A8, 0.95}},
                                  .box = {0, 0, sceneSize.width, horizonY},
                                  .turn = 90});
    haze.alpha = slunce.saturation() / 100;
    haze.art.rect(-b, -b, width, b + horizonY + 1).endFill();
    drawHills(ground.art, 0xA9BCA6, 30, 0.0093);
    drawHills(ground.art, 0x90AA84, 18, 0.0137);
    ground.art.fill(
        stage::Gradient{.stops = {{0, 0x7E9B62}, {1, 0x5B7648}},
                        .box = {0, horizonY, sceneSize.width, sceneSize.height - horizonY},
                        .turn = 90});
    ground.art.rect(-b, horizonY, width, b).endFill();
    ground.art.line(kit::edge, kit::tone(palette::stone).edge).fill(palette::stone);
    ground.art.ellipse(ohnisko.x, 388, 132, 9).endFill().noLine();  // the mirror's disc
    shadow.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                    .stops = {{0, palette::ink, 0.35}, {1, palette::ink, 0}},
                                    .box = {-150, 350, 300, 44}});
    shadow.art.rect(-150, 350, 300, 44).endFill();
    stand.moveTo(ohnisko);
}

void Radiation::buildFocus() {
    glow.moveTo(ohnisko);  // where the rays meet
    glow.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFFFFF}, {0.35, 0xFFF7B0, 0.85}, {1, 0xFFE04A, 0}},
                        .box = {-84, -84, 168, 168}});
    glow.art.circle(0, 0, 84).endFill();
    MCohnisko2.moveTo(ohnisko);
}

// A level shaft through the focus carries the mirror and the glass. With its two posts it stands on
// a disc that turns with the mirror.
void Radiation::drawShaft() {
    const double end = -parametr * std::sin(slunce.cas);  // px: where it is seen to meet the wall
    Drawing &shaft = MCohnisko2.pen, &behind = stand.pen, &before = nearPost->pen;
    for (Drawing* drawing : {&shaft, &behind, &before}) drawing->clear();
    kit::plate(shaft, {-end, -2.5, 2 * end, 5}, 2, palette::steel);
    kit::plate(shaft, {-30, -5, 60, 10}, 3, palette::steel);  // the ring around the glass
    for (const double side : {-1, 1}) {
        const double x = 1.1 * side * end;
        // It passes from one to the other while it stands just beside the mirror.
        Drawing& post = -side * std::cos(slunce.cas) > 0.6 ? before : behind;
        kit::plate(post, {x - 5, -9, 10, 142}, 3, palette::wood);
        kit::plate(post, {x - 5, -9, 10, 18}, 3, palette::steel);
    }
}

void Radiation::addGlass(Item& MCsklenka, Item*& MClih) {
    MCsklenka.moveTo(ohnisko);
    MCsklenka.setScale(1.45);
    const kit::Face glass = kit::beaker({-16, -24, 32, 46}, 6);
    kit::liquid(MCsklenka.art, glass, -14);
    Item& MCteplomer = MCsklenka.add("MCteplomer");
    MCteplomer.y = 14;
    Drawing& thermometer = MCteplomer.art;
    thermometer.line(kit::edge, 0x4F7C99).fill(palette::card);
    thermometer.roundRect(-5.5, -88, 11, 92, 5.5).endFill().line(kit::thin, palette::ink);
    for (int i = 0; i <= 10; ++i)
        thermometer.moveTo(5.5, -25 - 5 * i).lineTo(i % 5 ? 3 : 1.5, -25 - 5 * i);
    thermometer.noLine();
    kit::ball(thermometer, 0, 0, 7, 0xD8322B);
    MClih = &MCteplomer.add("MClih");
    MClih->art.fill(0xD8322B).rect(-2, -10, 4, 10).endFill();
    MClih->setHeight(slunce.columnHeight());
    Drawing& front = MCsklenka.add("front").art;
    kit::veil(front, glass, -14);
    kit::glassWall(front, glass, 3);
}

void Radiation::addButtons() {
    const kit::RunButtons buttons(*this, kit::lowerLeft(*this));
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit && !HLEDAT; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        HLEDAT = false;
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    // The sun over the horizon, and the way it goes.
    const auto addWayButton = [&](const char* name, double direction) {
        auto& button = kit::addRoundButton(
            *this, name, palette::blueButton,
            [direction](Drawing& sign) {
                sign.line(0.13, palette::card).arc(0, 0.3, 0.58, 180, 360).noLine();
                Drawing head;
                kit::arrowHead(head, palette::card, 90, 0.5);
                sign.add(head, stage::at(0.58 * direction, 0.62));
                sign.fill(palette::card).circle(0, -0.28, 0.24).endFill();
            },
            0.98 * sceneSize.width - kit::Sizes(sceneSize).runButton, buttons.tlacitkoG.y);
        button.onTap = [this](auto&) { tlacitkoKlikZmena(); };
        return &button;
    };
    tlacitkoN = addWayButton("tlacitkoN", -1);
    tlacitkoS = addWayButton("tlacitkoS", 1);
    tlacitkoS->visible = false;
}

// --- Day and night

void Radiation::kresleni() {
    const bool grows = slunce.grows();
    if (slunce.step())
        pohybSlunce();
    else if (slunce.SMER)
        endDay();
    else
        endNight();
    if (HLEDAT && (grows ? slunce.cas > ZASTAVIT : slunce.cas < ZASTAVIT && slunce.cas > lastMark))
        kreslit = false;
}

void Radiation::pohybSlunce() {
    const Point place = slunce.place();
    uhelZ = std::atan2(place.y, sunDistance);
    MCpozadi.colour = stage::ColourChange::tint(slunce.skyColour());
    stars.alpha = slunce.darkness();
    shadow.visible = glow.visible = slunce.SMER;
    shadow.x = ohnisko.x - 0.1 * place.x;  // away from the sun
    haze.alpha = slunce.saturation() / 100;
    const auto dusk = stage::ColourChange::brightness(-0.6 * slunce.darkness());
    ground.colour = MCohnisko2.colour = nearPost->colour = dusk;
    // The glass stays light enough to read its thermometer.
    MCsklenka.colour = glassOnTop->colour =
        stage::ColourChange::brightness(-0.25 * slunce.darkness());
    for (Item* column : {MClih, columnOnTop}) column->setHeight(slunce.columnHeight());
    const double covered = stage::share(slunce.saturation(), 70, 85);
    glassOnTop->alpha = 0.45 * covered;
    glow.setScale(1 - 0.5 * covered);  // none of it is seen beside the mirror
    mirror.turnTo({.uhelY = 360 - stage::degrees(slunce.cas),
                   .tilt = slunce.SMER ? uhelZ : uhelZZ,
                   .cas = slunce.cas,
                   .dusk = dusk});
    drawShaft();
    mirror.drawHalves();
    if (!slunce.SMER) return mirror.coverByNight();
    mirror.coverByDay();
    mirror.nakresliPaprsky(ohnisko + place);
}

void Radiation::endDay() {
    mirror.clearRays();
    if (!slunce.ZMENA) uhelZZ = uhelZ;
    slunce.SMER = false;
}

void Radiation::endNight() {
    if (slunce.ZMENA) uhelZZ = uhelZ;
    slunce.SMER = true;
}

// --- The buttons

void Radiation::tlacitkoKlikY() {
    kreslit = true;
    ZASTAVIT = stage::rounded(slunce.cas, 1) + (slunce.grows() ? 0.1 : -0.1);
    HLEDAT = true;
}

// By day back to the morning, at night on to just before it.
void Radiation::tlacitkoKlikR() {
    HLEDAT = false;
    slunce.toStart();
    kresleni();
    kreslit = false;
}

void Radiation::tlacitkoKlikZmena() {
    HLEDAT = false;
    slunce.ZMENA = !slunce.ZMENA;
    tlacitkoN->visible = slunce.ZMENA;
    tlacitkoS->visible = !slunce.ZMENA;
    slunce.toStart();
    kresleni();
}

}  // namespace

const stage::Registration here = stage::simulation<Radiation>("mf_zareni_energie");

}  // namespace mf_zareni_energie
