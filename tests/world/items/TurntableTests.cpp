#include "engine/assets/Shader.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "support/WorldFixture.h"
#include "world/items/Turntable.h"

namespace game {
namespace {

using namespace engine;

struct TurntableTest : WorldFixture {
    TurntableTest() {
        renderer->SetSharedMaterial(material);
        turntable = anchor->AddComponent<Turntable>(renderer, anchor->AddComponent<Rigidbody>());
        turntable->SetKinematic(true);
    }

    Ref<GameObject> anchor = New<GameObject>("Turntable");
    Ref<MeshRenderer> renderer = anchor->AddComponent<MeshRenderer>();
    Ref<Material> material = New<Material>(Shader::Find("common/Lit"));
    Ref<Turntable> turntable;
};

TEST_F(TurntableTest, StandsAboveTheBottomOrAtTheSurfaceOverADeepOne) {
    RunFrames();
    EXPECT_EQ(anchor->GetTransform().Position(), Vector3::zero) << "no host is shown";
    auto floor = Show().GetFloorHeight();
    turntable->Place();
    EXPECT_NEAR(anchor->GetTransform().Position().y, floor + 2.2f, 0.01f);

    auto surface = Show(New<PlainSceneSource>(Vector3(60, 300, 40))).GetSurfaceHeight();
    turntable->Place();
    EXPECT_EQ(anchor->GetTransform().Position().y, surface);
}

TEST_F(TurntableTest, TurnsItsMountAroundTheOffsetFromTheSecondFrameOn) {
    anchor->GetTransform().SetPosition({1, 2, 3});
    auto& target = New<GameObject>("Mount")->GetTransform();
    target.SetLocalScale(Vector3::one * 2);
    turntable->SetMount({.target = &target, .offset = {3, 1, 0}});
    RunFrames();
    EXPECT_EQ(target.Position(), Vector3::zero);
    RunFrames(50);
    EXPECT_NEAR(target.EulerAngles().y, 45, 0.01f);
    EXPECT_LT(Vector3::Distance(target.TransformPoint({3, 1, 0}), {1, 2, 3}), 0.001f);

    Object::Destroy(&target.GetGameObject());
    EXPECT_FALSE(turntable->Carry());
}

TEST_F(TurntableTest, DestroysOnlyItsOwnMaterial) {
    auto copy = renderer->SharedMaterial();
    Object::Destroy(turntable);
    RunFrames(2);
    EXPECT_FALSE(Alive(copy));
    EXPECT_TRUE(Alive(material));
    EXPECT_FALSE(renderer->SharedMaterial());
}

}
}
