// The eye accommodates: the nearer a thing is, the more its lens bulges, and the larger is the
// thing's image on the retina, Z = image distance / object distance.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/line.h"
#include "sims/light/opt_akomodace/picture.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace opt_akomodace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600, 12};
constexpr kit::Sizes sizes{sceneSize};

// The flight along the axis of the eye: steady, in hops. The butterfly's place is its left upper
// corner, in px.
constexpr double minPrirustek = 1 / sceneSize.framesPerSecond;  // s a tick, at the slowest
constexpr double maxPrirustek = 0.5;                            // s a tick, at the fastest
constexpr double rychlost = 30;                                 // px/s
constexpr double skok = 1.2;                                    // rad/s of the hops
constexpr double amplituda = 24;                                // px: as high as they go
constexpr double flightTime = 14;                               // s from end to end
constexpr double motylY = 81;                                   // px: between two hops
constexpr double motylX1 = 160;                                 // px: the far end of its way
constexpr double motylX2 = motylX1 + rychlost * flightTime;     // px: the near one
constexpr double leadTime = 0.1;  // s: the slider goes a little further back
constexpr double bestX = 390;     // where things are seen best, 25 cm away

double hopHeight(double cas) { return amplituda * std::abs(std::sin(skok * cas)); }  // px

// s: the next tick. Far away, where the eye has nothing to do, the butterfly is faster: fastest
// half way between the far end and bestX.
double nastavPrirustek(double x) {
    constexpr double half = (bestX - motylX1) / 2;  // px
    const double share = std::abs(x - motylX1 - half) / half;
    return std::max(minPrirustek, maxPrirustek - share * (maxPrirustek - minPrirustek));
}

// The lens's picture: 1, flat, as far as bestX, and the rounder the nearer the butterfly is.
constexpr int konecCocky = 60;
int lensPicture(double x) {
    const double share = (motylX2 - x) / (motylX2 - bestX);
    return std::max(1, konecCocky - 1 - int(std::floor(konecCocky * share)));
}

constexpr stage::Colour orange = 0xFF9900, yellow = 0xFFFF00;

// The eye, and below it the same eye so many times as large.
constexpr double koeficientZvetseni = 6.15;
constexpr double detailRadius = 132;  // px: of its retina
constexpr double eyeRadius = detailRadius / koeficientZvetseni;
constexpr Point eyeMiddle{693, 93}, detailMiddle{700, 370};
constexpr stage::Rect detailCard{330, 210, 611, 318};
constexpr double meadowY = 172;  // px: here the meadow begins

// How many times as large as the butterfly its image is: Z = image distance / object distance.
double magnification(double butterflyX) {
    constexpr double lensX = eyeMiddle.x + kit::eyeLensX * eyeRadius;
    constexpr double retinaX = eyeMiddle.x + eyeRadius;
    return (retinaX - lensX) / (lensX - (butterflyX + motylW / 2));
}

// The light of one point of the butterfly is followed, a fifth of its height above the axis.
constexpr double zmenaVelikostiObrazu = 5;
constexpr double pointHeight = motylH / zmenaVelikostiObrazu;  // px
// px: the y at which this light comes to the large eye
constexpr double poziceY = detailMiddle.y - koeficientZvetseni * pointHeight;

// What a butterfly shows: itself, its image in the eye, and that image enlarged.
struct Butterfly {
    Film &flying, &image, &detailImage;

    std::array<Film*, 3> all() const { return {&flying, &image, &detailImage}; }
    void show(bool isVisible) const {
        for (Film* film : all()) film->visible = isVisible;
    }
    void flap(bool flies) const {  // a hidden one rests
        for (Film* film : all()) {
            if (flies && film->visible)
                film->play();
            else
                film->goTo(1);
        }
    }
};

class Accommodation : public stage::Module {
public:
    Accommodation();

private:
    Item& addPlace(Item& parent, const std::string& name, Point place);  // not seen
    Film& addButterfly(const std::string& name, stage::Matrix turn);
    Film& addLens(Item& eye, double radius);
    Film& addFlag(Item& cross);
    void addLandscape();
    void addEyes();
    void addButterflies();
    void addMarks();
    void addControls();

