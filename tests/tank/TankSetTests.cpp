/*
 * Checks the set that holds a game's tanks: buying and selling within its limits, restoring it
 * from snapshots, and sorting. The fixture itself supplies the rules of the set, so the limit is
 * known to the tests. Refusals are checked by the text that the player would read.
 */
#include "tank/SpyTankFixture.h"
#include "tank/TankSet.h"
#include "tank/storage/TankSnapshot.h"

using namespace game;

namespace {

/// A set of one or two tanks.
struct TankSetTest : SpyTankFixture, IRecordListRule<TankModule>, IRecordSetRule<TankModule> {
    int MaxCount(const Ref<ITank>&) override { return 2; }
    // The diameter is fixed, so the height alone decides the volume.
    Ref<ITank> NamedTank(const std::string& name, float height = 50) const {
        auto config = EmptyConfig();
        config.name = TextFactory::FromPlainString(name);
        config.shape = TankShape(CylinderDimensions{.diameter = 40, .height = height});
        return TankModel::Create(game, config);
    }

    // The fixture is passed twice because it implements both rule interfaces.
    TankSet set{services, *this, *this, 1};
};

TEST_F(TankSetTest, BuysAndSellsWithinItsLimits) {
    auto first = NamedTank("A"), second = NamedTank("B");
    EXPECT_EQ(set.Buy(first), TankModule::AddResult::Done);
    EXPECT_EQ(set.Buy(second), TankModule::AddResult::Done);
    EXPECT_EQ(TextOf(set.Buy(NamedTank("C")), TankModule::AddTexts, services)->GetString(), "There is no room for another tank.");

    // Selling the tank that is being shared also clears it from the service. The refused sale
    // further down must leave it there.
    steam->shared = first.Get();
    EXPECT_EQ(set.Sell(first), TankModule::RemoveResult::Done);
    EXPECT_EQ(steam->shared, nullptr);

    steam->shared = second.Get();
    // This is the last tank left, so it can't be sold.
    EXPECT_TRUE(TextOf(set.Sell(second), TankModule::RemoveTexts, services)->GetString().ends_with("Set up another one first."));
    EXPECT_EQ(steam->shared, second.Get());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankSetTest, RestoresItsTanksAndSkipsThoseOfAnUnknownKind) {
    // ReplaceAll takes three tanks although the rule allows two, so that two are left once one is
    // skipped.
    set.ReplaceAll({NamedTank("A"), NamedTank("B"), NamedTank("C")});
    auto saved = set.GetSnapshots();
    // Points the middle tank at a source that doesn't exist. Restoring goes on to the third and
    // reports one error.
    saved[1].source = {IdentityKind::TankModel, "gone"};
    for (auto& tank : saved) tank.version = SaveVersion;

    set.Restore(game, saved);
    ASSERT_EQ(set.Items().Count(), 2);
    EXPECT_EQ(set.Items()[0]->GetIdentity(), saved[0].identity);
    EXPECT_EQ(set.Items()[1]->Name().GetText()->GetString(), "C");
    EXPECT_EQ(Errors(), 1);
}

TEST_F(TankSetTest, TanksSortByNameOrVolume) {
    // By volume the order is b, A, C, and by name A, b, C, as case doesn't count. The two orders
    // differ, so one can't pass for the other.
    const std::vector<Ref<ITank>> unsorted{NamedTank("b", 10), NamedTank("C", 30), NamedTank("A", 20)};
    const std::pair<SortCode, std::string_view> cases[]{{SortCode::GivenNameAscending, "AbC"},
                                                        {SortCode::GivenNameDescending, "CbA"},
                                                        {SortCode::SizeAscending, "bAC"},
                                                        {SortCode::SizeDescending, "CAb"},
                                                        {SortCode::NameDescending, "bCA"}};
    for (auto& [code, expected] : cases) {
        // Sorts a fresh copy each time. NameDescending isn't an order for tanks and leaves "bCA"
        // as it was, which would not show on a list sorted before.
        auto sorted = unsorted;
        SortTanks(sorted, code, services);
        std::string names;
        for (auto& tank : sorted) names += tank->Name().GetText()->GetString();
        EXPECT_EQ(names, expected);
    }
}

}
