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
    Sites   ///< algae by where they grow, and in all
};

/// Which parameters the player meets, in what order and under what words.
namespace ParameterKinds {

/// The parameters with a gauge, and none.
std::span<const ParameterKind> Listed();
std::span<const ParameterKind> ListedWithoutNone();

/// As the player looks their names up.
std::vector<ParameterKind> OrderByName(std::span<const ParameterKind> kinds, ServiceContainer& context);
std::vector<std::size_t> PlacesByName(std::span<const ParameterKind> kinds, ServiceContainer& context);
/// Items that belong to the kinds at the same places, in the order of those.
template <class T>
std::vector<T> OrderItemsByName(std::span<const ParameterKind> kinds, std::span<const T> items, ServiceContainer& context) {
    std::vector<T> ordered;
    for (auto place : PlacesByName(kinds.first(std::min(kinds.size(), items.size())), context)) ordered.push_back(items[place]);
    return ordered;
}

// Short words for values above and below their range; empty for parameters that the player never meets
Text HighLabel(ParameterKind kind, ServiceContainer& context);
Text LowLabel(ParameterKind kind, ServiceContainer& context);
/// What the parameter is, and where its value comes from.
Text DescribeWithValue(ParameterKind kind, ServiceContainer& context, const IWaterDetails& water);

std::optional<ParameterDisplayGroup> DisplayGroup(ParameterKind kind);
/// 1 for flow, 2 for light; others follow the flag: 0 when it is set, else 2.
int DisplayMode(ParameterKind kind, bool flag);
bool IsAlgae(ParameterKind kind);
constexpr bool IsSummedCoverage(ParameterKind kind) {
    return kind == ParameterKind::SoftAlgaeCoverage || kind == ParameterKind::CorallineCoverage;
}

/// Under which key the player finds a parameter: colonies, algae and sufficiencies go by the process behind them.
QuantityKey KeyOfKind(ParameterKind kind);
/// The parameter that a key is about most of all.
std::optional<ParameterKind> KindOfKey(const QuantityKey& key);

}

}
