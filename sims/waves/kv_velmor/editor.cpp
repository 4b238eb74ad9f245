#include "sims/waves/kv_velmor/editor.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "common/info_panel.h"
#include "stage/text.h"

namespace kv_velmor {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// --- Pieces

// Both ends together may send so many rods: their drives take six seconds at most.
constexpr int mostRods = 120;

// The presets: 1 for a fixed left end, the train that it sends, a piece in three characters, and
// behind the | the same for the right one.
const std::string poleUlozeno[] = {"1V1+|0V1-", "1P1+|1P1-", "1V1+V1+V1+V1+V1+V1+|1",
                                   "1V1+V1+V1+|1V1+V1+V1+", "0V2+V2+V2+|0"};
constexpr int storedCount = std::size(poleUlozeno);

constexpr std::string_view offeredSizes = "125";

// --- Pictures, px

constexpr double tableWidth = 440, tableHeight = 114;
constexpr double margin = 5, buttonSize = 36, pitch = 39;
constexpr double stripY = 17;
constexpr double stripX = 106;  // the left end of the strip that shows the trains
constexpr double stripLength = 228;
constexpr double tenRods = 18;   // their length
constexpr double overlap = 1.2;  // of one picture over the next
constexpr double waveHeight = 12;

// Each side in the colour of its post on the board.
stage::Colour sideColour(bool atLeft) { return atLeft ? 0x0082B4 : 0xB83AB8; }

// Half a sine from (x, 0), upward or downward, with a short foot before and behind it.
void drawHalfWave(Drawing& art, double x, double length, double height, double foot = 0) {
    art.moveTo(x, 0);
    for (int i = 0; i <= 12; ++i) {
        art.lineTo(x + foot + (length - 2 * foot) * i / 12, -height * std::sin(stage::pi * i / 12));
    }
    art.lineTo(x + length, 0);
}

void drawGap(Drawing& art, double x, double length) {
    art.line(1.25, palette::softInk).moveTo(x, 0).lineTo(x + length, 0);
    art.moveTo(x, -3).lineTo(x, 3).moveTo(x + length, -3).lineTo(x + length, 3).noLine();
}

// The end of a row: held in a clamp, or on a ring that slides along its pole. `direction`: outward.
void drawEnd(Drawing& art, bool isHeld, int direction) {
    if (isHeld) {
        art.line(1, palette::ink).fill(palette::steel);
        art.rect(direction > 0 ? 0 : -7, -15, 7, 30).endFill();
        for (int y = -12; y <= 12; y += 6) {
            art.line(1, palette::softInk).moveTo(direction * 7, y).lineTo(direction * 11, y + 4);
        }
        art.noLine().fill(palette::ink).circle(0, 0, 2.5).endFill();
        return;
    }
    art.line(2, palette::softInk).moveTo(direction * 5, -15).lineTo(direction * 5, 15);
    art.line(2, palette::halt).ellipse(direction * 5, 0, 5, 3).noLine();
}

void drawFace(Drawing& art, stage::ButtonState state = stage::ButtonState::up) {
    stage::drawPlainButton(art, buttonSize, buttonSize, state);
}

// What the six buttons of a side add: a half-wave, a wave, each both ways, a gap; the last deletes.
void drawSign(Drawing& art, int j, bool atLeft) {
    Drawing sign;
    sign.line(1, palette::rule).moveTo(-13, 0).lineTo(13, 0);
    const double upward = j % 2 == 0 ? 1 : -1;
    sign.line(2.25, sideColour(atLeft));
    if (j < 2) drawHalfWave(sign, -7, 14, 10 * upward);
    if (j == 2 || j == 3) {
        drawHalfWave(sign, -13, 13, 10 * upward);
        drawHalfWave(sign, 0, 13, -10 * upward);
    }
    if (j == 4) drawGap(sign, -9, 18);
    if (j == 5) {
        sign.clear();
        sign.line(1.75, palette::halt).polygon({{-13, 0}, {-6, -8}, {12, -8}, {12, 8}, {-6, 8}});
        sign.moveTo(-1, -3.5).lineTo(6, 3.5).moveTo(6, -3.5).lineTo(-1, 3.5);
    }
    sign.noLine();
    art.add(sign, stage::at(buttonSize / 2, buttonSize / 2));
}

void drawMultiple(Drawing& art, int frame) {
    drawFace(art);
    const char* const texts[] = {"×1", "×2", "×½"};
    const stage::TextFormat format{.size = 17, .colour = palette::ink, .bold = true};
    const stage::TextSize extent = stage::measure(texts[frame - 1], format);
    art.add(stage::outlines(texts[frame - 1], format),
            stage::at((buttonSize - extent.width) / 2, (buttonSize - extent.height) / 2));
}

void drawArrow(Drawing& art, int direction, stage::ButtonState state) {
    drawFace(art, state);
    const double s = buttonSize / 2;
    art.line(3, palette::accent)
        .polyline(
            {{s - 7, s - 4.0 * direction}, {s, s + 4.0 * direction}, {s + 7, s - 4.0 * direction}})
        .noLine();
}

void drawStart(Drawing& art, stage::Colour colour, double shift) {
    art.fill(colour).roundRect(0, 0, 54, 75, 9).endFill();
    art.fill(palette::card)
        .polygon({{16, 21 + shift}, {42, 37.5 + shift}, {16, 54 + shift}})
        .endFill();
}

}  // namespace

