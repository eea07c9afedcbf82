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

/// A source of changes to the water: a process or a group of items in the tank. May be empty.
using SourceKey = std::variant<std::monostate, SourceKind, SourceGroup>;
/// Anything about the water that can be shown or selected: a parameter or a source.
using QuantityKey = std::variant<std::monostate, SourceGroup, SourceKind, ParameterKind>;

/// Returns an empty source for a parameter.
SourceKey SourceOf(const QuantityKey& key);
/// Maps the light and waste groups to their parameters, and an empty source to `ParameterKind::None`.
QuantityKey QuantityOf(const SourceKey& source);
/// Returns `ParameterKind::None` if the key is not a parameter.
ParameterKind ParameterOrNone(const QuantityKey& key);
/// Returns true if `source` is the total of all algae and `others` already lists an algae family.
bool IsCoveredBy(const SourceKey& source, std::span<const SourceKey> others);

Text TextOf(const SourceKey& source, ServiceContainer& context);
Text TextOf(const QuantityKey& key, ServiceContainer& context);
/// Returns the keys sorted by localized text, without duplicates.
std::vector<QuantityKey> SortByText(std::span<const QuantityKey> keys, ServiceContainer& context);

/// Returns true for sources that pickers don't list.
constexpr bool IsHidden(SourceKind kind) { return kind == SourceKind::None || kind == SourceKind::Cooling || kind == SourceKind::Heating; }

}
