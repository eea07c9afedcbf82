#pragma once
#include <cstdint>
#include <string_view>

namespace game::EnumLabels {

/// The key of a condition's name, by its code; that of the empty text for a code without one.
std::string_view FixedText(std::uint8_t kind);

}
