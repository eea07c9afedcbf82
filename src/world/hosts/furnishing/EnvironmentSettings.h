#pragma once
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace game {

/// How the water of a dive site looks.
struct EnvironmentSettings {
    // For the shaders. `include/World.glsl` explains them.
    float clearDistance = 0;           ///< up to here the water hides nothing
    float fogDistance = 0;             ///< over this further distance it comes to hide everything
    engine::Vector3 absorption = {};   ///< how fast red, green and blue fade with distance
    engine::Color firstColour = {};    ///< of the water towards the surface
    engine::Color secondColour = {};   ///< of the water towards the depth
    float waterShaderValue = 0;        ///< the strength of the shafts of light

    // For the dive camera's effect near the surface.
    float surfaceBlendNear = 0;
    float surfaceBlendFar = 0;
    float surfaceEffectDepth = 0;   ///< below this depth the effect is off
    float surfaceEffectStrength = 0;
    float surfaceEffectValue = 0;

    /// `t` is clamped to 0 to 1, and both ends are exact.
    static EnvironmentSettings Lerp(const EnvironmentSettings& from, const EnvironmentSettings& to, float t);
    static void PushToShaders(const EnvironmentSettings& settings);

    bool operator==(const EnvironmentSettings&) const = default;
};

}
