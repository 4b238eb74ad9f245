// Vessels, the liquid in them and the streams between them. Px.
//
// A vessel closes around what is in it: the liquid lies at the back, then comes what dips in, over
// it a veil of the same liquid, and the wall in front of all.
#pragma once

#include <vector>

#include "stage/item.h"
#include "stage/palette.h"

namespace kit {

// The inner face of a vessel, drawn so that the liquid lies at its left hand: from the left rim
// down, along the floor and up to the right rim. A pipe has two, one along each side.
using Face = std::vector<stage::Point>;

// The face of an upright vessel with this inside, the corners of its floor rounded.
Face beaker(const stage::Rect& inside, double corner = 6);

// The wall outside a face, with a rim at each end; glass has a white streak along its left side.
void glassWall(stage::Drawing&, const Face&, double thickness = 5);
// The same along a part of a vessel, without the tint of glass between the two ends.
void glassPart(stage::Drawing&, const Face&, double thickness = 5);
void metalWall(stage::Drawing&, const Face&, double thickness = 5,
               stage::Colour = stage::palette::steel);

// The liquid in a face (its ends are joined) from the floor up to `level`, with a line on its
// surface. `turn`: degrees by which the item it is drawn on is turned, for the surface stays level;
// `level` then counts along the upright through the item's origin.
void liquid(stage::Drawing&, const Face&, double level, stage::Colour = stage::palette::water,
            double turn = 0);
// The same liquid once more, over what is dipped in.
void veil(stage::Drawing&, const Face&, double level, stage::Colour = stage::palette::water,
          double turn = 0);
// The level at which the liquid fills `area` px² of the face.
double levelOf(const Face&, double area, double turn = 0);

// A stream that leaves a lip sideways, or falls straight down, and gets thinner on its way to the
// surface (or the floor) that it ends on.
void stream(stage::Drawing&, stage::Point lip, stage::Point end, double width = 8,
            stage::Colour = stage::palette::water);

// Liquid as an item: its height is its depth, counted from the face's lowest place.
class Liquid : public stage::Item {
public:
    enum Layer { behind, over };  // what is dipped in
    explicit Liquid(Face, Layer = behind, stage::Colour = stage::palette::water);
    void setHeight(double) override;

protected:
    std::optional<stage::Rect> box() const override;

private:
    const Face face;
    const Layer layer;
    const stage::Colour colour;
    stage::Rect inside;
    double depth = 0;
};

}  // namespace kit
