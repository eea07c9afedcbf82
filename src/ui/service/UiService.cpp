#include "ui/service/UiService.h"
#include "api/IGameStateService.h"
#include "api/ISavedState.h"
#include "core/services/IAppServices.h"
#include "core/texts/LocalizedText.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/InterfaceSystem.h"
#include "persistence/streams/DataWriter.h"
#include "settings/options/IOptionsService.h"
#include "state/stages/StatePart.h"
#include "tank/ITank.h"
#include "tank/ITankRules.h"
#include "text/messages/GameMessages.h"
#include "ui/actions/ItemActions.h"
#include "ui/controllers/CareController.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DeviceController.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/LampController.h"
#include "ui/controllers/RoomController.h"
#include "ui/controllers/StageController.h"
#include "ui/controllers/TargetController.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/controllers/WatchingController.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/dialogs/VideoClipScreen.h"
#include "ui/files/FileDialogService.h"
#include "ui/files/PictureDialogs.h"
#include "ui/kit/StyleService.h"
#include "ui/lists/GraphicStyleCache.h"
#include "ui/lists/ListSettings.h"
#include "ui/panels/SceneSurface.h"
#include "ui/sharing/TankSharing.h"
#include "ui/switches/CommandGate.h"

namespace game {

using namespace engine;

UiService::UiService(ServiceContainer& context, std::span<const ScreenRow> rows)
    : screens(New<UiManager>(context, rows)),
      tracker(New<PanelTracker>(context)),
      dialogs(New<Dialogs>(context)),
      support(New<SupportDialogs>(context, *dialogs)),
      switches(New<ViewSwitches>(context)),
      modes(New<ModeSwitch>(context, *switches)),
      camera(New<CameraCommands>(context, *modes, *switches)),
      parts{context, *dialogs, *modes, *switches, *camera},
      tanks(New<TankController>(parts)),
      sharing(New<TankSharing>(context, *dialogs)),
      fish(New<game::FishController>(parts)),
      decorations(New<game::DecorationController>(parts)),
      lamps(New<LampController>(parts)),
      ground(New<GroundController>(parts)),
      dressing(New<DressingController>(parts)),
      wallBackgrounds(New<game::WallBackgroundController>(parts)),
      rooms(New<RoomController>(parts)),
      devices(New<DeviceController>(parts)),
      care(New<CareController>(parts)),
      dives(New<DiveSiteController>(parts)),
      stages(New<StageController>(parts)),
      watching(New<WatchingController>(parts)),
      actions(New<ItemActions>(parts, *tanks, *care)),
      context_(context) {
    auto pictures = New<PictureDialogs>(context, *dialogs, *modes);
    watching->pictures = {
        .save = [pictures](const DialogOptions& options) { pictures->Save(options); },
        .chooseFolder = [pictures](const DialogOptions& options,
                                   std::function<void(bool)> done) { pictures->ChooseFolder(options, std::move(done)); },
    };
}

UiService::~UiService() = default;

namespace {

/// What a saved game holds for the screens: a single flag, which is always set. Nothing depends on it.
struct ScreensState final : Shared, ISavedStateOf<SavedStateId::Ui> {
    explicit ScreensState(ServiceContainer& context) : context(context) {}
    Bytes ExportState() const override {
        DataWriter writer(context);
        writer.Fields(true);
        return writer.Finish();
    }
    void RestoreState(const Bytes& /*saved*/) override {}

