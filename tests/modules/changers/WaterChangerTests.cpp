#include "base/EnumName.h"
#include "modules/changers/WaterChanger.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include "water/TestVessel.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

using Recipe = WaterRecipeKind;
constexpr std::uint32_t Hour = 3600;

struct FakeService : FakeDeviceService<IWaterChangerService> {
    void SetEnabled(bool isEnabled) override { switched.push_back(isEnabled); }
    std::vector<bool> switched;
};

struct WaterChangerTest : testing::Test, GameFixture {
    WaterChangerTest() {
        for (auto kind : {Recipe::PureWater, Recipe::SaltMix}) recipes->Put(std::string(EnumName(kind)))->kind = kind;
        model->recipes = recipes->entries;
        recipes->Put("TapWater");
    }
    Ref<WaterRecipeLink> Link(Recipe kind) { return LinkTo(recipes->GetData({IdentityKind::WaterRecipe, std::string(EnumName(kind))})); }
    Ref<WaterChanger> NewChanger() { return New<WaterChanger>(game, WaterChanger::Seed::Of(LinkTo(model), 0, vessel), vessel); }
    /// Adds a plan that halves whatever is in the water.
    Ref<WaterChangerPlan> AddHalving(WaterChanger& changer, double hours) {
        auto plan = New<WaterChangerPlan>(Link(Recipe::PureWater), changer.GetLitres());
        plan->SetPortion(50);
        plan->SetDuration(hours);
        EXPECT_EQ(changer.AddItem(plan), AttachCode::Done);
        water.Parameter(ParameterKind::Nitrate).SetValue(64);
        return plan;
    }
    double Nitrate() const { return water.Value(ParameterKind::Nitrate); }
    WaterChangerSnapshot Read(const Bytes& bytes, std::uint16_t version = SaveVersion) {
        return ReadFromBytes<WaterChangerSnapshot>(services, bytes, version);
    }

    Ref<FakeCatalogue<WaterRecipeData>> recipes = AddCatalogue<WaterRecipeData>(IdentityKind::WaterRecipe);
    Ref<WaterChangerData> model = AddContent<WaterChangerModule, FakeService>()->Put("m");
    TestVessel vessel{100};
    WaterBody water{vessel, WaterType::Fresh};
};

TEST_F(WaterChangerTest, HoldsOnePlanOfARecipeThatItTakes) {
    auto changer = NewChanger();
    EXPECT_EQ(changer->GetLitres(), 100);
    auto refused = New<WaterChangerPlan>(Link(Recipe::TapWater), 100.0);
    EXPECT_EQ(changer->AddItem(refused), AttachCode::NotAllowed);
    EXPECT_EQ(refused->Owner(), nullptr);
    auto first = AddHalving(*changer, 1);
    EXPECT_EQ(changer->CanAddItem({}), AttachCode::Full);

    EXPECT_EQ(changer->ReplaceItem(first, Link(Recipe::SaltMix)), DetachCode::Done);
    EXPECT_EQ(first->Owner(), nullptr);
    EXPECT_EQ(changer->ReplaceItem(first, Link(Recipe::PureWater)), DetachCode::NotFound);
    EXPECT_EQ(changer->RemoveItem(first), DetachCode::NotFound);
    auto plan = New<WaterChanger>(game, changer->ToSeed(), vessel)->Items()[0];
    EXPECT_EQ(plan->GetPortion(), 10);
    EXPECT_EQ(plan->GetDuration(), 168);
    EXPECT_THAT(plan->Parameters().ToArray(), ElementsAre(30));

    model->kind = {};
    EXPECT_EQ(NewChanger()->GetLitres(), 0);
}

TEST_F(WaterChangerTest, SettingsAreCheckedAndKeepTheProgress) {
    struct Listener : Shared {
        void OnChanged() { ++changes; }
        int changes = 0;
    };
    auto listener = New<Listener>();
    auto plan = New<WaterChangerPlan>(Link(Recipe::SaltMix), 100.0);
    plan->SettingsChanged().Add(Bind<&Listener::OnChanged>(listener.Get()));
    EXPECT_EQ(plan->Remaining(), 0);
    plan->SetElapsed(8);
    EXPECT_FALSE(plan->SetPortion(NAN));
    EXPECT_FALSE(plan->SetDuration(INFINITY));
    EXPECT_TRUE(plan->SetPortion(10));
    for (float outside : {24.9f, 36.1f, NAN}) EXPECT_EQ(plan->SetParameter(outside, 0), ValueStatus::OutOfRange);
    EXPECT_EQ(plan->SetParameter(30, 1), ValueStatus::Failed);
    EXPECT_EQ(reporter->reports, 1);
    EXPECT_EQ(listener->changes, 0);

    EXPECT_EQ(plan->SetParameter(36, 0), ValueStatus::Accepted);
    plan->SetPortion(100);
    plan->SetDuration(12);
    EXPECT_EQ(plan->Remaining(), 4);
    plan->SetDuration(5);
    EXPECT_EQ(plan->GetElapsed(), 5);
    EXPECT_EQ(listener->changes, 4);
}

