#pragma once
#include "persistence/json/JsonValue.h"

namespace game {

/// JSON for people: knows where a text stopped making sense, so that the place can be shown.
class JsonCodec {
public:
    /// Null for a malformed text. All numbers have single precision.
    JsonValue Decode(std::string text);
    /// Null unless the text holds a map.
    JsonValue DecodeObject(std::string text);
    static std::string Encode(const JsonValue& value);

    /// Where the last text stopped making sense, in bytes; -1 when all of it did.
    int LastErrorIndex() const { return lastErrorIndex_; }
    bool LastDecodeSucceeded() const { return lastErrorIndex_ < 0; }
    /// The text around that place; empty after success.
    std::string LastErrorSnippet() const;

private:
    std::string lastText_;
    int lastErrorIndex_ = -1;
};

}
