#include "core/SingletonBehaviour.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using engine::GameObject;

struct Panel final : ContextBehaviour {};
struct Lamp final : SingletonBehaviour<Lamp> {};

/// Provides a context and counts how often it is resolved.
struct Root final : ContextBehaviour {
    explicit Root(ServiceContainer& services) : services(services) {}
    ServiceContainer* ResolveContext() const override {
        ++resolveCalls;
        return &services;
    }
    ServiceContainer& services;
    mutable int resolveCalls = 0;
};

using ContextBehaviourTest = SceneTest;

TEST_F(ContextBehaviourTest, SearchesTheLinkThenItsObjectThenTheAncestors) {
    auto top = New<GameObject>();
    auto middle = New<GameObject>("middle", &top->GetTransform());
    auto bottom = New<GameObject>("bottom", &middle->GetTransform());
    auto panel = bottom->AddComponent<Panel>();
    auto neighbour = bottom->AddComponent<Panel>();
    auto between = middle->AddComponent<Panel>();

    EXPECT_EQ(panel->FindContext(), nullptr);
    EXPECT_THROW(panel->Context(), NullReferenceError);
    auto root = top->AddComponent<Root>(services);
    EXPECT_EQ(&panel->Context(), &services);
    EXPECT_EQ(&neighbour->Context(), &services);
    EXPECT_EQ(&between->Context(), &services);
    EXPECT_EQ(root->resolveCalls, 1);

    ServiceContainer others;
    auto linked = bottom->AddComponent<Panel>();
    linked->LinkContext(Add<Root>(others));
    EXPECT_EQ(&linked->Context(), &others);
    between->SetContext(others);
    EXPECT_EQ(&bottom->AddComponent<Panel>()->Context(), &services) << "a component of the same object comes before the ancestors";
}

TEST_F(ContextBehaviourTest, HasStartedAfterTheFirstFrame) {
    auto panel = Add<Panel>();
    EXPECT_FALSE(panel->HasStarted());
    world.RunFrame(0.01f);
    EXPECT_TRUE(panel->HasStarted());
}

TEST_F(ContextBehaviourTest, SingletonIsReusedAndNotCreatedWhileQuitting) {
    auto made = Lamp::GetInstance();
    EXPECT_EQ(Lamp::GetInstance(), made);
    engine::Object::DestroyImmediate(made);
    auto placed = Add<Lamp>();
    EXPECT_EQ(Lamp::GetInstance(), placed);

    world.Quit();
    EXPECT_EQ(Lamp::GetInstance(), placed);
    engine::Object::DestroyImmediate(placed);
    EXPECT_FALSE(Lamp::GetInstance());
    EXPECT_EQ(world.log.Count(engine::LogKind::Error, "Lamp"), 1);
}

}
}
