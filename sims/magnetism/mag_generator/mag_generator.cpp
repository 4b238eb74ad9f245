// A three-phase generator: a magnet turns among three coils, whose voltages follow each other by a
// third of a revolution.
#include <array>
#include <cmath>
#include <initializer_list>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "common/meter.h"
#include "sims/magnetism/common/generator_run.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mag_generator {
namespace {

using kit::POCET;  // the magnet's positions
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int POCETgalvanometr = 60;  // a needle's pictures on either side of zero
constexpr int zero = POCETgalvanometr + 1, needlePictures = 2 * POCETgalvanometr + 1;
constexpr double minRychlost = 10, fullSpeed = 80;  // the slider's units; at 10 the magnet stands
constexpr double pomerOtacek = 60;                  // the slider's value for one position a step
constexpr double maxX = 280;                        // px: the graph's width
constexpr double maxyU1 = 60;                       // px: the voltage's amplitude at full speed
constexpr double fullVoltage = 230;                 // V: the same amplitude
constexpr Point middle{158, 176};                   // px: the magnet's axis
constexpr int turns = 5;                            // of a coil
constexpr double pitch = 8.4;                       // px from turn to turn
constexpr double firstTurn = -114, lastTurn = firstTurn + pitch * (turns - 1);  // px
constexpr double lampDistance = 142;                                            // px from the axis
constexpr stage::Colour phaseColours[] = {0x0000FF, 0xFF0000, 0x009900};
constexpr stage::Colour south[] = {kit::southPole, kit::greenSouthPole};

// Pictures of a coil stand for its voltage, from -1 to 1.
double voltage(int picture) { return double(picture - zero) / POCETgalvanometr; }

void drawMagnet(Drawing& d, int picture) {
    const double angle = 2 * stage::pi * ((picture - 1) % POCET) / POCET;
    Drawing bar;
    for (const double side : {-1.0, 1.0}) {
        kit::plate(bar, {side < 0 ? -50.0 : 0.0, -17, 50, 34}, 4,
                   side > 0 ? kit::northPole : south[picture > POCET]);
        kit::poleLetter(bar, side > 0, {side * 31, 0}, 24);
    }
    kit::ball(bar, 0, 0, 7, palette::steel);
    const double c = std::cos(angle), s = -std::sin(angle);  // against the clock
    d.add(bar, {c, s, -s, c, 0, 0});
}

void drawCore(Drawing& d, int colour) {
    kit::plate(d, {-17, -126, 34, 68}, 3, colour == 1 ? 0x7D93B2 : 0x8A979F);
}

// The wire's current is seen in its glow.
Film::Draw drawTurns(stage::Colour colour) {
    return [colour](Drawing& d, int picture) {
        const double U = voltage(picture);
        const stage::Colour wire = stage::mix(palette::copper, colour, 0.8 * std::abs(U));
        for (int i = 0; i < turns; ++i) {
            kit::plate(d, {-25, firstTurn + pitch * i - 4, 50, 7}, 3.5, wire);
        }
        // An arrow beside the coil has the way of its current; the stronger, the wider. By Lenz's
        // law it flows towards the magnet there while a north pole comes nearer: then U > 0.
        if (std::abs(U) < 0.04) return;
        const double length = 24 + 10 * std::abs(U), direction = U > 0 ? 1 : -1;
        kit::arrow(d, {46, -93 - direction * length / 2}, {46, -93 + direction * length / 2},
                   colour, 2 + 3 * std::abs(U));
    };
}

// A lamp's filament glows with the voltage either way.
void drawFilament(Drawing& d, int picture) {
    const double brightness = std::abs(voltage(picture));
    if (brightness > 0)
        d.fill(palette::step, 0.55 * brightness).circle(0, 0, 13 + 5 * brightness).endFill();
    d.line(1.25, palette::softInk)
        .fill(stage::mix(0xF4F7FA, 0xFFE680, brightness))
        .circle(0, 0, 12)
        .endFill();
    d.line(2, stage::mix(palette::softInk, 0xE8590C, brightness)).moveTo(-7, 4);
    for (int i = 0; i < 5; ++i) d.lineTo(-5.5 + 2.75 * i, i % 2 ? 4 : -4);
    d.lineTo(7, 4).noLine();
}

void drawNeedle(Drawing& d, int picture) {
    const double a = stage::radians(55 * voltage(picture));
    d.line(2.5, palette::ink).moveTo(0, 0).lineTo(40 * std::sin(a), -40 * std::cos(a)).noLine();
    kit::ball(d, 0, 0, 4, palette::steel);
}

class Generator : public stage::Module {
public:
    Generator();

private:
    struct Phase {
        Phase(Generator&, int k);
        void show(int picture) {
            MCrucicka.goTo(picture);
            MCspirala.goTo(picture);
            MCzavity.goTo(picture);
        }
        Item& leads;                                  // from the coil to its lamp
        Film &MCpodkovaBarva, &MCzavity, &MCspirala;  // its core, its turns, the lamp
        Item& panel;
        Film& MCrucicka;        // the panel's needle
        kit::Display MCnapeti;  // the voltage in digits
        kit::Curve curve;
    };

