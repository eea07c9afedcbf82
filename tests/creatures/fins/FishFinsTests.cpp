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
        fish->Look().PartsView()->SetDorsalFold(fold);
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

TEST_F(FishFins, AreOnAFishThatWasMovedBeforeItsFirstFrame) {
    auto camera = New<GameObject>()->AddComponent<Camera>();
    camera->GetTransform().SetPosition({0, 0, -80});
    auto fish = Build(species::RubyTetra);
    auto tipOnBody = [&] { return fish->GetTransform().InverseTransformPoint(fish->Look().GetPartsMesh()->Vertices().back()); };
    const auto atRest = tipOnBody();
    fish->SetPosition({0, 10, 0});
    camera->Render();
    EXPECT_LT(Vector3::Distance(tipOnBody(), atRest), 0.01f);
}

TEST_F(FishFins, GoWithAFrozenFishThatIsMoved) {
    New<GameObject>()->AddComponent<Camera>()->GetTransform().SetPosition({0, 0, -80});
    auto fish = Build(species::RubyTetra);
    fish->SetFrozen(true);
    auto tipOnBody = [&] {
        RunFrames(3);
        return fish->GetTransform().InverseTransformPoint(fish->Look().GetPartsMesh()->Vertices().back());
    };
    auto atRest = tipOnBody();
    fish->SetPosition({0, 10, 0});
    EXPECT_LT(Vector3::Distance(tipOnBody(), atRest), 0.01f);
    fish->SetRotation(Quaternion::Euler(0, 90, 0));
    EXPECT_LT(Vector3::Distance(tipOnBody(), atRest), 0.01f);
}

}
}
