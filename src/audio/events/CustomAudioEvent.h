#pragma once
#include "audio/support/AudioNames.h"
#include "audio/support/IdList.h"
#include "base/Ref.h"
#include <string>

namespace game {

/// Who qualifies for an event. The first five choose among the registered receivers, the others search the hierarchy.
enum class EventReceiveMode : std::uint8_t {
    Always,
    WithinDistance,
    BeyondDistance,   ///< a receiver exactly at the distance counts as both within and beyond
    Never,
    OnOriginTransform,
    ChildrenOfOrigin,
    ParentsOfOrigin,
    OriginAndChildren,
    OriginAndParents,
};

/// Which of the qualifying receivers get an event.
enum class ReceiverFilterMode : std::uint8_t { AllReceivers, ClosestReceivers, RandomReceivers };

/// What the designer chooses for an event.
struct CustomEventSettings {
    EventReceiveMode receiveMode = EventReceiveMode::Always;
    float distance = 1;   ///< in world units
    ReceiverFilterMode filterMode = ReceiverFilterMode::AllReceivers;
    int filterCount = 1;        ///< how many of the closest or random receivers get it
    std::string categoryName;   ///< empty: the first category, when the event is created
    bool isTemporary = false;   ///< created at run time
};

struct CustomAudioEvent : Shared, CustomEventSettings {
    std::string name;
    int lastFiredFrame = -1;
    IdList creatorIds;

    explicit CustomAudioEvent(std::string name, CustomEventSettings settings = {})
        : CustomEventSettings(std::move(settings)), name(std::move(name)) {}
};

/// Groups events for the designer; it doesn't affect their delivery.
struct CustomEventCategory : Shared {
    std::string name;
    bool isTemporary = false;   ///< created at run time
    IdList creatorIds;

    explicit CustomEventCategory(std::string_view name = AudioNames::DefaultEventCategory) : name(name) {}
};

}
