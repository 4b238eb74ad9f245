// The speed of sound: thunder comes later, the farther away the lightning has struck.
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/handle.h"
#include "common/person.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/stopwatch.h"
#include "sims/waves/common/burst.h"
#include "sims/waves/common/hill.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kv_rychlost_zvuku {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

// The stopwatch counts a tenth of a second a frame.
constexpr stage::SceneSize sceneSize{400, 250, 10};
constexpr kit::Sizes sizes{sceneSize};

constexpr double volek = 36;              // x at which the listener is farthest away
constexpr double dum = 310;               // x of the house
constexpr double delka = dum - volek;     // px: 5 s of sound
constexpr double pitch = delka / 5;       // px: between his five places, 1 s of sound
constexpr double speedOfSound = 340;      // m/s
constexpr double growth = delka / 50;     // px: how far sound comes in 0.1 s
constexpr stage::Point strike{dum, 133};  // where the lightning strikes
constexpr double horizonY = 180;          // y: sky and grass meet
constexpr double groundY = 188;           // y: where the listener and the house stand
constexpr double pathY = 193;             // of the path that the distance is written on

class Thunder : public stage::Module {
public:
    Thunder();

private:
    void drawLandscape();
    void posun_volka(bool atRandom);  // to one of the listener's five places
    void showPlace();                 // the one that he is nearest to
    void tlacitkoKlikF();             // lightning strikes
    void kresleni();
    bool muzeme() const { return !kreslit; }  // ready for a strike

    unsigned doba = 5;                            // s: until the thunder
    unsigned cas = 0;                             // tenths of a second since the strike
    bool kreslit = false;                         // a strike is under way
    std::vector<Item*> poleObjektu;               // the rings
    stage::Sound rana{"rana", kit::bangSound()};  // the thunder

    // MCkota: the distance's arrow; MCdraha: its number; MCsipka: the mark where it begins.
    Item &rings = add("rings"), &house = add("house"), &MCkota = add("MCkota"),
         &MCdraha = add("MCdraha"), &MCsipka = add("MCsipka");
    // MCvolek2: the listener while he waits; MCvolek: as one can move him.
    Item &MCvolek2 = add("MCvolek2"), &MCvolek = add("MCvolek"), &lightning = add("lightning");
    Item& listening = MCvolek2.add("");       // he who waits for the thunder
    Item& hearing = MCvolek2.add("hearing");  // shows that the thunder has come
    Item& card = add("card");
    kit::Stopwatch MCTimer{*this, "MCTimer", {332, 214}, 29};
    stage::Text &textS,  // the distance, on the path
        &textCAS,        // the time until the thunder
        &textDRAHA;      // the distance, beside that
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit)
                                           kresleni();
                                       else if (++cas > 10 * doba + 10)  // a second later
                                           hearing.visible = false;
                                   }};
};

// His feet at (0, 0). Who listens holds a hand behind his ear.
void drawListener(stage::Drawing& d, bool listens) {
    kit::Person person{.height = 42, .faces = kit::Faces::right, .shirt = 0xD64541};
    if (listens) person.right = stage::Point{-3, -37};
    d.noLine().fill(palette::ink, 0.18).ellipse(2, 0, 9, 1.8).endFill();
    kit::person(d, person);
}

// The distance ends below its lightning rod, which stands on the chimney. A wire leads from the rod
// into the ground.
void drawHouse(stage::Drawing& d) {
    const stage::Colour metal = kit::tone(palette::steel).edge;
    constexpr double middle = dum - 13.5, gutterX = middle + 25, wallX = gutterX - 2.5;
    d.line(1.5, metal).moveTo(strike).lineTo(strike.x, 146);
    kit::house(d, middle, groundY, 45);
    d.line(0.5, metal).moveTo(strike.x, 142).lineTo(strike.x, 152);
    d.lineTo(gutterX, 159.5).lineTo(wallX, 161).lineTo(wallX, groundY).noLine();
}

