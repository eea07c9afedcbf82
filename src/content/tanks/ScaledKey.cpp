#include "content/tanks/ScaledKey.h"
#include "tank/shape/TankShape.h"
#include <charconv>

namespace game {

TypedValue ScaledKey(const IIdentified& entry, const TankShape& shape) {
    constexpr float LitresPerStep = 5;
    constexpr int SignificantDigits = 7;
    char digits[32];
    auto end =
        std::to_chars(std::begin(digits), std::end(digits), shape.Litres() / LitresPerStep, std::chars_format::general, SignificantDigits)
            .ptr;
    return {IdentityKind::Style, entry.GetIdentity().GetText() + std::string(digits, end)};
}

}
