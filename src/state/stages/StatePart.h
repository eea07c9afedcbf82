#pragma once
#include "api/kinds/GameKind.h"
#include "modules/dives/DiveSiteSet.h"
#include "modules/fish/SpeciesSet.h"
#include "state/stages/Stage.h"
#include "state/stages/StatePartSnapshot.h"
#include "tank/TankSet.h"

namespace game {

class StoredEntries;

/// The part of a game that depends on its kind: its stages, and the tanks, dive sites and species that are kept with them.
class StatePart : public virtual Shared, public ICollectsIdentified {
public:
    /// Returns a StagedStatePart for a staged game, otherwise a PlainStatePart. The game owns both the part and the entries.
    static Ref<StatePart> Create(IGameState& owner, GameKind kind, StoredEntries& entries);

    ServiceContainer& Context() const { return owner_.Context(); }
    IGameState& Owner() const { return owner_; }
    StoredEntries& GetStoredEntries() const { return entries_; }

    virtual TankSet& Tanks() = 0;
    virtual DiveSiteSet& DiveSites() = 0;
    virtual SpeciesSet& Species() = 0;
    /// Collects from the tanks, the dive sites and the species, but not from the stages.
    void CollectIdentified(IdentifiedSet& found) override;

    /// How many references to dive sites the screens keep at hand.
    int Limit() const { return 10; }

    const std::vector<Ref<Stage>>& GetStages() const { return stages_; }
    /// Returns null if the game has no stage of this kind.
    Ref<Stage> FindStage(StageKind kind) const;
    /// Never null: while the player plays no stage, it is one of kind None.
    IObservableProperty<Ref<Stage>>& CurrentStage() { return current_; }
    /// Makes a stage the current one and enters it. `renotify` notifies the observers even if it is the current one already.
    /// Returns false, and changes nothing, if there is no such stage or it can't be entered.
    virtual bool SelectStage(StageKind kind, bool renotify) = 0;

    /// Returns nothing if this kind of game stores nothing here.
    virtual std::optional<StatePartSnapshot> CreateSnapshot() = 0;
    virtual void RestoreFrom(const StatePartSnapshot& saved) = 0;

protected:
    StatePart(IGameState& owner, StoredEntries& entries) : owner_(owner), entries_(entries), current_(New<Stage>(*this)) {}

    void AddStage(Ref<Stage> stage) { stages_.push_back(std::move(stage)); }
    void SetCurrent(const Ref<Stage>& stage, bool renotify);

private:
    IGameState& owner_;
    StoredEntries& entries_;
    std::vector<Ref<Stage>> stages_;
    ObservableValue<Ref<Stage>> current_;
};

}
