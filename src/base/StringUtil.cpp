#include "base/StringUtil.h"
#include <bit>

namespace game::StringUtil {

static int UnitsOf(char byte) {
    auto value = static_cast<unsigned char>(byte);
    auto isContinuation = (value & 0xC0) == 0x80;
    return isContinuation ? 0 : value >= 0xF0 ? 2 : 1;
}

int Length(std::string_view text) {
    int length = 0;
    for (auto byte : text) length += UnitsOf(byte);
    return length;
}

std::string Truncate(std::string_view text, int length) {
    std::size_t end = 0;
    for (; end < text.size(); ++end)
        if ((length -= UnitsOf(text[end])) < 0) break;
    return std::string(text.substr(0, end));
}

/// Removes the first character from the text and returns it.
static char32_t TakeCharacter(std::string_view& text) {
    constexpr char32_t Replacement = 0xFFFD;
    auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    auto byteCount = std::countl_one(lead);
    if (byteCount == 0) return lead;
    if (byteCount == 1 || byteCount > 4) return Replacement;
    char32_t character = lead & (0x7F >> byteCount);
    for (int i = 1; i < byteCount; ++i) {
        if (text.empty() || UnitsOf(text.front()) != 0) return Replacement;
        character = character << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    return character <= 0x10FFFF ? character : Replacement;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        auto character = TakeCharacter(text);
        if (character > 0xFFFF) {
            units += char16_t(0xD800 + ((character - 0x10000) >> 10));
            character = 0xDC00 + (character & 0x3FF);
        }
        units += char16_t(character);
    }
    return units;
}

}
