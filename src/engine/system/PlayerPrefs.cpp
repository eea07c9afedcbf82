/*
 * Holds typed values by key in a map and stores them as text. Load fills the map through Read, or
 * leaves it empty if the file is damaged. Set and the deletions raise changed_ when they alter
 * something, and Save writes the whole map only while that flag is up.
 */
#include "engine/system/PlayerPrefs.h"
#include "base/Errors.h"
#include "base/FileReplacement.h"
#include "base/StoredText.h"
#include "engine/system/Debug.h"
#include <fstream>
#include <iterator>

namespace engine {

namespace StoredText = game::StoredText;

// One line a value: the letter of its kind, the key, a tab, the value.
static constexpr std::string_view FirstLine = "preferences 1\n";
// The order must match the alternatives of Value, because Save picks the letter by the variant's
// index: 0 is an integer, 1 a float, 2 a string.
static constexpr char Kinds[] = {'i', 'f', 's'};

template <class T> static T ParseNumber(std::string_view text) {
    auto number = StoredText::ToNumber<T>(text);
    if (!number) throw game::DataFormatException();
    return *number;
}

void PlayerPrefs::Load() {
    std::error_code ignored;
    if (!std::filesystem::exists(file_, ignored)) return;
    try {
        Read();
    } catch (const std::exception& e) {
        // Read may have stored some lines before it met the bad one.
        values_.clear();
        auto backup = file_;
        backup += ".damaged";
        std::error_code renameError;
        std::filesystem::rename(file_, backup, renameError);
        auto outcome = renameError ? "can't be renamed. " : "is kept as " + backup.filename().string() + ". ";
        Debug::LogError("The preferences can't be read and start anew; the old file " + outcome + e.what());
    }
}

void PlayerPrefs::Read() {
    std::ifstream stream(file_, std::ios::binary);
    std::string text{std::istreambuf_iterator<char>(stream), {}};
    // The test for the first line also ensures that the text isn't empty when back() is called.
    // The final newline lets the loop find an end for each line, so remove_prefix stays within the
    // text.
    if (!stream || !text.starts_with(FirstLine) || text.back() != '\n') throw game::DataFormatException();
    for (auto rest = std::string_view(text).substr(FirstLine.size()); !rest.empty();) {
        auto line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(line.size() + 1);
        // In "ivolume", tab, "7" the tab is at index 7: the key is the 6 characters from index 1,
        // the value what follows the tab. A tab at index 0 would leave no letter for the kind.
        auto tab = line.find('\t');
        if (tab == line.npos || tab == 0) throw game::DataFormatException();
        auto& value = values_[StoredText::Unescape(line.substr(1, tab - 1))];
        auto written = line.substr(tab + 1);
        if (line[0] == Kinds[0]) value = ParseNumber<std::int32_t>(written);
        else if (line[0] == Kinds[1]) value = ParseNumber<float>(written);
        else if (line[0] == Kinds[2]) value = StoredText::Unescape(written);
        else throw game::DataFormatException();
    }
}

void PlayerPrefs::Set(const std::string& key, Value value) {
    // A new key counts as a change even if its value equals the integer 0 that try_emplace puts
    // there.
    auto [entry, added] = values_.try_emplace(key);
    if (!added && entry->second == value) return;
    entry->second = std::move(value);
    changed_ = true;
}

void PlayerPrefs::DeleteAll() {
    changed_ |= !values_.empty();
    values_.clear();
}

bool PlayerPrefs::Save() {
    if (!changed_) return true;
    std::string text(FirstLine);
    for (auto& [key, value] : values_) {
        // Reading back relies on Escape leaving no tab in a key and no newline in a key or string.
        text += Kinds[value.index()] + StoredText::Escape(key) + '\t';
        if (auto string = std::get_if<std::string>(&value)) text += StoredText::Escape(*string);
        else if (auto number = std::get_if<float>(&value)) text += StoredText::FromNumber(*number);
        else text += StoredText::FromNumber(std::get<std::int32_t>(value));
        text += '\n';
    }
    try {
        game::FileReplacement file(file_);
        file.Write({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
        file.Commit();
        // Reached only after the commit, so a failed attempt leaves the flag up and the values due
        // for the next call.
        changed_ = false;
    } catch (const std::exception& e) {
        Debug::LogError(std::string("The preferences can't be saved. ") + e.what());
    }
    return !changed_;
}

}
