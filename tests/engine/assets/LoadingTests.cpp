/*
 * Checks how assets are loaded, shared and freed through two front ends, Addressables and
 * Resources, with small registered factories standing in for real content. The fixture registers
 * the same names with both and counts how often a Sand is built, which tells a shared asset from a
 * rebuilt one. Tests start loads, run frames by hand to let them finish, then use weak references
 * to see whether the object outlived its users. Addressables pairs loads with releases, whereas
 * Resources holds on to an object until told to unload.
 */
#include "base/Map.h"
#include "engine/assets/Texture2D.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/assets/loading/Resources.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

struct Sand : Object {
    Ref<Object> grain;
};
struct Gravel : Object {};

struct LoadListener : virtual game::Shared {
    std::vector<LoadStatus> heard;
    std::function<void()> then;

    void OnLoaded(const AssetHandle<Sand>& handle) {
        heard.push_back(handle.Status());
        // Emptying `then` before the call makes the action run once, even if it throws or leads to
        // another notification.
        if (then) std::exchange(then, nullptr)();
    }
    void Listen(const AssetHandle<Sand>& handle) { handle.OnCompleted(game::Bind<&LoadListener::OnLoaded>(this)); }
};

struct AssetLoading : game::SceneTest {
    int made = 0;
    Ref<LoadListener> listener = New<LoadListener>();

    AssetLoading() {
        for (auto add : {Addressables::Register, Resources::Register}) {
            add("ground/Sand", [this] {
                ++made;
                return New<Sand>();
            });
            add("ground/Gravel", [] { return New<Gravel>(); });
            add("ground/Broken", []() -> Ref<Object> { throw game::ArgumentError("no grain"); });
        }
    }
    static AssetHandle<Sand> LoadSand() { return Addressables::LoadAssetAsync<Sand>("ground/Sand"); }
};

TEST_F(AssetLoading, AnAddressIsLoadedOnceAFrameLaterAndFreedWithItsLastUser) {
    auto first = LoadSand();
    auto second = LoadSand();
    listener->Listen(first);
    game::Map<AssetHandle<Sand>, int> waiting;
    waiting.Add(first, 1);
    EXPECT_TRUE(waiting.ContainsKey(second));
    EXPECT_FALSE(first.IsDone() || first.Result());

    // One frame would finish the load; the second would expose a repeated notification.
    world.RunFrames(2, 0);
    EXPECT_EQ(listener->heard, std::vector{LoadStatus::Succeeded});
    EXPECT_EQ(made, 1);
    WeakRef<Sand> sand = second.Result();
    Addressables::Release(first);
    EXPECT_TRUE(Alive(sand));
    // Each load counts as one use and equal handles are interchangeable, so releasing `first`
    // twice gives up both uses.
    Addressables::Release(first);
    EXPECT_FALSE(Alive(sand));

    // The surplus release below must not take the use that belongs to this new load.
    auto later = LoadSand();
    Addressables::Release(first);   // once too often
    Addressables::Release(AssetHandle<Sand>());
    EXPECT_TRUE(later.WaitForCompletion());
    EXPECT_EQ(made, 2);
    EXPECT_FALSE(world.log.HadError());
}

TEST_F(AssetLoading, ListenersOfAFinishedLoadWaitForTheNextFrame) {
    auto handle = LoadSand();
    handle.WaitForCompletion();
    listener->Listen(handle);
    // Starts another listen in the middle of notification, then throws. The exception must be
    // logged without robbing `other` of its call, and the new listen must wait for a later frame:
    // `heard` is 1 after this frame, then 2.
    listener->then = [&] {
        listener->Listen(LoadSand());
        throw game::ArgumentError("spoilt");
    };
    auto other = New<LoadListener>();
    other->Listen(handle);
    EXPECT_TRUE(listener->heard.empty());

    world.RunFrame(0);
    EXPECT_EQ(listener->heard.size(), 1u);
    EXPECT_EQ(other->heard.size(), 1u);
    EXPECT_EQ(world.log.Count(LogKind::Error, "spoilt"), 1);
    world.RunFrames(2, 0);
    EXPECT_EQ(listener->heard.size(), 2u);
    EXPECT_EQ(made, 1);
}

TEST_F(AssetLoading, AbandonedLoadsKeepNothing) {
    auto cancelled = LoadSand();
    listener->Listen(cancelled);
    // Released before any frame has run, so the factory is never called.
    Addressables::Release(cancelled);
    world.RunFrame(0);
    EXPECT_TRUE(listener->heard.empty());
    EXPECT_EQ(made, 0);

    WeakRef<Sand> neverReleased = LoadSand().WaitForCompletion();
    world.RunFrame(0);
    EXPECT_FALSE(Alive(neverReleased));
}

