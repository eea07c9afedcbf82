#pragma once
#include "engine/ui/widgets/ScrollRect.h"
#include <functional>

namespace engine {

/// A scrolling list that has only as many row objects as are visible, and uses them again. Rows have one height.
///
///     list->createRow = [](Transform& content) { return MakeRow(content); };
///     list->bindRow = [&](GameObject& row, int index) { Show(row, records[index]); };
///     list->SetCount(records.size());
class VirtualList : public ScrollRect {
public:
    std::function<Ref<GameObject>(Transform& content)> createRow;
    std::function<void(GameObject& row, int index)> bindRow;

    float RowHeight() const { return rowHeight_; }
    /// Heights that aren't positive show no rows.
    void SetRowHeight(float height);
    int Count() const { return count_; }
    /// Binds all visible rows again, and keeps the offset as far as the new length allows.
    void SetCount(int count);
    /// Binds the visible rows again.
    void RefreshRows();
    /// The visible row of the item, or null.
    GameObject* FindRow(int index) const;
    /// Scrolls just so far that the whole row is visible.
    void ScrollTo(int index, bool glides = false);

protected:
    void ShowContent() override;

private:
    struct Row {
        Ref<GameObject> object;
        int index = -1;   ///< -1: must be bound again
    };
    float rowHeight_ = 64;
    int count_ = 0;
    std::vector<Row> rows_;
};

}
