/*
 * Checks how camera settings reach the cameras and their blur during a dive. Half resolution is
 * switched through the manager's options and read back from the main and the diver's camera.
 * AutoFocus is tried without permission, without a post effect and with both, after which it is
 * followed frame by frame.
 */
#include "dives/showcase/AutoFocus.h"
#include "engine/physics/PrimitiveColliders.h"
#include "rendering/ViewportScaleCamera.h"
#include "rendering/effects/PostEffect.h"
#include "support/DiveFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/manager/ScreenEffects.h"

namespace game {
namespace {

using namespace engine;

struct DiveViews : DiveFixture {};

TEST_F(DiveViews, HalfResolutionScalesTheMainAndTheDiveCameraAndTheBlur) {
    manager->Options().ApplyDefaultOptions();
    manager->Effects().ApplyDepthOfField(true);
    auto& settings = manager->Effects().GetPostEffect(EffectCamera::Main)->Settings();
    auto fullSize = settings.FocusSize;
    // Going back to full size matters too: the focus size must return to its old value and not be
    // halved again.
    for (auto half : {true, false}) {
        manager->Options().SetHalfResolution(half);
        EXPECT_EQ(settings.FocusSize, half ? fullSize / 2 : fullSize);
        for (auto camera : {&manager->GetCameraRig().GetCamera(), &Diver().GetCamera()})
            EXPECT_EQ(camera->GetGameObject().GetComponent<ViewportScaleCamera>()->IsEnabled(), half);
    }
}

TEST_F(DiveViews, AutoFocusTakesOverAndEasesTowardsWhatIsAhead) {
    auto object = New<GameObject>();
    object->AddComponent<Camera>();
    auto& settings = object->AddComponent<PostEffect>()->Settings();
    auto forbidden = object->AddComponent<AutoFocus>();
    RunFrames();
    EXPECT_FALSE(forbidden->IsActive());
    EXPECT_FALSE(settings.FocusEnabled);

    manager->Options().SetDepthOfFieldAllowed(true);
    manager->Effects().ApplyDepthOfField(true);
    auto withoutEffect = New<GameObject>()->AddComponent<AutoFocus>();
    auto focus = object->AddComponent<AutoFocus>();
    RunFrames();
    EXPECT_FALSE(withoutEffect->IsActive());
    EXPECT_FALSE(manager->Effects().IsDepthOfFieldOn());
    EXPECT_TRUE(settings.FocusEnabled);
    // One frame covers a tenth of the way from 1 to 1000: 1 + 0.1 * 999 = 100.9.
    EXPECT_NEAR(settings.FocusDistance, 1 + 0.1f * 999, 0.01f);

    auto block = New<GameObject>("Block");
    block->SetLayer(manager->Layers().itemLayer);
    block->GetTransform().SetPosition({0, 0, 50});
    block->AddComponent<BoxCollider>()->SetSize({10, 10, 10});
    // Smoothing is held between 0 and 1. With -1 the distance stays at 100.9; with 2 it jumps all
    // the way to the near face of the block, 50 - 5 = 45.
    for (auto [smoothing, distance] : {std::pair{-1.0f, 100.9f}, {2.0f, 45.0f}}) {
        focus->smoothing = smoothing;
        RunFrames();
        EXPECT_NEAR(settings.FocusDistance, distance, 0.4f);
    }
}

}
}
