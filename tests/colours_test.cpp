#include "common/colours.h"

#include <gtest/gtest.h>

namespace {

TEST(Colours, FollowHueSaturationAndBrightness) {
    const struct {
        double h, s, v;
        stage::Colour rgb;
    } cases[] = {
        {0, 100, 100, 0xFF0000},     {60, 100, 100, 0xFFFF00},     {180, 100, 100, 0x00FFFF},
        {300, 100, 100, 0xFF00FF},   {360, 100, 100, 0xFF0000},    {30, 100, 100, 0xFF8000},
        {120, 50, 100, 0x80FF80},    {245, 100, 100, 0x1500FF},    {77, 0, 50, 0x808080},
        {359.9, 100, 100, 0xFF0004}, {12.7, 99.6, 50.2, 0x801B01}, {-30, 100, 100, 0xFF0080}};
    for (const auto& c : cases)
        EXPECT_EQ(kit::HSB2RGB(c.h, c.s, c.v), c.rgb) << c.h << " " << c.s << " " << c.v;
}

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

TEST(Colours, OfLightByItsWavelength) {
    const struct {
        int nm;
        stage::Colour rgb;
    } cases[] = {{349, 0x000000}, {390, 0x6300B3}, {440, 0x0000FF}, {486, 0x00EBFF},
                 {500, 0x00FF80}, {550, 0x92FF00}, {589, 0xFFDC00}, {656, 0xFF0000},
                 {750, 0x9C0000}, {790, 0x4D0000}, {791, 0x000000}};
    for (const auto& c : cases) EXPECT_EQ(kit::getColorFromWaveLength(c.nm), c.rgb) << c.nm;
}

}  // namespace
