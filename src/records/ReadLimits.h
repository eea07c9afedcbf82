#pragma once
#include "api/IReadSettings.h"
#include "core/ServiceContainer.h"
#include <optional>

namespace game {

/// The limits of stored lists: fixed numbers, or derived from the limits of the IGameApi.
class ReadLimits final : public IReadSettings {
public:
    explicit ReadLimits(ServiceContainer& context) : context_(context) {}

    std::int32_t MaxFish() const override;
    std::int32_t MaxDecorations() const override;
    std::int32_t MaxWallBackgrounds() const override { return 256; }
    std::int32_t MaxDevices() const override { return 256; }
    std::int32_t MaxSupplies() const override { return 1024; }

    /// These two are computed on first use and never change.
    std::int32_t MaxTanks() const override;
    std::int32_t MaxBredSpecies() const override;
    std::int32_t MaxDecorationGroups() const override { return 100; }
    std::int32_t MaxNameEntries() const override { return 256; }

    /// Far above what a game may hold, so that every saved one can be read.
    std::int32_t MaxPartEntries() const override { return 10'000; }
    std::int32_t MaxPartStages() const override { return 256; }

private:
    ServiceContainer& context_;
    mutable std::optional<std::int32_t> maxTanks_, maxBredSpecies_;
};

}
