// Five discharge tubes, each with another gas and its colour.
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_trubice {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s a frame
constexpr double doba1 = 1, doba2 = 5;  // s that a tube is lit in its turn, and once chosen
constexpr int tubeCount = 5, all = 6;   // a tube's number goes from 1; `all`: every one
constexpr struct {
    const char* gas;
    stage::Colour colour;
} tubes[tubeCount] = {
    {"H₂", 0xFF6FB5}, {"He", 0xFFC58A}, {"Ne", 0xFF4A26}, {"Ar", 0xA77BFF}, {"Hg", 0x7FD4FF}};
constexpr double pitch = 112, tubeTop = 44, tubeHeight = 240;  // px
constexpr double buttonsY = 330;                               // px

double tubeX(int i) { return 60 + pitch * i; }  // px

// Two bulbs joined by a narrow part, `s` times as wide as the glass.
void traceTube(Drawing& d, double s) {
    d.moveTo(-18 * s, 8).curveTo(-18 * s, 0, 0, 0).curveTo(18 * s, 0, 18 * s, 8);
    d.lineTo(18 * s, 62).curveTo(18 * s, 76, 6 * s, 82).lineTo(6 * s, tubeHeight - 82);
    d.curveTo(18 * s, tubeHeight - 76, 18 * s, tubeHeight - 62).lineTo(18 * s, tubeHeight - 8);
    d.curveTo(18 * s, tubeHeight, 0, tubeHeight)
        .curveTo(-18 * s, tubeHeight, -18 * s, tubeHeight - 8);
    d.lineTo(-18 * s, tubeHeight - 62).curveTo(-18 * s, tubeHeight - 76, -6 * s, tubeHeight - 82);
    d.lineTo(-6 * s, 82).curveTo(-18 * s, 76, -18 * s, 62).lineTo(-18 * s, 8);
}

// Brightest where the current is squeezed together, paler towards the electrodes.
void drawDischarge(Drawing& art, stage::Colour colour) {
    constexpr int layerCount = 28;  // so many that none is seen
    for (int i = 0; i < layerCount; ++i) {
        const double toCore = double(i) / (layerCount - 1);  // from the glass to the middle
        const stage::Colour shade = stage::mix(colour, 0xFFFFFF, 0.8 * toCore * toCore);
        const double opacity = 0.1 + 0.06 * toCore;
        art.fill(stage::Gradient{.stops = {{0, shade, 0.3 * opacity},
                                           {0.33, shade, opacity},
                                           {0.67, shade, opacity},
                                           {1, shade, 0.3 * opacity}},
                                 .box = {-18, 0, 36, tubeHeight},
                                 .turn = 90});
        traceTube(art, 0.96 - 0.7 * toCore);
        art.endFill();
    }
}

class DischargeTubes : public stage::Module {
public:
    DischargeTubes();

private:
    void drawLeads();
    void addTubes();
    void addButtons();
    void vyboj(int n);         // lights this tube, or all
    void kresleni();           // a frame
    void tlacitkoKlik(int n);  // chooses it

    double cas = 0, cas2 = 0;  // s: of this tube, since a choice halted the turns
    int pozice = 1;            // the tube that is lit, or all
    bool kreslit = true;       // they take turns
    Item* glows[tubeCount];    // the light around each tube
    Film* films[tubeCount];    // the tubes: dark, lit
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

DischargeTubes::DischargeTubes() : Module(sceneSize) {
    kit::darkRoom(*this, tubeTop + tubeHeight + 6);
    drawLeads();
    addTubes();
    addButtons();
    vyboj(1);
    akceKresleni.start();
}

void DischargeTubes::addTubes() {
    for (int i = 0; i < tubeCount; ++i) {
        const std::string number = std::to_string(i + 1);
        const double x = tubeX(i);
        const stage::Colour colour = tubes[i].colour;
        glows[i] = &add("d" + number);
        Drawing& glow = glows[i]->art;
        glow.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, colour, 0.5}, {1, colour, 0}},
                                  .box = {-90, -40, 180, tubeHeight + 80}})
            .rect(-90, -40, 180, tubeHeight + 80)
            .endFill();
        films[i] = &add<Film>(
            "p" + number, 2,
            [colour](Drawing& art, int frame) {
                if (frame == 2) drawDischarge(art, colour);
                art.line(1.5, 0xBFD9EA, 0.85).fill(0xDDF1FF, 0.1);
                traceTube(art, 1);
                art.endFill().noLine();
                for (const double y : {-6.0, tubeHeight - 8})
                    kit::plate(art, {-12, y, 24, 14}, 3, palette::brass);
                for (const double y : {8.0, tubeHeight - 34})
                    kit::plate(art, {-2, y, 4, 26}, 1.5, palette::steel);
            },
            false);
        glows[i]->moveTo(x, tubeTop);
        films[i]->moveTo(x, tubeTop);
    }
}

void DischargeTubes::addButtons() {
    for (int n = 1; n <= all; ++n) {
        const bool isAll = n == all;
        auto& b =
            add<stage::Button>(isAll ? "tlacitkoAll" : "tlacitko" + std::to_string(n), "", 56, 44);
        b.moveTo(isAll ? 572 : 32 + pitch * (n - 1), buttonsY);
        b.setLook([n, isAll](Drawing& look, stage::ButtonState state) {
            stage::drawPlainButton(look, 56, 44, state);
            if (isAll) {
                for (int i = 0; i < tubeCount; ++i)
                    look.fill(tubes[i].colour).roundRect(9 + 8 * i, 10, 6, 24, 3).endFill();
                return;
            }
            const stage::TextFormat format{.size = 19, .colour = palette::ink, .bold = true};
            const char* gas = tubes[n - 1].gas;
            const stage::TextSize size = stage::measure(gas, format);
            look.add(stage::outlines(gas, format),
                     stage::at(28 - size.width / 2, 22 - size.height / 2));
        });
        b.onTap = [this, n](auto&) { tlacitkoKlik(n); };
    }
}

// One lead along the wall serves all upper caps; from each lower one its own runs to its switch.
void DischargeTubes::drawLeads() {
    constexpr double wireY = 22;  // px
    const double last = tubeX(tubeCount - 1);
    art.line(2, kit::toEither).moveTo(-kit::beyond, wireY).lineTo(last, wireY);
    for (int i = 0; i < tubeCount; ++i) {
        art.moveTo(tubeX(i), wireY).lineTo(tubeX(i), tubeTop);
        art.moveTo(tubeX(i), tubeTop + tubeHeight).lineTo(tubeX(i), buttonsY + 4);
    }
    art.noLine().fill(kit::toEither);
    for (int i = 0; i < tubeCount - 1; ++i) art.circle(tubeX(i), wireY, 3.5);
    art.endFill();
}

void DischargeTubes::vyboj(int n) {
    for (int i = 0; i < tubeCount; ++i) {
        const bool isLit = n == all || n == i + 1;
        films[i]->goTo(isLit ? 2 : 1);
        glows[i]->visible = isLit;
    }
}

void DischargeTubes::kresleni() {
    if (!kreslit) {
        cas2 += prirustek;
        if (cas2 > doba2) {
            kreslit = true;
            cas2 = 0;
        }
        return;
    }
    cas += prirustek;
    if (cas > doba1) {
        cas = 0;
        pozice = pozice % all + 1;
        vyboj(pozice);
    }
}

void DischargeTubes::tlacitkoKlik(int n) {
    kreslit = false;
    pozice = n;
    cas = 0;
    vyboj(n);
}

}  // namespace

const stage::Registration here = stage::simulation<DischargeTubes>("elplyn_trubice");

}  // namespace elplyn_trubice
