#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Returns the part of a key before its first dot.
std::string TopicOf(std::string_view key);

/// Compares the text keys in source files with the rows of a text table.
///
/// A string literal of the form "Topic.Name" counts as a key when it is in src/text, when its topic has rows, or when it is passed
/// straight to `LocalizedText::Create` or `TextParam::FromKey`. A `KeyFamily` declares one key for each enumerator.
/// The literals "Topic." and "Name" together account for a row too: the catalogue joins its topics with the keys of assets.
class KeyScanner {
public:
    void AddSource(std::string_view path, std::string_view code);
    /// The key without its plural form. Keys that the text refers to in braces count as used.
    void AddRow(const std::string& key, std::string_view text);

    std::set<std::string> KeysWithoutRow() const;
    std::set<std::string> RowsWithoutKey() const;

private:
    struct Family {
        std::string prefix, enumeration;
        std::set<std::string> suffixes;   ///< the literals of its file that start with a dot
    };
    std::set<std::string> RequiredKeys() const;
    const std::vector<std::string>& EnumeratorsOf(const Family& family) const;

    std::set<std::string> rows_, topics_;
    std::set<std::string> literals_;
    std::set<std::string> certainKeys_;   ///< keys whether or not their topic has rows
    std::vector<Family> families_;
    std::map<std::string, std::vector<std::string>> enumerators_;
};

}
