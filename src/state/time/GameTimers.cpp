#include "state/time/GameTimers.h"

namespace game {

bool GameTimers::TakeTick(Timestamp now) {
    // a computer's clock that was set back must not hold up the ticks, and with them the saves
    if (lastTick_ && now >= *lastTick_ && now < *lastTick_ + TickInterval) return false;
    lastTick_ = now;
    return true;
}

bool GameTimers::TakeSave(double now, FunctionRef<bool()> isScreenOpen) {
    if (!lastSave_) lastSave_ = now;
    const bool isDue = now > *lastSave_ + LongSaveInterval || (now > *lastSave_ + ShortSaveInterval && isScreenOpen());
    if (isDue) lastSave_ = now;
    return isDue;
}

bool GameTimers::TakePurge(double now, double interval) {
    if (!lastPurge_) lastPurge_ = now;
    const bool isDue = now - *lastPurge_ >= interval;
    if (isDue) lastPurge_ = now;
    return isDue;
}

}
