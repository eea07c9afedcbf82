#pragma once
#include "records/catalogue/StatusRule.h"
#include "ui/lists/ItemIdentity.h"
#include "ui/lists/ListView.h"

namespace game {

/// A scrolling list or grid of items. One function makes a cell, the other fills it for an item:
///
///     list = ListAdapter<Ref<SpeciesLink>>::AddTo(panel, {.rowHeight = 84},
///         [](const Box& box) { return ListCell::AddTo(box, {.picture = {104, 68}}); },
///         [](ListCell& cell, const Ref<SpeciesLink>& species) { cell.title->SetText(species->GetDisplayName()); });
///     list->chosen = [this](auto& species) { … };
///     list->SetItems(allSpecies);
///
/// Items are references, seeds or plain values; `ItemIdentity.h` tells how they are known again. A list with sort headers and filters is a
/// `SortedList`.
template <class Item, class Cell = ListCell> class ListAdapter final : public ListView {
public:
    using MakeFunction = std::function<Ref<Cell>(const Box& box)>;
    using FillFunction = std::function<void(Cell& cell, const Item& item)>;

    static Ref<ListAdapter> AddTo(const Box& at, const GridLayout& layout, MakeFunction make, FillFunction fill) {
        auto part = at.List(layout.rowHeight, layout.extent);
        auto list = part->GetGameObject().template AddComponent<ListAdapter>(layout.cellsPerRow, std::move(make), std::move(fill));
        list->Build(part);
        return list;
    }
    ListAdapter(int cellsPerRow, MakeFunction make, FillFunction fill)
        : ListView(cellsPerRow), make_(std::move(make)), fill_(std::move(fill)) {}

    /// Called when the player clicks an item, which is marked before.
    std::function<void(const Item& item)> chosen;

    /// Replaces all items. The list scrolls to the top, or to the items that were visible. The choice stays as long as its item does.
    void SetItems(std::vector<Item> items, bool keepsPlace = false) {
        auto place = keepsPlace ? std::optional(CapturePlace()) : std::nullopt;
        all_ = std::move(items);
        Filter();
        ShowItems(place);
    }
    /// Shows only what the rule accepts. Null shows everything.
    void SetFilter(const Ref<StatusRule>& rule, bool keepsPlace = false) {
        auto place = keepsPlace ? std::optional(CapturePlace()) : std::nullopt;
        rule_ = rule;
        Filter();
        ShowItems(place);
    }

    /// The items that the filter accepts, in the order in which they are shown.
    const std::vector<Item>& Items() const { return shown_; }
    /// All items, whether the filter accepts them or not.
    const std::vector<Item>& AllItems() const { return all_; }
    int ItemCount() const override { return int(shown_.size()); }
    bool HidesItems() const override { return shown_.size() < all_.size(); }
    /// Returns -1 when the item isn't shown.
    int IndexOf(const Item& item) const {
        auto found = std::find_if(shown_.begin(), shown_.end(), [&](auto& other) { return IsSameItem(item, other); });
        return found == shown_.end() ? -1 : int(found - shown_.begin());
    }

    /// Marks the item without calling `chosen`. An item that isn't shown is marked once it is.
    void Choose(const std::optional<Item>& item) {
        auto former = chosenIndex_;
        choice_ = item;
        chosenIndex_ = item ? IndexOf(*item) : -1;
        MarkChosen(former, chosenIndex_);
    }
    const std::optional<Item>& Choice() const { return choice_; }

private:
    void Filter() {
        if (!rule_) shown_ = all_;
        else {
            shown_.clear();
            std::copy_if(all_.begin(), all_.end(), std::back_inserter(shown_), [&](auto& item) {
                auto testable = TestableOf(item);
                return testable && rule_->Evaluate(*testable) == Verdict::Accepted;
            });
        }
        chosenIndex_ = choice_ ? IndexOf(*choice_) : -1;
    }

    Ref<ListCell> MakeCell(const Box& box) override { return make_(box); }
    void FillCell(ListCell& cell, int index) override { fill_(static_cast<Cell&>(cell), shown_[std::size_t(index)]); }
    std::size_t HashAt(int index) const override { return HashOfItem(shown_[std::size_t(index)]); }
    int ChosenIndex() const override { return chosenIndex_; }
    void OnClicked(int index) override {
        Item item = shown_[std::size_t(index)];   // a copy: the handler may replace the items
        choice_ = item;
        MarkChosen(std::exchange(chosenIndex_, index), index);
        if (chosen) chosen(item);
    }

    MakeFunction make_;
    FillFunction fill_;
    std::vector<Item> all_;
    std::vector<Item> shown_;
    Ref<StatusRule> rule_;
    std::optional<Item> choice_;
    int chosenIndex_ = -1;
};

}
