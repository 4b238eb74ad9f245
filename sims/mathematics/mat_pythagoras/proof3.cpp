// Third proof. Four triangles frame the square on c; with the small square between them they are
// also the squares on a and b, side by side.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/steps.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr int mezera = 2;         // px between a letter and its side
constexpr int otocit90 = 90;      // degrees
constexpr double figureGap = 15;  // px between the two figures

class Cpytagoras3 : public Item {
public:
    Cpytagoras3();

private:
    struct Label {
        Item* item;
        double w, h;  // px
    };
    Label label(const char* name, const char* text, double size = 24);
    static void showAt(const Label&, Point middle);
    void setTracks();

    void nastaveni();             // as at first
    void nakresliTrojuhelnik1();  // the one that the user shapes
    void presun();                // after the handle at the right angle has moved
    void makeRoom();              // before the proof

    void prepareProof();
    void addPhase(std::function<bool()> work);  // frame by frame, until it says that it is done
    bool slide(Item&, Point from, Point way);
    bool quarterTurn(Item&);
    void copyFigure();
    bool moveRightFigure();
    void labelRightFigure();
    void drawPieces();

    // The triangle with its right angle at the origin, its side a up and b to the right; and the
    // same turned, so that the next copy can turn about the origin.
    enum Shape { S1, S2, S3, S4, S5 };
    void nakresli(Item&, Shape) const;

    double a = 0, b = 0;   // px: the upright leg, the lying one
    double d = 0;          // px: the side of the small square
    int odstup = 0;        // px from the left figure to the right one
    double shortest = 60;  // px: no leg can be dragged shorter
    kit::Steps proof;
    bool kreslit = false;  // it runs
    bool ukoncit = false;  // it halts when the present phase ends

    // The first is the one that the user shapes; then its three copies. Their twins make up the
    // right figure.
    std::array<Item*, 4> triangles{&add("MCtrojuhelnik1"), &add("MCtrojuhelnik2"),
                                   &add("MCtrojuhelnik3"), &add("MCtrojuhelnik4")};
    std::array<Item*, 4> twins{&add("MCtrojuhelnik11"), &add("MCtrojuhelnik22"),
                               &add("MCtrojuhelnik33"), &add("MCtrojuhelnik44")};
    std::vector<Item*> labels;  // all of those below
    // The small square, and those on a and b.
    Item &MCstred = add("MCstred"), &MCctverecA = add("MCctverecA"),
         &MCctverecB = add("MCctverecB");

    Label MCa1 = label("MCa1", "a"), MCb1 = label("MCb1", "b"), MCc1 = label("MCc1", "c");
    Label MCc2 = label("MCc2", "c"), MCc3 = label("MCc3", "c"), MCc4 = label("MCc4", "c");
    Label MCa11 = label("MCa11", "a"), MCa22 = label("MCa22", "a");
    Label MCb11 = label("MCb11", "b"), MCb22 = label("MCb22", "b");
    Label MCba = label("MCba", "b - a", 16), MCba2 = label("MCba2", "b - a", 16);
    Label MCab = label("MCab", "a - b", 16), MCab2 = label("MCab2", "a - b", 16);

    kit::RunButtons buttons{*this, runPlace, runButtonSize};
    SpeedControl speed{*this, speedPlace};
    Item& MCukazovatko2 = addHandle(*this, "MCukazovatko2", kit::Ways::everywhere);
    Item& MCukazovatkoV = addHandle(*this, "MCukazovatkoV", kit::Ways::upright);
    Item& MCukazovatkoH = addHandle(*this, "MCukazovatkoH", kit::Ways::aside);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) proof.frame();
                                   }};
};

Cpytagoras3::Label Cpytagoras3::label(const char* name, const char* text, double size) {
    constexpr double margin = 4;  // px: so much is free around its letters
    Item& item = addLabel(*this, name, text, size);
    kit::softGround(item, stage::palette::paper);
    const stage::Rect r = item.art.bounds();
    item.art.fill(0, 0);
    item.art.rect(r.x - margin, r.y - margin, r.width + 2 * margin, r.height + 2 * margin)
        .endFill();
    labels.push_back(&item);
    return {&item, item.width(), item.height()};
}

