#pragma once
#include "records/money/PaidCodes.h"

namespace game {

/// How an input field treats a record's result: keep the value, show its replacement, or refuse it. The numbers are fixed.
enum class TriState : std::uint8_t { Passed, Adjusted, Refused };

template <class Code> constexpr TriState ToTriState(Code result) {
    constexpr auto& codes = PaidCodesOf<Code>;
    return result == codes.ok ? TriState::Passed : result == codes.adjusted ? TriState::Adjusted : TriState::Refused;
}

}
