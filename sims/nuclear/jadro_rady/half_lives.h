// The list of a series' members with their half-lives.
#pragma once

#include <functional>
#include <string>

#include "sims/nuclear/jadro_rady/series.h"
#include "stage/item.h"

namespace jadro_rady {

// Its units are texts of their own: r1, r2, ... for years, d1, h1, min1 and s1 for the shorter
// ones. `unit` gives what they say, by the key in the table of texts. Returns the list's height
// in px.
double listHalfLives(stage::Item& list, const Series&, double width,
                     const std::function<std::string(const std::string& key)>& unit);

constexpr double halfLifeHeight = 19;  // px: a row
// Where a member's row begins, in px of the list.
double halfLifeY(const Series&, int A, int Z);

}  // namespace jadro_rady
