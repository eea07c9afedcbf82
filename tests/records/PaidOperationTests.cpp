#include "LanternFixture.h"
#include "records/money/PaidList.h"
#include <gtest/gtest.h>
#include <random>

using namespace game;

namespace {

/// A listener that throws while `throws` is set.
struct ThrowingListener : virtual Shared {
    void OnChanged() {
        if (throws) throw Error("The listener failed.");
    }
    bool throws = false;
};

/// How the plant's own change ends.
enum class Ending { Succeeds, Refuses, Throws };

/// A record with a paid height and paid branch lengths, all clamped to a range.
struct Plant : ModuleRecord<LanternModule> {
    using ModuleRecord::ModuleRecord;
    StatusValue<float, NumberStatus> CheckHeight(float value, Ending) const {
        ++checks;
        return LimitToRange(FloatRange{1, 5}, value);
    }
    NumberStatus ApplyHeight(float value, Ending ending) {
        if (ending == Ending::Throws) throw Error("The change failed.");
        return ending == Ending::Refuses ? NumberStatus::Locked : value == 5 ? NumberStatus::Limited : NumberStatus::Done;
    }
    static constexpr PaidOperation HeightChange{PricedChange::FishSize, &Plant::CheckHeight, &Plant::ApplyHeight};
    PaidSetting<HeightChange> height{*this, 2};

