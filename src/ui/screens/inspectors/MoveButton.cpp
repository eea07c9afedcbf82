/*
 * Steps a decoration for as long as a mouse button is held on it. The direction is fixed when the
 * button is made; the decoration can be exchanged and is held weakly, so once it is gone there is
 * neither a game nor a step.
 */
#include "ui/screens/inspectors/MoveButton.h"
#include "api/IGameState.h"
#include "scenes/controls/DecorationStep.h"
#include "ui/service/UiService.h"

namespace game {

static Icon IconOf(RecordStepDirection direction) {
    using enum RecordStepDirection;
    switch (direction) {
        case Back:
        case Forward: return Icon::Layers;
        case Right:
        case Left: return Icon::Swap;
        case Down:
        case Up: return Icon::SwapVertical;
    }
    return Icon::None;
}

Ref<MoveButton> MoveButton::AddTo(const Box& at, RecordStepDirection direction) {
    auto button = at.Action({}, ButtonLook::Plain, {.width = 1, .grow = 1}, IconOf(direction));
    button->label->GetGameObject().SetActive(false);
    return button->GetGameObject().AddComponent<MoveButton>(direction);
}

void MoveButton::SetDecoration(const Ref<Decoration>& decoration) {
    // Setting the same decoration again leaves before `Reset`, so repeated calls don't disturb the
    // button.
    if (decoration == decoration_.Lock()) return;
    Reset();
    decoration_ = decoration;
}

Ref<IGameState> MoveButton::GetGame() const {
    auto decoration = decoration_.Lock();
    return decoration ? decoration->Owner() : nullptr;
}

void MoveButton::OnHeld(PointerButton button, float seconds) {
    auto decoration = decoration_.Lock();
    if (!decoration) return;
    // Each button but the left one reverses: `Up` becomes `Down`.
    const auto direction = button == PointerButton::Left ? direction_ : Opposite(direction_);
    const auto status = StepDecoration(*decoration, {direction, seconds}, Context().Resolve<UiService>().switches->gizmo.Get());
    // Relies on the order of `CommandStatus`: values up to and including `Limited` count as a
    // step.
    if (status <= CommandStatus::Limited) decoration->Owner()->GetTally().OnDecorationStepped(decoration.Get());
}

}
