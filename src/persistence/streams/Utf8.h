#pragma once
#include <string>

namespace game {

bool IsValidUtf8(const std::string& text);
/// Replaces each invalid byte sequence with U+FFFD.
std::string ToValidUtf8(const std::string& text);

}
