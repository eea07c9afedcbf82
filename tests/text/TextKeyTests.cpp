#include "KeyScanner.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

using namespace game;

namespace {

using KeySet = std::set<std::string>;

struct Row {
    std::string key;   ///< with its plural form
    std::string text;
};

std::vector<Row> ReadEnglishRows() {
    std::vector<Row> rows;
    std::ifstream file("assets/texts/en.txt");
    for (std::string line; std::getline(file, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        auto equals = line.find(" =");
        if (equals == line.npos) ADD_FAILURE() << "Not a row: " << line;
        else rows.push_back({line.substr(0, equals), line.substr(equals + 2)});
    }
    EXPECT_FALSE(rows.empty());
    return rows;
}

TEST(TextKeys, EveryKeyHasARowAndEveryRowAKey) {
    KeyScanner scanner;
    for (auto& row : ReadEnglishRows()) scanner.AddRow(row.key.substr(0, row.key.find('#')), row.text);
    for (auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        auto& path = entry.path();
        if (path.extension() != ".h" && path.extension() != ".cpp") continue;
        std::ostringstream code;
        code << std::ifstream(path).rdbuf();
        scanner.AddSource(path.generic_string(), code.str());
    }
    for (auto& key : scanner.KeysWithoutRow()) ADD_FAILURE() << "assets/texts/en.txt has no row for the key " << key;
    for (auto& key : scanner.RowsWithoutKey()) ADD_FAILURE() << "Nothing in src has the key of the row " << key;
}

TEST(TextKeys, RowsAreUniqueAndGroupedByTopic) {
    KeySet keys;
    std::string previousTopic;
    for (auto& row : ReadEnglishRows()) {
        EXPECT_TRUE(keys.insert(row.key).second) << row.key << " has two rows";
        auto topic = TopicOf(row.key.substr(0, row.key.find('#')));
        EXPECT_LE(previousTopic, topic) << "Topics are in alphabetical order, but " << row.key << " follows " << previousTopic;
        previousTopic = topic;
    }
}

TEST(KeyScanner, FindsMismatchesInBothDirections) {
    KeyScanner scanner;
    for (auto key : {"Tank.Used", "Tank.Unused", "Tank.Referred", "Mood.Calm", "Mood.Calm.Long", "Mood.Calm.Short", "Mood.Removed"}) {
        scanner.AddRow(key, "text");
    }
    scanner.AddRow("Tank.Outer", "{0} {Tank.Referred} {Tank.BadReference} {{Tank.Escaped}}");
    scanner.AddSource("src/text/keys/RoomKeys.h", R"(auto key = "Room.NewTopic";)");
    scanner.AddSource("src/tank/Tank.cpp", R"code(
        Use(1'000, '"', "Tank.Used", "Tank.Outer", "Tank.Typo", "Stored.TypeName", "Tank.png");   // "Tank.Unused"
        LocalizedText::Create("Lamp.Direct", context);
        constexpr KeyFamily<Mood> MoodKeys{"Mood"};
        MoodKeys.Of(mood, ".Long");
    )code");
    scanner.AddSource("src/api/Mood.h", "enum class Mood : int { Calm = 1, Angry, };");
    EXPECT_EQ(scanner.KeysWithoutRow(), (KeySet{"Lamp.Direct", "Mood.Angry", "Room.NewTopic", "Tank.BadReference", "Tank.Typo"}));
    EXPECT_EQ(scanner.RowsWithoutKey(), (KeySet{"Mood.Calm.Short", "Mood.Removed", "Tank.Unused"}));
}

}
