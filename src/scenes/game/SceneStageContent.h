#pragma once
#include "base/Map.h"
#include "scenes/stock/StartingTanks.h"
#include "state/stages/IStageContent.h"

namespace game {

class NamedAssetEntry;
class ServiceContainer;

/// The game's stages: the planted tank is to be laid out again, and there are a river and a lagoon to dive in.
class SceneStageContent final : public IStageContent {
public:
    /// The similarity that finishes the tank's stage. A similarity of 1 would take a copy that is exact to the cell.
    static constexpr float PassingSimilarity = 0.8f;
    /// In centimetres. A tank in which everything stands within it is similar enough.
    static constexpr float PlaceReach = 8;

    explicit SceneStageContent(ServiceContainer& context) : context_(context) {}

    std::optional<StageTank> GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const override;
    std::optional<StageDiveSite> GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const override;
    std::optional<StageDiveSite> GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const override;
    std::optional<float> EvaluateTankStage(StageSlotKey key, const ITank& tank) const override;
    /// A decoration may stand up to `PlaceReach` from its place.
    std::vector<StagePlace> FindPlaces(StageSlotKey key, const ITank& tank) const override;
    Ref<engine::Texture2D> GetPicture(StageKind kind) const override;
    std::int32_t GetDiveSiteLimit(GameKind) const override { return 100; }

    /// Returns how much the tank's layout resembles the stored one: 0 if the scene has none, and nothing unless the tank is shown
    /// and complete.
    std::optional<float> CompareNamedVolumeGrid(const ITank& tank) const;

private:
    ServiceContainer& context_;
    mutable std::vector<StartingTanks::DesignedItem> items_;   ///< empty until they are asked for
    mutable Map<StageKind, Ref<engine::Texture2D>> pictures_;
};

}
