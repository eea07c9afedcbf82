#include "player/AppRoot.h"
#include "api/IGameState.h"
#include "content/DefinitionRegistry.h"
#include "core/services/ActionScheduler.h"
#include "core/services/AppServices.h"
#include "core/services/ErrorReporter.h"
#include "core/services/EventBus.h"
#include "core/services/MessageHub.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "persistence/web/WebSettings.h"
#include "player/PrintedUiService.h"
#include "records/ReadLimits.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/money/OperationCosts.h"
#include "records/naming/FieldTextRules.h"
#include "rendering/CaptureServiceFront.h"
#include "scenes/game/ContentTables.h"
#include "scenes/pictures/HelpClips.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "state/operations/OperationQueue.h"
#include "state/slots/GameApiProxy.h"
#include "state/slots/GameStateService.h"
#include "state/slots/SlotSurvey.h"
#include "state/support/SupportService.h"
#include "state/target/TargetRef.h"
#include "steam/SteamService.h"
#include "tank/TankSet.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"
#include "text/messages/Message.h"
#include "text/messages/OutcomeText.h"
#include "ui/dialogs/VideoClips.h"
#include "ui/input/KeyboardInput.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/screens/PanelTable.h"
#include "ui/screens/ScreenTable.h"
#include "ui/service/UiService.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

/// No client is bound, so Steam counts as not running and the game needs no application id.
static Ref<SteamService> ComposeSteam(ServiceContainer& services, engine::GameObject& object) {
    return New<SteamService>(services, object.AddComponent<SteamManager>(Ref<ISteamClient>()), SteamAppId(0));
}

/// Below the root, so that screens find their context.
static Ref<engine::GameObject> CreateCanvas(engine::GameObject& root) {
    auto object = New<engine::GameObject>("Canvas", &root.GetTransform());
    object->AddComponent<engine::RectTransform>();
    object->AddComponent<engine::Canvas>();
    return object;
}

static void SwitchGames(const Ref<IGameState>& old, const Ref<IGameState>& game) {
    if (old) old->Stop();
    game->Start();
}

/// The planted tank takes the place of the tanks that the game began with.
static void GiveFirstTank(const Ref<IGameState>& game) {
    auto& tanks = game->GetTankSet();
    const auto bare = tanks.Items().ToArray();
    auto planted = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    if (!planted) return;
    game->SetTarget(TargetRef::ForTank(planted), TargetNotice::Silent);
    for (auto& tank : bare) tanks.Remove(tank);
}

/// Does the same, and gives the first free game a planted tank to begin with.
static void SwitchGamesOfNewPlayer(const Ref<IGameState>& old, const Ref<IGameState>& game, bool& hasPlayedFreely) {
    SwitchGames(old, game);
    if (hasPlayedFreely || !IsUnstaged(game->Kind())) return;
    hasPlayedFreely = true;
    if (game->TanksLoaded()) ReportErrors(game->Context(), typeid(AppRoot), [&] { GiveFirstTank(game); });
}

/// Returns whether the player has a free game. One that can't be read counts as one.
static bool HasFreeGame(const SlotSurvey& survey) {
    return std::ranges::any_of(AllSaveSlots, [&](SaveSlot slot) {
        const auto state = survey.StateOf(slot);
        if (IsLoadable(state)) return IsUnstaged(survey.ResultOf(slot).value->kind);
        return state != SlotState::Empty;
    });
}

