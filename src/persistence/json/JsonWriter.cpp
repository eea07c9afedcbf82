/*
 * Turns a tree of JSON values into text, appending each piece to one string. Write picks a branch
 * by type; lists and maps go through WriteItems, which leads back to Write for every element, so
 * deep nesting uses the call stack. The dialect decides line breaks, spacing and number precision,
 * while keys and strings share one escaping routine.
 */
#include "persistence/json/JsonWriter.h"
#include "base/StoredText.h"
#include <cmath>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace game {

void JsonWriter::Write(const JsonValue& value) {
    if (auto map = value.Find<JsonMap>()) WriteItems('{', '}', *map);
    else if (auto textMap = value.Find<JsonTextMap>()) WriteTextMap(*textMap);
    else if (auto list = value.Find<JsonList>()) WriteItems('[', ']', *list);
    else if (auto string = value.Find<std::string>()) WriteString(*string);
    else if (auto number = value.Find<double>()) WriteNumber(*number);
    else if (auto integer = value.Find<std::int64_t>(); integer && dialect_ == JsonDialect::Display) WriteNumber(double(*integer));
    else text_ += value.IsNull() ? "null" : value.ToText();
}

template <class Items> void JsonWriter::WriteItems(char open, char close, const Items& items) {
    text_ += open;
    ++depth_;
    auto isFirst = true;
    for (const auto& item : items) {
        if (!isFirst) text_ += ',';
        isFirst = false;
        BreakLine();
        WriteItem(item);
    }
    // The depth drops before the last break, so the closing bracket is indented like the line that
    // opened it. Empty items skip both breaks and give [] or {}.
    --depth_;
    if (!isFirst) BreakLine();
    text_ += close;
}

void JsonWriter::WriteItem(const JsonMap::Pair<const JsonValue>& member) {
    WriteString(member.key);
    text_ += dialect_ == JsonDialect::Display ? ": " : ":";
    Write(member.value);
}

void JsonWriter::WriteTextMap(const JsonTextMap& map) {
    text_ += '{';
    auto isFirst = true;
    for (auto [key, value] : map) {
        if (!isFirst) text_ += ',';
        isFirst = false;
        WriteString(key);
        text_ += ':';
        WriteString(value);
    }
    text_ += '}';
}

void JsonWriter::BreakLine() {
    if (dialect_ == JsonDialect::Display) text_.append("\n").append(depth_, '\t');
}

/// NaN, and any infinity that the dialect cannot express, is written as null.
void JsonWriter::WriteNumber(double number) {
    constexpr auto infinity = std::numeric_limits<double>::infinity();
    if (dialect_ == JsonDialect::Standard) text_ += std::isfinite(number) ? StoredText::FromNumber(number) : "null";
    else if (number > std::numeric_limits<float>::max()) text_ += "Infinity";
    else text_ += number > -infinity ? StoredText::FromNumber(float(number)) : "null";
}

void JsonWriter::WriteString(std::string_view string) {
    static constexpr std::string_view escaped = "\b\t\n\f\r\"\\", escapeLetters = "btnfr\"\\";
    auto escapeUnit = [this](int unit) {
        text_ += "\\u";
        for (auto shift : {12, 8, 4, 0}) text_ += "0123456789abcdef"[unit >> shift & 15];
    };
    text_ += '"';
    for (std::size_t at = 0; at < string.size();) {
        UChar32 character;
        U8_NEXT_OR_FFFD(string.data(), at, string.size(), character);
        // The index found here also selects the letter: a newline is at index 2, which gives n.
        // The range check keeps the cast from turning U+010A into a newline.
        auto escapeIndex = character < 127 ? escaped.find(char(character)) : escaped.npos;
        if (escapeIndex != escaped.npos) {
            text_ += {'\\', escapeLetters[escapeIndex]};
        } else if (character >= 32 && character < 127) {
            text_ += char(character);
        } else if (U_IS_BMP(character)) {
            escapeUnit(character);
        } else {
            escapeUnit(U16_LEAD(character));
            escapeUnit(U16_TRAIL(character));
        }
    }
    text_ += '"';
}

}
