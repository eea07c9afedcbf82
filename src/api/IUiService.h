#pragma once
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
class WallBackground;
enum class StepMode : std::uint8_t;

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

    /// Called after the scene has taken a fish out of its tank.
    virtual void OnFishRemoved(ITank& tank, Fish& fish) = 0;
    /// Called after a species was added to the player's collection, removed from it or moved in it.
    virtual void OnCollectedSpeciesChanged() = 0;

    /// Dialogs with one button.
    virtual void ShowMessage(const Text& text) = 0;
    virtual void ShowWarning(const Text& text) = 0;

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
