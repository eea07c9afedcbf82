#pragma once
#include "engine/assets/loading/AssetHandle.h"
#include "engine/assets/loading/AssetSystem.h"

/// The current world's assets by address, such as `ground/RiverSand`: loaded asynchronously, kept while they have users. Main thread only.
namespace engine::Addressables {

/// Throws `DuplicateKeyError` when the address is taken.
inline void Register(std::string address, AssetCatalog::Factory factory) {
    AssetSystem::Current().addresses.Register(std::move(address), std::move(factory));
}

/// Adds a user to the address's load, starting the load if there is none. It finishes at the start of the next frame.
/// It fails, and logs an error, when the address has no asset of that type; a later call tries again.
template <class T> AssetHandle<T> LoadAssetAsync(const std::string& address) {
    return AssetHandle<T>(AssetSystem::Current().StartLoadByAddress(address, AssetType::Of<T>()));
}

/// Once for each `LoadAssetAsync`. After the last release the asset is freed with its last reference, but `AssetCache` keeps textures for
/// a while.
/// Ignores a default handle, and needs no world.
template <class T> void Release(const AssetHandle<T>& handle) {
    if (handle.Load()) handle.Load()->RemoveUser();
}

}
