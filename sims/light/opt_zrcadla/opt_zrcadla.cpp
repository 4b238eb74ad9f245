// Two plane mirrors that meet at an angle, seen from above, a candle between them, and the images
// that an eye sees of it.
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/line.h"
#include "stage/controls/choice.h"
#include "stage/controls/stepper.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_zrcadla {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point vertex{220, 200};  // where the mirrors meet
constexpr int mostReflections = 4, mostImages = 2 * mostReflections;
constexpr double eyeToHandle = 52;            // px from its lens to its handle
constexpr double eyeRadius = 18;              // px
constexpr double candleHeight = 40;           // px
constexpr stage::Rect boxCard{4, 4, 58, 34};  // px: for one check box
// Where the handles of the eye, the candle and the ray go.
constexpr stage::Rect eyeArea{230, 15, 395, 370}, candleArea{240, 15, 385, 370},
    rayArea{15, 15, 610, 370};
constexpr stage::Colour tableColour = 0xE0C8A2;
constexpr double mirrorLength = 3000;  // px: past the edges of every screen
constexpr stage::Colour imageColour = 0xFF9900, rayColour = 0xFF0000;

struct Image {
    // Its own place, that of the image which it mirrors, and so on to the first one.
    std::vector<Point> chain;
    int mirror;        // the mirror that the light meets last before the eye: 0 or 1
    Point reflection;  // and where
};

// Angles of a place as seen from the vertex: 0 below it, growing towards the right.
double angleOf(Point p) { return std::atan2(p.x - vertex.x, p.y - vertex.y); }
Point atAngle(double angle, double r) {
    return {vertex.x + r * std::sin(angle), vertex.y + r * std::cos(angle)};
}

class PlaneMirrors : public stage::Module {
public:
    PlaneMirrors();

private:
    stage::Film& addCandle(const std::string& name);
    void addImages();  // with their check boxes
    void addMirrors();
    void addHandles();
    void addControls();
    Item& addHandle(const std::string& name, Point where, void (*draw)(stage::Drawing&),
                    const stage::Rect&, bool byMiddle, std::function<void()> moved);
    // The second mirror, the eye and the candle, as their controls say.
    void nastaveniZrcadlo();
    void nastaveniOko();
    void nastaveniSvicka();
    void kolize();        // keeps the eye and the candle between the mirrors
    void vytvorStin();    // the shade behind the mirrors
    void vytvorObrazy();  // the images
    // Where a mirror shows the eye an image; nowhere, if it can't be seen.
    std::optional<Point> reflectionOf(const std::vector<Point>& chain, int mirror) const;
    void pridatSvicku(const Image&);  // shows it
    void udelejObraz(std::size_t k);  // the light's way to it
    void kresli();                    // the handle's ray

    // A mirror's direction from the vertex.
    Point direction(int mirror) const {
        return {std::sin(mirror ? uhel_2 : 0), std::cos(mirror ? uhel_2 : 0)};
    }
    Point reflect(Point, int mirror) const;
    // Where the line through two points meets that of a mirror.
    Point onMirror(Point from, Point to, int mirror) const {
        return kit::crossing(from, to - from, vertex, direction(mirror));
    }
    bool isOn(Point p, int mirror) const { return mirror ? p.x >= vertex.x : p.y >= vertex.y; }

    double uhel_2 = 0;    // radians: between the mirrors
    bool isHeld = false;  // the ray's handle
    // Brought back from behind the second mirror.
    bool eyeCameBack = false, candleCameBack = false;
    std::vector<Image> images;
    Item& glow = add("glow");                      // the candle's light on the table
    Item& MCpaprsekStin = add("MCpaprsekStin");    // what lies behind the mirrors
    Item& MCpaprsekObraz = add("MCpaprsekObraz");  // from each image to the mirror that shows it
    std::array<stage::Film*, mostImages> MCobraz;
    std::array<Item*, mostImages> lightWays;  // the light's way to each of them
    std::array<stage::CheckBox*, mostImages> CB;
    Item& MCpaprsekSvicka = add("MCpaprsekSvicka");  // the candle's own ray
    Item& MCzrcadlo1 = add("MCzrcadlo1");
    Item& MCzrcadlo2 = add("MCzrcadlo2");
    Item& MCoko = add("MCoko");  // the eye
    Item& card = add("card");    // below the check boxes
    Item* MCukazovatko_S;        // the candle's handle
    Item* MCukazovatko_O;        // the eye's
    Item* MCukazovatko3;         // the ray's
    stage::Film& MCsvicka = addCandle("MCsvicka");
    // The angle between the mirrors.
    stage::Stepper& MCciselnik = add<stage::Stepper>("MCciselnik", 110.0, 38.0);
};

