#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include <span>
#include <vector>

namespace game {

enum class SortDirection : std::uint8_t { Ascending, Descending };

/// Returns the indices of the texts, sorted by the collation of the player's culture. Equal texts keep their order.
std::vector<std::size_t> SortedIndices(std::span<const Text> texts, ServiceContainer& context,
                                       SortDirection direction = SortDirection::Ascending);

}
