/*
 * Holds a tank's shape, clock and switches as plain members, which the interface reads back
 * unchanged.
 */
#pragma once
#include "api/IHostTank.h"
#include "base/BigInteger.h"
#include "water/VesselShape.h"

namespace game {

/// A tank whose size, time and switches a test sets.
struct FakeTank final : IHostTank {
    explicit FakeTank(float litres = 100) : shape(VesselShape::OfVolume(VesselKind::Container, litres)) {}

    const VesselShape& Shape() const override { return shape; }
    const BigInteger& Now() const override { return now; }
    bool IsWaterRunning() const override { return isWaterRunning; }
    bool HoldsFresh() const override { return holdsFresh; }

    // Counts in seconds, 86400 a day; widening first keeps 30000 days, or 2592000000, from
    // overflowing a 32-bit int.
    void AdvanceDays(int days) { now += std::int64_t(days) * 86400; }

    VesselShape shape;
    BigInteger now;
    bool isWaterRunning = true, holdsFresh = false;
};

}
