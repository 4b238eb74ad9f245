// A spherical mirror in a ray diagram. It reflects every ray exactly, so that rays far from the
// axis miss the image that the mirror equation gives.
#pragma once

#include "sims/light/common/ray_diagram.h"

namespace kit {

class Zrcadlo {
public:
    Zrcadlo(stage::Module& scene, const Optika&);
    void nastavTexty(const std::string& parabola, const std::string& paraxial,
                     const std::string& error);
    void posun(double vrchol);  // its vertex

    RayDiagram diagram;
    stage::Button& Bparabola;
    bool parabola = false;  // the parabola of the same focal length lies over it
    stage::Point C() const { return MC_C1.place(); }

private:
    struct Odraz {
        stage::Point vstup;  // where the ray comes in
        stage::Point bod;    // where it is reflected
        stage::Point smer;   // its way from there
        bool trefil;         // it meets the mirror
    };
    Odraz odraz(stage::Point kudy, stage::Point smer) const;
    stage::Point konec(stage::Point bod, stage::Point smer) const;  // of a reflected ray
    void znacky();
    void vytvorit_zrcadlo();
    void vytvorit_parabolu();
    std::vector<CestaPaprsku> cesty();
    void ukazovatko(stage::Drawing&, stage::Point);
    bool zdanlivy() const;  // the image lies behind the mirror

    const bool duty;      // concave: its middle lies before it
    const double strana;  // from the vertex to C: -1 to the left
    stage::Item &MCparabola, &MCzrcadlo, &MC_V, &MC_F1, &MC_C1;
    stage::Text &paraText, &chybaText, &Puhel2Text, &Puhel3Text;
};

// The glass behind a mirror: a band along a circle between two angles, in degrees.
void kresliSklo(stage::Drawing&, stage::Point stred, double polomer1, double polomer2, double od,
                double po);

// The same band's shadow: light comes from the left.
void kresliStin(stage::Drawing&, stage::Point stred, double polomer, double od, double po);

// Of a share of a right angle, in percent: the larger, the fewer decimals.
std::string zaokrouhliChybu(double chyba);

}  // namespace kit
