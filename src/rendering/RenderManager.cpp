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

Ref<RenderManager> RenderManager::Instance() { return SceneInstance<RenderManager>::Find(); }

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

KeyedRefCache<MeshSet>& RenderManager::MeshSetCache() {
    auto capacity = Profile().meshCacheCapacity;
    if (!meshSetCache_) meshSetCache_.emplace(capacity, [this](auto&, auto& set) { OnMeshSetEvicted(set); });
    return *meshSetCache_;
}

KeyedRefCache<DesignTextureSet>& RenderManager::TextureSetCache() {
    auto capacity = Profile().textureDetail.cacheCapacity;
    if (!textureSetCache_) textureSetCache_.emplace(capacity, [](auto&, auto& set) { OnTextureSetEvicted(set); });
    return *textureSetCache_;
}

void RenderManager::PurgeCaches() {
    TextureSetCache().Purge();
    MeshSetCache().Purge();
}

void RenderManager::OnMeshSetEvicted(const MeshSet& set) {
    for (auto& mesh : set) EngineObjects::DestroyComponentObject(mesh);
    if (++meshEvictions_ < MeshEvictionsPerUnload) return;
    Resources::UnloadUnusedAssets();
    meshEvictions_ = 0;
}

void RenderManager::OnTextureSetEvicted(const DesignTextureSet& set) {
    for (auto& texture : {set.colours, set.normals, set.sheen}) EngineObjects::DestroyComponentObject(texture);
}

void RenderManager::QueueDestroy(const Ref<Object>& object) {
    std::scoped_lock lock(pendingLock_);
    if (pendingSet_.insert(object.Get()).second) pendingDestroy_.push_back(object);
}

void RenderManager::FlushDestroyQueue() {
    std::vector<Ref<Object>> objects;
    {
        std::scoped_lock lock(pendingLock_);
        objects.swap(pendingDestroy_);
        pendingSet_.clear();
    }
    // Outside the lock: a component that is being disabled may queue further objects.
    for (auto& object : objects) EngineObjects::DestroyComponentObject(object);
}

void RenderManager::Update() {
    if (Time::FrameCount() % FramesPerFlush == FramesPerFlush - 1) FlushDestroyQueue();
}

}