std::vector<bool> Piece::halfWaves(bool atLeft) const {
    const bool plus = sign == '+';
    if (kind == 'M') return {};
    if (kind == 'P') return {!plus};
    const bool first = plus == atLeft;
    return {first, !first};
}

int Table::Side::length() const {
    int sum = 0;
    for (const Piece& piece : train) sum += piece.length();
    return sum;
}

Piece Table::Side::pieceOf(std::size_t button) const {
    return {"PPVVM"[button], size, "+-+-_"[button]};
}

// --- What stands on it

Table::Table(globalniVelmor& state, std::vector<CvlnaVelmor>& VLNY)
    : state(state),
      VLNY(VLNY),
      MCnastaveni(add("MCnastaveni")),
      MCtabulkaMove(add("MCtabulkaMove")) {
    kit::card(art, {0, 0, tableWidth, tableHeight});
    addStrip();
    addButtons(L);
    addButtons(R);
    addMiddle();
    addHandle();
    nastaveniVln();
}

void Table::addStrip() {
    MCnastaveni.moveTo(stripX, stripY);
    MCnastaveni.art.line(1, palette::rule).moveTo(0, 0).lineTo(stripLength, 0).noLine();
    for (Side* s : {&L, &R}) {
        const int direction = s->atLeft ? -1 : 1;
        const auto look = [direction](Drawing& d, int frame) { drawEnd(d, frame == 2, direction); };
        s->endPicture =
            &MCnastaveni.add<stage::Film>(s->atLeft ? "MCkonecL" : "MCkonecR", 2, look, false);
        s->endPicture->x = s->atLeft ? 0 : stripLength;
    }
}

void Table::addButton(Side& s, int j, Point place, std::function<void()> tapped) {
    const char* const names[] = {"bPulVlna", "bPulVlna", "bVlna", "bVlna", "bMezera", "bDelete"};
    const std::string side = s.atLeft ? "L" : "R";
    const bool isSecond = j == 1 || j == 3;

    Item& substitute = add("bNic" + side + std::to_string(j));
    drawFace(substitute.art);
    drawSign(substitute.art, j, s.atLeft);
    substitute.alpha = 0.3;
    auto& b =
        add<stage::Button>(names[j] + side + (isSecond ? "2" : ""), "", buttonSize, buttonSize);
    b.setLook([j, atLeft = s.atLeft](Drawing& d, stage::ButtonState press) {
        drawFace(d, press);
        drawSign(d, j, atLeft);
    });
    b.onTap = [tapped](auto&) { tapped(); };
    b.moveTo(place);
    substitute.moveTo(place);
    s.buttons.push_back(&b);
    s.substitutes.push_back(&substitute);
}

