// A lever: weights from the tray hang on its hooks, and it turns to the side with the larger
// moment.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_paka/model.h"
#include "sims/mechanics/mech_paka/picture.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mech_paka {
namespace {

using stage::Item;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr stage::Point pivot{320, 170};
constexpr stage::Rect rect{0, 0, 640, 378};  // where a weight can be carried
constexpr stage::Rect card{12, 6, 606, 42};  // the readouts
constexpr double reach = 20;                 // px: a weight this near to its place hangs
constexpr stage::Colour leftColour = palette::accent, rightColour = palette::temperature;

class Lever : public stage::Module {
public:
    Lever();

private:
    template <class Kind>
    void addToTray(const char* name, double x);
    Text& addText(const char* name, const char* text, const stage::Rect&, const stage::TextFormat&);

    template <class Kind>
    void kliknout(int mass, stage::Point finger);
    Weight* najitVolneZavazi(int mass) const;       // one in the pool, or none
    int najitPosledniZavazi(int hook) const;        // how many hang there
    void mouseMOVE(Weight&, bool isLetGo = false);  // the finger has moved it
    void hang(Weight&, int hook, double y);
    void letGo(Weight&);
    void putBelowHook(Weight&) const;  // as the beam stands
    void preskladat(const Weight&);    // takes it off, with all that hang below it
    void showSum(Text&, const std::string&);
    void prepocet();      // works out both moments
    void akceKresleni();  // a frame
    double angle() const { return stage::radians(tilt.rotation); }

    Tilt tilt;
    std::array<int, hookCount> delkyZavazi{};  // px: the chain on each hook
    std::vector<Weight*> poleZavazi;  // the pool: taken off, a weight is hidden and used again
    bool poveseno = true;             // no weight is being carried

