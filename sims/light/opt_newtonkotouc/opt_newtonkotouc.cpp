// Newton's colour disc: the faster it turns, the more its seven colours run together into white.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace opt_newtonkotouc {
namespace {

using stage::Item;
using stage::pi;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr stage::Point middle{204, 200};  // px: of the disc
constexpr int sectorCount = 7;
constexpr int topSpeed = 23;               // degrees a frame
constexpr int buttonCount = topSpeed + 1;  // one for each speed, from 0 on
constexpr stage::Colour colours[sectorCount] = {0xE8222B, 0xF58220, 0xFFD91A, 0x36A94A,
                                                0x2AA7DF, 0x2C4BA0, 0x7B3F98};

class Sector : public stage::Item {  // a sector of the disc, its point at (0, 0)
public:
    explicit Sector(stage::Colour colour) : barva(colour) { kresliPohyb(0, barva); }

    // Smeared by so many degrees in the direction of turning. Its outline closes the seams.
    void kresliPohyb(double smear, stage::Colour paint) {
        const double s = stage::radians(smear), half = pi / sectorCount;
        const auto at = [](double r, double angle) {
            return stage::Point{r * std::sin(angle), -r * std::cos(angle)};
        };
        pen.clear();
        pen.line(2, paint).fill(paint);
        const stage::Point outward = at(polomer / 2.0, -half + 2 * s),
                           start = at(polomer, -half + s), inward = at(polomer / 2.0, half + 2 * s);
        pen.curveTo(outward, start);
        for (double angle = -half + s; angle <= half + s; angle += 0.01)
            pen.lineTo(at(polomer, angle));
        pen.curveTo(inward.x, inward.y, 0, 0).endFill();
    }

    static constexpr unsigned polomer = 185;  // px: the disc's radius
    const stage::Colour barva;                // its own, at rest
};

// A slow turn or a fast one: at the slider's ends, and on each button.
void drawTurning(stage::Drawing& d, stage::Point place, int arrows, double degrees, double r = 11) {
    constexpr stage::Colour colour = 0xC9D3DC;
    for (int i = 0; i < arrows; ++i) {
        const double end = -50 + i * 360.0 / arrows, a = stage::radians(end);
        d.line(2.5, colour).arc(place.x, place.y, r, end - degrees, end).noLine();
        stage::Drawing head;
        kit::arrowHead(head, colour, end + 110, 9);
        d.add(head, stage::at(place + stage::polar(r, a + 0.7)));
    }
}

class ColourDisc : public stage::Module {
public:
    ColourDisc();

private:
    void addButtons();
    void zmena(double value);                     // another speed
    void nastavitMatrix(double blur, int level);  // blurs and brightens
    void drawRim(double smear);

    int prirustek = 1;  // degrees that the disc turns with each frame

    // What is blurred stands still and is cut to the disc's round: the disc turns inside.
    Item &cutout = add("cutout"), &blurred = add("rozmazany");
    Item& MCkruh = blurred.add("MCkruh");
    Item& rim = MCkruh.add("rim");  // the colours go on beyond the rim, for the blur there
    std::array<Sector*, sectorCount> sectors;
    Item& MCsroub = add("MCsroub");  // the screw in the disc's middle
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 300, true);
    std::array<stage::Film*, buttonCount> buttons;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       MCkruh.rotation += prirustek;
                                       MCsroub.rotation = double(MCkruh.rotation);
                                   }};
};

ColourDisc::ColourDisc() : Module(sceneSize) {
    kit::darkRoom(*this);
    art.fill(0, 0.35)
        .circle(middle + stage::Point{4, 6}, 191)  // its shadow
        .endFill()
        .fill(0x14191E)
        .circle(middle, 190)
        .endFill()
        .fill(0x8E7A65)  // the mean of the colours, where a blur lets it through
        .circle(middle, 184)
        .endFill();
    for (Item* item : {&cutout, &blurred}) item->moveTo(middle);
    cutout.art.fill(0).circle(0, 0, Sector::polomer).endFill();
    blurred.setMask(&cutout);
    constexpr double r = Sector::polomer;
    blurred.clip = stage::Rect{-r, -r, 2 * r, 2 * r};  // what the blur carries out, nobody sees
    for (int k = 0; k < sectorCount; ++k) {
        sectors[k] = &MCkruh.add<Sector>("MCvysec" + std::to_string(k + 1), colours[k]);
        sectors[k]->rotation = k * 360.0 / sectorCount;
    }
    kit::ball(MCsroub.art, 0, 0, 13, palette::steel);
    MCsroub.art.line(2.5, palette::ink).moveTo(-7, 0).lineTo(7, 0).noLine();
    MCsroub.moveTo(middle);

    rim.visible = false;
    addButtons();
    MCscroll1.moveTo(428, 50);
    drawTurning(art, {431, 22}, 1, 130);
    drawTurning(art, {431, 381}, 2, 130);
    MCscroll1.setRange(0, topSpeed, topSpeed - prirustek);
    // Filled from its slow end, as far as the disc is fast.
    MCscroll1.setTrack([this](stage::Drawing& track, double length) {
        const double fast = length * (1 - MCscroll1.value() / topSpeed);
        track.fill(palette::rule).roundRect(0, 0, 6, length, 3).endFill();
        track.fill(palette::accent).roundRect(0, 0, 6, fast, 3).endFill();
    });
    MCscroll1.onChange = [this](double v) { zmena(v); };
    akceKresleni.start();
}

