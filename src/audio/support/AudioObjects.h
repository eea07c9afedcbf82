#pragma once
#include "engine/scene/Component.h"
#include <string_view>
#include <vector>

/// Operations on the scene objects below the manager.
namespace game::AudioObjects {

inline constexpr int MaxDestroyedChildren = 200;

/// Destroys the first `MaxDestroyedChildren` children and keeps the rest.
void DestroyChildren(engine::Transform& parent);
/// Returns the first living child of exactly this name, or null. Unlike `Transform::Find`, takes a slash as part of the name.
engine::Transform* FindDirectChild(const engine::Transform& parent, std::string_view name);
/// A missing child is created on the parent's layer.
engine::Transform& FindOrCreateChild(engine::Transform& parent, std::string_view name);
/// Whether an enabled audio filter is among the object's components.
bool HasEnabledFilter(const engine::GameObject& object);
/// The living children in order, as a copy that the caller may walk while the hierarchy changes.
std::vector<Ref<engine::GameObject>> ChildrenOf(const engine::Transform& parent);

}
