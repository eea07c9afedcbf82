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
    /// Exactly so many decimals; `isSigned` puts a plus before positive numbers.
    static TextParam FromDouble(double value, int decimals, bool isSigned = false) { return {value, decimals, isSigned}; }
    static TextParam FromFloat(float value, int decimals, bool isSigned = false) { return {double(value), decimals, isSigned}; }
    static TextParam FromString(std::string value) { return {std::move(value)}; }
    /// Shows what the text shows when it is asked; nothing when there is none.
    static TextParam FromText(Text value) { return {std::move(value)}; }
    /// The translation of a key in the language of the moment.
    static TextParam FromKey(std::string_view key, ServiceContainer& context);

    /// In the number format of the current language.
    std::string ToText(ServiceContainer& context) const;
    /// The number that chooses between the forms of a key, for whole numbers only.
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
