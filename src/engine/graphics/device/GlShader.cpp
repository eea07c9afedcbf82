#include "engine/graphics/device/GlShader.h"
#include <algorithm>

namespace engine {

GlProgram& GlShader::ProgramOf(const Shader& shader, const ShaderPass& pass, const KeywordSet& keywords) {
    auto& variants = SlotOf<GlShader>(shader).variants_;
    auto variant = std::ranges::find_if(variants, [&](const Variant& known) { return known.pass == &pass && known.keywords == keywords; });
    if (variant == variants.end()) {
        variant = variants.insert(variant, {&pass, keywords});
        try {
            variant->program = std::make_unique<GlProgram>(shader.File(), pass, keywords);
        } catch (...) {
            variant->error = std::current_exception();
        }
    }
    if (variant->error) std::rethrow_exception(variant->error);
    return *variant->program;
}

}
