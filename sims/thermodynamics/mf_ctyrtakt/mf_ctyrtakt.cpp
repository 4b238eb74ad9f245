#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_ctyrtakt {

using kit::HSB2RGB;
using stage::Point;

namespace {

constexpr double sirka = 82;  // px that the charge takes across
constexpr int exhaustFrames = 90;
constexpr double intakeRate = 1.4, exhaustRate = 0.5;  // frames while the cams turn by a degree

const stage::Colour freshGas = HSB2RGB(121, 15, 100);

// The two flows, from the crank's centre.
Point intakeMotion(int marker, int frame) {
    return intakePlace(marker, frame, {.first = 100, .spacing = 10, .speed = 3.9},
                       -2 * (startVacka1 + 1 - frame / intakeRate));
}

Point exhaustMotion(int marker, int frame) {
    return exhaustPlace(marker, frame, -2 * (startVacka2 - (frame - 1) / exhaustRate));
}

void drawInside(stage::Drawing& art) { drawCavities(art, {}); }

void drawEngine(stage::Drawing& art) {
    drawBlock(art, {});
    drawAt(art, drawFilter, {-353, pipeY});
    drawAt(art, drawCarburettor, {-286, pipeY});
    drawAt(art, drawSilencer, {343, pipeY});
}

void drawWaiting(stage::Drawing& art) {
    fillArea(art, behindGas, {-380, pipeY - halfPipe, 274, 2 * halfPipe});
    for (int k = 0; k < pocetPar; ++k) drawParticle(art, intakeMotion(k, 1), freshGas);
}

}  // namespace

FourStroke::FourStroke(const Layout& layout)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCsani(add<Flow>("MCsani", intakeFrames, intakeMotion, centre)),
      MCvyfuk(add<Flow>("MCvyfuk", exhaustFrames, exhaustMotion, centre)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 15, 18, 30, 45},
               {.kresleni = [this] { kresleni(); },
                .twoStepsBack = [this] { cas += 2 * controls.step(); },
                .speedChanged = [this] { restartStroke(); }}) {
    buildWorkshop(*this, layout, 84);
    buildEngine();

    cas += controls.step();
    nastaveni();
    kresleni();
}

void FourStroke::buildEngine() {
    drawAt(art, drawInside, centre);
    buildParts(centre, {{MCprekrytSani, drawWaiting},
                        {block, drawEngine},
                        {MCbila, drawBelowPiston},
                        {MCplocha, drawShadow},
                        {MCsvicka, drawPlug, {0, chargeTop}}});
    drawLead(MCsvicka.art);

    drawGear(MCkolecko.art, camTeeth / 2, camWheel / 2);
    MCkolecko.moveTo(centre);
    MCklika.moveTo(centre);
    // The cams' noses point up when their valves are wide open.
    constexpr Cam cam{
        .flank = vacka, .peak = startVacka1 - vacka - 0.5 - camTooth / 2, .turn = camTurn};
    buildCamWheel(MCkolo1, centre - Point{camX, 0}, cam);
    buildCamWheel(MCkolo2, centre + Point{camX, 0}, cam);
}

void FourStroke::nastaveni() {
    paraBenzin = addParticles(MCbenzin, 2, freshGas);
    paraVyfuk = addParticles(MCvyfuk, 2, HSB2RGB(0, 1, 60));
    paraSani = addParticles(MCsani, 1, HSB2RGB(121, 45, 100));
}

// --- One step

void FourStroke::kresleni() {
    cas = (cas - controls.step() + 360) % 360;
    turnWheels();
    MCdrzak1.goTo(valveFrame(cas, startVacka1));
    MCdrzak2.goTo(valveFrame(cas, startVacka2));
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
        case Stroke::expansion:
            expansion();
            break;
        case Stroke::spark:
            MCprekrytSani.visible = false;
            MCvybuch.light();
    }
    MCplocha.y = MCbila.y = piston.follow(MCkolecko.rotation);
}

void FourStroke::turnWheels() {
    MCkolo1.rotation = cas - camTooth / 2;
    MCkolecko.rotation = -2 * cas;
    MCklika.rotation = double(MCkolecko.rotation);
    MCkolo2.rotation = MCkolo1.rotation - 90;
}

void FourStroke::exhaust() {
    MCprekrytSani.visible = false;
    MCvybuch.visible = false;  // at a high speed it still plays
    if (cas == 0) cas = 360;
    vyfukCas = int(stage::rounded(exhaustRate * (startVacka2 - cas))) + 1;
    showParticles(paraBenzin, false);
    carry(paraVyfuk, MCvyfuk, vyfukCas, rozptyl);
}

void FourStroke::intake() {
    showParticles(paraBenzin, false);
    vyfukCas += controls.step();
    if (vyfukCas < exhaustFrames) carry(paraVyfuk, MCvyfuk, vyfukCas, rozptyl);
    MCprekrytSani.visible = vyfukCas > exhaustFrames;

    const int saniCas =
        std::min(int(stage::rounded(intakeRate * (startVacka1 + 1 - cas))), intakeFrames);
    carry(paraSani, MCsani, saniCas, rozptyl);
    for (CparaMotor* particle : paraSani) {
        particle->setScale(stage::onLine(saniCas, {1, 1}, {intakeFrames, 2.5}));
        particle->tint(HSB2RGB(121, 0.333333333 * cas - 45, 100));  // 45 at 270, 15 at 180
    }
}

void FourStroke::compression() {
    MCprekrytSani.visible = true;
    carry(paraSani, MCsani, MCsani.frame());
    for (CparaMotor* particle : paraSani) particle->setScale(1);
    closeCylinder(HSB2RGB(120, 15 + stage::cut(stage::onLine(cas, {180, 0}, {90, 50})), 100));
    MCsani.goTo(1);
}

void FourStroke::expansion() {
    MCprekrytSani.visible = false;
    const int fading = stage::cut(stage::onLine(cas, {0, -100}, {90, 0}));
    const double brightness = cas > 20 ? 100 : stage::onLine(cas, {0, 60}, {20, 100});
    closeCylinder(HSB2RGB(0, 100 + fading, brightness));
}

// Only the charge is in the cylinder: what was burnt is out, also when the engine is turned back.
void FourStroke::closeCylinder(stage::Colour charge) {
    showParticles(paraBenzin, true);
    vyfukCas = exhaustFrames;
    carry(paraVyfuk, MCvyfuk, vyfukCas);
    piston.spread(paraBenzin, sirka, rozptyl / 2);
    tint(paraBenzin, charge);
}

// At a new speed the stroke in progress starts again, so that the angle stays on whole steps.
void FourStroke::restartStroke() {
    cas = strokeStart(cas % 360) + controls.step();
    vyfukCas -= controls.step();  // what was burnt before stays where it is
    kresleni();
}

const stage::Registration here = stage::simulation<FourStroke>("mf_ctyrtakt");

}  // namespace mf_ctyrtakt
