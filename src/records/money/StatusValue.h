#pragma once
#include "base/Ranges.h"
#include "records/money/PaidCodes.h"
#include <utility>

namespace game {

/// The answer to a proposed value: accepted, accepted with another value in its place, or refused with a reason.
template <class T, class Code = ValueStatus> struct StatusValue {
    Code status = PaidCodesOf<Code>.ok;
    T value{};   ///< counts only when the answer is an adjustment

    constexpr StatusValue() = default;
    constexpr StatusValue(Code answer, T replacement = {}) : status(answer), value(std::move(replacement)) {}
    static constexpr StatusValue Adjusted(T replacement) { return {PaidCodesOf<Code>.adjusted, std::move(replacement)}; }
    constexpr bool operator==(const StatusValue&) const = default;

    constexpr bool IsSuccess() const { return PaidCodesOf<Code>.IsOk(status); }
    constexpr bool IsAdjusted() const { return status == PaidCodesOf<Code>.adjusted; }
    /// What to use after a success: the replacement, or else what was asked for.
    constexpr const T& ValueOr(const T& asked) const { return IsAdjusted() ? value : asked; }
};

/// A check may answer a plain status or one with a value: these read both alike.
template <class Code> constexpr Code StatusOf(Code answer) { return answer; }
template <class T, class Code> constexpr Code StatusOf(const StatusValue<T, Code>& answer) { return answer.status; }
template <class Code, class T> constexpr const T& AcceptedValue(const Code&, const T& asked) { return asked; }
template <class T, class Code> constexpr const T& AcceptedValue(const StatusValue<T, Code>& answer, const T& asked) {
    return answer.ValueOr(asked);
}

/// Refuses what lies outside the range.
template <class T> constexpr StatusValue<T> CheckRange(const Range<T>& range, T value) {
    return range.Contains(value) ? ValueStatus::Accepted : ValueStatus::OutOfRange;
}
/// Accepts anything that is a number, brought into the range.
template <class T> constexpr StatusValue<T, NumberStatus> LimitToRange(const Range<T>& range, T value) {
    if (value != value) return NumberStatus::Refused;
    return range.Contains(value) ? StatusValue<T, NumberStatus>() : StatusValue<T, NumberStatus>::Adjusted(range.Clamp(value));
}

}
