#include "audio/support/CaselessKeys.h"
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace game {

/// Removes the first character and returns it in upper case. An invalid byte yields a negative number of its own.
static UChar32 TakeUpperCase(std::string_view& text) {
    auto bytes = reinterpret_cast<const std::uint8_t*>(text.data());
    std::size_t length = 0;
    UChar32 character;
    U8_NEXT(bytes, length, text.size(), character);
    text.remove_prefix(character < 0 ? 1 : length);
    return character < 0 ? -bytes[0] : u_toupper(character);
}

std::size_t CaselessKeys::Hash(std::string_view key) {
    std::size_t hash = 0;
    while (!key.empty()) hash = hash * 31 + std::size_t(TakeUpperCase(key));
    return hash;
}

bool CaselessKeys::Equal(std::string_view a, std::string_view b) {
    if (a == b) return true;
    while (!a.empty() && !b.empty())
        if (TakeUpperCase(a) != TakeUpperCase(b)) return false;
    return a.empty() && b.empty();
}

}
