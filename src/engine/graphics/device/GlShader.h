#pragma once
#include "engine/graphics/device/GlProgram.h"
#include <exception>

namespace engine {

/// The variants of a shader that have been used so far.
class GlShader : public GlCopy {
public:
    /// Returns the variant with exactly these keywords. Compiling it at first use changes the current program.
    /// A variant that doesn't compile throws the same error each time, without being compiled again.
    static GlProgram& ProgramOf(const Shader& shader, const ShaderPass& pass, const KeywordSet& keywords,
                                DrawOutput output = DrawOutput::ColorAndDepth);

private:
    struct Variant {
        const ShaderPass* pass;
        KeywordSet keywords;
        DrawOutput output;
        std::unique_ptr<GlProgram> program = {};
        std::exception_ptr error = {};
    };
    std::vector<Variant> variants_;
};

}
