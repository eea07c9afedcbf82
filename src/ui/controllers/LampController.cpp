#include "ui/controllers/LampController.h"
#include "ui/controllers/RecordFacts.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

LampController::LampController(const ControllerParts& parts) : RecordController(parts) {
    switches_.lampPicking.Observable().SubscribeValue(Bind<&LampController::OnPickingChanged>(this));
}

// A lamp is selected, or lamps are picked in the scene: never both.
void LampController::Select(const Ref<Lamp>& lamp) {
    if (lamp == Selected().Value()) return;
    RecordController::Select(lamp);
    if (lamp) StopPicking();
}
void LampController::OnPickingChanged(const bool& isOn) {
    if (isOn) ClearSelection();
}
void LampController::StopPicking() { switches_.lampPicking.TrySet(false, modes_.GetGame().Get()); }

void LampController::Add(const DialogOptions& options, const Ref<ITank>& tank) {
    if (!RequireTank(options, tank.Get())) return;
    auto& list = tank->GetLighting().GetLampList();
    auto lamp = list.CreateLamp();
    auto result = list.Lamps().Buy(lamp);
    if (result != LampModule::AddResults.ok) return Report(options, result, LampModule::AddTexts);
    tank->Owner()->GetTally().OnLampPlaced(lamp.Get());
    StopPicking();
}

void LampController::OnTargetChanged(const Ref<ITank>& tank) {
    RecordController::OnTargetChanged(tank);
    const auto handler = Bind<&LampController::OnKindChanged>(this);
    if (auto former = tank_.Lock()) former->GetLighting().KindValue().UnsubscribeValue(handler);
    tank_ = tank;
    if (tank) tank->GetLighting().KindValue().SubscribeValue(handler, true);
}

}
