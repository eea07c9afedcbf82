#pragma once
#include "engine/scene/GameObject.h"
#include "engine/view/MeshRenderer.h"

namespace game {

/// Gives the object a unit square around its origin that faces -z, with a new material of that shader.
Ref<engine::MeshRenderer> AddBackdrop(engine::GameObject& object, std::string_view shader);

}
