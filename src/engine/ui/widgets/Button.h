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
    void SetOn(bool on, bool notify = true);

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
    void Update() override;

private:
    void Turn();
    bool isOn_ = false;
    float position_ = -1;   ///< the one shown; negative before the first frame
};

}
