/*
 * Holds the stamps in two maps with the same keys, one for the entries and one for whether they
 * are secondary. The constructor fills both, and `Awake` claims the scene's single place for the
 * catalogue.
 */
#include "genome/skin/StampCatalog.h"
#include "core/SceneInstance.h"
#include "engine/scene/World.h"

namespace game {

// Primary entries go in first, so they win over a secondary entry with the same id.
StampCatalog::StampCatalog(const Entries& primary, const std::array<Entries, 4>& secondary) {
    Register(primary, false);
    for (auto& entries : secondary) Register(entries, true);
}

void StampCatalog::Register(const Entries& entries, bool secondary) {
    for (auto& entry : entries) {
        if (byId_.ContainsKey(entry.id)) {
            engine::Debug::LogError("Two stamps have the id " + std::to_string(entry.id) + ".");
            continue;
        }
        byId_.Add(entry.id, entry);
        membership_.Add(entry.id, secondary);
    }
}

Ref<StampCatalog> StampCatalog::Instance() { return SceneInstance<StampCatalog>::Find(); }
void StampCatalog::ClearInstance() { SceneInstance<StampCatalog>::Forget(); }

Ref<engine::Sprite> StampCatalog::GetById(std::uint16_t id) const {
    auto entry = byId_.TryGetValue(id);
    return entry ? entry->sprite : Ref<engine::Sprite>();
}

bool StampCatalog::IsSecondary(const CatalogEntry& entry) const {
    auto listed = byId_.TryGetValue(entry.id);
    // The whole entry must match, so one that lost its id to another counts as unlisted.
    return listed && *listed == entry && membership_.Get(entry.id);
}

void StampCatalog::Awake() {
    // A catalogue that fails to claim the place must not be kept for the next scene.
    if (!SceneInstance<StampCatalog>::Claim(*this)) return;
    GetGameObject().staysForNextScene = true;
}

}
