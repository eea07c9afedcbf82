#include "state/UpgradeRegistry.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;
using enum PurchaseCode;

namespace {

/// A listener that always throws.
struct ThrowingListener : Shared {
    void OnChanged() { throw Error("The listener failed."); }
};

struct UpgradeTest : testing::Test, GameFixture {
    UpgradeTest() { game->amounts.Set({AmountKind::Unit, 2}); }
    UpgradeRegistry registry{game};
    Ref<TieredUpgrade> single = registry.TryGet(0), twoLevels = registry.TryGet(1);
    UpgradeProgress Progress(const Ref<TieredUpgrade>& upgrade) { return upgrade->Progress().Value(); }
};

TEST_F(UpgradeTest, AreBoughtLevelByLevel) {
    EXPECT_EQ(single->Purchase(), Bought);
    EXPECT_EQ(Money(), 0);
    EXPECT_EQ(Progress(single), (UpgradeProgress{1, true}));
    EXPECT_EQ(single->Purchase(), SoldOut);

    EXPECT_EQ(twoLevels->Purchase(), Bought);
    EXPECT_EQ(Progress(twoLevels), (UpgradeProgress{2, false}));
    EXPECT_EQ(twoLevels->CurrentTier().price, Amount(AmountKind::Unit, 2));
    EXPECT_EQ(twoLevels->Purchase(), NotPaid);
    game->amounts.Add({AmountKind::Unit, 1});
    EXPECT_EQ(twoLevels->Purchase(), Bought);
    EXPECT_EQ(Progress(twoLevels), (UpgradeProgress{2, true}));
    EXPECT_EQ(game->upgradeLevels, (std::vector{1, 1, 2}));
}

TEST_F(UpgradeTest, AFailedPurchaseCostsNothing) {
    auto listener = New<ThrowingListener>();
    single->Progress().Subscribe(Bind<&ThrowingListener::OnChanged>(listener.Get()));
    EXPECT_EQ(single->Purchase(), Failed);
    EXPECT_EQ(Progress(single), UpgradeProgress());
    EXPECT_EQ(Money(), 100);
}

TEST_F(UpgradeTest, SurviveSavingAndLoading) {
    twoLevels->Purchase();
    auto saved = registry.ExportState();
    EXPECT_EQ(saved, (Bytes{1, 0, 0, 1, 0, 1, 0, 2, 0}));
    UpgradeRegistry loaded(game);
    loaded.RestoreState(saved);
    EXPECT_EQ(loaded.ExportState(), saved);

    struct Case {
        Bytes bytes;
        int level, reports;
    };
    for (auto& [bytes, level, reports] : {
             Case{{1, 1, 0, 9, 1}, 2, 0},   // a level out of range
             Case{{1, 1, 0, 2}, 2, 1},      // truncated
             Case{{2}, 2, 1},               // a newer version
             Case{{1, 7, 0, 2, 0}, 1, 0},   // an unknown upgrade
             Case{{0}, 1, 0},               // version 0, which stored no upgrades
         }) {
        reporter->reports = 0;
        loaded.RestoreState(saved);
        loaded.RestoreState(bytes);
        EXPECT_EQ(loaded.TryGet(1)->Progress().Value().level, level);
        EXPECT_EQ(reporter->reports, reports);
    }
}

}
