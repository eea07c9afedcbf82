/*
 * Spends a limited number of occlusion checks on the waiting voices in each pass, and then moves
 * its own object to the listener.
 */
#include "audio/voices/OcclusionDriver.h"
#include "audio/AudioManager.h"
#include "audio/playing/WorkQueues.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/scene/GameObject.h"

namespace game {

void OcclusionDriver::RunOcclusionPass() {
    DrainOcclusionQueue();
    auto target = target_.Lock();
    if (engine::Alive(target) && target->GetGameObject().IsActiveInHierarchy())
        GetTransform().SetPosition(target->GetTransform().Position());
}

void OcclusionDriver::DrainOcclusionQueue() {
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager || !manager->settings.occlusionEnabled) return;
    auto& queues = manager->Queues();
    // Updaters that are gone, disabled or out of range leave the queue without counting. With a
    // limit of 5, a pass may thus remove 8 to find 5 in range.
    for (int inRange = 0; inRange < manager->settings.occlusionChecksPerFrame && queues.HasPendingUpdaters();) {
        auto updater = queues.DequeuePendingUpdater();
        if (engine::Alive(updater) && updater->IsEnabled() && updater->CheckOcclusionRange()) ++inRange;
    }
}

}