// The upper row adds waves; in the lower one are gap, deletion, size and, outermost, the end
// itself.
void Table::addButtons(Side& s) {
    const double leftX = s.atLeft ? margin : tableWidth - margin - 3 * pitch - buttonSize;
    const double topY = tableHeight - margin - pitch - buttonSize;
    const auto lowerPlace = [&](int fromEnd) {
        return Point{leftX + pitch * (s.atLeft ? fromEnd : 3 - fromEnd), topY + pitch};
    };
    for (int j = 0; j < 5; ++j) {
        const Point place = j < 4 ? Point{leftX + pitch * j, topY} : lowerPlace(2);
        addButton(s, j, place, [this, &s, j] { addPiece(s, s.pieceOf(j)); });
    }
    addButton(s, 5, lowerPlace(3), [this, &s] { removeLast(s); });

    const std::string side = s.atLeft ? "L" : "R";
    s.sizeButton = &add<stage::Film>("bFrekvence" + side, 3, drawMultiple, false);
    s.sizeButton->moveTo(lowerPlace(1));
    s.sizeButton->handCursor = true;
    s.sizeButton->onTap = [this, &s](auto&) {
        s.size = offeredSizes[s.sizeButton->frame() % offeredSizes.size()];
        showSize(s);
    };

    const auto look = [atLeft = s.atLeft](Drawing& d, int frame) {
        drawFace(d);
        Drawing picture;
        const int direction = atLeft ? -1 : 1;
        picture.line(2, sideColour(atLeft)).moveTo(0, 0).lineTo(-direction * 12, 0);
        drawEnd(picture, frame == 2, direction);
        d.add(picture, stage::at(buttonSize / 2 + direction * 2, buttonSize / 2));
    };
    s.endButton = &add<stage::Film>("bKonec" + side, 2, look, false);
    s.endButton->moveTo(lowerPlace(0));
    s.endButton->handCursor = true;
    s.endButton->onTap = [this, &s](auto&) {
        isFixed(s) = !isFixed(s);
        nastaveniKoncu();
    };
}

// The stored trains, and the button that sends what stands above.
void Table::addMiddle() {
    const double topY = tableHeight - margin - pitch - buttonSize;
    const double leftX = tableWidth / 2 - (buttonSize + 4 + 54) / 2;
    for (const int direction : {-1, 1}) {
        auto& b =
            add<stage::Button>(direction < 0 ? "bNahoru" : "bDolu", "", buttonSize, buttonSize);
        b.moveTo(leftX, direction < 0 ? topY : topY + pitch);
        b.setLook(
            [direction](Drawing& d, stage::ButtonState press) { drawArrow(d, direction, press); });
        b.onTap = [this, direction](auto&) {
            poradi = (poradi + storedCount + direction) % storedCount;
            nastaveniVln();
        };
    }
    const Point place{leftX + buttonSize + 4, topY};
    MCrun = &add("MCrun");
    drawStart(MCrun->art, palette::rule, 0);
    bRun = &add<stage::Button>("bRun", "", 54, 75);
    bRun->setLook([](Drawing& d, stage::ButtonState press) {
        const bool isPressed = press == stage::ButtonState::pressed;
        drawStart(d, isPressed ? stage::mix(palette::go, palette::ink, 0.2) : palette::go,
                  isPressed ? 1 : 0);
    });
    bRun->onTap = [this](auto&) { tlacitkoKlikVybratRun(); };
    MCrun->moveTo(place);
    bRun->moveTo(place);
}

void Table::addHandle() {
    kit::handle(MCtabulkaMove.art, kit::Ways::everywhere, {.finger = 32});
    MCtabulkaMove.moveTo(28, stripY);
    MCtabulkaMove.handCursor = true;
    onPress = [this](const stage::Touch& touch) {
        if (&touch.innermost != &MCtabulkaMove) return;
        startDrag(stage::Rect{0, 0, sceneSize.width - tableWidth, sceneSize.height - tableHeight});
    };
    onRelease = [this](auto&) {
        stopDrag();
        kit::freeFromStrip(*this, *R.buttons[3]);
    };
}

// --- The trains

