// Work becomes heat: falling weights turn paddles in water, which gets a little warmer.
#include <algorithm>
#include <array>
#include <optional>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/digits.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_joule/apparatus.h"
#include "sims/thermodynamics/mf_joule/drum.h"
#include "sims/thermodynamics/mf_joule/model.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mf_joule {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr kit::Sizes sizes{sceneSize};

constexpr double uhelPrirustek = stage::radians(3);  // of the pulleys in a frame of the crank
constexpr int quarter = pocetSnimku / 4;  // frames: each paddle keeps to its quarter of the turn
constexpr stage::Rect instrumentCard{8, 10, 162, 326};  // px
constexpr Point stepperG{45, 158}, stepperC{45, 200};

class Joule : public stage::Module {
public:
    Joule();

private:
    void buildApparatus();
    void addPaddles(bool inFront);
    stage::Text& addField(const char* name, Point, const stage::TextFormat&);
    void addReadouts();
    void addSteppers();
    void addCalculation();
    void addButtons();

    void nastaveni();          // back to the first drop
    void nastavitZavazi();     // puts the weights at the top
    void prepocitatHodnoty();  // values as the weights stand
    void showValues();
    void nastavPocet();  // shows how many drops are done

    void kresleni();  // one step
    void lowerWeights();
    void windUp();
    void endWinding();
    void nakresliKolecko(int i);  // turns a pulley
    void turnPaddles();
    void moveWeights();
    void showSigns();  // of weights that hang below the picture
    void showButtons(bool green, bool blue);
    void showSteppers(bool);

    Experiment experiment;
    bool kreslit = false;  // it runs
    double uhel = 0;       // radians: of the pulleys
    int rychlost = 0;      // frames of the crank in a step
    int zrychlovat = 0;    // steps at this speed
    bool ramecek = false;  // the calculation is shown

    Item *MCkolo[2],       // the pulleys
        *MCprovazDolu[2],  // the cords from there down to the weights
        *MCzavazi[2];      // the weights
    Item* belowSigns[2];   // tell that a weight hangs below the picture
    std::optional<Drum> drum;
    std::array<Film*, 12> paddles{};          // three rows of four
    Item *MCteplomer, *MCstupnice;            // the thermometer, its column
    std::array<kit::SegmentDigit*, 2> MCs{};  // the counter's digits
    Item* weightSign;  // beside the counter it goes down and up as the weights do
    stage::Text *teplotaText, *vyskaText1, *vyskaText2;   // t; h over either pulley
    Item &MCms2 = add("MCms2"), &MCjkk2 = add("MCjkk2");  // the units of g and c
    stage::Stepper *MCciselnikG, *MCciselnikC;            // g, c
    stage::Text *MCciselnikG2, *MCciselnikC2;             // their values, while they are hidden
    stage::Button *tlacitkoG, *tlacitkoY, *tlacitkoR, *tlacitkoB;

    Item& MCramecek = add("MCramecek");  // the calculation
    std::vector<kit::Equation> lines;
    stage::Text *energieText1, *energieText2, *energieText3, *cText, *deltaText, *resultText;

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit)
                                           kresleni();
                                       else
                                           showSigns();  // the screen may have been turned
                                   }};
};

// --- The apparatus

