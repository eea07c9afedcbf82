#pragma once
#include "base/Bytes.h"
#include "state/TieredUpgrade.h"

namespace game {

/// The upgrades that a game offers.
class UpgradeRegistry {
public:
    explicit UpgradeRegistry(const Ref<IGameState>& owner);

    const std::vector<Ref<TieredUpgrade>>& All() const { return upgrades_; }
    /// Returns null for an unknown id.
    Ref<TieredUpgrade> TryGet(std::uint8_t id) const;

    Bytes Save() const;
    /// Resets the upgrades that were not saved. Unreadable data is reported and changes nothing.
    void Load(const Bytes& saved);

private:
    ServiceContainer& context_;
    std::vector<Ref<TieredUpgrade>> upgrades_;
};

}
