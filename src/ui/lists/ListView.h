#pragma once
#include "ui/lists/ListCell.h"
#include "ui/lists/ListPlace.h"

namespace game {

/// How a list lays out its cells: one below the other, or in a grid.
struct GridLayout {
    float rowHeight = Style::RowHeight;
    int cellsPerRow = 1;   ///< at least 1
    Extent extent = {.grow = 1};
    bool foldsFilters = false;   ///< in narrow lists: a button shows and hides their words
};

/// What all lists do alike, whatever they show: cells that are used again while the player scrolls, the chosen item, and the place that stays
/// after a change. Lists are `ListAdapter`s.
class ListView : public ContextBehaviour {
public:
    Ref<engine::VirtualList> rows;   ///< on the same object
    Ref<TextLabel> emptyText;        ///< visible while there are no items
    Text emptyHint;                  ///< what it says while no filter hides any; missing: that there is nothing

    int CellsPerRow() const { return cellsPerRow_; }
    int RowCount() const { return (ItemCount() + cellsPerRow_ - 1) / cellsPerRow_; }
    virtual int ItemCount() const = 0;
    /// Whether there are items that the filter doesn't accept.
    virtual bool HidesItems() const = 0;

    /// Fills the visible cells again, after the items themselves have changed.
    void RefreshCells() { rows->RefreshRows(); }
    /// Returns the visible cell of the item, or null.
    ListCell* FindCell(int index) const;
    /// Scrolls just so far that the whole item is visible. An index without an item scrolls nowhere.
    void ScrollTo(int index, bool glides = false) {
        if (index >= 0 && index < ItemCount()) rows->ScrollTo(index / cellsPerRow_, glides);
    }

    ListPlace CapturePlace() const;
    /// Returns the place with the item's row at the top; without such an item it is the first row.
    ListPlace CapturePlaceOf(int index) const;
    /// Scrolls to the same items. While the list is still empty it waits for the first ones.
    void RestorePlace(const ListPlace& place, bool glides = false);

protected:
    explicit ListView(int cellsPerRow) : cellsPerRow_(std::max(cellsPerRow, 1)) {}
    /// Fills the object of the scrolling rows.
    void Build(const Ref<engine::VirtualList>& list);
    /// Shows the items after they were replaced. Without a place the list scrolls to the awaited one, or to the top.
    void ShowItems(const std::optional<ListPlace>& place);
    void MarkChosen(int former, int chosen) const;

    virtual Ref<ListCell> MakeCell(const Box& box) = 0;
    virtual void FillCell(ListCell& cell, int index) = 0;
    virtual std::size_t HashAt(int index) const = 0;
    virtual int ChosenIndex() const = 0;
    virtual void OnClicked(int index) = 0;

private:
    friend class ListCell;
    struct CellRow;
    // Dragging moves the list, unless the player holds something else meanwhile.
    void BeginDrag(const engine::PointerEvent& event) const { rows->OnBeginDrag(event); }
    void Drag(const engine::PointerEvent& event) const;
    Ref<engine::GameObject> MakeRow(engine::Transform& content);
    void FillRow(const engine::GameObject& row, int index);
    std::vector<std::size_t> Hashes() const;

    int cellsPerRow_;
    std::optional<ListPlace> awaited_;   ///< restored before there were items
};

}
