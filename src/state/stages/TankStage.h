#pragma once
#include "state/stages/IStageContent.h"
#include "state/stages/Stage.h"

namespace game {

class ITank;
class TankSlotEntry;

/// The stage that is played in the content's stored tank, and is finished by its score.
class TankStage final : public Stage {
public:
    explicit TankStage(StatePart& part) : Stage(part, StageKind::Tank) {}

    /// Returns the saved tank, or else that of the slot. Returns null if there is neither.
    const Ref<ITank>& GetTank();
    /// Returns null if the content has no such slot.
    TankSlotEntry* GetSlot() const;
    /// The last score.
    IObservableProperty<float>& Progress() { return progress_; }
    /// Returns where the decorations belong, and which of them stand there.
    std::vector<StagePlace> FindPlaces();

    bool CanEnter() override { return bool(GetTank()); }
    /// Has the content score the tank, and finishes the stage at a score of 1 or more. Returns false, and changes nothing, if there is no score.
    bool Judge();
    void Complete() override { Judge(); }
    void Reset() override;

    /// Saves only the times if the tank is missing.
    StageSnapshot CreateSnapshot() override;
    /// A tank of an unknown catalogue entry is reported, and the slot's tank takes its place.
    void RestoreFrom(const StageSnapshot& saved) override;

private:
    Ref<ITank> tank_;
    ObservableValue<float> progress_;
};

}
