// The falling-beads machine. Balls that hang 1 : 4 : 9 : 16 high hit the ground at an even beat;
// balls at even distances hit it faster and faster.
#include <algorithm>
#include <array>
#include <cmath>
#include <deque>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/stopwatch.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace gp_padostroj {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{1024, 640, 24};
constexpr kit::Sizes sizes{sceneSize};
constexpr double dole = 620;                             // px: the y of the ground
constexpr double g = 10;                                 // m/s^2
constexpr double delta = 1 / sceneSize.framesPerSecond;  // s that a frame takes
constexpr double pomer = 7.25;                           // px a metre

double fallen(double cas) { return 0.5 * g * (cas * cas) * pomer; }  // px: g t^2 / 2
// From a height of so many m, t = sqrt(2 h / g), to tenths of a second.
kit::ClockTime fallTime(double height) {
    return kit::wholeTenths(int(stage::rounded(10 * std::sqrt(2 * height / g))));
}

constexpr double radius = 15;                            // px, of a ball
constexpr double benchY = 617;                           // px: the y where the bench begins
constexpr double beamY = 7;                              // px: the lower edge of the beam
constexpr double stopwatchHeight = 42;                   // px
constexpr double rulerX = sceneSize.width / 2;           // px: the middle of the ruler
constexpr double rulerWidth = 68;                        // px
constexpr double rollTime = 0.4;                         // s: a ball that has landed makes room
constexpr std::array<double, 4> aside{-64, 32, -32, 0};  // px: how far it rolls, the lowest first

// A string with its four balls, their stopwatches and its two buttons.
class BeadString {
public:
    struct Layout {
        int number;
        std::string loopName;           // of its loop's item
        double x, cordLength;           // px: where it hangs, how long the cord is
        int side;                       // its stopwatches stand there: -1 left, 1 right
        std::array<double, 4> heights;  // m above the ground, from the lowest ball up
        stage::Colour colour;
    };
    BeadString(stage::Module&, const Layout&);

    void nastaveni();  // hangs it up again
    void release();
    void kresleni(stage::Sound& rana);  // a step of the fall
    bool falls() const { return akce; }
    bool hasFallen() const { return !akce && !nastaveno; }

private:
    struct Ball {
        Ball(stage::Module&, const Layout&, int i);
        Item& item;
        kit::Stopwatch stopwatch;
        const double height;  // m: it hangs so far above the ground
        const double startY;  // px
        bool hasLanded = false;
        double landedAt = 0;  // s: when
    };

    void pad(stage::Sound& rana);  // where all balls are now
    void showCord();

    const Layout layout;
    double cas = 0;         // s
    bool akce = false;      // it falls
    bool nastaveno = true;  // it hangs, ready to be dropped
    Item &cord, &MCkonec;   // the loop that holds it
    std::deque<Ball> balls;
};

BeadString::Ball::Ball(stage::Module& scene, const Layout& layout, int i)
    : item(scene.add("MC" + std::to_string(layout.number) + std::to_string(i + 1))),
      stopwatch(
          scene, "MCTimer" + std::to_string(layout.number) + std::to_string(i + 1),
          {layout.side < 0 ? layout.x - 20 - kit::Stopwatch::width(stopwatchHeight) : layout.x + 20,
           dole - layout.heights[i] * pomer - radius - stopwatchHeight / 2},
          stopwatchHeight),
      height(layout.heights[i]),
      startY(dole - height * pomer) {
    item.moveTo(layout.x, startY);
    kit::ball(item.art, 0, -radius, radius, layout.colour);
}

BeadString::BeadString(stage::Module& scene, const Layout& given)
    : layout(given),
      cord(scene.add("MCsnura" + std::to_string(layout.number))),
      MCkonec(scene.add(layout.loopName)) {
    constexpr stage::Colour cordColour = 0x7A5B3A;
    cord.x = MCkonec.x = layout.x;
    cord.art.fill(cordColour).rect(-1.5, 0, 3, 100).endFill();
    MCkonec.art.line(3, cordColour).moveTo(0, 0).lineTo(0, -9).circle(0, -13.5, 4.5).noLine();
    for (int i = 0; i < 4; ++i) balls.emplace_back(scene, layout, i);
}

