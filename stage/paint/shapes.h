// A drawing as areas of the screen, ready to be painted, and painted again wherever it moves to.
#pragma once

#include <memory>
#include <vector>

#include "stage/paint/content.h"
#include "stage/paint/shade.h"
#include "stage/paint/stroke.h"

namespace stage {

// How a drawing's px come to the screen.
struct View {
    View(const Transform& toScreen, const Content&, const Rect& screen, double sharpness);

    // A flat drawing of shapes of a usual size is prepared as if at (0, 0), and painted at an
    // offset.
    bool plain;
    Transform toScreen;  // less the offset
    Point offset;
    double sharpness;    // see Picture
    Rect screen;         // what can be seen; only that is prepared where the view isn't plain
    std::uint64_t hash;  // of all but the offset
};

struct Shape {  // of a mark
    Mark::Kind kind;
    std::size_t whole;                // shapes with the same number make one area
    std::size_t ring = 0, rings = 0;  // its first one, and how many
    Bounds box;
    std::uint64_t hash;
    Colour colour;  // as drawn; the item's change comes when it is painted
    double alpha;
    std::shared_ptr<const Shade> shade;  // none: one colour
};

struct Ring {
    std::size_t begin, end;  // its corners; the last one is the first again
    std::size_t run;         // its first run
    std::size_t joint;       // with the ring before, if it goes on from that
    bool goesOn;
    Bounds box;
};
constexpr std::size_t runLength = 16;  // edges of a ring that share a box

class Shapes {
public:
    // `change`: of the colours in shades.
    Shapes(const View& view, const ColourChange& change) : view(view), change(change) {}
    void follow(const Content&, const RampOf&);  // takes over what was added to the drawing

    bool isOpaque(std::size_t shape) const;                  // a fill that nothing shows through
    bool fills(std::size_t shape, const Bounds& box) const;  // it covers the whole box

    std::vector<Shape> all;   // one for each mark
    std::size_t settled = 0;  // the shapes before this one will never change again
    std::vector<Ring> rings;
    std::vector<Bounds> runs;
    std::vector<Point> corners;
    std::vector<Joint> joints;

private:
    void add(const Content&, std::size_t mark, const RampOf&);
    void outlineFill(const Content&, const Mark&);
    void outlineLine(const Content&, const Mark&, bool endsOpen);
    void takeRings(const Polylines&, const std::vector<std::optional<Joint>>&,
                   const Transform* toScreen);

    const View view;
    const ColourChange change;
    std::size_t verbs = 0;  // of the drawing when it was last followed
};

}  // namespace stage
