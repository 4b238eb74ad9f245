#include "tests/drive/driver.h"

#include <gtest/gtest.h>

#include "stage/module.h"
#include "stage/stage.h"
#include "stage/text.h"

namespace {

TEST(Driver, DragBringsTheOriginThereWhateverTheGrip) {
    for (const bool byOrigin : {false, true}) {
        drive::Driver driver;
        driver.run("open mech_kruznice");
        stage::Item& item = stage::Stage::now().root().child(0).child(0).add("deska");
        item.art.fill(0).rect(0, 0, 100, 40).endFill();  // its middle is not its origin
        item.onPress = [&](const stage::Touch&) { item.startDrag({}, byOrigin); };
        driver.run("drag deska 300 200");
        EXPECT_NEAR(item.x, 300, 1e-6) << byOrigin;
        EXPECT_NEAR(item.y, 200, 1e-6) << byOrigin;
    }
}

TEST(Driver, MarksInACommentMakeNoTextOfANumber) {
    drive::Driver driver;
    driver.run("open mech_kruznice");
    EXPECT_NO_THROW(driver.run("expect MCscroll1 400.4 within 0.5  # the \"period\""));
}

TEST(Driver, FindsWordsInATextOfSeveralLines) {
    drive::Driver driver;
    driver.run("open mech_kruznice");
    stage::Stage::now().root().child(0).child(0).add<stage::Text>("law", "F = m\n  g, always");
    EXPECT_NO_THROW(driver.run("expect law has \"m g\""));
    EXPECT_THROW(driver.run("expect law has \"5\""), std::runtime_error);
}

TEST(Driver, RefusesWhatItCannotRead) {
    for (const char* line : {"open mech_kruznice size=0x0", "open mech_kruznice size=800x480px",
                             "open mech_kruznice seed=x", "open mech_kruznice accel=1,a,3"}) {
        EXPECT_THROW(drive::Driver().run(line), std::runtime_error) << line;
    }
}

}  // namespace
