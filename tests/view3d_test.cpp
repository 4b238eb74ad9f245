#include <gtest/gtest.h>

#include "common/view3d.h"
#include "stage/geometry.h"

using kit::Point3;

static void expectNear(Point3 is, Point3 wanted) {
    EXPECT_NEAR(is.x, wanted.x, 5e-4);
    EXPECT_NEAR(is.y, wanted.y, 5e-4);
    EXPECT_NEAR(is.z, wanted.z, 5e-4);
}

TEST(View3d, TurnsTheModelAboutItsUprightThenTipsIt) {
    const struct {
        Point3 pohled, bod, obraz;
    } cases[] = {{{0, 7, 0}, {1, 2, 3}, {1, 2, 3}},
                 {{-80, 0, -30}, {100, 0, 0}, {86.603, -8.682, 49.240}},
                 {{-90, 0, 0}, {1, 2, 3}, {1, 3, -2}},
                 {{0, 0, 90}, {1, 2, 3}, {-2, 1, 3}}};
    for (const auto& [pohled, bod, obraz] : cases) expectNear(dejSouradnice(pohled, bod), obraz);
}

TEST(View3d, TurnsAboutALineAlongX) {
    expectNear(kit::dejOtoceni(stage::pi / 2, {5, 0, 10}, {}), {5, 10, 0});
    expectNear(kit::dejOtoceni(stage::pi / 2, {5, 20, 10}, {9, 20, 0}), {5, 30, 0});
    expectNear(kit::dejOtoceni(-0.7, kit::dejOtoceni(0.7, {1, 2, 3}, {4, 5, 6}), {4, 5, 6}),
               {1, 2, 3});
}
