#include "text/language/Utf8.h"
#include <unicode/unistr.h>
#include <unicode/utf8.h>

namespace game {

bool IsValidUtf8(std::string_view text) {
    auto length = std::int32_t(text.size());
    for (std::int32_t at = 0; at < length;) {
        if (std::uint8_t(text[at]) < 0x80) {
            ++at;
            continue;
        }
        UChar32 character;
        U8_NEXT(text.data(), at, length, character);
        if (character < 0) return false;
    }
    return true;
}

std::string ToValidUtf8(std::string_view text) {
    std::string valid;
    icu::UnicodeString::fromUTF8(text).toUTF8String(valid);
    return valid;
}

}
