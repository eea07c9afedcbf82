#pragma once
#include "persistence/json/JsonValue.h"

namespace game {

/// Reads and writes JSON in the Display dialect, and remembers the position of the last decoding error.
class JsonCodec {
public:
    /// Returns null for malformed text. All numbers have single precision.
    JsonValue Decode(std::string text);
    /// Returns null unless the text holds a JSON object.
    JsonValue DecodeObject(std::string text);
    static std::string Encode(const JsonValue& value);

    /// The byte offset of the error in the last decoded text, or -1 if there was none.
    int LastErrorIndex() const { return lastErrorIndex_; }
    bool LastDecodeSucceeded() const { return lastErrorIndex_ < 0; }
    /// The text around the last error; empty after success.
    std::string LastErrorSnippet() const;

private:
    std::string lastText_;
    int lastErrorIndex_ = -1;
};

}