    void kresleni();   // a step of the time
    void nakreslit();  // everything, as the time says
    void turnAtEnds();
    void turnRound(bool toEye);
    void showLens(double x);
    void placeImage(const Butterfly&) const;
    void kresliPaprsek(const Item& butterfly, const Item& image);
    void drawDetail(double butterflyX);
    void tlacitkoKlik();
    void sliderChanged1(double);

    // From bottom to top: the eye and the same eye enlarged, each on its axis.
    Item& MCosa = addPlace(*this, "MCosa", eyeMiddle);
    Item& MCosa2 = addPlace(*this, "MCosa2", detailMiddle);
    Item& MCoko = add("MCoko");
    Item& MCokoDetail = add("MCokoDetail");
    Item& MCblizky = add("MCblizky");      // as near as the butterfly comes
    Item& MCsitnice2 = add("MCsitnice2");  // the spot where the eye sees best
    Film& MCcocka = addLens(MCoko, eyeRadius);
    Film& detailLens = addLens(MCokoDetail, detailRadius);
    Item& grafika = add("grafika");    // the light of the whole butterfly
    Item& grafika2 = add("grafika2");  // the light of one point of it

    // The one that flies towards the eye, and the one that flies away. Their images lie within the
    // eye and end at its retina.
    const Butterfly coming{addButterfly("MCmotyl1", {1, 0, 0, 1, 0, 0}),
                           addButterfly("MCmotyl11", {-1, 0, 0, -1, 0, 0}),
                           addButterfly("MCmotyl111", {-1, 0, 0, -1, 0, 0})};
    const Butterfly leaving{addButterfly("MCmotyl2", {-1, 0, 0, 1, motylW, 0}),
                            addButterfly("MCmotyl22", {1, 0, 0, -1, -motylW, 0}),
                            addButterfly("MCmotyl222", {1, 0, 0, -1, -motylW, 0})};

    Item& MCkruznice = add("MCkruznice");  // the large retina
    Item& MCkrizek = add("MCkrizek");      // the point whose light is followed...
    Item& MCkrizek2 = add("MCkrizek2");    // ... and its image
    Film& MCvlajka = addFlag(MCkrizek);    // which way the point goes...
    Film& imageFlag = addFlag(MCkrizek2);  // ... and its image
    Item& MCohnisko = add("MCohnisko");    // F

    // Places that the drawing reads. Where things are seen best:
    Item& MCkonvencni = addPlace(*this, "MCkonvencni", {bestX, eyeMiddle.y});
    // Where the lens of either eye bends the light:
    Item& MClom = addPlace(*this, "MClom", {eyeMiddle.x + kit::eyeLensX * eyeRadius, eyeMiddle.y});
    Item& MClom2 =
        addPlace(*this, "MClom2", {detailMiddle.x + kit::eyeLensX * detailRadius, detailMiddle.y});
    // The retina:
    Item& MCsitnice = addPlace(*this, "MCsitnice", {eyeMiddle.x + eyeRadius, eyeMiddle.y});
    // The middle of the large lens:
    Item& MCbodStredCocky = addPlace(*this, "MCbodStredCocky", MClom2.place());
    // The pupil's edge, below and above:
    Item& MCbodOko1 =
        addPlace(*this, "MCbodOko1", {MClom.x, eyeMiddle.y + kit::eyePupil* eyeRadius});
    Item& MCbodOko2 =
        addPlace(*this, "MCbodOko2", {MClom.x, eyeMiddle.y - kit::eyePupil* eyeRadius});

    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", rychlost*(flightTime + leadTime));
    Film& Btlacitko = kit::addPauseToggle(*this, "Btlacitko", kit::lowerLeft(*this).x,
                                          kit::lowerLeft(*this).y, sizes.runButton);

    // s since this flight began. The first one begins where things are seen best.
    double cas = (bestX - motylX1) / rychlost;
    double prirustek = minPrirustek;  // s: of the next tick
    bool dopredu = true;              // towards the eye
    bool akce = true;                 // it flies
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce && !MCscroll1.isPressed()) kresleni();
                                   }};
};

