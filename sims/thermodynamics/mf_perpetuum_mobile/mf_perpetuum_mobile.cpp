// Perpetual motion: six machines as their inventors hoped to see them run. None of them does.
#include <algorithm>
#include <array>

#include "common/art.h"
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

// --- Their inventors' drawings hang on the wall: on the left that of the machine before, on the
// right that of the next one, each above the button that leads there.

constexpr double planWidth = 184, planHeight = 150;  // px
constexpr stage::Colour parchment = 0xF5EBD3, brown = 0x7A5C3A;

// The whole machine, as it stands when its loop begins.
Drawing wholeMachine(const Machine& machine) {
    Drawing art;
    machine.standing(art);
    if (machine.moving) {
        machine.moving(art, 0);
        return art;
    }
    for (int i = 0; i < grooveCount; ++i) {
        const double angle = 360.0 / grooveCount * i, a = stage::radians(angle);
        Drawing groove;
        drawGroove(groove);
        art.add(groove, stage::turnedAt(wheelCentre, a));
        Drawing ball;
        drawBall(ball);
        const stage::Point where = wheelCentre + ballInGroove(angle);
        art.add(ball, stage::at(where));
    }
    return art;
}

void hangPlan(Item& plan, const Machine& machine) {
    const stage::Rect sheet{-planWidth / 2, 0, planWidth, planHeight};
    plan.art.fill(0x2A3440, 0.14)
        .rect(sheet.x + 4, sheet.y + 5, sheet.width, sheet.height)
        .endFill();
    plan.art.line(kit::edge, 0xC9AE7C).fill(parchment);
    plan.art.rect(sheet.x, sheet.y, sheet.width, sheet.height).endFill().noLine();

    // In the colours of old ink.
    Item& drawing = plan.add("drawing");
    const Drawing whole = wholeMachine(machine);
    const stage::Rect bounds = whole.bounds();
    const double scale =
        std::min((planWidth - 28) / bounds.width, (planHeight - 34) / bounds.height);
    drawing.art.add(whole, {scale, 0, 0, scale, -scale * (bounds.x + bounds.width / 2),
                            sheet.y + planHeight / 2 + 5 - scale * (bounds.y + bounds.height / 2)});
    for (int i = 0; i < 3; ++i) {
        const double ink = brown >> (16 - 8 * i) & 255, paper = parchment >> (16 - 8 * i) & 255;
        drawing.colour.factor[i] = 0.9 * (paper - ink) / 255;
        drawing.colour.offset[i] = ink;
    }
    kit::ball(plan.add("pin").art, 0, 9, 5, palette::copper);
}

class PerpetualMotion : public stage::Module {
public:
    PerpetualMotion();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addPlans(int index);
    void buildMachine(int index);
    void addGrooves();
    void addButtons(int index);
    void showFrame(int frame);
    void setButtons(int index);  // labels and taps
    void changeMachine(int from, int to);
    void spreadGrooves();

    std::array<Item*, machineCount> moving{};
    std::array<Groove*, grooveCount> MCmesic{};  // of the sixth machine
    // To the machine before, to the next one.
    std::array<stage::Button*, machineCount> tlacitkoPred{}, tlacitkoPo{};
    kit::LanguageRoute language{*this, {"next", "previous"}, "s1"};
};

PerpetualMotion::PerpetualMotion() : Module(sceneSize, machines[machineCount - 1].last) {
    kit::room(*this, benchY);
    for (int index = 0; index < machineCount; ++index) addPlans(index);
    for (int index = 0; index < machineCount; ++index) buildMachine(index);
    addGrooves();
    for (int index = 0; index < machineCount; ++index) addButtons(index);
    pose([this](int frame) { showFrame(frame); });
}

void PerpetualMotion::addPlans(int index) {
    const auto addPlan = [&](const char* name, int machine, double x, double tilt) {
        Item& item = add(name);
        hangPlan(item, machines[machine]);
        item.moveTo(x, 22);
        item.rotation = tilt;
        hold(item, machines[index].first, machines[index].last);
    };
    addPlan("planBefore", (index + machineCount - 1) % machineCount, 120, -2);
    addPlan("planAfter", (index + 1) % machineCount, 816, 1.5);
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
    const auto addButton = [&](const std::string& name, double x) {
        auto& button = add<stage::Button>(name + std::to_string(index + 1), "", width, height);
        button.moveTo(x, y);
        kit::likeArrow(button);
        hold(button, machines[index].first, machines[index].last);
        return &button;
    };
    tlacitkoPred[index] = addButton("tlacitkoPred", margin);
    tlacitkoPo[index] = addButton("tlacitkoPo", sceneSize.width - margin - width);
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
    tlacitkoPo[index]->onTap = [this, index](auto&) {
        changeMachine(index, (index + 1) % machineCount);
    };
    tlacitkoPred[index]->onTap = [this, index](auto&) {
        changeMachine(index, (index + machineCount - 1) % machineCount);
    };
}

void PerpetualMotion::changeMachine(int from, int to) {
    tlacitkoPo[from]->onTap = nullptr;
    tlacitkoPred[from]->onTap = nullptr;
    goPlay(machines[to].name);
}

void PerpetualMotion::spreadGrooves() {
    for (int i = 0; i < grooveCount; ++i) MCmesic[i]->goPlay(1 + PM6pocetSnimku / grooveCount * i);
}

const stage::Registration here = stage::simulation<PerpetualMotion>("mf_perpetuum_mobile");

}  // namespace
}  // namespace mf_perpetuum_mobile
