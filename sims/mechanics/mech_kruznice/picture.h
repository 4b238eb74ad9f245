// What moves and grows: the circle with its vectors, the graph, and the magnifier that scales both.
#pragma once

#include <vector>

#include "sims/mechanics/mech_kruznice/model.h"
#include "stage/film.h"
#include "stage/text.h"

namespace mech_kruznice {

enum class Quantity { position, velocity, acceleration };  // which one is shown

constexpr stage::Point origin{470, 220};  // px: where the graph's axes meet

class Picture {
public:
    Picture(stage::Item& scene, const Model&);

    Quantity quantity = Quantity::position;

    void nakresliSouradnice();  // the circle's axes, once
    void nastaveniNakresli();   // what stands still during a run, and the start positions
    void draw();                // what moves
    void nastavOsuY();          // ticks and labels of the value axis
    // The scale bar, above the first choice's place.
    void nastavVelikostRychlostZrychleni(stage::Point firstChoice);

    // --- The magnifier: position 1x, velocity up to 6x, acceleration up to 36x.
    void zoom(int levels) { lupa1 += levels; }
    void ukazatLupu();  // lowers it until the curves fit
    bool canZoomIn() const;
    bool canZoomOut() const { return quantity != Quantity::position && lupa1 > 1; }

private:
    struct Label {  // on an axis
        stage::Item* item;
        stage::Text* text;
    };

    void drawVector(stage::Point point);
    std::vector<Label> addTimeLabels();
    Label addLabel(const std::string& name, const std::string& child, stage::TextFormat::Align);
    stage::Item& addArrowHead(const std::string& name, stage::Colour, double degrees = 0);
    double meritkoUsek() const;                  // px that one second takes on the time axis
    double r_sinus() const;                      // px: the curves' height at magnification 1
    double lupa() const { return lupa(lupa1); }  // the magnification
    double lupa(int level) const;
    double posunSinus() const;  // px that the curves run ahead

    stage::Item& scene;
    const Model& model;

    int lupa1 = 1;  // magnification level, 1..6; acceleration is magnified by its square

    // From bottom to top.
    stage::Item &MCsinus1, &MCsinus2;  // curves of the x and the y component
    stage::Item& fade;                 // fades their ends
    std::vector<Label> timeLabels;     // whole seconds along the time axis
    stage::Item& MCskryt;              // hides curves and times left of the value axis
    // MCkruznice: the circles, MCgrafKruznice: their axes, MCgrafSinus: the graph's axes,
    // MCgrafDilky: its ticks, MCvelikost: the scale bar.
    stage::Item &MCkruznice, &MCgrafKruznice, &MCgrafSinus, &MCgrafDilky, &MCvelikost;
    stage::Item &MCcara, &MCcaraX, &MCcaraY;  // lines through the curves' current points
    // Arrowheads of the axes.
    stage::Item &MCkotaXkruznice, &MCkotaYkruznice, &MCkotaXsinus, &MCkotaYsinus;
    stage::Item& MCsekunda;   // the time axis's name,
    stage::Film& MCjednotka;  // the value axis's by quantity
    std::vector<Label> valueLabels, negativeLabels;
    Label MCcas00;                                           // 0 s while the graph stands
    stage::Item& MCbod;                                      // the moving point
    stage::Item& MCgrafVektory;                              // the vectors,
    stage::Item &MCkotaB, &MCkotaR, &MCkota;                 // and their arrowheads
    stage::Item &MCbod1, &MCbod2;                            // on the curves
    stage::Item &MCkotaVelikost, &MCrychlost, &MCzrychleni;  // end and captions of the scale bar
};

}  // namespace mech_kruznice
