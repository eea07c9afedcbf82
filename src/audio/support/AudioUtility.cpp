#include "audio/support/AudioUtility.h"
#include "audio/AudioManager.h"
#include "engine/audio/AudioSource.h"

namespace game::AudioUtility {

void ApplySpatializer(engine::AudioSource& source) {
    auto manager = AudioManager::GetInstanceSilently();
    auto enabled = manager && manager->settings.useSpatializer;
    source.spatialize = enabled && source.SpatialBlend() != 0;
    if (enabled && manager->settings.spatializePostEffects) source.spatializePostEffects = true;
}

}
