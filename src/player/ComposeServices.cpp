/*
 * Builds the service container of the program in layers: basics, settings, games, sharing,
 * interface and content. Plain services are created here and handed to the container, while those
 * that need frames are added to the root object as components. One object may be registered under
 * several types, and each of them then leads to the same instance. When all layers stand, the game
 * API is started, and with screens the canvas is opened last.
 */
#include "player/ComposeServices.h"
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
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "state/operations/OperationQueue.h"
#include "state/slots/GameApiProxy.h"
#include "state/slots/GameStateService.h"
#include "state/support/SupportService.h"
#include "steam/SteamService.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"
#include "ui/dialogs/VideoClips.h"
#include "ui/input/KeyboardInput.h"
#include "ui/panels/PopupLayer.h"
#include "ui/screens/PanelTable.h"
#include "ui/screens/ScreenTable.h"
#include "ui/service/UiService.h"
#include "ui/views/FrameRateView.h"

namespace game {

// A constructor finds only the services that were registered before its own; from then on each finds all.

/// What everything else relies on: errors, time and events.
static void AddBasics(ServiceContainer& services, engine::GameObject& root) {
    // Stands first, so that the constructors of all later services can already find the error
    // reporter.
    services.Register<IErrorReporter, ILogService>(New<ErrorReporter>());
    services.Register<TimestampProvider>(New<TimestampProvider>());
    // The scheduler and the app services are components, so they live and die with the root
    // object, unlike the plain services around them.
    services.Register<IActionScheduler>(root.AddComponent<ActionScheduler>(services));
    services.Register<IAppServices>(root.AddComponent<AppServices>(services));
    services.Register<IEventBus>(New<EventBus>());
    services.Register<IMessageHub>(New<MessageHub>(services));
    services.Register<IOperationQueue>(New<OperationQueue>(services));
}

static void AddSettings(ServiceContainer& services) {
    services.Register<ILanguageSettings>(New<LanguageSettings>(services));
    // Takes the data path from the current world, so a world must exist before the services are
    // composed.
    services.Register<ITextService, TextService>(New<TextService>(services, engine::World::Current().application.dataPath / "texts"));
    services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::On));
    // One object under three types: callers that want the options, the ageing option or the saved
    // state share the same values.
    services.Register<IOptionsService, IAgeingOption, ISavedStateOf<SavedStateId::Options>>(New<OptionsService>(services));
    services.Register<IPlayerSettings, IUnitChoices>(New<PlayerSettings>(services));
}

/// The saved games, and what all their records share.
static void AddGames(ServiceContainer& services) {
    services.Register<IReadSettings>(New<ReadLimits>(services));
    services.Register<IFieldTextRules, ISavedStateOf<SavedStateId::FieldRules>>(New<FieldTextRules>(services));
    services.Register<IOperationCosts>(New<OperationCosts>());
    services.Register<ModuleLinks>(New<ModuleLinks>(services));
    services.Register<GameApiProxy>(New<GameApiProxy>(services));
    // Registered under its own class as well, because `AppRoot::Create` resolves that to reach the
    // settings and set `stateChanged`. The default settings given here are therefore not final.
    services.Register<IGameStateService, GameStateService, ISavedStateOf<SavedStateId::GameService>>(
        New<GameStateService>(services, GameStateServiceSettings{}));
}

/// What leaves the program: pictures, reports and shared items. Steam gets no client, so it counts as not running.
static void AddSharing(ServiceContainer& services, engine::GameObject& root) {
    services.Register<ICaptureService>(New<CaptureServiceFront>());
    // `AppRoot` raises the `isClosing` flag of this object when the program quits.
    services.Register<WebSettings>(WebSettings::FromEnvironment());
    services.Register<ISupportService>(New<SupportService>(services));
    // The manager must exist before the service, which takes it as its client.
    auto client = root.AddComponent<SteamManager>(Ref<ISteamClient>());
    services.Register<ISteamService, SteamService, ISavedStateOf<SavedStateId::Steam>>(New<SteamService>(services, client, SteamAppId(0)));
}

// The choice made here also decides about the canvas: `ComposeServices` opens one only if it finds
// a `UiService`.
static void AddInterface(ServiceContainer& services, Interface interface) {
    if (interface == Interface::Printed) {
        services.Register<IUiService, ISceneControls, PrintedUiService>(New<PrintedUiService>(services));
        // Leaves out the video clip service below; `PrintedUiService::OpenVideo` prints a clip's
        // text instead.
        return;
    }
    UiService::Register(services, GetScreenTable());
    // `HelpClips::Create` is passed as a function, not called here.
    services.Register<IVideoClipService>(New<VideoClipService>(services, HelpClips::Create));
}

// Exactly one of the two sources is registered. It comes after the interface, so its constructors
// can find the services of either kind of interface.
static void AddContent(ServiceContainer& services, GameContent content) {
    if (content == GameContent::Scene) ContentTables::Register(services);
    else DefinitionRegistry::Register(services);
}

/// Puts the canvas below the root, where the screens find their context, and listens to the keys.
static void OpenCanvas(UiService& ui, ServiceContainer& services, engine::GameObject& root) {
    auto canvas = New<engine::GameObject>("Canvas", &root.GetTransform());
    canvas->AddComponent<engine::RectTransform>();
    canvas->AddComponent<engine::Canvas>();
    // Must come before the frame rate view, which is attached to the popup layer reached through
    // `ui.screens`.
    ui.Start(canvas);
    TankPanels::AddTo(*canvas, services, GetPanelTable());
    FrameRateView::AddTo(ui.screens->Popups()->GetGameObject());
    // Registered here and not in `AddInterface`, since it takes the `UiService`, which has been
    // started by now.
    services.Register<KeyboardInput>(New<KeyboardInput>(ui, services));
}

// The order of these calls is the order in which constructors can find each other, so moving a
// layer up can take away a service that it needs. A new service belongs after everything its
// constructor resolves.
void ComposeServices(ServiceContainer& services, engine::GameObject& root, GameContent content, Interface interface) {
    AddBasics(services, root);
    AddSettings(services);
    AddGames(services);
    AddSharing(services, root);
    AddInterface(services, interface);
    AddContent(services, content);

    // Waits until every layer is registered, so that whatever starts here can resolve services of
    // all of them.
    services.Resolve<IGameApi>().Start();
    // With `Interface::Printed` nothing is found, and the root stays without a canvas.
    if (auto ui = services.Find<UiService>()) OpenCanvas(*ui, services, root);
}

}
