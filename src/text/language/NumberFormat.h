#pragma once
#include "base/BigInteger.h"
#include <memory>

namespace game {

/// Formats numbers with a culture's digits and signs. Rounds half to even and does not group digits.
class NumberFormat {
public:
    /// The culture as ICU names it ("en_US").
    explicit NumberFormat(const std::string& culture);
    NumberFormat(NumberFormat&&) noexcept;
    NumberFormat& operator=(NumberFormat&&) noexcept;
    ~NumberFormat();

    /// Writes exactly `decimals` decimals; `isSigned` puts a plus before positive numbers.
    std::string Format(double value, int decimals, bool isSigned = false) const;
    std::string Format(const BigInteger& value) const;

private:
    struct Formatters;
    std::unique_ptr<Formatters> formatters_;
};

}