    StatusValue<float, NumberStatus> CheckBranch(float value, int) const { return LimitToRange(FloatRange{1, 5}, value); }
    NumberStatus ApplyBranch(float, int index) { return index == 1 ? NumberStatus::Locked : NumberStatus::Done; }
    static constexpr PaidOperation BranchChange{PricedChange::FishSize, &Plant::CheckBranch, &Plant::ApplyBranch};
    PaidList<BranchChange> branches{*this, {2, 3}};
    mutable int checks = 0;
};

TEST(PaidSetting, PaysOnlyForSuccessfulChanges) {
    struct Case {
        const char* what;
        float value;
        Ending ending;
        int price;
        NumberStatus result;
        float height;
        int money, checks, reports;
    };
    using enum NumberStatus;
    using enum Ending;
    for (auto& test : {
             Case{"a change", 3, Succeeds, 5, Done, 3, 95, 1, 0},
             Case{"the same again", 2, Succeeds, 5, Done, 2, 100, 0, 0},
             Case{"too high: the accepted value counts everywhere", 9, Succeeds, 5, Limited, 5, 95, 1, 0},
             Case{"not a number", NAN, Succeeds, 5, Refused, 2, 100, 1, 0},
             Case{"all the money", 3, Succeeds, 100, Done, 3, 0, 1, 0},
             Case{"too expensive: the check isn't called", 3, Succeeds, 101, NotPaid, 2, 100, 0, 0},
             Case{"refused after it was paid", 3, Refuses, 5, Locked, 2, 100, 1, 0},
             Case{"failed after it was paid", 3, Throws, 5, Failed, 2, 100, 1, 1},
             Case{"free", 3, Succeeds, 0, Done, 3, 100, 1, 0},
         }) {
        GameFixture fixture;
        fixture.costs->cost = {AmountKind::Ten, test.price};
        auto plant = New<Plant>(fixture.game);
        EXPECT_EQ(plant->height.Set(test.value, test.ending), test.result) << test.what;
        EXPECT_EQ(plant->height.Get(), test.height) << test.what;
        EXPECT_EQ(fixture.Money(), test.money) << test.what;
        EXPECT_EQ(plant->checks, test.checks) << test.what;
        EXPECT_EQ(fixture.reporter->reports, test.reports) << test.what;
        EXPECT_EQ(fixture.game->mark, 0) << test.what;
    }
}

TEST(PaidList, PaysForEachValueByItself) {
    GameFixture fixture;
    auto plant = New<Plant>(fixture.game);
    EXPECT_EQ(plant->branches.Set(2, 0), NumberStatus::Done);
    EXPECT_EQ(fixture.Money(), 100) << "nothing changed";
    EXPECT_EQ(plant->branches.Set(9, 0), NumberStatus::Done);
    EXPECT_EQ(plant->branches.Set(4, 1), NumberStatus::Locked);
    EXPECT_THROW(plant->branches.Set(4, 2), IndexError);
    EXPECT_EQ(plant->branches.Values().ToArray(), (std::vector<float>{5, 3}));
    EXPECT_EQ(fixture.Money(), 95);
}

TEST(PaidOperation, ChecksBeforeItPays) {
    GameFixture fixture;
    auto plant = New<Plant>(fixture.game);
    EXPECT_EQ(Plant::HeightChange.Check(*plant, 7, Ending::Succeeds), (StatusValue<float, NumberStatus>::Adjusted(5)));
    fixture.costs->cost = Amount::Maximum;
    EXPECT_EQ(Plant::HeightChange.Check(*plant, 7, Ending::Succeeds).status, NumberStatus::NotPaid);
    fixture.services.Register<IOperationCosts>(Ref<IOperationCosts>());
    EXPECT_EQ(Plant::HeightChange.Run(*plant, 7, Ending::Succeeds), NumberStatus::Failed);
    EXPECT_EQ(fixture.reporter->reports, 1);
    EXPECT_EQ(fixture.Money(), 100);
}

/// After any mix of successful, refused and failing changes, the balance and the records reflect only the successful ones.
TEST(Payment, BalanceMatchesTheSuccessfulChanges) {
    LanternSet fixture;
    auto listener = New<ThrowingListener>();
    fixture.game->amounts.Changes().Add(Bind<&ThrowingListener::OnChanged>(listener.Get()));
    fixture.set.Items().Changes().Add(Bind<&ThrowingListener::OnChanged>(listener.Get()));
    std::mt19937 random(5);
    auto pick = [&](int count) { return int(random() % count); };

    int money = fixture.Money(), done = 0, undone = 0, spent = 0;
    std::vector<std::string> order;
    for (int step = 0; step < 20000; ++step) {
        // clang-format off
        static const char* const failurePoints[]{"CanAdd", "added", "CanRemove", "removed", "CanReplace", "replaced", "bought", "sold", "", "", "", ""};
        // clang-format on
        fixture.failsAt = failurePoints[pick(std::size(failurePoints))];
        listener->throws = pick(6) == 0;
        fixture.add = LanternModule::AddCode(pick(6) ? 0 : 2);
        fixture.remove = LanternModule::RemoveCode(pick(6) ? 0 : 3);
        fixture.replace = LanternModule::ReplaceCode(pick(6) ? 0 : 7);

        auto fresh = fixture.MakeLantern(std::to_string(step));
        fresh->brightness.Observable().Subscribe(Bind<&ThrowingListener::OnChanged>(listener.Get()));
        auto at = order.empty() ? 0 : pick(int(order.size()));
        auto held = order.empty() ? fresh : fixture.set.Items()[at];
        auto before = held->brightness.Get();
        bool succeeded = false;
        switch (pick(4)) {
            case 0:
                succeeded = fixture.set.Buy(fresh) == LanternModule::AddResult::Done;
                if (!succeeded) break;
                money -= 30;
                spent += 30;
                order.push_back(fixture.NameOf(fresh));
                break;
            case 1:
                succeeded = fixture.set.Sell(held) == LanternModule::RemoveResult::Done;
                if (!succeeded) break;
                money += 20;
                spent -= 20;
                order.erase(order.begin() + at);
                break;
            case 2:
                succeeded = fixture.set.Exchange(held, fresh) == RecordChangeCode::Done;
                if (!succeeded) break;
                money -= 10;
                spent += 10;
                order[at] = fixture.NameOf(fresh);
                break;
            case 3:
                succeeded = held->brightness.Set(before + 1) == ValueStatus::Accepted;
                if (!succeeded) break;
                money -= 5;
                before += 1;
                break;
        }
        ++(succeeded ? done : undone);
        ASSERT_EQ(fixture.Money(), money) << "step " << step;
        ASSERT_EQ(fixture.game->spent.Value(), spent) << "step " << step;
        ASSERT_EQ(fixture.Order(), order) << "step " << step;
        ASSERT_EQ(held->brightness.Get(), before) << "step " << step;
        if (money < 50) {
            listener->throws = false;
            fixture.game->amounts.Add({AmountKind::Ten, 200});
            money += 200;
        }
    }
    EXPECT_GT(done, 2000);
    EXPECT_GT(undone, 2000);
}

}
