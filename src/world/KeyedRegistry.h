#pragma once
#include "base/Map.h"
#include "core/SceneInstance.h"

namespace game {

/// A component that holds assets of one type under their keys. A scene has one of each kind:
/// `class GroundMaterialRegistry : public KeyedRegistry<GroundMaterialRegistry, GroundMaterial>`, which inherits the constructor.
template <class Registry, class Asset> class KeyedRegistry : public engine::Component {
public:
    struct Entry {
        std::string key;
        Ref<Asset> asset;
    };

    /// Of two entries with the same key the first is kept, and an error is logged.
    explicit KeyedRegistry(const std::vector<Entry>& entries) {
        for (const auto& [key, asset] : entries) {
            if (assets_.ContainsKey(key)) engine::Debug::LogError(TypeName<Registry>() + " lists " + key + " twice.");
            else assets_.Add(key, asset);
        }
    }

    /// Logs a warning and returns an empty reference when the scene has none.
    static Ref<Registry> Instance() {
        auto instance = SceneInstance<Registry>::Find();
        if (!instance) engine::Debug::LogWarning("The scene has no " + TypeName<Registry>() + ".");
        return instance;
    }

    /// Returns an empty reference for an unknown key.
    Ref<Asset> TryGet(std::string_view key) const {
        auto asset = assets_.TryGetValue(key);
        return asset ? *asset : nullptr;
    }
    /// The keys, in the order in which they were given.
    std::vector<std::string> GetNames() const { return assets_.KeysToArray(); }

private:
    Map<std::string, Ref<Asset>> assets_;
};

}