Thunder::Thunder()
    : Module(sceneSize),
      textS(MCdraha.add<stage::Text>("textS", "",
                                     stage::TextFormat{.size = sizes.readout,
                                                       .colour = palette::ink,
                                                       .bold = true,
                                                       .align = stage::TextFormat::right},
                                     32.0, 14.0)),
      textCAS(kit::addValue(*this, "textCAS", "t", "[s]", 80, 222, {.size = 14})),
      textDRAHA(kit::addValue(*this, "textDRAHA", "s", "[m]", 180, 222, {.size = 14})) {
    drawLandscape();
    rings.clip = stage::Rect{-kit::beyond, -kit::beyond, 2 * kit::beyond, kit::beyond + horizonY};
    rings.finger = stage::Finger::through;
    MCkota.y = pathY + 2;
    MCdraha.y = pathY + 3;
    MCdraha.art.add(stage::outlines("m", {.size = sizes.readout, .colour = palette::ink}),
                    stage::at(35, 0));
    MCsipka.y = pathY;
    MCsipka.art.line(1, palette::ink).moveTo(0, 0).lineTo(0, 8).noLine();

    MCvolek.y = MCvolek2.y = groundY;
    drawListener(listening.art, true);
    listening.visible = false;
    stage::Drawing burst;
    kit::burst(burst, 14);
    hearing.art.add(burst, stage::at(-0.5, -37));
    drawListener(MCvolek.art, false);
    MCvolek.art.fill(0, 0).rect(-22, -44, 44, 48).endFill();  // what a finger finds
    kit::handle(MCvolek.art, kit::Ways::aside, {.middle = {15, -19}, .size = sizes.thumb});
    MCvolek.handCursor = true;
    MCvolek.onPress = [this](auto&) {
        if (!muzeme()) return;
        MCvolek.startDrag(stage::Rect{volek, groundY, delka - pitch, 0});
        hearing.visible = false;
    };
    MCvolek.onMove = [this](auto&) {
        if (muzeme() && MCvolek.isDragged()) showPlace();
    };
    MCvolek.onRelease = [this](auto&) {
        MCvolek.stopDrag();
        if (muzeme()) posun_volka(false);
    };
    lightning.clip = stage::Rect{-100, 86, 200, 200};  // it comes out of the cloud's middle
    lightning.filters = {{.kind = stage::Filter::glowOutside,
                          .blurX = 4,
                          .blurY = 4,
                          .colour = 0x852CCA,
                          .strength = 2}};

    kit::card(card.art, {68, 214, 210, 29}, sizes.corner);
    stage::Button& tlacitkoF = kit::addRoundButton(
        *this, "tlacitkoF", 0x6B4BC0,
        [](stage::Drawing& d) {
            d.fill(0xFFE25A).path("M.12-.62L-.36.1H-.04L-.16.62L.38-.14H.06Z").endFill();
        },
        12, 211, 35);
    tlacitkoF.onTap = [this](auto&) { tlacitkoKlikF(); };
    posun_volka(true);
    akceKresleni.start();
    kit::paleWhile({&tlacitkoF}, [this] { return !muzeme(); });
}

