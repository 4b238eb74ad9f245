// The catalogue of one language: its rows, its chapters, and which simulation each row starts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "stage/xml.h"

namespace shell {

struct Row {
    enum Kind { chapter, simulation, link, languageSwitch };
    Kind kind;
    std::string title;
    std::string number;  // "II." of a chapter, "7." of a simulation
    std::string key;     // of a simulation: its module

    bool isPortraitCopy() const;  // made for a device held upright
};

struct Chapter {
    std::string title;
    int row;  // of its heading
};

struct Catalogue {
    std::vector<Row> rows;
    std::vector<Chapter> chapters;
    std::vector<int> polePolozek;  // by row: the index of its chapter
    std::string adresaOdkazu;      // web address of the link row

    explicit Catalogue(const stage::Xml& document);

    // The next simulation row in a direction (1 or -1) that `isThere` accepts, round the ends; the
    // same row where there is no other.
    template <class Test>
    int neighbour(int row, int direction, Test isThere) const {
        const int count = int(rows.size());
        for (int step = 1; step < count; ++step) {
            const int other = ((row + direction * step) % count + count) % count;
            if (rows[other].kind == Row::simulation && isThere(rows[other].key)) return other;
        }
        return row;
    }
};

std::string romanize(int number);

}  // namespace shell
