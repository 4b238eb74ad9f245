#include "sims/light/opt_mikroskop/opt_mikroskop.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/light/opt_mikroskop/instrument.h"

namespace opt_mikroskop {

using stage::degrees;
using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr double firstScale = 1.294044921;  // px a millimetre, at first
constexpr double maxZvetseni = 17.88;       // and seen from near
constexpr double tubusMax = -360;           // mm: the tube's highest y
constexpr double tubusY = -320;             // mm: its lowest one
constexpr double maxRotace = 30;            // degrees: the body's lean
constexpr double zrcatkoR = -30;            // degrees: the mirror's turn

constexpr double sin60 = 0.8660254, cos60 = 0.5;

void drawCoarseScrew(Drawing& art) { drawScrew(art, coarseRadius); }
void drawFineScrew(Drawing& art) { drawScrew(art, fineRadius); }

// From places on the instrument to those on its body, which hangs on its hinge, and on its tube.
constexpr Point onBody(Point p) { return {p.x - hinge.x, p.y - hinge.y}; }
constexpr double inTube = -hinge.y - tubusY;

// The mirror leans half as far as the body, so that light from one direction always goes up the
// tube.
double mirrorAngle(double tilt) { return zrcatkoR - tilt / 2; }

// The middle of the microscope's stage, as it stands at first.
Point onTable(const Layout& layout) {
    return {layout.microscopeX, layout.tableY - base * firstScale};
}

Point turnedBy(Point p, double angle) { return stage::turned(p, radians(angle)); }

}  // namespace

Microscope::Microscope(const Layout& places)
    : Module(places.size, explanation), layout(places), akceKresleni3(*this, [this] {
          if (layout.raysFirst) MCvysvetleni->grow();
          if (kreslit) focusFinely();
          if (!layout.raysFirst) MCvysvetleni->grow();
      }) {
    addMicroscope();
    addCloud();
    drawGarden();
    MCbod1.moveTo(layout.target);
    tlacitkoY.visible = tlacitkoR.visible = false;
    tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };

    rule(1, [this] { play(); });  // on to the trial
    rule(trial, [this] { startTrial(); });
    rule(preparation, [this] { laySlide(); });
    rule(wayBack, [this] { startReturn(); });
    rule(explanation, [this] { explain(); });
}

