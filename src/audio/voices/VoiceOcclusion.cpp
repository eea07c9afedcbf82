// The updater's share of occlusion.
#include "audio/AudioManager.h"
#include "audio/playing/WorkQueues.h"
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Transform.h"

namespace game {

void SoundVoiceUpdater::QueueOcclusion() {
    if (!GetVoice().UsesOcclusion()) return ResetLowPassCutoff();
    if (IsOcclusionBusy() || !AudioManager::GetListenerTransform()) return;
    manager_->Queues().QueueForOcclusion(*this);
    queuedForOcclusion_ = true;
}

bool SoundVoiceUpdater::CheckOcclusionRange() {
    CancelOcclusion();
    auto listener = AudioManager::GetListenerTransform();
    auto isInRange = false;
    if (listener) {
        auto distance = engine::Vector3::Distance(GetTransform().Position(), listener->Position());
        // the tested point lies this far from the voice, on the way to the listener
        if (auto ray = GetRayDistance(); ray > 0 && distance > ray) distance -= ray;
        isInRange = distance <= Source().MaxDistance();
    }
    if (isInRange) GetVoice().GetOrAddLowPassFilter();
    ResetLowPassCutoff();
    return isInRange;
}

void SoundVoiceUpdater::ResetLowPassCutoff() {
    if (auto filter = GetVoice().lowPassFilter_.Peek()) filter->SetCutoffFrequency(OpenCutoff);
}

void SoundVoiceUpdater::CancelOcclusion() {
    queuedForOcclusion_ = false;
    if (auto manager = manager_.Peek()) manager->Queues().RemoveLowPassGlide(GetVoice());
}

bool SoundVoiceUpdater::IsOcclusionBusy() const {
    auto manager = manager_.Peek();
    return queuedForOcclusion_ || (manager && manager->Queues().HasLowPassGlide(GetVoice()));
}

float SoundVoiceUpdater::GetOcclusionAmount() const {
    auto& voice = GetVoice();
    if (voice.UsesOcclusion() && voice.GetGroup()->customOcclusionFilter) return voice.GetGroup()->occlusionAmount;
    return AudioManager::GetInstance()->settings.occlusionAmount;
}

float SoundVoiceUpdater::GetOccludedCutoff() const {
    auto& voice = GetVoice();
    if (voice.UsesOcclusion() && voice.GetGroup()->customOcclusionFilter) return voice.GetGroup()->occludedCutoff;
    return AudioManager::GetInstance()->settings.occludedCutoff;
}

float SoundVoiceUpdater::GetRayDistance() const {
    auto& voice = GetVoice();
    if (voice.UsesOcclusion() && voice.GetGroup()->customRayDistance) return voice.GetGroup()->rayDistance;
    return AudioManager::GetInstance()->settings.occlusionRayDistance;
}

}
