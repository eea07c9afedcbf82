#include "support/FakeLighting.h"
#include "support/GameFixture.h"
#include "support/TextContext.h"
#include "tank/lighting/TankLighting.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using AddResult = LampModule::AddResult;
using RemoveResult = LampModule::RemoveResult;
constexpr float NaN = std::numeric_limits<float>::quiet_NaN();

struct TankLightingTest : testing::Test, GameFixture {
    TankLightingTest() { lighting->AttachTank(tank.Get()); }
    Ref<TankLighting> NewLighting() { return TankLighting::FromDefinition(game, tank->definition, tank->shape); }

    /// Expects that a setting takes its maximum for 5 of the player's money, and nothing above it.
    void ExpectMaximum(auto& setting, float maximum, const std::string& log) {
        SCOPED_TRACE(log);
        const int money = Money();
        EXPECT_EQ(setting.Set(std::nextafter(maximum, 1000.0f)), ValueStatus::OutOfRange);
        EXPECT_EQ(setting.Set(NaN), ValueStatus::OutOfRange);
        EXPECT_EQ(setting.Set(maximum), ValueStatus::Accepted);
        EXPECT_EQ(setting.Set(maximum), ValueStatus::Accepted);
        EXPECT_EQ(setting.Get(), maximum);
        EXPECT_EQ(scene.TakeLog(), log);
        EXPECT_EQ(Money(), money - 5);
    }

    Ref<FakeLightingHost> tank = New<FakeLightingHost>();
    FakeSceneModel& scene = *tank->scene;
    Ref<TankLighting> lighting = NewLighting();
    BarLight& bar = lighting->GetBarLight();
    LampList& list = lighting->GetLampList();
    LampSet& lamps = list.Lamps();
    Ref<Lamp> first = lamps.Items()[0], second = lamps.Items()[1];
};

TEST_F(TankLightingTest, StartsAsItsDefinitionSays) {
    EXPECT_EQ(lighting->Kind(), LightingKind::Lamps);
    EXPECT_EQ(list.level.Get(), 0.25f);
    EXPECT_EQ(second->ToSnapshot(),
              (LampSnapshot{.radius = 3, .coneAngle = 20, .colour = {1, 2, 3, 4}, .intensity = 0.5f, .position = {10, -1}}));
    EXPECT_EQ(bar.ToValues(), (BarLightValues{.level = 0.5f, .colour = {0, 255, 0, 255}}));
    EXPECT_EQ(scene.log, "");

    tank->definition.defaultKind = LightingKind::Bar;
    tank->definition.defaultMode = LightingMode(2);
    EXPECT_EQ(NewLighting()->Kind(), LightingKind::Bar);
    EXPECT_EQ(NewLighting()->Mode(), LightingMode(2));
}

TEST_F(TankLightingTest, NumbersAreCheckedPaidAndPassedToSceneAndWater) {
    ExpectMaximum(bar.level, 1, "bar level 1;water;");
    ExpectMaximum(list.level, 1, "level 1;water;");
    ExpectMaximum(second->radius, 10, "radius 1 10;water;");
    ExpectMaximum(second->coneAngle, 85, "cone 1 85;water;");
    ExpectMaximum(first->intensity, 2, "intensity 0 2;water;");
}

TEST_F(TankLightingTest, OnlyTheBarLightRefusesColours) {
    const engine::Color32 dim{100, 0, 0, 255}, bright{255, 0, 0, 255};
    EXPECT_EQ(bar.colour.Set(dim), ValueStatus::OutOfRange);
    EXPECT_EQ(bar.colour.Set(bright), ValueStatus::Accepted);
    EXPECT_EQ(second->colour.Set(dim), ValueStatus::Accepted);
    EXPECT_EQ(scene.log, "bar colour 255;water;colour 1 100;water;");
}

TEST_F(TankLightingTest, ThePriceOfAChangeIsNeededOnlyOnce) {
    costs->cost = {AmountKind::Ten, 60};
    EXPECT_EQ(bar.level.Set(1), ValueStatus::Accepted);
    EXPECT_EQ(bar.level.Set(0), ValueStatus::NotPaid);
    EXPECT_EQ(Money(), 40);
}

