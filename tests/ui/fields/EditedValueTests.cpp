#include "base/EnumName.h"
#include "content/DefinitionTable.h"
#include "modules/changers/WaterChangerPlan.h"
#include "modules/dosing/DosingChannel.h"
#include "settings/options/ContentOptions.h"
#include "support/EditorHand.h"
#include "support/TankScreensTest.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/fields/EditedValue.h"
#include "ui/fields/NewTankValues.h"

using namespace engine;

namespace game {
namespace {

using enum EditedValue;

/// What an edit costs here, if it costs anything.
struct Costs final : IOperationCosts {
    Amount CostOf(PricedChange, const Shared&) const override { return price; }
    const Amount price{AmountKind::Ten, 5};
};

using Counter = std::variant<std::monostate, TallyFlag, TallySet, TallyKeyedCounter>;

int CountIn(const TallySnapshot& tally, const Counter& counter) {
    if (auto flag = std::get_if<TallyFlag>(&counter)) return tally[*flag];
    if (auto set = std::get_if<TallySet>(&counter)) return tally[*set].Count();
    int count = 0;
    if (auto keyed = std::get_if<TallyKeyedCounter>(&counter))
        for (auto [identity, times] : tally[*keyed].Entries()) count += int(times.ToInt64());
    return count;
}

enum class Edit { Free, Paid, None };

struct ValueCase {
    EditedValue value;
    Edit edit;
    Ref<IValueHost> host;
    Counter counter{};
    FloatRange accepted = host->GetRange();
};

/// A tank without water simulation, with one record of each kind that has values, and a value editor.
struct EditedValueTest : EditorHand<TankScreensTest> {
    EditedValueTest() {
        services.Register<IOperationCosts>(costs);
        TurnToStillWater();
    }

    Ref<Regulator> NewRegulator(RegulatorKind kind) {
        return NewRecord<RegulatorModule>(*tank, FirstLink<RegulatorModule>([&](auto& data) { return data.kind == kind; }));
    }
    template <class Data> Ref<ModuleLink<Data>> LinkOf(auto kind) {
        for (auto& data : services.Resolve<DefinitionTable<Data>>().Entries())
            if (data->kind == kind) return Links().Get(data);
        throw IndexError("There is no such entry.");
    }

    int Money() const { return int(game->GetAmounts().Get(AmountKind::Ten).value_or(BigInteger(0)).ToInt64()); }
    void SetMoney(int amount) { game->GetAmounts().Set({AmountKind::Ten, amount}); }

    /// Runs one change of the value, and checks that it was paid and counted once, if at all.
    void ExpectPaidOnce(const ValueCase& each, FunctionRef<void()> change) {
        game->GetTally().Restore({});
        SetMoney(100);
        change();
        EXPECT_EQ(Money(), each.edit == Edit::Paid ? 95 : 100);
        EXPECT_EQ(CountIn(game->GetTally().Values(), each.counter), each.counter.index() != 0);
    }

    void Check(const ValueCase& each) {
        auto& host = *each.host;
        editor->SetHost(each.host);
        Run(2);
        EXPECT_EQ(editor->field->GetText(), host.FormatInputText(host.GetValue())->GetString());
        EXPECT_FALSE(editor->title->GetText().empty());
        EXPECT_EQ(editor->slider->IsInteractable(), each.edit != Edit::None);
        if (each.edit == Edit::None) return;
        EXPECT_FALSE(editor->GetHoverText()->GetString().empty());
        EXPECT_TRUE(host.GetRange().Contains(host.GetValue()));

        constexpr Language American = 0, German = 1;
        for (auto [language, share] : {std::pair(American, 0.3f), {German, 0.7f}}) {
            services.Resolve<ILanguageSettings>().SetLanguage(language);
            Run();
            const auto wanted = each.accepted.minimum + share * each.accepted.GetLength();
            auto typed = host.FormatInputText(wanted)->GetString();
            ExpectPaidOnce(each, [&] {
                TypeValue(typed);
                Apply();
            });
            EXPECT_EQ(editor->field->GetText(), typed);
            EXPECT_NEAR(host.GetValue(), wanted, 0.1 * each.accepted.GetLength()) << typed;
        }

        const auto before = host.GetValue();
        ExpectPaidOnce(each, [&] {
            DragTo(0.1f);
            EXPECT_EQ(Money(), 100) << "nothing is paid while dragging";
            Release();
            Apply();
        });
        const auto dragged = host.GetValue();
        EXPECT_LT(dragged, before);
        EXPECT_EQ(editor->slider->Value(), dragged) << "what was adjusted is shown";

        SetMoney(0);
        game->GetTally().Restore({});
        if (each.edit == Edit::Paid) DragTo(0.9f);
        else TypeValue("NaN");
        Release();
        Apply();
        EXPECT_EQ(host.GetValue(), dragged) << "it was refused";
        EXPECT_EQ(CountIn(game->GetTally().Values(), each.counter), 0);
    }

