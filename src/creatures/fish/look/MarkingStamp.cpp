/*
 * Converts a marking stamp to and from its fixed-length hexadecimal text, in which fractions and
 * angles are stored as bytes.
 */
#include "creatures/fish/look/MarkingStamp.h"
#include "base/Errors.h"
#include "base/Numbers.h"
#include <charconv>
#include <cstdio>

namespace game {

namespace {

constexpr std::size_t TextLength = 14;
constexpr unsigned MirrorXBit = 1;
constexpr unsigned MirrorYBit = 2;

unsigned ParseHex(std::string_view digits) {
    unsigned number = 0;
    auto* end = digits.data() + digits.size();
    // `from_chars` stops at the first character that is no hexadecimal digit, so "1G" ends early
    // and throws.
    if (std::from_chars(digits.data(), end, number, 16).ptr != end) throw DataFormatException("A stamp must be hexadecimal.");
    return number;
}

unsigned char ToByte(float share) {
    // Written so that NaN also gives 0. A share of 0.5 gives 127, as 127.5 is rounded down.
    return share > 0 ? static_cast<unsigned char>(engine::Mathf::FloorToInt(std::min(share, 1.0f) * 255)) : 0;
}

}

bool MarkingStamp::IsValid(std::string_view text) { return text.size() == TextLength; }

MarkingStamp MarkingStamp::Parse(std::string_view text) {
    if (!IsValid(text)) return {.size = 0};
    auto byteAt = [&](std::size_t start) { return float(ParseHex(text.substr(start, 2))); };
    auto flags = ParseHex(text.substr(12));
    // "00050080FF4001" gives id 5, x 0, y 128 / 255 = 0.502, size 1, an angle of 64 * 360 / 255 =
    // 90.4 degrees, and mirrorX alone.
    return {
        .spriteId = std::uint16_t(ParseHex(text.substr(0, 4))),
        .position = {byteAt(4) / 255, byteAt(6) / 255},
        .size = byteAt(8) / 255,
        .angle = byteAt(10) * 360 / 255,
        .mirrorX = (flags & MirrorXBit) != 0,
        .mirrorY = (flags & MirrorYBit) != 0,
    };
}

std::string MarkingStamp::ToString() const {
    char text[TextLength + 1];
    std::snprintf(text, sizeof text, "%04X%02X%02X%02X%02X%02X", spriteId, ToByte(position.x), ToByte(position.y), ToByte(size),
                  ToByte(WrapDegrees(angle) / 360), (mirrorX ? MirrorXBit : 0) | (mirrorY ? MirrorYBit : 0));
    return text;
}

}
