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

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr double svitivost = 1;  // cd: the candle's
// lx: E = I cos alpha / r^2, with r in m and alpha in degrees from the normal.
double illuminance(double r, double alpha) {
    return std::cos(stage::radians(alpha)) * svitivost / (r * r);
}

// In px.
constexpr double metre = 192;
constexpr double normalY = 200;  // y of the newspaper's normal
constexpr Point litPoint{50, normalY};
constexpr Point newspaperPlace{16, normalY};
constexpr double pageWidth = 66;
constexpr double benchY = 322;
constexpr double buttonsY = 346, bottomY = 316;
constexpr stage::Rect card{258, 8, 344, 76};  // of the readings, above the hand
// The candle stays to the right of the lit point.
constexpr double nearestX = (newspaperPlace.x + 1.4 * pageWidth) / 2;
// Where the handle goes: anywhere before the newspaper, or along the normal.
constexpr stage::Rect rect{nearestX, 0, sceneSize.width - nearestX, sceneSize.height},
    rectLock{rect.x, normalY, rect.width, 0};
enum Lock { unlocked = 1, locked = 3 };  // the frames of a lock

constexpr double candleHeight = 80;  // px

// Its flame at (0, 0), its light as far as the newspaper.
void drawCandle(stage::Drawing& art) {
    constexpr double reach = 250;  // px
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFD58A, 0.5}, {0.25, 0xFFC46B, 0.2}, {1, 0xFFB050, 0}},
                             .box = {-reach, -reach, 2 * reach, 2 * reach}});
    art.circle(0, 0, reach).endFill();
    kit::candle(art, candleHeight, true);
}

// A page of the newspaper, 100 wide and 260 high: columns of grey lines, a picture among them.
void drawPage(stage::Drawing& art, bool isFront) {
    constexpr stage::Colour print = 0x77776F;
    art.fill(0xF7F3E6).rect(0, -130, 100, 260).endFill();
    const double startY = isFront ? -84 : -118;  // px: below the title
    if (isFront) {
        const stage::Drawing title =
            stage::outlines("LUX", {.size = 40, .colour = palette::ink, .bold = true});
        const stage::Rect b = title.bounds();
        art.add(title, {84 / b.width, 0, 0, 28 / b.height, 8 - b.x * 84 / b.width,
                        -122 - b.y * 28 / b.height});
        art.fill(palette::ink).rect(8, -90, 84, 2).endFill();
    }
    const stage::Rect picture = isFront ? stage::Rect{8, -84, 84, 62} : stage::Rect{8, 30, 84, 58};
    art.fill(0xA9B7C2).rect(picture.x, picture.y, picture.width, picture.height).endFill();
    art.fill(0xE9EEF2).circle(picture.x + 62, picture.y + 18, 9).endFill();
    art.fill(0x6E8291);
    art.polygon({{picture.x, picture.bottom()},
                 {picture.x, picture.y + 44},
                 {picture.x + 24, picture.y + 20},
                 {picture.x + 46, picture.y + 42},
                 {picture.x + 60, picture.y + 32},
                 {picture.right(), picture.y + 50},
                 {picture.right(), picture.bottom()}});
    art.endFill().fill(print);
    for (const double x : {8.0, 53.0}) {
        int row = 0;
        for (double y = startY; y < 120; y += 7) {
            if (y > picture.y - 6 && y < picture.bottom() + 4) continue;
            art.rect(x, y, ++row % 6 == 0 ? 24 : 39, 3);
        }
    }
    art.endFill();
}

class Illuminance : public stage::Module {
public:
    Illuminance();

private:
    void drawNewspaper();
    void drawTools();
    Film& addLock(const char* name, double x, void (*drawSign)(stage::Drawing&));
    void pohybMysi();     // the handle has been moved
    void makeWay();       // the readings, for the candle
    void tlacitkoKlik();  // shows ruler and protractor, or hides them
    void pravitkoKlik();  // their locks
    void uhlomerKlik();
    void showWays();  // where the handle leads the candle, also while its locks are hidden

    // The ruler and the protractor are locked.
    bool zamcenoPravitko = false, zamcenoUhlomer = false;
    double vzdalenost = 0, vzdalenostLock = 0;  // m: of the candle, now and while it is locked
    double uhelS = 0;                           // degrees: from the normal to the candle

