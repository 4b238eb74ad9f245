#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_ctyrtakt {

using kit::HSB2RGB;
using stage::Point;

namespace {

constexpr double sirka = 82;  // px that the charge takes across
constexpr double dance = 4;   // px that fresh gas dances: more of it would flicker on tall screens
constexpr int exhaustFrames = 90;
constexpr int exhaustEnd = 141;  // where its count stands when the intake stroke ends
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

void drawEngine(stage::Drawing& art, const Body& body) {
    drawBlock(art, body);
    drawAt(art, drawFilter, {-body.left, pipeY});
    drawAt(art, drawCarburettor, {67 - body.left, pipeY});
    drawAt(art, drawSilencer, {343, pipeY});
}

}  // namespace

FourStroke::FourStroke(const Layout& layout, const Body& body)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCsani(add<Flow>("MCsani", intakeFrames, intakeMotion, centre)),
      MCvyfuk(add<Flow>("MCvyfuk", exhaustFrames, exhaustMotion, centre)),
      MCprekrytSani(add<Supply>("MCprekrytSani", MCsani,
                                stage::Rect{centre.x - body.left, 0, body.left - 31, size.height},
                                freshGas)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 15, 18, 30, 45},
               {.show = [this](int angle) { show(360 - angle % 360); },
                .restarts = true,
                .behind = {&inside, &MCbila, &MCplocha},
                .parts = {&MCklika, &piston.MCpist, &piston.MCojnice},
                .wheels = {&MCkolo1, &MCkolo2, &MCkolecko}}) {
    buildWorkshop(*this, layout, 84);
    buildEngine(body);
    nastaveni();
    controls.begin(84);
}

void FourStroke::buildEngine(const Body& body) {
    stage::Drawing back;
    drawPipes(back, body);
    art.add(back, stage::at(centre));
    drawEngine(block.art, body);
    block.moveTo(centre);
    buildParts(centre, {{inside, drawInside},
                        {MCbila, drawBelowPiston},
                        {MCplocha, drawShadow},
                        {MCsvicka, drawPlug, {0, chargeTop}}});
    drawLead(MCsvicka.art);
    // What still waits outside is not seen.
    MCsani.clip = {centre.x - body.left, 0, size.width, size.height};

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
    paraSani = addParticles(MCsani, 1, freshGas);
}

// --- The picture

void FourStroke::show(int cas) {
    turnWheels(cas);
    MCdrzak1.goTo(valveFrame(cas, startVacka1));
    MCdrzak2.goTo(valveFrame(cas, startVacka2));
    MCplocha.y = MCbila.y = piston.follow(MCkolecko.rotation);
    showExhaust(cas);
    showIntake(cas);
    showCharge(cas);
    if (cas == power) MCvybuch.goPlay(2);
    if (cas > power) MCvybuch.goTo(1);  // not lit yet
}

void FourStroke::turnWheels(int cas) {
    MCkolo1.rotation = cas - camTooth / 2;
    MCkolecko.rotation = -2 * cas;
    MCklika.rotation = double(MCkolecko.rotation);
    MCkolo2.rotation = MCkolo1.rotation - 90;
}

void FourStroke::showExhaust(int cas) {
    if (cas <= compression) {  // all is out; turned back, it returns
        vyfukCas = exhaustEnd;
        return carry(paraVyfuk, MCvyfuk, exhaustFrames);
    }
    if (cas > intake)
        vyfukCas = int(stage::rounded(exhaustRate * (exhaust - cas))) + 1;
    else
        vyfukCas += controls.turned();
    if (vyfukCas < exhaustFrames) carry(paraVyfuk, MCvyfuk, vyfukCas, rozptyl);
}

void FourStroke::showIntake(int cas) {
    const bool flows = compression < cas && cas <= intake;
    carry(paraSani, MCsani, flows ? int(stage::rounded(intakeRate * (intake + 1 - cas))) : 1,
          flows ? dance : 0);
    for (CparaMotor* particle : paraSani)
        particle->setScale(stage::onLine(MCsani.frame(), {1, 1}, {intakeFrames, 2.5}));
    tint(paraSani, flows ? HSB2RGB(121, 0.333333333 * cas - 45, 100) : freshGas);
    MCprekrytSani.advance();
    MCprekrytSani.visible = power < cas && cas < intake;
}

void FourStroke::showCharge(int cas) {
    showParticles(paraBenzin, cas <= compression);
    if (cas > compression) return;
    piston.spread(paraBenzin, sirka, dance);
    if (cas >= power) {
        const int deepening = stage::cut(stage::onLine(cas, {compression, 0}, {power, 50}));
        tint(paraBenzin, HSB2RGB(120, 15 + deepening, 100));
    } else {
        const int fading = stage::cut(stage::onLine(cas, {0, -100}, {power, 0}));
        const double brightness = std::min(100.0, stage::onLine(cas, {0, 60}, {20, 100}));
        tint(paraBenzin, HSB2RGB(0, 100 + fading, brightness));
    }
}

const stage::Registration here = stage::simulation<FourStroke>("mf_ctyrtakt");

}  // namespace mf_ctyrtakt
