#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "stage/controls/control.h"

namespace stage {

struct GridCell {
    int row, column;
    friend bool operator==(GridCell, GridCell) = default;
};

// Rows of cells drawn by items of the user's making. Items exist only for the rows that are seen
// and are used again as others come into view. Only code scrolls it.
class Grid : public Control {
public:
    using Make = std::function<std::unique_ptr<Item>()>;
    // Fills a row's item, whatever it showed before.
    using Show = std::function<void(Item& rowItem, int row)>;

    Grid(double width, double height, double rowHeight, std::vector<double> columnWidths, Make make,
         Show show);

    void setRows(int count);  // all are shown anew
    void setColumns(std::vector<double> widths) { columns = std::move(widths); }

    double scrollPosition() const { return scroll; }  // px of content above the top
    void setScrollPosition(double);                   // held between the ends
    void showRow(int);                                // with the least scrolling
    int topRow() const { return int(scroll / rowHeight); }
    Item* rowItem(int row) const;  // not in view: nullptr

    // Press and lift on one cell, whatever the finger did between.
    Handler<GridCell> onCellTap;

    void redraw() override;

private:
    GridCell cellAt(Point own) const;
    void layOut();

    const double rowHeight;
    std::vector<double> columns;
    const Make make;
    const Show show;
    Item& window;
    std::map<int, Item*> seen;  // by row
    std::vector<Item*> spare;
    int count = 0;
    double scroll = 0;
    GridCell pressed{-1, -1};
};

}  // namespace stage
