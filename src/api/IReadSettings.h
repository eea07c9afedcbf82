#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

/// The maximum lengths of stored lists. They hold for writing as well as for reading.
class IReadSettings : public virtual Shared {
public:
    // In one tank
    virtual std::int32_t MaxFish() const = 0;
    /// Also the maximum for one group of decorations.
    virtual std::int32_t MaxDecorations() const = 0;
    virtual std::int32_t MaxWallBackgrounds() const = 0;
    /// For filters, regulators, water changers and dosing units, each counted separately.
    virtual std::int32_t MaxDevices() const = 0;
    virtual std::int32_t MaxSupplies() const = 0;

    // In one game, of whatever kind
    virtual std::int32_t MaxTanks() const = 0;
    virtual std::int32_t MaxBredSpecies() const = 0;
    virtual std::int32_t MaxDecorationGroups() const = 0;
    /// For the names that older files keep apart from their records.
    virtual std::int32_t MaxNameEntries() const = 0;

    // In a staged game
    /// For its tanks, its dive sites and its species, each counted separately.
    virtual std::int32_t MaxPartEntries() const = 0;
    virtual std::int32_t MaxPartStages() const = 0;
};

}
