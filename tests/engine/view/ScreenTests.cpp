/*
 * Checks that a new screen size waits for the next frame, and that a lower render scale changes
 * the sharpness of the picture but not its layout. The first test reads the screen's state before
 * and after a frame, the second counts pixels of a half white picture.
 */
#include "engine/view/Camera.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/Screen.h"
#include "support/PictureTest.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

using ScreenModes = game::SceneTest;

TEST_F(ScreenModes, TheLastValidRequestAppliesInTheNextFrame) {
    auto display = Screen::CurrentResolution();
    auto camera = Add<Camera>();
    Screen::SetResolution({320, 200}, false);
    Screen::SetResolution({800, 600}, true);
    // Each of these widths is refused with a warning and leaves the pending 800 x 600 request in
    // place.
    for (auto width : {0, -1, 20000}) Screen::SetResolution({width, 600}, false);
    EXPECT_EQ(Screen::Width(), 1280);
    EXPECT_FALSE(Screen::FullScreen());

    world.RunFrame(0);
    EXPECT_EQ(std::pair(Screen::Width(), Screen::Height()), std::pair(800, 600));
    EXPECT_TRUE(Screen::FullScreen());
    EXPECT_EQ(camera->PixelRect(), (RectInt{0, 0, 800, 600}));
    EXPECT_EQ(Screen::CurrentResolution(), display);
    EXPECT_EQ(world.log.Count(LogKind::Warning), 3);
}

using RenderScale = PictureTest;

TEST_F(RenderScale, CoarsensThePictureButKeepsItsPlace) {
    auto camera = New<GameObject>()->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 1;
    auto leftHalf = New<GameObject>();
    leftHalf->GetTransform().SetPosition({0, 0, 5});
    leftHalf->AddComponent<MeshFilter>(Quad(-1, -1, 0, 1));
    leftHalf->AddComponent<MeshRenderer>()->SetSharedMaterial(New<Material>(Shader::Find("water/Particles")));

    // At scale 0.25 one drawn pixel spreads over 4 screen pixels, so 4 columns around the edge are
    // neither white nor black and 28 / 32 stay sharp, half of them white. A scale of 7 or NaN
    // gives the same sharp picture as full size.
    for (auto [scale, blurredColumns] : {std::pair{0.25f, 4}, {0.5f, 2}, {7.0f, 0}, {NAN, 0}}) {
        Screen::SetRenderScale(scale);
        auto picture = DrawFrame();
        auto sharpShare = float(Side - blurredColumns) / Side;
        EXPECT_THAT(picture.At(0, 0), LooksLike(Color::white)) << scale;
        EXPECT_EQ(picture.Share(Color::white), sharpShare / 2) << scale;
        EXPECT_EQ(picture.Share(Color::black), sharpShare / 2) << scale;
        EXPECT_EQ(Screen::Width(), Side);
    }
}

}
