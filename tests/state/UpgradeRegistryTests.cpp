#include "state/UpgradeRegistry.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;
using enum PurchaseCode;

namespace {

/// Fails when it hears of something.
struct Doubter : Shared {
    void OnChanged() { throw Error("I don't believe it."); }
};

struct UpgradeTest : testing::Test, GameFixture {
    UpgradeTest() { game->amounts.Set({AmountKind::Unit, 2}); }
    UpgradeRegistry registry{game};
    Ref<TieredUpgrade> single = registry.TryGet(0), twofold = registry.TryGet(1);
    UpgradeProgress Progress(const Ref<TieredUpgrade>& upgrade) { return upgrade->Progress().Value(); }
};

TEST_F(UpgradeTest, AreBoughtLevelByLevel) {
    EXPECT_EQ(single->Purchase(), Bought);
    EXPECT_EQ(Money(), 0);
    EXPECT_EQ(Progress(single), (UpgradeProgress{1, true}));
    EXPECT_EQ(single->Purchase(), SoldOut);

    EXPECT_EQ(twofold->Purchase(), Bought);
    EXPECT_EQ(Progress(twofold), (UpgradeProgress{2, false}));
    EXPECT_EQ(twofold->CurrentTier().price, Amount(AmountKind::Unit, 2));
    EXPECT_EQ(twofold->Purchase(), NotPaid);
    game->amounts.Add({AmountKind::Unit, 1});
    EXPECT_EQ(twofold->Purchase(), Bought);
    EXPECT_EQ(Progress(twofold), (UpgradeProgress{2, true}));
}

TEST_F(UpgradeTest, AFailedPurchaseCostsNothing) {
    auto doubter = New<Doubter>();
    single->Progress().Subscribe(Bind<&Doubter::OnChanged>(doubter.Get()));
    EXPECT_EQ(single->Purchase(), Failed);
    EXPECT_EQ(Progress(single), UpgradeProgress());
    EXPECT_EQ(Money(), 100);
}

TEST_F(UpgradeTest, SurviveSavingAndLoading) {
    twofold->Purchase();
    auto saved = registry.Save();
    EXPECT_EQ(saved, (Bytes{1, 0, 0, 1, 0, 1, 0, 2, 0}));
    UpgradeRegistry loaded(game);
    loaded.Load(saved);
    EXPECT_EQ(loaded.Save(), saved);

    struct Case {
        Bytes bytes;
        int level, reports;
    };
    for (auto& [bytes, level, reports] : {
             Case{{1, 1, 0, 9, 1}, 2, 0},   // a level that there isn't
             Case{{1, 1, 0, 2}, 2, 1},      // cut
             Case{{2}, 2, 1},               // of a newer game
             Case{{1, 7, 0, 2, 0}, 1, 0},   // of another upgrade
             Case{{0}, 1, 0},               // when nothing was saved yet
         }) {
        reporter->reports = 0;
        loaded.Load(saved);
        loaded.Load(bytes);
        EXPECT_EQ(loaded.TryGet(1)->Progress().Value().level, level);
        EXPECT_EQ(reporter->reports, reports);
    }
}

}
