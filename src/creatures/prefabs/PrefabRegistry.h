#pragma once
#include "base/Map.h"
#include "core/SceneInstance.h"
#include "creatures/prefabs/PrefabAsset.h"
#include "creatures/prefabs/PrefabEntry.h"
#include "creatures/prefabs/PrefabSettings.h"
#include "engine/assets/loading/Addressables.h"

namespace game {

/// The scene's catalogue of one sort of prepared creature: finds entries by name, loads their assets and spawns them.
///
/// `Self` derives from it and has `void SetUp(Body&, const Asset&, const Handle&)`, which makes a new copy of the prefab alive.
/// When that returns, the body owns one user of the handle and releases it when it is destroyed.
template <class Self, std::derived_from<PrefabEntry> Entry, std::derived_from<PrefabAsset> Asset, class Body>
class PrefabRegistry : public engine::Component {
public:
    using Handle = engine::AssetHandle<Asset>;
    /// Receives the new creature, or an empty reference if none could be made.
    using SpawnCallback = std::function<void(const Ref<Body>&)>;

    const std::vector<Ref<Entry>> entries;
    const PrefabSettings settings;

    PrefabRegistry(std::vector<Ref<Entry>> entries, PrefabSettings settings) : entries(std::move(entries)), settings(std::move(settings)) {}

    /// Returns the scene's registry. Without one, logs an error and returns an empty reference.
    static Ref<Self> Instance() { return SceneInstance<Self>::Require(); }
    static void ClearInstance() { SceneInstance<Self>::Forget(); }

    /// Returns an empty reference for an unknown name.
    Ref<Entry> FindByName(std::string_view name) const {
        auto found = catalogue_.TryGetValue(name);
        return found ? *found : nullptr;
    }
    /// `GetNames` and `GetEntries` keep the order of the entries.
    std::vector<std::string> GetNames() const { return catalogue_.KeysToArray(); }
    std::vector<Ref<Entry>> GetEntries() const { return catalogue_.ValuesToArray(); }

    /// Loads the entry's asset and spawns a creature at the origin, in a later frame. Requests for one asset are served in order.
    /// The callback may be empty. It is called also when the load fails, but not once the registry is destroyed.
    void SpawnAsync(const Ref<Entry>& entry, SpawnCallback onSpawned) {
        auto handle = engine::Addressables::LoadAssetAsync<Asset>(entry->assetKey);
        if (!pendingSpawns_.ContainsKey(handle)) handle.OnCompleted(Bind<&PrefabRegistry::OnAssetLoaded>(this));
        pendingSpawns_.GetOrAdd(handle).push_back(std::move(onSpawned));
    }

    /// Waits for the load. Returns an empty reference when it fails or the asset has no prefab.
    Ref<Body> SpawnNow(const Ref<Entry>& entry) {
        auto handle = engine::Addressables::LoadAssetAsync<Asset>(entry->assetKey);
        handle.WaitForCompletion();
        return Instantiate(handle);
    }

    /// Registers the entries. Of two with the same name the first stays, and the other is logged. A second registry destroys its
    /// scene object.
    void Awake() override {
        if (!SceneInstance<Self>::Claim(static_cast<Self&>(*this))) return;
        for (const auto& entry : entries) {
            if (catalogue_.ContainsKey(entry->name)) engine::Debug::LogError(entry->name + " is listed twice.");
            else catalogue_.Add(entry->name, entry);
        }
    }

    void OnDestroy() override {
        for (auto [handle, requests] : pendingSpawns_)
            for (auto users = requests.size(); users > 0; --users) engine::Addressables::Release(handle);
        pendingSpawns_.Clear();
    }

private:
    void OnAssetLoaded(const Handle& handle) {
        auto pending = pendingSpawns_.TryGetValue(handle);
        if (!pending) return;
        // Taken out first, since a callback may ask for the same asset again.
        auto requests = std::move(*pending);
        pendingSpawns_.Remove(handle);
        for (const auto& onSpawned : requests) {
            Ref<Body> body;
            engine::Debug::Contain(typeid(Self), [&] { body = Instantiate(handle); });
            if (onSpawned) engine::Debug::Contain(typeid(Self), [&] { onSpawned(body); });
        }
    }

    /// Hands one user of the handle to the new creature, or releases it if there is none.
    Ref<Body> Instantiate(const Handle& handle) {
        auto asset = handle.Result();
        if (!asset || !engine::Alive(asset->prefab)) {
            engine::Addressables::Release(handle);
            return {};
        }
        Ref<engine::GameObject> object;
        try {
            object = asset->prefab->Instantiate();
            auto body = object->template GetComponent<Body>();
            static_cast<Self*>(this)->SetUp(*body, *asset, handle);
            return body;
        } catch (...) {
            DestroyImmediate(object);
            engine::Addressables::Release(handle);
            throw;
        }
    }

    Map<std::string, Ref<Entry>> catalogue_;
    Map<Handle, std::vector<SpawnCallback>> pendingSpawns_;   ///< each request holds one user of its handle
};

}
