#pragma once
#include <string>
#include <vector>

namespace game {

/// One pass of a `PassChainEffect`.
struct RenderPass {
    /// Later passes read its image under this name.
    std::string name;
    std::string shader;
    /// Up to eight, which the shader gets as `input0` to `input7`. Each is `PassChainEffect::Picture`, a noise or another external texture,
    /// an earlier pass, or `@Pass.1` for whatever that pass has as its input 1.
    std::vector<std::string> inputs;
    /// Draws a small triangle for each point, which the shader places, rather than covering the target.
    bool drawsPoints = false;
};

/// Returns passes that paint the image with many dabs of colour.
std::vector<RenderPass> PaintingPasses();

}
