#include "records/money/StagedChange.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include <cmath>
#include <gtest/gtest.h>

using namespace game;

namespace {

/// A record whose stages cost 10 times their number.
struct Seedling : Shared {
    explicit Seedling(GameFixture& fixture) : fixture(fixture) {}
    ServiceContainer& Context() const { return fixture.services; }
    Ref<IGameState> Owner() const { return fixture.game; }
    ChangeStatus CheckStage(StageCode, float) const {
        ++checks;
        return ChangeStatus::Done;
    }
    ChangeStatus ApplyStage(StageCode stage, float value) {
        if (result == ChangeStatus::Done) growth.Set({stage, value});
        if (result == ChangeStatus::Failed) throw Error("A frost.");
        return result;
    }
    Amount StageCost(StageCode stage, float) const {
        if (stage == 99) throw Error("No such stage.");
        return {AmountKind::Ten, 10 * stage};
    }
    static constexpr StageCode Stages[]{2, 5, 7};
    GameFixture& fixture;
    ChangeStatus result = ChangeStatus::Done;
    mutable int checks = 0;
    StagedChange<Seedling> growth{*this, Stages, {5, 0.5f}};
};

TEST(StagedChange, KnowsTheNextStage) {
    GameFixture fixture;
    auto seedling = New<Seedling>(fixture);
    auto& growth = seedling->growth;
    EXPECT_EQ(growth.NextCode(), 7);
    for (StageCode last : {7, 99}) {
        growth.Set({last, 0});
        EXPECT_EQ(growth.NextCode(), std::nullopt);
    }
    constexpr StageCode twice[]{2, 5, 2, 7};
    EXPECT_EQ(StagedChange(*seedling, twice, {2, 0}).NextCode(), 7);
}

TEST(KindedQuantity, IsStoredAndRefusesNaN) {
    ServiceContainer services;
    DataWriter writer(services);
    writer.WriteObject(KindedQuantity{5, 0.5f});
    EXPECT_EQ(writer.Finish(), BytesOf("\5\0\0\0\x3F"));
    const auto notANumber = BytesOf("\5\0\0\xC0\x7F");
    EXPECT_THROW(DataReader(services, notANumber).ReadObject<KindedQuantity>(), DataFormatException);
}

TEST(StagedChange, IsPaidForOnlyWhenItHappens) {
    constexpr ChangeStatus refused{7};
    struct Case {
        StageCode stage;
        ChangeStatus result, status;
        int money;
    };
    for (auto [stage, result, status, money] : {
             Case{5, ChangeStatus::Done, ChangeStatus::Done, 50},
             Case{0, ChangeStatus::Done, ChangeStatus::Done, 100},
             Case{5, refused, refused, 100},
             Case{5, ChangeStatus::Failed, ChangeStatus::Failed, 100},
             Case{11, ChangeStatus::Done, ChangeStatus::NotPaid, 100},
             Case{99, ChangeStatus::Done, ChangeStatus::Failed, 100},
         }) {
        GameFixture fixture;
        auto seedling = New<Seedling>(fixture);
        seedling->result = result;
        float value = 1.7f;
        EXPECT_EQ(seedling->growth.TryChange(stage, value), status);
        EXPECT_EQ(value, 1);
        EXPECT_EQ(fixture.Money(), money);
        EXPECT_EQ(seedling->growth.Get().kind, status == ChangeStatus::Done ? stage : 5);
        EXPECT_EQ(seedling->checks, status == ChangeStatus::NotPaid || stage == 99 ? 0 : 1);
        EXPECT_EQ(fixture.reporter->reports, status == ChangeStatus::Failed ? 1 : 0);
    }
}

TEST(StagedChange, ClampsTheValue) {
    GameFixture fixture;
    auto seedling = New<Seedling>(fixture);
    for (float value : {-0.2f, std::nanf("")}) {
        EXPECT_EQ(seedling->growth.Check(2, value), ChangeStatus::Done);
        EXPECT_EQ(value, 0);
    }
    EXPECT_EQ(seedling->growth.GetCost(99, 0), Amount::Maximum);
}

}
