// A choice made of three items with names of their own: a box, the chosen row's label on it, and a
// list that a touch on either shows. A second one hides it, and so does a touch elsewhere or
// another list that opens.
#pragma once

#include <string>
#include <vector>

#include "stage/controls.h"

namespace kit {

class DropDown {
public:
    struct Names {
        std::string box, label, list;
    };
    DropDown(stage::Item& scene, const Names&, const stage::Rect& place, const stage::TextFormat&);
    DropDown(const DropDown&) = delete;

    void setRows(std::vector<stage::Choice>, int chosen = 0);
    void select(int row);  // silent
    void setRowHeight(double);
    int selected() const { return list.selected(); }

    bool touchCloses = true;        // false: the list stays when one touches elsewhere
    stage::Handler<int> onChosen;   // every row that is taken, the list closed already
    stage::Handler<int> onChanged;  // only when another row is taken

    stage::Button& box;
    stage::Text& label;
    stage::List& list;

private:
    class Rows;
    void writeLabel();
    void show();

    stage::Item& scene;
    const stage::Rect place;
    const stage::TextFormat letters;
    double rowHeight;
    int chosen = -1;
};

}  // namespace kit