    Ref<Costs> costs = New<Costs>();
};

TEST_F(EditedValueTest, EachIsShownTypedDraggedRefusedAndAppliedAndPaidOnce) {
    auto fish = tank->GetFish().Items()[0];
    auto plant = NewRecord<DecorationModule>(*tank, FirstLink<DecorationModule>([](auto& data) { return data.HasCoatings(); }));
    auto relief = FirstLink<WallBackgroundModule>([](auto& data) { return data.HasCoatings(); });
    auto wall = New<WallBackground>(game, WallBackgroundSeed::Of(relief, 0, MountClass{}));
    auto lamp = tank->GetLighting().GetLampList().CreateLamp();
    tank->GetLighting().GetLampList().Lamps().Buy(lamp);
    auto heater = NewRegulator(RegulatorKind::Heater), chiller = NewRegulator(RegulatorKind::Chiller),
         thermostat = NewRegulator(RegulatorKind::Thermostat), pump = NewRegulator(RegulatorKind::AirPump);
    auto skimmer = NewRecord<WaterFilterModule>(
        *tank, FirstLink<WaterFilterModule>([](auto& data) { return data.kind == WaterFilterKindCode::ProteinSkimmer; }));
    auto plan = New<WaterChangerPlan>(LinkOf<WaterRecipeData>(WaterRecipeKind::SaltMix), tank->Shape().Litres());
    auto dose = New<DosingChannel>(LinkOf<TreatmentData>(TreatmentKind::Nitrate));
    auto newTank = New<NewTank>(services, EmptyConfig(), 30);
    Ref<SliderEntryBase> volume = services.Resolve<IContentOptions>().FindLevelOption(WorldLevelOption::MasterVolume);

    std::vector<ValueCase> cases;
    auto add = [&](Edit edit, std::initializer_list<std::pair<EditedValue, Counter>> values, const auto&... owners) {
        for (auto& [value, counter] : values) cases.push_back({value, edit, HostOf(value, services, owners...), counter});
    };
    using enum Edit;
    using enum TallyFlag;
    add(Free, {{RoomTemperature, {}}, {StagedRoomTemperature, {}}}, tank);
    add(Paid, {{LampsBrightness, LampLevelEdited}, {BarBrightness, BarLightLevelEdited}}, tank);
    add(Paid, {{LampRadius, LampRadiusEdited}, {LampCone, LampConeAngleEdited}, {LampIntensity, LampIntensityEdited}}, lamp, tank);
    add(Paid, {{WallCoatingStrength, {}}, {StagedWallCoatingStrength, {}}}, wall, tank);
    add(Free, {{NewFishLength, TallySet::FishResized}, {FishLength, TallySet::FishResized}}, fish, tank);
    add(Paid, {{StagedNewFishLength, TallyKeyedCounter::FishLengthEdits}, {StagedFishLength, TallyKeyedCounter::FishLengthEdits}}, fish,
        tank);
    add(Free, {{NewDecorationSize, TallySet::DecorationsResized}, {DecorationSize, TallySet::DecorationsResized}}, plant, tank);
    add(Paid,
        {{StagedNewDecorationSize, TallyKeyedCounter::DecorationSizeEdits},
         {StagedDecorationSize, TallyKeyedCounter::DecorationSizeEdits},
         {DecorationCoatingShare, TallySet::DecorationCoatingsEdited},
         {StagedDecorationCoatingShare, TallySet::DecorationCoatingsEdited}},
        plant, tank);
    add(None, {{FilterFlow, {}}, {StagedFilterFlow, {}}}, skimmer, tank);
    add(Paid, {{SkimmerAir, {}}, {StagedSkimmerAir, {}}}, skimmer, tank);
    add(Paid, {{RegulatorLevel, {}}, {HeaterSetpoint, {}}, {StagedHeaterSetpoint, {}}}, heater, tank);
    add(Paid, {{ChillerSetpoint, {}}, {StagedChillerSetpoint, {}}}, chiller, tank);
    add(Paid, {{ThermostatSetpoint, {}}, {StagedThermostatSetpoint, {}}}, thermostat, tank);
    add(Paid, {{StagedRegulatorLevel, {}}}, pump, tank);
    add(Free,
        {{PlanPortion, {}},
         {StagedPlanPortion, {}},
         {PlanPeriod, {}},
         {StagedPlanPeriod, {}},
         {PlanSalinity, {}},
         {StagedPlanSalinity, {}}},
        plan, tank);
    add(Free, {{DoseAmount, {}}, {StagedDoseAmount, {}}, {DosePeriod, {}}, {StagedDosePeriod, {}}}, dose, tank);
    add(Paid, {{GroundBrushRadius, GroundBrushRadiusEdited}, {GroundBrushStrength, GroundBrushStrengthEdited}}, ui->ground);
    add(Paid,
        {{DressingBrushRadius, DressingBrushRadiusEdited},
         {DressingBrushStrength, DressingBrushStrengthEdited},
         {DressingBrushFalloff, DressingBrushFalloffEdited}},
        ui->dressing);
    add(Free, {{OptionValue, {}}}, volume);
    add(Free, {{TankDepth, {}}, {TankWidth, {}}, {TankHeight, {}}, {TankSalinity, {}}}, newTank);
    add(None, {{SightingSize, {}}, {SightingProgress, {}}}, ui->dives);

    // the scene brings other values of the lamps into these ranges
    const std::map<EditedValue, FloatRange> accepted{
        {LampsBrightness, {0, 0.75f}}, {LampRadius, {5, 10}}, {LampCone, {0, 45}}, {LampIntensity, {0.5f, 1}}};
    std::set<EditedValue> covered;
    for (auto& each : cases) {
        SCOPED_TRACE(EnumName(each.value));
        if (auto found = accepted.find(each.value); found != accepted.end()) each.accepted = found->second;
        covered.insert(each.value);
        Check(each);
    }
    EXPECT_EQ(covered.size(), std::size_t(SightingProgress) + 1) << "a value has no case";
    EXPECT_EQ(Errors(), 0);
    editor->SetHost({});
}

TEST_F(EditedValueTest, ACoatingIsFollowedUntilItIsReplaced) {
    struct Listener : virtual Shared {
        void OnChanged() { ++calls; }
        int calls = 0;
    };
    auto plant = NewRecord<DecorationModule>(*tank, FirstLink<DecorationModule>([](auto& data) { return data.HasCoatings(); }));
    auto former = plant->CoatingSlot().CurrentRecord();
    auto next = New<DecorationCoating>(game, plant->DefaultCoating());
    auto host = HostOf(DecorationCoatingShare, services, plant, tank);
    auto listener = New<Listener>();
    auto callsAfter = [&](const std::function<void()>& change) {
        listener->calls = 0;
        change();
        return listener->calls;
    };

    host->Subscribe(Bind<&Listener::OnChanged>(listener.Get()));
    EXPECT_EQ(callsAfter([&] { former->share.Restore(0.2f); }), 1);
    EXPECT_EQ(callsAfter([&] { plant->CoatingSlot().SetCurrent(next); }), 1);
    EXPECT_EQ(callsAfter([&] { former->share.Restore(0.3f); }), 0);
    EXPECT_EQ(callsAfter([&] { next->share.Restore(0.4f); }), 1);
    EXPECT_EQ(host->GetValue(), 0.4f);
    EXPECT_EQ(callsAfter([&] { plant->CoatingSlot().SetCurrent({}); }), 1);
    EXPECT_FALSE(host->IsEditable());
    EXPECT_EQ(callsAfter([&] { plant->CoatingSlot().SetCurrent(former); }), 1);
    host->Unsubscribe(Bind<&Listener::OnChanged>(listener.Get()));
    EXPECT_EQ(callsAfter([&] {
                  former->share.Restore(0.1f);
                  plant->CoatingSlot().SetCurrent(next);
              }),
              0);
}

TEST_F(EditedValueTest, TheNextFishIsBoughtInTheLengthThatThePlayerHasChosen) {
    auto fish = tank->GetFish().Items()[0];
    auto lengthOfNext = [&] { return ui->fish->FindSeed(fish->GetLink()->GetIdentity())->values.size; };
    SetMoney(100);
    auto host = HostOf(StagedFishLength, services, fish, tank);
    EXPECT_EQ(host->SetValue(1.5f), TriState::Passed);
    EXPECT_FALSE(ui->fish->FindSeed(fish->GetLink()->GetIdentity())) << "none was bought yet";
    ui->fish->Remember(fish);
    host->SetValue(1.8f);
    EXPECT_EQ(lengthOfNext(), 1.8f);
    HostOf(FishLength, services, fish, tank)->SetValue(2);
    EXPECT_EQ(lengthOfNext(), 1.8f);
    fish->SetFlag(ItemState::Locked);
    EXPECT_EQ(host->SetValue(1.2f), TriState::Refused);
    EXPECT_EQ(lengthOfNext(), 1.8f);
}

}
}
