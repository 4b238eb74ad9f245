#include "sims/thermodynamics/mf_dvoutakt/mf_dvoutakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_dvoutakt {

using kit::HSB2RGB;
using stage::Point;

namespace {

constexpr double sirka = 82;         // px that the charge takes across
constexpr double abovePiston = 230;  // px from the piston's pin up to its shadow's origin

const stage::Colour freshGas = HSB2RGB(121, 15, 100), pressedGas = HSB2RGB(121, 45, 100),
                    burntGas = HSB2RGB(0, 1, 60);

}  // namespace

TwoStroke::TwoStroke(const Layout& layout)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCsani(add<Flow>("MCsani", intakeFrames, intakeMotion, centre)),
      MCvyfuk(add<Flow>("MCvyfuk", exhaustFrames, exhaustMotion, centre)),
      supply(add<Supply>("supply", MCsani, stage::Rect{centre.x - 330, 0, 218, size.height},
                         pressedGas)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 9, 10, 15, 18, 30, 45},
               {.kresleni = [this] { kresleni(); },
                // One step and a degree: the next one then ends on the last whole step.
                .twoStepsBack = [this] { cas += 359 - controls.step(); },
                .speedChanged = [] {}}) {
    buildWorkshop(*this, layout, 98);
    buildEngine();
    nastaveni();
    kresleni();
}

void TwoStroke::buildEngine() {
    drawAt(art, drawCavities, centre);
    drawBlock(block.art);
    drawAt(MCplocha.art, drawShadow, {0, abovePiston + 50});
    drawPlug(MCsvicka.art);
    drawLead(MCsvicka.art);
    for (stage::Item* part : {&block, &MCsetrvacnik, &MCplocha}) part->moveTo(centre);
    MCsvicka.moveTo(centre + Point{0, chargeTop});
    MCklapka.moveTo(centre + Point{-112, intakeY - 15});
    drivePiston();
}

void TwoStroke::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string number = std::to_string(k);
        paraBenzin.push_back(&MCbenzin.add<CparaMotor>("benzin" + number, 2, freshGas));
        paraVyfuk.push_back(&MCbenzin.add<CparaMotor>("vyfuk" + number, 2, burntGas));
        paraSani.push_back(&MCbenzin.add<CparaMotor>("sani" + number, 1, pressedGas));
    }
    piston.spread(paraBenzin, sirka, 0);
}

// --- One step

void TwoStroke::kresleni() {
    // On to the next whole step, also after a new speed: so the spark is never missed.
    cas = (cas / controls.step() + 1) * controls.step() % 360;
    MCklapka.setOpen(90 <= cas && cas < 180);
    if (cas == 180) MCvybuch.light();
    showCharge();
    if (cas > 0 && cas < 90)
        transfer();
    else
        intake();
    drivePiston();
}

void TwoStroke::drivePiston() {
    MCsetrvacnik.rotation = cas;
    MCplocha.y = piston.follow(cas) - abovePiston;
}

// --- The gas above the piston

void TwoStroke::showCharge() {
    showParticles(paraBenzin, cas > 0 && cas <= 270);
    if (cas > 270) return exhaust();
    // All that was burnt is out, also when the engine is turned back.
    if (cas > 0) carry(paraVyfuk, MCvyfuk, exhaustFrames);
    if (cas == 270) return piston.spread(paraBenzin, sirka, 0);
    if (cas <= 90 || cas == 180) return;

    piston.spread(paraBenzin, sirka, rozptyl / 2);
    stage::Colour colour;
    if (cas < 180) {
        const int deepening = stage::cut(0.555555555 * cas - 50);  // 0 at 90, 50 at 180
        colour = HSB2RGB(120, 15 + deepening, 100);
    } else {
        const int fading = stage::cut(200 - 1.111111111 * cas);  // 0 at 180, -100 at 270
        const double brightness = cas < 250 ? 100 : stage::onLine(cas, {250, 100}, {270, 60});
        colour = HSB2RGB(0, 100 + fading, brightness);
    }
    tint(paraBenzin, colour);
}

void TwoStroke::exhaust() {
    MCvybuch.visible = false;  // at a high speed it still plays
    MCvyfuk.goTo(int(stage::rounded(7 * (cas - 270) / 10.0)) + 1);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCvyfuk.marker(k);
        const bool isLevel = marker.y < centre.y - 130;  // in the level part of the pipe
        paraVyfuk[k]->moveTo(marker + (isLevel ? Point{scatter(rozptyl), scatter(0, rozptyl)}
                                               : Point{scatter(-rozptyl, 0), scatter(rozptyl)}));
        paraBenzin[k]->tint(burntGas);  // for when the engine is turned back
    }
}

// --- The fresh gas

void TwoStroke::intake() {
    if (cas == 0) cas = 360;
    MCsani.goTo(int(stage::rounded((cas - 90) / 3.0)) + 1);
    supply.advance();
    showParticles(paraSani, true);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCsani.marker(k);
        paraSani[k]->moveTo(marker + Point{scatter(rozptyl), scatter(-rozptyl, 0)});
        if (cas < 225)
            paraSani[k]->setScale(stage::onLine(cas, {90, 1}, {225, 4}));
        else if (cas < 270)
            paraSani[k]->setScale(stage::onLine(cas, {225, 4}, {270, 2}));
        const bool inCylinder = marker.y < centre.y - 120;
        paraSani[k]->tint(inCylinder ? freshGas : pressedGas);
    }
}

// The fresh gas has passed into the cylinder and is the new charge.
void TwoStroke::transfer() {
    showParticles(paraSani, false);
    carry(paraBenzin, MCsani, intakeFrames, rozptyl);
    supply.advance();
    tint(paraBenzin, freshGas);
    for (CparaMotor* particle : paraSani)
        particle->setScale(2);  // for when the engine is turned back
}

const stage::Registration here = stage::simulation<TwoStroke>("mf_dvoutakt");

}  // namespace mf_dvoutakt
