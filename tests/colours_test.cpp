#include "common/colours.h"

#include <gtest/gtest.h>

namespace {

TEST(Colours, ToHueAndBack) {
    const struct {
        stage::Colour colour;
        kit::HSB hsb;
        stage::Colour back;  // what a pass through whole percents leaves
    } cases[] = {{0xFF0000, {0, 100, 99}, 0xFC0000},   {0x00FF00, {120, 100, 99}, 0x00FC00},
                 {0x0000FF, {240, 100, 99}, 0x0000FC}, {0xFF8000, {30, 100, 99}, 0xFC7E00},
                 {0x123456, {210, 79, 33}, 0x123354},  {0x808080, {0, 0, 50}, 0x808080},
                 {0xFFFFFF, {0, 0, 99}, 0xFCFCFC},     {0x000000, {0, 0, 0}, 0x000000}};
    for (const auto& c : cases) {
        const kit::HSB found = kit::RGB2HSB(c.colour);
        EXPECT_EQ(found.hue, c.hsb.hue) << std::hex << c.colour;
        EXPECT_EQ(found.saturation, c.hsb.saturation) << std::hex << c.colour;
        EXPECT_EQ(found.brightness, c.hsb.brightness) << std::hex << c.colour;
        EXPECT_EQ(kit::HSB2RGB(found.hue, found.saturation, found.brightness), c.back)
            << std::hex << c.colour;
    }
}

}  // namespace
