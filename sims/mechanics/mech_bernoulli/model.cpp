#include "sims/mechanics/mech_bernoulli/model.h"

#include <cmath>

namespace mech_bernoulli {

using stage::Point;

double polovinaVysky(double posuvnik) {
    const double k = std::log(nejsirsi / nejuzsi) / (nejsirsi - nejuzsi);
    return nejsirsi / std::exp(nejsirsi * k) * std::exp(posuvnik * k);
}

std::vector<double> vytvoritKoeficienty(const std::vector<Point>& body) {
    std::vector<double> sloupec, koeficienty;
    for (const Point& bod : body) sloupec.push_back(bod.y);
    for (std::size_t j = 1; !sloupec.empty(); ++j) {
        koeficienty.push_back(sloupec.front());
        std::vector<double> dalsi;
        for (std::size_t i = 1; i < sloupec.size(); ++i)
            dalsi.push_back((sloupec[i] - sloupec[i - 1]) / (body[i + j - 1].x - body[i - 1].x));
        sloupec = std::move(dalsi);
    }
    return koeficienty;
}

double vypocitejNewton(const std::vector<Point>& body, const std::vector<double>& koeficienty,
                       int x) {
    double soucet = 0, soucin = 1;
    for (std::size_t j = 0; j < koeficienty.size(); ++j) {
        soucet += koeficienty[j] * soucin;
        soucin *= x - body[j].x;
    }
    return soucet;
}

Prechod::Prechod(Point od, Point stred, Point po)
    : body{od,
           {od.x + 0.2 * (stred.x - od.x), od.y + 0.05 * (stred.y - od.y)},
           stred,
           {po.x - 0.2 * (po.x - stred.x), po.y - 0.05 * (po.y - stred.y)},
           po},
      koeficienty(vytvoritKoeficienty(body)) {}

double Potrubi::rychlost(double x) const {
    if (x >= konec) return 1;
    double h = useky[0].d;
    for (int i = 0; i < 2; ++i) {
        const double od = prechody[i].front(), po = prechody[i].back();
        const double podil = stage::share(x, od, po);
        h += (useky[i + 1].d - useky[i].d) * podil;
    }
    return nejsirsi * nejsirsi / (h * h);
}

}  // namespace mech_bernoulli