    void nastaveni();            // shows the start
    void kresleni();             // shows a step
    double curveY(int k) const;  // px: a phase's voltage on the graph, downwards
    void turnMagnet() { MCmagnet.goTo(run.pozice() + (magnetModry ? 0 : POCET)); }
    void zmenaNapeti(int value, kit::Display&);  // shows a voltage

    bool magnetModry = true;  // south is blue, not green

    Film& MCmagnet = add<Film>("MCmagnet", 2 * POCET, drawMagnet, false);
    Item& MCgraf = add("MCgraf");
    std::array<Phase, 3> phases{Phase(*this, 0), Phase(*this, 1), Phase(*this, 2)};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 200.0);
    Film& bMagnet = add<Film>(
        "bMagnet", 2, [](Drawing& d, int colour) { kit::drawMagnetColours(d, colour, false); },
        false);
    kit::GeneratorRun run{*this,
                          MCscroll1,
                          366,
                          366,
                          {.pomerOtacek = pomerOtacek,
                           .maxX = maxX,
                           .curves = {&phases[0].curve, &phases[1].curve, &phases[2].curve},
                           .nastaveni = [this] { nastaveni(); },
                           .kresleni = [this] { kresleni(); },
                           .anticlockwise = true}};
};

Generator::Phase::Phase(Generator& scene, int k)
    : leads(scene.add("leads" + std::to_string(k + 1))),
      MCpodkovaBarva(scene.add<Film>("MCpodkovaBarva" + std::to_string(k + 1), 2, drawCore, false)),
      MCzavity(scene.add<Film>("MCzavity" + std::to_string(k + 1), needlePictures,
                               drawTurns(phaseColours[k]), false)),
      MCspirala(scene.add<Film>("MCspirala" + std::to_string(k + 1), needlePictures, drawFilament,
                                false)),
      panel(scene.add("panel" + std::to_string(k + 1))),
      MCrucicka(
          panel.add<Film>("MCrucicka" + std::to_string(k + 1), needlePictures, drawNeedle, false)),
      MCnapeti(panel, "MCnapeti" + std::to_string(k + 1), -43, 16, 4, 20, kit::litRed, 14),
      curve(scene.MCgraf, std::to_string(k + 1), phaseColours[k]) {
    // The second coil lies a third of a revolution on in the magnet's way.
    const double turn = -120.0 * k, angle = stage::radians(turn);
    for (Item* part : std::initializer_list<Item*>{&leads, &MCpodkovaBarva, &MCzavity}) {
        part->moveTo(middle);
        part->rotation = turn;
    }
    const Point outwards{std::sin(angle), -std::cos(angle)};
    MCspirala.moveTo(middle + outwards * lampDistance);
    for (const int side : {-1, 1}) {
        const kit::Terminal coil{{25.0 * side, side < 0 ? firstTurn : lastTurn}, {1.0 * side, 0}};
        const kit::Terminal lamp{{12.0 * side, -lampDistance}, {1.0 * side, 0}};
        kit::Lead(coil, {34.0 * side}, lamp).draw(leads.art, phaseColours[k], 2.5);
    }

    panel.moveTo(376 + 104 * k, 242);
    kit::card(panel.art, {-48, -54, 96, 110});
    panel.art.line(3, phaseColours[k]).moveTo(-40, -48).lineTo(40, -48).line(1.25, palette::ink);
    for (int mark = -4; mark <= 4; ++mark) {
        const double a = stage::radians(55.0 / 4 * mark), from = mark % 4 == 0 ? 34 : 38;
        panel.art.moveTo(from * std::sin(a), -from * std::cos(a))
            .lineTo(42 * std::sin(a), -42 * std::cos(a));
    }
    panel.art.noLine();
    const stage::TextFormat format{.size = 11, .colour = palette::softInk};
    const std::string endNumber = stage::text(fullVoltage);
    constexpr double edge = 43, belowScale = -12;  // px from the panel's middle: below the needle
    panel.art.add(stage::outlines("−" + endNumber, format), stage::at(-edge, belowScale));
    panel.art.add(stage::outlines(endNumber, format),
                  stage::at(edge - stage::measure(endNumber, format).width, belowScale));
    panel.add("volt").art.add(
        stage::outlines("V", {.size = 13, .colour = kit::litRed, .bold = true}), stage::at(30, 26));

    // Coil, panel and curve belong together also for those who can't tell their colours apart.
    const auto number = [&](double size, stage::Colour colour) {
        return stage::outlines(std::to_string(k + 1),
                               {.size = size, .colour = colour, .bold = true});
    };
    constexpr double coreEnd = 67.5;  // px from the axis: clear of the turns
    scene.add("number" + std::to_string(k + 1))
        .art.addCentred(number(15, 0xFFFFFF), middle + outwards * coreEnd);
    panel.art.addCentred(number(14, palette::ink), {-38, -36});
    curve.MCstopa.setScale(1.4);
    curve.MCstopa.art.addCentred(number(8, 0xFFFFFF), {});
}

