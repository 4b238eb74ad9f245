// A spherical mirror in a ray diagram. It reflects every ray exactly, so that rays far from the
// axis miss the image that the mirror equation gives.
#pragma once

#include "sims/light/common/ray_diagram.h"

namespace kit {

class Mirror {
public:
    Mirror(stage::Module& scene, const Optics&);
    void setTexts(const std::string& parabola, const std::string& paraxial,
                  const std::string& error);

    RayDiagram diagram;

private:
    struct Reflection {
        stage::Point entry;      // where the ray comes in
        stage::Point point;      // where it is reflected
        stage::Point direction;  // its way from there
        bool hits;               // it meets the mirror
    };
    Reflection reflect(stage::Point through, stage::Point direction) const;
    stage::Point entryOf(stage::Point tip, stage::Point direction) const;  // of a ray through it
    stage::Point endOf(stage::Point point, stage::Point direction) const;  // of a reflected ray
    stage::Point C() const { return MC_C1.place(); }  // the centre of curvature
    void placeMarks();
    void zjistiMaxVelikost();  // limits the object's height
    void vytvorit_zrcadlo();   // draws the mirror
    void vytvorit_parabolu();  // and the parabola
    std::vector<RayPath> paths();
    void drawPointerRay(stage::Drawing&, stage::Point);
    bool isVirtual() const;  // the image lies behind the mirror

    stage::Button& Bparabola;
    bool parabola = false;  // the parabola of the same focal length lies over it
    const bool isConcave;
    const double side;  // from the vertex to C: -1 to the left
    // The parabola, the mirror, and the marks on the axis.
    stage::Item &MCparabola, &MCzrcadlo, &MC_V, &MC_F1, &MC_C1;
    stage::Text &paraText, &chybaText,  // what the errors are, in two parts
        &Puhel2Text, &Puhel3Text;       // errors of the red and the violet ray
};

constexpr double glassDepth = 20;  // px: from a mirror's surface to the back of its glass

// A mirror, half a circle around its centre of curvature: its surface, and the glass behind that.
void drawMirror(stage::Drawing&, stage::Point centre, double radius, bool isConcave);

// The shadow behind such a mirror: light comes from the left.
void drawShadow(stage::Drawing&, stage::Point centre, double radius, bool isConcave);

}  // namespace kit
