// The two glass discs with their sectors of foil, their hubs, and the rivets through these.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/text.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

// px
constexpr double posunKruhu = 40;                     // between the discs' outer faces
constexpr double outer = posunKruhu / 2, inner = 10;  // from the middle to a disc's two faces
constexpr double polomerKRUHY = 249;                  // a disc
constexpr double hubRadius = 27, rivetsRadius = 20;   // the hub, its rivets

constexpr Colour foilColour = 0xD3DCE4, backFoilColour = 0x93A2AF;

// A sector along the x axis. Those of the back disc are a little wider and longer, so that their
// charge shows around the front ones.
struct Shape {
    double from, to, width;  // px, px, degrees
};
constexpr Shape frontSector{170, 235, 8}, backSector{166, 240, 11.5};

void drawSector(Drawing& art, const Shape& shape, Colour colour, double alpha = 1) {
    constexpr double rounding = 5;  // px that its corners are cut off
    const double a = shape.width / 2;
    std::vector<Point> points;
    const auto point = [&](double r, double angle) {
        points.push_back(stage::polar(r, stage::radians(angle)));
    };
    for (int i = -3; i <= 3; ++i) point(shape.from, 0.2 * i * a);
    point(shape.from + rounding, a);
    point(shape.to - rounding, a);
    for (int i = 3; i >= -3; --i) point(shape.to, 0.24 * i * a);
    point(shape.to - rounding, -a);
    point(shape.from + rounding, -a);
    art.fill(colour, alpha).polygon(points).endFill().noLine();
}

stage::Matrix turned(double angle) { return stage::turnedAt({}, stage::radians(angle)); }

// What is written on a sector reads with its top towards the rim.
constexpr stage::Matrix textOnSector(double r) { return {0, -1, -1, 0, r, 0}; }

void drawSign(Drawing& art, bool plus) {
    constexpr double r = 188, half = 7;  // px
    art.line({.width = 3.5, .colour = 0xFFFFFF, .cap = stage::Cap::flat});
    art.moveTo(r, -half).lineTo(r, half);
    if (plus) art.moveTo(r - half, 0).lineTo(r + half, 0);
    art.noLine();
}

// All sectors of a disc while the machine just runs, smeared over `smear` degrees.
void drawSectors(Drawing& art, bool isFront, double smear) {
    const Colour colour = isFront ? foilColour : backFoilColour;
    Shape shape = frontSector;
    shape.width += smear;
    const double alpha = frontSector.width / shape.width;
    if (shape.width >= pitch) {
        // Three soft patches show which way it runs, the clearer the faster: light on the front
        // disc, dark on the back one.
        const double clarity = stage::share(shape.width, pitch - 1, pitch + 8);
        art.fill(colour, isFront ? (1 - 0.3 * clarity) * alpha : alpha)
            .circle(0, 0, shape.to)
            .circle(0, 0, shape.from)
            .endFill();
        Drawing patch;
        for (shape.width = 62; shape.width > 8; shape.width -= 3 / clarity) {
            if (isFront)
                drawSector(patch, shape, 0xFFFFFF, 0.06);
            else
                drawSector(patch, shape, 0x0B1620, 0.09);
        }
        for (const double a : {0, 120, 240}) art.add(patch, turned(a));
        return;
    }
    Drawing sector;
    if (smear < 2) sector.line(1, 0x3A4652);
    drawSector(sector, shape, colour, alpha);
    for (int i = 0; i < sectorCount; ++i) art.add(sector, turned(pitch * i));
}

void drawState(Drawing& art, int state, bool isFront) {
    constexpr struct {
        Colour colour, outline;
    } shades[] = {{foilColour, 0x3A4652}, {backFoilColour, 0x3A4652}, {0xE5322D, 0x7A100D},
                  {0x1F66DE, 0x0B2C66},   {0xA9C9F7, 0x1F66DE},       {0xF7B6AE, 0xE5322D}};
    const auto [colour, outline] = shades[state - 1];
    art.line(1, outline);
    drawSector(art, isFront ? frontSector : backSector, colour);
    if (isCharged(state)) drawSign(art, state == positive);
}

