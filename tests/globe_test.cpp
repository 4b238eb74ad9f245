#include <gtest/gtest.h>

#include "sims/gravitation/common/globe.h"
#include "sims/gravitation/gp_sourad_geol/model.h"

using kit::Globe;
using kit::Place;

TEST(Globe, ShowsAPlaceWhereATouchFindsIt) {
    const Globe start{.radius = 150, .otocenoX = 80, .otocenoZ = 100};
    const kit::Point3 middle = start.dejSouradnice({10, 10}), pole = start.dejSouradnice({90, 0});
    EXPECT_NEAR(middle.x, 0, 1e-9);
    EXPECT_NEAR(middle.y, 0, 1e-9);
    EXPECT_NEAR(middle.z, 150, 1e-9);
    EXPECT_NEAR(pole.y, -150 * std::cos(stage::radians(10)), 1e-9);

    for (const double tilt : {-200.0, 0.0, 80.0, 137.0}) {
        for (const Place place : {Place{50, 14}, {-33, 151}, {-0.5, -179.5}, {89, -60}}) {
            const Globe globe{.radius = 90, .otocenoX = tilt, .otocenoZ = 211};
            const kit::Point3 p = globe.dejSouradnice(place);
            if (kit::isHidden(p)) continue;
            const Place found = globe.dejTransformaceGeo({p.x, p.y});
            EXPECT_NEAR(found.latitude, place.latitude, 1e-6) << tilt;
            EXPECT_NEAR(found.longitude, place.longitude, 1e-6) << tilt;
        }
    }
}

// However the globe is turned, the land is land and the sea is sea, also where its far side's
// middle is land.
TEST(Globe, TellsLandFromSeaFromEverySide) {
    const struct {
        Place place;
        bool land;
    } places[] = {{{50, 14}, true},   {{0, 25}, true},   {{-25, 134}, true}, {{40, -100}, true},
                  {{-80, 40}, true},  {{72, -40}, true}, {{62, 100}, true},  {{-10, -55}, true},
                  {{42, 51}, false},  {{35, 18}, false}, {{0, -30}, false},  {{0, -150}, false},
                  {{-40, 80}, false}, {{88, 0}, false},  {{20, 65}, false},  {{-60, 179}, false}};
    for (int tilt = -180; tilt < 180; tilt += 15) {
        for (int turn = 0; turn < 360; turn += 8) {
            const Globe globe{.radius = 150, .otocenoX = double(tilt), .otocenoZ = double(turn)};
            stage::Drawing land;
            globe.drawLand(land);
            for (const auto& [place, isLand] : places) {
                const kit::Point3 p = globe.dejSouradnice(place);
                if (p.z < 50) continue;
                EXPECT_EQ(land.contains({p.x, p.y}), isLand)
                    << place.latitude << " " << place.longitude << ", " << tilt << " " << turn;
            }
        }
    }
}

// Seen from the north the equator's near half bows down, and its far half up.
TEST(Globe, DrawsEachHalfOfItsLines) {
    const Globe level{.radius = 100, .otocenoX = 90, .otocenoZ = 90};
    const Globe tilted{.radius = 100, .otocenoX = 60, .otocenoZ = 90};
    for (const auto& [half, down] : {std::pair{kit::Half::near, 1.0}, {kit::Half::far, -1.0}}) {
        stage::Drawing line, bow;
        level.vytvorRovnobezku(0, line, 0, 1, half);
        tilted.vytvorRovnobezku(0, bow, 0, 1, half);
        EXPECT_NEAR(line.bounds().width, 200, 5);
        EXPECT_GT(bow.bounds().height, 45);
        EXPECT_GT((bow.bounds().y + bow.bounds().height / 2) * down, 20);
    }
}

TEST(Coordinates, AreReadAndWrittenInMinutes) {
    using namespace gp_sourad_geol;
    const struct {
        double value;
        const char* text;
    } cases[] = {{49.2, "49°12'"}, {17.7, "17°42'"},    {-0.5, "-0°30'"},       {-10.5, "-10°30'"},
                 {0, "0°00'"},     {59.9999, "60°00'"}, {-179.999, "-180°00'"}, {0.15, "0°09'"}};
    for (const auto& c : cases)
        EXPECT_EQ(degreesText(split(c.value)) + minutesText(split(c.value)), c.text);

    const struct {
        const char* data;
        Place place;
        Coordinates text;
    } cities[] = {{"50|5 14|26", {50 + 5 / 60.0, 14 + 26 / 60.0}, {"50° 05'", "14° 26'"}},
                  {"-0|13 -78|32", {-13 / 60.0, -78 - 32 / 60.0}, {"-0° 13'", "-78° 32'"}},
                  {"18|9 -15|60", {18.15, -16}, {"18° 09'", "-15° 60'"}}};
    for (const auto& c : cities) {
        EXPECT_DOUBLE_EQ(placeOf(c.data).latitude, c.place.latitude) << c.data;
        EXPECT_DOUBLE_EQ(placeOf(c.data).longitude, c.place.longitude) << c.data;
        EXPECT_EQ(textsOf(c.data).latitude, c.text.latitude);
        EXPECT_EQ(textsOf(c.data).longitude, c.text.longitude);
    }

    const std::pair<double, const char*> numbers[] = {{0, "0"},
                                                      {-5, "0"},
                                                      {NAN, "0"},
                                                      {999, "999"},
                                                      {1000, "1 000"},
                                                      {20037, "20 037"},
                                                      {1234567.8, "1 234 567"}};
    for (const auto& [number, text] : numbers) EXPECT_EQ(tisice(number), text);
    EXPECT_EQ(kilometres({52, 13}, {52, 13}), 0);
    EXPECT_EQ(kilometres({52, 13}, {-52, -167}), 20037);
}
