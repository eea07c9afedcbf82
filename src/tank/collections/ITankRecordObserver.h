#pragma once
#include "base/Ref.h"
#include "tank/collections/TankRecordTypes.h"

namespace game {

/// Is notified after one of a tank's lists has changed. An exception undoes the change.
template <class Record> class ITankListObserver {
public:
    /// `context` is what the caller passed with the record, such as the pointer's position; it may be null.
    virtual void OnAdded(Record&, const Ref<Shared>& /*context*/) {}
    virtual void OnRemoved(Record&) {}
    virtual void OnReplaced(Record& /*old*/, Record& /*record*/) {}

protected:
    ~ITankListObserver() = default;
};

/// The same for a slot. Null stands for the empty slot.
template <class Record> class ITankSlotObserver {
public:
    virtual void OnChanged(Record* /*old*/, Record* /*record*/) {}

protected:
    ~ITankSlotObserver() = default;
};

/// Observes all collections of a tank. An implementation overrides the notifications that it needs, such as
/// `OnAdded(Fish&, const Ref<Shared>&)`. Loading and populating a tank don't notify.
class ITankRecordObserver :
    public ITankListObserver<Fish>,
    public ITankListObserver<Decoration>,
    public ITankListObserver<WallBackground>,
    public ITankListObserver<WaterFilter>,
    public ITankListObserver<Regulator>,
    public ITankListObserver<WaterChanger>,
    public ITankListObserver<DosingUnit>,
    public ITankListObserver<Supply>,
    public ITankSlotObserver<Dressing>,
    public ITankSlotObserver<Ground>,
    public ITankSlotObserver<Room> {
protected:
    ~ITankRecordObserver() = default;
};

}
