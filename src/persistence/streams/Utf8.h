#pragma once
#include <string>

namespace game {

bool IsValidUtf8(const std::string& text);
/// Each piece that can't be decoded becomes one replacement character (U+FFFD).
std::string ToValidUtf8(const std::string& text);

}
