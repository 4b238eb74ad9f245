// A lift on the outside of a skyscraper: how heavy somebody feels depends on how the lift speeds
// up, not on how fast it goes.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/person.h"
#include "stage/controls/button.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace gp_supervytah {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// In each frame the facade moves by `prirustek`; while the lift speeds up, by zrychleni * cas^2
// times that.
struct Ride {
    int zrychleni;      // how strongly it speeds up; 0: not at all
    double prirustek;   // px: below 0 up the screen, so that the lift goes down
    const char* state;  // how the person feels
    int arrowheads;     // on the button, below 0 downwards
};
constexpr std::array<Ride, 6> rides{{{1, -2, "s1", -3},
                                     {1, -1, "s2", -2},
                                     {1, -0.5, "s3", -1},
                                     {0, 5, "s5", 0},
                                     {1, 1, "s5", 2},
                                     {2, 1, "s6", 3}}};
constexpr double delta = 0.1;                  // that a frame adds to the counter `cas`
constexpr double end = 17;                     // of this counter: there an acceleration ends
constexpr int steps = 20;                      // of the person in each state
constexpr int stepFrames = 8;                  // from one of them to the next
constexpr int storeys = 5;                     // in a tile of the facade
constexpr double storeyHeight = 80;            // px
constexpr double floorY = 318, ceilingY = 96;  // y: of the cabin
constexpr double tileHeight = storeys * storeyHeight;

constexpr stage::Colour wallColour = 0x8FA3B6;

void drawWindow(Drawing& d, double x, double y, stage::Colour top, stage::Colour bottom) {
    const stage::Gradient glass{.stops = {{0, top}, {1, bottom}}, .box = {0, y, 1, 48}, .turn = 90};
    d.line(1.25, 0x4E6073).fill(glass).rect(x, y, 46, 48).endFill().noLine();
}

void drawFacade(Drawing& d, double from, double to) {
    d.fill(wallColour).rect(0, from, 300, to - from).endFill();
    for (double y = from; y < to; y += storeyHeight) {
        d.fill(0x6D8196).rect(0, y, 300, 7).endFill();
        for (int window = 0; window < 5; ++window)
            drawWindow(d, 12 + 57 * window, y + 18, 0xCBE3F4, 0x7FA5C2);
    }
}

// A lit window that rushes past: so pale that it doesn't flash.
void drawStreak(Drawing& d, double x, double y, stage::Colour top, stage::Colour bottom) {
    const stage::Colour colour = stage::mix(top, bottom, 0.5);
    const stage::Rect box{x, y - storeyHeight / 2, 46, 48 + storeyHeight};
    d.fill(
        {.stops = {{0, colour, 0}, {0.5, colour, 0.45}, {1, colour, 0}}, .box = box, .turn = 90});
    d.rect(box.x, box.y, box.width, box.height).endFill();
}

void drawLights(Drawing& d, double from, double to, decltype(&drawWindow) draw) {
    for (double y = from; y < to; y += storeyHeight) {
        const int storey = (int(y / storeyHeight) + 3 * storeys) % storeys;
        for (int window = 0; window < 5; ++window) {
            if ((storey * 3 + window * 2) % 7 == 1)
                draw(d, 12 + 57 * window, y + 18, 0xFFE9A8, 0xF5C869);
        }
    }
}

// On a tall screen one sees more floors above and below the scene.
constexpr double extra = 7 * storeyHeight;  // px

// The person at the end of each state; on the way there the share t of the change is done.
struct Feeling {
    const char* state;
    double arms;           // degrees: how far the arms are lifted
    double lifted;         // px above the floor
    double height, width;  // times his usual size
    double tilt;           // degrees
};
constexpr std::array<Feeling, 5> feelings{{{"s1", 150, 79, 1, 1, 0},        // up to the ceiling
                                           {"s2", 95, 44, 1, 1, 14},        // afloat
                                           {"s3", 35, 5, 1.04, 0.98, 0},    // light
                                           {"s5", -2, 0, 0.9, 1.04, 0},     // heavy
                                           {"s6", -4, 0, 0.62, 1.18, 0}}};  // crushed
const Feeling& feelingOn(int frame) { return feelings[(frame - 1) / steps]; }
double progress(int frame) { return (frame - 1) % steps / (steps - 1.0); }
double changed(double atEnd, double t) { return 1 + (atEnd - 1) * t; }

