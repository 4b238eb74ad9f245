#include "sims/light/common/ray_diagram.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double shortest = 15;    // px: the shortest focal length
constexpr double longest = 305;    // px: the longest
constexpr double unit = 30.5;      // px in a unit of length
constexpr double cardY = 266;      // px: of the card with the controls
constexpr double cardWidth = 300;  // px
constexpr double buttonsY = 358;   // px

// What the screen shows: the scene, and on a long or a high one what lies beside it. The first rays
// are laid before the scene is on the screen, so it can't be asked.
stage::Rect seen() {
    constexpr double maxX = RayDiagram::maxX, maxY = RayDiagram::maxY;
    const stage::Stage& screen = stage::Stage::now();
    const double scale = std::min(screen.width / maxX, screen.height / maxY),
                 width = screen.width / scale, height = screen.height / scale;
    return {(maxX - width) / 2, (maxY - height) / 2, width, height};
}

// The slider runs from the longest focal length to the shortest: this turns its value into the
// focal length, in px, and back.
double reversed(double x) { return shortest + longest - x; }
// A length as the readouts show it.
double inUnits(double px) { return stage::rounded(px / unit, 1); }
std::string number(double x) { return std::isfinite(x) ? stage::text(x) : x < 0 ? "-∞" : "∞"; }

Film& addToggle(stage::Module& scene, const char* name, double x,
                void (*drawSign)(stage::Drawing&, int)) {
    Film& film = scene.add<Film>(
        name, 2,
        [drawSign](stage::Drawing& d, int look) {
            d.line(1.25, palette::accent)
                .fill(palette::accentSoft)
                .circle(17, 17, 15)
                .endFill()
                .noLine();
            drawSign(d, look);
        },
        false);
    film.moveTo(x, buttonsY);
    film.handCursor = true;
    return film;
}

void eyeSign(stage::Drawing& d, int look) {
    d.line(2, palette::accent)
        .path("M7 17C11 10 23 10 27 17C23 24 11 24 7 17Z")
        .noLine()
        .fill(palette::accent)
        .circle(17, 17, 3.6)
        .endFill();
    if (look == 2) d.line(2.5, palette::halt).moveTo(8, 26).lineTo(26, 8).noLine();
}

void figureSign(stage::Drawing& d, int look) {  // shows the figure that stands there
    stage::Drawing figure;
    drawObject(figure, look);
    d.add(figure, {0.21, 0, 0, 0.21, 17, 29});
}

}  // namespace

void drawObject(stage::Drawing& d, int kind) {
    d.fill(0, 0).rect(-puvW / 2, -puvH, puvW, puvH).endFill();
    if (kind == 1) {                         // a candle
        constexpr double waxHeight = 60;     // px: the candle, as it is drawn elsewhere
        constexpr double flameHeight = 100;  // px: its flame
        stage::Drawing wax, flame;
        candle(wax, waxHeight, false);
        candleFlame(flame, flameHeight, false);  // the object is just as high as its tip
        d.add(wax, stage::at(0, -88)).add(flame, stage::at(0, 0.18 * flameHeight - puvH));
        const Tone brass = tone(palette::brass);
        d.line(2.5, 0xA67C24).arc(17, -5, 4, -90, 120).noLine();
        // Its outline stays thin on an image many times as large.
        d.line({.width = 1, .colour = brass.edge, .scales = false});
        for (const stage::Rect r : {stage::Rect{-13, -8, 26, 8}, {-19, -16, 38, 8}}) {
            d.fill(stage::Gradient{.stops = {{0, brass.shine}, {0.3, brass.lit}, {1, brass.shaded}},
                                   .box = r,
                                   .turn = 90});
            d.roundRect(r.x, r.y, r.width, r.height, 3).endFill();
        }
        d.noLine();
    } else {  // a tulip
        d.line({.width = 4, .colour = 0x3E8E41, .cap = stage::Cap::flat})
            .moveTo(0, 0)
            .curveTo(-3, -40, 0, -76)
            .noLine()
            .fill(0x54A857)
            .path("M0-4C-20-16-20-40-17-54C-8-42-1-28 0-4Z")
            .path("M0-2C16-12 20-30 17-46C7-36 1-24 0-2Z")
            .endFill();
        d.fill(0xC9303E)
            .path(
                "M0-110C9-102 19-106 17-94C16-78 9-72 0-72C-9-72-16-78-17-94C-19-106-9-102 0-110Z")
            .endFill()
            .fill(0xEE5B66)
            .path("M0-110C8-98 8-80 0-72C-8-80-8-98 0-110Z")
            .endFill();
    }
}

