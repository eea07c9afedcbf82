#pragma once
#include "state/stages/IStageContent.h"

namespace game {

/// The built-in stages: a planted tank, a river and a lagoon, each in the first slot of its kind. They are made by code.
class BuiltInStageContent : public IStageContent {
public:
    std::optional<StageTank> GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const override;
    std::optional<StageDiveSite> GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const override;
    std::optional<StageDiveSite> GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const override;
    /// Every tank scores a half, so the stage never finishes.
    std::optional<float> EvaluateTankStage(StageSlotKey, const ITank&) const override { return 0.5f; }
    std::vector<StagePlace> FindPlaces(StageSlotKey, const ITank&) const override { return {}; }
    Ref<engine::Texture2D> GetPicture(StageKind) const override { return {}; }
    std::int32_t GetDiveSiteLimit(GameKind) const override { return 100; }
};

}
