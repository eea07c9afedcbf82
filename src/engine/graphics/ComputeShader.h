#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Shader.h"

namespace engine {

/// Runs the `@compute` passes of a shader; a kernel is a pass's number. Values are shared by all kernels, textures are bound to one.
class ComputeShader : public Object {
public:
    struct GroupSize {
        int x = 1;
        int y = 1;
        int z = 1;
        bool operator==(const GroupSize&) const = default;
    };

    explicit ComputeShader(const Ref<Shader>& shader);

    /// Throws `KeyNotFoundError` for an unknown name.
    int FindKernel(std::string_view name) const;
    /// Read from the file, so it needs no context.
    GroupSize GetKernelThreadGroupSizes(int kernel) const;

    void SetFloat(PropertyId id, float value);
    void SetFloats(PropertyId id, std::span<const float> values);
    /// An `image2D` needs a render texture with `enableRandomWrite`, or `Dispatch` throws `InvalidOperationError`.
    void SetTexture(int kernel, PropertyId id, const Ref<Texture>& texture);
    /// Later draws and dispatches see what was written. Does nothing in a world that doesn't draw.
    void Dispatch(int kernel, int groupsX, int groupsY, int groupsZ);

protected:
    void TearDown() override;

private:
    /// Throws `ArgumentRangeError` for a number that is no kernel's.
    const Shader::Pass& Kernel(int kernel) const;

    Ref<Shader> shader_;
    ShaderValues values_;
    std::map<int, ShaderValues> kernelTextures_;
};

}
