#pragma once
#include "engine/assets/loading/AssetCache.h"
#include "engine/assets/loading/AssetCatalog.h"
#include "engine/assets/loading/AssetLoad.h"
#include "engine/scene/World.h"
#include <typeindex>

namespace engine {

/// The type that a caller expects of an asset.
struct AssetType {
    std::type_index id;
    bool (*matches)(const Object& asset);

    template <class T> static AssetType Of() {
        return {typeid(T), [](const Object& asset) { return dynamic_cast<const T*>(&asset) != nullptr; }};
    }
};

/// The state behind `Resources` and `Addressables`: a world's assets by name and by address, and the loads in progress.
class AssetSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Assets;
    static AssetSystem& Current() { return World::Current().GetSystem<AssetSystem>(); }

    AssetCatalog names;
    AssetCatalog addresses;

    /// Returns the asset and keeps it until it is unloaded; empty when the name has no asset of the type.
    Ref<Object> LoadByName(std::string_view name, const AssetType& type);
    Ref<AssetLoad> StartLoadByName(std::string name, const AssetType& type);
    void Unload(const Ref<Object>& asset);
    void UnloadUnused();

    /// Holds the assets by address that were released last.
    AssetCache& Released() const { return *released_; }
    /// Joins the load of that address and type, or starts one.
    Ref<AssetLoad> StartLoadByAddress(const std::string& address, const AssetType& type);

    /// Has the load finished and its listeners notified at the start of the next frame.
    void Schedule(Ref<AssetLoad> load);
    /// Completes the loads requested in earlier frames and notifies their listeners.
    void OnFrameBegin() override;

private:
    Ref<Object> FetchByAddress(const std::string& address, const AssetType& type);

    std::vector<Ref<Object>> loadedByName_;
    /// Weak, so that a load whose handles are all gone frees its asset even if it was never released.
    std::map<std::pair<std::string, std::type_index>, WeakRef<AssetLoad>> loadsByAddress_;
    std::vector<Ref<AssetLoad>> scheduled_;
    /// Shared, because an asset may be released when its world has gone.
    const Ref<AssetCache> released_ = New<AssetCache>();
};

}
