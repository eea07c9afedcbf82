/*
 * Makes assets on demand from registered factories and hands out the same object while it lives.
 */
#include "engine/assets/loading/AssetCatalog.h"
#include "engine/system/Debug.h"

namespace engine {

void AssetCatalog::Register(std::string key, Factory factory) {
    if (entries_.contains(key)) throw game::DuplicateKeyError("There is an asset \"" + key + "\" already.");
    entries_.emplace(std::move(key), Entry{std::move(factory)});
}

Ref<Object> AssetCatalog::Get(std::string_view key) {
    auto found = entries_.find(key);
    if (found == entries_.end()) return {};
    auto& entry = found->second;
    // A destroyed asset may still be referenced, but it isn't alive and is made anew.
    if (auto existing = entry.asset.Lock(); Alive(existing)) return existing;

    Ref<Object> asset;
    Debug::Contain(typeid(AssetCatalog), [&] { asset = entry.factory(); });
    // After a failure this stays empty, so the next call runs the factory again.
    entry.asset = asset;
    return asset;
}

}