TEST_F(AssetLoading, ReleasedTexturesAreKeptUpToALimit) {
    // One texture takes 16 * 16 * 4 = 1024 bytes, so the limit of 2048 keeps two.
    static constexpr int Side = 16, Bytes = Side * Side * 4;
    AssetSystem::Current().Released().limit = 2 * Bytes;
    std::string painted;
    for (auto name : {"a", "b", "c"})
        Addressables::Register(name, [&painted, name] {
            painted += name;
            return New<Texture2D>(Side, Side);
        });
    // Loads every name before releasing any, so the order of `names` is also the order of release.
    auto show = [](std::string names) {
        std::vector<AssetHandle<Texture2D>> handles;
        for (char name : names) handles.push_back(Addressables::LoadAssetAsync<Texture2D>({name}));
        for (auto& handle : handles) EXPECT_EQ(handle.WaitForCompletion()->Width(), Side);
        for (auto& handle : handles) Addressables::Release(handle);
    };
    show("ab");
    // Paints nothing new but makes b the oldest release. Releasing c then brings the total to 3072
    // bytes, which pushes out b and spares a.
    show("ba");
    EXPECT_EQ(painted, "ab");
    show("c");   // b was released first
    show("a");
    EXPECT_EQ(painted, "abc");
    show("b");
    EXPECT_EQ(painted, "abcb");
}

TEST_F(AssetLoading, ABadAddressFailsAloneAndIsTriedAgain) {
    // Still pending when the same address is requested as Sand below; that failure must not spread
    // to this load.
    auto gravel = Addressables::LoadAssetAsync<Gravel>("ground/Gravel");
    for (std::string address : {"ground/sand", "", "ground/Gravel", "ground/Broken"}) {
        auto handle = Addressables::LoadAssetAsync<Sand>(address);
        listener->Listen(handle);
        world.RunFrame(0);
        EXPECT_EQ(std::exchange(listener->heard, {}), std::vector{LoadStatus::Failed}) << address;
        EXPECT_FALSE(handle.Result());
        EXPECT_EQ(world.log.Count(LogKind::Error, '"' + address + '"'), 1) << address;

        // The failed handle is still held, yet a new load starts afresh instead of repeating the
        // stored failure.
        auto retry = Addressables::LoadAssetAsync<Sand>(address);
        EXPECT_FALSE(retry.IsDone());
        Addressables::Release(retry);
    }
    EXPECT_TRUE(gravel.Result());
    EXPECT_THROW(Addressables::Register("ground/Sand", {}), game::DuplicateKeyError);
}

TEST_F(AssetLoading, NamesAreLoadedAtOnceOrAFrameLater) {
    auto request = Resources::LoadAsync<Sand>("ground/Sand");
    auto missing = Resources::LoadAsync<Sand>("ground/Mud");
    // Overtakes the pending request, which must then finish with this same object.
    auto sand = Resources::Load<Sand>("ground/Sand");
    EXPECT_FALSE(request.IsDone());
    EXPECT_FALSE(Resources::Load<Sand>("ground/Gravel"));

    world.RunFrame(0);
    EXPECT_TRUE(sand && request.Result() == sand);
    EXPECT_EQ(missing.Status(), LoadStatus::Failed);
    EXPECT_FALSE(world.log.HadError());

    Object::Destroy(sand);
    EXPECT_TRUE(Alive(Resources::Load<Sand>("ground/Sand")));
}

TEST_F(AssetLoading, UnloadingFreesOnlyWhatNobodyHolds) {
    auto held = Resources::Load<Sand>("ground/Sand");
    held->grain = Resources::Load<Gravel>("ground/Gravel");
    WeakRef<Object> sand(held.Get());
    WeakRef<Object> gravel(held->grain);
    Resources::UnloadUnusedAssets();
    Resources::UnloadAsset(held);
    EXPECT_EQ(Resources::Load<Sand>("ground/Sand"), held);

    // Dropping the last outside reference frees nothing by itself. The unload call then frees the
    // Sand and, in the same pass, the Gravel reachable only through `grain`.
    held = {};
    EXPECT_TRUE(Alive(sand));
    Resources::UnloadUnusedAssets();
    EXPECT_FALSE(Alive(sand) || Alive(gravel));

    sand = Resources::Load<Object>("ground/Sand");
    Resources::UnloadAsset(sand.Lock());
    EXPECT_FALSE(Alive(sand));
}

}
