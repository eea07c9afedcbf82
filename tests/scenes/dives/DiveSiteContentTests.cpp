#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/DiveSiteTemplateCatalog.h"
#include "modules/dives/DiveSiteRef.h"
#include "scenes/dives/DiveSiteContent.h"
#include "scenes/game/SceneViews.h"
#include "support/ShownTankFixture.h"
#include "world/cameras/WalkCamera.h"
#include "world/hosts/furnishing/SceneSettings.h"

namespace game {
namespace {

using namespace engine;

using DiveSiteContentTest = ShownTankFixture;

TEST_F(DiveSiteContentTest, ARecordOpensItsKindOfSiteAndSteersTheDiver) {
    auto site = DiveSiteRef::At(Link<DiveSiteData>(IdentityKind::DiveSiteModel, "Lagoon"))->CreateRecord(play.game);
    Ref<DiveSiteContent> content = &DiveSiteContent::Of(*site);
    auto lagoon = DiveSiteTemplateCatalog::Instance()->TryPick(int(DiveSiteCode::Lagoon), site->GetService().Choice())->settings;
    lagoon->rules.clear();
    lagoon->groundPlacements.clear();

    manager->ShowDiveSite(content);
    for (int frame = 0; frame < 200 && !content->HostReady(); ++frame) RunFrames();
    ASSERT_TRUE(content->HostReady());
    EXPECT_EQ(&content->GetHost()->GetTemplate(), lagoon.Get());
    EXPECT_FALSE(SceneViews().ApplyCameraCommand({}));
    GraphicsSystem::Current().ResizeScreen(8, 8);
    EXPECT_EQ(SceneViews().CaptureSubject()->subject, site->GetIdentity());

    site = {};
    auto& diver = DiveCamera::Of(*manager).GetTransform();
    auto start = diver.Position();
    content->SetInput({.move = Vector3::forward});
    RunFrames(50);
    EXPECT_GT(Vector3::Dot(diver.Position() - start, diver.Forward()), 1);

    ShowTank();
    EXPECT_FALSE(content->GetHost());
    EXPECT_EQ(content->GetMoveInput(), Vector3::zero);
    manager->GetWalkCamera().SetActive(true);
    ScrollInput scroll;
    scroll.amount = 2;
    EXPECT_TRUE(SceneViews().ApplyCameraCommand(scroll));
    EXPECT_EQ(manager->GetWalkCamera().GetCamera().fieldOfView, 54);
}

}
}
