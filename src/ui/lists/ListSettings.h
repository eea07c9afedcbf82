#pragma once
#include "core/ObservableValue.h"
#include "records/catalogue/SortCode.h"
#include "ui/lists/ListPlace.h"
#include "ui/panels/ScreenId.h"
#include <map>

namespace game {

/// What the screens remember of their lists and tabs while the program runs. The orders of a tank's own lists are in its `TankListSettings`.
class ListSettings final : public virtual Shared {
public:
    /// Starts at the list's default order.
    IObservableProperty<SortCode>& SortCodeOf(SortedListId list) { return SortValue(list); }
    void SetSortCode(SortedListId list, SortCode code) { SortValue(list).Set(code); }

    /// Where the list of each screen was scrolled to when it closed.
    std::map<ScreenId, ListPlace> places;
    /// Which tab of a screen was shown last.
    std::map<ScreenId, int> tabs;

private:
    ObservableValue<SortCode>& SortValue(SortedListId list) { return sortCodes_.try_emplace(list, DefaultSortCode(list)).first->second; }

    std::map<SortedListId, ObservableValue<SortCode>> sortCodes_;
};

}
