/*
 * Serves assets by name, which it holds until they are unloaded, and by address, where the users
 * of a shared load decide. Both kinds of asynchronous load wait in `scheduled_` until
 * `OnFrameBegin` finishes them. A fetch by address passes through the cache of released assets, to
 * which the load's farewell offers the asset again.
 */
#include "engine/assets/loading/AssetSystem.h"
#include <algorithm>

namespace engine {

template <class T> static void AddOnce(std::vector<Ref<T>>& list, Ref<T> item) {
    if (std::find(list.begin(), list.end(), item) == list.end()) list.push_back(std::move(item));
}

Ref<Object> AssetSystem::LoadByName(std::string_view name, const AssetType& type) {
    auto asset = names.Get(name);
    if (!asset || !type.matches(*asset)) return {};
    AddOnce(loadedByName_, asset);
    return asset;
}

Ref<AssetLoad> AssetSystem::StartLoadByName(std::string name, const AssetType& type) {
    auto load = New<AssetLoad>([name = std::move(name), type] { return Current().LoadByName(name, type); });
    Schedule(load);
    return load;
}

void AssetSystem::Unload(const Ref<Object>& asset) { std::erase(loadedByName_, Ref<Object>(asset)); }

void AssetSystem::UnloadUnused() {
    // all are let go at once, so that an asset that only an unused one holds goes too
    std::vector<WeakRef<Object>> candidates(loadedByName_.begin(), loadedByName_.end());
    std::exchange(loadedByName_, {}).clear();
    // Assets with a holder elsewhere have survived the clearing and are kept again, in their old
    // order.
    for (auto& candidate : candidates)
        if (auto asset = candidate.Lock(); Alive(asset)) loadedByName_.push_back(asset);
}

Ref<AssetLoad> AssetSystem::StartLoadByAddress(const std::string& address, const AssetType& type) {
    auto& latest = loadsByAddress_[{address, type.id}];
    // A load that failed or was released can't be shared, so its place goes to a new one.
    if (auto load = latest.Lock(); load && load->CanBeShared()) {
        load->AddUser();
        return load;
    }
    // The farewell holds the cache weakly: once the cache has gone, `Lock` yields nothing and the
    // asset is just let go.
    auto load = New<AssetLoad>([address, type] { return Current().FetchByAddress(address, type); },
                               [address, cache = WeakRef(released_)](const Ref<Object>& asset) {
                                   if (auto kept = cache.Lock()) kept->Keep(address, asset);
                               });
    latest = load;
    Schedule(load);
    return load;
}

Ref<Object> AssetSystem::FetchByAddress(const std::string& address, const AssetType& type) {
    auto asset = released_->Fetch(address, [&] { return addresses.Get(address); });
    if (asset && type.matches(*asset)) return asset;
    Debug::LogError("The address \"" + address + (asset ? "\" has an asset of another type." : "\" has no asset."));
    return {};
}

void AssetSystem::Schedule(Ref<AssetLoad> load) { AddOnce(scheduled_, std::move(load)); }

void AssetSystem::OnFrameBegin() {
    // The list is taken out first, so loads scheduled by a factory or listener don't disturb the
    // loop and wait for the next frame.
    for (auto& load : std::exchange(scheduled_, {})) {
        load->Finish();
        load->NotifyListeners();
    }
}

}
