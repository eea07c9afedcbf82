/*
 * Keeps one list of scene objects per clip name in a map that lasts as long as the program.
 * Tracking adds an object and releasing removes it, both through `UsersOf`, and a release that
 * leaves the list empty unloads the samples. Preloading clips return before their list is touched
 * in either case.
 */
#include "audio/clips/ClipUsers.h"
#include "audio/support/CaselessKeys.h"
#include "audio/support/ObjectNameCache.h"
#include "base/Map.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/GameObject.h"

namespace game::ClipUsers {

using UserList = std::vector<WeakRef<engine::GameObject>>;

/// An emptied list is kept, so that playing the clip again allocates nothing.
static UserList& UsersOf(engine::AudioClip& clip) {
    static Map<std::string, UserList, CaselessKeys> usersByClipName;
    // Two clips whose names differ only in letter case, such as "Hit" and "hit", share one list.
    auto& name = ObjectNameCache::Get(clip);
    auto users = usersByClipName.TryGetValue(name);
    if (!users) return usersByClipName.Add(name, {});
    std::erase_if(*users, [](auto& user) { return !engine::Alive(user); });
    return *users;
}

bool ClipPreloads(const Ref<engine::AudioClip>& clip) { return engine::Alive(clip) && clip->preloadAudioData; }

bool IsNotStreaming(const Ref<engine::AudioClip>& clip) {
    return engine::Alive(clip) && clip->loadType != engine::AudioClipLoadType::Streaming;
}

bool TrackClipUser(const Ref<engine::AudioClip>& clip, engine::GameObject& user) {
    if (!engine::Alive(clip)) return false;
    if (clip->preloadAudioData) return true;
    auto& users = UsersOf(*clip);
    // A user that tracks the clip twice is listed once, so one release is enough.
    if (std::ranges::find(users, &user, &WeakRef<engine::GameObject>::Peek) == users.end()) users.emplace_back(&user);
    return false;
}

bool ReleaseClipUser(const Ref<engine::AudioClip>& clip, engine::GameObject& user) {
    if (!engine::Alive(clip) || clip->preloadAudioData) return true;
    auto& users = UsersOf(*clip);
    std::erase(users, WeakRef<engine::GameObject>(&user));
    // While users remain, the unload is skipped and the result is true.
    return !users.empty() || clip->UnloadAudioData();
}

bool HasUsers(const Ref<engine::AudioClip>& clip) { return engine::Alive(clip) && !UsersOf(*clip).empty(); }

}
