// A spectroscope before five discharge tubes: each gas has lines of its own, always at the same
// places of the same rainbow.
#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "sims/nuclear/atom_spektroskop/lines.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/text.h"
#include "stage/time.h"

namespace atom_spektroskop {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double stinitkoW1 = 315, stinitkoW2 = 290;  // px: the screen's width above and below
constexpr double screenHeight = 78;
constexpr stage::Point screen{82, 76};
constexpr double taper = (stinitkoW1 - stinitkoW2) / 2;  // px: on either side, on the way down
constexpr double spectrumHeight = 20;
constexpr double lightX = screen.x + stinitkoW1 / 2;  // px: the way of the light
constexpr double prismY = 206, lensY = 219, slitY = 224, tubeY = 230;
constexpr double spacing = 52;  // px from tube to tube

enum State { preparation = 1, firstGas };
enum Look { dark = 1, glowing };

struct Gas {
    const char *tube, *symbol;
    const std::vector<double>& barvy;  // its lines
    const std::vector<int>& intensities;
    stage::Colour glow;  // as the eye sees the tube
};
const std::array<Gas, 5> gases{{{"MCvodik", "H", vodikBarvy, vodikIntenzity, 0xFF7BAC},
                                {"MCdusik", "N", dusikBarvy, dusikIntenzity, 0xA77BFF},
                                {"MChelium", "He", heliumBarvy, heliumIntenzity, 0xFFE2A0},
                                {"MCneon", "Ne", neonBarvy, neonIntenzity, 0xFF6A3A},
                                {"MCargon", "Ar", argonBarvy, argonIntenzity, 0xC9A2FF}}};

constexpr double range = svetlo2 - svetlo1;  // nm
// px from the violet end, on the right, at a height where the screen is `width` px wide.
double fromViolet(double angstrom, double width) {
    return (angstrom / 10 - svetlo1) * width / range;
}

// Two bulbs joined by a narrow pipe in which the gas glows.
void drawTube(Drawing& art, const Gas& gas, int look) {
    if (look == glowing) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, gas.glow, 0.7}, {1, gas.glow, 0}},
                                 .box = {-24, -4, 48, 56}});
        art.ellipse(0, 24, 24, 28).endFill();
    }
    const stage::Colour inside = look == glowing ? gas.glow : 0x3A4856;
    art.line(1, 0xB9CBD8, 0.9).fill(inside, look == glowing ? 0.95 : 0.7);
    art.path(
        "M-6 8C-6 2 6 2 6 8C6 14 2.5 13 2.5 17V31C2.5 35 6 34 6 40C6 46 -6 46 -6 40C-6 34 -2.5 "
        "35 -2.5 31V17C-2.5 13 -6 14 -6 8Z");
    art.endFill().noLine();
    art.fill(0xFFFFFF, 0.55).roundRect(-4, 6, 1.6, 6, 0.8).endFill();
    kit::plate(art, {-3, -1, 6, 5}, 1, palette::brass);
    kit::plate(art, {-3, 43, 6, 5}, 1, palette::brass);
}

class Spectroscope : public stage::Module {
public:
    Spectroscope();

private:
    void addInstrument();
    void addTubes();
    void addPointer();
    Item& addStepButton(const char* name, double x, bool leftwards);
    void placeTubes(int state);

    void arrive(int state);
    void nakresliSpektrum();        // the rainbow
    void nakresliCary(const Gas&);  // its lines
    void ukazBarvu();               // the colour at the pointer
    void nastavPoziciBarvy();       // the pointer goes to the nearest line
    void goToLine();                // to the present one
    void tintSteps();
    int atPointer() const;  // nm

    int cil = firstGas;  // the state that the tubes slide to
    Lines lines{vodikBarvy};

    Item& light = add("light");
    std::array<Film*, 5> tubes;
    std::array<stage::Button*, 5> buttons;
    Item *MCstinitko, *MCspektrum, *MCpaprsek, *MCukazovatko;  // screen, rainbow, lines, pointer
    Item *MCbarvaRamecek, *bVlna1, *bVlna2;                    // the pointer's colour; the steps
    stage::Text *barvaText1, *barvaText2;  // the pointer's wavelength, both the same
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (frame() != cil) goTo(frame() + (cil > frame() ? 1 : -1));
                                   }};
};

Spectroscope::Spectroscope() : Module({480, 300}, firstGas + 4) {
    kit::darkRoom(*this, 262);
    addTubes();
    addInstrument();
    addPointer();
    pose([this](int state) { placeTubes(std::max<int>(state, firstGas)); });
    rule(preparation, [this] { goTo(firstGas); });
    for (int state = firstGas; state <= frames(); ++state)
        rule(state, [this, state] {
            if (state == cil) arrive(state);
        });
    akceKresleni.start();
}

