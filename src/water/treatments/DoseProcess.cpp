#include "water/treatments/DoseProcess.h"
#include "base/Numbers.h"
#include "water/WaterBody.h"
#include "water/chemistry/Hardness.h"
#include "water/processes/ChangeLimits.h"

namespace game {

namespace {
using enum ParameterKind;

using Hardness::Minerals;
constexpr double SalinityPerCalcium = Minerals{.calcium = 1}.Salinity();
constexpr double SalinityPerMagnesium = Minerals{.magnesium = 1}.Salinity();
constexpr double MagnesiumPerCalcium = 10 / 33.0;
constexpr double SalinityPerDechlorinator = 0.000770717391304348;

constexpr std::array AmmoniaOutputs{Ammonia};
constexpr std::array BufferOutputs{CarbonateHardness, Ph, Calcium, Salinity};
constexpr std::array AlkalinityOutputs{CarbonateHardness, Ph, Salinity};
constexpr std::array PhOutputs{Ph};
constexpr std::array CalciumOutputs{Calcium, Salinity};
constexpr std::array MagnesiumOutputs{Magnesium, Salinity};
constexpr std::array CalciumMagnesiumOutputs{Calcium, Magnesium, Salinity};
constexpr std::array SaltOutputs{Salinity};
constexpr std::array NitrateOutputs{Nitrate, Salinity};
constexpr std::array DechlorinatorOutputs{Ammonia, Chlorine, Chloramine, Salinity};

constexpr ProcessFacts Dosing(SourceKind source, std::span<const ParameterKind> outputs) {
    return {.source = source, .feature = WaterFeature::Dose, .outputs = outputs};
}
constexpr std::array<DoseFacts::Effect, 4> Buffer(double ph, double calcium) {
    return {{{1}, {ph, 2}, {calcium, 2}, {calcium * SalinityPerCalcium, 2}}};
}

/// It takes as much chlorine as chloramine; what it can't find of one it takes of the other. Chloramine leaves ammonia behind.
void Dechlorinate(const WaterBody& water, std::span<ParameterChange> changes) {
    auto &ammonia = changes[0].amount, &chlorine = changes[1].amount, &chloramine = changes[2].amount, &salinity = changes[3].amount;
    auto chloramineThere = water.Value(Chloramine);
    auto missingChlorine = std::max(-chlorine - water.Value(Chlorine), 0.0);
    auto missingChloramine = std::max(-chloramine - chloramineThere, 0.0);
    chlorine -= missingChloramine;
    chloramine -= missingChlorine;
    ammonia = std::min(chloramineThere, -chloramine);
    salinity = -(chlorine + chloramine) * SalinityPerDechlorinator;
}

/// In the order of the kinds.
constexpr DoseFacts Doses[]{
    {TreatmentKind::Ammonia, Dosing(SourceKind::AmmoniaDose, AmmoniaOutputs), {{{1}}}},
    {TreatmentKind::LowBuffer, Dosing(SourceKind::LowBufferDose, BufferOutputs), Buffer(1 / 55.0, 14 / 37.7), {{11.2}}},
    {TreatmentKind::SecondCalcium, Dosing(SourceKind::SecondCalciumDose, CalciumOutputs), {{{1}, {SalinityPerCalcium, 2}}}},
    {TreatmentKind::HighBuffer, Dosing(SourceKind::HighBufferDose, BufferOutputs), Buffer(1 / 75.0, 0.397), {{12.2}}},
    {TreatmentKind::PhTarget, Dosing(SourceKind::PhTargetDose, PhOutputs), {{{1, 2}}}, {{11.5, false}}},
    {TreatmentKind::Alkalinity,
     Dosing(SourceKind::AlkalinityDose, AlkalinityOutputs),
     {{{1}, {0.006794881388909676, 2}, {0.00037671181620893513, 2}}},
     {{8.2}}},
    {TreatmentKind::Acid, Dosing(SourceKind::AcidDose, AlkalinityOutputs), {{{-1}, {-1 / 43.0, 2}, {0.0003770491803278688, 2}}}, {{2}}},
    {TreatmentKind::Salt, Dosing(SourceKind::SaltDose, SaltOutputs), {{{1}}}},
    {TreatmentKind::Nitrate, Dosing(SourceKind::NitrateDose, NitrateOutputs), {{{1}, {0.0003708, 2}}}},
    {TreatmentKind::Dechlorinator,
     Dosing(SourceKind::DechlorinatorDose, DechlorinatorOutputs),
     {{{0.5, 2}, {-0.5}, {-0.5}, {SalinityPerDechlorinator, 2}}},
     {},
     Dechlorinate},
    {TreatmentKind::Calcium, Dosing(SourceKind::CalciumDose, CalciumOutputs), {{{1}, {SalinityPerCalcium, 2}}}},
    {TreatmentKind::Magnesium, Dosing(SourceKind::MagnesiumDose, MagnesiumOutputs), {{{1}, {SalinityPerMagnesium, 2}}}},
    {TreatmentKind::SecondMagnesium, Dosing(SourceKind::SecondMagnesiumDose, MagnesiumOutputs), {{{1}, {SalinityPerMagnesium, 2}}}},
    {TreatmentKind::CalciumMagnesium,
     Dosing(SourceKind::CalciumMagnesiumDose, CalciumMagnesiumOutputs),
     {{{1}, {MagnesiumPerCalcium}, {Minerals{1, MagnesiumPerCalcium}.Salinity(), 2}}}},
};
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
    if (IsPeriodStart()) perHour_ = litres * (amount_ / (Period().seconds / 3600.0));
    auto dosed = perHour_ / litres * HoursWithin(step);
    auto source = Facts().source;
    auto outputs = dose_.process.outputs;
    for (std::size_t i = 0; i < outputs.size(); ++i) {
        auto& change = changes.Add(source, outputs[i], dosed * dose_.effects[i].perUnit);
        if (change.kind != Ph) continue;
        change.amount *= dose_.PhResponse(water.Value(Ph));
        clip::AtTarget(water, change, dose_.phLimit->value);
    }
    if (dose_.adjust) dose_.adjust(water, changes.Items());
}

Ref<DoseProcess> StartDose(WaterBody& water, const Dose& dose, bool repeats, IProcessMonitor* monitor) {
    auto* facts = FindDose(dose.kind);
    ProcessPeriod period{ProcessPeriod::SecondsOf(dose.hours), repeats};
    if (!facts || !std::isfinite(dose.amount) || period.seconds < 1) return {};
    auto process = New<DoseProcess>(*facts, dose.amount, period, monitor);
    water.AddProcess(process);
    return process;
}

}
