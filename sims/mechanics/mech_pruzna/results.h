// The results window: a drawer with the numbers of the last collision, its momenta as arrows laid
// head to tail, and the shares of its kinetic energy.
#pragma once

#include "sims/mechanics/mech_pruzna/model.h"
#include "stage/controls/button.h"
#include "stage/film.h"

namespace collision {

class Results : public stage::Item {  // MCtabulka
public:
    explicit Results(Kind);

    void write(const std::string& field, const std::string& text);
    void writeMass(int i, double mass);
    void writeSpeed(const std::string& field, double speed);
    void clearSpeeds();

    void vytvorTabulku(const Coins& before, const Coins& after);  // shows a collision

private:
    void buildCard();
    void addReadouts();
    void addDiagrams();
    void addHandle();
    void drawFormula(const char* formula, stage::Point, double size, stage::Colour);

    using PerCoin = std::array<double, 2>;  // a quantity of coin 1 and of coin 2

    // Heights of a pair of momentum arrows, px from the top of the results.
    struct Levels {
        double shared;        // for arrows of one direction
        double upper, lower;  // for arrows against each other
    };

    void writeMomenta(const std::string& p1, const std::string& sign, const std::string& p2,
                      PerCoin);
    double drawMomenta(const char* const (&names)[2], PerCoin, double perPx, const Levels&);
    // Draws one of the arrows.
    void nakresliKotu(const std::string& name, stage::Colour, stage::Point tip, double length,
                      bool pointsLeft);
    void drawEnergies(const std::string& name, double share, stage::Colour first,
                      stage::Colour second);
    double arrowRoom() const { return kind == Kind::elastic ? 385 : 306; }  // px
    double barLength() const { return kind == Kind::elastic ? 385 : 463; }  // px

    const Kind kind;
    stage::Item &MCtabulka2, &MCvysledek;  // the open drawer and its contents
    stage::Button& Bvysledek;              // its handle
};

}  // namespace collision