TEST_F(WaterChangerTest, LimitsFollowTheReferenceAmount) {
    EXPECT_EQ(WaterChangerLimits::AmountRange(*New<WaterChangerPlan>(Link(Recipe::SaltMix), 80.0)), DoubleRange(1, 80));
    EXPECT_EQ(WaterChangerLimits::AmountRange(*New<WaterChangerPlan>(Link(Recipe::SaltMix), 0.5)), DoubleRange(0.5, 0.5));
    EXPECT_TRUE(WaterChangerLimits::PeriodRange(Recipe(4)).IsNone());
}

TEST_F(WaterChangerTest, EitherSwitchPausesAPlan) {
    auto changer = NewChanger();
    auto plan = AddHalving(*changer, 2);
    auto process = plan->Start(water);
    EXPECT_EQ(changer->enabled.Set(false), ChangeStatus::Done);
    water.Advance(Hour);
    plan->SetEnabled(false);
    EXPECT_EQ(changer->enabled.Set(true), ChangeStatus::Done);
    water.Advance(Hour);
    EXPECT_EQ(Nitrate(), 64);
    EXPECT_EQ(Money(), 90);
    EXPECT_THAT(dynamic_cast<FakeService&>(changer->GetService()).switched, ElementsAre(false, true));

    plan->SetEnabled(true);
    water.Advance(2 * Hour);
    EXPECT_EQ(Nitrate(), 32);
    EXPECT_EQ(plan->Remaining(), 2);   // not 0, as before the first change
    water.RemoveProcess(*process);
}

TEST_F(WaterChangerTest, APlanWithoutHoursRunsOnceAndLeaves) {
    auto changer = NewChanger();
    auto plan = New<WaterChangerPlan>(Link(Recipe::SaltMix), 100.0);
    changer->AddItem(plan);
    plan->SetDuration(0);
    plan->SetPortion(0);
    EXPECT_FALSE(plan->Start(water));
    plan->SetPortion(50);
    plan->SetParameter(33, 0);
    plan->Start(water);
    water.Advance(Hour);
    EXPECT_NEAR(water.Value(ParameterKind::Salinity), 33, 1e-9);
    EXPECT_EQ(changer->Items().Count(), 0);
    EXPECT_THAT(water.Processes(), testing::IsEmpty());
}

TEST_F(WaterChangerTest, APlanSavedOnTheWayKeepsItsRhythm) {
    for (std::uint32_t savedAfter : {0u, 60u, 7 * Hour + 60, 12 * Hour, 24 * Hour - 60, 24 * Hour, 24 * Hour + 60}) {
        SCOPED_TRACE(savedAfter);
        auto changer = NewChanger();
        auto process = AddHalving(*changer, 24)->Start(water);
        water.Advance(savedAfter);
        water.RemoveProcess(*process);

        auto loaded = WaterChanger::Restore(game, Read(WriteToBytes(services, changer->ToSnapshot())), vessel);
        process = loaded->Items()[0]->Start(water);
        water.Advance(48 * Hour - savedAfter);
        EXPECT_EQ(Nitrate(), 16);
        water.Advance(60);
        EXPECT_EQ(Nitrate(), 8);
        water.RemoveProcess(*process);
    }
}

TEST_F(WaterChangerTest, APlanStartedAtTheEndOfItsPeriodChangesInTheSecondStep) {
    auto changer = NewChanger();
    auto plan = AddHalving(*changer, 24);
    plan->SetElapsed(24);
    auto process = plan->Start(water);
    water.Advance(60);
    EXPECT_EQ(Nitrate(), 64);
    water.Advance(60);
    EXPECT_EQ(Nitrate(), 32);
    EXPECT_NEAR(plan->GetElapsed(), 1.0 / 60, 1e-9);
    water.RemoveProcess(*process);
}

