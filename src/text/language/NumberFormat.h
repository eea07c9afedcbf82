#pragma once
#include "base/BigInteger.h"
#include <memory>

namespace game {

/// How the people of one culture write numbers: their digits and signs, halves rounded to the even digit, no grouping.
class NumberFormat {
public:
    /// The culture as ICU names it ("en_US").
    explicit NumberFormat(const std::string& culture);
    NumberFormat(NumberFormat&&) noexcept;
    NumberFormat& operator=(NumberFormat&&) noexcept;
    ~NumberFormat();

    /// Exactly so many decimals; `isSigned` puts a plus before positive numbers.
    std::string Format(double value, int decimals, bool isSigned = false) const;
    std::string Format(const BigInteger& value) const;

private:
    struct Formatters;
    std::unique_ptr<Formatters> formatters_;
};

}
