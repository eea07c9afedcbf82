/*
 * Checks the ready-made tanks, dive sites and seeds that a game offers through its stored entries.
 * They are fetched by scope or by slot, where 0 is the slot that has an entry and 1 stands for one
 * without. Lists of seeds are compared as text made by Describe.
 */
#include "StageFixture.h"
#include "records/catalogue/NameSet.h"

using namespace game;

namespace {

struct StoredEntriesTest : StageFixture {};

template <class Seed> std::string Describe(const std::vector<Seed>& seeds) {
    std::string text;
    // A seed with key 3 and tag "#0" gives "3#0 ", with a space after the last one too.
    for (auto& seed : seeds) text += seed.link->GetIdentity().GetKey() + seed.values.tag + " ";
    return text;
}

TEST_F(StoredEntriesTest, TheFinishedTanksAreCreatedOnce) {
    auto& tanks = Entries().GetTanksOfKind(CatalogueScope::Standard);
    ASSERT_EQ(tanks.Count(), 4);
    auto first = tanks[0];
    EXPECT_EQ(first->GetOrigin(), TankOrigin::BuiltIn);
    EXPECT_NE(Entries().GetTanksOfKind(CatalogueScope::Complete)[0], first);
    // Asking again returns the same list and not a copy, so its tanks keep their identity. The
    // other scope has tanks of its own.
    EXPECT_EQ(&Entries().GetTanksOfKind(CatalogueScope::Standard), &tanks);
    EXPECT_EQ(tanks[0], first);
}

TEST_F(StoredEntriesTest, EachDiveHasItsOriginAndItsSpecies) {
    auto first = Entries().GetFirstStageDiveSite(0), second = Entries().GetSecondStageDiveSite(0);
    EXPECT_EQ(int(first->GetRecord()->GetOrigin()), 3);
    EXPECT_EQ(int(second->GetRecord()->GetOrigin()), 2);
    EXPECT_EQ(first->GetRecord()->Name().GetText()->GetString(), "River");
    EXPECT_EQ(first->Species().size(), 3);
    EXPECT_EQ(second->Species(), std::vector{FirstLink<FishModule>()});
    EXPECT_EQ(Entries().GetSecondStageDiveSite(1), nullptr);
}

TEST_F(StoredEntriesTest, TheStoredTanksInhabitantsAreOfferedAsTaggedSeeds) {
    auto tank = Entries().GetStoredTankEntry(0)->GetTank();
    EXPECT_EQ(tank->GetOrigin(), TankOrigin::ReadyMade);
    // Only the ground is in place. Fish and decorations come as seeds instead.
    EXPECT_EQ(tank->GetFish().Items().Count() + tank->GetDecorations().Items().Count(), 0);
    EXPECT_TRUE(tank->GetGroundSlot().CurrentRecord());

    const std::vector<std::string> placed{"#1", "#2"};
    // Leaves out the seeds tagged "#1" and "#2", as if they were already in the tank.
    auto notPlaced = New<KeyedStatusRule>(ItemCondition::NotExcluded, New<NameSet>(placed));
    // Key 3 appears twice, so only the tag tells these seeds apart.
    EXPECT_EQ(Describe(Entries().BuildEntryStatusTableFish(0, *notPlaced)), "3#0 3#3 15#4 24#5 ");
    EXPECT_EQ(Describe(Entries().BuildEntryStatusTableDecorations(0, *notPlaced)), "6#0 3#3 ");
    // With a sort code, key 3 comes before key 6; without one they keep the stored order.
    EXPECT_EQ(Describe(Entries().BuildEntryStatusTableDecorations(0, *notPlaced, SortCode::Default)), "3#3 6#0 ");
    // A slot without a tank throws here, whereas a missing dive site above is returned as null.
    EXPECT_THROW(Entries().BuildEntryStatusTableFish(1, *notPlaced), NullReferenceError);
    EXPECT_EQ(Errors(), 0);
}

}