// On the front disc a number stands on its sector; on the back one on the glass beside it, where
// one sees it through the front disc. The first frame is empty.
void drawNumber(Drawing& art, int frame, bool isFront) {
    if (frame == 1) return;
    const stage::TextFormat format{
        .size = 22, .colour = isFront ? palette::ink : 0xE4EDF4, .bold = true};
    const std::string number = std::to_string(frame - 1);
    const stage::TextSize extent = stage::measure(number, format);
    Drawing text;
    text.add(stage::outlines(number, format), stage::at(-extent.width / 2, -extent.height / 2));
    art.add(text, textOnSector(isFront ? 217 : 139));
}

// Outlines the sector that is charged at first: all other charge follows from it.
void outlineFirst(Item& first) {
    first.rotation = 90 - pitch * firstSector;
    first.art.line(4, 0xFFFFFF);
    drawSector(first.art, backSector, 0, 0);
}

// The glass, its x axis down: clear, with a bright rim and a sheen that does not turn.
void drawGlass(Drawing& art, bool isFront) {
    const double r = polomerKRUHY - 1, strength = isFront ? 1 : 0.6;
    art.line(2, 0xEAF6FC, 0.55 * strength).fill(0xBFE0F0, 0.13 * strength);
    art.circle(0, 0, r).endFill().noLine();
    if (!isFront) return;
    art.fill(stage::Gradient{.stops = {{0.2, 0xFFFFFF, 0},
                                       {0.36, 0xFFFFFF, 0.13},
                                       {0.44, 0xFFFFFF, 0.02},
                                       {0.5, 0xFFFFFF, 0.09},
                                       {0.56, 0xFFFFFF, 0}},
                             .box = {-r, -r, 2 * r, 2 * r},
                             .turn = 35});
    art.circle(0, 0, r - 3).endFill();
}

// Returns its rivets.
Item& drawHub(Item& hub) {
    const kit::Tone brass = kit::tone(palette::brass);
    hub.art.line(1, brass.edge)
        .fill(stage::Gradient{.stops = {{0, brass.shine}, {0.5, brass.lit}, {1, brass.shaded}},
                              .box = {-hubRadius, -hubRadius, 2 * hubRadius, 2 * hubRadius},
                              .turn = 45})
        .circle(0, 0, hubRadius)
        .endFill()
        .noLine();
    Item& MCnyty1 = hub.add("MCnyty1");
    for (int k = 0; k < 4; ++k) {
        const double a = stage::radians(90 * k);
        kit::ball(MCnyty1.art, rivetsRadius * std::sin(a), rivetsRadius * std::cos(a), 3.5,
                  palette::steel);
    }
    return MCnyty1;
}

}  // namespace

void Machine::buildDiscs() {
    frontFoil = buildFoil(MCkotoucFront, true);
    backFoil = buildFoil(MCkotoucBack, false);
    firstCharged = &backFoil.MCslidy2->add("firstCharged");
    outlineFirst(*firstCharged);
    for (Film* hub : {&MCosaKotoucFront, &MCosaKotoucFront2})
        turnWithFrontDisc.push_back(&drawHub(*hub));
    for (Film* hub : {&MCosaKotoucBack, &MCosaKotoucBack2})
        turnWithBackDisc.push_back(&drawHub(*hub));
}

Machine::Foil Machine::buildFoil(Film& disc, bool isFront) {
    drawGlass(disc.art, isFront);
    Item &MCslidy1 = disc.add("MCslidy1"), &MCslidy2 = disc.add("MCslidy2");
    disc.hold(MCslidy1, 1, 1);
    disc.hold(MCslidy2, 2, 2);
    for (Item* sectors : {&MCslidy1, &MCslidy2})
        (isFront ? turnWithFrontDisc : turnWithBackDisc).push_back(sectors);

    // In the explanation each sector shows its number and its charge.
    Foil foil{&MCslidy1, &MCslidy2};
    for (int i = 0; i < sectorCount; ++i) {
        Film& sector = MCslidy2.add<Film>(
            "MCslida" + std::to_string(i), 6,
            [isFront](Drawing& art, int state) { drawState(art, state, isFront); }, false);
        sector.rotation = 90 - pitch * i;
        foil.sectors[i] = &sector;
        foil.numbers[i] = &sector.add<Film>(
            "MCcislo", sectorCount + 1,
            [isFront](Drawing& art, int frame) { drawNumber(art, frame, isFront); }, false);
    }
    return foil;
}

