#include "water/treatments/DoseText.h"
#include "text/measures/ValueText.h"
#include "text/messages/ListText.h"
#include "water/chemistry/Hardness.h"
#include "water/treatments/DoseProcess.h"

namespace game {

namespace {
using enum ParameterKind;
// clang-format off
constexpr ParameterKind LineOrder[]{
    CarbonateHardness, Calcium, Magnesium, GeneralHardness, Nitrate, Chlorine, Chloramine, Ammonia, Salinity, Ph,
};
// clang-format on

/// Returns the effects of one unit indexed by parameter, including the general hardness derived from the minerals.
std::array<double, ParameterKindCount> EffectsOf(const DoseFacts& facts) {
    std::array<double, ParameterKindCount> effects{};
    auto of = [&](ParameterKind kind) -> double& { return effects[std::size_t(kind)]; };
    for (auto& effect : facts.Effects()) of(effect.parameter) = effect.perUnit;
    of(GeneralHardness) = Hardness::FromCalciumMagnesium(of(Calcium), of(Magnesium));
    return effects;
}
}

Text DescribeDose(const Dose& dose, DoseBasis basis, const WaterBody& water, JoinSeparator separator, ServiceContainer& context) {
    auto* facts = FindDose(dose.kind);
    if (!facts) return PlainText::Empty();
    auto effects = EffectsOf(*facts);
    auto amount = basis == DoseBasis::PerDay && dose.hours > 0 ? dose.amount * 24 / dose.hours : dose.amount;
    constexpr ValueStyle Shown{.precision = 1, .isChange = true, .isSigned = true};
    std::vector<Text> lines;
    for (auto kind : LineOrder) {
        const auto share = kind == Ph ? facts->PhResponse(water.Value(Ph)) : 1;
        const auto change = amount * effects[std::size_t(kind)] * share;
        const ValueText text(*QuantityKindMap::ToQuantity(kind), context);
        if (!text.IsShownAsZero(change, Shown)) lines.push_back(text.Build(change, Shown));
    }
    return ListOrLines(separator, std::move(lines), context);
}

}