// Standing on the floor at (0, 0), 138 px high.
void drawPerson(Drawing& d, int frame) {
    const Feeling& feeling = feelingOn(frame);
    const double t = progress(frame), arms = 6 + (feeling.arms - 6) * t;
    d.line(1, 0x22364F)
        .fill(0x3E5F8A)
        .path("M-20-66H20L17-4H4L0-50L-4-4H-17Z")
        .endFill()
        .fill(0x5B4030)
        .roundRect(-21, -7, 20, 8, 3)
        .roundRect(1, -7, 20, 8, 3)
        .endFill();
    constexpr stage::Colour cloth = 0x2E9E5B, seam = 0x1C6B3D;  // of the pullover
    for (const double s : {-1.0, 1.0}) {
        const double a = stage::radians(90 - arms);
        const Point shoulder{20 * s, -98}, along{s * std::cos(a), std::sin(a)};
        Drawing hand;  // the arm goes on in its fingers
        kit::fist(hand, {0, 0}, 12);
        d.add(hand, stage::turnedAt(shoulder + along * 39, s * stage::radians(-arms)));
        d.line(11, seam).moveTo(shoulder).lineTo(shoulder + along * 30);
        d.line(9, cloth).moveTo(shoulder).lineTo(shoulder + along * 30).noLine();
    }
    d.line(1, seam)
        .fill(cloth)
        .path("M-22-102C-26-90-22-72-21-62H21C22-72 26-90 22-102C10-108-10-108-22-102Z")
        .endFill();
    Drawing head;  // it sinks, but keeps its shape
    kit::head(head, {0, 0}, 34);
    d.add(head, {1 / changed(feeling.width, t), 0, 0, 1 / changed(feeling.height, t), 0, -104});
}

// On a button: as many arrowheads as the acceleration is strong, or one up and one down.
void drawMark(Drawing& d, int arrowheads) {
    d.fill(0x000000);
    if (arrowheads == 0)
        d.polygon({{0, -19}, {-9, -5}, {9, -5}}).polygon({{0, 19}, {-9, 5}, {9, 5}});
    const int count = std::abs(arrowheads);
    const double s = arrowheads < 0 ? 1 : -1;  // down, up
    for (int k = 0; k < count; ++k) {
        const double y = (k - (count - 1) / 2.0) * 13;
        d.polygon({{0, y + 7 * s},
                   {-13, y - 5 * s},
                   {-13, y - 9 * s},
                   {0, y + 1 * s},
                   {13, y - 9 * s},
                   {13, y - 5 * s}});
    }
    d.endFill();
}

class SkyscraperLift : public stage::Module {
public:
    SkyscraperLift();

private:
    void buildFacade();
    void buildCabin();
    void addPerson();
    void addButtons();
    void tlacitkoKlik(std::size_t i);  // starts a ride
    void nastaveni();                  // the facade back to its place
    void kresleni();                   // a frame

    bool nahoru = true;  // the next uniform ride moves the facade up: the lift goes down
    int zrychleni = 0;   // this and `prirustek`: the present ride's
    double prirustek = 0;
    double cas = 1;     // the counter by which a ride speeds up
    int pocitadlo = 0;  // frames since the person's last step
    int prubezne = 0;   // steps of the person
    Item &mrakodrap = add("mrakodrap"), &lift = add("vytah");  // the skyscraper, its lift
    std::array<Item*, 3> tiles;   // MCmrakodrapT, MCmrakodrap, MCmrakodrapD, from above
    std::array<Item*, 3> lights;  // the lit windows on each of them
    Item& streaks = mrakodrap.add("streaks");  // what is seen of them all at speed
    Film& clovek1 = lift.add<Film>("clovek1", 5 * steps, Film::Draw{}, false);  // the person
    std::array<Item*, 6> marks;                                                 // MC1 .. MC6
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};  // from the first ride on
};

SkyscraperLift::SkyscraperLift() : Module({.width = 640, .height = 400}) {
    kit::outdoors(*this, kit::beyond);
    kit::cloud(art, 560, 70, 110);
    kit::cloud(art, 470, 250, 80);
    buildFacade();
    buildCabin();
    addPerson();
    addButtons();
}

void SkyscraperLift::buildFacade() {
    const stage::Rect seen{0, -extra, 300, 400 + 2 * extra};
    mrakodrap.clip = seen;
    // Blurred tiles are translucent at their ends.
    mrakodrap.art.fill(wallColour).rect(seen.x, seen.y, seen.width, seen.height).endFill();
    mrakodrap.x = 130;
    constexpr const char* names[] = {"MCmrakodrapT", "MCmrakodrap", "MCmrakodrapD"};
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        tiles[i] = &mrakodrap.add(names[i]);
        // The outer tiles have the extra floors too, so that there is no gap while they move.
        const double above = i == 0 ? extra : 0, below = i == 2 ? extra : 0;
        drawFacade(tiles[i]->art, -above, tileHeight + below);
        lights[i] = &tiles[i]->add("lights");
        drawLights(lights[i]->art, -above, tileHeight + below, drawWindow);
    }
    mrakodrap.raise(streaks);
    drawLights(streaks.art, -tileHeight - extra, 2 * tileHeight + extra, drawStreak);
    streaks.visible = false;
    nastaveni();
}

