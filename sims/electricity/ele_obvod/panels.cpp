#include "sims/electricity/ele_obvod/panels.h"

#include <cmath>

#include "common/colours.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// The signs on the base plates: what each is called, and a panel that has it.
constexpr struct {
    const char* name;
    int panel;
} basePlates[]{{"baterka", baterka0},
               {"zarovka", holder0},
               {"spinac", spinac},
               {"spojka", spojka0},
               {"reostat", rheostat}};

// Panels with nothing plugged in fade into the board.
stage::ColourChange faded() {
    constexpr double kept = 0.5;
    stage::ColourChange c;
    c.factor = {kept, kept, kept};
    c.offset = {(1 - kept) * stage::red(boardColour), (1 - kept) * stage::green(boardColour),
                (1 - kept) * stage::blue(boardColour)};
    return c;
}

// Where a finger puts in what is missing, or takes it out.
void addTapArea(Item& panel, std::function<void()> tapped) {
    Item& MCklik = panel.add("MCklik");
    drawTouchArea(MCklik.art, 0, -24, 78, 54);
    MCklik.handCursor = true;
    MCklik.onTap = [tapped = std::move(tapped)](auto&) { tapped(); };
}

void addNumber(Item& panel, int ordinal) {
    std::string marks;
    for (int i = 0; i <= ordinal; ++i) marks += "▪";
    auto& number = panel.add<stage::Text>(
        "nazev", marks,
        stage::TextFormat{.size = 20, .colour = palette::ink, .align = stage::TextFormat::centre});
    number.moveTo(0, -8.5);
}

}  // namespace

BoardPanel::BoardPanel(Board& board, int panel, const char* basePlate)
    : Film(panel < rheostat ? 9 : 6, {}, false),
      panel(panel),
      board(board),
      state(board.panels[panel]),
      MCpodlozka(add<Film>(
          "MCpodlozka", 5,
          [](stage::Drawing& art, int frame) { drawSign(art, basePlates[frame - 1].panel); },
          false)) {
    for (int i = 0; i < 5; ++i) MCpodlozka.label(i + 1, basePlates[i].name);
    MCpodlozka.goTo(basePlate);
    const bool hasTwoStates = panel < rheostat;
    draw([panel, hasTwoStates](stage::Drawing& art, int frame) {
        const int column = frame <= columnCount ? frame - 1 : (frame - 4) / (hasTwoStates ? 2 : 1);
        drawPanel(art, panel, column);
    });
}

void BoardPanel::addJacks() {
    for (int jack = 0; jack < jackCount(panel); ++jack) {
        const std::string number = std::to_string(jack);
        const Point point = plugTop(panel, jack);
        MCbananek.push_back(&add("MCbananek" + number));
        MCbananek[jack]->moveTo(point);
        drawPlug(MCbananek[jack]->art, palette::rubber);
    }
    for (int jack = 0; jack < jackCount(panel); ++jack) {
        const std::string number = std::to_string(jack);
        pocet.push_back(&add<stage::Text>("pocet" + number, "",
                                          stage::TextFormat{.size = 13.5,
                                                            .colour = voltageColour,
                                                            .bold = true,
                                                            .align = stage::TextFormat::centre}));
        pocet[jack]->moveTo(plugTop(panel, jack).x, -3);
        pocet[jack]->visible = false;

        MCvoltmetr.push_back(&add("MCvoltmetr" + number));
        Item& mark = *MCvoltmetr[jack];
        mark.moveTo(plugTop(panel, jack).x, -plugLength);
        drawLetter(mark.art, "V", voltageColour);
        mark.handCursor = true;
        mark.visible = false;
        mark.onTap = [this, jack](auto&) { voltmetrKlik({panel, jack}); };
    }
}

void BoardPanel::nastavSouradnice(int row, int column) {
    radek = row;
    sloupec = column;
    moveTo(poziceX[row][column], poziceY[row]);
    setScale(pomery[row]);
    show();
}

int BoardPanel::picture() const {
    if (isInUse()) return sloupec + 1;
    return panel < rheostat ? 2 * sloupec + 4 + state.conducts : sloupec + 4;
}

void BoardPanel::show() {
    if (frame() != picture()) goTo(picture());
    colour = isInUse() ? stage::ColourChange{} : faded();
    for (std::size_t jack = 0; jack < MCbananek.size(); ++jack)
        MCbananek[jack]->visible = board.maSpojeniBananek({panel, int(jack)});
    showPart();
}

