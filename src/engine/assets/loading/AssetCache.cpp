/*
 * Measures the texture bytes that making an asset allocates, and uses that size to decide whether
 * the asset is held after its release and which older ones must go.
 */
#include "engine/assets/loading/AssetCache.h"
#include "engine/assets/TextureMemory.h"
#include <algorithm>

namespace engine {

Ref<Object> AssetCache::Fetch(const std::string& address, const std::function<Ref<Object>()>& get) {
    const auto before = AllocatedTextureBytes();
    auto asset = get();
    // A fetch that makes no textures, as when the asset is still alive, leaves the earlier size in
    // place.
    if (const auto made = AllocatedTextureBytes() - before; made > 0) textureBytes_[address] = made;

    const auto kept = std::ranges::find(released_, address, &Entry::address);
    if (kept == released_.end()) return asset;
    releasedBytes_ -= textureBytes_[address];
    released_.erase(kept);
    return asset;
}

void AssetCache::Keep(const std::string& address, Ref<Object> asset) {
    const auto bytes = textureBytes_[address];
    // An asset above the whole limit is refused, since it would push out the others and then
    // itself.
    if (bytes == 0 || bytes > limit || !Alive(asset) || std::ranges::find(released_, address, &Entry::address) != released_.end()) return;
    released_.push_back({address, std::move(asset)});
    releasedBytes_ += bytes;
    while (releasedBytes_ > limit) {
        releasedBytes_ -= textureBytes_[released_.front().address];
        released_.erase(released_.begin());
    }
}

}