// Before the storm: a dark sky, pale hills, and a path from the listener to the house.
void Thunder::drawLandscape() {
    kit::outdoors(*this, horizonY);
    backdrop.fill(stage::Gradient{.stops = {{0, 0x5F7187}, {0.75, 0xB9C8D6}, {1, 0xDFE7EC}},
                                  .box = {0, 0, sceneSize.width, horizonY},
                                  .turn = 90});
    backdrop.rect(-kit::beyond, -kit::beyond, sceneSize.width + 2 * kit::beyond,
                  kit::beyond + horizonY);
    backdrop.endFill();
    for (int i = -3; i < 5; ++i) {
        kit::hill(backdrop, i * 210, horizonY + 0.5, 0.55, i % 2 ? 0x9DB79F : 0xA9C0A8);
    }
    // Between the places where the listener may stand.
    for (const double x : {-150, -30, 126, 181, 352, 372, 470, 540})
        kit::tree(backdrop, x, horizonY + 3, 25 + std::fmod(std::abs(x), 9), int(x) % 4 ? 0 : 1);
    backdrop.fill(0xC9B58C);
    backdrop.rect(-kit::beyond, pathY - 3, sceneSize.width + 2 * kit::beyond, 20).endFill();
    backdrop.fill(0xE3D2AC);
    backdrop.rect(-kit::beyond, pathY - 2.2, sceneSize.width + 2 * kit::beyond, 18.4).endFill();
    drawHouse(house.art);

    const std::array<std::array<double, 3>, 3> clouds{
        {{62, 34, 84}, {190, 22, 100}, {318, 36, 120}}};
    for (std::size_t i = 0; i < clouds.size(); ++i) {
        auto& cloud = add<Film>("MCmrak" + std::to_string(i + 1), 240, Film::Draw{}, false);
        Item& picture = cloud.add("picture");
        kit::stormCloud(picture.art, 0, 0, clouds[i][2]);
        cloud.moveTo(clouds[i][0], clouds[i][1]);
        cloud.label(1, "s1");
        cloud.pose([&picture, i](int f) {
            picture.x = 9 * std::sin(2 * stage::pi * (f / 240.0 + double(i) / 3));
        });
        cloud.goPlay("s1");
    }
}

void Thunder::posun_volka(bool atRandom) {
    if (atRandom) MCvolek.x = volek + std::floor(5 * stage::random()) * pitch;
    showPlace();
    MCvolek.x = MCvolek2.x;
}

void Thunder::showPlace() {
    const double place = std::min(std::floor((MCvolek.x - volek) / pitch + 0.5), 4.0);
    doba = unsigned(5 - place);
    MCvolek2.x = MCsipka.x = MCkota.x = stage::rounded(volek + place * pitch);
    const double away = dum - MCkota.x;  // px
    MCkota.art.clear();
    kit::doubleArrow(MCkota.art, {0, 0}, {away, 0}, palette::ink, 1);
    MCkota.art.line(1, palette::ink).moveTo(away, -4).lineTo(away, 4).noLine();
    const std::string metres = stage::text(doba * speedOfSound);
    textS.setText(metres);
    textDRAHA.setText(metres);
    textCAS.setText(std::to_string(doba));
    MCdraha.x = MCkota.x + away / 2 - MCdraha.width() / 2;
    MCTimer.show(kit::wholeTenths(0));
    hearing.visible = false;
}

void Thunder::tlacitkoKlikF() {
    kreslit = true;
    cas = 0;
    MCvolek.visible = false;
    listening.visible = true;
    hearing.visible = false;
    // From the cloud down to the rod, straying more and more.
    constexpr double height = 185, end = 15, scatter = 38;  // px
    const double shift = 40 * stage::random() - 20;
    lightning.moveTo(strike.x + shift, -50);
    lightning.pen.clear();
    lightning.pen.line(1, 0xDBC8EF).moveTo(0, 0);
    for (double t = 0; t < height; t += 5 + 2 * stage::random()) {
        const double aside = t * scatter / height / 2 * stage::random();
        lightning.pen.lineTo(t > height - end ? -shift : stage::random() > 0.5 ? aside : -aside, t);
    }
    lightning.pen.lineTo(-shift, strike.y - lightning.y);
}

void Thunder::kresleni() {
    if (cas == 4) lightning.pen.clear();
    MCTimer.show(kit::wholeTenths(int(cas)));
    if (cas == 10 * doba) {
        kreslit = false;
        rana.play();
        hearing.visible = true;
        for (Item* ring : poleObjektu) ring->leave();
        poleObjektu.clear();
        MCvolek.visible = true;
        listening.visible = false;
        return;
    }
    const std::size_t pocet = poleObjektu.size();  // rings so far
    Item& ring = rings.add("Cvlna" + std::to_string(pocet + 1));
    ring.moveTo(strike);
    ring.art.line(1, 0xFFFFFF, 0.55).circle(0, 0, growth * double(pocet)).noLine();
    poleObjektu.push_back(&ring);
    ++cas;
}

}  // namespace

const stage::Registration here = stage::simulation<Thunder>("kv_rychlost_zvuku");

}  // namespace kv_rychlost_zvuku
