/*
 * Forwards operations on the sounds of one transform to the part of the audio manager that carries
 * them out. Each call fetches the manager anew and keeps no state, so it works across a change of
 * managers. Playing goes to Sounds(), stopping and pausing to Control() or BusVoices(), fading to
 * Fades(), and questions to Groups(). The waiting calls are the exception: they only build a
 * routine, which looks for the manager when it first runs.
 */
#include "audio/playing/TransformSounds.h"
#include "audio/AudioManager.h"
#include "audio/control/BusControl.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/playing/SoundPlayer.h"

namespace game::TransformSounds {

using engine::Transform;
using Step = engine::Coroutine::Step;

// Works on a copy, so the caller's request stays as it was. A request with volume 0.5, a delay of
// 2 and a scheduled start keeps the volume and the delay and loses the schedule.
static PlayRequest Unscheduled(PlayRequest request) {
    request.scheduledStart.reset();
    request.continuesChain = false;
    // The flag is cleared whatever the caller set, so a sound played through here is not kept from
    // looping.
    request.noLoop = false;
    return request;
}

PlayResult PlaySound(Transform& origin, std::string_view groupName, const PlayRequest& request) {
    auto manager = AudioManager::GetInstance();
    // The empty PlayResult converts to false, so a caller sees a missing manager just as it sees a
    // refused request.
    return manager ? manager->Sounds().PlaySoundAtTransform(groupName, origin, Unscheduled(request)) : PlayResult();
}

PlayResult PlaySoundFollowing(Transform& origin, std::string_view groupName, const PlayRequest& request) {
    auto manager = AudioManager::GetInstance();
    return manager ? manager->Sounds().PlaySoundFollowing(groupName, origin, Unscheduled(request)) : PlayResult();
}

// The request is handed on as it is, because the routine sets the chain and loop flags itself when
// it plays. The origin is taken now, although the sound starts only with the routine's first step.
Step PlaySoundAndWait(Transform& origin, std::string_view groupName, const PlayRequest& request, AudioCallback done) {
    return SoundPlayer::PlaySoundAtTransformAndWait(groupName, origin, request, std::move(done));
}

Step PlaySoundFollowingAndWait(Transform& origin, std::string_view groupName, const PlayRequest& request, AudioCallback done) {
    return SoundPlayer::PlaySoundFollowingAndWait(groupName, origin, request, std::move(done));
}

void StopGroup(const Transform& transform, std::string_view groupName) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().StopGroupOfTransform(transform, groupName);
}

void PauseGroup(const Transform& transform, std::string_view groupName) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().PauseGroupOfTransform(transform, groupName);
}

void UnpauseGroup(const Transform& transform, std::string_view groupName) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().UnpauseGroupOfTransform(transform, groupName);
}

void FadeOutGroup(const Transform& transform, std::string_view groupName, float seconds) {
    if (auto manager = AudioManager::GetInstance()) manager->Fades().FadeOutGroupOfTransform(transform, groupName, seconds);
}

void StopBus(const Transform& transform, std::string_view busName) {
    if (auto manager = AudioManager::GetInstance()) manager->BusVoices().StopBusOfTransform(transform, busName);
}

void PauseBus(const Transform& transform, std::string_view busName) {
    if (auto manager = AudioManager::GetInstance()) manager->BusVoices().PauseBusOfTransform(transform, busName);
}

void UnpauseBus(const Transform& transform, std::string_view busName) {
    if (auto manager = AudioManager::GetInstance()) manager->BusVoices().UnpauseBusOfTransform(transform, busName);
}

void StopAll(const Transform& transform) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().StopAllOfTransform(transform);
}

void PauseAll(const Transform& transform) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().PauseAllOfTransform(transform);
}

void UnpauseAll(const Transform& transform) {
    if (auto manager = AudioManager::GetInstance()) manager->Control().UnpauseAllOfTransform(transform);
}

std::vector<Ref<SoundVoice>> GetVoices(const Transform& transform) {
    auto manager = AudioManager::GetInstance();
    // Without a manager the list is empty, which looks the same as a transform that has no voices.
    return manager ? manager->Groups().GetVoicesOfTransform(transform) : std::vector<Ref<SoundVoice>>();
}

bool IsGroupTied(const Transform& transform, std::string_view groupName) {
    auto manager = AudioManager::GetInstance();
    // The manager's call takes the group name first and the transform second, the reverse of the
    // order used here.
    return manager && manager->Groups().IsGroupTiedToTransform(groupName, transform);
}

}
