#include "sims/electricity/ele_wimshurst/view.h"

#include <cmath>

namespace ele_wimshurst {

using stage::Drawing;

void Pohled::prepocitej() {
    POSUN_Z = image({1, 0, 0});
    POSUN_X = image({0, 1, 0});
    POSUN_Y = image({0, 0, 1});
    const double X = stage::radians(otoceniX), Z = stage::radians(otoceniZ);
    UHELXY_Z0 = stage::degrees(std::atan(-std::cos(Z) * std::tan(X)));
}

int krokuPulkruhu(double polomer) {
    constexpr double odchylka = 0.06;  // px between a chord and its arc
    return int(std::ceil(stage::pi / 2 / std::acos(1 - odchylka / polomer)));
}

void pas(Drawing& pen, const Pohled& pohled, const Valec& v, double od) {
    std::vector<Point> body;
    const int kroku = krokuPulkruhu(v.polomer);
    for (int i = 0; i <= kroku; ++i)
        body.push_back(pohled.obraz(v.osa.bod(v.x1, v.polomer, od + 180.0 * i / kroku)));
    const Point napric = pohled.POSUN_Z * (v.x2 - v.x1);  // the other rim is the same, further on
    for (std::size_t i = body.size(); i-- > 0;) body.push_back(body[i] + napric);
    pen.polygon(body);
}

void tyc(Drawing& pen, const Pohled& pohled, const Valec& v, stage::Colour obrys,
         stage::Colour kraj) {
    const Point stred = pohled.obraz({v.x1, v.osa.y, v.osa.z});
    pen.line(0.5, obrys)
        .fill(kit::shine(pohled, {1, 0, 0}, stred, v.polomer,
                         {{0, kraj}, {0.31, 0xFFFFFF}, {1, kraj}}));
    blizkaPulka(pen, pohled, v);
    pen.endFill();
}

void Pero::stena(stage::Colour barva, std::initializer_list<Point3> rohy) {
    std::vector<Point> body;
    for (const Point3& roh : rohy) body.push_back(pohled.obraz(roh));
    pen.fill(barva).polygon(body).endFill();
}

}  // namespace ele_wimshurst