Accommodation::Accommodation() : Module(sceneSize) {
    addLandscape();
    addEyes();
    addButterflies();
    addMarks();

    leaving.show(false);
    leaving.flap(false);
    addControls();
    nakreslit();
    akceKresleni.start();
}

Item& Accommodation::addPlace(Item& parent, const std::string& name, Point place) {
    Item& item = parent.add(name);
    item.moveTo(place);
    return item;
}

Film& Accommodation::addButterfly(const std::string& name, stage::Matrix turn) {
    return add<Film>(name, butterflyPictures, [turn](Drawing& d, int picture) {
        Drawing butterfly;
        drawButterfly(butterfly, picture);
        d.add(butterfly, turn);
    });
}

Film& Accommodation::addLens(Item& eye, double radius) {
    const auto draw = [radius](Drawing& d, int picture) {
        kit::eyeLens(d, radius, (picture - 1.0) / (konecCocky - 1));
    };
    Film& lens = eye.add<Film>("MCcocka", konecCocky, draw, false);
    lens.x = kit::eyeLensX * radius;
    return lens;
}

// An arrow ahead of the cross: forwards, and in the second picture back.
Film& Accommodation::addFlag(Item& cross) {
    const auto draw = [](Drawing& d, int picture) {
        const double s = picture == 1 ? 1 : -1;
        d.line(kit::thin, 0xFFFFFF).fill(palette::velocity);  // no light's colour
        d.polygon({{s * 22, -6}, {s * 32, 0}, {s * 22, 6}}).endFill().noLine();
    };
    return cross.add<Film>("MCvlajka", 2, draw, false);
}

void Accommodation::addLandscape() {
    drawMeadow(*this, meadowY);
    drawGirl(backdrop, eyeMiddle);
    const struct {
        Point foot;
        double height;
        stage::Colour colour;
    } flowers[] = {
        {{142, 528}, 250, 0xF7F4FA}, {{222, 534}, 300, 0xE98AB0}, {{266, 530}, 170, 0xF7D54A}};
    for (const auto& f : flowers) drawFlower(backdrop, f.foot, f.height, f.colour);
    // A butterfly's place is its left corner, its distance counts from the middle.
    const double y = meadowY - 16, startX = MCkonvencni.x + motylW / 2, endX = MClom.x;
    const auto arrow = [&](double x, double direction) {
        art.fill(palette::ink)
            .polygon({{x, y}, {x + 11 * direction, y - 5}, {x + 11 * direction, y + 5}});
        art.endFill();
    };
    art.line(sizes.outline, palette::ink).moveTo(startX, y).lineTo(endX, y);
    art.line(sizes.outline, palette::ink).moveTo(startX, eyeMiddle.y - 8);
    art.lineTo(startX, y + 14);
    art.moveTo(endX, eyeMiddle.y + 1.2 * eyeRadius).lineTo(endX, y + 8).noLine();
    arrow(startX, 1);
    arrow(endX, -1);
    const Drawing caption = stage::formula("25 [cm]", sizes.readout, palette::ink);
    const double width = stage::formulaWidth("25 [cm]", sizes.readout);
    art.add(caption, stage::at((startX + endX - width) / 2, y - 1.2 * sizes.readout));
}

