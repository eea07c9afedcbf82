/*
 * Runs an item's process in the water and, when the settings change, removes it and starts
 * another. Stop unsubscribes first, so no later change can start one again.
 */
#include "tank/water/RunningItem.h"
#include "water/WaterBody.h"

namespace game {

RunningItem::RunningItem(Ref<ScheduledItem> item, WaterBody& water) : item_(std::move(item)), water_(water), process_(item_->Start(water)) {
    item_->SettingsChanged().Add(Bind<&RunningItem::Restart>(this));
}

void RunningItem::Stop() {
    item_->SettingsChanged().Remove(Bind<&RunningItem::Restart>(this));
    RemoveProcess();
}

void RunningItem::Restart() {
    RemoveProcess();
    process_ = item_->Start(water_);
}

void RunningItem::RemoveProcess() {
    // Empties the member before the removal, so the same process is never removed twice.
    auto process = std::exchange(process_, {});
    if (process) water_.RemoveProcess(*process);
}

}
