#include "stage/geometry.h"

#include <algorithm>

namespace stage {

void Bounds::add(const Rect& r) {
    add(Point{r.x, r.y});
    add(Point{r.right(), r.bottom()});
}

Transform Transform::of(const Matrix& f) { return {{f.a, f.c, f.tx, f.b, f.d, f.ty, 0, 0, 1}}; }
Transform Transform::translation(double x, double y) { return {{1, 0, x, 0, 1, y, 0, 0, 1}}; }
Transform Transform::scaling(double x, double y) { return {{x, 0, 0, 0, y, 0, 0, 0, 1}}; }

bool Transform::isFinite() const {
    return std::all_of(m, m + 9, [](double v) { return std::isfinite(v); });
}

Point Transform::map(Point p) const {
    const double x = m[0] * p.x + m[1] * p.y + m[2], y = m[3] * p.x + m[4] * p.y + m[5];
    if (isFlat()) return {x, y};
    const double w = m[6] * p.x + m[7] * p.y + m[8];
    return w > 0 ? Point{x / w, y / w} : Point{NAN, NAN};
}

Rect Transform::mapBounds(const Rect& r) const {
    Bounds all;
    for (const Point corner : r.corners()) all.add(map(corner));
    return all.rect();
}

double Transform::determinant() const {
    return m[0] * (m[4] * m[8] - m[5] * m[7]) + m[1] * (m[5] * m[6] - m[3] * m[8]) +
           m[2] * (m[3] * m[7] - m[4] * m[6]);
}

Transform Transform::inverse() const {
    const double det = determinant();
    if (det == 0 || !std::isfinite(det)) return {{NAN, NAN, NAN, NAN, NAN, NAN, 0, 0, 1}};
    Transform inverse{
        {m[4] * m[8] - m[5] * m[7], m[2] * m[7] - m[1] * m[8], m[1] * m[5] - m[2] * m[4],
         m[5] * m[6] - m[3] * m[8], m[0] * m[8] - m[2] * m[6], m[2] * m[3] - m[0] * m[5],
         m[3] * m[7] - m[4] * m[6], m[1] * m[6] - m[0] * m[7], m[0] * m[4] - m[1] * m[3]}};
    for (double& v : inverse.m) v /= det;
    if (isFlat()) {
        inverse.m[6] = inverse.m[7] = 0;
        inverse.m[8] = 1;  // exactly
    }
    return inverse;
}

double Transform::scaleAt(Point p) const {
    if (isFlat()) return std::sqrt(std::abs(m[0] * m[4] - m[1] * m[3]));
    constexpr double step = 1e-3;
    const Point here = map(p), right = map({p.x + step, p.y}), down = map({p.x, p.y + step});
    const Point a = right - here, b = down - here;
    return std::sqrt(std::abs(a.x * b.y - a.y * b.x)) / step;
}

Transform operator*(const Transform& outer, const Transform& inner) {
    Transform product;
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            product.m[3 * row + column] = outer.m[3 * row] * inner.m[column] +
                                          outer.m[3 * row + 1] * inner.m[3 + column] +
                                          outer.m[3 * row + 2] * inner.m[6 + column];
        }
    }
    return product;
}

}  // namespace stage
