/*
 * Runs a game with one lasting stage for each place of play, and saves and restores them along
 * with the sets. Those stages are made at construction and stay in the part's list, while the
 * stage of kind None is made afresh each time and isn't in it. Selecting finds a stage that can be
 * entered, makes it current and only then enters it.
 */
#include "state/stages/StagedStatePart.h"
#include "records/catalogue/SkipWatch.h"
#include "state/stages/DiveStage.h"
#include "state/stages/TankStage.h"

namespace game {

StagedStatePart::StagedStatePart(IGameState& owner, StoredEntries& entries) : StatePart(owner, entries) {
    AddStage(New<TankStage>(*this));
    AddStage(New<DiveStage>(*this, StageKind::FirstDive));
    AddStage(New<DiveStage>(*this, StageKind::SecondDive));
}

Ref<Stage> StagedStatePart::StageToEnter(StageKind kind) {
    if (kind == StageKind::None) return New<Stage>(*this);
    auto stage = FindStage(kind);
    return stage && stage->CanEnter() ? stage : nullptr;
}

bool StagedStatePart::SelectStage(StageKind kind, bool renotify) {
    auto stage = StageToEnter(kind);
    if (!stage) return false;
    SetCurrent(stage, renotify);
    stage->Enter();
    return true;
}

std::optional<StatePartSnapshot> StagedStatePart::CreateSnapshot() {
    StatePartSnapshot snapshot{.currentKind = CurrentStage().Value()->GetKind(),
                               .tanks = tanks_.GetSnapshots(),
                               .diveSites = diveSites_.ToSnapshots(),
                               .species = species_.ToTexts()};
    for (auto& stage : GetStages()) snapshot.stages.push_back(stage->CreateSnapshot());
    return snapshot;
}

void StagedStatePart::RestoreFrom(const StatePartSnapshot& saved) {
    tanks_.Restore(&Owner(), saved.tanks);
    diveSites_.LoadSnapshots(&Owner(), saved.diveSites);
    species_.LoadTexts(Owner(), saved.species);
    for (auto& each : saved.stages) {
        // A saved stage of kind None is skipped like an unknown one, since FindStage looks only in
        // the list.
        if (auto stage = FindStage(each.kind)) stage->RestoreFrom(each);
        else SkipWatch::NoteSkip();
    }

    // Last, because the stage may bring its own tank. It is entered only if it has no saved times, which entering would change.
    auto current = StageToEnter(saved.currentKind);
    if (!current) current = New<Stage>(*this);
    SetCurrent(current, false);
    // If SecondDive is the current kind but has no saved record, it is entered and starts now;
    // with a record, its saved times stand. A stage of kind None has no record in what
    // CreateSnapshot returns, so it is entered too.
    if (std::ranges::find(saved.stages, current->GetKind(), &StageSnapshot::kind) == saved.stages.end()) current->Enter();
}

}