void BoardPanel::ukazVoltmetry() {
    for (std::size_t jack = 0; jack < MCvoltmetr.size(); ++jack)
        MCvoltmetr[jack]->visible = state.ukazovat[jack];
}

void BoardPanel::skryjVoltmetry() {
    for (Item* mark : MCvoltmetr) mark->visible = false;
}

void BoardPanel::showVoltage(int jack, double volts) {
    stage::Text& text = *pocet[jack];
    text.setText(stage::text(stage::rounded(volts, 2)) + " V");
    const stage::TextSize size = text.textSize();
    text.pen.clear();
    text.pen.fill(palette::card, 0.92)
        .roundRect(-size.width / 2 - 3, 0, size.width + 6, size.height, 4)
        .endFill();
    text.visible = true;
}

void BoardPanel::hideVoltages() {
    for (stage::Text* text : pocet) text->visible = false;
}

Point BoardPanel::leadStart(int jack) const {
    return place() + MCbananek[jack]->place() * pomery[radek];
}

// --- Battery

Battery::Battery(Board& board, int panel, std::function<void()> tapped)
    : BoardPanel(board, panel, "baterka"), MCclanek(add("MCclanek")), MCzkrat(add("MCzkrat")) {
    drawCell(MCclanek.art);
    drawShortCircuit(MCzkrat.art);
    addNumber(*this, panel - baterka0);
    addTapArea(*this, std::move(tapped));
    addJacks();
}

void Battery::showPart() {
    MCclanek.visible = state.conducts;
    MCzkrat.visible = state.zkrat;
}

// --- Bulb

BulbHolder::BulbHolder(Board& board, int panel, Item& light, std::function<void()> tapped)
    : BoardPanel(board, panel, "zarovka"),
      MCzavity(add("MCzavity")),
      MCbezZavitu(add("MCbezZavitu")),
      halo(add("halo")),
      MCbanka(add<Film>(
          "MCbanka", 2, [](stage::Drawing& art, int frame) { drawGlass(art, frame == 2); }, false)),
      glow(MCbanka.add("glow")),
      MCvlakno(MCbanka.add<Film>(
          "MCvlakno", 2, [](stage::Drawing& art, int frame) { drawFilament(art, frame == 2); },
          false)),
      MCstred(add("MCstred")),
      MCsvetlo(light) {
    drawEmptyHolder(MCzavity.art);
    drawScrewBase(MCbezZavitu.art);
    drawGlow(halo.art, 46, 1, 0);
    drawGlow(glow.art, 11.5, 1, 0.8);
    MCstred.moveTo(glassMiddle);
    addNumber(*this, panel - holder0);
    addTapArea(*this, std::move(tapped));
    addJacks();
}

void BulbHolder::showPart() {
    const bool isIn = state.conducts || state.praskla;
    MCzavity.visible = !isIn;
    MCbezZavitu.visible = MCbanka.visible = isIn;
    MCsvetlo.moveTo(place() + MCstred.place() * pomery[radek]);
    nastavitVlakno(isIn ? state.proud : 0);
}

// From black over red and yellow to the full light. With more it breaks.
void BulbHolder::nastavitVlakno(double current) {
    const double p = 100 * std::abs(current) / PROUDMAXZAROVKA;  // % of what it is made for
    const bool isBroken = state.praskla || p > 100;
    const int frame = isBroken ? 2 : 1;
    if (MCbanka.frame() != frame) MCbanka.goTo(frame), MCvlakno.goTo(frame);

    const stage::Colour shade = isBroken ? 0
                                : p < 10 ? kit::HSB2RGB(0, 100, std::floor(10 * p))
                                         : kit::HSB2RGB(std::floor(0.555 * p + 5.555), 100, 100);
    MCvlakno.colour = stage::ColourChange::tint(shade);
    for (Item* light : {&halo, &glow}) {
        light->visible = !isBroken && p > 0;
        light->alpha = std::min(p / 80, 1.0);
    }

    MCsvetlo.visible = !isBroken && p >= 20;
    MCsvetlo.colour =
        stage::ColourChange::tint(p < 40 ? kit::HSB2RGB(std::floor(1.2 * p), 100, 100) : 0xCCCCFF);
    if (MCsvetlo.visible) MCsvetlo.setScale(2 * p * pomery[radek] / 100);
}

// --- Switch

namespace {

// The lever: open, closing, closed, opening.
constexpr int closedFrame = 5, openingFrame = 6, leverFrames = 9;

double lift(int frame) {
    return frame <= closedFrame ? (closedFrame - frame) / 4.0 : (frame - openingFrame + 1) / 4.0;
}

}  // namespace

