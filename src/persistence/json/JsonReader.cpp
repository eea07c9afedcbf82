/*
 * Parses JSON by recursive descent over one shared position. Read picks a method by the next
 * character, and that method fills the value in place and moves the position past what it read. A
 * failure passes straight up through the nested calls, so the position stays near the error and
 * the value may be half filled. At the end of the text Peek gives a null character, which makes
 * truncated lists and maps fail instead of looping.
 */
#include "persistence/json/JsonReader.h"
#include "base/StoredText.h"
#include <cmath>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace game {

// Commas count as blanks between entries, so [1,,2 3] reads as 1, 2 and 3.
static constexpr std::string_view SpaceAndCommas = " \t\n\v\f\r,";
static constexpr std::string_view LiteralDelimiters = " \t\n\v\f\r,:\"[]{}";

char JsonReader::SkipAndPeek(std::string_view skipped) {
    position_ = std::min(text_.find_first_not_of(skipped, position_), text_.size());
    return Peek();
}

bool JsonReader::Consume(char symbol) {
    if (SkipAndPeek() != symbol) return false;
    ++position_;
    return true;
}

bool JsonReader::Read(JsonValue& value) {
    switch (SkipAndPeek()) {
        case '{': return ReadMap(value.emplace<JsonMap>());
        case '[': return ReadList(value.emplace<JsonList>());
        case '"': return ReadString(value.emplace<std::string>());
        default: return ReadLiteral(value);
    }
}

bool JsonReader::ReadList(JsonList& list) {
    // Bounds the recursion: the 101st nested level fails. The depth isn't restored on failure
    // because the whole parse ends.
    if (++depth_ > MaxDepth) return false;
    ++position_;
    while (SkipAndPeek(SpaceAndCommas) != ']')
        if (!Read(list.emplace_back())) return false;
    --depth_;
    return Consume(']');
}

bool JsonReader::ReadMap(JsonMap& map) {
    if (++depth_ > MaxDepth) return false;
    ++position_;
    while (SkipAndPeek(SpaceAndCommas) != '}') {
        std::string key;
        JsonValue value;
        // ReadString steps over the opening quote without looking, so it is checked first.
        if (Peek() != '"' || !ReadString(key) || !Consume(':') || !Read(value)) return false;
        map.Set(std::move(key), std::move(value));
    }
    --depth_;
    return Consume('}');
}

bool JsonReader::ReadString(std::string& string) {
    for (++position_;;) {
        // Finds the run up to the next quote or backslash, to copy it in one piece. Without
        // either, the string is unterminated.
        auto end = text_.find_first_of("\"\\", position_);
        string += text_.substr(position_, end - position_);
        position_ = std::min(end, text_.size());
        if (position_ == text_.size()) return false;
        if (text_[position_++] == '"') return true;
        if (!ReadEscape(string)) return false;
    }
}

/// An unknown escape is dropped.
bool JsonReader::ReadEscape(std::string& string) {
    static constexpr std::string_view escapeLetters = "\"\\/bfnrt", escaped = "\"\\/\b\f\n\r\t";
    if (position_ == text_.size()) return false;
    auto symbol = text_[position_++];
    // The two strings run in parallel: n and the line feed are both at index 5.
    if (auto known = escapeLetters.find(symbol); known != escapeLetters.npos) string += escaped[known];
    if (symbol != 'u') return true;

    // Taken before ReadCodeUnit moves the position, because Display keeps the digits as written.
    auto digits = text_.substr(position_, 4);
    auto character = ReadCodeUnit();
    if (character < 0) return false;
    if (dialect_ == JsonDialect::Display) {
        string.append("&#x").append(digits).append(";");
        return true;
    }
    // a character above U+FFFF is written as a surrogate pair
    if (U16_IS_LEAD(character) && text_.substr(position_, 2) == "\\u") {
        // D83D followed by DE00 joins to U+1F600. If the second unit is no trail, the position
        // returns here and that escape is read on its own.
        auto afterLead = position_;
        position_ += 2;
        auto trail = ReadCodeUnit();
        if (trail < 0) return false;
        if (U16_IS_TRAIL(trail)) character = U16_GET_SUPPLEMENTARY(character, trail);
        else position_ = afterLead;
    }
    // A lone surrogate has no valid UTF-8 form, and the append macro doesn't check for it.
    if (U_IS_SURROGATE(character)) character = 0xFFFD;
    char bytes[4];
    int length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    string.append(bytes, length);
    return true;
}

/// Reads a UTF-16 code unit as four hexadecimal digits. Returns -1 when they are missing or invalid.
int JsonReader::ReadCodeUnit() {
    auto digits = text_.substr(position_, 4);
    std::uint16_t unit = 0;
    if (digits.size() < 4 || std::from_chars(digits.data(), digits.data() + 4, unit, 16).ptr != digits.data() + 4) return -1;
    position_ += 4;
    return unit;
}

/// Returns nullopt when the word is not a number or overflows T.
template <class T> static std::optional<double> FiniteNumber(std::string_view word) {
    auto number = StoredText::ToNumber<T>(word);
    return number && std::isfinite(*number) ? std::optional<double>(*number) : std::nullopt;
}

bool JsonReader::ReadLiteral(JsonValue& value) {
    // The position moves only on success, so an error points at the start of the word.
    auto word = text_.substr(position_, text_.find_first_of(LiteralDelimiters, position_) - position_);
    auto isForDisplay = dialect_ == JsonDialect::Display;
    if (word == "null") {
        value = {};
    } else if (word == "true" || word == "false") {
        value = word == "true";
    } else if (word == "Infinity" && isForDisplay) {
        value = std::numeric_limits<double>::infinity();
    } else {
        // An empty word, as at the end of the text, fails here too.
        if (word.find_first_of("-0123456789") != 0) return false;
        auto number = isForDisplay ? FiniteNumber<float>(word) : FiniteNumber<double>(word);
        if (!number) return false;
        value = *number;
        // Keeps large integers exact: as a double, 9007199254740993 would become 9007199254740992.
        if (auto integer = StoredText::ToNumber<std::int64_t>(word); integer && !isForDisplay) value = *integer;
    }
    position_ += word.size();
    return true;
}

}
