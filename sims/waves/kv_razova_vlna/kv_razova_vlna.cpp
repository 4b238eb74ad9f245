// The shock wave of a plane: the rings of its sound, and the boom that a man on the ground hears.
// It flies Ma times as fast as its sound, so that from Ma 1 on the rings fill a cone behind it, of
// half the angle mu: sin mu = 1 / Ma.
#include <algorithm>
#include <cmath>
#include <random>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/person.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/waves/common/burst.h"
#include "sims/waves/common/hill.h"
#include "sims/waves/common/rings.h"
#include "sims/waves/kv_razova_vlna/haze.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/sound.h"

namespace kv_razova_vlna {
namespace {

using stage::Item;
namespace palette = stage::palette;

// So narrow that most screens also show what is left of it, where the plane waits.
constexpr stage::SceneSize sceneSize{560, 400};
constexpr kit::Sizes sizes{sceneSize};

constexpr double prirustek_vlna = 5;            // px a frame: the speed of sound
constexpr double letadloX = 4, letadloY = 140;  // the plane's nose at the start
constexpr unsigned mezera = 10;                 // every tenth ring is black
constexpr stage::Point ear{200, 240};           // the listener's
constexpr double groundY = 322;                 // y: where he stands
constexpr double horizonY = 300;                // y: sky and grass meet
constexpr double speedOfSound = 340;            // m/s

constexpr int ringLife = 100;                                    // frames: then it has died away
constexpr double skyTop = letadloY - ringLife * prirustek_vlna;  // y: no ring comes higher

// px: a flight is over when the last ring sent out to the left of `leftPart` has grown so large.
constexpr double leftPart = 400, lastRadius = 140;

class ShockWave : public stage::Module {
public:
    ShockWave();

private:
    void zmena();  // another speed
    void writeSpeed();
    void kresleni();
    void drawRings();
    void drawHaze();
    bool hears() const;
    void nastaveni();  // a new flight
    void showListener();
    void akce_boom();  // he hears the boom
    void akce_leti();  // he hears the engines

    double Ma = 1;
    std::size_t posledni_vlna = 0;        // the last ring sent out to the left of `leftPart`
    std::vector<kit::Ring*> poleObjektu;  // the rings
    stage::Sound boom{"boom", kit::bangSound()}, leti;  // the boom, the engines
    stage::Playback myChannel;
    int zvuk_boom = 0;  // frames since it began in this flight

