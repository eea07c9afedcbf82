/*
 * Builds one JSON text: Write appends a value to the string, and Finish then moves the string out,
 * so it is called once, at the end.
 */
#pragma once
#include "persistence/json/JsonDialect.h"
#include "persistence/json/JsonValue.h"

namespace game {

/// Writes JSON in plain ASCII, with members in their map's order.
class JsonWriter {
public:
    explicit JsonWriter(JsonDialect dialect = JsonDialect::Standard) : dialect_(dialect) {}
    void Write(const JsonValue& value);
    std::string Finish() { return std::move(text_); }

private:
    void WriteString(std::string_view string);
    void WriteTextMap(const JsonTextMap& map);
    void WriteNumber(double number);
    template <class Items> void WriteItems(char open, char close, const Items& items);
    // Lets WriteItems serve both containers: list elements come here, map members go to the
    // overload below.
    void WriteItem(const JsonValue& value) { Write(value); }
    void WriteItem(const JsonMap::Pair<const JsonValue>& member);
    void BreakLine();

    JsonDialect dialect_;
    std::string text_;
    int depth_ = 0;
};

}
