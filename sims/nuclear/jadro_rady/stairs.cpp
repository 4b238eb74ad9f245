#include "sims/nuclear/jadro_rady/stairs.h"

#include <algorithm>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace jadro_rady {
namespace {

using stage::Point;
namespace palette = stage::palette;

// A decay by alpha takes four nucleons away: a step down. One by beta takes none: along the step.
constexpr double stepHeight = 14;                    // px
constexpr double alphaAcross = 8, betaAcross = 9.3;  // px
constexpr double radius = 4.4;                       // px: of a nucleus
constexpr double margin = 6;  // px: of the stairs beside the first and the last one
constexpr double base = 8;    // px: below the last step

// Its members one after the other, at a branch by the way that most nuclei take.
std::vector<rada> membersOf(const Series& s) {
    std::vector<rada> members;
    for (int k = 0; k <= s.last(); ++k) {
        const rada& r = s.table[k];
        if (members.empty() && (r.A != s.A || r.Z != s.Z)) continue;
        if (std::find(s.branches.begin(), s.branches.end(), k) == s.branches.end()) {
            members.push_back(r);
            continue;
        }
        const int start = r.A == 211 ? k : k + 3;  // bismuth 211 by alpha, the others by beta
        members.push_back(s.table[start]);
        members.push_back(s.table[start + 1]);
        k += 4;  // on from where the ways meet
    }
    return members;
}

// Where they stand, from (0, 0) on.
std::vector<Point> places(const std::vector<rada>& members) {
    std::vector<Point> points{{0, 0}};
    for (std::size_t i = 0; i + 1 < members.size(); ++i) {
        const Point step =
            members[i].zareni ? Point{alphaAcross, stepHeight} : Point{betaAcross, 0};
        points.push_back(points.back() + step);
    }
    return points;
}

// The steps under them; an edge follows each that decays by alpha.
std::vector<Point> outline(const std::vector<Point>& points) {
    const Point first = points.front(), last = points.back();
    const double bottom = last.y + base;
    std::vector<Point> corners{{first.x - margin, bottom}, {first.x - margin, first.y}};
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        if (points[i + 1].y == points[i].y) continue;
        const double edge = points[i].x + radius;
        corners.push_back({edge, points[i].y});
        corners.push_back({edge, points[i + 1].y});
    }
    corners.push_back({last.x + margin, last.y});
    corners.push_back({last.x + margin, bottom});
    return corners;
}

// How many decays lead down and how many along.
stage::Drawing decayCounts(const std::vector<rada>& members) {
    constexpr double lineHeight = 21;  // px from line to line
    constexpr double half = 8;         // px: half an arrow
    const stage::TextFormat format{.size = 17, .colour = palette::ink};
    const auto decays = [&members](bool alpha) {
        return std::count_if(members.begin(), members.end() - 1,
                             [alpha](const rada& r) { return r.zareni == alpha; });
    };
    stage::Drawing art;
    art.add(stage::outlines(std::to_string(decays(true)) + " α", format), stage::at(14, 0));
    art.add(stage::outlines(std::to_string(decays(false)) + " β", format),
            stage::at(14, lineHeight));
    kit::arrow(art, {0, 10 - half}, {0, 10 + half}, palette::accent);
    kit::arrow(art, {-half, 10 + lineHeight}, {half, 10 + lineHeight}, palette::accent);
    return art;
}

}  // namespace

void drawStairs(stage::Drawing& art, const Series& s, Point foot) {
    const std::vector<rada> members = membersOf(s);
    const std::vector<Point> points = places(members);
    const Point last = points.back();

    stage::Drawing stairs;
    stairs.line(kit::edge, stage::mix(palette::accentSoft, palette::accent, 0.35));
    stairs.fill(palette::accentSoft).polygon(outline(points)).endFill().noLine();
    for (const Point p : points) {
        const bool isStable = p == last;
        const stage::Colour colour = isStable ? palette::softInk : palette::flame;
        kit::ball(stairs, p.x, p.y - radius, radius, colour);
    }
    const rada& stable = members.back();
    stairs.add(kit::nuclide(symbol(stable.Z), stable.A, stable.Z, 20, palette::ink),
               stage::at(38, last.y - 8));
    art.add(decayCounts(members), stage::at(foot.x + 20, foot.y - 120));  // beside the upper steps
    art.add(stairs, stage::at(foot.x - last.x / 2, foot.y - last.y - base));
}

}  // namespace jadro_rady
