#include "ui/lists/SortColumns.h"

namespace game::SortColumns {

using enum SortColumn;

std::span<const SortColumn> Of(SortedListId list) {
    static constexpr SortColumn NameAndSize[] = {Name, Size};
    static constexpr SortColumn Tanks[] = {GivenName, Size};
    static constexpr SortColumn Inhabitants[] = {Name, Size, Stress};
    static constexpr SortColumn Effects[] = {Name, Effect};
    static constexpr SortColumn DiveSites[] = {GivenName};
    static constexpr SortColumn NameAlone[] = {Name};
    switch (list) {
        case 0:
        case 1:
        case 3:
        case 4:
        case 11:
        case 12: return NameAndSize;
        case 2:
        case 19:
        case 20: return Tanks;
        case 6:
        case 7:
        case 10: return Inhabitants;
        case 22: return Effects;
        case 23: return DiveSites;
    }
    if (list >= 25) return Tanks;
    return NameAlone;
}

/// The ascending code of each column; the descending one follows it.
static constexpr std::uint8_t FirstCodes[] = {1, 5, 3, 7, 9};

SortCode Make(SortColumn column, std::optional<SortDirection> direction) {
    if (!direction) return SortCode::Default;
    return SortCode(FirstCodes[std::size_t(column)] + (*direction == SortDirection::Descending));
}

std::optional<SortDirection> DirectionOf(SortCode code, SortColumn column) {
    for (auto direction : {SortDirection::Ascending, SortDirection::Descending})
        if (Make(column, direction) == code) return direction;
    return {};
}

SortCode Next(SortCode code, SortColumn column) {
    auto direction = DirectionOf(code, column);
    if (!direction) return Make(column, SortDirection::Ascending);
    return *direction == SortDirection::Ascending ? Make(column, SortDirection::Descending) : SortCode::Default;
}

}
