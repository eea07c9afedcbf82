/*
 * Runs small scenes in a real World and compares the calls that components and systems get with an
 * expected log. CallRecorder and SystemRecorder write each call as text, and a recorder can run an
 * action inside one chosen call to change the scene at an awkward moment. The SceneGraph fixture
 * owns the log and the world, and its Frame() and During() return what one frame or one change
 * recorded. Other tests cover hierarchy, time, coroutines, transforms, threads and random numbers.
 * The last two build their own World, because they check what its destruction does.
 */
#include "engine/scene/Prefab.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

using CallLog = std::vector<std::string>;

/// Records its calls, and runs `act` once inside the call named by `when`.
struct CallRecorder : Component {
    // Refers to the log of the test, which must outlive the component, since destruction is
    // recorded as well.
    CallLog& calls;
    std::string name;
    std::string when;
    std::function<void(CallRecorder&)> act;

    CallRecorder(CallLog& calls, std::string name, std::string when = {}, std::function<void(CallRecorder&)> act = {})
        : calls(calls), name(std::move(name)), when(std::move(when)), act(std::move(act)) {}
    void Record(const std::string& call) {
        calls.push_back(name + " " + call);
        // The call is logged before the action, so whatever the action causes comes after it. The
        // exchange empties `act` first, so a nested call of the same name can't run it twice, and
        // the function lives on in a temporary even if it destroys this component.
        if (call == when && act) std::exchange(act, nullptr)(*this);
    }
    void Awake() override { Record("awake"); }
    void OnEnable() override { Record("enable"); }
    void Start() override { Record("start"); }
    void FixedUpdate() override { Record("fixed"); }
    void Update() override { Record("update"); }
    void LateUpdate() override { Record("late"); }
    void OnDisable() override { Record("disable"); }
    void OnDestroy() override { Record("destroy"); }
    void OnApplicationQuit() override { Record("quit"); }
    void OnMessage(std::string_view message, const std::any& value) override {
        // The value must hold a std::string; with another type any_cast throws.
        Record(std::string(message) + std::any_cast<std::string>(value));
    }
};

/// Records the calls that only classes which override them get.
struct EventRecorder : CallRecorder {
    using CallRecorder::CallRecorder;
    void OnLayerChanged() override { Record("layer"); }
    void OnHierarchyChanged() override { Record("hierarchy"); }
    void OnRenderObject() override { Record("render object"); }

private:
    // Private overrides count as well: the call goes through Component's own function, and C++
    // checks access there and not here.
    void OnPreCull() override { Record("pre-cull"); }
};

/// Records its phases in the log of the test that creates it.
template <SystemSlot OwnSlot> struct SystemRecorder : WorldSystem {
    static constexpr SystemSlot Slot = OwnSlot;
    // Must be set right after the system is created. An empty std::function throws when called,
    // and from the destructor that would end the program.
    std::function<void(const std::string&)> record;

    ~SystemRecorder() override { record("destroy"); }
    void OnFrameBegin() override { record("begin"); }
    void OnFixedStep() override { record("step"); }
    void OnBeforeUpdate() override { record("before update"); }
    void OnAfterLateUpdate() override { record("after late"); }
    // Tells frames that are drawn from those that only pass through the render phase.
    void OnRender() override { record(World::Current().DrawsThisFrame() ? "draw" : "render"); }
    void OnFrameEnd() override { record("end"); }
};

// Isn't a Component itself, so a search for it has to look at the real class of each component.
struct IFeeder : virtual game::Shared {
    virtual int Food() const = 0;
};
struct Feeder : Component, IFeeder {
    int Food() const override { return 3; }
};

// Gives each test a fresh world. The log is declared before the world and so destroyed after it,
// because components still record their last calls while the world goes down.
struct SceneGraph : testing::Test {
    CallLog calls;
    game::TempFolder folder;
    World world{Application::Below(folder.path)};

    // Attaches a recorder that writes to `calls`. On an active object its awake and enable are
    // logged before this returns.
    Ref<CallRecorder> Add(const Ref<GameObject>& object, std::string name, std::string when = {},
                          std::function<void(CallRecorder&)> act = {}) {
        return object->AddComponent<CallRecorder>(calls, std::move(name), std::move(when), std::move(act));
    }
    // Clears the log first, so the result holds this frame alone. The default of 0.001 s is far
    // below the fixed step of 0.02 s, so a few such frames bring no "fixed" call.
    CallLog Frame(float seconds = 0.001f) {
        calls.clear();
        world.RunFrame(seconds);
        return calls;
    }
    // Like Frame, but for calls made directly by a change, without running a frame.
    template <class F> CallLog During(F&& change) {
        calls.clear();
        change();
        return calls;
    }
};

}

