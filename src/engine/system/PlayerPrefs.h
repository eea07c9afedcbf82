#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <variant>

namespace engine {

/// The player's preferences, kept between runs. A getter finds only values that were set with the same type.
class PlayerPrefs {
public:
    explicit PlayerPrefs(std::filesystem::path file) : file_(std::move(file)) {}
    /// Reads the file. A damaged file is renamed and an error is logged.
    void Load();

    std::int32_t GetInt(const std::string& key, std::int32_t defaultValue = 0) const { return Get(key, defaultValue); }
    float GetFloat(const std::string& key, float defaultValue = 0) const { return Get(key, defaultValue); }
    std::string GetString(const std::string& key, const std::string& defaultValue = {}) const { return Get(key, defaultValue); }
    void SetInt(const std::string& key, std::int32_t value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, const std::string& value) { Set(key, value); }

    bool HasKey(const std::string& key) const { return values_.count(key); }
    void DeleteKey(const std::string& key) { changed_ |= values_.erase(key) > 0; }
    void DeleteAll();

    /// Replaces the file atomically if anything changed. Also called when the application quits.
    /// On failure logs an error and returns false; the next call tries again.
    bool Save();

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    template <class T> T Get(const std::string& key, const T& defaultValue) const {
        auto found = values_.find(key);
        auto value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : defaultValue;
    }
    void Set(const std::string& key, Value value);
    void Read();

    std::filesystem::path file_;
    std::map<std::string, Value> values_;
    bool changed_ = false;
};

}