void ColourDisc::addButtons() {
    constexpr int columns = 4;
    for (int n = 1; n <= buttonCount; ++n) {
        auto& button = *(buttons[n - 1] = &add<stage::Film>(
                             "MCtlacitko" + std::to_string(n), 2,
                             [n](stage::Drawing& look, int frame) {
                                 look.fill(frame == 2 ? palette::accent : 0x4C5865)
                                     .roundRect(0, 0, 38, 46, 8)
                                     .endFill();
                                 if (n > 1)
                                     drawTurning(look, {19, 23}, 1, 310.0 * (n - 1) / topSpeed, 15);
                             },
                             false));
        button.moveTo(462 + 41 * ((n - 1) % columns), 56 + 50 * ((n - 1) / columns));
        Item& MCcislo = button.add("MCcislo");
        MCcislo
            .add<stage::Text>("cislo", std::to_string(n),
                              stage::TextFormat{.size = 13,
                                                .colour = palette::card,
                                                .bold = true,
                                                .align = stage::TextFormat::centre})
            .moveTo(19, 15);
        button.handCursor = true;
        button.onTap = [this, n](auto&) {
            MCscroll1.setValue(buttonCount - n);
            zmena(buttonCount - n);
        };
    }
    buttons[prirustek]->goTo(2);
}

void ColourDisc::zmena(double value) {
    const int speed = topSpeed - stage::cut(value);
    if (speed == prirustek) return;
    prirustek = speed;
    for (int i = 0; i < buttonCount; ++i) buttons[i]->goTo(i == speed ? 2 : 1);

    // From 10 degrees a frame on the colours blur, from 15 on they are smeared, too. At the top
    // speed nothing is left of them that a blur would change.
    const bool isWhite = speed == topSpeed, isSmeared = speed >= 15, isBlurred = speed >= 10;
    const double smear = isSmeared ? 3 * speed : 0;  // degrees
    for (int k = 0; k < sectorCount; ++k) {
        sectors[k]->kresliPohyb(smear, isWhite ? (k % 2 ? 0xEFEFEF : 0xEEEEEE) : colours[k]);
    }
    drawRim(smear);
    if (isWhite || !isBlurred)
        nastavitMatrix(0, 0);
    else if (isSmeared)
        nastavitMatrix(3 * speed, 2 * speed);
    else
        nastavitMatrix(std::floor(3.5 * speed), speed);
}

// The colours beyond the rim. Nobody sees their edges, so a few corners are enough.
void ColourDisc::drawRim(double smear) {
    constexpr double inner = Sector::polomer;       // px
    constexpr double outer = Sector::polomer + 66;  // px: as far as the widest blur reaches
    constexpr int pieces = 3;                       // of each colour
    rim.pen.clear();
    for (int k = 0; k < sectorCount; ++k) {
        const auto at = [&](double r, int i) {
            const double angle =
                2 * pi / sectorCount * (k - 0.5 + double(i) / pieces) + stage::radians(smear);
            return stage::Point{r * std::sin(angle), -r * std::cos(angle)};
        };
        std::vector<stage::Point> corners;
        for (int i = 0; i <= pieces; ++i) corners.push_back(at(outer, i));
        for (int i = pieces; i >= 0; --i) corners.push_back(at(inner, i));
        rim.pen.fill(colours[k]).polygon(corners).endFill();
    }
}

// Blurred up and down by so many px, and brighter and of more contrast.
void ColourDisc::nastavitMatrix(double blur, int level) {
    constexpr double brightness = 4.2;  // per level, of a channel's 255
    const double contrast = 1 + level / 100.0, offset = 127.5 * (1 - contrast) + brightness * level;
    MCkruh.colour = {.factor = {contrast, contrast, contrast}, .offset = {offset, offset, offset}};
    rim.visible = blur > 0;
    blurred.filters.clear();
    if (blur > 0)
        blurred.filters.push_back({.kind = stage::Filter::blur, .blurX = 0, .blurY = blur});
}

}  // namespace

const stage::Registration here = stage::simulation<ColourDisc>("opt_newtonkotouc");

}  // namespace opt_newtonkotouc
