#pragma once
#include "audio/triggers/TriggerEventRecord.h"
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <string_view>

namespace game {

/// A component that receives custom events.
class ICustomEventSink : public virtual Shared {
public:
    /// Reports the names that the receiver uses and no event has.
    virtual void CheckEventNames() = 0;
    virtual void OnCustomEvent(std::string_view eventName, const engine::Vector3& originPosition) = 0;
    /// Whether the receiver wants the event at present.
    virtual bool HandlesEvent(std::string_view eventName) const = 0;
    /// These call `CustomEvents::RegisterReceiver` and `UnregisterReceiver`.
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    /// Each record names one custom event.
    virtual std::vector<TriggerEventRecord> ListEventRecords() const = 0;
};

}
