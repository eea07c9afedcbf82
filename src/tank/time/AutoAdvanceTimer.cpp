#include "tank/time/AutoAdvanceTimer.h"
#include "tank/time/TankEquipment.h"

namespace game {

void AutoAdvanceTimer::Tick(double now, TankEquipment& equipment, std::function<void()> afterAdvance) {
    if (!(interval > 0)) return due_.reset();
    if (!due_) due_ = now + interval;
    if (!(now > *due_)) return;

    due_ = std::max(0.0, *due_ + interval);
    auto advanced = equipment.AdvanceAsync(spanKind);
    if (afterAdvance) advanced->OnCompleted([action = std::move(afterAdvance)](bool) { action(); });
}

}
