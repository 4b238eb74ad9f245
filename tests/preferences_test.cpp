#include <gtest/gtest.h>

#include "shell/preferences.h"
#include "stage/files.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

namespace {

constexpr auto file = "preference/preference.xml";

TEST(Preferences, ABrokenDocumentIsSetAsideForTheDefaults) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    stage::writeStored(file, "<xml><done>1</done><posi");
    testing::internal::CaptureStderr();
    const shell::Preferences preferences;
    EXPECT_NE(testing::internal::GetCapturedStderr().find(file), std::string::npos);
    EXPECT_FALSE(preferences.done());
    EXPECT_EQ(preferences.position(), 1);
    EXPECT_EQ(stage::readStored(std::string(file) + ".broken"), "<xml><done>1</done><posi");
}

TEST(Preferences, ValuesThatMakeNoSenseCountAsTheDefaults) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    stage::writeStored(file,
                       "<xml><done>1</done><position>-4</position><language>xx</"
                       "language><centerX>north</centerX><centerY>0.5</centerY></xml>");
    const shell::Preferences preferences;
    EXPECT_TRUE(preferences.done());
    EXPECT_EQ(preferences.position(), 1);
    EXPECT_EQ(preferences.language(), "en");
    EXPECT_EQ(preferences.centerX(), 0);
    EXPECT_EQ(preferences.centerY(), 0.5);
}

TEST(Preferences, WithoutAChangeNothingIsWritten) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    const std::string stored = "<xml><done>1</done></xml>";  // the app would write three lines
    stage::writeStored(file, stored);
    shell::Preferences preferences;
    preferences.save();
    EXPECT_EQ(stage::readStored(file), stored);
}

TEST(Preferences, OfTwoWindowsNoneUndoesWhatTheOtherChanged) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    shell::Preferences one, other;
    one.set("language", "de");
    one.save();
    other.set("language", "en");  // as it was there
    other.set("position", 7.0);
    other.save();
    one.set("position", 1.0);
    one.save();
    const shell::Preferences next;
    EXPECT_EQ(next.language(), "de");
    EXPECT_EQ(next.position(), 7);
}

}  // namespace
