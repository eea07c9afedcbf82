// The updater's part in occlusion.
#include "audio/AudioManager.h"
#include "audio/playing/WorkQueues.h"
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Transform.h"
#include "engine/view/DebugLines.h"

namespace game {

static constexpr engine::Color RayColour = {0, 1, 0, 1};

// Runs as a step of the tick. A voice that is already queued or whose filter still glides is not
// queued again, so it waits in the queue once at most.
void SoundVoiceUpdater::QueueOcclusion() {
    if (!GetVoice().UsesOcclusion()) return ResetLowPassCutoff();
    if (IsOcclusionBusy() || !AudioManager::GetListenerTransform()) return;
    manager_->Queues().QueueForOcclusion(*this);
    queuedForOcclusion_ = true;
}

bool SoundVoiceUpdater::CheckOcclusionRange() {
    // This also clears the queued flag, so that a later tick can queue the voice again whatever
    // the result is here.
    CancelOcclusion();
    ResetLowPassCutoff();
    auto listener = AudioManager::GetListenerTransform();
    if (!listener) return false;
    auto ear = listener->Position();
    auto point = GetTransform().Position();
    // The range is measured from a point moved towards the listener by the ray distance. A voice
    // 30 away with a ray distance of 10 counts as 20 away, and is in range for a maximum distance
    // of 25.
    if (auto ray = GetRayDistance(); ray > 0 && engine::Vector3::Distance(point, ear) > ray)
        point = engine::Vector3::MoveTowards(point, ear, ray);
    if (engine::Vector3::Distance(point, ear) > Source().MaxDistance()) return false;

    // Only a voice in range gets a filter added. For the others, ResetLowPassCutoff has opened the
    // one they may have.
    GetVoice().GetOrAddLowPassFilter().SetCutoffFrequency(OpenCutoff);
    if (AudioManager::GetInstance()->settings.drawOcclusionRays) engine::DebugLines::Draw({point, ear, RayColour});
    return true;
}

void SoundVoiceUpdater::ResetLowPassCutoff() {
    if (auto filter = GetVoice().lowPassFilter_.Peek()) filter->SetCutoffFrequency(OpenCutoff);
}

void SoundVoiceUpdater::CancelOcclusion() {
    queuedForOcclusion_ = false;
    // The manager may be gone already, and its queues with it.
    if (auto manager = manager_.Peek()) manager->Queues().RemoveLowPassGlide(GetVoice());
}

bool SoundVoiceUpdater::IsOcclusionBusy() const {
    auto manager = manager_.Peek();
    return queuedForOcclusion_ || (manager && manager->Queues().HasLowPassGlide(GetVoice()));
}

float SoundVoiceUpdater::GetOcclusionAmount() const {
    auto& voice = GetVoice();
    // UsesOcclusion is asked before the group is dereferenced; keep that order. One switch of the
    // group covers both the amount and the cutoff, while the ray distance has its own.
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
