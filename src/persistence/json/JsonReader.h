#pragma once
#include "persistence/json/JsonDialect.h"
#include "persistence/json/JsonValue.h"

namespace game {

/// Reads the first value of a text. Missing and superfluous commas do no harm, nor does what follows the value.
class JsonReader {
public:
    /// How deep lists and maps may stand in each other.
    static constexpr int MostLevels = 100;

    explicit JsonReader(std::string_view text, JsonDialect dialect = JsonDialect::Exchange) : text_(text), dialect_(dialect) {}
    /// False for a malformed or unfinished text; the position then tells how far it made sense.
    bool Read(JsonValue& value);
    std::size_t Position() const { return position_; }

private:
    char Next() const { return position_ < text_.size() ? text_[position_] : '\0'; }
    /// Steps over white space; answers the character behind it.
    char NextMark(std::string_view skipped = " \t\n\v\f\r");
    bool Take(char mark);
    bool ReadList(JsonList& list);
    bool ReadMap(JsonMap& map);
    bool ReadString(std::string& string);
    bool ReadEscape(std::string& string);
    bool ReadWord(JsonValue& value);
    int ReadUnit();

    std::string_view text_;
    JsonDialect dialect_;
    std::size_t position_ = 0;
    int level_ = 0;
};

}
