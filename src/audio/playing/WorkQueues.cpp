#include "audio/playing/WorkQueues.h"

namespace game {

void WorkQueues::QueueForOcclusion(SoundVoiceUpdater& /*updater*/) {
    // TODO(playing): build
}

bool WorkQueues::HasPendingUpdaters() const {
    // TODO(playing): build
    return false;
}

Ref<SoundVoiceUpdater> WorkQueues::DequeuePendingUpdater() {
    // TODO(playing): build
    return {};
}

bool WorkQueues::HasLowPassGlide(const SoundVoice& /*voice*/) const {
    // TODO(playing): build
    return false;
}

void WorkQueues::RemoveLowPassGlide(const SoundVoice& /*voice*/) {
    // TODO(playing): build
}

}
