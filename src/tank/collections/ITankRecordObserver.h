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

/// Follows a slot of the tank. Null means the empty slot.
template <class Record> class ITankSlotObserver {
public:
    virtual void OnChanged(Record* /*old*/, Record* /*record*/) {}

protected:
    ~ITankSlotObserver() = default;
};

template <class... Records> class ITankListObservers : public ITankListObserver<Records>... {
public:
    using ITankListObserver<Records>::OnAdded...;
    using ITankListObserver<Records>::OnRemoved...;
    using ITankListObserver<Records>::OnReplaced...;
};

template <class... Records> class ITankSlotObservers : public ITankSlotObserver<Records>... {
public:
    using ITankSlotObserver<Records>::OnChanged...;
};

/// Observes all collections of a tank. Loading and populating a tank don't notify. An implementation overrides the notifications
/// that it needs, such as `OnRemoved(Fish&)`, and keeps the others visible with `using ITankRecordObserver::OnRemoved`.
class ITankRecordObserver :
    public ITankListObservers<Fish, Decoration, WallBackground, WaterFilter, Regulator, WaterChanger, DosingUnit, Supply>,
    public ITankSlotObservers<Dressing, Ground, Room> {
protected:
    ~ITankRecordObserver() = default;
};

}
