#include "base/EnumName.h"
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingTexts.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/filters/WaterFilter.h"
#include "modules/filters/WaterFilterTexts.h"
#include "modules/regulators/Regulator.h"
#include "modules/regulators/RegulatorValueDisplay.h"
#include "modules/supplies/Supply.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "settings/player/IPlayerSettings.h"
#include "state/GameState.h"
#include "text/language/UsualUnits.h"
#include "text/measures/ValueText.h"
#include "water/VesselShape.h"
#include "water/WaterBody.h"
#include <cstdio>

namespace game {

namespace {

/// The tank that the devices are bought for. The demo sets its time.
struct Tank final : IHostTank {
    const VesselShape& Shape() const override { return shape; }
    const BigInteger& Now() const override { return now; }
    bool IsWaterRunning() const override { return true; }
    bool HoldsFresh() const override { return false; }

    VesselShape shape = VesselShape::Box(100, 40, 50);
    BigInteger now;
};

/// One device for each model in the catalogue of module M.
template <class M> class OneOfEach {
public:
    using Record = typename M::Record;
    using Link = Ref<ModuleLink<typename M::Data>>;

    OneOfEach(const Ref<IGameState>& game, const VesselShape& tank) : set_(game->Context(), rule_, rule_) {
        for (auto& model : game->Context().Resolve<ModuleLinks>().List<M>()) RequireDone(set_.Buy(Create(game, model, tank)));
    }
    auto& Items() const { return set_.Items(); }

private:
    /// Passes the tank to the modules that need it.
    static Ref<Record> Create(const Ref<IGameState>& game, const Link& model, const VesselShape& tank) {
        using Seed = typename Record::Seed;
        if constexpr (std::is_same_v<Record, WaterChanger>) return New<Record>(game, Seed::Of(model, 0, tank), tank);
        else if constexpr (requires { model->GetOrCreate()->InitialValues(tank); }) return New<Record>(game, Seed::Of(model, 0, tank));
        else return New<Record>(game, Seed::Of(model));
    }

    OpenRule<M> rule_;
    KeyedRecordSet<M> set_;
};

struct Devices {
    Devices(const Ref<IGameState>& game, const VesselShape& tank)
        : filters(game, tank), regulators(game, tank), dosingUnits(game, tank), changers(game, tank), supplies(game, tank) {}

