// What is drawn on an item: fills and lines in the item's own px. It only grows, until clear().
// Setting a style moves nothing; a line without a style only moves the pen.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "stage/colour.h"
#include "stage/geometry.h"

namespace stage {

struct Stop {
    double at;  // 0..1 along the gradient
    Colour colour;
    double alpha = 1;
};

// Fits its box (turned about the box's middle) and is padded beyond the last stop.
struct Gradient {
    enum Kind { linear, radial };
    Kind kind = linear;
    std::vector<Stop> stops;
    Rect box;  // a linear gradient runs from left to right, a radial one from the middle to the rim
    double turn = 0;   // degrees; 90 runs from top to bottom
    double focus = 0;  // -1..1: where a radial gradient starts, along the turned x axis
};

enum class Cap { round, flat, square };
enum class Join { round, mitre, bevel };

struct LineStyle {
    double width = 1;  // px; never thinner than one pixel of the screen
    Colour colour = 0;
    double alpha = 1;
    Cap cap = Cap::round;
    Join join = Join::round;
    bool scales = true;  // false: as wide on the screen whatever the item's scale
};

class Pixels;

class Drawing {
public:
    Drawing();
    ~Drawing();
    Drawing(const Drawing&);
    Drawing& operator=(const Drawing&);

    // Drops everything drawn, the styles too, and puts the pen at (0, 0).
    void clear();
    bool empty() const;

    // Styles, for what is drawn from here on. The line style may change within one path and one
    // fill.
    Drawing& line(double width, Colour colour = 0, double alpha = 1);
    Drawing& line(const LineStyle&);
    Drawing& noLine();
    // A fill takes in every outline until the next fill or endFill; where outlines overlap it
    // leaves holes (even-odd), and it closes each by itself. Lines with alpha 0 still bound it.
    Drawing& fill(Colour, double alpha = 1);
    Drawing& fill(const Gradient&);
    Drawing& endFill();

    // The pen.
    Point pen() const;
    Drawing& moveTo(double x, double y);
    Drawing& moveTo(Point p) { return moveTo(p.x, p.y); }
    Drawing& lineTo(double x, double y);
    Drawing& lineTo(Point p) { return lineTo(p.x, p.y); }
    Drawing& curveTo(double controlX, double controlY, double x, double y);  // quadratic
    Drawing& curveTo(Point control, Point to) { return curveTo(control.x, control.y, to.x, to.y); }
    Drawing& cubicTo(double x1, double y1, double x2, double y2, double x, double y);
    Drawing& cubicTo(Point first, Point second, Point to) {
        return cubicTo(first.x, first.y, second.x, second.y, to.x, to.y);
    }

    // Whole figures. Centres, radii and degrees.
    Drawing& arc(double x, double y, double radius, double from, double to);  // begins with a move
    Drawing& sector(Point middle, double radius, double from, double to);
    // Strokes all around, as a dial's marks or a wheel's spokes; `first`: the first one's angle.
    Drawing& rays(Point middle, double inner, double outer, int count, double first = 0);
    Drawing& circle(double x, double y, double radius);
    Drawing& circle(Point middle, double radius) { return circle(middle.x, middle.y, radius); }
    Drawing& ellipse(double x, double y, double radiusX, double radiusY);
    Drawing& rect(double x, double y, double width, double height);
    Drawing& roundRect(double x, double y, double width, double height, double radius);
    Drawing& polygon(const std::vector<Point>&);   // closed
    Drawing& polyline(const std::vector<Point>&);  // open
    Drawing& star(double x, double y, int points, double outer, double inner, double turn = 0);
    Drawing& gear(double x, double y, int teeth, double outer, double inner, double turn = 0);
    // An outline in the SVG path notation (M L H V C S Q T A Z, small letters relative), moved and
    // scaled. A wrong letter ends it there.
    Drawing& path(std::string_view svg, double x = 0, double y = 0, double scale = 1);
    // The pixels must come from std::make_shared: they may be painted, and freed, after the
    // simulation's file is closed.
    Drawing& image(std::shared_ptr<const Pixels>, const Rect&);
    // Everything another drawing holds, as it stands now: placed by a matrix, or with the middle of
    // its bounds at a point.
    Drawing& add(const Drawing&, const Matrix& = {});
    Drawing& addCentred(const Drawing&, Point middle);

    // Around the geometry: lines count without their width; fills and lines of alpha 0 count too.
    bool hasBounds() const;
    Rect bounds() const;
    Rect boundsThrough(const Matrix&) const;  // exact for a turned drawing
    // Whether a finger at this place meets something drawn. Fills and lines of alpha 0 count too.
    bool contains(Point) const;

    struct Data;  // for the painter
    const Data& data() const;

private:
    Data& change();
    std::unique_ptr<Data> own;  // none: nothing is drawn
};

}  // namespace stage
