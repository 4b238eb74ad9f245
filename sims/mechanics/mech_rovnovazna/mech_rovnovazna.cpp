// Stable, neutral and unstable equilibrium: a fly pushes balls and prisms. One comes back, one
// stays where it has come to, one goes for good.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/person.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_rovnovazna/fly.h"
#include "sims/mechanics/mech_rovnovazna/visit.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mech_rovnovazna {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1.0 / 24;  // s: the step

class Equilibrium : public stage::Module {
public:
    Equilibrium();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void koule();        // the balls and the ground,
    void hranoly();      // and the prisms
    void addCaptions();  // the names of the equilibria
    void addHints();
    void addRing();
    void addButtons();
    Item& addBody(Kind, const char* name);
    void setUp();

    void akceKresleni();
    void klikTeleso(Kind, double tappedX);  // she sets off to it
    void udelatVlnu(Point);                 // the ring of a tap
    void tlacitkoKlikReload();
    void showBodies();
    void hideHints(double cas = INFINITY);  // those whose time is over

    double cas = 0;  // s
    Walk walk;
    Visit visit{walk};
    std::array<Body, 6> bodies{{{stableBall, {100, 299}},
                                {neutralBall, {320, 324}},
                                {unstableBall, {540, 399}},
                                {stablePrism, {100, 50}},
                                {neutralPrism, {320, 80}},
                                {unstablePrism, {540, 110}}}};

