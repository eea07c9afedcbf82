#include "base/StringUtil.h"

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

}
