#include "sims/nuclear/jadro_rady/series.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace jadro_rady;

// Alpha takes two protons and two neutrons away, beta turns a neutron into a proton.
TEST(DecaySeries, EveryMemberDecaysIntoTheNext) {
    for (const Series& series : allSeries()) {
        const std::vector<rada>& rows = series.table;
        for (int i = 0; i < series.last(); ++i) {
            const bool endOfAlphaWay = std::ranges::count(series.branches, i - 2) > 0;
            if (endOfAlphaWay) continue;
            const rada &now = rows[i], &next = rows[i + 1];
            EXPECT_EQ(next.A, now.zareni ? now.A - 4 : now.A) << series.state << " row " << i;
            EXPECT_EQ(next.Z, now.zareni ? now.Z - 2 : now.Z + 1) << series.state << " row " << i;
        }
        for (int b : series.branches) {
            const rada &alpha = rows[b], &beta = rows[b + 3];
            EXPECT_TRUE(alpha.zareni && !beta.zareni);
            EXPECT_EQ(alpha.A, beta.A);
            EXPECT_EQ(alpha.Z, beta.Z);
            EXPECT_EQ(rows[b + 2].Z, rows[b + 5].Z);
        }
        EXPECT_EQ(rows.back().T, 0);
    }
}
