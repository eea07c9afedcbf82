#include "LanternFixture.h"
#include "records/money/PaidList.h"
#include <gtest/gtest.h>
#include <random>

using namespace game;

namespace {

/// Fails whenever it hears of something, once it was told to.
struct Doubter : virtual Shared {
    void OnChanged() {
        if (doubts) throw Error("I don't believe it.");
    }
    bool doubts = false;
};

/// A plant grows for money: heights are brought into its range, and people see what it does with them.
struct Plant : ModuleRecord<LanternModule> {
    using ModuleRecord::ModuleRecord;
    StatusValue<float, NumberStatus> CheckHeight(float value, int) const { return ++asked, LimitToRange(FloatRange{1, 5}, value); }
    NumberStatus ApplyHeight(float value, int gardener) {
        if (gardener == 13) throw Error("Unlucky");
        shown = value;
        return gardener == 0 ? NumberStatus::Locked : value == 5 ? NumberStatus::Limited : NumberStatus::Done;
    }
    static constexpr PaidOperation HeightChange{PricedChange::FishSize, &Plant::CheckHeight, &Plant::ApplyHeight};
    PaidSetting<HeightChange> height{*this, 2};

    StatusValue<float, NumberStatus> CheckBranch(float value, int) const { return LimitToRange(FloatRange{1, 5}, value); }
    NumberStatus ApplyBranch(float, int place) { return place == 1 ? NumberStatus::Locked : NumberStatus::Done; }
    static constexpr PaidOperation BranchChange{PricedChange::FishSize, &Plant::CheckBranch, &Plant::ApplyBranch};
    PaidList<BranchChange> branches{*this, {2, 3}};
    mutable int asked = 0;
    float shown = 0;
};

TEST(PaidSetting, PaysForWhatIsDoneAndNothingElse) {
    struct Case {
        const char* what;
        float value;
        int gardener, price;
        NumberStatus answer;
        float height;
        int money, asked, reports;
    };
    using enum NumberStatus;
    for (auto& test : {
             Case{"a change", 3, 1, 5, Done, 3, 95, 1, 0},
             Case{"the same again", 2, 1, 5, Done, 2, 100, 0, 0},
             Case{"too high: the accepted value counts everywhere", 9, 1, 5, Limited, 5, 95, 1, 0},
             Case{"not a number", NAN, 1, 5, Refused, 2, 100, 1, 0},
             Case{"all the money", 3, 1, 100, Done, 3, 0, 1, 0},
             Case{"too dear: the plant isn't asked", 3, 1, 101, NotPaid, 2, 100, 0, 0},
             Case{"refused after it was paid", 3, 0, 5, Locked, 2, 100, 1, 0},
             Case{"failed after it was paid", 3, 13, 5, Failed, 2, 100, 1, 1},
             Case{"free", 3, 1, 0, Done, 3, 100, 1, 0},
         }) {
        GameFixture fixture;
        fixture.costs->cost = {AmountKind::Ten, test.price};
        auto plant = New<Plant>(fixture.game);
        EXPECT_EQ(plant->height.Set(test.value, test.gardener), test.answer) << test.what;
        EXPECT_EQ(plant->height.Get(), test.height) << test.what;
        EXPECT_EQ(fixture.Money(), test.money) << test.what;
        EXPECT_EQ(plant->asked, test.asked) << test.what;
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

TEST(PaidOperation, AsksBeforeItPays) {
    GameFixture fixture;
    auto plant = New<Plant>(fixture.game);
    EXPECT_EQ(Plant::HeightChange.Check(*plant, 7, 1), (StatusValue<float, NumberStatus>::Adjusted(5)));
    fixture.costs->cost = Amount::Maximum;
    EXPECT_EQ(Plant::HeightChange.Check(*plant, 7, 1).status, NumberStatus::NotPaid);
    fixture.services.Register<IOperationCosts>(Ref<IOperationCosts>());
    EXPECT_EQ(Plant::HeightChange.Run(*plant, 7, 1), NumberStatus::Failed);
    EXPECT_EQ(fixture.reporter->reports, 1);
    EXPECT_EQ(fixture.Money(), 100);
}

/// After any sequence of changes, refused and failing ones among them, money and things are exactly what the successful ones made of them.
TEST(Payment, WhatWasPaidIsWhatWasDone) {
    LanternSet fixture;
    auto doubter = New<Doubter>();
    fixture.game->amounts.Changes().Add(Bind<&Doubter::OnChanged>(doubter.Get()));
    fixture.set.Items().Changes().Add(Bind<&Doubter::OnChanged>(doubter.Get()));
    std::mt19937 random(5);
    auto pick = [&](int count) { return int(random() % count); };

    int money = fixture.Money(), done = 0, undone = 0, spent = 0;
    std::vector<std::string> order;
    for (int step = 0; step < 20000; ++step) {
        static const char* const troubles[]{"CanAdd", "added",   "CanRemove", "removed", "CanReplace", "replaced",
                                            "bought", "gave up", "",          "",        "",           ""};
        fixture.failsAt = troubles[pick(std::size(troubles))];
        doubter->doubts = pick(6) == 0;
        fixture.add = LanternModule::AddCode(pick(6) ? 0 : 2);
        fixture.remove = LanternModule::RemoveCode(pick(6) ? 0 : 3);
        fixture.replace = LanternModule::ReplaceCode(pick(6) ? 0 : 7);

        auto fresh = fixture.MakeLantern(std::to_string(step));
        fresh->brightness.Watched().Subscribe(Bind<&Doubter::OnChanged>(doubter.Get()));
        auto at = order.empty() ? 0 : pick(int(order.size()));
        auto held = order.empty() ? fresh : fixture.set.Items()[at];
        auto before = held->brightness.Get();
        bool succeeded = false;
        switch (pick(4)) {
            case 0:
                succeeded = fixture.set.Buy(fresh) == LanternModule::AddResult::Done;
                if (succeeded) money -= 30, spent += 30, order.push_back(fixture.NameOf(fresh));
                break;
            case 1:
                succeeded = fixture.set.Sell(held) == LanternModule::RemoveResult::Done;
                if (succeeded) money += 20, spent -= 20, order.erase(order.begin() + at);
                break;
            case 2:
                succeeded = fixture.set.Exchange(held, fresh) == RecordChangeCode::Done;
                if (succeeded) money -= 10, spent += 10, order[at] = fixture.NameOf(fresh);
                break;
            case 3:
                succeeded = held->brightness.Set(before + 1) == ValueStatus::Accepted;
                if (succeeded) money -= 5, before += 1;
                break;
        }
        ++(succeeded ? done : undone);
        ASSERT_EQ(fixture.Money(), money) << "step " << step;
        ASSERT_EQ(fixture.game->spent.Value(), spent) << "step " << step;
        ASSERT_EQ(fixture.Order(), order) << "step " << step;
        ASSERT_EQ(held->brightness.Get(), before) << "step " << step;
        if (money < 50) {
            doubter->doubts = false;
            fixture.game->amounts.Add({AmountKind::Ten, 200});
            money += 200;
        }
    }
    EXPECT_GT(done, 2000);
    EXPECT_GT(undone, 2000);
}

}
