#pragma once
#include "engine/assets/ShaderIds.h"
#include <array>
#include <optional>

namespace engine {

enum class ShaderStage : std::uint8_t { Vertex, Control, Evaluate, Fragment, Compute };
inline constexpr std::size_t ShaderStageCount = 5;

/// The numbers are those that a material stores in a blend property.
enum class BlendFactor : std::uint8_t {
    Zero,
    One,
    DstColor,
    SrcColor,
    OneMinusDstColor,
    SrcAlpha,
    OneMinusSrcColor,
    DstAlpha,
    OneMinusDstAlpha,
    SrcAlphaSaturate,
    OneMinusSrcAlpha
};

/// One side of `@blend`.
struct BlendOperand {
    BlendFactor factor = BlendFactor::One;
    std::optional<PropertyId> property = {};   ///< if set, the property's value is the factor

    bool operator==(const BlendOperand&) const = default;
};

enum class CullMode : std::uint8_t { Back, Front, Off };

/// One `@pass` of a shader file, including everything that stands before the file's first pass.
struct ShaderPass {
    int number = 0;   ///< numbers may leave gaps
    std::string name;
    std::string origin;    ///< file and line of the `@pass`, for error messages
    KeywordSet keywords;   ///< those that make variants of this pass

    BlendOperand sourceBlend{BlendFactor::One};
    BlendOperand destinationBlend{BlendFactor::Zero};
    CullMode cull = CullMode::Back;
    bool testsDepth = true;
    bool writesDepth = true;

    std::string commonCode;                                ///< GLSL that precedes the code of every stage
    std::array<std::string, ShaderStageCount> stageCode;   ///< empty for a stage that the pass doesn't have

    const std::string& Code(ShaderStage stage) const { return stageCode[std::size_t(stage)]; }
    bool Has(ShaderStage stage) const { return !Code(stage).empty(); }
    /// Whether the pass draws over the whole viewport instead of drawing a mesh.
    bool CoversTarget() const { return !Has(ShaderStage::Vertex) && !Has(ShaderStage::Compute); }
};

}
