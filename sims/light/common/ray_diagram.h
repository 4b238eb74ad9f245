// The diagram in which a lens or a mirror forms the image of an object: the optical axis, the
// object with the handles for its distance and height, the focal length, the image with its
// numbers, the rays that construct it, and a pointer from which the user sends a ray of his own.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "common/info_panel.h"
#include "sims/light/common/principal_ray.h"
#include "stage/controls/choice.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

struct Optics {
    bool converges;
    bool reflects;
    double ohnisko;  // px: the focal length at the start
    int a1;          // px: the object's distance at the start
    double height;   // px: the object's height at the start
};

// What a lens makes of an object, and a mirror near its axis: 1/a + 1/a' = 1/f, with f below 0 for
// those that spread the light. The image is Z = -a'/a times as high; below 0 it stands on its head.
constexpr double imageDistance(double a, double f) { return f * a / (a - f); }

// What each lens or mirror does in its own way.
struct OpticsWork {
    std::function<void()> placeMarks;             // its marks, and what it looks like now
    std::function<std::vector<RayPath>()> paths;  // of the principal rays
    // The ray through the pointer and the object's tip.
    std::function<void(stage::Drawing&, stage::Point)> drawPointerRay;
    // Says by limitHeight() what object the mirror can take.
    std::function<void()> zjistiMaxVelikost = [] {};
};

class RayDiagram {
public:
    static constexpr stage::SceneSize sceneSize{640, 400};
    static constexpr double maxX = sceneSize.width, maxY = sceneSize.height;  // px: the edges
    static constexpr double osaY = maxY / 2;                                  // px: the axis
    static constexpr double handleSize = 30;                                  // px
    static constexpr double cardX = 6;      // px: of the card in the lower left corner
    static constexpr double errorsY = 354;  // px: of a mirror's card with its errors

    RayDiagram(stage::Module& scene, const Optics&, OpticsWork);
    // All items that exist now are shown on this frame of the scene only.
    void belongTo(int frame);
    void leave();               // for another screen
    void enter();               // on this one again, or for the first time
    void moveVertex(double x);  // of the mirror, which pushes the object along
    // The object is at most so high, px; its handle can be drawn up to `reach`.
    void limitHeight(double most, double reach);

    stage::Point vertex() const { return {osaX, osaY}; }  // of the mirror, or the lens's middle
    double ohnisko() const;                               // px: the focal length
    double polomer() const { return 2 * ohnisko(); }      // px: a mirror's radius of curvature
    stage::Point objectTip() const { return MCkrizek1.place(); }
    // Far away if the object stands in the focus, whose rays leave parallel.
    stage::Point imageTip() const;
    bool hasImage() const { return imageExists; }  // false for an object in the focus

    // A mark on the axis. Its letter stands below it, or beside that to the left (-1) or right (1),
    // where no ray goes through the mark.
    stage::Item& addMark(const std::string& name, const char* letter, int side = 0);
    // Moves the mark of a focus. Its letter steps down where it would run into its neighbours.
    void placeFocus(stage::Item& mark, double x);
    // Moves the mark at 2f. Its letters stand on its other side where the picture's edge would cut
    // them: "2F" would read "F".
    void placeCentre(stage::Item& mark, double x);
    // Above all that exists now but the height's handle, which stands at its edge.
    void raisePanel();

    stage::Item& MCukazovatkoH;  // the lowest of the handles, for the object's distance

private:
    stage::Text& addReadout(stage::Item& card, const std::string& name, const char* quantity,
                            double x, double y, double valueOffset);
    void drawMarks();  // at the foot and the tip of the object, and of its image
    void addControls(double focalLength);
    void addFocalLength(double x, double focalLength);  // its controls, from this x on
    void fillPanel();
    void addHandles(const Optics&);
    void addPointer();  // by which the user sends a ray
    void chooseObject(int kind);
    double heightHandleX() const;
    double cornerCardY() const;  // of the card in the lower left corner

    int a1() const { return int(osaX - MCukazovatkoH.x); }  // px: the object's distance
    double y1() const { return osaY - MCukazovatkoV.y; }    // px: its height
    void zmena_a1();                                        // the object's distance is another one
    void zmena_f();                                         // the focal length
    void zmena_y();                                         // its height
    void update();                                          // after any of these changes
    void vypocet();                                         // the image anew
    void paprsky();                                         // the principal rays anew
    void vymazat();                                         // all rays, and the image
    void placeImage(double a2, double Z);
    void writeFormulas(double a2_vypocet, double Z_vypocet);
    void showImage(bool);
    std::string withUnit(double) const;

    InfoPanel& MCpanel;
    stage::Module& scene;
    const bool converges, reflects;
    const OpticsWork work;
    const bool isConcave = reflects && converges, isConvex = reflects && !converges;
    double osaX = 320;                          // px: the vertex's x
    stage::Item &MCukazovatkoV, &MCukazovatko;  // the handle for the object's height; the pointer
    stage::Rect rectH, rectV;                   // where the handles may go
    std::vector<std::unique_ptr<PrincipalRay>> rays;
    stage::Item &MCdole1, &MCdole2,  // the layers of the object and of the image
        &MCkota1, &MCkrizek1,        // the object's foot and tip
        &MCkota2, &MCkrizek2,        // the image's
        &MCpaprsekSedy,              // the preview of all rays
        &MCpaprsekU;                 // the ray through the pointer
    stage::Film *MCpredmet = nullptr, *MCobraz = nullptr;  // the figure, and its image
    stage::Film &bObraz, &bZmena;                          // show the image, change the figure
    // The focal length and its unit.
    stage::Slider& MCscroll1;
    stage::Stepper& MCciselnik1;
    stage::ComboBox& ComboBox1;
    stage::Text *aText, *yText, *rText, *a2Text, *ZText, *y2Text;
    // The formulas' numerators, denominators and results.
    struct {
        stage::Text *citatel1, *jmenovatel1, *vysledek1, *citatel2, *jmenovatel2, *vysledek2,
            *vysledek3;
    } vzorce{};
    bool imageExists = true;
    bool POPRVE = true;          // the rays have yet to start
    bool zastavPaprsky = false;  // they halt at their ends
    int nahoda = 1;              // which figure stands there
};

// The figures that may stand on the axis, their feet at (0, 0): a candle (1) and a tulip (2).
constexpr double puvW = 40, puvH = 110;  // px: the size they are drawn with
void drawObject(stage::Drawing&, int kind);

// The page of an exercise has its number in a row with the others': pressed on its own frame, and
// on the others, from `first` to `last`, a button that leads there.
void addPageNumber(stage::Module& scene, stage::Item& page, const std::string& button,
                   const std::string& number, int frame, int first, int last);

// Where a ray leaves the picture: at the edge of the screen, whatever its shape.
stage::Point toEdge(stage::Point from, stage::Point direction);
// Moves `to`, where a line leaves the picture, on past the edges of every screen; an end within the
// picture stays.
stage::Point beyondEdge(stage::Point from, stage::Point to);
// The direction of a line as light takes it, from left to right; never quite upright.
stage::Point rightwards(stage::Point direction);

}  // namespace kit
