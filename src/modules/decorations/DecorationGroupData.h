#pragma once
#include "modules/decorations/DecorationData.h"

namespace game {

class DecorationGroup;
class IDecorationService;

/// The data of a group of decorations. Unlike a catalogue entry it belongs to one group, which notifies it when its members change.
struct DecorationGroupData : DecorationData {
    bool IsGroup() const final { return true; }

    virtual void OnRecordAdded(IDecorationService& member) = 0;
    virtual void OnRecordRemoved(IDecorationService& member) = 0;
    virtual void OnRecordReplaced(IDecorationService& old, IDecorationService& member) = 0;
    /// Creates the data for a copy of the group, with the copy's identity.
    virtual Ref<DecorationGroupData> DataForCopy(DecorationGroup& copy) const = 0;
};

}
