/*
 * Tests the rules by which fish meshes and textures are sized, keyed, cached and destroyed,
 * together with the scope that restores global render state. Sizes and keys are pure arithmetic
 * and need no scene; the tests of the manager run in one that holds a manager of small quality.
 * Cached assets are held by Add and TryGet and given back by Release, and only those that nobody
 * holds can be evicted. Other objects are queued and destroyed together at intervals counted in
 * frames.
 */
#include "engine/assets/loading/Resources.h"
#include "engine/view/RenderSettings.h"
#include "rendering/RenderStateScope.h"
#include "rendering/stock/RenderStock.h"
#include "support/SceneTest.h"
#include <set>
#include <thread>

namespace game {

using namespace engine;

struct RenderManagerTest : SceneTest {
    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
};

TEST(RenderManager, RoundsSizesAndMakesKeysWithHalvesToEven) {
    // Sizes below 10 go to the nearest half and larger ones to the nearest whole number, with ties
    // to the even side. 2.25 is 4.5 halves, which becomes 4 halves or 2, while 2.75 is 5.5 halves
    // and becomes 3.
    std::pair<float, float> cases[] = {{2.25f, 2}, {2.75f, 3}, {3.4f, 3.5f}, {9.75f, 10}, {10.5f, 10}, {11.5f, 12}, {-0.25f, 0}};
    for (auto [size, rounded] : cases) EXPECT_EQ(RenderManager::RoundSize(size), rounded) << size;
    // The key holds the size in tenths, and ties again go to the even number: 12.5 becomes 12 and
    // 13.5 becomes 14.
    EXPECT_EQ(RenderManager::SizedKeyFor("Guppy", 2, 1.25f), "Guppy&2&12");
    EXPECT_EQ(RenderManager::SizedKeyFor("Guppy", 2, 1.35f), "Guppy&2&14");
    EXPECT_TRUE(RenderManager::NameHasMarker("Guppy&Molly&3"));
    EXPECT_FALSE(RenderManager::NameHasMarker("Guppy"));
}

TEST(RenderProfile, LimitsSizesByTheSpace) {
    struct Case {
        float requested;
        Vector3 extents;
        float limited;
    };
    // In a cube of 10 the limit is 5, which cuts 8 and leaves 3. It matters which extent is the
    // short one: a 2 on the first axis allows 1, on the second 3 and on the third 1.2. The last
    // case shows an upper bound of 1000, although half of 4000 would be more.
    Case cases[] = {{3, {10, 10, 10}, 3},    {8, {10, 10, 10}, 5},  {4, {1, 1, 1}, 0.5f}, {0.8f, {1, 1, 1}, 0.8f},
                    {9, {10, 100, 2}, 1.2f}, {9, {100, 2, 100}, 3}, {7, {2, 9, 9}, 1},    {5000, {4000, 4000, 4000}, 1000}};
    auto profile = New<RenderProfile>();
    for (auto& each : cases) EXPECT_FLOAT_EQ(profile->LimitSize(each.requested, each.extents), each.limited) << each.requested;
    // A higher exponent makes the limit stricter: the 3 that passed unchanged in the same cube now
    // becomes 2.
    profile->sizeLimitExponent = 2;
    EXPECT_FLOAT_EQ(profile->LimitSize(3, {10, 10, 10}), 2);
}

TEST(RenderProfile, DetailAndTextureSizesFollowTheFish) {
    BodyDetail detail{.baseRings = 9, .ringsPerSize = 0.5f};
    // 9 + 45 * 0.5 is 31.5, and the fraction is dropped.
    EXPECT_EQ(detail.Evaluate(45), 31);
    EXPECT_EQ(detail.EvaluateEdges(45), (BodyDetail::EdgeCounts{19, 9, 9}));
    EXPECT_EQ(detail.EvaluatePair(45), (BodyDetail::CountPair{16, 24}));
    EXPECT_EQ(BodyDetail{.baseRings = 4}.EvaluateEdges(10), (BodyDetail::EdgeCounts{5, 3, 3}));

    MarkingTextureSettings settings{.primarySize = 1023, .offsetSize = 256};
    // The sizes sit right at the borders. Below 7 the primary texture is halved, 1023 / 2 = 511 in
    // whole numbers, at 7 it is full, and the step above 20 begins only past 20 itself.
    EXPECT_EQ(settings.GetSize(BakePass::Primary, 6.99f), 511);
    EXPECT_EQ(settings.GetSize(BakePass::Overlay, 7), 1023);
    EXPECT_EQ(settings.GetSize(BakePass::Offset, 20), 256);
    EXPECT_EQ(settings.GetSize(BakePass::Secondary, 20.01f), 1024);
}

TEST(RenderProfile, StockLayersAreDistinctAndNoneIsReserved) {
    auto profile = RenderStock::CreateProfile();
    // A set drops duplicates, so twelve layers of the profile and the three reserved numbers give
    // 15 only if no two are equal. A new layer in the profile has to be added here and counted.
    std::set layers = {profile->creatureLayer,
                       profile->itemLayer,
                       profile->plantLayer,
                       profile->groundLayer,
                       profile->creatureRenderLayer,
                       profile->itemRenderLayer,
                       profile->glassLayer,
                       profile->waterLayer,
                       profile->roomLayer,
                       profile->mirrorCopyLayer,
                       profile->thumbnails.layer,
                       profile->textureDetail.layer,
                       0,
                       4,
                       20};
    EXPECT_EQ(layers.size(), 15u);
}

TEST_F(RenderManagerTest, ThereIsOneForAsLongAsItsObjectLives) {
    // Adding a second time returns the manager that the scene already has.
    EXPECT_EQ(RenderStock::AddToScene(), manager);
    Object::Destroy(&manager->GetGameObject());
    EXPECT_FALSE(RenderManager::Instance());
}

TEST_F(RenderManagerTest, OnlyAnotherProfileDropsTheCaches) {
    auto mesh = New<Mesh>();
    manager->MeshSetCache().Add("Guppy", {mesh});
    // Setting the profile that is already active must not cost the cached meshes.
    manager->SetActiveProfile(manager->defaultProfile);
    EXPECT_TRUE(manager->MeshSetCache().ContainsKey("Guppy"));

    auto other = New<RenderProfile>();
    manager->SetActiveProfile(other);
    EXPECT_FALSE(manager->MeshSetCache().ContainsKey("Guppy"));
    // Dropping a cache only forgets its assets. Somebody may still be using them, unlike those
    // evicted in the next test.
    EXPECT_TRUE(Alive(mesh));
    EXPECT_FALSE(manager->IsVariationEnabled());

    // When the active profile dies, the default one steps in. Once that is gone too, asking for a
    // profile throws instead of returning null.
    Object::Destroy(other);
    EXPECT_EQ(manager->GetActiveProfile(), manager->defaultProfile);
    Object::Destroy(manager->defaultProfile);
    EXPECT_THROW(manager->Profile(), NullReferenceError);
}

TEST_F(RenderManagerTest, EvictedAssetsAreDestroyedAndEveryEleventhMeshUnloadsWhatIsUnused) {
    Resources::Register("Unused", [] { return New<Mesh>(); });
    // A weak reference, so that the test itself does not keep the mesh in use.
    WeakRef<Mesh> unused = Resources::Load<Mesh>("Unused");
    for (int i = 1; i <= 11; ++i) {
        EXPECT_TRUE(Alive(unused));
        auto mesh = New<Mesh>();
        auto texture = New<Texture2D>(1, 1);
        manager->MeshSetCache().Add("Guppy", {mesh});
        manager->TextureSetCache().Add("Guppy", {.sheen = texture});
        // Add left each entry held once, so it has to be released before the purge may evict it.
        // The locals still refer to both assets, which shows that they were destroyed and not
        // merely let go.
        manager->MeshSetCache().Release("Guppy");
        manager->TextureSetCache().Release("Guppy");
        manager->PurgeCaches();
        EXPECT_FALSE(Alive(mesh) || Alive(texture));
    }
    EXPECT_FALSE(Alive(unused));
}

TEST(KeyedRefCache, EvictsTheLeastRecentlyUsedOfThoseThatNobodyHolds) {
    std::string evicted;
    KeyedRefCache<int> cache(2, [&](const std::string& key, int) { evicted += key; });
    cache.Add("a", 1);
    cache.Add("b", 2);
    // The key exists, so its value stays 1 and 9 is ignored, but the call adds a hold. With the
    // fetch below, "a" is held three times and needs three releases.
    cache.Add("a", 9);
    EXPECT_EQ(cache.TryGet("a"), 1);
    for (auto key : {"a", "a", "a", "b"}) cache.Release(key);
    // The third entry exceeds the limit of 2 and nobody holds the others. "b" goes although it was
    // released last, because "a" was used after it; a release is not a use.
    cache.Add("c", 3);
    EXPECT_EQ(evicted, "b");

    cache.Release("a");   // one too many
    EXPECT_TRUE(cache.TryGet("a"));
    // All three are held now, so the cache stays above its limit and even a purge removes nothing.
    // The release of "d" then evicts it at once.
    cache.Add("d", 4);
    cache.Purge();
    EXPECT_EQ(cache.Count(), 3);
    cache.Release("d");
    EXPECT_EQ(evicted, "bd");
}

TEST(KeyedRefCache, KeepsWhatNobodyHoldsOnlyWithinItsLimitOfBytes) {
    KeyedRefCache<std::string> cache(9, {}, {.bytes = 6, .sizeOf = [](const std::string& value) { return value.size(); }});
    for (auto key : {"first", "second", "third"}) cache.Add(key, "1234");
    EXPECT_EQ(cache.Count(), 3);   // all are in use
    // Entries in use count towards the bytes but cannot be evicted. Dropping 4 of the 12 leaves 8,
    // still above 6, so the next release evicts as well; the last 4 fit and stay.
    cache.Release("second");
    EXPECT_FALSE(cache.ContainsKey("second"));
    cache.Release("first");
    EXPECT_FALSE(cache.ContainsKey("first"));
    cache.Release("third");
    EXPECT_TRUE(cache.ContainsKey("third"));
    cache.Purge();
    // Six bytes meet the limit exactly and are kept.
    cache.Add("last", "123456");
    cache.Release("last");
    EXPECT_TRUE(cache.ContainsKey("last"));
}

TEST_F(RenderManagerTest, QueuedObjectsAreDestroyedOnEverySixtiethFrame) {
    // Queues its mesh while it is itself being destroyed, which means in the middle of emptying
    // the queue. The mesh has to wait for the next round.
    struct QueuesAnother : Component {
        Ref<Mesh> mesh = New<Mesh>();
        void OnDisable() override { RenderManager::Instance()->QueueDestroy(mesh); }
    };
    auto component = Add<QueuesAnother>();
    auto mesh = component->mesh;
    // The queue accepts objects from other threads. The same component is then queued again, which
    // must not destroy it twice.
    std::thread([&] { manager->QueueDestroy(component); }).join();
    manager->QueueDestroy(component);
    auto frameOfDestruction = [&](const Ref<Object>& object) {
        // Returns the frame count at which the object was gone. The bound of 200 ends the loop if
        // that never happens.
        auto frame = Time::FrameCount();
        for (; Alive(object) && frame < 200; frame = Time::FrameCount()) world.RunFrame(0.02f);
        return frame;
    };
    EXPECT_EQ(frameOfDestruction(component), 59);
    EXPECT_EQ(frameOfDestruction(mesh), 119);
}

TEST_F(RenderManagerTest, ARenderThatFailsRestoresFogLightKeywordsAndTarget) {
    auto& settings = RenderSettings::Current();
    auto target = New<RenderTexture>(4, 4, 0);
    settings.fog = true;
    settings.ambientLight = Color::white;
    Shader::EnableKeyword(manager->lightEffectsKeyword);
    RenderTexture::SetActive(target);
    auto render = [&] {
        // The scope must come before the changes, since it remembers the state at its creation.
        // The exception unwinds the lambda, and the scope's destructor puts back fog, light,
        // keywords and target.
        RenderStateScope state;
        settings.fog = false;
        settings.ambientLight = Color::black;
        Shader::DisableKeyword(manager->lightEffectsKeyword);
        Shader::EnableKeyword(manager->thumbnailKeyword);
        RenderTexture::SetActive({});
        throw Error("failed");
    };
    EXPECT_THROW(render(), Error);
    EXPECT_TRUE(settings.fog);
    EXPECT_EQ(settings.ambientLight, Color::white);
    EXPECT_TRUE(Shader::IsKeywordEnabled(manager->lightEffectsKeyword));
    EXPECT_FALSE(Shader::IsKeywordEnabled(manager->thumbnailKeyword));
    EXPECT_EQ(RenderTexture::Active(), target);
}

}
