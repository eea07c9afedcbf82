#pragma once
#include <string>
#include <string_view>

namespace game {

bool IsValidUtf8(std::string_view text);
/// Replaces each invalid byte sequence with U+FFFD.
std::string ToValidUtf8(std::string_view text);

}
