#include "core/PlatformOnlyObject.h"
#include "core/services/AppServices.h"
#include "support/SceneTest.h"

namespace game {

TEST_F(SceneTest, ObjectsForOtherPlatformsAreDestroyedOnStart) {
    services.Register<IAppServices>(Add<AppServices>(services));
    auto target = New<engine::GameObject>();
    auto add = [&](std::span<const std::uint8_t> platforms, const Ref<engine::GameObject>& other = {}) {
        auto object = Add<PlatformOnlyObject>(platforms, other);
        object->SetContext(services);
        return object;
    };
    auto desktop = add(PlatformKindLists::Desktop);
    auto otherPlatform = add(PlatformKindLists::Other);
    auto noPlatform = add({});
    auto withTarget = add({}, target);
    world.RunFrames(1, 0.02f);
    EXPECT_TRUE(engine::Alive(desktop));
    EXPECT_FALSE(engine::Alive(otherPlatform));
    EXPECT_FALSE(engine::Alive(noPlatform));
    EXPECT_TRUE(engine::Alive(withTarget));
    EXPECT_FALSE(engine::Alive(target));
}

}
