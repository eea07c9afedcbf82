/*
 * Writes settings through one SettingsFile and reads them back through another, or checks the
 * file's text directly. Each line holds a name, a value and a type, separated by tabs. Changes
 * stay in memory until Save, so a new object sees only what was saved before it was created.
 */
#include "engine/system/LogBook.h"
#include "persistence/StorageFixture.h"
#include "persistence/files/SettingsFile.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct SettingsFileTest : StorageFixture {
    SettingsFileTest() { world.log.SetPrinted(false); }
    engine::World world{engine::Application::Below(folder)};
    const std::filesystem::path file = folder / "settings.txt";
};

TEST_F(SettingsFileTest, RoundTripsEachValueType) {
    SettingsFile settings(folder);
    // Reading a missing key without a default returns 0 and changes nothing, so the following Save
    // creates no file.
    EXPECT_EQ(settings.GetInt("tanks"), 0);
    settings.Save();
    EXPECT_FALSE(std::filesystem::exists(file)) << "nothing was changed";
    settings.SetValue("tanks", 3);
    settings.Save();
    EXPECT_EQ(ReadText(file), "tanks\t3\tint");

    // A getter with a default stores that default when the key is missing, which is why both
    // values are found again after reloading. Tabs, line breaks and backslashes must be escaped,
    // since they'd otherwise split the line.
    EXPECT_EQ(settings.GetFloat("size", 0.1f), 0.1f);
    EXPECT_EQ(settings.GetString("a\tb", "1\\n\n2"), "1\\n\n2");
    settings.SetValue("sound", true);
    settings.Remove("tanks");
    settings.Save();
    SettingsFile again(folder);
    EXPECT_FALSE(again.HasKey("tanks"));
    EXPECT_EQ(again.GetFloat("size"), 0.1f);
    EXPECT_EQ(again.GetString("a\tb"), "1\\n\n2");
    EXPECT_TRUE(again.GetBool("sound"));
    EXPECT_EQ(again.GetString("sound"), "true");

    again.Clear();
    again.Save();
    EXPECT_EQ(ReadText(file), "");
    EXPECT_FALSE(SettingsFile(folder).HasKey("size"));
}

TEST_F(SettingsFileTest, ConvertsTypesOnlyWithoutADefault) {
    SettingsFile settings(folder);
    settings.SetValue("tanks", "12");
    // With a default the stored type must match. Without one the text "12" is converted and stays
    // an int, so the same call with a default succeeds afterwards.
    EXPECT_THROW(settings.GetInt("tanks", 5), CastError);
    EXPECT_EQ(settings.GetInt("tanks"), 12);
    EXPECT_EQ(settings.GetInt("tanks", 5), 12) << "the conversion is kept";
    settings.SetValue("name", "Reef");
    EXPECT_THROW(settings.GetInt("name"), DataFormatException);
    EXPECT_THROW(settings.GetBool("name"), CastError);
    EXPECT_EQ(settings.GetString("name"), "Reef");
}

TEST_F(SettingsFileTest, PreservesUnreadableValues) {
    std::string text = "when\tnow\tdate\nsize\tinf\tfloat\ntanks\tmany\tint";
    // "alone" has one field. The backslash in "bad" escapes the tab after it, which leaves two
    // fields. Both lines are dropped, whereas "long" has four and keeps its first three.
    WriteText(file, text + "\n\nalone\nbad\\\t1\tint\nlong\t5\tint\tmore");
    SettingsFile settings(folder);
    EXPECT_TRUE(settings.HasKey("when"));
    EXPECT_EQ(settings.GetString("when"), "");
    EXPECT_EQ(settings.GetInt("long"), 5);
    EXPECT_EQ(settings.Serialize(), text + "\nlong\t5\tint");
    EXPECT_EQ(world.log.Count(engine::LogKind::Info, "unreadable value"), 3);
    EXPECT_EQ(world.log.Count(engine::LogKind::Warning, "fields instead of 3"), 3);
}

}
}
