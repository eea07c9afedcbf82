/*
 * Ties the parts of one game together: its clock, tally, target, tanks, species and saved form. A
 * game is built for its kind or restored from a snapshot, then runs between Start and Stop. Staged
 * games keep tanks and species in the kind's part, other games in the list part, so code should go
 * through the getters here. Ticks drive the progress and also decide when a background save is
 * made.
 */
#include "state/GameState.h"
#include "api/IGameApi.h"
#include "api/IGameStateService.h"
#include "api/IUiService.h"
#include "core/IErrorReporter.h"
#include "core/services/IAppServices.h"
#include "records/catalogue/ModuleLinks.h"
#include "state/IdentifiedRecord.h"
#include "state/collections/ListPart.h"
#include "state/progress/GameProgress.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "state/storage/GameStateSnapshot.h"
#include "tank/TankModel.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"

namespace game {

// Members are initialised in the order of their declaration, so tally_ must be declared before
// identifiedRecord_, and storedEntries_ before kindPart_, which use them. The parts receive a game
// that is still under construction.
GameState::GameState(ServiceContainer& context, GameKind kind, SaveSlot slot, std::uint64_t identitySeries)
    : context_(context),
      kind_(kind),
      slot_(slot),
      identifiedRecord_(std::make_unique<IdentifiedRecord>(*this, tally_.Values(), identitySeries)),
      storedEntries_(std::make_unique<StoredEntries>(*this)),
      kindPart_(StatePart::Create(*this, kind, *storedEntries_)),
      listPart_(ListPart::Create(*this, kind)) {}

// Defined here, where the parts are complete types, as std::unique_ptr needs to delete them.
GameState::~GameState() = default;

Ref<GameState> GameState::Restore(ServiceContainer& context, const GameStateSnapshot& saved, SaveSlot slot) {
    // Checked before anything is built, so a refused snapshot leaves no partial game behind.
    if (saved.refused) throw UnsupportedVersionException();
    auto game = New<GameState>(context, saved.kind, slot);
    game->amounts_ = saved.amounts;
    game->GetClock().Restore(saved.clockData);
    game->tally_.Restore(saved.tallyData);
    game->identifiedRecord_->Restore(saved.identifiedRecord);
    game->formatVersion_ = saved.version;
    // Without this data the part stays as the constructor made it for the kind.
    if (saved.kindPartData) game->kindPart_->RestoreFrom(*saved.kindPartData);
    game->listPart_->Restore(saved.listPartData);
    game->SetTargetById(TypedValue::Parse(saved.targetId));   // last, because it searches all of the above
    return game;
}

// Gives null if restoring throws. The assignment comes after Restore has finished, so a
// half-restored game never reaches the caller.
Ref<GameState> GameState::FromSnapshot(ServiceContainer& context, const GameStateSnapshot& saved, SaveSlot slot) {
    Ref<GameState> game;
    ReportErrors(context, typeid(GameState), [&] { game = Restore(context, saved, slot); });
    return game;
}

GameStateSnapshot GameState::CreateSnapshot() {
    // Only a valid target has a text to store; otherwise the text is left empty. The version isn't
    // filled in below, so it keeps the snapshot's own default.
    const auto target = GetTarget().Identity();
    return {.kind = kind_,
            .amounts = amounts_,
            .clockData = GetClock().ExportState(),
            .tallyData = tally_.ToSnapshot(),
            .identifiedRecord = identifiedRecord_->CreateSnapshot(),
            .targetId = target.IsValid() ? target.GetText() : std::string(),
            .kindPartData = kindPart_->CreateSnapshot(),
            .listPartData = listPart_->CreateSnapshot()};
}

// An unstaged game gets one new tank for each tank in the standard catalogue. For other kinds only
// the flag changes.
void GameState::LoadTanks() {
    if (IsUnstaged(kind_)) {
        for (auto& link : context_.Resolve<ModuleLinks>().List<TankModule>({.scope = CatalogueScope::Standard}))
            GetTankSet().Add(TankModel::Create(this, NewTankConfig(this, link)));
    }
    tanksLoaded_ = true;
}

// The clock is made at its first use, so clock_ may still be empty; go through this method instead
// of reading it.
GameClock& GameState::GetClock() { return clock_ ? *clock_ : clock_.emplace(context_); }

TankSet& GameState::GetTankSet() const { return kind_ == GameKind::Staged ? kindPart_->Tanks() : listPart_->Tanks(); }

// Unlike tanks and species, dive sites are in the kind's part for all kinds of game.
DiveSiteSet& GameState::GetDiveSiteSet() const { return kindPart_->DiveSites(); }

SpeciesSet& GameState::GetSpeciesSet() const { return kind_ == GameKind::Staged ? kindPart_->Species() : listPart_->Species(); }

/// Reading a name would give one to a record that has none yet.
static std::vector<std::string> GivenNames(const auto& records) {
    std::vector<std::string> names;
    for (auto& record : records)
        if (auto& name = record->Name().GivenText()) names.push_back(name->GetString());
    return names;
}

std::vector<std::string> GameState::NamesOf(RecordKind kind) const {
    switch (kind) {
        case RecordKind::Tank: return GivenNames(GetTankSet().Items());
        case RecordKind::DiveSite: return GivenNames(GetDiveSiteSet().Items());
        default: return {};
    }
}

// Compares addresses, so a different object with the same contents doesn't count as held.
bool GameState::HoldsTank(const ITank& tank) const {
    auto& tanks = GetTankSet().Items();
    return std::any_of(tanks.begin(), tanks.end(), [&](const Ref<ITank>& held) { return held.Get() == &tank; });
}

TypedValue GameState::NewIdentity(IdentityKind kind) { return identifiedRecord_->GetIdentityFactory().Create(kind); }

void GameState::SetMark(std::uint8_t code) { identifiedRecord_->SetMark(code); }

// Gives null when the target has no tank. The water belongs to that tank's equipment, so ask again
// after the target changes instead of keeping the pointer.
const WaterBody* GameState::CurrentWater() const {
    auto tank = GetTarget().GetTank();
    return tank ? &tank->GetEquipment().GetWaterBody() : nullptr;
}

void GameState::Start() {
    context_.Resolve<IAppServices>().HasFocus().Subscribe(Bind<&GameState::OnFocusChanged>(this));
    identifiedRecord_->GetProgress().Start();
    // Done before the home screen opens, so that it finds tanks with running water and names. The
    // guard lets the game start even if a tank fails.
    ReportErrors(context_, typeid(*this), [&] { CompleteTanks(); });
    context_.Resolve<IUiService>().ShowHome(*this);
    workshopTanks_->Start();
    TickIfDue();
}

void GameState::CompleteTanks() {
    // Walks over a copy, so that a change to the list during these calls doesn't disturb the loop.
    for (auto& tank : GetTankSet().Items().ToArray()) {
        tank->GetEquipment().RunInGame();   // games of earlier versions have tanks without living water, or without its devices
        tank->Name().GetText();             // gives nameless tanks their numbers in the order of the list
    }
}

void GameState::Stop() {
    // Must bind the same method and object as Start does, or the subscription would remain.
    context_.Resolve<IAppServices>().HasFocus().Unsubscribe(Bind<&GameState::OnFocusChanged>(this));
    identifiedRecord_->GetProgress().Stop();
    workshopTanks_->Stop();
}

// Runs both when the focus is gained and when it is lost. The clock is marked first, so that the
// tick works with the new mark.
void GameState::OnFocusChanged() {
    GetClock().MarkNow();
    TickIfDue();
}

void GameState::TickIfDue() {
    // This also gates the save below: without a tick that is due, the save timer isn't even asked.
    if (!timers_.TakeTick(GetClock().Now())) return;
    // a listener that throws must not hold up the saves
    ReportErrors(context_, typeid(*this), [&] { identifiedRecord_->GetProgress().OnSignal(); });
    // Handed over as a function, so the user interface is asked only if the timers need the
    // answer.
    auto isScreenOpen = [&] { return context_.Resolve<IUiService>().OpenScreenCount() != 0; };
    if (timers_.TakeSave(GetClock().EngineSeconds(), isScreenOpen)) context_.Resolve<IGameStateService>().Save(SaveUrgency::Background);
}

void GameState::PurgeExpired(double interval) {
    if (!timers_.TakePurge(GetClock().EngineSeconds(), interval)) return;
    // The entries have already left bredSpecies_ when the content hears of them.
    for (auto& species : bredSpecies_.RemoveExpired()) context_.Resolve<IGameApi>().OnEntryExpired(species, *this);
}

void GameState::BroadcastObjectSignal(std::int64_t amount) { identifiedRecord_->OnObjectSignal(amount); }

}
