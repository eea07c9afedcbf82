/*
 * Keeps typed settings in a table and in a text file. The constructor loads through Parse,
 * ParseLine and ParseValue, which don't mark the table as changed; SetValue, Remove and Clear do,
 * and Save writes nothing without that mark. Getters with a default add a missing key through
 * SetValue, so a later Save writes it too. A value that can't be parsed is held as Unknown with
 * its text and type, and so survives a load and save.
 */
#include "persistence/files/SettingsFile.h"
#include "base/StoredText.h"
#include "engine/system/Debug.h"
#include "persistence/files/FileOps.h"
#include <cmath>

namespace game {

/// The names of the value types in the file, in the order of SettingsFile::Value.
static constexpr std::string_view KindNames[] = {"text", "int", "float", "bool"};

// An Unknown value yields an empty text here, which is why Serialize takes its stored text
// instead.
static std::string TextOf(const SettingsFile::Value& value) {
    if (auto text = std::get_if<std::string>(&value)) return *text;
    if (auto integer = std::get_if<std::int32_t>(&value)) return StoredText::FromNumber(*integer);
    if (auto number = std::get_if<float>(&value)) return StoredText::FromNumber(*number);
    if (auto flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
    return {};
}

// Infinity and NaN count as unreadable, just like text that isn't a number.
template <class T> static std::optional<T> ToFiniteNumber(std::string_view text) {
    auto number = StoredText::ToNumber<T>(text);
    return number && std::isfinite(double(*number)) ? number : std::nullopt;
}

// The kind decides the type, not the look of the text: 5 with the kind "text" stays a string. A
// mismatch, such as abc with "int" or True with "bool", becomes Unknown.
static SettingsFile::Value ParseValue(std::string_view kind, std::string text) {
    if (kind == KindNames[0]) return text;
    if (auto integer = ToFiniteNumber<std::int32_t>(text); integer && kind == KindNames[1]) return *integer;
    if (auto number = ToFiniteNumber<float>(text); number && kind == KindNames[2]) return *number;
    if (kind == KindNames[3] && (text == "true" || text == "false")) return text == "true";
    engine::Debug::Log("A setting has an unreadable value of type " + std::string(kind) + ".");
    return SettingsFile::Unknown{std::string(kind), std::move(text)};
}

SettingsFile::SettingsFile(const std::filesystem::path& folder) : file_(folder / "settings.txt") {
    if (!std::filesystem::exists(file_)) return;
    auto bytes = FileOps::ReadFile(file_, FileOps::FileStatus).Value();
    Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

void SettingsFile::Parse(std::string_view text) {
    while (!text.empty()) {
        auto line = text.substr(0, text.find('\n'));
        // The extra 1 removes the line break, which the last line may lack, hence the limit.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        ParseLine(line);
    }
}

void SettingsFile::ParseLine(std::string_view line) {
    std::vector<std::string_view> fields;
    // The loop also runs with start at the very end of the line, so a trailing tab yields an empty
    // last field.
    for (std::size_t start = 0, end; start <= line.size(); start = end + 1) {
        end = std::min(line.find('\t', start), line.size());
        fields.push_back(line.substr(start, end - start));
    }
    if (fields.size() != 3)
        engine::Debug::LogWarning("A line of the settings has " + std::to_string(fields.size()) + " fields instead of 3.");
    // Fields after the third are ignored; with fewer than three there is nothing usable.
    if (fields.size() < 3) return;
    try {
        // Unescaping follows the split, so the characters it restores can't be taken for
        // separators.
        table_.Set(StoredText::Unescape(fields[0]), ParseValue(fields[2], StoredText::Unescape(fields[1])));
    } catch (const DataFormatException&) {
        engine::Debug::LogWarning("A line of the settings is damaged.");
    }
}

std::string SettingsFile::Serialize() const {
    std::string text;
    for (auto [key, value] : table_) {
        auto unknown = std::get_if<Unknown>(&value);
        if (!text.empty()) text += '\n';
        text += StoredText::Escape(key) + '\t' + StoredText::Escape(unknown ? unknown->text : TextOf(value)) + '\t';
        // Unknown has no entry in KindNames, so its index would be out of range.
        text += unknown ? unknown->kind : KindNames[value.index()];
    }
    return text;
}

void SettingsFile::Save() const {
    if (!isChanged_) return;
    auto text = Serialize();
    FileOps::WriteFile(file_, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}, FileOps::FileStatus).ThrowIfFailed();
}

void SettingsFile::SetValue(std::string key, Value value) {
    table_.Set(std::move(key), std::move(value));
    isChanged_ = true;
}
void SettingsFile::Remove(std::string_view key) { isChanged_ |= table_.Remove(key); }
void SettingsFile::Clear() {
    // Must come before the table is emptied; clearing an empty table is no change.
    isChanged_ |= !table_.IsEmpty();
    table_.Clear();
}

std::string SettingsFile::GetString(std::string_view key) const {
    auto value = table_.TryGetValue(key);
    return value ? TextOf(*value) : "";
}
std::string SettingsFile::GetString(std::string_view key, std::string defaultValue) {
    if (!HasKey(key)) SetValue(std::string(key), std::move(defaultValue));
    return GetString(key);
}

template <class T> static const T& Require(const SettingsFile::Value& value) {
    if (auto found = std::get_if<T>(&value)) return *found;
    throw CastError("A setting has an unexpected type.");
}
bool SettingsFile::GetBool(std::string_view key) const {
    auto value = table_.TryGetValue(key);
    return value && Require<bool>(*value);
}
// The default is stored as T, so Require can fail only for a value that was already there.
template <class T> T SettingsFile::GetOrAdd(std::string_view key, T defaultValue) {
    if (!HasKey(key)) SetValue(std::string(key), defaultValue);
    return Require<T>(table_.Get(key));
}
std::int32_t SettingsFile::GetInt(std::string_view key, std::int32_t defaultValue) { return GetOrAdd(key, defaultValue); }
float SettingsFile::GetFloat(std::string_view key, float defaultValue) { return GetOrAdd(key, defaultValue); }
bool SettingsFile::GetBool(std::string_view key, bool defaultValue) { return GetOrAdd(key, defaultValue); }

// Converts through text: for GetInt, a string 12 is replaced by the integer 12, which the std::get
// at the end relies on.
template <class T> T SettingsFile::GetNumber(std::string_view key) {
    auto value = table_.TryGetValue(key);
    if (!value) return 0;
    if (!std::holds_alternative<T>(*value)) {
        auto number = ToFiniteNumber<T>(TextOf(*value));
        if (!number) throw DataFormatException("A setting is not a number.");
        *value = *number;
    }
    return std::get<T>(*value);
}
std::int32_t SettingsFile::GetInt(std::string_view key) { return GetNumber<std::int32_t>(key); }
float SettingsFile::GetFloat(std::string_view key) { return GetNumber<float>(key); }

}
