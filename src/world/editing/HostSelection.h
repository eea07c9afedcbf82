#pragma once
#include "base/Ref.h"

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
    /// Lets go of the former item, holds this one and puts the gizmo on it. Anything but a member of the host leaves nothing selected.
    void SetSelected(const Ref<PlacedItem>& item);

    /// Empty when there is none, or it was destroyed.
    Ref<ISceneCreature> GetHighlighted() const;
    /// Anything but a member of the host leaves nothing highlighted.
    void SetHighlighted(const Ref<ISceneCreature>& creature);

private:
    SceneHost& host_;
    WeakRef<PlacedItem> selected_;
    WeakRef<ISceneCreature> highlighted_;
    bool holdsGizmo_ = false;   ///< stays set when the selected item is destroyed
};

}
