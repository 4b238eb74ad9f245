// Why a microscope enlarges so much: the objective throws an image of the small thing into the
// tube, larger and upside down, and the eyepiece is a magnifying glass through which one looks at
// that.
#pragma once

#include <functional>

#include "sims/light/common/growing_ray.h"
#include "stage/item.h"

namespace opt_mikroskop {

class MCvysvetleni_49;

// A ray that helps to find the images: through both lenses to the eye, and dashed from there back
// to where it seems to come from.
class Ray : public stage::Item {
public:
    explicit Ray(const MCvysvetleni_49&);

    void nastaveni();  // it grows from the thing's tip
    void kresleni();   // a step
    void zastavit();   // it grows no more
    void nakreslit();  // whole, at once
    bool grows() const { return akce; }

protected:
    virtual std::vector<stage::Point> bends() const = 0;  // where it is bent, the eyepiece last
    virtual void passed(double /*x*/, bool /*back*/) {}   // the ray has come to x, or back to it
    virtual void whenDone() {}                            // it is complete

    const MCvysvetleni_49& diagram;

private:
    void startLine();
    void drawToEye(stage::Point bend);  // on from the eyepiece

    bool akce = false;    // it grows
    unsigned pozice = 0;  // bends passed; from the eyepiece on it is dashed
    kit::GrowingRay line;
    kit::DashPen dashPen;
};

// Parallel to the axis, then through the objective's focus. It shows the images as it passes them.
class MCpaprsek1_60 : public Ray {
public:
    MCpaprsek1_60(const MCvysvetleni_49& diagram, std::function<void()> whenDone)
        : Ray(diagram), afterwards(std::move(whenDone)) {}

private:
    std::vector<stage::Point> bends() const override;
    void passed(double x, bool back) override;
    void whenDone() override { afterwards(); }

    const std::function<void()> afterwards;
};

// Straight through the objective's middle.
class MCpaprsek2_61 : public Ray {
public:
    using Ray::Ray;

private:
    std::vector<stage::Point> bends() const override;
};

class MCvysvetleni_49 : public stage::Item {
public:
    // `whenDone` follows when the first ray is complete.
    explicit MCvysvetleni_49(std::function<void()> whenDone);

    void vypocet(double posunJemny);  // lenses, eye and images, the tube being so much higher, px
    void start();                     // the rays start from the thing
    void grow();       // a step of the rays that aren't complete; starts them if start() hasn't
    void nakreslit();  // both rays and both images, whole

    // Its card, in px: about the axis, and to the left of the thing.
    static constexpr double width = 396, above = 92, below = 126, margin = 34;
    static constexpr double prirustek = 2.5;  // px a tick that a ray grows
    static constexpr unsigned pokolika = 8;   // a dash has one step more than this
    static constexpr double presah = 20;      // px: the dashes run past the image by so much

    stage::Point thingTip() const { return {0, MCpredmet.y}; }

private:
    stage::Item& addArrow(const std::string& name, stage::Colour);
    void drawLenses();
    void drawEye();

    // From bottom to top.
    stage::Item& MCosa = add("MCosa");            // the axis
    stage::Item& MCpaprsek3 = add("MCpaprsek3");  // the light that falls on the thing

public:
    stage::Item& MCoko = add("MCoko");            // the eye
    stage::Item& MCspojka1 = add("MCspojka1");    // the objective...
    stage::Item& MCohnisko1 = add("MCohnisko1");  // ... with its foci, the thing's side first
    stage::Item& MCohnisko12 = add("MCohnisko12");
    stage::Item& MCspojka2 = add("MCspojka2");    // the eyepiece...
    stage::Item& MCohnisko2 = add("MCohnisko2");  // ... with the focus on the thing's side

private:
    stage::Item& MCpredmet = add("MCpredmet");  // the thing

public:
    stage::Item& MCobraz1 = addArrow("MCobraz1", 0x2367C9);  // in the tube
    stage::Item& MCobraz2 = addArrow("MCobraz2", 0x8E44AD);  // as the eye sees it
    stage::Point bend1;  // where the first ray meets the eyepiece
    stage::Point bend2;  // and the second one

private:
    MCpaprsek1_60& MCpaprsek1;
    MCpaprsek2_61& MCpaprsek2;
    bool hasStarted = false;
};

}  // namespace opt_mikroskop