void drawMirror(stage::Drawing& d) {  // along +x, its back on the side of -y
    const stage::Gradient glass{
        .stops = {{0, 0x6B7B8B}, {1, 0xCFE6F5}}, .box = {0, -8, 10, 8}, .turn = 90};
    d.fill(glass)
        .rect(0, -8, mirrorLength, 8)
        .endFill()
        .line(1.5, 0x2F6FB5)
        .moveTo(0, 0)
        .lineTo(mirrorLength, 0)
        .noLine();
}

// The handles: discs, each with its sign.
constexpr double handleRadius = 14;
void drawHandle(stage::Drawing& d) { kit::handle(d, kit::Ways::everywhere); }
void drawRayHandle(stage::Drawing& d) {  // light that a mirror throws back
    kit::ball(d, 0, 0, handleRadius, rayColour);
    d.line(1.5, palette::card).polyline({{-8, -5}, {0, 5}, {5, -1.5}});
    d.line(2.5, palette::card).moveTo(-7, 6.5).lineTo(7, 6.5).noLine();
    d.fill(palette::card).polygon({{8.5, -6}, {7, 1}, {2.5, -2.7}}).endFill();
}

// Twice as large as on the table. Its flame flickers: 21 pictures.
void drawCandle(stage::Drawing& d, int frame) {
    constexpr double height = 2 * candleHeight, wickY = 0.13 * height;
    stage::Drawing flame;
    kit::candleFlame(flame, height);
    const double stretch = 1 + 0.1 * std::sin(2 * stage::pi * frame / 10.5);
    kit::candle(d, height, false);
    d.add(flame, {1, 0, 0, stretch, 0, wickY * (1 - stretch)});
}

PlaneMirrors::PlaneMirrors() : Module({.width = 640, .height = 400}) {
    kit::paper(*this, tableColour);
    constexpr double reach = 300;  // px
    glow.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFF6DC}, {0.35, 0xF6E3BF}, {1, tableColour}},
                                  .box = {-reach, -reach, 2 * reach, 2 * reach}});
    glow.art.circle(0, 0, reach).endFill();
    addImages();
    addMirrors();
    addHandles();
    addControls();
    CB[2]->setOn(true);  // at first one way of light, by both mirrors, shows what the boxes do

    nastaveniZrcadlo();
    nastaveniOko();
    nastaveniSvicka();
}

stage::Film& PlaneMirrors::addCandle(const std::string& name) {
    auto& film = add<stage::Film>(name, 21, drawCandle);
    film.label(1, "s0");
    film.rule(21, [&film] { film.goPlay("s0"); });
    film.setScale(0.5);
    return film;
}

void PlaneMirrors::addImages() {
    for (std::size_t i = 0; i < MCobraz.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        MCobraz[i] = &addCandle("MCobraz" + std::to_string(i));
        MCobraz[i]->visible = false;
        auto& caption = MCobraz[i]->add<stage::Text>(
            "cislo", number, stage::TextFormat{.size = 26, .colour = 0xFF0000, .bold = true});
        caption.moveTo(20, 22);
        lightWays[i] = &add("MCpaprsekCB" + number);
        CB[i] = &add<stage::CheckBox>("CB" + number, number, 26.0);
        CB[i]->moveTo(10 + 58 * double(i), 8);
        CB[i]->setFormat({.size = 20, .colour = imageColour, .bold = true});
        CB[i]->onChange = [this, i](bool) { udelejObraz(i); };
    }
}

void PlaneMirrors::addMirrors() {
    MCzrcadlo1.moveTo(vertex);
    MCzrcadlo2.moveTo(vertex);
    drawMirror(MCzrcadlo1.art);
    drawMirror(MCzrcadlo2.art);
    kit::ball(MCzrcadlo2.art, 0, -3, 5, palette::steel);  // their hinge
    MCzrcadlo1.rotation = 90;
    MCzrcadlo1.scaleY = -1;
}

