#pragma once
#include "state/GameListRules.h"
#include "state/stages/StatePart.h"

namespace game {

/// The part of a game without stages. Its sets refuse every change, and nothing of it is saved.
class PlainStatePart final : public StatePart {
public:
    PlainStatePart(IGameState& owner, StoredEntries& entries) : StatePart(owner, entries) {}

    TankSet& Tanks() override { return tanks_; }
    DiveSiteSet& DiveSites() override { return diveSites_; }
    SpeciesSet& Species() override { return species_; }

    /// Keeps its stage of kind None, and never enters it.
    bool SelectStage(StageKind kind, bool renotify) override {
        if (kind != StageKind::None) return false;
        SetCurrent(CurrentStage().Value(), renotify);
        return true;
    }

    std::optional<StatePartSnapshot> CreateSnapshot() override { return {}; }
    void RestoreFrom(const StatePartSnapshot&) override {}

private:
    UnusedSetRule<TankModule> tankRule_;
    UnusedSetRule<DiveSiteModule> diveSiteRule_;
    UnusedListRule<SpeciesCodes> speciesRule_;
    TankSet tanks_{Context(), tankRule_, tankRule_};
    DiveSiteSet diveSites_{Context(), diveSiteRule_, diveSiteRule_};
    SpeciesSet species_{Context(), speciesRule_};
};

}
