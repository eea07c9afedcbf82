#pragma once
#include "ui/panels/HoverView.h"
#include "ui/views/PointerHandlerView.h"

namespace game {

class IGameState;

/// Base of buttons that work for as long as the player holds them, with either mouse button.
class HoldButton : public HoverView, public engine::IPointerDownHandler, public engine::IPointerUpHandler {
public:
    bool IsHeld() const { return button_.has_value(); }
    /// Ends the press, even if the mouse button is still down.
    void Reset();

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void Update() override;
    void OnDisable() override;

protected:
    /// The game whose clock counts. Without one nothing happens.
    virtual Ref<IGameState> GetGame() const = 0;
    /// Called in each frame, with the seconds since the last call, or since the press.
    virtual void OnHeld(PointerButton button, float seconds) = 0;

private:
    std::optional<PointerButton> button_;
    std::optional<double> lastTime_;
};

}
