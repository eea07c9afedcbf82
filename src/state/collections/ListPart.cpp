/*
 * Provides the two forms of a game's tanks, species and groups, and moves them to and from their
 * saved form. Create chooses by game kind: one form builds its sets with working rules, the other
 * with the Unused rules. Collecting identities and taking a snapshot are written once, over the
 * virtual accessors, so both forms share them, while restoring differs by form.
 */
#include "state/collections/ListPart.h"
#include "state/GameListRules.h"
#include "state/collections/SnapshotBundle.h"

namespace game {

namespace {

struct GameGroupRule final : IRecordListRule<DecorationGroupModule> {
    // The limit is 10 for whichever item is asked about.
    int MaxCount(const Item&) override { return 10; }
};

class StoredListPart final : public ListPart {
public:
    StoredListPart(IGameState& owner, GameKind kind) : owner_(owner), tankRule_(owner.Context(), kind) {}

    TankSet& Tanks() override { return tanks_; }
    SpeciesSet& Species() override { return species_; }
    DecorationGroupSet& Groups() override { return groups_; }

    void Restore(const SnapshotBundle& saved) override {
        groups_.LoadSnapshots(&owner_, saved.groups);
        species_.LoadTexts(owner_, saved.species);
        tanks_.Restore(&owner_, saved.tanks);
    }

private:
    IGameState& owner_;
    // Members are built in the order of their declaration, so owner_ and the rules must stay above
    // the sets, whose initialisers use them.
    GameTankRule tankRule_;
    GameSpeciesRule speciesRule_{owner_.Context()};
    GameGroupRule groupRule_;
    TankSet tanks_{owner_.Context(), tankRule_, tankRule_};
    SpeciesSet species_{owner_.Context(), speciesRule_};
    DecorationGroupSet groups_{owner_.Context(), groupRule_};
};

class UnstoredListPart final : public ListPart {
public:
    explicit UnstoredListPart(ServiceContainer& context)
        : tanks_(context, tankRule_, tankRule_), species_(context, speciesRule_), groups_(context, groupRule_) {}

    TankSet& Tanks() override { return tanks_; }
    SpeciesSet& Species() override { return species_; }
    DecorationGroupSet& Groups() override { return groups_; }

    // Ignores the bundle, even one with content, so that a staged game's sets stay empty.
    void Restore(const SnapshotBundle&) override {}

private:
    UnusedSetRule<TankModule> tankRule_;
    UnusedListRule<SpeciesCodes> speciesRule_;
    UnusedListRule<DecorationGroupModule> groupRule_;
    TankSet tanks_;
    SpeciesSet species_;
    DecorationGroupSet groups_;
};

}

std::unique_ptr<ListPart> ListPart::Create(IGameState& owner, GameKind kind) {
    if (IsUnstaged(kind)) return std::make_unique<StoredListPart>(owner, kind);
    return std::make_unique<UnstoredListPart>(owner.Context());
}

void ListPart::CollectIdentified(IdentifiedSet& found) {
    Tanks().ForEach(&ICollectsIdentified::CollectIdentified, found);
    Groups().ForEach(&ICollectsIdentified::CollectIdentified, found);
    Species().ForEach(&ICollectsIdentified::CollectIdentified, found);
}

SnapshotBundle ListPart::CreateSnapshot() {
    return {.groups = Groups().ToSnapshots(), .species = Species().ToTexts(), .tanks = Tanks().GetSnapshots()};
}

}
