/*
 * Finds the compute passes of a shader, collects their inputs and runs them. The methods that take
 * a kernel number check it through Kernel, so a wrong number throws before anything is stored or
 * dispatched. Numbers gather in one set for all kernels and textures in one set per kernel;
 * Dispatch passes both on, together with the shader's defaults and the globals.
 */
#include "engine/graphics/ComputeShader.h"
#include "engine/graphics/GraphicsDevice.h"
#include <charconv>

namespace engine {

/// Returns the number after `name =` in a layout, or 1 if the code has no such entry.
static int LayoutSize(std::string_view code, std::string_view name) {
    auto entry = code.find(name);
    if (entry == code.npos) return 1;
    // Skips blanks and equals signs, so `local_size_x = 8` continues at the 8. If nothing follows,
    // the search gives npos, which min turns into the whole length; size then stays 0 and the
    // check below throws.
    code.remove_prefix(std::min(code.find_first_not_of(" =", entry + name.size()), code.size()));
    int size = 0;
    // Reading stops at the first character that is no digit. Text that starts with a name, such as
    // a macro, leaves size at 0 and is rejected.
    std::from_chars(code.data(), code.data() + code.size(), size);
    if (size < 1) throw game::DataFormatException(std::string(name) + " has to be a positive literal number.");
    return size;
}

ComputeShader::ComputeShader(const Ref<Shader>& shader) : shader_(shader) {
    if (!shader) throw game::NullReferenceError("A compute shader needs a shader.");
}

const Shader::Pass& ComputeShader::Kernel(int kernel) const {
    auto pass = shader_->FindPass(kernel);
    if (!pass || !pass->Has(ShaderStage::Compute))
        throw game::ArgumentRangeError("The shader " + shader_->name + " has no kernel " + std::to_string(kernel) + ".");
    return *pass;
}

int ComputeShader::FindKernel(std::string_view name) const {
    auto pass = shader_->FindPass(name);
    if (!pass || !pass->Has(ShaderStage::Compute))
        throw game::KeyNotFoundError("The shader " + shader_->name + " has no kernel " + std::string(name) + ".");
    return pass->number;
}

ComputeShader::GroupSize ComputeShader::GetKernelThreadGroupSizes(int kernel) const {
    auto& pass = Kernel(kernel);
    // The layout may stand in the common code or in the compute stage, so both are searched as one
    // text. The first match counts.
    auto code = pass.commonCode + pass.Code(ShaderStage::Compute);
    return {LayoutSize(code, "local_size_x"), LayoutSize(code, "local_size_y"), LayoutSize(code, "local_size_z")};
}

void ComputeShader::SetFloat(PropertyId id, float value) { values_.SetFloat(id, value); }
void ComputeShader::SetFloats(PropertyId id, std::span<const float> values) { values_.SetFloatArray(id, values); }

void ComputeShader::SetTexture(int kernel, PropertyId id, const Ref<Texture>& texture) {
    // Kernel throws before the map is touched, so a wrong number leaves no empty entry behind.
    kernelTextures_[Kernel(kernel).number].SetTexture(id, texture);
}

void ComputeShader::Dispatch(int kernel, int groupsX, int groupsY, int groupsZ) {
    auto& pass = Kernel(kernel);
    if (groupsX < 1 || groupsY < 1 || groupsZ < 1 || IsDestroyed()) return;
    // The index operator adds an empty set for a kernel that was given no textures, so there is
    // always one to point to.
    if (auto device = GraphicsDevice::OfCurrentWorld())
        device->Dispatch(*shader_, pass, {&kernelTextures_[kernel], &values_, &shader_->Defaults(), &Shader::Globals()},
                         {groupsX, groupsY, groupsZ});
}

void ComputeShader::TearDown() { kernelTextures_.clear(); }

}