void Accommodation::addEyes() {
    backdrop.line(sizes.outline, palette::softInk, 0.7);
    backdrop.moveTo(-kit::beyond, MCosa.y).lineTo(MCosa.x, MCosa.y).noLine();
    kit::solidCard(art, detailCard, sizes.corner);
    art.line(sizes.outline, palette::softInk, 0.7);
    art.moveTo(detailCard.x, MCosa2.y).lineTo(detailCard.right(), MCosa2.y).noLine();

    MCoko.moveTo(eyeMiddle);
    kit::eye(MCoko.art, eyeRadius);
    MCokoDetail.moveTo(detailMiddle);
    kit::eye(MCokoDetail.art, detailRadius, kit::beyond);
    MCokoDetail.clip = stage::Rect{detailCard.x - detailMiddle.x, detailCard.y - detailMiddle.y,
                                   detailCard.width, detailCard.height};
    grafika2.clip = detailCard;

    MCblizky.moveTo(motylX2 + motylW / 2, MCosa.y);
    MCblizky.art.line(sizes.outline, palette::ink).moveTo(0, -8).lineTo(0, 8).noLine();
    MCsitnice2.moveTo(detailMiddle);
    MCsitnice2.art.line({.width = 7, .colour = 0xF7C948, .cap = stage::Cap::flat})
        .arc(0, 0, detailRadius + 3, -9, 9)
        .noLine();

    // Lines that touch the small and the large eye show that both are the same.
    constexpr double edge = 1.13;  // of the eye, in radii of the retina
    const double length = stage::distance(eyeMiddle, detailMiddle);
    const double slope = edge * (detailRadius - eyeRadius) / length;
    const Point touch{std::sqrt(1 - slope * slope) * edge, -slope * edge};
    art.line(sizes.outline, palette::accent, 0.7);
    for (const double side : {-1.0, 1.0}) {
        art.moveTo(eyeMiddle.x + side * touch.x * eyeRadius, eyeMiddle.y + touch.y * eyeRadius);
        art.lineTo(detailMiddle.x + side * touch.x * detailRadius,
                   detailMiddle.y + touch.y * detailRadius);
    }
    art.noLine();
}

void Accommodation::addButterflies() {
    coming.flying.moveTo(motylX1, motylY);
    leaving.flying.moveTo(motylX2, motylY);
    for (const Butterfly& butterfly : {coming, leaving}) {
        addPlace(butterfly.flying, "MCbod", {motylW / 2, bodyY});
        butterfly.image.x = MCsitnice.x;
        butterfly.detailImage.x = detailMiddle.x + detailRadius;
    }
}

void Accommodation::addMarks() {
    const double r = detailRadius;
    MCkruznice.moveTo(detailMiddle);
    MCkruznice.art.fill(0, 0).circle(0, 0, r).endFill();
    MCkruznice.finger = stage::Finger::through;
    addPlace(MCkruznice, "MCbod", {r, 0});

    const auto cross = [](Drawing& d, double x) {
        for (const auto& [width, colour] : {std::pair{4.0, 0xFFFFFFu}, {2.0, palette::ink}}) {
            d.line(width, colour).moveTo(x - 4, -4).lineTo(x + 4, 4);
            d.moveTo(x + 4, -4).lineTo(x - 4, 4).noLine();
        }
    };
    cross(MCkrizek.art, motylW / 2);
    cross(MCkrizek2.art, 0);
    MCkrizek.y = MCosa.y - pointHeight;
    MCvlajka.x = motylW / 2;
    imageFlag.rotation = 90;  // the image goes down as the butterfly comes near

    MCohnisko.y = MCosa2.y;
    MCohnisko.art.line(1.5, palette::ink).fill(0xFFFFFF).circle(0, 0, 6).endFill().noLine();
    // The letter F stands above both the ray and the image.
    MCohnisko.art.add(stage::formula("F", sizes.readout, 0xFFFFFF),
                      stage::at(-0.75 * sizes.readout, -1.6 * sizes.readout));
    kit::softGround(MCohnisko, palette::ink, kit::thinRim);  // the image's wings are bright
}

// The thumb stands under the butterfly, and below the large eye: the hand leaves the lens in sight.
void Accommodation::addControls() {
    const double x = motylX1 + motylW / 2 - rychlost * leadTime, y = 564;
    const double margin = sizes.thumb / 2 + 12;
    kit::card(art, {x - margin, y - 25, MCscroll1.width() + 2 * margin, 50}, sizes.corner);
    MCscroll1.moveTo(x, y);
    MCscroll1.setThumb(sizes.thumb);
    MCscroll1.setRange(-leadTime, flightTime, cas);
    MCscroll1.onChange = [this](double value) { sliderChanged1(value); };
    Btlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
}

void Accommodation::tlacitkoKlik() {
    akce = !akce;
    Btlacitko.goTo(akce ? 1 : 2);
    coming.flap(akce);
    leaving.flap(akce);
}

