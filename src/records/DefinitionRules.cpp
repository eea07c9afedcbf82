#include "records/DefinitionRules.h"
#include "core/values/HashText.h"
#include <charconv>

namespace game {

bool NameIsMultipleOf(int divisor, const TypedValue& identity) {
    // Digit by digit, because the keys of records are too long for any integer type.
    std::string_view digits = identity.GetKey();
    if (digits.starts_with('-')) digits.remove_prefix(1);
    int remainder = 0;
    for (char digit : digits) {
        if (digit < '0' || digit > '9') return false;
        remainder = (remainder * 10 + digit - '0') % divisor;
    }
    return !digits.empty() && remainder == 0;
}

SeededRandom RandomFor(const TypedValue& identity) {
    // Not std::hash, which differs between platforms. Seven hexadecimal digits always fit a seed.
    auto digits = HashText::Md5Hex(identity.GetText()).substr(0, 7);
    return SeededRandom(std::stoi(digits, nullptr, 16));
}

int NameAsNumber(const TypedValue& identity) {
    auto& name = identity.GetKey();
    auto end = name.data() + name.size();
    int number = 0;
    return std::from_chars(name.data(), end, number).ptr == end ? number : 0;
}

FloatRange CoatingRange(const TypedValue& identity) { return {0, 2 * RandomFor(identity).NextFloat01()}; }

float DefaultCoatingStrength(const FloatRange& range) { return range.Clamp(0.33f); }

}