void Joule::buildApparatus() {
    drawBeam(add("beam").art);
    for (int i = 0; i < 2; ++i) {
        const std::string number = std::to_string(i);
        const double outside = pulleys[i].x + (i == 0 ? -pulleyRadius : pulleyRadius);
        MCprovazDolu[i] = &add("MCprovazDolu" + number);
        MCprovazDolu[i]->moveTo(outside, pulleys[i].y);
        MCprovazDolu[i]->art.fill(0x000000).rect(-0.5, 0, 1, 10).endFill();
        MCzavazi[i] = &add("MCzavazi" + number);
        MCzavazi[i]->moveTo(outside, hookY);
        drawWeight(MCzavazi[i]->art);

        MCkolo[i] = &add("MCkolo" + number);
        MCkolo[i]->moveTo(pulleys[i]);
        MCkolo[i]->add("MCpaprsek");
        for (int hole = 0; hole < 3; ++hole) {
            Item& edge = MCkolo[i]->add("MCdira1_" + std::to_string(hole));
            edge.art.line(kit::edge, 0x5A6570).circle(0, 0, 7).noLine();
        }
        Drawing& rim = MCkolo[i]->add("rim").art;
        const kit::Tone steel = kit::tone(palette::steel);
        rim.fill(0xFFFFFF, 0.5).circle(0, 0, pulleyRadius).endFill();  // a sheen on the disc
        rim.line(kit::edge, steel.edge).fill(steel.shaded);
        rim.circle(0, 0, pulleyRadius).circle(0, 0, 0.84 * pulleyRadius).endFill().noLine();
        drawCordOnPulley(rim, i);
    }
    drawHangers(add("hangers").art);
    for (int i = 0; i < 2; ++i) {
        belowSigns[i] = &add("belowSign" + std::to_string(i));
        belowSigns[i]->x = MCzavazi[i]->x;
        drawWeightBelow(belowSigns[i]->art);
        Item& arrow = belowSigns[i]->add("arrow");
        arrow.y = 52;
        kit::arrow(arrow.art, {0, -10}, {0, 10}, palette::force, 4);
    }

    const kit::Face glass = kit::beaker(vessel, 12);
    kit::liquid(add("water").art, glass, waterY);
    addPaddles(false);
    Item& shaft = add("shaft");
    shaft.moveTo(spindle);
    drawSpindle(shaft.art);
    drum.emplace(*this);
    addPaddles(true);
    kit::veil(add("veil").art, glass, waterY);

    MCteplomer = &add("MCteplomer");
    MCteplomer->moveTo(455, 287);
    drawThermometer(MCteplomer->art);
    MCstupnice = &MCteplomer->add("MCstupnice");
    drawColumn(MCstupnice->art);
    kit::glassWall(add("glass").art, glass);
    raise(drum->MCklika);
}

// Those of the near half hide the spindle, those of the far half stand behind it.
void Joule::addPaddles(bool inFront) {
    const char* rowNames[] = {"", "A", "B"};
    for (int row = 2; row >= 0; --row) {
        for (int k = 0; k < 4; ++k) {
            if ((k == 0 || k == 3) != inFront) continue;
            Film& paddle = add<Film>("MClopatka" + std::string(rowNames[row]) + std::to_string(k),
                                     pocetSnimku, drawPaddle, false);
            paddle.moveTo(spindle.x, 187 + 31 * row);
            paddles[4 * row + k] = &paddle;
        }
    }
}

// --- What is read and set

stage::Text& Joule::addField(const char* name, Point place, const stage::TextFormat& format) {
    stage::Text& text = add<stage::Text>(name, "", format);
    text.moveTo(place);
    return text;
}

void Joule::addReadouts() {
    Drawing& card = add("instruments").art;
    const auto [x, y, w, h] = instrumentCard;
    card.line(kit::strong, 0x55636F);
    card.fill(stage::Gradient{
        .stops = {{0, 0x3A4755}, {1, 0x232D38}}, .box = instrumentCard, .turn = 90});
    card.roundRect(x, y, w, h, sizes.corner).endFill();
    card.line(1, 0x5D6B78).moveTo(x + 12, 146).lineTo(x + w - 12, 146);
    card.moveTo(x + 12, 246).lineTo(x + w - 12, 246).noLine();

    // The counter of drops: how far a weight has fallen, and how often.
    card.fill(kit::displayBlack).roundRect(74, 22, 82, 62, 6).endFill();
    kit::arrow(card, {58, 26}, {58, 86}, palette::card, 3);
    weightSign = &add("weightSign");
    kit::weight(weightSign->art, 34, 0, 24, 0x9FB0C0);
    Item& MCpocitadlo = add("MCpocitadlo");
    MCpocitadlo.moveTo(84, 31);
    for (int i = 0; i < 2; ++i) {
        MCs[i] = &MCpocitadlo.add<kit::SegmentDigit>("MCs" + std::to_string(i), 44);
        MCs[i]->x = 38 * i;
    }

    teplotaText = &addField("teplotaText", {27, 102}, {.size = 22, .colour = palette::card});
    card.add(stage::outlines("°C", {.size = 22, .colour = palette::card}), stage::at(121, 102));
    const stage::TextFormat heightFormat{
        .size = 20, .colour = palette::ink, .align = stage::TextFormat::centre};
    vyskaText1 = &addField("vyskaText1", {pulleys[0].x, 24}, heightFormat);
    vyskaText2 = &addField("vyskaText2", {pulleys[1].x, 24}, heightFormat);
}

