#include "base/EnumName.h"
#include "modules/dosing/DosingTexts.h"
#include "modules/dosing/DosingUnit.h"
#include "support/GameFixture.h"
#include "support/LanguageUnits.h"
#include "support/StoredBytes.h"
#include "support/TextContext.h"
#include "water/TestVessel.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

using enum TreatmentKind;
constexpr std::uint32_t Hour = 3600;

struct DosingUnitTest : testing::Test, GameFixture {
    DosingUnitTest() {
        for (auto kind : {Ammonia, Nitrate, Salt, Empty}) treatments->Put(std::string(EnumName(kind)))->kind = kind;
        model->treatments = treatments->entries;
        std::erase(model->treatments, Link(Salt)->GetOrCreate());
    }
    Ref<TreatmentLink> Link(TreatmentKind kind) {
        return LinkTo(treatments->GetData({IdentityKind::Treatment, std::string(EnumName(kind))}));
    }
    Ref<DosingUnit> NewUnit() { return New<DosingUnit>(game, DosingUnit::Seed::Of(LinkTo(model))); }
    Ref<DosingChannel> AddDose(DosingUnit& unit, double amount, double hours, bool isDaily) {
        auto channel = New<DosingChannel>(Link(Nitrate));
        channel->SetAmount(amount);
        channel->SetDuration(hours);
        channel->SetDaily(isDaily);
        EXPECT_EQ(unit.AddChannel(channel), AttachCode::Done);
        return channel;
    }
    static std::vector<TreatmentKind> Kinds(const DosingUnit& unit) {
        std::vector<TreatmentKind> kinds;
        for (auto& channel : unit.Items()) kinds.push_back(channel->Kind());
        return kinds;
    }
    DosingUnitSnapshot Read(const Bytes& bytes, std::uint16_t version) {
        return ReadFromBytes<DosingUnitSnapshot>(services, bytes, version);
    }

    Ref<FakeCatalogue<TreatmentData>> treatments = AddCatalogue<TreatmentData>(IdentityKind::Treatment);
    Ref<DosingUnitData> model = AddContent<DosingUnitModule, FakeDeviceService<>>()->Put("m");
    TestVessel vessel;
};

TEST_F(DosingUnitTest, ChannelsKeepTheirPlaces) {
    auto unit = NewUnit();
    EXPECT_THAT(Kinds(*unit), ElementsAre(Empty, Empty, Empty));
    EXPECT_EQ(unit->AddChannel(New<DosingChannel>(Link(Salt))), AttachCode::NotAllowed);
    EXPECT_EQ(unit->ReplaceChannel(unit->Items()[1], Link(Ammonia)), DetachCode::Done);
    EXPECT_EQ(unit->Items()[0]->GetAmount(), 0);
    EXPECT_EQ(unit->Items()[1]->GetAmount(), 1);
    auto first = AddDose(*unit, 1, 1, false);
    AddDose(*unit, 1, 1, false);
    EXPECT_THAT(Kinds(*unit), ElementsAre(Nitrate, Ammonia, Nitrate));
    EXPECT_EQ(unit->AddChannel(New<DosingChannel>(Link(Ammonia))), AttachCode::Full);

    EXPECT_EQ(unit->SwapChannels(first, unit->Items()[1]), DetachCode::Done);
    EXPECT_EQ(unit->ResetChannel(first), DetachCode::Done);
    EXPECT_EQ(first->Owner(), nullptr);
    EXPECT_EQ(unit->ResetChannel(first), DetachCode::NotFound);
    EXPECT_THAT(Kinds(*unit), ElementsAre(Ammonia, Empty, Nitrate));
    EXPECT_THAT(Kinds(*New<DosingUnit>(game, unit->ToSeed())), ElementsAre(Ammonia, Empty, Nitrate));

    model->kind = {};
    EXPECT_THAT(Kinds(*NewUnit()), ElementsAre(Empty));
}

TEST_F(DosingUnitTest, ChangingADoseRestartsIt) {
    struct Listener : Shared {
        void OnChanged() { ++changes; }
        int changes = 0;
    };
    auto listener = New<Listener>();
    auto channel = New<DosingChannel>(Link(Nitrate));
    channel->SettingsChanged().Add(Bind<&Listener::OnChanged>(listener.Get()));
    channel->SetElapsed(6);
    channel->SetEnabled(false);
    EXPECT_FALSE(channel->SetAmount(NAN));
    EXPECT_FALSE(channel->SetDuration(INFINITY));
    EXPECT_EQ(channel->RemainingAmount(), 0.75);
    EXPECT_EQ(channel->RemainingHours(), 18);
    EXPECT_EQ(listener->changes, 0);

    const std::function<void()> changes[]{
        [&] { channel->SetAmount(1); },
        [&] { channel->SetDaily(false); },
        [&] { channel->SetDuration(0); },
    };
    for (auto& change : changes) {
        channel->SetElapsed(6);
        change();
        EXPECT_EQ(channel->GetElapsed(), 0);
    }
    EXPECT_EQ(listener->changes, 3);
    EXPECT_EQ(channel->RemainingAmount(), 1);
    WaterBody water(vessel, WaterType::Fresh);
    EXPECT_FALSE(channel->Start(water));
    EXPECT_FALSE(New<DosingChannel>(Link(Empty))->Start(water));
}