TEST_F(SceneGraph, ComponentsGetTheirCallsInOrder) {
    auto fish = New<GameObject>("fish");
    Add(fish, "a");
    EXPECT_EQ(calls, (CallLog{"a awake", "a enable"}));
    // 0.02 s holds exactly one fixed step, and start comes before it. The next frame brings the
    // time to 0.03 s, short of the second step at 0.04 s.
    EXPECT_EQ(Frame(0.02f), (CallLog{"a start", "a fixed", "a update", "a late"}));
    EXPECT_EQ(Frame(0.01f), (CallLog{"a update", "a late"}));
    // Destroy only marks the object. Its disable and destroy calls wait for the end of the next
    // frame.
    EXPECT_EQ(During([&] { Object::Destroy(fish); }), CallLog{});
    EXPECT_EQ(Frame(), (CallLog{"a disable", "a destroy"})) << "a destroyed object gets no updates";
    EXPECT_EQ(Frame(), CallLog{});
}

TEST_F(SceneGraph, SystemsRunBetweenTheComponentsCalls) {
    using Physics = SystemRecorder<SystemSlot::Physics>;
    // FindSystem only looks, while GetSystem creates the system if it isn't there yet.
    EXPECT_FALSE(world.FindSystem<Physics>());
    world.GetSystem<Physics>().record = [this](auto& phase) {
        calls.push_back(phase);
        // The error ends this system's step but not the frame: it is logged, and the later phases
        // still run.
        if (phase == "step") throw game::Error("stuck");
    };
    // The component destroys itself in its late update, but its calls for that come near the end
    // of the frame. Its coroutine can therefore still resume after rendering.
    auto recorder = Add(New<GameObject>(), "a", "late", [](auto& self) { Object::Destroy(&self); });
    // Waits are taken from the back: first the fixed step, then the frame end, then done. The
    // first run happens inside StartCoroutine, and Frame clears it from the log, which leaves two
    // entries.
    recorder->StartCoroutine([this, waits = std::vector{Wait::Done(), Wait::FrameEnd(), Wait::FixedStep()}]() mutable {
        calls.push_back("coroutine");
        auto wait = waits.back();
        waits.pop_back();
        return wait;
    });
    world.log.SetPrinted(false);
    EXPECT_EQ(Frame(0.02f), (CallLog{"begin", "a start", "a fixed", "step", "coroutine", "before update", "a update", "a late",
                                     "after late", "render", "coroutine", "a disable", "a destroy", "end"}));
    EXPECT_EQ(world.log.Count(LogKind::Error, "stuck"), 1);
}

TEST_F(SceneGraph, DrawModeDecidesWhichFramesAreDrawn) {
    world.GetSystem<SystemRecorder<SystemSlot::View>>().record = [this](auto& phase) { calls.push_back(phase); };
    // Runs one frame in the given mode and tells whether it was drawn exactly once.
    auto draws = [this](DrawMode mode, bool requested) {
        world.drawMode = mode;
        if (requested) world.RequestDrawnFrame();
        return std::ranges::count(Frame(), "draw") == 1;
    };
    EXPECT_FALSE(draws(DrawMode::Off, true));
    EXPECT_TRUE(draws(DrawMode::OnRequest, true));
    // The frame before was requested and drawn, so a request that stayed on would show here.
    EXPECT_FALSE(draws(DrawMode::OnRequest, false)) << "a request lasts for one frame";
    EXPECT_TRUE(draws(DrawMode::EveryFrame, false));
}

TEST_F(SceneGraph, NotifyReachesRunningComponentsThatOverrideTheCall) {
    auto camera = New<GameObject>();
    Add(camera, "plain");
    // CallRecorder doesn't override OnPreCull, so the object has no receiver for it yet.
    EXPECT_FALSE(camera->Receives(Component::PreCullCall));
    // Removes itself and adds another receiver while Notify is going through the list. After the
    // first line only captured variables are used, as `self` is gone from the scene.
    camera->AddComponent<EventRecorder>(calls, "a", "pre-cull", [&](CallRecorder& self) {
        Object::DestroyImmediate(&self);
        camera->AddComponent<EventRecorder>(calls, "added");
    });
    // The exception must not keep "c" from its call.
    camera->AddComponent<EventRecorder>(calls, "b", "pre-cull", [](CallRecorder&) { throw game::Error("blind"); });
    camera->AddComponent<EventRecorder>(calls, "disabled")->SetEnabled(false);
    camera->AddComponent<EventRecorder>(calls, "c");
    EXPECT_TRUE(camera->Receives(Component::PreCullCall));
    EXPECT_FALSE(camera->Receives(Component::RenderImageCall));

    world.log.SetPrinted(false);
    // "added" wakes at once but isn't notified in the pass that created it, and the disabled
    // component is left out.
    EXPECT_EQ(During([&] { camera->Notify(Component::PreCullCall, [](Component& component) { component.OnPreCull(); }); }),
              (CallLog{"a pre-cull", "a disable", "a destroy", "added awake", "added enable", "b pre-cull", "c pre-cull"}));
    EXPECT_EQ(During([&] { camera->SetLayer(31); }), (CallLog{"b layer", "c layer", "added layer"}));
    // Layers go from 0 to 31, so 32 is the first one refused.
    EXPECT_THROW(camera->SetLayer(32), game::ArgumentRangeError);
    world.RunFrame(0);
    EXPECT_EQ(During([&] { world.CallRenderObjects(); }), (CallLog{"b render object", "c render object", "added render object"}));
}

