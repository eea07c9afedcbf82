#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

using ScreenModes = game::SceneTest;

TEST_F(ScreenModes, TheLastValidRequestAppliesInTheNextFrame) {
    auto display = Screen::CurrentResolution();
    auto camera = Add<Camera>();
    Screen::SetResolution({320, 200}, false);
    Screen::SetResolution({800, 600}, true);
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

}
