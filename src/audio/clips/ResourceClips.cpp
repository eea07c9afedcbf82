/*
 * Keeps the sources and the loaded clip of each path, and apart from these a list of the clips
 * that owners hold. A source registers under its path, `AddLoadedClip` hands the clip to the
 * sources registered by then, and `ReleaseResourceClip` takes it back and unloads it. Owners'
 * clips are counted by the number of their entries instead.
 */
#include "audio/clips/ResourceClips.h"
#include "audio/support/AudioLog.h"
#include "audio/support/CaselessKeys.h"
#include "audio/voices/SoundVoice.h"
#include "base/Map.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game::ResourceClips {

namespace {
using SourceList = std::vector<WeakRef<engine::AudioSource>>;
// One hold of one owner. The weak reference doesn't keep the clip alive.
struct OwnedClip {
    std::string owner;
    WeakRef<engine::AudioClip> clip;
};

// Destroyed sources are dropped from a list on lookup, but the path's entry stays until
// `RemoveSourceForPath` finds the list empty or the registries are cleared.
Map<std::string, SourceList, CaselessKeys> sourcesByPath;
Map<std::string, Ref<engine::AudioClip>, CaselessKeys> loadedClips;
std::vector<OwnedClip> ownedClips;

// The result is a view of the list inside the map, so it must not be used after that list has
// changed.
std::span<const WeakRef<engine::AudioSource>> LivingSourcesOf(std::string_view path) {
    auto sources = sourcesByPath.TryGetValue(path);
    if (!sources) return {};
    std::erase_if(*sources, [](auto& source) { return !engine::Alive(source); });
    return *sources;
}

// Expects a living source, as `LivingSourcesOf` returns them. One without a voice component counts
// as idle.
bool HasActiveVoice(const WeakRef<engine::AudioSource>& source) {
    auto voice = source->GetGameObject().GetComponent<SoundVoice>();
    return voice && voice->IsActive();
}
}

void AddSourceForPath(std::string_view path, engine::AudioSource& source) {
    // The search comes before the source is added, both to keep the view valid and so that the
    // source can't find itself.
    auto others = LivingSourcesOf(path);
    auto withClip = std::ranges::find_if(others, [](auto& other) { return engine::Alive(other->Clip()); });
    if (withClip != others.end()) source.SetClip((*withClip)->Clip());
    sourcesByPath.GetOrAdd(std::string(path)).emplace_back(&source);
}

void RemoveSourceForPath(std::string_view path, engine::AudioSource& source) {
    auto sources = sourcesByPath.TryGetValue(path);
    if (!sources) return AudioLog::LogError("No source uses the resource " + AudioLog::Quoted(path) + ".");
    auto position = std::ranges::find(*sources, &source, &WeakRef<engine::AudioSource>::Peek);
    if (position != sources->end()) sources->erase(position);
    if (sources->empty()) sourcesByPath.Remove(path);
}

bool HasSourcesForPath(std::string_view path) { return sourcesByPath.ContainsKey(path); }

bool IsLoaded(std::string_view path) { return loadedClips.ContainsKey(path); }

void AddLoadedClip(std::string_view path, const Ref<engine::AudioClip>& clip) {
    for (auto& source : LivingSourcesOf(path)) source->SetClip(clip);
    if (!IsLoaded(path)) loadedClips.Add(std::string(path), clip);
}

void ReleaseResourceClip(std::string_view path) {
    if (!IsLoaded(path)) return;
    auto sources = LivingSourcesOf(path);
    // One active voice keeps the clip for all sources of the path. Nothing has been changed at
    // this point, so a later call can try again.
    if (std::ranges::any_of(sources, HasActiveVoice)) return;
    // The sources let go of the clip before it is unloaded, so none is left pointing to it.
    for (auto& source : sources) source->SetClip(nullptr);
    engine::Resources::UnloadAsset(loadedClips.Get(path));
    loadedClips.Remove(path);
}

void AddOwnerClip(std::string_view owner, const Ref<engine::AudioClip>& clip) {
    std::erase_if(ownedClips, [](auto& owned) { return !owned.clip.Peek(); });
    ownedClips.push_back({std::string(owner), clip});
}

void ReleaseOwnerClip(std::string_view owner, const Ref<engine::AudioClip>& clip) {
    if (!clip) return;
    auto isClip = [&](const OwnedClip& owned) { return owned.clip.Peek() == clip.Get(); };
    auto held = std::ranges::find_if(ownedClips, [&](auto& owned) { return isClip(owned) && CaselessKeys::Equal(owned.owner, owner); });
    if (held == ownedClips.end()) return;
    // Ends a single hold. If A holds the clip twice and B once, the third release is the one that
    // unloads it.
    ownedClips.erase(held);
    if (std::ranges::none_of(ownedClips, isClip)) engine::Resources::UnloadAsset(clip);
}

void ClearRegistries() {
    // Drops the records only: nothing is unloaded, and the sources keep the clips they have.
    loadedClips.Clear();
    sourcesByPath.Clear();
}

}
