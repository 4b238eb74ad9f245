#include "sims/waves/kv_pruzina/panel.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/waves/common/doll.h"
#include "stage/numbers.h"

namespace kv_pruzina {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double stiffness = 1000;                   // N/m
constexpr Point hook{280, 91};                       // px: where the spring begins
constexpr double Gposun = 63.75;                     // px: the spring at rest
constexpr double restY = hook.y + Gposun;            // the doll's ring at rest
constexpr double flareRight = 60, flareBelow = 115;  // px: the flare from the ring
constexpr Point hand{-26, 66};                       // the one that holds the weight
constexpr double lightest = 30, heaviest = 150;      // kg
constexpr double ownMass = 80;                       // kg: it weighs so much with all that it wears
constexpr double widest = 80;                        // px: the amplitude at the track's end

// --- Pictures, px

void massSign(Drawing& white) {
    white.line(0.12, palette::card).arc(0, -0.38, 0.16, 0, 360).noLine();
    white.fill(palette::card).polygon({{-0.3, -0.22}, {0.3, -0.22}, {0.5, 0.5}, {-0.5, 0.5}});
    white.endFill();
}

// Held at (0, 0), in the wind of the flight. An ideal one weighs nothing.
void drawBalloon(Drawing& art, bool isIdeal) {
    const stage::Colour colour = isIdeal ? 0x7EC8F2 : 0xF2C230;
    art.line(0.75, palette::ink).moveTo(0, 0).curveTo(7, -4, 12, -11).noLine();
    art.line(kit::thin, stage::mix(colour, palette::ink, 0.5)).fill(colour, isIdeal ? 0.45 : 1);
    art.path("M12 -11 C26 -13 30 -23 27 -30 C24 -38 11 -38 7 -29 C4 -22 7 -15 12 -11 Z");
    art.endFill().noLine();
    art.fill(0xFFFFFF, 0.7).ellipse(12, -29, 2.2, 3.8).endFill();
}

void drawRucksack(Drawing& art, double x, double y) {
    kit::plate(art, {x - 8, y - 15, 16, 31}, 5, 0x3E9E5E);
    kit::plate(art, {x - 9.5, y + 1, 13, 12}, 3, 0x57B877);
}

void drawSkate(Drawing& art, Point foot) {
    art.line(kit::thin, 0x5B1F6B).fill(0xB05BC8);
    art.path("M-7 -8 H1 L3 -2 Q10 -1 10 5 H-7 Z", foot.x, foot.y).endFill().noLine();
    art.fill(palette::ink)
        .circle(foot.x - 4, foot.y + 7.5, 2.6)
        .circle(foot.x + 6, foot.y + 7.5, 2.6);
    art.endFill();
}

constexpr kit::DollPose dollPose{.head = {1, 30},
                                 .neck = {0, 42},
                                 .hips = {2, 84},
                                 .farArm = {{14, 60}, {24, 47}},
                                 .farLeg = {{25, 88}, {47, 98}},
                                 .nearLeg = {{27, 96}, {48, 109}},
                                 .nearArm = {{-14, 60}, hand},
                                 .flare = {flareRight, flareBelow}};

const kit::FlightPlan flight{
    .width = 1200,
    .height = 500,
    .sideways = true,
    .hook = hook,
    .window = {432, 350, 362, 146},
    .rectOkno = {100, 200, 1200 - 362 - 100, 500 - 146 - 200},
    .windowButtons = {12, 82},
    .windowHandle = {342, 110},
    // In view wherever the sky is dragged to.
    .soundButton = {510, 34},
    .cloudButton = {572, 34},
    .buttonSize = 54,
    .track1 = {.start = {180, 440}, .length = 170, .sign = massSign},
    .track2 = {.start = {130, 152}, .length = 190},
};

}  // namespace

Cpanel::Cpanel()
    : HelicopterScene(flight),
      MCpruzina(putLoad(
          std::make_unique<kit::Spring>(kit::Spring::Shape{.width = 24, .turns = 6, .wire = 2.2}),
          "MCpruzina")) {
    MCpruzina.moveTo(hook);
    addDoll();
    fillWindow();
    addVariants();

    showDetails(false);
    MC1.setPart((ownMass - lightest) / (heaviest - lightest));
    MC2.setPart(Gamplituda / widest);
    equip(ownMass);
    setMass(ownMass);
    raise(MCokno);
}

