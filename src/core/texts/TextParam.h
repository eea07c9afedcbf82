#pragma once
#include "base/BigInteger.h"
#include "core/texts/IText.h"
#include <string_view>
#include <variant>

namespace game {

class ServiceContainer;

/// One parameter of a localized text: a value, and how it becomes a string when the text is shown.
class TextParam {
public:
    static TextParam FromInt(std::int32_t value) { return {BigInteger(value)}; }
    static TextParam FromBigInteger(BigInteger value) { return {std::move(value)}; }
    /// Shown with exactly `decimals` decimals. `isSigned` puts a plus before positive numbers.
    static TextParam FromDouble(double value, int decimals, bool isSigned = false) { return {value, decimals, isSigned}; }
    static TextParam FromFloat(float value, int decimals, bool isSigned = false) { return {double(value), decimals, isSigned}; }
    static TextParam FromString(std::string value) { return {std::move(value)}; }
    /// The nested text is evaluated each time it is shown. An empty reference shows as an empty string.
    static TextParam FromText(Text value) { return {std::move(value)}; }
    /// The key is translated each time it is shown.
    static TextParam FromKey(std::string_view key, ServiceContainer& context);

    /// Returns the value as a string, with numbers in the current language's format.
    std::string ToText(ServiceContainer& context) const;
    /// Returns the integer that selects the zero, one or many form, or null when the value is not an integer.
    const BigInteger* Count() const { return std::get_if<BigInteger>(&value_); }

private:
    using Value = std::variant<Text, std::string, BigInteger, double>;
    TextParam(Value value, int decimals = 0, bool isSigned = false)
        : value_(std::move(value)), decimals_(std::int8_t(decimals)), isSigned_(isSigned) {}
    Value value_;
    std::int8_t decimals_;
    bool isSigned_;
};

}