void Cpytagoras3::showAt(const Label& label, Point middle) {
    label.item->moveTo(middle);
    label.item->visible = true;
}

Cpytagoras3::Cpytagoras3() {
    const Point rightAngle{370, 178};  // so its copies stay on the scene on their whole way
    MCukazovatko2.moveTo(rightAngle);
    MCukazovatkoV.moveTo(rightAngle - Point{0, 126});
    MCukazovatkoH.moveTo(rightAngle + Point{168, 0});
    triangles[0]->moveTo(rightAngle);
    setTracks();
    kit::dragWithin(MCukazovatko2, {30, 30, sceneSize.width / 2 - 60, sceneSize.height - 60},
                    [this] {
                        shortest = 10;  // from now on
                        presun();
                    });

    const auto start = [this](bool onePhase) {
        if (proof.over()) nastaveni();
        if (MCukazovatko2.visible) makeRoom();
        MCukazovatkoV.visible = MCukazovatkoH.visible = MCukazovatko2.visible = false;
        ukoncit = onePhase;
        kreslit = true;
    };
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit && !ukoncit; });
    buttons.tlacitkoG.onTap = [start](auto&) { start(false); };
    buttons.tlacitkoY.onTap = [start](auto&) { start(true); };
    buttons.tlacitkoR.onTap = [this](auto&) { nastaveni(); };
    nastaveni();
    akceKresleni.start();
}

void Cpytagoras3::setTracks() {
    constexpr double way = 200;  // px
    const Point p = triangles[0]->place();
    const auto changed = [this] { nakresliTrojuhelnik1(); };
    kit::dragWithin(MCukazovatkoH, {p.x + shortest, p.y, way, 0}, changed);
    kit::dragWithin(MCukazovatkoV, {p.x, p.y - shortest - way, 0, way}, changed);
}

void Cpytagoras3::nastaveni() {
    kreslit = false;
    MCukazovatkoV.visible = MCukazovatkoH.visible = MCukazovatko2.visible = true;
    for (Item* item : {triangles[0], triangles[1], triangles[2], triangles[3], twins[0], twins[1],
                       twins[2], twins[3], &MCstred, &MCctverecA, &MCctverecB}) {
        item->pen.clear();
        item->rotation = 0;
    }
    for (std::size_t i = 1; i < triangles.size(); ++i) triangles[i]->moveTo(triangles[0]->place());
    for (Item* label : labels) label->visible = false;
    prepareProof();
    nakresliTrojuhelnik1();
}

void Cpytagoras3::nakresliTrojuhelnik1() {
    const Point p = triangles[0]->place();
    a = p.y - MCukazovatkoV.y;
    b = MCukazovatkoH.x - p.x;
    d = std::max(a, b) - std::min(a, b);
    odstup = int(a + b + figureGap);
    nakresli(*triangles[0], S1);
    showAt(MCa1, p + Point{MCa1.w / 2 + mezera, -a / 2});
    showAt(MCb1, p + Point{b / 2 - MCb1.w / 2, -MCb1.h / 2 - mezera});
    showAt(MCc1, p + Point{b / 2 + MCc1.w / 2, -a / 2 - MCc1.h / 2});
    nakresli(*triangles[1], S1);
}

// The whole triangle goes with its handle.
void Cpytagoras3::presun() {
    const Point p = MCukazovatko2.place();
    triangles[0]->moveTo(p);
    triangles[1]->moveTo(p);
    MCukazovatkoV.moveTo(p.x, p.y - a);
    MCukazovatkoH.moveTo(p.x + b, p.y);
    setTracks();
    nakresliTrojuhelnik1();
}

