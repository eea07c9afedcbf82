#pragma once
#include "api/ISavedState.h"
#include "state/TieredUpgrade.h"

namespace game {

/// The upgrades that a game offers.
class UpgradeRegistry final : public ISavedState {
public:
    explicit UpgradeRegistry(const Ref<IGameState>& owner);

    const std::vector<Ref<TieredUpgrade>>& All() const { return upgrades_; }
    /// Returns null for an unknown id.
    Ref<TieredUpgrade> TryGet(std::uint8_t id) const;

    Bytes ExportState() const override;
    /// Resets the upgrades that were not saved. Unreadable data is reported and changes nothing.
    void RestoreState(const Bytes& saved) override;

private:
    ServiceContainer& context_;
    std::vector<Ref<TieredUpgrade>> upgrades_;
};

}
