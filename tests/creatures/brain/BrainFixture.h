#pragma once
#include "creatures/brain/CreatureBrain.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "genome/species/Tetras.h"
#include "support/LivingTankFixture.h"
#include "world/ICreatureHolder.h"
#include "world/food/FoodPool.h"
#include "world/hosts/HostContents.h"

namespace game {

/// A fish's record that takes food while it is hungry.
struct HungryHolder : ICreatureHolder {
    void SetOccupant(const Ref<ISceneCreature>& creature) override { occupant = creature; }
    float GetWeakness() const override { return 0; }
    float GetCapacity() const override { return 0; }
    bool CanInteract(int) const override { return hungry; }
    bool Interact(int kind) override {
        if (hungry) meals.push_back(kind);
        return hungry;
    }
    bool CanBeEaten() const override { return true; }
    void SetFrozen(bool) override {}

    WeakRef<ISceneCreature> occupant;
    bool hungry = true;
    std::vector<int> meals;
};

/// A tank of 80 by 40 by 40 in which predators may eat.
struct WildSource : PlainSceneSource {
    WildSource() : PlainSceneSource({80, 40, 40}) {}
    bool AllowsEating(const ICreatureHolder&) const override { return allowsEating; }
    void Eat(ICreatureHolder& prey) override { host->RemoveCreature(dynamic_cast<HungryHolder&>(prey).occupant.Lock()); }

    bool allowsEating = true;
};

/// Fish with brains and holders in a bare tank.
struct BrainFixture : LivingTankFixture {
    BrainFixture() { engine::Random::InitState(1); }

    /// A design that feels no urge unless `temperament` gives it one.
    static Ref<FishDesign> Design(const Temperament& temperament = {.paceTrait = 1}, const SpeciesFacts& facts = species::RubyTetra) {
        auto design = DrawDesign(facts);
        design->temperament = temperament;
        return design;
    }
    /// Adds a fish at a free place.
    Ref<Creature> Add(const Ref<FishDesign>& design = Design(), float size = 5) {
        auto fish = AddFish(design, size);
        auto& holder = holders.emplace_back(New<HungryHolder>());
        holder->SetOccupant(fish);
        fish->SetHolder(holder);
        return fish;
    }
    /// Adds a fish that faces -x, with its snout at the position.
    Ref<Creature> AddAt(const engine::Vector3& position, const Ref<FishDesign>& design = Design(), float size = 5) {
        auto fish = Add(design, size);
        fish->SetRotation(engine::Quaternion::identity);
        fish->SetPosition(position);
        fish->ResetState();
        return fish;
    }
    Ref<engine::Collider> AddStone(const engine::Vector3& centre, const engine::Vector3& size) {
        auto stone = New<engine::GameObject>("Stone");
        stone->SetLayer(manager->Layers().itemLayer);
        stone->GetTransform().SetPosition(centre);
        auto box = stone->AddComponent<engine::BoxCollider>();
        box->SetSize(size);
        engine::Physics::SyncTransforms();
        return box;
    }

    static TaskKind Doing(const Ref<Creature>& fish) { return fish->Brain().GetCurrentTask().GetKind(); }
    /// Returns whether the condition came true within that many steps.
    bool RunUntil(int steps, const std::function<bool()>& condition) {
        for (; steps > 0 && !condition(); --steps) RunFrames();
        return condition();
    }

    Ref<WildSource> source = New<WildSource>();
    SceneHost& host = Show(source);
    std::vector<Ref<HungryHolder>> holders;
};

}
