// Three prisms on a board that is tilted more and more: which one tips first?
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_stabilita/prism.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_stabilita {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr int minDelka = 10, maxDelka = 200;  // px: least and greatest width and height of a prism
constexpr double maxLift = 400;               // px: of the board's end
// px: half the board's length, its width and its thickness.
constexpr double L = globalniStabilita::delkaDeska, W = globalniStabilita::sirkaDeska,
                 T = globalniStabilita::tloustkaDeska;

// From the far lane to the near one, red, yellow, blue: place, height, width, colours.
constexpr std::array<Kind, 3> kinds{{{150, 50, 50, 0xED1C24, 0xCB181F},
                                     {290, 50, 100, 0xFFF200, 0xE2D704},
                                     {430, 100, 50, 0x00A2E8, 0x0393D1}}};

class Stability : public stage::Module {
public:
    Stability();

private:
    // Sits on a prism's corner and changes its size.
    struct Handle {
        Item* item = nullptr;
        Point start;                // where it was pressed
        int width = 0, height = 0;  // of the prism then
    };

    void addButtons();
    void addHandles();
    void pressHandle(int i);
    void moveHandle(int i);
    void releaseHandle(int i);
    void nastavitUkazovatka(bool areShown);  // the handles
    Point cornerOnScene(int i) const;

    void kresleni();  // one step
    void drawShadows();
    void zmenaPohledu();  // draws everything, after a turn of the view
    void placeLayers();
    void zvedaniDesky();        // the board as it is tilted now, and what stands on it
    void tlacitkoKlikReload();  // back to the start

    globalniStabilita world;
    bool kreslit = false;  // the model runs, from the first tilt on
    // The board hasn't been tilted yet: sizes can be changed.
    bool zacatek() const { return !kreslit; }

    // From bottom to top: the walls (MCstena) and the poster on them, the floor (MCzeme), the board
    // (MCdeska), the prisms, the near lane over the far ones, and once more as much of the floor as
    // hides what is behind it (MCprekryt).
    Item &MCstena = add("MCstena"), &MClogo = add("MClogo"), &MCzeme = add("MCzeme"),
         &MCdeska = add("MCdeska"), &shadows = add("shadows"), &MChranol2 = add("MChranol2"),
         &MChranol1 = add("MChranol1"), &MChranol0 = add("MChranol0"),
         &MCprekryt = add("MCprekryt");
    std::array<ChranolStabilita*, 3> prisms{
        &MChranol2.add<ChranolStabilita>("hranol2", world, 0, kinds[0]),
        &MChranol1.add<ChranolStabilita>("hranol1", world, 1, kinds[1]),
        &MChranol0.add<ChranolStabilita>("hranol0", world, 2, kinds[2])};

    Item& card = add("card");
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", 190.0);  // tilts the board
    std::array<Handle, 3> handles;
    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle viewHandle{MCukazovatkoG,
                               world.otoceniX,
                               world.otoceniZ,
                               {.home = {592, 368},
                                .z = {world.otoceniZmin, world.otoceniZmax},
                                .x = {world.otoceniXmin, world.otoceniXmax}},
                               [this] { zmenaPohledu(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// A board with one end raised above level ground.
void drawTiltSign(Drawing& art) {
    art.line(4, palette::wood).polyline({{0, -8}, {30, 8}}).noLine();
    art.line(sizes.outline, palette::softInk).polyline({{0, 10}, {32, 10}}).noLine();
}

// The sign on the wall: a box on a slope.
void drawSign(Drawing& art) {
    constexpr double w = 140, h = 84;                   // px
    constexpr Point uphill{10, 18}, downhill{130, 64};  // the slope
    art.fill(palette::ink, 0.12).roundRect(4, 3, w, h, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, w, h, 4).endFill();
    art.noLine().fill(palette::wood).polygon({uphill, downhill, {uphill.x, downhill.y}}).endFill();
    const double slope = std::atan2(downhill.y - uphill.y, downhill.x - uphill.x);
    Drawing box;
    box.line(1, palette::ink).fill(kinds[1].barvaSten).rect(-28, -20, 28, 20).endFill();
    art.add(box, stage::turnedAt(uphill + stage::polar(76, slope), slope));
    const stage::TextFormat format{.size = 11, .colour = palette::ink};
    art.add(stage::outlines("Kabinet", format),
            stage::at((w - stage::measure("Kabinet", format).width) / 2, 67));
}

Stability::Stability() : Module(sceneSize) {
    kit::addLogoButton(*this, {.higher = 50});
    Drawing sign;
    drawSign(sign);
    MClogo.art.add(sign, stage::at(130, -150));
    kit::drawViewSign(MCukazovatkoG.art, 21);
    addButtons();
    addHandles();

    viewHandle.onGrab = [this] { nastavitUkazovatka(false); };
    viewHandle.onLetGo = [this] { nastavitUkazovatka(zacatek()); };
    zmenaPohledu();
    nastavitUkazovatka(true);
    akceKresleni.start();
}

void Stability::addButtons() {
    constexpr double y = 348, pitch = 52;  // px
    stage::Button& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, 13, y);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };

    kit::card(card.art, {70, y, 276, 42}, sizes.corner);
    Drawing sign;
    drawTiltSign(sign);
    card.art.add(sign, stage::at(82, y + 19));
    MCscrollH.moveTo(136, y + 18);
    MCscrollH.setRange(0, maxLift, 0);
    MCscrollH.onChange = [this](double height) {
        nastavitUkazovatka(false);
        kreslit = true;
        world.uhelVyska = -std::asin(height / L);
        zvedaniDesky();
    };

    for (int i = 0; i < 3; ++i) {
        const stage::Colour colour = kinds[i].barvaSten;
        const stage::Colour signColour = i == 1 ? palette::ink : palette::card;
        stage::Button& b = kit::addRoundButton(
            *this, "bViditelnost" + std::to_string(i), colour,
            [signColour](Drawing& art) { kit::seeThroughSign(art, signColour); }, 358 + pitch * i,
            y);
        b.onTap = [this, i](auto&) { prisms[i]->switchLook(); };
    }
}

// --- The sizes

void Stability::addHandles() {
    const char* names[] = {"MCukazovatkoR", "MCukazovatkoY", "MCukazovatkoB"};
    for (int i = 0; i < 3; ++i) {
        Item& item = add(names[i]);
        handles[i].item = &item;
        kit::handle(item.art, kit::Ways::everywhere, {.finger = 34});
        item.handCursor = true;
        item.onPress = [this, i](auto&) { pressHandle(i); };
        item.onMove = [this, i](auto&) { moveHandle(i); };
        item.onRelease = [this, i](auto&) { releaseHandle(i); };
    }
}

Point Stability::cornerOnScene(int i) const { return MCdeska.place() + prisms[i]->rozek; }

void Stability::nastavitUkazovatka(bool areShown) {
    for (int i = 0; i < 3; ++i) {
        handles[i].item->visible = areShown;
        if (areShown) handles[i].item->moveTo(cornerOnScene(i));
    }
}

void Stability::pressHandle(int i) {
    Handle& handle = handles[i];
    handle.start = handle.item->place();
    handle.width = prisms[i]->chosenWidth();
    handle.height = prisms[i]->chosenHeight();
    handle.item->startDrag(stage::Rect{handle.start.x - handle.width,
                                       handle.start.y - maxDelka + handle.height, double(maxDelka),
                                       double(maxDelka)});
}

void Stability::moveHandle(int i) {
    const Handle& handle = handles[i];
    if (!handle.item->isDragged()) return;
    const auto length = [](int before, double px) {
        return std::clamp(before + 10 * int(stage::rounded(px / 10)), minDelka, maxDelka);
    };
    prisms[i]->resize(length(handle.width, handle.item->x - handle.start.x),
                      length(handle.height, handle.start.y - handle.item->y));
    drawShadows();
}

void Stability::releaseHandle(int i) {
    Item& handle = *handles[i].item;
    if (!handle.isDragged()) return;
    handle.stopDrag();
    handle.moveTo(cornerOnScene(i));
}

// --- The run

void Stability::kresleni() {
    world.cas += world.prirustek;
    for (int i : {2, 1, 0}) prisms[i]->padani();
    drawShadows();
}

void Stability::drawShadows() {
    shadows.pen.clear();
    for (const ChranolStabilita* prism : prisms) prism->drawShadow(shadows.pen);
}

void Stability::zmenaPohledu() {
    world.drawRoom(MCstena.pen);
    zvedaniDesky();
}

void Stability::placeLayers() {
    std::vector<Point3> highestCorners;
    if (world.uhelVyska < 0) {
        for (const ChranolStabilita* prism : prisms) {
            for (const Point3& corner : prism->highestCorners()) highestCorners.push_back(corner);
        }
    }
    world.place(
        {&MCstena, &MCzeme, &MCdeska, &shadows, &MChranol0, &MChranol1, &MChranol2, &MCprekryt},
        highestCorners);

    const double k = MCstena.scaleX;
    const Point along = world.wall(),
                place = MCstena.place() + (world.corner() + Point{30, -30}) * k;
    MClogo.setMatrix({k, k * along.y / along.x, 0, k, place.x, place.y});
}

void Stability::zvedaniDesky() {
    placeLayers();
    Drawing& pen = MCdeska.pen;
    pen.clear();
    world.drawSupport(pen, 0, world.farSupport);
    pen.line(1, world.outline);
    world.drawFace(pen, world.side, {{0, L, -T}, {0, -L, -T}, {-W, -L, -T}, {-W, L, -T}});
    world.drawSides(pen);
    world.drawSupport(pen, -W, world.nearSupport);
    world.drawPit(MCzeme.pen, MCprekryt.pen);
    for (int i : {2, 1, 0}) prisms[i]->nakresliHranol();
    drawShadows();
}

void Stability::tlacitkoKlikReload() {
    kreslit = false;
    for (ChranolStabilita* prism : prisms) prism->reset();
    MCscrollH.setValue(0);
    world.uhelVyska = 0;
    zvedaniDesky();
    nastavitUkazovatka(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Stability>("mech_stabilita");

}  // namespace mech_stabilita
