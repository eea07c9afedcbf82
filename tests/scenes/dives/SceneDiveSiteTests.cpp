#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/DiveSiteTemplateCatalog.h"
#include "modules/dives/DiveSiteRef.h"
#include "scenes/controls/WorldControls.h"
#include "scenes/dives/SceneDiveSite.h"
#include "support/ShownTankFixture.h"
#include "world/cameras/WalkCamera.h"
#include "world/hosts/furnishing/SceneSettings.h"

namespace game {
namespace {

using namespace engine;

using SceneDiveSiteTest = ShownTankFixture;

TEST_F(SceneDiveSiteTest, ARecordOpensItsKindOfSiteAndSteersTheDiver) {
    auto site = DiveSiteRef::At(Link<DiveSiteData>(IdentityKind::DiveSiteModel, "Lagoon"))->CreateRecord(play.game);
    Ref<SceneDiveSite> sceneSite = &SceneDiveSite::Of(*site);
    auto lagoon = DiveSiteTemplateCatalog::Instance()->TryPick(int(DiveSiteCode::Lagoon), site->GetService().Choice())->settings;
    lagoon->rules.clear();
    lagoon->groundPlacements.clear();

    manager->ShowDiveSite(sceneSite);
    for (int frame = 0; frame < 200 && !sceneSite->HostReady(); ++frame) RunFrames();
    ASSERT_TRUE(sceneSite->HostReady());
    EXPECT_EQ(&sceneSite->GetHost()->GetTemplate(), lagoon.Get());
    auto controls = New<WorldControls>(play.services);
    EXPECT_EQ(controls->ApplyCameraZoom(ScrollInput()), CommandStatus::Refused);
    GraphicsSystem::Current().ResizeScreen(8, 8);
    EXPECT_EQ(controls->CaptureSubject()->subject, site->GetIdentity());

    site = {};
    auto& diver = DiveCamera::Of(*manager).GetTransform();
    auto start = diver.Position();
    sceneSite->SetInput({.move = Vector3::forward});
    RunFrames(50);
    EXPECT_GT(Vector3::Dot(diver.Position() - start, diver.Forward()), 1);

    ShowTank();
    EXPECT_FALSE(sceneSite->GetHost());
    EXPECT_EQ(sceneSite->GetMoveInput(), Vector3::zero);
    manager->GetWalkCamera().SetActive(true);
    EXPECT_EQ(controls->ApplyCameraZoom(ScrollInput{.position = {}, .amount = 2}), CommandStatus::Done);
    EXPECT_EQ(manager->GetWalkCamera().GetCamera().fieldOfView, 54);
}

}
}
