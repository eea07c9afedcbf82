#pragma once
#include "base/Bytes.h"
#include "base/Map.h"
#include "engine/scene/Component.h"

namespace game {

/// A stored tank that comes with the game.
class NamedAssetEntry : public engine::Object {
public:
    std::string name;   ///< its key
    Bytes tank;         ///< the tank's file
    Bytes layoutGrid;   ///< the saved grid that other tanks' layouts are compared with
};

/// Finds the scene's stored data by name. Names are compared exactly.
class NamedAssetRegistry : public engine::Component {
public:
    struct Pair {
        std::string key;
        Ref<engine::Object> value;
    };

    /// Logs an error and returns an empty reference when the scene has none.
    static Ref<NamedAssetRegistry> Instance();

    std::vector<Pair> pairs;
    /// After a change, call `BuildIndex`.
    std::vector<Ref<NamedAssetEntry>> entries;

    /// Returns an empty reference for an unknown name. The first call builds the index.
    Ref<NamedAssetEntry> Get(std::string_view name);
    /// Of two entries with one name the first is kept, and an error is logged.
    void BuildIndex();
    /// Returns the value of the first pair with that key, or an empty reference.
    Ref<engine::Object> FindValue(std::string_view key) const;

private:
    std::optional<Map<std::string, Ref<NamedAssetEntry>>> index_;
};

}
