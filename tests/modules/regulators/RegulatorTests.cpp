/*
 * Covers devices that heat, cool or add gas to a tank, for each kind and for a kind the program
 * does not know. The fixture fills a catalogue with one model per kind, and Create looks a model
 * up by its name and builds a device for a given volume, which decides the starting level. Tables
 * then compare limits, flow and effects kind by kind. The later tests follow the settings through
 * paid changes, copies and stored bytes, where changing, writing and loading each treat bad values
 * differently.
 */
#include "base/EnumName.h"
#include "modules/regulators/Regulator.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include "water/VesselShape.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum RegulatorKind;

namespace {

// Lies outside the named kinds, to show that such a model yields a harmless device instead of an
// error.
constexpr auto UnknownKind = RegulatorKind(200);

VesselShape Tank(float litres) { return VesselShape::OfVolume(VesselKind::Container, litres); }

/// A game with a model of every kind in its catalogue, each under the name of its kind.
struct RegulatorTest : testing::Test, GameFixture, IRecordListRule<RegulatorModule>, IRecordSetRule<RegulatorModule> {
    // Members are initialised before this body runs, so models can be filled although it is
    // declared further down.
    RegulatorTest() {
        for (auto kind : {CarbonDioxideFeeder, Heater, AirPump, Chiller, Thermostat, UnknownKind})
            models->Put(NameOf(kind), {AmountKind::Ten, 30})->kind = kind;
    }
    // The constructor stores models under these keys and Create looks them up with the same
    // function, so both have to agree.
    static std::string NameOf(RegulatorKind kind) { return kind == UnknownKind ? "Other" : std::string(EnumName(kind)); }
    Ref<Regulator> Create(RegulatorKind kind, float litres = 100) {
        auto link = LinkTo(models->GetData({RegulatorModule::Source, NameOf(kind)}));
        return New<Regulator>(game, Regulator::Seed::Of(link, 0, Tank(litres)));
    }
    static auto& ServiceOf(const Ref<Regulator>& regulator) { return dynamic_cast<FakePoweredDeviceService&>(regulator->GetService()); }
    RegulatorSnapshot Read(const Bytes& bytes, std::uint16_t version = SaveVersion) {
        return ReadFromBytes<RegulatorSnapshot>(services, bytes, version);
    }

