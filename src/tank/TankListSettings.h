#pragma once
#include "api/kinds/FilteredList.h"
#include "core/ObservableValue.h"
#include "records/catalogue/KindSet.h"
#include "records/catalogue/SortCode.h"
#include <map>

namespace game {

class ITank;

/// The filters and the sort orders that the player has chosen for the lists of one tank. They are not saved.
class TankListSettings {
public:
    using KindSets = std::vector<Ref<KindSet>>;

    explicit TankListSettings(const ITank& tank) : tank_(tank) {}

    /// Returns the groups of the list's filter. They are created on first use, for the water that the tank has then.
    const KindSets& GetKindSets(FilteredList list);

    /// Starts at the list's default order.
    IObservableProperty<SortCode>& SortCodeOf(SortedListId list) { return SortValue(list); }
    void SetSortCode(SortedListId list, SortCode code) { SortValue(list).Set(code); }

private:
    ObservableValue<SortCode>& SortValue(SortedListId list) { return sortCodes_.try_emplace(list, DefaultSortCode(list)).first->second; }

    const ITank& tank_;
    std::map<FilteredList, KindSets> kindSets_;
    std::map<SortedListId, ObservableValue<SortCode>> sortCodes_;
};

}