// It looks complete without what it can shed.
void Cpanel::addDoll() {
    MCKyv.x = hook.x;
    kit::doll(MCKyv.art, dollPose);
    drawRucksack(MCKyv.add("MCtilko").art, -17, 62);
    Item& MCboty = MCKyv.add("MCboty");  // skates
    drawSkate(MCboty.art, dollPose.farLeg.end);
    drawSkate(MCboty.art, dollPose.nearLeg.end);
    Item& MCponozky = MCKyv.add("MCponozky");  // knee pads
    for (const Point knee : {dollPose.farLeg.bend, dollPose.nearLeg.bend})
        kit::plate(MCponozky.art, {knee.x - 6, knee.y - 6, 12, 11}, 4, 0x4A5563);
    Item& MCtrenky = MCKyv.add("MCtrenky");  // a belt with pouches
    kit::plate(MCtrenky.art, {-9, 76, 22, 6}, 2, 0x8A5A2E);
    kit::plate(MCtrenky.art, {-8, 80, 8, 11}, 2, 0xA8703A);
    kit::plate(MCtrenky.art, {4, 80, 7, 9}, 2, 0xA8703A);

    kit::weight(MCzavazi.art, 0, 0, 36, palette::steel);
    MCzavazi.x = hook.x + hand.x;
    MCbalon.x = hook.x + dollPose.farArm.end.x;
}

void Cpanel::fillWindow() {
    const auto addReadout = [](Item& parent, const char* name, const char* symbol, const char* unit,
                               double x, double y, double symbolWidth) {
        return &kit::addValue(parent, name, symbol, unit, x, y,
                              {.size = 20, .symbolWidth = symbolWidth});
    };
    constexpr double upperRow = 12, lowerRow = 44;
    textAmplitude = addReadout(MCvychylka, "ym", "y_m", "", 12, upperRow, 40);
    textPeriod = addReadout(MCvychylka, "Tp", "T", "[s]", 12, lowerRow, 40);
    textT = addReadout(MCvychylka, "t", "t", "[s]", 120, upperRow, 28);
    textY = addReadout(MCvychylka, "yy", "y", "", 120, lowerRow, 28);
    MCperioda.art.line(1, palette::rule).moveTo(226, 10).lineTo(226, 70).noLine();
    textM = addReadout(MCperioda, "m", "m", "[kg]", 238, upperRow, 34);
    textExactPeriod = addReadout(MCperioda, "Tp", "T", "[s]", 238, lowerRow, 34);
}

// What the doll carries when it is light, to choose from and at the light end of the mass's track.
void Cpanel::addVariants() {
    const auto drawVariant = [](Drawing& art, Variant v, Point middle) {
        if (v == noBalloon) {
            Drawing doll;  // without what it sheds
            kit::doll(doll, dollPose);
            art.add(doll, {0.38, 0, 0, 0.38, middle.x - 6, middle.y - 21});
            return;
        }
        Drawing balloon;
        drawBalloon(balloon, v == idealBalloon);
        art.add(balloon, stage::at(middle.x - 12, middle.y + 19));
        if (v == idealBalloon) return;
        Drawing weight;  // its own mass counts
        kit::weight(weight, 0, 0, 14, palette::steel);
        art.add(weight, stage::at(middle.x - 13, middle.y - 2));
    };
    const struct {
        const char* name;
        Variant variant;
        Item& onTrack;
    } choices[] = {{"BotazkaAno", realBalloon, Gano},
                   {"BotazkaNe", idealBalloon, Gne},
                   {"BotazkaSaty", noBalloon, Gbalon}};

    constexpr double w = 52, leftX = 146;
    constexpr double fromTrack = 54;  // px: from the track's ends to the pictures beside it
    MCBalonAnoNe.art.fill(palette::shade)
        .roundRect(leftX - 5, 78, 3 * w + 18, w + 10, 12)
        .endFill();
    for (const auto& choice : choices) {
        auto& b = MCokno.add<stage::Button>(choice.name, "", w, w);
        b.moveTo(leftX + double(variantButtons.size()) * (w + 4), 83);
        b.setLook([this, drawVariant, v = choice.variant](Drawing& art, stage::ButtonState) {
            const bool isChosen = v == CoJeSpusteno;
            art.line(isChosen ? 3 : 1, isChosen ? palette::accent : palette::rule);
            art.fill(palette::card).roundRect(1.5, 1.5, w - 3, w - 3, 9).endFill().noLine();
            drawVariant(art, v, {w / 2, w / 2});
        });
        b.onTap = [this, v = choice.variant](auto&) { choose(v); };
        variantButtons.push_back(&b);
        drawVariant(choice.onTrack.art, choice.variant, {});
        choice.onTrack.moveTo(flight.track1.start.x - fromTrack, flight.track1.start.y);
    }
    kit::weight(Gzavazi.art, 0, -22, 34, palette::steel);
    Gzavazi.moveTo(flight.track1.start.x + flight.track1.length + fromTrack, flight.track1.start.y);
}

