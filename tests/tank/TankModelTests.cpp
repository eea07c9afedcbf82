/*
 * Checks a tank as a whole: creating it, saving and loading its records, what its setters report,
 * its type of water, its lists and the rules that its origin sets. The tests change a tank through
 * its public methods, then compare the log of the spy service, or that of its scene, with the
 * exact text expected. A missing, repeated or misplaced notification therefore fails a test.
 * Creating a tank with Create already logs "ready;", which the expected texts have to include.
 */
#include "modules/decorations/DecorationGroup.h"
#include "tank/SpyTankFixture.h"
#include "tank/TankListSettings.h"
#include "tank/TankSet.h"

using namespace game;

namespace {

using TankModelTest = SpyTankFixture;

// Both tanks come from one configuration, so a record that was passed on instead of copied would
// turn up in both.
TEST_F(TankModelTest, ANewTankTakesItsValuesAndSharesNoRecordWithItsTwin) {
    auto config = StockedConfig();
    config.name = TextFactory::FromPlainString("Pond");
    config.valuePair = {10, 0.5f};
    auto tank = TankModel::Create(game, config), twin = TankModel::Create(game, config);

    EXPECT_EQ(TakeLog(*tank), "ready;");
    EXPECT_EQ(tank->Name().GetText()->GetString(), "Pond");
    EXPECT_EQ(tank->GetValuePair(), config.valuePair);
    EXPECT_FLOAT_EQ(tank->Shape().Litres(), 100);
    EXPECT_TRUE(IsOwn(tank->GetOrigin()));
    EXPECT_NE(tank->GetIdentity(), twin->GetIdentity());
    EXPECT_NE(&tank->GetLighting(), &twin->GetLighting());

    // The set starts with the twin's records. Add tells whether a record was new to it, which
    // serves both checks below.
    IdentifiedSet found;
    twin->CollectIdentified(found);
    ForEachCollection([&](auto& row) {
        int count = 0;
        // Counts only records that the twin lacks. With one stocked record per collection, a
        // shared one would bring the count to 0.
        row.Of(*tank).ForEach([&](IIdentified& record) { count += found.Add(&record); });
        EXPECT_EQ(count, 1);
        // Here nothing may be new: a successful Add means that CollectIdentified missed a record
        // of this collection.
        row.Of(*twin).ForEach([&](IIdentified& record) { EXPECT_FALSE(found.Add(&record)) << "was not collected"; });
    });
}

TEST_F(TankModelTest, SavedRecordsLoadIntoAnotherTankWithoutNotifying) {
    const auto saved = SaveRecords(*TankModel::Create(game, StockedConfig()));
    // Without this check, two empty snapshots would compare as equal and the test would prove
    // nothing.
    ASSERT_NE(saved, TankRecordSnapshots());
    // Made directly instead of with Create, so that not even "ready;" is in the log and it can be
    // compared with an empty text.
    auto tank = New<TankModel>(game, EmptyConfig());
    // A shared tank refuses the player's changes, yet loading has to fill it all the same.
    tank->SetOrigin(TankOrigin::Shared);
    LoadRecords(*tank, saved);
    EXPECT_EQ(SaveRecords(*tank), saved);
    EXPECT_EQ(TakeLog(*tank), "");
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankModelTest, AGroupFromAnotherGameBelongsToTheGameOfItsNewTank) {
    auto config = EmptyConfig();
    auto group = DecorationGroup::Create(game);
    // The record is made for a tank of the fixture's game, so both the group and its content start
    // out with the wrong owner for the tank below.
    group->Records().AddUnchecked(NewRecord<DecorationModule>(*EmptyTank()));
    config.seeds.decorations = {DecorationSeed::Of(group, 0, config.shape.GetEquipmentShape())};

    Ref<IGameState> other = New<GameState>(services, GameKind::Simulation, 1);
    auto tank = TankModel::Create(other, config);
    auto copy = tank->GetDecorations().Items()[0]->Group();
    // The group and the record inside it are checked separately, as a copy could take over one
    // owner and not the other.
    EXPECT_EQ(copy->Owner(), other);
    EXPECT_EQ(copy->Records().Items()[0]->Owner(), other);
}

TEST_F(TankModelTest, SettersNotifyTheServiceOnlyOfAChange) {
    auto tank = EmptyTank();
    // The second round sets equal values and must add nothing to the log.
    for (int i = 0; i < 2; ++i) {
        tank->SetValuePair({1, 2});
        tank->SetColourValues({.glassThickness = 3});
    }
    EXPECT_EQ(TakeLog(*tank), "ready;pair;colours;");
}

TEST_F(TankModelTest, ANewLightingReachesTheSceneAndTheOldOneNoLongerDoes) {
    auto tank = EmptyTank();
    // The reference keeps the old lighting alive after it is replaced, so it can still be tried
    // below.
    Ref<TankLighting> old = &tank->GetLighting(), lighting = old->Clone();
    tank->SetLighting(lighting);
    // Setting the same lighting again does nothing: the log holds "rebuild;" once.
    tank->SetLighting(lighting);
    EXPECT_EQ(lighting->GetBarLight().level.Set(0.5f), ValueStatus::Accepted);
    // The replaced lighting no longer accepts a level, and the 0.25 doesn't show up in the scene's
    // log.
    EXPECT_NE(old->GetBarLight().level.Set(0.25f), ValueStatus::Accepted);
    EXPECT_EQ(ServiceOf(*tank).scene->log, "rebuild;bar level 0.5;");
}

TEST_F(TankModelTest, TheTypeOfWaterFollowsTheSalinityOnlyWhileTheWaterRuns) {
    auto tank = EmptyTank(WaterType::Salt);
    EXPECT_TRUE(tank->Test(ItemKind::SaltWater));
    auto& salinity = tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Salinity);
    // The limit itself counts as fresh water: 3.01 is still salt, 3 is fresh.
    salinity.SetValue(3.01);
    EXPECT_EQ(tank->GetWaterType(), WaterType::Salt);
    salinity.SetValue(3);
    EXPECT_TRUE(tank->Test(ItemKind::FreshWater));
    EXPECT_FALSE(tank->Test(ItemKind::SaltWater));
    // With the water stopped the salinity is ignored, and the tank is again of the type it was
    // created with, though the value is still 3.
    tank->GetEquipment().SetRunning(false);
    EXPECT_EQ(tank->GetWaterType(), WaterType::Salt);