void addPageNumber(stage::Module& scene, Item& page, const std::string& button,
                   const std::string& number, int frame, int first, int last) {
    constexpr double width = 46, height = 38;  // px
    const Point corner{14.0 + 54 * (frame - first), 354};
    const stage::TextFormat letters{.size = 20, .colour = palette::card, .bold = true};
    const stage::TextSize size = stage::measure(number, letters);
    page.art.fill(palette::accent).roundRect(corner.x, corner.y, width, height, 8).endFill();
    page.art.add(
        stage::outlines(number, letters),
        stage::at(corner.x + (width - size.width) / 2, corner.y + (height - size.height) / 2));

    auto& link = scene.add<stage::Button>(button, number, width, height);
    link.moveTo(corner);
    link.setFormat({.size = 20, .bold = true});
    link.onTap = [&scene, frame](auto&) { scene.goTo(frame); };
    for (int other = first; other <= last; ++other)
        if (other != frame) scene.hold(link, other, other);
}

Point toEdge(Point from, Point direction) {
    double t = INFINITY;
    const auto wall = [&t](double x, double v, double start, double end) {
        const double when = ((v > 0 ? end : start) - x) / v;
        if (v != 0 && when > 1e-9) t = std::min(t, when);
    };
    const stage::Rect area = seen();
    wall(from.x, direction.x, area.x, area.right());
    wall(from.y, direction.y, area.y, area.bottom());
    // A ray that starts outside may never come in: it ends far from every screen.
    constexpr double farAway = 3000;  // px
    t = std::min(t, farAway / distance(Point{}, direction));
    return std::isfinite(t) ? from + direction * t : from;
}

Point beyondEdge(Point from, Point to) {
    constexpr double overhang = 600;  // px past the edge, should the screen be turned
    constexpr double margin = 0.5;    // px: a point this near to the edge lies on it
    const stage::Rect area = seen();
    const bool isInside = to.x > area.x + margin && to.x < area.right() - margin &&
                          to.y > area.y + margin && to.y < area.bottom() - margin;
    const double length = distance(from, to);
    return isInside || length == 0 ? to : to + (to - from) * (overhang / length);
}

Point rightwards(Point direction) {
    if (std::abs(direction.x) < std::abs(direction.y) / 999) return {1, -999};
    return direction.x < 0 ? direction * -1 : direction;
}

RayDiagram::RayDiagram(stage::Module& scene, const Optics& o, OpticsWork work)
    : MCukazovatkoH(scene.add("MCukazovatkoH")),
      MCpanel(scene.add<InfoPanel>("MCpanel", 266.0, 146.0)),
      scene(scene),
      converges(o.converges),
      reflects(o.reflects),
      work(std::move(work)),
      MCukazovatkoV(scene.add("MCukazovatkoV")),
      MCukazovatko(scene.add("MCukazovatko")),
      MCdole1(scene.add("MCdole1")),
      MCdole2(scene.add("MCdole2")),
      MCkota1(scene.add("MCkota1")),
      MCkrizek1(scene.add("MCkrizek1")),
      MCkota2(scene.add("MCkota2")),
      MCkrizek2(scene.add("MCkrizek2")),
      MCpaprsekSedy(scene.add("MCpaprsekSedy")),
      MCpaprsekU(scene.add("MCpaprsekU")),
      bObraz(addToggle(scene, "bObraz", 0, eyeSign)),
      bZmena(addToggle(scene, "bZmena", 0, figureSign)),
      MCscroll1(scene.add<stage::Slider>("MCscroll1", 78.0)),
      MCciselnik1(scene.add<stage::Stepper>("MCciselnik1", 98.0, 34.0)),
      ComboBox1(scene.add<stage::ComboBox>("ComboBox1", 61.0, 34.0)) {
    paper(scene);
    scene.backdrop.line(1, palette::softInk).moveTo(-beyond, osaY).lineTo(beyond, osaY).noLine();
    for (Item* layer :
         {&MCpaprsekSedy, &MCpaprsekU, &MCdole2, &MCkota1, &MCkrizek1, &MCkota2, &MCkrizek2})
        layer->finger = stage::Finger::through;
    drawMarks();
    for (const RayDetails& details : std::span(principalRays).first(reflects ? 4 : 3))
        rays.push_back(
            std::make_unique<PrincipalRay>(scene, details, MCpaprsekSedy, zastavPaprsky));
    chooseObject(stage::random() < 0.5 ? 1 : 2);
    addControls(o.ohnisko);
    addHandles(o);
    fillPanel();
}

