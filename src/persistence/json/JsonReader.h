#pragma once
#include "persistence/json/JsonDialect.h"
#include "persistence/json/JsonValue.h"

namespace game {

/// Parses the first JSON value in a text. Tolerates missing or extra commas and ignores any text after the value.
class JsonReader {
public:
    /// The maximum nesting depth of lists and maps.
    static constexpr int MaxDepth = 100;

    explicit JsonReader(std::string_view text, JsonDialect dialect = JsonDialect::Standard) : text_(text), dialect_(dialect) {}
    /// Returns false for malformed or truncated text; Position is then the offset of the error.
    bool Read(JsonValue& value);
    std::size_t Position() const { return position_; }

private:
    char Peek() const { return position_ < text_.size() ? text_[position_] : '\0'; }
    /// Skips the given characters and returns the next one without consuming it.
    char SkipAndPeek(std::string_view skipped = " \t\n\v\f\r");
    bool Consume(char symbol);
    bool ReadList(JsonList& list);
    bool ReadMap(JsonMap& map);
    bool ReadString(std::string& string);
    bool ReadEscape(std::string& string);
    bool ReadLiteral(JsonValue& value);
    int ReadCodeUnit();

    std::string_view text_;
    JsonDialect dialect_;
    std::size_t position_ = 0;
    int depth_ = 0;
};

}
