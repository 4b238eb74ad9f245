#include "sims/electricity/elpole_pole/field.h"

#include <algorithm>

#include "stage/numbers.h"

namespace elpole_pole {

using stage::Point;

namespace {

Point unit(Point v) {
    const double length = std::hypot(v.x, v.y);
    return length > 0 ? v * (1 / length) : Point{1, 0};
}

Point quarterTurn(Point v) { return {-v.y, v.x}; }  // clockwise on the screen

// Ends at a charge. Where there are charges of one sign only it may run off for ever; where there
// are both it comes back from afar, in longer steps.
Line halfFieldLine(const Charges& charges, Point p, double sense) {
    constexpr int shortSteps = 500, maxSteps = 3000;
    constexpr double near = 6;  // px
    const auto has = [&](int sign) {
        return std::any_of(charges.begin(), charges.end(),
                           [=](const Charge& c) { return c.sign == sign; });
    };
    const bool hasBoth = has(1) && has(-1);
    const auto isAtCharge = [&] {
        return std::any_of(charges.begin(), charges.end(), [&](const Charge& c) {
            return std::abs(p.x - c.place.x) < near && std::abs(p.y - c.place.y) < near;
        });
    };
    Line line{p};
    for (int n = 1;; ++n) {
        p = p + unit(zjistiIntenzitu(charges, p)) * (sense * (n > shortSteps ? 12 : 2));
        line.push_back(p);
        const bool isLast = n > shortSteps && (!hasBoth || n > maxSteps);
        if (isLast || isAtCharge()) return line;
    }
}

}  // namespace

bool isNearField(Point p) {
    constexpr double near = 100;  // px
    return p.x >= -near && p.x <= sirka + near && p.y >= -near && p.y <= vyska + near;
}

Point fieldOf(const Charge& c, Point p) {
    const double r = std::max(stage::distance(c.place, p), polomer);
    return unit(p - c.place) * (-c.sign / (r * r));
}

Point zjistiIntenzitu(const Charges& charges, Point p) {
    Point sum;
    for (const Charge& c : charges) sum = sum + fieldOf(c, p);
    return sum;
}

double zjistiPotencial(const Charges& charges, Point p) {
    double sum = 0;
    for (const Charge& c : charges) {
        const double r = stage::distance(c.place, p);
        if (r > polomer) sum += c.sign / r;
    }
    return cleaned(sum);
}

bool isNearCharge(const Charges& charges, Point p, double distance) {
    return std::any_of(charges.begin(), charges.end(),
                       [&](const Charge& c) { return stage::distance(c.place, p) <= distance; });
}

Halves fieldLine(const Charges& charges, Point from) {
    return {halfFieldLine(charges, from, 1), halfFieldLine(charges, from, -1)};
}

// Two ends walk in opposite senses until they meet or are both far off. Some never do.
Halves equipotential(const Charges& charges, Point from) {
    constexpr double step = 0.5, near = 4;  // px
    constexpr int minSteps = 1500, maxSteps = 10'000;
    const auto across = [&](Point p) { return quarterTurn(unit(zjistiIntenzitu(charges, p))); };
    // As it runs in the middle of the step: between two charges the field turns within a few px.
    const auto next = [&](Point p, double length) {
        return p + across(p + across(p) * (length / 2)) * length;
    };
    Point p{stage::rounded(from.x), stage::rounded(from.y)}, q = p;
    Halves line{{p}, {q}};
    for (int n = 1; n <= maxSteps; ++n) {
        line.first.push_back(p = next(p, step));
        line.second.push_back(q = next(q, -step));
        if (n <= 3 * near) continue;  // they have hardly left each other
        if (std::abs(q.x - p.x) < near && std::abs(q.y - p.y) < near) {
            line.first.push_back(q);
            break;
        }
        if (n > minSteps && !isNearField(p) && !isNearField(q)) break;
    }
    return line;
}

}  // namespace elpole_pole
