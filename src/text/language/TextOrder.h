#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include <span>
#include <vector>

namespace game {

enum class SortDirection : std::uint8_t { Ascending, Descending };

/// The places of the texts as the people of the player's culture look them up. Texts that show the same keep their order.
std::vector<std::size_t> PlacesInOrder(std::span<const Text> texts, ServiceContainer& context,
                                       SortDirection direction = SortDirection::Ascending);

}