TEST_F(TankLightingTest, TheSceneMayAdjustOrRefuseAValue) {
    scene.verdict = StatusValue<float>::Adjusted(4);
    EXPECT_EQ(first->radius.Check(9), scene.verdict);
    EXPECT_EQ(first->radius.Set(9), ValueStatus::Accepted);
    scene.verdict = ValueStatus::OutOfRange;
    EXPECT_EQ(first->radius.Set(5), ValueStatus::OutOfRange);
    EXPECT_EQ(list.level.Set(1), ValueStatus::OutOfRange);
    EXPECT_EQ(first->radius.Get(), 4);
    EXPECT_EQ(scene.log, "radius 0 4;water;");
}

TEST_F(TankLightingTest, TheModeChangesOnlyIfTheSceneAcceptsIt) {
    scene.modeStatus = ChangeStatus::Refused;
    EXPECT_EQ(lighting->SetMode(LightingMode::Standard), ChangeStatus::Done);
    EXPECT_EQ(lighting->SetMode(LightingMode(1)), ChangeStatus::Refused);
    EXPECT_EQ(lighting->Mode(), LightingMode::Standard);
    scene.modeStatus = ChangeStatus::Done;
    EXPECT_EQ(lighting->SetMode(LightingMode(1)), ChangeStatus::Done);
    EXPECT_EQ(lighting->Mode(), LightingMode(1));
    EXPECT_EQ(scene.log, "mode 1;water;");
}

TEST_F(TankLightingTest, TheKindFollowsTheLampsThatAreBoughtAndSold) {
    struct Observer : Shared {
        void OnKind(const LightingKind& kind) { kinds.push_back(kind); }
        std::vector<LightingKind> kinds;
    };
    auto observer = New<Observer>();
    lighting->KindValue().SubscribeValue(Bind<&Observer::OnKind>(observer.Get()));

    EXPECT_EQ(lamps.Buy(list.CreateLamp()), AddResult::Done);
    EXPECT_EQ(lamps.Buy(list.CreateLamp()), AddResult::NoRoom);
    second->SetFlag(ItemState::Locked);
    EXPECT_EQ(lamps.Sell(second, RecordScope::Unlocked), RemoveResult::Busy);
    EXPECT_EQ(lamps.SellInScope(RecordScope::Unlocked), RemoveResult::Done);
    EXPECT_EQ(scene.TakeLog(), "added 2;water;removed 0;water;removed 1;water;");
    EXPECT_TRUE(observer->kinds.empty());

    EXPECT_EQ(lamps.SellInScope(RecordScope::All), RemoveResult::Done);
    EXPECT_EQ(lamps.Buy(first), AddResult::Done);
    EXPECT_EQ(observer->kinds, (std::vector{LightingKind::Bar, LightingKind::Lamps}));
    EXPECT_EQ(Money(), 100);
}

TEST_F(TankLightingTest, RefusalsHaveTheirTexts) {
    TextContext texts;
    EXPECT_EQ(TextOf(AddResult::NoRoom, LampModule::AddTexts, texts)->GetString(), "There is no room for another lamp.");
    EXPECT_EQ(TextOf(RemoveResult::Busy, LampModule::RemoveTexts, texts)->GetString(), "It is locked. Unlock it first.");
    EXPECT_EQ(TextOf(RemoveResult::Locked, LampModule::RemoveTexts, texts)->GetString(), "That can’t be done right now.");
}

TEST_F(TankLightingTest, TheSceneAndTheLampsAgreeOnIndices) {
    auto third = list.CreateLamp();
    EXPECT_EQ(lamps.Replace(second, third), LampModule::ReplaceCode::Ok);
    EXPECT_EQ(lamps.MoveUp(third), MoveOutcome::Done);
    first->Drag(DragPhase::End, 7, {1, 2, 3});
    third->SetMarked(true);
    EXPECT_EQ(scene.log, "replaced 1;water;rebuild;water;drag 1 2 7 3;marked 0 1;");
    EXPECT_FALSE(second->List());
    scene.lampObjects = {nullptr, costs};
    EXPECT_EQ(first->GetSceneObject(), costs);
}

TEST_F(TankLightingTest, ALampOutsideTheListChangesNothing) {
    EXPECT_EQ(lamps.Sell(first), RemoveResult::Done);
    scene.TakeLog();
    for (auto& lamp : {first, list.CreateLamp()}) {
        const auto before = lamp->ToSnapshot();
        EXPECT_EQ(lamp->radius.Set(5), ValueStatus::Failed);
        EXPECT_EQ(lamp->colour.Set({}), ValueStatus::Failed);
        EXPECT_EQ(lamps.Sell(lamp), RemoveResult::NotFound);
        lamp->Drag(DragPhase::Begin, 0, {});
        lamp->SetMarked(true);
        EXPECT_FALSE(lamp->GetSceneObject());
        EXPECT_EQ(lamp->ToSnapshot(), before);
    }
    EXPECT_EQ(scene.log, "");
    EXPECT_EQ(Money(), 100);
    EXPECT_EQ(reporter->reports, 0);
}

