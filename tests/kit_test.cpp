#include <gtest/gtest.h>

#include <cmath>

#include "common/circles.h"
#include "common/colours.h"
#include "common/number_text.h"
#include "shell/catalogue.h"
#include "shell/overlay.h"

TEST(Readouts, RoundHalvesUpAndKeepTheSign) {
    const struct {
        double x;
        const char *two, *one;
    } cases[] = {{0, "0.00", "0.0"},        {3.14159265, "3.14", "3.1"},   {0.125, "0.13", "0.1"},
                 {0.25, "0.25", "0.3"},     {1234.5, "1234.50", "1234.5"}, {-0.5, "-0.50", "-0.5"},
                 {-0.001, "-0.00", "-0.0"}, {12.34, "12.34", "12.3"}};
    for (const auto& c : cases) {
        EXPECT_EQ(kit::dveDesetiny(c.x), c.two) << c.x;
        EXPECT_EQ(kit::jednaDesetina(c.x), c.one) << c.x;
    }
}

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

TEST(Circles, MeetOnTheChosenSide) {
    const stage::Point upper = kit::prusecikKruznic(0, 0, 10, 0, 10, 10, true),
                       lower = kit::prusecikKruznic(0, 0, 10, 0, 10, 10, false);
    EXPECT_NEAR(upper.x, 5, 1e-12);
    EXPECT_NEAR(upper.y, -5 * std::sqrt(3), 1e-12);
    EXPECT_NEAR(lower.y, 5 * std::sqrt(3), 1e-12);
    const stage::Point knee = kit::prusecikKruznic(0, 0, 0, 500, 342, 300, true);
    EXPECT_NEAR(knee.x, 201, 0.5);
    EXPECT_NEAR(kit::prusecikKruznic(0, 0, 70, 0, 30, 40, false).x, 30, 1e-9);
    EXPECT_TRUE(std::isnan(kit::prusecikKruznic(0, 0, 100, 0, 30, 40, true).x));
    EXPECT_TRUE(std::isnan(kit::prusecikKruznic(0, 0, 5, 0, 30, 10, true).y));
}

TEST(Catalogue, NumbersRowsByTheirPlace) {
    const stage::XmlDocument document = stage::parseXml(
        "<flashe>"
        "<flash><title>A</title><swf/></flash><flash><title>a</title><swf>a1</swf></flash>"
        "<flash><title>b</title><swf>a2</swf></flash><flash><title>B</title><swf></swf></flash>"
        "<flash><title>c</title><swf>b1</swf></flash>"
        "<flash><title>About</title><swf/></flash><flash><title>Web</title><swf>https://"
        "example.org/</swf></flash>"
        "<flash><title>deutsch</title><swf/></flash>"
        "</flashe>");
    ASSERT_TRUE(document) << document.problem;
    const shell::Catalogue catalogue(document.root);
    const char* numbers[] = {"I.", "1.", "2.", "II.", "1.", "", "", ""};
    ASSERT_EQ(catalogue.rows.size(), std::size(numbers));
    for (std::size_t i = 0; i < catalogue.rows.size(); ++i)
        EXPECT_EQ(catalogue.rows[i].number, numbers[i]) << i;
    EXPECT_EQ(catalogue.polePolozek, (std::vector<int>{0, 0, 0, 1, 1, 1, 1, 1}));
    EXPECT_EQ(catalogue.adresaOdkazu, "https://example.org/");

    // On and back, round the ends, past headings and what is not installed.
    const auto all = [](const std::string&) { return true; };
    EXPECT_EQ(catalogue.neighbour(2, 1, all), 4);
    EXPECT_EQ(catalogue.neighbour(4, 1, all), 1);
    EXPECT_EQ(catalogue.neighbour(1, -1, all), 4);
    EXPECT_EQ(catalogue.neighbour(4, 1, [](const std::string& key) { return key == "a2"; }), 2);
    EXPECT_EQ(catalogue.neighbour(4, 1, [](const std::string&) { return false; }), 4);
}

TEST(Catalogue, CountsInRomanNumerals) {
    const std::pair<int, const char*> cases[] = {{0, ""},    {1, "I"},         {4, "IV"},
                                                 {9, "IX"},  {14, "XIV"},      {40, "XL"},
                                                 {90, "XC"}, {1999, "MCMXCIX"}};
    for (const auto& [number, roman] : cases) EXPECT_EQ(shell::romanize(number), roman);
}

TEST(Overlay, IsReadByWhereItIsTouched) {
    using shell::Move;
    const std::pair<double, Move> cases[] = {
        {-3, Move::previous}, {11.5, Move::previous}, {11.6, Move::back}, {23.4, Move::back},
        {23.5, Move::next},   {35.4, Move::next},     {35.5, Move::store}};
    for (const auto& [p, move] : cases) EXPECT_EQ(shell::dejPohyb(p), move) << p;
}
