// Things that come back in many simulations, drawn in one hand: a lit tone and a shaded one, and a
// thin darker outline. Sizes in px.
#pragma once

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit {

// A material under the app's light, which falls from the upper left.
struct Tone {
    stage::Colour lit, shaded, edge, shine;
};
Tone tone(stage::Colour material);

constexpr double thin = 0.75, edge = 1.25, strong = 2;  // the widths of outlines

// The shadow that a thing throws onto the ground before it; `foot` is the middle of its foot,
// `width` the foot's. Draw it first, then the thing. On a scene's ground: `backdrop.h`.
void shadow(stage::Drawing&, stage::Point foot, double width, double deepest = 12);
// A ball with its highlight.
void ball(stage::Drawing&, double x, double y, double radius, stage::Colour);
// A plus or a minus whose strokes reach `half` px to each side of its middle.
void sign(stage::Drawing&, stage::Point middle, double half, bool isPlus, const stage::LineStyle&);
// A white card, the ground of controls, readouts and graphs; its corners are best `Sizes::corner`.
void card(stage::Drawing&, const stage::Rect&, double corner = 10);
// An opaque card, which no stars or clouds shine through.
void solidCard(stage::Drawing&, const stage::Rect&, double corner = 10);
// A rounded plate, lit from above.
void plate(stage::Drawing&, const stage::Rect&, double radius, stage::Colour material);
// A block, its front face here and its back one moved by `depth`, up and to the right.
void box(stage::Drawing&, const stage::Rect& front, stage::Point depth, stage::Colour material);
// A rope or thread from one point to another.
void rope(stage::Drawing&, stage::Point from, stage::Point to, double width = 2);
// A grooved wheel that a rope runs over, without what holds it; the axle lies at (x, y).
void pulley(stage::Drawing&, double x, double y, double radius);
// A weight hanging from a hook; (x, y) is the hook's top. Its body is `size` wide.
void weight(stage::Drawing&, double x, double y, double size, stage::Colour material);
// A helical spring from (0, 0) down, with straight ends.
void spring(stage::Drawing&, double length, double width, int turns, double wire = 1.6);
// A wooden ruler lying along x from 0 to `length`, `height` high, its scale on the upper edge: a
// long mark every `step` px, `parts` parts between. `longest`: a long mark's part of the height.
void ruler(stage::Drawing&, double length, double height, double step, int parts,
           double longest = 0.5);
// The same standing upright at x = 0, numbered every 5 cm: from (0, 0) down with its scale on the
// left edge, or from (0, 0) up with its scale on the right one.
void standingRuler(stage::Drawing&, double length, double width, double centimetre, bool upward);
// A spoked wheel.
void wheel(stage::Drawing&, double x, double y, double radius, int spokes, double tyre);
// Kind 1 is a fir, 0 and 2 are broad-leaved trees in two greens; higher kinds repeat these.
void tree(stage::Drawing&, double x, double groundY, double height, int kind);
void house(stage::Drawing&, double x, double groundY, double height);
void cloud(stage::Drawing&, double x, double y, double width);
// Round on all sides, since it hangs tilted; its middle at (0, 0).
void tiltedCloud(stage::Drawing&, double width);
void stormCloud(stage::Drawing&, double x, double y, double width);
// A right hand seen from the side, closed around something at (0, 0); its sleeve goes `size` px to
// the right. The item's scale mirrors it.
void hand(stage::Drawing&, double size);

}  // namespace kit