// Both figures, each a + b wide, end within the scene: a large triangle moves to the left, a low
// one up, and one that is too large even so shrinks.
void Cpytagoras3::makeRoom() {
    constexpr double margin = 24;  // px: for letters and handles
    constexpr double widest = (sceneSize.width - figureGap) / 2 - margin;
    const double share = std::min(1.0, widest / (a + b));
    a *= share;
    b *= share;
    const Point p = MCukazovatko2.place();
    const double farthest = sceneSize.width - margin - b - figureGap - (a + b);
    MCukazovatko2.moveTo(std::min(std::max(p.x, a + margin), farthest),
                         std::min(std::max(p.y, a + margin), runPlace.y - margin - b));
    presun();
}

void Cpytagoras3::nakresli(Item& item, Shape shape) const {
    const std::vector<Point> corners[] = {{{0, 0}, {0, -a}, {b, 0}},
                                          {{0, 0}, {0, a}, {b, a}},
                                          {{0, 0}, {-a, 0}, {-a, b}},
                                          {{0, 0}, {0, -a}, {-b, -a}},
                                          {{0, 0}, {a, 0}, {a, -b}}};
    item.pen.clear();
    drawPolygon(item.pen, corners[shape], zelena, zelenaT);
}

// --- The proof

// A step of a slide; true: it has gone all its way.
bool Cpytagoras3::slide(Item& item, Point from, Point way) {
    constexpr double dust = 1e-6;  // px: what a sum of steps may lack
    item.moveTo(item.place() + way * (1 / speed.pomer));
    if (distance(item.place(), from) < distance(way, {}) - dust) return false;
    item.moveTo(from + way);
    return true;
}

// A step of a quarter turn.
bool Cpytagoras3::quarterTurn(Item& item) {
    item.rotation += otocit90 / speed.pomer;
    if (item.rotation < otocit90) return false;
    item.rotation = otocit90;
    return true;
}

void Cpytagoras3::addPhase(std::function<bool()> work) {
    proof.until([this, work = std::move(work)] {
        if (!work()) return false;
        if (ukoncit) kreslit = false;
        return true;
    });
}

void Cpytagoras3::prepareProof() {
    const auto atOnce = [this](auto work) {
        addPhase([work] {
            work();
            return true;
        });
    };
    proof = {};
    // A copy slides along c; then its origin is the corner that it turns about.
    addPhase([this] {
        const Point rightAngle = triangles[0]->place();
        if (!slide(*triangles[1], rightAngle, {b, a})) return false;
        triangles[1]->moveTo(rightAngle + Point{b, 0});
        nakresli(*triangles[1], S2);
        return true;
    });
    addPhase([this] {
        if (!quarterTurn(*triangles[1])) return false;
        triangles[2]->moveTo(triangles[1]->place());
        nakresli(*triangles[2], S3);
        showAt(MCc2, triangles[1]->place() + Point{-a / 2 + MCc2.w / 2, b / 2 + MCc2.h / 2});
        return true;
    });
    // The next one goes on from there, and the last.
    addPhase([this] { return slide(*triangles[2], triangles[1]->place(), {-a, b}); });
    addPhase([this] {
        if (!quarterTurn(*triangles[2])) return false;
        triangles[3]->moveTo(triangles[2]->place());
        nakresli(*triangles[3], S4);
        showAt(MCc3, triangles[2]->place() + Point{-b / 2 - MCc3.w / 2, -a / 2 + MCc3.h / 2});
        return true;
    });
    addPhase([this] { return slide(*triangles[3], triangles[2]->place(), {-b, -a}); });
    addPhase([this] {
        if (!quarterTurn(*triangles[3])) return false;
        for (std::size_t i = 0; i < triangles.size(); ++i) twins[i]->moveTo(triangles[i]->place());
        return true;
    });
    atOnce([this] { copyFigure(); });
    addPhase([this] { return moveRightFigure(); });
    proof.wait(12);
    atOnce([this] { drawPolygon(MCstred.pen, square(d), zelena, zelenaT); });
    proof.wait(9);
    // Two triangles of the right figure go to the other two.
    const auto atFirst = [this](int i) { return triangles[i]->place() + Point{double(odstup), 0}; };
    addPhase([=, this] { return slide(*twins[3], atFirst(3), {b, a}); });
    addPhase([=, this] {
        if (!slide(*twins[0], atFirst(0), {-a, b})) return false;
        labelRightFigure();
        return true;
    });
    proof.wait(18);
    atOnce([this] { drawPolygon(MCctverecA.pen, square(a), modra, 0x999999); });
    proof.wait(9);
    atOnce([this] { drawPolygon(MCctverecB.pen, square(b), cervena, 0x999999); });
    proof.wait(9);
    atOnce([this] { drawPieces(); });
    proof.once([this] { kreslit = false; });
}

