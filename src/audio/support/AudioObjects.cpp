/*
 * Finds, creates and destroys the direct children of a transform, and looks for enabled filters on
 * an object. Children already destroyed can still be listed by their parent, so the searches skip
 * them.
 */
#include "audio/support/AudioObjects.h"
#include "engine/audio/AudioFilters.h"
#include "engine/scene/GameObject.h"

namespace game::AudioObjects {

void DestroyChildren(engine::Transform& parent) {
    // Works on a list taken beforehand, so that changes to the parent's children can't disturb the
    // loop. Children beyond the limit stay.
    auto children = ChildrenOf(parent);
    if (children.size() > MaxDestroyedChildren) children.resize(MaxDestroyedChildren);
    for (auto& child : children) engine::Object::Destroy(child);
}

engine::Transform* FindDirectChild(const engine::Transform& parent, std::string_view name) {
    for (int i = 0; i < parent.ChildCount(); ++i) {
        // Of several children with the same name, the first in the parent's order is returned.
        auto& child = parent.GetChild(i);
        if (!child.IsDestroyed() && child.GetGameObject().name == name) return &child;
    }
    return nullptr;
}

engine::Transform& FindOrCreateChild(engine::Transform& parent, std::string_view name) {
    if (auto child = FindDirectChild(parent, name)) return *child;
    auto created = New<engine::GameObject>(std::string(name), &parent);
    // Only a new child takes the parent's layer; one that is found keeps its own.
    created->SetLayer(parent.GetGameObject().Layer());
    return created->GetTransform();
}

bool HasEnabledFilter(const engine::GameObject& object) {
    return std::ranges::any_of(object.GetComponents<engine::AudioFilter>(), [](auto& filter) { return filter->IsEnabled(); });
}

std::vector<Ref<engine::GameObject>> ChildrenOf(const engine::Transform& parent) {
    std::vector<Ref<engine::GameObject>> children;
    for (int i = 0; i < parent.ChildCount(); ++i)
        if (auto& child = parent.GetChild(i); !child.IsDestroyed()) children.emplace_back(&child.GetGameObject());
    return children;
}

}
