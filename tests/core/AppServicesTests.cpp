#include "core/ContextBehaviour.h"
#include "core/services/ActionScheduler.h"
#include "core/services/AppServices.h"
#include "core/services/ErrorReporter.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/Prefab.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct AppServicesTest : SceneTest {
    AppServicesTest() {
        services.Register<IErrorReporter>(New<ErrorReporter>());
        services.Register<IActionScheduler>(Add<ActionScheduler>(services));
        services.Register<TimestampProvider>(New<TimestampProvider>());
    }
    Ref<AppServices> app = Add<AppServices>(services);
};

struct Clock final : virtual Shared {
    void Stop() { throw InvalidOperationError("The clock is broken."); }
    void Tick() { ++ticks; }
    int ticks = 0;
};

TEST_F(AppServicesTest, CallsEveryFrameHandlerOnceAFrame) {
    auto clock = New<Clock>();
    app->FrameHandlers().Add(Bind<&Clock::Stop>(clock.Get()));
    app->FrameHandlers().Add(Bind<&Clock::Tick>(clock.Get()));
    world.RunFrames(3, 0.01f);
    EXPECT_EQ(clock->ticks, 3);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error, "The clock is broken."), 3);
}

TEST_F(AppServicesTest, RunsWithoutFocusWhenAsked) {
    auto clock = New<Clock>();
    app->FrameHandlers().Add(Bind<&Clock::Tick>(clock.Get()));
    world.SetFocused(false);
    EXPECT_FALSE(app->HasFocus().Value());
    world.RunFrame(0.01f);
    EXPECT_EQ(clock->ticks, 0);
    world.SetFocused(true);
    EXPECT_TRUE(app->HasFocus().Value());
    app->SetRunInBackground(true);
    world.SetFocused(false);
    world.RunFrame(0.01f);
    EXPECT_EQ(clock->ticks, 1);
}

TEST_F(AppServicesTest, OpensMailAndReturnsRootDirectories) {
    std::string opened;
    world.application.openAddress = [&](auto& address) { opened = address; };
    app->OpenMail("help@example.org", "Fish & chips?", "10 % päť\n");
    EXPECT_EQ(opened, "mailto:help@example.org?subject=Fish%20%26%20chips%3F&body=10%20%25%20p%C3%A4%C5%A5%0A");

    EXPECT_EQ(app->GetRootDirectory(StorageRoot::TemporaryCache), world.application.temporaryCachePath);
    EXPECT_EQ(app->GetRootDirectory(StorageRoot::None), "");
    EXPECT_EQ(app->GetRootDirectory(StorageRoot(9)), "");
}

TEST_F(AppServicesTest, InstantiatesAndDestroysSceneObjects) {
    struct Panel final : ContextBehaviour {};
    struct Root final : ContextBehaviour {
        explicit Root(ServiceContainer& services) { SetContext(services); }
    };
    app->GetGameObject().AddComponent<Root>(services);
    auto instance = app->InstantiatePrefab(New<engine::Prefab>("panel", [](auto& object) { object.template AddComponent<Panel>(); }));
    EXPECT_EQ(&instance->GetComponent<Panel>()->Context(), &services);
    EXPECT_FALSE(app->InstantiatePrefab({}));

    app->DestroyGameObject(instance);
    app->DestroyGameObject(instance);
    EXPECT_EQ(app->GetTransform().ChildCount(), 0);
    EXPECT_FALSE(engine::Alive(instance));
}

TEST_F(AppServicesTest, DestroysWithoutWaking) {
    struct AwakeCounter final : engine::Component {
        explicit AwakeCounter(int& awakeCalls) : awakeCalls(awakeCalls) {}
        void Awake() override { ++awakeCalls; }
        int& awakeCalls;
    };
    int awakeCalls = 0;
    auto inactive = New<engine::GameObject>("inactive");
    inactive->SetActive(false);
    auto child = New<engine::GameObject>("child", &inactive->GetTransform());
    child->AddComponent<AwakeCounter>(awakeCalls);
    app->DestroyGameObject(child);
    world.RunFrame(0);
    EXPECT_EQ(inactive->GetTransform().ChildCount(), 0);
    EXPECT_EQ(awakeCalls, 0);
}

}
}
