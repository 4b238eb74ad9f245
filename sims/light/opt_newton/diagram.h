// The diagram of the telescope: two rays construct themselves from the far thing to the eye, then
// the eyepiece moves up and down by itself. Sliders bend the concave mirror and move the eyepiece.
#pragma once

#include "common/steps.h"
#include "sims/light/common/growing_ray.h"
#include "sims/light/opt_newton/mirrors.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_newton {

constexpr stage::SceneSize sceneSize{640, 400};

// What the diagram uses of the scene that it stands in.
struct Surroundings {
    std::array<stage::Colour, 2> colours;  // of the rays
    std::array<stage::Item*, 2> layers;    // the scene's own layers, for the light on its way
    stage::Item& MCdorvel;                 // the far thing: the light starts at its origin
    stage::Film& tlacitkoW;                // lets the eyepiece move and rest
};

class MCvysvetleni_4 : public stage::Item {
public:
    explicit MCvysvetleni_4(const Surroundings&);

    void restart();  // the construction, with the sliders as they stand
    void run(bool);  // the eyepiece moves, or rests
    bool runs() const { return kreslitVysvetleni; }

private:
    struct Layer {
        stage::Item& item;
        stage::Colour colour;
        void renew();  // clears it and sets its line style
    };

    void addFoci();
    void addSliders();

    void nastaveni();
    void zmenaZrcadla();  // bends the concave mirror as its slider says
    void nakreslit(bool withRays);
    void drawRays();
    void dashToFocus(int ray);
    void drawTube();
    void drawEyepieceTube();
    void zmenaCocky(bool withRays);  // moves the eyepiece as its slider says
    void drawEyepieceRays();
    void moveEyepiece();
    void showControls(bool);

    void prepareConstruction();
    void setOut(int ray, stage::Point from, stage::Point velocity);
    bool growTo(const std::array<stage::Point, 2>& goals, int which);
    void finish();

    const Surroundings surroundings;
    Mirrors mirrors{650};  // px: the concave one's parameter at the start
    Eyepiece eyepiece{mirrors, 0};
    bool kreslitVysvetleni = false;  // the eyepiece moves by itself
    kit::Steps construction;
    double posunScroll = 0.3;  // of the eyepiece's slider, a tick
    kit::DashPen dashPen;      // one piece drawn, one left out; it runs on from line to line

    stage::Item &stand = add("stand"), &tube = add("tube");
    stage::Item& MCpaprsekZrcadlo = add("MCpaprsekZrcadlo");  // the concave mirror
    stage::Item& MCodrazZrcadlo = add("MCodrazZrcadlo");      // the flat one
    stage::Item &eyepieceTube = add("eyepieceTube"), &MCcocka = add("MCcocka");
    // What one sees, and the two images before it.
    stage::Item &MCdorvelObraz = add("MCdorvelObraz"), &MCdorvel1 = add("MCdorvel1"),
                &MCdorvel2 = add("MCdorvel2");
    std::array<Layer, 2> layers;          // for the rays up to the flat mirror
    std::array<Layer, 2> layersBeyond;    // and from there
    std::array<kit::GrowingRay, 2> rays;  // those that construct themselves
    // F1, F2 and F'.
    stage::Item &MCohnisko1 = add("MCohnisko1"), &MCohnisko2 = add("MCohnisko2"),
                &MCohnisko22 = add("MCohnisko22"), &lettersF22 = MCohnisko22.add("letters");
    stage::Item& MCoko = add("MCoko");  // the eye that looks in
    stage::Item &desk = add("desk"), &card = add("card");
    // Bends the concave mirror, moves the eyepiece.
    stage::Slider &MCscroll1 = add<stage::Slider>("MCscroll1", 180),
                  &MCscroll2 = add<stage::Slider>("MCscroll2", 40);
    stage::EveryFrame akceKresleni, zmenaOhniska;  // the construction, then the eyepiece
};

}  // namespace opt_newton
