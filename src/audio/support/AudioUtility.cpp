/*
 * Decides whether a source goes through the spatializer, recognises two plug-ins by name and
 * escapes markup. ApplySpatializer reads the manager's settings and leaves the rule for flat
 * sources to SetSpatialize.
 */
#include "audio/support/AudioUtility.h"
#include "audio/AudioManager.h"
#include "engine/audio/AudioSettings.h"
#include "engine/audio/AudioSource.h"

namespace game::AudioUtility {

void ApplySpatializer(engine::AudioSource& source) {
    auto manager = AudioManager::GetInstanceSilently();
    auto enabled = manager && manager->settings.useSpatializer;
    SetSpatialize(source, enabled);
    // This flag is only raised here; switching the setting off later doesn't lower it on the
    // source.
    if (enabled && manager->settings.spatializePostEffects) source.spatializePostEffects = true;
}

void SetSpatialize(engine::AudioSource& source, bool enabled) { source.spatialize = enabled && source.SpatialBlend() != 0; }

KnownSpatializer GetKnownSpatializer() {
    auto name = engine::AudioSettings::GetSpatializerPluginName();
    if (name == "Head model") return KnownSpatializer::HeadModel;
    if (name == "Room model") return KnownSpatializer::RoomModel;
    return KnownSpatializer::None;
}

// Each search resumes behind the inserted entity. Otherwise the ampersand inside it would match
// again and the loop would never end.
std::string ReplaceReservedTexts(std::string text) {
    struct Replacement {
        std::string_view reserved;
        std::string_view entity;
    };
    // The ampersand first, since the entities contain one.
    for (auto& [reserved, entity] : {Replacement{"&", "&amp;"}, {"<", "&lt;"}, {">", "&gt;"}})
        for (auto at = text.find(reserved); at != text.npos; at = text.find(reserved, at + entity.size()))
            text.replace(at, reserved.size(), entity);
    return text;
}

}
