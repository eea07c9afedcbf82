#include "creatures/fish/Creature.h"
#include "creatures/fish/look/CreaturePartsView.h"
#include "engine/view/Camera.h"
#include "support/CreatureFixture.h"

namespace game {
namespace {

using namespace engine;

using FishFins = CreatureFixture;

TEST_F(FishFins, WaveOnAHeldFishButNotOnAFrozenOne) {
    auto camera = New<GameObject>()->AddComponent<Camera>();
    camera->GetTransform().SetPosition({5, 0, -40});
    auto fish = Build(species::RubyTetra);
    auto& vertices = fish->Look().GetPartsMesh()->Vertices();
    auto movesWhenFolded = [&](float fold) {
        auto before = vertices;
        fish->Look().GetPartsView()->SetDorsalFold(fold);
        RunFrames(10);
        return !std::equal(before.begin(), before.end(), vertices.begin(), [](auto& a, auto& b) { return Vector3::Distance(a, b) < 0.2f; });
    };
    fish->SetHeld(true);
    RunFrames(200);
    EXPECT_TRUE(movesWhenFolded(1));

    fish->SetHeld(false);
    fish->SetFrozen(true);
    EXPECT_FALSE(movesWhenFolded(0));
}

}
}
