#pragma once
#include "base/TypeName.h"
#include "creatures/prefabs/PrefabRegistry.h"
#include "engine/scene/World.h"

namespace game {

/// Adds a registry to the scene, with an entry for each row of a table that lives as long as the program:
///
///     AddRegistry<WalkerRegistry>(Crabs, settings, CreateEntry, CreateAsset);
///
/// An entry's asset is created from its row when it is first loaded. Returns an empty reference if the scene has a registry already.
template <class Registry, class Rows, class CreateEntry, class CreateAsset>
Ref<Registry> AddRegistry(const Rows& rows, const PrefabSettings& settings, CreateEntry createEntry, CreateAsset createAsset) {
    if (engine::FindObjectOfType<Registry>()) return {};
    std::vector<decltype(createEntry(*std::begin(rows)))> entries;
    for (const auto& row : rows) {
        auto entry = entries.emplace_back(createEntry(row));
        engine::Addressables::Register(entry->assetKey, [&row, entry, createAsset] { return createAsset(row, entry); });
    }
    return New<engine::GameObject>(TypeName<Registry>())->template AddComponent<Registry>(std::move(entries), settings);
}

}
