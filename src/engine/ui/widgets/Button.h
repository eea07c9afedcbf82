#pragma once
#include "base/Event.h"
#include "engine/ui/widgets/Selectable.h"
#include <functional>

namespace engine {

/// Reports clicks with the left mouse button, and Return while it is selected.
class Button : public Selectable, public IPointerClickHandler, public ISubmitHandler {
public:
    game::Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
};

/// A switch. Clicking turns it over.
class Toggle : public Selectable, public IPointerClickHandler, public ISubmitHandler {
public:
    game::Event<bool> onValueChanged;
    /// Draws the knob or the check mark: called with 0 for off, 1 for on, and what lies between while it glides.
    std::function<void(float)> showPosition;
    float glideDuration = 0.15f;   ///< seconds

    bool IsOn() const { return isOn_; }
    /// Glides there if it notifies. Otherwise the new state isn't the user's, and is shown at once.
    void SetOn(bool on, bool notify = true);

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
    void OnEnable() override;
    void Update() override;

private:
    static constexpr float NoPosition = -1;
    bool isOn_ = false;
    float position_ = NoPosition;   ///< the one shown; with none, the next frame shows the state without a glide
};

}
