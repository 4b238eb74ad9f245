#include "sims/gravitation/gp_newtonova_trubice/gp_newtonova_trubice.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/numbers.h"

namespace gp_newtonova_trubice {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr unsigned pocet_otacek = 3;                 // turns of the pump in a run
constexpr double nahore = 60;                        // y of what hangs
constexpr double halfTube = 48;                      // px
constexpr double scale = 1.3;                        // of hammers and feathers
constexpr double handleLength = 46 * scale;          // px: a hammer below its head's middle
constexpr int freeFall = 14;                         // frames; a hammer falls as fast in air
constexpr int featherFalls[] = {399, 60, freeFall};  // in air, in thin air, in a vacuum
constexpr double pressures[] = {100, 1, 0};          // kPa, when the pump has done its work

void drawHammer(stage::Drawing& art) {
    art.line(1, 0x7E5A30).fill(palette::wood).roundRect(-3, 0, 6, 46, 2).endFill();
    const stage::Gradient steel{.stops = {{0, 0xE4EAF0}, {0.5, palette::steel}, {1, 0x6D7985}},
                                .box = {-16, -10, 32, 14},
                                .turn = 90};
    art.line(1, 0x4C5763).fill(steel).path("M-16-9H8L16-3L8 4H-16Z").endFill().noLine();
}

void drawFeather(stage::Drawing& art) {
    art.line(0.75, 0x7C93A8)
        .fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, 0xC9DAE8}}, .box = {-8, -8, 16, 44}})
        .path("M0-10C11 0 11 22 2 34L0 30L-2 34C-11 22-11 0 0-10Z")
        .endFill();
    art.line(1, 0x7C93A8).moveTo(0, -8).lineTo(0, 44).line(0.6, 0x9DB2C4);
    for (int i = 0; i < 6; ++i)
        art.moveTo(0, 6 + 4.5 * i)
            .lineTo(7, 1 + 4.5 * i)
            .moveTo(0, 6 + 4.5 * i)
            .lineTo(-7, 1 + 4.5 * i);
    art.noLine();
}

}  // namespace

NewtonsTubes::NewtonsTubes(const Layout& given) : Module(given.size), layout(given) {
    kit::room(*this, layout.benchY);
    for (int i = 0; i < 3; ++i) kit::shadow(*this, {tubeMiddle(i), layout.benchY}, 106);
    kit::shadow(*this, layout.pump + stage::Point{9, 46}, 186);
    addTubes();
    addPump();
    const auto runs = [this] { return prace_vyveva || feathers[0]->isPlaying(); };
    kit::ringWhile(buttons.tlacitkoG, runs);
    kit::paleWhile({&buttons.tlacitkoG}, [this, runs] { return !nastaveno && !runs(); });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
}

void NewtonsTubes::addTubes() {
    for (int i = 0; i < 3; ++i) {
        const double x = tubeMiddle(i);
        const std::string number = std::to_string(i + 1);
        const stage::Rect inside{x - halfTube, 20, 2 * halfTube, layout.footY() - 12};
        art.line(1.5, 0x6E97AF).fill(0x8FC4E8, 0.3);
        art.roundRect(inside.x, inside.y, inside.width, inside.height, 18).endFill().noLine();
        // The less air, the darker the tube.
        Item& dark = *(darkness[i] = &add("darkness" + number));
        dark.art.fill(stage::mix(0x8FC4E8, 0x16202B, i / 2.0), 0.3 + 0.3 * i);
        dark.art.roundRect(inside.x, inside.y, inside.width, inside.height, 18).endFill();
        hammers[i] = &addFalling("MCkladivo" + number, x - 22, freeFall, false);
        feathers[i] = &addFalling("MCpero" + number, x + 22, featherFalls[i], true);
    }
    MCpirko = &feathers[0]->get<Film>("MCpirko");
    addGlass();
    showPressure(0);
}

