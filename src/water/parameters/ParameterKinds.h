#pragma once
#include "api/IWaterDetails.h"
#include "text/language/TextOrder.h"
#include "water/parameters/QuantityKey.h"
#include <optional>

namespace game {

/// The headings under which parameters are shown.
enum class ParameterDisplayGroup : std::int32_t {
    General,
    Nitrogen,
    Organics,
    Plants,   ///< light and what plants need
    SoftAlgae,
    Corals = 7,
    Coralline,
    Sites   ///< algae coverage per site and in total
};

/// Whether a list of influences shows by how much they change a parameter.
enum class AmountDisplay : std::uint8_t { Shown, OfFlow, Hidden };

/// The parameters that the player sees: their order, groups and texts.
namespace ParameterKinds {

/// Returns the parameters that have a gauge, plus `None`.
std::span<const ParameterKind> Listed();
std::span<const ParameterKind> ListedWithoutNone();

/// Returns the kinds, or their indices, sorted by localized name.
std::vector<ParameterKind> OrderByName(std::span<const ParameterKind> kinds, ServiceContainer& context);
std::vector<std::size_t> IndicesByName(std::span<const ParameterKind> kinds, ServiceContainer& context);
/// Sorts items by the name of the kind at the same index.
template <class T>
std::vector<T> OrderItemsByName(std::span<const ParameterKind> kinds, std::span<const T> items, ServiceContainer& context) {
    std::vector<T> ordered;
    for (auto index : IndicesByName(kinds.first(std::min(kinds.size(), items.size())), context)) ordered.push_back(items[index]);
    return ordered;
}

// Short labels for a value above or below its range; empty for parameters that the player never sees
Text HighLabel(ParameterKind kind, ServiceContainer& context);
Text LowLabel(ParameterKind kind, ServiceContainer& context);
/// Returns the parameter's description, followed by the details of its current value.
Text DescribeWithValue(ParameterKind kind, ServiceContainer& context, const IWaterDetails& water);

std::optional<ParameterDisplayGroup> DisplayGroup(ParameterKind kind);
/// Light never has amounts, and flow always. All others have them where the rates of change are known.
AmountDisplay DisplayMode(ParameterKind kind, bool hasRates);
bool IsAlgae(ParameterKind kind);
constexpr bool IsSummedCoverage(ParameterKind kind) {
    return kind == ParameterKind::SoftAlgaeCoverage || kind == ParameterKind::CorallineCoverage;
}

/// Returns the key under which a parameter is listed. Colonies, algae and sufficiencies are listed under their process.
QuantityKey KeyOfKind(ParameterKind kind);
/// Returns the main parameter of a key, if it has one.
std::optional<ParameterKind> KindOfKey(const QuantityKey& key);

}

}
