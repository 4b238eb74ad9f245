// What holds the machine: the board, the two consoles, the crossbar; and the room around it.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/text.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;

namespace {

// Polished wood: its edges, then the faces that look up, to the front and to the side.
struct Wood {
    Colour edge, top, front, side;
};
constexpr Wood barvaDeska{0x7D3C4A, 0x5E222F, 0x752B3B, 0x843042};    // the board
constexpr Wood barvaKonzole{0xDB7128, 0x874213, 0x924714, 0x9B5321};  // consoles, crossbar

// px of the machine
constexpr double boardBack = 150, boardFront = -260, boardSide = 305;
constexpr double boardBottom = 445;
constexpr Point3 roomCorner{300, -500, boardBottom};  // where the two walls meet the floor

// The edges of the board where one sees through it, against the dark floor.
const stage::LineStyle clearEdge{.width = 1.25, .colour = 0xB07482};

constexpr Colour leftWall = 0x1F4870, rightWall = 0x143A60;

// Faces of one piece of wood. The grain runs from a face's first corner to its second one.
class Plank {
public:
    Plank(Drawing& pen, const MachineView& view, Colour edge) : pen(pen), view(view), edge(edge) {}

    void face(Colour colour, const std::vector<Point3>& corners, int grain = 0) {
        std::vector<Point> points;
        for (const Point3& corner : corners) points.push_back(view.onLayer(corner));
        pen.line(tloustkaCary, edge).fill(colour).polygon(points).endFill();
        for (int i = 1; i < grain; ++i) {  // not quite evenly, some catch the light
            const double t = (i + 0.35 * std::sin(2.4 * i)) / grain;
            const bool isLight = i % 3 == 0;
            const Point a = points[0] + (points[3] - points[0]) * t,
                        b = points[1] + (points[2] - points[1]) * t;
            pen.line(isLight ? 2 : 1.25, isLight ? 0xFFFFFF : 0, isLight ? 0.08 : 0.17);
            pen.moveTo(a).lineTo(b);
        }
        pen.noLine();
    }

private:
    Drawing& pen;
    const MachineView& view;
    const Colour edge;
};

// Letters of brass, as they read with the y axis to the right and the x axis up.
Drawing brassLetters(const char* text, double size) {
    const stage::TextFormat format{.size = size,
                                   .colour = stage::mix(stage::palette::brass, 0xFFFFFF, 0.15),
                                   .bold = true,
                                   .face = "Times New Roman"};
    const stage::TextSize extent = stage::measure(text, format);
    Drawing letters;
    letters.add(stage::outlines(text, format), stage::at(-extent.width / 2, -extent.height / 2));
    return letters;
}

// A soft shadow on the board, under something round.
void drawShadow(Drawing& pen, const MachineView& view, Point3 middle, double radius) {
    for (const double margin : {2, 9}) {
        std::vector<Point> points;
        for (int angle = 0; angle < 360; angle += 12) {
            const double a = stage::radians(angle), r = radius + margin;
            points.push_back(view.onLayer(middle + Point3{r * std::cos(a), r * std::sin(a)}));
        }
        pen.fill(0, 0.18).polygon(points).endFill();
    }
}

}  // namespace

void Machine::buildFrame() {
    // Where the two walls meet.
    constexpr double height = 4000;
    MCstenaLdoplnit.art.line(2, 0x0C1219, 0.3).moveTo(0, 0).lineTo(0, -height).noLine();
    MCstenaRdoplnit.art.line(1, 0xFFFFFF, 0.12).moveTo(1.5, 0).lineTo(1.5, -height).noLine();

    // On the front face x runs up, y to the right; on the side face x runs to the back, y down.
    MCtolmire.art.add(brassLetters("WIMSHURST", 26), {0, 1, -1, 0, 5, 0});
    MCemail.art.add(brassLetters("1883", 26), stage::at(-55, -10));
}

