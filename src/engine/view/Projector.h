#pragma once
#include "engine/assets/Material.h"
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"

namespace engine {

/// Draws the opaque renderers that reach into a box along its transform's z axis once more, with its own material.
/// A camera shows this if its culling mask contains the projector's layer. The shader includes `Projector.glsl`.
class Projector : public Component {
public:
    Ref<Material> material;
    float orthographicSize = 10;   ///< half the box's height
    float aspectRatio = 1;         ///< its width over its height
    float nearClipPlane = 0.1f;
    float farClipPlane = 100;
    LayerMask ignoreLayers;

    /// Maps the box to -1 to 1 on every axis.
    Matrix4x4 WorldToBoxMatrix() const;

    void OnEnable() override;
    void OnDisable() override;
};

}
