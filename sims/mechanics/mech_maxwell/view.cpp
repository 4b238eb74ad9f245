#include "sims/mechanics/mech_maxwell/view.h"

namespace mech_maxwell {

Point Pohled::na(Point3 p) const {
    const Point3 videno = dejSouradnice({otoceniX, 0, otoceniZ}, p);
    return {videno.x, videno.y};
}

bool Pohled::jePredOsou(Point3 odOsy) const {
    return dejSouradnice({otoceniX, 0, otoceniZ}, odOsy).z < 0;
}

Point Pohled::smerY() const {
    const Point y = na({0, 1, 0});
    return y * (1 / std::hypot(y.x, y.y));
}

Point Pohled::kolmice() const {
    const Point u = smerY();
    return {u.y, -u.x};
}

stage::Matrix Pohled::rovina(Point3 bod, Point3 osaU, Point3 osaV) const {
    const Point u = na(osaU), v = na(osaV), misto = naScene(bod);
    return {u.x, u.y, v.x, v.y, misto.x, misto.y};
}

void Pohled::plocha(stage::Drawing& art, const std::vector<Point3>& rohy) const {
    std::vector<Point> body;
    for (const Point3& roh : rohy) body.push_back(na(roh));
    art.polygon(body);
}

stage::Gradient lesk(const Pohled& pohled, Point stred, double polomer,
                     const std::vector<stage::Stop>& tony) {
    const Point n = pohled.kolmice();
    return {.stops = tony,
            .box = {stred.x - polomer, stred.y - polomer, 2 * polomer, 2 * polomer},
            .turn = stage::degrees(std::atan2(-n.y, -n.x))};
}

void valec(stage::Item& item, const Pohled& pohled, Point3 zacatek, Point3 konec, double polomer,
           const std::vector<stage::Stop>& tony, stage::Colour obrys) {
    const Point n = pohled.kolmice() * polomer, kotva = pohled.na(zacatek) + n;
    const Point delka = pohled.na(konec) - pohled.na(zacatek), sirka = n * -2;
    item.moveTo(pohled.podstava + kotva);
    item.pen.clear();
    item.pen.fill(lesk(pohled, n * -1, polomer, tony))
        .polygon({{}, sirka, sirka + delka, delka})
        .endFill();
    item.pen.line(tloustkaCary, obrys).moveTo(0, 0).lineTo(delka.x, delka.y);
    item.pen.moveTo(sirka.x, sirka.y).lineTo(sirka.x + delka.x, sirka.y + delka.y);
}

}  // namespace mech_maxwell