// The walls darken what lies behind them: the room's floor in the light of its lamp.
void Machine::nakresliPozadi() {
    const Point corner = view.onScene(roomCorner);
    const auto drawWall = [&](Item& item, Point foot, double sign, Colour colour) {
        item.moveTo(corner);
        item.rotation = stage::degrees(std::atan2(foot.y, foot.x));
        // Along the wall's foot, aside and up, past any screen's edge; then in the item's own px.
        constexpr double far = 4000;  // px
        const Point u = foot * (1 / std::hypot(foot.x, foot.y)), end = u * (sign * far);
        std::vector<Point> corners{{}, end, {sign * far, end.y}, {sign * far, -far}, {0, -far}};
        for (Point& p : corners) p = {p.x * u.x + p.y * u.y, p.y * u.x - p.x * u.y};
        item.pen.clear();
        item.pen.fill(colour, 0.6).polygon(corners).endFill();
    };
    drawWall(MCstenaLdoplnit2, view.POSUN_Z, -1, leftWall);
    drawWall(MCstenaRdoplnit2, view.POSUN_X, 1, rightWall);
    for (Film* edge : {&MCstenaLdoplnit, &MCstenaRdoplnit}) edge->moveTo(corner);
}

void Machine::lightFloor(Drawing& art) {
    constexpr double lightReach = 950, far = 4000;  // px
    art.clear();
    art.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0.1, 0x9C7A55}, {1, 0x1B1510}},
        .box = {STRED.x - lightReach, STRED.y - lightReach, 2 * lightReach, 2 * lightReach}});
    art.rect(-far, -far, 2 * far, 2 * far).endFill();
}

void Machine::nakresliDesku() {
    const double f = boardFront, r = boardBack, s = boardSide, t = boardTop, b = boardBottom;
    view.layAcross(MCtolmire, {f, 0, 430});
    MCtolmire.scaleX = -MCtolmire.scaleX;
    view.layAlong(MCemail, {0, s, 435});

    Drawing &board = wiped(MCpaprsekDeska), &floor = wiped(boardShadow);
    if (model.VYSVETLENI >= 2) {
        drawStrip();
        board.line(clearEdge);
        Line edges = line(board);
        edges.from({f, s, t}).to({r, s, t}).to({r, -s, t}).to({f, -s, t});
        edges.to({f, -s, b}).to({f, s, b}).to({f, s, t});
        edges.from({r, s, t}).to({r, s, b}).to({f, s, b});
        edges.from({r, -s, t}).to({r, -s, b}).to({r, s, b});
        edges.from({r, -s, b}).to({f, -s, b});
        return;
    }

    const auto addOutline = [&](double o) {
        floor.polygon({view.onLayer({f - o, s + o, b}), view.onLayer({r + o, s + o, b}),
                       view.onLayer({r + o, -s - o, b}), view.onLayer({f - o, -s - o, b})});
    };
    for (int i = 1; i <= 10; ++i) {  // its shadow, soft at the rim
        floor.fill(0, 0.04);
        addOutline(2 * i);
        addOutline(0);
        floor.endFill();
    }

    Plank plank(board, view, barvaDeska.edge);
    plank.face(barvaDeska.top, {{r, -s, t}, {r, s, t}, {f, s, t}, {f, -s, t}}, 11);
    plank.face(barvaDeska.front, {{f, -s, t}, {f, s, t}, {f, s, b}, {f, -s, b}}, 5);
    plank.face(barvaDeska.side, {{f, s, t}, {r, s, t}, {r, s, b}, {f, s, b}});
    if (model.VYSVETLENI == 0) {
        for (const Side& side : sides) drawShadow(board, view, {jarX, side.y(), t}, 58);
        drawShadow(board, view, {-115, 0, t}, 40);
    }
    drawShadow(board, view, {115, 0, t}, 40);
}

