#include "api/IAgeingOption.h"
#include "support/FakeUiService.h"
#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include "tank/time/TankEquipmentSnapshot.h"
#include <gtest/gtest.h>

using namespace game;
using enum TimeSpanKind;

namespace {

struct Subscriber : virtual Shared {
    void OnAdvanced(std::optional<TimeSpanKind> kind) {
        kinds.push_back(kind.value());
        if (react) react();
    }
    std::vector<TimeSpanKind> kinds;
    std::function<void()> react;
};

struct TankEquipmentTest : testing::Test, TankFixture {
    TankEquipmentTest() {
        services.Register<IUiService>(ui);
        Equipment().AddChanged(Bind<&Subscriber::OnAdvanced>(subscriber.Get()));
    }
    TankEquipment& Equipment() const { return tank->GetEquipment(); }
    /// Runs the scheduler. Returns nothing if the result is still open.
    std::optional<bool> Await(const TankEquipment::AdvanceResult& result) {
        scheduler->RunAll();
        std::optional<bool> value;
        if (result->IsComplete()) result->OnCompleted([&](bool each) { value = each; });
        return value;
    }
    void MakeOld() {
        auto saved = Equipment().ExportSnapshot();
        saved.dataVersion = 15;
        Equipment().Restore(saved);
    }
    void Answer(bool isConfirmed) {
        ASSERT_EQ(ui->questions.size(), 1u);
        std::exchange(ui->questions, {}).front()(isConfirmed);
    }

    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<Subscriber> subscriber = New<Subscriber>();
    Ref<ITank> tank = EmptyTank();
};

TEST_F(TankEquipmentTest, ASpanAdvancesTheTimeInALaterPassAndALiveTickDoesNot) {
    MakeOld();
    auto result = Equipment().AdvanceAsync(Day);
    EXPECT_EQ(tank->Now(), 0);
    EXPECT_EQ(Await(result), true);
    EXPECT_EQ(tank->Now(), 86400);
    EXPECT_EQ(Equipment().GetWaterBody().Clock(), 86400);
    EXPECT_EQ(Equipment().Version(), 16);

    EXPECT_EQ(Await(Equipment().AdvanceAsync(None)), true);
    EXPECT_EQ(tank->Now(), 86400);
    Equipment().RemoveChanged(Bind<&Subscriber::OnAdvanced>(subscriber.Get()));
    Equipment().AdvanceStep(Hour);
    EXPECT_EQ(subscriber->kinds, (std::vector{Day, None}));
}

TEST_F(TankEquipmentTest, OldWaterAdvancesOnlyAfterThePlayerAgrees) {
    MakeOld();
    EXPECT_EQ(Await(Equipment().RunSteps(None, 2)), true);
    EXPECT_EQ(Equipment().Version(), 15);

    auto declined = Equipment().RunSteps(Hour, 3);
    EXPECT_EQ(Await(declined), std::nullopt);
    Answer(false);
    EXPECT_EQ(Await(declined), false);
    EXPECT_EQ(tank->Now(), 0);

    auto agreed = Equipment().RunSteps(Hour, 3);
    Answer(true);
    EXPECT_EQ(Await(agreed), true);
    EXPECT_EQ(tank->Now(), 3 * 3600);
    EXPECT_EQ(Equipment().Version(), 16);
    EXPECT_EQ(subscriber->kinds, (std::vector{None, None, Hour, Hour, Hour}));

    EXPECT_EQ(Await(Equipment().RunSteps(Hour, 0)), true);
    EXPECT_EQ(Await(Equipment().RunSteps(Second, 1)), true);
    EXPECT_EQ(tank->Now(), 3 * 3600 + 1);
}

TEST_F(TankEquipmentTest, EachCleaningRemovesItsOwnAlgae) {
    auto& water = Equipment().GetWaterBody();
    for (auto kind : {ParameterKind::GlassAlgae, ParameterKind::HardscapeAlgae}) water.Parameter(kind).SetValue(500);
    MakeOld();
    auto result = Equipment().CleanGlass();
    EXPECT_EQ(water.Value(ParameterKind::GlassAlgae), 500);
    Answer(true);
    EXPECT_EQ(water.Value(ParameterKind::GlassAlgae), 1);
    EXPECT_EQ(water.Value(ParameterKind::HardscapeAlgae), 500);
    EXPECT_EQ(Await(result), true);
    EXPECT_EQ(tank->Now(), 1);

    water.Parameter(ParameterKind::HardscapeAlgae).SetValue(500);
    Equipment().CleanHardscapeAndPlants();
    EXPECT_EQ(water.Value(ParameterKind::HardscapeAlgae), 1);
}

TEST_F(TankEquipmentTest, EveryRequestFailsOnceTheTankStopsOrIsDestroyed) {
    for (bool isDestroyed : {false, true}) {
        tank = EmptyTank();
        const auto results = {Equipment().AdvanceAsync(Hour), Equipment().RunSteps(Hour, 2), Equipment().CleanGlass()};
        Equipment().RefreshIfRunning();
        if (isDestroyed) tank = nullptr;
        else Equipment().SetRunning(false);
        for (auto& result : results) EXPECT_EQ(Await(result), false) << isDestroyed;
    }
    EXPECT_TRUE(subscriber->kinds.empty());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankEquipmentTest, AnErrorInARunIsReportedAndEndsIt) {
    subscriber->react = [] { throw ArgumentError("Broken."); };
    EXPECT_EQ(Await(Equipment().RunSteps(Hour, 3)), false);
    EXPECT_EQ(tank->Now(), 3600);
    EXPECT_EQ(Errors(), 1);
}

TEST_F(TankEquipmentTest, TheChangesOfOnePassShareOneRefresh) {
    struct Source : IWaterBodySource {
        void Step(WaterBody&, std::uint32_t) override {}
        void Refresh(WaterBody&) override { ++refreshes; }
        int refreshes = 0;
    } source;
    Equipment().AdvanceStep(Second);
    Equipment().GetWaterBody().AddSource(source);
    for (int pass = 1; pass <= 2; ++pass) {
        for (int fish = 0; fish < 3; ++fish) tank->GetFish().Add(NewRecord<FishModule>(*tank));
        const int before = source.refreshes;
        scheduler->RunAll();
        EXPECT_EQ(source.refreshes - before, 1);
    }
    Equipment().GetWaterBody().RemoveSource(source);
}

TEST_F(TankEquipmentTest, EachRecordCountsOnceHoweverTheWaterLearnsOfIt) {
    auto addFish = [&] { tank->GetFish().Add(NewRecord<FishModule>(*tank)); };
    addFish();   // before the water exists
    scheduler->RunAll();
    addFish();
    Equipment().SetRunning(false);
    addFish();
    Equipment().SetRunning(true);
    scheduler->RunAll();
    const auto one = TankModel::Create(game, StockedConfig())->GetEquipment().GetWaterBody().Inputs().fish;
    EXPECT_NE(one, FishLoad());
    EXPECT_TRUE(ApproxEquals(Equipment().GetWaterBody().Inputs().fish, one + one + one));
}

TEST_F(TankEquipmentTest, TheAgeingOptionIsFollowedIfThereIsOne) {
    struct Option : IAgeingOption {
        bool IsAgeingOff() const override { return true; }
    };
    EXPECT_FALSE(tank->HoldsFresh());
    services.Register<IAgeingOption>(New<Option>());
    EXPECT_TRUE(EmptyTank()->HoldsFresh());
}

TEST_F(TankEquipmentTest, TheTimerAdvancesAtMostOneSpanATick) {
    auto& timer = Equipment().Timer();
    int advances = 0;
    struct Case {
        double interval, now;
        std::optional<double> due;
        int advances;
    };
    for (auto& row : std::initializer_list<Case>{
             {0, 50, {}, 0}, {10, 100, 110, 0}, {10, 110, 110, 0}, {10, 135, 120, 1}, {10, 135, 130, 2}, {0, 500, {}, 2}}) {
        timer.interval = row.interval;
        timer.Tick(row.now, Equipment(), [&] { ++advances; });
        scheduler->RunAll();
        EXPECT_EQ(timer.Due(), row.due) << row.now;
        EXPECT_EQ(advances, row.advances) << row.now;
    }
    EXPECT_EQ(subscriber->kinds, (std::vector{HourStep, HourStep}));
}

TEST_F(TankEquipmentTest, AStoppedTankStoresOnlyItsTime) {
    const auto bytes = BytesOf("\1\0"
                               "\0"
                               "\2\0\0\0\x10\x0e");
    const TankEquipmentSnapshot saved{.time = 3600};
    EXPECT_EQ(WriteToBytes(services, saved), bytes);
    EXPECT_EQ(ReadFromBytes<TankEquipmentSnapshot>(services, bytes, 16), saved);
    EXPECT_EQ(ReadFromBytes<TankEquipmentSnapshot>(services,
                                                   BytesOf("\0\0"
                                                           "\2"
                                                           "\2\0\0\0\x10\x0e"
                                                           "\7"),
                                                   16),
              saved);
    EXPECT_THROW(ReadFromBytes<TankEquipmentSnapshot>(services,
                                                      BytesOf("\2\0"
                                                              "\0"
                                                              "\0\0\0\0"),
                                                      16),
                 UnsupportedVersionException);
    EXPECT_THROW(WriteToBytes(services, TankEquipmentSnapshot{.isRunning = true}), DataFormatException);
}

TEST_F(TankEquipmentTest, ARunningTankStoresItsWaterAndItsVersion) {
    Equipment().GetWaterBody().Parameter(ParameterKind::Nitrate).SetValue(42);
    Equipment().AdvanceStep(Hour);
    MakeOld();
    const auto saved = Equipment().ExportSnapshot();

    auto expected = BytesOf("\1\0"
                            "\1"
                            "\2\0\0\0\x10\x0e");
    for (auto byte : WriteToBytes(services, saved.water.value())) expected.push_back(byte);
    expected.insert(expected.end(), {15, 0});
    EXPECT_EQ(WriteToBytes(services, saved), expected);

    auto other = EmptyTank();
    other->GetEquipment().SetRunning(false);
    other->GetEquipment().Restore(ReadFromBytes<TankEquipmentSnapshot>(services, expected, 16));
    EXPECT_EQ(other->GetEquipment().ExportSnapshot(), saved);
    EXPECT_GT(other->GetEquipment().GetWaterBody().Value(ParameterKind::Nitrate), 40);
}

}
