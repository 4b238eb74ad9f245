// The blocks to draw with, and the switch that says whether a touch on the grid places one.
#pragma once

#include <functional>

#include "sims/electricity/ele_kirchhoff/block.h"

namespace ele_kirchhoff {

class PartsBox {
public:
    // `changed` runs after a block or the switch was tapped.
    PartsBox(stage::Item& scene, stage::Point at, std::function<void()> changed);
    static constexpr double width = 300, height = 201;  // px

    bool VOLBAVYBERU = false;  // a touch on the grid places the chosen block
    struct {
        Kind typ = Kind::empty;  // its kind
        int snimek = 1;          // which picture of its kind
    } OZNACENYVYBER;             // the chosen block

    void ukazatVybery(bool show);          // shows or hides all
    void nastavitVybery();                 // colours them by what a touch does now
    void oznacitVybery(Kind, int snimek);  // marks the block that a chosen cell holds
    void oznacitVyberySpatne(Kind);        // marks a kind that the drawing lacks

private:
    struct Choice {
        CblokKirchhoff* picture;
        stage::Colour colour;  // while blocks are placed
    };
    void addChoice(Kind, int snimek, stage::Point);
    void vyberKlik(const CblokKirchhoff&);  // a block was tapped
    void blankKlik();                       // the switch was tapped

    stage::Item& scene;
    stage::Item& card;
    stage::Film& MCblank;  // the switch
    const std::function<void()> changed;
    std::vector<Choice> choices;
};

}  // namespace ele_kirchhoff
