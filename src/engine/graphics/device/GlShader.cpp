/*
 * Finds a program by the pass's address, the keywords and the output, and compiles it on a miss.
 * Passes must therefore keep their addresses. Growing the list moves its entries but not the
 * programs, so references returned earlier stay valid.
 */
#include "engine/graphics/device/GlShader.h"
#include <algorithm>

namespace engine {

GlProgram& GlShader::ProgramOf(const Shader& shader, const ShaderPass& pass, const KeywordSet& keywords, DrawOutput output) {
    auto& variants = SlotOf<GlShader>(shader).variants_;
    auto variant = std::ranges::find_if(
        variants, [&](const Variant& known) { return known.pass == &pass && known.keywords == keywords && known.output == output; });
    if (variant == variants.end()) {
        // The entry exists before compiling starts, so a failure has a place to be kept.
        variant = variants.insert(variant, {&pass, keywords, output});
        try {
            variant->program = std::make_unique<GlProgram>(shader.File(), pass, keywords, output);
        } catch (...) {
            variant->error = std::current_exception();
        }
    }
    if (variant->error) std::rethrow_exception(variant->error);
    return *variant->program;
}

}
