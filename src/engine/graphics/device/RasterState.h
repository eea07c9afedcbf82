/*
 * Holds the blend, cull, depth and colour-write settings of one draw as a comparable value, which
 * `Of` derives from a pass and `Apply` hands to OpenGL.
 */
#pragma once
#include "engine/assets/ShaderPass.h"
#include "engine/graphics/ValueSources.h"

namespace engine {

/// The fixed-function settings of a draw.
struct RasterState {
    BlendFactor sourceBlend = BlendFactor::One;
    BlendFactor destinationBlend = BlendFactor::Zero;
    CullMode cull = CullMode::Off;
    bool testsDepth = false;
    bool writesDepth = false;
    bool writesColor = true;

    bool operator==(const RasterState&) const = default;
    static RasterState Of(const ShaderPass& pass, const ValueSources& values);
    void Apply() const;
};

}
