// The catalogue of the current language: a list that is dragged and flung, and above it a picker of
// chapters.
#pragma once

#include <functional>
#include <string>

#include "shell/catalogue.h"
#include "stage/controls.h"
#include "stage/sound.h"

namespace shell {

class CatalogueScreen : public stage::Item {
public:
    CatalogueScreen();

    // Reads the language's document anew. A missing or broken one gives way to the English one.
    void populateGrid(const std::string& jazyk, int poziceScroll);
    void layOut(double width, double height);
    void show(int row);  // brings a row into view and its chapter into the picker
    void showEnd();
    const Catalogue& content() const { return catalogue; }

    std::function<void(int row)> spustitModul;  // a simulation's row was tapped
    std::function<void()> zmenitJazyk;          // the row of the language switch was tapped

private:
    void onClickCell(stage::GridCell);
    void fillRow(stage::Item&, int index);
    void fillPicker();
    void scrollBy(double px);
    void pressKey(const stage::Key&);
    void chooseChapter();  // the picker shows the chapter of the row at the top

    double fingerY() const;
    void startDragging(double y);
    void drag_klip(double y);  // the list follows the finger
    void stopDragging(double y);
    void setGliding(bool);   // starts or ends the glide after a drag
    void rolovaniSeznamu();  // a tick of that glide

    Catalogue catalogue{stage::Xml{}};
    double listWidth = 0;  // px: the width of its rows

    stage::Grid& seznamModulu;      // the list
    stage::ComboBox& comboKapitol;  // the picker
    stage::Item& dragged;           // follows the finger while it drags the list
    stage::Sound klik;

    bool rolovani = false;              // the list is being dragged
    bool hasMoved = false;              // the finger moved or stopped the list, and opens no row
    double offsetY = 0;                 // px: the finger's last height
    double GoffsetY = 0;                // px: its height when the drag began
    double Gcas = 0;                    // ms: when the drag began
    double Grychlost = 0;               // px a ms: of the glide, positive downward
    double glideFrom = 0, glideTo = 0;  // px: where the list glides between two ticks
    stage::EveryFrame gliding{*this, [this] { rolovaniSeznamu(); }};
};

}  // namespace shell
