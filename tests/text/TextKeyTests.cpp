#include "KeyScanner.h"
#include "text/language/LanguageSettings.h"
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

std::vector<Row> ReadRows(const std::filesystem::path& path) {
    std::vector<Row> rows;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        auto equals = line.find(" =");
        if (equals == line.npos) ADD_FAILURE() << path << " has a line that is no row: " << line;
        else rows.push_back({line.substr(0, equals), line.substr(equals + 2)});
    }
    EXPECT_FALSE(rows.empty()) << path;
    return rows;
}
std::vector<Row> ReadEnglishRows() { return ReadRows("assets/texts/en.txt"); }

/// Returns what stands in braces: numbers of parameters, and keys of other rows.
KeySet ParametersOf(std::string_view text) {
    KeySet parameters;
    for (std::size_t at = 0; (at = text.find_first_of("{}", at)) != text.npos;) {
        auto isDoubled = at + 1 < text.size() && text[at] == text[at + 1];
        auto end = isDoubled ? at + 1 : std::min(text.find('}', at), text.size() - 1);
        if (!isDoubled) parameters.emplace(text.substr(at, end + 1 - at));
        at = end + 1;
    }
    return parameters;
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

TEST(TextKeys, EveryLanguageHasTheSameRowsWithTheSameParameters) {
    std::map<std::string, KeySet> english;   // parameters, by key
    for (auto& row : ReadEnglishRows()) english[row.key.substr(0, row.key.find('#'))].merge(ParametersOf(row.text));

    for (auto& language : Languages) {
        auto path = std::filesystem::path("assets/texts") / (std::string(language.code) + ".txt");
        KeySet keys;
        for (auto& row : ReadRows(path)) {
            if (!keys.insert(row.key).second) ADD_FAILURE() << path << ": " << row.key << " has two rows";
            auto same = english.find(row.key.substr(0, row.key.find('#')));
            if (same == english.end()) {
                ADD_FAILURE() << path << ": " << row.key << " has no English row";
                continue;
            }
            // A plural form may leave out the number: "a fish".
            auto parameters = ParametersOf(row.text);
            auto isPlain = same->first == row.key;
            auto isSame = isPlain ? parameters == same->second : std::ranges::includes(same->second, parameters);
            if (!isSame) ADD_FAILURE() << path << ": " << row.key << " has other parameters than in English: " << row.text;
        }
        for (auto& [key, parameters] : english)
            if (!keys.contains(key)) ADD_FAILURE() << path << ": " << key << " has no row";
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