void BeadString::nastaveni() {
    if (akce) return;
    cas = 0;
    for (Ball& ball : balls) {
        ball.item.moveTo(layout.x, ball.startY);
        ball.hasLanded = false;
        ball.stopwatch.show({0, 0, 0});
    }
    cord.setHeight(layout.cordLength);
    cord.y = MCkonec.y = balls.back().item.y - radius;
    MCkonec.visible = true;
    nastaveno = true;
}

void BeadString::release() {
    if (!nastaveno) return;
    akce = true;
    nastaveno = false;
}

void BeadString::kresleni(stage::Sound& rana) {
    if (!akce) return;
    cas += delta;
    pad(rana);
    for (Ball& ball : balls) {
        if (!ball.hasLanded) ball.stopwatch.show(kit::cutTime(cas));
    }
}

void BeadString::pad(stage::Sound& rana) {
    for (std::size_t i = 0; i < balls.size(); ++i) {
        Ball& ball = balls[i];
        if (ball.hasLanded) {
            const double left = 1 - std::min((cas - ball.landedAt) / rollTime, 1.0);
            ball.item.x = layout.x + aside[i] * (1 - left * left);
        } else if (ball.item.y >= dole) {
            ball.item.y = dole;
            ball.hasLanded = true;
            ball.landedAt = cas;
            ball.stopwatch.show(fallTime(ball.height));
            rana.play();
        } else {
            ball.item.y = ball.startY + fallen(cas);
        }
    }
    if (balls.back().hasLanded) {
        akce = false;
        MCkonec.visible = false;
    }
    showCord();
}

// The cord hangs from the top ball and gets shorter as its lower end lies on the ground.
void BeadString::showCord() {
    cord.y = MCkonec.y = balls.back().item.y - radius;
    cord.setHeight(std::min(layout.cordLength, dole - cord.y));
}

class FallingBeads : public stage::Module {
public:
    FallingBeads();

private:
    void drawRoom();
    void drawRuler();
    void drawGaps(const BeadString::Layout&);  // between the balls, in metres
    void drawBoards();
    void addButtons(BeadString&, const std::string& number, double x);

    static constexpr double x1 = 300, x2 = 724;  // px
    const BeadString::Layout first{.number = 1,
                                   .loopName = "MCkonec",
                                   .x = x1,
                                   .cordLength = 534.25,
                                   .side = -1,
                                   .heights = {5, 20, 45, 80},
                                   .colour = palette::halt};
    const BeadString::Layout second{.number = 2,
                                    .loopName = "MCkonec2",
                                    .x = x2,
                                    .cordLength = 426.5,
                                    .side = 1,
                                    .heights = {20, 40, 60, 80},
                                    .colour = palette::accent};

    BeadString string1{*this, first}, string2{*this, second};
    stage::Sound rana{"rana", kit::bangSound()};  // a ball hits the ground
    stage::EveryFrame akceKresleni{*this, [this] {
                                       string1.kresleni(rana);
                                       string2.kresleni(rana);
                                   }};
};

FallingBeads::FallingBeads() : Module(sceneSize) {
    akceKresleni.start();  // before the buttons, which show what it has done
    drawRoom();
    drawRuler();
    drawGaps(first);
    drawGaps(second);
    drawBoards();
    const double buttonSize = sizes.runButton;
    const double margin = kit::lowerLeft(*this).x;
    addButtons(string1, "1", margin);
    addButtons(string2, "2", sceneSize.width - margin - 2 * buttonSize - sizes.gap);
    string1.nastaveni();
    string2.nastaveni();
}

