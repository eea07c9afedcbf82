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
    /// Whose list it is: the tank keeps the order. Without one the screens do.
    Ref<ITank> tank = {};
    FilterGroups::Groups groups = {};      ///< without any, everything is shown
    std::optional<ScreenId> screen = {};   ///< where the list was scrolled to is remembered under it
};

/// What all sorted lists do alike: follow the stored order and the filter, and remember their place.
class SortedListView : public ContextBehaviour {
public:
    Ref<SortHeaders> headers;
    Ref<FilterGroups> filters;
    /// Called after the player has sorted the list.
    std::function<void()> sorted;

    /// Follows the order and the filters of this list from now on. Call it before the items are set.
    void Follow(const SortedListSource& source);
    SortCode GetSortCode() const;

    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual ListView& GetListView() const = 0;
    virtual void OnOrderChanged() = 0;
    virtual void OnFilterChanged() = 0;

private:
    IObservableProperty<SortCode>* FindOrder() const;
    void OnHeaderClicked(SortColumn column);
    void OnSortCodeChanged(const SortCode& code);
    void Subscribe();
    void Unsubscribe();

    std::optional<SortedListId> id_;
    WeakRef<ITank> tank_;
    bool isTanks_ = false;   ///< whether a tank keeps the order
    std::optional<ScreenId> screen_;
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

    static Ref<SortedList> AddTo(const Box& at, const ListLayout& layout, typename Adapter::MakeFunction make,
                                 typename Adapter::FillFunction fill) {
        auto column = at.Column({.extent = layout.extent});
        auto sorted = column.template Add<SortedList>();
        sorted->headers = SortHeaders::AddTo(column);
        auto rows = layout;
        rows.extent = {.grow = 1};
        sorted->list = Adapter::AddTo(column, rows, std::move(make), std::move(fill));
        sorted->filters = FilterGroups::AddTo(column);
        return sorted;
    }

    void SetItems(std::vector<Item> items, bool keepsPlace = false) {
        items_ = std::move(items);
        ShowSorted(keepsPlace);
    }

private:
    ListView& GetListView() const override { return *list; }
    void OnOrderChanged() override { ShowSorted(false); }
    void OnFilterChanged() override { list->SetFilter(filters->BuildRule(), true); }
    void ShowSorted(bool keepsPlace) {
        auto items = items_;
        if (sort) sort(items, GetSortCode());
        list->SetItems(std::move(items), keepsPlace);
    }

    std::vector<Item> items_;   ///< unsorted
};

}