void RayDiagram::drawMarks() {
    // The marks at the feet lie across the axis from the figure, which may be as small as they are.
    for (Item* foot : {&MCkota1, &MCkota2})
        foot->art.line(2, palette::ink).moveTo(0, 0).lineTo(0, 6).noLine();
    for (Item* cross : {&MCkrizek1, &MCkrizek2})
        cross->art.line(1.5, palette::ink)
            .moveTo(-4, -4)
            .lineTo(4, 4)
            .moveTo(4, -4)
            .lineTo(-4, 4)
            .noLine();
}

Item& RayDiagram::addMark(const std::string& name, const char* letter, int side) {
    constexpr double letterSize = 15;  // px
    Item& mark = scene.add(name);
    mark.y = osaY;
    Item& label = mark.add("letter");
    const double width = stage::formulaWidth(letter, letterSize);
    // Where light is spread the mark at the image's foot may come above it.
    label.art.add(stage::formula(letter, letterSize, palette::ink),
                  stage::at(4 * side - width * (1 - side) / 2, converges ? 3 : 6));
    softGround(label, palette::paper);
    mark.add("dot").art.fill(palette::ink).circle(0, 0, 3).endFill();
    mark.finger = stage::Finger::through;
    return mark;
}

void RayDiagram::placeFocus(Item& mark, double x) {
    constexpr double farEnough = 24;  // px
    mark.x = x;
    mark.child("letter")->y = ohnisko() < farEnough ? 16 : 0;
}

void RayDiagram::placeCentre(Item& mark, double x) {
    mark.x = x;
    Item& label = *mark.child("letter");
    const stage::Rect r = label.art.bounds();
    const Point p = mark.place();
    const bool isCut = x + r.x < toEdge(p, {-1, 0}).x || x + r.right() > toEdge(p, {1, 0}).x;
    label.x = isCut ? -r.x - r.right() : 0;
}

// The values of one card begin in one line, `valueOffset` px behind the quantities.
stage::Text& RayDiagram::addReadout(Item& card, const std::string& name, const char* quantity,
                                    double x, double y, double valueOffset) {
    card.art.add(stage::formula(std::string(quantity) + " =", 15, palette::ink), stage::at(x, y));
    auto& text = scene.add<stage::Text>(
        name, "", stage::TextFormat{.size = 15, .colour = palette::ink, .bold = true});
    text.moveTo(x + valueOffset, y);
    return text;
}

