#pragma once
#include "records/money/PaidCodes.h"

namespace game {

/// What a field makes of a record's answer about an entered value: it goes on, shows the value taken in its place, or stops. The numbers are fixed.
enum class TriState : std::uint8_t { Passed, Adjusted, Refused };

template <class Code> constexpr TriState ToTriState(Code answer) {
    constexpr auto& codes = PaidCodesOf<Code>;
    return answer == codes.ok ? TriState::Passed : answer == codes.adjusted ? TriState::Adjusted : TriState::Refused;
}

}