    Item& MCnoviny = add("MCnoviny");  // the newspaper
    // The protractor, the ruler.
    Item &MCuhlomer = add("MCuhlomer"), &MCpravitko = add("MCpravitko");
    Item& flame = add("flame");          // the candle's: the ruler doesn't hide it
    Item& MCbod1 = add("MCbod1");        // where the illuminance is measured
    Item& MCtabulka = add("MCtabulka");  // the card with the readings
    Film& tlacitko =
        add<Film>("tlacitko", 1, stage::Film::Draw{}, false);  // shows both or hides them
    // The ruler's lock, the protractor's.
    Film& Bpravitko = addLock("Bpravitko", 70, [](stage::Drawing& d) {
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
    Film& Buhlomer = addLock("Buhlomer", 126, [](stage::Drawing& d) {
        d.moveTo(-15, 7)
            .arc(0, 7, 15, 180, 360)
            .lineTo(-15, 7)
            .endFill()
            .line(1, palette::ink)
            .moveTo(0, 7)
            .lineTo(0, -3)
            .noLine();
    });
    stage::Text *vzdalenostText, *uhelText, *osvetleniText;  // r, alpha, E
    // The candle, its handle.
    Item &MCsvicka = add("MCsvicka"), &MCukazovatko = add("MCukazovatko");
    Item& grip = MCukazovatko.add("grip");  // below the flame
};

Illuminance::Illuminance() : Module(sceneSize) {
    kit::darkRoom(*this, benchY);
    art.line(1, 0x6B7B8C);
    for (double x = litPoint.x; x < 1000; x += 14) art.moveTo(x, normalY).lineTo(x + 8, normalY);
    art.noLine();
    drawNewspaper();
    drawTools();
    MCbod1.moveTo(litPoint);
    MCbod1.art.line(2, 0xFFFFFF).fill(palette::halt).circle(0, 0, 5).endFill();

    kit::solidCard(MCtabulka.art, card);
    const auto addReadout = [this](const char* name, const char* letters, double x, double y) {
        return &kit::addReadout(*this, name, letters, "", x, y, {.size = 18});
    };
    vzdalenostText = addReadout("vzdalenostText", "r", 274, 18);
    uhelText = addReadout("uhelText", "alpha", 274, 48);
    osvetleniText = addReadout("osvetleniText", "E = {I cos alpha}/{r^2}", 394, 33);

    tlacitko.moveTo(14, buttonsY);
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
    for (int angle = 200; angle <= 340; angle += 20) {
        const double c = std::cos(stage::radians(angle)), s = std::sin(stage::radians(angle));
        tlacitko.art.moveTo(24 + 10 * c, 24 + 10 * s).lineTo(24 + 15 * c, 24 + 15 * s);
    }
    tlacitko.art.noLine();
    tlacitko.handCursor = true;
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    Bpravitko.onTap = [this](auto&) {
        pravitkoKlik();
        showWays();
    };
    Buhlomer.onTap = [this](auto&) {
        uhlomerKlik();
        showWays();
    };

    drawCandle(MCsvicka.art);
    stage::Drawing fist;
    kit::drawFist(fist);
    MCsvicka.art.add(fist, {1.3, 0, 0, 1.3, 0, 66});
    kit::candleFlame(flame.art, candleHeight, false);
    MCsvicka.finger = flame.finger = stage::Finger::through;
    // The flame can be taken too, and the fist.
    MCukazovatko.art.fill(0, 0).roundRect(-30, -30, 60, 156, 30).endFill();
    showWays();
    MCukazovatko.moveTo(litPoint.x + metre, normalY);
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
    // The candle passes below the ruler, whose numbers it would hide, and below the card. Its
    // handle passes over both, below the buttons.
    setIndex(MCsvicka, indexOf(MCpravitko));
    setIndex(MCukazovatko, indexOf(tlacitko));
    pohybMysi();
}

// It stands open, and we see both its pages at a slant. In the dark a little of it can still be
// read.
void Illuminance::drawNewspaper() {
    constexpr double slope = 0.14;
    stage::Drawing sheet;
    for (const bool isFront : {true, false}) {
        stage::Drawing page;
        drawPage(page, isFront);
        const double k = isFront ? slope : -slope;
        sheet.add(page, {pageWidth / 100, k, 0, 1, isFront ? 0 : pageWidth,
                         isFront ? -50 * slope : 50 * slope});
    }
    sheet
        .fill(palette::ink, 0.12)  // the fold
        .polygon({{pageWidth, -123}, {pageWidth + 9, -125}, {pageWidth + 9, 135}, {pageWidth, 137}})
        .endFill();
    // Its shadow lies along its foot.
    const double middle = newspaperPlace.x + pageWidth, end = newspaperPlace.x + 2 * pageWidth;
    backdrop.fill(palette::ink, 0.4);
    backdrop.polygon({{newspaperPlace.x - 8, benchY},
                      {middle, benchY + 14},
                      {end, benchY},
                      {end + 4, benchY + 4},
                      {middle - 4, benchY + 22}});
    backdrop.endFill();
    constexpr double alwaysSeen = 0.1;
    Item& glimmer = add("glimmer");
    setIndex(glimmer, indexOf(MCnoviny) + 1);
    glimmer.alpha = alwaysSeen;
    for (Item* layer : {&MCnoviny, &glimmer}) {
        layer->moveTo(newspaperPlace);
        layer->art.add(sheet);
    }
}

void Illuminance::drawTools() {
    for (Item* tool : {&MCpravitko, &MCuhlomer}) {
        tool->moveTo(litPoint);
        tool->visible = false;
    }
    constexpr double radius = 138;  // px: of the protractor
    stage::Drawing& ruler = MCpravitko.art;
    kit::ruler(ruler, 3 * metre, 24, metre / 2, 5);
    for (int i = 1; i < 6; ++i)
        ruler.add(
            stage::outlines(i % 2 ? std::to_string(i / 2) + ".5" : std::to_string(i / 2) + " m",
                            {.size = 11, .colour = palette::ink}),
            stage::at(i * metre / 2 + 3, 10));

    stage::Drawing& protractor = MCuhlomer.art;
    protractor.line(1, 0xBFE3F5)
        .fill(0x1D3A4C, 0.55)
        .moveTo(0, -radius)
        .arc(0, 0, radius, -90, 90)
        .lineTo(0, -radius)
        .endFill();
    for (int degree = -90; degree <= 90; degree += 5) {
        const double a = stage::radians(degree), length = degree % 10 ? 8 : 14;
        protractor.line(1, 0xE8F5FC)
            .moveTo(stage::polar(radius - length, a))
            .lineTo(stage::polar(radius, a))
            .noLine();
        const double above = degree == 0 ? 8 : 0;  // px: the ruler lies there
        if (degree % 30 == 0 && std::abs(degree) < 90)
            protractor.add(
                stage::outlines(
                    std::to_string(std::abs(degree)) + "°",
                    {.size = 13, .colour = 0xFFFFFF, .align = stage::TextFormat::centre}),
                stage::at((radius - 30) * std::cos(a) - 8,
                          (radius - 30) * std::sin(a) - 8 - above));
    }
}

Film& Illuminance::addLock(const char* name, double x, void (*drawSign)(stage::Drawing&)) {
    Film& film = add<Film>(
        name, 3,
        [drawSign](stage::Drawing& look, int frame) {
            look.fill(frame == locked ? palette::step : 0x55616E)
                .roundRect(0, 0, 50, 40, 9)
                .endFill();
            stage::Drawing picture;
            picture.fill(0xFFFFFF);
            drawSign(picture);
            look.add(picture, stage::at(25, 26));
            // A padlock, open or shut.
            look.line(2, 0xFFFFFF)
                .arc(25 + (frame == locked ? 0 : 5), 8, 4, 180, 360)
                .noLine()
                .fill(0xFFFFFF)
                .rect(20, 8, 10, 7)
                .endFill();
        },
        false);
    film.moveTo(x, buttonsY);
    film.visible = false;
    Item& MCneviditelny = film.add("MCneviditelny");  // unseen, takes the finger
    MCneviditelny.art.fill(0, 0).rect(0, 0, 50, 40).endFill();
    MCneviditelny.handCursor = true;
    return film;
}

void Illuminance::pohybMysi() {
    grip.y = std::min(44.0, buttonsY - 16 - MCukazovatko.y);  // never behind a button
    const Point toHandle = MCukazovatko.place() - litPoint;
    const double theta = std::atan(toHandle.y / toHandle.x);
    if (zamcenoUhlomer)
        MCsvicka.moveTo(litPoint + stage::polar(vzdalenostLock * metre, theta));
    else
        MCsvicka.moveTo(MCukazovatko.place());
    flame.moveTo(MCsvicka.place());
    // Once the hand that holds it has left over the upper edge, its sleeve goes, too.
    constexpr double toSleeve = 152;  // px
    const double top = fromScreen({}).y;
    MCsvicka.alpha = stage::share(MCsvicka.y + toSleeve, top - 12, top);
    makeWay();

    vzdalenost = stage::rounded(distance(MCsvicka.place(), litPoint) / metre, 2);
    vzdalenostText->setText(stage::text(vzdalenost) + " m");
    uhelS = stage::degrees(theta);
    const double alpha = stage::rounded(std::abs(uhelS), 1);
    uhelText->setText(stage::text(alpha) + "°");
    const double E = illuminance(vzdalenost, alpha);
    osvetleniText->setText(stage::text(stage::rounded(E, E > 1000 ? 0 : E > 100 ? 1 : 2)) + " lx");
    // From almost black to almost white. By E alone it would be light only with the candle near.
    const double brightness = stage::onLine(E * vzdalenost, {0.6, -0.9}, {10, 0.9});
    MCnoviny.colour = stage::ColourChange::brightness(std::clamp(brightness, -1.0, 1.0));
    if (MCpravitko.visible) MCpravitko.rotation = uhelS;
}

// The readings move to the lower edge while the candle or its handle is at their place.
void Illuminance::makeWay() {
    // px: they come back later than they went, or a finger that trembles would throw them about.
    const double reach = MCtabulka.y > 0 ? 48 : 36;
    const auto isCovered = [reach](const Item& item) {
        return item.x > card.x - reach && item.y < card.bottom() + reach;
    };
    const bool givesWay = isCovered(MCsvicka) || isCovered(MCukazovatko);
    const double shift = (givesWay ? bottomY - card.y : 0) - MCtabulka.y;
    for (Item* part :
         std::initializer_list<Item*>{&MCtabulka, vzdalenostText, uhelText, osvetleniText})
        part->y += shift;
}

void Illuminance::tlacitkoKlik() {
    MCpravitko.visible = MCuhlomer.visible = !(MCpravitko.visible && MCuhlomer.visible);
    MCpravitko.rotation = uhelS;
    Bpravitko.visible = Buhlomer.visible = MCuhlomer.visible;
}

void Illuminance::showWays() {
    grip.art.clear();
    kit::handle(grip.art, zamcenoPravitko  ? kit::Ways::aside
                          : zamcenoUhlomer ? kit::Ways::round
                                           : kit::Ways::everywhere);
}

// The candle stays on the normal.
void Illuminance::pravitkoKlik() {
    zamcenoPravitko = !zamcenoPravitko;
    Bpravitko.goTo(zamcenoPravitko ? locked : unlocked);
    if (!zamcenoPravitko) return;
    MCuhlomer.visible = zamcenoUhlomer = false;
    Buhlomer.goTo(unlocked);
    MCukazovatko.stopDrag();
    MCukazovatko.y = MCsvicka.y = normalY;
    pohybMysi();
}

// The candle keeps its distance.
void Illuminance::uhlomerKlik() {
    zamcenoUhlomer = !zamcenoUhlomer;
    Buhlomer.goTo(zamcenoUhlomer ? locked : unlocked);
    if (zamcenoUhlomer) {
        MCuhlomer.visible = true;
        zamcenoPravitko = false;
        Bpravitko.goTo(unlocked);
        vzdalenostLock = vzdalenost;
    } else {
        MCsvicka.moveTo(MCukazovatko.place());
        pohybMysi();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Illuminance>("opt_osvetleni");

}  // namespace opt_osvetleni
