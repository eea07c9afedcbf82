/*
 * Keeps generated meshes and textures in two caches, built at first use from the active profile,
 * and passes what they evict to `EngineObjects` to destroy. Changing the profile discards both
 * caches, so the next access builds them with the new limits. Objects queued from other threads
 * wait in a locked list, which `Update` empties at intervals on the main thread.
 */
#include "rendering/RenderManager.h"
#include "base/Numbers.h"
#include "core/EngineObjects.h"
#include "core/SceneInstance.h"
#include "engine/assets/loading/Resources.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"

namespace game {

using namespace engine;

static constexpr int FramesPerFlush = 60;
static constexpr int MeshEvictionsPerUnload = 11;
/// Eight fish of a common size have as much. Those of the largest have four times that, each.
static constexpr std::size_t MaxTextureBytes = 96 << 20;

Ref<RenderManager> RenderManager::Instance() { return SceneInstance<RenderManager>::Find(); }

// A size of 4.3 doubles to 8.6, rounds to 9 and returns as 4.5.
float RenderManager::RoundSize(float size) { return float(size < 10 ? RoundHalfEven(2 * size) * 0.5 : RoundHalfEven(size)); }

std::string RenderManager::KeyFor(std::string_view name, int number) { return std::string(name) + Marker + std::to_string(number); }

std::string RenderManager::SizedKeyFor(std::string_view name, int number, float size) {
    return KeyFor(KeyFor(name, number), Mathf::RoundToInt(size * 10));
}

Ref<RenderProfile> RenderManager::GetActiveProfile() {
    if (Alive(activeProfile_)) return activeProfile_;
    if (!Alive(defaultProfile)) return {};
    SetActiveProfile(defaultProfile);
    return activeProfile_;
}

void RenderManager::SetActiveProfile(const Ref<RenderProfile>& profile) {
    if (profile == activeProfile_) return;
    activeProfile_ = profile;
    textureSetCache_.reset();
    meshSetCache_.reset();
}

/// What the device needs for the textures and their mipmaps.
static std::size_t BytesOf(const DesignTextureSet& set) {
    constexpr std::size_t BytesPerPixel = 4;
    std::size_t pixels = 0;
    for (auto& texture : {set.colours, set.normals, set.sheen})
        if (Alive(texture)) pixels += std::size_t(texture->Width()) * std::size_t(texture->Height());
    // Three textures of 1024 by 1024 give 16 MiB: 12 for the pixels, and a third more for the
    // mipmaps.
    return pixels * BytesPerPixel * 4 / 3;
}

KeyedRefCache<MeshSet>& RenderManager::MeshSetCache() {
    // Read before the test below, since looking up the profile may replace a destroyed one and
    // thereby drop this cache.
    auto capacity = Profile().meshCacheCapacity;
    if (!meshSetCache_) meshSetCache_.emplace(capacity, [this](auto&, auto& set) { OnMeshSetEvicted(set); });
    return *meshSetCache_;
}

KeyedRefCache<DesignTextureSet>& RenderManager::TextureSetCache() {
    if (textureSetCache_) return *textureSetCache_;
    return textureSetCache_.emplace(
        Profile().textureDetail.cacheCapacity, [](auto&, auto& set) { OnTextureSetEvicted(set); },
        KeyedRefCache<DesignTextureSet>::ByteLimit{.bytes = MaxTextureBytes, .sizeOf = BytesOf});
}

void RenderManager::PurgeCaches() {
    TextureSetCache().Purge();
    MeshSetCache().Purge();
}

void RenderManager::OnMeshSetEvicted(const MeshSet& set) {
    for (auto& mesh : set) EngineObjects::DestroyComponentObject(mesh);
    // Counts sets, not single meshes: the eleventh since the last unload triggers the next one.
    if (++meshEvictions_ < MeshEvictionsPerUnload) return;
    Resources::UnloadUnusedAssets();
    meshEvictions_ = 0;
}

void RenderManager::OnTextureSetEvicted(const DesignTextureSet& set) {
    for (auto& texture : {set.colours, set.normals, set.sheen}) EngineObjects::DestroyComponentObject(texture);
}

void RenderManager::QueueDestroy(const Ref<Object>& object) {
    std::scoped_lock lock(pendingLock_);
    // An object queued twice before a flush enters the list once. The set holds bare pointers just
    // for this test; the list holds the references.
    if (pendingSet_.insert(object.Get()).second) pendingDestroy_.push_back(object);
}

void RenderManager::FlushDestroyQueue() {
    std::vector<Ref<Object>> objects;
    {
        std::scoped_lock lock(pendingLock_);
        objects.swap(pendingDestroy_);
        // Cleared together with the list, or an object queued later at a reused address would be
        // turned away.
        pendingSet_.clear();
    }
    // Outside the lock: a component that is being disabled may queue further objects.
    for (auto& object : objects) EngineObjects::DestroyComponentObject(object);
}

void RenderManager::Update() {
    // True in frames 59, 119 and 179.
    if (Time::FrameCount() % FramesPerFlush == FramesPerFlush - 1) FlushDestroyQueue();
}

}
