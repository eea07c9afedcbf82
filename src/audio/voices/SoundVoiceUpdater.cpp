#include "audio/voices/SoundVoiceUpdater.h"

namespace game {

void SoundVoiceUpdater::Tick() {
    // TODO(voices): build
}

void SoundVoiceUpdater::StopGlide() {
    // TODO(voices): build
}

float SoundVoiceUpdater::GetOcclusionAmount() const {
    // TODO(voices): build
    return 0;
}

float SoundVoiceUpdater::GetOccludedCutoff() const {
    // TODO(voices): build
    return 0;
}

}
