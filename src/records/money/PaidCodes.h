#pragma once
#include <cstdint>

namespace game {

/// The codes that one family of paid changes uses for the common outcomes. Any other code is a refusal and is passed on.
template <class Code> struct PaidCodes {
    Code ok;              ///< allowed, or done
    Code notPaid;         ///< the payer is short of the cost
    Code failed;          ///< an error was caught and reported
    Code adjusted = ok;   ///< done, but with another value than the requested one

    constexpr bool IsOk(Code code) const { return code == ok || code == adjusted; }
};

/// The codes of a family, looked up by its enumeration.
template <class Code> extern const PaidCodes<Code> PaidCodesOf;

/// Changes of a value that may be accepted with a replacement.
enum class ValueStatus : std::uint8_t { Accepted, NotPaid, Failed, OutOfRange, Adjusted };
template <>
inline constexpr PaidCodes<ValueStatus> PaidCodesOf<ValueStatus>{ValueStatus::Accepted, ValueStatus::NotPaid, ValueStatus::Failed,
                                                                 ValueStatus::Adjusted};

/// Changes of a size or level that is clamped to its range, and actions with an object.
enum class NumberStatus : std::uint8_t { Done, Limited, NotPaid, Failed, Refused, Locked };
template <>
inline constexpr PaidCodes<NumberStatus> PaidCodesOf<NumberStatus>{NumberStatus::Done, NumberStatus::NotPaid, NumberStatus::Failed,
                                                                   NumberStatus::Limited};

/// Changes that are done as requested or not at all: switches, stages, lists of entries.
enum class ChangeStatus : std::uint8_t { Done, NotPaid, Failed, Refused };
template <>
inline constexpr PaidCodes<ChangeStatus> PaidCodesOf<ChangeStatus>{ChangeStatus::Done, ChangeStatus::NotPaid, ChangeStatus::Failed};

/// Requests to the user interface's own target.
enum class TargetStatus : std::uint8_t { Done, Failed, Refused, NotPaid };
template <>
inline constexpr PaidCodes<TargetStatus> PaidCodesOf<TargetStatus>{TargetStatus::Done, TargetStatus::NotPaid, TargetStatus::Failed};

}