void Joule::addSteppers() {
    const stage::TextFormat white{.size = 18, .colour = palette::card};
    addField("gText", {15, stepperG.y + 6}, white).setMarkup("<i>g</i> = ");
    addField("cText", {15, stepperC.y + 6}, white).setMarkup("<i>c</i> = ");
    const struct {
        stage::Stepper*& stepper;
        stage::Text*& valueText;
        const char* name;
        Point place;
        double least, most, step, value;
        double Experiment::*quantity;
        Item& unit;
        const char* formula;
    } rows[] = {{MCciselnikG, MCciselnikG2, "MCciselnikG", stepperG, 9.7, 10, 0.01, 9.8,
                 &Experiment::g, MCms2, "{[m]}/{[s^2]}"},
                {MCciselnikC, MCciselnikC2, "MCciselnikC", stepperC, 4150, 4200, 1, 4180,
                 &Experiment::c, MCjkk2, "{[J]}/{[kg K]}"}};
    for (const auto& r : rows) {
        r.stepper = &add<stage::Stepper>(r.name, 88, sizes.button);
        r.stepper->moveTo(r.place);
        r.stepper->setRange(r.least, r.most, r.step, r.value);
        r.stepper->setFormat({.size = 18, .colour = 0x000000});
        stage::TextFormat centred = white;
        centred.align = stage::TextFormat::centre;
        r.valueText = &add<stage::Text>(std::string(r.name) + "2", stage::text(r.value), centred,
                                        88.0, sizes.button);
        r.valueText->moveTo(r.place + Point{0, 6});
        r.valueText->finger = stage::Finger::through;
        r.stepper->onChange = [this, quantity = r.quantity, valueText = r.valueText](double value) {
            experiment.*quantity = value;
            valueText->setText(stage::text(value));
            experiment.computeEnergy();
            showValues();
        };
        r.unit.y = r.place.y + sizes.button / 2;
        // The units stand in the middle of the same width, that of the wider one.
        const double narrower =
            stage::formulaWidth(rows[1].formula, 13) - stage::formulaWidth(r.formula, 13);
        r.unit.art.add(stage::formula(r.formula, 13, palette::card),
                       stage::at(35 + narrower / 2, -8));
        raise(r.unit);
    }
}

void Joule::addCalculation() {
    const stage::Rect card{226, 336, 332, 60};
    kit::card(MCramecek.art, card, sizes.corner);
    const kit::ReadoutStyle style{.size = 13.5};
    const auto addLine = [&](int i) -> kit::Equation& {
        return lines.emplace_back(MCramecek, card.x + 10, card.y + 5 + 17.5 * i, style);
    };
    lines.reserve(3);
    kit::Equation& work = addLine(0).write("E = 2 m g h =");
    energieText1 = &work.field("energieText1", false);
    energieText2 = &work.write("=").field("energieText2");
    kit::Equation& warming = addLine(1).write("Delta t = E / (c * 1 [kg]) =");
    energieText3 = &warming.field("energieText3", false);
    cText = &warming.write("/").field("cText", false);
    deltaText = &warming.write("=").field("deltaText");
    warming.write("[°C]");
    kit::Equation& result =
        addLine(2).write("t = " + stage::text(startTemperature) + " [°C] + Delta t =");
    resultText = &result.field("teplotaText");
    result.write("[°C]");
    raise(MCramecek);
}

