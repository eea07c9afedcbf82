#pragma once
#include "records/catalogue/SortCode.h"
#include <optional>
#include <span>

namespace game {

/// What a list can be sorted by. The numbers are fixed.
enum class SortColumn : std::uint8_t { Name, Size, GivenName, Stress, Effect };

/// How the columns of a list's header and its stored sort code belong together.
namespace SortColumns {

/// Returns the columns in the header of a list.
std::span<const SortColumn> Of(SortedListId list);

/// Returns the code for the column; `Default` without a direction.
SortCode Make(SortColumn column, std::optional<SortDirection> direction);
/// Returns nothing when the code sorts by another column.
std::optional<SortDirection> DirectionOf(SortCode code, SortColumn column);
/// A click on a header turns the list's order into the next one: ascending, descending, then the default.
SortCode Next(SortCode code, SortColumn column);

}

}