TEST_F(SceneGraph, ObjectsBelongToTheSceneOfTheirRoot) {
    auto first = world.scenes.GetActiveScene();
    auto tank = New<GameObject>("tank");
    auto second = world.scenes.CreateScene("build", ScenePhysics::Own);
    // New root objects go to the active scene, and creating a scene doesn't make it active. Hence
    // "tank" is in the first scene, "stone" and "scrap" in the second.
    world.scenes.SetActiveScene(second);
    auto stone = New<GameObject>("stone");
    auto scrap = New<GameObject>("scrap");
    auto moss = New<GameObject>("moss", &stone->GetTransform());
    moss->AddComponent<EventRecorder>(calls, "moss");
    EXPECT_EQ(moss->GetScene(), second);
    // Only a root can be moved, since a child belongs to the scene of its root.
    EXPECT_THROW(world.scenes.MoveGameObjectToScene(*moss, first), game::ArgumentError);

    // "moss" isn't moved itself, but it is told because something above it changed.
    EXPECT_EQ(During([&] { world.scenes.MoveGameObjectToScene(*stone, first); }), CallLog{"moss hierarchy"});
    EXPECT_EQ(During([&] { moss->GetTransform().SetParent(nullptr); }), CallLog{"moss hierarchy"});
    EXPECT_EQ(moss->GetScene(), first) << "a detached child stays in its parent's scene";

    // Only "scrap" is still in the second scene by now. It dies with the scene at once, and the
    // first scene becomes the active one.
    world.scenes.UnloadScene(second);
    EXPECT_FALSE(Alive(scrap));
    EXPECT_TRUE(Alive(tank) && Alive(stone) && Alive(moss));
    EXPECT_EQ(world.scenes.GetActiveScene(), first);
    EXPECT_THROW(world.scenes.SetActiveScene(second), game::ArgumentError);
    // The last scene can't be unloaded, so there is always one for new objects.
    EXPECT_THROW(world.scenes.UnloadScene(first), game::ArgumentError);
}

TEST_F(SceneGraph, ActivityFollowsTheParents) {
    auto tank = New<GameObject>("tank");
    tank->SetActive(false);
    auto fish = New<GameObject>("fish", &tank->GetTransform());
    auto fin = Add(fish, "fin");
    Add(tank, "tank");
    EXPECT_EQ(Frame(), CallLog{}) << "nothing wakes in an inactive object";
    // Waking goes from the parent down, although "fin" was added first. Switching off goes the
    // other way, so children stop while their parent is still running.
    EXPECT_EQ(During([&] { tank->SetActive(true); }), (CallLog{"tank awake", "tank enable", "fin awake", "fin enable"}));
    EXPECT_EQ(During([&] { tank->SetActive(false); }), (CallLog{"fin disable", "tank disable"}));
    // The object is inactive and "fin" has been disabled already, so this only decides that it
    // stays silent when the tank comes back.
    fin->SetEnabled(false);
    EXPECT_EQ(During([&] { tank->SetActive(true); }), (CallLog{"tank enable"}));
    EXPECT_EQ(Frame(), (CallLog{"tank start", "tank update", "tank late"}));
    // Awake runs once in a component's life, so only enable follows here.
    EXPECT_EQ(During([&] { fin->SetEnabled(true); }), (CallLog{"fin enable"}));

    tank->SetActive(false);
    // "fish" is active itself and was held back only by its parent. Without the parent it counts
    // as active.
    EXPECT_EQ(During([&] { fish->GetTransform().SetParent(nullptr); }), (CallLog{"fin enable"})) << "reparenting can activate an object";
    EXPECT_FALSE(tank->IsActiveInHierarchy());
    EXPECT_TRUE(fin->IsActiveAndEnabled());
}

TEST_F(SceneGraph, ATreesVersionFollowsWhatItHolds) {
    auto root = New<GameObject>();
    auto parent = New<GameObject>("parent", &root->GetTransform());
    auto other = New<GameObject>();
    Ref<GameObject> child;
    Ref<CallRecorder> component;
    struct Change {
        const char* name;
        std::function<void()> make;
        // Whether the tree below `root` has to show a new version. Changes that do nothing, only
        // move an object in space or happen in another tree must leave it alone.
        bool isSeen = true;
    };
    // The changes build on each other and must stay in this order. For example, "changed
    // elsewhere" needs the child to be under `other`, and "reordered" needs it to be second under
    // `root`, after "parent".
    const Change changes[] = {
        {"created", [&] { child = New<GameObject>("child", &parent->GetTransform()); }},
        {"component added", [&] { component = Add(child, "component"); }},
        {"component disabled", [&] { component->SetEnabled(false); }},
        {"component disabled again", [&] { component->SetEnabled(false); }, false},
        {"deactivated", [&] { child->SetActive(false); }},
        {"moved",
         [&] {
             child->GetTransform().SetPosition({1, 2, 3});
         },
         false},
        {"moved away", [&] { child->GetTransform().SetParent(&other->GetTransform()); }},
        {"changed elsewhere", [&] { child->SetActive(true); }, false},
        {"moved back", [&] { child->GetTransform().SetParent(&root->GetTransform()); }},
        {"reordered", [&] { child->GetTransform().SetSiblingIndex(0); }},
        {"component destroyed", [&] { Object::Destroy(component); }},
        {"destroyed", [&] { Object::Destroy(child); }},
        {"destroyed at once", [&] { Object::DestroyImmediate(parent); }},
    };
    for (auto& change : changes) {
        // Versions are compared for being different and not for being greater, and no frame runs
        // in between, so a change must show at once.
        auto version = root->GetTransform().TreeVersion();
        change.make();
        EXPECT_EQ(root->GetTransform().TreeVersion() != version, change.isSeen) << change.name;
    }
}

