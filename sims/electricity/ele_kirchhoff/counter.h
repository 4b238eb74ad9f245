// Steps through the nodes, the branches or the loops: none, all, or one of them.
#pragma once

#include <functional>
#include <string>

#include "stage/controls.h"
#include "stage/film.h"

namespace ele_kirchhoff {

constexpr int none = -2, all = -1;  // what a counter shows besides one of them

class Counter {
public:
    struct Look {
        std::function<void(stage::Drawing&)> sign;  // around (0, 0), 30 px
        // Draws the sign on the button that turns it, now in this direction; empty: no button.
        std::function<void(stage::Drawing&, bool direction)> arrow = {};
        bool hasEquation = true;  // its equation can be shown
    };
    Counter(stage::Item& scene, const std::string& name, stage::Point at, const Look&);

    int choice = all;
    bool showsOne() const { return choice >= 0; }
    void step(bool forward, int count);
    void choose(int choice);  // without its toggle and its arrows
    bool showsEquation() const { return MCvyberVetve && MCvyberVetve->frame() == 2; }
    void showToggle(bool);
    void toggle() { MCvyberVetve->goTo(3 - MCvyberVetve->frame()); }
    void showDirection(bool direction);
    void hideDirection();

    stage::Item& panel;
    std::function<void(bool forward)> onStep;
    std::function<void()> onToggle, onTurn;

private:
    void addDirection(const char* name, bool direction, const Look&);

    stage::Text& hodnotaText;             // what is chosen
    stage::Film* MCvyberVetve = nullptr;  // 2: shows the equation, and the branches in it
    // Both turn what is chosen; only the one of its present direction is seen.
    stage::Button *bVyberSmer1 = nullptr, *bVyberSmer2 = nullptr;
};

}  // namespace ele_kirchhoff