// clang-format off
const Bytes Current = BytesOf("\x0E" "WaterChanger:7" "\x03" "Top" "\x13" "WaterChangerModel:m" "\0\0\xA0\x42" "\0\0\0\0"
                              "\x01" "\x13" "WaterRecipe:SaltMix" "\0\0\0\0\0\0\x54\x40" "\0\0\0\0\0\0\x20\x40"
                              "\0\0\0\0\0\0\x38\x40" "\0\0\0\0\0\0\x18\x40" "\0" "\x01\0\0\0" "\0\0\0\x42"
                              "\x09\0\0\0\0\0\0\0" "\0" "\x01\0\0\0" "\x05");
const Bytes WithoutSwitches = BytesOf("\x0E" "WaterChanger:7" "\x03" "Top" "\x13" "WaterChangerModel:m" "\0\0\xA0\x42" "\0\0\0\0"
                                      "\x01" "\x13" "WaterRecipe:SaltMix" "\0\0\0\0\0\0\x54\x40" "\0\0\0\0\0\0\x20\x40"
                                      "\0\0\0\0\0\0\x38\x40" "\0\0\0\0\0\0\x18\x40" "\x01\0\0\0" "\0\0\0\x42"
                                      "\x09\0\0\0\0\0\0\0" "\x01\0\0\0" "\x05");
// clang-format on

TEST_F(WaterChangerTest, ReadsEveryLayout) {
    const struct {
        std::uint16_t version;
        const Bytes& bytes;
        bool isOn;
    } rows[]{{9, Current, false}, {10, WithoutSwitches, true}, {11, WithoutSwitches, true}, {12, Current, false}, {16, Current, false}};
    for (auto& row : rows) {
        SCOPED_TRACE(row.version);
        auto changer = WaterChanger::Restore(game, Read(row.bytes, row.version), vessel);
        auto& plan = *changer->Items()[0];
        EXPECT_EQ(changer->GetLitres(), 80);
        EXPECT_EQ(changer->IsEnabled(), row.isOn);
        EXPECT_EQ(plan.IsEnabled(), row.isOn);
        EXPECT_EQ(plan.GetPortion(), 8);
        EXPECT_EQ(plan.Remaining(), 18);
        EXPECT_THAT(plan.Parameters().ToArray(), ElementsAre(32));

        changer->enabled.Restore(false);
        plan.SetEnabled(false);
        EXPECT_EQ(WriteToBytes(services, changer->ToSnapshot()), Current);
    }
}

TEST_F(WaterChangerTest, RefusesWhatCouldNotBeReadBack) {
    EXPECT_THROW(Read(Current, SaveVersion + 1), UnsupportedVersionException);
    auto notANumber = Current;
    auto salinityEnd = std::find(notANumber.rbegin(), notANumber.rend(), 0x42);
    salinityEnd[0] = salinityEnd[1] = 0xFF;
    EXPECT_THROW(Read(notANumber), DataFormatException);

    void (*const faults[])(WaterChangerSnapshot&){
        [](WaterChangerSnapshot& changer) { changer.litres = NAN; },
        [](WaterChangerSnapshot& changer) { changer.plans[0].portion = NAN; },
        [](WaterChangerSnapshot& changer) { changer.plans[0].elapsed = INFINITY; },
        [](WaterChangerSnapshot& changer) { changer.plans[0].parameters.resize(257); },
        [](WaterChangerSnapshot& changer) { changer.plans.resize(256); },
        [](WaterChangerSnapshot& changer) { changer.serviceState.resize(5); },
    };
    for (auto fault : faults) {
        auto saved = Read(Current);
        fault(saved);
        EXPECT_ANY_THROW(WriteToBytes(services, saved));
    }
}

TEST_F(WaterChangerTest, LoadsWhatItCanOfAFileThatDoesNotFit) {
    auto saved = Read(Current);
    saved.litres = 500;
    saved.plans[0].parameters.clear();
    saved.plans.insert(saved.plans.begin(), saved.plans[0])->recipe = {IdentityKind::WaterRecipe, "Rain"};
    auto changer = WaterChanger::Restore(game, saved, vessel);
    EXPECT_EQ(changer->GetLitres(), 100);
    ASSERT_EQ(changer->Items().Count(), 1);
    EXPECT_THAT(changer->Items()[0]->Parameters().ToArray(), ElementsAre(30));
    EXPECT_EQ(reporter->reports, 1);
}

}
