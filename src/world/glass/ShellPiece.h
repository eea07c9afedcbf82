#pragma once
#include "engine/scene/GameObject.h"
#include "engine/view/MeshRenderer.h"
#include <array>

namespace game {

/// Where a quad of the glass box lies, in its host's space.
struct ShellQuad {
    std::string_view name;
    /// Opposite corners.
    engine::Vector3 from;
    engine::Vector3 to;
    engine::Vector3 normal;
    /// The side from which the first material is seen.
    engine::Vector3 front = normal;
};

/// One quad of the glass box, on a scene object of its own.
struct ShellPiece {
    /// A second material is seen from the quad's back.
    static ShellPiece Create(engine::Transform& parent, int layer, const ShellQuad& quad, float span,
                             std::vector<Ref<engine::Material>> materials);

    engine::Transform& GetTransform() const { return gameObject->GetTransform(); }
    engine::Mesh& GetMesh() const { return *meshFilter->sharedMesh; }
    engine::Vector3 WorldNormal() const { return GetTransform().TransformDirection(normal); }

    Ref<engine::GameObject> gameObject;
    engine::Vector3 normal;
    float span = 0;   ///< the tank's size along the normal
    Ref<engine::MeshRenderer> renderer;
    Ref<engine::MeshFilter> meshFilter;
    float aspect = 1;        ///< width over height; 1 for a horizontal quad
    bool isBacked = false;   ///< its wall has a background
    /// Relative to the centre. In an upright quad the first and the last are the lower ones.
    std::array<engine::Vector3, 4> vertices;
};

/// Adds a renderer that has nothing to do with shadows and probes.
Ref<engine::MeshRenderer> AddPlainRenderer(engine::GameObject& object, std::vector<Ref<engine::Material>> materials);

}
