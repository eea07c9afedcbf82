#pragma once
#include "base/Ref.h"

namespace engine {
class AudioClip;
class GameObject;
}

/// Keeps the samples of a clip that doesn't preload for as long as a scene object uses it. Clips are told apart by name, ignoring
/// letter case. A clip may be empty or destroyed, and a destroyed user no longer counts.
namespace game::ClipUsers {

bool ClipPreloads(const Ref<engine::AudioClip>& clip);
/// False without a clip too.
bool IsNotStreaming(const Ref<engine::AudioClip>& clip);

/// Returns true for a clip that preloads. Otherwise records the user and returns false.
bool TrackClipUser(const Ref<engine::AudioClip>& clip, engine::GameObject& user);
/// Unloads the samples after the last user. Returns false only if unloading failed.
bool ReleaseClipUser(const Ref<engine::AudioClip>& clip, engine::GameObject& user);
bool HasUsers(const Ref<engine::AudioClip>& clip);

}