void RayDiagram::addControls(double focalLength) {
    // A concave mirror has its image on the left, above the low card with its errors.
    const double x = isConcave ? 334 : cardX;
    Item &controlCard = scene.add("controlCard"), &imageCard = scene.add("imageCard");
    solidCard(controlCard.art, {x, cardY, cardWidth, 130});
    solidCard(imageCard.art, {444, 6, 166, 76});  // with the panel's button in its corner
    // Where light is spread f is below 0, and the controls hold its magnitude.
    controlCard.art.add(stage::formula(converges ? "f" : "|f|", 18, palette::ink),
                        stage::at(x + (converges ? 9 : 4), cardY + 12));
    aText = &addReadout(controlCard, "aText", "a", x + 9, cardY + 50, 30);
    yText = &addReadout(controlCard, "yText", "y", x + 106, cardY + 50, 30);
    rText = reflects ? &addReadout(controlCard, "rText", "r", x + 199, cardY + 50, 30)
                     : &addReadout(controlCard, "rText", converges ? "2f" : "2|f|", x + 193,
                                   cardY + 50, 40);
    a2Text = &addReadout(imageCard, "a2Text", "a'", 450, 11, 37);
    ZText = &addReadout(imageCard, "ZText", "Z", 450, 34, 37);
    y2Text = &addReadout(imageCard, "y2Text", "|y'|", 450, 57, 37);

    // The rays' buttons, and those for the image, the figure and the bin.
    double buttonX = x + 10;
    for (auto& ray : rays) {
        ray->placeButton(buttonX, buttonsY);
        buttonX += 42;
    }
    bObraz.moveTo(buttonX, buttonsY);
    bZmena.moveTo(buttonX + 42, buttonsY);
    // The handles lie over the cards, and below whatever is tapped or slid.
    for (Item* item : {&MCukazovatkoH, &MCukazovatkoV, &MCukazovatko}) scene.raise(*item);
    for (Item* control :
         std::initializer_list<Item*>{&MCscroll1, &MCciselnik1, &ComboBox1, &bObraz, &bZmena})
        scene.raise(*control);
    for (auto& ray : rays) ray->raiseButtons(scene);
    addRoundButton(scene, "bVymazat", palette::softInk, binSign, buttonX + 84, buttonsY, 34).onTap =
        [this](auto&) { vymazat(); };
    bObraz.onTap = [this](auto&) { showImage(bObraz.frame() == 2); };
    bZmena.onTap = [this](auto&) { chooseObject(3 - nahoda); };
    addFocalLength(x, focalLength);
}

void RayDiagram::addFocalLength(double x, double focalLength) {
    MCscroll1.moveTo(x + 36, cardY + 24);
    MCciselnik1.moveTo(x + 133, cardY + 7);
    ComboBox1.moveTo(x + 234, cardY + 7);
    MCscroll1.setRange(shortest, longest, reversed(focalLength));
    MCciselnik1.setFormat({.size = 16, .colour = 0x0000FF});
    MCciselnik1.setRange(inUnits(shortest), inUnits(longest), 0.1, inUnits(focalLength));
    MCscroll1.onChange = [this](double v) {
        MCciselnik1.setValue(inUnits(reversed(v)));
        zmena_f();
        update();
    };
    MCciselnik1.onChange = [this](double v) {
        MCscroll1.setValue(reversed(unit * v));
        zmena_f();
        update();
    };
    ComboBox1.setFormat({.size = 14, .colour = 0x0000FF});
    ComboBox1.setRows({{"mm"}, {"cm"}, {"dm"}, {"m"}});
    ComboBox1.select(1);
    ComboBox1.onChosen = [this](int) {
        zmena_f();
        zmena_y();
        zmena_a1();
        vypocet();
    };
}

void RayDiagram::fillPanel() {
    Item& panel = MCpanel.contents();
    const auto addField = [&panel](stage::Text*& text, const char* name, double x, double y,
                                   double width, stage::TextFormat::Align align, double size = 15) {
        text = &panel.add<stage::Text>(
            name, "", stage::TextFormat{.size = size, .colour = palette::ink, .align = align},
            width, 20.0);
        text->moveTo(x, y);
    };
    const auto write = [&panel](const char* formula, double x, double y) {
        panel.art.add(stage::formula(formula, 17, palette::ink), stage::at(x, y));
    };
    write("a' =", 12, 22);
    write("Z = -", 12, 74);
    write("|y'| =", 12, 118);
    // Where light is spread the fractions are longer, "10.1 - (-0.5)", where it is gathered the
    // results, "mm = -105.6 mm".
    const double fractionWidth = converges ? 63 : 81;  // px
    panel.art.line(1.25, palette::ink)
        .moveTo(47, 34)
        .lineTo(45 + fractionWidth, 34)
        .moveTo(60, 86)
        .lineTo(104, 86)
        .noLine();
    write("=", 112, 74);
    addField(vzorce.citatel1, "citatel1", 46, 14, fractionWidth, stage::TextFormat::centre, 14);
    addField(vzorce.jmenovatel1, "jmenovatel1", 46, 36, fractionWidth, stage::TextFormat::centre,
             14);
    addField(vzorce.vysledek1, "vysledek1", 48 + fractionWidth, 24, 122, stage::TextFormat::left,
             14);
    addField(vzorce.citatel2, "citatel2", 56, 65, 52, stage::TextFormat::centre);
    addField(vzorce.jmenovatel2, "jmenovatel2", 56, 88, 52, stage::TextFormat::centre);
    addField(vzorce.vysledek2, "vysledek2", 130, 76, 90, stage::TextFormat::left);
    addField(vzorce.vysledek3, "vysledek3", 62, 120, 190, stage::TextFormat::left);
    // It opens beside the height's handle, over the card with the image's numbers: it has them too.
    MCpanel.moveTo(344, 6);
    MCpanel.settle(maxX, maxY);
    MCpanel.onSwitch = [this](bool open) {
        if (open) vypocet();
        MCukazovatkoV.x = rectV.x = heightHandleX();
    };
    raisePanel();
}

