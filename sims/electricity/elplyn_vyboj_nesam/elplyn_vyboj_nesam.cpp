// A discharge that doesn't sustain itself: a candle between the plates breaks the molecules of the
// air apart, and a current flows as long as it stands there.
#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/electricity/common/ion.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_vyboj_nesam {
namespace {

using kit::randomBetween;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Frames of the film. From `firstBreak` on, and before `afterBreaks`, molecules break apart.
constexpr int filmLength = 151, firstBreak = 11, afterBreaks = 114;
constexpr int candleLeaves = afterBreaks - 14;
constexpr int calmCount = 15, breakCount = 12;         // molecules
constexpr double leftPlateX = 170, rightPlateX = 470;  // px
constexpr double benchY = 336;                         // px
constexpr double candleHeight = 100;                   // px

Point moleculePlace(int row, int column) { return {232.0 + 44 * column, 62.0 + 42 * row}; }

// A molecule broke at this x: its parts stream to the plates and touch them in the last
// frame that is seen.
struct m_ionty2_12 : Film {
    static constexpr int frameCount = 29;
    explicit m_ionty2_12(double x)
        : Film(frameCount, [x](Drawing& d, int frame) {
              const double way = (frame - 1.0) / (frameCount - 2);
              kit::ion(d, -way * (x - kit::ionRadius - leftPlateX), 0);
              kit::freeElectron(d, way * (rightPlateX - kit::electronRadius - x), 4);
          }) {
        rule(1, [this] { goPlay(randomBetween(2, 10)); });
        rule(frameCount, [this] { goPlay(1); });
    }
};

// A molecule trembles in the heat and breaks.
struct m_rozpadajici_10 : Film {
    double heat = 1;  // 0: the flame has gone, and the parts are together again

    m_rozpadajici_10() : Film(26) {
        draw([this](Drawing& d, int frame) {
            const double tremble = 2 * std::sin(2.4 * frame),
                         apart = heat * std::max(0, frame - 18);
            if (apart < 1) return kit::gasMolecule(d, tremble, -tremble / 2);
            kit::ion(d, -4 - 2 * apart, 0);
            kit::freeElectron(d, 6 + 3 * apart, 0);
        });
        rule(5, [this] { goPlay(randomBetween(6, 25)); });
        rule(26, [this] { goPlay(randomBetween(1, 9)); });
    }
};

// A neutral molecule that only drifts about.
struct CalmMolecule : Film {
    CalmMolecule()
        : Film(24, [](Drawing& d, int frame) {
              const double t = 2 * stage::pi * frame / 24;
              kit::gasMolecule(d, 3 * std::sin(t), 2 * std::cos(t));
          }) {}
};

class Discharge : public stage::Module {
public:
    Discharge();

private:
    void drawInstruments();
    void tlacitkoKlik();  // pauses, goes on
    // Molecules break.
    bool rozpad() const { return frame() >= firstBreak && frame() < afterBreaks; }