void Table::nastaveniVln() {
    const std::string& stored = poleUlozeno[poradi];
    const std::size_t border = stored.find('|');
    const std::string trains[] = {stored.substr(1, border - 1), stored.substr(border + 2)};
    state.PEVNYzacatek = stored[0] == '1';
    state.PEVNYkonec = stored[border + 1] == '1';
    nastaveniKoncu();
    for (Side* s : {&L, &R}) {
        for (Item* picture : s->pictures) picture->leave();
        s->pictures.clear();
        s->train.clear();
    }
    for (Side* s : {&L, &R}) {
        const std::string& train = trains[s->atLeft ? 0 : 1];
        for (std::size_t i = 0; i < train.size(); i += 3) {
            s->size = train[i + 1];
            addPiece(*s, {train[i], train[i + 1], train[i + 2]});
        }
    }
    showSize(L);
    showSize(R);
}

void Table::nastaveniKoncu() {
    for (Side* s : {&L, &R}) {
        const int look = isFixed(*s) ? 2 : 1;
        s->endButton->goTo(look);
        s->endPicture->goTo(look);
    }
}

void Table::addPiece(Side& s, const Piece& piece) {
    const std::string nameEnd = std::string(s.atLeft ? "L" : "R") + "Velmor" + piece.size;
    const double length = tenRods * piece.multiple() + overlap;
    const double begin = s.atLeft ? 0 : -length;
    if (piece.kind == 'M') {
        Item& picture = s.endPicture->add("Cmezera" + nameEnd);
        drawGap(picture.art, begin, length);
        s.pictures.push_back(&picture);
    }
    for (const bool downward : piece.halfWaves(s.atLeft)) {
        Item& picture = s.endPicture->add("Ckyv" + nameEnd);
        picture.art.line(2.25, sideColour(s.atLeft));
        drawHalfWave(picture.art, begin, length, waveHeight, overlap / 2);
        picture.scaleY = downward ? -1 : 1;
        s.pictures.push_back(&picture);
    }
    s.train.push_back(piece);
    arrange(s);
    kontrolaDelkyVln();
}

void Table::removeLast(Side& s) {
    if (s.train.empty()) return;
    for (int i = s.train.back().kind == 'V' ? 2 : 1; i > 0; --i) {
        s.pictures.back()->leave();
        s.pictures.pop_back();
    }
    s.train.pop_back();
    arrange(s);
    kontrolaDelkyVln();
}

// The newest picture stands at the end: so the train will lie on the machine once it has been sent.
void Table::arrange(Side& s) {
    double x = 0;
    for (auto i = s.pictures.rbegin(); i != s.pictures.rend(); ++i) {
        (*i)->x = x;
        x += ((*i)->width() - overlap) * (s.atLeft ? 1 : -1);
    }
}

void Table::showSize(Side& s) {
    s.sizeButton->goTo(1 + int(offeredSizes.find(s.size)));
    kontrolaDelkyVln();
}

void Table::kontrolaDelkyVln() {
    const int left = L.length(), right = R.length();  // rods
    // A train of more than 100 rods begins so much further out that it ends where one of 100 would.
    const auto beyond = [](int rods) { return std::max(rods - 100, 0) / 10.0 * tenRods; };  // px
    MCnastaveni.x = stripX - beyond(left) + beyond(right);

    bRun->visible = left + right > 0;
    MCrun->visible = !bRun->visible;

    const auto allow = [](Side& s, int j, bool isAllowed) {
        s.buttons[j]->visible = isAllowed;
        s.substitutes[j]->visible = !isAllowed;
    };
    for (Side* s : {&L, &R}) {
        for (int j = 0; j < 5; ++j) allow(*s, j, left + right + s->pieceOf(j).length() <= mostRods);
        allow(*s, 5, !s->train.empty());
    }
}

// --- The run

void Table::tlacitkoKlikVybratRun() {
    state.cas = 0;
    VLNY.clear();
    state.leftDrive.holdTime = send(L);
    state.rightDrive.holdTime = send(R);
    state.kreslit = true;
    visible = false;
}

double Table::send(const Side& s) {
    double delay = 0;  // s
    for (const Piece& piece : s.train) {
        const double m = piece.multiple(), halfWave = m * perioda / 2;
        for (const bool above : piece.halfWaves(s.atLeft)) {
            VLNY.emplace_back(state, delay, above ? stage::pi : 0, m, s.atLeft);
            delay += halfWave;
        }
        if (piece.kind == 'M') delay += halfWave;
    }
    return s.length() / lambda;
}

}  // namespace kv_velmor
