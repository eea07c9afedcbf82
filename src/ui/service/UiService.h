#pragma once
#include "api/ISceneControls.h"
#include "api/IUiService.h"
#include "state/target/TargetRef.h"
#include "ui/controllers/ControllerParts.h"
#include "ui/dialogs/SupportDialogs.h"
#include "ui/panels/HomeRequest.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/service/RateMeter.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

class CareController;
class DecorationController;
class DeviceController;
class DiveSiteController;
class DressingController;
class FishController;
class GroundController;
class ItemActions;
class LampController;
class RoomController;
class StageController;
class TankSharing;
class WallBackgroundController;
class WatchingController;
template <class Record> class TargetController;

/// The user interface of a program with screens: one class for each topic, which views use directly,
///
///     context.Resolve<UiService>().dialogs->ShowWarning(text);
///
/// and what the game's logic and its scene ask of the screens.
class UiService final : public IUiService, public ISceneControls {
public:
    const Ref<UiManager> screens;
    const Ref<PanelTracker> tracker;
    const Ref<Dialogs> dialogs;
    const Ref<SupportDialogs> support;
    const Ref<ViewSwitches> switches;
    const Ref<ModeSwitch> modes;
    const Ref<CameraCommands> camera;

    const ControllerParts parts;

    // What the player can do. Include the header of the one that you use.
    const Ref<TargetController<ITank>> tanks;
    const Ref<TankSharing> sharing;
    const Ref<game::FishController> fish;
    const Ref<game::DecorationController> decorations;
    const Ref<LampController> lamps;
    const Ref<GroundController> ground;
    const Ref<DressingController> dressing;
    const Ref<game::WallBackgroundController> wallBackgrounds;
    const Ref<RoomController> rooms;
    const Ref<DeviceController> devices;
    const Ref<CareController> care;
    const Ref<DiveSiteController> dives;
    const Ref<StageController> stages;
    const Ref<WatchingController> watching;
    const Ref<ItemActions> actions;

    /// The rows must outlive the service. Call `Start` once all services are registered.
    UiService(ServiceContainer& context, std::span<const ScreenRow> rows);
    ~UiService() override;
    /// Registers the service and its topics.
    static Ref<UiService> Register(ServiceContainer& context, std::span<const ScreenRow> rows);
    /// Opens screens below the object, which is on a canvas.
    void Start(const Ref<engine::GameObject>& root);

    /// What the player works on: a tank, a dive site or nothing.
    IObservableProperty<std::optional<TargetRef>>& CurrentTarget() { return target_; }
    Ref<IGameState> GetGame() const { return modes->GetGame(); }
    /// The tank that the player is looking at. Null at a dive site, and while nothing is chosen.
    Ref<ITank> GetTank() const;
    /// Whether the tank's water is simulated; null means the current one.
    bool IsWaterSimulated(ITank* tank = nullptr) const;
    /// Closes the topmost screen, or else clears the editor's selection or stops walking, or else goes one mode back, or else opens the
    /// home. Returns false if no game runs.
    bool StepBack();
    /// Does nothing without a game.
    void OpenHome();

    // IUiService
    IRecordController<Fish>& FishController() override;
    IRecordController<Decoration>& DecorationController() override;
    IRecordController<WallBackground>& WallBackgroundController() override;
    void SetGameState(const Ref<IGameState>& game) override;
    std::function<void()> ResetForGameState() override;
    void ShowHome(IGameState& game) override { modes->Set(UiModes::HomeFor(&game), false); }
    void ResetView() override { screens->CloseAll(); }
    int OpenScreenCount() const override { return screens->OpenScreenCount(); }
    void OnTargetChanged(const TargetRef& target) override;
    void OnFishRemoved(ITank& tank, Fish& fish) override;
    void OnCollectedSpeciesChanged() override;
    void ShowMessage(const Text& text) override { dialogs->ShowMessage(text); }
    void ShowNotice(const Text& text) override { dialogs->ShowNotice(Dialogs::All, text, NoticeSeconds); }
    void ShowWarning(const Text& text) override { dialogs->ShowWarning(text); }
    void ShowMessageWithAction(const Text& text, std::function<void()> closed) override { dialogs->ShowMessage(text, std::move(closed)); }
    void AskConfirmation(const Text& question, std::function<void()> confirmed) override {
        dialogs->AskConfirmation(question, std::move(confirmed));
    }
    void OpenVideo(const Ref<VideoClipEntry>& clip) override;
    void FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)> done) override;
    void ConfirmWaterAction(std::function<void(bool)> answer) override;
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation& operation) override;
    ObservableValue<bool>& KeepsButtonsWhenIdle() override { return switches->keepsButtonsWhenIdle; }
    ObservableValue<bool>& HidesControlHints() override { return switches->hidesControlHints; }
    void StartWatching(IGameState& /*game*/) override { modes->BeginIdling(); }
    void OpenAboutScreen() override;
    void OfferSupportReport() override { support->OfferReport(); }
    void ConfirmGameStateChange(std::function<void()> confirmed) override;
    void CloseOptionsScreen() override;

    // ISceneControls
    UiMode GetUiMode() const override { return modes->Get(); }
    ViewOptions GetViewOptions() const override { return switches->GetViewOptions(); }
    int GetPointerOverUiCount() const override;
    BrushControls GetGroundBrush() const override;
    BrushControls GetDressingBrush() const override;
    std::optional<float> GetFrameRate(FrameRateWindow window) const override;
    bool IsExcluded(ITank* tank, SelectableRecord record) const override;
    bool TrySelect(ITank* tank, SelectableRecord record) override;
    void SetScreenListener(const Ref<IScreenEventListener>& listener) override { screens->SetListener(listener); }
    OfferStatus TryQueueFoundFish(const FishSeed& fish) override;

private:
    static constexpr float NoticeSeconds = 3;

    /// A staged game begins at its home, above the present stage, and a new free game at its first tank. A loaded one lets the player choose, unless the options say
    /// to start watching.
    void OpenFirstScreen(IGameState& game);
    void OnFrame();
    void OnStageChanged();
    void Follow(const TargetRef& target);
    bool ClearSelection();

    ServiceContainer& context_;
    ObservableValue<std::optional<TargetRef>> target_;
    std::array<RateMeter, 4> frameRates_{RateMeter(0.1f), RateMeter(0.5f), RateMeter(1), RateMeter(5)};
    engine::Vector2 pointer_;   ///< of the last frame, like the next one
    bool hadPopup_ = false;
};

}