    bool kreslit = false;          // paused: here `true` halts all
    Item& svicka = add("svicka");  // the candle
    Item& flame = svicka.add("flame");
    Item& rucicka = add("rucicka");  // of the ammeter
    Item& a0 = add("a0");            // holds the calm molecules
    Film* calm[calmCount];
    Film* streaming[breakCount];             // ions and electrons
    m_rozpadajici_10* breaking[breakCount];  // molecules
};

Discharge::Discharge() : Module({640, 400}, filmLength) {
    drawInstruments();
    for (int i = 0; i < calmCount; ++i) {
        calm[i] = &a0.add<CalmMolecule>("a" + std::to_string(i + 1));
        calm[i]->moveTo(moleculePlace(i / 5, i % 5));
    }
    hold(a0, 1, firstBreak - 1);
    hold(a0, afterBreaks, filmLength);
    for (int i = 0; i < breakCount; ++i) {
        const std::string number = std::to_string(i + 1);
        const double x = 320 + 5 * (i % 3 - 1);
        streaming[i] = &add<m_ionty2_12>("b" + number, x);
        breaking[i] = &add<m_rozpadajici_10>("c" + number);
        streaming[i]->moveTo(x, 54 + 11 * i);
        // Above the flame, where the ions come from, none is left.
        breaking[i]->moveTo(moleculePlace(i / 4, i % 4 < 2 ? i % 4 : i % 4 + 1));
        hold(*streaming[i], firstBreak, afterBreaks - 1);
        hold(*breaking[i], firstBreak, afterBreaks - 1);
    }
    label(2, "start");
    rule(filmLength, [this] { goPlay("start"); });
    // The candle comes between the plates, and goes again; with it the last ions and the current.
    pose([this](int frame) {
        const double arrival = stage::share(frame, 1, 10),
                     departure = stage::share(frame, candleLeaves, candleLeaves + 12),
                     nearness = arrival - departure;
        const double opacity = stage::share(frame, afterBreaks, afterBreaks - 8);  // of the ions
        for (Film* ions : streaming) ions->alpha = opacity;
        for (m_rozpadajici_10* molecule : breaking) molecule->heat = opacity;
        svicka.y = 292 - 96 * nearness;
        flame.scaleY = 1 + 0.07 * std::sin(1.7 * frame);
        const double current =
            stage::share(frame, 12, 26) - stage::share(frame, candleLeaves + 4, candleLeaves + 14);
        rucicka.rotation = -60 + 85 * current + 2 * current * std::sin(0.9 * frame);
    });
    const Point place = kit::lowerLeft(*this);
    kit::addPauseButton(
        *this, "tlacitko", [this] { return !kreslit; }, place.x, place.y)
        .onTap = [this](auto&) { tlacitkoKlik(); };
    play();
}

void Discharge::tlacitkoKlik() {
    kreslit = !kreslit;
    const auto toggle = [this](Film& film) { kreslit ? film.stop() : film.play(); };
    if (rozpad()) {
        for (Film* film : streaming) toggle(*film);
        for (Film* film : breaking) toggle(*film);
    } else {
        for (Film* film : calm) toggle(*film);
    }
    toggle(*this);
}

// The cell and the ammeter stand on the bench. The lead between them lies on it, in front of the
// candle.
void Discharge::drawInstruments() {
    kit::room(*this, benchY);
    for (const double x : {164, 475}) kit::shadow(*this, {x, benchY + 5}, 32);  // of the plates
    kit::shadow(*this, {86, benchY + 3}, 84);
    kit::shadow(*this, {561, benchY + 3}, 130);
    constexpr double middleY = 114;  // px: the y of the plates' middle
    constexpr double radius = 48;    // px: of the scale
    constexpr Point ammeter{561, benchY + 4 - 0.42 * radius};
    constexpr stage::Rect cell{44, benchY - 30, 84, 34};

    stage::Drawing meter;
    const kit::Ends sides = kit::meterScale(meter, radius);
    meter.add(stage::outlines("A", {.size = 18, .colour = palette::ink, .bold = true}),
              stage::at(41, -19));  // where the needle does not come
    const kit::Ends terminals{{ammeter + sides.left.at, sides.left.out},
                              {ammeter + sides.right.at, sides.right.out}};
    const kit::Ends poles = kit::endsOf(cell);
    kit::Lead({{leftPlateX - 12, middleY}, {-1, 0}}, {24}, poles.left).draw(art, kit::toMinus);
    kit::Lead(poles.right, {142, 374, 446}, terminals.left).draw(art, kit::toPlus);
    kit::Lead({{rightPlateX + 12, middleY}, {1, 0}}, {634}, terminals.right).draw(art, kit::toPlus);

    // Each plate on a foot of glass.
    for (const double x : {leftPlateX - 6, rightPlateX + 6}) {
        kit::plate(art, {x - 4, 196, 8, benchY - 192}, 2, palette::glass);
        kit::plate(art, {x - 14, benchY - 4, 28, 10}, 3, palette::wood);
    }
    kit::plate(art, {leftPlateX - 12, 30, 12, 168}, 3, 0x3F84DD);
    kit::plate(art, {rightPlateX, 30, 12, 168}, 3, 0xE2534C);
    kit::battery(art, cell);
    art.add(meter, stage::at(ammeter));
    rucicka.moveTo(ammeter);
    kit::needle(rucicka.art, radius);

    svicka.x = 320;
    kit::candle(svicka.art, candleHeight, false);
    stage::Drawing hand;
    kit::hand(hand, 60);
    svicka.art.add(hand, stage::at(2, 0.72 * candleHeight));
    kit::candleFlame(flame.art, 1.5 * candleHeight);
}

}  // namespace

const stage::Registration here = stage::simulation<Discharge>("elplyn_vyboj_nesam");

}  // namespace elplyn_vyboj_nesam
