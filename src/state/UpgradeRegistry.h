#pragma once
#include "base/Bytes.h"
#include "state/TieredUpgrade.h"

namespace game {

/// The upgrades that a game offers.
class UpgradeRegistry {
public:
    explicit UpgradeRegistry(const Ref<IGameState>& owner);

    const std::vector<Ref<TieredUpgrade>>& All() const { return upgrades_; }
    /// None for a number that is no upgrade.
    Ref<TieredUpgrade> TryGet(std::uint8_t id) const;

    Bytes Save() const;
    /// Upgrades of which nothing was saved begin anew. What can't be read is reported and changes nothing.
    void Load(const Bytes& saved);

private:
    ServiceContainer& context_;
    std::vector<Ref<TieredUpgrade>> upgrades_;
};

}
