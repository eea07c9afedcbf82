/*
 * Tracks one selected item and one highlighted creature by weak reference, so that neither is kept
 * alive. Both setters undo the former state first, then accept the new object only if it is alive
 * and among the host's contents. Selection also raises an event.
 */
#include "world/hosts/HostSelection.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

template <class T> static Ref<T> LockIfAlive(const WeakRef<T>& member) { return Alive(member) ? member.Lock() : nullptr; }

Ref<PlacedItem> HostSelection::GetSelected() const { return LockIfAlive(selected_); }

Ref<ISceneCreature> HostSelection::GetHighlighted() const { return LockIfAlive(highlighted_); }

void HostSelection::SetSelected(const Ref<PlacedItem>& item) {
    auto former = GetSelected();
    if (former && former == item) return;
    // Cleared before the calls below, so that a handler that asks for the selection finds none.
    selected_ = {};
    if (former) former->SetHeld(false);
    // Also true when the former item was destroyed, so listeners still hear of its end.
    if (announced_) {
        announced_ = false;
        selectedChanged_.Raise({});
    }
    if (!Alive(item) || !host_.Contents().HasSceneObject(item)) return;

    selected_ = item;
    announced_ = true;
    item->SetHeld(true);
    selectedChanged_.Raise(item);
}

void HostSelection::SetHighlighted(const Ref<ISceneCreature>& creature) {
    auto former = GetHighlighted();
    if (former == creature) return;
    highlighted_ = {};
    if (former) former->SetHighlighted(false);
    auto& members = host_.Contents().Creatures();
    if (!Alive(creature) || std::ranges::find(members, creature) == members.end()) return;

    highlighted_ = creature;
    creature->SetHighlighted(true);
}

}
