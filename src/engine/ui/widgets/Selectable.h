#pragma once
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/events/Handlers.h"

namespace engine {

/// Tints of a widget's states. They multiply the colour of its graphic, and may exceed 1.
struct ColorBlock {
    Color normal = Color::white;
    Color highlighted = Color::white;
    Color pressed = Color::white;
    Color selected = Color::white;
    Color disabled{1, 1, 1, 0.4f};
    float colorMultiplier = 1;
    float fadeDuration = 0.12f;   ///< seconds
};

/// Base of all widgets: follows pointer and selection, and shows its state by the colour of its target graphic.
class Selectable :
    public Component,
    public IPointerEnterHandler,
    public IPointerExitHandler,
    public IPointerDownHandler,
    public IPointerUpHandler,
    public ISelectHandler,
    public IDeselectHandler {
public:
    // Stored for prefabs; every widget changes colours, and arrow keys don't pass from one to the next.
    enum class Transition : std::uint8_t { None, ColorTint };
    enum class Navigation : std::uint8_t { None, Automatic };
    Transition transition = Transition::ColorTint;
    Navigation navigation = Navigation::Automatic;

    const Ref<Graphic>& TargetGraphic() const { return targetGraphic_; }
    void SetTargetGraphic(const Ref<Graphic>& graphic);
    const ColorBlock& Colors() const { return colors_; }
    void SetColors(const ColorBlock& colors);
    bool IsInteractable() const { return isInteractable_; }
    /// A widget that isn't interactable ignores the pointer and shows it.
    void SetInteractable(bool interactable);

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    bool IsSelected() const { return isSelected_; }

private:
    /// Fades the target graphic to the tint of the present state.
    void ShowState(bool instantly = false);

    ColorBlock colors_;
    Ref<Graphic> targetGraphic_;
    bool isInteractable_ = true;
    bool isHovered_ = false;
    bool isPressed_ = false;
    bool isSelected_ = false;
};

}
