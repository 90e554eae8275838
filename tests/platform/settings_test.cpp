/*
 * Checks that a settings record is filled from its JSON file over its defaults, once for the whole
 * run, with a small record made for this test.
 */
#include <gtest/gtest.h>

#include "platform/shared_settings.h"
#include "test_folder.h"

namespace platform {

struct Lamps {
    int count = 3;
    double height = 2.5;
};
template <>
constexpr auto JsonMembers<Lamps> =
    std::tuple{JsonMember{"count", &Lamps::count}, JsonMember{"height", &Lamps::height}};
template <>
Lamps& Settings<Lamps>() {
    return SharedSettings<Lamps, "lamps">();
}

namespace {

TEST(Settings, AreReadOnceOverTheDefaultsOfTheRecord) {
    const Files::Path before = Files::ContentFolder();
    TestFolder folder;
    // File and folder must be ready before the first Settings<Lamps>(), which reads them for good.
    Files::Write(folder / "settings" / "lamps.json", R"({"count": 7})");
    Files::SetContentFolder(folder);
    EXPECT_EQ(Settings<Lamps>().count, 7);
    EXPECT_EQ(Settings<Lamps>().height, 2.5);
    EXPECT_EQ(&Settings<Lamps>(), &Settings<Lamps>());

    Files::Write(folder / "broken.json", R"({"count": 7, "height": "tall"})");
    // One member of the wrong type discards the whole file, so count is the default 3 and not 7.
    EXPECT_EQ(LoadSettings<Lamps>(folder / "broken.json").count, 3);
    Files::SetContentFolder(before);
}

}  // namespace
}  // namespace platform
