#pragma once
#include "content/BuiltInService.h"
#include "content/tanks/TankView.h"
#include "tank/ITank.h"

namespace game {

/// The service of a built-in tank. It has no scene, limits only fish and decorations, and ignores the changes of records.
class BuiltInTankService final : public BuiltInService<TankModule> {
public:
    struct Progress {
        bool isDone = false;
        float fraction = 0;
        bool operator==(const Progress&) const = default;
    };

    using BuiltInService::BuiltInService;

    ITankSceneModel& SceneModel() override { return *view_; }
    /// Calls `done` at once.
    void SpanAdvanced(std::optional<TimeSpanKind> kind, std::function<void()> done) override;
    std::vector<Ref<KindSet>> KindSetsFor(FilteredList list) const override;

    using ITankModel::CanAdd;
    /// Both overloads refuse more records than a saved tank can hold.
    SetCodes::AddCode CanAdd(const Fish& fish) const override;
    SetCodes::AddCode CanAdd(const Decoration& decoration) const override;

    int CountFishByName(const IIdentified& entry) const override;
    int CountDecorationsByName(const IIdentified& entry) const override;
    int CountRegulators() const override;
    int RoomForFish() const override;
    bool IsFishListFull() const override;
    bool HasRoomForExtras() const override;
    bool IsRoomStepBlocked() const override;
    PictureRule ImageRule(bool isUnscaled) const override { return {.scale = isUnscaled ? 1 : 1.2f, .width = 10, .height = 10}; }

    /// Stands in for building a scene: each call adds half a percent, and the call after the one that reaches 1 is done.
    Progress AdvanceProgress();
    void ResetProgress() { progress_ = 0; }

private:
    bool StepsWrapAround() const override { return false; }
    WaterEffect ComputeWaterEffect() const override;

    Ref<TankView> view_ = New<TankView>();
    float progress_ = 0;
};

}
