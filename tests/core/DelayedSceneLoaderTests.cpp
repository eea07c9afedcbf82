#include "core/DelayedSceneLoader.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct LifetimeLogger final : engine::Component {
    LifetimeLogger(std::shared_ptr<std::string> log, std::string name) : log(std::move(log)), name(std::move(name)) {}
    void Awake() override { *log += "+" + name; }
    void OnDestroy() override { *log += "-" + name; }
    std::shared_ptr<std::string> log;
    std::string name;
};

using DelayedSceneLoaderTest = SceneTest;

TEST_F(DelayedSceneLoaderTest, ReplacesTheSceneOnceAfterHalfASecond) {
    auto log = std::make_shared<std::string>();
    world.scenes.Register("Tank", [&] { Add<LifetimeLogger>(log, "tank"); });
    Add<LifetimeLogger>(log, "splash");
    auto loader = Add<DelayedSceneLoader>("Tank");
    loader->GetGameObject().staysForNextScene = true;

    world.RunFrames(5, 0.125f);   // the first frame starts the delay, the fifth requests the scene
    EXPECT_EQ(*log, "+splash");
    world.RunFrame(0.125f);
    EXPECT_EQ(*log, "+splash-splash+tank");
    world.RunFrames(10, 0.125f);
    EXPECT_EQ(*log, "+splash-splash+tank");
    EXPECT_TRUE(engine::Alive(loader));
}

TEST_F(DelayedSceneLoaderTest, LogsAnUnknownNameAndKeepsTheScene) {
    auto loader = Add<DelayedSceneLoader>("Missing");
    world.RunFrames(10, 0.125f);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error, "Missing"), 1);
    EXPECT_TRUE(engine::Alive(loader));
}

}
}
