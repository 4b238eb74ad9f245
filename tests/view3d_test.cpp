#include <gtest/gtest.h>

#include "common/room.h"
#include "stage/geometry.h"

using kit::Point3;

static void expectNear(Point3 is, Point3 wanted) {
    EXPECT_NEAR(is.x, wanted.x, 5e-4);
    EXPECT_NEAR(is.y, wanted.y, 5e-4);
    EXPECT_NEAR(is.z, wanted.z, 5e-4);
}

TEST(View3d, TurnsTheModelAboutItsUprightThenTipsIt) {
    const struct {
        Point3 view, point, image;
    } cases[] = {{{0, 7, 0}, {1, 2, 3}, {1, 2, 3}},
                 {{-80, 0, -30}, {100, 0, 0}, {86.603, -8.682, 49.240}},
                 {{-90, 0, 0}, {1, 2, 3}, {1, 3, -2}},
                 {{0, 0, 90}, {1, 2, 3}, {-2, 1, 3}}};
    for (const auto& [view, point, image] : cases) expectNear(dejSouradnice(view, point), image);
}

TEST(View3d, TurnsAboutThreeAxes) {
    expectNear(kit::dejSouradniceZYX({90, 0, 0}, {0, 1, 0}), {0, 0, 1});
    expectNear(kit::dejSouradniceZYX({0, 90, 0}, {1, 0, 0}), {0, 0, -1});
    // About z first: x goes to y, and only then to z.
    expectNear(kit::dejSouradniceZYX({90, 90, 90}, {1, 0, 0}), {0, 0, 1});
    const Point3 view{-50, 7, -52}, point{1, 2, 3};
    expectNear(kit::dejSouradniceZpet(view, kit::dejSouradnice(view, point)), point);
}

TEST(View3d, TurnsAboutALineAlongX) {
    expectNear(kit::dejOtoceni(stage::pi / 2, {5, 0, 10}, {}), {5, 10, 0});
    expectNear(kit::dejOtoceni(stage::pi / 2, {5, 20, 10}, {9, 20, 0}), {5, 30, 0});
    expectNear(kit::dejOtoceni(-0.7, kit::dejOtoceni(0.7, {1, 2, 3}, {4, 5, 6}), {4, 5, 6}),
               {1, 2, 3});
    expectNear(kit::dejOtoceniXY(stage::pi / 2, {15, 20, 3}, {10, 20, 7}), {10, 25, 3});
}

// Also where a wall's foot runs straight down on the picture.
TEST(View3d, TheWallsOfARoomStandAboveTheFloor) {
    const struct {
        double otoceniX, otoceniZ;
        stage::Point at;  // of a wall, from the corner
        bool isWall;
    } cases[] = {{-60, -45, {-50, 20}, true},  {-60, -45, {-50, 30}, false},
                 {-60, -45, {50, 20}, true},   {-60, -45, {50, 30}, false},
                 {-60, -90, {-50, 90}, true},  {-60, -90, {50, 5}, false},
                 {-60, 0, {50, 90}, true},     {-60, 0, {-50, 5}, false},
                 {-60, -45, {-150, 5}, false}, {-60, -45, {90, -90}, true}};
    for (const auto& c : cases) {
        stage::Drawing walls;
        kit::drawRoom(walls, {c.otoceniX, c.otoceniZ}, {}, {-100, -100, 200, 200});
        EXPECT_EQ(walls.contains(c.at), c.isWall) << c.otoceniZ << ": " << c.at.x << ", " << c.at.y;
    }
}