void Machine::nakresliKotouce() {
    view.layAcross(MCkotoucFront, {-outer, 0, 0});
    view.layAcross(MCkotoucBack, {outer, 0, 0});
    view.layAcross(MCosaKotoucFront, {-outer, 0, 0});
    view.layAcross(MCosaKotoucFront2, {-inner, 0, 0});
    view.layAcross(MCosaKotoucBack, {outer, 0, 0});
    view.layAcross(MCosaKotoucBack2, {inner, 0, 0});

    Drawing &far = wiped(MCpaprsekTloustkaBack), &near = wiped(MCpaprsekTloustkaFront);
    for (const double side : {-1.0, 1.0}) {
        const Cylinder edge{discAxis, polomerKRUHY, side * outer, side * inner};
        far.fill(barvaTloustka);
        farHalf(far, view, edge);
        near.fill(barvaTloustka);
        nearHalf(near, view, edge);
        far.endFill();
        near.endFill();
    }
}

// --- Turning

void Machine::turnArt() {
    for (Item* item : turnWithFrontDisc) item->rotation = -model.rotace1;
    for (Item* item : turnWithBackDisc) item->rotation = model.rotace2;
    for (Item* item : turnWithWheels) item->rotation = model.otoceniRumpal;
}

// The eye sees each sector smeared along the way that it goes in 1/16 s, until they all run
// together to a ring.
void Machine::smearSectors(double speed) {
    const int smear = int(std::ceil(1.5 * speed * prevod1));  // degrees
    if (model.VYSVETLENI > 0 || smear == smeared) return;
    smeared = smear;
    for (const Foil* foil : {&backFoil, &frontFoil}) {
        foil->MCslidy1->art.clear();
        drawSectors(foil->MCslidy1->art, foil == &frontFoil, smear);
    }
}

void Machine::tocNytky() {
    const auto drawRivets = [this](Item& layer, double angle, double from, double to) {
        Drawing& pen = wiped(layer);
        pen.line({.width = 2, .colour = 0x767676, .cap = stage::Cap::flat});
        for (int k = 0; k < 4; ++k) {
            const double a = angle + 90 * k;
            line(pen)
                .from(discAxis.point(from, rivetsRadius, a))
                .to(discAxis.point(to, rivetsRadius, a));
        }
    };
    drawRivets(MCpaprsekNyt1, model.rotace1, -outer, -inner);
    drawRivets(MCpaprsekNyt2, -model.rotace2, outer, inner);
}

// --- Charge

void Machine::showSectors() {
    if (model.VYSVETLENI == 0) return;
    const auto show = [](const Foil& foil, const Disc& states) {
        for (int i = 0; i < sectorCount; ++i) {
            foil.sectors[i]->goTo(states[i]);
            foil.numbers[i]->colour =
                isCharged(states[i]) ? stage::ColourChange::tint(0xFFFFFF) : stage::ColourChange{};
        }
    };
    firstCharged->visible = model.VYSVETLENI == 1 && model.ROTACE == 0;
    show(frontFoil, model.front);
    show(backFoil, model.back);
}

void Machine::numberSectors() {
    for (const Foil* foil : {&frontFoil, &backFoil}) {
        for (int i = 0; i < sectorCount; ++i) {
            const int afterFirst = (i - firstSector + sectorCount) % sectorCount;
            foil->numbers[i]->goTo(afterFirst + 2);  // 1 for the first one
        }
    }
}

}  // namespace ele_wimshurst
