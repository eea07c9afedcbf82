#pragma once
#include "audio/groups/RuntimeVariationDefinition.h"
#include "audio/voices/SoundGroupSettings.h"

namespace game {

/// Describes a sound group that `RuntimeGroups` can create, under the name of this component's scene object.
/// The group's bus is the one named by `busName`; `busIndex` is only the designer's choice among the buses of a group creator.
class RuntimeGroupDefinition : public engine::Component, public SoundGroupSettings {
public:
    static constexpr int DefaultRetriggerPercent = 50;

    std::string busName;   ///< empty: no bus
    std::vector<Ref<RuntimeVariationDefinition>> variations;

    RuntimeGroupDefinition() { retriggerPercent = DefaultRetriggerPercent; }
};

}