TEST_F(SceneGraph, DestroyedObjectsAreNotAliveAndSafeToQuery) {
    auto tank = New<GameObject>("tank");
    auto fish = New<GameObject>("fish", &tank->GetTransform());
    auto plant = New<GameObject>("plant", &tank->GetTransform());
    auto fin = Add(fish, "fin");
    auto leaf = Add(plant, "leaf");
    WeakRef<GameObject> watched = fish;

    Object::Destroy(tank);
    // Destroying the tank marks everything below it in the same call, and a WeakRef sees that too.
    EXPECT_FALSE(Alive(tank) || Alive(fish) || Alive(fin) || Alive(watched));
    EXPECT_FALSE(FindObjectOfType<CallRecorder>());
    // An object marked for destruction takes no new components.
    EXPECT_THROW(fish->AddComponent<Feeder>(), game::InvalidOperationError);
    // Leaving the dying parent before the frame ends takes the mark off "plant" and its component.
    plant->GetTransform().SetParent(nullptr);
    EXPECT_TRUE(Alive(leaf)) << "a child reparented before the frame ends survives";

    // "leaf" lives on as usual, while "fin" never starts and gets only its last two calls.
    EXPECT_EQ(Frame(), (CallLog{"leaf start", "leaf update", "leaf late", "fin disable", "fin destroy"}));
    EXPECT_FALSE(Alive(fish) || Alive(fin));
    EXPECT_THROW(fin->GetGameObject(), game::NullReferenceError);
    EXPECT_FALSE(fish->GetTransform().Parent());
    // This was the last strong reference to the fish. `tank` and `fin` are still held, so neither
    // a parent nor a component may keep it in memory.
    fish = {};
    EXPECT_FALSE(watched.Lock()) << "a reference to the parent doesn't keep the child allocated";
    // A transform can't be destroyed apart from its object.
    EXPECT_THROW(Object::Destroy(&plant->GetTransform()), game::ArgumentError);

    // Destroying a component leaves its object alive.
    Object::Destroy(leaf);
    EXPECT_EQ(Frame(), (CallLog{"leaf disable", "leaf destroy"}));
    EXPECT_TRUE(Alive(plant));
    EXPECT_FALSE(plant->GetComponent<CallRecorder>());
}

TEST_F(SceneGraph, CallbacksMayChangeTheScene) {
    struct Case {
        std::string when;
        std::function<void(CallRecorder& self, CallRecorder& other)> act;
        // The calls expected in the frame where `act` runs. An object destroyed by another gets no
        // further updates: with Destroy its last calls come at the end of the frame, with
        // DestroyImmediate right there. A component added during update waits for the next frame
        // to start, and an exception in "a" doesn't hold back "b".
        CallLog frame;
    };
    // clang-format off
    const Case cases[] = {
        {"update", [](auto&, auto& other) { Object::Destroy(&other.GetGameObject()); },
                   {"a update", "a late", "b disable", "b destroy"}},
        {"update", [](auto&, auto& other) { Object::DestroyImmediate(&other.GetGameObject()); },
                   {"a update", "b disable", "b destroy", "a late"}},
        {"update", [](auto& self, auto&) { Object::DestroyImmediate(&self.GetGameObject()); },
                   {"a update", "a disable", "a destroy", "b update", "b late"}},
        {"update", [](auto&, auto& other) { other.SetEnabled(false); },
                   {"a update", "b disable", "a late"}},
        {"update", [](auto& self, auto&) { New<GameObject>()->AddComponent<CallRecorder>(self.calls, "c"); },
                   {"a update", "c awake", "c enable", "b update", "a late", "b late"}},
        {"late",   [](auto& self, auto&) { self.GetGameObject().SetActive(false); },
                   {"a update", "b update", "a late", "a disable", "b late"}},
        {"late",   [](auto&, auto&) { throw game::Error("stung"); },
                   {"a update", "b update", "a late", "b late"}},
    };
    // clang-format on
    world.log.SetPrinted(false);
    for (auto& one : cases) {
        auto objects = {New<GameObject>("a"), New<GameObject>("b")};
        auto a = Add(*objects.begin(), "a"), b = Add(*(objects.begin() + 1), "b");
        // Uses up the start calls. The action is set only afterwards, so that it runs in the frame
        // that is compared.
        world.RunFrame(0);
        a->when = one.when;
        // Holds a counted reference to `b`, so the action can still reach it after it has been
        // destroyed.
        a->act = [&one, b](CallRecorder& self) { one.act(self, *b); };
        EXPECT_EQ(Frame(0), one.frame) << "case " << &one - cases;
        // Empties the scene, so that the next case starts with nothing but its own two objects.
        world.UnloadScene();
        world.RunFrame(0);
        EXPECT_TRUE(world.RootObjects().empty());
    }
    EXPECT_EQ(world.log.Count(LogKind::Error, "CallRecorder: stung"), 1);
}