void RayDiagram::raisePanel() {
    scene.raise(MCpanel);
    scene.raise(MCukazovatkoV);
}

// The height's handle stands before a convex mirror, else behind the vertex: there it goes as far
// as the card with the image's numbers, or the formulas while they are open.
double RayDiagram::heightHandleX() const {
    const double rightmost = (MCpanel.isOpen() ? 354 : 436) - handleSize / 2;  // px
    return isConvex ? osaX - handleSize - 4 : std::min(osaX + handleSize / 2 + 4, rightmost);
}

double RayDiagram::cornerCardY() const { return isConcave ? errorsY : cardY; }

void RayDiagram::addHandles(const Optics& o) {
    handle(MCukazovatkoH.art, Ways::aside);
    handle(MCukazovatkoV.art, Ways::upright);
    constexpr double yH = maxY / 2 + handleSize + 4;
    MCukazovatkoH.moveTo(osaX - o.a1, yH);
    rectH = {handleSize / 2, yH, maxX / 2 - handleSize, 0};
    MCukazovatkoV.moveTo(heightHandleX(), osaY - o.height);
    rectV = {MCukazovatkoV.x, handleSize / 2, 0, maxY / 2 - handleSize};
    for (Item* item : {&MCukazovatkoH, &MCukazovatkoV, &MCdole1}) item->handCursor = true;
    // The object can be taken itself, too.
    for (Item* item : {&MCukazovatkoH, &MCdole1})
        item->onPress = [this](auto&) { MCukazovatkoH.startDrag(rectH); };
    MCukazovatkoV.onPress = [this](auto&) { MCukazovatkoV.startDrag(rectV); };
    MCukazovatkoH.onMove = [this](auto&) {
        if (MCukazovatkoH.isDragged()) {
            zmena_a1();
            update();
        }
    };
    MCukazovatkoV.onMove = [this](auto&) {
        if (MCukazovatkoV.isDragged()) {
            zmena_y();
            update();
        }
    };
    MCukazovatkoH.onRelease = [this](auto&) { MCukazovatkoH.stopDrag(); };
    MCukazovatkoV.onRelease = [this](auto&) { MCukazovatkoV.stopDrag(); };
    addPointer();
}

void RayDiagram::addPointer() {
    MCukazovatko.art.line(2, 0xFF9900)
        .fill(0xFFFFFF, 0.85)
        .circle(0, 0, handleSize / 2 - 2)
        .endFill()
        .moveTo(-8, 0)
        .lineTo(8, 0)
        .moveTo(0, -8)
        .lineTo(0, 8)
        .noLine();
    MCukazovatko.moveTo(isConvex ? 240 : 150, 20);  // no reflected ray runs there
    MCukazovatko.handCursor = true;
    // While the user sends a ray, the others come to rest.
    MCukazovatko.onPress = [this](auto&) {
        MCukazovatko.startDrag(
            stage::Rect{handleSize / 2, handleSize / 2, maxX / 2 - handleSize, maxY - handleSize});
        zastavPaprsky = true;
        for (auto& ray : rays)
            if (ray->button.frame() == PrincipalRay::deletable) ray->setLook(PrincipalRay::halted);
        MCukazovatkoH.visible = MCukazovatkoV.visible = false;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (!MCukazovatko.isDragged()) return;
        MCpaprsekU.pen.clear();
        MCpaprsekU.pen.line(1.25, 0xFF9900);
        work.drawPointerRay(MCpaprsekU.pen, MCukazovatko.place());
    };
    MCukazovatko.onRelease = [this](auto&) {
        MCukazovatkoH.visible = MCukazovatkoV.visible = true;
        zastavPaprsky = false;
        MCukazovatko.stopDrag();
        // The pointer doesn't stay on a card: it goes back along its ray.
        const double lowest = cornerCardY() - handleSize / 2;
        if (MCukazovatko.y <= lowest) return;
        const Point T = objectTip(), P = MCukazovatko.place();
        MCukazovatko.moveTo(stage::onLine(lowest, {T.y, T.x}, {P.y, P.x}), lowest);
    };
}

