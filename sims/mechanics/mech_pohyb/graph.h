// A graph of one quantity against time: axes, the traces of all runs, and cursors at the latest
// value.
#pragma once

#include <map>
#include <vector>

#include "stage/text.h"

namespace mech_pohyb {

struct Extent {
    double width, height;  // px: usable lengths of the axes; each is 20 px longer
    bool isTiny = false;   // one of the two smallest graphs
};

struct Marks {             // between the labels of an axis
    int parts;             // of a division; each ends in a mark
    double length, width;  // px: half the mark's length, its line
};

struct ValueAxis {
    int labelCount;
    double step;     // from label to label
    Marks marks[2];  // the finer ones first; {1}: none
};

class Graph : public stage::Item {
public:
    explicit Graph(const Extent&);

    void setAxes(double timeRange, const char* quantity, const ValueAxis&);
    // A new trace; `value` is a part of the value axis. A run with the `setting` of an earlier one
    // goes on with that one's line, now on top, so that the graph doesn't grow with every run.
    void startTrace(double setting, stage::Colour, double width, double value);
    // The trace goes on to its next point, the cursors to theirs; all in parts of the axes.
    void goOn(double cas, double value, double cursorTime, double cursorValue);
    void clear();

private:
    struct Trace {
        stage::Item* line;
        double reach = 0;  // px: how far along the time axis it has been drawn
    };
    std::map<double, Trace> traces;  // by their setting
    Trace* active = nullptr;         // the one that is drawn on

    struct Label {
        stage::Item* item;
        stage::Text* cisloText;
    };
    void moveCursors(double cas, double value);

    const Extent extent;
    stage::Item &osaX, &osaY,  // the axes
        &MCpaprsekDilky,       // their marks
        &MCpaprsekGraf;        // the traces
    std::vector<Label> labelsX, labelsY;
    stage::Item &osaCisloX, &osaCisloY;                // captions of the axes
    stage::Item &MCcarkovanaX, &MCcarkovanaY, &MCbod;  // the cursors, where they cross
};

}  // namespace mech_pohyb
