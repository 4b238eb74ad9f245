// Newton's tube: a hammer and a feather in air, in thin air and in a vacuum.
#pragma once

#include <array>

#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace gp_newtonova_trubice {

constexpr double pitch = 132;   // px: from tube to tube
constexpr int turnFrames = 40;  // of the pump

struct Layout {
    stage::SceneSize size{640, 400};
    double firstTube = 84;  // px: its middle
    double benchY = 346;    // px: there the tubes stand
    stage::Point pump{524, 300};
    double footY() const { return benchY - 22; }  // px: of their feet
};

class NewtonsTubes : public stage::Module {
public:
    explicit NewtonsTubes(const Layout& = {});

private:
    double tubeMiddle(int i) const { return layout.firstTube + pitch * i; }
    void addTubes();
    void addGlass();
    stage::Film& addFalling(const std::string& name, double x, int fallFrames, bool isFeather);
    void addPump();
    void drawPipes();
    void countTurn();
    void showPressure(double pumped);  // 0: full of air; 1: the pump has done its work
    void tlacitkoKlikG();
    void tlacitkoKlikR();

    const Layout layout;
    bool nastaveno = true;      // ready
    bool prace_vyveva = false;  // the pump works
    unsigned otacky = 0;        // turns of the pump so far

    std::array<stage::Film*, 3> hammers, feathers;
    std::array<stage::Item*, 3> darkness;
    std::array<stage::Text*, 3> pressureTexts;
    stage::Film* MCpirko;                     // the first feather, which flutters as it falls
    stage::Item& MCvyveva = add("MCvyveva");  // the pump
    // Its motor and its wheel.
    stage::Film &MCmotor =
                    MCvyveva.add<stage::Film>("MCmotor", turnFrames, stage::Film::Draw{}, false),
                &MCkolecko =
                    MCvyveva.add<stage::Film>("MCkolecko", turnFrames, stage::Film::Draw{}, false);
    kit::GoReset buttons{*this};
};

}  // namespace gp_newtonova_trubice
