#pragma once
#include "base/Numbers.h"
#include "engine/math/Vector.h"
#include <functional>

namespace game {

/// A position in steps of 1/100,000. Positions with equal keys count as the same place.
struct QuantizedPositionKey {
    std::int64_t x;
    std::int64_t y;
    std::int64_t z;

    explicit QuantizedPositionKey(const engine::Vector3& position)
        : x(Quantize(position.x)), y(Quantize(position.y)), z(Quantize(position.z)) {}
    bool operator==(const QuantizedPositionKey&) const = default;

private:
    /// The whole part, and beside it the steps of the fraction, which may round up to all 100,000.
    static std::int64_t Quantize(float value) {
        constexpr std::int64_t StepsPerUnit = 1 << 17;
        auto whole = std::floor(value);
        return ToInteger<std::int64_t>(whole) * StepsPerUnit + std::int64_t((value - whole) * 100000);
    }
};

}

template <> struct std::hash<game::QuantizedPositionKey> {
    std::size_t operator()(const game::QuantizedPositionKey& key) const {
        // odd factors spread the positions of a regular grid, whose coordinates differ only in a few bits
        auto mixed = std::uint64_t(key.x) * 0x9E3779B97F4A7C15 + std::uint64_t(key.y) * 0xC2B2AE3D27D4EB4F +
                     std::uint64_t(key.z) * 0x165667B19E3779F9;
        return std::size_t(mixed ^ mixed >> 32);
    }
};
