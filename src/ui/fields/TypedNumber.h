#pragma once
#include "core/ServiceContainer.h"
#include <optional>
#include <string_view>

namespace game {

/// Reads a number as the player types it, with the decimal separator of the player's language. Spaces around it, a sign, an exponent and
/// a per cent sign behind it are allowed, group separators aren't. Returns nothing for anything else, and for what is no finite number.
std::optional<float> ReadTypedNumber(std::string_view text, ServiceContainer& context);

}