Switch::Switch(Board& board, std::function<void()> tapped)
    : BoardPanel(board, spinac, "spinac"),
      sign(MCpodlozka.add<Film>(
          "spinac", 2, [](stage::Drawing& art, int frame) { drawSwitchSign(art, frame == 2); },
          false)),
      MCpacka(add<Film>(
          "MCpacka", leverFrames,
          [](stage::Drawing& art, int frame) { drawLever(art, lift(frame)); }, false)) {
    MCpacka.label(1, "open");
    MCpacka.label(closedFrame, "closed");
    MCpacka.label(openingFrame, "opening");
    MCpacka.rule(closedFrame, [this] { MCpacka.stop(); });
    MCpacka.rule(leverFrames, [this] { MCpacka.goTo(1); });
    addTapArea(*this, [this, tapped] {
        MCpacka.goPlay(state.conducts ? openingFrame : 2);
        tapped();
    });
    addJacks();
}

void Switch::showPart() {
    sign.goTo(state.conducts ? 2 : 1);
    const bool isClosing = MCpacka.frame() < openingFrame;
    if (!MCpacka.isPlaying() || isClosing != state.conducts)
        MCpacka.goTo(state.conducts ? "closed" : "open");
}

// --- Rheostat

Rheostat::Rheostat(Board& board, std::function<void()> changed)
    : BoardPanel(board, rheostat, "reostat"),
      changed(std::move(changed)),
      MCjezdec(add("MCjezdec")) {
    constexpr double height = 12, digitSpacing = 8.5, margin = 4;  // px
    for (int digits = 0; digits < 2; ++digits) {
        const double x = digits == 0 ? -25 : 25, width = 3 * digitSpacing + 2 * margin - 2.5;
        Item& display = add("display" + std::to_string(digits));
        display.art.fill(kit::displayBlack)
            .roundRect(x - width / 2, -21, width, height + 6, 2.5)
            .endFill();
        for (int i = 0; i < 3; ++i) {
            auto& digit = add<kit::SegmentDigit>(
                "digits" + std::to_string(digits) + "_" + std::to_string(i), height,
                kit::SegmentDigit::Frames{{0x352A2F, 0x352A2F, 0x2B2A30, kit::litRed}, 3});
            digit.moveTo(x - width / 2 + margin + i * digitSpacing, -18);
            (digits == 0 ? leftDigits : rightDigits).push_back(&digit);
        }
    }
    drawWiper(MCjezdec.art);
    raise(MCjezdec);
    MCjezdec.y = windingY;
    MCjezdec.handCursor = true;
    MCjezdec.onPress = [this](auto&) { mouseDOWNtahlo(); };
    MCjezdec.onMove = [this](const stage::Touch& touch) { mouseMOVEtahlo(touch.scene); };
    MCjezdec.onRelease = [this](auto&) { mouseUPtahlo(); };
    addJacks();
}

void Rheostat::showPart() {
    if (!pohybReostat) MCjezdec.x = track(sloupec).x(board.odpor02);
    zapisOdpor();
}

// In whole ohms. The left display is filled from its left end, the right one up to its right end.
void Rheostat::zapisOdpor() {
    const int leftValue = int(board.odpor02);
    std::string left = std::to_string(leftValue),
                right = std::to_string(int(rheostatResistance) - leftValue);
    left.resize(3, ' ');
    right.insert(0, 3 - right.size(), ' ');
    for (std::size_t i = 0; i < 3; ++i) {
        for (auto* digit : {leftDigits[i], rightDigits[i]}) digit->visible = isInUse();
        leftDigits[i]->show(left[i], 4);
        rightDigits[i]->show(right[i], 4);
    }
}

void Rheostat::mouseDOWNtahlo() {
    if (!povolit) return;
    const auto [start, length] = track(sloupec);
    MCjezdec.startDrag(stage::Rect{start, MCjezdec.y, length, 0}, true);
    pohybReostat = true;
}

void Rheostat::mouseMOVEtahlo(Point touch) {
    if (!pohybReostat) return;
    board.odpor02 = stage::rounded(track(sloupec).ohms(MCjezdec.x));
    zapisOdpor();
    if (povolit && isInUse()) changed();
    const bool isAway =
        std::abs(touch.x - x) > width() * pomery[radek] / 2 || touch.y > y + 7 || touch.y < y - 67;
    if (isAway) mouseUPtahlo();
}

void Rheostat::mouseUPtahlo() {
    MCjezdec.stopDrag();
    pohybReostat = false;
}

}  // namespace ele_obvod
