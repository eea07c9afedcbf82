#pragma once
#include "engine/scene/GameObject.h"
#include "engine/ui/events/Handlers.h"

namespace game {

/// Gives a widget sounds, and lets it shrink while it is pressed and grow while it is hovered.
/// The scales at the start are those at rest; whatever changes them later is overwritten by the next press or hover.
class UiFeedbackSound :
    public engine::Component,
    public engine::IPointerDownHandler,
    public engine::IPointerUpHandler,
    public engine::IPointerEnterHandler,
    public engine::IPointerExitHandler,
    public engine::IPointerClickHandler {
public:
    bool scaleOnPress = true;
    bool pressScalesSiblings = false;   ///< read at the start, like `hoverScalesSiblings`
    bool scaleOnHover = false;
    bool hoverScalesSiblings = false;

    // Names of sound groups; empty: no sound.
    std::string pressSound;
    std::string releaseSound;
    std::string clickSound;
    std::string hoverSound;
    std::string unhoverSound;

    // While the component is disabled, only the end of a press or a hover has an effect: it restores the scales.
    void OnPressChanged(bool pressed);
    void OnHoverChanged(bool hovered);
    void OnClicked();

    void Start() override;
    void OnDisable() override;
    void OnPointerDown(const engine::PointerEvent& /*event*/) override { OnPressChanged(true); }
    void OnPointerUp(const engine::PointerEvent& /*event*/) override { OnPressChanged(false); }
    void OnPointerEnter(const engine::PointerEvent& /*event*/) override { OnHoverChanged(true); }
    void OnPointerExit(const engine::PointerEvent& /*event*/) override { OnHoverChanged(false); }
    void OnPointerClick(const engine::PointerEvent& /*event*/) override { OnClicked(); }

private:
    struct RestScale {
        WeakRef<engine::Transform> transform;
        engine::Vector3 scale;
    };
    /// What a press or a hover does to the widget, and to its siblings if they are scaled too.
    struct Effect {
        float factor = 1;
        std::vector<RestScale> scales;
        bool isOn = false;
    };
    void Prepare(Effect& effect, bool scalesSiblings);
    static void Scale(Effect& effect, bool on);
    void Change(Effect& effect, bool scales, bool on, const std::string& sound);

    static constexpr float PressFactor = 0.9f;
    static constexpr float HoverFactor = 1.1f;
    Effect press_{.factor = PressFactor};
    Effect hover_{.factor = HoverFactor};
};

}
