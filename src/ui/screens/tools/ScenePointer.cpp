#include "ui/screens/tools/ScenePointer.h"
#include "api/IGameState.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "tank/ITank.h"
#include "tank/lighting/ITankSceneModel.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/DressingController.h"
#include "ui/input/GroundBrushes.h"
#include "ui/screens/tools/SceneClick.h"
#include "ui/service/UiService.h"
#include "ui/switches/CommandGate.h"

namespace game {

using namespace engine;

/// Seconds between two strokes of a held brush.
static constexpr double StrokeInterval = 0.1;

Ref<ModePanel> ScenePointer::Build(const Box& at) {
    at.Surface(Color::clear);
    return at.Add<ScenePointer>();
}

IGameControls& ScenePointer::Scene() const { return Context().Resolve<IGameControls>(); }

// Presses

bool ScenePointer::IsCovered() const { return hadPopup_ || Ui().tracker->HasPopup() || Ui().screens->IsBlocking(); }

ScenePointer::Grip ScenePointer::FindGrip(PointerButton button) const {
    if (IsCovered()) return Grip::Nothing;
    if (button == PointerButton::Left && Scene().ApplyGizmoAction()) return Grip::Gizmo;
    return HasBrush() ? Grip::Brush : Grip::Camera;
}

void ScenePointer::OnPointerDown(const PointerEvent& event) {
    auto button = PointerHandlerView::ButtonOf(event);
    if (!button || isHeld_) return;
    Ui().tracker->Interact();
    button_ = *button;
    grip_ = FindGrip(*button);
    if (grip_ == Grip::Nothing) return;
    isHeld_ = true;
    if (grip_ != Grip::Camera) Ui().screens->BeginBlock();   // no key sells what is being moved
    if (grip_ == Grip::Brush) nextStroke_ = 0;
}

void ScenePointer::OnPointerUp(const PointerEvent& event) {
    if (IsPressed(event)) EndPress();
}

void ScenePointer::EndPress() {
    if (!isHeld_) return;
    isHeld_ = false;
    if (grip_ == Grip::Gizmo) Scene().CancelGizmoAction();
    if (grip_ != Grip::Camera) Ui().screens->EndBlock();
}

void ScenePointer::OnDisable() {
    ModePanel::OnDisable();
    EndPress();
    Ui().dives->Observe(ObserveInput::Pointer, false);
    grip_ = Grip::Nothing;
}

void ScenePointer::Update() {
    ModePanel::Update();
    hadPopup_ = Ui().tracker->HasPopup();
    Ui().dives->Observe(ObserveInput::Pointer, isHeld_ && grip_ == Grip::Camera && button_ == PointerButton::Left);
    if (!isHeld_ || grip_ != Grip::Brush || IsPointerOverPanels()) return;   // nobody sees what a brush does behind a panel
    const auto now = World::Current().clock.unscaledTime;
    if (now < nextStroke_) return;
    nextStroke_ = now + StrokeInterval;
    if (!HasBrush() || !UseBrush()) EndPress();
}

// Clicks

void ScenePointer::OnPointerClick(const PointerEvent& event) {
    if (event.dragging || !IsPressed(event) || grip_ != Grip::Camera) return;
    auto& scene = Scene();
    const bool isHandled = button_ == PointerButton::Left && ClickOnTank(Ui(), scene, event.position);
    const auto result = scene.ClickAtScreenPoint(event.position, isHandled);
    auto tank = GetTank();
    auto game = tank ? tank->Owner() : nullptr;
    if (game && result == ClickResult::CreatureFollowed) game->GetTally().OnCreatureFollowed();
}

// The camera, and the gizmo, which moves with the camera's commands

void ScenePointer::Steer(DragPhase phase, const Vector2& position, const Vector2& delta) {
    const PointerDrag drag{phase, position, delta};
    if (grip_ == Grip::Gizmo) Scene().ApplyCameraPan(drag);
    else if (button_ == PointerButton::Right) Ui().camera->turn.Try(drag);
    else if (!Ui().switches->walkMode.Get()) Ui().camera->pan.Try(drag);
}

void ScenePointer::OnBeginDrag(const PointerEvent& event) {
    if (IsPressed(event) && grip_ == Grip::Camera) Steer(DragPhase::Begin, event.pressPosition, {});
}

void ScenePointer::OnDrag(const PointerEvent& event) {
    if (isHeld_ && IsPressed(event) && grip_ != Grip::Brush) Steer(DragPhase::Move, event.position, event.delta);
}

void ScenePointer::OnEndDrag(const PointerEvent& event) {
    if (IsPressed(event) && grip_ == Grip::Camera) Steer(DragPhase::End, event.position, {});
}

void ScenePointer::OnScroll(const PointerEvent& event) {
    auto turned = ScrollInput::FromAxis(Input::WheelAxis(), Vector3(event.position));
    if (turned && !IsCovered()) Ui().camera->zoom.Try(*turned);
}

// Brushes

bool ScenePointer::HasBrush() const {
    const auto mode = Ui().modes->Get();
    return GetTank() && ((UiModes::Is<ModeRole::Ground>(mode) && Ui().ground->GetBrush().isInUse) ||
                         (UiModes::Is<ModeRole::Dressing>(mode) && Ui().dressing->GetBrush().isInUse));
}

bool ScenePointer::UseBrush() {
    const auto side = GroundBrushes::SideFor(button_ == PointerButton::Right);
    if (UiModes::Is<ModeRole::Ground>(Ui().modes->Get()))
        return GroundBrushes::Use(*Ui().ground, Dialogs::All, GetTank(), Ui().ground->viewMode.Value(), side) == GroundStatus::Done;
    const auto tool = side == GroundBrushes::Side::First ? DressingTool::Plant : DressingTool::Clear;
    return Ui().dressing->Use(Dialogs::All, GetTank(), tool) == DressingStatus::Done;
}

}
