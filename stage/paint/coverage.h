// How much of each pixel of a tile an area covers: the exact parts under its edges, summed from
// left to right.
#pragma once

#include "stage/geometry.h"
#include "stage/paint/stroke.h"
#include "stage/paint/tile.h"

namespace stage {

class Coverage {
public:
    // An edge of an area, in px of the tile. The edges of an area make closed rings, in whatever
    // order.
    void addEdge(Point from, Point to);

    enum Rule {
        evenOdd,  // where rings overlap is a hole
        any,      // what is inside any of them is covered
    };
    // Adds the area to what is covered already, and starts a new one.
    void moveTo(TileCover&, Rule);
    // The same for a line that goes on: however often it runs over itself, that counts once.
    void joinTo(TileCover&, const Joint&, Point toTile);

private:
    void addToRow(int y, double fromX, double toX, int height);

    // What each pixel adds to the sum of its row; `whole` is a pixel fully covered.
    std::uint32_t cells[tileHeight][tileWidth + 1] = {};
    std::uint64_t touched[tileHeight] = {};  // the cells that may not be 0, a bit each
    int top = tileHeight, bottom = 0;        // rows that were touched
    TileCover added, before;                 // for joinTo(): the new ring, and what it is added to
};

}  // namespace stage