void Joule::addButtons() {
    auto& bRamecek = add<stage::Button>("bRamecek", "", 92, 44);
    bRamecek.moveTo(18, 270);
    bRamecek.setLook([this](Drawing& art, stage::ButtonState) {
        art.line(kit::strong, palette::accentSoft).fill(ramecek ? palette::accent : 0x2B3642);
        art.roundRect(1, 1, 90, 42, 9).endFill().noLine();
        art.add(stage::formula("E = ...", 20, palette::card), stage::at(18, 9));
    });
    bRamecek.onTap = [this, &bRamecek](auto&) {
        ramecek = !ramecek;
        MCramecek.visible = ramecek;
        bRamecek.redraw();
    };
    kit::addLogoButton(*this);

    const kit::RunButtons buttons(*this, kit::lowerLeft(*this));
    tlacitkoG = &buttons.tlacitkoG;
    tlacitkoY = &buttons.tlacitkoY;
    tlacitkoR = &buttons.tlacitkoR;
    tlacitkoB = &kit::addRoundButton(
        *this, "tlacitkoB", palette::blueButton,
        [](Drawing& sign) {  // the weights go up again
            sign.fill(palette::card).polygon({{0, -0.55}, {0.5, 0.02}, {-0.5, 0.02}});
            sign.rect(-0.17, 0, 0.34, 0.48).endFill();
        },
        tlacitkoG->x, tlacitkoG->y);
    for (stage::Button* button : {tlacitkoG, tlacitkoB})
        kit::ringWhile(*button, [this] { return kreslit; });
    tlacitkoG->onTap = [this](auto&) {
        showSteppers(false);
        kreslit = true;
    };
    tlacitkoY->onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    tlacitkoR->onTap = [this](auto&) {
        showSteppers(true);
        kreslit = false;
        nastaveni();
    };
    tlacitkoB->onTap = [this](auto&) { kreslit = true; };
}

void Joule::showSteppers(bool isShown) {
    for (Item* stepper : {MCciselnikG, MCciselnikC}) stepper->visible = isShown;
    for (Item* valueText : {MCciselnikG2, MCciselnikC2}) valueText->visible = !isShown;
    // The bare numbers stand in the middle of their steppers: their symbols come up to them.
    child("gText")->x = isShown ? 15 : 40;
    child("cText")->x = isShown ? 15 : 38;
    MCms2.x = isShown ? 100 : 70;
    MCjkk2.x = isShown ? 100 : 80;
}

void Joule::showButtons(bool green, bool blue) {
    tlacitkoG->visible = tlacitkoY->visible = green;
    tlacitkoB->visible = blue;
}

Joule::Joule() : Module(sceneSize) {
    kit::room(*this);
    drawPier(backdrop);
    buildApparatus();
    addReadouts();
    addSteppers();
    addCalculation();
    addButtons();
    showSteppers(true);
    nastaveni();
    akceKresleni.start();
}

void Joule::nastaveni() {
    experiment = {.g = MCciselnikG->value(), .c = MCciselnikC->value()};
    uhel = 0;
    zrychlovat = rychlost = 1;
    showButtons(true, false);
    nastavPocet();
    prepocitatHodnoty();
    MCramecek.visible = ramecek;
    constexpr int start = 5;  // the crank's frame
    drum->MCklika.goTo(start);
    for (int i = 0; i < 12; ++i) {
        const bool isMiddleRow = i / 4 == 1;  // turned by half the way between two paddles
        paddles[i]->goTo(start + quarter * (i % 4) + (isMiddleRow ? quarter / 2 : 0));
    }
    drum->nastavitZavity();
    nastavitZavazi();
    nakresliKolecko(0);
    nakresliKolecko(1);
}

// --- The values

void Joule::prepocitatHodnoty() {
    const int done = experiment.POCET;
    experiment.prepocitatHodnoty();
    if (experiment.KONEC) {
        kreslit = false;
        showButtons(false, false);
    } else if (experiment.POCET > done) {  // the weights are down
        nastavPocet();
        kreslit = false;
        showButtons(false, true);
        drum->endDrop();
    }
    showValues();
}

