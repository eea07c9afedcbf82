#pragma once
#include "base/Ref.h"
#include <string_view>

namespace engine {
class AudioClip;
class AudioSource;
}

/// Records who uses the clips that were loaded from resource paths, and unloads each after its last user.
/// Paths and owners are compared ignoring letter case.
namespace game::ResourceClips {

/// Gives the source the clip that another source of the path already has.
void AddSourceForPath(std::string_view path, engine::AudioSource& source);
/// Logs an error if the path has no sources.
void RemoveSourceForPath(std::string_view path, engine::AudioSource& source);
bool HasSourcesForPath(std::string_view path);

bool IsLoaded(std::string_view path);
/// Gives the clip to every source of the path, and records it unless the path has a clip already.
void AddLoadedClip(std::string_view path, const Ref<engine::AudioClip>& clip);
/// Unloads the path's clip and takes it from the sources, unless the voice of one of them is active.
void ReleaseResourceClip(std::string_view path);

/// The owner is a playlist player's name. Each call needs a release of its own.
void AddOwnerClip(std::string_view owner, const Ref<engine::AudioClip>& clip);
/// Unloads the clip once no owner holds it. Ignores a clip that this owner doesn't hold.
void ReleaseOwnerClip(std::string_view owner, const Ref<engine::AudioClip>& clip);

/// Forgets the paths, but not the owners.
void ClearRegistries();

}
