/*
 * Ties a sound to a scene object. Each tick checks that the target is alive and active, moves
 * along with it unless told to stay, and starts a pending sound once. A stop passes the voice from
 * current to previous, and the next start either fades that voice back in or ends it and plays
 * anew. The manager is fetched for each call and may be absent; then no sound is started or
 * stopped.
 */
#include "audio/playing/AmbientTracker.h"
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/OcclusionDriver.h"
#include "engine/scene/GameObject.h"

namespace game {

void AmbientTracker::Initialise(engine::Transform& target, AmbientSound sound, bool announce) {
    target_ = &target;
    sound_ = std::move(sound);
    // Without a manager, `servicePosition_` keeps its value of `Nowhere`.
    if (auto manager = AudioManager::GetInstance()) servicePosition_ = manager->Companion().GetOcclusionDriver().GetTransform().Position();
    if (announce) engine::Debug::Log("An ambient sound tracks " + AudioLog::Quoted(target.GetGameObject().name) + ".");
    else stayInPlace = false;
}

void AmbientTracker::Tick() {
    auto target = target_.Lock();
    if (!engine::Alive(target) || !target->GetGameObject().IsActiveInHierarchy()) return DestroySelf();
    if (!stayInPlace) GetTransform().SetPosition(target->Position());
    if (playPending && !soundStarted_) StartSound(*target);
}

void AmbientTracker::StartSound(engine::Transform& target) {
    auto manager = AudioManager::GetInstance();
    if (!manager) return;
    // Set before the play, so a refused play isn't repeated in every tick; `StopSound` clears it.
    // Without a manager it stays false, and the next tick tries again.
    soundStarted_ = true;
    auto previous = std::exchange(previousVoice_, {}).Lock();
    // A voice is reused, so it must still be this target's.
    if (engine::Alive(previous) && previous->IsActive() && previous->IsAttachedTo(target)) {
        if (sound_.replaceMode == AmbientReplaceMode::FadeBackIn) {
            // Held as current again, so the next stop can pass it on once more.
            currentVoice_ = previous;
            return previous->SetVolumeChecked(sound_.volume, sound_.replaceFadeSeconds);
        }
        previous->Stop();
    }
    PlayRequest request{.volume = sound_.volume, .variationName = sound_.variationName};
    auto result = sound_.follow ? manager->Sounds().PlaySoundFollowing(sound_.groupName, target, request)
                                : manager->Sounds().PlaySoundAtTransform(sound_.groupName, target, request);
    if (stayInPlace || sound_.stopMode == AmbientStopMode::FadeOut) currentVoice_ = result.voice;
}

void AmbientTracker::StopSound() {
    playPending = false;
    soundStarted_ = false;
    // Passed on before the checks below, so the next start knows the voice even if this stop
    // returns early.
    previousVoice_ = std::exchange(currentVoice_, {});
    auto manager = AudioManager::GetInstanceSilently();
    auto target = target_.Lock();
    if (!manager || !target || !manager->Groups().GroupExists(sound_.groupName)) return;
    if (sound_.stopMode == AmbientStopMode::Stop) manager->Control().StopGroupOfTransform(*target, sound_.groupName);
    else manager->Fades().FadeOutGroupOfTransform(*target, sound_.groupName, sound_.fadeOutSeconds);
}

void AmbientTracker::StopSoundAndLeave() {
    if (auto manager = AudioManager::GetInstanceSilently()) manager->Companion().RemoveTracker(*this);
    StopSound();
}

void AmbientTracker::DestroySelf() {
    target_ = {};
    if (auto manager = AudioManager::GetInstanceSilently()) manager->Companion().RemoveTracker(*this);
    Destroy(&GetGameObject());
}

}