void PlaneMirrors::addHandles() {
    stage::Drawing eye;
    kit::wholeEye(eye, eyeRadius, 0.3);
    MCoko.art.add(eye, stage::at(-kit::eyeLensX * eyeRadius, 0));  // light ends in its lens

    MCukazovatko_O =
        &addHandle("MCukazovatko_O", atAngle(0.6, 208), drawHandle, eyeArea, true, [this] {
            nastaveniOko();
            kolize();
        });
    MCukazovatko_S =
        &addHandle("MCukazovatko_S", atAngle(0.37, 118), drawHandle, candleArea, false, [this] {
            nastaveniSvicka();
            kolize();
        });
    // Between the other two: at no angle does a light's way to an image run below it.
    MCukazovatko3 = &addHandle("MCukazovatko3", {300, 375}, drawRayHandle, rayArea, true, [this] {
        if (isHeld) kresli();
    });
    MCukazovatko3->onPress = [this](auto&) {
        MCukazovatko3->startDrag(rayArea, true);
        isHeld = true;
        kresli();
    };
    MCukazovatko3->onRelease = [this](auto&) {
        MCukazovatko3->stopDrag();
        isHeld = false;
        MCpaprsekSvicka.pen.clear();
    };
    raise(MCsvicka);
    // The eye and the candle can be taken themselves, too, also by a broad finger.
    MCsvicka.pen.fill(0, 0).rect(-32, -32, 64, 2 * candleHeight + 32).endFill();
    MCoko.handCursor = MCsvicka.handCursor = true;
    MCsvicka.onPress = [this](auto&) { MCukazovatko_S->startDrag(candleArea); };
    MCoko.onPress = [this](auto&) { MCoko.startDrag(); };
    MCoko.onMove = [this](auto&) {
        if (!MCoko.isDragged()) return;
        const Point eye = MCoko.place(),
                    handle = atAngle(angleOf(eye), distance(eye, vertex) + eyeToHandle);
        MCukazovatko_O->moveTo(std::clamp(handle.x, eyeArea.x, eyeArea.right()),
                               std::clamp(handle.y, eyeArea.y, eyeArea.bottom()));
        nastaveniOko();
        kolize();
    };
    MCoko.onRelease = [this](auto&) { MCoko.stopDrag(); };
}

void PlaneMirrors::addControls() {
    MCciselnik.moveTo(484, 8);
    MCciselnik.setFormat(
        {.size = 20, .colour = 0x0000FF, .align = stage::TextFormat::right, .rightMargin = 6});
    MCciselnik.setRange(40, 179, 1, 55);
    MCciselnik.onChange = [this](double) {
        nastaveniZrcadlo();
        kolize();
    };
    add("degree").art.add(stage::formula("[°]", 20, palette::ink), stage::at(600, 12));
    card.finger = stage::Finger::through;
    raise(card);
    for (stage::CheckBox* box : CB) raise(*box);
    raise(MCciselnik);
    // A handle that is put down here stays within reach.
    for (Item* item : {MCukazovatko_O, MCukazovatko_S, MCukazovatko3}) raise(*item);
}

Item& PlaneMirrors::addHandle(const std::string& name, Point where, void (*draw)(stage::Drawing&),
                              const stage::Rect& rect, bool byMiddle, std::function<void()> moved) {
    Item& item = add(name);
    item.moveTo(where);
    draw(item.add("disc").art);
    item.handCursor = true;
    item.onPress = [&item, rect, byMiddle](auto&) { item.startDrag(rect, byMiddle); };
    item.onMove = [moved](auto&) { moved(); };
    item.onRelease = [&item, moved](auto&) {
        item.stopDrag();
        moved();
    };
    return item;
}

void PlaneMirrors::nastaveniZrcadlo() {
    uhel_2 = stage::radians(MCciselnik.value());
    MCzrcadlo2.rotation = 90 - MCciselnik.value();
    vytvorObrazy();
    vytvorStin();
}