    kit::LanguageRoute language{
        *this, {"stable_equilibria", "neutral_equilibria", "unstable_equilibria"}, "s0"};
    stage::Sound zvuk{"zvuk", buzz()};
    std::array<Item*, 6> pictures, hints;  // of the bodies
    std::array<Item*, 3> shadows{&add("shadow0"), &add("shadow1"),
                                 &add("shadow2")};  // of the prisms
    std::array<Text*, 3> captions;
    Film& MCvlna = add<Film>("MCvlna", 14, Film::Draw{}, false);
    Fly fly{*this};
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

// --- The scene

// The ring that a tap leaves; on the last frame it is gone.
void drawRing(Drawing& art, int frame) {
    if (frame >= 14) return;
    art.line(sizes.curve, palette::accent, 1 - frame / 14.0).circle(0, 0, 3.0 * frame);
    art.noLine();
}

// A column for each kind: its prism above, its name, its ball below. The outer ones go on to the
// edges of the screen.
void drawColumns(Drawing& art) {
    constexpr double borders[] = {-kit::beyond, 210, 430, sceneSize.width + kit::beyond};  // px
    constexpr stage::Colour colours[] = {0xC9E4C5, 0xC6DAF0, 0xF3CFC4};
    for (int i = 0; i < 3; ++i) {
        art.fill(
            stage::Gradient{.stops = {{0, stage::mix(colours[i], 0xFFFFFF, 0.65)}, {1, colours[i]}},
                            .box = {0, 0, sceneSize.width, sceneSize.height},
                            .turn = 90});
        art.rect(borders[i], -kit::beyond, borders[i + 1] - borders[i],
                 sceneSize.height + 2 * kit::beyond);
        art.endFill();
    }
    art.fill(palette::card);
    for (const double x : {borders[1], borders[2]})
        art.rect(x - 1.5, -kit::beyond, 3, sceneSize.height + 2 * kit::beyond);
    art.endFill();
}

// A prism's shadow on the wall that it hangs on.
void drawShadow(Drawing& art, double top) {
    for (const double edge : {-1.0, 1.0, 3.0}) {
        art.fill(palette::ink, 0.07);
        art.roundRect(-a / 2 - edge, top - edge, a + 2 * edge, b + 2 * edge, 4).endFill();
    }
}

void drawPrism(Drawing& art, double top) {
    kit::plate(art, {-a / 2, top, a, b}, 2, palette::wood);
    kit::centreSign(art, {0, top + b / 2}, 8);
    kit::ball(art, 0, 0, 3.5, palette::steel);  // the nail that it turns on
}

// A hand at each body; they go one after the other.
struct Hint {
    Kind kind;
    const char* name;
    Point place;
    double until;     // s
    Point fingertip;  // px: from `place`
};
constexpr Hint bodyHints[] = {{stablePrism, "bHranol0", {100, 120}, 4, {14, 6}},
                              {neutralPrism, "bHranol1", {320, 120}, 4.5, {14, -14}},
                              {unstablePrism, "bHranol2", {540, 120}, 5, {16, -62}},
                              {unstableBall, "bKoule2", {540, 264}, 5.5, {15, 12}},
                              {neutralBall, "bKoule1", {320, 314}, 6, {15, 12}},
                              {stableBall, "bKoule0", {100, 364}, 6.5, {-8, 6}}};

Equilibrium::Equilibrium() : Module(sceneSize, 2) {
    drawColumns(backdrop);
    koule();
    hranoly();
    addCaptions();
    addHints();
    addRing();
    addButtons();
    for (int i = 0; i < pocetBodu; ++i) {  // the points of her walk, which are never seen
        Item& point = add("MCbod" + std::to_string(i));
        point.add<Text>("cislo", std::to_string(i));
        point.moveTo(Walk::points[i]);
        point.visible = false;
    }
    raise(MCvlna);
    raise(fly.MCmuchaPohyb);
    raise(fly.MCmuchaNaraz);
    showBodies();

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

Item& Equilibrium::addBody(Kind kind, const char* name) {
    Item& item = add(name);
    item.handCursor = true;
    item.onTap = [this, kind](const stage::Touch& touch) { klikTeleso(kind, touch.at.x); };
    pictures[kind] = &item;
    return item;
}

// A bowl, a plateau and a dome. The balls lie behind them, so that one that rolls off is gone.
void Equilibrium::koule() {
    const auto drawBall = [](Item& MCkoule, double fromMiddle) {
        MCkoule.y = fromMiddle;
        kit::ball(MCkoule.art, 0, 0, rKoule, palette::accent);
        kit::centreSign(MCkoule.art);
    };
    drawBall(addBody(stableBall, "MCkoule0").add("MCkoule"), r - rKoule);
    drawBall(addBody(neutralBall, "MCkoule1"), 0);
    drawBall(addBody(unstableBall, "MCkoule2").add("MCkoule"), -r - rKoule);

    constexpr stage::Colour edgeLight = 0x5E9A48;
    const stage::Gradient grass = kit::litGrass(0x009900, {0, 300, 640, 100});
    Item& MCpohori = add("MCpohori");  // the ground
    MCpohori.finger = stage::Finger::through;
    Drawing& pen = MCpohori.pen;
    // The surface: beyond the left edge the bowl's rim bends over to a hill, and the dome goes down
    // to the right edge.
    constexpr double farAway = 1000, bend = 70;  // px
    constexpr double depth = r - 1.5;            // px: of the bowl; its outline stays on the screen
    std::vector<Point> surface{{-farAway, 300 - bend}};
    const auto addArc = [&surface](Point centre, double width, double height, int from, int to) {
        for (int t = from; t >= to; --t) {
            const double angle = stage::radians(t);
            surface.push_back(centre + Point{width * std::cos(angle), height * std::sin(angle)});
        }
    };
    addArc({-bend, 300}, bend, -bend, 90, 0);
    addArc({100, 300}, r, depth, 179, 30);
    surface.back().y = 400 - r / 2;  // as high as the dome's foot: the plateau is level
    addArc({540, 400}, r, -r, 150, 0);
    surface.push_back({sceneSize.width + farAway, sceneSize.height});

    std::vector<Point> ground = surface;
    ground.insert(ground.end(), {{sceneSize.width + farAway, farAway}, {-farAway, farAway}});
    pen.fill(grass).polygon(ground).endFill();
    pen.line(2, 0).polyline(surface);
    pen.line(2, edgeLight, 0.5).polyline(surface).noLine();
}

// One hangs from its upper edge, one turns about its middle, one stands on its lower edge.
void Equilibrium::hranoly() {
    constexpr double top[] = {0, -b / 2, -b};
    for (int i = 0; i < 3; ++i) drawShadow(shadows[i]->art, top[i]);
    drawPrism(addBody(stablePrism, "MChranol0").art, 0);
    drawPrism(addBody(neutralPrism, "MChranol1").art, -b / 2);
    drawPrism(addBody(unstablePrism, "MChranol2").art, -b);
}

void Equilibrium::addCaptions() {
    const char* names[] = {"textStala", "textVolna", "textVratka"};
    for (int i = 0; i < 3; ++i) {
        captions[i] = &add<Text>(names[i]);
        captions[i]->moveTo(bodies[i].home.x, corridorY - 20);
        captions[i]->finger = stage::Finger::through;
        setIndex(*captions[i], 0);  // the third prism falls past its name
    }
}

void Equilibrium::addHints() {
    for (const Hint& h : bodyHints) {
        Item& hint = add(h.name);
        hint.moveTo(h.place);
        hint.finger = stage::Finger::through;
        Item& hand = hint.add("hand");
        hand.moveTo(h.fingertip);
        kit::pointingHand(hand.art, 0.15 * sceneSize.height);
        if (h.kind == stableBall) hand.rotation = 90;
        hints[h.kind] = &hint;
    }
}

void Equilibrium::addRing() {
    MCvlna.draw(drawRing);
    MCvlna.rule(14, [this] { MCvlna.stop(); });
    MCvlna.goTo(14);
    MCvlna.moveTo(320, 200);
    MCvlna.finger = stage::Finger::through;
}

void Equilibrium::addButtons() {
    constexpr double onDomeY = 345;  // of the two buttons there
    kit::addLogoButton(*this, {.higher = 86});
    stage::Button& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, 540, onDomeY);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };

