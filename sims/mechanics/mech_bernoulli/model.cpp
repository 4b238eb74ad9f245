#include "sims/mechanics/mech_bernoulli/model.h"

namespace mech_bernoulli {

using stage::Point;

double halfHeightFor(double slider) {
    return stage::byFactors(slider, {narrowest, narrowest}, {widest, widest});
}

std::vector<double> vytvoritKoeficienty(const std::vector<Point>& points) {
    std::vector<double> column, coefficients;
    for (const Point& point : points) column.push_back(point.y);
    for (std::size_t j = 1; !column.empty(); ++j) {
        coefficients.push_back(column.front());
        std::vector<double> next;
        for (std::size_t i = 1; i < column.size(); ++i)
            next.push_back((column[i] - column[i - 1]) / (points[i + j - 1].x - points[i - 1].x));
        column = std::move(next);
    }
    return coefficients;
}

double vypocitejNewton(const std::vector<Point>& points, const std::vector<double>& coefficients,
                       int x) {
    double sum = 0, product = 1;
    for (std::size_t j = 0; j < coefficients.size(); ++j) {
        sum += coefficients[j] * product;
        product *= x - points[j].x;
    }
    return sum;
}

Transition::Transition(Point from, Point middle, Point to)
    : points{from,
             {from.x + 0.2 * (middle.x - from.x), from.y + 0.05 * (middle.y - from.y)},
             middle,
             {to.x - 0.2 * (to.x - middle.x), to.y - 0.05 * (to.y - middle.y)},
             to},
      coefficients(vytvoritKoeficienty(points)) {}

double Pipe::speed(double x) const {
    if (x >= pipeEnd) return 1;
    double h = sections[0].d;
    for (int i = 0; i < 2; ++i) {
        const double from = transitionX[i].front(), to = transitionX[i].back();
        const double share = stage::share(x, from, to);
        h += (sections[i + 1].d - sections[i].d) * share;
    }
    return widest * widest / (h * h);
}

}  // namespace mech_bernoulli
