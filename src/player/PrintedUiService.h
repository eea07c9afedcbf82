#pragma once
#include "api/IGameState.h"
#include "api/ISceneControls.h"
#include "api/IUiService.h"
#include "core/ServiceContainer.h"

namespace game {

/// The user interface of a program without screens: it prints messages, and prints and answers questions.
class PrintedUiService final : public IUiService, public ISceneControls {
public:
    explicit PrintedUiService(ServiceContainer& context) : context_(context) {}

    IRecordController<Fish>& FishController() override { return fish_; }
    IRecordController<Decoration>& DecorationController() override { return decorations_; }
    IRecordController<WallBackground>& WallBackgroundController() override { return wallBackgrounds_; }

    void SetGameState(const Ref<IGameState>& game) override { game_ = game; }
    /// There is no first screen to wait for, so the step goes straight to the game's target.
    std::function<void()> ResetForGameState() override;
    void ShowHome(IGameState&) override {}
    void ResetView() override {}
    int OpenScreenCount() const override { return 0; }

    void OnTargetChanged(const TargetRef&) override {}
    void OnFishRemoved(ITank&, Fish&) override {}
    void OnCollectedSpeciesChanged() override {}

    void ShowMessage(const Text& text) override;
    void ShowNotice(const Text& text) override { ShowMessage(text); }
    void ShowWarning(const Text& text) override { ShowMessage(text); }
    /// Neither runs its action, since no button was pressed.
    void ShowMessageWithAction(const Text& text, std::function<void()>) override { ShowMessage(text); }
    void AskConfirmation(const Text& question, std::function<void()>) override;
    /// Prints what the video says.
    void OpenVideo(const Ref<VideoClipEntry>& clip) override;
    /// Always fails: there is no screen on which to ask support for a game.
    void FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)> done) override;
    /// Agrees, since the water could not go on otherwise.
    void ConfirmWaterAction(std::function<void(bool)> answer) override;
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation&) override { return {}; }

    ObservableValue<bool>& KeepsButtonsWhenIdle() override { return keepsButtonsWhenIdle_; }
    ObservableValue<bool>& HidesControlHints() override { return hidesControlHints_; }
    void StartWatching(IGameState&) override {}
    void OpenAboutScreen() override;
    void OfferSupportReport() override {}
    /// Declines: a game never ends unless the player agrees.
    void ConfirmGameStateChange(std::function<void()>) override;
    void CloseOptionsScreen() override {}

    UiMode GetUiMode() const override { return UiMode::Home; }
    ViewOptions GetViewOptions() const override { return viewOptions; }
    int GetPointerOverUiCount() const override { return 0; }
    BrushControls GetGroundBrush() const override { return {}; }
    BrushControls GetDressingBrush() const override { return {}; }
    std::optional<float> GetFrameRate(FrameRateWindow) const override { return {}; }
    /// There are no editors, so nothing can be selected.
    bool IsExcluded(ITank*, SelectableRecord) const override { return true; }
    bool TrySelect(ITank*, SelectableRecord) override { return false; }
    void SetScreenListener(const Ref<IScreenEventListener>&) override {}
    /// Refuses: there is no screen on which to ask.
    OfferStatus TryQueueFoundFish(const FishSeed&) override { return OfferStatus::Refused; }

    /// The world reads them when it shows the next tank.
    ViewOptions viewOptions;

private:
    /// Without screens the player can't step through variants.
    template <class Record> struct Controller final : IRecordController<Record> {
        bool HasNextChoice(const Record&, StepMode) const override { return false; }
        bool HasPreviousChoice(const Record&, StepMode) const override { return false; }
    };

    ServiceContainer& context_;
    WeakRef<IGameState> game_;
    Controller<Fish> fish_;
    Controller<Decoration> decorations_;
    Controller<WallBackground> wallBackgrounds_;
    ObservableValue<bool> keepsButtonsWhenIdle_, hidesControlHints_;
};

}