    const auto bothWays = [](Drawing& art) {  // there and back
        for (const double s : {-1.0, 1.0}) {
            art.line(0.14, palette::card).polyline({{-0.45 * s, 0.22 * s}, {0.2 * s, 0.22 * s}});
            art.noLine().fill(palette::card);
            art.polygon({{0.15 * s, 0.0}, {0.55 * s, 0.22 * s}, {0.15 * s, 0.44 * s}}).endFill();
        }
    };
    stage::Button& MCukazovatko =
        kit::addRoundButton(*this, "MCukazovatko", palette::accent, bothWays, 490, onDomeY);
    kit::paleWhile({&MCukazovatko}, [this] { return visit.isUnderWay(); });
    MCukazovatko.onTap = [this](auto&) { walk.turnBack(); };

    fly.MCmuchaPohyb.handCursor = true;
    // At once: before the finger lifts, she may have walked away from under it.
    fly.MCmuchaPohyb.onPress = [this](auto&) { zvuk.play(); };
}

void Equilibrium::setUp() {
    constexpr double width = 178;  // px: of a column's name, with air to the edge
    const std::vector<std::string> texts{language["stable_equilibria"],
                                         language["neutral_equilibria"],
                                         language["unstable_equilibria"]};
    const stage::TextFormat format = stage::fitting(
        texts, {.size = 17, .colour = palette::ink, .align = stage::TextFormat::centre}, width);
    for (int i = 0; i < 3; ++i) stage::cutText(*captions[i], texts[i], format, width);
    walk.kreslit = true;
    everyFrame.start();
}

// --- The run

void Equilibrium::akceKresleni() {
    cas += prirustek;
    if (walk.kreslit) {
        hideHints(cas);
        walk.step(visit.isUnderWay());
    }
    const bool wasVisiting = visit.isUnderWay();
    visit.step(cas);
    for (Body& body : bodies) body.move(cas);
    visit.stepAtBody(cas);
    showBodies();

    fly.place(walk);
    if (wasVisiting && !visit.isUnderWay()) fly.vymenMuchu(false);
    fly.delejMuchu(walk);
}

void Equilibrium::showBodies() {
    for (const Body& body : bodies) {
        Item& item = *pictures[body.kind];
        item.moveTo(body.place);
        item.rotation = body.angle;
        item.visible = body.place.y < 600;  // what lies deep in the ground takes no finger
        // The balls slide: their pictures don't turn.
        if (Item* MCkoule = item.child("MCkoule")) MCkoule->rotation = -body.angle;
    }
    for (int i = 0; i < 3; ++i) {
        shadows[i]->moveTo(bodies[stablePrism + i].place + Point{4, 6});
        shadows[i]->rotation = bodies[stablePrism + i].angle;
    }
    // The third prism is stable once it hangs.
    const Body::State state = bodies[unstablePrism].state;
    captions[2]->visible = state == Body::resting || state == Body::moving;
}

void Equilibrium::hideHints(double cas) {
    for (const Hint& h : bodyHints) {
        if (cas > h.until) hints[h.kind]->visible = false;
    }
}

void Equilibrium::klikTeleso(Kind kind, double tappedX) {
    Body& body = bodies[kind];
    if (visit.isUnderWay() || !body.awaitsTap()) return;
    const bool isUpsideDown = body.state == Body::hanging;
    visit.start(body, tappedX);
    hideHints();
    fly.vymenMuchu(true);

    const double middleY[] = {r - rKoule, 0, -r - rKoule, 30, 0, isUpsideDown ? 30.0 : -30.0};
    udelatVlnu(body.place + Point{0, middleY[kind]});
}

void Equilibrium::udelatVlnu(Point place) {
    MCvlna.moveTo(place);
    MCvlna.goPlay(1);
}

// Everything back in its place; the fly comes back to where she left her way, and turns round.
void Equilibrium::tlacitkoKlikReload() {
    cas = 0;
    visit.abort();
    for (Body& body : bodies) body.reset();
    showBodies();
    hideHints();

    walk.startAnew();
    fly.vymenMuchu(false);
}

}  // namespace

const stage::Registration here = stage::simulation<Equilibrium>("mech_rovnovazna");

}  // namespace mech_rovnovazna