    // MCvolek: the listener; MCletadlo: the plane.
    Item &rings = add("rings"), &MCvolek = add("MCvolek"), &MCletadlo = add("MCletadlo");
    Item &looking = MCvolek.add("looking"), &hearing = MCvolek.add("hearing");  // his two looks
    Item& cards = add("cards");
    // The plane's speed.
    kit::Pair rychlost{
        *this,
        "1",
        {.minimum = 20, .maximum = 200, .value = 100, .scale = 100, .step = 0.1, .snap = 10},
        {.x = 200, .y = 370, .width = 336, .symbol = "Ma", .symbolWidth = 46},
        [this] { zmena(); }};
    stage::Text &textMa, &textV, &textV2;
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

// Noise of jet engines, a second of it. The second pass goes on where the first one ended, so that
// the sound's end joins its beginning.
std::vector<float> engineNoise() {
    constexpr int length = 44100;
    std::minstd_rand chance;
    std::uniform_real_distribution<float> noise(-1, 1);
    std::vector<float> sound(length);
    float smooth = 0;
    for (int pass = 0; pass < 2; ++pass) {
        chance.seed(7);
        for (float& s : sound) {
            smooth += 0.12f * (noise(chance) - smooth);
            s = 0.8f * smooth;
        }
    }
    return sound;
}

// Its nose at (0, 0).
void drawPlane(stage::Drawing& art) {
    constexpr double scale = 1.4;
    stage::Drawing d;
    const stage::Gradient fuselage{
        .stops = {{0, 0xFFFFFF}, {1, 0x9FB1C2}}, .box = {-60, -7, 60, 14}, .turn = 90};
    d.line(1, 0x55677A).fill(0x8FA3B6).path("M-52-3L-62-20H-55L-42-4Z").endFill();
    d.fill(fuselage)
        .path("M0 0C-8-5-18-6-28-6L-54-5C-60-4-60 2-54 4L-26 6C-14 6-6 3 0 0Z")
        .endFill();
    d.fill(0xD64541)
        .path("M-22 2L-46 14H-54L-42 2Z")
        .endFill()
        .noLine()
        .fill(0x2E6FB5)
        .path("M-10-3C-14-5-18-5.5-21-5.2L-20-2.4Z")
        .endFill();
    art.add(d, {scale, 0, 0, scale, 0, 0});
}

// His ear at (0, 0). He shades his eyes and looks after the plane, until its boom hits him.
void drawListener(stage::Drawing& d, bool hearsBoom) {
    constexpr double soles = groundY - ear.y;  // px
    constexpr double earHeight = 0.918;        // in parts of his height
    stage::Drawing figure;
    kit::person(figure,
                {.height = soles / earHeight,
                 .faces = kit::Faces::right,
                 .shirt = 0x2E9E5B,
                 .right = hearsBoom ? stage::Point{-1, -soles + 1} : stage::Point{9, -soles - 4}});
    d.noLine().fill(palette::ink, 0.16).ellipse(3, soles, 20, 4).endFill();
    d.add(figure, stage::at(0, soles));
    if (hearsBoom) kit::burst(d, 31);
}

// A ring of sound, in the sky only.
void drawRing(stage::Drawing& pen, stage::Point centre, double radius, bool isBlack, double alpha) {
    pen.line(isBlack ? 1.75 : 1.25, isBlack ? 0 : kit::ringBlue, alpha);
    kit::ringBetween(pen, centre, radius, skyTop, horizonY);
}

void drawLandscape(stage::Module& scene) {
    kit::outdoors(scene, horizonY);
    stage::Drawing& art = scene.backdrop;
    for (int i = -3; i < 5; ++i) kit::hill(art, i * 320 + 90, horizonY, i % 2 ? 0.7 : 0.9);
    for (const double x : {-330, -100, 90, 350, 388, 540, 800})
        kit::tree(art, x, horizonY + 1, 30 + std::fmod(std::abs(x), 11), int(x) % 4 ? 0 : 1);
    kit::cloud(art, 130, 62, 90);
    kit::cloud(art, 262, 40, 70);
    kit::cloud(art, -190, 50, 110);
    kit::cloud(art, 820, 66, 100);
}

constexpr kit::ReadoutStyle readoutStyle{.symbolWidth = 46};
constexpr stage::Point readoutsPlace{356, 18};  // px
constexpr double rowHeight = 25;                // px

ShockWave::ShockWave()
    : Module(sceneSize),
      leti("leti", engineNoise()),
      textMa(
          kit::addValue(*this, "textMa", "Ma", "", readoutsPlace.x, readoutsPlace.y, readoutStyle)),
      textV(kit::addValue(*this, "textV", "v", "[m/s]", readoutsPlace.x,
                          readoutsPlace.y + rowHeight, readoutStyle)),
      textV2(kit::addValue(*this, "textV2", "v", "[km/h]", readoutsPlace.x,
                           readoutsPlace.y + 2 * rowHeight, readoutStyle)) {
    drawLandscape(*this);
    kit::card(cards.art, {readoutsPlace.x - 12, 10, 192, 86}, sizes.corner);
    kit::card(cards.art, {186, 347, 362, 46}, sizes.corner);
    MCvolek.moveTo(ear);
    drawListener(looking.art, false);
    drawListener(hearing.art, true);
    showListener();
    rings.finger = stage::Finger::through;
    rings.clip = stage::Rect{-kit::beyond, skyTop, 2 * kit::beyond, horizonY - skyTop};
    MCletadlo.moveTo(letadloX, letadloY);
    drawPlane(MCletadlo.art);
    writeSpeed();
}

void ShockWave::zmena() {
    Ma = rychlost.value();
    writeSpeed();
    nastaveni();
}

void ShockWave::writeSpeed() {
    textMa.setText(kit::desetiny1(Ma));
    textV.setText(stage::text(stage::rounded(Ma * speedOfSound)));
    textV2.setText(kit::tisice(stage::rounded(Ma * speedOfSound * 3.6)));
}

void ShockWave::kresleni() {
    MCletadlo.x += Ma * prirustek_vlna;
    showListener();
    if (hears()) Ma < 1 ? akce_leti() : akce_boom();

    const std::size_t pocitadlo = poleObjektu.size();  // rings so far
    kit::Ring& newest =
        rings.add<kit::Ring>("Cvlna" + std::to_string(pocitadlo), pocitadlo % mezera == 0);
    newest.moveTo(MCletadlo.place());
    if (MCletadlo.x < leftPart) posledni_vlna = pocitadlo;
    poleObjektu.push_back(&newest);
    for (kit::Ring* ring : poleObjektu) {
        if (!ring->visible) continue;  // it has died away
        ring->radius += prirustek_vlna;
        ring->alpha -= 1.0 / ringLife;
        ring->visible = ring->alpha > 1e-9;
    }
    drawRings();
    if (MCletadlo.x > leftPart && poleObjektu[posledni_vlna]->radius > lastRadius) nastaveni();
}

// A ring has reached him. The first one of a plane faster than sound is the edge of its cone.
bool ShockWave::hears() const {
    return std::any_of(poleObjektu.begin(), poleObjektu.end(), [this](const kit::Ring* ring) {
        return ring->radius >= distance(ring->place(), MCvolek.place());
    });
}

// In flight each frame has rings where the last one had gaps. If they were strong then, the whole
// sky would flicker: they are paler, and lie in a haze.
void ShockWave::drawRings() {
    const bool flies = run.kreslit;
    rings.pen.clear();
    if (flies) drawHaze();
    for (const kit::Ring* ring : poleObjektu) {
        const double strength = !flies ? 1 : ring->isBlack() ? 0.8 : 0.4;
        if (ring->visible)
            drawRing(rings.pen, ring->place(), ring->radius, ring->isBlack(),
                     ring->alpha * strength);
    }
}

void ShockWave::drawHaze() {
    Haze haze(skyTop, horizonY);
    for (const kit::Ring* ring : poleObjektu) {
        if (ring->visible) haze.add(ring->place(), ring->radius, ring->alpha);
    }
    haze.draw(rings.pen);
}

void ShockWave::nastaveni() {
    MCletadlo.x = letadloX;
    posledni_vlna = 0;
    myChannel.stop();
    zvuk_boom = 0;
    showListener();
    rings.removeAll();
    rings.pen.clear();
    poleObjektu.clear();
}

void ShockWave::akce_boom() {
    if (zvuk_boom++ == 0) boom.play();
    showListener();
    akce_leti();
}

void ShockWave::showListener() {
    hearing.visible = zvuk_boom > 0 && zvuk_boom <= sceneSize.framesPerSecond;  // for a second
    looking.visible = !hearing.visible;
    looking.scaleX = MCletadlo.x < MCvolek.x ? -1 : 1;  // he looks where the plane is
}

void ShockWave::akce_leti() {
    if (!run.kreslit)
        myChannel.stop();  // a step
    else if (!myChannel.isPlaying())
        myChannel = leti.play(1, stage::endlessly, 0.3);
}

}  // namespace

const stage::Registration here = stage::simulation<ShockWave>("kv_razova_vlna");

}  // namespace kv_razova_vlna
