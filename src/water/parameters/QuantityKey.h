#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceGroup.h"
#include "api/kinds/SourceKind.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include <span>
#include <variant>
#include <vector>

namespace game {

/// What changes the water: a process or a thing in the tank. Empty for nothing.
using SourceKey = std::variant<std::monostate, SourceKind, SourceGroup>;
/// Whatever of the water can be shown or chosen: a parameter, or what changes parameters.
using QuantityKey = std::variant<std::monostate, SourceGroup, SourceKind, ParameterKind>;

/// Empty for parameters, which change nothing.
SourceKey SourceOf(const QuantityKey& key);
/// Light and waste go by their parameters, nothing by none.
QuantityKey QuantityOf(const SourceKey& source);
/// None for anything but a parameter.
ParameterKind ParameterOrNone(const QuantityKey& key);
/// Whether a row for all algae would only repeat what these say in detail.
bool IsCoveredBy(const SourceKey& source, std::span<const SourceKey> others);

Text TextOf(const SourceKey& source, ServiceContainer& context);
Text TextOf(const QuantityKey& key, ServiceContainer& context);
/// Each key once, as the player looks their texts up.
std::vector<QuantityKey> SortByText(std::span<const QuantityKey> keys, ServiceContainer& context);

/// Sources that pickers leave out.
constexpr bool IsHidden(SourceKind kind) { return kind == SourceKind::None || kind == SourceKind::Cooling || kind == SourceKind::Heating; }

}
