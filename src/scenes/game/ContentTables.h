#pragma once
#include "api/IGameApi.h"
#include <memory>

namespace game {

class ContentPictures;
class IRecordService;
class ServiceContainer;

/// The game's real content: the scene's catalogue, and the service that shows what the player turns to.
/// Each further topic is a class of its own that it holds.
class ContentTables final : public IGameApi {
public:
    /// Registers itself, the catalogue, the content of every module, controls, options, stages and previews. None of them reads the
    /// scene before its first use, which needs `CreateGameScene`.
    static ContentTables& Register(ServiceContainer& services);

    explicit ContentTables(ServiceContainer& context);
    ~ContentTables() override;

    ContentPictures& Pictures() const { return *pictures_; }

    /// Creates the game's scene, unless there is one, and gives the screens their listener.
    void Start() override;

    std::int32_t GetTankLimit(GameKind) const override { return 100; }
    /// A few more than the most that the options let the player buy.
    std::int32_t GetFishLimit() const override { return 104; }
    std::int32_t GetDecorationLimit() const override { return 1000; }
    std::int32_t GetGroundMaterialLimit() const override { return 2; }
    /// Returns the same tanks for every scope.
    std::vector<StoredTank> GetStoredTanks(CatalogueScope scope) const override;

    /// Takes the former game's scene down, and deletes the thumbnails that the new game has no use for. Missing thumbnails of
    /// species are drawn, behind a loading screen, before `start` is called.
    void InstallGameState(const Ref<IGameState>& old, const Ref<IGameState>& game, std::uint16_t version,
                          std::function<void()> start) override;
    /// Shows the target, from the next frame on.
    void SetCurrentTarget(const TankOrRecordTarget& target) override;
    /// Stops showing it, and deletes its thumbnail.
    void PublishPair(const TankOrRecordTarget& discarded) override;

    /// Stores the species' thumbnail.
    void OnBredSpeciesKept(const TypedValue& species) override;
    void OnBredSpeciesDropped(const TypedValue&) override {}
    /// Forgets the species' entry and design, and deletes its thumbnail.
    void OnEntryExpired(const TypedValue& species, IGameState& game) override;
    void OnMarkChanged(std::uint8_t) override {}

private:
    void BeginRefreshTask(const Ref<IGameState>& game, std::function<void()> start);

    ServiceContainer& context_;
    WeakRef<IRecordService> shown_;   ///< also while its scene is still to be built
    const std::unique_ptr<ContentPictures> pictures_;
};

}
