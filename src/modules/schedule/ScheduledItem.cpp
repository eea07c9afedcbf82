/*
 * Adds the hours that the process reports to the item's own progress, and at the end rewinds that
 * progress or tells the device.
 */
#include "modules/schedule/ScheduledItem.h"

namespace game {

void ScheduledItem::OnProgress(TimedProcess&, double hours) { SetElapsed(GetElapsed() + hours); }

void ScheduledItem::OnFinished(TimedProcess&, bool repeats) {
    Ref<ScheduledItem> keepAlive(this);   // the device may hold the last reference
    if (repeats) SetElapsed(ElapsedAtRepeat());
    else if (owner_) owner_->OnItemFinished(*this);
}

}
