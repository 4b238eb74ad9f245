// A magnifying glass: a thing that stands between the lens and its focus is seen enlarged, upright
// and further away. Z = f / (f - a).
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/fist.h"
#include "sims/light/common/lens.h"
#include "sims/light/opt_lupa/construction.h"
#include "sims/light/opt_lupa/picture.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/text.h"

namespace opt_lupa {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The construction, in px.
constexpr Point lens{380, 200};    // the lens's middle, on the axis
constexpr double f = 90;           // its focal length
constexpr double a = 60;           // from the lens to the mosquito
constexpr double Z = f / (f - a);  // so many times as large is the image
constexpr Point object{lens.x - a, lens.y}, image{lens.x - Z * a, lens.y};
constexpr Points points{{object.x, object.y - mosquitoHeight},
                        {lens.x, object.y - mosquitoHeight},
                        {image.x, image.y - Z* mosquitoHeight},
                        lens};

constexpr kit::Sizes sizes{sceneSize};
constexpr double benchY = 336;  // px

// Looking through the glass.
constexpr double mosquitoScale = 0.95;
// The middle of the mosquito, and of the glass.
constexpr Point glassMiddle{300, benchY - handHeight - mosquitoScale* mosquitoHeight / 2};
constexpr double glassRadius = 112;
constexpr stage::Colour wallColour = 0xF3F6F9;  // behind the glass
constexpr Point eyeMiddle{590, 292};            // of the viewer's eye, between the two rays
constexpr double eyeRadius = 26;
constexpr stage::Colour beamColour = 0xFFD24A;  // light that enters the eye
constexpr double buttonWidth = 130;

void drawMagnifierAsSeen(Drawing& d, int picture) {
    if (picture == 1)
        drawMagnifier(d, glassRadius);
    else
        drawMagnifierFromSide(d, 76);
}

// The scene's frames: three views, the way between the first two and back, and the construction.
constexpr int withoutGlass = 1, withGlass = 10, withoutAgain = 20, construction = 21;

// How much larger the round view through the glass shows things, and how wide it is: in a frame of
// the scene, with the glass or without it.
struct View {
    double magnification = 1, radius = 0;
};
View viewIn(int frame, bool hasGlass) {
    const double arrival = (frame - 1.0) / (withGlass - 1);
    if (hasGlass) return {frame < withGlass ? 1 + (Z - 1) * arrival : Z, glassRadius};
    double share = 0;  // without a glass the view opens from the mosquito, or closes on it
    if (frame < withGlass) share = arrival;
    if (frame >= withGlass && frame < withoutAgain)
        share = double(withoutAgain - frame) / (withoutAgain - withGlass);
    return {1 + (Z - 1) * share, glassRadius * share};
}

// A tab with its number and what it leads to: the mosquito, the same through the glass, and with
// the light that comes from it.
void drawButton(Drawing& d, int number, bool isChosen) {
    const double w = buttonWidth, h = sizes.runButton, down = isChosen ? 2 : 0;
    const stage::Colour colour = isChosen ? palette::accentSoft : palette::card;
    if (!isChosen) d.fill(0x5E4127).roundRect(0, 3, w, h, sizes.corner).endFill();
    d.line(isChosen ? 3 : 1, isChosen ? palette::accent : palette::rule).fill(colour);
    d.roundRect(0, down, w, h, sizes.corner).endFill().noLine();
    d.fill(isChosen ? palette::accent : palette::softInk).circle(22, h / 2, 13).endFill();

    const double x = 0.62 * w, y = h / 2;
    Drawing mosquito;
    drawMosquito(mosquito);
    const double scale = number == 3 ? 0.5 : 0.75;
    d.add(mosquito, {scale, 0, 0, scale, x, y + scale * mosquitoHeight / 2});
    if (number == 2) {
        d.line(5, kit::tone(palette::brass).edge).circle(x, y, 18).moveTo(x + 19, y + 6);
        d.lineTo(x + 38, y + 13).line(3, palette::brass).circle(x, y, 18).noLine();
    } else if (number == 3) {
        Drawing lens;
        kit::drawLens(lens, 70, true);
        d.add(lens, {0.5, 0, 0, 0.5, x + 22, y});
        // As in the construction, the two rays part behind the lens.
        d.line(1.5, MCgraphics_39::lightColour)
            .polyline({{x, y - 10}, {x + 22, y - 10}, {x + 44, y - 3.3}});
        d.moveTo(x, y - 10).lineTo(x + 44, y + 10).noLine();
    }
}

class MagnifyingGlass : public stage::Module {
public:
    MagnifyingGlass();

private:
    void addView();
    void addConstruction();
    void drawEye();
    void addControls();
    Film& addButton(int number);

