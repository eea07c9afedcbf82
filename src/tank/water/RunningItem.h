#pragma once
#include "modules/schedule/ScheduledItem.h"

namespace game {

/// Keeps the process of a dosing channel or a water changer's plan in the water, and replaces it when the item's settings change.
class RunningItem final : public virtual Shared {
public:
    /// Starts the process, if the item has anything to do.
    RunningItem(Ref<ScheduledItem> item, WaterBody& water);

    /// Removes the process for good.
    void Stop();

private:
    void Restart();
    void RemoveProcess();

    Ref<ScheduledItem> item_;   ///< the process's monitor
    WaterBody& water_;
    Ref<TimedProcess> process_;
};

}
