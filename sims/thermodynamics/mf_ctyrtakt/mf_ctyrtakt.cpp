#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_ctyrtakt {

using kit::HSB2RGB;
using stage::Item;
using stage::Point;

namespace {

constexpr double rozptyl = 10;  // px that particles dance about their places
constexpr double sirka = 82;    // px that the charge takes across
constexpr int exhaustFrames = 90;

// The two flows, from the crank's centre.
Point intakeMotion(int marker, int frame) {
    return intakePlace(marker, frame, {100, 10, 3.9}, -2 * (startVacka1 + 1 - frame / 1.4));
}

Point exhaustMotion(int marker, int frame) {
    return exhaustPlace(marker, frame, -2 * (startVacka2 - 2 * (frame - 1)));
}

void drawEngine(stage::Drawing& art) {
    drawBlock(art, {});
    drawAt(art, drawFilter, {-353, pipeY});
    drawAt(art, drawCarburettor, {-286, pipeY});
    drawAt(art, drawSilencer, {343, pipeY});
}

void drawWaiting(stage::Drawing& art) {
    fillArea(art, behindGas, {-380, pipeY - halfPipe, 274, 2 * halfPipe});
    for (int k = 0; k < pocetPar; ++k) drawParticle(art, intakeMotion(k, 1), 0xD9FFD9);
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
    stage::Drawing cavities;
    drawCavities(cavities, {});
    art.add(cavities, stage::at(centre));

    // Places from the crank's centre.
    const Point plug{0, roofY + rozptyl + 1};
    const struct {
        Item& item;
        void (*draw)(stage::Drawing&);
        Point place;
    } parts[] = {{MCprekrytSani, drawWaiting},
                 {block, drawEngine},
                 {MCklika, drawCrank},
                 {MCojnice, drawRod},
                 {MCpist, [](auto& art) { drawPiston(art, 20); }, {0, -arm - rod}},
                 {MCbila, drawBelowPiston},
                 {MCplocha, drawShadow},
                 {MCsvicka, drawPlug, plug}};
    for (const auto& part : parts) {
        part.draw(part.item.art);
        part.item.moveTo(centre + part.place);
    }
    drawLead(MCsvicka.art);
    MCklika.add("MCbod").y = arm;
    MCojnice.add("MCbod").y = -rod;
    MCpist.add("MCbod").y = -crown - 2 * rozptyl;

    drawGear(MCkolecko.art, 14, camWheel / 2);
    MCkolecko.moveTo(centre);
    MCkolo1.moveTo(centre.x - camX, centre.y);
    MCkolo2.moveTo(centre.x + camX, centre.y);
    // The cams' turn when their valves are wide open: then the noses point up.
    constexpr double turn = startVacka1 - vacka - 0.5 - otacky1 / 2 + camTurn;
    for (Item* wheel : {&MCkolo1, &MCkolo2}) {
        drawGear(wheel->art, 28, camWheel);
        Item& MCvacka = wheel->add("MCvacka");
        drawCam(MCvacka.art, vacka, turn);
        MCvacka.rotation = camTurn;
    }
    MCdrzak1.moveTo(centre);
    MCdrzak2.moveTo(centre);
    MCdrzak2.scaleX = -1;

    MCvybuch.moveTo(centre + plug);
    MCvybuch.clip = stage::Rect{-halfBore, roofY - plug.y, 2 * halfBore, -roofY};
    MCvybuch.visible = false;
    MCvybuch.rule(1, [this] { MCvybuch.stop(); });
}

void FourStroke::nastaveni() {
    for (int k = 0; k < pocetPar; ++k) {
        const std::string number = std::to_string(k);
        paraBenzin.push_back(&MCbenzin.add<CparaMotor>("para" + number, 2, HSB2RGB(121, 15, 100)));
        paraVyfuk.push_back(&MCvyfuk.add<CparaMotor>("para" + number, 2, HSB2RGB(0, 1, 60)));
        paraSani.push_back(&MCsani.add<CparaMotor>("para" + number, 1, HSB2RGB(121, 45, 100)));
    }
    spreadCharge(HSB2RGB(121, 15, 100), 0);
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
            MCvybuch.visible = true;
            MCvybuch.goPlay(2);
    }
    drivePiston();
}

