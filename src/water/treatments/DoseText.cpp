#include "water/treatments/DoseText.h"
#include "text/measures/ValueText.h"
#include "water/chemistry/Hardness.h"
#include "water/treatments/DoseProcess.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr ParameterKind LineOrder[]{CarbonateHardness, Calcium,    Magnesium, GeneralHardness, Nitrate,
                                    Chlorine,          Chloramine, Ammonia,   Salinity,        Ph};

/// By parameter, with the hardness that follows from the minerals.
std::array<DoseFacts::Effect, ParameterKindCount> EffectsOf(const DoseFacts& facts) {
    std::array<DoseFacts::Effect, ParameterKindCount> effects;
    auto of = [&](ParameterKind kind) -> auto& { return effects[std::size_t(kind)]; };
    for (std::size_t i = 0; i < facts.process.outputs.size(); ++i) of(facts.process.outputs[i]) = facts.effects[i];
    of(GeneralHardness) = {Hardness::FromCalciumMagnesium(of(Calcium).perUnit, of(Magnesium).perUnit),
                           std::max(of(Calcium).precision, of(Magnesium).precision)};
    return effects;
}
}

Text DescribeDose(const Dose& dose, bool isPerDay, const WaterBody& water, JoinSeparator separator, ServiceContainer& context) {
    auto* facts = FindDose(dose.kind);
    if (!facts) return PlainText::Empty();
    auto effects = EffectsOf(*facts);
    auto amount = isPerDay && dose.hours > 0 ? dose.amount * 24 / dose.hours : dose.amount;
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
