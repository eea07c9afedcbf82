#pragma once
#include "api/DialogOptions.h"
#include "api/ITaskProgressScreen.h"
#include "base/Ref.h"
#include "core/ObservableValue.h"
#include "core/texts/IText.h"
#include <cstdint>
#include <functional>

namespace game {

class Decoration;
class Fish;
class IGameState;
class ITank;
class TargetRef;
class VideoClipEntry;
class WallBackground;
enum class StepMode : std::uint8_t;
template <class T> class Result;

/// The user interface's controller for the records of one module.
template <class Record> class IRecordController {
public:
    /// Return whether the player can step from the record's variant to a later or an earlier one in this step mode.
    virtual bool HasNextChoice(const Record& record, StepMode mode) const = 0;
    virtual bool HasPreviousChoice(const Record& record, StepMode mode) const = 0;

protected:
    ~IRecordController() = default;
};

/// The user interface as the game's logic sees it.
class IUiService : public virtual Shared {
public:
    virtual IRecordController<Fish>& FishController() = 0;
    virtual IRecordController<Decoration>& DecorationController() = 0;
    virtual IRecordController<WallBackground>& WallBackgroundController() = 0;

    // The running game
    /// Called when a game is installed.
    virtual void SetGameState(const Ref<IGameState>& game) = 0;
    /// Closes all screens, and returns the step that opens the game's first one. The step may be empty.
    virtual std::function<void()> ResetForGameState() = 0;
    /// Switches, without announcing it, to the mode that this game starts from.
    virtual void ShowHome(IGameState& game) = 0;
    /// Returns the open screens to their first view.
    virtual void ResetView() = 0;
    virtual int OpenScreenCount() const = 0;

    /// Called after the running game has changed its target.
    virtual void OnTargetChanged(const TargetRef& target) = 0;
    /// Called after the scene has taken a fish out of its tank.
    virtual void OnFishRemoved(ITank& tank, Fish& fish) = 0;
    /// Called after a species was added to the player's collection, removed from it or moved in it.
    virtual void OnCollectedSpeciesChanged() = 0;

    /// Dialogs with one button.
    virtual void ShowMessage(const Text& text) = 0;
    /// Shows a text that disappears by itself.
    virtual void ShowNotice(const Text& text) = 0;
    virtual void ShowWarning(const Text& text) = 0;
    virtual void ShowMessageWithAction(const Text& text, std::function<void()> onClosed) = 0;
    /// Tells why an action failed, if the options ask for that.
    void ShowOutcome(const DialogOptions& options, const Text& reason) {
        if (options.reportFailures) ShowWarning(reason);
    }
    /// A dialog with the buttons yes and no.
    virtual void AskConfirmation(const Text& question, std::function<void()> confirmed) = 0;
    virtual void OpenVideo(const Ref<VideoClipEntry>& clip) = 0;

    /// Fetches the game that support has sent, and asks whether it may replace the running one. Calls `done` at most once.
    virtual void FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>& fetched)> done) = 0;
    /// Asks whether water that an older version of the game has saved may be changed. Calls `answer` once.
    virtual void ConfirmWaterAction(std::function<void(bool isConfirmed)> answer) = 0;
    /// Returns null if progress is not shown.
    virtual Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation& operation) = 0;

    // What the options do
    virtual ObservableValue<bool>& KeepsButtonsWhenIdle() = 0;
    virtual ObservableValue<bool>& HidesControlHints() = 0;
    /// Goes straight to the view of the game's scene, as when the player has been idle.
    virtual void StartWatching(IGameState& game) = 0;
    virtual void OpenAboutScreen() = 0;
    virtual void OfferSupportReport() = 0;
    /// Asks whether the running game may end. If so, runs `confirmed` and starts a new game of the same kind.
    virtual void ConfirmGameStateChange(std::function<void()> confirmed) = 0;
    /// Does nothing when the screen isn't open.
    virtual void CloseOptionsScreen() = 0;
};

}
