// Perpetual motion: six machines as their inventors hoped to see them run. None of them does.
#include <array>

#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mf_perpetuum_mobile {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600};
constexpr kit::Sizes sizes{sceneSize};

// The scene waits on its first frame. Each machine has frames of its own; from their last one the
// picture goes back to where its loop begins.
struct Machine {
    const char *name, *loop;  // where it is entered, where its loop begins
    int first, last;
    void (*standing)(Drawing&);
    void (*moving)(Drawing&, double phase);
};
constexpr Machine machines[] = {{"s1", "s1", 2, 62, drawHammerStand, drawHammers},
                                {"s2", "s2", 63, 75, drawWedge, drawChain},
                                {"s3", "s3", 76, 156, drawWaterMachine, drawWaterWheel},
                                {"s4", "s4", 157, 177, drawTank, drawFloats},
                                {"s5", "s5", 178, 212, drawCup, drawOverflow},
                                {"s6", "s66", 213, 333, drawDisc, nullptr}};
constexpr int machineCount = 6, s66 = 214;  // s66: where the last one's loop begins

// --- The sixth machine: twelve equal parts on the same way, one behind the other

constexpr int PM6pocetSnimku = 120, grooveCount = 12;  // frames of a turn; grooves

// Degrees from the top.
double grooveTurn(int frame) { return 360.0 / PM6pocetSnimku * (frame - 1); }

// A groove with its ball, around the wheel's axle.
class Groove : public Film {
public:
    Groove() : Film(PM6pocetSnimku, {}, false) {
        drawGroove(groove.art);
        drawBall(ball.art);
        pose([this](int frame) {
            groove.rotation = grooveTurn(frame);
            ball.moveTo(ballInGroove(grooveTurn(frame)));
        });
    }

private:
    Item &groove = add("groove"), &ball = add("ball");
};

class PerpetualMotion : public stage::Module {
public:
    PerpetualMotion();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void buildMachine(int index);
    void addGrooves();
    void addButtons(int index);
    void showFrame(int frame);
    void setButtons(int index);  // their labels
    void spreadGrooves();

    std::array<Item*, machineCount> moving{};
    std::array<Groove*, grooveCount> MCmesic{};  // of the sixth machine
    // To the machine before, to the next one.
    std::array<stage::Button*, machineCount> tlacitkoPred{}, tlacitkoPo{};
    kit::LanguageRoute language{*this, {"next", "previous"}, "s1"};
};

PerpetualMotion::PerpetualMotion() : Module(sceneSize, machines[machineCount - 1].last) {
    kit::room(*this, benchY);
    for (int index = 0; index < machineCount; ++index) buildMachine(index);
    addGrooves();
    for (int index = 0; index < machineCount; ++index) addButtons(index);
    pose([this](int frame) { showFrame(frame); });
}

void PerpetualMotion::buildMachine(int index) {
    const Machine& machine = machines[index];
    Item& standing = add("standing");
    machine.standing(standing.art);
    moving[index] = &add("moving");
    hold(standing, machine.first, machine.last);
    hold(*moving[index], machine.first, machine.last);

    label(machine.first, machine.name);
    rule(machine.first, [this, index] {
        setButtons(index);
        play();
    });
    rule(machine.last, [this, &machine] { goPlay(machine.loop); });
}

void PerpetualMotion::addGrooves() {
    const Machine& machine = machines[machineCount - 1];
    for (int i = 0; i < grooveCount; ++i) {
        MCmesic[i] = &add<Groove>("MCmesic" + std::to_string(i + 1));
        MCmesic[i]->moveTo(wheelCentre);
        hold(*MCmesic[i], machine.first, machine.last);
    }
    label(s66, "s66");
    for (const int frame : {machine.first, s66}) rule(frame, [this] { spreadGrooves(); });
}

void PerpetualMotion::addButtons(int index) {
    constexpr double width = 230, height = sizes.button;
    constexpr double y = (benchY + sceneSize.height - height) / 2, margin = 0.02 * sceneSize.width;
    const auto addButton = [&](const std::string& name, double x, int to) {
        auto& button = add<stage::Button>(name + std::to_string(index + 1), "", width, height);
        button.moveTo(x, y);
        kit::likeArrow(button);
        hold(button, machines[index].first, machines[index].last);
        button.onTap = [this, to](auto&) { goPlay(machines[to % machineCount].name); };
        return &button;
    };
    tlacitkoPred[index] = addButton("tlacitkoPred", margin, index + machineCount - 1);
    tlacitkoPo[index] = addButton("tlacitkoPo", sceneSize.width - margin - width, index + 1);
}

void PerpetualMotion::showFrame(int frame) {
    for (int index = 0; index < machineCount; ++index) {
        const Machine& machine = machines[index];
        if (!machine.moving || frame < machine.first || frame > machine.last) continue;
        moving[index]->pen.clear();
        machine.moving(moving[index]->pen,
                       double(frame - machine.first) / (machine.last - machine.first));
    }
}

void PerpetualMotion::setButtons(int index) {
    const stage::TextFormat format =
        stage::fitting({language["next"], language["previous"]},
                       {.size = sizes.readout, .colour = palette::card, .bold = true},
                       0.9 * tlacitkoPo[index]->width());
    tlacitkoPo[index]->setFormat(format);
    tlacitkoPred[index]->setFormat(format);
    tlacitkoPo[index]->setLabel(language["next"]);
    tlacitkoPred[index]->setLabel(language["previous"]);
}

void PerpetualMotion::spreadGrooves() {
    for (int i = 0; i < grooveCount; ++i) MCmesic[i]->goPlay(1 + PM6pocetSnimku / grooveCount * i);
}

const stage::Registration here = stage::simulation<PerpetualMotion>("mf_perpetuum_mobile");

}  // namespace
}  // namespace mf_perpetuum_mobile
