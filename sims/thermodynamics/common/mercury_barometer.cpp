#include "sims/thermodynamics/common/mercury_barometer.h"

#include <string>
#include <vector>

#include "common/art.h"
#include "common/glyph_row.h"
#include "common/vessel.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Rect;
namespace palette = stage::palette;

namespace {

struct Mark {
    int number;
    double y;  // px
};
const std::vector<Mark> kPa{{0, -14},   {10, -38},  {20, -60},  {30, -81},  {40, -102}, {50, -124},
                            {60, -145}, {70, -167}, {80, -188}, {90, -210}, {100, -231}};
const std::vector<Mark> mmHg{{0, -14},    {100, -45},  {200, -74},  {300, -103}, {400, -131},
                             {500, -160}, {600, -188}, {700, -217}, {760, -234}};

constexpr double besideTube = 13;  // px from the middle of the tube to the scales
constexpr double diameter = 10;    // px: of the column

stage::Gradient mercury(const Rect& box) {
    return {.stops = {{0, 0x8A97A4}, {0.3, 0xF2F6F9}, {0.6, 0xAFBBC6}, {1, 0x6E7B88}}, .box = box};
}

// Ticks between the numbers, `direction` being the way that they point.
void drawTicks(Drawing& art, const std::vector<Mark>& scale, double x, int direction) {
    art.line(0.1, 0x000000);
    art.moveTo(x, scale[0].y).lineTo(x + direction * 10, scale[0].y);
    for (std::size_t i = 1; i < scale.size(); ++i) {
        const Mark from = scale[i - 1], to = scale[i];
        const bool inSixths = to.number - from.number == 60;
        const int parts = inSixths ? 6 : 10;
        for (int part = 1; part < parts; ++part) {
            const double y = from.y + (to.y - from.y) * part / parts;
            art.moveTo(x, y).lineTo(x + direction * (part == 5 ? 6 : 3), y);
        }
    }
    art.noLine();
}

}  // namespace

MercuryBarometer::MercuryBarometer(const Letters& letters) {
    // The board that carries the tube, and stands behind the dish.
    art.line(edge, tone(palette::wood).edge).fill(palette::wood);
    // Drawn letters need more room, those that end left of the tube most.
    const double wider = !letters.drawn ? 0 : letters.alignment == Alignment::right ? 20 : 7;
    art.roundRect(-86 - wider, -284, 172 + wider, 350, 8).endFill().noLine();
    art.fill(0xFFFDF6).roundRect(-78 - wider, -276, 156 + wider, 272, 5).endFill();
    ball(art, 0, -280, 2.5, palette::steel);  // it hangs there
    nastaveniBarometr(letters);

    MCrtutDoleKadinka.art.fill(mercury({-44, -64, 88, 68})).rect(-44, -64, 88, 67).endFill();
    MCtrubiceDole.art.line(1, 0x5E7488).fill(0xE6EFF5).rect(-7, -2, 14, 44).endFill().noLine();
    MCrtutDole.art.fill(mercury({-5, -2, diameter, 46})).rect(-5, -2, diameter, 44).endFill();
    MCrtutNahore.art.fill(mercury({-5, -100, diameter, 100}))
        .rect(-5, -100, diameter, 100)
        .endFill();
    MCrtutVrsek.art.fill(mercury({-5, -4, diameter, 5}))
        .path("M-5 1V0C-5-5.33 5-5.33 5 0V1Z")
        .endFill();

    glass.art.line(1.5, 0x7FA0B8).path("M-7 -10V-241C-7-250 7-250 7-241V-10").noLine();
    glass.art.line(1.2, 0xFFFFFF, 0.8).moveTo(-3.5, -238).lineTo(-3.5, -22).noLine();
    glassWall(glass.art, beaker({-44, -24, 88, 77}), 4);
    zmenaBarometr(101325);
}

void MercuryBarometer::nastaveniBarometr(const Letters& letters) {
    const struct {
        Item& scale;
        const std::vector<Mark>& marks;
        const char *name, *unit;
        stage::Colour colour;
        int direction;
    } sides[] = {
        {MCstupniceR, kPa, "MCcisloModre", "kPa", letters.drawn ? 0x0101FEu : 0x0000FFu, 1},
        {MCstupniceL, mmHg, "MCcisloCervene", "mmHg", letters.drawn ? 0x9A0100u : 0xCC0000u, -1}};
    for (const auto& s : sides) {
        drawTicks(s.scale.add("MCplatno").art, s.marks, s.direction * besideTube, s.direction);
        const stage::TextFormat unitFormat{.size = 15, .colour = s.colour, .bold = true};
        const double width = stage::measure(s.unit, unitFormat).width;
        s.scale.art.add(stage::outlines(s.unit, unitFormat),
                        stage::at(s.direction > 0 ? 73 - width : -73, -272));
        for (const auto& [number, y] : s.marks) {
            if (number == 0) continue;
            const std::string name = s.name + std::to_string(number);
            Item& mark = add(letters.drawn ? name + "cara" : name);
            mark.moveTo(s.direction * besideTube, y);
            mark.art.line(0.8, 0x000000).moveTo(0, 0).lineTo(s.direction * 10, 0).noLine();
            if (letters.drawn) {
                auto& row = add<CvertikalniText>(name);
                row.barva = s.colour;
                row.zarovnani = s.direction > 0 ? Alignment::right : letters.alignment;
                row.ukazCislo(number);
                row.setScale(0.75);
                row.moveTo(s.direction > 0 ? 64 : letters.x, y - 10);  // the mark at half a digit
                continue;
            }
            const stage::TextFormat format{
                .size = 17,
                .colour = s.colour,
                .align = s.direction > 0 ? stage::TextFormat::left : stage::TextFormat::right};
            auto& text = mark.add<stage::Text>("cislo", std::to_string(number), format);
            // The topmost two of the mmHg are close together.
            text.moveTo(s.direction * 14, -text.textSize().height / 2 + (number == 760   ? -1
                                                                         : number == 700 ? 1
                                                                                         : 0));
        }
    }
}

void MercuryBarometer::zmenaBarometr(double p) {
    // px: the column as high as the scales say; how far the dish's surface is below its place at
    // sea level.
    const double height = 0.002171052 * p + 0.018158069;
    const double surfaceOffset = 0.0000296862 * p - 3.007955906;
    MCrtutNahore.setHeight(height);
    MCrtutDoleKadinka.y = 53 + surfaceOffset;
    MCtrubiceDole.y = MCrtutDole.y = -9 + surfaceOffset;
    MCrtutNahore.y = -11 + surfaceOffset;
    MCrtutVrsek.y = MCrtutNahore.y - height + 1;
}

}  // namespace kit
