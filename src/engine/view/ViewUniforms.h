#pragma once
#include "engine/assets/ShaderIds.h"

/// What a camera gives to shaders. The includes in `assets/shaders/include` declare and explain these.
namespace engine::ViewUniforms {

// Globals during a render, so that immediate drawing and image effects get them too.
inline const PropertyId Eye = "eye";
inline const PropertyId ViewportRect = "viewportRect";
inline const PropertyId InverseProjection = "inverseProjection";
inline const PropertyId SceneTime = "sceneTime";
inline const PropertyId AmbientLight = "ambientLight";
inline const PropertyId FogColor = "fogColor";
inline const PropertyId FogRange = "fogRange";
inline const PropertyId SceneDepth = "sceneDepth";
inline const PropertyId SceneColor = "sceneColor";

// Chosen for each renderer.
inline const PropertyId LightDirection = "lightDirection";
inline const PropertyId LightColor = "lightColor";
inline const PropertyId Probe = "probe";
inline const PropertyId ProbeWeights = "probeWeights";
inline const PropertyId WorldToProjector = "worldToProjector";

}
