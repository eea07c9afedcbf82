#include "creatures/fish/CreatureFactory.h"
#include "creatures/brain/CreatureBrain.h"
#include "genome/FishDesignRegistry.h"
#include "rendering/RenderManager.h"
#include "world/hosts/SceneHost.h"

namespace game {

Ref<Creature> CreatureFactory::BuildCreature(const Ref<FishDesign>& design, int variant, float size) {
    if (!engine::Alive(design)) return {};
    return Creature::Create(design, RenderManager::Instance()->GetActiveProfile(), size, variant);
}

Ref<Creature> CreatureFactory::SpawnByName(std::string_view name, const Ref<SceneHost>& host, const CreatureRequest& request) {
    auto creature = BuildCreature(FishDesignRegistry::Instance()->FindByName(name), request.variant, request.size);
    if (!creature) return {};
    if (request.palette) creature->ApplyPalette(*request.palette);
    if (!engine::Alive(host)) return creature;

    if (host->GetMode() == HostMode::EditFish) creature->SetPaused(true);
    host->AddCreature(creature);
    return creature;
}

Ref<Creature> CreatureFactory::InstantiateByName(const Ref<FishDesign>& design, const Ref<SceneHost>& host,
                                                 const CreatureRequest& request) {
    // By name only: a bred design that the registry has dropped is bred again.
    return design ? SpawnByName(design->name, host, request) : Ref<Creature>();
}

Ref<ISceneCreature> CreatureFactory::CreateResized(const ISceneCreature& original, float size) {
    auto* fish = dynamic_cast<const Creature*>(&original);
    if (!fish) return {};
    return InstantiateByName(fish->GetDesign(), {}, {.variant = fish->GetSeed(), .size = size, .palette = fish->GetState()});
}

Ref<ISceneCreature> CreatureFactory::Stock(SceneHost& host, const Ref<FishDesign>& design, float size) {
    auto fish = InstantiateByName(design, &host, {.size = size});
    if (!fish) return {};
    fish->Brain().Wandering().EnsureInterestPoint();
    fish->PlaceInHost();
    return fish;
}

}
