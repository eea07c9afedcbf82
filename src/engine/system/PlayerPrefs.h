#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <variant>

namespace engine {

/// What the player chose, kept between runs. A value is found only as the kind of value that it was written as.
class PlayerPrefs {
public:
    explicit PlayerPrefs(std::filesystem::path file) : file_(std::move(file)) {}
    /// Takes over what the file holds. An unreadable one is put aside under another name and the log says so.
    void Load();

    std::int32_t GetInt(const std::string& key, std::int32_t otherwise = 0) const { return Get(key, otherwise); }
    float GetFloat(const std::string& key, float otherwise = 0) const { return Get(key, otherwise); }
    std::string GetString(const std::string& key, const std::string& otherwise = {}) const { return Get(key, otherwise); }
    void SetInt(const std::string& key, std::int32_t value) { Set(key, value); }
    void SetFloat(const std::string& key, float value) { Set(key, value); }
    void SetString(const std::string& key, const std::string& value) { Set(key, value); }

    bool HasKey(const std::string& key) const { return values_.count(key); }
    void DeleteKey(const std::string& key) { changed_ |= values_.erase(key) > 0; }
    void DeleteAll();

    /// To the disk, if anything changed; also done when the application quits. The file is always the old or the new one, never half of one.
    /// False, with a log entry, when that fails: the next time tries again.
    bool Save();

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    template <class T> T Get(const std::string& key, const T& otherwise) const {
        auto found = values_.find(key);
        auto value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    void Set(const std::string& key, Value value);
    void Read();

    std::filesystem::path file_;
    std::map<std::string, Value> values_;
    bool changed_ = false;
};

}
