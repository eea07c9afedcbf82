#include "water/treatments/DoseProcess.h"
#include "base/EnumName.h"
#include "base/Numbers.h"
#include "water/WaterBody.h"
#include "water/chemistry/Hardness.h"
#include "water/processes/ChangeLimits.h"

namespace game {

namespace {
using enum ParameterKind;

using Hardness::Minerals;
using PhLimit = DoseFacts::PhLimit;
constexpr double SalinityPerCalcium = Minerals{.calcium = 1}.Salinity();
constexpr double SalinityPerMagnesium = Minerals{.magnesium = 1}.Salinity();
constexpr double MagnesiumPerCalcium = 10 / 33.0;   // by weight
constexpr double SalinityPerCalciumMagnesium = Minerals{.calcium = 1, .magnesium = MagnesiumPerCalcium}.Salinity();
/// Parts per thousand for each milligram per litre: 23 g of sodium come with 62 g of nitrate or 61 g of bicarbonate.
constexpr double SodiumPerNitrate = 0.0003708, SodiumPerBicarbonate = 0.0003770491803278688;
/// Parts per thousand for each milligram per litre of chlorine or chloramine that is removed.
constexpr double SalinityPerDechlorinator = 0.000770717391304348;
/// Milligrams of calcium for each ppm of carbonate hardness.
constexpr double LowBufferCalcium = 14 / 37.7;
constexpr double HighBufferCalcium = 0.397;

/// Half of the dose removes chlorine and half chloramine; a half that finds too little removes the other substance instead.
/// Removed chloramine becomes ammonia. The changes arrive in the order of the dechlorinator's effects.
void Dechlorinate(const WaterBody& water, std::span<ParameterChange> changes) {
    auto &ammonia = changes[0].amount, &chlorine = changes[1].amount, &chloramine = changes[2].amount, &salinity = changes[3].amount;
    auto availableChloramine = water.Value(Chloramine);
    auto missingChlorine = std::max(-chlorine - water.Value(Chlorine), 0.0);
    auto missingChloramine = std::max(-chloramine - availableChloramine, 0.0);
    chlorine -= missingChloramine;
    chloramine -= missingChlorine;
    ammonia = std::min(availableChloramine, -chloramine);
    salinity = -(chlorine + chloramine) * SalinityPerDechlorinator;
}

// clang-format off
/// In the order of `TreatmentKind`. The first effect is that on the main parameter. The effects on the pH belong to the products that the
/// game sells; no formula gives them.
constexpr DoseFacts Doses[]{
    {.kind = TreatmentKind::Ammonia, .source = SourceKind::AmmoniaDose,
     .effects = {{.parameter = Ammonia,           .perUnit = 1}}},

    {.kind = TreatmentKind::LowBuffer, .source = SourceKind::LowBufferDose,
     .effects = {{.parameter = CarbonateHardness, .perUnit = 1},
                 {.parameter = Ph,                .perUnit = 1 / 55.0},
                 {.parameter = Calcium,           .perUnit = LowBufferCalcium},
                 {.parameter = Salinity,          .perUnit = LowBufferCalcium * SalinityPerCalcium}},
     .phLimit = PhLimit{.value = 11.2}},

    {.kind = TreatmentKind::SecondCalcium, .source = SourceKind::SecondCalciumDose,
     .effects = {{.parameter = Calcium,           .perUnit = 1},
                 {.parameter = Salinity,          .perUnit = SalinityPerCalcium}}},

    {.kind = TreatmentKind::HighBuffer, .source = SourceKind::HighBufferDose,
     .effects = {{.parameter = CarbonateHardness, .perUnit = 1},
                 {.parameter = Ph,                .perUnit = 1 / 75.0},
                 {.parameter = Calcium,           .perUnit = HighBufferCalcium},
                 {.parameter = Salinity,          .perUnit = HighBufferCalcium * SalinityPerCalcium}},
     .phLimit = PhLimit{.value = 12.2}},

    {.kind = TreatmentKind::PhTarget, .source = SourceKind::PhTargetDose,
     .effects = {{.parameter = Ph,                .perUnit = 1}},
     .phLimit = PhLimit{.value = 11.5, .fades = false}},

    {.kind = TreatmentKind::Alkalinity, .source = SourceKind::AlkalinityDose,
     .effects = {{.parameter = CarbonateHardness, .perUnit = 1},
                 {.parameter = Ph,                .perUnit = 0.006794881388909676},
                 {.parameter = Salinity,          .perUnit = 0.00037671181620893513}},
     .phLimit = PhLimit{.value = 8.2}},

    {.kind = TreatmentKind::Acid, .source = SourceKind::AcidDose,
     .effects = {{.parameter = CarbonateHardness, .perUnit = -1},
                 {.parameter = Ph,                .perUnit = -1 / 43.0},
                 {.parameter = Salinity,          .perUnit = SodiumPerBicarbonate}},
     .phLimit = PhLimit{.value = 2}},

    {.kind = TreatmentKind::Salt, .source = SourceKind::SaltDose,
     .effects = {{.parameter = Salinity,          .perUnit = 1}}},

    {.kind = TreatmentKind::Nitrate, .source = SourceKind::NitrateDose,
     .effects = {{.parameter = Nitrate,           .perUnit = 1},
                 {.parameter = Salinity,          .perUnit = SodiumPerNitrate}}},

    {.kind = TreatmentKind::Dechlorinator, .source = SourceKind::DechlorinatorDose,
     .effects = {{.parameter = Ammonia,           .perUnit = 0.5},
                 {.parameter = Chlorine,          .perUnit = -0.5},
                 {.parameter = Chloramine,        .perUnit = -0.5},
                 {.parameter = Salinity,          .perUnit = SalinityPerDechlorinator}},
     .adjust = Dechlorinate},

    {.kind = TreatmentKind::Calcium, .source = SourceKind::CalciumDose,
     .effects = {{.parameter = Calcium,           .perUnit = 1},
                 {.parameter = Salinity,          .perUnit = SalinityPerCalcium}}},

    {.kind = TreatmentKind::Magnesium, .source = SourceKind::MagnesiumDose,
     .effects = {{.parameter = Magnesium,         .perUnit = 1},
                 {.parameter = Salinity,          .perUnit = SalinityPerMagnesium}}},

    {.kind = TreatmentKind::SecondMagnesium, .source = SourceKind::SecondMagnesiumDose,
     .effects = {{.parameter = Magnesium,         .perUnit = 1},
                 {.parameter = Salinity,          .perUnit = SalinityPerMagnesium}}},

    {.kind = TreatmentKind::CalciumMagnesium, .source = SourceKind::CalciumMagnesiumDose,
     .effects = {{.parameter = Calcium,           .perUnit = 1},
                 {.parameter = Magnesium,         .perUnit = MagnesiumPerCalcium},
                 {.parameter = Salinity,          .perUnit = SalinityPerCalciumMagnesium}}},
};
// clang-format on
static_assert(HasRowForEachKind(Doses, /*without=*/{TreatmentKind::Empty}));

/// The parameters of each row of `Doses`, stored contiguously so that `ProcessFacts::outputs` can refer to them.
constexpr auto DoseOutputs = [] {
    std::array<std::array<ParameterKind, DoseFacts::MaxEffects>, std::size(Doses)> outputs{};
    for (std::size_t row = 0; row < outputs.size(); ++row)
        for (std::size_t i = 0; i < DoseFacts::MaxEffects; ++i) outputs[row][i] = Doses[row].effects[i].parameter;
    return outputs;
}();

constexpr auto DoseProcessFacts = [] {
    std::array<ProcessFacts, std::size(Doses)> processes{};
    for (std::size_t row = 0; row < processes.size(); ++row) {
        std::span outputs(DoseOutputs[row].data(), Doses[row].Effects().size());
        processes[row] = {.source = Doses[row].source, .feature = WaterFeature::Dose, .outputs = outputs};
    }
    return processes;
}();
}

const ProcessFacts& DoseFacts::Process() const {
    auto* row = FindDose(kind);
    if (!row) throw ArgumentError("This kind of treatment can't be dosed.");
    return DoseProcessFacts[std::size_t(row - Doses)];
}

double DoseFacts::PhResponse(double ph) const {
    if (!phLimit || !phLimit->fades) return 1;
    auto limit = phLimit->value;
    auto lowers = effects[0].perUnit < 0;
    return Clamp01(lowers ? std::log(ph - limit + 1) / std::log(14 - limit + 1) : 1 - std::log(ph + 1) / std::log(limit + 1));
}

std::span<const DoseFacts> AllDoses() { return Doses; }

const DoseFacts* FindDose(TreatmentKind kind) {
    auto dose = std::find_if(std::begin(Doses), std::end(Doses), [&](auto& facts) { return facts.kind == kind; });
    return dose == std::end(Doses) ? nullptr : dose;
}

void DoseProcess::BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    auto litres = water.Litres();
    if (!(litres > 0)) return;
    if (IsPeriodStart() || !perHour_) perHour_ = litres * (amount_ / (Period().seconds / 3600.0));
    auto dosed = *perHour_ / litres * HoursWithin(step);
    auto source = Facts().source;
    for (auto& effect : effects_) {
        auto& change = changes.Add(source, effect.parameter, dosed * effect.perUnit);
        if (change.kind != Ph) continue;
        change.amount *= dose_.PhResponse(water.Value(Ph));
        clip::AtTarget(water, change, dose_.phLimit->value);
    }
    if (dose_.adjust) dose_.adjust(water, changes.Items());
}

Ref<DoseProcess> StartDose(WaterBody& water, const Dose& dose, Repetition repetition, IProcessMonitor* monitor, double elapsedHours) {
    auto* facts = FindDose(dose.kind);
    ProcessPeriod period{.seconds = ProcessPeriod::SecondsOf(dose.hours), .repeats = repetition == Repetition::Repeated};
    if (!facts || !std::isfinite(dose.amount) || period.seconds < 1) return {};
    period.elapsedSeconds = std::clamp(ProcessPeriod::ElapsedSecondsOf(elapsedHours), 0, period.seconds);
    auto process = New<DoseProcess>(*facts, dose.amount, period, monitor);
    water.AddProcess(process);
    return process;
}

}
