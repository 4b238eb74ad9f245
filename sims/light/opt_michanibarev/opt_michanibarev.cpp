// Mixing colours: filters take light away, lights add up, and a ball shows what of its colour the
// light holds.

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/light/opt_michanibarev/balls.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"

namespace opt_michanibarev {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr stage::Rect rect{0, 0, sceneSize.width, sceneSize.height};  // where a disc's middle goes
constexpr double discRadius = 102;                                    // px
constexpr double benchY = 322;                                        // px

struct Disc {
    char letter;
    stage::Colour colour;
    stage::Point place;
};
constexpr Disc filterDiscs[] = {
    {'C', 0x00FFFF, {266, 126}}, {'M', 0xFF00FF, {374, 126}}, {'Y', 0xFFFF00, {320, 214}}};
constexpr Disc lightDiscs[] = {
    {'R', 0xFF0000, {266, 126}}, {'G', 0x00FF00, {374, 126}}, {'B', 0x0000FF, {320, 214}}};
enum Screen { filtering = 2, shining, balls };

// A panel on the bench: it shines white, or it is a black screen.
void drawPanel(stage::Drawing& art, int look) {
    constexpr double border = 10;  // px
    const stage::Rect& r = panel;
    for (double x : {r.x + 60, r.right() - 100}) kit::plate(art, {x, 326, 40, 14}, 3, 0x46535F);
    kit::plate(art, {r.x - border, r.y - border, r.width + 2 * border, r.height + 2 * border}, 8,
               0x5C6B79);
    art.fill(look == 1 ? 0xFFFFFF : 0x000000).rect(r.x, r.y, r.width, r.height).endFill();
}

class ColourMixing : public stage::Module {
public:
    ColourMixing();

private:
    void addDisc(const Disc&, int index, bool isFilter);
    Film& addSwitch(const char* name, stage::Colour, double x, bool ColourMixing::*flag);
    void svetlo();  // what the three lights make together
    void show(int next);
    void tlacitkoDalsi(bool forwards);  // another screen

    bool svetloR = false, svetloG = false, svetloB = false;  // these lights are on
    stage::Owned stored;  // the ball box, while another screen shows

    Film& MCpozadi = add<Film>("MCpozadi", 2, drawPanel, false);  // the panel
    BallBox* michaniBarev;                                        // lies on it
    std::vector<Item*> filterParts, lightParts, ballParts;        // what only that screen shows
    std::vector<Item*> sliders;                                   // of all discs
    Item& MCsvetlo = add("MCsvetlo");                             // their light on the balls
    Item& bar = add("bar");
    Film& tlacitkoR = addSwitch("tlacitkoR", 0xFF0000, 200, &ColourMixing::svetloR);
    Film& tlacitkoG = addSwitch("tlacitkoG", 0x00FF00, 262, &ColourMixing::svetloG);
    Film& tlacitkoB = addSwitch("tlacitkoB", 0x0000FF, 324, &ColourMixing::svetloB);
    Film& tlacitkoY = add<Film>(
        "tlacitkoY", 2, [](stage::Drawing& art, int frame) { kit::drawPause(art, frame == 2); },
        false);
    stage::Button& MCprevious = kit::addArrowButton(*this, "MCprevious", false, 14, 350, 52, 40);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 574, 350, 52, 40);
};

ColourMixing::ColourMixing() : Module(sceneSize, balls) {
    kit::darkRoom(*this, benchY);
    auto box = std::make_unique<BallBox>();
    michaniBarev = box.get();
    stored = std::move(box);
    kit::card(bar.art, {8, 346, 624, 48});
    for (int i = 0; i < 3; ++i) addDisc(filterDiscs[i], i, true);
    for (int i = 0; i < 3; ++i) addDisc(lightDiscs[i], i, false);

    // The light lies over the box and leaves of each colour only what it holds itself.
    MCsvetlo.art.fill(0xFFFFFF).rect(panel.x, panel.y, panel.width, panel.height);
    MCsvetlo.art.endFill();
    MCsvetlo.blend = stage::Blend::darken;
    MCsvetlo.finger = stage::Finger::through;
    tlacitkoY.moveTo(388, 349);
    tlacitkoY.handCursor = true;
    tlacitkoY.onTap = [this](auto&) {
        michaniBarev->isMoving() ? michaniBarev->disable() : michaniBarev->enable();
        tlacitkoY.goTo(michaniBarev->isMoving() ? 2 : 1);
    };
    ballParts = {&MCsvetlo, &tlacitkoR, &tlacitkoG, &tlacitkoB, &tlacitkoY};

    // A disc that is dragged down there goes behind the controls.
    raise(bar);
    for (Item* item : sliders) raise(*item);
    for (Item* item : ballParts) raise(*item);
    raise(MCprevious);
    raise(MCnext);

    MCprevious.onTap = [this](auto&) { tlacitkoDalsi(false); };
    MCnext.onTap = [this](auto&) { tlacitkoDalsi(true); };
    rule(1, [this] { show(filtering); });
}