TEST_F(TankLightingTest, ATankMayForbidChangingItsLamps) {
    const auto before = lighting->ToSnapshot();
    tank->canChangeLamps = false;
    EXPECT_EQ(lamps.Buy(list.CreateLamp()), AddResult::Failed);
    EXPECT_EQ(lamps.Sell(first), RemoveResult::Locked);
    EXPECT_EQ(lamps.Replace(first, list.CreateLamp()), LampModule::ReplaceCode::Error);
    EXPECT_EQ(lamps.Swap(first, second), MoveOutcome::Failed);
    EXPECT_EQ(lighting->ToSnapshot(), before);
    EXPECT_EQ(scene.log, "");
    EXPECT_EQ(reporter->reports, 0);
}

TEST_F(TankLightingTest, AnErrorInTheSceneUndoesTheChange) {
    EXPECT_EQ(lamps.Sell(second), RemoveResult::Done);
    const auto before = lighting->ToSnapshot();
    scene.isBroken = true;
    EXPECT_EQ(first->radius.Set(5), ValueStatus::Failed);
    EXPECT_EQ(lamps.Buy(second), AddResult::Failed);
    EXPECT_EQ(lamps.Sell(first), RemoveResult::Failed);
    EXPECT_THROW(lighting->SetMode(LightingMode(1)), ArgumentError);
    EXPECT_EQ(lighting->ToSnapshot(), before);
    EXPECT_EQ(lighting->Kind(), LightingKind::Lamps);
    EXPECT_EQ(first->Index(), 0);
    EXPECT_EQ(Money(), 100);
    EXPECT_EQ(reporter->reports, 3);
}

TEST_F(TankLightingTest, ACloneHasTheValuesButNeitherPartsNorTank) {
    first->SetFlag(ItemState::Locked);
    EXPECT_EQ(first->SetPosition({5, 6}), ValueStatus::Accepted);
    EXPECT_EQ(lighting->SetMode(LightingMode(1)), ChangeStatus::Done);
    const auto before = lighting->ToSnapshot();
    auto clone = lighting->Clone();
    EXPECT_EQ(clone->ToSnapshot(), before);
    EXPECT_EQ(clone->GetBarLight().level.Set(1), ValueStatus::Failed);
    EXPECT_THROW(clone->CheckMode(LightingMode::Standard), NullReferenceError);

    auto otherTank = New<FakeLightingHost>();
    clone->AttachTank(otherTank.Get());
    EXPECT_EQ(clone->GetBarLight().level.Set(1), ValueStatus::Accepted);
    EXPECT_EQ(clone->GetLampList().Lamps().Items()[0]->radius.Set(5), ValueStatus::Accepted);
    EXPECT_EQ(lighting->ToSnapshot(), before);
    EXPECT_EQ(scene.log, "mode 1;water;");
}

TEST_F(TankLightingTest, ALightingCanAlwaysBeSaved) {
    EXPECT_EQ(first->SetPosition({0, NaN}), ValueStatus::OutOfRange);
    EXPECT_EQ(first->Position(), engine::Vector2(0, -1));
    tank->lamps->defaultCount = 50;
    tank->lamps->maxCount = 50;
    EXPECT_EQ(lamps.GetCapacity(), 4);
    EXPECT_EQ(NewLighting()->ToSnapshot().lamps.lamps.size(), 4);
}

TEST_F(TankLightingTest, RestoringRefusesMoreLampsThanTheDefinitionAllows) {
    auto saved = lighting->ToSnapshot();
    auto restore = [&] { return TankLighting::FromSnapshot(game, saved, tank->definition, tank->shape); };
    saved.lamps.lamps.resize(3);
    EXPECT_EQ(restore()->ToSnapshot(), saved);
    saved.lamps.lamps.resize(4);
    EXPECT_THROW(restore(), DataFormatException);
}

TEST_F(TankLightingTest, EachPartGivesItsOwnValues) {
    const auto all = lighting->ToSnapshot();
    EXPECT_EQ(bar.ToPartValues(), (LightingPartValues{.kind = LightingKind::Bar, .bar = all.bar}));
    EXPECT_EQ(list.ToPartValues(), (LightingPartValues{.kind = LightingKind::Lamps, .lamps = all.lamps}));
}

}
