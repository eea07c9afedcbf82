/*
 * Keeps the selection of a lamp, the visibility of the tank and the known kind of lighting in
 * step. The constructor listens to the switch that hides the tank, and OnTargetChanged moves a
 * second subscription from the former tank to the new one, so that the kind follows the tank in
 * view.
 */
#include "ui/controllers/LampController.h"
#include "ui/controllers/RecordFacts.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

LampController::LampController(const ControllerParts& parts) : RecordController(parts) {
    switches_.tankHidden.Observable().SubscribeValue(Bind<&LampController::OnTankHiddenChanged>(this));
}

// A hidden tank hides its lamps: selecting one shows the tank, and hiding the tank ends the selection.
void LampController::Select(const Ref<Lamp>& lamp) {
    // The base class makes the same test, but here it also keeps ShowTank from running when
    // nothing changes.
    if (lamp == Selected().Value()) return;
    RecordController::Select(lamp);
    // Not for null: OnTankHiddenChanged clears the selection through this method, and showing the
    // tank then would undo the hiding.
    if (lamp) ShowTank();
}
void LampController::OnTankHiddenChanged(const bool& isHidden) {
    if (isHidden) ClearSelection();
}
void LampController::ShowTank() { switches_.tankHidden.TrySet(false, modes_.GetGame().Get()); }

void LampController::Add(const DialogOptions& options, const Ref<ITank>& tank) {
    if (!RequireTank(options, tank.Get())) return;
    auto& lighting = tank->GetLighting();
    auto& list = lighting.GetLampList();
    // Read before the purchase, since the first lamp replaces the bar and the kind would no longer
    // tell.
    const bool replacesBar = lighting.Kind() == LightingKind::Bar;
    auto lamp = list.CreateLamp();
    auto result = list.Lamps().Buy(lamp);
    if (result != LampModule::AddResults.ok) return Report(options, result, LampModule::AddTexts);
    if (replacesBar) list.level.Set(lighting.GetBarLight().level.Get());   // the tank stays as bright as it was
    tank->Owner()->GetTally().OnLampPlaced(lamp.Get());
    ShowTank();
}

void LampController::OnTargetChanged(const Ref<ITank>& tank) {
    RecordController::OnTargetChanged(tank);
    // The same method bound to the same object stands for the same handler, which lets the next
    // call remove what this one subscribes.
    const auto handler = Bind<&LampController::OnKindChanged>(this);
    if (auto former = tank_.Lock()) former->GetLighting().KindValue().UnsubscribeValue(handler);
    // Held weakly, so the controller doesn't keep a former tank alive.
    tank_ = tank;
    if (tank) tank->GetLighting().KindValue().SubscribeValue(handler, true);
}

}
