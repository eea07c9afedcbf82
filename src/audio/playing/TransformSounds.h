#pragma once
#include "audio/playing/PlayRequest.h"
#include "audio/playing/PlayResult.h"
#include "audio/support/Fade.h"
#include "engine/scene/Transform.h"

/// Short ways to the manager's operations on the sounds of one scene object:
///
///     TransformSounds::PlaySoundFollowing(fish.GetTransform(), "Splash", {.volume = 0.5f});
///     TransformSounds::StopAll(fish.GetTransform());
///
/// Without a manager they log an error and do nothing.
namespace game::TransformSounds {

// These play at once or after the request's delay, never at a time of the audio clock.
PlayResult PlaySound(engine::Transform& origin, std::string_view groupName, const PlayRequest& request = {});
PlayResult PlaySoundFollowing(engine::Transform& origin, std::string_view groupName, const PlayRequest& request = {});
// Routines for `StartCoroutine`: see `SoundPlayer::PlaySoundAndWait`.
engine::Coroutine::Step PlaySoundAndWait(engine::Transform& origin, std::string_view groupName, const PlayRequest& request = {},
                                         AudioCallback done = {});
engine::Coroutine::Step PlaySoundFollowingAndWait(engine::Transform& origin, std::string_view groupName, const PlayRequest& request = {},
                                                  AudioCallback done = {});

void StopGroup(const engine::Transform& transform, std::string_view groupName);
void PauseGroup(const engine::Transform& transform, std::string_view groupName);
void UnpauseGroup(const engine::Transform& transform, std::string_view groupName);
void FadeOutGroup(const engine::Transform& transform, std::string_view groupName, float seconds);

void StopBus(const engine::Transform& transform, std::string_view busName);
void PauseBus(const engine::Transform& transform, std::string_view busName);
void UnpauseBus(const engine::Transform& transform, std::string_view busName);

void StopAll(const engine::Transform& transform);
void PauseAll(const engine::Transform& transform);
void UnpauseAll(const engine::Transform& transform);

std::vector<Ref<SoundVoice>> GetVoices(const engine::Transform& transform);
bool IsGroupTied(const engine::Transform& transform, std::string_view groupName);

}