    EXPECT_TRUE(tank->Test(ItemKind::BoxShaped));
    EXPECT_FALSE(tank->Test(ItemKind::CylinderShaped));
    // This answer comes from the spy service, unlike those about shape and water.
    EXPECT_TRUE(tank->Test(ItemKind::PictureBackground));
}

// Keeps the order of the sets, so the comparisons below also check the order in which the groups
// are offered.
std::vector<KindGroup> GroupsOf(const ITank& tank, FilteredList list) {
    std::vector<KindGroup> groups;
    for (auto& set : tank.GetListSettings().GetKindSets(list)) groups.push_back(set->Group());
    return groups;
}

TEST_F(TankModelTest, ASimulatedTankOffersFurtherFilterGroups) {
    using enum KindGroup;
    auto running = EmptyTank(), stopped = EmptyTank();
    stopped->GetEquipment().SetRunning(false);
    // Each row gives the groups for a tank with running water, then for a stopped one. Treatments
    // offer the same in both, while DecorationCoatings lose their only group when the water stops.
    const struct {
        FilteredList list;
        std::vector<KindGroup> running, stopped;
    } cases[]{
        {FilteredList::SpeciesCatalogue, {PrimaryWaterType, Suitability, KindGroup::Fish}, {KindGroup::Fish}},
        {FilteredList::TankFish, {Wellbeing, KindGroup::Fish}, {KindGroup::Fish}},
        {FilteredList::StoredFish, {KindGroup::Fish}, {KindGroup::Fish}},
        {FilteredList::Treatments, {PrimaryWaterType, Changes}, {PrimaryWaterType, Changes}},
        {FilteredList::WallBackgrounds, {PrimaryWaterType, KindGroup::WallBackgroundType}, {KindGroup::WallBackgroundType}},
        {FilteredList::DecorationCoatings, {PrimaryWaterType}, {}},
        {FilteredList::Rooms, {}, {}},
        {FilteredList(200), {KindGroup::WaterType}, {KindGroup::WaterType}},
    };
    for (auto& row : cases) {
        // Adds the number of the list to a failure message, since the rows share the same two
        // checks.
        SCOPED_TRACE(int(row.list));
        EXPECT_EQ(GroupsOf(*running, row.list), row.running);
        EXPECT_EQ(GroupsOf(*stopped, row.list), row.stopped);
    }
}

