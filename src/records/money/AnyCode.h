#pragma once
#include "records/money/PaidCodes.h"
#include <type_traits>

namespace game {

template <class Code>
concept ByteCode = std::is_enum_v<Code> && sizeof(Code) == 1;

/// A result code of any module, for functions that are compiled once for all modules. Callers cast it back: `AddResult(code)`.
class AnyCode {
public:
    template <ByteCode Code> constexpr AnyCode(Code code) : value_(std::uint8_t(code)) {}
    template <ByteCode Code> constexpr explicit operator Code() const { return Code(value_); }
    constexpr bool operator==(const AnyCode&) const = default;

private:
    std::uint8_t value_;
};

/// The `PaidCodes` of any module.
struct AnyPaidCodes : PaidCodes<AnyCode> {
    template <class Code>
    constexpr AnyPaidCodes(const PaidCodes<Code>& codes) : PaidCodes{codes.ok, codes.notPaid, codes.failed, codes.adjusted} {}
};

}