TEST_F(DosingUnitTest, EitherSwitchPausesADoseAndItsEndFreesTheChannel) {
    WaterBody water(vessel, WaterType::Fresh);
    auto before = water.Value(ParameterKind::Nitrate);
    auto unit = NewUnit();
    auto channel = AddDose(*unit, 8, 4, false);
    channel->Start(water);
    water.Advance(Hour);
    EXPECT_EQ(unit->enabled.Set(false), ChangeStatus::Done);
    water.Advance(Hour);
    channel->SetEnabled(false);
    EXPECT_EQ(unit->enabled.Set(true), ChangeStatus::Done);
    water.Advance(Hour);
    EXPECT_EQ(Money(), 90);
    EXPECT_NEAR(channel->GetElapsed(), 1, 1e-9);
    EXPECT_NEAR(water.Value(ParameterKind::Nitrate) - before, 2, 1e-9);

    channel->SetEnabled(true);
    water.Advance(9 * Hour);
    EXPECT_NEAR(water.Value(ParameterKind::Nitrate) - before, 8, 1e-9);
    EXPECT_THAT(Kinds(*unit), ElementsAre(Empty, Empty, Empty));
    EXPECT_THAT(water.Processes(), testing::IsEmpty());
}

TEST_F(DosingUnitTest, ADoseSavedOnTheWayGivesTheSameTotal) {
    const struct {
        bool isDaily;
        std::uint32_t savedAfter;
        double total, elapsed;
    } rows[]{
        {false, 12 * Hour, 12, 0},     {false, 24 * Hour - 60, 12, 0}, {true, 12 * Hour, 33, 18},
        {true, 7 * Hour + 60, 33, 18}, {true, 24 * Hour, 33, 18},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(row.savedAfter);
        WaterBody water(vessel, WaterType::Fresh);
        auto before = water.Value(ParameterKind::Nitrate);
        auto unit = NewUnit();
        auto process = AddDose(*unit, 12, 24, row.isDaily)->Start(water);
        water.Advance(row.savedAfter);
        water.RemoveProcess(*process);

        auto loaded = DosingUnit::Restore(game, Read(WriteToBytes(services, unit->ToSnapshot()), SaveVersion));
        auto channel = loaded->Items()[0];
        channel->Start(water);
        water.Advance(66 * Hour - row.savedAfter);
        EXPECT_NEAR(water.Value(ParameterKind::Nitrate) - before, row.total, 1e-9);
        EXPECT_NEAR(loaded->Items()[0]->GetElapsed(), row.elapsed, 1e-9);
    }
}

// clang-format off
const Bytes Current = BytesOf("\x0C" "DosingUnit:7" "\x03" "Top" "\x11" "DosingUnitModel:m"
                              "\x01" "\x11" "Treatment:Nitrate" "\x01" "\0\0\0\0\0\0\0\x40" "\0\0\0\0\0\0\x38\x40" "\0\0\0\0\0\0\x18\x40" "\0"
                              "\x09\0\0\0\0\0\0\0" "\0" "\x01\0\0\0" "\x05");
const Bytes WithoutSwitches = BytesOf("\x0C" "DosingUnit:7" "\x03" "Top" "\x11" "DosingUnitModel:m"
                                      "\x01" "\x11" "Treatment:Nitrate" "\x01" "\0\0\0\0\0\0\0\x40" "\0\0\0\0\0\0\x38\x40" "\0\0\0\0\0\0\x18\x40"
                                      "\x09\0\0\0\0\0\0\0" "\x01\0\0\0" "\x05");
// clang-format on

TEST_F(DosingUnitTest, ReadsEveryLayout) {
    const struct {
        std::uint16_t version;
        const Bytes& bytes;
        bool isOn;
    } rows[]{{9, Current, false}, {10, WithoutSwitches, true}, {11, WithoutSwitches, true}, {12, Current, false}, {16, Current, false}};
    for (auto& row : rows) {
        SCOPED_TRACE(row.version);
        auto unit = DosingUnit::Restore(game, Read(row.bytes, row.version));
        ASSERT_THAT(Kinds(*unit), ElementsAre(Nitrate, Empty, Empty));
        auto& channel = *unit->Items()[0];
        EXPECT_EQ(unit->IsEnabled(), row.isOn);
        EXPECT_EQ(channel.IsEnabled(), row.isOn);
        EXPECT_EQ(channel.RemainingAmount(), 1.5);
        EXPECT_EQ(channel.RemainingHours(), 18);

        unit->enabled.Restore(false);
        channel.SetEnabled(false);
        auto saved = unit->ToSnapshot();
        saved.channels.resize(1);
        EXPECT_EQ(WriteToBytes(services, saved), Current);
    }
}

