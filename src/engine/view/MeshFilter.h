#pragma once
#include "engine/assets/Mesh.h"
#include "engine/scene/Component.h"

namespace engine {

/// Holds the mesh that a `MeshRenderer` on the same scene object draws.
class MeshFilter : public Component {
public:
    Ref<Mesh> sharedMesh;

    explicit MeshFilter(Ref<Mesh> mesh = {}) : sharedMesh(std::move(mesh)) {}
};

}
