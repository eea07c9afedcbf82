#pragma once
#include "api/IGameState.h"
#include "modules/decorations/DecorationGroupLinks.h"
#include "modules/fish/BredSpeciesLinks.h"
#include "persistence/streams/SaveVersion.h"
#include "records/money/AmountSlots.h"
#include "state/GameOptions.h"
#include "state/IdentityFactory.h"
#include "state/collections/WorkshopTanks.h"
#include "state/tally/Tally.h"
#include "state/target/CurrentTarget.h"
#include "state/time/GameClock.h"
#include "state/time/GameTimers.h"
#include <memory>

namespace game {

class StoredEntries;
struct GameStateSnapshot;

/// One running game: the owner of all records.
class GameState final : public IGameState {
public:
    /// Both overloads create an empty game. A fixed `identitySeries` makes the identities of new records reproducible.
    GameState(ServiceContainer& context, GameKind kind, SaveSlot slot, std::uint64_t identitySeries = IdentityFactory::RandomSeries());
    GameState(ServiceContainer& context, GameKind kind, std::uint64_t identitySeries = IdentityFactory::RandomSeries())
        : GameState(context, kind, SaveSlot::Main, identitySeries) {}
    ~GameState() override;

    /// Returns the saved game, to be saved in `slot` from now on. Unknown things in it are reported and skipped; damaged ones throw.
    static Ref<GameState> Restore(ServiceContainer& context, const GameStateSnapshot& saved, SaveSlot slot);
    /// Like Restore, but reports an exception and returns null.
    static Ref<GameState> FromSnapshot(ServiceContainer& context, const GameStateSnapshot& saved, SaveSlot slot);
    GameStateSnapshot CreateSnapshot();

    ServiceContainer& Context() const override { return context_; }
    GameKind Kind() const override { return kind_; }
    SaveSlot Slot() const override { return slot_; }
    const IGameOptions& GetOptions() const override { return options_; }
    /// The version that the game was loaded from, or SaveVersion for a new one.
    std::uint16_t FormatVersion() const { return formatVersion_; }
    void SetFormatVersion(std::uint16_t version) { formatVersion_ = version; }

    /// Gives a new game without stages the tanks that the content starts it with.
    void LoadTanks();
    bool TanksLoaded() const override { return tanksLoaded_; }

    // Parts
    AmountSlots& GetAmounts() override { return amounts_; }
    Tally& GetTally() override { return tally_; }
    GameClock& GetClock() override;
    IdentifiedRecord& GetIdentifiedRecord() override { return *identifiedRecord_; }
    StatePart& GetKindPart() override { return *kindPart_; }
    ListPart& GetListPart() override { return *listPart_; }
    StoredEntries& GetStoredEntries() { return *storedEntries_; }

    TankSet& GetTankSet() const override;
    DiveSiteSet& GetDiveSiteSet() const override;
    SpeciesSet& GetSpeciesSet() const override;
    WorkshopTanks& GetWorkshopTanks() override { return *workshopTanks_; }
    std::vector<std::string> NamesOf(RecordKind kind) const override;
    bool HoldsTank(const ITank& tank) const override;

    TypedValue NewIdentity(IdentityKind kind) override;
    Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue& species) override { return bredSpecies_.Find(species); }
    DecorationGroupLinks& GetDecorationGroups() override { return decorationGroups_; }
    void SetMark(std::uint8_t code) override;
    /// Credits one of the smallest unit of money.
    void AddOneUnit() { amounts_.Add({AmountKind::Unit, 1}); }

    // Target
    const TargetRef& GetTarget() const override { return target_.Get(); }
    bool SetTarget(const TargetRef& target, TargetNotice notice) override { return target_.Set(target, notice); }
    bool SelectDefaultTarget(TargetNotice notice) override { return target_.SelectDefault(notice); }
    void SetTargetById(const TypedValue& identity) override { target_.SetById(identity); }
    void ConfirmTarget() override { target_.Confirm(); }
    const WaterBody* CurrentWater() const override;

    // While it is the running game
    void Start() override;
    void Stop() override;
    void TickIfDue() override;
    void PurgeExpired(double interval) override;
    void BroadcastObjectSignal(std::int64_t amount) override;

private:
    void OnFocusChanged();
    void CompleteTanks();

    ServiceContainer& context_;
    GameKind kind_;
    SaveSlot slot_;
    std::uint16_t formatVersion_ = SaveVersion;
    bool tanksLoaded_ = false;
    GameOptions options_{*this};
    AmountSlots amounts_{Amount::Zero};
    Tally tally_;
    std::optional<GameClock> clock_;   ///< created on first use
    GameTimers timers_;
    BredSpeciesLinks bredSpecies_{*this};
    DecorationGroupLinks decorationGroups_;
    std::unique_ptr<IdentifiedRecord> identifiedRecord_;
    std::unique_ptr<StoredEntries> storedEntries_;
    Ref<StatePart> kindPart_;
    std::unique_ptr<ListPart> listPart_;
    Ref<WorkshopTanks> workshopTanks_ = New<WorkshopTanks>(*this);
    CurrentTarget target_{*this};
};

}