void PlaneMirrors::nastaveniOko() {
    const double angle = angleOf(MCukazovatko_O->place());
    // The eye stands nearer to the vertex than its handle, and mustn't get behind the mirrors.
    constexpr double nearest = eyeToHandle + 30;  // px
    if (distance(MCukazovatko_O->place(), vertex) < nearest)
        MCukazovatko_O->moveTo(atAngle(angle, nearest));
    MCoko.moveTo(MCukazovatko_O->place() - Point{std::sin(angle), std::cos(angle)} * eyeToHandle);
    MCoko.rotation = 90 - stage::degrees(angleOf(MCoko.place()));
    vytvorObrazy();
}

// The candle's handle lies at its foot, or above its flame where the foot leaves the scene. It
// doesn't leave a finger that holds it.
void PlaneMirrors::nastaveniSvicka() {
    if (!MCukazovatko_S->isDragged())
        MCukazovatko_S->child("disc")->y = MCukazovatko_S->y > 320 ? -36 : 67;
    MCsvicka.moveTo(MCukazovatko_S->place());
    glow.moveTo(MCsvicka.place());
    vytvorObrazy();
}

// The eye and the candle stay before the second mirror, and on the scene. What was brought back
// follows its finger again 4 degrees before the mirror, or one that trembles there would throw it.
void PlaneMirrors::kolize() {
    const auto isBehind = [this](const Item& item, bool& cameBack) {
        cameBack = angleOf(item.place()) > uhel_2 - stage::radians(cameBack ? 4 : 0);
        return cameBack;
    };
    const auto bringBack = [this](Item& item, double angle, const stage::Rect& area,
                                  double lowest) {
        const Point p = atAngle(angle, std::min(distance(item.place(), vertex), 400.0));
        const double y = std::clamp(p.y, area.y, lowest);
        item.moveTo(std::clamp(p.x, area.x, area.right()), y);
        // An item that the scene's edge pushes towards or through the mirror goes back to `angle`.
        if (p.y > lowest || angleOf(item.place()) > uhel_2)
            item.x = vertex.x + (y - vertex.y) * std::tan(angle);
    };
    if (isBehind(MCoko, eyeCameBack)) {
        bringBack(*MCukazovatko_O, 2 * uhel_2 / 3, eyeArea, eyeArea.bottom());
        nastaveniOko();
    }
    if (isBehind(*MCukazovatko_S, candleCameBack)) {
        bringBack(*MCukazovatko_S, 3 * uhel_2 / 4, candleArea, 390);
        nastaveniSvicka();
    }
}

// All that lies behind the two mirrors.
void PlaneMirrors::vytvorStin() {
    MCpaprsekStin.pen.clear();
    MCpaprsekStin.pen.fill(0xE9FFFF, 0.8)
        .sector(vertex, mirrorLength, -270, 90 - MCciselnik.value())
        .endFill();
}

Point PlaneMirrors::reflect(Point p, int mirror) const {
    const Point s = direction(mirror), w = p - vertex;
    return vertex + s * (2 * (w.x * s.x + w.y * s.y)) - w;
}

std::optional<Point> PlaneMirrors::reflectionOf(const std::vector<Point>& chain, int mirror) const {
    const Point eye = MCoko.place(), image = chain.front();
    const Point where = onMirror(eye, image, mirror);
    const auto isBetween = [](double x, double a, double b) {
        return x > std::min(a, b) && x < std::max(a, b);
    };
    const bool isBehindMirror = chain.size() == 1 || (isBetween(where.x, image.x, eye.x) &&
                                                      isBetween(where.y, image.y, eye.y));
    if (!isOn(where, mirror) || !isBehindMirror) return std::nullopt;
    return where;
}

