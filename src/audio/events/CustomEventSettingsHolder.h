#pragma once
#include "audio/events/CustomAudioEvent.h"
#include "engine/scene/Component.h"

namespace game {

/// Carries a scene's events from before the audio manager held them. Nothing reads them, so the component complains when it wakes.
class CustomEventSettingsHolder : public engine::Component {
public:
    std::vector<Ref<CustomAudioEvent>> customEvents;
    std::vector<Ref<CustomEventCategory>> customEventCategories = {New<CustomEventCategory>()};

    void Awake() override { engine::Debug::LogError("Custom events belong to the audio manager. Those of a settings holder are ignored."); }
};

}
