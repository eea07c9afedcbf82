#include "text/measures/QuantityText.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"

namespace game {

namespace {
constexpr KeyFamily<QuantityKind> QuantityKeys{"Quantity"};

std::string KeyOf(QuantityKind kind, bool exists, const char* suffix = "") {
    return exists ? QuantityKeys.Of(kind, suffix) : std::string(CommonKeys::Empty);
}

/// Collects the parameters of a text about where a value comes from.
class Details {
public:
    Details(QuantityKind kind, ServiceContainer& context) : value_(kind, context), context_(context) {}
    Details& Value(double value, int precision) {
        parameters_.push_back(TextParam::FromText(value_.FormatWithUnit(value, {.precision = precision})));
        return *this;
    }
    template <std::size_t N> Details& Shares(const std::array<double, N>& shares) {
        for (auto share : shares) parameters_.push_back(TextParam::FromText(PercentText(share, context_)));
        return *this;
    }
    Text ToText(std::string_view key) { return New<LocalizedText>(key, context_, std::move(parameters_)); }

private:
    ValueText value_;
    ServiceContainer& context_;
    std::vector<TextParam> parameters_;
};
}

Text QuantityText::Create(QuantityKind kind, bool isLong, ServiceContainer& context) {
    return LocalizedText::Create(KeyOf(kind, std::size_t(kind) < QuantityKindCount, isLong ? ".Long" : ""), context);
}

Text QuantityText::DescriptionText(QuantityKind kind, ServiceContainer& context) {
    using enum QuantityKind;
    return LocalizedText::Create(KeyOf(kind, kind >= Ph && kind <= AlgaeCoverage && kind != SoftAlgaeCoverage, ".Description"), context);
}

std::string QuantityText::TooHighKey(QuantityKind kind) {
    return KeyOf(kind, kind >= QuantityKind::Stress && kind <= QuantityKind::AlgaeCoverage, ".High");
}

std::string QuantityText::TooLowKey(QuantityKind kind) {
    return KeyOf(kind, kind >= QuantityKind::Stress && kind <= QuantityKind::AlgaeCoverage, ".Low");
}

Text QuantityText::DetailsText(QuantityKind kind, ServiceContainer& context, const IWaterDetails& water) {
    Details details(kind, context);
    auto equilibrium = [&](ParameterKind parameter, int precision) -> Details& {
        return details.Value(water.Equilibrium(parameter), precision).Value(water.Value(parameter), precision);
    };
    auto colony = [&](ParameterKind bacteria) {
        return details.Value(water.BacteriaCapacity(bacteria), 1).Shares(water.BacteriaRoomShares(bacteria)).ToText("Details.Bacteria");
    };
    switch (kind) {
        case QuantityKind::Ph: return equilibrium(ParameterKind::Ph, 1).ToText("Details.Ph");
        case QuantityKind::Oxygen: return equilibrium(ParameterKind::Oxygen, 2).ToText("Details.Oxygen");
        case QuantityKind::CarbonDioxide: return equilibrium(ParameterKind::CarbonDioxide, 2).ToText("Details.CarbonDioxide");
        case QuantityKind::Flow: return details.Shares(water.FlowShares()).ToText("Details.Flow");
        case QuantityKind::AmmoniaBacteria: return colony(ParameterKind::AmmoniaBacteria);
        case QuantityKind::NitriteBacteria: return colony(ParameterKind::NitriteBacteria);
        case QuantityKind::NitrateBacteria: return colony(ParameterKind::NitrateBacteria);
        case QuantityKind::Tannin: return details.Shares(water.TanninShares()).Value(water.TanninSupply(), 1).ToText("Details.Tannin");
        default: return PlainText::Empty();
    }
}

}