// The front of the tubes, which covers what falls, and on each foot the pressure.
void NewtonsTubes::addGlass() {
    const double footY = layout.footY();
    Item& glass = add("glass");
    glass.finger = stage::Finger::through;
    for (int i = 0; i < 3; ++i) {
        const double x = tubeMiddle(i);
        glass.art.fill(0xFFFFFF, 0.45).roundRect(x - halfTube + 7, 34, 6, footY - 44, 3).endFill();
        kit::plate(glass.art, {x - halfTube - 4, 12, 2 * halfTube + 8, 16}, 5, palette::brass);
        kit::plate(glass.art, {x - halfTube - 4, footY, 2 * halfTube + 8, layout.benchY - footY}, 5,
                   palette::brass);
        pressureTexts[i] = &add<stage::Text>("textPressure" + std::to_string(i + 1), "",
                                             stage::TextFormat{.size = 15,
                                                               .colour = palette::ink,
                                                               .bold = true,
                                                               .align = stage::TextFormat::centre});
        pressureTexts[i]->moveTo(x, footY + 2);
    }
}

void NewtonsTubes::showPressure(double pumped) {
    for (std::size_t i = 0; i < 3; ++i) {
        // Each turn takes the same part of the air that is left, so that a little always remains.
        const double leftInTheEnd = std::max(pressures[i], 0.1) / 100;
        const double pressure = pumped < 1 ? 100 * std::pow(leftInTheEnd, pumped) : pressures[i];
        pressureTexts[i]->setText(stage::text(stage::rounded(pressure)) + " kPa");
        darkness[i]->alpha = pressures[i] < 100 ? pumped : 0;
    }
}

Film& NewtonsTubes::addFalling(const std::string& name, double x, int fallFrames, bool isFeather) {
    auto& film = add<Film>(name, 1 + fallFrames, Film::Draw{}, false);
    film.moveTo(x, nahore);
    film.label(1, "s0");
    film.label(2, "s1");
    film.rule(film.frames(), [&film] { film.stop(); });
    Film& thing = film.add<Film>("MCpirko", 47, Film::Draw{}, false);
    Item& picture = thing.add("picture");
    picture.setScale(scale);
    isFeather ? drawFeather(picture.art) : drawHammer(picture.art);
    thing.label(1, "s0");
    thing.label(2, "s1");
    thing.rule(47, [&thing] { thing.goPlay(3); });
    // It sways nine times in a fall in air, and arrives upright.
    thing.pose([&picture](int frame) {
        const double a = frame < 3 ? 0 : std::sin(2 * stage::pi * (frame - 3) / 44.0);
        picture.rotation = 34 * a;
        picture.x = 9 * a;
    });
    const double longest = layout.footY() + 2 - handleLength - nahore;  // px: the way down
    film.pose([&film, &thing, fallFrames, longest](int frame) {
        const double t = (frame - 1.0) / fallFrames;  // 1 at the bottom
        // Without air the way grows with t^2; with it the speed soon stays the same.
        const double way = fallFrames == freeFall ? t * t : t;
        thing.y = longest * way;
        if (frame == film.frames()) thing.stop();
    });
    return film;
}

