#pragma once
#include "ui/lists/DragSource.h"
#include "ui/lists/ListCell.h"
#include "ui/switches/RowOwners.h"

namespace game {

/// A button in a row, which acts on the record that the row shows.
struct RowButton final : HoverView {
    std::function<void()> run;

    static Ref<RowButton> AddTo(const Box& row, Icon icon);
    void OnClick();
};

/// A row of a `RecordList`: a cell that follows its record, can be dragged, and may have buttons. Dragging it sideways, or out of the list,
/// drags what it shows; dragging it up or down moves the list.
class PickerRowView : public ListCell, public engine::IBeginDragHandler, public engine::IDragHandler, public engine::IEndDragHandler {
public:
    // Both are missing in lists whose rows stay where they are, the second also where they are dragged into the scene.
    Ref<DragSource> handle;
    Ref<DropTarget> target;
    std::vector<Ref<RowButton>> buttons;

    using ObserveFunction = std::function<void(const RowObserver& observe)>;
    /// Calls `changed` after what `observe` names has changed, in place of what it did before. Both may be empty.
    void Watch(ObserveFunction observe, std::function<void()> changed);

    /// With a sign that can be dragged in any direction, to the other rows too.
    void AddDragging(const Box& row);
    void AddDraggingIntoScene(const Box& row);

    void OnEnable() override { Observe(true); }
    void OnDisable() override;
    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;

private:
    void Observe(bool subscribes);
    void OnRecordChanged();

    ObserveFunction observe_;
    std::function<void()> changed_;
    bool isObserving_ = false;
    bool dragsHandle_ = false;
};

}
