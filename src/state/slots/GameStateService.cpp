#include "state/slots/GameStateService.h"
#include "api/IGameApi.h"
#include "api/IUiService.h"
#include "core/texts/LocalizedText.h"
#include "engine/scene/World.h"
#include "persistence/web/WebRequests.h"
#include "records/catalogue/SkipWatch.h"
#include "records/pictures/AssetSlotLoader.h"
#include "settings/options/IOptionsService.h"
#include "state/GameState.h"
#include "state/IdentifiedRecord.h"
#include "state/storage/GamePictures.h"
#include "state/storage/GameStateSnapshot.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "text/language/TimestampText.h"
#include "text/messages/GameMessages.h"

namespace game {

namespace {

constexpr double RoutineSaveSeconds = 1;
constexpr float OpeningDelaySeconds = 0.5f;

constexpr std::string_view NewerSaveKey = "Game.NewerSave";
constexpr std::string_view LoadFailedKey = "Game.LoadFailed";
constexpr std::string_view OpeningKey = "Game.RelaxedOpening";

/// The first byte of the service's saved state.
enum class StateFormat : std::uint8_t { WithTarget, Empty };

}

GameStateService::GameStateService(ServiceContainer& context, GameStateServiceSettings settings)
    : context_(context), settings_(std::move(settings)), stores_(context), frameHandler_(Bind<&GameStateService::OnFrame>(this)) {
    context_.Resolve<IAppServices>().FrameHandlers().Add(frameHandler_);
}

GameStateService::~GameStateService() = default;

void GameStateService::Dispose() {
    (void)FinishBackgroundSave();
    context_.Resolve<IAppServices>().FrameHandlers().Remove(frameHandler_);
    auto game = std::exchange(current_, {});
    if (game) game->Stop();
}

Ref<IGameState> GameStateService::CurrentGameState() const { return current_; }

void GameStateService::OnFrame() {
    auto game = current_;
    if (!game) return;
    if (stores_.HasFinishedSave()) TellOfFailure(FinishBackgroundSave());
    game->PurgeExpired(settings_.purgeInterval);
    if (auto tank = game->GetTarget().GetTank()) {
        auto& equipment = tank->GetEquipment();
        equipment.Timer().Tick(game->GetClock().EngineSeconds(), equipment);
    }
    game->TickIfDue();
}

void GameStateService::Signal(std::int64_t amount) { current_->BroadcastObjectSignal(amount); }

void GameStateService::NewGame(OpeningScreen opening) {
    auto game = New<GameState>(context_, settings_.mode, settings_.slot);
    Install(game, [&] {
        game->LoadTanks();
        game->SelectDefaultTarget(TargetNotice::Silent);
    });
    if (opening == OpeningScreen::Skip || game->Kind() != GameKind::Relaxed) return;
    GreetSoon(game);
}

void GameStateService::GreetSoon(const Ref<GameState>& game, bool wasFree) {
    auto greet = [self = WeakRef<GameStateService>(this), greeted = WeakRef<GameState>(game), wasFree] {
        auto service = self.Lock();
        auto running = greeted.Lock();
        if (!service || !running || service->current_ != running) return;
        const bool isFree = service->context_.Resolve<IUiService>().OpenScreenCount() == 0;
        if (isFree && wasFree) service->ShowMessage(OpeningKey);
        else service->GreetSoon(running, isFree);
    };
    context_.Resolve<IActionScheduler>().ScheduleAfter(greet, OpeningDelaySeconds);
}

void GameStateService::Load() {
    const auto slot = settings_.slot;
    std::optional<OpeningScreen> opening;
    try {
        opening = TryLoad(slot);
    } catch (...) {
        context_.Resolve<IErrorReporter>().Report(typeid(*this), std::current_exception());
        stores_.KeepPresentGame(slot);
        ShowMessage(LoadFailedKey);
        opening = OpeningScreen::Show;
    }
    if (opening) NewGame(*opening);
}

std::optional<OpeningScreen> GameStateService::TryLoad(SaveSlot slot) {
    const auto loaded = stores_.LoadGame(slot);
    if (loaded.code == LoadStatus::NothingStored) return OpeningScreen::Show;
    if (!loaded.value || loaded.value->refused) {
        stores_.KeepPresentGame(slot);
        ShowMessage(loaded.value ? NewerSaveKey : LoadFailedKey);
        return loaded.code == LoadStatus::ReadFailed ? OpeningScreen::Show : OpeningScreen::Skip;
    }

    slot_ = slot;   // the records look for their pictures there
    const SkipWatch watch;
    auto game = GameState::Restore(context_, *loaded.value, slot);
    Install(game, [&] {
        if (watch.SawSkip() || loaded.code != LoadStatus::Loaded) stores_.KeepPresentGame(slot);
    });
    watch.ShowLosses(context_);
    if (loaded.code != LoadStatus::Loaded) TellOfOlderCopy(FromLocalDateTime(loaded.value->clockData.lastSeenTime));
    return {};
}

void GameStateService::TellOfOlderCopy(Timestamp saved) {
    constexpr Message<std::string> olderCopy{"Game.OlderCopy"};
    context_.Resolve<IUiService>().ShowMessage(olderCopy(ToDisplayText(saved, context_), context_));
}

void GameStateService::LoadFromPicker(PickedHandler done) {
    auto install = [self = WeakRef<GameStateService>(this), done = std::move(done)](const Result<Ref<IGameState>>& picked) {
        auto service = self.Lock();
        if (auto game = As<GameState>(picked.ValueOr({})); game && service) {
            service->stores_.KeepPresentGame(game->Slot());
            service->Install(game);
        }
        if (done) done(picked);
    };
    context_.Resolve<IUiService>().FetchSupportGameState(std::move(install));
}

void GameStateService::Install(const Ref<GameState>& game, const std::function<void()>& prepare) {
    (void)FinishBackgroundSave();
    const Ref<IGameState> old = std::exchange(current_, game);
    slot_ = game->Slot();
    lastSaveTime_.reset();
    game->GetIdentifiedRecord().RestoreSavedStates();
    game->GetIdentifiedRecord().ApplyNames();
    if (prepare) prepare();

    if (settings_.stateChanged) settings_.stateChanged(old, game);
    auto& ui = context_.Resolve<IUiService>();
    ui.SetGameState(game);
    auto start = ui.ResetForGameState();
    context_.Resolve<IOptionsService>().ApplyToGame(*game);
    context_.Resolve<IGameApi>().InstallGameState(old, game, game->FormatVersion(), std::move(start));

    // Neither of these is a reason to give up the game. A game that was set aside still needs its pictures.
    ReportErrors(context_, typeid(*this), [&] {
        if (!stores_.HasKeptGame(game->Slot())) AssetSlotLoader::PruneOrphans(context_, CollectPictured(*game)).ThrowIfFailed();
    });
    ReportErrors(context_, typeid(*this), [&] { ReportInstall(*game); });
}

void GameStateService::ReportInstall(GameState& game) {
    auto web = context_.Find<WebSettings>();
    if (!web || web->Address().empty() || engine::World::Current().application.isQuitting) return;
    const auto path = std::to_string(engine::Application::Platform) + "-" + game.GetIdentifiedRecord().GetIdentity().ToString();
    Send(context_, PathWebRequest{path}, [](PathWebRequest::Result) {});
}

void GameStateService::Save(SaveUrgency urgency) { TellOfFailure(TrySave(urgency)); }

void GameStateService::TellOfFailure(const Outcome& saved) {
    if (saved || hasToldOfFailure_) return;
    hasToldOfFailure_ = true;
    context_.Resolve<IUiService>().ShowWarning(SaveFailedText(saved.Kind(), context_));
}

Outcome GameStateService::TrySave(SaveUrgency urgency) {
    (void)FinishBackgroundSave();   // if it failed, the game is saved again now
    Outcome saved;
    if (auto game = current_) {
        saved = Attempt(ToStatus(GameStateSnapshot::Failure), [&] { SaveGame(*game, urgency); });
        if (!saved) context_.Resolve<IErrorReporter>().Report(typeid(*this), saved.Exception());
    }
    context_.Resolve<IPlayerSettings>().Save(urgency);
    return saved;
}

void GameStateService::SaveGame(GameState& game, SaveUrgency urgency) {
    const auto now = game.GetClock().EngineSeconds();
    if (urgency != SaveUrgency::Forced && lastSaveTime_ && now < *lastSaveTime_ + RoutineSaveSeconds) return;
    game.GetClock().CurrentTime();   // the last seen time is what the lists of slots show as the time of the save
    if (urgency == SaveUrgency::Background) {
        stores_.BeginSave(game.Slot(), game.CreateSnapshot());
        backgroundSaveTime_ = now;
        return;
    }
    stores_.SaveGame(game.Slot(), game.CreateSnapshot()).outcome.ThrowIfFailed();
    CountSave(game, now);
}

void GameStateService::CountSave(GameState& game, double time) {
    game.GetIdentifiedRecord().CountSave();
    lastSaveTime_ = time;
    hasToldOfFailure_ = false;
}

Outcome GameStateService::FinishBackgroundSave() {
    const auto time = std::exchange(backgroundSaveTime_, {});
    if (!time) return {};
    auto saved = stores_.FinishSave().outcome;
    if (saved) CountSave(*current_, *time);
    else context_.Resolve<IErrorReporter>().Report(typeid(*this), saved.Exception());
    return saved;
}

Bytes GameStateService::ExportState() const { return {std::uint8_t(StateFormat::Empty)}; }

void GameStateService::RestoreState(const Bytes& saved) {
    if (!current_) return;
    const bool isTargetSet = !saved.empty() && Guarded(*this, false, [&] {
        DataReader reader(context_, saved);
        const auto format = StateFormat(reader.ReadByte());
        if (format == StateFormat::WithTarget) current_->SetTargetById(TypedValue::Parse(reader.ReadString()));
        return format == StateFormat::WithTarget || format == StateFormat::Empty;
    });
    if (!isTargetSet) current_->SelectDefaultTarget(TargetNotice::Silent);
}

void GameStateService::ShowMessage(std::string_view key) {
    context_.Resolve<IUiService>().ShowMessage(LocalizedText::Create(key, context_));
}

}