TEST_F(DosingUnitTest, RefusesWhatCouldNotBeReadBack) {
    EXPECT_THROW(Read(Current, SaveVersion + 1), UnsupportedVersionException);
    auto notANumber = Current;
    auto amountEnd = std::find(notANumber.begin(), notANumber.end(), 0x40);
    amountEnd[-1] = amountEnd[0] = 0xFF;
    EXPECT_THROW(Read(notANumber, SaveVersion), DataFormatException);

    void (*const faults[])(DosingUnitSnapshot&){
        [](DosingUnitSnapshot& unit) { unit.channels[0].duration = NAN; },
        [](DosingUnitSnapshot& unit) { unit.channels[0].elapsed = INFINITY; },
        [](DosingUnitSnapshot& unit) { unit.channels.resize(256); },
        [](DosingUnitSnapshot& unit) { unit.serviceState.resize(5); },
    };
    for (auto fault : faults) {
        auto saved = Read(Current, SaveVersion);
        fault(saved);
        EXPECT_ANY_THROW(WriteToBytes(services, saved));
    }
}

TEST_F(DosingUnitTest, FormerNamesComeBackAndUnknownTreatmentsLeaveAFreeChannel) {
    auto saved = Read(Current, SaveVersion);
    auto channel = saved.channels[0];
    saved.channels.clear();
    for (auto name : {"AmmoniaDose", "Iron", "NitrateTreatment", "Salt", "SaltDose"}) {
        channel.treatment = {IdentityKind::Treatment, name};
        saved.channels.push_back(channel);
    }
    auto unit = DosingUnit::Restore(game, saved);
    EXPECT_THAT(Kinds(*unit), ElementsAre(Ammonia, Empty, Nitrate, Salt, Salt));
    EXPECT_EQ(unit->ToSnapshot().channels[0].treatment.GetText(), "Treatment:Ammonia");
    EXPECT_EQ(unit->Items()[2]->GetAmount(), 2);
    EXPECT_EQ(reporter->reports, 1);
}

TEST_F(DosingUnitTest, DescribesItsChannels) {
    TextContext texts;
    texts.Register<IUnitChoices>(New<LanguageUnits>(texts));
    WaterBody water(vessel, WaterType::Fresh);
    auto channel = New<DosingChannel>(Link(Ammonia));
    auto describe = [&] { return DosingChannelTexts::Describe(*channel, water, texts)->GetString(); };
    channel->SetDuration(12);
    channel->SetElapsed(3);
    EXPECT_EQ(describe(), "Every day, this changes the water:\nNH₃: +2.00\u00A0ppm");
    EXPECT_EQ(DosingChannelTexts::FormatAmount(*channel, 1, texts, 2.5)->GetString(), "2.50");
    EXPECT_EQ(DosingChannelTexts::FormatAmountLabel(*channel, 1, texts)->GetString(), "Ammonia (ppm)");
    EXPECT_EQ(DosingChannelTexts::FormatDuration(*channel, texts)->GetString(), "12");
    EXPECT_EQ(DosingChannelTexts::FormatDurationUnit(*channel, UnitForm::Word, texts, 1)->GetString(), "hour");
    channel->SetDaily(false);
    channel->SetDuration(48);
    channel->SetElapsed(12);
    EXPECT_EQ(describe(), "In the next 2\u00A0days, this changes the water:\nNH₃: +0.75\u00A0ppm");
    channel->SetAmount(0);
    EXPECT_EQ(describe(), "This is too little to change the water.");
    EXPECT_EQ(TextOf(SetCodes::AddResult::NoRoom, DosingUnitModule::AddTexts, texts)->GetString(),
              "There is no room for another dosing unit.");
}

TEST_F(DosingUnitTest, ASaltDoseIsShownAndTypedAsAChange) {
    struct Choices : IUnitChoices {
        UnitChoices Units() const override { return {.salinity = SalinityUnit::SpecificGravity}; }
    };
    TextContext texts;
    texts.Register<IUnitChoices>(New<Choices>());
    auto channel = New<DosingChannel>(Link(Salt));
    auto shown = DosingChannelTexts::DisplayValue(*channel, 4, texts);
    EXPECT_NEAR(shown, 0.003, 1e-4);   // a level would be 1.003
    EXPECT_NEAR(DosingChannelTexts::AmountFromInput(*channel, shown, texts), 4, 1e-2);
}

TEST(TreatmentLimitsTest, OnlyTreatmentsHaveLimits) {
    EXPECT_EQ(TreatmentLimits::DoseRange(PhTarget), DoubleRange(0, 1));
    EXPECT_EQ(TreatmentLimits::HoursRange(CalciumMagnesium), DoubleRange(1, 168));
    for (auto kind : DosingUnitData::TreatmentKindsOf(DosingUnitKind::TripleDosingUnit)) {
        EXPECT_EQ(TreatmentLimits::DoseRange(kind).IsNone(), kind == Empty);
        EXPECT_EQ(TreatmentLimits::HoursRange(kind).IsNone(), kind == Empty);
    }
}

}
