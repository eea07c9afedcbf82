#pragma once
#include "engine/math/Shapes.h"
#include "world/ScenePart.h"

namespace game {

class GroundGrid;
class GroundMaterial;

/// The ground of a scene: a grid of heights that blends two materials. It is built once the textures of both have arrived.
class GroundBuilder : public ScenePart {
public:
    /// Each factory calls `ready` once, when the ground is built or its loading has failed.
    static Ref<GroundBuilder> CreateRandom(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                           ScenePartReadyHandler ready);
    /// The same seed gives the same ground.
    static Ref<GroundBuilder> CreateSeeded(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second, int seed,
                                           ScenePartReadyHandler ready);
    /// Restores a stored ground. A grid that doesn't fit the host gives a random ground instead.
    static Ref<GroundBuilder> Create(SceneHost& host, GroundGrid cells, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                     const engine::Vector4& textureOffset, ScenePartReadyHandler ready);

    /// Exchanges the materials, and loads their textures.
    void SetSources(Ref<GroundMaterial> first, Ref<GroundMaterial> second);

    /// The ground's collider; empty until it is built.
    Ref<engine::Collider> GetFirstItemIfReady() const { return built_ && !colliders_.empty() ? colliders_.front() : nullptr; }
    /// The height of the ground in the world. `volume` is its host's.
    float SampleWorldHeight(float x, float z, const engine::Bounds& volume) const;
    /// The share of the first material.
    float SampleBlend(float x, float z) const;

    /// Chooses the shaders by the world's options, and gives them the textures.
    void ApplyMaterials();
    /// Renders the ground from above, and publishes the maps to the shaders.
    void RenderGroundMaps();
    /// Moves the brush's marker to where the ray meets the ground, or hides it.
    void UpdatePointerMarker(const engine::Ray& ray, bool show);
};

}