void Joule::showValues() {
    const std::string height = kit::fixed(2, experiment.h), energy = kit::fixed(1, experiment.E),
                      temperature = kit::fixed(2, experiment.teplota());
    for (stage::Text* text : {vyskaText1, vyskaText2})
        text->setMarkup("<i>h</i> = <b>" + height + "</b> m");
    energieText1->setText("2·" + stage::text(zavazi) + "·" + stage::text(experiment.g) + "·" +
                          height + " J");
    energieText2->setText(energy + " J");
    energieText3->setText(energy);
    cText->setText(stage::text(experiment.c));
    deltaText->setText(kit::fixed(3, experiment.deltaT));
    resultText->setText(temperature);
    for (const kit::Equation& line : lines) line.lineUp();
    teplotaText->setMarkup("<i>t</i> = <b>" + temperature + "</b>");
    MCstupnice->setHeight(columnHeight(experiment.teplota()));
}

void Joule::nastavPocet() {
    const std::string count = std::to_string(experiment.POCET);
    MCs[0]->show(count[0]);
    MCs[1]->show(count.size() > 1 ? count[1] : ' ');
}

// --- One step

void Joule::kresleni() {
    if (experiment.DOLU)
        lowerWeights();
    else
        windUp();
}

void Joule::lowerWeights() {
    uhel += rychlost * uhelPrirustek;
    experiment.cas += rychlost * zavaziPrirustek;
    prepocitatHodnoty();
    nakresliKolecko(0);
    nakresliKolecko(1);

    drum->unwind(rychlost);
    if (++zrychlovat == 8) {
        zrychlovat = 1;
        rychlost = std::min(rychlost + 1, 5);
    }
    turnPaddles();
    moveWeights();
}

void Joule::windUp() {
    uhel -= rychlost * uhelPrirustek;
    experiment.cas -= rychlost * zavaziPrirustek;
    ++rychlost;
    nakresliKolecko(0);
    nakresliKolecko(1);

    drum->rewind(rychlost);
    if (MCzavazi[1]->y > hookY)
        moveWeights();
    else
        endWinding();
}

void Joule::endWinding() {
    kreslit = false;
    experiment.DOLU = true;
    experiment.cas = 0;
    zrychlovat = rychlost = 1;
    showButtons(true, false);
    nastavitZavazi();
    drum->nastavitZavity();
}

// --- The moving parts

// The pulleys turn in opposite senses; their holes show it.
void Joule::nakresliKolecko(int i) {
    Drawing& wheel = MCkolo[i]->child("MCpaprsek")->pen;
    wheel.clear();
    wheel.line(0.1, 0x333333).fill(0xAAAAAA).circle(0, 0, pulleyRadius);
    for (int hole = 0; hole < 3; ++hole) {
        const double direction = (i == 0 ? -uhel : uhel) + hole * 2 * stage::pi / 3;
        const Point middle = stage::polar(28, direction);
        wheel.circle(middle, 7);
        MCkolo[i]->child("MCdira1_" + std::to_string(hole))->moveTo(middle);
    }
    wheel.endFill();
}

void Joule::turnPaddles() {
    for (int i = 0; i < 12; ++i) {
        Film& paddle = *paddles[i];
        const int from = quarter * (i % 4);  // frames before its quarter
        paddle.goTo(from + (paddle.frame() - 1 - from + rychlost) % quarter + 1);
    }
}

void Joule::moveWeights() {
    for (int i = 0; i < 2; ++i) {
        MCzavazi[i]->y = hookY + experiment.cas;
        MCprovazDolu[i]->setHeight(MCzavazi[i]->y - pulleys[i].y + 3);
    }
    weightSign->y = stage::onLine(experiment.cas, {0, 20}, {dropHeight * pxPerMetre, 52});
    showSigns();
}

// The weights soon leave the picture; these signs stay in it, and tell where they go.
void Joule::showSigns() {
    const double edge = fromScreen({0, stage::Stage::now().height}).y;
    for (Item* sign : belowSigns) {
        sign->y = edge - 74;
        sign->alpha = stage::share(hookY + experiment.cas, edge, edge + 50);
        sign->child("arrow")->scaleY = kreslit && !experiment.DOLU ? -1 : 1;
    }
}

void Joule::nastavitZavazi() {
    experiment.cas = 0;
    moveWeights();
}

}  // namespace

const stage::Registration here = stage::simulation<Joule>("mf_joule");

}  // namespace mf_joule
