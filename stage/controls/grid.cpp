#include "stage/controls/grid.h"

#include <algorithm>

namespace stage {

Grid::Grid(double width, double height, double rowHeight, std::vector<double> columnWidths,
           Make make, Show show)
    : Control(width, height),
      rowHeight(rowHeight),
      columns(std::move(columnWidths)),
      make(std::move(make)),
      show(std::move(show)),
      window(add("window")) {
    handCursor = false;  // the buttons in its rows have their own
    // On the window, so that the grid's own handlers are free.
    window.onPress = [this](const Touch& touch) { pressed = cellAt(touch.at); };
    window.onTap = [this](const Touch& touch) {
        const GridCell cell = cellAt(touch.at);
        if (cell == pressed && cell.row >= 0) onCellTap(cell);
    };
    redraw();
}

GridCell Grid::cellAt(Point own) const {
    const int row = int(std::floor((own.y + scroll) / rowHeight));
    if (row < 0 || row >= count) return {-1, -1};
    int column = 0;
    double right = columns.empty() ? w : columns[0];
    while (own.x >= right && column + 1 < int(columns.size())) right += columns[++column];
    return {row, column};
}

void Grid::setRows(int rows) {
    count = std::max(rows, 0);
    for (const auto& [row, item] : seen) {
        item->visible = false;
        spare.push_back(item);
    }
    seen.clear();
    setScrollPosition(scroll);
}

void Grid::setScrollPosition(double position) {
    scroll =
        std::clamp(std::isnan(position) ? 0 : position, 0.0, std::max(count * rowHeight - h, 0.0));
    layOut();
}

void Grid::showRow(int row) {
    if (row * rowHeight < scroll)
        setScrollPosition(row * rowHeight);
    else if ((row + 1) * rowHeight > scroll + h)
        setScrollPosition((row + 1) * rowHeight - h);
}

Item* Grid::rowItem(int row) const {
    const auto found = seen.find(row);
    return found == seen.end() ? nullptr : found->second;
}

void Grid::layOut() {
    const int first = int(scroll / rowHeight),
              last = std::min(int(std::ceil((scroll + h) / rowHeight)), count) - 1;
    for (auto it = seen.begin(); it != seen.end();) {
        if (it->first >= first && it->first <= last) {
            ++it;
            continue;
        }
        it->second->visible = false;
        spare.push_back(it->second);
        it = seen.erase(it);
    }
    for (int row = first; row <= last; ++row) {
        Item*& item = seen[row];
        if (!item) {
            if (spare.empty()) spare.push_back(&window.put(make()));
            item = spare.back();
            spare.pop_back();
            item->visible = true;
            show(*item, row);
        }
        item->moveTo(0, row * rowHeight - scroll);
    }
}

void Grid::redraw() {
    window.clip = Rect{0, 0, w, h};
    window.art.clear();
    window.art.fill(0, 0).rect(0, 0, w, h).endFill();
    setRows(count);
}

}  // namespace stage
