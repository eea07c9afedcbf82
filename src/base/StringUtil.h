#pragma once
#include <string>
#include <string_view>

namespace game::StringUtil {

// Lengths that users and stored forms see count UTF-16 units: one for most characters, two for those beyond the first 65536.

/// How many UTF-16 units the UTF-8 text takes.
int Length(std::string_view text);
/// Returns at most `length` UTF-16 units of the text, without splitting a character.
std::string Truncate(std::string_view text, int length);
/// Converts UTF-8. A byte that starts no complete character becomes U+FFFD.
std::u16string ToUtf16(std::string_view text);

}
