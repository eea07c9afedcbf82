#pragma once
#include "persistence/json/JsonReader.h"
#include "persistence/json/JsonWriter.h"

/// JSON as the web speaks it.
namespace game::JsonText {

/// Null for a malformed or unfinished text.
inline JsonValue Parse(std::string_view text) {
    JsonValue value;
    return JsonReader(text).Read(value) ? value : JsonValue();
}
inline std::string Serialize(const JsonValue& value) {
    JsonWriter writer;
    writer.Write(value);
    return writer.Finish();
}

}