    Ref<FakeContent<RegulatorModule, FakePoweredDeviceService>> models = AddContent<RegulatorModule, FakePoweredDeviceService>();
    // The fixture serves as both rules and overrides nothing in them, so their default answers
    // apply.
    RegulatorSet set{services, *this, *this};
};

TEST_F(RegulatorTest, EachKindHasItsDefaultsLimitAndFlow) {
    struct Case {
        RegulatorKind kind;
        RecordKind recordKind;
        // Heater and thermostat start at one unit per litre up to their maximum: 60 litres give
        // 60, and 2500 litres give 1000. The other kinds ignore the volume.
        float levelIn60Litres, levelIn2500Litres, maxLevel;
        double fullFlow;
        std::vector<float> setpoints;
    };
    const Case cases[]{
        {CarbonDioxideFeeder, RecordKind::CarbonDioxideFeeder, 5, 5, 15, 0.1, {}},
        {Heater, RecordKind::Heater, 60, 1000, 1000, 0, {20}},
        {AirPump, RecordKind::AirPump, 5, 5, 10, 0.1, {}},
        {Chiller, RecordKind::Chiller, 100, 100, 400, 0.8, {20}},
        {Thermostat, RecordKind::Thermostat, 60, 1000, 1000, 0.8, {20}},
        {UnknownKind, RecordKind::Heater, 0, 0, 0, 0, {}},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(NameOf(row.kind));
        auto regulator = Create(row.kind, 60);
        EXPECT_EQ(regulator->Kind(), row.recordKind);
        EXPECT_EQ(regulator->level.Get(), row.levelIn60Litres);
        EXPECT_EQ(Create(row.kind, 2500)->level.Get(), row.levelIn2500Litres);
        EXPECT_EQ(regulator->GetValues().setpoints, row.setpoints);
        EXPECT_TRUE(regulator->enabled.Get());

        // Above the maximum of each kind, so the level ends at that maximum and the flow below is
        // the full one.
        regulator->level.Set(5000);
        EXPECT_EQ(regulator->level.Get(), row.maxLevel);
        EXPECT_NEAR(regulator->Share(Tank(10)), row.fullFlow, 1e-9);
        // The share falls in a large tank. A chiller at full level has 0.8 in 10 litres and 0.8 *
        // 3 / 8 = 0.3 in 1024.
        EXPECT_NEAR(regulator->Share(Tank(1024)), row.fullFlow * 3 / 8, 1e-6);
        regulator->level.Set(row.maxLevel / 4);
        // The share is proportional to the level: the chiller at 100 of 400 gives 0.2 instead of
        // 0.8.
        EXPECT_NEAR(regulator->Share(Tank(10)), row.fullFlow / 4, 1e-9);
    }
}

TEST_F(RegulatorTest, EachKindHasOnlyItsOwnEffect) {
    struct Case {
        RegulatorKind kind;
        std::array<double, 6> effects;   ///< carbon dioxide, oxygen, heater, chiller, thermostat heating and cooling
    };
    // At 100 litres heater, chiller and thermostat all start at level 100, so the thermostat must
    // match the other two in each direction.
    const double heat = 20.640229, cool = 16.395116;   // 100 W in 100 litres
    const Case cases[]{
        {CarbonDioxideFeeder, {5, 0, 0, 0, 0, 0}}, {AirPump, {0, 5, 0, 0, 0, 0}},          {Heater, {0, 0, heat, 0, 0, 0}},
        {Chiller, {0, 0, 0, cool, 0, 0}},          {Thermostat, {0, 0, 0, 0, heat, cool}}, {UnknownKind, {}},
    };
    // Every edge is above zero, but their product of 1e-60 is too small for a float and becomes 0.
    // This gives a tank without volume, for which the effects must not divide by zero.
    const auto tank = Tank(100), dry = VesselShape::Box(1e-20f, 1e-20f, 1e-20f);
    ASSERT_EQ(dry.Litres(), 0);
    for (auto& row : cases) {
        SCOPED_TRACE(NameOf(row.kind));
        auto regulator = Create(row.kind);
        // The other kinds have no setpoint, and setting index 0 on them would throw an IndexError.
        if (regulator->Facts().ControlsTemperature()) regulator->setpoints.Set(24, 0);
        const auto heater = regulator->HeaterEffect(tank);
        const auto chiller = regulator->ChillerEffect(tank);
        const auto thermostat = regulator->ThermostatEffect(tank);
        const std::array effects{
            regulator->CarbonDioxideOutput(), regulator->OxygenOutput(), heater.amount, chiller.amount, thermostat.heat, thermostat.cool};
        EXPECT_THAT(effects, testing::Pointwise(testing::DoubleNear(1e-5), row.effects));
        // A device that is no heater gets threshold 0, and one that is no chiller gets the largest
        // double, so neither entry can call for action at ordinary temperatures.
        EXPECT_EQ(heater.threshold, row.kind == Heater ? 24 : 0);
        EXPECT_EQ(chiller.threshold, row.kind == Chiller ? 24 : std::numeric_limits<double>::max());
        EXPECT_EQ(thermostat.target, row.kind == Thermostat ? 24 : 0);

        EXPECT_EQ(regulator->HeaterEffect(dry).amount, 0);
        EXPECT_EQ(regulator->ChillerEffect(dry).amount, 0);
        // Only heat and cool drop to zero in the dry tank; the target stays as it was.
        EXPECT_EQ(regulator->ThermostatEffect(dry), (ThermostatEntry{.target = thermostat.target}));
    }
}

TEST_F(RegulatorTest, ALevelIsClampedButASetpointIsRefused) {
    auto chiller = Create(Chiller);
    EXPECT_EQ(chiller->level.Set(500), NumberStatus::Limited);
    EXPECT_EQ(ServiceOf(chiller).level, 400);
    EXPECT_EQ(chiller->setpoints.Set(30, 0), ValueStatus::Accepted);
    EXPECT_EQ(chiller->enabled.Set(false), ChangeStatus::Done);
    EXPECT_FALSE(ServiceOf(chiller).enabled);
    // Three changes at 5 each, the limited level included.
    EXPECT_EQ(Money(), 85);

    const auto before = chiller->GetValues();
    EXPECT_EQ(chiller->level.Set(NAN), NumberStatus::Refused);
    // 30 was accepted above and 31 is not. Unlike a level, a setpoint is not moved to the nearest
    // bound.
    for (float refused : {9.9f, 31.0f, NAN}) EXPECT_EQ(chiller->setpoints.Set(refused, 0), ValueStatus::OutOfRange);
    EXPECT_THROW(Create(AirPump)->setpoints.Set(20, 0), IndexError);
    // One more than the 85 left. Both attempts below would be real changes, since the level is 400
    // and the device is switched off.
    costs->cost = {AmountKind::Ten, 86};
    EXPECT_EQ(chiller->level.Set(50), NumberStatus::NotPaid);
    EXPECT_EQ(chiller->enabled.Set(true), ChangeStatus::NotPaid);
    EXPECT_EQ(chiller->GetValues(), before);
    EXPECT_FALSE(ServiceOf(chiller).enabled);
    EXPECT_EQ(Money(), 85);
}

TEST_F(RegulatorTest, ACopyKeepsTheSettingsAndCostsNothing) {
    auto heater = Create(Heater);
    const Timestamp longAgo{std::chrono::days(10'000)};
    EXPECT_GT(heater->Created(), longAgo);
    // An old date makes the comparison meaningful: a copy stamped with the present time would
    // differ from its source.
    heater->SetCreated(longAgo);
    heater->setpoints.Set(26, 0);
    auto copy = New<Regulator>(game, heater->ToSeed());
    EXPECT_EQ(copy->GetValues(), heater->GetValues());
    EXPECT_NE(copy->GetIdentity(), heater->GetIdentity());
    EXPECT_EQ(set.Buy(copy), RegulatorModule::AddResult::Done);
    // Only the setpoint was paid for. Buying the copy is free, although its model costs 30.
    EXPECT_EQ(Money(), 95);
}

// clang-format off
const Bytes Current = BytesOf(
    "\x0B" "Regulator:7" "\x03" "Ada" "\x16" "RegulatorModel:Chiller" "\0\0\x48\x43"
    "\x01\0\0\0" "\0\0\xC8\x41" "\x09\0\0\0\0\0\0\0" "\0" "\x01\0\0\0\x2A");
// The same record without the single byte before the service state that holds the switch.
const Bytes WithoutSwitch = BytesOf(
    "\x0B" "Regulator:7" "\x03" "Ada" "\x16" "RegulatorModel:Chiller" "\0\0\x48\x43"
    "\x01\0\0\0" "\0\0\xC8\x41" "\x09\0\0\0\0\0\0\0" "\x01\0\0\0\x2A");
// clang-format on

TEST_F(RegulatorTest, EveryLayoutIsRead) {
    struct Layout {
        std::uint16_t version;
        const Bytes& bytes;
        bool enabled;
    };
    // The switch is missing only in versions 10 and 11, while version 9 has it, so a test for "12
    // or later" would misread version 9. Where it is missing, the device counts as switched on.
    const Layout layouts[]{
        {SaveVersion, Current, false}, {12, Current, false}, {11, WithoutSwitch, true}, {10, WithoutSwitch, true}, {9, Current, false},
    };
    for (auto& layout : layouts) {
        SCOPED_TRACE(layout.version);
        // The values as stored: 0x43480000 is 200, 0x41C80000 is 25, and the service state 0x2A is
        // 42.
        RegulatorSnapshot expected{{.level = 200, .setpoints = {25}, .created = 9, .enabled = layout.enabled}};
        expected.name = "Ada";
        expected.identity = {IdentityKind::Regulator, "7"};
        expected.source = {IdentityKind::RegulatorModel, "Chiller"};
        expected.serviceState = {42};

        auto restored = Regulator::Restore(game, Read(layout.bytes, layout.version));
        EXPECT_EQ(restored->ToSnapshot(), expected);
        EXPECT_EQ(ServiceOf(restored).stateVersion, layout.version);
    }
    EXPECT_EQ(WriteToBytes(services, Read(Current)), Current);
}

TEST_F(RegulatorTest, InvalidDataIsRefused) {
    EXPECT_THROW(Read(Current, SaveVersion + 1), UnsupportedVersionException);
    // Offsets just past each field. Identity, name and source take 12 + 4 + 23 = 39 bytes, so the
    // level ends at 43, the setpoint count at 47 and the setpoint at 51. A change to the strings
    // in Current shifts all three.
    constexpr std::size_t levelEnd = 43, countEnd = 47, setpointEnd = 51;
    for (auto end : {levelEnd, countEnd, setpointEnd}) {
        auto bytes = Current;
        // The two highest bytes of a field come last. The level becomes 0x7FFF0000, which is NaN,
        // and the count 1 becomes 0x7FFF0001, over two billion.
        bytes[end - 2] = 0xFF;
        bytes[end - 1] = 0x7F;   // NaN, or a huge count
        EXPECT_THROW(Read(bytes), DataFormatException) << end;
    }

    void (*const damages[])(RegulatorSnapshot&){
        [](RegulatorSnapshot& saved) { saved.level = INFINITY; },
        [](RegulatorSnapshot& saved) { saved.setpoints[0] = NAN; },
        [](RegulatorSnapshot& saved) { saved.setpoints.resize(257); },
        [](RegulatorSnapshot& saved) { saved.serviceState.resize(5); },
    };
    for (auto& damage : damages) {
        // Read afresh each time, so that one damage cannot hide behind the one before.
        auto saved = Read(Current);
        damage(saved);
        // Prints the index of the entry, as a function pointer has no readable name.
        EXPECT_THROW(WriteToBytes(services, saved), Error) << &damage - damages;
    }
}

TEST_F(RegulatorTest, WhatIsUnknownOrMissingDoesNotStopLoading) {
    std::vector<RegulatorSnapshot> saved;
    for (auto kind : {Heater, Chiller, Thermostat, AirPump}) saved.push_back(Create(kind)->ToSnapshot());
    saved[0].source = {IdentityKind::RegulatorModel, "Fan"};
    saved[1].setpoints.clear();
    // The first value is clamped to 30 and the surplus one dropped. A missing setpoint gets the
    // default 20 instead, and the air pump loses the one it should not have.
    saved[2].setpoints = {45, 12};
    saved[3].setpoints = {20};
    saved[3].level = 12;

    set.LoadSnapshots(game, saved);
    // Only the unknown model is reported, not the repaired values. Its record is skipped, so the
    // items below sit one place before their snapshots.
    EXPECT_EQ(reporter->reports, 1);
    ASSERT_EQ(set.Items().Count(), 3);
    EXPECT_THAT(set.Items()[0]->GetValues().setpoints, ElementsAre(20));
    EXPECT_THAT(set.Items()[1]->GetValues().setpoints, ElementsAre(30));
    EXPECT_THAT(set.Items()[2]->GetValues().setpoints, ElementsAre());
    EXPECT_EQ(set.Items()[2]->level.Get(), 10);
}

}