    void reset();
    void showConstruction();
    void showView();
    void choose(int button);
    void hideMosquitoes();
    void tlacitkoKlik1();  // the three views
    void tlacitkoKlik2();
    void tlacitkoKlik3();
    void tlacitkoKlik();  // rest, or go on

    // From bottom to top.
    Item& hanging = add("hanging");      // the glass on the wall, while nobody holds it
    Item& MCruka = add("MCruka");        // what one sees without the glass...
    Item& enlarged = add("enlarged");    // ... and through it
    Item& viewShape = add("viewShape");  // the mask that makes the view round
    Item& viewEdge = add("viewEdge");    // the view's edge, while there is no glass
    // The image, and the thing itself.
    Item& MCrukaBig = add("MCrukaBig");
    Mosquito& MCkomarBig = add<Mosquito>("MCkomarBig");
    Item& MCrukaSmall = add("MCrukaSmall");
    Mosquito& MCkomarSmall = add<Mosquito>("MCkomarSmall");
    Item& axis = add("axis");                                           // with the eye that looks
    Film& MClupa = add<Film>("MClupa", 2, drawMagnifierAsSeen, false);  // the glass
    MCgraphics_39* grafika = nullptr;  // below the buttons, while the construction is shown

    Film& Btlacitko = kit::addPauseToggle(*this, "Btlacitko", kit::lowerLeft(*this).x,
                                          kit::lowerLeft(*this).y, sizes.runButton);
    Film& MCtlacitko1 = addButton(1);
    Film& MCtlacitko2 = addButton(2);
    Film& MCtlacitko3 = addButton(3);

