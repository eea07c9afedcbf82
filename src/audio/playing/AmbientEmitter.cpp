/*
 * Ties an ambient sound to the life of its object: enabling queues a start with the manager,
 * disabling cancels the request and ends the group's sounds at the object. The start only reports
 * that ambient sounds are unavailable.
 */
#include "audio/playing/AmbientEmitter.h"
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/playing/WorkQueues.h"
#include "audio/support/AudioLog.h"
#include "engine/scene/GameObject.h"

namespace game {

/// Identifies the warning that is logged only once.
static constexpr int AmbientWarningId = 2;

void AmbientEmitter::OnEnable() {
    if (auto manager = AudioManager::GetInstanceSilently()) manager->Queues().RequestEmitterStart(*this);
}

void AmbientEmitter::OnDisable() {
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager || AudioManager::IsQuitting() || !HasRealGroup()) return;
    // The cancellation comes first, so that a start still waiting in the queue doesn't run after
    // the stop.
    manager->Queues().CancelEmitterStart(*this);
    StopSound();
}

void AmbientEmitter::StartSound() {
    if (!HasRealGroup()) return;
    // The general warning appears once for all emitters and the one below names the object. Three
    // emitters thus log one general warning and three named ones.
    AudioLog::WarnOnce("Ambient emitters need ambient sounds, which this version can't start.", AmbientWarningId);
    if (!AudioManagerCompanion::IsAmbientAvailable())
        AudioLog::LogWarning("The ambient sound of " + AudioLog::Quoted(GetGameObject().name) + " doesn't start.");
}

void AmbientEmitter::StopSound() {
    auto manager = AudioManager::GetInstance();
    if (!manager || !manager->Groups().GroupExists(sound.groupName)) return;
    // Each mode other than `Stop` fades.
    if (sound.stopMode == AmbientStopMode::Stop) manager->Control().StopGroupOfTransform(GetTransform(), sound.groupName);
    else manager->Fades().FadeOutGroupOfTransform(GetTransform(), sound.groupName, sound.fadeOutSeconds);
}

void AmbientEmitter::OnDrawGizmos(SoundRange::GizmoPass pass) const {
    SoundRange::Draw(GetTransform(), SoundRange::Of(sound.groupName, sound.variationName), pass);
}

}
