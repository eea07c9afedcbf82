#pragma once
#include "base/Event.h"

namespace game {

class ISceneCreature;
class PlacedItem;
class SceneHost;

/// The one item of a host that is selected, and the one creature that is highlighted. `SceneHost::Selection` returns it.
class HostSelection {
public:
    explicit HostSelection(SceneHost& host) : host_(host) {}

    /// Empty when there is none, or it was destroyed.
    Ref<PlacedItem> GetSelected() const;
    /// Releases the former item and holds this one. Anything but a member of the host leaves nothing selected.
    void SetSelected(const Ref<PlacedItem>& item);
    /// Raised with an empty reference when an item was released, and with the item that is selected.
    Event<const Ref<PlacedItem>&>& SelectedChanged() { return selectedChanged_; }

    /// Empty when there is none, or it was destroyed.
    Ref<ISceneCreature> GetHighlighted() const;
    /// Anything but a member of the host leaves nothing highlighted.
    void SetHighlighted(const Ref<ISceneCreature>& creature);

private:
    SceneHost& host_;
    WeakRef<PlacedItem> selected_;
    WeakRef<ISceneCreature> highlighted_;
    bool announced_ = false;   ///< a selection was announced, and not its end; stays set when the selected item is destroyed
    Event<const Ref<PlacedItem>&> selectedChanged_;
};

}
