/*
 * Saves preferences to a real file and loads them again, with good, damaged and write-protected
 * files. Loaded() makes a fresh PlayerPrefs from the disk, which plays the part of the next run of
 * the program, and TextOf() reads the raw bytes. The world is there for its log, where the tests
 * count the reported errors.
 */
#include "engine/scene/World.h"
#include "support/TempFolder.h"
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

using namespace engine;

// The members depend on their order: `file` and `world` take their paths from `folder`, and the
// world is destroyed before the folder it uses.
struct Preferences : testing::Test {
    game::TempFolder folder;
    // Nothing has created "sub" yet, so the first Save has to.
    std::filesystem::path file = folder.path / "sub" / "preferences";
    World world{Application::Below(folder.path / "world")};
    Preferences() { world.log.SetPrinted(false); }

    PlayerPrefs Loaded() const {
        PlayerPrefs preferences(file);
        preferences.Load();
        return preferences;
    }
    static std::string TextOf(const std::filesystem::path& path) {
        std::ostringstream text;
        text << std::ifstream(path, std::ios::binary).rdbuf();
        return text.str();
    }
};

TEST_F(Preferences, PersistBetweenRuns) {
    auto preferences = Loaded();
    preferences.SetFloat("volume", 0.1f);
    preferences.SetInt("muted", -1);
    preferences.SetString("names\t1", "a\nb\\c\t\xC3\xA9");
    preferences.SetString("empty", "");
    preferences.SetInt("gone", 1);
    preferences.DeleteKey("gone");
    EXPECT_TRUE(preferences.Save());
    // After the header, each line has a letter for the kind, the key, a tab and the value. Lines
    // are sorted by key and not by kind, and tabs, newlines and backslashes are escaped so that
    // they can't split a line.
    EXPECT_EQ(TextOf(file), "preferences 1\nsempty\t\nimuted\t-1\nsnames\\t1\ta\\nb\\\\c\\t\xC3\xA9\nfvolume\t0.1\n");

    auto next = Loaded();
    EXPECT_EQ(next.GetFloat("volume"), 0.1f);
    EXPECT_EQ(next.GetInt("muted"), -1);
    EXPECT_EQ(next.GetString("names\t1"), "a\nb\\c\t\xC3\xA9");
    EXPECT_TRUE(next.HasKey("empty"));
    EXPECT_FALSE(next.HasKey("gone"));
    EXPECT_EQ(next.GetInt("volume", 7), 7) << "another kind of value";
}

TEST_F(Preferences, DamagedFilesAreRenamed) {
    int seen = 0;
    for (std::string damaged :
         {"", "preferences 1", "preferences 2\n", "preferences 1\nia\t1", "preferences 1\nia\t1x\n", "preferences 1\nia\t99999999999\n",
          "preferences 1\nnonsense\n", "preferences 1\n\n", "preferences 1\nsa\tb\\\n", "preferences 1\nxa\t1\n", "preferences 1\n\t1\n"}) {
        std::filesystem::create_directories(file.parent_path());
        // The temporary stream closes at the end of this statement, so the text is on disk before
        // Loaded reads it.
        std::ofstream(file, std::ios::binary) << damaged;
        auto preferences = Loaded();
        EXPECT_FALSE(preferences.HasKey("a"));
        EXPECT_FALSE(std::filesystem::exists(file));
        EXPECT_EQ(TextOf(file.string() + ".damaged"), damaged);
        EXPECT_EQ(world.log.Count(LogKind::Error, "preferences.damaged"), ++seen);
        preferences.SetInt("a", 1);
        EXPECT_TRUE(preferences.Save());
        // The damaged file has been moved out of the way, so a new one can be saved and read
        // normally.
        EXPECT_EQ(Loaded().GetInt("a"), 1);
    }
}

TEST_F(Preferences, AFailedSaveKeepsTheOldFileAndTriesAgain) {
    auto preferences = Loaded();
    preferences.SetInt("a", 1);
    ASSERT_TRUE(preferences.Save());
    std::filesystem::permissions(file, std::filesystem::perms::owner_read);
    preferences.SetInt("a", 2);
    EXPECT_FALSE(preferences.Save());
    EXPECT_EQ(world.log.Count(LogKind::Error, "can't be saved"), 1);
    EXPECT_EQ(Loaded().GetInt("a"), 1);
    std::filesystem::permissions(file, std::filesystem::perms::owner_all);
    // No value was set since the failed save, so the 2 must still be marked as unsaved.
    EXPECT_TRUE(preferences.Save());
    EXPECT_EQ(Loaded().GetInt("a"), 2);
}