// Each tube stands on its button; they slide together, the chosen one before the slit.
void Spectroscope::addTubes() {
    for (std::size_t i = 0; i < gases.size(); ++i) {
        const Gas& gas = gases[i];
        auto& b = add<stage::Button>("tlacitko" + std::to_string(i + 1), "", 46, 66);
        b.y = tubeY;
        b.setLook([&gas](Drawing& d, stage::ButtonState state) {
            d.line(1, 0x7F95A8).fill(state == stage::ButtonState::pressed ? 0x3C4E60 : 0x1C2733);
            d.roundRect(0.5, 0.5, 45, 65, 7).endFill().noLine();
            const stage::TextFormat format{.size = 15, .colour = gas.glow, .bold = true};
            const double width = stage::measure(gas.symbol, format).width;
            d.add(stage::outlines(gas.symbol, format), stage::at(23 - width / 2, 47));
        });
        b.onTap = [this, i](auto&) {
            if (frame() != cil) return;
            cil = int(i) + firstGas;
            stage::Stage::now().skipSecondClick();  // another tube comes under the finger
        };
        buttons[i] = &b;
    }
    for (std::size_t i = 0; i < gases.size(); ++i) {
        const Gas& gas = gases[i];
        tubes[i] = &add<Film>(
            gas.tube, 2, [&gas](Drawing& art, int look) { drawTube(art, gas, look); }, false);
        tubes[i]->y = tubeY + 1;
        tubes[i]->finger = stage::Finger::through;
    }
}

void Spectroscope::placeTubes(int state) {
    for (int i = 0; i < int(gases.size()); ++i) {
        const double x = lightX + spacing * (i + firstGas - state);
        tubes[i]->x = x;
        buttons[i]->x = x - 23;
        tubes[i]->goTo(dark);
    }
}

void Spectroscope::addInstrument() {
    // Slit, lens and prism, on the way of the light.
    Item& optics = add("optics");
    optics.x = lightX;
    Drawing& d = optics.art;
    kit::plate(d, {-34, slitY, 32, 4}, 1, palette::steel);
    kit::plate(d, {2, slitY, 32, 4}, 1, palette::steel);
    d.line(1, 0xDDF1FB).fill(palette::glass, 0.75);
    d.path("M-17 0C-9 -3.5 9 -3.5 17 0C9 3.5 -9 3.5 -17 0Z", 0, lensY).endFill();
    d.fill(palette::glass, 0.6).polygon({{-17, prismY + 8}, {17, prismY + 8}, {0, prismY - 6}});
    d.endFill().noLine();

    MCstinitko = &add("MCstinitko");
    MCstinitko->moveTo(screen);
    const double bottom = screenHeight + spectrumHeight + 1;
    Drawing& s = MCstinitko->art;
    s.fill(0x55657A).polygon({{-5, -5},
                              {stinitkoW1 + 5, -5},
                              {stinitkoW1 - taper + 5, bottom + 4},
                              {taper - 5, bottom + 4}});
    s.endFill();
    s.fill(0x000000).polygon(
        {{0, 0}, {stinitkoW1, 0}, {stinitkoW1 - taper, screenHeight}, {taper, screenHeight}});
    s.endFill();
    MCspektrum = &add("MCspektrum");
    MCspektrum->moveTo(screen.x + taper, screen.y + screenHeight);
    nakresliSpektrum();
    MCpaprsek = &add("MCpaprsek");
    MCpaprsek->moveTo(screen);
    MCpaprsek->clip = stage::Rect{0, 0, stinitkoW1, screenHeight};  // the lines' round ends

    bVlna1 = &addStepButton("bVlna1", 16, true);
    bVlna1->onTap = [this](auto&) {
        lines.stepLonger();
        goToLine();
        tintSteps();
    };
    bVlna2 = &addStepButton("bVlna2", 416, false);
    bVlna2->onTap = [this](auto&) {
        lines.stepShorter();
        goToLine();
        tintSteps();
    };
}

Item& Spectroscope::addStepButton(const char* name, double x, bool leftwards) {
    constexpr double size = 48;
    Item& b = add(name);
    b.moveTo(x, screen.y + 20);
    b.handCursor = true;
    b.art.fill(0xDCE6EF).roundRect(-2, -2, size + 4, size + 4, 12).endFill();
    b.add("MCbarvaTlacitka").art.fill(0xFFFFFF).roundRect(0, 0, size, size, 10).endFill();
    Drawing& sign = b.add("sign").art;
    const double s = leftwards ? -6 : 6, m = size / 2;
    for (const auto& [width, colour] : {std::pair{9.0, 0x10161Du}, std::pair{4.5, 0xFFFFFFu}})
        sign.line(width, colour).moveTo(m - s, m - 11).lineTo(m + s, m).lineTo(m - s, m + 11);
    sign.noLine();
    return b;
}

