// The page about the app: a letter is written out, while a cabinet of instruments opens beside it.
#include <algorithm>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/device.h"
#include "stage/font.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kdo_su_ja2 {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 480};
constexpr double lineHeight = 25, maskStep = 5;  // px; the mask grows by so much with a frame
constexpr Point textStart{42, 36};               // px: the first line's upper left corner
constexpr double baseline = 19.5;                // px from a line's top to the foot of its letters
constexpr Point cabinetPlace{352, 30};
constexpr stage::Rect compartments[] = {
    {16, 18, 218, 111}, {16, 140, 218, 109}, {16, 260, 218, 121}};
constexpr double railHeight = 5;  // px

constexpr const char* lines[] = {"Physics is all around",
                                 "you, near and far.",
                                 "•",
                                 "It is in a film",
                                 "of soap, in rain",
                                 "and in stars.",
                                 "•",
                                 "Touch the sliders,",
                                 "pull the ropes and",
                                 "see what comes.",
                                 "•",
                                 "Made with great joy",
                                 "by people who love to try",
                                 "•",
                                 "Thank you for being here",
                                 "— Kabinet"};

void drawCabinet(Drawing& art) {
    const kit::Tone wood = kit::tone(0xA8703F);
    for (const double x : {14.0, 216.0}) kit::plate(art, {x, 396, 20, 14}, 2, 0x8A5A31);  // feet
    kit::plate(art, {0, 0, 250, 400}, 8, 0xA8703F);
    art.line(1, wood.edge).fill(0xFBF4E4).rect(14, 16, 222, 366).endFill().noLine();
    for (const double y : {130.0, 250.0}) kit::plate(art, {14, y, 222, 9}, 1, 0xA8703F);
    const auto place = [&art](double x, double y, const Drawing& thing) {
        art.add(thing, stage::at(x, y));
    };

    // Above: a cradle of balls and a spring with its weight
    art.line(2, palette::steel).path("M34 130 L34 48 L128 48 L128 130").noLine();
    for (int i = 0; i < 4; ++i) {
        const Point ball = i == 0 ? Point{38, 88} : Point{64.0 + 15 * i, 98};
        art.line(0.8, palette::softInk)
            .moveTo(i == 0 ? 64 : ball.x, 48)
            .lineTo(ball.x, ball.y - 7)
            .noLine();
        kit::ball(art, ball.x, ball.y, 7.5, palette::steel);
    }
    Drawing spring;
    kit::spring(spring, 58, 16, 7);
    place(184, 18, spring);
    kit::weight(art, 184, 74, 26, palette::brass);

    // In the middle: a pulley with two weights, a wheel
    kit::rope(art, {48, 166}, {48, 202});
    kit::rope(art, {86, 166}, {86, 214});
    art.line(2, palette::steel).moveTo(67, 139).lineTo(67, 166).noLine();  // hangs from the shelf
    kit::pulley(art, 67, 166, 19);
    kit::weight(art, 48, 200, 18, 0xC9773F);
    kit::weight(art, 86, 212, 18, palette::steel);
    kit::wheel(art, 172, 203, 44, 16, 6);

    // Below: balls of all colours, and a ruler leaning at the wall
    const stage::Colour colours[] = {palette::halt, palette::step, palette::go, palette::accent,
                                     palette::acceleration};
    for (int i = 0; i < 5; ++i) kit::ball(art, 38 + 33 * i, 367 - 2 * i, 14 + 2 * i, colours[i]);
    Drawing ruler;
    kit::ruler(ruler, 150, 16, 25, 5);
    const double tilt = stage::radians(-34);
    art.add(ruler, stage::turnedAt({42, 344}, tilt));
}

// The sheet that the letter is written on, with its lines.
void drawSheet(Drawing& art) {
    constexpr stage::Rect sheet{20, 16, 300, 448};
    art.fill(palette::ink, 0.1).roundRect(sheet.x + 4, sheet.y + 5, sheet.width, sheet.height, 3);
    art.endFill();
    art.line(kit::thin, palette::rule).fill(0xFFFEFA);
    art.roundRect(sheet.x, sheet.y, sheet.width, sheet.height, 3).endFill();
    art.line(kit::thin, 0xCFDDEB);
    for (int r = 0; r < int(std::size(lines)); ++r) {
        const double y = textStart.y + lineHeight * r + baseline + 2.5;
        art.moveTo(sheet.x + 12, y).lineTo(sheet.x + sheet.width - 12, y);
    }
    art.noLine();
}

