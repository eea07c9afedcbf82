/*
 * Wraps the Display reader and writer, and keeps the last text and error offset so that
 * LastErrorSnippet can quote the spot.
 */
#include "persistence/json/JsonCodec.h"
#include "persistence/json/JsonReader.h"
#include "persistence/json/JsonWriter.h"
#include "text/language/Utf8.h"

namespace game {

JsonValue JsonCodec::Decode(std::string text) {
    lastText_ = std::move(text);
    JsonValue value;
    JsonReader reader(lastText_, JsonDialect::Display);
    lastErrorIndex_ = reader.Read(value) ? -1 : int(reader.Position());
    return LastDecodeSucceeded() ? value : JsonValue();
}

JsonValue JsonCodec::DecodeObject(std::string text) {
    auto value = Decode(std::move(text));
    // A valid list gives null here although LastDecodeSucceeded is true.
    return value.Find<JsonMap>() ? value : JsonValue();
}

std::string JsonCodec::Encode(const JsonValue& value) {
    JsonWriter writer(JsonDialect::Display);
    writer.Write(value);
    return writer.Finish();
}

std::string JsonCodec::LastErrorSnippet() const {
    if (LastDecodeSucceeded()) return {};
    // An error at offset 20 gives bytes 15 to 35. The cut may split a character, hence
    // ToValidUtf8.
    auto start = std::max(lastErrorIndex_ - 5, 0);
    return ToValidUtf8(lastText_.substr(start, lastErrorIndex_ + 16 - start));
}

}
