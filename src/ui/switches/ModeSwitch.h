#pragma once
#include "core/IActionScheduler.h"
#include "core/ObservableValue.h"
#include "ui/switches/UiModes.h"
#include <functional>

namespace game {

class ServiceContainer;
class ViewSwitches;

/// The mode that the screens are in. It turns idle by itself when the player does nothing.
class ModeSwitch final : public virtual Shared {
public:
    ModeSwitch(ServiceContainer& context, ViewSwitches& switches);

    IObservableProperty<UiMode>& Observable() { return mode_; }
    UiMode Get() const { return mode_.Value(); }

    /// `done` gets whether the mode was allowed. When the scene has to release an item first, that takes two fixed steps;
    /// a later request wins, and `done` of the former one gets false.
    using Done = std::function<void(bool isAllowed)>;
    void TrySet(UiMode mode, Done done = {});
    /// Changes the mode without a check. Entering a tank's main mode from outside returns to the editor that was open last.
    void Set(UiMode mode, bool announces = true);

    /// Sets the editor, or main mode, that was open last.
    void SetRemembered(UiMode mode) { remembered_ = mode; }

    /// The game whose modes these are; may be null.
    void SetGame(const Ref<IGameState>& game) { game_ = game; }
    Ref<IGameState> GetGame() const { return game_.Lock(); }

    /// Hides the buttons, as after the idle period.
    void BeginIdling();
    /// Shows the buttons again, unless the player has hidden them.
    void EndIdling();
    /// Begins a new idle period.
    void NoteActivity();
    /// Hides the buttons of a home after the idle period, unless the player keeps them. Call it every frame.
    void AdvanceWhenIdle();

    static constexpr double IdleSeconds = 10;

private:
    void OnModeChanged(const UiMode& mode);
    /// Who begins to watch a tank sees all of it, with its glass and its room, and may then hide them.
    void ShowWholeTank();

    ServiceContainer& context_;
    ViewSwitches& switches_;
    ObservableValue<UiMode> mode_{UiMode::Home};
    UiMode remembered_ = UiMode::Main;
    WeakRef<IGameState> game_;
    double lastActivity_ = 0;
    bool isIdling_ = false;   ///< the idle mode began by itself
    int request_ = 0;         ///< rises with each, so that an older one that still waits does nothing
};

}
