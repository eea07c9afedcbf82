#pragma once
#include "persistence/json/JsonReader.h"
#include "persistence/json/JsonWriter.h"

/// Standard JSON, as exchanged with the web service.
namespace game::JsonText {

/// Returns null for malformed or truncated text.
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
