#pragma once
#include "modules/fish/SpeciesLink.h"
#include "state/stages/DiveGoal.h"
#include "state/stages/Stage.h"

namespace game {

class DiveSite;
class StoredDiveSiteEntry;

/// A stage that is played at one of the content's stored dive sites.
class DiveStage final : public Stage {
public:
    /// `kind` is FirstDive or SecondDive.
    DiveStage(StatePart& part, StageKind kind);
    /// Returns the stage that is played at this site, or null.
    static Ref<DiveStage> At(const DiveSite& site);

    /// Whether the diver has things to scan, instead of species to find.
    bool IsForScanning() const { return GetKind() == StageKind::SecondDive; }
    /// Returns the species that live at the site. In a stage that isn't for scanning they are to be found.
    const std::vector<Ref<SpeciesLink>>& Species() const;
    /// The stage finishes by itself once all of it is achieved.
    DiveGoal& Goal() { return goal_; }

    /// Returns the saved site, or else that of the slot. Returns null if there is neither.
    const Ref<DiveSite>& GetRecord();
    /// Returns null if the content has no such slot.
    StoredDiveSiteEntry* GetSlot() const;

    bool CanEnter() override { return bool(GetRecord()); }
    void Reset() override;

    StageSnapshot CreateSnapshot() override;
    /// A site of an unknown catalogue entry is reported, and the slot's site takes its place.
    void RestoreFrom(const StageSnapshot& saved) override;

private:
    bool IsGoalReached() const;
    void OnGoalChanged();

    Ref<DiveSite> record_;
    DiveGoal goal_;
};

}
