#include "sims/electricity/common/linear_system.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

std::vector<double> solve(kit::Matrix matrix) {
    kit::zpetnyChod(kit::vypocitejMatici(matrix));
    std::vector<double> x;
    for (const auto& row : matrix) x.push_back(row.back());
    return x;
}

TEST(LinearSystem, SolvesWithTheFirstRowThatCanLead) {
    const struct {
        const char* what;
        kit::Matrix matrix;
        std::vector<double> x;
    } cases[]{
        {"no equations", {}, {}},
        {"one", {{4, 2}}, {0.5}},
        {"two", {{2, 1, 5}, {4, 3, 11}}, {2, 1}},
        {"a zero on the diagonal", {{0, 1, 2}, {1, 1, 3}}, {1, 2}},
        {"the first row leads, not the largest",
         {{0, 1, 0, 1}, {1, 0, 0, 2}, {9, 0, 1, 18}},
         {2, 1, 0}},
        {"three unknowns in every row", {{1, 1, 1, 6}, {1, 2, 3, 14}, {1, 4, 9, 36}}, {1, 2, 3}},
        // The first coefficient is tiny and leads all the same, so x0 is lost in the rounding.
        {"no tolerance", {{1e-20, 1, 1}, {1, 1, 2}}, {0, 1}},
    };
    for (const auto& c : cases) EXPECT_EQ(solve(c.matrix), c.x) << c.what;
}

TEST(LinearSystem, WithoutASingleSolutionSaysSo) {
    EXPECT_TRUE(std::isinf(solve({{0, 3}})[0]));
    EXPECT_TRUE(std::isnan(solve({{0, 0}})[0]));

    // x0 + x1 + x2 = 3 twice: x1 is undetermined, and so x0; x2 stands alone in its row.
    const auto x = solve({{1, 1, 1, 3}, {1, 1, 1, 3}, {0, 0, 2, 4}});
    EXPECT_FALSE(std::isfinite(x[0]));
    EXPECT_FALSE(std::isfinite(x[1]));
    EXPECT_EQ(x[2], 2);
}

}  // namespace