void RayDiagram::chooseObject(int kind) {
    const auto put = [kind](Item& layer, Film*& figure, const char* name) {
        const stage::Rect before =
            figure ? stage::Rect{figure->x, figure->y, figure->width(), figure->height()}
                   : stage::Rect{0, osaY, puvW, puvH};
        const double turn = figure ? double(figure->rotation) : 0;
        const int look = figure ? figure->frame() : 1;
        const bool isVisible = !figure || figure->visible;
        layer.removeAll();
        figure = &layer.add<Film>(
            name, 2, [kind](stage::Drawing& d, int) { drawObject(d, kind); }, false);
        // A virtual image is pale.
        figure->pose([film = figure](int look) { film->alpha = look == 2 ? 0.5 : 1; });
        figure->moveTo(before.x, before.y);
        figure->setSize(before.width, before.height);
        figure->rotation = turn;
        figure->goTo(look);
        figure->visible = isVisible;
    };
    nahoda = kind;
    bZmena.goTo(kind);
    put(MCdole1, MCpredmet, "MCpredmet");
    put(MCdole2, MCobraz, "MCobraz");
}

void RayDiagram::belongTo(int frame) {
    for (int i = 0; i < scene.count(); ++i) scene.hold(scene.child(i), frame, frame);
}

Point RayDiagram::imageTip() const {
    constexpr double farAway = 1e4;  // times as far as the object
    return imageExists ? MCkrizek2.place() : vertex() + (vertex() - objectTip()) * farAway;
}

// By the number that is shown, not the slider's exact place: so an object in 2F reads 2 f.
double RayDiagram::ohnisko() const { return unit * MCciselnik1.value(); }

std::string RayDiagram::withUnit(double x) const {
    return std::isfinite(x) ? number(x) + " " + ComboBox1.valueText() : number(x);
}

void RayDiagram::zmena_a1() {
    MCpredmet->x = MCkota1.x = MCkrizek1.x = osaX - a1();
    aText->setText(withUnit(inUnits(a1())));
}

void RayDiagram::zmena_f() {
    rText->setText(withUnit(2 * MCciselnik1.value()));
    work.placeMarks();
}

void RayDiagram::zmena_y() {
    MCpredmet->setSize(puvW * y1() / puvH, y1());
    yText->setText(withUnit(inUnits(y1())));
    MCkota1.y = osaY;
    MCkrizek1.y = osaY - y1();
}

void RayDiagram::update() {
    work.zjistiMaxVelikost();
    vypocet();
    paprsky();
}

void RayDiagram::moveVertex(double x) {
    osaX = std::floor(x);
    MCukazovatkoV.x = rectV.x = heightHandleX();
    rectH.width = x - handleSize;
    MCukazovatkoH.x = std::min(MCukazovatkoH.x, osaX - handleSize / 2);
    zmena_a1();
    zmena_f();
    update();
}

void RayDiagram::limitHeight(double most, double reach) {
    MCukazovatkoV.y = std::max(MCukazovatkoV.y, osaY - most);
    rectV = {MCukazovatkoV.x, osaY - reach, 0, reach - 4};
    zmena_y();
}

