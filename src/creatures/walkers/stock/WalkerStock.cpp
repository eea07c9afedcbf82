#include "creatures/walkers/stock/WalkerStock.h"
#include "creatures/fish/FishMaterials.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "genome/FishFamily.h"

namespace game::WalkerStock {

using namespace engine;

static Ref<WalkerEntry> CreateEntry(std::string_view name, float size, std::int32_t waters) {
    auto entry = New<WalkerEntry>();
    entry->name = name;
    entry->assetKey = "walkers/" + entry->name;   // TODO(walkers): register the asset
    entry->maxSize = size;
    entry->suitedWaters = waters;
    return entry;
}

void AddToScene() {
    if (FindObjectOfType<WalkerRegistry>()) return;
    std::vector entries{CreateEntry(RedClawCrab, 4, SuitedWaters::Fresh), CreateEntry(EmeraldCrab, 4, SuitedWaters::Salt)};
    New<GameObject>("WalkerRegistry")->AddComponent<WalkerRegistry>(std::move(entries), PrefabSettings{});
}

}
