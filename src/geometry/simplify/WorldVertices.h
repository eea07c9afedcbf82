#pragma once
#include "engine/scene/GameObject.h"
#include <optional>

namespace game {

/// Returns the position in the world of each vertex of the object's mesh: as its bones pose it, or moved by the object's transform.
/// A skinned renderer counts before a mesh filter. Returns nothing when neither has a mesh, or when a skinned one lacks weights, bind
/// poses or bones. Throws `IndexError` for a weight that names a bone which isn't there.
std::optional<std::vector<engine::Vector3>> GetWorldVertices(const engine::GameObject& object);

}