// --- The flight

void Cpanel::step() {
    hangAt(-Gamplituda * std::sin(2 * stage::pi * Gcas / (kit::flightFrames * Gperioda)));
    lay({MCKyv.x + flareRight, MCKyv.y + flareBelow});
}

double Cpanel::displacement(double t) const {
    return stage::rounded(Gamplituda * std::sin(2 * stage::pi * t / Gperioda), 1);
}

void Cpanel::hangAt(double offset) {
    MCpruzina.setHeight(Gposun + offset);
    MCKyv.y = restY + offset;
    MCzavazi.y = MCKyv.y + hand.y;
    MCbalon.y = MCKyv.y + dollPose.farArm.end.y;
}

// --- What is set

void Cpanel::setMass(double m) {
    Gperioda = 2 * stage::pi * std::sqrt(m / stiffness);
    textM->setText(stage::text(m));
    textPeriod->setText(stage::text(stage::rounded(Gperioda, 1)));
    textExactPeriod->setText(stage::text(stage::rounded(Gperioda, 2)));
    MCosaxy.moveTo(hook.x + flareRight, restY + flareBelow);
    setAmplitude(Gamplituda);  // the frame holds one period
    hangAt(0);
}

void Cpanel::setAmplitude(double px) {
    Gamplituda = px;
    textAmplitude->setText(stage::text(px));
    MCosaxy.setFrame(stage::rounded(kit::flightStep * kit::flightFrames * Gperioda),
                     40 + 2 * Gamplituda);
}

void Cpanel::equip(double chosenMass) {
    const bool isHeavy = chosenMass > ownMass, hasBalloon = !isHeavy && CoJeSpusteno != noBalloon;
    MCzavazi.visible = isHeavy;
    MCzavazi.setScale(chosenMass / 120);
    MCbalon.visible = hasBalloon;
    MCbalon.art.clear();
    drawBalloon(MCbalon.art, CoJeSpusteno == idealBalloon);
    MCbalon.setScale(4.2 - 0.04 * chosenMass);  // 3 at 30 kg, 1 at 80 kg
    const struct {
        const char* name;
        double limit;  // kg: lighter than that, it is shed
    } clothes[] = {{"MCtilko", 70}, {"MCboty", 60}, {"MCponozky", 50}, {"MCtrenky", 40}};
    for (const auto& garment : clothes)
        MCKyv.child(garment.name)->visible = isHeavy || hasBalloon || chosenMass >= garment.limit;
}

void Cpanel::mouseUP_MC1() {
    Gcas = 0;
    const double chosenMass = stage::rounded(lightest + (heaviest - lightest) * MC1.part());
    // A real balloon takes weight off the spring, but it has to be shaken too: it has an eighth of
    // the mass that it carries.
    const bool hasBalloon = CoJeSpusteno == realBalloon && chosenMass <= ownMass;
    equip(chosenMass);
    setMass(hasBalloon ? stage::rounded(ownMass + (ownMass - chosenMass) / 8) : chosenMass);
    hideSmoke();
    runOn();
}

void Cpanel::mouseUP_MC2() {
    Gcas = 0;
    // The spring keeps 10 px of its length.
    setAmplitude(std::min(stage::rounded(widest * MC2.part()), stage::rounded(Gposun - 10)));
    runOn();
}

void Cpanel::choose(Variant v) {
    CoJeSpusteno = v;
    for (stage::Button* b : variantButtons) b->redraw();
    ukazat();
    mouseUP_MC1();
    mouseUP_MC2();
}

void Cpanel::ukazat() {
    Gano.visible = hasDetails() && CoJeSpusteno == realBalloon;
    Gne.visible = hasDetails() && CoJeSpusteno == idealBalloon;
    Gbalon.visible = hasDetails() && CoJeSpusteno == noBalloon;
    Gzavazi.visible = hasDetails();
}

void Cpanel::showDetails(bool wanted) {
    HelicopterScene::showDetails(wanted);
    MCBalonAnoNe.visible = wanted;
    for (stage::Button* b : variantButtons) b->visible = wanted;
    ukazat();
}

}  // namespace kv_pruzina
