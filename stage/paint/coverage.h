// How much of each pixel an area covers: exact areas under its edges, summed from left to right.
#pragma once

#include <cstdint>
#include <vector>

#include "stage/geometry.h"

namespace stage {

struct Box {  // pixels, right and bottom outside
    int left, top, right, bottom;
    int width() const { return right - left; }
    int height() const { return bottom - top; }
    bool empty() const { return left >= right || top >= bottom; }
    friend Box operator&(const Box& a, const Box& b) {
        return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right), std::min(a.bottom, b.bottom)};
    }
    friend bool operator==(const Box&, const Box&) = default;
};

class Coverage {
public:
    void begin(const Box&);  // everything uncovered
    void addEdge(Point from, Point to);

    enum Rule {
        evenOdd,  // overlaps of outlines are holes
        any       // overlaps are covered like the rest
    };
    // One row as 0..255; false where nothing is covered. `first` and `last` enclose what is.
    bool row(int y, Rule, std::uint8_t* cover, int& first, int& last);

private:
    void addRow(int y, double height, double xFrom, double xTo);

    Box box{};
    int stride = 0;
    std::vector<float> areas;       // what each pixel adds to the sum of its row
    std::vector<int> firsts, lasts;  // of each row
};

}  // namespace stage