    Item& stand = add("stand");
    Item& MCpaka = add("MCpaka");  // the beam
    Item& bearing = add("bearing");
    Item& board = add("board");
    // Both sides' sums; between them the two moments and how they compare.
    Text& MCmoment1 =
        addText("MCmoment1", "0", {18, 10, 232, 34},
                {.size = 12, .colour = leftColour, .align = stage::TextFormat::centre});
    Text& MCmoment2 =
        addText("MCmoment2", "0", {390, 10, 222, 34},
                {.size = 12, .colour = rightColour, .align = stage::TextFormat::centre});
    Text& moment1 = addText(
        "moment1", "0", {250, 14, 54, 28},
        {.size = 21, .colour = leftColour, .bold = true, .align = stage::TextFormat::right});
    Text& relace = addText(
        "relace", "=", {304, 14, 32, 28},
        {.size = 21, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre});
    Text& moment2 = addText("moment2", "0", {336, 14, 54, 28},
                            {.size = 21, .colour = rightColour, .bold = true});
    Item& MCplochaZavazi = add("MCplochaZavazi");  // all weights
    stage::EveryFrame kresleni{*this, [this] { akceKresleni(); }};
};

Lever::Lever() : Module(sceneSize) {
    kit::room(*this, kit::Sizes(sceneSize).bench);
    kit::shadow(*this, {pivot.x, sceneSize.height - 8}, 140);
    for (Item* item : {&stand, &MCpaka, &bearing}) item->moveTo(pivot);
    drawStand(stand.art, sceneSize.height - 6 - pivot.y);
    drawBeam(MCpaka.art);
    drawBearing(bearing.art);
    for (const double x : {270.0, 366.0}) {  // the tray's rail hangs from the card
        constexpr double cardBottom = card.y + card.height - 1;
        kit::plate(board.art, {x, cardBottom, 4, 55 - cardBottom}, 1, 0x8E9BA8);
    }
    kit::card(board.art, card);
    kit::plate(board.art, {258, 53, 124, 6}, 3, 0x8E9BA8);
    addToTray<Czavazi1paka>("MCzavazi1", pivot.x - 40);
    addToTray<Czavazi2paka>("MCzavazi2", pivot.x);
    addToTray<Czavazi5paka>("MCzavazi5", pivot.x + 40);
    raise(MCplochaZavazi);
    kit::addPointingHand(*this, {pivot.x + 56, 98}, -90);  // at the tray
    prepocet();
    kresleni.start();
}

Text& Lever::addText(const char* name, const char* text, const stage::Rect& r,
                     const stage::TextFormat& format) {
    Text& field = add<Text>(name, text, format, r.width, r.height);
    field.moveTo(r.x, r.y);
    return field;
}

template <class Kind>
void Lever::addToTray(const char* name, double x) {
    constexpr double railY = 58;  // px: the rail's lower edge
    auto& sample = add<Kind>(name);
    sample.goTo(3);
    sample.moveTo(x, railY + vysky[sample.m]);
    sample.onPress = [this, &sample](const stage::Touch& touch) {
        kliknout<Kind>(sample.m, touch.scene);
    };
}

// Takes a weight from the tray: a free one from the pool, or a new one.
template <class Kind>
void Lever::kliknout(int mass, stage::Point finger) {
    if (!poveseno) return;
    poveseno = false;
    Weight* aktualni = najitVolneZavazi(mass);
    if (!aktualni) {
        aktualni = &MCplochaZavazi.add<Kind>("zavazi" + std::to_string(poleZavazi.size()));
        poleZavazi.push_back(aktualni);
    }
    Weight& weight = *aktualni;
    weight.visible = true;
    weight.moveTo(finger);
    MCplochaZavazi.raise(weight);
    // A mouse also carries it without its button, until the next click.
    weight.onMove = [this, &weight](const stage::Touch& touch) {
        if (touch.down) mouseMOVE(weight);
    };
    weight.onRelease = [this, &weight](auto&) { letGo(weight); };
    weight.startDrag(rect, true);
}

Weight* Lever::najitVolneZavazi(int mass) const {
    for (Weight* w : poleZavazi)
        if (!w->visible && w->m == mass) return w;
    return nullptr;
}

int Lever::najitPosledniZavazi(int hook) const {
    int count = 0;
    for (const Weight* w : poleZavazi)
        if (w->visible && w->i == hook) count = std::max(count, w->j + 1);
    return count;
}

// A carried weight hangs itself on the nearest hook as soon as it is close to its place there. On
// the way to an outer hook it meets those farther in first, so it goes along the beam until the
// finger lifts. A weight that is let go in front of the beam, or below it, hangs there too, or on
// the next hook of that side whose chain has room left, first inwards, then outwards.
void Lever::mouseMOVE(Weight& weight, bool isLetGo) {
    constexpr int hooks = hookCount / 2;  // on a side
    const double way = (weight.x - pivot.x) / (dilek * std::cos(angle()));
    const int side = way < 0 ? -1 : 1;
    const int nearest = std::min(std::abs(int(stage::rounded(way))), hooks);  // 0: at the pivot
    const int tries = isLetGo ? hooks : std::min(nearest, 1);
    for (int i = 0; i < tries; ++i) {
        const int k = side * (i < nearest ? nearest - i : i + 1), hook = hookAt(k);
        if (hook == weight.i) break;
        const double levelY = pivot.y + posunYO + delkyZavazi[hook] + weight.height();
        const double drop = k * dilek * std::sin(angle()), placeY = levelY + drop;
        const bool isAtBeam = weight.zav() || std::abs(placeY - weight.y) < reach ||
                              (isLetGo && weight.y > pivot.y + drop - reach);
        // A chain may end just below the picture, less far where the beam can still sink with it.
        const double lowest = drop > 0 ? 406 : 398;  // px
        const bool isInPicture = placeY < lowest;
        if (isAtBeam && isInPicture) hang(weight, hook, levelY);
        if (!isAtBeam || isInPicture) break;
    }
    if (weight.zav()) putBelowHook(weight);
}

void Lever::hang(Weight& weight, int hook, double y) {
    weight.y0 = y;
    weight.j = najitPosledniZavazi(hook);
    weight.i = hook;
    weight.goTo(weight.j == 0 ? 3 : weight.j % 2 == 0 ? 2 : 1);
    weight.onTap = [this, &weight](auto&) { preskladat(weight); };
    poveseno = true;
    tilt.restart();
    prepocet();
}

void Lever::letGo(Weight& weight) {
    mouseMOVE(weight, true);
    if (!weight.zav()) return;  // it can be carried on
    weight.stopDrag();
    weight.onMove = weight.onRelease = nullptr;
}

void Lever::preskladat(const Weight& highest) {
    const int hook = highest.i, fromPlace = highest.j;
    for (Weight* w : poleZavazi) {
        if (!w->visible || w->i != hook || w->j < fromPlace) continue;
        w->visible = false;
        w->i = w->j = -1;
        w->onTap = nullptr;
    }
    prepocet();
}

// One large line or two small ones, in the middle of the card.
void Lever::showSum(Text& field, const std::string& sum) {
    constexpr double large = 18, small = 12, width = 215;  // px
    stage::TextFormat format = field.format();
    format.size = large;
    if (stage::measure(sum, format).width > width) format.size = small;
    field.setFormat(format);
    field.setText(sum);
    field.y = card.y + (card.height - field.textSize().height) / 2;
}

void Lever::prepocet() {
    Masses masses{};
    std::array<double, hookCount> lengths{};
    for (const Weight* w : poleZavazi) {
        if (!w->zav()) continue;
        masses[w->i] += w->m;
        lengths[w->i] += vysky[w->m];
    }
    for (int i = 0; i < hookCount; ++i) delkyZavazi[i] = stage::cut(lengths[i]);

    const Moment left = moment(masses, -1), right = moment(masses, 1);
    tilt.m1 = left.value;
    tilt.m2 = right.value;
    showSum(MCmoment1, left.sum);
    showSum(MCmoment2, right.sum);
    moment1.setText(std::to_string(tilt.m1));
    moment2.setText(std::to_string(tilt.m2));
    relace.setText(tilt.m1 < tilt.m2 ? "<" : tilt.m1 > tilt.m2 ? ">" : "=");
}

void Lever::putBelowHook(Weight& weight) const {
    const double arm = numberOf(weight.i) * dilek;
    weight.moveTo(pivot.x + arm * std::cos(angle()), weight.y0 + arm * std::sin(angle()));
}

void Lever::akceKresleni() {
    tilt.step();
    MCpaka.rotation = tilt.rotation;
    for (Weight* w : poleZavazi)
        if (w->zav()) putBelowHook(*w);
}

}  // namespace

const stage::Registration here = stage::simulation<Lever>("mech_paka");

}  // namespace mech_paka
