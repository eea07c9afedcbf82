#pragma once
#include "core/ContextBehaviour.h"
#include "engine/math/Vector.h"

namespace engine {
class CanvasGroup;
}

namespace game {

/// Shows its object while the player is active, and fades it out after `ModeSwitch::IdleSeconds` without a movement or a button. It stays
/// while a screen is open, and for players who want to keep the buttons. While it is shown, the `PanelTracker` knows it.
/// The first movement also brings back the buttons that `ModeSwitch` has hidden by itself.
class ActivityWatcher final : public ContextBehaviour {
public:
    void OnEnable() override;
    void OnDisable() override { SetActive(false); }
    void Update() override;

    bool IsPlayerActive() const { return isActive_; }

private:
    bool HasActivity() const;
    bool IsKept() const;
    void Record();
    void SetActive(bool isActive);
    void Fade();

    Ref<engine::CanvasGroup> group_;
    engine::Vector2 position_;   ///< of the pointer, when the player was last active
    double time_ = 0;            ///< of that moment
    bool isActive_ = false;
    bool hadFocus_ = true;
};

}