// The texts follow from each other, rounded, as one calculates them by hand; the picture is exact.
// Near the focus the texts may have an image and the picture none, or the other way round: then
// none is shown.
void RayDiagram::vypocet() {
    const int sign = converges ? 1 : -1;
    const double a2 = imageDistance(a1(), sign * ohnisko()), a1_vypocet = inUnits(a1());
    const auto tenths = [](double x) { return stage::rounded(stage::withoutDust(x), 1); };
    const double a2_vypocet = tenths(imageDistance(a1_vypocet, sign * MCciselnik1.value()));
    const double Z_vypocet = tenths(-a2_vypocet / a1_vypocet);
    const double y2_vypocet = tenths(std::abs(Z_vypocet) * inUnits(y1()));
    imageExists = std::isfinite(a2) && std::isfinite(a2_vypocet);
    if (imageExists) placeImage(a2, -a2 / a1());
    showImage(bObraz.frame() == 1);
    a2Text->setText(withUnit(a2_vypocet));
    ZText->setText(number(Z_vypocet));
    y2Text->setText(withUnit(y2_vypocet));
    if (MCpanel.isOpen()) writeFormulas(a2_vypocet, Z_vypocet);
}

void RayDiagram::placeImage(double a2, double Z) {
    const double x = reflects ? osaX - a2 : osaX + a2;
    MCkrizek2.moveTo(x, osaY - Z * y1());
    MCkota2.moveTo(x, osaY);
    MCkota2.rotation = Z < 0 ? 180 : 0;
    MCobraz->moveTo(x, osaY);
    MCobraz->setSize(puvW * y1() / puvH * std::abs(Z), y1() * std::abs(Z));
    MCobraz->rotation = Z < 0 ? 180 : 0;  // a real image stands on its head
    MCobraz->goTo(Z < 0 ? 1 : 2);
}

void RayDiagram::writeFormulas(double a2_vypocet, double Z_vypocet) {
    const std::string a = number(inUnits(a1())), v = number(MCciselnik1.value()),
                      f = converges ? v : "(-" + v + ")";
    vzorce.citatel1->setText(a + " · " + f);
    vzorce.jmenovatel1->setText(a + " - " + f);
    vzorce.jmenovatel2->setText(a);
    vzorce.vysledek1->setText((std::isfinite(a2_vypocet) ? ComboBox1.valueText() + " = " : "= ") +
                              a2Text->text());
    vzorce.citatel2->setText(number(a2_vypocet));
    vzorce.vysledek2->setText(ZText->text());
    vzorce.vysledek3->setText(number(std::abs(Z_vypocet)) + " · " + yText->text() + " = " +
                              y2Text->text());
}

void RayDiagram::paprsky() {
    const std::vector<RayPath> paths = work.paths();
    MCpaprsekU.pen.clear();
    MCpaprsekSedy.pen.clear();
    for (std::size_t i = 0; i < rays.size(); ++i) {
        PrincipalRay& ray = *rays[i];
        ray.path = paths[i];
        std::vector<Point> points = paths[i].points;
        const std::size_t last = points.size() - 1;
        points.front() = beyondEdge(points[1], points.front());
        points.back() = beyondEdge(points[last - 1], points.back());
        MCpaprsekSedy.pen.line(1.25, palette::softInk, 0.45).polyline(points).noLine();
        // Rays that run begin anew; the others are switched off.
        if (POPRVE || ray.button.frame() == PrincipalRay::running) {
            ray.start();
            ray.setLook(PrincipalRay::running);
        } else
            ray.switchOff();
    }
    POPRVE = false;
}

void RayDiagram::showImage(bool isVisible) {
    bObraz.goTo(isVisible ? 1 : 2);
    MCobraz->visible = MCkrizek2.visible = MCkota2.visible = isVisible && imageExists;
}

void RayDiagram::vymazat() {
    for (auto& ray : rays) ray->switchOff();
    MCpaprsekSedy.pen.clear();
    MCpaprsekU.pen.clear();
    showImage(false);
    MCukazovatkoH.visible = MCukazovatkoV.visible = true;
    zastavPaprsky = false;
}

void RayDiagram::leave() {
    vymazat();
    showImage(true);
}

void RayDiagram::enter() {
    bZmena.goTo(nahoda);
    zmena_a1();
    zmena_f();
    zmena_y();
    update();
}

}  // namespace kit