void ColourMixing::addDisc(const Disc& disc, int index, bool isFilter) {
    const std::string letter(1, disc.letter);
    Item& item = add("MC_" + letter + letter);
    item.moveTo(disc.place);
    // Filters let through only their own colour, lights add theirs.
    item.blend = isFilter ? stage::Blend::multiply : stage::Blend::add;
    Item &rim = item.add("rim"), &coloured = item.add("MC_" + letter);
    coloured.art.fill(disc.colour).circle(0, 0, discRadius).endFill();
    rim.art.line(1.5, isFilter ? 0xB9C4CE : 0x3A434C).circle(0, 0, discRadius);
    item.art.fill(0, 0).circle(0, 0, discRadius).endFill();  // fingers find it
    item.handCursor = isFilter;
    // Only the panel shows it, however far it is dragged.
    const auto onPanel = [&item, &coloured, &rim](auto&...) {
        coloured.clip = rim.clip =
            stage::Rect{panel.x - item.x, panel.y - item.y, panel.width, panel.height};
    };
    onPanel();
    item.onPress = [&item](auto&) { item.startDrag(rect); };
    item.onMove = onPanel;
    item.onRelease = [&item](auto&) { item.stopDrag(); };

    auto& slider = add<stage::Slider>("MCscroll" + letter, 118);
    slider.moveTo(106 + 152 * index, 367);
    slider.setRange(0, 100, 0);
    // A wedge: how much of the colour the slider leaves.
    slider.setTrack([colour = disc.colour](stage::Drawing& track, double length) {
        track.line(1, palette::shade).fill(stage::mix(colour, palette::card, 0.25));
        track.polygon({{0, -5}, {length, 2}, {length, 4}, {0, 11}}).endFill().noLine();
    });
    slider.setThumb(29, [colour = disc.colour](stage::Drawing& thumb, bool) {
        thumb.line(2, palette::ink).fill(colour).circle(0, 0, 13.5).endFill();
    });
    slider.onChange = [&coloured](double v) { coloured.alpha = 1 - v / 100; };
    sliders.push_back(&slider);
    std::vector<Item*>& parts = isFilter ? filterParts : lightParts;
    parts.push_back(&item);
    parts.push_back(&slider);
}

Film& ColourMixing::addSwitch(const char* name, stage::Colour colour, double x,
                              bool ColourMixing::*flag) {
    Film& film = add<Film>(
        name, 2,
        [colour](stage::Drawing& art, int frame) {  // a lamp, off and on
            if (frame == 2)
                art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                         .stops = {{0, colour, 0.7}, {1, colour, 0}},
                                         .box = {-27, -27, 54, 54}})
                    .circle(0, 0, 27)
                    .endFill();
            art.line(2, palette::ink)
                .fill(frame == 2 ? colour : stage::mix(colour, palette::ink, 0.65))
                .circle(0, 0, 17)
                .endFill()
                .noLine();
            art.fill(0xFFFFFF, frame == 2 ? 0.75 : 0.25).ellipse(-6, -7, 4.5, 3).endFill();
        },
        false);
    film.moveTo(x, 370);
    film.handCursor = true;
    film.onTap = [this, flag, &film](auto&) {
        this->*flag = !(this->*flag);
        film.goTo(this->*flag ? 2 : 1);
        svetlo();
    };
    return film;
}

void ColourMixing::svetlo() {
    const stage::Colour colour =
        (svetloR ? 0xFF0000 : 0) + (svetloG ? 0x00FF00 : 0) + (svetloB ? 0x0000FF : 0);
    MCsvetlo.colour = stage::ColourChange::tint(colour);
}

void ColourMixing::tlacitkoDalsi(bool forwards) {
    const int next = frame() + (forwards ? 1 : -1);
    show(next > balls ? filtering : next < filtering ? balls : next);
}

void ColourMixing::show(int next) {
    if (frame() == balls) stored = MCpozadi.take(*michaniBarev);
    goTo(next);
    MCpozadi.goTo(next == shining ? 2 : 1);
    for (Item* item : filterParts) item->visible = next == filtering;
    for (Item* item : lightParts) item->visible = next == shining;
    for (Item* item : ballParts) item->visible = next == balls;
    if (next == balls) {
        MCpozadi.put(std::move(stored), "michaniBarev");
        tlacitkoY.goTo(michaniBarev->isMoving() ? 2 : 1);
        svetlo();
        if (!child("MCprst")) kit::addPointingHand(*this, {tlacitkoR.x - 20, tlacitkoR.y}, 90);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<ColourMixing>("opt_michanibarev");

}  // namespace opt_michanibarev