// Each chain of images begins with the candle in one mirror and goes on by turns in both, as long
// as the eye sees them.
void PlaneMirrors::vytvorObrazy() {
    for (std::size_t i = 0; i < MCobraz.size(); ++i) {
        CB[i]->visible = MCobraz[i]->visible = false;
        MCobraz[i]->stop();
    }
    MCpaprsekObraz.pen.clear();
    MCpaprsekObraz.pen.line(1.25, imageColour, 0.5);
    images.clear();
    std::array<std::vector<Point>, 2> chains{{{MCsvicka.place()}, {MCsvicka.place()}}};
    for (int n = 1; n <= mostReflections; ++n) {
        for (int firstMirror = 0; firstMirror < 2; ++firstMirror) {
            std::vector<Point>& chain = chains[firstMirror];
            if (chain.empty()) continue;
            const int mirror = (firstMirror + n + 1) % 2;
            chain.insert(chain.begin(), reflect(chain.front(), mirror));
            const std::vector<Point> imagesAlone(chain.begin(), chain.end() - 1);
            // Seen right over the vertex, the last images of both chains are one.
            const std::vector<Point>& other = chains[1 - firstMirror];
            const bool isShown = !other.empty() && distance(other.front(), chain.front()) < 1e-6;
            const auto reflection = reflectionOf(imagesAlone, mirror);
            if (reflection && !isShown)
                pridatSvicku({imagesAlone, mirror, *reflection});
            else
                chain.clear();
        }
    }
    card.pen.clear();
    if (!images.empty()) {
        stage::Rect r = boxCard;
        r.width *= double(images.size());
        kit::solidCard(card.pen, r);
    }
    for (std::size_t k = 0; k < MCobraz.size(); ++k)
        if (!CB[k]->visible || CB[k]->isOn()) udelejObraz(k);
}

void PlaneMirrors::pridatSvicku(const Image& image) {
    const std::size_t i = images.size();
    images.push_back(image);
    MCobraz[i]->moveTo(image.chain.front());
    // Its number stands on the side that the line to the mirror leaves free.
    Item& cislo = *MCobraz[i]->child("cislo");
    cislo.x = image.reflection.x > image.chain.front().x + 2 ? -35 : 20;
    // Behind the check boxes or the angle it would be lost: there it stands at the candle's foot.
    const double below = 2 * (MCciselnik.y + MCciselnik.height() - image.chain.front().y);
    cislo.y = below < 2 * candleHeight + 16 ? std::max(22.0, below) : 22;
    MCobraz[i]->visible = CB[i]->visible = true;
    MCobraz[i]->goPlay(MCsvicka.frame());  // it flickers as the candle does
    MCpaprsekObraz.pen.polyline({image.chain.front(), image.reflection});
}

// The way of the light: from the eye towards each image in turn, to the mirror that makes it.
void PlaneMirrors::udelejObraz(std::size_t k) {
    stage::Drawing& d = lightWays[k]->pen;
    d.clear();
    if (k >= images.size() || !CB[k]->isOn()) return;
    std::vector<Point> path{MCoko.place()};
    int mirror = images[k].mirror;
    for (Point image : images[k].chain) {
        path.push_back(onMirror(path.back(), image, mirror));
        mirror = 1 - mirror;
    }
    path.push_back(MCsvicka.place());
    d.line(1.5, rayColour).polyline(path).noLine();
    for (std::size_t i = 1; i < path.size(); ++i) {  // towards the eye
        const Point middle = (path[i] + path[i - 1]) * 0.5, v = path[i - 1] - path[i];
        stage::Drawing arrow;
        kit::arrowHead(arrow, rayColour, stage::degrees(std::atan2(v.y, v.x)), 10);
        d.add(arrow, stage::at(middle));
    }
}

// A ray from the candle towards the handle, with all its reflections.
void PlaneMirrors::kresli() {
    constexpr int most = 7;
    std::vector<Point> path{MCsvicka.place()};
    Point v = MCukazovatko3->place() - path[0];
    if (v == Point{}) return;
    std::optional<int> last;  // the mirror that the ray comes from
    for (int i = 0; i < most; ++i) {
        const Point from = path.back();
        std::optional<int> next;
        for (int mirror : {0, 1}) {
            if (mirror == last) continue;
            const Point P = onMirror(from, from + v, mirror);
            const bool isAhead = (P.x - from.x) * v.x + (P.y - from.y) * v.y > 0;
            if (!isFinite(P) || !isOn(P, mirror) || !isAhead) continue;
            path.push_back(P);
            next = mirror;
            break;
        }
        if (!next) {
            path.push_back(from + v * (1000 / distance({}, v)));
            break;
        }
        v = reflect(vertex + v, *next) - vertex;
        last = next;
    }
    MCpaprsekSvicka.pen.clear();
    MCpaprsekSvicka.pen.line(1.5, rayColour).polyline(path);
}

}  // namespace

const stage::Registration here = stage::simulation<PlaneMirrors>("opt_zrcadla");

}  // namespace opt_zrcadla