TEST_F(TankModelTest, ListsKeepThePlayersFilterAndOrder) {
    auto tank = EmptyTank();
    auto& settings = tank->GetListSettings();
    auto water = settings.GetKindSets(FilteredList::Treatments)[0];
    EXPECT_EQ(water->Kinds().ToArray(), std::vector{ItemKind::FreshWater});
    // A second request gives the same set, not a new one, so changes made to it last.
    EXPECT_EQ(settings.GetKindSets(FilteredList::Treatments)[0], water);

    // A reference to the stored order, which shows the change made by SetSortCode without being
    // fetched again.
    auto& order = settings.SortCodeOf(7);
    EXPECT_EQ(order.Value(), SortCode::StressDescending);
    settings.SetSortCode(7, SortCode::Default);
    EXPECT_EQ(order.Value(), SortCode::Default);
    // Key 8 keeps its own default: setting the order of key 7 doesn't affect it.
    EXPECT_EQ(settings.SortCodeOf(8).Value(), SortCode::NameAscending);
}

using enum TankAvailability;

TEST_F(TankModelTest, TheOriginDecidesWhatIsAvailable) {
    // Each digit is the number of an origin for which the rule answers Available. With "016",
    // origins 0, 1 and 6 are allowed and the other five get NotForThisTank.
    const struct {
        TankAvailability (ITankRules::*rule)() const;
        std::string_view origins;
    } cases[]{
        {&ITankRules::CheckNotSealed, "01235"},      {&ITankRules::CheckLateStates, "345"},      {&ITankRules::CanChangeFish, "016"},
        {&ITankRules::CanChangeDressingSlot, "016"}, {&ITankRules::CanChangeDecorations, "016"}, {&ITankRules::CheckWaterReady, "01234567"},
    };
    auto tank = EmptyTank();
    for (auto& row : cases) {
        // Rules may be asked without a tank. They then answer NoTank instead of following the null
        // pointer.
        EXPECT_EQ((TankRules(nullptr).*row.rule)(), NoTank);
        for (char origin : std::string_view("01234567")) {
            tank->SetOrigin(TankOrigin(origin - '0'));
            auto expected = row.origins.find(origin) == row.origins.npos ? NotForThisTank : Available;
            EXPECT_EQ((tank->GetRules().*row.rule)(), expected) << "row " << &row - cases << ", origin " << origin;
        }
    }
}

TEST_F(TankModelTest, OnlyAnOwnTankOfTheGameCanBeRemoved) {
    auto tank = EmptyTank();
    EXPECT_EQ(tank->GetRules().CheckInTankSet(), NotForThisTank);
    game->GetTankSet().AddUnchecked(tank);
    EXPECT_EQ(tank->GetRules().CheckInTankSet(), Available);
    // The tank is still in the set, so being in it isn't enough: the origin counts too.
    tank->SetOrigin(TankOrigin::Shared);
    EXPECT_EQ(tank->GetRules().CheckInTankSet(), NotForThisTank);
    EXPECT_EQ(TankRules(nullptr).CheckInTankSet(), NoTank);
}

TEST_F(TankModelTest, OnlyAnOwnTankCanBeSharedAndOnlyOnce) {
    // The first answer tells whether the tank can be shared now, the second whether it is the one
    // being shared.
    auto answers = [](const ITank& tank) { return std::pair(tank.GetRules().CheckBeforeWater(), tank.GetRules().CheckServiceMarked()); };
    EXPECT_EQ(answers(*EmptyTank()), std::pair(Available, NotForThisTank)) << "living water doesn't matter";

    // In this kind of game the water check is blocked, which must not keep the tank from being
    // shared.
    auto relaxed = New<GameState>(services, GameKind::Relaxed, 1);
    auto tank = TankModel::Create(relaxed, EmptyConfig());
    EXPECT_EQ(tank->GetRules().CheckWaterReady(), Blocked);
    EXPECT_EQ(answers(*tank), std::pair(Available, NotForThisTank));
    // Naming the tank as the shared one swaps both answers. The rules look this up at each call,
    // as nothing in the tank has changed.
    steam->shared = tank.Get();
    EXPECT_EQ(answers(*tank), std::pair(NotForThisTank, Available));
    tank->SetOrigin(TankOrigin::MyShared);
    EXPECT_EQ(answers(*tank), std::pair(NotForThisTank, NotForThisTank));
}

}
