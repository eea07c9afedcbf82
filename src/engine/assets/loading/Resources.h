#pragma once
#include "engine/assets/loading/AssetHandle.h"
#include "engine/assets/loading/AssetSystem.h"

/// The current world's assets by name. An asset is made when it is first asked for, and kept until it is unloaded.
/// Shaders are not among them: see `Shader::Find`. Main thread only.
namespace engine::Resources {

/// Throws `DuplicateKeyError` when the name is taken.
inline void Register(std::string name, AssetCatalog::Factory factory) {
    AssetSystem::Current().names.Register(std::move(name), std::move(factory));
}

/// Returns an empty reference, without logging, when the name has no asset of that type.
template <class T> Ref<T> Load(std::string_view name) { return game::As<T>(AssetSystem::Current().LoadByName(name, AssetType::Of<T>())); }
/// Loads the asset of that name at the start of the next frame. The handle needs no release.
template <class T> AssetHandle<T> LoadAsync(std::string name) {
    return AssetHandle<T>(AssetSystem::Current().StartLoadByName(std::move(name), AssetType::Of<T>()));
}

/// Stops keeping the asset. It stays usable for those who hold it, and is freed with its last reference.
inline void UnloadAsset(const Ref<Object>& asset) { AssetSystem::Current().Unload(asset); }
/// Frees the kept assets that have no other references.
inline void UnloadUnusedAssets() { AssetSystem::Current().UnloadUnused(); }

}
