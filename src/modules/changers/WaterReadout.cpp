/*
 * Describes the water that a recipe would bring into a tank, either as a list of values or as a
 * forecast of the effect on nitrate. Both functions take the same path: the kind's facts turn
 * litres and parameters into a portion, and the recipe turns tank and portion into new water whose
 * values are read.
 */
#include "modules/changers/WaterReadout.h"
#include "base/OneOf.h"
#include "text/measures/ValueText.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"
#include "text/messages/RecordMessages.h"
#include "water/parameters/ParameterKinds.h"

namespace game::WaterReadout {

namespace {
using enum ParameterKind;

// clang-format off
constexpr std::array Shown{
    Ph, CarbonDioxide, Oxygen, CarbonateHardness, GeneralHardness, Ammonia, Waste, Nitrite, Nitrate, Temperature, Tannin, Chlorine,
    Chloramine, Salinity, Calcium, Magnesium,
};
// clang-format on

bool DependsOnSalinity(ParameterKind kind) {
    return IsOneOf(kind, {Ph, CarbonDioxide, Oxygen, CarbonateHardness, GeneralHardness, Calcium, Magnesium, Salinity});
}
}

Text Build(WaterRecipeKind kind, const WaterBody& tank, double litres, std::span<const float> parameters, const Layout& layout,
           ServiceContainer& context) {
    auto facts = WaterRecipeFacts::Of(kind);
    auto portion = facts.PortionOf(litres, parameters);
    // A known recipe runs even without a portion, on a default one, so that values independent of
    // the salinity can still be shown. An unknown kind has no recipe to call.
    auto water = facts.recipe ? facts.recipe(tank, portion.value_or(WaterPortion{})) : NewWater{.ph = 0};
    // The comparisons are negated as a whole, so a missing portion, zero litres or a tank without
    // volume each leave the salinity open.
    auto isSalinityOpen = kind == WaterRecipeKind::SaltMix && !(portion && litres > 0 && tank.Litres() > 0);

    std::vector<Text> rows;
    for (auto parameter : ParameterKinds::OrderByName(Shown, context)) {
        std::optional<double> value;
        // The value stays unset rather than 0, so that an undecided value is not shown as a real
        // zero.
        if (!isSalinityOpen || !DependsOnSalinity(parameter)) value = water.ValueOf(parameter);
        auto row = ValueText(QuantityKindMap::ToQuantity(parameter).value(), context).Build(value, {.precision = 2}, layout.hasLongNames);
        rows.push_back(layout.isIndented ? Indent(row) : row);
    }
    return ListOrLines(layout.separator, std::move(rows), context);
}

Text Forecast(WaterRecipeKind kind, const WaterBody& tank, double litres, std::span<const float> parameters, ServiceContainer& context) {
    const auto facts = WaterRecipeFacts::Of(kind);
    const auto portion = facts.PortionOf(litres, parameters);
    // A portion exists only if there is a recipe, so the call below needs no null test. The volume
    // test protects the division for the share.
    if (!portion || !(tank.Litres() > 0)) return PlainText::Empty();
    const auto water = facts.recipe(tank, *portion);
    const ValueText nitrate(QuantityKind::Nitrate, context);
    // Changing 25 of 100 litres gives a share of 0.25: nitrate of 40 with new water at 20 becomes
    // 40 + (20 - 40) * 0.25 = 35. The cap at 1 keeps a change larger than the tank from
    // overshooting the new water's value.
    const double present = tank.Value(Nitrate), share = std::min(litres / tank.Litres(), 1.0);
    auto show = [&](double value) { return TextParam::FromText(nitrate.FormatWithUnit(value, {.precision = 0})); };
    const auto effect =
        LocalizedText::Create("Water.ChangeForecast", context, show(present), show(present + (water.nitrate - present) * share));
    const bool hasChlorine = water.ValueOf(Chlorine) > 0 || water.ValueOf(Chloramine) > 0;
    return Lines::Create(effect, hasChlorine ? LocalizedText::Create("Water.ChangeBringsChlorine", context) : Text());
}

}
