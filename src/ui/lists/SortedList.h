#pragma once
#include "tank/ITank.h"
#include "ui/lists/FilterGroups.h"
#include "ui/lists/ListAdapter.h"
#include "ui/lists/ListSettings.h"
#include "ui/lists/SortHeaders.h"

namespace game {

/// Which list it is, and what the player can set in it.
struct SortedListSource {
    SortedListId id;
    Ref<ITank> tank = {};                  ///< keeps the order of its own lists; without one the screens do
    FilterGroups::Groups groups = {};      ///< without any, everything is shown
    std::optional<ScreenId> screen = {};   ///< remembers where its list was scrolled to
};

/// What all sorted lists do alike: follow the stored order and the filter, and remember their place.
class SortedListView : public ContextBehaviour {
public:
    Ref<SortHeaders> headers;
    Ref<FilterGroups> filters;

    // Called after the player has sorted or filtered the list. May be empty.
    std::function<void()> sorted;
    std::function<void()> filtered;

    /// Empties the list and follows another order and other filters from now on.
    void Follow(const SortedListSource& source);
    /// Returns the default order while the list follows none.
    SortCode GetSortCode() const;

    void OnEnable() override;
    void OnDisable() override;

protected:
    /// To be called once, when headers and filters are there.
    void Connect();
    virtual ListView& GetListView() const = 0;
    virtual void Clear() = 0;
    virtual void ShowSorted() = 0;
    virtual void ShowFiltered() = 0;

private:
    /// Calls the function with the settings that keep the order, unless their tank is gone.
    template <class Use> void UseSettings(Use use) const;
    void OnHeaderClicked(SortColumn column);
    void OnSortCodeChanged();
    void OnFilterChanged();
    void SavePlace() const;

    std::optional<SortedListId> id_;
    bool isOfTank_ = false;
    WeakRef<ITank> tank_;
    std::optional<ScreenId> screen_;
    SortCode shownCode_ = SortCode::Default;
};

/// A list below its sort headers, with its filter below:
///
///     list = SortedList<Ref<SpeciesLink>>::AddTo(panel, {.rowHeight = 84}, makeCell, fillCell);
///     list->sort = [this](auto& species, SortCode code) { SortSpecies(species, code, &tank->Size(), Context()); };
///     list->Follow({.id = 11, .tank = tank, .groups = tank->GetListSettings().GetKindSets(FilteredList::SpeciesCatalogue)});
///     list->SetItems(species);
template <class Item, class Cell = ListCell> class SortedList final : public SortedListView {
public:
    using Adapter = ListAdapter<Item, Cell>;

    Ref<Adapter> list;
    /// Sorts the items, which come in the order in which they were set. Stable.
    std::function<void(std::vector<Item>& items, SortCode code)> sort;

    static Ref<SortedList> AddTo(const Box& at, const GridLayout& layout, typename Adapter::MakeFunction make,
                                 typename Adapter::FillFunction fill) {
        auto column = at.Column({.extent = layout.extent});
        auto sorted = column.template Add<SortedList>();
        auto head = layout.foldsFilters ? column.Row({.spacing = 0}) : column;
        sorted->headers = SortHeaders::AddTo(head);
        auto rows = layout;
        rows.extent = {.grow = 1};
        sorted->list = Adapter::AddTo(column, rows, std::move(make), std::move(fill));
        sorted->filters = FilterGroups::AddTo(column);
        if (layout.foldsFilters) {
            head.Space();
            sorted->filters->AddFold(head);
        }
        sorted->Connect();
        return sorted;
    }

    /// Replaces all items. The list scrolls to the top, or to the items that were visible.
    void SetItems(std::vector<Item> items, bool keepsPlace = false) {
        items_ = std::move(items);
        Show(keepsPlace);
    }
    /// Sorts and fills the rows again, after what they show has changed.
    void Refresh() { Show(true); }

private:
    ListView& GetListView() const override { return *list; }
    void Clear() override { SetItems({}); }
    void ShowSorted() override { Show(false); }
    void ShowFiltered() override { list->SetFilter(filters->BuildRule(), true); }
    void Show(bool keepsPlace) {
        auto items = items_;
        if (sort) sort(items, GetSortCode());
        list->SetItems(std::move(items), keepsPlace);
    }

    std::vector<Item> items_;   ///< as they were set
};

}
