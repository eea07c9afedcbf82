#pragma once
#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "genome/TestSpecies.h"
#include "genome/species/DrawDesign.h"
#include "rendering/stock/RenderStock.h"
#include "support/PictureTest.h"

namespace game {

/// A fixture in which fish can be built, without a world manager. It draws nothing unless `world.drawMode` is set.
struct CreatureFixture : engine::PictureTest {
    CreatureFixture() {
        world.drawMode = engine::DrawMode::Off;
        manager = RenderStock::AddToScene(RenderQuality::Small);
        CreatureStock::AddToScene();
    }

    static Ref<Creature> Build(const SpeciesFacts& facts, float size = 10, int variant = 0) {
        return CreatureFactory::BuildCreature(DrawDesign(facts), variant, size);
    }
    void Remove(const Ref<Creature>& fish) {
        engine::Object::Destroy(&fish->GetGameObject());
        RunFrames();
    }
    /// Each has one fixed step.
    void RunFrames(int count = 1) { world.RunFrames(count, 0.02f); }

    Ref<RenderManager> manager;
};

}