// Of glass, on its rail.
void SkyscraperLift::buildCabin() {
    lift.moveTo(360, 0);
    lift.art.fill(0x55616E).rect(-5, -extra, 10, 400 + 2 * extra).endFill();
    const stage::Gradient glass{.stops = {{0, 0xF4FAFE, 0.94}, {1, 0xCFE3F1, 0.94}},
                                .box = {-76, ceilingY, 152, floorY - ceilingY}};
    lift.art.line(3, 0x55616E)
        .fill(glass)
        .roundRect(-76, ceilingY, 152, floorY - ceilingY, 8)
        .endFill()
        .noLine();
    kit::plate(lift.art, {-86, floorY, 172, 16}, 4, 0xD9A425);
    kit::plate(lift.art, {-86, ceilingY - 14, 172, 16}, 4, 0xD9A425);
}

void SkyscraperLift::addButtons() {
    for (std::size_t i = 0; i < rides.size(); ++i) {
        const std::string n = std::to_string(i + 1);
        const double y = 14 + 63 * double(rides.size() - 1 - i);  // up is above
        auto& button = add<stage::Button>("B" + n, "", 92.0, 54.0);
        button.moveTo(18, y);
        button.onTap = [this, i](auto&) { tlacitkoKlik(i); };
        Item& mark = *(marks[i] = &add("MC" + n));
        mark.moveTo(64, y + 27);
        mark.finger = stage::Finger::through;
        drawMark(mark.art, rides[i].arrowheads);
    }
}

// In each state he changes in twenty steps.
void SkyscraperLift::addPerson() {
    for (int i = 0; i < 5; ++i) clovek1.label(1 + steps * i, feelings[i].state);
    clovek1.y = floorY;
    clovek1.draw(drawPerson);
    clovek1.pose([this](int f) {
        const Feeling& feeling = feelingOn(f);
        const double t = progress(f);
        clovek1.y = floorY - feeling.lifted * t;
        clovek1.scaleY = changed(feeling.height, t);
        clovek1.scaleX = changed(feeling.width, t);
        clovek1.rotation = feeling.tilt * t;
        clovek1.x = -1.2 * clovek1.rotation;  // about his middle: his hands stay in the cabin
    });
    clovek1.goTo("s5");
}

void SkyscraperLift::nastaveni() {
    for (std::size_t i = 0; i < tiles.size(); ++i) tiles[i]->y = (double(i) - 1) * tileHeight;
}

void SkyscraperLift::tlacitkoKlik(std::size_t i) {
    zrychleni = rides[i].zrychleni;
    nastaveni();
    akceKresleni.start();
    prirustek = rides[i].prirustek;
    if (zrychleni == 0) {
        prirustek *= nahoru ? -1 : 1;
        nahoru = !nahoru;
    }
    pocitadlo = prubezne = 0;
    cas = 1;
    for (Item* mark : marks)
        mark->colour = stage::ColourChange::tint(mark == marks[i] ? 0xFF0000 : 0);
    clovek1.goTo(rides[i].state);
}

void SkyscraperLift::kresleni() {
    if (zrychleni) cas += delta;
    if (cas >= end) return;
    const double nasobek = zrychleni ? zrychleni * cas * cas : 1;  // how many times `prirustek`
    if (zrychleni && ++pocitadlo == stepFrames) {
        if (++prubezne < steps) clovek1.next();
        pocitadlo = 0;
    }
    const double shift = nasobek * prirustek;  // px
    for (Item* tile : tiles) tile->y += shift;
    // It blurs in four steps, in the end over a whole storey: no window flickers. Lit ones are seen
    // to rush past.
    const double blurY = storeyHeight * std::round(4 * stage::share(std::abs(shift), 4, 16)) / 4;
    for (Item* tile : tiles) {
        tile->filters.clear();
        if (blurY > 0) tile->filters = {{.kind = stage::Filter::blur, .blurY = blurY}};
    }
    streaks.visible = blurY == storeyHeight;
    for (Item* lit : lights) lit->visible = !streaks.visible;
    if (std::abs(tiles[1]->y) >= tileHeight) nastaveni();
    // Streaks repeat themselves: faster than this they would seem to stand still, or to turn back.
    constexpr double fastest = 100;  // px a frame
    streaks.y = streaks.visible
                    ? std::fmod(streaks.y + std::clamp(shift, -fastest, fastest), tileHeight)
                    : tiles[1]->y;
}

}  // namespace

const stage::Registration here = stage::simulation<SkyscraperLift>("gp_supervytah");

}  // namespace gp_supervytah