// An exact copy of the figure lies on it.
void Cpytagoras3::copyFigure() {
    const Shape shapes[] = {S1, S3, S4, S5};
    for (std::size_t i = 0; i < twins.size(); ++i) nakresli(*twins[i], shapes[i]);
    MCc1.item->visible = true;
    showAt(MCc4, triangles[3]->place() + Point{a / 2 - MCc4.w / 2, -b / 2 - MCc4.h / 2});
}

bool Cpytagoras3::moveRightFigure() {
    const int frames = std::max(int(speed.pomer / 2), 1);
    for (Item* t : twins) t->x += double(odstup) / frames;
    if (twins[0]->x < triangles[0]->x + odstup) return false;
    for (std::size_t i = 0; i < twins.size(); ++i) twins[i]->x = triangles[i]->x + odstup;
    MCstred.moveTo(b > a ? twins[0]->place() : Point{twins[2]->x, twins[3]->y});
    return true;
}

void Cpytagoras3::labelRightFigure() {
    const Point p = triangles[0]->place();
    const Point o = p + Point{double(odstup), 0};
    // Beside the middle of its side; lower, where the left figure's corner ends there.
    const double middle = b - a / 2;
    const double height = std::abs(middle) < MCa11.h ? b / 2 : middle;
    showAt(MCa11, o + Point{-a - MCa11.w / 2 - mezera, height});
    showAt(MCa22, o + Point{-a / 2, b - a - MCa22.h / 2 - mezera});
    showAt(MCb11, o + Point{b + MCb11.w / 2 + mezera, b / 2});
    showAt(MCb22, o + Point{b / 2, -MCb22.h / 2 - mezera});
    const Label& difference = b > a ? MCba : MCab;
    const Label& difference2 = b > a ? MCba2 : MCab2;
    const Point place{(b - a) / 2, (b - a) - difference.h / 2 - mezera};
    showAt(difference, p + place);
    // Above a short b it would lie on the letter a: there it stands below the edge.
    const bool isCrowded = a > b && b < difference.w + MCa22.w;
    showAt(difference2, o + place + Point{0, isCrowded ? difference.h + 2 * mezera : 0});
    MCctverecA.moveTo(o + Point{-a, b - a});
    MCctverecB.moveTo(o);
}

// The five pieces, inside the squares on a and b.
void Cpytagoras3::drawPieces() {
    const double r = b - a;
    Drawing& pen = MCctverecB.pen;
    pen.line(1, bila);
    pen.moveTo(-a, r).lineTo(r, b);
    if (b > a) {
        pen.lineTo(b, 0);
        pen.moveTo(r, 0).lineTo(r, b);
        pen.moveTo(0, r).lineTo(r, r);
    } else {
        pen.lineTo(r, r);
        pen.moveTo(r, 0).lineTo(0, 0);
        pen.moveTo(r, b).lineTo(b, 0);
    }
    pen.noLine();
}

}  // namespace

stage::Owned proof3() { return std::make_unique<Cpytagoras3>(); }

}  // namespace mat_pythagoras
