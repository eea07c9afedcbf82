/*
 * Builds a linked OpenGL program from the stages of a shader pass. `CompileVariant` walks through
 * the stage table, skips stages without code, has `SourceOf` assemble the text of the others,
 * compiles and attaches them, and links at the end. If compiling or linking fails, the driver's
 * log is thrown with the name of the variant. An OpenGL context must be current.
 */
#include "engine/graphics/device/ShaderCompiler.h"

namespace engine {

namespace {

// The prelude defines `VARYING`, so that shared code can declare a variable once: it becomes `out`
// in the vertex stage and `in` in the fragment stage.
struct StageFacts {
    ShaderStage stage;
    GLenum type;
    std::string_view prelude;
};
// clang-format off
constexpr StageFacts Stages[] = {
    {ShaderStage::Vertex,   GL_VERTEX_SHADER,          "#define VERTEX\n#define VARYING out\n"},
    {ShaderStage::Control,  GL_TESS_CONTROL_SHADER,    "#define CONTROL\n#define VARYING\n"},
    {ShaderStage::Evaluate, GL_TESS_EVALUATION_SHADER, "#define EVALUATE\n#define VARYING out\n"},
    {ShaderStage::Fragment, GL_FRAGMENT_SHADER,        "#define FRAGMENT\n#define VARYING in\n"},
    {ShaderStage::Compute,  GL_COMPUTE_SHADER,         "#define COMPUTE\n#define VARYING\n"},
};
// clang-format on

constexpr std::string_view UVDeclaration = "VARYING vec2 uv;";
/// One triangle, large enough to cover the viewport.
constexpr std::string_view CoveringVertexCode = R"(
void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
})";

/// Returns an empty text for a stage that the pass doesn't use.
std::string_view CodeOf(const ShaderPass& pass, ShaderStage stage) {
    // For the vertices 0, 1 and 2, the covering code gives `uv` (0,0), (2,0) and (0,2), hence the
    // corners (-1,-1), (3,-1) and (-1,3).
    return stage == ShaderStage::Vertex && pass.CoversTarget() ? CoveringVertexCode : pass.Code(stage);
}

/// Without an `out` before it, the driver leaves out whatever only serves the colour.
constexpr std::string_view ResultDeclaration = "vec4 result;\n";

// The order matters: GLSL wants `#version` first, and the macros must stand before the code that
// tests them.
std::string SourceOf(const ShaderPass& pass, const StageFacts& stage, const KeywordSet& keywords, DrawOutput output) {
    std::string source = "#version 450 core\n";
    for (auto keyword : KeywordId::AllIn(keywords)) source += "#define " + keyword.Name() + " 1\n";
    source += stage.prelude;
    // For depth, `result` is an ordinary global variable, so code that assigns to it still
    // compiles.
    if (stage.stage == ShaderStage::Fragment) source.append(output == DrawOutput::Depth ? "" : "out ").append(ResultDeclaration);
    // The common code comes first, so that the stage's code can use its declarations.
    auto code = pass.commonCode + std::string(CodeOf(pass, stage.stage));
    // A file that also has passes for meshes declares `uv` itself.
    if (pass.CoversTarget() && code.find(UVDeclaration) == code.npos) source.append(UVDeclaration).push_back('\n');
    return source + code;
}

/// Throws the log of a shader or a program unless its status is good.
template <class GetValue, class GetLog>
void RequireSuccess(GLuint name, GLenum status, GetValue getValue, GetLog getLog, const ShaderFile& file, const std::string& variant) {
    GLint succeeded = 0;
    getValue(name, status, &succeeded);
    if (succeeded) return;
    // A log that doesn't fit into this buffer is cut off; `length` then trims the unused rest.
    std::string log(4096, '\0');
    GLsizei length = 0;
    getLog(name, GLsizei(log.size()), &length, log.data());
    log.resize(std::size_t(length));
    throw game::DataFormatException(variant + " doesn't compile:\n" + file.WithFileNames(log));
}

std::string VariantName(const ShaderPass& pass, const KeywordSet& keywords) {
    auto name = pass.origin + ": The pass " + pass.name;
    for (auto keyword : KeywordId::AllIn(keywords)) name += " +" + keyword.Name();
    return name;
}

}

GlObject CompileVariant(const ShaderFile& file, const ShaderPass& pass, const KeywordSet& keywords, DrawOutput output) {
    auto variant = VariantName(pass, keywords);
    auto program = GlObject::NewProgram();
    for (auto& stage : Stages) {
        if (CodeOf(pass, stage.stage).empty()) continue;
        auto shader = GlObject::NewShader(stage.type);
        auto source = SourceOf(pass, stage, keywords, output);
        auto text = source.c_str();
        glShaderSource(shader.Name(), 1, &text, nullptr);
        glCompileShader(shader.Name());
        RequireSuccess(shader.Name(), GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog, file, variant);
        // OpenGL keeps an attached shader even after its name is deleted, so linking doesn't
        // depend on `shader` outliving this iteration.
        glAttachShader(program.Name(), shader.Name());
    }
    // Linking has to wait for all stages, because it matches the outputs of one with the inputs of
    // the next.
    glLinkProgram(program.Name());
    RequireSuccess(program.Name(), GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog, file, variant);
    return program;
}

}
