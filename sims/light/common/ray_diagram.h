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
    int ohnisko;           // px: the focal length at the start
    int a1;                // px: the object's distance at the start
    double height;         // px: the object's height at the start
    double controlsX = 6;  // px: of the card with them
    std::vector<RayDetails> rays;
    // Holds the object's height to what the mirror can take.
    std::function<void()> limitHeight = [] {};
};

// What each lens or mirror does in its own way.
struct OpticsWork {
    std::function<void()> placeMarks;             // its marks, and what it looks like now
    std::function<std::vector<RayPath>()> paths;  // of the principal rays
    // The ray through the pointer and the object's tip.
    std::function<void(stage::Drawing&, stage::Point)> drawPointerRay;
    std::function<void()> limitHeight = [] {};
};

class RayDiagram {
public:
    static constexpr double maxX = 640, maxY = 400, osaY = 200;  // px: the edges, the axis

    RayDiagram(stage::Module& scene, const Optics&, OpticsWork);
    void zmena_a1();  // the object's distance is another one
    void zmena_f();   // the focal length
    void zmena_y();   // the object's height
    void vypocet();   // the image anew
    void paprsky();   // the principal rays anew
    void vymazat();   // all rays, and the image
    // Everything that exists now is there on this screen of the scene alone.
    void belongTo(int frame);
    void leave();  // for another screen
    void enter();  // on this one again, or for the first time

    double osaX = 320;  // px: the x of the lens's middle or the mirror's vertex
    int ohnisko;        // px: the focal length
    int polomer = 0;    // px: twice the focal length
    int a1;             // px: the object's distance
    double y1;          // px: the object's height
    double a2 = 0;      // px: the image's distance
    double Z = -1;      // the magnification
    double cardRight;   // px: the right edge of the card in the lower left corner
    // A mark on the axis. Its letter stands below it, or beside that to the left (-1) or right (1),
    // where no ray goes through the mark.
    stage::Item& addMark(const std::string& name, const char* letter, int side = 0);
    // Its letter steps below those beside it where they would run into one another.
    void placeFocus(stage::Item& mark, double x);
    stage::Point objectTip() const { return MCkrizek1.place(); }
    // Far away if the object stands in the focus, whose rays leave parallel.
    stage::Point imageTip() const;
    bool hasImage = true;  // the image stands somewhere
    std::vector<std::unique_ptr<PrincipalRay>> rays;
    // The handles for the object's distance and height, and the pointer.
    stage::Item &MCukazovatkoH, &MCukazovatkoV, &MCukazovatko;
    stage::Rect rectH, rectV;  // where the handles may go
    InfoPanel& MCpanel;

private:
    stage::Text& addReadout(stage::Item& card, const std::string& name, const char* quantity,
                            double x, double y, double valueOffset);
    void addControls(const Optics&);
    void addFocalLength(double x);  // the controls of the focal length, from there on
    void fillPanel();
    void addHandles();
    void addPointer();  // by which the user sends a ray
    void chooseObject(int kind);
    void placeImage();
    void writeFormulas(bool isFinite);
    void showImage(bool);
    std::string withUnit(double) const;

    stage::Module& scene;
    const bool converges, reflects;
    const OpticsWork work;
    // Of the object and the image: the layer, the foot and the tip. Then the preview and the ray
    // through the pointer.
    stage::Item &MCdole1, &MCdole2, &MCkota1, &MCkrizek1, &MCkota2, &MCkrizek2, &MCpaprsekSedy,
        &MCpaprsekU;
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
    // As shown, in the chosen unit.
    double a1_vypocet = 0;
    double y1_vypocet = 0;
    double a2_vypocet = 0;
    double Z_vypocet = 0;
    double y2_vypocet = 0;
    bool POPRVE = true;          // the rays have yet to start
    bool zastavPaprsky = false;  // they halt at their ends
    int nahoda = 1;              // which figure stands there
};

// The figures that may stand on the axis, 40 px wide and 110 px high, their feet at (0, 0).
void drawObject(stage::Drawing&, int kind);

// The number of the exercise's page that is shown, in the row of buttons to the others.
void drawPageNumber(stage::Drawing&, const std::string& number, stage::Point);
constexpr stage::Point pageNumberSize{46, 38};  // px

// Where a ray that starts in the scene leaves it.
stage::Point toEdge(stage::Point from, stage::Point direction);
// On past `to` until no screen shows it; what ends within the scene ends there.
stage::Point beyondEdge(stage::Point from, stage::Point to);
// The direction of a line as light takes it, from left to right; never quite upright.
stage::Point rightwards(stage::Point direction);

}  // namespace kit
