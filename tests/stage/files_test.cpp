#include "stage/files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "stage/simulated_device.h"
#include "stage/stage.h"

using namespace stage;
using namespace std::string_literals;
namespace fs = std::filesystem;

TEST(Files, AStoredFileIsReplacedWholeOrNotAtAll) {
    Stage stage(std::make_unique<SimulatedDevice>());
    const std::string path = "preference/preference.xml";
    const fs::path folder = stage.device().storageFolder() + "preference";

    EXPECT_EQ(readStored(path), std::nullopt);
    ASSERT_TRUE(writeStored(path, "first"));
    const std::string whole("second\0\r\n", 9);
    ASSERT_TRUE(writeStored(path, whole));
    EXPECT_EQ(readStored(path), whole);

    // A write that can't be finished leaves the old file and nothing beside it.
    fs::create_directory(folder / "taken");
    EXPECT_FALSE(writeStored("preference/taken", "x"));
    EXPECT_FALSE(writeStored(path + "/below", "x"));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2);
}

TEST(Files, AFullDiskLeavesTheOldFile) {
    Stage stage(std::make_unique<SimulatedDevice>());
    const std::string path = "preference/preference.xml";
    ASSERT_TRUE(writeStored(path, "old"));
    // No file may grow: as on a full disk, the write fails and not the opening.
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit none{0, before.rlim_max};
    const auto signal = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &none);
    const bool written = writeStored(path, "new");
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, signal);
    EXPECT_FALSE(written);
    EXPECT_EQ(readStored(path), "old");
}

TEST(Files, PathsStayInTheirFolder) {
    const fs::path outer = fs::temp_directory_path() / "kabinet-files-test";
    fs::create_directories(outer / "app/lang");
    std::ofstream(outer / "app/lang/en.xml") << "en";
    std::ofstream(outer / "secret") << "secret";
    SimulatedDevice::Settings settings;
    settings.installFolder = (outer / "app/").string();
    Stage stage(std::make_unique<SimulatedDevice>(settings));

    EXPECT_EQ(readInstalled("lang/en.xml"), "en");
    EXPECT_EQ(readInstalled("lang/../lang/en.xml"), "en");
    const std::string absolute = outer / "secret";
    for (const std::string& path :
         {"../secret"s, "lang/../../secret"s, ""s, "."s, "lang"s, absolute}) {
        EXPECT_EQ(readInstalled(path), std::nullopt) << path;
    }
    EXPECT_FALSE(writeStored("../escaped", "x"));
    fs::remove_all(outer);
}
