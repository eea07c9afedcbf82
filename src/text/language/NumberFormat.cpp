/*
 * Writes numbers through ICU, with one lazily built formatter for each pair of sign style and
 * decimal count. Both Format methods fetch a formatter from the cache, let it format, and pass the
 * result with its status to ToUtf8, which turns a failure into an exception.
 */
#include "text/language/NumberFormat.h"
#include "text/language/IcuStatus.h"
#include <algorithm>
#include <optional>
#include <unicode/numberformatter.h>

namespace game {

namespace {
constexpr int MaxDecimals = 15;   // the precision of a double

std::string ToUtf8(const icu::number::FormattedNumber& number, UErrorCode status) {
    std::string shown;
    // ICU does nothing when the status is already an error, so one check afterwards also covers
    // the formatting that came before.
    number.toTempString(status).toUTF8String(shown);
    RequireSuccess(status, "A number can't be written");
    return shown;
}
}

/// A cache of formatters, since creating one costs far more than using it.
struct NumberFormat::Formatters {
    icu::Locale culture;
    std::optional<icu::number::LocalizedNumberFormatter> byPattern[2][MaxDecimals + 1];

    // Needs decimals from 0 to MaxDecimals, as they index the array. The sign styles leave zero
    // bare even after rounding: -0.04 with one decimal becomes 0.0 in en_US, not -0.0.
    const icu::number::LocalizedNumberFormatter& Get(int decimals, bool isSigned) {
        auto& cached = byPattern[isSigned][decimals];
        if (!cached) {
            cached = icu::number::NumberFormatter::withLocale(culture)
                         .precision(icu::number::Precision::fixedFraction(decimals))
                         .grouping(UNUM_GROUPING_OFF)
                         .sign(isSigned ? UNUM_SIGN_EXCEPT_ZERO : UNUM_SIGN_NEGATIVE);
        }
        return *cached;
    }
};

NumberFormat::NumberFormat(const std::string& culture) : formatters_(new Formatters{icu::Locale(culture.c_str()), {}}) {}
// The move operations and the destructor are defined here because unique_ptr needs the complete
// Formatters to delete it. A moved-from object has no formatters and must be assigned to before it
// formats again.
NumberFormat::NumberFormat(NumberFormat&&) noexcept = default;
NumberFormat& NumberFormat::operator=(NumberFormat&&) noexcept = default;
NumberFormat::~NumberFormat() = default;

std::string NumberFormat::Format(double value, int decimals, bool isSigned) const {
    UErrorCode status = U_ZERO_ERROR;
    // Clamping keeps the index inside the cache: -1 decimals count as 0, and 20 as 15.
    auto number = formatters_->Get(std::clamp(decimals, 0, MaxDecimals), isSigned).formatDouble(value, status);
    return ToUtf8(number, status);
}

std::string NumberFormat::Format(const BigInteger& value) const {
    UErrorCode status = U_ZERO_ERROR;
    auto& formatter = formatters_->Get(0, false);
    // Values beyond 64 bits go to ICU as decimal digits, so they lose no precision.
    auto number = value.FitsInt64() ? formatter.formatInt(value.ToInt64(), status) : formatter.formatDecimal(value.ToString(), status);
    return ToUtf8(number, status);
}

}
