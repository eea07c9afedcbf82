#pragma once
#include "base/Map.h"
#include <cstdint>
#include <filesystem>
#include <variant>

namespace game {

/// Settings by key in a text file, each of a kind of its own.
class SettingsFile {
public:
    /// What another version wrote, or a damaged value. It counts as no value, and stays in the file as it is.
    struct Unknown {
        std::string kind, text;
    };
    using Value = std::variant<std::string, std::int32_t, float, bool, Unknown>;

    /// Reads the file in this folder, if there is one. Throws when it can't be read.
    explicit SettingsFile(const std::filesystem::path& folder);

    bool HasKey(std::string_view key) const { return table_.ContainsKey(key); }
    void SetValue(std::string key, Value value);
    void Remove(std::string_view key);
    void Clear();

    // What is missing counts as "", 0 or false.

    /// A value of any kind as a text.
    std::string GetString(std::string_view key) const;
    /// A value of another kind becomes a number for good; DataFormatException when it isn't one.
    std::int32_t GetInt(std::string_view key);
    float GetFloat(std::string_view key);
    /// CastError for a value of another kind.
    bool GetBool(std::string_view key) const;

    // What is missing is set to the default. CastError for a value of another kind, except where a text is asked for.

    std::string GetString(std::string_view key, std::string otherwise);
    std::int32_t GetInt(std::string_view key, std::int32_t otherwise);
    float GetFloat(std::string_view key, float otherwise);
    bool GetBool(std::string_view key, bool otherwise);

    /// Writes the file if anything was changed since the start. Throws when that fails; the old file is then as it was.
    void Save() const;

    /// The file's text: a line for each setting, with its key, its value and the value's kind between tabs.
    std::string Serialize() const;
    /// Adds what such a text holds. Lines that aren't settings are skipped.
    void Parse(std::string_view text);

private:
    template <class T> T GetNumber(std::string_view key);
    template <class T> T GetOrAdd(std::string_view key, T otherwise);
    void ParseLine(std::string_view line);

    std::filesystem::path file_;
    Map<std::string, Value> table_;
    bool isChanged_ = false;
};

}
