#pragma once
#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "engine/scene/Random.h"
#include "genome/species/DrawDesign.h"
#include "support/WorldFixture.h"

namespace game {

/// Steers the fish on its object in place of a brain.
struct Pilot : engine::Component {
    void FixedUpdate() override { fish->Body().Steer(intent, *host); }

    Creature* fish = nullptr;
    const SceneHost* host = nullptr;
    SwimIntent intent;
};

/// A world in whose tank fish can swim.
struct LivingTankFixture : WorldFixture {
    LivingTankFixture() { CreatureStock::AddToScene(); }

    /// Returns a fish that lives in the current host, at a free place.
    Ref<Creature> AddFish(const Ref<FishDesign>& design, float size) {
        auto fish = CreatureFactory::BuildCreature(design, 0, size);
        manager->CurrentHost()->AddCreature(fish);
        fish->PlaceInHost();
        return fish;
    }
    /// Returns the pilot of a fish that is no member of the host, and so has no will of its own. It faces -x.
    Ref<Pilot> AddPilotedFish(const Ref<FishDesign>& design, float size, const engine::Vector3& position = {}) {
        auto fish = CreatureFactory::BuildCreature(design, 0, size);
        fish->SetPosition(position);
        auto pilot = fish->GetGameObject().AddComponent<Pilot>();
        pilot->fish = fish.Get();
        pilot->host = manager->CurrentHost().Get();
        pilot->intent.heading = fish->GetForward();
        return pilot;
    }
};

}