void Accommodation::sliderChanged1(double value) {
    turnAtEnds();  // it goes where the slider says, also away from an end
    akce = false;
    Btlacitko.goTo(2);
    coming.flap(false);
    leaving.flap(false);
    cas = dopredu ? value : flightTime - value;
    nakreslit();
}

void Accommodation::kresleni() {
    cas += prirustek;
    MCscroll1.setValue(dopredu ? cas : flightTime - cas);
    turnAtEnds();
    nakreslit();
}

// The butterfly is seen at the end of its way, and turns a picture later.
void Accommodation::turnAtEnds() {
    if (coming.flying.x >= motylX2) turnRound(false);
    if (leaving.flying.x <= motylX1) turnRound(true);
}

void Accommodation::nakreslit() {
    const Butterfly& butterfly = dopredu ? coming : leaving;
    Film& flying = butterfly.flying;
    flying.x = dopredu ? motylX1 + rychlost * cas : motylX2 - rychlost * cas;
    flying.y = motylY - hopHeight(cas);
    MCkrizek.x = flying.x;
    showLens(flying.x);
    placeImage(butterfly);
    kresliPaprsek(flying, butterfly.image);
    drawDetail(flying.x);
}

void Accommodation::turnRound(bool toEye) {
    const Butterfly &next = toEye ? coming : leaving, &previous = toEye ? leaving : coming;
    cas = 0;
    dopredu = toEye;
    previous.flying.moveTo(toEye ? motylX2 : motylX1, motylY);
    previous.show(false);
    previous.flap(false);
    next.show(true);
    next.flap(true);
    for (Film* flag : {&MCvlajka, &imageFlag}) flag->goTo(toEye ? 1 : 2);
}

void Accommodation::showLens(double x) {
    const int picture = lensPicture(x);
    MCcocka.goTo(picture);
    detailLens.goTo(picture);
    prirustek = nastavPrirustek(x);
}

void Accommodation::placeImage(const Butterfly& butterfly) const {
    const Item& flying = butterfly.flying;
    const double Z = magnification(flying.x);
    const double belowAxis = (MCosa.y - flying.y) * Z;
    butterfly.image.setSize(motylW * Z, motylH * Z);
    butterfly.image.y = MCosa.y + belowAxis;
    butterfly.detailImage.setSize(koeficientZvetseni * motylW * Z, koeficientZvetseni * motylH * Z);
    butterfly.detailImage.y = MCosa2.y + koeficientZvetseni * belowAxis;
}

// The light of one point of the butterfly: it spreads as far as the pupil's edges, and the lens
// brings it together in that point's image on the retina.
void Accommodation::kresliPaprsek(const Item& butterfly, const Item& image) {
    const Point from = butterfly.place() + butterfly.child("MCbod")->place();
    const Point to{image.x, image.y - image.height() * bodyY / motylH};
    Drawing& light = grafika.pen;
    light.clear();
    light.line(kit::thin, orange).fill(yellow, 0.6);
    light.polygon({from, MCbodOko1.place(), to, MCbodOko2.place()}).endFill().noLine();
}

// One ray parallel to the axis, bent onto the retina: where it crosses the axis lies the focus.
void Accommodation::drawDetail(double butterflyX) {
    const double startX = MClom2.x - koeficientZvetseni * (MClom.x - (butterflyX + motylW / 2));
    const double h = koeficientZvetseni * pointHeight * magnification(butterflyX);
    Item& MCbod = *MCkruznice.child("MCbod");  // where the light meets the retina
    MCbod.moveTo(std::sqrt(detailRadius * detailRadius - h * h), h);
    MCkrizek2.moveTo(MCkruznice.place() + MCbod.place());

    const Point bend{MClom2.x, poziceY};
    Drawing& ray = grafika2.pen;
    ray.clear();
    ray.line(sizes.curve, orange).moveTo(startX, poziceY).lineTo(bend);
    ray.line(sizes.curve, yellow).lineTo(MCkrizek2.place()).noLine();
    MCohnisko.x = kit::Line::through(MCkrizek2.place(), bend).x(MCbodStredCocky.y);
}

}  // namespace

const stage::Registration here = stage::simulation<Accommodation>("opt_akomodace");

}  // namespace opt_akomodace