    ServiceContainer& context;
};

}

Ref<UiService> UiService::Register(ServiceContainer& context, std::span<const ScreenRow> rows) {
    auto service = New<UiService>(context, rows);
    context.Register<IUiService, ISceneControls, UiService>(service);
    context.Register<ISavedStateOf<SavedStateId::Ui>>(New<ScreensState>(context));
    context.Register<UiManager>(service->screens);
    context.Register<PanelTracker>(service->tracker);
    context.Register<FileDialogService>(New<FileDialogService>(context));
    context.Register<ListSettings>(New<ListSettings>());
    context.Register<GraphicStyleCache>(New<GraphicStyleCache>());
    context.Register<StyleService>(New<StyleService>());
    return service;
}

void UiService::Start(const Ref<GameObject>& root) {
    screens->SetRoot(root);
    context_.Resolve<IAppServices>().FrameHandlers().Add(Bind<&UiService::OnFrame>(this));
}

// The running game

void UiService::SetGameState(const Ref<IGameState>& game) {
    if (auto former = GetGame()) former->GetKindPart().CurrentStage().Unsubscribe(Bind<&UiService::OnStageChanged>(this));
    modes->SetGame(game);
    if (game) game->GetKindPart().CurrentStage().Subscribe(Bind<&UiService::OnStageChanged>(this));
}

void UiService::OnStageChanged() {
    if (auto game = GetGame(); game && game->Kind() == GameKind::Staged) modes->Set(UiModes::HomeFor(game.Get()));
}

std::function<void()> UiService::ResetForGameState() {
    auto game = GetGame();
    modes->SetRemembered(UiModes::MainBaseFor(game.Get()));
    modes->Set(UiModes::HomeFor(game.Get()), false);
    fish->OnGameChanged();
    decorations->OnGameChanged();
    lamps->OnGameChanged();
    dives->OnGameChanged();
    context_.Resolve<ListSettings>().OnGameChanged();
    Follow(game->GetTarget());
    for (auto view : {&switches->frontView, &switches->nightMode, &switches->roomShown, &switches->tankHidden}) view->Reset();
    screens->CloseAll();
    return [self = WeakRef(this), installed = WeakRef(game)] {
        auto running = installed.Lock();
        if (auto ui = self.Lock(); ui && running) ui->OpenFirstScreen(*running);
    };
}

void UiService::OpenFirstScreen(IGameState& game) {
    auto showTarget = [shown = WeakRef(&game)] {
        if (auto running = shown.Lock()) running->ConfirmTarget();
    };
    if (game.Kind() == GameKind::Staged) {
        stages->Resume();
        return OpenHome();
    }
    const bool startsWatching = context_.Resolve<IOptionsService>().IsOn(OptionKind::StartWatching) && game.GetTarget().GetTank();
    if (game.TanksLoaded() || startsWatching || !screens->FindRow(ScreenId::TankChooser)) return showTarget();
    tanks->Choose([showTarget](const Ref<ITank>&) { showTarget(); }, showTarget, [dialogs = support] { dialogs->AskToQuit(); });
}

void UiService::OpenHome() {
    if (auto game = GetGame()) screens->Open(New<HomeRequest>(*game));
}

void UiService::OnTargetChanged(const TargetRef& target) {
    Follow(target);
    // each kind of target has modes of its own there
    if (auto game = GetGame(); game && game->Kind() == GameKind::Staged) modes->Set(UiModes::HomeFor(game.Get()));
}

void UiService::Follow(const TargetRef& target) {
    switches->EndWatching();
    auto tank = target.GetTank();
    fish->OnTargetChanged(tank);
    decorations->OnTargetChanged(tank);
    lamps->OnTargetChanged(tank);
    ground->OnTargetChanged(tank);
    dressing->OnTargetChanged(tank);
    target_.Set(target);
}

Ref<ITank> UiService::GetTank() const { return target_.Value() ? target_.Value()->GetTank() : nullptr; }

bool UiService::IsWaterSimulated(ITank* tank) const {
    auto current = GetTank();
    auto asked = tank ? tank : current.Get();
    return asked && asked->GetRules().CheckWaterReady() == TankAvailability::Available;
}

// Time and keys

void UiService::OnFrame() {
    for (auto& meter : frameRates_) meter.Tick(World::Current().clock.unscaledDeltaTime);
    context_.Resolve<GraphicStyleCache>().Tidy();

    auto& input = InputSystem::Current();
    if (input.Pointer() != pointer_ || input.IsInUse() || tracker->HasPopup()) modes->NoteActivity();
    pointer_ = input.Pointer();
    // the widget that opened the list may have closed it already by the same key
    const bool hadPopup = std::exchange(hadPopup_, tracker->HasPopup());
    if (input.Key(KeyCode::Escape).WentDown() && !EventSystem::Current().IsTyping()) {
        if (screens->IsBlocking()) EventSystem::Current().Reset();   // releases what is dragged
        else if (hadPopup) tracker->ClosePopup();
        else StepBack();
    }
    modes->AdvanceWhenIdle();
    dives->RefreshPanel();
    stages->Watch();
}

bool UiService::StepBack() {
    if (screens->CloseTopmost() || ClearSelection()) return true;
    auto mode = modes->Get();
    auto game = GetGame();
    auto back = UiModes::Back(mode, game.Get());
    if (back != mode) modes->TrySet(back);
    else OpenHome();
    return bool(game);
}

template <class Controller> static bool Deselect(Controller& controller) {
    if (!controller.Selected().Value()) return false;
    controller.ClearSelection();
    return true;
}

bool UiService::ClearSelection() {
    const auto mode = modes->Get();
    if (UiModes::Is<ModeRole::Decorations>(mode)) return Deselect(*decorations);
    if (UiModes::Is<ModeRole::Fish>(mode)) return Deselect(*fish);
    if (UiModes::Is<ModeRole::Lighting>(mode)) return Deselect(*lamps);
    const bool isWalking = UiModes::RoleOf(mode) == ModeRole::Activity && switches->walkMode.Get();
    return isWalking && switches->walkMode.TrySet(false, GetGame().Get()) == SwitchCheck::Allowed;
}

// Dialogs

void UiService::OpenVideo(const Ref<VideoClipEntry>& clip) {
    auto request = New<VideoClipRequest>(context_);
    request->entry = clip;
    if (auto videos = dynamic_cast<VideoClipService*>(context_.Find<IVideoClipService>())) request->clip = videos->GetClip(clip->Kind());
    screens->Open(request);
}

void UiService::FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)> done) {
    if (auto game = GetGame()) return support->FetchGame(*game, std::move(done));
    done(Outcome::FromMessage("No game is running that support could know.", ToStatus(FailureCode::Support)));
}

