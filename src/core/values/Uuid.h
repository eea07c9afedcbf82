#pragma once
#include "base/Bytes.h"
#include <array>
#include <string>

namespace game {

/// A universally unique identifier. Of its five groups, the first three are stored with the least significant byte first.
class Uuid {
public:
    static constexpr std::int32_t Length = 16;

    /// Returns a new identifier of version 4.
    static Uuid Random();
    /// Throws ArgumentError unless there are 16 bytes.
    static Uuid FromBytes(const Bytes& bytes);

    Bytes ToBytes() const { return {bytes_.begin(), bytes_.end()}; }
    /// Returns the usual form: lower-case digits in groups of 8, 4, 4, 4 and 12.
    std::string ToString() const;
    bool operator==(const Uuid&) const = default;

private:
    std::array<std::uint8_t, Length> bytes_{};
};

}