void FourStroke::turnWheels() {
    MCkolo1.rotation = cas - otacky1 / 2;
    MCkolecko.rotation = -cas * otacky2 / otacky1;
    MCklika.rotation = double(MCkolecko.rotation);
    MCkolo2.rotation = MCkolo1.rotation - 90;
}

void FourStroke::drivePiston() {
    MCpist.y = MCplocha.y = MCbila.y =
        driveRod(MCojnice, MCklika.place(), MCkolecko.rotation, MCklika.child("MCbod")->y,
                 -MCojnice.child("MCbod")->y);
}

void FourStroke::exhaust() {
    MCprekrytSani.visible = false;
    MCvybuch.visible = false;  // at a high speed it still plays
    if (cas == 0) cas = 360;
    vyfukCas = int(stage::rounded((360 - cas) / 2.0)) + 1;
    showParticles(paraBenzin, false);
    MCvyfuk.goTo(vyfukCas);
    carry(paraVyfuk, MCvyfuk, rozptyl);
}

void FourStroke::intake() {
    showParticles(paraBenzin, false);
    vyfukCas += controls.step();
    if (vyfukCas < exhaustFrames) {
        MCvyfuk.goTo(vyfukCas);
        carry(paraVyfuk, MCvyfuk, rozptyl);
    }
    MCprekrytSani.visible = vyfukCas > exhaustFrames;

    saniCas = std::min(int(stage::rounded(1.4 * (271 - cas))), intakeFrames);
    MCsani.goTo(saniCas);
    carry(paraSani, MCsani, rozptyl);
    for (CparaMotor* particle : paraSani) {
        particle->setScale(stage::onLine(saniCas, {1, 1}, {intakeFrames, 2.5}));
        particle->tint(HSB2RGB(121, 0.333333333 * cas - 45, 100));
    }
}

void FourStroke::compression() {
    MCprekrytSani.visible = true;
    carry(paraSani, MCsani);
    for (CparaMotor* particle : paraSani) particle->setScale(1);
    closeCylinder();
    spreadCharge(HSB2RGB(120, 15 + stage::cut(stage::onLine(cas, {180, 0}, {90, 50})), 100),
                 rozptyl / 2);
    saniCas = 1;
    MCsani.goTo(saniCas);
}

void FourStroke::expansion() {
    MCprekrytSani.visible = false;
    closeCylinder();
    const int fading = stage::cut(stage::onLine(cas, {0, -100}, {90, 0})),
              darkening = stage::cut(2.0 * cas - 40);
    spreadCharge(HSB2RGB(0, 100 + fading, cas > 20 ? 100 : 100 + darkening), rozptyl / 2);
}

// It holds the charge alone: what was burnt before is out, also when the engine is turned back.
void FourStroke::closeCylinder() {
    showParticles(paraBenzin, true);
    vyfukCas = exhaustFrames;
    MCvyfuk.goTo(vyfukCas);
    carry(paraVyfuk, MCvyfuk);
}

void FourStroke::spreadCharge(stage::Colour colour, double jitter) {
    const double height = MCpist.y + MCpist.child("MCbod")->y + rozptyl - MCsvicka.y;
    spread(paraBenzin, {MCpist.x - sirka / 2, MCsvicka.y, sirka, height}, jitter);
    for (CparaMotor* particle : paraBenzin) particle->tint(colour);
}

// At a new speed the stroke in progress starts again, so that the angle stays on whole steps.
void FourStroke::restartStroke() {
    cas = strokeStart(cas % 360) + controls.step();
    kresleni();
}

const stage::Registration here = stage::simulation<FourStroke>("mf_ctyrtakt");

}  // namespace mf_ctyrtakt
