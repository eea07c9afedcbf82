#pragma once
#include "api/IGameControls.h"
#include "ui/panels/SceneSurface.h"
#include "ui/views/ModePanel.h"
#include "ui/views/PointerHandlerView.h"

namespace game {

/// Lies over the scene, behind all panels, and takes the pointer there. A click selects what is there, or has the camera follow it.
/// Dragging with the left button moves the gizmo or the camera, with the right one it turns the camera, and the wheel zooms.
/// While a brush is taken, both buttons use it for as long as they are held. On a dive, the left button observes.
class ScenePointer final :
    public ModePanel,
    public ISceneSurface,
    public engine::IPointerDownHandler,
    public engine::IPointerUpHandler,
    public engine::IPointerClickHandler,
    public engine::IBeginDragHandler,
    public engine::IDragHandler,
    public engine::IEndDragHandler,
    public engine::IScrollHandler {
public:
    static Ref<ModePanel> Build(const Box& at);

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void OnPointerClick(const engine::PointerEvent& event) override;
    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;
    void OnScroll(const engine::PointerEvent& event) override;
    void Update() override;
    void OnDisable() override;

protected:
    void Follow() override {}

private:
    /// What a press has taken hold of.
    enum class Grip : std::uint8_t { Nothing, Camera, Gizmo, Brush };

    Grip FindGrip(PointerButton button) const;
    /// Whether an open list or something that is dragged has the pointer.
    bool IsCovered() const;
    bool IsPressed(const engine::PointerEvent& event) const { return PointerHandlerView::ButtonOf(event) == button_; }
    void EndPress();
    void Steer(DragPhase phase, const engine::Vector2& position, const engine::Vector2& delta);

    bool HasBrush() const;
    /// Returns whether the brush can go on.
    bool UseBrush();

    IGameControls& Scene() const;

    // The last press. One button at a time; what it has taken stays known until the next one, for the click and the end of the drag.
    PointerButton button_ = PointerButton::Left;
    Grip grip_ = Grip::Nothing;
    bool isHeld_ = false;
    double nextStroke_ = 0;
    bool hadPopup_ = false;   ///< in the last frame: a press closes an open list before it arrives here
};

}