// One sees through the board to the strip that joins the jars' outsides. The board's upper front
// edge lies before it.
void Machine::drawStrip() {
    Drawing& pen = wiped(MCpaprsekSpojka);
    Line strip = line(pen);
    pen.line(tloustkaCary, barvaOsa);
    strip.face(0x999999, {{-140, 160, 405},
                          {-140, 180, 405},
                          {-160, 180, 405},
                          {-160, 160, 405},
                          {-160, 40, 425},
                          {-160, -40, 425},
                          {-160, -160, 405},
                          {-160, -180, 405},
                          {-140, -180, 405},
                          {-140, -160, 405},
                          {-140, -40, 425},
                          {-140, 40, 425}});
    pen.line(clearEdge);
    strip.from({boardFront, -boardSide, boardTop}).to({boardFront, boardSide, boardTop});
}

void Machine::nakresliKonzoliFront() {
    const bool isExplained = model.VYSVETLENI > 0;
    view.layAcross(MCosaVpredu, {isExplained ? -90.0 : -105.0, 0, OSA_Y});
    view.layAcross(MCosaVpredu2, {-100, 0, OSA_Y});

    const auto [edge, top, front, side] = barvaKonzole;
    Plank plank(wiped(MCpaprsekKonzoleFront), view, edge);
    const auto drawSide = [&, side = side](double y) {
        plank.face(side, {{-140, 40 * y, 395},
                          {-140, 40 * y, 405},
                          {-90, 40 * y, 405},
                          {-90, 20 * y, -25},
                          {-100, 20 * y, -25},
                          {-100, 40 * y, 395}});
    };
    drawSide(-1);
    plank.face(front, {{-100, -20, -25}, {-100, -40, 395}, {-100, 40, 395}, {-100, 20, -25}}, 7);
    plank.face(top, {{-100, 20, -25}, {-100, -20, -25}, {-90, -20, -25}, {-90, 20, -25}});
    plank.face(top, {{-140, 40, 395}, {-140, -40, 395}, {-100, -40, 395}, {-100, 40, 395}}, 5);
    plank.face(front, {{-140, 40, 395}, {-140, 40, 405}, {-140, -40, 405}, {-140, -40, 395}});
    drawSide(1);
}

void Machine::nakresliKonzoliBack() {
    view.layAcross(MCosaVzadu, {-90, 0, OSA_Y});
    const auto [edge, top, front, side] = barvaKonzole;
    Plank plank(wiped(MCpaprsekKonzoleBack), view, edge);
    // The leg alone stands once more before the axles that come out of it.
    Plank leg(wiped(backConsoleLeg), view, edge);

    plank.face(front, {{140, 40, 395}, {140, 40, 405}, {140, -40, 405}, {140, -40, 395}});
    plank.face(top, {{140, 40, 395}, {140, -40, 395}, {100, -40, 395}, {100, 40, 395}}, 5);
    plank.face(side, {{90, -40, 395}, {90, -20, -25}, {100, -20, -25}, {100, -40, 395}});
    plank.face(side, {{140, 40, 395},
                      {140, 40, 405},
                      {90, 40, 405},
                      {90, 20, -25},
                      {100, 20, -25},
                      {100, 40, 395}});
    leg.face(side, {{100, 40, 395}, {90, 40, 395}, {90, 20, -25}, {100, 20, -25}});
    for (Plank* piece : {&plank, &leg}) {
        piece->face(top, {{100, 20, -25}, {100, -20, -25}, {90, -20, -25}, {90, 20, -25}});
        piece->face(front, {{90, -20, -25}, {90, -40, 405}, {90, 40, 405}, {90, 20, -25}}, 7);
    }
}

void Machine::nakresliPricku() {
    const auto [edge, top, front, side] = barvaKonzole;
    const double f = -160, r = -140, s = 305, t = -25, b = 25;
    Plank plank(wiped(MCpaprsekPricka), view, edge);
    plank.face(top, {{f, -s, t}, {f, s, t}, {r, s, t}, {r, -s, t}}, 3);
    plank.face(front, {{f, -s, t}, {f, s, t}, {f, s, b}, {f, -s, b}}, 8);
    plank.face(side, {{f, s, t}, {r, s, t}, {r, s, b}, {f, s, b}});
}

}  // namespace ele_wimshurst