// A fountain pen, its nib at (0, 0), held from below, so that it covers nothing written.
void drawPen(Drawing& art) {
    Drawing lying;  // along x
    const kit::Tone lacquer = kit::tone(palette::accent);
    lying.line(kit::thin, kit::tone(palette::brass).edge).fill(kit::tone(palette::brass).lit);
    lying.path("M0 0 Q8 -5 18 -4.5 L18 4.5 Q8 5 0 0 Z").endFill();
    lying.moveTo(1, 0).lineTo(11, 0);
    lying.line(kit::thin, lacquer.edge)
        .fill(
            stage::Gradient{.stops = {{0, lacquer.shine}, {0.4, lacquer.lit}, {1, lacquer.shaded}},
                            .box = {18, -6, 80, 12},
                            .turn = 90});
    lying.path("M18 -4.5 L30 -6 L92 -6 Q100 -5 100 0 Q100 5 92 6 L30 6 L18 4.5 Z").endFill();
    lying.fill(kit::tone(palette::brass).lit).rect(44, -6.4, 4, 12.8).endFill().noLine();
    const double tilt = stage::radians(24);
    art.add(lying, stage::turnedAt({}, tilt));
}

// Glass before each compartment: what stands behind it can just be made out.
void closeGlass(Drawing& art) {
    for (const stage::Rect& r : compartments) {
        art.line(kit::edge, kit::tone(0xA8703F).edge).fill(0xEEF3F2, 0.72);
        art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
        art.fill(0xFFFFFF, 0.6);
        for (const auto& [x, width] : {std::pair{96.0, 34.0}, {142.0, 10.0}}) {
            const double left = r.x + x, bottom = r.y + r.height - 1, slant = r.height * 0.6;
            art.polygon({{left, r.y + 1},
                         {left + width, r.y + 1},
                         {left + width - slant, bottom},
                         {left - slant, bottom}});
        }
        art.endFill();
    }
}

struct Letter {
    Item& item;
    Point nib;  // where the pen stands when it is written
};

class About : public stage::Module {
public:
    About();

private:
    void addLetters();
    void writeNext();
    void lowerRail() {  // as far as the mask has grown
        rail.y = cabinetPlace.y + std::clamp(MCmaska.height(), compartments[0].y,
                                             compartments[2].bottom() - railHeight);
    }

    Item& closed = add("closed");    // the cabinet behind its glass
    Item& rail = add("rail");        // the glass's upper edge
    Item& MCja = add("MCja");        // the cabinet, open
    Item& MCmaska = add("MCmaska");  // grows over it
    std::vector<Letter> letters;     // MC0, MC1 ...
    std::vector<std::size_t> konce;  // the last letters of the lines
    Item& fountainPen = add("fountainPen");
    std::size_t k = 0;      // the letter that comes next
    std::size_t konec = 0;  // the line being written
    stage::EveryFrame akceKresleni{*this, [this] { writeNext(); }};
};

About::About() : Module(sceneSize) {
    backdrop.fill(stage::Gradient{.stops = {{0, 0xFFFDF8}, {1, 0xF3ECDD}},
                                  .box = {0, 0, sceneSize.width, sceneSize.height},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    drawSheet(backdrop);
    kit::shadow(*this, cabinetPlace + Point{125, 408}, 250);
    drawCabinet(closed.art);
    closeGlass(closed.art);
    drawCabinet(MCja.art);
    for (Item* cabinet : {&closed, &MCja}) cabinet->moveTo(cabinetPlace);
    MCmaska.art.fill(0).rect(0, 0, 270, 100).endFill();
    MCmaska.moveTo(cabinetPlace - Point{7, 0});
    MCmaska.setHeight(0);
    MCja.setMask(&MCmaska);
    kit::plate(rail.art, {compartments[0].x, 0, compartments[0].width, railHeight}, 1,
               palette::steel);
    rail.x = cabinetPlace.x;
    lowerRail();
    drawPen(fountainPen.art);
    addLetters();
    raise(fountainPen);
    fountainPen.moveTo(letters[0].nib);
    akceKresleni.start();
}

void About::addLetters() {
    const stage::TextFormat format{
        .size = 22, .colour = palette::ink, .italic = true, .face = "Times New Roman"};
    for (int r = 0; r < int(std::size(lines)); ++r) {
        std::string written;
        for (const char32_t c : stage::characters(lines[r])) {
            stage::append(written, c);
            if (c == ' ') continue;
            std::string letter;
            stage::append(letter, c);
            Item& item = add("MC" + std::to_string(letters.size()));
            item.art = stage::outlines(letter, format);
            const double end = stage::measure(written, format).width;
            const Point place =
                textStart + Point{end - stage::measure(letter, format).width, lineHeight * r};
            item.moveTo(place);
            item.visible = false;
            letters.push_back({item, textStart + Point{end, lineHeight * r + baseline}});
        }
        konce.push_back(letters.size() - 1);
    }
}

// A letter with every frame; at the end of a line the mask first grows to its foot.
void About::writeNext() {
    if (k == letters.size()) return akceKresleni.stop();
    Item& letter = letters[k].item;
    if (!letter.visible) letter.y += 0.8 * stage::random() - 0.4;  // px: as a hand writes
    letter.visible = true;
    fountainPen.moveTo(letters[k].nib);
    if (k == konce[konec]) {
        MCmaska.setHeight(MCmaska.height() + maskStep);
        lowerRail();
        if (MCmaska.height() < (konec + 1) * lineHeight) return;
        ++konec;
    }
    ++k;
}

}  // namespace

const stage::Registration here = stage::simulation<About>("kdo_su_ja2");

}  // namespace kdo_su_ja2