void UiService::ConfirmWaterAction(std::function<void(bool)> answer) {
    dialogs->Ask({.text = LocalizedText::Create("Water.UpgradeQuestion", context_),
                  .first = [answer] { answer(true); },
                  .second = [answer] { answer(false); }});
}

Ref<ITaskProgressScreen> UiService::OpenTaskProgress(IQueuedOperation& operation) {
    auto shown = screens->Find<TaskProgressScreen>();
    if (shown && shown->IsWaiting() && operation.Kind() == OperationKind::WithTip) {
        shown->Rebind(operation);
        return shown;
    }
    return screens->OpenAs<TaskProgressScreen>(New<TaskProgressRequest>(context_, operation));
}

void UiService::OpenAboutScreen() { ShowMessage(ProgramVersionText(context_.Resolve<IAppServices>().GetVersion(), context_)); }

void UiService::ConfirmGameStateChange(std::function<void()> confirmed) {
    auto game = GetGame();
    support->ConfirmEnd(*game, [self = Ref(this), kind = game->Kind(), confirmed = std::move(confirmed)] {
        if (confirmed) confirmed();
        auto& games = self->context_.Resolve<IGameStateService>();
        games.Settings().mode = kind;
        games.NewGame(OpeningScreen::Skip);
    });
}

void UiService::CloseOptionsScreen() { screens->Close(ScreenId::Options); }

// Records

IRecordController<Fish>& UiService::FishController() { return *fish; }
IRecordController<Decoration>& UiService::DecorationController() { return *decorations; }
IRecordController<WallBackground>& UiService::WallBackgroundController() { return *wallBackgrounds; }

void UiService::OnFishRemoved(ITank&, Fish& removed) { fish->DeselectIfSelected(&removed); }
void UiService::OnCollectedSpeciesChanged() { fish->AnnounceOffers(); }

// What the scene asks

BrushControls UiService::GetGroundBrush() const { return ground->GetBrush(); }
BrushControls UiService::GetDressingBrush() const { return dressing->GetBrush(); }

/// Calls `use` with the record and the controller of its kind.
template <class Use> static bool WithController(const UiService& ui, SelectableRecord record, Use use) {
    if (auto fish = std::get_if<Fish*>(&record)) return use(*ui.fish, Ref(*fish));
    if (auto decoration = std::get_if<Decoration*>(&record)) return use(*ui.decorations, Ref(*decoration));
    return use(*ui.lamps, Ref(std::get<Lamp*>(record)));
}

bool UiService::IsExcluded(ITank* tank, SelectableRecord record) const {
    return WithController(*this, record, [&](auto& controller, const auto& item) { return controller.IsExcluded(tank, item); });
}
bool UiService::TrySelect(ITank* tank, SelectableRecord record) {
    return WithController(*this, record, [&](auto& controller, const auto& item) { return controller.TrySelect(tank, item); });
}

OfferStatus UiService::TryQueueFoundFish(const FishSeed& seed) { return dives->TryQueueFoundFish(seed); }

int UiService::GetPointerOverUiCount() const { return IsPointerOverPanels() ? 1 : 0; }

std::optional<float> UiService::GetFrameRate(FrameRateWindow window) const {
    auto rate = frameRates_.at(std::size_t(window)).Rate();
    return rate < 0 ? std::nullopt : std::optional(rate);
}

}
