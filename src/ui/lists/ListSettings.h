#pragma once
#include "api/kinds/GameListKind.h"
#include "core/ObservableValue.h"
#include "records/catalogue/KindSet.h"
#include "records/catalogue/SortCode.h"
#include "ui/lists/ListPlace.h"
#include "ui/panels/ScreenId.h"
#include "ui/panels/ShownDetails.h"
#include <map>
#include <optional>

namespace game {

class ServiceContainer;

/// What the screens remember of their lists and tabs while the program runs. What a tank's own lists remember is in its `TankListSettings`.
class ListSettings final : public virtual Shared {
public:
    using KindSets = std::vector<Ref<KindSet>>;

    /// Returns the groups of the list's filter, which the content creates on first use. Without content there are none.
    const KindSets& GetKindSets(GameListKind list, ServiceContainer& context);
    /// The tab that the tank chooser shows; empty: the one with the current tank.
    std::optional<int> tankTab;

    /// To be called when another game begins. Forgets what depends on the game.
    void OnGameChanged() {
        kindSets_.clear();
        tankTab.reset();
    }

    /// Starts at the list's default order.
    IObservableProperty<SortCode>& SortCodeOf(SortedListId list) { return SortValue(list); }
    void SetSortCode(SortedListId list, SortCode code) { SortValue(list).Set(code); }

    /// Where the lists of each screen were scrolled to when it closed.
    std::map<std::pair<ScreenId, SortedListId>, ListPlace> places;
    /// Which tab of a screen was shown last.
    std::map<ScreenId, int> tabs;
    TankDetailsState tankDetails;
    WaterParameterState waterParameters;

private:
    ObservableValue<SortCode>& SortValue(SortedListId list) { return sortCodes_.try_emplace(list, DefaultSortCode(list)).first->second; }

    std::map<GameListKind, KindSets> kindSets_;
    std::map<SortedListId, ObservableValue<SortCode>> sortCodes_;
};

}