TEST_F(SceneGraph, CallbacksMayDisableOrDestroyTheirOwnObject) {
    auto fish = New<GameObject>("fish");
    // Disabled within its own awake, "a" must not be enabled afterwards.
    Add(fish, "a", "awake", [](CallRecorder& self) { self.SetEnabled(false); });
    // "b" has just been enabled when it switches its object off, so a disable has to answer that
    // enable.
    Add(fish, "b", "enable", [](CallRecorder& self) { self.GetGameObject().SetActive(false); });
    EXPECT_EQ(calls, (CallLog{"a awake", "b awake", "b enable", "b disable"}));
    Add(New<GameObject>("twin"), "c", "awake", [](CallRecorder& self) { Object::Destroy(&self.GetGameObject()); });
    // The awake was logged before Frame cleared the log. Since "c" was never enabled, there is no
    // disable before its destroy.
    EXPECT_EQ(Frame(), (CallLog{"c destroy"})) << "never enabled, never started";

    auto parent = New<GameObject>("parent");
    // Creates an object while others are being destroyed at the end of the frame. It must become a
    // normal root and not get lost.
    Add(New<GameObject>("child", &parent->GetTransform()), "d", "destroy", [](CallRecorder&) { New<GameObject>("late"); });
    Object::Destroy(parent);
    world.RunFrame(0);
    EXPECT_EQ(world.RootObjects().back()->name, "late");
}

TEST_F(SceneGraph, FixedStepsKeepUpWithGameTime) {
    int steps = 0;
    struct Counter : Component {
        int& steps;
        explicit Counter(int& steps) : steps(steps) {}
        void FixedUpdate() override {
            ++steps;
            // During a fixed step, the time functions report the fixed step and the fixed clock
            // instead of those of the frame.
            EXPECT_EQ(Time::DeltaTime(), 0.02f);
            EXPECT_FLOAT_EQ(Time::Now(), float(World::Current().clock.fixedTime));
        }
        // Fixed time may catch up with game time but never get ahead of it.
        void Update() override { EXPECT_GE(Time::NowAsDouble(), World::Current().clock.fixedTime); }
    };
    New<GameObject>()->AddComponent<Counter>(steps);
    struct Case {
        int frames;
        float seconds, scale;
        // Expected steps of 0.02 s: 60 frames of 1/60 s make one second, so 50 steps, and a scale
        // of 2 doubles them. One frame of 60 s gives only about 16 steps, or 0.32 s, because long
        // frames are cut short. Negative time counts as none.
        int steps;
    };
    // clang-format off
    const Case cases[] = {
        {.frames = 100, .seconds = 0.02f,     .scale = 1, .steps = 100},
        {.frames = 60,  .seconds = 1 / 60.0f, .scale = 1, .steps = 50},
        {.frames = 3,   .seconds = 0.05f,     .scale = 1, .steps = 7},
        {.frames = 1,   .seconds = 0.01f,     .scale = 1, .steps = 1},
        {.frames = 10,  .seconds = 0.02f,     .scale = 0, .steps = 0},
        {.frames = 10,  .seconds = 0.02f,     .scale = 2, .steps = 20},
        {.frames = 1,   .seconds = 60,        .scale = 1, .steps = 16},
        {.frames = 1,   .seconds = -5,        .scale = 1, .steps = 0},
    };
    // clang-format on
    for (auto [frames, seconds, scale, expected] : cases) {
        steps = 0;
        Time::SetTimeScale(scale);
        world.RunFrames(frames, seconds);
        // The clock runs on through all cases, so time left over from one may add a step to the
        // next. Hence the tolerance of 1.
        EXPECT_NEAR(steps, expected, 1) << frames << " frames of " << seconds;
    }
    // The frame counts of the cases add up: 100 + 60 + 3 + 1 + 10 + 10 + 1 + 1.
    EXPECT_EQ(Time::FrameCount(), 186);
    // Unscaled time ignores both the scale and the cut for long frames, so the full 60 s count.
    // The frame of -5 s adds nothing.
    EXPECT_NEAR(Time::UnscaledNow(), 2 + 1 + 0.15f + 0.01f + 0.2f + 0.2f + 60, 1e-3);
}

