/*
 * Creates the manager's helper objects when they are first needed and ticks them. They sit below
 * one container child that is looked up by name, so repeated requests reach the same object. The
 * occlusion driver and the trackers are held by weak references, which is why each is tested for
 * being alive before it is used.
 */
#include "audio/AudioManagerCompanion.h"
#include "audio/AudioManager.h"
#include "audio/playing/AmbientTracker.h"
#include "audio/support/AudioNames.h"
#include "audio/support/AudioObjects.h"
#include "audio/voices/OcclusionDriver.h"
#include "engine/scene/GameObject.h"

namespace game {

engine::Transform& AudioManagerCompanion::GetContainer() {
    return AudioObjects::FindOrCreateChild(manager_.GetTransform(), AudioNames::Container);
}

void AudioManagerCompanion::SetUpContainer() { AudioObjects::DestroyChildren(GetContainer()); }

OcclusionDriver& AudioManagerCompanion::GetOcclusionDriver() {
    if (!HasOcclusionDriver()) {
        auto& object = AudioObjects::FindOrCreateChild(GetContainer(), AudioNames::OcclusionDriverObject).GetGameObject();
        // The object may already carry a driver although the reference is empty, so that one is
        // taken up again instead of adding a second.
        auto existing = object.GetComponent<OcclusionDriver>();
        occlusionDriver_ = existing ? existing : object.AddComponent<OcclusionDriver>();
    }
    return *occlusionDriver_.Peek();
}

bool AudioManagerCompanion::HasOcclusionDriver() const { return engine::Alive(occlusionDriver_.Peek()); }

void AudioManagerCompanion::RunOcclusion() {
    if (HasOcclusionDriver()) occlusionDriver_->RunOcclusionPass();
}

void AudioManagerCompanion::AddTracker(AmbientTracker& tracker) { trackers_.Add(&tracker); }
void AudioManagerCompanion::RemoveTracker(AmbientTracker& tracker) { trackers_.Remove(&tracker); }

bool AudioManagerCompanion::IsAmbientAvailable() {
    AudioManager::GetListenerTransform();
    return false;
}

void AudioManagerCompanion::Tick() {
    RunOcclusion();
    // The loop walks a copy, so a tracker may add or remove trackers during its own tick. The test
    // skips those that have been destroyed.
    for (auto& tracker : SnapshotList(trackers_))
        if (engine::Alive(tracker)) tracker->Tick();
}

}