// What is far is small and pale: hills, a wood, single trees, and two that stand near.
void Microscope::drawGarden() {
    const double unit = kit::Sizes(size).scene, horizonY = layout.tableY - 0.15 * unit;
    kit::outdoors(*this, horizonY);
    const auto ridge = [&](double height, double length, stage::Colour colour) {
        constexpr double step = 12, end = kit::beyond / 2;  // px
        std::vector<Point> outline{{end, horizonY + 2}, {-end, horizonY + 2}};
        for (double x = -end; x <= end; x += step) {
            const double wave = std::sin(x / length) + 0.6 * std::sin(2.3 * x / length + 1);
            outline.push_back({x, horizonY - height * (1 + 0.4 * wave)});
        }
        backdrop.fill(colour).polygon(outline).endFill();
    };
    ridge(0.1 * unit, 190, 0xB5D3DC);
    ridge(0.07 * unit, 120, 0x9FC8B4);
    ridge(0.025 * unit, 14, 0x7FB384);

    const struct {
        double x, foot, height;  // in units: from the microscope, from the horizon
        int kind;
    } trees[] = {{-1.55, 0.02, 0.1, 0},  {-1.18, 0.03, 0.12, 1}, {-0.44, 0.02, 0.1, 1},
                 {-0.33, 0.03, 0.12, 0}, {0.42, 0.02, 0.1, 1},   {0.55, 0.035, 0.13, 2},
                 {1.12, 0.02, 0.1, 0},   {1.5, 0.03, 0.12, 1},   {-0.88, 0.13, 0.42, 2},
                 {0.8, 0.1, 0.31, 0}};
    for (const auto& tree : trees) {
        const double x = layout.microscopeX + tree.x * unit;
        if (distance(MCslunce.place(), {x, horizonY - tree.height * unit / 2}) < 0.15 * unit)
            continue;
        kit::tree(backdrop, x, horizonY + tree.foot * unit, tree.height * unit, tree.kind);
    }
    for (const Point cloud : {Point{0.3, 0.12}, {0.93, 0.27}, {-0.2, 0.2}, {1.3, 0.1}})
        kit::cloud(backdrop, cloud.x * size.width, cloud.y * unit, 0.15 * unit);

    const kit::Tone wood = kit::tone(palette::wood);
    backdrop.fill(stage::Gradient{.stops = {{0, wood.lit}, {1, wood.shaded}},
                                  .box = {0, layout.tableY, 1, size.height - layout.tableY},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, layout.tableY, 2 * kit::beyond, kit::beyond).endFill();
    backdrop.fill(wood.shine).rect(-kit::beyond, layout.tableY, 2 * kit::beyond, 3).endFill();
    const double front =
        size.height - layout.tableY;  // of the table, with drawers where there is room
    for (int i = 0; i < 2 && front > unit / 2; ++i) {
        const stage::Rect drawer{0.04 * unit, layout.tableY + (0.06 + 0.355 * i) * front,
                                 0.92 * unit, 0.33 * front};
        kit::plate(backdrop, drawer, 8, palette::wood);
        kit::ball(backdrop, unit / 2, drawer.y + drawer.height / 2, 0.025 * unit, palette::brass);
    }
}

Item& Microscope::addPart(Item& parent, const std::string& name, Point place,
                          void (*draw)(Drawing&)) {
    Item& part = parent.add(name);
    part.moveTo(place);
    draw(part.art);
    return part;
}

void Microscope::addMicroscope() {
    MCmikroskop.moveTo(onTable(layout));
    MCmikroskop.setScale(firstScale);
    kit::shadow(MCmikroskop.art, {26, base}, 148);  // it grows with the microscope
    drawStand(MCmikroskop.art);
    MCotaceni.moveTo(hinge);

    Drawing arm, tube;
    drawArm(arm);
    MCotaceni.art.add(arm, stage::at(-hinge.x, -hinge.y));
    MCtubus.moveTo(-hinge.x, tubusY);
    drawTube(tube);
    MCtubus.art.add(tube, stage::at(0, inTube));
    MCobjektiv.moveTo(0, inTube + nosepieceY);
    for (int i = 0; i < 3; ++i) drawObjective(objectives[i]->art, i + 1);
    placeObjectives();
    addPart(MCobjektiv, "cover", {}, drawNosepiece);
    MCchodPaprsku = &MCtubus.add("MCchodPaprsku");
    MCchodPaprsku->y = inTube;

    MCzrcatko = &addPart(MCotaceni, "MCzrcatko", onBody(mirror), drawMirror);
    addPart(MCotaceni, "clips", onBody({}), drawClips);
    MCmravenec = &MCotaceni.add<MCmravenec_11>("MCmravenec", [this] { goTo(wayBack); });
    MCmravenec->moveTo(onBody({}));
    MCposun = &addPart(MCotaceni, "MCposun", onBody(coarseScrew), drawCoarseScrew);
    MCposunJemny = &addPart(MCotaceni, "MCposunJemny", onBody(fineScrew), drawFineScrew);
    MCbod = &MCotaceni.add("MCbod");
}

// Its light meets the mirror at 30 degrees above the horizon, the body leaning as one looks
// through.
void Microscope::addCloud() {
    const Point fromHinge = turnedBy(onBody(mirror), maxRotace);
    const Point mirrorPlace = onTable(layout) + (hinge + fromHinge) * firstScale;
    const Point cloud = mirrorPlace - turnedBy({layout.toCloud, 0}, 30);
    const double width = 0.18 * kit::Sizes(size).scene;
    MCslunce.moveTo(cloud);
    drawBrightCloud(MCslunce.art, width);
    drawLightPath(MCchodPaprsku->art, (layout.toCloud - 0.32 * width) / firstScale);
    // A mark on the body, by which explain() places the cloud again.
    MCbod->moveTo(cloud - onTable(layout) - Point{sin60 * hinge.x, cos60 * hinge.y});
}

// --- The parts of the demonstration.

void Microscope::resetSteps() {
    prirustek1 = 1 / fps / 10;
    prirustek2 = 10 / fps;
    prirustek3 = degrees(prirustek2 / coarseRadius);  // it rolls along the tube
    cas1 = 0;
    cas2 = 0;
    poziceObjektivu = 0;
    zacatek = false;
    kreslit = true;
}

void Microscope::startTrial() {
    stop();
    resetSteps();
    MCmravenec->MCruka.goTo(1);
    MCmravenec->MCruka.visible = false;
    MCchodPaprsku->visible = false;
    MCzrcatko->rotation = zrcatkoR;
    tlacitkoG.visible = true;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    akceKresleni1.start();
}

void Microscope::laySlide() {
    stop();
    MCmravenec->MCruka.visible = true;
    MCmravenec->MCruka.goPlay(1);  // it lays the slide down, and the ant comes
}

void Microscope::startReturn() {
    stop();
    cas1 = 0;
    prirustek1 = 1 / fps / 4;
    kreslit = true;
    akceKresleni2.start();
}

void Microscope::explain() {
    stop();
    MCchodPaprsku->visible = true;
    MCslunce.moveTo(MCmikroskop.x + sin60 * MCotaceni.x + MCbod->x,
                    MCmikroskop.y + cos60 * MCotaceni.y + MCbod->y);
    addDiagram();
    tlacitkoR.visible = true;
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoY.visible = false;
    tlacitkoY.setEnabled(true);
    fineStep = 1 / fps;
    posunJemny = 0;
    kreslit = false;  // until the diagram's first ray is complete
    akceKresleni3.start();
}

void Microscope::addDiagram() {
    const auto whenDone = [this] {
        kreslit = true;
        tlacitkoY.visible = true;
    };
    MCvysvetleni = static_cast<MCvysvetleni_49*>(
        &putAt(indexOf(tlacitkoG), std::make_unique<MCvysvetleni_49>(whenDone), "MCvysvetleni"));
    const double scale = layout.diagramWidth / MCvysvetleni_49::width;
    MCvysvetleni->setScale(scale);
    MCvysvetleni->moveTo(layout.diagramCorner +
                         Point{MCvysvetleni_49::margin, MCvysvetleni_49::above} * scale);
    if (layout.raysFirst) MCvysvetleni->start();
}

// --- At first everything on it that moves is tried. Then one looks through it: all that is brought
// to rest, while the view comes nearer.

void Microscope::tryParts() {
    cas1 += prirustek1;
    cas2 += prirustek2;
    tiltBody();
    moveTube();
    if (prirustek1 == 0 && prirustek2 == 0 && isNear()) {
        kreslit = false;
        akceKresleni1.stop();
        goTo(preparation);
    } else if (zacatek) {
        approach();
    }
}

void Microscope::setTilt(double tilt) {
    MCotaceni.rotation = tilt;
    MCzrcatko->rotation = mirrorAngle(tilt);
}

void Microscope::tiltBody() {
    const double tilt = degrees(cas1);
    setTilt(tilt);
    if (tilt > maxRotace) {
        prirustek1 = -std::abs(prirustek1);
    } else if (tilt < 0) {
        prirustek1 = std::abs(prirustek1);
        if (!zacatek) return;
        prirustek1 = 0;
        cas1 = 0;
        setTilt(0);
    }
}

void Microscope::moveTube() {
    MCtubus.y = tubusY - cas2;
    MCposun->rotation += prirustek3;
    if (MCtubus.y < tubusMax) {
        prirustek2 = -std::abs(prirustek2);
        prirustek3 = -std::abs(prirustek3);
        zacatek ? vratitObjektivy() : prohoditObjektivy();
    } else if (MCtubus.y > tubusY) {
        prirustek2 = std::abs(prirustek2);
        prirustek3 = std::abs(prirustek3);
        if (!zacatek) return;
        prirustek2 = prirustek3 = cas2 = 0;
        MCtubus.y = tubusY;
    }
}

bool Microscope::isNear() const {
    return MCmikroskop.x >= MCbod1.x && MCmikroskop.y >= MCbod1.y &&
           MCmikroskop.scaleX >= maxZvetseni;
}

void Microscope::approach() {
    const double zvetseniPrirustek = 2 / fps;  // of its scale, a tick
    const double scale = MCmikroskop.scaleX;
    MCmikroskop.y = MCmikroskop.y < MCbod1.y ? MCmikroskop.y + 1 : MCbod1.y;
    MCmikroskop.x = MCmikroskop.x < MCbod1.x ? MCmikroskop.x + 0.5 : MCbod1.x;
    MCmikroskop.setScale(scale < maxZvetseni ? scale + zvetseniPrirustek : maxZvetseni);
}

// Each objective goes on to the next one's place; after three turns they stand in their own.
void Microscope::prohoditObjektivy() {
    poziceObjektivu = (poziceObjektivu + 1) % 3;
    placeObjectives();
}

void Microscope::vratitObjektivy() {
    poziceObjektivu = 0;
    placeObjectives();
}

void Microscope::placeObjectives() {
    for (unsigned i = 0; i < 3; ++i) {
        const ObjectivePlace& place = objectivePlaces[(i + poziceObjektivu) % 3];
        objectives[i]->moveTo(place.x, place.y);
        objectives[i]->rotation = place.rotation;
    }
}

// --- Back to where it stood; then the body leans as it does for viewing.

void Microscope::returnToPlace() {
    const Point place = MCmikroskop.place(), home = onTable(layout);
    const double scale = MCmikroskop.scaleX;
    const bool isSmall = scale <= firstScale, isUp = place.y <= home.y, isLeft = place.x <= home.x;
    MCmikroskop.setScale(isSmall ? firstScale : scale * 0.95);
    MCmikroskop.y = isUp ? home.y : place.y - 2;
    MCmikroskop.x = isLeft ? home.x : place.x - 2;
    if (!isSmall || !isUp || !isLeft) return;

    cas1 += prirustek1;
    if (MCotaceni.rotation < maxRotace) {
        setTilt(degrees(cas1));
        return;
    }
    setTilt(maxRotace);
    kreslit = false;
    akceKresleni2.stop();
    goTo(explanation);
}

// --- The fine screw turns to and fro: tube and lenses move by a hair, and the images with them.

void Microscope::focusFinely() {
    posunJemny += fineStep;
    if (posunJemny > 1.2)
        fineStep = -std::abs(fineStep);
    else if (posunJemny < 0)
        fineStep = std::abs(fineStep);

    MCtubus.y = tubusY - posunJemny;
    MCposunJemny->rotation += 100 * fineStep;
    MCvysvetleni->vypocet(posunJemny);
    MCvysvetleni->nakreslit();
}

void Microscope::tlacitkoKlikG() {
    vratitObjektivy();
    tlacitkoG.onTap = nullptr;
    tlacitkoG.visible = false;
    zacatek = true;
}

void Microscope::tlacitkoKlikY() { kreslit = !kreslit; }

void Microscope::tlacitkoKlikR() {
    kreslit = false;
    akceKresleni3.stop();
    tlacitkoR.onTap = nullptr;
    tlacitkoY.setEnabled(false);  // it stays, but has nothing to halt
    tlacitkoR.visible = false;
    MCvysvetleni->leave();
    MCvysvetleni = nullptr;
    MCmravenec->goTo(1);
    goTo(trial);
}

}  // namespace opt_mikroskop