TEST_F(SceneGraph, ComponentsAreFoundByClassAndInterface) {
    auto tank = New<GameObject>("tank");
    auto shelf = New<GameObject>("shelf", &tank->GetTransform());
    auto feeder = shelf->AddComponent<Feeder>();
    EXPECT_EQ(shelf->GetComponent<IFeeder>()->Food(), 3);
    // GetComponent looks only at the object itself; the children need their own call.
    EXPECT_FALSE(tank->GetComponent<IFeeder>());
    EXPECT_EQ(tank->GetComponentInChildren<IFeeder>(), feeder);
    // The search through the parents begins with the object itself, so it finds the shelf's own
    // transform.
    EXPECT_EQ(shelf->GetComponentInParent<Transform>().Get(), &shelf->GetTransform());
    // Two transforms and the feeder, as a transform is a component too.
    EXPECT_EQ(tank->GetComponentsInChildren<Component>().size(), 3u);
    EXPECT_EQ(FindObjectOfType<Feeder>(), feeder);

    shelf->SetActive(false);
    // Inactive objects are left out unless the caller passes true.
    EXPECT_FALSE(FindObjectOfType<Feeder>());
    EXPECT_EQ(FindObjectsOfType<IFeeder>(true).size(), 1u);

    Add(tank, "a");
    EXPECT_EQ(During([&] { tank->SendMessage("hello", std::string("!")); }), CallLog{"a hello!"});
}

TEST_F(SceneGraph, PrefabComponentsWakeAfterAllAreAdded) {
    Prefab prefab("fish", [&](GameObject& fish) {
        // "body" is added first, yet it finds the feeder in its awake. That works only if waking
        // waits until the whole object has been built.
        fish.AddComponent<CallRecorder>(calls, "body", "awake",
                                        [](CallRecorder& self) { EXPECT_TRUE(self.GetGameObject().GetComponent<Feeder>()); });
        fish.AddComponent<Feeder>();
    });
    auto fish = prefab.Instantiate();
    EXPECT_EQ(calls, (CallLog{"body awake", "body enable"}));
    EXPECT_EQ(fish->name, "fish");

    Ref<GameObject> sleeper;
    EXPECT_EQ(During([&] { sleeper = prefab.InstantiateInactive(&fish->GetTransform()); }), CallLog{});
    // The setup function runs anew for each instance, so they share no components.
    EXPECT_NE(sleeper->GetComponent<Feeder>(), fish->GetComponent<Feeder>());
    EXPECT_EQ(During([&] { sleeper->SetActive(true); }), (CallLog{"body awake", "body enable"}));

    // An error in the setup reaches the caller, and the half-built object must not stay behind.
    // The only root left is `fish`, because `sleeper` is its child.
    EXPECT_THROW(Prefab("broken", [](GameObject&) { throw game::ArgumentError("no mesh"); }).Instantiate(), game::ArgumentError);
    world.RunFrame(0);
    EXPECT_EQ(world.RootObjects().size(), 1u);
}

TEST_F(SceneGraph, CoroutinesResumeWhenTheirWaitEnds) {
    auto fish = New<GameObject>("fish");
    auto owner = fish->AddComponent<Feeder>();
    // Starts a routine that logs its name with a step number and then returns the next wait of the
    // list, or Done after the last. Step 0 runs inside StartCoroutine.
    auto run = [&](std::string name, std::vector<Wait> waits) {
        return owner->StartCoroutine(
            [&, name, waits, step = std::size_t(0)]() mutable {
                calls.push_back(name + std::to_string(step));
                return step < waits.size() ? waits[step++] : Wait::Done();
            },
            name);
    };
    world.RunFrame(0);
    run("f", {Wait::NextFrame(), Wait::NextFrame()});
    run("x", {Wait::FixedStep(), Wait::FrameEnd()});
    run("s", {Wait::Seconds(0.06f)});
    run("r", {Wait::RealSeconds(0.06f)});
    auto inner = run("i", {Wait::NextFrame(), Wait::NextFrame()});
    run("o", {Wait::For(inner)});
    EXPECT_EQ(calls, (CallLog{"f0", "x0", "s0", "r0", "i0", "o0"}));
    // At half speed a frame of 0.04 s moves game time by 0.02 s, which is one fixed step.
    Time::SetTimeScale(0.5f);
    EXPECT_EQ(Frame(0.04f), (CallLog{"x1", "f1", "i1", "x2"}));
    // After 0.08 s of real time "r" is due, while "s" has had 0.04 s of game time and needs 0.06.
    // "o" resumes in the same frame in which the routine it waits for ends.
    EXPECT_EQ(Frame(0.04f), (CallLog{"f2", "r1", "i2", "o1"}));
    EXPECT_FALSE(inner->IsRunning());
    EXPECT_EQ(Frame(0.04f), CallLog{"s1"});
    EXPECT_EQ(Frame(0.04f), CallLog{});
}

