// Two lenses make a telescope. Light of a far thing comes in parallel; the objective gathers it in
// its focus to a small image, upside down; the eyepiece, whose own focus lies there too, sends it
// on parallel again, but steeper: whoever looks in sees the thing f1 / f2 times as large.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "common/steps.h"
#include "sims/light/common/growing_ray.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit {

// Both lenses stand on the axis y = 0, and light runs to the right. All in px.
struct TwoLenses {
    double c1;     // x of the objective
    double f12;    // x of its focus, behind it
    double c2;     // x of the eyepiece
    double f22;    // x of its image-side focus: behind one that gathers light, else before it
    double slope;  // of the beam that comes in, downwards

    // The thing's tip in the objective's image, which is the eyepiece's object.
    stage::Point objectiveImage() const { return {f12, (f12 - c1) * slope}; }
    // By the eyepiece: Z = f / (f - a), the object standing a before it.
    double magnification() const { return (f22 - c2) / (f22 - c2 - (c2 - f12)); }
    // The same tip as the eye sees it.
    stage::Point finalImage() const {
        return {c2 - (c2 - f12) * magnification(), objectiveImage().y * magnification()};
    }
};

constexpr stage::SceneSize telescopeScene{640, 400};
constexpr stage::Rect diagramCard{8, 146, 624, 198};  // px of the scene: the diagram's card
using RayColours = std::array<stage::Colour, 5>;

// What sets one telescope's diagram apart from another's.
struct DiagramDetails {
    stage::Point origin;  // on the scene: where the beam comes in on the axis, the diagram's origin
    double scale;         // px of the scene in a px of the diagram
    double objectiveHeight;              // px
    double eyepieceHeight;               // px
    TwoLenses lenses;                    // as they stand with the slider at 0
    double eyepieceFocus;                // px: x of the eyepiece's object-side focus
    const char* objectiveImage;          // the name of the objective's image
    const char* finalImage;              // and of what the eye sees
    void (*drawThing)(stage::Drawing&);  // the far thing
    stage::Point eye;                    // whoever looks in
    double f1ArrowY;                     // px: of the objective's focal length
    double f2ArrowY;                     // px: of the eyepiece's
    double distanceArrowY;               // px: of the distance of the lenses
    stage::Point magnificationAt;        // px: the left upper corner of the magnification
    double belowF22;                     // px: so far below the focus F2' its letters stand
};

// The diagram. It constructs itself ray by ray, or is there at once.
class TelescopeDiagram : public stage::Item {
public:
    TelescopeDiagram(const RayColours&, const DiagramDetails&);

    // With the objective moved by so much, px:
    void construct(double shift);  // from the start, while kreslitVysvetleni is set
    void show(double shift);       // all of it at once
    void showCoincidence(bool);    // the marks and formulas for both foci in one place

    bool kreslitVysvetleni = false;  // it runs
    std::function<void()> whenDone;  // the construction is complete

protected:
    struct Ray {
        stage::Colour colour;
        stage::Item& layer;
        GrowingRay line;
        stage::Point atObjective;
        stage::Point atEyepiece;

        void setLook(double width, stage::Colour);  // from here on
    };

    virtual void prepareConstruction() = 0;  // its steps
    virtual void nakreslit() = 0;            // what the eyepiece does, at once
    // Parts of the construction.
    bool drawBeam();  // a step towards the objective; says whether it is reached
    // The last steps: light leaves the eyepiece, and dashes lead back from there towards the final
    // image. Past formulaX the magnification is told, past endX the construction is complete.
    void addWayBack(double formulaX, double endX);
    void drawExit();            // out of the eyepiece, at once
    void returnToEyepiece();    // moves the rays' ends there without a line
    void dashBack(double toX);  // all the dashes that lead to the final image, to this x
    void dashOn();              // a step of dashes on all rays

    static constexpr unsigned pokolika = 2;  // for DashPen: a dash has one step more

    static constexpr double rychlost = 80;  // px/s: of the growing rays
    // px: a ray grows so much in a tick, and so long is a step of the dashes.
    static constexpr double step = rychlost / telescopeScene.framesPerSecond;

    const DiagramDetails details;
    TwoLenses lenses;  // as they stand now
    Steps construction;
    DashPen dashPen{pokolika};
    stage::Item &MCobraz2 = add(details.finalImage), &MCobraz1 = add(details.objectiveImage);
    stage::Item& arrival = add("arrival");  // the rays from the card's edge to where they grow on
    std::vector<Ray> rays;
    stage::Item& MCoko = add("MCoko");  // the eye that looks in
    // The objective and the eyepiece.
    stage::Item &MCcocka1 = add("MCcocka1"), &MCcocka2 = add("MCcocka2");
    // The marks F1', F2' (MCohnisko22) and F2 (MCohnisko2), and one for F1' and F2 in one place.
    stage::Item &MCohnisko12 = add("MCohnisko12"), &MCohnisko22 = add("MCohnisko22"),
                &MCohnisko2 = add("MCohnisko2"), &MCohniskoRovno = add("MCohniskoRovno");
    // Seen while both lie there: the lenses' distance d, the magnification (2), f1 (3) and f2 (4).
    stage::Item &MCvzorec = add("MCvzorec"), &MCvzorec2 = add("MCvzorec2"),
                &MCvzorec3 = add("MCvzorec3"), &MCvzorec4 = add("MCvzorec4");

private:
    std::vector<Ray> makeRays(const RayColours&);
    void nastaveni(double shift);  // the lenses and images; no ray is drawn yet
    void kresleni();               // a tick of the construction
    void addImages();
    void addLenses();
    void addFoci();
    void addFormulas();
    void addEye();
    double cardEdge(double y) const;
    void growBack();  // a step of the dashes that lead to the final image

    bool poprve = true;      // it has yet to tell its formulas
    double imageHeight = 0;  // px: of the images, unscaled
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslitVysvetleni) kresleni();
                                   }};
};

}  // namespace kit
