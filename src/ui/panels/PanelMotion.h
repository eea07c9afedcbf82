#pragma once
#include "ui/panels/PanelView.h"

namespace game {

/// Moves the glass panel of a screen while the screen itself fades: one at an edge slides in from there, a dialog grows.
class PanelMotion final : public PanelView {
public:
    /// Adds it to the screen's panel. Returns an empty reference for a screen that has none.
    static Ref<PanelMotion> AddTo(const engine::GameObject& screen);

protected:
    Ref<ViewTransition> CreateTransition() override;
    void SetContentActive(bool /*isActive*/) override {}   // it goes with its screen
};

}
