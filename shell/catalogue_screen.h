// The catalogue of the current language: a list that is dragged and flung, a chapter picker above
// it.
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
    const Catalogue& rows() const { return catalogue; }

    std::function<void(int row)> spustitModul;
    std::function<void()> zmenitJazyk;

private:
    void onClickCell(stage::GridCell);
    void showRow(stage::Item&, int index);
    std::string dejKratkyRetezec(const std::string& title, double width,
                                 const stage::TextFormat&) const;
    void fillPicker();
    void scrollBy(double px);
    void pressKey(const stage::Key&);
    void chooseChapter();  // the picker shows the chapter of the row at the top

    double fingerY() const;
    void startDragging(double y);
    void drag_klip(double y);
    void stopDragging(double y);
    void rolovaniSeznamu();

    Catalogue catalogue{stage::Xml{}};
    double listWidth = 0;  // px: the width of its rows

    stage::Grid& seznamModulu;
    stage::ComboBox& comboKapitol;
    stage::Item& dragged;  // follows the finger while it drags the list
    stage::Sound klik;

    bool rolovani = false;              // the list is being dragged
    bool hasMoved = false;              // the finger moved or stopped it: lifting it opens nothing
    double offsetY = 0;                 // px: the finger's last height
    double GoffsetY = 0;                // px: where the drag began; after it, how far it went
    double Gcas = 0;                    // ms: when it began; after it, how long it took
    double Grychlost = 0;               // px a ms: of the glide
    void setGliding(bool);              // starts and ends it
    double glideFrom = 0, glideTo = 0;  // px: where the list glides between two ticks
    stage::EveryFrame gliding{*this, [this] { rolovaniSeznamu(); }};
};

}  // namespace shell