void NewtonsTubes::addPump() {
    MCvyveva.moveTo(layout.pump);
    MCvyveva.setScale(1.45);
    drawPipes();
    stage::Drawing& pump = MCvyveva.art;
    kit::plate(pump, {-58, 20, 128, 12}, 4, palette::rubber);
    kit::plate(pump, {-48, -34, 60, 56}, 10, 0x5E8FC9);
    kit::plate(pump, {12, -18, 46, 38}, 6, palette::steel);
    MCkolecko.moveTo(-18, -6);
    MCmotor.moveTo(36, 1);
    kit::wheel(MCkolecko.art, 0, 0, 20, 5, 5);
    kit::ball(MCmotor.art, 0, 0, 13, palette::brass);
    MCmotor.art.line(2.5, 0x6B4E17).moveTo(-9, 0).lineTo(9, 0).noLine();
    for (Film* wheel : {&MCkolecko, &MCmotor}) {
        wheel->label(1, "s0");
        wheel->label(2, "s1");
        wheel->rule(turnFrames, [wheel] { wheel->goPlay("s0"); });
        wheel->pose([this, wheel](int frame) {
            const double turned = (frame - 1.0) / turnFrames;
            wheel->rotation = 360 * turned;
            if (wheel == &MCkolecko && prace_vyveva) showPressure((otacky + turned) / pocet_otacek);
        });
        wheel->goTo("s1");
    }
    MCkolecko.rule(1, [this] { prace_vyveva ? countTurn() : MCkolecko.stop(); });
    MCmotor.rule(1, [this] {
        if (!prace_vyveva) MCmotor.stop();
    });
}

// From the pump to the last tube, and from there through a tap to the second one. They leave the
// tubes at their sides, or below where the pump stands there.
void NewtonsTubes::drawPipes() {
    const auto [x, y] = layout.pump;
    const double second = tubeMiddle(1), last = tubeMiddle(2);
    const double tubesEnd = layout.footY() + 6;
    const bool isBelowTubes = y > tubesEnd;
    const double tapY = isBelowTubes ? layout.benchY + 34 : y;
    for (const auto& [width, colour] : {std::pair{7.0, 0x8A97A5u}, std::pair{2.5, 0xD5DDE5u}}) {
        art.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
        if (isBelowTubes) {
            art.moveTo(last + 39, tubesEnd).lineTo(last + 39, y).lineTo(x, y);
            art.moveTo(second + 26, tubesEnd).lineTo(second + 26, tapY);
            art.lineTo(last - 26, tapY).lineTo(last - 26, tubesEnd);
        } else {
            art.moveTo(last + halfTube, y).lineTo(x, y);
            art.moveTo(second + halfTube, y).lineTo(last - halfTube, y);
        }
    }
    art.noLine();

    if (!isBelowTubes)
        for (const double side : {second + halfTube, last - halfTube - 5, last + halfTube})
            kit::plate(art, {side, y - 7, 5, 14}, 1.5, palette::brass);

    // The tap is half closed: that is why some air stays in the second tube.
    stage::Drawing lever;
    kit::plate(lever, {-3, -15, 6, 30}, 3, palette::halt);
    const stage::Point tap{(second + last) / 2, tapY};
    kit::ball(art, tap.x, tap.y, 9, palette::brass);
    const double slant = std::sqrt(0.5);
    art.add(lever, {slant, slant, -slant, slant, tap.x, tap.y});
}

// After three turns the tubes are ready, and everything is let go at once.
void NewtonsTubes::countTurn() {
    showPressure(++otacky / double(pocet_otacek));
    if (otacky < pocet_otacek) return;
    MCkolecko.stop();
    MCmotor.stop();
    otacky = 0;
    prace_vyveva = false;
    for (Film* thing : hammers) thing->goPlay("s1");
    for (Film* thing : feathers) thing->goPlay("s1");
    MCpirko->goPlay("s1");
}

void NewtonsTubes::tlacitkoKlikG() {
    if (!nastaveno) return;
    MCkolecko.goPlay("s1");
    MCmotor.goPlay("s1");
    prace_vyveva = true;
    nastaveno = false;
}

void NewtonsTubes::tlacitkoKlikR() {
    otacky = 0;
    nastaveno = true;
    prace_vyveva = false;
    showPressure(0);
    for (Film* thing : hammers) thing->goTo("s0");
    for (Film* thing : feathers) thing->goTo("s0");
    MCpirko->goTo("s0");
    MCkolecko.goTo("s1");
    MCmotor.goTo("s1");
}

const stage::Registration here = stage::simulation<NewtonsTubes>("gp_newtonova_trubice");

}  // namespace gp_newtonova_trubice
