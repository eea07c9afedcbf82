#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/PanelView.h"
#include "ui/switches/RowOwners.h"
#include <functional>

namespace game {

class IGameState;
class ITank;
class UiService;

/// Base of the panels over the living tank: it follows the mode of the screens, the game, its tank and the selection.
/// `TankPanels` opens it in the modes of its row in `ui/screens/PanelTable.cpp`, so it never asks for the mode itself:
///
///     {BrushBar::Build, PanelPlace::Tools, UiModes::Is<ModeRole::Ground>},
///
///     class BrushBar final : public ModePanel {
///     public:
///         static Ref<ModePanel> Build(const Box& at);   // at.Add<BrushBar>(), then its parts
///
///     protected:
///         void Follow() override {
///             size->SetHost(HostOf(EditedValue::GroundBrushRadius, Context(), Ui().ground));
///             Observe([slot = &GetTank()->GetGroundSlot()](const RowObserver& observe) { observe(slot->Current()); });
///             Refresh();
///         }
///         void Refresh() override;                         // shows the present state, at most once a frame
///         void Release() override { size->SetHost({}); }   // all that `Observe` doesn't know of
///     };
///
/// A closed panel is subscribed to nothing, and its object is inactive.
class ModePanel : public PanelView {
public:
    void Update() override;
    void OnDestroy() override;

protected:
    /// Names the values that a panel depends on, for subscribing and unsubscribing: both times the same ones.
    using Sources = std::function<void(const RowObserver& observe)>;

    /// Called when the panel opens, and while it is open whenever the mode, the game, its target or the selection has changed.
    /// It may all be the same as before.
    virtual void Follow() = 0;
    /// Called in the next frame after an observed value has changed.
    virtual void Refresh() {}
    /// Called when the panel closes: drops the edits, and all that it shows of a game.
    virtual void Release() {}

    /// Replaces the observed values. What the function captures lives as long.
    void Observe(Sources sources);
    /// Replaces the observed lists, whose items can be exchanged or removed: the panel follows at once, so that nothing is changed that is
    /// gone.
    void ObserveExchanges(Sources sources);
    void MarkStale() { isStale_ = true; }

    UiService& Ui() const;
    /// Null without a game.
    Ref<IGameState> GetGame() const;
    /// The tank that the player is looking at. Null at a dive site, and while nothing is chosen.
    Ref<ITank> GetTank() const;

private:
    friend class TankPanels;
    void Open();
    void Close();
    void OnExchanged();

    void Replace(Sources& current, Sources sources, const Handler<>& handler);

    Sources sources_;
    Sources exchanges_;
    bool isStale_ = false;
};

}
