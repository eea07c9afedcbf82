#pragma once
#include <string>
#include <string_view>

namespace game::StringUtil {

// Lengths that users and stored forms see count UTF-16 units: one for most characters, two for those beyond the first 65536.

/// How many UTF-16 units the UTF-8 text takes.
int Length(std::string_view text);
/// The text up to so many UTF-16 units. No character is cut in two.
std::string Truncate(std::string_view text, int length);

}
