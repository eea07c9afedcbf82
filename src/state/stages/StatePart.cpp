/*
 * Chooses the part for a kind of game and implements what both parts share: the search in the list
 * of stages, and the one observable current stage.
 */
#include "state/stages/StatePart.h"
#include "state/stages/PlainStatePart.h"
#include "state/stages/StagedStatePart.h"

namespace game {

Ref<StatePart> StatePart::Create(IGameState& owner, GameKind kind, StoredEntries& entries) {
    if (kind == GameKind::Staged) return New<StagedStatePart>(owner, entries);
    return New<PlainStatePart>(owner, entries);
}

void StatePart::CollectIdentified(IdentifiedSet& found) {
    Tanks().ForEach(&ICollectsIdentified::CollectIdentified, found);
    DiveSites().ForEach(&ICollectsIdentified::CollectIdentified, found);
    Species().ForEach(&ICollectsIdentified::CollectIdentified, found);
}

Ref<Stage> StatePart::FindStage(StageKind kind) const {
    auto stage = std::find_if(stages_.begin(), stages_.end(), [&](auto& each) { return each->GetKind() == kind; });
    return stage == stages_.end() ? nullptr : *stage;
}

void StatePart::SetCurrent(const Ref<Stage>& stage, bool renotify) {
    // The same stage object has to be passed for renotify to matter. A new stage of kind None goes
    // through Set even if the current one is of that kind too.
    if (renotify && stage == current_.Value()) current_.NotifyChanged();
    else current_.Set(stage);
}

}
