#pragma once
#include "audio/voices/SoundVoiceSettings.h"
#include "engine/scene/Component.h"

namespace game {

class RuntimeGroupDefinition;

/// Describes one variation of a group that is created at run time. The voices copy the audio source and the filters on its object.
class RuntimeVariationDefinition : public engine::Component, public SoundVoiceSettings {
public:
    explicit RuntimeVariationDefinition(SoundVoiceSettings settings = {}) : SoundVoiceSettings(std::move(settings)) {}

    bool HasEnabledFilter() const;
    /// The definition on the parent object. Without one, logs an error and returns an empty reference.
    Ref<RuntimeGroupDefinition> GetGroupDefinition() const;
};

}
