/*
 * Checks what a refresh of a shown scene host removes, what it passes on to its source, and when
 * it reports its end. The fixture shows a sandy tank whose source is a RefreshedSource, which
 * stores the sets it is given and adds a settable number of parts to the pending count. Begin
 * starts a refresh of that tank and counts the calls of its callback, so the tests set
 * missingParts or plantStress first, call Begin and then read the source and the host.
 */
#include "models/scatter/ShapeRegistry.h"
#include "plants/stock/PlantNames.h"
#include "support/ItemFixture.h"
#include "support/PlainCreature.h"
#include "world/hosts/HostRefresh.h"

namespace game {
namespace {

using namespace engine;

struct GrowingHolder : ICreatureHolder {
    explicit GrowingHolder(float capacity) : capacity(capacity) {}
    void SetOccupant(const Ref<ISceneCreature>&) override {}
    float GetWeakness() const override { return 0; }
    float GetCapacity() const override { return capacity; }
    bool CanInteract(int) const override { return false; }
    bool Interact(int) override { return false; }
    void SetFrozen(bool) override {}

    float capacity;
};

struct RefreshedSource : PlainSceneSource {
    // Adding to pending makes the refresh wait for parts, and the kept handler lets a test deliver
    // them later. With missingParts at 0 the refresh can end within BeginRefresh itself.
    bool RefreshParts(const std::unordered_set<Ref<IGroundPart>>& present, int& pending, const ScenePartReadyHandler& ready) override {
        presentRecords = present;
        pending += missingParts;
        reportReady = ready;
        return missingParts > 0;
    }
    void RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>& present) override { presentHolders = present; }
    float PlantStress() const override { return plantStress; }

    int missingParts = 0;
    float plantStress = 0;
    std::unordered_set<Ref<IGroundPart>> presentRecords;
    std::unordered_set<Ref<ICreatureHolder>> presentHolders;
};

struct Refresh : ItemFixture {
    SceneHost& ShowTank() {
        source = tank;
        return ShowSandyTank();
    }
    void Begin() {
        host.Refresh().BeginRefresh(*tank, [this] { ++doneCalls; });
    }

    // Must be declared before host, because members are initialised in this order and ShowTank
    // reads tank.
    Ref<RefreshedSource> tank = New<RefreshedSource>();
    SceneHost& host = ShowTank();
    int doneCalls = 0;
};

TEST_F(Refresh, RemovesWhatHasOutgrownItsShape) {
    // The part is placed at size 10 while its record holds another size, as if it had grown since.
    // The size also serves as x, which keeps the parts apart.
    auto place = [&](const char* key, float recordSize) {
        auto record = New<PlainItemRecord>();
        record->size = recordSize;
        Place({.size = 10, .key = key, .position = {recordSize, 0, 0}, .record = record});
        return Ref<IGroundPart>(record);
    };
    auto add = [&](const Ref<ICreatureHolder>& holder) {
        auto creature = Add<PlainCreature>();
        host.AddCreature(creature);
        creature->SetHolder(holder);
        return holder;
    };
    // For the plant the limit lies just below 10.5: 10.49 stays on a shape of 10, and 10.5 goes.
    // The pot stays even at 15.
    std::unordered_set records{place("Pot", 15), place(PlantNames::RedLotus, 10.49f)};
    auto grownPlant = place(PlantNames::RedLotus, 10.5f);
    std::unordered_set holders{add(New<GrowingHolder>(5.4f))};
    auto grownFish = add(New<GrowingHolder>(5.5f));
    // A creature without a holder stays too, but adds nothing to the set of holders. Of three
    // creatures two remain.
    add({});

    Begin();
    EXPECT_EQ(doneCalls, 1);
    EXPECT_EQ(tank->presentRecords, records);
    EXPECT_EQ(tank->presentHolders, holders);
    EXPECT_EQ(host.Contents().SceneObjects().size(), 2u);
    EXPECT_EQ(host.Contents().Creatures().size(), 2u);
}

TEST_F(Refresh, EndsWithTheLastPartAndIgnoresOtherRequests) {
    // A source other than the shown one must be ignored, so its callback fails the test if it is
    // called.
    host.Refresh().BeginRefresh(*New<PlainSceneSource>(), [] { ADD_FAILURE(); });
    tank->missingParts = 2;
    Begin();
    // A second request during a refresh must not count the two missing parts again, or the two
    // deliveries below would not end it.
    Begin();
    tank->DeliverPart();
    EXPECT_FALSE(host.Refresh().IsRefreshIdle());
    EXPECT_EQ(doneCalls, 0);

    // The second part comes from the library, with the stored handler as its callback, and must
    // end up in the host's contents.
    auto pot = library->GenerateModel({.size = 10, .key = "Pot", .owner = &host, .ready = tank->reportReady});
    RunFrames();
    EXPECT_TRUE(host.Refresh().IsRefreshIdle());
    EXPECT_EQ(doneCalls, 1);
    EXPECT_TRUE(host.Contents().HasSceneObject(pot));
}

TEST_F(Refresh, RemovesTheDressingThatCannotLiveInTheWater) {
    auto& ground = *host.GetGround();
    for (auto key : {"Clover", "ButtonPolyps", "Seashells"})
        ground.AddScatter(Ray({}, Vector3::down), {.densityCap = 1}, ShapeRegistry::TryGet(key));
    auto has = [&](const char* key) { return ground.Dressing().Anchors().ContainsKey(ShapeRegistry::TryGet(key)); };

    // The two plants have different limits: 0.9 removes ButtonPolyps but not Clover, which goes at
    // 0.95. Seashells outlast both.
    tank->plantStress = 0.9f;
    Begin();
    EXPECT_FALSE(has("ButtonPolyps"));
    EXPECT_TRUE(has("Clover"));
    tank->plantStress = 0.95f;
    Begin();
    EXPECT_FALSE(has("Clover"));
    EXPECT_TRUE(has("Seashells"));
}

}
}
