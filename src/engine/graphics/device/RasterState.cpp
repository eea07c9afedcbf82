/*
 * Translates a shader pass into OpenGL's blend, cull, depth and colour-mask settings. `Of` builds
 * a plain value without calling OpenGL, and looks up blend factors that a property provides.
 * `Apply` then sets every one of these settings on the current context, on or off, so none of them
 * carries over from an earlier draw.
 */
#include "engine/graphics/device/RasterState.h"
#include "base/Numbers.h"
#include <algorithm>
#include <epoxy/gl.h>

namespace engine {

/// In the order of `BlendFactor`.
static constexpr GLenum BlendFactors[] = {GL_ZERO,
                                          GL_ONE,
                                          GL_DST_COLOR,
                                          GL_SRC_COLOR,
                                          GL_ONE_MINUS_DST_COLOR,
                                          GL_SRC_ALPHA,
                                          GL_ONE_MINUS_SRC_COLOR,
                                          GL_DST_ALPHA,
                                          GL_ONE_MINUS_DST_ALPHA,
                                          GL_SRC_ALPHA_SATURATE,
                                          GL_ONE_MINUS_SRC_ALPHA};

// A factor taken from a property is the first number of its value, clamped to the table so that
// `Apply` can index with it: 12 becomes 10, and -1 becomes 0. A missing or empty value also gives
// 0, which is `GL_ZERO`.
static BlendFactor FactorOf(const BlendOperand& operand, const ValueSources& values) {
    if (!operand.property) return operand.factor;
    auto value = values.Find(*operand.property);
    auto number = value && !value->numbers.empty() ? game::ToInteger<int>(value->numbers[0]) : 0;
    return BlendFactor(std::clamp(number, 0, int(std::size(BlendFactors)) - 1));
}

static void SetEnabled(GLenum capability, bool enabled) {
    if (enabled) glEnable(capability);
    else glDisable(capability);
}

RasterState RasterState::Of(const ShaderPass& pass, const ValueSources& values) {
    RasterState state{.sourceBlend = FactorOf(pass.sourceBlend, values), .destinationBlend = FactorOf(pass.destinationBlend, values)};
    // A pass that covers the target takes only its blending from the pass; culling and depth stay
    // off and colour stays on.
    if (pass.CoversTarget()) return state;
    state.cull = pass.cull;
    state.testsDepth = pass.testsDepth;
    state.writesDepth = pass.writesDepth;
    state.writesColor = pass.Has(ShaderStage::Fragment);
    return state;
}

void RasterState::Apply() const {
    // One and Zero together leave the source unchanged, so blending can be off.
    SetEnabled(GL_BLEND, sourceBlend != BlendFactor::One || destinationBlend != BlendFactor::Zero);
    glBlendFunc(BlendFactors[std::size_t(sourceBlend)], BlendFactors[std::size_t(destinationBlend)]);
    SetEnabled(GL_CULL_FACE, cull != CullMode::Off);
    glCullFace(cull == CullMode::Front ? GL_FRONT : GL_BACK);
    SetEnabled(GL_DEPTH_TEST, testsDepth || writesDepth);   // OpenGL writes no depth while the test is disabled
    glDepthFunc(testsDepth ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(writesDepth);
    glColorMask(writesColor, writesColor, writesColor, writesColor);
}

}
