#include "core/ActionScheduler.h"
#include "core/AppServices.h"
#include "core/ContextBehaviour.h"
#include "core/ErrorReporter.h"
#include "core/TimestampProvider.h"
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

TEST_F(AppServicesTest, SpeaksForTheApplication) {
    std::string opened;
    world.application.openAddress = [&](auto& address) { opened = address; };
    app->OpenMail("help@example.org", "Fish & chips?", "10 % päť\n");
    EXPECT_EQ(opened, "mailto:help@example.org?subject=Fish%20%26%20chips%3F&body=10%20%25%20p%C3%A4%C5%A5%0A");

    EXPECT_EQ(app->GetRootDirectory(StorageRoot::TemporaryCache), world.application.temporaryCachePath);
    EXPECT_EQ(app->GetRootDirectory(StorageRoot::None), "");
    EXPECT_EQ(app->GetRootDirectory(StorageRoot(9)), "");
}

TEST_F(AppServicesTest, MakesAndDestroysSceneObjects) {
    struct Panel final : ContextBehaviour {};
    struct Root final : ContextBehaviour {
        explicit Root(ServiceContainer& services) { SetContext(services); }
    };
    app->GetGameObject().AddComponent<Root>(services);
    auto made = app->InstantiatePrefab(New<engine::Prefab>("panel", [](auto& object) { object.template AddComponent<Panel>(); }));
    EXPECT_EQ(&made->GetComponent<Panel>()->Context(), &services);
    EXPECT_FALSE(app->InstantiatePrefab({}));

    app->DestroyGameObject(made);
    app->DestroyGameObject(made);
    EXPECT_EQ(app->GetTransform().ChildCount(), 0);
    EXPECT_FALSE(engine::Alive(made));
}

TEST_F(AppServicesTest, DestroysWithoutWaking) {
    struct Sleeper final : engine::Component {
        explicit Sleeper(int& wakings) : wakings(wakings) {}
        void Awake() override { ++wakings; }
        int& wakings;
    };
    int wakings = 0;
    auto closed = New<engine::GameObject>("closed");
    closed->SetActive(false);
    auto inside = New<engine::GameObject>("inside", &closed->GetTransform());
    inside->AddComponent<Sleeper>(wakings);
    app->DestroyGameObject(inside);
    world.RunFrame(0);
    EXPECT_EQ(closed->GetTransform().ChildCount(), 0);
    EXPECT_EQ(wakings, 0);
}

}
}
