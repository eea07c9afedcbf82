#include "ui/controllers/RoomController.h"
#include "ui/picking/AssignRules.h"

namespace game {

void RoomController::Choose(const DialogOptions& options, const Ref<ITank>& tank) {
    if (RequireTank(options, tank.Get())) AssignRules::Rooms.Run(dialogs_, options, {tank, tank});
}

void RoomController::Sell(const DialogOptions& options, const Ref<ITank>& tank) {
    if (!RequireTank(options, tank.Get())) return;
    auto& slot = tank->GetRoomSlot();
    if (!slot.HasCurrent()) return;
    auto result = slot.Sell(slot.CurrentRecord(), RecordScope::Unlocked);
    if (result != RoomModule::RemoveResult::Done && result != RoomModule::RemoveResult::NotHeld) Report(options, result);
}

}