/// Each service finds those above it when it is made, and all of them afterwards.
ServiceContainer* AppRoot::ResolveContext() const {
    auto& services = services_;
    auto& object = GetGameObject();
    auto& assets = engine::World::Current().application.dataPath;

    services.Register<IActionScheduler>(object.AddComponent<ActionScheduler>(services));
    services.Register<IAppServices>(object.AddComponent<AppServices>(services));
    services.Register<TimestampProvider>(New<TimestampProvider>());
    services.Register<ILanguageSettings>(New<LanguageSettings>(services));
    services.Register<ITextService>(New<TextService>(services, assets / "texts"));
    services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::On));
    services.Register<IOptionsService, IAgeingOption, ISavedStateOf<SavedStateId::Options>>(New<OptionsService>(services));
    services.Register<IReadSettings>(New<ReadLimits>(services));
    auto games = New<GameStateService>(services, GameStateServiceSettings{.stateChanged = SwitchGames});
    services.Register<IGameStateService, ISavedStateOf<SavedStateId::GameService>>(games);
    services.Register<IFieldTextRules, ISavedStateOf<SavedStateId::FieldRules>>(New<FieldTextRules>(services));
    services.Register<IOperationCosts>(New<OperationCosts>());
    services.Register<ModuleLinks>(New<ModuleLinks>(services));
    services.Register<IEventBus>(New<EventBus>());
    services.Register<IMessageHub>(New<MessageHub>(services));
    services.Register<IOperationQueue>(New<OperationQueue>(services));
    services.Register<IErrorReporter, ILogService>(New<ErrorReporter>());
    services.Register<ICaptureService>(New<CaptureServiceFront>());
    if (interface_ == Interface::Screens) {
        UiService::Register(services, GetScreenTable());
        services.Register<IVideoClipService>(New<VideoClipService>(services, HelpClips::Create));
    } else services.Register<IUiService, ISceneControls, PrintedUiService>(New<PrintedUiService>(services));
    services.Register<WebSettings>(WebSettings::FromEnvironment());
    services.Register<ISupportService>(New<SupportService>(services));
    if (content_ == GameContent::Scene) ContentTables::Register(services);
    else DefinitionRegistry::Register(services);
    services.Register<ISteamService, SteamService, ISavedStateOf<SavedStateId::Steam>>(ComposeSteam(services, object));
    services.Register<GameApiProxy>(New<GameApiProxy>(services));
    services.Register<IPlayerSettings, IUnitChoices>(New<PlayerSettings>(services));

    services.Resolve<IGameApi>().Start();
    if (auto ui = services.Find<UiService>()) {
        auto canvas = CreateCanvas(object);
        ui->Start(canvas);
        TankPanels::AddTo(*canvas, services, GetPanelTable());
        keyboard_ = New<KeyboardInput>(*ui, services);
    }
    games_ = games.Get();
    return &services;
}

void AppRoot::Start() {
    if (startUp_ == StartUp::ServicesOnly) return;
    SlotSurvey survey(Context());
    survey.Run();
    survey.SelectLatestSlot();
    services_.Resolve<IPlayerSettings>().Load(survey.GetSettingsTakeOver());
    survey.ArchiveSummaries();
    if (startUp_ == StartUp::Welcome && !HasFreeGame(survey)) {
        games_->Settings().stateChanged = [hasPlayedFreely = false](auto& old, auto& game) mutable {
            SwitchGamesOfNewPlayer(old, game, hasPlayedFreely);
        };
    }
    if (startUp_ == StartUp::Welcome && interface_ == Interface::Screens)
        services_.Resolve<UiManager>().Open(New<TitleMenuRequest>(services_, TitleOpening::AtStart));
    else games_->Load();
}

void AppRoot::OnApplicationPause(bool paused) {
    if (games_) games_->SaveIfSet(paused);
}

Outcome AppRoot::SaveAtRest() {
    if (!games_) return {};
    if (auto world = content_ == GameContent::Scene ? WorldManager::Instance() : nullptr; world && world->CurrentHost()) {
        auto& contents = world->CurrentHost()->Contents();
        for (auto& item : contents.SceneObjects())
            if (item->IsHeld()) item->SetHeld(false);
        contents.SettleAll();
    }
    return games_->TrySave(SaveUrgency::Forced);
}

bool AppRoot::TrySaveToQuit() {
    const auto saved = SaveAtRest();
    isSavedToQuit_ = saved.Succeeded();
    if (isSavedToQuit_) return true;
    constexpr Message<Text> question{"Game.QuitUnsaved"};
    const auto reason = LocalizedText::Create(OutcomeText::KeyFor(saved.Kind()), services_);
    services_.Resolve<IUiService>().AskConfirmation(question(reason, services_), [this] { services_.Resolve<IAppServices>().Quit(); });
    return false;
}

void AppRoot::OnApplicationQuit() {
    if (!isSavedToQuit_) (void)SaveAtRest();
    if (games_) *services_.Resolve<WebSettings>().isClosing = true;
}

void AppRoot::OnDestroy() {
    if (games_) games_->Dispose();
}

}
