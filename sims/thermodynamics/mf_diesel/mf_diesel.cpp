#include "sims/thermodynamics/mf_diesel/mf_diesel.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_diesel {

using kit::HSB2RGB;
using stage::Point;

namespace {

constexpr double pipeEnd = -37;  // px from the crank's centre: left of it gas is still in the pipe
constexpr double sirka = 66;     // px that the charge takes across
constexpr int exhaustFrames = 134;
constexpr double exhaustRate = 0.6;  // frames while the cams turn by a degree
constexpr int exhaustDelay = 10;     // frames in which the pipe stays empty, the valve opening
constexpr Body body{.left = 174, .right = 380, .crankcase = pumpX};

const stage::Colour air = HSB2RGB(192, 15, 100), burnt = HSB2RGB(0, 15, 45);

// The two flows, from the crank's centre.
Point intakeMotion(int marker, int frame) {
    return intakePlace(marker, frame, {.first = 58, .spacing = 7, .speed = 3.2},
                       -2 * (frame + startVacka1));
}

Point exhaustMotion(int marker, int frame) {
    return exhaustPlace(marker, frame, -2 * (frame + exhaustDelay) / exhaustRate);
}

void drawInside(stage::Drawing& art) { drawCavities(art, body); }

void drawEngine(stage::Drawing& art) {
    drawBlock(art, body);
    drawAt(art, drawFilter, {-174, pipeY});
    drawAt(art, drawSilencer, {343, pipeY});
    drawFuel(art);
}

void drawEmptyPipe(stage::Drawing& art) {
    fillArea(art, behindGas, {106, pipeY - halfPipe, body.right - 106, 2 * halfPipe});
}

}  // namespace

Diesel::Diesel(const Layout& layout)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCsani(add<Flow>("MCsani", intakeFrames, intakeMotion, centre)),
      supply(add<Supply>("supply", MCsani, stage::Rect{centre.x - 203, 0, 172, size.height}, air)),
      MCvyfuk(add<Flow>("MCvyfuk", exhaustFrames, exhaustMotion, centre)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 15, 18, 30, 45},
               {.kresleni = [this] { kresleni(); },
                .twoStepsBack = [this] { cas += 360 - 2 * controls.step(); },
                .speedChanged = [this] { restartStroke(); }}) {
    buildWorkshop(*this, layout, 84);
    buildEngine();
    nastaveni();
    kresleni();
}

void Diesel::buildEngine() {
    drawAt(art, drawInside, centre);
    buildParts(centre, {{MCkrytiVyfuk, drawEmptyPipe},
                        {block, drawEngine},
                        {MCbila, drawBelowPiston},
                        {MCplocha, drawShadow}});

    drawGear(MCkolecko.art, camTeeth / 2, camWheel / 2);
    MCkolecko.moveTo(centre);
    // Cam wheels lie between the crank's teeth. A cam's nose points up when its rod is at the top.
    constexpr Cam cam{
        .flank = vacka, .peak = startVacka1 + vacka, .turn = camTurn, .firstTooth = 0.5};
    buildCamWheel(MCkolo1, centre - Point{camX, 0}, cam);
    buildCamWheel(MCkolo2, centre + Point{camX, 0}, cam);
    const Point pump = centre + Point{pumpX, 0};
    buildCamWheel(MCpodKolo, pump, {.flank = injectionFlank, .peak = injectionPeak});
    MCtahloStrik.moveTo(pump);
}

void Diesel::nastaveni() {
    paraVzduch = addParticles(MCvzduch, 2, air);
    paraVyfuk = addParticles(MCvyfuk, 2, burnt);
    paraSani = addParticles(MCsani, 1, air);
}

// --- One step

void Diesel::kresleni() {
    cas = (cas + controls.step()) % 360;
    turnWheels();
    MCtahlo1.goTo(valveFrame(cas, startVacka1));
    MCtahlo2.goTo(valveFrame(cas, startVacka2));
    MCtahloStrik.goTo(pumpFrame(MCpodKolo.rotation));
    switch (strokeAt(cas)) {
        case Stroke::exhaust:
            exhaust();
            break;
        case Stroke::intake:
            intake();
            break;
        case Stroke::compression:
            compression();
            break;
        case Stroke::injection:
            MCvybuch.visible = true;
            MCvybuch.play();
            break;
        case Stroke::expansion:
            expansion();
    }
    MCplocha.y = MCbila.y = piston.follow(MCkolecko.rotation);
}

void Diesel::turnWheels() {
    MCkolo1.rotation = cas;
    MCkolecko.rotation = -2 * cas;
    MCkolo2.rotation = MCkolo1.rotation + 90;
    MCpodKolo.rotation = camTooth - cas;  // a tooth ahead
}

void Diesel::exhaust() {
    MCvybuch.visible = false;  // at a high speed it still plays
    vyfukCas = int(stage::rounded(exhaustRate * cas)) - exhaustDelay;
    MCkrytiVyfuk.visible = vyfukCas < 1;
    vyfukCas = std::max(vyfukCas, 1);
    closeIntake();
    showParticles(paraVzduch, false);
    carry(paraVyfuk, MCvyfuk, vyfukCas, rozptyl);
    for (const int k : {2, 3}) paraVyfuk[k]->moveTo(MCvyfuk.marker(k));  // these two fly straight
}

void Diesel::intake() {
    showParticles(paraVzduch, false);
    vyfukCas += controls.step();
    carry(paraVyfuk, MCvyfuk, vyfukCas, rozptyl);

    const int saniCas = cas - startVacka1;
    MCsani.goTo(saniCas);
    supply.advance();
    showParticles(paraSani, true);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCsani.marker(k);
        const bool inPipe = marker.x < centre.x + pipeEnd;
        paraSani[k]->moveTo(marker + (inPipe ? Point{0, scatter(rozptyl / 2)}
                                             : Point{scatter(rozptyl), scatter(rozptyl)}));
        paraSani[k]->setScale(inPipe ? 1 : stage::onLine(saniCas, {1, 1}, {intakeFrames, 2}));
    }
}

void Diesel::compression() {
    closeIntake();
    closeCylinder(HSB2RGB(192, stage::cut(stage::onLine(cas, {180, 15}, {270, 96})), 100));
}

void Diesel::expansion() {
    if (cas == 0) cas = 360;
    const int saturation = stage::cut(stage::onLine(cas, {270, 100}, {360, 15})),
              brightness = stage::cut(stage::onLine(cas, {320, 100}, {360, 45}));
    closeCylinder(HSB2RGB(0, saturation, cas < 320 ? 100 : brightness));
}

// The next air waits in the pipe, and none is on its way, also when the engine is turned back.
void Diesel::closeIntake() {
    carry(paraSani, MCsani, intakeFrames);
    supply.advance();
    for (CparaMotor* particle : paraSani) particle->setScale(1);
    showParticles(paraSani, false);
}

// Only the charge is in the cylinder: what was burnt is out, also when the engine is turned back.
void Diesel::closeCylinder(stage::Colour charge) {
    showParticles(paraVzduch, true);
    piston.spread(paraVzduch, sirka, rozptyl / 2);
    tint(paraVzduch, charge);
    vyfukCas = exhaustFrames;
    carry(paraVyfuk, MCvyfuk, vyfukCas);
}

// At a new speed the stroke in progress starts again, so that the angle stays on whole steps.
void Diesel::restartStroke() {
    cas = strokeStart(cas) - controls.step() + 360;
    kresleni();
}

const stage::Registration here = stage::simulation<Diesel>("mf_diesel");

}  // namespace mf_diesel
