// What lies over what in the throws at a target.
#include <gtest/gtest.h>

#include "tests/drive/driver.h"

TEST(Slingshot, TheTrailLiesBelowTheShot) {
    for (const auto& [key, shot] :
         {std::pair{"gp_vrh_sikmy2", "strela"}, std::pair{"gp_vrh_vodorovny", "Strela"}}) {
        drive::World world({.key = key});
        const stage::Item& scene = world.scene();
        for (const char* part : {"grafStopy", "CStopa"})
            EXPECT_LT(scene.indexOf(*scene.find(part)), scene.indexOf(*scene.find(shot))) << key;
    }
}
