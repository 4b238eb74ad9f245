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
class Paprsek : public stage::Item {
public:
    explicit Paprsek(const MCvysvetleni_49&);

    void nastaveni();  // it grows from the thing's tip
    void kresleni();   // a step
    void zastavit();
    void nakreslit();  // whole, at once
    bool roste() const { return akce; }

protected:
    virtual std::vector<stage::Point> lomy() const = 0;  // where it is bent, the eyepiece last
    virtual void minul(double /*x*/, bool /*zpet*/) {}   // so far it has come, or back again
    virtual void hotovo() {}                             // it is complete

    const MCvysvetleni_49& vysvetleni;

private:
    void styl();
    void kOku(stage::Point lom);  // on from the eyepiece

    bool akce = false;
    unsigned pozice = 0;  // bends passed; from the eyepiece on it is dashed
    kit::GrowingRay konec;
    kit::DashPen carky;
};

// Parallel to the axis, then through the objective's focus. It shows the images as it passes them.
class MCpaprsek1_60 : public Paprsek {
public:
    MCpaprsek1_60(const MCvysvetleni_49& v, std::function<void()> hotovo)
        : Paprsek(v), poUkonceni(std::move(hotovo)) {}

private:
    std::vector<stage::Point> lomy() const override;
    void minul(double x, bool zpet) override;
    void hotovo() override { poUkonceni(); }

    const std::function<void()> poUkonceni;
};

// Straight through the objective's middle.
class MCpaprsek2_61 : public Paprsek {
public:
    using Paprsek::Paprsek;

private:
    std::vector<stage::Point> lomy() const override;
};

class MCvysvetleni_49 : public stage::Item {
public:
    // `hotovo` follows when the first ray is complete.
    explicit MCvysvetleni_49(std::function<void()> hotovo);

    void vypocet();    // the images, for the lenses where they stand now
    void zacni();      // the rays start from the thing
    void rust();       // a step of those that still grow; the first one lets them start
    void nakreslit();  // both rays and both images, whole

    // Its card, in px: about the axis, and to the left of the thing.
    static constexpr double sirka = 396, nahore = 92, dole = 126, okraj = 34;
    static constexpr double prirustek = 60.0 / 24;  // px a tick that a ray grows
    static constexpr unsigned pokolika = 8;         // a dash has one step more than this
    static constexpr double presah = 20;            // px: the dashes run past the image by so much

    stage::Point vrchol() const { return {0, MCpredmet.y}; }  // the thing's tip

private:
    stage::Item& sipka(const std::string& name, stage::Colour);
    void nakresliCocky();
    void nakresliOko();

    // From bottom to top.
    stage::Item& MCosa = add("MCosa");
    stage::Item& MCpaprsek3 = add("MCpaprsek3");  // the light that falls on the thing

public:
    // What stands on the tube moves with it.
    stage::Item& MCoko = add("MCoko");
    stage::Item& MCspojka1 = add("MCspojka1");    // the objective...
    stage::Item& MCohnisko1 = add("MCohnisko1");  // ... with its foci, the thing's side first
    stage::Item& MCohnisko12 = add("MCohnisko12");
    stage::Item& MCspojka2 = add("MCspojka2");    // the eyepiece...
    stage::Item& MCohnisko2 = add("MCohnisko2");  // ... with the focus on the thing's side

private:
    stage::Item& MCpredmet = add("MCpredmet");

public:
    stage::Item& MCobraz1 = sipka("MCobraz1", 0x2367C9);  // in the tube
    stage::Item& MCobraz2 = sipka("MCobraz2", 0x8E44AD);  // as the eye sees it
    stage::Point lom1;                                    // where the first ray meets the eyepiece
    stage::Point lom2;                                    // and the second one

private:
    MCpaprsek1_60& MCpaprsek1;
    MCpaprsek2_61& MCpaprsek2;
    bool zacato = false;
};

}  // namespace opt_mikroskop
