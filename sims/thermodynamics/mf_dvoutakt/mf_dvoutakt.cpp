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

TwoStroke::TwoStroke(const Layout& layout, const Pipes& pipes)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCsani(add<Flow>("MCsani", intakeFrames, intakeMotion, centre)),
      MCvyfuk(add<Flow>(
          "MCvyfuk", exhaustFrames,
          [x = pipes.right](int marker, int frame) { return exhaustMotion(marker, frame, x); },
          centre)),
      supply(add<Supply>("supply", MCsani,
                         stage::Rect{centre.x - pipes.left, 0, pipes.left - 112, size.height},
                         pressedGas)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 9, 10, 15, 18, 30, 45},
               {.show = [this](int angle) { show(angle); },
                .sharpTo = 70,
                .behind = {&inside, &MCplocha},
                .parts = {&piston.MCpist}}) {
    buildWorkshop(*this, layout, 98);
    buildEngine(pipes);
    nastaveni();
    controls.begin(84);
}

void TwoStroke::buildEngine(const Pipes& pipes) {
    stage::Drawing back;
    drawBack(back, pipes);
    art.add(back, stage::at(centre));
    drawCavities(inside.art);
    drawBlock(block.art, pipes);
    drawAt(MCplocha.art, drawShadow, {0, abovePiston + 50});
    drawPlug(MCsvicka.art);
    drawLead(MCsvicka.art);
    for (stage::Item* part : {&inside, &block, &MCsetrvacnik, &MCplocha}) part->moveTo(centre);
    MCsvicka.moveTo(centre + Point{0, chargeTop});
    MCklapka.moveTo(centre + Point{-112, intakeY - 15});
    // What still waits outside is not seen.
    MCbenzin.clip = {centre.x - pipes.left, 0, size.width, size.height};
}

void TwoStroke::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string number = std::to_string(k);
        paraBenzin.push_back(&MCbenzin.add<CparaMotor>("benzin" + number, 2, freshGas));
        paraVyfuk.push_back(&MCbenzin.add<CparaMotor>("vyfuk" + number, 2, burntGas));
        paraSani.push_back(&MCbenzin.add<CparaMotor>("sani" + number, 1, pressedGas));
    }
}

// --- The picture

void TwoStroke::show(int cas) {
    MCsetrvacnik.rotation = cas;
    MCplocha.y = piston.follow(cas) - abovePiston;
    MCklapka.setOpen(90 <= cas && cas < 180);
    showExhaust(cas);
    showIntake(cas);
    showCharge(cas);
    if (cas == 180) MCvybuch.goPlay(2);
    if (cas < 180 || cas >= 270) MCvybuch.goTo(1);  // not lit yet, or burnt
}

void TwoStroke::showExhaust(int cas) {
    if (cas <= 270) return carry(paraVyfuk, MCvyfuk, exhaustFrames);  // all is out
    if (cas == 360) return;  // it rests while the piston turns
    MCvyfuk.goTo(int(stage::rounded(7 * (cas - 270) / 10.0)) + 1);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCvyfuk.marker(k);
        const bool isLevel = marker.y < centre.y - 130;  // in the level part of the pipe
        paraVyfuk[k]->moveTo(marker + (isLevel ? Point{scatter(rozptyl), scatter(0, rozptyl)}
                                               : Point{scatter(-rozptyl, 0), scatter(rozptyl)}));
    }
}

// Below 90 degrees this gas is in the cylinder, as the new charge.
void TwoStroke::showIntake(int cas) {
    MCsani.goTo(cas < 90 ? intakeFrames : int(stage::rounded((cas - 90) / 3.0)) + 1);
    supply.advance();
    showParticles(paraSani, cas >= 90);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCsani.marker(k);
        paraSani[k]->moveTo(marker + Point{scatter(rozptyl), scatter(-rozptyl, 0)});
        if (cas < 90)
            paraSani[k]->setScale(2);  // for when the engine is turned back
        else if (cas < 225)
            paraSani[k]->setScale(stage::onLine(cas, {90, 1}, {225, 4}));
        else if (cas < 270)
            paraSani[k]->setScale(stage::onLine(cas, {225, 4}, {270, 2}));
        const bool inCylinder = marker.y < centre.y - 120;
        paraSani[k]->tint(inCylinder ? freshGas : pressedGas);
    }
}

void TwoStroke::showCharge(int cas) {
    showParticles(paraBenzin, cas <= 270);
    if (cas > 270) return;
    if (cas < 90) {
        carry(paraBenzin, MCsani, intakeFrames, rozptyl);
        return tint(paraBenzin, freshGas);
    }
    piston.spread(paraBenzin, sirka, cas == 270 ? 0 : rozptyl / 2);
    if (cas <= 180) {
        const int deepening = stage::cut(0.555555555 * cas - 50);  // 0 at 90, 49 at 180
        tint(paraBenzin, HSB2RGB(120, 15 + deepening, 100));
    } else {
        const int fading = stage::cut(200 - 1.111111111 * cas);  // 0 at 180, -99 at 270
        const double brightness = std::min(100.0, stage::onLine(cas, {250, 100}, {270, 60}));
        tint(paraBenzin, HSB2RGB(0, 100 + fading, brightness));
    }
}

const stage::Registration here = stage::simulation<TwoStroke>("mf_dvoutakt");

}  // namespace mf_dvoutakt
