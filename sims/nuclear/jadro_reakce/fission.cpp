#include <array>
#include <cmath>
#include <string>

#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "sims/nuclear/jadro_reakce/splitting.h"

namespace jadro_reakce {
namespace {

using stage::Item;
using stage::Point;

constexpr double rychlostNeutron = 40;  // px/s
constexpr double srazkaS = 40;          // px that the neutron flies until it is inside
constexpr double stepeni = 1.5;         // s from its start until the nucleus splits

constexpr double scale = 3.4;  // of the uranium nucleus
constexpr double radius = scale * kit::ringNucleonRadius;
constexpr double rim = scale * kit::nucleusRings[0].radius + radius;
constexpr Point nucleusMiddle{300, 184};
constexpr int poziceNeutron = -int(rim + radius + 8);  // px: from the nucleus's middle

// Each ring's nucleons tremble as far as this, divided by how calm the nucleus is.
constexpr std::array amplitudes{9.3, 7.4, 4.1, 1.2};  // px
constexpr double calm = 30, excited = 4;

stage::Drawing caption(const char* symbol, int A, int Z) {
    return kit::nuclide(symbol, A, Z, 24, 0xFFFFFF);
}

}  // namespace

Fission::Fission(Item& scene)
    : MCstepeniStin(scene.add("MCstepeniStin")),
      MCstepeni1(scene.add("MCstepeni1")),
      MCstepeni2(scene.add<NucleonFilm>("MCstepeni2", 72, radius)),
      MCuranText(scene.add<stage::Film>(
          "MCuranText", 2,
          [](stage::Drawing& art, int frame) { art.add(caption("U", frame == 1 ? 235 : 236, 92)); },
          false)) {
    MCstepeni1.moveTo(nucleusMiddle);
    MCstepeni2.moveTo(nucleusMiddle);
    MCuranText.moveTo(nucleusMiddle + Point{8, rim + 20});
    buildNucleus();
    buildSplitting();
    const Equation r =
        equation({{"n", 1, 0}, {"+"}, {"U", 235, 92}},
                 {{"→"}, {"Ba", 141, 56}, {"+"}, {"Kr", 92, 36}, {"+ 3"}, {"n", 1, 0}});
    scene.add("fissionEquation").art = r.left;
    MCstepeniStin.art.add(r.right);
}

void Fission::buildNucleus() {
    const std::vector<Particle> sample = uranium(scale);
    for (std::size_t i = 0; i < sample.size(); ++i) {
        Item& n = MCstepeni1.add("MCnukleon" + std::to_string(i));
        sample[i].proton ? kit::proton(n.art, {}, radius) : kit::neutron(n.art, {}, radius);
        n.moveTo(sample[i].place);
        nucleons.push_back(&n);
        nucleonPlaces.push_back(sample[i].place);
    }
    MCneutron = &MCstepeni1.add("MCneutron");
    kit::neutron(MCneutron->art, {}, radius);
}

// Barium to the left, krypton, which is lighter and faster, to the right, three neutrons between.
void Fission::buildSplitting() {
    constexpr int breakFrame = 16, fadeFrames = 10;  // the flash is brightest as the nucleus breaks
    MCstepeni2.addPicture(flash(150), {{1, {}}}, breakFrame - fadeFrames + 1,
                          breakFrame + fadeFrames, fadeFrames);
    const int endFrame = MCstepeni2.frames();
    std::vector<Particle> sample = uranium(scale);
    sample.push_back({false, {poziceNeutron + flownPast(srazkaS, rychlostNeutron), 0}});
    const Splitting s{.scale = scale,
                      .nucleons = sample,
                      .stretchFrame = 1,
                      .breakFrame = breakFrame,
                      .endFrame = endFrame,
                      .left = {25, 10, {-118, 20}},
                      .right = {16, 7, {180, 30}},
                      .neutrons = {{120, -110}, {215, -60}, {-20, -114}}};
    const std::vector<Path> paths = splittingPaths(s);
    for (std::size_t i = 0; i < paths.size(); ++i)
        MCstepeni2.addNucleon(sample[i].proton, paths[i]);
    const auto addCaption = [&](const char* symbol, int A, int Z, const Fragment& fragment,
                                double below) {
        MCstepeni2.addPicture(caption(symbol, A, Z),
                              {{s.breakFrame, fragment.destination * 0.33 + Point{8, below}},
                               {endFrame, fragment.destination + Point{8, below}, Motion::steady}},
                              36, endFrame);
    };
    addCaption("Ba", 141, 56, s.left, 80);
    addCaption("Kr", 92, 36, s.right, 72);
}

void Fission::nastaveni() { tlacitkoKlikR(); }

void Fission::kresleni() {
    trepaniS(isInside() ? excited : calm);
    if (kreslit) step();
}

// Every other frame each nucleon is pushed outward.
void Fission::trepaniS(double calmness) {
    smer = (smer + 1) % 2;
    std::size_t i = 0;
    for (std::size_t ring = 0; ring < amplitudes.size(); ++ring) {
        for (int j = 0; j < kit::nucleusRings[ring].nucleons; ++j, ++i) {
            const Point home = nucleonPlaces[i];
            const double a = std::atan2(home.y, home.x);
            const double r = smer == 0 ? amplitudes[ring] / calmness : 0;
            nucleons[i]->moveTo(home + stage::polar(r, a));
        }
    }
}

double Fission::vzdalenostNeutron() const { return rychlostNeutron * casS; }
bool Fission::isInside() const { return vzdalenostNeutron() > srazkaS; }

void Fission::step() {
    if (casS > stepeni) return showSplitting();
    const bool wasInside = isInside();
    casS += prirustek;
    if (wasInside)
        MCuranText.goTo(2);
    else
        MCneutron->x = poziceNeutron + vzdalenostNeutron();
}

void Fission::showSplitting() {
    kreslit = false;
    MCstepeniStin.visible = MCstepeni2.visible = true;
    MCstepeni1.visible = MCuranText.visible = false;
    MCstepeni2.play();
}

void Fission::tlacitkoKlikG() {
    if (MCstepeni2.visible && !MCstepeni2.isAtEnd()) return MCstepeni2.play();
    if (MCstepeni2.visible) tlacitkoKlikR();
    kreslit = true;
}

void Fission::tlacitkoKlikY() {
    kreslit = false;
    MCstepeni2.stop();
    if (!MCstepeni2.visible) {
        step();
    } else if (MCstepeni2.isAtEnd()) {
        tlacitkoKlikR();
    } else {
        MCstepeni2.goTo(MCstepeni2.frame() + 1);
    }
}

void Fission::tlacitkoKlikR() {
    kreslit = false;
    casS = 0;
    MCstepeniStin.visible = MCstepeni2.visible = false;
    MCstepeni1.visible = MCuranText.visible = true;
    MCstepeni2.goTo(1);
    MCuranText.goTo(1);
    MCneutron->x = poziceNeutron;
}

}  // namespace jadro_reakce