    OneOfEach<WaterFilterModule> filters;
    OneOfEach<RegulatorModule> regulators;
    OneOfEach<DosingUnitModule> dosingUnits;
    OneOfEach<WaterChangerModule> changers;
    OneOfEach<SupplyModule> supplies;
};

/// Returns the link of this kind. Throws if there is none.
template <class Link, class Kind> Link OfKind(const std::vector<Link>& links, Kind kind) {
    for (auto& link : links)
        if (link->GetOrCreate()->kind == kind) return link;
    throw ArgumentError("The device doesn't take " + std::string(EnumName(kind)) + ".");
}

std::string InPlayersUnit(double stored, const Unit& unit, ServiceContainer& services) {
    return NumberWithUnit(unit.ToDisplay(stored), 0, unit, services)->GetString();
}

std::string Describe(const WaterFilter& filter) {
    auto& services = filter.Context();
    const double flow = filter.level.Get() * filter.Facts().WaterPump(filter.SizeClass()).fullFlow;
    return WaterFilterTexts::LimitText(filter.SizeClass(), services)->GetString() + "; " +
           InPlayersUnit(flow, Unit::Flow(services.Resolve<IUnitChoices>().Units().volume), services);
}

std::string Describe(const Regulator& regulator) {
    const RegulatorValueDisplay display(&regulator, regulator.Context());
    const auto level = display.LevelSummary(true)->GetString();
    auto withSetpoint = [&](const SettingMessage& message) { return level + "; " + display.SetpointSummary(message, true)->GetString(); };
    switch (regulator.ModelKind()) {
        case RegulatorKind::Heater: return withSetpoint(HeaterSetpoint);
        case RegulatorKind::Chiller: return withSetpoint(ChillerSetpoint);
        case RegulatorKind::Thermostat: return withSetpoint(ThermostatSetpoint);
        default: return level;
    }
}

std::string Describe(const DosingUnit& unit) { return std::to_string(unit.ChannelCount()) + " channels"; }

std::string Describe(const WaterChanger& changer) {
    return "Holds " + InPlayersUnit(changer.GetLitres(), changer.Context().Resolve<IUnitChoices>().Units().volume, changer.Context());
}

std::string Describe(const Supply& supply) { return std::to_string(supply.GetItemChoices().size()) + " thing to choose from"; }

template <class M> void PrintEach(const OneOfEach<M>& devices) {
    for (auto& device : devices.Items()) std::printf("  %-23s%s\n", device->GetLink()->GetDisplayName().c_str(), Describe(*device).c_str());
}

void DescribeInTwoUnitSystems(const Devices& devices, ServiceContainer& services) {
    constexpr Language American = 0, German = 1;
    auto& languages = services.Resolve<ILanguageSettings>();
    const auto own = languages.CurrentLanguage();
    auto& settings = services.Resolve<IPlayerSettings>();
    auto become = [&](Language language) {
        settings.SetLanguage(language);
        settings.SetUnits(UsualUnits(language));
    };
    for (Language language : {American, German}) {
        become(language);
        std::printf("One device of each kind, as a player with the culture %s reads it:\n", languages.Culture().c_str());
        PrintEach(devices.filters);
        PrintEach(devices.regulators);
        PrintEach(devices.dosingUnits);
        PrintEach(devices.changers);
        PrintEach(devices.supplies);
    }
    become(own);
}

void PrintCondition(const std::string& when, WaterFilter& filter, const BigInteger& now) {
    auto label = [&](auto grade) { return WaterFilterTexts::Label(grade, filter.Context())->GetString(); };
    const auto status = filter.Status(now);
    std::printf("  %-9s%-16s", when.c_str(), label(status.service.grade).c_str());
    for (auto& medium : filter.Entries()) {
        if (medium->IsEmpty()) continue;
        std::printf("%s: %-13s%3.0f%%   ", medium->GetLink()->GetDisplayName().c_str(), label(medium->Condition(now).grade).c_str(),
                    100 * medium->Health(now));
    }
    std::puts(status.needsAttention ? "needs attention" : "fine");
}

void AgeAndClean(WaterFilter& filter, Tank& tank) {
    filter.AttachToTank(tank);
    RequireDone(filter.ReplaceEntry(filter.Entries()[0], OfKind(filter.FittingMedia(), FilterMediumKind::FinePad)));
    RequireDone(filter.ReplaceEntry(filter.Entries()[1], OfKind(filter.FittingMedia(), FilterMediumKind::Zeolite)));

    std::printf("%s: its condition, that of its media, and what is left of their effect:\n", filter.GetLink()->GetDisplayName().c_str());
    for (int day : {0, 30, 60}) {
        tank.now = day * WaterBody::SecondsPerDay;
        PrintCondition("day " + std::to_string(day), filter, tank.now);
    }
    filter.MarkServiced();
    RequireDone(filter.RefreshEntry(filter.Entries()[0]));
    RequireDone(filter.RenewEntry(filter.Entries()[1]));
    PrintCondition("cleaned", filter, tank.now);
}

/// The water has no standing processes, so only the two devices change it.
void DoseAndChangeWater(DosingUnit& unit, WaterChanger& changer, const VesselShape& tank) {
    auto channel = New<DosingChannel>(OfKind(unit.CandidateEntries(), TreatmentKind::Nitrate));
    channel->SetAmount(2);
    RequireDone(unit.AddChannel(channel));
    auto plan = New<WaterChangerPlan>(OfKind(changer.GetItemChoices(), WaterRecipeKind::PureWater), changer.GetLitres());
    plan->SetPortion(tank.Litres() / 4);
    RequireDone(changer.AddItem(plan));

    WaterBody water(tank, WaterType::Fresh);
    channel->Start(water);
    plan->Start(water);
    auto& services = unit.Context();
    std::printf("Dosed: %s\n", DosingChannelTexts::Describe(*channel, water, services)->GetString().c_str());
    std::printf("Every %.0f days, %.0f of %.0f litres are changed for pure water:\n", plan->GetDuration() / 24, plan->GetPortion(),
                water.Litres());
    const ValueText nitrate(QuantityKind::Nitrate, services);
    for (int day : {0, 1, 7, 8, 14, 15}) {
        while (water.Clock() < day * WaterBody::SecondsPerDay) water.AdvanceBySpan(TimeSpanKind::Hour);
        std::printf("  day %-5d%s\n", day, nitrate.Build(water.Value(ParameterKind::Nitrate), {.precision = 1})->GetString().c_str());
    }
}

}

void PlayDevicesDemo(ServiceContainer& services) {
    Ref<IGameState> game = New<GameState>(services, GameKind::Simulation);
    auto tank = New<Tank>();
    Devices devices(game, tank->shape);
    AgeAndClean(*devices.filters.Items()[0], *tank);
    DoseAndChangeWater(*devices.dosingUnits.Items()[0], *devices.changers.Items()[0], tank->shape);
    DescribeInTwoUnitSystems(devices, services);
}

}