void Spectroscope::addPointer() {
    MCukazovatko = &add("MCukazovatko");
    MCukazovatko->moveTo(screen.x, screen.y - 30);
    kit::handle(MCukazovatko->art, kit::Ways::aside);
    MCukazovatko->art.fill(0xFFFFFF).polygon({{0, 28}, {-5, 16}, {5, 16}}).endFill();
    MCukazovatko->handCursor = true;
    MCukazovatko->onPress = [this](auto&) {
        MCukazovatko->startDrag(stage::Rect{screen.x, screen.y - 30, stinitkoW1, 0});
        ukazBarvu();
    };
    MCukazovatko->onMove = [this](auto&) { ukazBarvu(); };
    MCukazovatko->onRelease = [this](auto&) {
        MCukazovatko->stopDrag();
        nastavPoziciBarvy();
    };

    Item& MCpozadiBarva = add("MCpozadiBarva");
    MCpozadiBarva.moveTo(16, 5);
    MCpozadiBarva.art.fill(palette::card).roundRect(0, 0, 126, 24, 7).endFill();
    MCbarvaRamecek = &MCpozadiBarva.add("MCbarvaRamecek");
    MCbarvaRamecek->art.fill(0xFFFFFF).roundRect(3, 3, 34, 18, 5).endFill();
    const auto text = [&](const char* name) {
        auto& readout = add<stage::Text>(
            name, "", stage::TextFormat{.size = 18, .colour = palette::ink, .bold = true});
        readout.moveTo(62, 7);
        return &readout;
    };
    barvaText1 = text("barvaText1");
    barvaText2 = text("barvaText2");
}

// --- The spectrum

void Spectroscope::nakresliSpektrum() {
    Drawing& pen = MCspektrum->pen;
    for (int i = 0; i < int(stinitkoW2); ++i) {
        const double nm = stage::rounded(svetlo1 + range * (stinitkoW2 - i) / stinitkoW2);
        pen.line({.width = 1.5,
                  .colour = kit::getColorFromWaveLength(int(nm)),
                  .cap = stage::Cap::flat});
        pen.moveTo(i, 0.5).lineTo(i, spectrumHeight);
    }
}

void Spectroscope::arrive(int state) {
    const auto i = std::size_t(state - firstGas);
    tubes[i]->goTo(glowing);
    nakresliCary(gases[i]);
}

void Spectroscope::nakresliCary(const Gas& gas) {
    lines = Lines(gas.barvy);
    MCpaprsek->pen.clear();
    light.pen.clear();
    light.pen.fill(gas.glow, 0.6)
        .polygon({{lightX - 2, tubeY + 2},
                  {lightX + 2, tubeY + 2},
                  {lightX + 9, lensY},
                  {lightX + 3, prismY},
                  {lightX - 3, prismY},
                  {lightX - 9, lensY}});
    light.pen.endFill();
    for (std::size_t i = 0; i < gas.barvy.size(); ++i) {
        const double lambda = gas.barvy[i], I = gas.intensities[i] / 500.0;
        const stage::Colour colour =
            kit::getColorFromWaveLength(stage::cut(stage::rounded(lambda) / 10));
        const double opacity = std::clamp(16 * I, 0.2, 1.0), width = std::max(2 * I, 0.1);
        const double topX = stinitkoW1 - stage::cut(fromViolet(lambda, stinitkoW1));
        const double bottomX = stinitkoW1 - taper - stage::cut(fromViolet(lambda, stinitkoW2));
        MCpaprsek->pen.line(width + 3, colour, 0.35 * opacity);  // its shine on the screen
        MCpaprsek->pen.moveTo(topX, 0).lineTo(bottomX, screenHeight);
        MCpaprsek->pen.line(width, colour, opacity);
        MCpaprsek->pen.moveTo(topX, 0).lineTo(bottomX, screenHeight);
        // The line's light comes up to it from the prism.
        light.pen.line(std::max(width, 0.6), colour, 0.5 * opacity);
        light.pen.moveTo(lightX, prismY - 4);
        light.pen.lineTo(screen.x + bottomX, screen.y + screenHeight + spectrumHeight + 4);
    }
    goToLine();
    tintSteps();
}

// --- The pointer

int Spectroscope::atPointer() const {
    return int(stage::rounded(svetlo2 - (MCukazovatko->x - screen.x) * range / stinitkoW1));
}

void Spectroscope::ukazBarvu() {
    const int nm = atPointer();
    for (stage::Text* text : {barvaText1, barvaText2}) text->setText(std::to_string(nm) + " nm");
    MCbarvaRamecek->colour = stage::ColourChange::tint(kit::getColorFromWaveLength(nm));
}

void Spectroscope::nastavPoziciBarvy() {
    lines.goNearest(atPointer());
    goToLine();
    tintSteps();
}

void Spectroscope::goToLine() {
    MCukazovatko->x = screen.x + stinitkoW1 - fromViolet(lines.present(), stinitkoW1);
    ukazBarvu();
}

void Spectroscope::tintSteps() {
    const auto tint = [](Item* step, double angstrom) {
        step->child("MCbarvaTlacitka")->colour =
            stage::ColourChange::tint(kit::getColorFromWaveLength(wholeNm(angstrom)));
    };
    tint(bVlna1, lines.longer());
    tint(bVlna2, lines.shorter());
}

}  // namespace

const stage::Registration here = stage::simulation<Spectroscope>("atom_spektroskop");

}  // namespace atom_spektroskop
