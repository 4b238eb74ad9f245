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

void drawBack(stage::Drawing& art) { drawPipes(art, body); }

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
               {.show = [this](int angle) { show(angle); },
                .restarts = true,
                .behind = {&inside, &MCbila, &MCplocha},
                .parts = {&MCkolecko, &piston.MCpist, &piston.MCojnice},
                .wheels = {&MCkolo1, &MCkolo2, &MCpodKolo}}) {
    buildWorkshop(*this, layout, 84);
    buildEngine();
    nastaveni();
    controls.begin(84);
}

void Diesel::buildEngine() {
    drawAt(art, drawBack, centre);
    buildParts(centre, {{inside, drawInside},
                        {MCkrytiVyfuk, drawEmptyPipe},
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

// --- The picture

void Diesel::show(int cas) {
    turnWheels(cas);
    MCtahlo1.goTo(valveFrame(cas, startVacka1));
    MCtahlo2.goTo(valveFrame(cas, startVacka2));
    MCtahloStrik.goTo(pumpFrame(MCpodKolo.rotation));
    MCplocha.y = MCbila.y = piston.follow(MCkolecko.rotation);
    showExhaust(cas);
    showIntake(cas);
    showCharge(cas);
    if (cas == power) MCvybuch.goPlay(2);
    if (cas < power || cas == 360) MCvybuch.goTo(1);  // not lit yet, or burnt
}

void Diesel::turnWheels(int cas) {
    MCkolo1.rotation = cas;
    MCkolecko.rotation = -2 * cas;
    MCkolo2.rotation = MCkolo1.rotation + 90;
    MCpodKolo.rotation = camTooth - cas;  // a tooth ahead
}

void Diesel::showExhaust(int cas) {
    // Once the piston is up, what is in the pipe flows off faster.
    const int frame = int(stage::rounded(exhaustRate * std::min(cas, intake))) - exhaustDelay +
                      std::max(cas - intake, 0);
    MCkrytiVyfuk.visible = frame < 1;
    carry(paraVyfuk, MCvyfuk, frame, cas < compression ? rozptyl : 0);
    for (const int k : {2, 3}) paraVyfuk[k]->moveTo(MCvyfuk.marker(k));  // these two fly straight
}

void Diesel::showIntake(int cas) {
    const bool flows = intake < cas && cas <= compression;
    const int frame = flows ? cas - intake : intakeFrames;
    MCsani.goTo(frame);
    supply.advance();
    showParticles(paraSani, flows);
    for (int k = 0; k < pocetPar; ++k) {
        const Point marker = MCsani.marker(k);
        const bool inPipe = marker.x < centre.x + pipeEnd;
        paraSani[k]->moveTo(marker + (inPipe ? Point{0, scatter(rozptyl / 2)}
                                             : Point{scatter(rozptyl), scatter(rozptyl)}));
        paraSani[k]->setScale(inPipe || !flows ? 1
                                               : stage::onLine(frame, {1, 1}, {intakeFrames, 2}));
    }
}

void Diesel::showCharge(int cas) {
    showParticles(paraVzduch, cas > compression);
    if (cas <= compression) return;
    piston.spread(paraVzduch, sirka, rozptyl / 2);
    if (cas <= power) {
        const int saturation = stage::cut(stage::onLine(cas, {compression, 15}, {power, 96}));
        tint(paraVzduch, HSB2RGB(192, saturation, 100));
    } else {
        const int saturation = stage::cut(stage::onLine(cas, {power, 100}, {360, 15})),
                  brightness = stage::cut(stage::onLine(cas, {320, 100}, {360, 45}));
        tint(paraVzduch, HSB2RGB(0, saturation, std::min(brightness, 100)));
    }
}

const stage::Registration here = stage::simulation<Diesel>("mf_diesel");

}  // namespace mf_diesel