void FallingBeads::drawRoom() {
    kit::room(*this, benchY);
    // The beam that both strings hang from goes through the whole room.
    kit::plate(backdrop, {-kit::beyond, beamY - 22, sceneSize.width + 2 * kit::beyond, 22}, 0,
               palette::steel);
    for (const double x : {x1, x2}) {
        art.line(3, palette::rubber).moveTo(x, beamY).lineTo(x, beamY + 2);
        art.arc(x, beamY + 5, 3.5, -90, 150).noLine();
    }
    // What the stopwatches are fixed to.
    for (const BeadString::Layout* s : {&first, &second}) {
        const double x = s->x + s->side * (20 + kit::Stopwatch::width(stopwatchHeight) / 2);
        kit::plate(art, {x - 4, beamY, 8, dole - beamY}, 1, palette::steel);
    }
}

void FallingBeads::drawRuler() {
    const double left = rulerX - rulerWidth / 2, right = rulerX + rulerWidth / 2;
    kit::plate(art, {left, 22, rulerWidth, dole - 22}, 3, palette::wood);
    const stage::TextFormat numberFormat{
        .size = sizes.label, .colour = palette::ink, .align = stage::TextFormat::centre};
    for (int m = 0; m <= 80; m += 5) {
        const double y = dole - m * pomer, mark = m % 10 ? 7 : 12;
        art.line(1.5, palette::ink).moveTo(left, y).lineTo(left + mark, y);
        art.moveTo(right, y).lineTo(right - mark, y).noLine();
        if (m % 10 || m == 0) continue;
        const stage::TextSize size = stage::measure(std::to_string(m), numberFormat);
        art.add(stage::outlines(std::to_string(m), numberFormat),
                stage::at(rulerX - size.width / 2, y - size.height / 2));
    }
}

void FallingBeads::drawGaps(const BeadString::Layout& s) {
    const double edge = rulerX + s.side * rulerWidth / 2;
    const double measureX = (s.x + edge) / 2 - 35;
    const stage::TextFormat numberFormat{.size = sizes.readout, .colour = s.colour, .bold = true};
    double below = 0;
    for (const double height : s.heights) {
        const double y = dole - height * pomer, lowerY = dole - below * pomer;
        art.line(1.25, s.colour, 0.7).moveTo(s.x, y).lineTo(edge, y);
        art.line(2, s.colour).moveTo(measureX, y + 3).lineTo(measureX, lowerY - 3);
        for (const double end : {y + 3, lowerY - 3}) {
            const double inward = end < (y + lowerY) / 2 ? 7 : -7;
            art.moveTo(measureX - 4, end + inward).lineTo(measureX, end);
            art.lineTo(measureX + 4, end + inward);
        }
        art.noLine();
        const std::string text = stage::text(height - below) + " m";
        const stage::TextSize size = stage::measure(text, numberFormat);
        art.add(stage::outlines(text, numberFormat),
                stage::at(measureX + 10, (y + lowerY) / 2 - size.height / 2));
        below = height;
    }
}

void FallingBeads::drawBoards() {
    Item& boards = add("boards");
    for (const double x : {x1, x2}) {
        kit::plate(boards.art, {x - 86, dole, 172, 16}, 3, palette::wood);
    }
}

void FallingBeads::addButtons(BeadString& beads, const std::string& number, double x) {
    const double y = kit::lowerLeft(*this).y;
    const auto isStill = [this] { return !string1.falls() && !string2.falls(); };
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG" + number, kit::Run::go, x, y);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR" + number, kit::Run::reset,
                                                 x + sizes.runButton + sizes.gap, y);
    kit::ringWhile(tlacitkoG, [&beads] { return beads.falls(); });
    kit::paleWhile({&tlacitkoG}, [&beads, isStill] {
        return !beads.falls() && (beads.hasFallen() || !isStill());
    });
    kit::paleWhile({&tlacitkoR}, [isStill] { return !isStill(); });
    tlacitkoG.onTap = [&beads, isStill](auto&) {
        if (isStill()) beads.release();
    };
    tlacitkoR.onTap = [&beads](auto&) { beads.nastaveni(); };
}

const stage::Registration here = stage::simulation<FallingBeads>("gp_padostroj");

}  // namespace
}  // namespace gp_padostroj
