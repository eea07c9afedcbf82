#include "content/DefinitionRules.h"
#include "core/values/HashText.h"
#include <charconv>

namespace game {

bool NameIsMultipleOf(int divisor, const TypedValue& identity) {
    auto& name = identity.GetKey();
    auto end = name.data() + name.size();
    std::int32_t number = 0;
    auto parsed = std::from_chars(name.data(), end, number);
    return parsed.ec == std::errc() && parsed.ptr == end && number % divisor == 0;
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