TEST_F(SceneGraph, CoroutinesStopWithTheirComponent) {
    auto fish = New<GameObject>("fish");
    auto owner = fish->AddComponent<Feeder>();
    auto held = New<Feeder>();
    auto endless = [this, held] {
        calls.push_back("step");
        return Wait::NextFrame();
    };
    auto byName = owner->StartCoroutine(endless, "swim");
    // No routine has this name, so "swim" must go on.
    owner->StopCoroutine("sleep");
    EXPECT_EQ(Frame(), CallLog{"step"});
    owner->StopCoroutine("swim");
    EXPECT_EQ(Frame(), CallLog{});

    auto bySwitch = owner->StartCoroutine(endless);
    owner->SetEnabled(false);
    EXPECT_EQ(Frame(), CallLog{"step"}) << "a disabled component's routine keeps running";
    // Unlike disabling the component, switching off its object ends the routine for good.
    fish->SetActive(false);
    EXPECT_EQ(Frame(), CallLog{});
    world.log.SetPrinted(false);
    // On an inactive object no routine starts: the caller gets null and an error is logged.
    EXPECT_FALSE(owner->StartCoroutine(endless));
    EXPECT_EQ(world.log.Count(LogKind::Error), 1);

    fish->SetActive(true);
    // The routine fails in its very first step, inside StartCoroutine. The caller still gets a
    // routine, one that has already ended.
    auto byFailure = owner->StartCoroutine([]() -> Wait { throw game::Error("lost"); });
    auto byEnd = owner->StartCoroutine(endless);
    Object::Destroy(fish);
    world.RunFrame(0);
    for (auto& routine : {byName, bySwitch, byFailure, byEnd}) EXPECT_FALSE(routine->IsRunning());
    EXPECT_EQ(Frame(), CallLog{});
}

TEST_F(SceneGraph, TransformsFollowTheirParents) {
    auto near = [](const Vector3& a, const Vector3& b) { return Vector3::Distance(a, b) < 1e-4f; };
    auto room = New<GameObject>("room"), tank = New<GameObject>("tank", &room->GetTransform()),
         fish = New<GameObject>("fish", &tank->GetTransform());
    auto &r = room->GetTransform(), &t = tank->GetTransform(), &f = fish->GetTransform();
    r.SetLocalPositionAndRotation({10, 0, 0}, Quaternion::Euler(0, 90, 0));
    r.SetLocalScale({2, 2, 2});
    t.SetLocalPosition({0, 1, 0});
    f.SetLocalPosition({0, 0, 3});
    // The fish is at (0, 1, 3) within the room. Doubled that is (0, 2, 6), the turn of 90 degrees
    // about y makes it (6, 2, 0), and the room's position adds 10 to x.
    EXPECT_TRUE(near(f.Position(), {16, 2, 0}));
    EXPECT_TRUE(near(f.Forward(), Vector3::right));
    auto version = f.Version();
    // Reading doesn't change the version, but a move of any parent does.
    EXPECT_EQ(f.Version(), version);
    r.SetPosition({0, 0, 0});
    EXPECT_NE(f.Version(), version);
    EXPECT_TRUE(near(f.Position(), {6, 2, 0})) << "a move reaches everything below";

    f.SetPosition({1, 2, 3});
    EXPECT_TRUE(near(f.Position(), {1, 2, 3}));
    EXPECT_TRUE(near(f.TransformPoint(f.InverseTransformPoint({7, 8, 9})), {7, 8, 9}));
    Vector3 points[] = {{7, 8, 9}};
    f.InverseTransformPoints(points);
    EXPECT_TRUE(near(points[0], f.InverseTransformPoint({7, 8, 9})));

    f.SetParent(nullptr);
    // Without a second argument SetParent keeps the place in the world, so the room's scale and
    // turn now appear in the fish's own values.
    EXPECT_TRUE(near(f.Position(), {1, 2, 3}) && near(f.LocalScale(), {2, 2, 2}) && near(f.EulerAngles(), {0, 90, 0}));
    // With false the local values stay as they are, and the fish moves in the world.
    f.SetParent(&t, false);
    EXPECT_TRUE(near(f.LocalPosition(), {1, 2, 3}));
    // The fish is below the room, so this would close a circle.
    EXPECT_THROW(r.SetParent(&f), game::ArgumentError);

    world.log.SetPrinted(false);
    f.SetPosition({std::nanf(""), 0, 0});
    f.SetLocalRotation({0, 0, 0, 0});
    // The position with NaN was refused, and the rotation of length 0 became the identity.
    EXPECT_TRUE(near(f.LocalPosition(), {1, 2, 3}));
    EXPECT_EQ(f.LocalRotation(), Quaternion::identity);
    r.SetLocalScale({0, 0, 0});
    f.SetPosition({5, 5, 5});
    // A NaN or an infinity in any axis would carry over to the sum, so one check covers all three.
    EXPECT_TRUE(std::isfinite(f.LocalPosition().Sum())) << "a parent with scale 0 produces no NaN";
}

TEST_F(SceneGraph, ChildrenHaveAnOrderAndNames) {
    auto list = New<GameObject>("list");
    auto& parent = list->GetTransform();
    for (auto name : {"a", "b", "c"}) New<GameObject>(name, &parent);
    // Find returns the transform of "b", so "deep" is a grandchild of "list".
    New<GameObject>("deep", parent.Find("b"));
    auto order = [&] {
        std::string names;
        for (int i = 0; i < parent.ChildCount(); ++i) names += parent.GetChild(i).GetGameObject().name;
        return names;
    };
    parent.Find("a")->SetAsLastSibling();
    EXPECT_EQ(order(), "bca");
    parent.Find("a")->SetAsFirstSibling();
    EXPECT_EQ(order(), "abc");
    // The index counts after the move: "a" leaves the front and ends up second.
    parent.Find("a")->SetSiblingIndex(1);
    EXPECT_EQ(order(), "bac");
    EXPECT_EQ(parent.Find("c")->SiblingIndex(), 2);
    EXPECT_TRUE(parent.Find("b/deep"));
    // A name alone finds only direct children. Deeper ones need the path, and a path with an empty
    // last part finds nothing.
    EXPECT_FALSE(parent.Find("deep") || parent.Find("b/none") || parent.Find("a/"));
    EXPECT_THROW(parent.GetChild(3), game::IndexError);
}

