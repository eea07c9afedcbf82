#pragma once
#include "ui/lists/DragSource.h"
#include "ui/lists/ListCell.h"
#include "ui/switches/RowOwners.h"

namespace game {

/// A row of a `RecordList`: a cell that follows its record, and can be dragged.
class PickerRowView : public ListCell {
public:
    // Both are missing in lists whose rows stay where they are.
    Ref<DragSource> handle;
    Ref<DropTarget> target;

    using ObserveFunction = std::function<void(const RowObserver& observe)>;
    /// Calls `changed` after what `observe` names has changed, in place of what it did before. Both may be empty.
    void Watch(ObserveFunction observe, std::function<void()> changed);

    void AddDragging(const Box& row);

    void OnEnable() override { Observe(true); }
    void OnDisable() override;

private:
    void Observe(bool subscribes);
    void OnRecordChanged();

    ObserveFunction observe_;
    std::function<void()> changed_;
    bool isObserving_ = false;
};

}