    int pozice = withoutGlass;  // the view last reached
    bool datLupu = false;       // the construction was asked for before the glass was there
    bool zastavit = false;      // the mosquitoes rest
};

MagnifyingGlass::MagnifyingGlass() : Module(sceneSize, construction) {
    kit::room(*this, benchY);
    addView();
    addConstruction();
    addControls();

    label(2, "pozice0");  // from here the glass comes once more
    label(withGlass, "pozice1");
    label(construction, "pozice3");
    pose([this](int) { showView(); });
    rule(withoutGlass, [this] { reset(); });
    rule(withGlass, [this] {
        pozice = withGlass;
        Btlacitko.visible = false;
        datLupu ? goTo("pozice3") : stop();
    });
    rule(withoutAgain, [this] {
        pozice = withoutAgain;
        Btlacitko.visible = false;
        stop();
    });
    rule(construction, [this] { showConstruction(); });
}

// The mosquito on the hand, once as it is and once to be enlarged about its middle.
void MagnifyingGlass::addView() {
    const double feet = mosquitoScale * mosquitoHeight / 2;
    hanging.moveTo(502, 142);
    drawHangingMagnifier(hanging.art, 42);
    MCruka.moveTo(glassMiddle);
    kit::shadow(MCruka.art, Point{250, benchY} - glassMiddle, 540);
    enlarged.moveTo(glassMiddle);
    enlarged.art.fill(wallColour).circle(0, 0, glassRadius + 2).endFill();
    viewShape.moveTo(glassMiddle);
    viewEdge.moveTo(glassMiddle);
    for (Item* parent : {&MCruka, &enlarged.add("contents")}) {
        Drawing hand;
        drawLyingHand(hand);
        parent->art.add(hand, stage::at(0, feet));
        Mosquito& mosquito = parent->add<Mosquito>("mosquito");
        mosquito.y = feet;
        mosquito.setScale(mosquitoScale);
        mosquito.move(true);
    }
    enlarged.setMask(&viewShape);
    for (Item* seen : {&MCruka, &enlarged, &viewShape, &viewEdge}) hold(*seen, 1, withoutAgain);
}

void MagnifyingGlass::addConstruction() {
    const struct {
        Item &hand, &mosquito;
        Point place;
        double scale, alpha;
    } pairs[] = {{MCrukaSmall, MCkomarSmall, object, 1, 1}, {MCrukaBig, MCkomarBig, image, Z, 0.7}};
    for (const auto& pair : pairs) {
        kit::drawFist(pair.hand.art);
        pair.hand.clip = stage::Rect{-60, -20, 120, 20 + (benchY - pair.place.y) / pair.scale};
        for (Item* item : {&pair.hand, &pair.mosquito}) {
            item->moveTo(pair.place);
            item->setScale(pair.scale);
            item->alpha = pair.alpha;  // the image is only seen
        }
    }

    axis.art.line(sizes.outline, palette::softInk);
    axis.art.moveTo(-kit::beyond, lens.y).lineTo(kit::beyond, lens.y).noLine();
    // The foci's letters stand where no light passes: it goes down to the right.
    Item& foci = add("foci");
    hold(foci, construction, construction);
    for (const auto& [x, letter] : {std::pair{lens.x - f, "F"}, {lens.x + f, "F'"}}) {
        foci.art.fill(palette::ink).circle(x, lens.y, 3.5).endFill();
        foci.art.add(stage::formula(letter, sizes.label, palette::ink),
                     stage::at(x - stage::formulaWidth(letter, sizes.label), lens.y + 4));
    }
    drawEye();

    const std::pair<const char*, Point> places[] = {{"MCbod1", points.MCbod1},
                                                    {"MCbod2", points.MCbod2},
                                                    {"MCbod3", points.MCbod3},
                                                    {"MCbod4", points.MCbod4}};
    for (const auto& [name, place] : places) {
        Item& point = add(name);
        point.moveTo(place);
        point.art.line(1, 0xFFFFFF)
            .fill(MCgraphics_39::lightColour)
            .circle(0, 0, 4)
            .endFill()
            .noLine();
        hold(point, construction, construction);
    }
    hold(axis, construction, construction);
}

// It looks at the image, and sees what light comes through its pupil.
void MagnifyingGlass::drawEye() {
    const Point seen = points.MCbod3,
                direction = (eyeMiddle - seen) * (1 / stage::distance(seen, eyeMiddle));
    const Point pupil = eyeMiddle + direction * (kit::eyeLensX * eyeRadius),
                edge = Point{-direction.y, direction.x} * (kit::eyePupil * eyeRadius);
    const Point upper = pupil - edge, lower = pupil + edge;
    axis.art.fill(beamColour, 0.45);
    axis.art.polygon({points.MCbod1,
                      {lens.x, stage::onLine(lens.x, seen, upper)},
                      upper,
                      lower,
                      {lens.x, stage::onLine(lens.x, seen, lower)}});
    axis.art.endFill();
    Drawing eye;
    kit::wholeEye(eye, eyeRadius, 0.4, eyeRadius);
    axis.art.add(eye,
                 {direction.x, direction.y, -direction.y, direction.x, eyeMiddle.x, eyeMiddle.y});
}

Film& MagnifyingGlass::addButton(int number) {
    Film& button = add<Film>(
        "MCtlacitko" + std::to_string(number), 2,
        [number](Drawing& d, int look) { drawButton(d, number, look == 2); }, false);
    const double gap = sizes.gap;
    button.moveTo(
        (sceneSize.width - 3 * buttonWidth - 2 * gap) / 2 + (number - 1) * (buttonWidth + gap),
        kit::lowerLeft(*this).y);
    Item& MCcislo = button.add("MCcislo");
    MCcislo.moveTo(22, sizes.runButton / 2 - 0.62 * sizes.readout);
    MCcislo.add<stage::Text>("cislo", std::to_string(number),
                             stage::TextFormat{.size = sizes.readout,
                                               .colour = palette::card,
                                               .bold = true,
                                               .align = stage::TextFormat::centre});
    return button;
}

void MagnifyingGlass::addControls() {
    for (Film* button : {&MCtlacitko1, &MCtlacitko2, &MCtlacitko3}) button->handCursor = true;
    MCtlacitko1.onTap = [this](auto&) { tlacitkoKlik1(); };
    MCtlacitko2.onTap = [this](auto&) { tlacitkoKlik2(); };
    MCtlacitko3.onTap = [this](auto&) { tlacitkoKlik3(); };
    Btlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

void MagnifyingGlass::reset() {
    pozice = withoutGlass;
    datLupu = false;
    zastavit = false;
    Btlacitko.visible = false;
    choose(1);
    hideMosquitoes();
    MClupa.visible = false;
    showView();
    stop();
}

void MagnifyingGlass::showConstruction() {
    pozice = construction;
    datLupu = false;
    zastavit = false;
    Btlacitko.visible = true;
    Btlacitko.goTo(1);
    for (Item* item : std::initializer_list<Item*>{&MCrukaSmall, &MCrukaBig, &MCkomarSmall,
                                                   &MCkomarBig, &MClupa})
        item->visible = true;
    MCkomarSmall.restart();
    MCkomarBig.restart();
    grafika = static_cast<MCgraphics_39*>(&putAt(
        indexOf(Btlacitko), std::make_unique<MCgraphics_39>(points, sizes.curve), "grafika"));
    grafika->clip = stage::Rect{0, 0, MCgraphics_39::endX, benchY};
    stop();
}

// What the present frame shows of the glass, and through it.
void MagnifyingGlass::showView() {
    const bool fromSide = frame() == construction;
    hanging.visible = !MClupa.visible && !fromSide;
    MClupa.goTo(fromSide ? 2 : 1);
    MClupa.moveTo(fromSide ? lens : glassMiddle);
    MClupa.clip.reset();
    if (fromSide)
        MClupa.clip = stage::Rect{-60, -sceneSize.height, 120, sceneSize.height + benchY - lens.y};
    if (!fromSide && grafika) {
        grafika->leave();
        grafika = nullptr;
    }

    const View view = viewIn(frame(), MClupa.visible);
    enlarged.visible = view.radius > 0;
    enlarged.child("contents")->setScale(view.magnification);
    viewEdge.pen.clear();
    if (!MClupa.visible && view.radius > 0)
        viewEdge.pen.line(sizes.curve, palette::card).circle(0, 0, view.radius).noLine();
    viewShape.pen.clear();
    viewShape.pen.fill(0).circle(0, 0, view.radius).endFill();
}

void MagnifyingGlass::choose(int button) {
    int number = 0;
    for (Film* film : {&MCtlacitko1, &MCtlacitko2, &MCtlacitko3})
        film->goTo(++number == button ? 2 : 1);
}

void MagnifyingGlass::hideMosquitoes() {
    for (Mosquito* mosquito : {&MCkomarSmall, &MCkomarBig}) {
        mosquito->stop();
        mosquito->visible = false;
    }
    MCrukaSmall.visible = MCrukaBig.visible = false;
}

// A press on the way from one view to the other counts for the view that it left.
void MagnifyingGlass::tlacitkoKlik1() {
    datLupu = false;
    choose(1);
    hideMosquitoes();
    MClupa.visible = false;
    showView();
    if (pozice == withGlass)
        play();
    else
        goTo(withoutGlass);
}

void MagnifyingGlass::tlacitkoKlik2() {
    datLupu = false;
    choose(2);
    hideMosquitoes();
    MClupa.visible = true;
    showView();
    if (pozice == withoutGlass) play();
    if (pozice == withoutAgain) goPlay("pozice0");
    if (pozice == withGlass || pozice == construction) goTo("pozice1");
}

void MagnifyingGlass::tlacitkoKlik3() {
    choose(3);
    // The glass comes first, and leads on to the construction.
    if (pozice == withoutGlass || pozice == withoutAgain) datLupu = true;
    if (pozice == withoutGlass) play();
    if (pozice == withGlass) goTo("pozice3");
    if (pozice == withoutAgain) goPlay("pozice0");
}

void MagnifyingGlass::tlacitkoKlik() {
    zastavit = !zastavit;
    Btlacitko.goTo(zastavit ? 2 : 1);
    MCkomarSmall.move(!zastavit);
    MCkomarBig.move(!zastavit);
}

}  // namespace

const stage::Registration here = stage::simulation<MagnifyingGlass>("opt_lupa");

}  // namespace opt_lupa
