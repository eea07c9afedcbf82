#include "water/treatments/DoseText.h"
#include "text/measures/ValueText.h"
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

/// Returns the effects indexed by parameter, including the general hardness derived from the minerals.
std::array<DoseFacts::Effect, ParameterKindCount> EffectsOf(const DoseFacts& facts) {
    std::array<DoseFacts::Effect, ParameterKindCount> effects;
    auto of = [&](ParameterKind kind) -> auto& { return effects[std::size_t(kind)]; };
    for (auto& effect : facts.Effects()) of(effect.parameter) = effect;
    of(GeneralHardness) = {
        .parameter = GeneralHardness,
        .perUnit = Hardness::FromCalciumMagnesium(of(Calcium).perUnit, of(Magnesium).perUnit),
        .precision = std::max(of(Calcium).precision, of(Magnesium).precision),
    };
    return effects;
}
}

Text DescribeDose(const Dose& dose, DoseBasis basis, const WaterBody& water, JoinSeparator separator, ServiceContainer& context) {
    auto* facts = FindDose(dose.kind);
    if (!facts) return PlainText::Empty();
    auto effects = EffectsOf(*facts);
    auto amount = basis == DoseBasis::PerDay && dose.hours > 0 ? dose.amount * 24 / dose.hours : dose.amount;
    std::vector<Text> lines;
    for (auto kind : LineOrder) {
        auto& effect = effects[std::size_t(kind)];
        if (effect.perUnit == 0) continue;
        auto share = kind == Ph ? facts->PhResponse(water.Value(Ph)) : 1;
        lines.push_back(ValueText(*QuantityKindMap::ToQuantity(kind), context)
                            .Build(amount * effect.perUnit * share, {.precision = effect.precision, .isChange = true}));
    }
    return TextFactory::Join(separator, lines);
}

}
