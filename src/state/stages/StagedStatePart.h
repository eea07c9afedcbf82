#pragma once
#include "state/GameListRules.h"
#include "state/stages/StatePart.h"

namespace game {

/// The part of a staged game: a stage of each kind, and all of the game's tanks, dive sites and species.
class StagedStatePart final : public StatePart {
public:
    StagedStatePart(IGameState& owner, StoredEntries& entries);

    TankSet& Tanks() override { return tanks_; }
    DiveSiteSet& DiveSites() override { return diveSites_; }
    SpeciesSet& Species() override { return species_; }

    /// Creates a new stage each time that the kind None is selected.
    bool SelectStage(StageKind kind, bool renotify) override;

    std::optional<StatePartSnapshot> CreateSnapshot() override;
    /// Skips saved stages of unknown kinds. If the saved current stage can't be entered, one of kind None becomes current.
    void RestoreFrom(const StatePartSnapshot& saved) override;

private:
    /// Returns null if there is no such stage or it can't be entered.
    Ref<Stage> StageToEnter(StageKind kind);

    GameTankRule tankRule_{Context(), GameKind::Staged};
    GameDiveSiteRule diveSiteRule_{Context(), GameKind::Staged};
    GameSpeciesRule speciesRule_{Context()};
    TankSet tanks_{Context(), tankRule_, tankRule_};
    DiveSiteSet diveSites_{Context(), diveSiteRule_, diveSiteRule_};
    SpeciesSet species_{Context(), speciesRule_};
};

}
