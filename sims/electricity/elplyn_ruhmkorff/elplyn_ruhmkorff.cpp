// A Ruhmkorff induction coil: its high voltage breaks through the air as a spark.
#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/circuit.h"
#include "common/toggles.h"
#include "sims/electricity/common/spark.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace elplyn_ruhmkorff {
namespace {

using stage::Drawing;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Spark spark{.length = 153, .spread = 38};  // px
constexpr stage::Point tip{244, 112};                     // the electrode that the spark leaves
constexpr double discThickness = 7;  // px: of the other one; the last step of a spark ends in it

// The spark's light, and the wooden base.
void drawBase(Drawing& art) {
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xB28CE2, 0.34}, {1, 0xB28CE2, 0}},
                      .box = {170, -40, 300, 300}})
        .circle(320, 110, 150)
        .endFill();
    kit::plate(art, {96, 314, 448, 28}, 5, 0xA8683A);
    kit::plate(art, {108, 302, 424, 14}, 3, 0xC27F49);
}

// The iron core and the coil between its two end plates.
void drawCoil(Drawing& art) {
    art.line(0.75, 0x3A444F)
        .fill(Gradient{
            .stops = {{0, 0xC4CED8}, {1, 0x66727E}}, .box = {160, 238, 320, 22}, .turn = 90})
        .rect(168, 238, 310, 22)
        .endFill();
    art.fill(Gradient{.stops = {{0, 0x6E2B22}, {0.28, 0xE2866C}, {0.6, 0xA8432F}, {1, 0x4E1A13}},
                      .box = {204, 196, 232, 106},
                      .turn = 90})
        .rect(204, 196, 232, 106)
        .endFill();
    art.line(0.75, 0x4E1A13, 0.5);
    for (double x = 208; x < 436; x += 4) art.moveTo(x, 196).lineTo(x, 302);
    art.noLine();
    for (double x : {190.0, 434.0})
        art.line(1, 0x14181D)
            .fill(Gradient{.stops = {{0, 0x59636E}, {0.35, 0x39424C}, {1, 0x1B2026}},
                           .box = {x, 182, 16, 122},
                           .turn = 90})
            .roundRect(x, 182, 16, 120, 4)
            .endFill()
            .noLine();
}

// The hammer on its spring, which breaks the current, seen from the spring's foot.
void drawHammer(Drawing& art) {
    art.line(3.5, palette::brass).moveTo(0, 0).lineTo(4, -66).noLine();
    kit::plate(art, {2, -64, 16, 22}, 4, palette::steel);
}

// The screw that it touches.
void drawScrew(Drawing& art) {
    art.line(5, stage::mix(palette::brass, palette::ink, 0.15))
        .moveTo(124, 302)
        .lineTo(124, 250)
        .noLine();
    art.line(3, palette::steel).moveTo(112, 250).lineTo(146, 250).noLine();
    kit::ball(art, 110, 250, 6, palette::brass);
}

// Two pillars of brass carry them: a point and a disc.
void drawElectrodes(Drawing& art) {
    for (double x : {198.0, 442.0}) {
        art.line(0.75, 0x7A5A1C)
            .fill(Gradient{.stops = {{0, 0xF5DD9A}, {0.4, palette::brass}, {1, 0x9A7224}},
                           .box = {x - 5, 0, 10, 10}})
            .rect(x - 5, 118, 10, 66)
            .endFill()
            .noLine();
        const double s = x < 320 ? 1 : -1, end = x < 320 ? tip.x - 22 : tip.x + spark.length;
        art.line(5, 0xD9C07A).moveTo(x - 44 * s, tip.y).lineTo(end, tip.y).noLine();
        art.line(0.75, 0x14181D)
            .fill(Gradient{
                .stops = {{0, 0x6A7683}, {1, 0x232A32}}, .box = {0, tip.y - 8, 10, 16}, .turn = 90})
            .roundRect(std::min(x - 44 * s, x - 92 * s), tip.y - 8, 48, 16, 7)
            .endFill()
            .noLine();
        kit::ball(art, x, tip.y, 12, palette::brass);
    }
    art.line(0.75, 0x5F6B77)
        .fill(Gradient{
            .stops = {{0, 0xF4F7FA}, {1, 0x8B97A3}}, .box = {0, tip.y - 23, 5, 46}, .turn = 90})
        .roundRect(tip.x + spark.length - discThickness, tip.y - 23, discThickness, 46, 3)
        .endFill()
        .noLine();
}

// From the coil's ends to the pillars.
void drawLeads(Drawing& art) {
    art.line(2, 0x14181D)
        .moveTo(198, 184)
        .curveTo(210, 190, 212, 198)
        .moveTo(442, 184)
        .curveTo(430, 190, 428, 198)
        .noLine();
}

// The primary coil's cell lies before the base.
void drawCell(Drawing& art) {
    constexpr stage::Rect cell{270, 354, 100, 32};
    constexpr double y = 328;  // px: of the sockets
    const kit::Ends poles = kit::endsOf(cell);
    const kit::Terminal minus{{224, y}, {0, 1}}, plus{{416, y}, {0, 1}};
    kit::socket(art, minus.at, kit::toMinusInDark);
    kit::socket(art, plus.at, kit::toPlus);
    kit::Lead(poles.left, minus).draw(art, kit::toMinusInDark);
    kit::Lead(poles.right, plus).draw(art, kit::toPlus);
    kit::shadow(art, {320, cell.bottom()}, cell.width, 8);
    kit::battery(art, cell);
}

class Ruhmkorff : public stage::Module {
public:
    Ruhmkorff();

private:
    void kresleni();      // a frame
    void tlacitkoKlik();  // sound on, off

    bool hraje = true;  // it is heard
    stage::Sound snd{"rana", kit::bangSound()};
    stage::Playback myChannel;

    Item& hammer = add("hammer");
    Item& elektroda = add("elektroda");  // the pointed one
    stage::Film& tlacitko = kit::addSoundToggle(*this, "tlacitko", 572, 346);
    Item &lightning = add("lightning"), &bila = add("bila");  // the spark's glow, its core
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Ruhmkorff::Ruhmkorff() : Module(sceneSize) {
    kit::darkRoom(*this, 330);
    kit::shadow(*this, {320, 341}, 448);
    for (const auto draw : {drawBase, drawCoil, drawScrew, drawElectrodes, drawLeads, drawCell})
        draw(art);
    hammer.moveTo(146, 302);
    drawHammer(hammer.art);
    elektroda.moveTo(tip);
    elektroda.art.line(0.75, 0x5F6B77)
        .fill(palette::steel)
        .polygon({{-26, -4}, {0, 0}, {-26, 4}})
        .endFill();
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    lightning.moveTo(elektroda.place());
    bila.moveTo(elektroda.x, elektroda.y + 0.3);
    myChannel = snd.play(1, stage::endlessly);
    akceKresleni.start();
}

// A spark flies each time the hammer, drawn to the core, has left its screw.
void Ruhmkorff::kresleni() {
    hammer.rotation = 1 + 2.5 * stage::random();  // degrees
    kit::drawSpark(lightning, bila, spark);
}

void Ruhmkorff::tlacitkoKlik() {
    if (hraje)
        myChannel.stop();
    else
        myChannel = snd.play(1, stage::endlessly);
    hraje = !hraje;
    tlacitko.goTo(hraje ? 1 : 2);
}

}  // namespace

const stage::Registration here = stage::simulation<Ruhmkorff>("elplyn_ruhmkorff");

}  // namespace elplyn_ruhmkorff
