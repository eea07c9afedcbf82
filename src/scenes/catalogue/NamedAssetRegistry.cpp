/*
 * Answers lookups by name in two ways: entries go through a map built from their list, while pairs
 * are searched in order at each call.
 */
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "core/SceneInstance.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace game {

Ref<NamedAssetRegistry> NamedAssetRegistry::Instance() { return SceneInstance<NamedAssetRegistry>::Require(); }

Ref<NamedAssetEntry> NamedAssetRegistry::Get(std::string_view name) {
    if (!index_) BuildIndex();
    auto entry = index_->TryGetValue(name);
    return entry ? *entry : nullptr;
}

void NamedAssetRegistry::BuildIndex() {
    // Emplacing replaces an earlier index with an empty one, so a rebuild doesn't report its old
    // names as duplicates.
    index_.emplace();
    for (auto& entry : entries) {
        if (index_->ContainsKey(entry->name)) engine::Debug::LogError("NamedAssetRegistry lists " + entry->name + " twice.");
        else index_->Add(entry->name, entry);
    }
}

Ref<engine::Object> NamedAssetRegistry::FindValue(std::string_view key) const {
    for (auto& pair : pairs)
        if (pair.key == key) return pair.value;
    return {};
}

}
