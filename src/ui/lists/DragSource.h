#pragma once
#include "base/ReorderableList.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// Something that a dragged thing can be put on: a row of a list, or a slot. Finds out itself what it accepts:
///
///     target->accepts = [](const Ref<Shared>& dragged) { return bool(As<ITank>(dragged)); };
class DropTarget final : public engine::Component {
public:
    std::function<bool(const Ref<Shared>& dragged)> accepts;
    std::function<void(const Ref<Shared>& dragged, Placement place)> dropped;
    /// Called when something was dropped here that isn't accepted. May be empty.
    std::function<void(const Ref<Shared>& dragged)> refused;

    /// The object is marked while something is held over it. A row is marked where the dragged one would go: above or below.
    static Ref<DropTarget> AddTo(const Box& at, bool isRow);
    explicit DropTarget(bool isRow) : isRow_(isRow) {}

private:
    friend class DragSource;
    Placement PlaceAt(const engine::Vector2& pointer) const;
    void ShowMark(std::optional<Placement> place) const;

    bool isRow_;
    Ref<engine::RectTransform> mark_;
};

/// Lets the player drag what `dragged` names to a `DropTarget`, or into the scene. Its name follows the pointer meanwhile.
class DragSource final : public HoverView, public engine::IBeginDragHandler, public engine::IDragHandler, public engine::IEndDragHandler {
public:
    Ref<Shared> dragged;   ///< null: it can't be dragged now
    Text name;
    /// Called when it was dropped where no panel is, with the point of the screen. May be empty.
    std::function<void(const Ref<Shared>& dragged, const engine::Vector2& point)> droppedIntoScene;

    /// Adds a handle.
    static Ref<DragSource> AddTo(const Box& at);

    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;
    void OnDisable() override;

private:
    /// Returns the target under the pointer, or null.
    static DropTarget* TargetAt(const engine::PointerEvent& event);
    /// Returns it if it accepts what is dragged, or null.
    DropTarget* FindTarget(const engine::PointerEvent& event) const;
    void Follow(const engine::PointerEvent& event);
    /// Tells the player if another panel than its own covers the place.
    void DropIntoScene(const Ref<Shared>& held, const engine::PointerEvent& event) const;
    void Finish();

    Ref<Shared> held_;   ///< empty unless a drag runs. The handle may get another row's thing meanwhile.
    Ref<engine::GameObject> label_;
    WeakRef<DropTarget> target_;
};

}
