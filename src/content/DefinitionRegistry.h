#pragma once
#include "api/IGameApi.h"
#include "core/ServiceContainer.h"

namespace game {

/// The built-in content: fixed catalogues and fixed values, which need no scene.
class DefinitionRegistry : public IGameApi {
public:
    /// Registers the IGameApi, and the catalogues and the content of every module.
    static void Register(ServiceContainer& services);

    void Start() override {}
    std::int32_t GetTankLimit(GameKind) const override { return 100; }
    std::int32_t GetFishLimit() const override { return 100; }
    std::int32_t GetDecorationLimit() const override { return 100; }
    std::int32_t GetGroundMaterialLimit() const override { return 2; }
    /// Returns the same tanks for every scope.
    std::vector<StoredTank> GetStoredTanks(CatalogueScope scope) const override;
    /// Calls `start` at once, since there is no scene to wait for.
    void InstallGameState(const Ref<IGameState>&, const Ref<IGameState>&, std::uint16_t, std::function<void()> start) override {
        if (start) start();
    }
    void SetCurrentTarget(const TankOrRecordTarget&) override {}
    void PublishPair(const TankOrRecordTarget&) override {}
    void OnBredSpeciesKept(const TypedValue&) override {}
    void OnBredSpeciesDropped(const TypedValue&) override {}
    /// Drops the species from the catalogue's cache.
    void OnEntryExpired(const TypedValue& species, IGameState& game) override;
    void OnMarkChanged(std::uint8_t) override {}
};

}
