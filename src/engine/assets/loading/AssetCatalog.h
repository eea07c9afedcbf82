#pragma once
#include "engine/scene/Object.h"
#include <functional>
#include <map>
#include <string>

namespace engine {

/// The functions that make assets, by key. Keys are compared exactly. The catalogue owns no asset: it only remembers
/// those that are still referenced, so that an asset never exists twice.
class AssetCatalog {
public:
    using Factory = std::function<Ref<Object>()>;

    /// Throws `DuplicateKeyError` when the key is taken.
    void Register(std::string key, Factory factory);
    /// Returns the asset, making it unless it is alive. Returns an empty reference for an unknown key,
    /// and when the factory throws, which is logged.
    Ref<Object> Get(std::string_view key);

private:
    struct Entry {
        Factory factory;
        WeakRef<Object> asset = {};
    };
    std::map<std::string, Entry, std::less<>> entries_;
};

}