Generator::Generator() : Module({640, 400}) {
    constexpr double benchY = 324;  // px: the ring stands there
    kit::room(*this, benchY);
    kit::shadow(*this, {158, benchY + 4}, 124);
    kit::plate(art, {middle.x - 24, benchY - 28, 48, 26}, 3, 0x5F728C);
    kit::plate(art, {middle.x - 62, benchY - 8, 124, 12}, 4, 0x5F728C);
    art.line(12, kit::tone(0x7D93B2).shaded).circle(middle, 122).noLine();
    MCmagnet.moveTo(middle);

    MCgraf.moveTo(338, 92);
    kit::card(MCgraf.art, {-14, -80, 308, 156});
    kit::arrow(MCgraf.art, {0, 68}, {0, -74}, palette::ink, 1.25);
    kit::arrow(MCgraf.art, {-4, 0}, {maxX + 8, 0}, palette::ink, 1.25);
    MCgraf.art.add(stage::formula("U", 16, palette::ink), stage::at(8, -78));
    MCgraf.art.add(stage::formula("t", 16, palette::ink), stage::at(maxX, 4));

    MCscroll1.setRange(minRychlost, fullSpeed, 30);
    bMagnet.moveTo(236, 344);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        for (Phase& phase : phases) phase.MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
        turnMagnet();
    };
    run.nastaveni();
}

void Generator::nastaveni() {
    turnMagnet();
    for (int k = 0; k < 3; ++k) {
        Phase& phase = phases[k];
        phase.curve.start(curveY(k));
        phase.show(zero);
        zmenaNapeti(0, phase.MCnapeti);
    }
}

// Each phase follows the one before by a third of a revolution.
double Generator::curveY(int k) const {
    const double angle = 2 * stage::pi * (run.otocka / POCET - k / 3.0);
    return -std::cos(angle) * maxyU1 * MCscroll1.value() / fullSpeed;
}

void Generator::kresleni() {
    turnMagnet();

    int sum = 0;  // the three voltages make 0
    for (int k = 0; k < 3; ++k) {
        Phase& phase = phases[k];
        const double y = curveY(k);
        run.trace(phase.curve, y);
        phase.show(int(zero - POCETgalvanometr * y / maxyU1));
        const int U = k == 2 ? -sum : -int(stage::rounded(y * fullVoltage / maxyU1));
        sum += U;
        zmenaNapeti(U, phase.MCnapeti);
    }
}

void Generator::zmenaNapeti(int value, kit::Display& display) {
    const std::string digits = std::to_string(std::abs(value));
    display.ukaz((value < 0 ? "-" : " ") + std::string(3 - digits.size(), ' ') + digits);
}

}  // namespace

const stage::Registration here = stage::simulation<Generator>("mag_generator");

}  // namespace mag_generator
