/*
 * Converts between raw bytes and their percent-encoded form, one byte at a time.
 */
#include "core/texts/UrlText.h"
#include <charconv>
#include <cstdint>

namespace game {

std::string UrlText::Escape(std::string_view text) {
    static constexpr auto digits = "0123456789ABCDEF";
    static constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string escaped;
    for (char c : text) {
        // A slash, byte 2F, becomes "%2F". The cast to an unsigned byte matters where char is
        // signed: a byte above 7F would otherwise give a negative index.
        if (plain.find(c) != plain.npos) escaped += c;
        else escaped += {'%', digits[std::uint8_t(c) >> 4], digits[c & 15]};
    }
    return escaped;
}

std::string UrlText::Unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::uint8_t byte = 0;
        auto digits = text.substr(i + 1, 2);
        // The end pointer shows whether both digits were read. "%41" gives "A", while "%4" and
        // "%4G" stop early and keep their percent sign.
        if (text[i] == '%' && std::from_chars(digits.data(), digits.data() + digits.size(), byte, 16).ptr == text.data() + i + 3) {
            plain += char(byte);
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

}
