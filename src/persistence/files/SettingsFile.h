#pragma once
#include "base/Map.h"
#include <cstdint>
#include <filesystem>
#include <variant>

namespace game {

/// Typed settings by key, stored in a text file.
class SettingsFile {
public:
    /// A damaged value, or one of a type from another version. It reads as empty and is saved back unchanged.
    struct Unknown {
        std::string kind, text;
    };
    using Value = std::variant<std::string, std::int32_t, float, bool, Unknown>;

    /// Loads the settings file in `folder`, if there is one. Throws when it exists but cannot be read.
    explicit SettingsFile(const std::filesystem::path& folder);

    bool HasKey(std::string_view key) const { return table_.ContainsKey(key); }
    void SetValue(std::string key, Value value);
    void Remove(std::string_view key);
    void Clear();

    // These getters return "", 0 or false for a missing key.

    /// Returns a value of any type as text.
    std::string GetString(std::string_view key) const;
    /// Converts a value of another type and keeps the result. Throws DataFormatException when it is not a number.
    std::int32_t GetInt(std::string_view key);
    float GetFloat(std::string_view key);
    /// Throws CastError for a value of another type.
    bool GetBool(std::string_view key) const;

    // These getters add the default for a missing key. Except for GetString, they throw CastError for a value of another type.

    std::string GetString(std::string_view key, std::string defaultValue);
    std::int32_t GetInt(std::string_view key, std::int32_t defaultValue);
    float GetFloat(std::string_view key, float defaultValue);
    bool GetBool(std::string_view key, bool defaultValue);

    /// Writes the file if a setting has changed since loading. Throws on failure and leaves the old file intact.
    void Save() const;

    /// Returns the file's text: one line per setting, with key, value and type separated by tabs.
    std::string Serialize() const;
    /// Adds the settings in a text made by Serialize. Malformed lines are skipped.
    void Parse(std::string_view text);

private:
    template <class T> T GetNumber(std::string_view key);
    template <class T> T GetOrAdd(std::string_view key, T defaultValue);
    void ParseLine(std::string_view line);

    std::filesystem::path file_;
    Map<std::string, Value> table_;
    bool isChanged_ = false;
};

}
