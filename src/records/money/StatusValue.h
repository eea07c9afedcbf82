#pragma once
#include "base/Ranges.h"
#include "records/money/PaidCodes.h"
#include <utility>

namespace game {

/// The result of checking a value: accepted, accepted with a replacement, or refused with a reason.
template <class T, class Code = ValueStatus> struct StatusValue {
    Code status = PaidCodesOf<Code>.ok;
    T value{};   ///< the replacement; valid only if the status is an adjustment

    constexpr StatusValue() = default;
    constexpr StatusValue(Code result, T replacement = {}) : status(result), value(std::move(replacement)) {}
    static constexpr StatusValue Adjusted(T replacement) { return {PaidCodesOf<Code>.adjusted, std::move(replacement)}; }
    constexpr bool operator==(const StatusValue&) const = default;

    constexpr bool IsSuccess() const { return PaidCodesOf<Code>.IsOk(status); }
    constexpr bool IsAdjusted() const { return status == PaidCodesOf<Code>.adjusted; }
    /// Returns the replacement if there is one, otherwise the requested value.
    constexpr const T& ValueOr(const T& requested) const { return IsAdjusted() ? value : requested; }
};

/// A check returns a plain status or a StatusValue; these functions read both.
template <class Code> constexpr Code StatusOf(Code result) { return result; }
template <class T, class Code> constexpr Code StatusOf(const StatusValue<T, Code>& result) { return result.status; }
template <class Code, class T> constexpr const T& AcceptedValue(const Code&, const T& requested) { return requested; }
template <class T, class Code> constexpr const T& AcceptedValue(const StatusValue<T, Code>& result, const T& requested) {
    return result.ValueOr(requested);
}

/// Refuses a value outside the range.
template <class T> constexpr StatusValue<T> CheckRange(const Range<T>& range, T value) {
    return range.Contains(value) ? ValueStatus::Accepted : ValueStatus::OutOfRange;
}
/// Clamps the value to the range; refuses only NaN.
template <class T> constexpr StatusValue<T, NumberStatus> LimitToRange(const Range<T>& range, T value) {
    if (value != value) return NumberStatus::Refused;
    return range.Contains(value) ? StatusValue<T, NumberStatus>() : StatusValue<T, NumberStatus>::Adjusted(range.Clamp(value));
}

}
