#pragma once
#include "api/kinds/FilteredList.h"
#include "api/kinds/GameListKind.h"
#include "records/catalogue/KindSet.h"
#include <set>

namespace game {

class ITank;
enum class WaterType : std::uint8_t;

/// The groups of item kinds that the filters of a tank's lists offer. In each group all kinds are chosen at first.
namespace KindGroups {

/// Which content a tank is offered.
struct Eligibility {
    /// A tank whose water is not simulated is offered everything.
    static Eligibility Of(const ITank& tank);

    WaterType water{};
    bool allowsAll = false;
};

/// Returns the kinds of which the scene has eligible content for that list.
std::set<ItemKind> GetAvailableItemKinds(FilteredList list, const Eligibility& eligibility);

/// Returns what `ITankModel::KindSetsFor` returns for a list. A group without available kinds is empty, not missing.
std::vector<Ref<KindSet>> GetKindGroups(FilteredList list, const Eligibility& eligibility);

/// Returns groups that depend on neither a tank nor the content.
std::vector<Ref<KindSet>> GetFixedKindGroups(GameListKind list);

}

}
