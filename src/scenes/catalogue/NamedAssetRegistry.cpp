#include "scenes/catalogue/NamedAssetRegistry.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace game {

Ref<NamedAssetRegistry> NamedAssetRegistry::Instance() {
    static WeakRef<NamedAssetRegistry> cached;
    if (!engine::Alive(cached)) cached = engine::FindObjectOfType<NamedAssetRegistry>();
    auto instance = cached.Lock();
    if (!instance) engine::Debug::LogError("The scene has no NamedAssetRegistry.");
    return instance;
}

Ref<NamedAssetEntry> NamedAssetRegistry::Get(std::string_view name) {
    if (!index_) BuildIndex();
    auto entry = index_->TryGetValue(name);
    return entry ? *entry : nullptr;
}

void NamedAssetRegistry::BuildIndex() {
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
