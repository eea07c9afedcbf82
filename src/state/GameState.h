#pragma once
#include "api/IGameState.h"
#include "api/ITally.h"
#include "api/kinds/GameKind.h"
#include "modules/decorations/DecorationGroupLinks.h"
#include "modules/fish/BredSpeciesLinks.h"
#include "records/money/AmountSlots.h"
#include "state/GameOptions.h"
#include "state/IdentityFactory.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"

namespace game {

/// One running game: the owner of all records.
class GameState final : public IGameState {
public:
    /// A fixed `identitySeries` makes the identities of new records reproducible.
    GameState(ServiceContainer& context, GameKind kind, std::uint64_t identitySeries = IdentityFactory::RandomSeries())
        : context_(context), kind_(kind), identities_(identitySeries) {}

    ServiceContainer& Context() const override { return context_; }
    GameKind Kind() const { return kind_; }
    const IGameOptions& GetOptions() const override { return options_; }
    AmountSlots& GetAmounts() override { return amounts_; }
    TypedValue NewIdentity(IdentityKind kind) override { return identities_.Create(kind); }
    Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue& species) override { return bredSpecies_.Find(species); }
    DecorationGroupLinks& GetDecorationGroups() override { return decorationGroups_; }

    StatePart& GetKindPart() { return *kindPart_; }
    StoredEntries& GetStoredEntries() { return storedEntries_; }

    /// Returns 0 while the game is not marked.
    std::uint8_t GetMark() const { return mark_; }
    /// Notifies the IGameApi, then stores the mark.
    void SetMark(std::uint8_t code) override;

    /// The game keeps no statistics and no tanks yet.
    ITally& GetTally() override { return tally_; }
    int CountOf(RecordKind) const override { return 0; }
    bool HoldsTank(const ITank&) const override { return false; }
    const WaterBody* CurrentWater() const override { return nullptr; }

private:
    struct NullTally final : ITally {
        void OnRecordAdded(const Shared&, const Amount&) override {}
        void OnRecordRemoved(const Shared&, const Amount&) override {}
    };

    ServiceContainer& context_;
    GameKind kind_;
    GameOptions options_{kind_};
    AmountSlots amounts_{Amount::Zero};
    IdentityFactory identities_;
    BredSpeciesLinks bredSpecies_{*this};
    DecorationGroupLinks decorationGroups_;
    NullTally tally_;
    StoredEntries storedEntries_{*this};
    Ref<StatePart> kindPart_ = StatePart::Create(*this, kind_, storedEntries_);
    std::uint8_t mark_ = 0;
};

}
