// Numbers among formulas: v_0 = 50.0 m/s, or 0.5 + 0.04 = 0.54 mm. Each part stands right behind
// the one before, however long that has become.
#pragma once

#include <string>
#include <vector>

#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

struct ReadoutStyle {
    double size = 0;  // px of the letters; 0: by the scene's height
    stage::Colour colour = stage::palette::ink;
    double symbolWidth = 0;  // px at least, so that the values of several rows begin in one line
};

// A line written from left to right. Its formulas belong to the fields beside them: they hide and
// move with them.
//   kit::Equation sum{*this, 20, 340};
//   stage::Text &a = sum.field("a"), &b = sum.write("+").field("b");
//   ... and after their texts have changed:
//   sum.lineUp();
class Equation {
public:
    Equation(stage::Item& parent, double x, double y, const ReadoutStyle& = {});
    Equation& write(const std::string& formula);
    stage::Text& field(const std::string& name, bool bold = true);

    void lineUp() const;  // several fields, each behind what stands before it

    ReadoutStyle style;  // of what is written next

private:
    struct Field {
        stage::Text* text;
        stage::Item* behind;  // what is written there keeps to the text's end by itself
        double width;         // px that it takes up
    };
    stage::Item& parent;
    const stage::Point start;
    stage::Drawing before;  // what stands before the first field
    double beforeWidth = 0;
    std::vector<Field> fields;
};

// `symbol` = a text that holds number and unit, like "4.3 m.s"; the unit's exponent, "-1", follows.
stage::Text& addReadout(stage::Item& parent, const std::string& name, const std::string& symbol,
                        const std::string& exponent, double x, double y, const ReadoutStyle& = {});

// `symbol` = a number alone, its unit (a formula) behind it.
stage::Text& addValue(stage::Item& parent, const std::string& name, const std::string& symbol,
                      const std::string& unit, double x, double y, const ReadoutStyle& = {});

// Writes "= 4.3 MPa" with the number alone in bold; the field itself is not bold.
void setReadout(stage::Text&, const std::string&);

}  // namespace kit