TEST_F(SceneGraph, ObjectsBelongToTheMainThread) {
    auto fish = New<GameObject>("fish");
    // Joined at once, so the references to local variables stay valid and the checks after it see
    // a finished thread.
    std::thread([&] {
        EXPECT_FALSE(world.IsMainThread());
        EXPECT_THROW(New<GameObject>(), game::MainThreadRequiredException);
        EXPECT_THROW(Object::Destroy(fish), game::MainThreadRequiredException);
        // Logging, unlike the calls above, is allowed from other threads.
        Debug::Log("from afar");
    }).join();
    EXPECT_TRUE(Alive(fish));
    EXPECT_EQ(world.log.Entries(), (std::vector<LogEntry>{{LogKind::Info, "from afar"}}));
}

TEST_F(SceneGraph, RandomNumbersFollowTheirSeed) {
    // Only the results of Value are compared, but the other calls draw in between. They must use
    // up the same amount of numbers each time, or the sequences would drift apart.
    auto draw = [] {
        std::vector<float> numbers;
        for (int i = 0; i < 1000; ++i) {
            numbers.push_back(Random::Value());
            EXPECT_TRUE(numbers.back() >= 0 && numbers.back() < 1);
            auto whole = Random::Range(-2, 3);
            // The upper end is excluded for whole numbers, so the range is -2 to 2.
            EXPECT_TRUE(whole >= -2 && whole < 3);
            EXPECT_NEAR(Random::OnUnitSphere().Magnitude(), 1, 1e-5);
            EXPECT_LE(Random::InsideUnitCircle().Magnitude(), 1.00001f);
        }
        return numbers;
    };
    Random::InitState(7);
    auto first = draw();
    EXPECT_NE(first, draw());
    Random::InitState(7);
    EXPECT_EQ(first, draw());
    // An empty range gives its lower end.
    EXPECT_EQ(Random::Range(5, 5), 5);
}

TEST(World, DestroysItsSystemsAfterItsObjectsInReverseOrder) {
    CallLog calls;
    game::TempFolder folder;
    {
        World world(Application::Below(folder.path));
        // The view system is created first and still destroyed before the graphics system, so the
        // order comes from the slots and not from the time of creation.
        world.GetSystem<SystemRecorder<SystemSlot::View>>().record = [&](auto& phase) { calls.push_back("view " + phase); };
        world.GetSystem<SystemRecorder<SystemSlot::Graphics>>().record = [&](auto& phase) { calls.push_back("graphics " + phase); };
        New<GameObject>()->AddComponent<CallRecorder>(calls, "a");
        // Drops awake and enable, so the log begins with the end of the world at the closing
        // brace.
        calls.clear();
    }
    EXPECT_EQ(calls, (CallLog{"a quit", "a disable", "a destroy", "view destroy", "graphics destroy"}));
}

TEST(World, DestroysItsObjectsAndSavesPreferences) {
    CallLog calls;
    game::TempFolder folder;
    // Declared outside the block to hold the object beyond its world. It must then count as
    // destroyed.
    Ref<GameObject> outlived;
    {
        World world(Application::Below(folder.path));
        outlived = New<GameObject>("tank");
        outlived->AddComponent<CallRecorder>(calls, "a", "update", [](CallRecorder&) {
            // Quit doesn't cut the frame short: "b" still gets its update, and both get their late
            // update.
            World::Current().Quit();
            // Nothing here calls Save, so the value reaches the next world only if quitting writes
            // it.
            World::Current().playerPrefs.SetInt("visits", 2);
        });
        auto child = New<GameObject>("fish", &outlived->GetTransform());
        // Tries to create an object while the world is being destroyed, which must not disturb the
        // remaining calls.
        child->AddComponent<CallRecorder>(calls, "b", "destroy", [](CallRecorder&) { New<GameObject>("too late"); });
        world.log.SetPrinted(false);
        world.RunFrame(0);
        EXPECT_TRUE(world.application.isQuitting);
    }
    EXPECT_EQ(calls, (CallLog{"a awake", "a enable", "b awake", "b enable", "a start", "b start", "a update", "b update", "a late",
                              "b late", "a quit", "b quit", "b disable", "a disable", "b destroy", "a destroy"}));
    EXPECT_FALSE(Alive(outlived));
    // With the world gone, asking for the current one throws.
    EXPECT_THROW(World::Current(), game::NullReferenceError);
    World next(Application::Below(folder.path));
    EXPECT_EQ(next.playerPrefs.GetInt("visits"), 2) << "quitting saves the preferences";
}
